"""Everything that lies in a bag, but for what belongs to one companion or one look."""

from world import GRADES, GRADE_LEVELS, QUALITIES, attribute, gear, status_row
from tables import add, rows

# Currencies
for item in rows('''
id | diamonds | name                      | icon             | text
1  | 0        | 钻石 / Diamonds            | diamond          | 比雾更冷，比誓言更贵。 / Colder than mist and dearer than an oath.
2  | 0        | 金币 / Coins               | coins            | 一面是王，一面是狼。两面都能花。 / A king on one side, a wolf on the other. Both can be spent.
3  | 0        | 友情点 / Friendship        | friends          | 朋友送来的一点暖意。 / A little warmth from a friend.
4  | 0        | 远征币 / Expedition Marks  | marks_expedition | 远征商人只认它。 / The only coin that expedition traders take.
5  | 0        | 荣誉币 / Arena Marks       | marks_arena      | 竞技场的看守用它记下胜负。 / With these the arena's keeper records wins and losses.
6  | 0        | 公会币 / Guild Marks       | marks_guild      | 为公会做事的凭据。 / Proof of work for the guild.
7  | 0        | 积分 / Points              | trophy           | 可以在积分商店兑换物品。 / To be traded in the Points Shop.
8  | 0        | 命运骨 / Dice              | dice             | 在福利的棋盘上投掷一次。 / One roll on the board among the Rewards.
9  | 0        | 经验 / Experience          | star             | 走过的路，都算数。 / Every road you walked counts.
10 | 0        | 功勋 / Merit               | laurels          | 称号由它铸成。 / Titles are made of it.
11 | 0        | 贵族点 / VIP Points        | vip              | 累积起来，提升贵族等级。 / Collect them to raise your VIP level.
12 | 2        | 通行证积分 / Pass Points    | marks_pass       | 推进通行证的进度。 / Moves your pass forward.
'''):
    add('item', **{**item, 'icon': 'icons/' + item['icon']}, kind=2, type='货币 / Currency', stack=999999999, quality=3)

# Worn things: base values of a piece of grade 1
VALUES = [dict(life=70, magic_defence=4), dict(attack=14, magic=14), dict(life=90, defence=5),
          dict(attack=4, life=30, magic=4), dict(attack=7, defence=1, magic_defence=1),
          dict(life=40, defence=1, magic_defence=1, magic=7)]
TYPES = ['头盔 / Helm', '武器 / Weapon', '衣甲 / Armour', '符石 / Runestone', '戒指 / Ring', '项链 / Necklace']
SETS = ['行路 / Wayfarer', '猎雾 / Misthunter', '守誓 / Oathguard', '陵王 / Barrowking', '坠星 / Fallen Star']
WORN = list(rows('''
slot | name                       | icon               | model                       | history
0    | 毡帽 / Felt Hood            | hood               |                             | 羊毛的，雨一淋就有家的味道。 / Wool. In the rain it smells of home.
0    | 猎雾兜帽 / Mist Cowl         | hooded-figure      |                             | 猎人说，雾看不见低着头的人。 / Hunters say the mist overlooks whoever looks down.
0    | 守誓铁盔 / Oathguard Helm    | visored-helm       | prefabs/Head/helm_great     | 里面刻着七个名字，你是第八个。 / Seven names are scratched inside. Yours is the eighth.
0    | 陵王残冠 / Broken Crown      | crowned-skull      | prefabs/Head/helm_crested   | 少了的那一截，奥伦至今还戴着。 / Orrun still wears the missing part.
0    | 星铁面甲 / Starsteel Visor   | warlord-helmet     | prefabs/Head/helm_winged    | 从里面看出去，夜是亮的。 / Seen from inside, the night is bright.
1    | 旧锋 / Old Edge             | gladius            | prefabs/Weapon/sword_knight | 前一位主人用它切面包，也切过别的。 / Its last owner cut bread with it, and other things.
1    | 雾牙 / Mistfang             | relic-blade        | prefabs/Weapon/sword_norse  | 雾天里，它自己会出鞘一寸。 / On misty days it slides out an inch by itself.
1    | 晨钟 / Dawnbell             | broadsword         | prefabs/Weapon/sword_norse  | 敲在盾上，全营的人都会醒。 / Struck on a shield, it wakes the whole camp.
1    | 长眠之怒 / Sleeper's Wrath   | rune-sword         | prefabs/Weapon/sword_demon  | 请轻拿轻放。它还没睡够。 / Handle with care. It has not slept enough.
1    | 破晓 / Daybreak             | shining-sword      | prefabs/Weapon/sword_valkyrie | 它只在黎明前最后一刻变热。 / It grows warm only in the last moment before dawn.
2    | 羊皮袄 / Sheepskin           | fur-shirt          | prefabs/Body/ranger         | 羊没有意见。 / The sheep did not object.
2    | 灰皮甲 / Greyhide            | leather-armor      | prefabs/Body/ranger         | 用雾里走失的鹿皮缝成。 / Sewn from deer that lost their way in the mist.
2    | 守誓锁甲 / Oathguard Mail    | chain-mail         | prefabs/Body/legionary      | 每一环都有人数过，一共九千零一。 / Every ring was counted: nine thousand and one.
2    | 陵王葬甲 / Burial Plate      | abdominal-armor    | prefabs/Body/soldier        | 没有人穿着它输过。也没有人穿着它醒来。 / No one ever lost in it. No one ever woke in it.
2    | 坠星胸甲 / Starfall Plate    | breastplate        | prefabs/Body/knight_1       | 胸口那道裂纹，是星星自己留下的。 / The star itself left the crack across the chest.
3    | 磨石符 / Worn Runestone      | rune-stone         |                             | 字已经磨平，意思还在。 / The letters are gone. The meaning stayed.
3    | 猎符 / Hunting Rune         | stone-tablet       |                             | 猎人出门前摸一下，回来再摸一下。 / Hunters touch it when they leave and when they return.
3    | 灯塔符 / Beacon Rune         | torch              |                             | 石头里的火，吹不灭。 / A fire inside a stone. It cannot be blown out.
3    | 无字碑 / Nameless Stele      | tombstone          |                             | 太重的话，不必刻。 / Words too heavy need no carving.
3    | 极光符 / Aurora Rune         | star-swirl         |                             | 对着北方，它会轻轻响。 / Held to the north, it hums.
4    | 铜环 / Copper Ring          | ring               |                             | 手指会变绿，运气不会。 / It turns the finger green, but not your luck.
4    | 鹿角环 / Antler Ring         | linked-rings       |                             | 鹿每年换一次角，猎人每年换一次借口。 / Deer shed antlers once a year. Hunters change their excuses as often.
4    | 守夜环 / Nightwatch         | big-diamond-ring   |                             | 困的时候，它会发凉。 / It turns cold when you grow sleepy.
4    | 封墓环 / Tombseal           | skull-ring         |                             | 原本有三枚，是用来锁门的。 / There were three. They kept a door shut.
4    | 第七星 / Seventh Star       | frozen-ring        |                             | 北斗缺了一颗，有人知道它在哪。 / One star of the Plough is missing. Someone knows where it is.
5    | 牙绳 / Tooth Cord           | tooth              |                             | 小孩掉的牙，大人戴着打仗。 / A child's lost teeth, worn to war.
5    | 狼爪坠 / Wolfclaw           | tribal-pendant     |                             | 狼还活着，只是少了点脾气。 / The wolf is alive, only better tempered.
5    | 银誓链 / Silver Oath        | necklace           |                             | 没有锁扣。戴上它的人自己决定何时取下。 / It has no clasp. The wearer decides when to take it off.
5    | 王后泪 / Queen's Tear       | pearl-necklace     |                             | 沉船里捞起来的，一共两滴，这是第一滴。 / Raised from a wreck. There were two. This is the first.
5    | 雾散时 / Mistlift           | gem-pendant        |                             | 雾散时会变透明，所以很多人弄丢了它。 / It turns clear when the mist lifts, so many have lost it.
'''))

for grade, factor in enumerate(GRADES, 1):  # attributes that are drawn by chance
    for k, (names, value) in enumerate([(['attack'], 3), (['life'], 35), (['defence'], 1.2), (['magic_defence'], 1.2), (['magic'], 3)]):
        for t, (share, quality) in enumerate([(0.8, 1), (1, 3), (1.3, 5)]):
            attribute(3001 + 100 * (grade - 1) + 3 * k + t, quality=quality, **{name: max(1, value * factor * share) for name in names})

for status in rows('''
id    | name                   | icon   | kind | value | attr  | text
15001 | 余誓 / Afteroath        | attack | 1    | 0     | 17007 | 攻击提升10%。 / Attack +10%.
15002 | 冷石 / Coldstone        | armour | 50   | 0.1   | 0     | 受到的伤害减少10%。 / You take 10% less damage.
'''):
    status_row(seconds=5, **status)
attribute(17007, power=0, attack_part=0.1)
SKILLS = {1: (15001, '余誓：放技能后，有时攻击提升10%，持续5秒。 / Afteroath: a skill may raise your attack by 10% for 5s.'),
          2: (15002, '冷石：放技能后，有时少受10%伤害，持续5秒。 / Coldstone: a skill may harden you by 10% for 5s.')}

COINS = (5, 12, 30, 70, 160)  # for a piece that is broken up, by grade
for i, worn in enumerate(WORN):
    slot, grade = worn['slot'], i % 5 + 1
    id = gear(slot, grade)
    status, status_text = SKILLS.get(slot, (0, '')) if grade >= 4 else (0, '')
    chinese, english = SETS[grade - 1].split(' / ')
    add('item', id=id, kind=1, part=slot, name=worn['name'], text=f'{chinese}套装的一件。 / A piece of the {english} set.',
        type=TYPES[slot], history=worn['history'], icon='icons/' + worn['icon'], model=worn['model'],
        sell=COINS[grade - 1], break_coins=COINS[grade - 1], break_item=21201, break_amount=(1, 1, 2, 3, 5)[grade - 1], stack=1,
        value=GRADE_LEVELS[grade - 1], attr=attribute(id, **{name: value * GRADES[grade - 1] for name, value in VALUES[slot].items()}),
        random_most=QUALITIES[grade - 1], random_first=2901 + 100 * grade, random_last=2915 + 100 * grade, status=status,
        status_text=status_text, chance=1500 if status else 0, level=GRADE_LEVELS[grade - 1])

# The hallowed set, made of shards step by step
for slot, (name, icon) in enumerate([('圣火盔 / Hallowed Helm', 'helm_great'), ('圣火刃 / Hallowed Edge', 'sword_valkyrie'),
                                     ('圣火甲 / Hallowed Plate', 'armour_scale'), ('圣火符 / Hallowed Rune', 'torch'),
                                     ('圣火戒 / Hallowed Ring', 'ring_fire'), ('圣火链 / Hallowed Chain', 'necklace_heart')]):
    for step in range(1, 6):
        id = 36000 + 100 * slot + step
        add('item', id=id, kind=1, part=slot, name=name, text='烽火熄灭前，最后打成的一套。 / The last set made before the beacons went out.',
            type=TYPES[slot], icon='icons/' + icon, break_item=21204, break_amount=5 * step * step, stack=1, quality=5, value=step, set=1,
            attr=attribute(id, quality=5, **{key: value * (6 + 2 * step) for key, value in VALUES[slot].items()}), title=step + 1,
            material=21204, materials=10 * step * step)

# Gear of mount, wings and weapon: four pieces a line, five grades; two of a grade make one of the next
METALS = ['粗 / Rough', '铁 / Iron', '银 / Silver', '誓 / Oath', '星 / Star']
LINES = list(rows('''
line | name             | icon        | attribute
0    | 鞍 / Saddle       | saddle      | life
0    | 缰 / Reins        | reins       | attack
0    | 蹄铁 / Horseshoe  | horseshoe   | defence
0    | 披甲 / Barding    | barding     | magic_defence
1    | 长翎 / Quill      | quill       | attack
1    | 翼骨 / Pinion     | pinion      | life
1    | 羽结 / Plume Knot | plume_knot  | magic
1    | 翼扣 / Wing Clasp | wing_clasp  | defence
2    | 剑柄 / Hilt       | hilt        | attack
2    | 护手 / Crossguard | crossguard  | defence
2    | 剑首 / Pommel     | pommel      | magic
2    | 剑鞘 / Scabbard   | scabbard    | life
'''))
LINE_TYPES = ['坐骑装备 / Mount Gear', '羽翼装备 / Wing Gear', '兵魂装备 / Spirit Gear']
GROWTH = dict(attack=16, life=180, defence=8, magic_defence=8, magic=16)
for i, piece in enumerate(LINES):
    line, position = piece['line'], i % 4
    chinese, english = piece['name'].split(' / ')
    first = 40000 + 1000 * line + 100 * position
    for grade in range(5):
        metal, word = METALS[grade].split(' / ')
        add('item', id=first + grade, kind=1, part=6 + 4 * line + position, name=f'{metal}{chinese} / {word} {english}',
            text='两件可以合成更高阶的一件。 / Two make one of the next tier.', type=LINE_TYPES[line], icon='icons/' + piece['icon'],
            sell=20 * (grade + 1), break_coins=20 * (grade + 1), break_item=19500 + 10 * line + position, break_amount=5 * 2 ** grade,
            stack=1, quality=grade + 1, value=grade, level=1,
            attr=attribute(first + grade, quality=grade + 1, **{piece['attribute']: GROWTH[piece['attribute']] * 2 ** grade}))
    add('item', id=19500 + 10 * line + position, kind=2, part=8, name=f'{chinese}残件 / {english} Part',
        text='十件可以合成一件装备。 / Ten make a piece of gear.', type='残件 / Part', icon='icons/' + piece['icon'], sell=2, stack=9999,
        quality=2, value=first)

# Gems: three of a level make one of the next
for colour, name, icon, gain, values in [
        (12, '赤焰石 / Ember Gem', 'gems', '攻击 / Attack', dict(attack=8)), (13, '青林石 / Forest Gem', 'emerald', '生命 / Life', dict(life=90)),
        (14, '寒泉石 / Spring Gem', 'saphir', '防御与魔防 / Defence and Magic Defence', dict(defence=4, magic_defence=4)),
        (15, '夜雾石 / Nightmist Gem', 'amethyst', '魔法 / Magic', dict(magic=8))]:
    for level in range(1, 9):
        id = 100 * colour + level
        (chinese, english), (gains, gained) = name.split(' / '), gain.split(' / ')
        more = int([*values.values()][0] * 1.8 ** (level - 1))
        add('item', id=id, kind=2, part=3, name=f'{level}级{chinese} / {english} {level}',
            text=f'{gains}+{more}。镶进装备的孔里。三颗可以合成更高一级。 / {gained} +{more}. Insert it into your gear. Three make one of the next level.',
            type='宝石 / Gems', icon='icons/' + icon, sell=20 * 3 ** (level - 1), diamonds=10 * 2 ** (level - 1) if level <= 4 else 0,
            quality=min(5, level // 2 + 1), stack=9999, effect=colour, value=level,
            attr=attribute(id, **{key: value * 1.8 ** (level - 1) for key, value in values.items()}))

# All the others
for item in rows('''
id    | part | quality | diamonds | sell | value  | icon            | type                | name                             | text
100   | 0    | 2       | 0        | 0    | 0      | locked-chest    | 宝箱 / Chest         | 旧誓箱 / Oldoath Chest             | 首领倒下后留下的箱子，漆已经掉光。 / A chest left by a fallen boss. The paint is long gone.
101   | 0    | 3       | 0        | 0    | 0      | open-treasure-chest | 宝箱 / Chest     | 银誓箱 / Silver Oath Chest         | 锁是银的，钥匙是耐心。 / The lock is silver. The key is patience.
102   | 0    | 5       | 0        | 0    | 0      | chest           | 宝箱 / Chest         | 王誓箱 / Kingsoath Chest           | 王把最好的东西留给了迟到的人。 / The king kept the best for those who come late.
21101 | 5    | 0       | 5        | 0    | 10     | bread-slice     | 饲料 / Feed          | 燕麦饼 / Oatcake                   | 坐骑的口粮，增加10点经验。 / Food for your mount: 10 experience.
21102 | 6    | 0       | 5        | 0    | 10     | feather         | 饲料 / Feed          | 风羽 / Windfeather                | 让羽翼更丰满，增加10点经验。 / Makes your wings fuller: 10 experience.
21103 | 7    | 0       | 5        | 0    | 10     | round-potion    | 饲料 / Feed          | 磨刃油 / Edge Oil                  | 滋养兵魂，增加10点经验。 / Feeds your weapon spirit: 10 experience.
21111 | 0    | 3       | 60       | 0    | 0      | meat            | 药剂 / Tonic         | 强骨汤 / Marrow Broth              | 坐骑喝下后永久变强。 / Makes your mount stronger for good.
21112 | 0    | 3       | 60       | 0    | 0      | standing-potion | 药剂 / Tonic         | 清羽露 / Plume Dew                 | 羽翼饮下后永久变强。 / Makes your wings stronger for good.
21113 | 0    | 3       | 60       | 0    | 0      | potion-ball     | 药剂 / Tonic         | 醒铁酒 / Ironwake Ale              | 浇在剑上，兵魂永久变强。 / Poured over a blade, it makes its spirit stronger for good.
21201 | 0    | 0       | 4        | 0    | 0      | minerals        | 材料 / Material      | 锻石 / Forge Stone                | 锻造装备用。敲一下，它会记住你。 / For forging. Strike it once and it remembers you.
21202 | 0    | 1       | 8        | 0    | 0      | powder          | 材料 / Material      | 淬火盐 / Quenching Salt           | 精炼装备用。不要尝。 / For refining. Do not taste it.
21203 | 0    | 3       | 40       | 0    | 0      | wax-seal        | 材料 / Material      | 破限印 / Breaking Seal             | 精炼到瓶颈时，用它突破。 / Lets gear ascend when refining has come to its limit.
21204 | 0    | 5       | 30       | 0    | 0      | shining-sword   | 材料 / Material      | 圣火残片 / Hallowed Shard          | 圣装的材料，握久了会发烫。 / Relics are made of it. Held for long, it burns.
21205 | 0    | 1       | 10       | 0    | 0      | ink-swirl       | 材料 / Material      | 刻符墨 / Rune Ink                  | 升级技能符文用。 / Upgrades the runes of your skills.
21206 | 0    | 3       | 25       | 0    | 0      | quill-ink       | 材料 / Material      | 金刻墨 / Golden Ink                | 升级高阶技能符文用。 / Upgrades the higher runes of your skills.
21211 | 1    | 0       | 3        | 0    | 100    | ham-shank       | 食物 / Food          | 营火肉 / Campfire Meat             | 同伴最爱的味道，增加100点经验。 / A companion's favourite: 100 experience.
21212 | 0    | 3       | 30       | 0    | 0      | knot            | 材料 / Material      | 结契绳 / Bond Cord                 | 同伴突破等级上限时系上。 / Tied on when a companion ascends past a level limit.
21213 | 0    | 2       | 20       | 0    | 0      | stone-block     | 材料 / Material      | 悟石 / Insight Stone              | 同伴的被动技能突破时用。 / Lets a companion's passive skills ascend past their limit.
21214 | 0    | 4       | 80       | 0    | 0      | magic-lamp      | 材料 / Material      | 魂灯 / Soul Lamp                  | 提升同伴的魂技。灯里的光认得路。 / Upgrades a companion's soul skill. The light inside knows the way.
21215 | 0    | 3       | 30       | 0    | 100    | droplets        | 材料 / Material      | 祖血 / Elder Blood                | 唤醒同伴的血脉，增加100点经验。 / Wakes a companion's bloodline: 100 experience.
21216 | 0    | 3       | 30       | 0    | 100    | seed            | 材料 / Material      | 异变之种 / Changeling Seed         | 引发同伴的异变，增加100点经验。 / Brings on a companion's mutation: 100 experience.
21221 | 2    | 1       | 5        | 0    | 20     | berries-bowl    | 食物 / Food          | 蜜果 / Honeyberries               | 增加同伴20点好感。 / Gains 20 affection.
21222 | 2    | 2       | 20       | 0    | 100    | fish-cooked     | 食物 / Food          | 熏鱼 / Smoked Fish                | 增加同伴100点好感。分它一半试试。 / Gains 100 affection. Try sharing half.
21006 | 0    | 2       | 20       | 0    | 50     | tied-scroll     | 卷轴 / Scroll        | 功勋卷 / Merit Scroll              | 换取50点功勋。 / Worth 50 merit.
21007 | 0    | 4       | 80       | 0    | 250    | scroll-unfurled | 卷轴 / Scroll        | 王室功勋卷 / Royal Merit Scroll     | 换取250点功勋，盖着旧王的印。 / Worth 250 merit, under the old king's seal.
21231 | 0    | 3       | 50       | 0    | 0      | portrait        | 信物 / Token         | 画师信物 / Painter's Token         | 换一幅新的头像。画师不收金币。 / Buys a new portrait. The painter takes no coins.
21301 | 0    | 2       | 120      | 0    | 0      | candle          | 票券 / Ticket        | 召唤烛 / Summoning Candle          | 点燃它，召唤一次同伴。 / Light it to summon companions once.
21302 | 0    | 3       | 150      | 0    | 0      | campfire        | 票券 / Ticket        | 指名烛 / Naming Candle             | 点燃它，召唤一次。本周的两位更愿意回应。 / Light it to summon once. This week's two are more likely to answer.
21303 | 0    | 3       | 100      | 0    | 0      | ticket          | 票券 / Ticket        | 圣火券 / Hallowed Lot              | 转动一次圣装轮盘。 / One turn of the Relic Wheel.
21304 | 0    | 2       | 60       | 0    | 0      | star-medal      | 票券 / Ticket        | 祈福签 / Blessing Lot              | 祈福一次。签上不写坏话。 / One blessing. It never carries bad news.
21305 | 0    | 2       | 30       | 0    | 1      | wax-seal        | 票券 / Ticket        | 猎令 / Hunting Writ               | 增加一次野外首领的挑战。 / One more fight with a field boss.
21401 | 4    | 4       | 80       | 0    | 100071 | easter-egg      | 蛋 / Egg             | 林之卵 / Wild Egg                  | 打开后得到一位林裔的5片碎片。 / Holds five pieces of one of the Wildkin.
21402 | 4    | 4       | 80       | 0    | 100072 | egg-clutch      | 蛋 / Egg             | 殿之卵 / Hall Egg                  | 打开后得到一位殿卫的5片碎片。 / Holds five pieces of one of the Hallkin.
21403 | 4    | 4       | 80       | 0    | 100073 | snake-egg       | 蛋 / Egg             | 渊之卵 / Deep Egg                  | 打开后得到一位渊生的5片碎片。 / Holds five pieces of one of the Deepkin.
21404 | 4    | 2       | 0        | 0    | 100015 | knapsack        | 行囊 / Pack          | 旅人行囊 / Traveller's Pack        | 装着一件坠星装备。失主已经不需要了。 / Holds a piece of Fallen Star gear. Its owner needs it no more.
21405 | 4    | 3       | 0        | 0    | 100021 | present         | 行囊 / Pack          | 守夜人的礼物 / Nightwatch Gift      | 装着一颗宝石，还有一点蜡油。七天后就凉了。 / Holds a gem and a little candle wax. Cold after seven days.
21411 | 0    | 4       | 0        | 0    | 10     | star-medal      | 徽章 / Crest         | 贵族铜章 / Bronze Crest            | 增加10贵族点。 / Worth 10 VIP points.
21412 | 0    | 4       | 0        | 0    | 50     | diploma         | 徽章 / Crest         | 贵族银章 / Silver Crest            | 增加50贵族点。 / Worth 50 VIP points.
21413 | 0    | 4       | 0        | 0    | 200    | jewel-crown     | 徽章 / Crest         | 贵族金章 / Gold Crest              | 增加200贵族点。 / Worth 200 VIP points.
20091 | 4    | 3       | 0        | 0    | 100076 | model_archer    | 碎片 / Piece         | 稀有碎片 / SR Pieces               | 一位稀有同伴的碎片，不知道是谁。 / Pieces of an SR companion. Nobody knows whose.
20092 | 4    | 4       | 0        | 0    | 100075 | model_ghost_armour | 碎片 / Piece      | 罕见碎片 / SSR Pieces              | 一位罕见同伴的碎片，不知道是谁。 / Pieces of an SSR companion. Nobody knows whose.
20093 | 4    | 5       | 0        | 0    | 100074 | model_valkyrie  | 碎片 / Piece         | 传说碎片 / SSSR Pieces             | 一位传说同伴的碎片，不知道是谁。 / Pieces of an SSSR companion. Nobody knows whose.
20098 | 4    | 5       | 0        | 0    | 100074 | diploma         | 召令 / Summons       | 守誓者召令 / Oathbound Summons      | 一位守誓者必定回应，送来10片碎片。 / One of the oathbound is sure to answer, and sends ten pieces.
'''):
    add('item', **{**item, 'icon': 'icons/' + item['icon']}, kind=2, stack=9999, seconds=7 * 86400 if item['id'] == 21405 else 0)

for race, name in enumerate(['林裔信物 / Wildkin Token', '殿卫信物 / Hallkin Token', '渊生信物 / Deepkin Token'], 1):
    for quality in (1, 2, 3):
        add('item', id=19900 + 10 * race + quality, kind=2, name=name, type='碎片 / Piece', stack=9999, quality=quality + 2,
            text='可以代替同族同品质同伴的碎片。 / Stands in for pieces of any companion of the same kin and quality.',
            icon=('icons/egg_green', 'icons/crown', 'icons/soul')[race - 1])
