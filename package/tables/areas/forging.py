"""What is done to worn things: forging, refining, gems, and the masteries that reward all of it."""
from tables import add, rows, settings
from world import GRADE_LEVELS, attribute

FORGED = [dict(life=34, magic_defence=1.6), dict(attack=6, magic=6), dict(life=42, defence=2), dict(attack=2, life=12, magic=2),
          dict(attack=3, defence=0.6, magic_defence=0.6), dict(life=16, defence=0.6, magic_defence=0.6, magic=3)]  # a level
REFINED = ('life_part', 'attack_part', 'life_part', 'magic_part', 'attack_part', 'magic_part')
MOST_FORGED, MOST_REFINED = 60, 20

for slot in range(6):
    for level in range(MOST_FORGED + 1):
        add('strengthen', id=61 * slot + level + 1, slot=slot, level=level, item=21201, amount=2 + level + level ** 3 // 1000,
            attr=attribute(4000 + 100 * slot + level, **{name: value * level for name, value in FORGED[slot].items()}) if level else 0)
    for level in range(MOST_REFINED + 1):
        is_last, breaks = level == MOST_REFINED, level in (5, 10, 15)
        add('refine', id=21 * slot + level + 1, slot=slot, level=level, item=21202, amount=0 if is_last else 1 + level // 2 + level * level // 15,
            chance=10000 - 400 * level, failure_chance=300, break_item=21203 if breaks else 0, break_amount=level // 5 if breaks else 0,
            hero_level=1, attr=attribute(4600 + 100 * slot + level, **{REFINED[slot]: 0.015 * level}) if level else 0)
    for hole, opens in enumerate((12, 14, 18, 24)):
        add('embed', id=4 * slot + hole + 1, slot=slot, hole=hole, map_level=opens, colour=12 + hole)
settings('strengthen', level_most=MOST_FORGED)
settings('refine', level_most=MOST_REFINED)

# Masteries in three tiers: how many pieces, and the level each has to reach
for kind, mastery in enumerate(rows('''
name                     | text                                                   | amounts | levels
套装 / Gear               | {}件装备达到{}级 / {} pieces of gear at level {}          | 4 6 6   | worn
坐骑 / Mount              | {}件坐骑装备达到{}阶 / {} pieces of mount gear at tier {}   | 4 4 4   | 1 2 3
羽翼 / Wing               | {}件羽翼装备达到{}阶 / {} pieces of wing gear at tier {}    | 4 4 4   | 1 2 3
兵魂 / Spirit             | {}件兵魂装备达到{}阶 / {} pieces of spirit gear at tier {}  | 4 4 4   | 1 2 3
锻造 / Forge              | {}件装备锻造到+{} / {} pieces forged to +{}               | 6 6 6   | 10 20 40
宝石 / Gem                | {}件装备的宝石合计{}级 / {} pieces with {} gem levels each  | 6 6 6   | 4 12 20
精炼 / Refine             | {}件装备精炼到+{} / {} pieces refined to +{}              | 6 6 6   | 5 10 15
'''), 1):
    amounts = [int(n) for n in mastery['amounts'].split()]
    needed = GRADE_LEVELS[1:4] if mastery['levels'] == 'worn' else [int(n) for n in mastery['levels'].split()]
    chinese, english = mastery['name'].split(' / ')
    for tier, (rank, word) in enumerate((('学徒', 'Novice'), ('行家', 'Adept'), ('大师', 'Master'))):
        add('suitmaster', id=100 * kind + tier + 1, kind=kind, level=tier + 1, name=f'{chinese}{rank} / {english} {word}',
            text=mastery['text'].format(amounts[tier], needed[tier], amounts[tier], needed[tier]), amount=amounts[tier],
            entry_level=needed[tier], advanced=0.05 * (tier + 1) if kind in (2, 3, 4) else 0,
            attr=attribute(5198 + 3 * kind + tier, attack=2 * (tier + 1) ** 2, life=20 * (tier + 1) ** 2, magic=2 * (tier + 1) ** 2))
