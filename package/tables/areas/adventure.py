"""Dungeons, trials, towers, expedition and underworld, with all who wait there."""
from bosses import enemy
from tables import add, rows, settings
from world import LEVELS, hero_level, reward

# Trials: ten levels of five steps. Who waits at the end is met at the beginning, too, and gives the level its name.
for i in range(50):
    level, step = divmod(i, 5)
    enemy(4000 + i, 21 + level if step in (0, 4) else 41 + i % 16, 6 + 2 * i // 3, skills=11 if step == 4 else 0)
    token = f' {19900 + 10 * (level % 3 + 1) + 1 + level // 4}:2' if step == 4 else ''
    reward(4000 + i, f'1:{10 if step == 4 else 3} 21206:{1 + level // 3} 21205:{2 + level // 2}' + token)
    reward(4100 + i, f'21206:1 21205:{1 + level // 3} 21201:{3 + level}')
TRIAL_LEVELS = [hero_level(8 + 3 * level) for level in range(10)]  # a little after their enemies' own level

# Dungeons: six kinds of five stars
DUNGEONS = rows('''
model | race | name                      | reward
9     | 1    | 兽栏 / The Pens            | 21101:{food} {part}:3 21111:{rare}
15    | 2    | 鹰巢 / The Aerie           | 21102:{food} {part}:3 21112:{rare}
24    | 3    | 旧兵库 / The Armoury       | 21103:{food} {part}:3 21113:{rare}
8     | 1    | 晶洞 / Crystal Cave        | 120{gem}:{gems} 130{gem}:{gems} 140{gem}:{gems} 150{gem}:{gems}
11    | 2    | 盐坑 / The Salt Pit        | 21202:{food} 21203:{rare}
30    | 3    | 余火之下 / The Embers       | 21204:{shards} 21304:{rare}
''')
for kind, dungeon in enumerate(DUNGEONS, 1):
    for star in range(1, 6):
        m = 17 + star if kind == 6 else 3 + 5 * star - 2 * (kind == star == 1)  # the very first one opens to beginners
        id = 4100 + 10 * kind + star
        enemy(id, dungeon['model'], m, skills=11, race=dungeon['race'])
        gift = dungeon['reward'].format(food=20 * star, rare=(star + 1) // 2, gem=(star + 1) // 2, gems=3 - star % 2,
                                        shards=5 * star + 5, part=19490 + 10 * kind + (star - 1) % 4)
        add('adventure', id=5 * kind + star - 5, kind=kind, star=star, name=dungeon['name'], monster=id, reward=reward(id + 100, gift),
            level=star - 1 if kind == 6 else 0 if star == 1 else hero_level(m + 2), clears=5 * (star - 1), sweep_vip=1)

# Three towers of five floors
TOWER_GIFTS = ('21101:{0}0 21111:1', '21102:{0}0 21112:1', '21103:{0}0 21113:1')
for tower in range(3):
    for floor in range(1, 6):
        enemy(4200 + 10 * tower + floor, 20 + (3 * tower + 2 * floor) % 10 + 1, 20 + tower + 3 * floor, skills=11, race=tower + 1)
        reward(4300 + 10 * tower + floor, f'1:{5 * floor} ' + TOWER_GIFTS[tower].format(2 * floor))

# Expedition: one boss for five levels of the group, as strong as those that a hero of that level has long left behind
for k in range(20):
    came_to = sum(hero_level(m) <= 5 * k for m in range(1, 60))
    enemy(4301 + k, 21 + k % 10, max(1, min(came_to * 9 // 10, LEVELS)), skills=11, race=k % 3 + 1)
for k in range(1, 11):
    reward(4400 + k, f'4:{20 * k} 2:{10 * k}m' + (' 1:10' if k % 2 == 0 else ''))
    reward(4410 + k, f'4:{330 - 30 * k} 1:{105 - 5 * k}')

# Underworld: ten places a mist; the first nine are held by players of a rank, the tenth by a boss
for mist, m in enumerate((18, 27, 30, 33, 36), 1):
    enemy(4400 + mist, (26, 28, 30, 31, 32)[mist - 1], m, skills=(6, 8, 10, 12, 12)[mist - 1], race=mist % 3 + 1)
    for place in range(10):
        reward(4500 + 10 * mist + place, f'2:{10 * mist}m 21212:{mist} 1:20' if place == 9 else f'2:{5 * mist}m 21205:{mist}')

enemy(4501, 25, 12, skills=5, race=1)  # hunt

ranges = [[f'{100 * (9 - place) // mist ** 2 + 1}-{100 * (10 - place) // mist ** 2}' if place < 9 else f'0-{4400 + mist}' for mist in range(1, 6)] for place in range(10)]
settings('adventure', dungeon_view=[21101, 21202], dungeon_level='pvp_s1_01', dungeon_seconds=120, dungeon_times=2,
         trial_view=[21206, 21205], trial_level='pvp_s1_01', trial_levels=10, trial_hero_level=TRIAL_LEVELS, trial_times=10,
         trial_boss=4000, trial_first=4000, trial_again=4100, trial_sweep_vip=1,
         expedition_view=[4, 2], expedition_level='pvp_s1_01', expedition_reward=[4401 + k for k in range(10)],
         expedition_rank_reward=[4411 + k for k in range(10)], expedition_score=[10 * k for k in range(1, 11)],
         expedition_boss=[4301 + k // 5 for k in range(100)], errand_view=[21211, 21212], errand_diamonds=10,
         errand_condition=[0, 0, 0, 2, 4, 6, 8, 1000],  # the VIP level that opens a line; 1000: the Super Card
         underworld_diamonds=10, underworld_range=ranges,
         underworld_reward=[[4500 + 10 * mist + place for mist in range(1, 6)] for place in range(10)],
         tower_floors=5, tower_condition=[1, 2, 3, 4, 5], tower_days=[[[0, 1, 2, 3, 4, 5, 6], [2, 4, 6, 0], [3]]],
         tower_boss=[[4200 + 10 * tower + floor for tower in range(3)] for floor in range(1, 6)],
         tower_reward=[[4300 + 10 * tower + floor for tower in range(3)] for floor in range(1, 6)])
