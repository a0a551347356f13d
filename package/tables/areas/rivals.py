"""Arena, Beacon War, activities for a time, and the story."""
from adventure import TRIAL_LEVELS
from pets import PETS, own_pieces
from tables import add, complain, rows, settings, where
from world import power_limit, reward

# Arena
add('pvp', id=1, win=reward(5001, '5:20 2:10m'), win_experience=20, lose=reward(5002, '5:8'), lose_experience=5, record_diamonds=1,
    tickets=5, refresh_seconds=10)
RANGES = ['1~1', '2~10', '11~100', '101~1000', '1001~9999']
BEST = [1000, 500, 200, 100, 50, 10, 3, 1]
settings('pvp', best_steps=len(BEST), best_rank=BEST, best_reward=[reward(5011 + i, f'1:{20 * (i + 1)} 5:{50 * (i + 1)}') for i in range(len(BEST))],
         day_steps=5, day_range=RANGES, day_reward=[reward(5021 + i, f'1:{100 - 20 * i} 5:{500 - 100 * i}') for i in range(5)],
         ticket_diamonds=[10, 20, 50])

# Beacon War: four leagues of five stars
for i, name in enumerate(('火种 / Spark', '火把 / Torch', '篝火 / Bonfire', '烽火 / Beacon')):
    win, lose = reward(5101 + i, f'5:{30 + 10 * i} 2:{10 + 5 * i}m'), reward(5111 + i, f'5:{10 + 2 * i}')
    for star in range(5):
        add('wpvp', id=5 * i + star + 1, name=name, league=i + 1, step=1, star=star, stars=4, streak_doubles=1, lose_takes=int(i > 0), win=win,
            win_experience=30 + 10 * i, lose=lose, lose_experience=10)
settings('wpvp', leagues=4, league_reward=[reward(5121 + i, f'1:{50 + 50 * i} 5:{100 + 100 * i}') for i in range(4)], opens=[1, 0, 0],
         closes=[7, 23, 59], tickets=5, ticket_minutes=120, week_rewards=10,
         week_reward=[reward(5131 + i, f'1:{200 - 15 * i} 5:{1000 - 80 * i}') for i in range(10)][0], ticket_diamonds=[10, 20, 50])

# Activities. Those of kind 16 and more run in a hero's first week; the others come back, some in one or two weeks of four only.
ONE_TAB = (10, 11, 12)  # which shows the first of them that runs
shown = set()            # in these weeks one does
for id, activity in enumerate(rows('''
opening | week | kind | goals               | gift  | name                        | text                                                | step
1       | 4    | 16   | 1 2 3 4 5           | 21301 | 日日添柴 / Daily Wood         | 获赠60钻石以上，次日可开一个宝箱。 / A gift of 60 diamonds opens a chest the next day. | 赠礼{0}天 / Gift days {0}
1       | 4    | 17   | 60 300 800 1500     | 21301 | 大火 / The Great Fire        | 雾岭赠你的钻石，都算在这里。 / Diamonds that Mistridge gives you count here. | 累计获赠{0}钻石 / Gifts of {0} diamonds in total
1       | 4    | 22   | 5 10 15 20 25 30    | 21211 | 初长成 / First Steps         | 上路的第一周，升级有礼。 / Gifts for levels in your first week.             | 等级达到{0} / Reach level {0}
1       | 4    | 24   | 1 2 3 4 5           | 21212 | 三星之友 / Three-Star Friends | 让更多同伴升到三星。 / Bring more companions to three stars.         | 拥有{0}位三星同伴 / Three-star companions ×{0}
1       | 4    | 25   | 1 2 3 4 5           | 21214 | 四星之友 / Four-Star Friends  | 让更多同伴升到四星。 / Bring more companions to four stars.          | 拥有{0}位四星同伴 / Four-star companions ×{0}
0       | 4    | 0    | 50 150 300 600 1000 | 21221 | 营火大餐 / Campfire Feast     | 喂饱所有的同伴。 / Feed every companion there is.                    | 使用{0}块营火肉 / Use Campfire Meat ×{0}
0       | 4    | 4    | 5 10 20 40 80       | 21401 | 烛光之夜 / Night of Candles   | 今夜，雾里有很多双眼睛。 / Tonight the mist is full of eyes.           | 召唤同伴{0}次 / Summon companions ×{0}
0       | 4    | 6    | 1 3 5 8 12          | 21211 | 跑腿节 / Feast of Errands     | 全雾岭都在找人帮忙。 / All of Mistridge needs a hand.                 | 完成{0}次三星派遣 / Finish three-star errands ×{0}
0       | 0 1  | 10   | 50 150 300 600 1000 | 21111 | 燕麦丰收 / Oat Harvest        | 坐骑的好日子。 / Good days for mounts.                              | 喂坐骑{0}块燕麦饼 / Feed your mount Oatcakes ×{0}
0       | 4    | 13   | 60 200 300          | 21302 | 添柴节 / Feast of Wood        | 雾岭赠礼的日子，再添一份。 / When Mistridge gives you something, there is more. | 今日获赠{0}钻石 / Gift of {0} diamonds today
0       | 4    | 18   | 5 10 20 40 80       | 21304 | 祈福日 / Days of Blessing     | 签上只写好话。 / The lots carry good words only.                     | 祈福{0}次 / Receive blessings ×{0}
0       | 0    | 1    | 100 300 600 1000    | 21222 | 交心之周 / Week of Friends    | 坐下来，分一半晚饭。 / Sit down and share your supper.                | 增加{0}点好感 / Gain {0} affection
0       | 1    | 2    | 20 50 100 200       | 21212 | 摘星之周 / Week of Stars      | 天上少几颗，同伴多几颗。 / Fewer stars above, more at your side.       | 升星使用{0}片碎片 / Star up with {0} pieces
0       | 2    | 11   | 50 150 300 600 1000 | 21112 | 换羽之周 / Week of Feathers   | 羽翼的好日子。 / Good days for wings.                               | 使用{0}片风羽 / Use Windfeathers ×{0}
0       | 3    | 12   | 50 150 300 600 1000 | 21113 | 磨刃之周 / Week of Edges      | 兵魂的好日子。 / Good days for blades.                              | 使用{0}瓶磨刃油 / Use Edge Oil ×{0}
0       | 4    | 15   | 1                   | 21211 | 集市开张 / Market Days        | 好东西，便宜卖。 / Good things for less.                             | 购买{0}件商品 / Buy goods ×{0}
1       | 4    | 23   | 8 12 16 20          | 21201 | 一路向前 / Onward             | 第一周走得越远，礼越多。 / The farther you come in your first week, the more you get. | 到达第{0}关 / Reach stage {0}
1       | 4    | 19   | 1 3 5 8             | 21202 | 野外有主 / Lords of the Wild  | 去野外，会会那里的主人。 / Go out and meet whoever owns the wild.        | 挑战野外首领{0}次 / Fight field bosses ×{0}
1       | 4    | 20   | 1 5 10 20           | 21221 | 台上见 / See You in the Arena | 竞技场不问输赢，只问来没来。 / The arena asks whether you came, not whether you won. | 竞技场挑战{0}次 / Fight in the arena ×{0}
1       | 4    | 29   | 10000 25000 45000 65000 | 21211 | 今非昔比 / Not Who You Were | 变强了多少，雾里的东西都看得出来。 / The things in the mist can tell how strong you have grown. | 战力达到{0} / Reach power {0}
'''), 1):
    goals = [int(n) for n in str(activity['goals']).split()]
    if activity['kind'] != 16:  # how far the hero is follows the text
        chinese, english = activity['text'].split(' / ')
        progress, so_far = ('目前进度', 'So far') if activity['opening'] else ('今日进度', 'So far today')  # which begins anew each midnight
        activity['text'] = f'{chinese}\n{progress}： / {english}\n{so_far}: '
    rewards = [reward(8200 + 10 * id + i, f'1:{10 * (i + 1)} {activity["gift"]}:{i + 1}') for i in range(len(goals))]
    weeks = [int(week) for week in str(activity['week']).split()]
    for week in weeks:
        add('activity', id=100 * week + id, opening=activity['opening'], week=week, weekday=7, kind=activity['kind'], title=activity['name'],
            text=activity['text'], step_text=activity['step'], steps=len(goals), goals=goals, rewards=rewards)
    if activity['kind'] in ONE_TAB:
        if 4 in weeks:
            weeks = range(4)
        if shown.intersection(weeks):
            complain(where(), f'"{activity["name"]}" would hide behind another activity of its tab')
        shown.update(weeks)
settings('activity', opening_server=0, opening_days=7,
         daily_days=60, daily_diamonds=[[60, 300, 600]], daily_reward=[[reward(8471, '21301:1 21211:20'), reward(8472, '21301:2 21212:1'),
                                                                     reward(8473, '21302:2 21214:1')]], daily_suit=1, daily_suit_power=3200)

# The story: three lines for companions, then two for the hero's own looks
GOALS = list(rows('''
name                        | text
成长 / Growth                | 等级达到{0} / Reach level {0}
长路 / The Long Road         | 到达第{0}关 / Reach stage {0}
名声 / Renown                | 称号达到第{0}级 / Reach title rank {0}
战力 / Power                 | 战力达到{0} / Reach power {0}
了结旧怨 / Scores Settled     | 击败{0}级的个人首领 / Defeat a level {0} personal boss
大猎人 / Great Hunter         | 击败{0}级的野外首领 / Defeat a level {0} field boss
直面雾之主 / Face the Mist    | 挑战世界首领{0}次 / Fight the world boss ×{0}
跑腿 / Errands               | 完成{0}次派遣 / Finish errands ×{0}
点到为止 / First Blood        | 竞技场挑战{0}次 / Fight in the arena ×{0}
添一把火 / Feed the Beacon    | 参加烽火之争{0}次 / Fight in the Beacon War ×{0}
不回头 / No Turning Back      | 通过{0}级的试炼 / Pass a level {0} trial
雾深处 / Deep in the Mist     | 通过“{0}” / Clear the {0}
远行 / Far Afield            | 参加远征{0}次 / Join the expedition ×{0}
'''))
LINES = [[3, 2, 4, 4, 5], [6, 7, 8, 9, 10], [11, 12, 13, 14, 15]]
COUNTS = [(7, 8), (7, 8), (7, 8), (8, 6), (9, 12)]  # what is counted in a chapter: things that are open, or soon will be
GIFTS = ['2:60m', '21211:20', '21201:20', '21221:3 1:10', '21301:1']


def chapter(story, line, number, goals, gift):
    whole = reward(6600 + 100 * story + 10 * line + number, gift)
    for i, (kind, goal) in enumerate(goals):
        add('mission_plus', id=100 * story + 25 * (line - 1) + 5 * number + i + 1, story=story, line=line, chapter=number, kind=kind, goal=goal,
            reward=6301 + i, chapter_reward=whole if i == 4 else 0)


for i, gift in enumerate(GIFTS):
    reward(6301 + i, gift)
for line, companions in enumerate(LINES, 1):
    for c, companion in enumerate(companions):
        m = 6 + 4 * c
        chapter(1, line, c, [(0, 8 + 5 * c), (1, m), (3, power_limit(m)), (COUNTS[c][0], 2 + 2 * c), (COUNTS[c][1], 2 + 2 * c)],
                f'{19800 + companion}:{own_pieces(PETS[companion - 1]["quality"], 0)} 1:50')
for line in (1, 2):
    for c in range(5):  # mount, wings, weapon, clothes, head
        chapter(2, line, c, [(0, 30 + 2 * c), (1, 24 + 3 * c), (2, 3 + c // 2), (10, TRIAL_LEVELS[3 + c]), (11, min(4, 1 + c))],
                f'{19601 + 10 * c + line}:20 1:100')
settings('mission_plus', goal_kind=list(range(13)), goal_name=[goal['name'] for goal in GOALS], goal_text=[goal['text'] for goal in GOALS],
         choices=[5, 10, 15, 1, 2], line_1=LINES[0], line_2=LINES[1], line_3=LINES[2])
