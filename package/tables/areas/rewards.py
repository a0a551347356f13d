"""Groups from which a reward draws."""
from pets import PETS
from tables import add
from world import KIN, gear

for grade in range(1, 6):
    add('dropgroup', id=100010 + grade, items=[gear(slot, grade) for slot in range(6)], label=f'gear of grade {grade}')
for level in range(1, 9):
    add('dropgroup', id=100020 + level, items=[100 * colour + level for colour in (12, 13, 14, 15)], label=f'gems of level {level}')

PIECES = {}  # by kin and quality
for id, pet in enumerate(PETS, 1):
    if pet['quality']:
        PIECES.setdefault((KIN[pet['kin']], pet['quality']), []).append(19800 + id)
for (kin, quality), pieces in PIECES.items():
    add('dropgroup', id=100030 + 10 * kin + quality, same=1, items=pieces, label=f'pieces of kin {kin} quality {quality}')
for kin in (1, 2, 3):
    add('dropgroup', id=100070 + kin, same=1, label=f'egg of kin {kin}',
        items=[piece for quality in (1, 2, 3) for piece in PIECES[kin, quality]])
for quality in (3, 2, 1):
    add('dropgroup', id=100077 - quality, same=1, label=f'pieces of quality {quality}',
        items=[piece for kin in (1, 2, 3) for piece in PIECES[kin, quality]])
for line, name in enumerate(('mount', 'wing', 'spirit')):
    add('dropgroup', id=100081 + line, items=[19500 + 10 * line + position for position in range(4)], label=f'{name} parts')
