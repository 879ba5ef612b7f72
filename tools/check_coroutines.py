#!/usr/bin/env python3
"""Finds the waits that g++ 12 may miscompile, and the types within coroutines on which it crashes now and then.

Beside co_await may stand names, numbers, strings and calls. A braced value, a lambda that captures, or a ?:
in the same statement can be destroyed twice or too early: name it in the line before. So can what is awaited
in a condition.
"""
import pathlib
import re
import sys

TEXT_OR_COMMENT = re.compile(r'"(\\.|[^"\\])*"|//.*')
STATEMENT_END = re.compile(r';|\{\s*\n|\}\s*\n')
CHOICE = r'\?[^:;]*:(?!:)'
BRACED_ARGUMENT = r'[(,]\s*\{'
BRACED_VALUE = r'\b(?!if|else|do|try|while|for)\w+>?\{[^}]'
CAPTURE = r'\[[^\]]*\w[^\]]*\]\s*[({]'
LOCAL_TYPE = re.compile(r'^(Sequence [^\n;]*)\n\{\n(?:(?!\}\n).*\n)*?    ((?:enum|struct|class)\b.*)', re.MULTILINE)
CONDITION = r'\b(if|while|switch) \([^\n]*co_await'
SUSPICIOUS = re.compile('|'.join((CHOICE, BRACED_ARGUMENT, BRACED_VALUE, CAPTURE, CONDITION)))


def offenders(text):
    for statement in STATEMENT_END.split(TEXT_OR_COMMENT.sub('""', text)):
        if 'co_await' in statement and SUSPICIOUS.search(statement):
            yield ' '.join(statement.split())


found = 0
for folder in sys.argv[1:]:
    for path in sorted(pathlib.Path(folder).rglob('*')):
        if path.suffix in ('.cpp', '.h'):
            text = path.read_text()
            for statement in offenders(text):
                print(f'{path}: name the value before the wait: {statement[:120]}')
                found = 1
            for coroutine, kind in LOCAL_TYPE.findall(text):
                print(f'{path}: move the type out of the coroutine: {coroutine}: {kind}')
                found = 1
sys.exit(found)
