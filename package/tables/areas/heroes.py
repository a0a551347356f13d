"""Professions, their skills and runes, and what these do to whom they hit."""
from math import ceil

from world import WORTH, attribute, status_row
from tables import add, rows, settings

add('attr', id=1, value=WORTH[:6], percent=WORTH[6:])

PROFESSIONS = [
    dict(attack=34, life=620, defence=9, magic_defence=8, magic=30, critical=0.08),  # Oathblade
    dict(attack=30, life=650, defence=9, magic_defence=7, magic=26, critical=0.12),  # Frostreaver
    dict(attack=26, life=690, defence=9, magic_defence=9, magic=46, critical=0.05),  # Mistcaller
]
A_LEVEL = [
    dict(attack=6, life=64, defence=2, magic_defence=1, magic=5),
    dict(attack=5, life=68, defence=1, magic_defence=1, magic=5),
    dict(attack=4, life=60, defence=1, magic_defence=2, magic=8),
]


def family(slot, profession):
    return 31000 + 1000 * slot + 100 * profession


for i, (base, more) in enumerate(zip(PROFESSIONS, A_LEVEL)):
    add('profession', id=i + 1, attr=attribute(101 + i, **base), level_attr=attribute(111 + i, **more),
        skills=[family(slot, i) for slot in range(6)])

# Skills: slot and kind are the same for all professions, because runes belong to the slot. Damage in percent of magic.
NAMES = list(rows('''
slot | name                  | picture        | status | text
0    | 回风斩 / Galeround     | galeround      | 0      | 持剑回旋，边走边斩身边的敌人。 / You turn with the blade and cut all around you as you walk.
0    | 霜轮 / Frostwheel      | frostwheel     | 0      | 双斧带霜转动，边走边斩身边的敌人。 / Two frosted axes wheel and cut all around you as you walk.
0    | 雾涡 / Mist Eddy       | mist_eddy      | 0      | 雾在身边旋转，磨碎走近的敌人。 / Mist turns about you and grinds whoever comes near.
1    | 誓影同行 / Oathshades  | oathshades     | 0      | 旧日的守夜人应声而来，替你挥剑。 / Guards of old answer your oath and strike beside you.
1    | 先祖并肩 / Forebears   | forebears      | 0      | 先祖从雪里站起，与你并肩。 / Your forebears rise from the snow and stand with you.
1    | 镜雾 / Mirror Mist     | mirror_mist    | 0      | 雾照出你的样子，让它替你出手。 / The mist takes your shape and fights for you.
2    | 连步斩 / Striding Cuts | striding_cuts  | 0      | 一步一剑，在敌人之间来去。 / One stride, one cut, from enemy to enemy.
2    | 碎冰冲锋 / Icebreaker  | icebreaker     | 0      | 像船首破冰，撞过一个个敌人。 / Like a prow through ice, you break one enemy after another.
2    | 雾中行 / Mistwalk      | mistwalk       | 0      | 走进雾里，从敌人背后走出来。 / You step into the mist and out behind your enemies.
3    | 号令 / Rallying Horn   | rallying_horn  | 12001  | 号角把敌人唤到面前，使其晕眩。 / The horn calls enemies before you and stuns them.
3    | 铁链拖拽 / Chain Haul  | chain_haul     | 12002  | 铁链把敌人拖到斧下，使其迟缓。 / The chain hauls enemies under your axes and slows them.
3    | 暗潮 / Undertow        | undertow       | 12003  | 看不见的潮水把敌人卷到一起，使其晕眩。 / An unseen tide sweeps enemies together and stuns them.
4    | 烽火落 / Beaconfall    | beaconfall     | 12004  | 烽火从天而降。火光使你出手更快。 / The beacon's fire falls from above. Its light quickens your blows.
4    | 裂地 / Groundsplit     | groundsplit    | 12005  | 一斧裂地。你以敌人的伤口疗伤。 / One blow splits the ground. Your enemies' wounds heal your own.
4    | 寒星坠 / Cold Star     | cold_star      | 12006  | 唤下一颗寒星。余光增强你的魔法。 / You call down a cold star. Its afterglow feeds your magic.
5    | 王誓加身 / Kingsmantle | kingsmantle    | 12007  | 古王的誓言落在肩上，化为护盾。 / The oath of old kings falls on your shoulders and becomes a shield.
5    | 狼血 / Wolfblood       | wolfblood      | 12008  | 血里的狼醒了。你的每一击都更重。 / The wolf in your blood wakes. Each blow falls harder.
5    | 雾后之姿 / Mistqueen   | mistqueen      | 12009  | 沉没的女王借你她的披风，伤害变轻。 / The drowned queen lends you her cloak. Wounds grow lighter.
'''))
SLOTS = list(rows('''
damage | cooling | learnt | cast | value | every | target | numbers | effect
75     | 9       | 1      | 2    | 1.5   | 0.5   | 10     | 9 0     | 每次造成{}%魔法伤害 / Each turn deals {}% magic damage
0      | 16      | 3      | 0    | 0     | 0     | 2      | 0 0     | 分身{}个，各造成{}%伤害，持续8秒 / Copies: {}, with {}% of your damage, for 8s
110    | 14      | 6      | 0    | 0.9   | 0     | 11     | 5 12    | 出手5次，每次造成{}%魔法伤害 / 5 strikes, {}% magic damage each
160    | 18      | 10     | 0    | 1     | 0     | 10     | 12 0    | 造成{}%魔法伤害 / Deals {}% magic damage
320    | 22      | 15     | 0    | 0     | 0     | 10     | 10 0    | 造成{}%魔法伤害，并强化自己6秒 / Deals {}% magic damage and strengthens you for 6s
250    | 40      | 20     | 0    | 10    | 0     | 10     | 12 0    | 造成{}%魔法伤害，并强化自己10秒 / Deals {}% magic damage and strengthens you for 10s
'''))
for i, skill in enumerate(NAMES):
    slot, profession = skill['slot'], i % 3
    kind = SLOTS[slot]
    for level in range(1, 11):
        id = family(slot, profession) + level
        damage = kind['damage'] * (1 + 0.08 * (level - 1))
        raised_at = kind['learnt'] + 2 * level  # of the hero; behind the first day each third level of his doubles the price
        copies = 0 if slot != 1 else 1 if level < 6 else 2
        copy_damage = 0.35 * (1 + 0.08 * (level - 1)) if copies else 0
        shown = [copies, round(100 * copy_damage)] if copies else [round(damage)]
        add('aiskill', id=id, name=skill['name'], text=skill['text'], effect=kind['effect'].format(*shown, *shown),
            icon='skin/spell_' + skill['picture'], animation=f'Skill{slot + 1}', cooling=kind['cooling'], cast=kind['cast'],
            cast_value=kind['value'], cast_every=kind['every'], breaks=1, target=kind['target'], enemies=1,
            target_numbers=[int(n) for n in kind['numbers'].split()], result=id, copy_damage=copy_damage,
            learnt=kind['learnt'], raise_level=raised_at,
            raise_coins=ceil(120 * level ** 2 * (1 + slot / 4) * 2 ** max((raised_at - 20) / 3, 0)),
            power=60 * level)
        add('airesult', id=id, hurt=2 if copies else 0, equally=1, result=[damage], copies=copies,
            copy_seconds=8 if copies else 0, statuses=skill['status'])

# The skill of the hero's rage, as windows show it
add('aiskill', id=1, name='烽火之怒 / Beacon Fury', icon='skin/spell_wrath', animation='Skill1', cooling=300, breaks=1, result=1,
    text='怒火燃起，招式不息。 / In your fury, the first skill never ends.', effect='持续10秒 / Lasts 10s')
add('airesult', id=1)

# What skills leave behind
attribute(17004, power=0, magic_part=0.25)
attribute(17005, power=0, speed=0.3)
for status in rows('''
id    | name                  | icon   | kind | value | seconds | attr  | text
12001 | 晕眩 / Stunned         | stun   | 20   | 0     | 1       | 0     | 站不稳，也出不了手。 / Can neither stand firm nor strike.
12002 | 迟缓 / Slowed          | slow   | 24   | -0.4  | 3       | 0     | 移动和攻击变慢。 / Moves and strikes slowly.
12003 | 晕眩 / Stunned         | stun   | 20   | 0     | 1       | 0     | 站不稳，也出不了手。 / Can neither stand firm nor strike.
12004 | 火光 / Firelight       | haste  | 1    | 0     | 6       | 17005 | 攻速提升30%。 / Attack speed +30%.
12005 | 饮血 / Bloodthirst     | drain  | 2    | 0.06  | 6       | 0     | 伤害的6%化为生命。 / 6% of your damage becomes life.
12006 | 余光 / Afterglow       | attack | 1    | 0     | 6       | 17004 | 魔法提升25%。 / Magic +25%.
12007 | 王誓 / Kingsoath       | armour | 0    | 0.2   | 10      | 0     | 护盾吸收相当于20%生命的伤害。 / A shield worth 20% of your life.
12008 | 狼血 / Wolfblood       | attack | 15   | 0.3   | 10      | 0     | 伤害提升30%。 / Damage +30%.
12009 | 雾袍 / Mist Cloak      | bless  | 50   | 0.25  | 10      | 0     | 受到的伤害减少25%。 / You take 25% less damage.
'''):
    status_row(**status)

# Runes: four a slot, five levels, a fifth of the first level more with each.
RUNES = list(rows('''
slot | kind | value | seconds | grows   | icon   | name                     | text
0    | 26   | 0.15  | 0       | value   | attack | 利风 / Keen Wind          | 旋转伤害提升{value}% / Turning damage +{value}%
0    | 27   | 0     | 2       | seconds | armour | 不移 / Unmoved            | 出招后{seconds}秒内免疫控制 / Nothing can hold you for {seconds}s
0    | 28   | -0.2  | 3       | value   | slow   | 缠足 / Hobble             | 敌人攻速降低{value}%，持续3秒 / Enemy attack speed -{value}% for 3s
0    | 29   | 0.5   | 0       | steps   | haste  | 长风 / Long Wind          | 旋转多持续{value}秒 / Turning lasts {value}s longer
1    | 30   | 0.2   | 0       | value   | attack | 实影 / Solid Shade        | 分身的伤害提升{value}% / Copy damage +{value}%
1    | 31   | -0.05 | 3       | value   | curse  | 影咒 / Shade Curse        | 被分身击中的敌人武器伤害降低{value}% / Enemies hit by a copy deal {value}% less weapon damage
1    | 32   | 0.04  | 0       | value   | drain  | 影饮 / Shade Thirst       | 分身把{value}%伤害化为生命 / Copies turn {value}% of their damage into life
1    | 33   | 2     | 0       | value   | life   | 久影 / Lasting Shade      | 分身多停留{value}秒 / Copies stay {value}s longer
2    | 34   | 1     | 0       | steps   | haste  | 多步 / More Steps         | 多出手{value}次 / Strikes +{value}
2    | 35   | 20    | 4       | value   | bleed  | 血痕 / Red Trail          | 每秒造成{value}%魔法的流血伤害，持续4秒 / {value}% magic damage a second as bleeding, for 4s
2    | 36   | 0.3   | 2       | cut     | burst  | 终步 / Last Step          | 对生命低于30%的敌人伤害提升{value}% / Damage +{value}% against enemies below 30% life
2    | 37   | 0.1   | 5       | attr    | attack | 锐眼 / Keen Eye           | 暴击提升{value}%，持续5秒 / Critical +{value}% for 5s
3    | 38   | 0.1   | 4       | value   | attack | 怒火 / Wrathfire          | 攻击提升{value}%，持续4秒，但受到的伤害加倍 / Attack +{value}% for 4s, but you take double damage
3    | 39   | 1     | 1       | value   | bless  | 净誓 / Clean Oath         | 解除自身减益，冷却缩短{value}秒 / Removes what weakens you, cooldown -{value}s
3    | 40   | 0.08  | 5       | value   | armour | 怒盾 / Wrathshield        | 护盾相当于{value}%生命，持续5秒 / A shield worth {value}% of your life for 5s
3    | 41   | 0.05  | 5       | value   | drain  | 怒饮 / Wrath Thirst       | {value}%伤害化为生命，持续5秒 / {value}% of your damage becomes life for 5s
4    | 42   | 0.15  | 5       | value   | haste  | 疾刃 / Swift Edge         | 攻速提升{value}%，持续5秒 / Attack speed +{value}% for 5s
4    | 43   | 0.1   | 5       | attr    | attack | 重刃 / Heavy Edge         | 攻击提升{value}%，持续5秒 / Attack +{value}% for 5s
4    | 44   | 1     | 1       | value   | curse  | 破法 / Unbinding          | 驱散敌人的增益，冷却缩短{value}秒 / Removes what strengthens enemies, cooldown -{value}s
4    | 45   | 0.2   | 0       | value   | attack | 双刃 / Second Edge        | 技能伤害提升{value}% / Skill damage +{value}%
5    | 46   | 0     | 1       | seconds | bless  | 无畏 / Fearless           | {seconds}秒内免疫伤害 / You take no damage for {seconds}s
5    | 47   | 0     | 0.8     | seconds | stun   | 震慑 / Awe                | 敌人晕眩{seconds}秒 / Stuns enemies for {seconds}s
5    | 48   | 1     | 1       | value   | haste  | 退散 / Begone             | 击退敌人，冷却缩短{value}秒 / Knocks enemies back, cooldown -{value}s
5    | 49   | -0.15 | 4       | attr    | curse  | 卸甲 / Bared Guard        | 敌人防御降低{value}%，持续4秒 / Enemy defence -{value}% for 4s
'''))
ATTRIBUTES = {37: 'critical', 43: 'attack_part', 49: 'defence_part'}
number = 17041
for i, rune in enumerate(RUNES):
    for level in range(1, 6):
        grown = 1 + 0.2 * (level - 1)
        value, seconds, attr, base_part = rune['value'], rune['seconds'], 0, 0
        if rune['grows'] == 'seconds':
            seconds *= grown
        elif rune['grows'] == 'steps':  # one strike more with each level
            value *= level
        elif rune['grows'] == 'cut':
            base_part = 1 + 0.3 * grown
        else:
            value *= grown
        shown = abs(base_part - 1 if base_part else value)
        if rune['grows'] == 'attr':
            attr, number = attribute(number, power=0, **{ATTRIBUTES[rune['kind']]: value}), number + 1
            value = 0
        is_part = shown < 1 and rune['kind'] != 29
        text = rune['text'].format(value=f'{shown * 100 if is_part else shown:.3g}', seconds=f'{seconds:.3g}')
        status_row(id=11000 + 100 * rune['slot'] + 10 * (i % 4) + level - 1, name=rune['name'], text=text, icon=rune['icon'], kind=rune['kind'], value=value, seconds=seconds,
            every=1 if rune['kind'] == 35 else 0, attr=attr, base_part=base_part)

settings('aiskill', level_most=10, rune_level_most=5,
         rune=[[11000 + 100 * slot + 10 * r for r in range(4)] for slot in range(6)],
         rune_opens=[[16 + slot + 6 * r for r in range(4)] for slot in range(6)],
         rune_item=[[21205, 21205, 21206, 21206]] * 6,
         rune_amount=[3, 6, 12, 24, 0])
