"""Groups from which a reward draws."""
from tables import add
from world import gear

for grade in range(1, 6):
    add('dropgroup', id=100010 + grade, items=[gear(slot, grade) for slot in range(6)], label=f'gear of grade {grade}')
for level in range(1, 9):
    add('dropgroup', id=100020 + level, items=[100 * colour + level for colour in (12, 13, 14, 15)], label=f'gems of level {level}')

PIECES = {(1, 1): [2, 3], (1, 2): [4], (1, 3): [5], (2, 1): [6, 7], (2, 2): [8, 9], (2, 3): [10], (3, 1): [11, 12], (3, 2): [13, 14],
          (3, 3): [15]}  # by kin and quality
for (kin, quality), companions in PIECES.items():
    add('dropgroup', id=100030 + 10 * kin + quality, same=1, items=[19800 + one for one in companions], label=f'pieces of kin {kin} quality {quality}')
for kin in (1, 2, 3):
    add('dropgroup', id=100070 + kin, same=1, label=f'egg of kin {kin}',
        items=[19800 + one for quality in (1, 2, 3) for one in PIECES[kin, quality]])
for quality in (3, 2, 1):
    add('dropgroup', id=100077 - quality, same=1, label=f'pieces of quality {quality}',
        items=[19800 + one for kin in (1, 2, 3) for one in PIECES[kin, quality]])
for line, name in enumerate(('mount', 'wing', 'spirit')):
    add('dropgroup', id=100081 + line, items=[19500 + 10 * line + position for position in range(4)], label=f'{name} parts')
