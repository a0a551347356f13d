"""The road through the mist: its enemies, their looks and skills, and what each map level holds."""
import os

from tables import ART, add, rows, settings
from world import (KIN, LEVELS, attribute, boss, coins_a_minute, experience_a_minute, grade_on, hero_level, monster, monster_coins,
                   monster_experience, power_limit, reward, status_row)

with open(os.path.join(ART, 'models', 'models.tsv'), encoding='utf-8') as lines:
    HEIGHTS = {cells[1]: float(cells[2]) for cells in (line.split('\t') for line in lines if not line.startswith('#')) if len(cells) > 2}

LOWER = {2: .7, 8: .72, 9: .78, 11: .7, 15: .8}  # several of them would hide the hero: in a wave they are smaller than alone

for model in rows('''
id | model            | height | range | speed | voice    | blow  | name
1  | scarab           | 0.7    | 1     | 11    | insect   | bite  | 坟甲虫 / Grave Beetle
2  | snake            | 1.1    | 1     | 13    | snake    | bite  | 泥蛇 / Mire Adder
3  | mummy            | 1.9    | 1     | 5     | undead   | fist  | 缠布死者 / Shroudwalker
4  | daemon           | 1.9    | 1     | 12    | skeleton | blade | 骨贼 / Bonethief
5  | swordman         | 1.9    | 1     | 8     | man      | blade | 失誓兵 / Oathless
6  | archer_red       | 1.9    | 14    | 7     | man      | bow   | 失誓弓手 / Oathless Bow
7  | ghost_armour     | 2.1    | 2     | 7     | skeleton | blade | 空甲 / Hollow Mail
8  | golem            | 2.3    | 1     | 5     | golem    | fist  | 苔石怪 / Cairnback
9  | behemoth         | 2.7    | 2     | 6     | demon    | fist  | 山怪 / Hill Troll
10 | jackal           | 2.1    | 10    | 8     | wolf     | staff | 夜牙祭司 / Nightfang
11 | fire_golem       | 2.5    | 1     | 5     | golem    | fist  | 余烬巨像 / Emberhulk
12 | axeman           | 2.0    | 1     | 10    | man      | axe   | 峡湾劫匪 / Fjord Raider
13 | battlemage_red   | 2.0    | 14    | 7     | man      | staff | 灰法师 / Ash Mage
14 | valkyrie_red     | 2.0    | 1     | 10    | woman    | blade | 堕盾女 / Fallen Shield
15 | dragon           | 1.8    | 2     | 12    | dragon   | bite  | 雾鳞 / Mistdrake
16 | horseman_red     | 2.6    | 2     | 16    | man      | spear | 黑旗骑手 / Black Rider
21 | scarab           | 1.8    | 3     | 8     | insect   | bite  | 坟虫之母 / Broodmother
22 | behemoth         | 3.0    | 3     | 7     | demon    | fist  | 老泥怪 / Old Mirehide
23 | mummy            | 2.9    | 3     | 6     | undead   | fist  | 无名掘墓人 / Nameless Digger
24 | general          | 3.0    | 3     | 8     | man      | blade | 海格队长 / Captain Hegg
25 | golem            | 3.6    | 4     | 6     | golem    | fist  | 苔心 / Mossheart
26 | jackal           | 3.1    | 10    | 8     | wolf     | staff | 夜牙长者 / Elder Nightfang
27 | horseman_red     | 3.6    | 5     | 14    | man      | spear | 黑旗伯爵 / The Black Earl
28 | fire_golem       | 3.7    | 4     | 6     | golem    | fist  | 炉心 / Furnaceheart
29 | dragon           | 3.3    | 6     | 11    | dragon   | bite  | 雾翼 / Mistwing
30 | ghost_armour     | 3.4    | 4     | 8     | skeleton | blade | 破誓者奥伦 / Orrun Oathbreaker
31 | archmage         | 2.6    | 12    | 7     | man      | staff | 灰塔法师 / Greytower Mage
32 | behemoth         | 5.5    | 7     | 6     | demon    | fist  | 雾中巨影 / Shape in the Mist
33 | valkyrie         | 2.8    | 3     | 11    | woman    | blade | 雪原女武士 / Snowfield Maiden
34 | crystal_golem    | 5.5    | 7     | 6     | golem    | fist  | 无面者 / The Faceless
35 | black_dragon     | 3.3    | 6     | 11    | dragon   | bite  | 黑鳞 / Blackscale
36 | tribune          | 3.6    | 5     | 14    | man      | blade | 铁骑 / Iron Rider
37 | berserker        | 2.9    | 3     | 10    | man      | axe   | 狂战士 / Berserker
'''):
    name, height, voice, blow = model['model'], model.pop('height'), model.pop('voice'), model.pop('blow')
    size = height / HEIGHTS.get(name, 2)  # a name without a model is refused when the tables are written
    model.update(model='prefabs/Monsters/' + name, icon='icons/model_' + name, dead='die_' + voice, hit='hit_' + voice, blows=['attack_' + blow] * 2)
    born = 'danger' if voice in ('man', 'woman') else 'roar'  # a boss is heard when he comes
    add('model', **model, scale=size, born=born if model['id'] > 20 else '')
    if model['id'] <= 16:  # the same, grown, waits in the trials
        add('model', **{**model, 'id': 40 + model['id']}, scale=1.3 * size, born=born)
    if model['id'] in LOWER:
        size *= LOWER[model['id']]
        add('model', **{**model, 'id': 400 + model['id']}, scale=size)
    for round in (1, 2, 3) if model['id'] <= 33 else ():  # who returns deeper in the mist has its colours, and most are larger
        grown = 1 if model['id'] in LOWER else 1 + .06 * round
        add('model', **{**model, 'id': 100 * round + model['id'], 'model': f"{model['model']}_{round}"}, scale=grown * size,
            born=born if model['id'] > 20 else '')

# When a boss uses a skill: never in the first five seconds
for condition in rows('''
id | life_at | every | owner_hits
1  | 0       | 0     | 0
2  | 50      | 0     | 0
3  | 0       | 8     | 0
4  | 70 35   | 0     | 0
5  | 0       | 12    | 0
6  | 0       | 9     | 0
7  | 0       | 10    | 0
8  | 70 40   | 0     | 0
9  | 0       | 15    | 0
10 | 30      | 0     | 0
11 | 0       | 25    | 0
12 | 0       | 20    | 10
'''):
    condition['life_at'] = [int(n) for n in str(condition['life_at']).split()]
    is_timed = condition['every'] and condition['id'] <= 10  # companions count no time
    add('aicondition', **condition, time_at=0, time_least=5 if is_timed else 0, time_most=99999 if is_timed else 0)

# Skills of enemies. A skill deals 67 % of magic for each second it takes, as much as plain blows do.
for skill in rows('''
id    | picture      | sound        | cast | value | every | target | numbers | damage | status | name                    | text
51001 | call_brood   | hit_insect   | 0    | 0     | 0     | 12     | 0 0     | 0      | 0      | 唤群 / Call the Brood     | 唤来三只坟甲虫。 / Calls three grave beetles.
51002 | venom_breath | skill_poison | 0    | 0     | 0     | 5      | 8 45    | 80     | 14001  | 毒息 / Venom Breath       | 向前喷出毒雾。 / Breathes poison ahead.
51003 | unearth      | hit_undead   | 0    | 0     | 0     | 12     | 0 0     | 0      | 0      | 掘起 / Unearth            | 从土里掘起两个死者。 / Digs up two of the dead.
51004 | close_ranks  | skill_shield | 0    | 0     | 0     | 2      | 0 0     | 0      | 14002  | 列阵 / Close Ranks        | 举盾，吸收相当于10%生命的伤害。 / Raises a shield worth a tenth of its life.
51005 | groundslam   | skill_quake  | 1    | 1.5   | 0     | 10     | 8 0     | 180    | 0      | 震地 / Groundslam         | 蓄力后砸向地面。离远一点。 / Gathers its strength and slams the ground. Step away.
51006 | moon_curse   | skill_dark   | 0    | 0     | 0     | 0      | 0 0     | 80     | 14003  | 月咒 / Moon Curse         | 以月光缠住你的脚。 / Binds your feet with moonlight.
51007 | charge       | step_hoof    | 0    | 0     | 0     | 6      | 14 4    | 80     | 0      | 冲锋 / Charge             | 直线冲过。向旁边让。 / Rides straight through. Step aside.
51008 | slagflow     | skill_burn   | 2    | 3     | 0.5   | 10     | 7 0     | 33     | 0      | 熔流 / Slagflow           | 熔岩在脚边流淌三秒。 / Molten slag flows about it for three seconds.
51009 | mistveil     | skill_teleport | 0  | 0     | 0     | 12     | 0 0     | 0      | 0      | 雾遁 / Mistveil           | 雾里又走出一个它。 / The mist lets out a second one.
51010 | oathbreak    | skill_thunder | 1   | 2     | 0     | 10     | 9 0     | 214    | 0      | 破誓 / Oathbreak          | 念完破誓之言前，可以打断他。 / Can be stopped before he has spoken.
51011 | wrath        | growl        | 0    | 0     | 0     | 2      | 0 0     | 0      | 14004  | 狂怒 / Wrath              | 攻击提升30%，直到倒下。 / Attack +30% until it falls.
51012 | ember_rain   | explosion    | 1    | 1     | 0     | 7      | 5 0     | 147    | 0      | 余烬雨 / Ember Rain       | 火雨落在你站过的地方。 / Embers fall where you stood.
'''):
    id, damage = skill['id'], skill.pop('damage')
    summons = {51001: (3401, 3), 51003: (3402, 2)}.get(id, (0, 0))
    copies = int(id == 51009)
    add('airesult', id=id, hurt=0 if damage else 2, equally=1, result=[damage], statuses=skill.pop('status'), copies=copies,
        copy_seconds=8 if copies else 30 if summons[1] else 0, summon=summons[0], summon_amount=summons[1])
    breakable = id == 51010
    add('aiskill', id=id, name=skill['name'], text=skill['text'], effect=skill['text'], icon='skin/spell_' + skill['picture'],
        animation='SkillSing' if skill['cast'] else 'Skill1', cooling=1, priority=20 if id in (51001, 51003, 51008, 51009, 51011) else 10,
        cast=skill['cast'], cast_kind=1 if skill['cast'] == 1 else 0, cast_value=skill['value'], cast_every=skill['every'],
        breaks=0 if breakable else 1, break_at=[0, 0.08, 1] if breakable else 0, target=skill['target'],
        target_numbers=[int(n) for n in skill['numbers'].split()], result=id, copy_damage=0.3 if copies else 0, sound=skill['sound'])

attribute(17021, power=0, attack_part=0.3, magic_part=0.3)
attribute(17001, power=0, attack_part=0.25, magic_part=0.25)
attribute(17002, power=0, attack_part=-0.2, magic_part=-0.2)
for status in rows('''
id    | name                  | icon   | kind | value | seconds | every | attr  | text
10000 | 雾之势 / Mist's Favour   | wrath  | 1    | 0     | 0       | 0     | 17001 | 你的战力不足：它的攻击与魔法提升25%。 / Your power is too low: its attack and magic rise by 25%.
10001 | 雾之壳 / Mist's Shell    | armour | 50   | 0.2   | 0       | 0     | 0     | 你的战力不足：它受到的伤害减少20%。 / Your power is too low: it takes 20% less damage.
10002 | 畏火 / Fear of Fire     | curse  | 19   | 0     | 0       | 0     | 17002 | 你的战力远胜于它：它的攻击降低20%。 / You are far stronger: its attack falls by 20%.
14001 | 中毒 / Poisoned         | poison | 22   | 15    | 4       | 1     | 0     | 每秒受到毒伤。 / Poison hurts each second.
14002 | 列阵 / Close Ranks      | armour | 0    | 0.1   | 8       | 0     | 0     | 护盾吸收伤害。 / A shield takes the blows.
14003 | 月咒 / Moon Curse       | slow   | 24   | -0.3  | 4       | 0     | 0     | 移动和攻击变慢。 / Moves and strikes slowly.
14004 | 狂怒 / Wrath            | wrath  | 1    | 0     | 0       | 0     | 17021 | 攻击与魔法提升30%。 / Attack and magic +30%.
'''):
    status_row(**status, **({'effect': 'fx/status_wrath'} if status['id'] == 14004 else {}))

# Skill sets: condition, casts (0: any number), skill
SETS = [[(2, 1, 51001)], [(3, 0, 51002)], [(4, 2, 51003)], [(5, 0, 51004)], [(6, 0, 51005)], [(7, 0, 51006)], [(3, 0, 51007)],
        [(8, 2, 51008)], [(2, 1, 51009)], [(9, 0, 51010), (5, 0, 51004), (10, 1, 51011)], [(6, 0, 51005), (3, 0, 51002)],
        [(8, 2, 51008), (10, 1, 51011), (5, 0, 51012)]]
full = [(skills + [(0, 0, 0)] * 3)[:3] for skills in SETS]
settings('monster', set=list(range(1, 13)) + [0], born=[0] * 12, condition=[[skill[0] for skill in skills] for skills in full],
         casts=[[skill[1] for skill in skills] for skills in full], skill=[[skill[2] for skill in skills] for skills in full])

# The places, and the model and skill set of each one's boss. After the last they return, deeper in the mist.
PLACES = list(rows('''
scene | area | light | monsters | boss | skills | kin     | name
1     | 1    | 0     | 1 2 1    | 21   | 1      | -       | Greyford
1     | 1    | 1     | 2 1 3    | 22   | 2      | -       | Willowmere
1     | 1    | 2     | 3 4 1    | 23   | 3      | -       | Nameless Graves
1     | 2    | 0     | 5 6 3    | 24   | 4      | Hallkin | Old Watchcamp
1     | 2    | 1     | 8 2 9    | 25   | 5      | Wildkin | Mosscairns
2     | 1    | 0     | 10 4 7   | 26   | 6      | Deepkin | Nightfang Shrine
2     | 1    | 1     | 16 5 12  | 27   | 7      | Hallkin | Black Banner Road
2     | 2    | 0     | 11 4 9   | 28   | 8      | Deepkin | Old Furnaces
2     | 2    | 1     | 15 14 6  | 29   | 9      | Wildkin | Mistwing Cliffs
3     | 1    | 0     | 7 13 14  | 30   | 10     | Hallkin | Oathking Gate
'''))
WAVES = (4, 5, 4, 4, 10, 15, 20, 25, 30)
for m in range(1, LEVELS + 1):
    place = PLACES[(m - 1) % len(PLACES)]
    crowd = 3 if m <= 3 else 4 if m <= 7 else 5
    deeper = 100 * min((m - 1) // len(PLACES), 3)
    grade, kin = 100010 + grade_on(m), KIN[place['kin']]
    finds = f'{grade}:1@50 21101:2@50 21221:1@30'
    for group, opens in ((100021 + m // 8, 12), (100081, 9), (100082, 14), (100083, 21)):  # gems, parts of mount, wings and spirit
        finds += f' {group}:1@20' if m >= opens else ''
    add('maplevel', id=m, scene=place['scene'], area=place['area'], light=place['light'], coins=coins_a_minute(m),
        experience=experience_a_minute(m), two_minutes=reward(1200 + m, '21201:1@50 21211:1@20'),
        hour=reward(1300 + m, finds), kills=crowd * (WAVES[m - 1] if m <= len(WAVES) else 35 + int(50 * max(m - 12, 0) ** 0.5)),
        monster_level=hero_level(m), models=[(deeper or 400 * (n in LOWER)) + n for n in map(int, place['monsters'].split())],
        attr=attribute(1000 + m, speed=-0.25, **monster(m)),
        monsters=[crowd, crowd], kill_experience=[monster_experience(m)] * 2, kill_coins=[monster_coins(m)] * 2,
        race=kin, boss_model=deeper + place['boss'], boss_attr=attribute(1100 + m, speed=-0.4, **boss(m)), boss_skills=place['skills'],
        boss_experience=[8 * monster_experience(m)] * 2, boss_coins=[20 * monster_coins(m)] * 2,
        boss_drop=reward(1000 + m, f'21201:{2 + m // 2} {grade}:2' + (f' {100031 + 10 * kin}:2@25' if kin else '')),
        first_victory=reward(1100 + m, {1: '1:10 31013:1', 2: '1:10 19801:10'}.get(m, '1:10')), power=power_limit(m) * 6 // 10,
        boss_power=power_limit(m), limit=power_limit(m))
