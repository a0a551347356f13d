#!/usr/bin/env python3
"""Breaks the sources of the game tables in many ways at once: the generator has to name each place."""
import os
import shutil
import subprocess
import sys
import tempfile

PACKAGE = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'package')
BREAKS = [  # file below tables/, what stands there, what then stands there, what has to be said
    ('areas/items.py', '21222 | 2    | 2 ', '21221 | 2    | 2 ', 'item 21221 stands in items.py'),
    ('areas/items.py', 'icons/egg_green', 'icons/egg_purple', 'there is no picture "icons/egg_purple"'),
    ('areas/items.py', 'id=19900 + 10 * race', 'id=99900 + 10 * race', 'item 99911 is above 65535'),
    ('areas/items.py', '熏鱼 / Smoked Fish  ', '熏鱼              ', '"熏鱼" has no English text'),
    ('areas/market.py', '1    | 19814 | 5    | 60', '1    | 19899 | 5    | 60', 'there is no item 19899'),
    ('areas/road.py', '炉心 / Furnaceheart', '炉心 / Heart of the Old Furnace', '"Heart of the Old Furnace" has more than 22 letters'),
    ('areas/road.py', '| axeman  ', '| oxman   ', 'there is no fighter "prefabs/Monsters/oxman"'),
    ('areas/pets.py', '老林之怒 / Oldwood Wrath       |', '老林之怒 / Oldwood Wrath        ', 'cells in place of'),
    ('areas/settings.py', 'diamonds for a linked account | 50', 'diamonds for a linked account | 50 60', 'config: 280 rows in place of 279'),
    ('areas/bosses.py', 'ticket=21305, ', '', 'the setting "ticket" is missing'),
    ('areas/rivals.py', '0 1  | 10 ', '4    | 10 ', 'would hide behind another activity of its tab'),
    ('texts/game.tsv', 'Opens at {0} stars', 'Opens at some stars', '"{0}星开启" lacks its English text or a placeholder there'),
    ('texts/game.tsv', '222\t已达成\tReached', '222\t已达成\tDone\n223\t已达成\tReached', '"已达成" is "Reached" here, but "Done"'),
]


def main():
    with tempfile.TemporaryDirectory() as folder:
        for part in ('tables', 'art'):
            shutil.copytree(os.path.join(PACKAGE, part), os.path.join(folder, part))
        for name, old, new, _ in BREAKS:
            path = os.path.join(folder, 'tables', name)
            with open(path, encoding='utf-8') as file:
                text = file.read()
            if old not in text:
                sys.exit(f'{name} no longer has "{old}": choose another place to break')
            with open(path, 'w', encoding='utf-8') as file:
                file.write(text.replace(old, new, 1))
        run = subprocess.run([sys.executable, os.path.join(folder, 'tables', 'make_tables.py'), folder], capture_output=True, text=True)
        missing = [expected for *_, expected in BREAKS if expected not in run.stderr]
        if run.returncode == 0 or missing:
            print(run.stderr)
            sys.exit('not said: ' + '; '.join(missing))


if __name__ == '__main__':
    main()
