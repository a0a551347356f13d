#!/usr/bin/env python3
"""Makes the game tables, OUT/cfg/NAME.txt, or lists the labels of windows that lack an English text.

usage: make_tables.py OUT
       make_tables.py --labels
"""
import importlib
import os
import sys
import tempfile

import tables


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    sys.path.insert(0, os.path.join(tables.HERE, 'areas'))
    for name in sorted(os.listdir(os.path.join(tables.HERE, 'areas'))):
        if name.endswith('.py'):
            importlib.import_module(name[:-3])
    if sys.argv[1] == '--labels':
        with tempfile.TemporaryDirectory() as nowhere:
            tables.write_all(nowhere)  # records have texts that labels share
        for text, file in tables.labels_without_text().items():
            print(file, text.replace('\n', '\\n'), '', sep='\t')
        return
    count = tables.write_all(sys.argv[1])
    for error in tables.errors[:100]:
        print(error, file=sys.stderr)
    if tables.errors:
        sys.exit(f'{len(tables.errors)} errors in the tables')
    print(f'{count} rows in {len(tables.tables) + len(tables.positional) + 1} tables')
    missing = len(tables.labels_without_text())
    if missing:
        print(f'{missing} labels of windows have no English text: make_tables.py --labels')


if __name__ == '__main__':
    main()
