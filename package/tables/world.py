"""What several areas share: how the world grows, and how rows of attributes and rewards are written."""
import re
from math import ceil, floor

from tables import add, complain, where

SLOTS = ('attack', 'life', 'defence', 'magic_defence', 'magic', 'speed',  # the first five have values, the others parts of 1
         'critical', 'splash', 'attack_damage', 'magic_damage', 'attack_guard', 'magic_guard', 'damage', 'guard',
         'attack_part', 'defence_part', 'magic_part', 'magic_defence_part', 'life_part',
         'attackers', 'protectors', 'supporters', 'wildkin', 'hallkin', 'deepkin',
         'attackers_more', 'protectors_more', 'supporters_more', 'wildkin_more', 'hallkin_more', 'deepkin_more')


def attribute(id, power=1, quality=0, **slots):
    """A row of attributes; power 0 is for statuses."""
    value, part, percent = [0] * 6, [0] * 6, [0] * 25
    for name, number in slots.items():
        slot = SLOTS.index(name)
        if slot < 5:
            value[slot] = floor(number) if number >= 0 else ceil(number)
        elif slot == 5:
            part[slot] = number
        else:
            percent[slot - 6] = number
    add('attr', id=id, power=power, value=value, part=part, percent=percent, quality=quality)
    return id


def reward(id, text):
    """A drop table out of "21201:5 2:60m 100012:1@30": item or group, amount (m: minutes of coins), chance in percent."""
    slots = [re.fullmatch(r'(\d+):(\d+)(m?)(?:@([\d.]+))?', one) for one in text.split()]
    if not all(slots) or len(slots) > 10:
        complain(where(), f'this is no reward: {text}')
        return id
    if id >= 1400 and any(slot[4] or len(slot[1]) > 5 for slot in slots):
        complain(where(), f'the reward {id} is shown to players, so it cannot be drawn by chance')
    add('droptable', id=id, rate=[round(100 * float(slot[4] or 100)) for slot in slots], item=[int(slot[1]) for slot in slots],
        amount=[int(slot[2]) for slot in slots], minutes=int(any(slot[3] for slot in slots)))
    return id


# What is seen around whom a status lies upon, by its kind
LOOKS = {0: 'shield', 16: 'shield', 1: 'strong', 15: 'strong', 17: 'strong', 20: 'stun', 21: 'stun', 22: 'poison', 23: 'bleed', 35: 'bleed', 24: 'slow'}


def status_row(icon, kind, seconds=0, **cells):
    """What lasts for a while and is no rune can be taken off: harm by cleansing, favours by dispelling."""
    goes = int(seconds > 0 and kind < 26)
    look = 'fx/status_' + LOOKS[kind] if seconds and kind in LOOKS else ''
    add('status', **{**dict(icon='skin/spell_' + icon, effect=look, kind=kind, seconds=seconds, layers=1, layers_first=1, ends=[0, 0, 0, 0, goes],
                            ends_all=[0, 0, 0, 0, goes]), **cells})


# What a point of each attribute is worth in fight value
WORTH = (8, 1, 6, 6, 8, 3000, 3000) + (2000,) * 24

KIN = {'-': 0, 'Wildkin': 1, 'Hallkin': 2, 'Deepkin': 3}
LEVELS = 40  # of the road


def hero_level(m):
    """Of a hero who comes to map level m."""
    known = (1, 2, 3, 4, 6, 7, 9, 11, 13, 15, 17, 18)
    return known[m - 1] if m <= len(known) else 18 + (m - 12) * 6 // 5


def hero_experience(level):
    return ceil(95 + 45 * (level - 1) + 8.5 * (level - 1) ** 2 + 50 * max(level - 20, 0) ** 3)


FIRST_HOUR = 12  # the map levels that a newcomer passes in it
A_DAY = 6500     # how much stronger a hero grows in a day


def power_limit(m):
    """Who has less meets a stronger boss. From the second day on a level asks for as much more as a day brings."""
    n = m - 1
    return A_DAY * (m - 9) if m > FIRST_HOUR else floor(2100 + 380 * n + 34 * n * n) + (1500 if m >= 10 else 0)


def monster(m):
    n = m - 1
    return dict(attack=42 + 12 * n, life=220 + 54 * n + 9 * n * n, defence=8 + 3 * n, magic_defence=8 + 3 * n, magic=40 + 10 * n)


def boss(m):
    n = m - 1
    attack, life, defence = 117 + 16 * n + 1.6 * n * n, 1300 + 60 * n + 105 * n * n, 12 + 4 * n
    if m > FIRST_HOUR:  # so that he takes half of the life of a hero who has a little more than the limit, in half a minute
        days = power_limit(m) / A_DAY
        attack, life, defence = 140 * days ** 1.5, 3150 * days ** 1.75, 40 * days
    return dict(attack=attack, life=life, defence=defence, magic_defence=defence, magic=attack)


def monster_experience(m):
    return 5 + 2 * (m - 1)


def monster_coins(m):
    return 6 + 3 * (m - 1)


def coins_a_minute(m):
    return 60 + 30 * (m - 1)


def experience_a_minute(m):
    return 10 + 6 * (m - 1)


# Worn things
GRADES = (1, 2, 3.2, 4.6, 6.5)
GRADE_LEVELS = (1, 4, 8, 12, 18)  # of the hero
QUALITIES = (3, 4, 4, 5, 5)       # the most random attributes of a grade, the last digit of its ids


def grade_on(m):
    """The best grade that enemies of map level m leave behind."""
    return max(grade for grade, level in enumerate(GRADE_LEVELS, 1) if hero_level(m) >= level)


def gear(slot, grade):
    """The id of a worn thing; grades from 1."""
    return 30000 + 1000 * slot + 10 * grade + QUALITIES[grade - 1]
