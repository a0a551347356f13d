"""What heroes may be called by chance, and what no one may be called."""
from tables import Traditional, complain, positional

FAMILY, GIVEN, ALL = 1001, 3999, 5000  # places of one language

SURNAMES = ('赵钱孙李周吴郑王冯陈卫蒋沈韩杨朱秦许何吕张孔曹严华金魏陶姜谢邹喻柏水云苏潘葛范彭郎鲁韦马苗凤方任袁柳鲍史唐费薛雷贺倪汤罗毕郝安常乐于时傅齐康伍余元卜顾孟平黄和穆萧尹姚邵汪祁毛米贝明计成戴宋茅庞熊纪舒屈项祝董梁杜蓝季麻强贾路江童颜郭梅盛林钟徐邱骆高夏蔡田樊胡凌霍'
            '万柯卢莫房解应宗丁宣邓洪包左石崔吉龚程邢陆荣翁荀羊甄曲封储靳松井段富巫乌焦巴弓山谷车侯全班秋仲伊宫宁武符刘景詹龙叶幸黎白怀蒲从卓乔苍闻党谭申冉桑桂牛寿通边燕尚农温柴阎充连习古易慎戈廖终居步耿满国文')
COMPOUNDS = ('司马 上官 欧阳 夏侯 诸葛 东方 皇甫 尉迟 公孙 轩辕 令狐 钟离 宇文 长孙 慕容 司徒 司空 南宫 独孤 端木 拓跋 呼延 百里 东郭 南门 西门 闻人 公冶 '
             '太史 澹台 濮阳 申屠 仲孙 鲜于 闾丘 亓官 万俟 赫连 纳兰 即墨').split()
PLACES = [first + second for first in '霜雪雾灰寒青白黑银铁石松风云月星夜晨暮北远孤旧长沉空野秋碧' for second in '原岭渡崖川林谷泽溪海山桥灯火刃弓鸦狼鹿鹤舟城塔门歌羽']
CHARACTERS = '安白冰晨承川春丹冬帆枫歌光海寒航河恒鸿华焕辉火霁江杰静君凯岚朗乐雷礼立临凌流林明铭宁鹏平奇青清秋然仁锐睿山石时书舒霜松涛天庭望维文武溪夏晓笑昕星修雪言阳瑶一毅音英永羽雨玉原远云泽昭哲真知志舟竹子'

FIRST = ('Ald Alf Arn Ash Aud Bald Beorn Berg Brand Bryn Cad Corm Dag Dun Eld Ead Eir Ern Erl Finn Fre Frid Gar Geir God Grim Gud Gunn Hald Har Hel '
         'Her Hild Holm Hrod Ing Isen Iv Jor Kel Ket Leif Lind Mar Mist Mor Nor Od Ol Orm Os Rag Ran Rath Ro Run Sig Skar Snor Sol Stein Sund Svan Sver '
         'Tal Thur Tor Ulf Val Var Ve Vid Vig Wal War Wend Wer Wil Win Wulf Yng Yr').split()
SECOND = ('a ald alf ard arn bern bert bjorn borg brand dan dis dor dred e eva fast frid gard geir gerd grim hild i ik ina ir is kell la laf laug leif '
          'lin lind mar med mer mir mod mund na nar ny or ric rid rik run sten stan thora trud ulf un vald vard veig ven vin wald ward wen wig win wyn').split()


def chosen(names, count):
    """That many of them, evenly out of the whole list."""
    names = list(dict.fromkeys(names))
    if len(names) < count:
        complain('names.py', f'{len(names)} names in place of {count}')
    return [names[i * len(names) // count] for i in range(count)]


common = list(SURNAMES) + COMPOUNDS
families = common + chosen(PLACES, FAMILY - len(common))
given = list(CHARACTERS) + chosen([a + b for a in CHARACTERS for b in CHARACTERS if a != b], GIVEN - len(CHARACTERS))
english = chosen([a + b for a in FIRST for b in SECOND if len(a + b) > 3 and a.lower()[-2:] != b[:2] and a[-1] != b[0]], ALL)
convert = Traditional()
names = families + given + english + [convert(name) for name in families + given]
positional['name'] = [['number', 'name']] + [[str(i), name] for i, name in enumerate(names, 1)]

bad = '管理员 客服 官方 运营 代练 外挂 赌博 色情 毒品 傻逼 妈的 操你 去死 admin moderator support fuck shit bitch nazi'.split()
positional['badname'] = [['word'], *([word] for word in dict.fromkeys(one for word in bad for one in (word, word.capitalize(), word.upper(), convert(word))))]
