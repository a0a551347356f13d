// So that nobody plays alone: rivals win on the wheels and talk.
#include "data/DataManager.h"
#include "data/RouletteConfig.h"
#include "net/Enumerations.h"
#include "net/actions/Social.h"
#include "server/Loot.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// Keeps the server lively with rivals who win on the wheels and speak in chat. OnBeat is the way
// in: it compares the clock with nextWinner and nextLine, which are kept in the world's state,
// calls Win or Talk when their time has come, and then sets the next time. Zero in either means
// that this world has not had its first beat.
constexpr uint WINS_EVERY = 180, SHORTEST_SILENCE = 120, LONGEST_SILENCE = 300;  // seconds
constexpr std::string_view LINES[] = {"奥伦又把我送回营火了。", "有人知道淬火盐哪里多吗？", "给同伴喂饱再去打首领，真的不一样。",
    "雾今天特别厚。", "抽到橡角了！", "谁占了石王？让我一次吧。", "新来的，记得去收信。", "烽火八点见。", "我的甲虫越吃越多。",
    "锻造到二十级，手都麻了。", "竞技场前十都不睡觉吗？", "那个商人明明认得路。", "先升武器还是先升衣服？", "衣服。活着才能打。",
    "远征第七关有什么窍门？", "带奶。", "今天的祈福签说我会发财。", "谁捡到一只左脚的靴子？", "终于换了新坐骑，走路都带风。",
    "雾散的时候，能看见海。", "别碰宝箱虫。", "我碰了。", "晚安，守火的人。", "早。火还亮着。"};

static void Talk(PracticeServer& server) {
    // eCCServer stands here twice, which weighs the draw towards it.
    constexpr eChatChannel channels[] = {eCCServer, eCCServer, eCCWorldGobal, eCCPrivate};  // the last one is of his language
    const eChatChannel channel = channels[Between(0, std::size(channels) - 1)];
    const std::string_view line = LINES[Between(0, std::size(LINES) - 1)];
    const auto rival = GetRivalCard(Between(1, RIVALS));
    // Channel, line and rival are drawn before the loop, so all who play hear the same rival say
    // the same thing. Only the text is made for each session, by Say.
    for (Session* session : server.Sessions()) {
        if (!session->isPlaying) continue;
        MSG_INFO_TALK message;
        const auto talk = std::make_shared<_stTalkInfo>();
        talk->idTalker = rival->idRole;
        talk->szTalker = rival->szName;
        talk->szContext = session->Say(line);
        message.ucChannel = channel;
        message.uData1 = 1;
        message.listTalkInfo = {talk};
        session->Send(MSG_TALK, message);
    }
}

static void Win(PracticeServer& server) {  // always a best prize
    const uint type = Between(eRouletteTypeGodEquip, eRouletteTypeCard);
    const auto wheel = Tables().GetRouletteData(type, 1, 7);
    if (!wheel || wheel->vecItem.empty()) return;
    _stEquipItem prize;
    prize.idData = wheel->vecItem[0].idData;
    prize.arrRandomAttr[0] = wheel->vecItem[0].uAmount;
    AddWinner(server, type, GetRivalCard(Between(1, RIVALS))->szName, prize);
}

static void OnBeat(PracticeServer& server) {
    WorldState& world = server.ChangeWorld();
    const uint now = server.Now();
    if (now >= world.nextWinner) {
        // A new world starts with ten wins at once; after that each turn adds one.
        for (uint times = world.nextWinner ? 1 : 10; times; times--) Win(server);
        // Counted from now and not from the time that was due, so wins missed during a pause are
        // not made up.
        world.nextWinner = now + WINS_EVERY;
    }
    if (now < world.nextLine) return;
    // On the first beat nobody talks; only the time of the first line is set.
    if (world.nextLine) Talk(server);
    world.nextLine = now + Between(SHORTEST_SILENCE, LONGEST_SILENCE);
}

static const Feature company{{.beat = OnBeat}};

}
