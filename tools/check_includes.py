#!/usr/bin/env python3
"""Finds the includes that point upwards in src/. From the top:

    main.cpp
    game                        the roof
    hud
    heroes guild shops ...      the features, which may know one another
    core data net ui user       the ground, whose folders may know one another
    engine

Where a class below has a method that must know what stands above, the method moves up into a source of its own, and
the header stays: src/hud/ui_manager_town.cpp does so for src/ui/ui_manager.h.
"""
import pathlib
import re
import sys

FLOORS = {'engine': 0, 'core': 1, 'data': 1, 'net': 1, 'ui': 1, 'user': 1, 'hud': 3, 'game': 4, 'main.cpp': 5}
FEATURE = 2


def floor(path):
    return FLOORS.get(path.split('/')[0], FEATURE)


source = pathlib.Path('src')
upwards = []
for path in sorted(source.rglob('*')):
    if path.suffix in ('.cpp', '.h'):
        reader = path.relative_to(source).as_posix()
        for header in re.findall(r'^#include "(.+)"', path.read_text(), re.MULTILINE):
            if floor(header) > floor(reader):
                upwards.append(f'src/{reader}: {header} stands above it, see tools/check_includes.py')
sys.exit('\n'.join(upwards) or 0)
