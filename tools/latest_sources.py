#!/usr/bin/env python3
"""Which sources changed last. Run by itself, it tells a number that only this commit has, and the features that the
newest 300 sources belong to, the latest first.
"""
import os
import pathlib
import re
import subprocess


def git(*arguments):
    command = ['git', '-c', 'safe.directory=*', *arguments]  # a CI may own the checkout as somebody else
    return subprocess.run(command, check=True, stdout=subprocess.PIPE, text=True).stdout.splitlines()


def sources():
    if not os.path.exists('.git'):  # an archive tells nothing of what has changed
        return [str(path) for folder in ('src', 'server', 'tests', 'bench') for path in pathlib.Path(folder).rglob('*.*')
                if path.suffix in ('.cpp', '.h')]
    names = git('diff', '--name-only', 'HEAD') + git('ls-files', '--others', '--exclude-standard')
    names += git('log', '--format=', '--name-only')
    return [name for name in dict.fromkeys(names) if name.endswith(('.cpp', '.h')) and os.path.exists(name)]


def feature(name):
    found = re.match(r'(?:src|server|tests/play|tests)/([^/]+)/', name)
    return found.group(1) if found else None


def latest_features():
    names = sources()
    # What all others stand on, or play with: no feature is as it was.
    are_all_new = any(re.match(r'src/(engine|core|net)/|tests/(play/)?[^/]+$', name) for name in names[:50])
    return dict.fromkeys(filter(None, map(feature, names if are_all_new else names[:300])))


if __name__ == '__main__':
    os.chdir(pathlib.Path(__file__).parents[1])
    commit = git('rev-parse', '--short=8', 'HEAD')[0] if os.path.exists('.git') else '0'
    print(int(commit, 16), *latest_features())
