#!/usr/bin/env python3
"""Makes the game tables: OUT/cfg/NAME.txt. usage: make_tables.py OUT"""
import importlib
import os
import sys

import tables


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    sys.path.insert(0, os.path.join(tables.HERE, 'areas'))
    for name in sorted(os.listdir(os.path.join(tables.HERE, 'areas'))):
        if name.endswith('.py'):
            importlib.import_module(name[:-3])
    count = tables.write_all(sys.argv[1])
    for error in tables.errors[:60]:
        print(error, file=sys.stderr)
    if tables.errors:
        sys.exit(f'{len(tables.errors)} errors in the tables')
    print(f'{count} rows in {len(tables.tables) + len(tables.positional) + 1} tables')


if __name__ == '__main__':
    main()
