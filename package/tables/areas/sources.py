"""Where each thing can be had: the three best of the places that give or sell it."""
import adventure, bosses, growth, items, looks, market, pets, rewards, rivals, road, settings  # noqa: F401, E401  all that gives something
from tables import tables


def records(table):
    return [cells for _, cells in tables[table].records]


def setting(table, *names):
    def flat(value):
        return [one for part in value for one in flat(part)] if isinstance(value, (list, tuple)) else [value]
    return [id for name in names for id in flat(tables[table].settings[name][1])]


DROPS = {cells['id']: cells['item'] for cells in records('droptable')}
GROUPS = {cells['id']: cells['items'] for cells in records('dropgroup')}
HOLDS = {cells['id']: GROUPS.get(cells['value'], ()) for cells in records('item') if cells.get('part') == 4}  # eggs and packs that are opened
HOLDS.update({cells['id']: range(cells['value'], cells['value'] + 5) for cells in records('item') if cells.get('part') == 8})  # parts are made into gear


def given(ids):
    found = set()
    for id in ids:
        for item in DROPS.get(id, ()):
            found |= set(GROUPS.get(item, (item,)))
    return found | {piece for item in found for piece in HOLDS.get(item, ())}


def each(table, column, **fits):
    return [cells.get(column, 0) for cells in records(table) if all(cells.get(name) == value for name, value in fits.items())]


def sold(*kinds):
    return {cells['item'] for cells in records('shop') if cells['kind'] in kinds}


def prizes(*kinds):
    return {item for wheel in records('roulette') if wheel['kind'] in kinds for item in wheel['item']}


WELFARE = [*range(2101, 2132), *range(2201, 2205), *range(2211, 2268), *range(2271, 2276), *range(2281, 2284), *range(2301, 2309), *range(2311, 2325), *range(2331, 2335)]
GIVES = {  # by the numbers of the sources, texts 850 and on
    1: set(each('item', 'break_item')),
    2: given(each('adventure', 'reward')),
    3: sold(0),
    4: prizes(2, 3) | {piece for group in range(100071, 100077) for piece in GROUPS[group]},
    5: given(each('boss', 'boss', kind=1)),  # whose number is that of what they leave
    6: given(each('boss', 'owner_reward') + each('boss', 'joined_reward')),
    7: given(setting('boss', 'joined', 'last_blow', 'rank_reward')),
    8: given(each('mission', 'reward') + list(range(2001, 2005))),
    9: given([id for ids in each('achievement', 'rewards') for id in ids]),
    10: given(each('pvp', 'win') + setting('pvp', 'best_reward', 'day_reward')) | sold(2),  # for the marks won there
    11: given(each('wpvp', 'win') + setting('wpvp', 'league_reward', 'week_reward')),
    12: given(each('petmission', 'reward') + each('petmission', 'extra')),
    13: given(setting('adventure', 'trial_first', 'trial_again')) | given(range(4000, 4150)),
    14: given(setting('adventure', 'expedition_reward', 'expedition_rank_reward')) | sold(1),
    15: given(each('vip', 'gift') + each('vip', 'super_gift')),
    16: {21201} | {piece for grade in range(100011, 100016) for piece in GROUPS[grade]},  # by fighting on; the camp gathers more, but not for beginners
    17: given(WELFARE) | {21211, 21201, 21221},  # and the squares of the dice
}
BEST = (2, 16, 13, 12, 5, 6, 8, 7, 10, 14, 11, 4, 1, 17, 3, 15, 9)  # where it is fought for, before where it is bought
for item in records('item'):
    if item['type'] != '货币 / Currency':
        item['sources'] = [source for source in BEST if item['id'] in GIVES[source]][:3]
