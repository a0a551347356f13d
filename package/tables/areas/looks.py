"""Mount, wings and weapon spirit, looks to put on, portraits."""
from math import ceil

from tables import add, rows, settings
from world import attribute

STEPS, STARS, SKILL_LEVELS = 5, 10, 5
SKILLS = list(rows('''
line | icon                | name                        | attribute
0    | skin/spell_life     | 稳步 / Steady Pace           | life
0    | skin/spell_attack   | 踏阵 / Trample               | attack
0    | skin/spell_armour   | 厚皮 / Thick Hide            | defence
0    | skin/spell_bless    | 通灵 / Second Sense          | magic_defence
1    | skin/spell_haste    | 顺风 / Fair Wind             | attack
1    | skin/spell_life     | 羽护 / Feather Guard         | life
1    | skin/spell_bless    | 晨光 / Morning Light         | magic
1    | skin/spell_armour   | 收翼 / Folded Wings          | defence
2    | skin/spell_attack   | 锋芒 / Keen Point            | attack
2    | skin/spell_rune     | 刃纹 / Blade Runes           | magic
2    | skin/spell_life     | 剑心 / Heart of the Blade    | life
2    | skin/spell_armour   | 格挡 / Parry                 | defence
'''))
LOOKS = list(rows('''
line | model                          | name
0    | prefabs/Mount/Mount2_boar      | 山猪 / Boar
0    | prefabs/Mount/boar_1           | 霜鬃山猪 / Rimeback Boar
0    | prefabs/Mount/horse_0          | 灰马 / Grey Horse
0    | prefabs/Mount/horse_1          | 枣马 / Bay Horse
0    | prefabs/Mount/horse_2          | 黑马 / Black Horse
0    | prefabs/Mount/horse_3          | 白马 / White Horse
0    | prefabs/Mount/beetle_0         | 巨甲虫 / Great Beetle
0    | prefabs/Mount/beetle_1         | 金甲虫 / Golden Beetle
0    | prefabs/Mount/drake_0          | 小雾龙 / Mistwyrm
0    | prefabs/Mount/drake_1          | 烬龙 / Cinderwyrm
1    | prefabs/Wing/raven_0           | 灰羽 / Greyplume
1    | prefabs/Wing/raven_1           | 蓝羽 / Blueplume
1    | prefabs/Wing/angel_0           | 霜翼 / Frostwing
1    | prefabs/Wing/angel_1           | 冰翼 / Icewing
1    | prefabs/Wing/dragon_0          | 烬翼 / Cinderwing
1    | prefabs/Wing/dragon_1          | 炎翼 / Flamewing
1    | prefabs/Wing/raven_2           | 夜翼 / Nightwing
1    | prefabs/Wing/raven_3           | 月翼 / Moonwing
1    | prefabs/Wing/angel_2           | 晨翼 / Dawnwing
1    | prefabs/Wing/angel_3           | 霞翼 / Duskwing
2    | prefabs/Weapon/sword_knight_1  | 誓光 / Oathlight
2    | prefabs/Weapon/sword_knight_2  | 誓影 / Oathshadow
2    | prefabs/Weapon/sword_norse_1   | 霜刃 / Frostedge
2    | prefabs/Weapon/sword_norse_2   | 冰刃 / Rimeblade
2    | prefabs/Weapon/sword_valkyrie_1 | 雾矛 / Mistspear
2    | prefabs/Weapon/sword_valkyrie_2 | 雨矛 / Rainspear
2    | prefabs/Weapon/sword_demon_1   | 烬牙 / Cinderfang
2    | prefabs/Weapon/sword_demon_2   | 炎牙 / Flamefang
2    | prefabs/Weapon/sword_valkyrie_3 | 王誓 / Kingsoath
2    | prefabs/Weapon/sword_valkyrie_4 | 后誓 / Queensoath
'''))
def need(level):
    return 10 + 2 * level + level ** 3 // 10


for line, (table, food, medicine) in enumerate((('advanced_mount', 21101, 21111), ('advanced_wing', 21102, 21112), ('advanced_weapon', 21103, 21113))):
    first = 20000 + 1000 * line
    attribute(first + 900, attack=3, life=30, magic=3)
    for level in range(1, STEPS * STARS + 1):
        step, star = (level - 1) // STARS + 1, (level - 1) % STARS + 1
        add(table, id=level, step=step, star=star, experience=need(level), feedings=ceil(need(level) / 10), medicine=10 * step,
            medicine_attr=first + 900, speed=0.01 * step, told=int(step >= 3 and star == 1),
            skill_levels=[SKILL_LEVELS if step == STEPS else max(0, min(SKILL_LEVELS, 2 * (step - skill) - 1)) for skill in range(4)],
            attr=attribute(first + level, attack=4 * level, life=45 * level, defence=level, magic_defence=level, magic=4 * level))
    skills, looks = SKILLS[4 * line:4 * line + 4], LOOKS[10 * line:10 * line + 10]
    growth = dict(attack=15, life=160, defence=6, magic_defence=6, magic=15)
    attrs = [[attribute(first + 500 + 10 * k + level, **{skill['attribute']: growth[skill['attribute']] * level}) for k, skill in enumerate(skills)]
             for level in range(1, SKILL_LEVELS + 1)]
    settings(table, skill_level_most=SKILL_LEVELS, pieces=10, piece=[19500 + 10 * line + position for position in range(4)],
             skill_name=[skill['name'] for skill in skills], skill_icon=[skill['icon'] for skill in skills], skill_food=[food] * 4,
             skill_cost=[[5 * level if level < SKILL_LEVELS else 0] * 4 for level in range(1, SKILL_LEVELS + 1)], skill_attr=attrs,
             step_most=STEPS + 1,  # which would have no stars to feed for
             stars=STARS, medicine_item=medicine, look_step=[1 + i // 2 for i in range(10)],
             look_name=[look['name'] for look in looks], look_model=[look['model'] for look in looks])

# Looks to put on. Suits 0, 1 and 2 are those of the three professions, 9 is shown where heroes are made, mount 6 in an offer.
SUITS = {0: '烽火卫 / Beaconguard', 1: '封冰 / Icebound', 2: '雾后之庭 / Drowned Court', 6: '破晓 / Daybreak', 9: '古誓 / Oldoath'}
RANKS = {index: rank for rank, index in enumerate(SUITS)}
LOOK_LEVELS = 5
for skin in rows('''
kind | index | quality | icon               | model                         | name
0    | 0     | 2       | horse              | prefabs/Mount/horse_4         | 烽火战马 / Beacon Charger
0    | 1     | 3       | boar               | prefabs/Mount/boar_2          | 封冰山猪 / Icebound Boar
0    | 2     | 4       | pegasus            | prefabs/Mount/pegasus_0       | 沉月天马 / Drownmoon Pegasus
0    | 6     | 5       | pegasus            | prefabs/Mount/pegasus_1       | 破晓天马 / Daybreak Pegasus
0    | 9     | 5       | drake              | prefabs/Mount/drake_2         | 古誓雾龙 / Oldoath Wyrm
1    | 0     | 2       | wings_raven        | prefabs/Wing/raven_4          | 烽火之翼 / Beacon Wings
1    | 1     | 3       | wings_angel        | prefabs/Wing/angel_4          | 封冰之翼 / Icebound Wings
1    | 2     | 4       | wings_dragon       | prefabs/Wing/dragon_2         | 沉月之翼 / Drownmoon Wings
1    | 9     | 5       | wings_angel        | prefabs/Wing/angel_5          | 古誓之翼 / Oldoath Wings
2    | 0     | 2       | sword_knight       | prefabs/Weapon/sword_knight   | 烽火长剑 / Beacon Sword
2    | 1     | 3       | axe_battle         | prefabs/Weapon/axe_battle     | 封冰双斧 / Icebound Axes
2    | 2     | 4       | spear_moon         | prefabs/Weapon/spear_moon     | 沉月之杖 / Drownmoon Staff
2    | 9     | 5       | sword_valkyrie     | prefabs/Weapon/sword_valkyrie | 古誓之剑 / Oldoath Sword
3    | 0     | 2       | breastplate        | prefabs/Body/knight           | 烽火战甲 / Beacon Mail
3    | 1     | 3       | fur-shirt          | prefabs/Body/ranger           | 封冰皮甲 / Icebound Leather
3    | 2     | 4       | robe_arcane        | prefabs/Body/sorceress        | 沉月长袍 / Drownmoon Robe
3    | 9     | 5       | armour_scale       | prefabs/Body/legionary        | 古誓战甲 / Oldoath Mail
4    | 0     | 2       | helm_great         | prefabs/Head/helm_great       | 烽火铁盔 / Beacon Helm
4    | 1     | 3       | helm_winged        | prefabs/Head/helm_winged      | 封冰角盔 / Icebound Helm
4    | 2     | 4       | crown              |                               | 沉月发冠 / Drownmoon Crown
4    | 9     | 5       | helm_crested       | prefabs/Head/helm_crested     | 古誓羽盔 / Oldoath Helm
'''):
    kind, index = skin['kind'], skin['index']
    id, icon = 1 + 10 * kind + index, 'icons/' + skin['icon']
    chinese, english = skin['name'].split(' / ')
    rank, is_given = RANKS[index], kind >= 2 and index < 3  # what a profession begins with adds next to nothing until it is raised
    value = [dict(life=120, defence=4), dict(attack=12, magic=12), dict(attack=20), dict(life=160), dict(magic_defence=6, magic=16)][kind]
    for level in range(1, LOOK_LEVELS + 1):
        times = (1 + rank / 2) * (level - is_given) + 0.1 * is_given
        attribute(80000 + 10 * id + level, **{name: number * times for name, number in value.items()})
    add('skin', **{**skin, 'icon': icon}, id=id, piece=19600 + id, pieces=10 * (1 + rank), attr=80000 + 10 * id)
    add('item', id=19600 + id, kind=2, name=f'{chinese}残样 / {english} Part', type='残样 / Part', icon='icons/tribal-pendant',
        text='集齐后可解锁这件外观，更多的可以用来升级。 / Collect enough to unlock this look, and more to upgrade it.',
        diamonds=20, stack=9999, quality=skin['quality'])


def suit_attribute(suit, step):
    if suit not in SUITS:
        return 0
    times = (step + 1) * (RANKS[suit] + 1)
    return attribute(8501 + 3 * suit + step, attack=40 * times, life=400 * times, magic=40 * times)


suits = range(max(SUITS) + 1)
settings('skin', level_most=LOOK_LEVELS, suits=len(suits), suit_steps=3, suit_levels=[1, 3, 5],
         suit_attr=[[suit_attribute(suit, step) for suit in suits] for step in range(3)],
         suit_pieces=[[10 * level * (RANKS[suit] + 1) if level < LOOK_LEVELS and suit in SUITS else 0 for suit in suits]
                      for level in range(1, LOOK_LEVELS + 1)], suit_name=[SUITS.get(suit, '') for suit in suits])

# Portraits: the first of each profession is free
FACES = [f'{who}_{n}' for who in ('oathblade', 'frostreaver', 'mistcaller') for n in (1, 2, 3)] + ['lich', 'jinn', 'dragon']
for i, face in enumerate(FACES):
    is_free = i in (0, 3, 6)
    add('face', id=i + 1, kind=i // 6, bit=i % 6, opens_itself=int(is_free), item=21231, amount=0 if is_free else 1 + i // 3,
        attr=attribute(731 + i, attack=5 * (i % 3 + 1), life=60 * (i % 3 + 1)), icon='painted/face_' + face)
