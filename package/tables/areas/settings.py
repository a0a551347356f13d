"""The general and the welfare settings: row by row, the value beside its label."""
from tables import complain, needed, positional
from world import LEVELS, reward


def lines(text):
    """"label | values | table": one value a row; "a x 5" stands for five rows, lists are written with ";". Numbers from 2000 on are ids."""
    result = []
    for line in text.strip().splitlines():
        label, values, *table = line.split('|')
        values = values.split()
        if table:
            needed.extend((f'settings.py: {label.strip()}', table[0].strip(), int(id)) for value in values for id in value.split(';')
                          if id.isdigit() and int(id) >= 2000)
        if len(values) == 3 and values[1] == 'x':
            values = [values[0]] * int(values[2])
        result += [[label.strip().replace(',', ';'), value] for value in values]
    return result


def table(name, text, length):
    positional[name] = lines(text)
    if len(positional[name]) != length:
        complain(f'settings.py: {name}', f'{len(positional[name])} rows in place of {length}')


# What opens when: the hero's level and the map level
OPENS = {name: (lock, level) for name, lock, level in [
    ('skills', 0, 1), ('xp skill', 1, 2), ('runes', 2, 18), ('titles', 3, 8), ('equipment', 4, 1), ('hallowed set', 5, 23),
    ('forging', 6, 4), ('gems', 7, 12), ('refining', 8, 16), ('skins', 9, 10), ('portraits', 10, 10), ('companions', 11, 3),
    ('mount', 12, 6), ('wings', 13, 14), ('weapon spirit', 14, 21), ('map', 15, 2), ('sweep', 16, 7), ('personal bosses', 17, 7),
    ('field bosses', 18, 17), ('world boss', 19, 19), ('met bosses', 20, 11), ('mount dungeon', 21, 9), ('wing dungeon', 22, 14),
    ('spirit dungeon', 23, 21), ('gem dungeon', 24, 12), ('refining dungeon', 25, 16), ('hallowed dungeon', 26, 23),
    ('trials', 27, 15), ('errands', 28, 9), ('expedition', 29, 20), ('arena', 30, 10), ('beacon war', 31, 22), ('day missions', 32, 8),
    ('achievements', 33, 8), ('breaking up', 34, 4), ('hallowed wheel', 36, 23), ('companion wheel', 37, 3), ('shop', 38, 4),
    ('vip', 39, 4), ('welfare', 40, 2), ('activities', 41, 5), ('companion activity', 42, 5), ('new server', 43, 4),
    ('first purchase', 44, 4), ('daily purchase', 45, 4), ('free gifts', 46, 5), ('ranks', 47, 10), ('auto-fight', 48, 1),
    ('mount tower', 49, 24), ('wing tower', 50, 25), ('spirit tower', 51, 26), ('underworld 1', 52, 19), ('underworld 2', 53, 28),
    ('underworld 3', 54, 31), ('underworld 4', 55, 34), ('underworld 5', 56, 37), ('home', 57, 1), ('expedition team', 58, 20),
    ('ghost chests', 59, 2)]}
locks = {lock: (name, level) for name, (lock, level) in OPENS.items()}
LOCKS = '\n'.join('opens: {} | 0;{}'.format(*locks.get(lock, ('-', 0))) for lock in range(60))

table('config', f'''
the last level of the road | {LEVELS}
places for gear; more with each extension | 100 20
unused | 0 x 6
diamonds for an advert; adverts a day | 20 5
diamonds for a linked account | 50
a new role has coins and diamonds | 500 100
seconds of the XP skill | 10
{LOCKS}
day missions: scores and their first reward | 30 60 100 120 2001 | droptable
sweeps cost diamonds | 0;20;40;60
sweeps are worth minutes | 30;30;20;20
wheels: seconds to a free turn (20 hours: also for who comes a little earlier each day) | 72000 x 6
pause between skills of hero, companion, enemy | 1 2 3
sharing: reward, steps, their first reward | 2011 2 5 9 14 20 2012 | droptable
seconds to collect idle gear | 600
not read | 0 0
ghost chests: scores and rewards | 10 50 200 8001 8002 8003 | droptable
ghost chests: steps and rewards | 100 200 300 400 8004 8005 8006 8007 | droptable
hallowed set: rewards of its steps; look shown | 0;6001;0;6002;0;6003 2 | droptable
expedition team: first of five rewards, extra one | 8011 8021 | droptable
unused | 0 x 3
hunt: level, boss | pvp_s1_01 4501
unused | 0
hunt: a bought wave costs, counts for me | 10 5
unused: waves for all, ranks and goals of the hunt, guilds | 0 x 152
''', 279)
# Campaign supply runs beside: reward, the gift box that unlocks it, the worth shown
for i, supply in enumerate(zip(range(8141, 8149), (0, 0, 102, 0, 102, 0, 103, 103), range(1, 9)), 1):
    positional['config'][i] += [''] + [str(value) for value in supply]

table('welfare', f'''
login: levels a reward grows with, first reward | 100 2101 | droptable
days in a row and their first reward | 2 5 10 20 2201 | droptable
gifts of the day: days of a new server, its gifts, later ones | 7 2211 2221 2231 2241 2251 2261 | droptable
online: seconds | 60 600 1800 3600 7200
online: first reward | 2271 | droptable
luck tree: free, with the card, most a day | 3 5 20
luck tree: price, shakes until it grows, by how much | 10 5 5
luck tree: minutes of coins | 20;30;40;60;90;120
luck tree: shakes a box, first box | 6 2281 | droptable
more places with the Super Card | 50
sweeps and idle hours: more with Month and Super Card | 0.2 0.3 0.2 0.3
login fund: days | 1 2 3 5 7 10 15 20
login fund: rewards | 2301 2302 2303 2304 2305 2306 2307 2308 | droptable
map fund: levels | 5 8 10 12 14 16 18 20 22 25 28 31 35 40
map fund: rewards | {' '.join(str(2311 + k) for k in range(14))} | droptable
dice: price; number of round rewards, rounds, rewards | 20 4 1 3 6 10 2331 2332 2333 2334 | droptable
dice: number of boards | 1
dice: squares | {' '.join('1;20' if k % 5 == 4 else ('2;3000', '21211;10', '21201;10', '21221;3')[k % 5] for k in range(26))}
''', 115)

# What these settings give. Rewards that are shown are never drawn by chance.
for first, rewards in {
        2001: ['1:20 2:30m 8:1', '1:30 2:30m 11:5', '1:30 2:30m 21211:10 8:1', '1:40 2:30m 21301:1 11:5'],  # day missions
        2011: ['1:10 21221:1', '1:20', '21211:20', '1:30 21201:20', '21301:1', '1:50 21401:1'],  # sharing
        2201: ['21404:1', '21401:1', '1:100', '19808:10'],  # days in a row
        2271: ['1:10', '1:10 21404:1', '1:10 21211:20', '1:10 21301:1', '1:10 21201:30 1202:1'],  # online
        2281: ['1:20 21211:10', '1:30 21405:1', '1:40 21301:1'],  # luck tree
        2301: [f'1:{n}' for n in (60, 80, 100, 120, 160, 200, 260, 320)],  # funds
        2311: [f'1:{n}' for n in (50, 60, 70, 80, 90, 100, 110, 120, 140, 160, 180, 200, 240, 300)],
        2331: ['21211:20', '21301:1', '1:100', '21403:1 1:100'],  # dice
        6001: ['21204:20', '21204:60', '21204:150 1:200'],  # hallowed set
        8001: ['2:20m 21201:5', '2:60m 21201:10 21211:5', '2:120m 21201:20 21301:1'],  # ghost chests
        8004: ['1:10 21211:10', '1:15 21201:20', '1:20 21221:5', '1:30 21301:1'],
        8011: ['1:30', '1:40 21211:20', '1:50 21201:30', '1:60 21301:1', '1:100 21402:1'],  # expedition team
        8021: ['21222:2 1:20'],
        8031: ['21221:1'],  # a friend's gift, once he is no friend any more
        80201: ['1:50 21211:20', '1:100 21301:1'],  # a friend's invitation
        80301: ['1:50', '1:80 21301:1', '1:120 21401:1', '1:160 21212:2', '1:240 19810:5'],
        80401: ['1:50 21211:10', '1:50 21301:1', '1:100 2:60m 21201:20', '1:50 21221:10'],  # for following the game, for a new server, by gift codes
        8141: ['1:30 21211:10', '21201:30', '1:60 21301:1', '21212:2', '1:90 21301:2', '21404:2', '1:150 21402:1', '1:200 19810:5'],
}.items():
    for i, one in enumerate(rewards):
        reward(first + i, one)
for day in range(31):  # the login grid; each seventh day diamonds
    reward(2101 + day, '1:50' if day % 7 == 6 else ('2:60m', '21211:10', '21301:1', '1201:1', '21201:20', '21221:5')[day % 7])
THING_OF_DAY = ((21211, 5), (21201, 4), (21221, 3), (21202, 2), (21205, 2), (21213, 1), (21222, 1))  # of much the same worth
for row, (new, later) in enumerate((('2:60m', '2:30m'), ('1:10', '1:5'), ('1:20', '1:10'))):  # for everyone, for card holders, on days with a gift of the server
    for weekday in range(7):
        item, amount = THING_OF_DAY[(weekday + 2 * row) % 7]
        reward(2211 + 10 * row + weekday, f'{item}:{2 * amount} {new}')  # while the server is new
        reward(2241 + 10 * row + weekday, f'{item}:{amount} {later}')
