"""Companions: their skills, growth, errands and friendships."""
from math import ceil

from tables import add, rows, settings
from world import KIN, attribute, reward, status_row

FACTORS = (1, 1.25, 1.6, 2.1)  # of the free one, then by quality

GROWTH = [  # the most levels, and what each of them adds
    (60, dict(attack=3, life=30, defence=1, magic_defence=1, magic=3)),
    (21, dict(attack=18, life=180, defence=6, magic_defence=6, magic=18)),  # a star is worth six levels
    (20, dict(attack=4, life=40, magic=4)),                                 # affection
    (5, dict(damage=0.02)),                                                 # the gift
    (30, dict(attack=2, life=25, defence=1, magic_defence=1, magic=2)),     # a passive skill
    (40, dict(attack=5, life=60, magic=5)),                                 # blood
    (20, dict(attack=8, life=90, defence=2, magic_defence=2, magic=8))]     # variation
for k, factor in enumerate(FACTORS):
    first = 90000 + 1000 * k
    attribute(first, **{name: value * factor for name, value in dict(attack=10, life=120, defence=3, magic_defence=3, magic=10).items()})
    for number, (most, values) in enumerate(GROWTH, 1):  # a row a level, or the fractions would be lost
        for level in range(1, most + 1):
            attribute(first + 100 * number + level, **{name: value * factor * level for name, value in values.items()})

GIFTS = {1: ('林息 / Woodbreath', 'skin/spell_life'), 2: ('殿誓 / Hall Vow', 'skin/spell_bless'), 3: ('渊力 / Deep Strength', 'skin/spell_curse')}
GIFT_TEXTS = [f'每4级使伤害提升{2 * factor:g}%。 / Every 4 levels: +{2 * factor:g}% damage.' for factor in FACTORS]
PETS = list(rows('''
name                            | kin     | quality | type | family | soul | model        | text
拾光虫 / Glimmer                 | Wildkin | 1       | 0    | 2      | 0    | scarab       | 它把别人丢掉的光一点点背回来。 / It carries home the light that others dropped, bit by bit.
藤环 / Vinecoil                  | Wildkin | 1       | 1    | 0      | 0    | snake        | 冬天它睡在你的靴子里，请先敲门。 / In winter it sleeps in your boots. Knock first.
林哨 / Woodwatch                 | Wildkin | 1       | 1    | 0      | 0    | archer       | 守了三十年的林子，从没喊过一声。 / Thirty years on watch in the wood, and never a word.
苔童 / Mossling                  | Wildkin | 2       | 2    | 3      | 0    | golem        | 石头的孩子。长得慢，记得久。 / A child of stone. Slow to grow, slow to forget.
橡角 / Oakhorn                   | Wildkin | 3       | 1    | 1      | 1    | behemoth     | 老林最后一次发怒时，用的就是他的声音。 / When the old wood was last angry, it used his voice.
守门人 / Gatekeeper              | Hallkin | 1       | 2    | 3      | 0    | guard        | 门早没了，他还站着。 / The gate is long gone. He still stands there.
小学徒 / Apprentice              | Hallkin | 1       | 0    | 2      | 0    | battlemage   | 书只看了一半，幸好是治伤的那一半。 / She read half the book. Luckily the healing half.
银甲 / Silverhusk                | Hallkin | 2       | 2    | 3      | 0    | ghost_armour | 里面是空的，心意是满的。 / Empty inside, but full of good will.
白旗骑手 / Whitebanner           | Hallkin | 2       | 1    | 1      | 0    | horseman     | 白旗不是投降，是停战后的第一句问候。 / His flag is no surrender, but the first greeting after a war.
晨星西格妮 / Signe Morningstar   | Hallkin | 3       | 1    | 0      | 2    | valkyrie     | 她点亮过七座烽火，最后一座没有人看见。 / She lit seven beacons. Nobody saw the last.
亚麻侍者 / Linen Page            | Deepkin | 1       | 0    | 4      | 0    | mummy        | 陪葬的侍者醒来后，第一件事是道歉。 / Buried with his master, he woke and first of all apologised.
骨舞者 / Bonedancer              | Deepkin | 1       | 1    | 1      | 0    | daemon       | 没有音乐也能跳，没有观众也鞠躬。 / Dances without music and bows without a crowd.
夜牙幼祭 / Nightfang Novice      | Deepkin | 2       | 0    | 2      | 0    | jackal       | 离开神堂时偷走了一盏灯，至今没还。 / Left the shrine with a stolen lamp. Still has it.
烬童 / Cinderling                | Deepkin | 2       | 1    | 4      | 0    | fire_golem   | 请不要让它靠近信件。 / Please keep it away from letters.
雾龙维尔 / Vel the Mistwyrm      | Deepkin | 3       | 1    | 1      | 3    | dragon       | 雾是它的叹息。它正在学着少叹气。 / The mist is its sighing. It is learning to sigh less.
'''))
for id, pet in enumerate(PETS, 1):
    kin, quality, model = KIN[pet['kin']], pet['quality'], pet['model']
    growth = quality if id > 1 else 0  # the first one waits by the campfire from the start
    first, chinese, english = 90000 + 1000 * growth, *pet['name'].split(' / ')
    add('pet', id=id, name=pet['name'], text=pet['text'], race=kin, quality=quality, type=pet['type'],
        models=[f'prefabs/Pets/{model}_{look}' for look in range(3)], icon='icons/model_' + model,
        from_wheel=int(quality > 0), told=int(quality == 3),
        speed=1, piece=19800 + id, skill=41000 + 100 * pet['family'], soul=41900 + 100 * pet['soul'] if pet['soul'] else 0,
        soul_condition=(0, 11, 12, 11)[pet['soul']], gift_name=GIFTS[kin][0], gift_icon=GIFTS[kin][1], gift_text=GIFT_TEXTS[growth],
        attr=first, level_attr=first + 100, star_attr=first + 200, affection_attr=first + 300, gift_attr=first + 400, passive_attr=first + 500,
        blood_attr=first + 600, variation_attr=first + 700)
    add('item', id=19800 + id, kind=2, name=f'{chinese}碎片 / Pieces of {english.split()[-1] if len(english) > 12 else english}',
        text='集齐后可与这位同伴结契，也可用来升星。 / Collect enough to recruit this companion, and more to add stars.', type='碎片 / Piece',
        icon='icons/model_' + model, stack=9999, quality=quality + 2)

# Active skills: 21 stars, 4 % more with each
FAMILIES = list(rows('''
picture       | sound        | cooling | target | enemies | numbers | damage | name                     | text
pounce        | attack_claw  | 10      | 11     | 1       | 1 12    | 140    | 扑击 / Pounce             | 扑向一个敌人，造成{}%魔法伤害 / Leaps at one enemy for {}% magic damage
sweep         | attack_claw  | 10      | 5      | 1       | 7 60    | 90     | 横扫 / Sweep              | 横扫前方，造成{}%魔法伤害 / Sweeps all ahead for {}% magic damage
mending_mist  | skill_heal   | 14      | 0      | 0       | 0 0     | 8      | 愈雾 / Mending Mist       | 恢复你{}%的生命 / Restores {}% of your life
stoneskin     | skill_shield | 16      | 0      | 0       | 0 0     | 10     | 石肤 / Stoneskin          | 护盾吸收相当于你{}%生命的伤害，持续8秒 / A shield worth {}% of your life for 8s
daunting_roar | growl        | 15      | 10     | 1       | 8 0     | 60     | 惊吼 / Daunting Roar      | 造成{}%魔法伤害，使敌人晕眩1秒 / Deals {}% magic damage and stuns for 1s
'''))
for family, skill in enumerate(FAMILIES):
    for star in range(1, 22):
        id = 41000 + 100 * family + star
        value = skill['damage'] * (1 + 0.04 * (star - 1))
        shield = (star - 1) // 7  # a stronger one every seventh star
        if family == 3:
            value = (10, 13, 17)[shield]
        add('aiskill', id=id, name=skill['name'], text=skill['text'].format(f'{value:.3g}', f'{value:.3g}'), icon='skin/spell_' + skill['picture'],
            animation='Skill1', cooling=skill['cooling'], breaks=1, target=skill['target'], enemies=skill['enemies'],
            target_numbers=[int(n) for n in skill['numbers'].split()], result=id, power=30 * star, sound=skill['sound'])
        add('airesult', id=id, hurt=2 if family == 3 else 0, equally=1, result=[0, 0, value / 100] if family == 2 else [0 if family == 3 else value],
            statuses=13002 + shield if family == 3 else 13001 if family == 4 else 0)
for status in rows('''
id    | name                  | icon   | kind | value | seconds | attr  | text
13001 | 惊惧 / Daunted         | stun   | 20   | 0     | 1       | 0     | 吓得动弹不得。 / Too frightened to move.
13002 | 石肤 / Stoneskin       | armour | 0    | 0.1   | 8       | 0     | 护盾吸收伤害。 / A shield takes the blows.
13003 | 石肤 / Stoneskin       | armour | 0    | 0.13  | 8       | 0     | 护盾吸收伤害。 / A shield takes the blows.
13004 | 石肤 / Stoneskin       | armour | 0    | 0.17  | 8       | 0     | 护盾吸收伤害。 / A shield takes the blows.
13005 | 根缠 / Rooted          | slow   | 24   | -0.3  | 3       | 0     | 移动和攻击变慢。 / Moves and strikes slowly.
13006 | 晨誓 / Morning Vow     | bless  | 1    | 0     | 8       | 17031 | 攻击与魔法提升15%。 / Attack and magic +15%.
'''):
    status_row(**status)
attribute(17031, power=0, attack_part=0.15, magic_part=0.15)

# Souls: three, five levels, a fifth more with each
for k, soul in enumerate(rows('''
picture       | sound       | cast | value | every | target | enemies | numbers | damage | status | name                         | text
oldwood_wrath | roar        | 0    | 0     | 0     | 10     | 1       | 9 0     | 220    | 13005  | 老林之怒 / Oldwood Wrath       | 树根破土而出，造成{}%魔法伤害并缠住敌人 / Roots break the ground for {}% magic damage and hold enemies
morning_oath  | skill_heal  | 0    | 0     | 0     | 0      | 0       | 0 0     | 10     | 13006  | 晨星之誓 / Morning Oath        | 你受击十次后恢复{}%生命，攻击与魔法提升15% / After ten hits on you, restores {}% of your life; attack and magic +15%
sea_of_mist   | roar        | 2    | 4     | 0.5   | 10     | 1       | 9 0     | 40     | 0      | 雾海 / Sea of Mist             | 雾海翻涌四秒，每半秒造成{}%魔法伤害 / Mist surges for 4s: {}% magic damage twice a second
''')):
    for level in range(1, 6):
        id = 42000 + 100 * k + level
        value = soul['damage'] * (1 + 0.2 * (level - 1))
        add('aiskill', id=id, name=soul['name'], text=soul['text'].format(f'{value:.3g}', f'{value:.3g}'), icon='skin/spell_' + soul['picture'],
            animation='SkillSing' if soul['cast'] else 'Skill2', cooling=25, cast=soul['cast'], cast_value=soul['value'],
            cast_every=soul['every'], breaks=1, target=soul['target'], enemies=soul['enemies'],
            target_numbers=[int(n) for n in soul['numbers'].split()], result=id, power=200 * level, sound=soul['sound'])
        add('airesult', id=id, equally=1, result=[0, 0, value / 100] if k == 1 else [value], statuses=soul['status'])

# A team of one kin
attribute(17011, power=0, attack_part=0.05)
attribute(17012, power=0, life_part=0.08)
attribute(17013, power=0, attack_part=0.1, life_part=0.1)
TEAM = ['攻击提升5% / Attack +5%', '生命提升8% / Life +8%', '攻击与生命提升10% / Attack and life +10%']
TEAM_TAKES = ['三位同族：攻击提升5% / Three of one kin: attack +5%', '三位同族，两位另一族：生命提升8% / Three of one kin, two of another: life +8%',
              '四位同族：攻击与生命提升10% / Four of one kin: attack and life +10%', '五位同族：攻击提升10%，生命提升18% / Five of one kin: attack +10%, life +18%']
for kin, (name, icon) in enumerate([('林裔同心 / Wildkin United', 'life'), ('殿卫同心 / Hallkin United', 'bless'), ('渊生同心 / Deepkin United', 'curse')], 1):
    for k in (1, 2, 3):
        status_row(id=10100 + 10 * kin + k, name=name, text=TEAM[k - 1], icon=icon, kind=1, attr=17010 + k)

def each(count, value):
    return [value(n) for n in range(1, count + 1)]


def own_pieces(quality, star):
    return 10 * 3 ** (quality - 1) if star == 0 else ceil(5 * 2 ** (quality - 1) * (1 + star / 5))


settings('pet',
         star_pieces=[[[own_pieces(quality, star), 10 if star >= 7 else 0, 10 if star >= 14 else 0, 0] for quality in (1, 2, 3)] for star in range(21)],
         place_levels=[8, 14, 20, 26], place_vip=4,
         level_most=60, level_food=21211, level_food_experience=100,
         level_experience=each(60, lambda n: [ceil(100 * (1 + n * n / 40) * factor) for factor in (1, 1.5, 2, 3)]),
         break_item=21212, break_amount=each(60, lambda n: {20: 2, 40: 10}.get(n, 0)),
         affection_most=20, affection_experience=each(20, lambda n: 100 * n), gift_levels=each(20, lambda n: n // 4),
         soul_most=5, soul_item=21214, soul_amount=[10, 20, 40, 80, 0],
         passive_most=30, passive_item=21213, passive_coins=each(30, lambda n: 100 * n * n + n ** 6 // 20), passive_amount=each(30, lambda n: n if n in (10, 20) else 0),
         awakening_most=5,
         blood_levels=each(21, lambda star: 40 * max(0, star - 6) // 15), variation_levels=each(21, lambda star: 20 * max(0, star - 9) // 12),
         blood_item=21215, blood_item_experience=100, blood_experience=each(40, lambda n: [200 * n] * 4),
         variation_item=21216, variation_item_experience=100, variation_experience=each(20, lambda n: [200 * n] * 4),
         kin_statuses=[[[10100 + 10 * kin + k] if k < 4 else [10102 + 10 * kin, 10103 + 10 * kin] for kin in (1, 2, 3)] for k in (1, 2, 3, 4)],
         kin_text=[[text] * 3 for text in TEAM_TAKES], kin_limit=[0, 8, 10, 12, 15], kin_monsters=10, kin_heroes=[0, 10, 15, 20, 25],
         hero_share=20, hero_share_level=0.5, reset_diamonds=50, affection_levels=each(21, lambda star: min(20, 2 + star)),
         passive_levels=each(21, lambda star: min(30, 9 + star)), passive_stars=[0, 2, 4, 7, 10])

# Friendships: both of level 10, then 20
PAIRS = [(2, 4, '林间小路 / Woodland Path'), (6, 8, '旧日门廊 / The Old Porch'), (11, 13, '一盏灯 / One Lamp'),
         (5, 10, '日出之约 / Sunrise Pact'), (10, 15, '星与雾 / Star and Mist')]
for group, (one, other, name) in enumerate(PAIRS, 1):
    for step, level in enumerate((10, 20)):
        add('petcomb', id=group, group=group, name=name, kind=1, level=level, pet_1=one, value_1=level, pet_2=other, value_2=level,
            attr=attribute(9100 + 5 * step + group, attack=10 * (2 * step + 1) * group, life=100 * (2 * step + 1) * group))

# Errands
for id, errand in enumerate(rows('''
quality | minutes | pets | demands     | icon          | reward          | extra    | name                        | text
1       | 10      | 1    | 0~0         | log           | 21211:5         | 21211:5  | 拾柴 / Firewood              | 营火边的柴又少了。 / The pile by the fire is low again.
1       | 20      | 1    | 1~0         | herb          | 21211:8         | 21221:1  | 采药 / Herbs                 | 雾边长着一种发亮的草。 / A bright herb grows at the edge of the mist.
2       | 30      | 2    | 0~0 2~0     | mail          | 2:30m           | 21221:1  | 送信 / A Letter              | 收信人搬了三次家。 / The reader has moved three times.
2       | 60      | 2    | 0~1 3~0     | tombstone     | 21201:8         | 21221:2  | 扫墓 / Tending Graves        | 带上扫帚，少说话。 / Take a broom and speak little.
3       | 90      | 2    | 1~1 2~1     | bread-slice   | 2:60m           | 1:5      | 护送商人 / The Merchant's Way | 他付钱，也讲笑话。前者比较好。 / He pays, and tells jokes. The pay is better.
3       | 120     | 2    | 0~2 3~1     | map           | 21201:12        | 19911:1  | 画地图 / Drawing a Map        | 上一张地图昨天刚过期。 / The last map went out of date yesterday.
4       | 180     | 2    | 2~2 1~1     | campfire      | 21205:5         | 1:10     | 守一夜烽火 / One Night's Watch | 火不需要人陪，人需要火。 / The fire needs no company. Company needs the fire.
4       | 240     | 2    | 3~2 2~2     | crystal       | 21215:2         | 19921:1  | 深井取水 / Water from Below   | 井底有星星，请勿打捞。 / There are stars at the bottom. Leave them there.
5       | 300     | 3    | 1~3 0~2 0~2 | dragon        | 21212:2         | 1:15     | 跟踪雾龙 / On the Wyrm's Trail | 它知道你们在，只是装作不知道。 / It knows you follow. It is being polite.
5       | 360     | 3    | 2~3 3~2 0~2 | key           | 21213:4         | 19931:1  | 旧王的钥匙 / The King's Key    | 锁在城里，钥匙在湖里。 / The lock is in town, the key in the lake.
6       | 420     | 3    | 3~4 1~3 0~3 | skull         | 21212:3         | 19912:1  | 安葬一位王 / To Bury a King    | 他拒绝了三次，第四次应该会同意。 / He refused three times. The fourth may do.
6       | 480     | 3    | 1~4 2~4 3~4 | flame         | 21214:2         | 19923:1  | 重燃烽火 / Light the Beacon    | 三族一起，才点得着。 / Only the three kin together can light it.
'''), 1):
    demands = errand['demands'].split()
    add('petmission', id=id, quality=errand['quality'] - 1, weight=120 - 15 * errand['quality'], icon='icons/' + errand['icon'],
        seconds=60 * errand['minutes'], pets=errand['pets'], reward=reward(6500 + id, errand['reward']), demands=demands + ['0~0'] * (3 - len(demands)),
        extra=reward(6520 + id, errand['extra']), name=errand['name'], text=errand['text'])
