#!/usr/bin/env python3
"""Finds the texts, sounds and pictures that code, layouts and tables ask for, but nobody has.

In code these are calls such as Text(332), also with the names of constants, Text(isFull ? full : empty), and what is
assigned to a spriteName. Which columns of a table name pictures, its record says: see src/data/columns.h.
"""
import json
import pathlib
import re
import sys

NUMBERS_IN_CODE = {'text': re.compile(r'\bText\('), 'sound': re.compile(r'\b(?:Start|StopEffect)Sound\(')}
PICTURE_IN_CODE = re.compile(r'\bspriteName = ')
IN_CONTENT = {
    'text': re.compile(r'"(?:@|\w*(?:[tT]ext|Label|Local)\w*(?:Num|Index|Idx)(?:List)?": *\[?)([\d, ]+)'),
    'sound': re.compile(r'"\w*[sS]ound(?:Num)?": *(\d+)'),
    'picture': re.compile(r'"(?:spriteName|picture|normalSprite|pressedSprite|\w+(?:Sprite|Tex)NameList)": *'
                          r'("[^"]*"|\[[^]]*\])'),
}
CHOSEN = re.compile(r'(?:^|[?:]|(?<!\w)\()\s*(\w+|"[^"]*")\s*(?=[):?]|$)')  # the value itself, or what is chosen in it
CONSTANT = re.compile(r'\b(\w+) = (\d+)[,;]')
ENUM = re.compile(r'\benum\b[^;{}()]*\{([^}]*)\}')
ENUMERATOR = re.compile(r'(\w+)(?: = (\d+))?\s*(?:,|$)')


def known_numbers(folder):
    files = pathlib.Path('content', folder).glob('*.json')
    return {'0'} | {number for file in files for number in json.loads(file.read_text())}


def known_pictures():
    atlases = [atlas for file in pathlib.Path('content/pictures').glob('*.json')
               for atlas in json.loads(file.read_text()).values() if isinstance(atlas, dict)]
    people = json.loads(pathlib.Path('content/town/figures.json').read_text())['people']
    parts = {f'{person} {part}' for person in people for part in ('head', 'body', 'hand', 'foot')}
    return {''}.union(people, parts, *atlases)


def constants(code):
    known = dict(CONSTANT.findall(code))
    for body in ENUM.findall(code):
        following = 0
        for name, number in ENUMERATOR.findall(body.strip()):
            known[name] = number or str(following)
            following = int(known[name]) + 1
    return known


def value_at(code, start):
    """Up to the comma, the bracket or the semicolon that ends it."""
    depth = 0
    for mark in re.compile(r'[(){}\[\],;]').finditer(code, start):
        if depth == 0 and mark[0] in ',;)':
            return code[start:mark.start()].replace('::', '')
        depth += 1 if mark[0] in '({[' else -1
    return ''


def asked_by_code():
    sources = {path: re.sub('//.*', '', path.read_text()) for path in sorted(pathlib.Path('src').rglob('*.*'))}
    shared = {name: number for path, code in sources.items() if path.suffix == '.h'
              for name, number in constants(code).items()}
    for path, code in sources.items():
        known = shared | constants(code)
        for kind, call in NUMBERS_IN_CODE.items():
            for found in call.finditer(code):
                for value in CHOSEN.findall(value_at(code, found.end())):
                    yield path, code, found, kind, value if value.isdigit() else known.get(value, '0')
        for found in PICTURE_IN_CODE.finditer(code):
            given = value_at(code, found.end())
            for value in CHOSEN.findall(given):
                if value[0] == '"' and '+' not in given:  # else it is only a part
                    yield path, code, found, 'picture', value.strip('"')


def asked_by_content():
    for folder in 'layouts', 'tables':
        for path in sorted(pathlib.Path('content', folder).rglob('*.json')):
            content = path.read_text()
            for kind, pattern in IN_CONTENT.items():
                for found in pattern.finditer(content):
                    for value in re.findall(r'"(?:\w*/)?(.*?)"' if kind == 'picture' else r'\d+', found[1]):
                        yield path, content, found, kind, value


if __name__ == '__main__':
    known = {'text': known_numbers('texts'), 'sound': known_numbers('sounds'), 'picture': known_pictures()}
    lost = [f'{path}:{text.count(chr(10), 0, found.start()) + 1}: there is no {kind} {value}'
            for asked in (asked_by_code(), asked_by_content())
            for path, text, found, kind, value in asked if value not in known[kind]]
    sys.exit('\n'.join(lost) or 0)
