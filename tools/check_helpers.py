#!/usr/bin/env python3
"""Finds helpers of one name in one feature, with all its rooms.

A fresh build compiles the sources of a feature in batches, see tools/batches.cmake. There, all that stands in unnamed
namespaces shares one. What two sources need is said once, in a header; what only shares its name gets another. So do
helpers named like a fixture that another source of the feature includes.
"""
import collections
import pathlib
import re
import sys

UNNAMED = re.compile(r'^namespace\n\{\n(.*?)^\} // namespace$', re.MULTILINE | re.DOTALL)
COMMENT_OR_TEXT = re.compile(r'//.*|"(\\.|[^"\\\n])*"')
TYPE = re.compile(r'^(?:struct|class|enum(?: class)?) (\w+)(?!.*;)', re.MULTILINE)
ENUM = re.compile(r'^enum(?! class)[^{;]*\{(.*?)\}', re.MULTILINE | re.DOTALL)
VALUE = re.compile(r'^(?:static )?const.*', re.MULTILINE)
FIXTURES = re.compile(r'^#include "(tests/.*)"', re.MULTILINE)
FUNCTION = re.compile(r'^\w[^()=;\n]*[ &*](\w+)\((.*)\)$', re.MULTILINE)


def helpers(text):
    """Their names, a function's with its parameters' types."""
    for values in VALUE.findall(COMMENT_OR_TEXT.sub('""', text)): # what lists itself stands outside
        yield from re.findall(r'(?<![.\w])(\w+)(?:\[\w*\])*(?: = |\{)', values)
    for unnamed in UNNAMED.findall(text):
        code = COMMENT_OR_TEXT.sub('""', unnamed)
        yield from TYPE.findall(code)
        for body in ENUM.findall(code):
            yield from re.findall(r'^ +(\w+)', body, re.MULTILINE)
        for name, parameters in FUNCTION.findall(code):
            types = [re.sub(r'( = .*)|\b\w+$', '', each).strip() for each in parameters.split(', ')]
            yield f'{name}({", ".join(types)})'


if __name__ == '__main__':
    sources = collections.defaultdict(set)
    for folder in sys.argv[1:]:
        for path in pathlib.Path(folder).rglob('*.cpp'):
            text, feature = path.read_text(), '/'.join(path.parent.parts[:2])
            for helper in helpers(text):
                sources[feature, helper].add(path.name)
            for header in FIXTURES.findall(text):
                for fixture in TYPE.findall(pathlib.Path(header).read_text()):
                    sources[feature, fixture].add(header)
    twice = {where: names for where, names in sources.items() if len(names) > 1}
    for (feature, helper), names in sorted(twice.items()):
        print(f'{feature}: {helper} stands in {" and ".join(sorted(names))}, see tools/check_helpers.py')
    sys.exit(bool(twice))
