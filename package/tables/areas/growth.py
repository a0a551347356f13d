"""What a hero collects by playing: experience, titles, day missions, achievements."""
from adventure import TRIAL_LEVELS
from bosses import BOSSES
from settings import OPENS
from tables import add, rows
from world import attribute, hero_experience, hero_level, reward

add('exp', id=1, need=[hero_experience(level) for level in range(1, 301)])

for t, title in enumerate(rows('''
name                          | icon
执火者 / Brandbearer           | torch
守夜人 / Nightwatch            | lantern
渡口卫 / Fordwarden            | shield
破墓者 / Gravebreaker          | tombstone
逐蛇人 / Adderbane             | snake
苔石客 / Cairnwalker           | stone-tablet
灯塔骑士 / Beacon Knight       | shield_lion
黑旗之敌 / Bannerfoe           | crossed-swords
炉边长老 / Hearth Elder        | campfire
屠龙者 / Wyrmslayer            | dragon
誓约统领 / Oathmarshal         | crown
雾岭之主 / Lord of Mistridge   | jewel-crown
'''), 1):
    exchange = dict(exchanges=5, exchange_experience=1000, exchange_merit=20, scrolls=5, scroll_diamonds=20, scroll_merit=50,
                    royal_scrolls=3, royal_diamonds=80, royal_merit=250) if t == 1 else {}
    add('title', id=t, name=title['name'], text=f'对其他英雄的伤害提升{t}% / +{t}% damage to other heroes', icon='icons/' + title['icon'],
        attr=attribute(700 + t, attack=5 * t * t, life=60 * t * t), damage=100 * t, merit=200 * t * t,
        reward=reward(6100 + t, f'1:{20 * t} 2:{30 * t}m'), **exchange)

# Day missions: each is worth 10 points when it is done
for kind, mission in enumerate(rows('''
goal | opens            | icon            | name                         | text                                            | reward
1    | skills           | key_boss        | 路上的首领 / Road Bosses      | 击败{0}个关卡首领 / Defeat stage bosses ×{0}        | 2:10m
10   | breaking up      | hammer          | 化整为零 / Salvage            | 分解{0}件装备 / Salvage gear ×{0}          | 21201:2
5    | forging          | minerals        | 趁热打铁 / Strike the Iron    | 锻造{0}次 / Forge gear ×{0}                         | 21201:5
2    | refining         | powder          | 一撮盐 / A Pinch of Salt      | 精炼{0}次 / Refine gear ×{0}                        | 21202:2
5    | companions       | ham-shank       | 营火晚餐 / Campfire Supper    | 给同伴升级{0}次 / Level up companions ×{0}      | 21211:5
2    | companions       | berries-bowl    | 分一半 / Half for You         | 提升同伴好感{0}次 / Raise affection ×{0}       | 21221:1
1    | sweep            | wings_raven     | 抄近路 / Short Cut            | 扫荡{0}次 / Sweep ×{0}                        | 2:10m
1    | companion wheel  | candle          | 点一支烛 / Light a Candle     | 召唤同伴{0}次 / Summon companions ×{0}          | 21211:5
2    | arena            | medal           | 点到为止 / First Blood        | 竞技场挑战{0}次 / Fight in the arena ×{0}  | 5:20
2    | mount dungeon    | chest_wood      | 地下存货 / Below Ground       | 挑战秘藏{0}次 / Fight for hoards ×{0}                 | 21101:5
2    | personal bosses  | skull           | 旧日恩怨录 / Old Scores       | 挑战个人首领{0}次 / Fight personal bosses ×{0}       | 21205:2
1    | field bosses     | wax-seal        | 猎令在手 / Writ in Hand       | 挑战野外首领{0}次 / Fight field bosses ×{0}          | 21215:1
1    | world boss       | soul            | 直面雾之主 / Face the Mist    | 挑战世界首领{0}次 / Fight the world boss ×{0} | 21204:2
2    | trials           | rune-stone      | 往深处走 / Deeper             | 通过试炼{0}次 / Pass trials ×{0}                     | 21206:1
2    | errands          | knapsack        | 跑腿 / Errands                | 完成{0}次派遣 / Finish errands ×{0}        | 21221:1
1    | beacon war       | flame           | 添一把火 / Feed the Beacon    | 参加烽火之争{0}次 / Fight in the Beacon War ×{0} | 5:30
1    | expedition       | map             | 远行 / Far Afield             | 参加远征{0}次 / Join the expedition ×{0}             | 4:30
''')):
    kind += kind >= 8  # nothing is asked of that kind
    add('mission', id=kind + 1, map_level=OPENS[mission['opens']][1], name=mission['name'], text=mission['text'],
        kind=kind, goal=mission['goal'], reward=reward(6010 + kind, mission['reward']),
        score=10 // mission['goal'] if kind else 0, icon='icons/' + mission['icon'])

STEPS = [1, 2, 3, 5, 8, 13, 20, 30, 45, 60]
for step in range(10):
    reward(6201 + step, f'1:{(5, 5, 10, 10, 15, 20, 25, 30, 40, 50)[step]}')


def levels(kind):
    """Ten goals out of the levels of that kind of bosses."""
    known = sorted(hero_level(boss['as']) for boss in BOSSES if boss['kind'] == kind)
    return [known[i * len(known) // 10] for i in range(10)]


AWAKENING = 13  # nothing raises it, so it has no achievement
SPECIAL = {
    1: list(range(1, 11)), 2: [2, 4, 6, 10, 15, 20, 30, 40, 50, 60], 5: [1, 2, 3, 5, 8, 12, 16, 20, 25, 30], 4: [1, 2, 3, 4, 5, 6, 7, 8, 10, 12], 9: [1, 2, 3, 4, 5, 6, 8, 10, 12, 15], 10: [1, 2, 3, 4, 5, 6, 7, 8, 8, 8],
    18: [1, 2, 2, 3, 3, 4, 4, 5, 5, 5], 21: [1, 1, 2, 2, 3, 3, 3, 4, 4, 4], 32: [1, 2, 3, 4, 5, 6, 7, 8, 10, 12],
    33: [2, 5, 8, 10, 12, 15, 20, 25, 30, 40], 34: [5000, 1000, 800, 500, 300, 200, 100, 50, 10, 1], 35: levels(1),
    36: levels(2), 37: [10000 * n for n in (10, 30, 60, 100, 150, 200, 250, 300, 400, 500)],
    38: levels(4), 40: TRIAL_LEVELS,
    43: [3, 5, 6, 8, 10, 11, 13, 15, 16, 20]}  # rows of the leagues
SPECIAL[17] = [1, 2, 3, 5, 8, 11, 14, 18, 22, 27]
SPECIAL[19] = SPECIAL[20] = SPECIAL[18]
SPECIAL[24] = SPECIAL[25] = SPECIAL[26] = [1, 2, 3, 4, 5, 6, 7, 8, 10, 12]
SPECIAL[27] = [1, 2, 3, 5, 8, 10, 13, 16, 20, 25]
SPECIAL[28] = SPECIAL[29] = SPECIAL[30] = SPECIAL[31] = [1, 2, 3, 5, 7, 9, 12, 14, 17, 20]
SPECIAL[22] = SPECIAL[23] = SPECIAL[21]
for kind, achievement in enumerate(rows('''
page | unit | opens            | icon           | name                          | text
0    | 1    | skills           | star           | 成长 / Growth                  | 等级达到{0} / Reach level {0}
0    | 1    | vip              | vip            | 贵客 / Honoured Guest          | 贵族达到{0}级 / Reach VIP {0}
0    | 2    | skills           | book           | 熟能生巧 / Practice            | 技能总等级达到{0} / Total skill level {0}
0    | 1    | runes            | ink-swirl      | 刻石者 / Stonecarver           | 符文总等级达到{0} / Total rune level {0}
0    | 1    | titles           | laurels        | 名声 / Renown                  | 获得称号“{0}” / Earn the title "{0}"
0    | 1    | hallowed set     | flame          | 圣火在身 / Wearing the Fire     | 圣装总阶数达到{0} / Total relic tier {0}
0    | 6    | forging          | minerals       | 铁匠的朋友 / The Smith's Friend | 锻造总等级达到{0} / Total forging level {0}
0    | 2    | gems             | gems           | 五光十色 / All Colours          | 宝石总等级达到{0} / Total gem level {0}
0    | 2    | refining         | powder         | 千锤百炼 / A Thousand Blows     | 精炼总等级达到{0} / Total refining level {0}
1    | 1    | companions       | friends        | 不再独行 / Not Alone            | 拥有{0}位同伴 / Recruit companions ×{0}
1    | 1    | companions       | crown          | 良朋 / Good Company            | 拥有{0}位罕见及以上同伴 / Recruit SSR or SSSR companions ×{0}
1    | 5    | companions       | meat           | 一起长大 / Growing Together     | 同伴总等级达到{0} / Total companion level {0}
1    | 2    | companions       | berries-bowl   | 交心 / Close Friends           | 同伴总好感达到{0}级 / Total affection level {0}
1    | 2    | companions       | star-medal     | 满天星 / A Sky of Stars         | 同伴总星数达到{0} / Total companion stars {0}
1    | 3    | companions       | droplets       | 古老的血 / Old Blood            | 同伴总血脉达到{0}级 / Total bloodline level {0}
1    | 2    | companions       | seed           | 万变 / Many Shapes             | 同伴总异变达到{0}级 / Total mutation level {0}
1    | 1    | companions       | magic-lamp     | 灯中之魂 / Soul in the Lamp     | 魂技总等级达到{0} / Total soul skill level {0}
2    | 1    | mount            | horse          | 好马 / A Good Mount            | 坐骑达到{0}阶 / Reach mount tier {0}
2    | 1    | wings            | wings_angel    | 顺风 / Fair Wind               | 羽翼达到{0}阶 / Reach wing tier {0}
2    | 1    | weapon spirit    | sword          | 剑有灵 / A Blade Awake          | 兵魂达到{0}阶 / Reach weapon spirit tier {0}
2    | 1    | mount            | saddle         | 全副鞍具 / Well Saddled         | 坐骑装备全部达到{0}阶 / All mount gear at tier {0}
2    | 1    | wings            | quill          | 羽毛丰满 / Fully Fledged        | 羽翼装备全部达到{0}阶 / All wing gear at tier {0}
2    | 1    | weapon spirit    | hilt           | 剑不离鞘 / Sheathed             | 兵魂装备全部达到{0}阶 / All spirit gear at tier {0}
2    | 1    | mount            | potion-red     | 骨头汤 / Bone Soup             | 坐骑服用{0}份强骨汤 / Give your mount Marrow Broth ×{0}
2    | 1    | wings            | potion-blue    | 清晨的露水 / Morning Dew        | 羽翼服用{0}份清羽露 / Give your wings Plume Dew ×{0}
2    | 1    | weapon spirit    | potion-green   | 与剑对饮 / A Drink with a Blade | 兵魂服用{0}份醒铁酒 / Give your spirit Ironwake Ale ×{0}
2    | 1    | skins            | boar           | 坐骑换装 / Dressed Mount        | 坐骑外观总等级达到{0} / Total mount look level {0}
2    | 1    | skins            | feather        | 羽翼换装 / Dressed Wings        | 羽翼外观总等级达到{0} / Total wing look level {0}
2    | 1    | skins            | axe            | 武器换装 / Dressed Weapon       | 武器外观总等级达到{0} / Total weapon look level {0}
2    | 1    | skins            | cloak          | 新衣 / New Clothes             | 时装总等级达到{0} / Total outfit level {0}
2    | 1    | skins            | helmet         | 新帽子 / A New Hat             | 头饰总等级达到{0} / Total helm level {0}
0    | 1    | portraits        | portrait       | 百面 / Many Faces              | 拥有{0}幅头像 / Unlock portraits ×{0}
3    | 1    | map              | map            | 长路 / The Long Road           | 到达第{0}关 / Reach stage {0}
3    | 1    | arena            | medal          | 名列前茅 / Near the Top         | 竞技场进入前{0}名 / Reach arena rank {0}
3    | 1    | personal bosses  | skull          | 了结旧怨 / Scores Settled       | 击败{0}级的个人首领 / Defeat a level {0} personal boss
3    | 1    | field bosses     | wax-seal       | 大猎人 / Great Hunter          | 击败{0}级的野外首领 / Defeat a level {0} field boss
3    | 1    | world boss       | soul           | 劈开雾 / Cleave the Mist        | 单场对雾之主造成{0}伤害 / Deal {0} damage to the Mistlord
3    | 1    | met bosses       | chest          | 路上的缘分 / Chance Meetings    | 击败{0}级的偶遇首领 / Defeat a level {0} wandering boss
3    | 3    | mount dungeon    | chest_wood     | 地下常客 / Known Below          | 通过秘藏{0}次 / Win hoards ×{0}
3    | 1    | trials           | rune-stone     | 不回头 / No Turning Back        | 通过{0}级的试炼 / Pass a level {0} trial
3    | 1    | errands          | knapsack       | 六星派遣 / Six-Star Errands     | 完成六星派遣{0}次 / Finish six-star errands ×{0}
3    | 1    | expedition       | torch          | 远征老手 / Old Campaigner       | 参加远征{0}次 / Join the expedition ×{0}
3    | 1    | beacon war       | campfire       | 烽火不熄 / The Fire Holds       | 在烽火之争中继续晋升（现为{0}） / Rise in the Beacon War (now {0})
3    | 3    | sweep            | wings_raven    | 熟门熟路 / Knows the Way        | 扫荡{0}次 / Sweep ×{0}
1    | 5    | companion wheel  | candle         | 烛光满屋 / A Room of Candles    | 召唤同伴{0}次 / Summon companions ×{0}
3    | 3    | hallowed wheel   | shining-sword  | 火中取栗 / Out of the Fire      | 转动圣装轮盘{0}次 / Turn the Relic Wheel ×{0}
3    | 5    | welfare          | apple          | 摇一摇 / Shaking the Tree       | 摇动摇钱树{0}次 / Shake the Luck Tree ×{0}
''')):
    kind += kind >= AWAKENING
    add('achievement', id=kind + 1, page=achievement['page'], kind=kind, map_level=OPENS[achievement['opens']][1], name=achievement['name'],
        text=achievement['text'], goals=SPECIAL.get(kind, [achievement['unit'] * step for step in STEPS]),
        rewards=[6201 + step for step in range(10)], icon='icons/' + achievement['icon'])
