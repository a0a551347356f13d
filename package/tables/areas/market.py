"""Shops, VIP levels, wheels and gift boxes."""
from math import ceil

from settings import OPENS
from tables import add, rows, settings
from world import GRADE_LEVELS, gear, reward

# Shops. "most" is the day's limit; the prices are those of the first, second ... purchase.
GOODS = list(rows('''
kind | item  | most | prices
0    | 21201 | 100  | 4
0    | 21211 | 100  | 3
0    | 21301 | 10   | 100 110 120
0    | 21401 | 2    | 80
0    | 21402 | 2    | 80
0    | 21403 | 2    | 80
0    | 21202 | 30   | 8
0    | 21221 | 20   | 5
0    | 21305 | 3    | 30
1    | 19814 | 5    | 60
1    | 21212 | 3    | 80
1    | 21213 | 5    | 50
1    | 21231 | 1    | 200
1    | 21205 | 10   | 30
1    | 21206 | 3    | 75
1    | 21204 | 3    | 90
1    | 21215 | 3    | 90
1    | 21305 | 1    | 90
2    | 19809 | 5    | 60
2    | 21212 | 3    | 80
2    | 21213 | 5    | 50
2    | 21231 | 1    | 200
2    | 21205 | 10   | 30
2    | 21204 | 3    | 90
2    | 21202 | 10   | 25
2    | 21216 | 3    | 90
2    | 21305 | 1    | 90
3    | 19804 | 5    | 60
3    | 21212 | 3    | 80
3    | 21213 | 5    | 50
3    | 21231 | 1    | 200
3    | 21205 | 10   | 30
3    | 21206 | 3    | 75
3    | 21222 | 3    | 60
3    | 21204 | 3    | 90
3    | 21304 | 1    | 180
'''))
WEEKS = {6: (21201, 21211, 21301, 21401, 21202), 7: (21211, 21301, 21402, 21221, 21305), 8: (21201, 21301, 21403, 21202, 21221),
         9: (21301, 21401, 21402, 21403, 21211)}  # discounts
OF_USE = {item: dict(map_level=OPENS[name][1]) for item, name in (  # from when on; diamonds buy nothing sooner
    (21202, 'refining'), (21203, 'refining'), (21204, 'hallowed set'), (21205, 'runes'), (21206, 'runes'), (21303, 'hallowed wheel'), (21305, 'field bosses'))}
OF_USE[21214] = dict(level=20)
numbers, counter = {}, 0


def sell(kind, item, most, prices, counter=0, currency=0, map_least=0, map_most=999):
    numbers[kind] = numbers.get(kind, 0) + 1
    add('shop', id=1000 + 100 * kind + numbers[kind], item=item, kind=kind, amount=most, counter=counter, map_least=map_least, map_most=map_most,
        currency=currency, prices=prices, **(OF_USE.get(item, {}) if kind in (0, *WEEKS) else {}))


for goods in GOODS:
    counter += 1
    sell(goods['kind'], goods['item'], goods['most'], [int(n) for n in str(goods['prices']).split()], counter)
for item, price in ((21203, 40), (21214, 80)):
    counter += 1
    sell(0, item, 5, price, counter)
for level, price in ((1, 400), (2, 1200)):
    for colour in (12, 13, 14, 15):
        sell(5, 100 * colour + level, 3, price, currency=1)
for slot, grade, price in ((1, 2, 600), (2, 2, 600), (1, 3, 2400), (2, 4, 6000)):  # as long as enemies leave no better one
    sell(5, gear(slot, grade), 1, price, currency=1, map_most=GRADE_LEVELS[grade] - 1)
for item, most, price, currency in ((21101, 10, 500, 1), (21211, 20, 300, 1), (21201, 100, 10000, 1), (21301, 1, 90, 0), (21302, 1, 100, 0),
                                    (21303, 1, 80, 0), (21304, 1, 60, 0)):
    sell(5, item, most, price, currency=currency, map_least=OPENS['hallowed wheel'][1] if item == 21303 else 0)
for kind, items in WEEKS.items():
    for i, item in enumerate(items):
        goods = next(one for one in GOODS if one['kind'] == 0 and one['item'] == item)
        old = int(str(goods['prices']).split()[0])
        counter += 1
        sell(kind, item, goods['most'], min(old - 1, ceil(old * (0.7, 0.6, 0.5)[i % 3])), counter)
settings('shop', refresh_minutes=120, refresh_diamonds=50)

# VIP
POINTS = (0, 50, 200, 600, 1500, 3000, 6000, 10000, 18000, 30000, 50000)
SWEEPS = (2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 8)
for level, points in enumerate(POINTS):
    more = level // 2
    hours = 48 + level
    lines = [f'第21关起，营地收益最多累计{hours}小时 / From stage 21: camp earnings for up to {hours} hours',
             f'每天扫荡{SWEEPS[level]}次 / {SWEEPS[level]} sweeps a day',
             f'每天可购买{5 + more}次竞技场挑战 / Buy up to {5 + more} more arena fights a day',
             f'同时进行{min(7, 3 + more)}项派遣 / {min(7, 3 + more)} errands at a time']
    if level:
        lines += [f'装备背包增加{10 * level}格 / +{10 * level} gear slots',
                  f'挑战关卡首领前少打{2 * level}个敌人 / {2 * level} fewer enemies before a stage boss']
    add('vip', label=f'VIP {level}', id=level, points=points, gift=reward(7001 + 10 * level, f'1:{20 + 20 * level} 21211:{10 + 10 * level}'),
        gift_diamonds=50 + 50 * level, super_gift=reward(7002 + 10 * level, f'21301:{1 + more} 21201:{50 + 50 * level} 21212:{1 + level}'),
        super_gift_diamonds=200 + 100 * level, super_gift_price=100 + 50 * level, offline_seconds=3600 * hours, arena=5 + more,
        beacon_war=5 + more, sweeps=SWEEPS[level], shop=more, blessings=1 + more, luck_tree=more, fewer_kills=2 * level, writs=2 + more, bag=10 * level,
        text='\n'.join(line.split(' / ')[0] for line in lines) + ' / ' + '\n'.join(line.split(' / ')[1] for line in lines))
settings('vip', login_steps=7, login_points=[5, 5, 10, 10, 15, 15, 30])

# Wheels: item, amount, weight. Weekday 7 is every day, blessings change by the day.
CALLS = [(19810, 10, 75), (19808, 5, 625), (19803, 10, 1200), (19812, 2, 2200), (21221, 5, 1000), (21401, 1, 750), (21402, 1, 850),
         (21403, 1, 850), (21212, 2, 750), (21211, 20, 1100), (21213, 3, 600), (21214, 1, 100)]
SHOWN_CALLS = {19810: 20093, 19808: 20092, 19803: 20091, 19812: 20091}  # any companion of that quality comes
HALLOWED = [(21204, 100, 50), (21204, 30, 300), (21204, 10, 1500), (21204, 5, 2500), (21203, 1, 800), (21202, 10, 1200), (21201, 20, 1200),
            (21206, 2, 700), (21205, 5, 900), (21301, 1, 300), (1204, 1, 250), (2, 5000, 300)]


def blessing(day):
    daily = ((21211, 20), (21201, 20), (21221, 5), (21205, 3), (21202, 10), (21101, 20), (21212, 1))[day % 7]
    return [(21302, 2, 100), (21222, 2, 1200), (2, 3000, 2200), (*daily, 2200), (21301, 1, 600), (21404, 1, 1000), (7, 50, 1700), (21231, 1, 1000)]


def wheel(id, kind, weekday, diamonds, ticket, prizes):
    add('roulette', id=id, kind=kind, weekday=weekday, level_most=999, diamonds=diamonds, ticket=ticket, item=[prize[0] for prize in prizes],
        amount=[prize[1] for prize in prizes], weight=[prize[2] for prize in prizes])


wheel(1, 1, 7, 100, 21303, HALLOWED)
wheel(2, 2, 7, 150, 21302, CALLS)
wheel(3, 3, 7, 120, 21301, CALLS)
wheel(4, 4, 7, 60, 21304, blessing(0))
wheel(5, 5, 7, 10, 0, [(2, 6000 * n, 2000 // n) for n in (1, 2, 3, 4, 5, 6)])
for day in range(7):
    wheel(6 + day, 4, day, 60, 21304, blessing(day))
settings('roulette', pet_ticket=21301, sssr_every=50, ssr_every=10, pet_items=[SHOWN_CALLS.get(item, item) for item, _, _ in CALLS], pair_days=7, pairs=[[5, 10], [10, 15], [15, 5]],
         pair_ticket=21302)

# Gift boxes. Of those that the practice server gives each counts as one in the window of all gifts, and with its diamonds in that of the day.
GIVEN = (1, 2, 6, 10, 11, 19, 20)
CARDS = {1: (30, '1:60 21301:1 21201:40 21211:40'), 2: (36500, '1:40 21301:1 21202:20 21212:1')}  # days, the gift of each
THRESHOLDS = {12: 60, 13: 300, 14: 100, 15: 200, 16: 300, 17: 600, 18: 1000}
DAYS_BACK = (3, 4, 5, 6, 7)
CONDITIONS = iter([(1, [5, 10, 15, 20, 25, 30]), (2, [5, 10, 15, 20, 25, 30]), (3, [1, 2, 3, 4, 5, 6]), (4, [1])])
for i, box in enumerate(rows('''
id  | kind | vip | content                                   | name                             | text
102 | 1    | 50  | 1:300                                     | 月卡 / Month Card                  | 三十天，每天一份礼物。 / A gift every day for thirty days.
103 | 2    | 100 | 1:600 21301:2                             | 至尊卡 / Super Card                | 永久有效，每天一份礼物。 / A gift every day, for ever.
107 | 6    | 100 | 1:300                                     | 远行基金 / Road Fund               | 雾岭赠礼：走得越远，得到越多。 / A gift from Mistridge: the farther you go, the more it pays.
112 | 11   | 50  | 1:200                                     | 登录基金 / Login Fund              | 雾岭赠礼：每天来看一眼火，就有回报。 / A gift from Mistridge: tend the fire each day, and it pays you back.
113 | 12   | 0   | 21211:20 21201:20                         | 每日小礼 / Small Gift of the Day   | 雾岭赠礼含60钻石以上的日子，可以领取。 / For days on which Mistridge gives you 60 diamonds or more.
114 | 13   | 0   | 21301:1 21201:60 21212:1                  | 每日大礼 / Great Gift of the Day   | 雾岭赠礼含300钻石以上的日子，可以领取。 / For days on which Mistridge gives you 300 diamonds or more.
115 | 14   | 0   | 21211:100 21201:50                        | 一袋粮 / Rations                   | 钻石过几天原样奉还。 / Your diamonds return in a few days.
116 | 15   | 0   | 21201:200 21202:20                        | 一炉火 / Fire                      | 钻石过几天原样奉还。 / Your diamonds return in a few days.
117 | 16   | 0   | 21401:1 21402:1 21403:1                   | 三颗卵 / Eggs                      | 钻石过几天原样奉还。 / Your diamonds return in a few days.
118 | 17   | 0   | 21301:5 21302:1                           | 一屋烛光 / Candles                 | 钻石过几天原样奉还。 / Your diamonds return in a few days.
119 | 18   | 0   | 19810:10 21214:5                          | 一颗晨星 / A Star                  | 钻石过几天原样奉还。 / Your diamonds return in a few days.
120 | 19   | 50  | 1:60 12:100                               | 烽火通行证 / Beacon Pass           | 雾岭赠礼：每一段路，多一份礼物。 / A gift from Mistridge: one more reward on each stretch of road.
121 | 20   | 50  | 1:200                                     | 同伴基金 / Companion Fund          | 雾岭赠礼：召唤越多，得到越多。 / A gift from Mistridge: the more you summon, the more it pays.
123 | 22   | 0   | 21301:2 21201:80 21211:80                 | 升级礼包 / Level Pack              | 升级后的一小时内有效。 / For an hour after you level up.
133 | 22   | 0   | 21201:120 21202:20 21301:1                | 新路礼包 / New Ground              | 到达新关卡后的一小时内有效。 / For an hour after you reach a new stage.
134 | 22   | 0   | 21301:5 21212:5                           | 贵客礼包 / Honoured Guest Pack     | 贵族升级后的一小时内有效。 / For an hour after your VIP level rises.
135 | 22   | 0   | 21214:10 21221:40                         | 新友礼包 / New Friend              | 传说同伴到来后的一小时内有效。 / For an hour after an SSSR companion joins you.
141 | 10   | 0   | 1:60                                      | 一把钻石 / Handful of Diamonds     | 冷，但是亮。 / Cold but bright.
''')):
    kind, id = box['kind'], box['id']
    more = {}
    if kind in CARDS:
        days, daily = CARDS[kind]
        more.update(vip_days=days, daily=reward(7500 + id, daily))
    if kind in THRESHOLDS:
        more['day_diamonds'] = THRESHOLDS[kind]
    if 14 <= kind <= 18:
        more.update(zero_index=kind - 14, zero_days=DAYS_BACK[kind - 14])
    if kind == 22:
        more.update(zip(('condition', 'condition_values'), next(CONDITIONS)), seconds=3600)
    add('giftbox', id=id, kind=kind, name=box['name'], text=box['text'], dollars=int(kind in GIVEN), level_most=999, priority=i,
        content=reward(7200 + id, box['content']), vip_points=box['vip'], weekdays=[7], **more)
for id, content in {  # of packs and a goal that are gone: stored heroes may not have opened their letters yet
        7301: '1:60 21211:50 21201:50', 7304: '31055:1 32055:1 21201:100', 7305: '2:480m', 7308: '1:60 21211:30', 7309: '1:60 21201:50',
        7310: '1:60 21301:1', 7311: '1:99', 7322: '1:180 21211:50 21201:50 21301:1', 7324: '21201:60 21211:30', 7327: '1:180 21205:10 21206:3',
        7328: '1:210', 7329: '1:330', 7330: '1:580', 7331: '1:850', 7332: '1:1280', 7336: '21301:2 21202:20', 7337: '21205:20 21206:12',
        7338: '21204:20 21303:3', 7339: '19805:20 21214:3', 7340: '19815:30 21214:5', 8303: '1:40 21302:4'}.items():
    reward(id, content)
settings('giftbox', free=[[reward(7401, '21211:10'), reward(7402, '1:10'), reward(7403, '21201:20')]], pass_steps=18,
         pass_score=[100 * n for n in range(1, 19)],
         pass_reward=[reward(7410 + n, ('2:30m', '21211:10', '1:10', '21201:20', '21221:3', '1:20')[n % 6]) for n in range(18)],
         pass_vip_reward=[reward(7430 + n, ('21301:3', '1:100', '21401:2', '21212:4', '21206:6', '1:200')[n % 6]) for n in range(18)],
         fund_steps=14, fund_times=[10 * n for n in range(1, 15)], fund_reward=[reward(7450 + n, f'1:{60 + 20 * n}') for n in range(14)],
         first_steps=3, first_value=[1, 3, 5],  # each brings what stands on its stage
         first_reward=[reward(7306, '19810:90 1:60'), reward(7325, '19607:40 1:300'),
                       reward(7326, '19602:20 19612:20 19622:20 19632:20 19642:20')])
