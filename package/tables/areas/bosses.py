"""Bosses beside the road: personal, field, world and met ones, and whom they call."""
from tables import add, rows, settings
from world import KIN, attribute, boss as as_boss, hero_level, monster_coins, monster_experience, power_limit, reward


def enemy(id, model, m, drop=0, skills=0, race=0, kind=1, attr=0, name='', title='', text=''):
    """An enemy as strong as the level boss of map level m; with kind 0 as its monsters."""
    times = (1, 1) if kind == 0 else (8, 20)
    add('monster', id=id, model=model, name=name, text=text, title=title, race=race, kind=kind, level=hero_level(m),
        experience=[times[0] * monster_experience(m)] * 2, coins=[times[1] * monster_coins(m)] * 2, drop=drop,
        attr=attr or (1100 if kind else 1000) + m, skills=skills, power=power_limit(m) if kind else power_limit(m) * 6 // 10)


BOSSES = list(rows('''
id   | kind | model | as | opens | vip | skills | kin     | reward                                | name                        | title                           | text
3001 | 1    | 4     | 6  | 6     | 0   | 11     | Deepkin | 1:5 21205:2 21201:10 2:30m            | 偷骨人 / Bonepicker           | 还欠你一根肋骨 / Owes you a rib    | 他偷的第一根骨头是自己的。 / The first bone he stole was his own.
3002 | 1    | 9     | 8  | 9     | 0   | 5      | Wildkin | 1:5 21205:3 21201:12 2:30m            | 磨坊巨怪 / Mill Troll          | 等面粉的 / Waiting for flour      | 磨坊停了很多年，他还在排队。 / The mill stopped years ago. He still stands in line.
3003 | 1    | 36    | 11 | 12    | 0   | 7      | Hallkin | 1:10 21206:1 21202:5 2:40m            | 断桥骑士 / Bridge Knight       | 收过桥费的 / Takes the toll       | 桥断了，规矩没断。 / The bridge fell. The rule did not.
3004 | 1    | 31    | 13 | 16    | 0   | 12     | Deepkin | 1:10 21206:2 21215:1 2:40m            | 灰塔老人 / Greytower Hermit    | 记得一切的 / Forgets nothing       | 他把听过的每一句谎话都写进了书里。 / He wrote down every lie he ever heard.
3005 | 1    | 37    | 18 | 24    | 0   | 4      | Hallkin | 1:15 21204:3 21212:1 2:60m            | 双斧艾纳 / Einar Twoaxe        | 从不借斧的 / Lends neither axe    | 一把劈柴，一把劈门。 / One for wood, one for doors.
3006 | 1    | 42    | 10 | 10    | 2   | 2      | Wildkin | 1:15 21203:1 21401:1 2:60m            | 深井之蛇 / Wellserpent         | 喝光了井水 / Drank the well dry    | 只见贵客。其他人，它一口一个。 / It receives honoured guests. Others it swallows.
3101 | 2    | 125   | 16 | 17    | 0   | 5      | Wildkin | 1:10 21215:1 21201:20                 | 石王 / Stone King             | 群山的主人 / Lord of the Hills    | 他睡着时，人们在他背上种过麦子。 / While he slept, people grew wheat on his back.
3102 | 2    | 33    | 20 | 22    | 0   | 6      | Hallkin | 1:15 21215:2 21202:10                 | 雪原女猎手 / Snow Huntress     | 从不第二次瞄准 / Never aims twice   | 她追的不是猎物，是去年的春天。 / She hunts no game, but last year's spring.
3103 | 2    | 35    | 26 | 28    | 0   | 9      | Deepkin | 1:20 21204:5 21216:2                  | 沉船之龙 / Wreckwyrm           | 在船舱里长大 / Raised in a hold     | 它把每一艘船都当成蛋。 / It takes every ship for an egg.
3201 | 3    | 34    | 18 | 19    | 0   | 12     | Deepkin | 1:30 21204:5 2:60m                    | 雾之主 / The Mistlord          | 没有脸的 / Has no face           | 奥伦违誓那夜，雾里第一次有了影子。 / On the night that Orrun broke his oath, the mist first cast a shadow.
3301 | 4    | 13    | 8  | 11    | 0   | 0      | Hallkin | 1:10 2:60m                            | 迷路商人 / Lost Merchant       | 其实认得路 / Knows the way        | 打赢他，价钱好商量。 / Win, and he will talk about the price.
3302 | 4    | 21    | 9  | 11    | 0   | 1      | Wildkin | 1:10 21201:15 21301:1                 | 宝箱虫 / Chest Beetle          | 请勿打开 / Do not open            | 它把箱子当壳，也把别人的家当当家。 / It wears a chest for a shell and lives on what was in it.
3303 | 4    | 116   | 11 | 11    | 0   | 7      | Deepkin | 1:15 21211:20 21221:2                 | 冬日骑手 / Winter Rider        | 比雪先到 / Comes before the snow   | 他每年只来一次，每次都嫌太早。 / He comes once a year, and always too early.
'''))
WORLD_LIFE = 20000000  # more than one hero deals in his three fights, even after a month
add('boss', id=1, boss=100001, kind=0, monster=100001)  # stands for the road
for row, boss in enumerate(BOSSES, 2):
    id, m, kind = boss['id'], boss['as'], boss['kind']
    life = {2: 5 * as_boss(m)['life'], 3: WORLD_LIFE}.get(kind)  # so that several heroes meet at one
    attr = attribute(1180 + row, speed=-0.4, **{**as_boss(m), 'life': life}) if life else 0
    enemy(id, boss['model'], m, skills=boss['skills'], race=KIN[boss['kin']], attr=attr, drop=id, name=boss['name'],
          title=boss['title'], text=boss['text'])
    reward(id, boss['reward'])
    is_field = kind == 2
    add('boss', id=row, boss=id, kind=kind, opens=hero_level(boss['opens']), vip=boss['vip'], monster=id,
        back_seconds=1800 if is_field else 0, stays_seconds={2: 3600, 4: 600}.get(kind, 0), index=id - 3001 if kind == 1 else 0,
        sweep_vip=1 if kind == 1 else 0,
        owner_reward=reward(id + 10, boss['reward'] + ' 21305:1 21403:1') if is_field else 0,
        joined_reward=reward(id + 20, boss['reward']) if is_field else 0)
for id, model, m in ((3401, 1, 1), (3402, 3, 3), (3403, 7, 7)):  # called by skills
    enemy(id, model, m, kind=0)

PLACES = ['1~1', '2~10', '11~100', '101~1000', '1001~9999']
settings('boss', personal_times=2, met_times=3, tickets=5, ticket_seconds=7200, owner_waits=240, ticket=21305, fight_seconds=180,
         opens_hour=9, closes_hour=23, world_life=WORLD_LIFE, world_more=0.1, power_diamonds=20, power_times=5,
         revive_diamonds=20, joined=reward(3230, '2:60m 21204:2'), last_blow=reward(3231, '1:100 21204:20 21301:2'), world_times=3,
         ranks=5, rank_range=PLACES,
         rank_reward=[reward(3211 + i, f'1:{n} 21204:{n // 5} 21301:1') for i, n in enumerate((100, 80, 60, 40, 20))],
         world_text='服务器时间每天九点到二十三点，雾之主都在烽火近旁。\n每人每天可挑战三次，每次一分钟，取最高伤害计入排名。\n每倒下一次，它都会变得更强。 / '
                    'The Mistlord is near the beacons from 9:00 to 23:00, server time.\nYou may fight it three times a day, for a minute '
                    'each. Your best damage counts for the ranking.\nEach time it falls, it returns stronger.',
         field_text='野外首领归第一位挑战者所有。\n前四分钟内，只有归属者可以再次挑战；之后，其他人可以来争夺。\n猎令每两小时恢复一张。 / '
                    'A field boss belongs to whoever fights it first.\nFor four minutes only its owner may fight it again. After that, '
                    'others may fight the owner for it.\nYou gain a Hunting Writ every two hours.',
         world_level='pvp_s1_01', field_level='pvp_s1_01')
