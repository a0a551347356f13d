// So that nobody plays alone: rivals win on the wheels and talk.
#include "data/DataManager.h"
#include "data/RouletteConfig.h"
#include "server/Loot.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

constexpr struct { std::string_view chinese, english; } LINES[] = {
    {"奥伦又把我送回营火了。", "Orrun sent me back to the campfire. Again."}, {"有人知道淬火盐哪里多吗？", "Does anybody know a good place for quenching salt?"},
    {"给同伴喂饱再去打首领，真的不一样。", "Feed your companions before a boss. It makes a difference."}, {"雾今天特别厚。", "The mist is thick today."},
    {"抽到了老林！", "Oakhorn answered my candle!"}, {"谁占了石王？让我一次吧。", "Who has the Stone King? Let me have a turn."},
    {"新来的，记得去拿信。", "New here? Don't forget your letters."}, {"烽火八点见。", "See you at the beacon at eight."},
    {"我的甲虫越吃越多。", "My beetle eats more every day."}, {"锻到二十级，手都麻了。", "Forged up to twenty. My arm is asleep."},
    {"竞技场前十都不睡觉吗？", "Do the first ten of the arena never sleep?"}, {"那个商人明明认得路。", "That merchant does know the way."},
    {"先升武器还是先升衣服？", "Weapon first, or clothes first?"}, {"衣服。活着才能打。", "Clothes. You can't hit when you're dead."},
    {"远征第七关有什么窍门？", "Any trick for the seventh step of the expedition?"}, {"带奶。", "Take a healer."},
    {"今天的祈福签说我会发财。", "My blessing says that I'll be rich."}, {"谁捡到一只左脚的靴子？", "Has anybody found a boot? A left one."},
    {"终于换了新坐骑，走路都带风。", "A new mount at last. I leave a breeze behind."}, {"雾散的时候，能看见海。", "When the mist lifts you can see the sea."},
    {"别碰宝箱虫。", "Don't touch the chest beetle."}, {"我碰了。", "I touched it."},
    {"晚安，守火的人。", "Good night, whoever keeps the fire."}, {"早。火还亮着。", "Morning. It still burns."}};

static void Talk(PracticeServer& server) {
    constexpr eChatChannel channels[] = {eCCServer, eCCServer, eCCWorldGobal, eCCPrivate};  // the last one is of his language
    const eChatChannel channel = channels[Between(0, std::size(channels) - 1)];
    const auto& line = LINES[Between(0, std::size(LINES) - 1)];
    const auto rival = GetRivalCard(Between(1, RIVALS));
    for (Session* session : server.Sessions()) {
        if (!session->isPlaying) continue;
        MSG_INFO_TALK message;
        const auto talk = std::make_shared<_stTalkInfo>();
        talk->idTalker = rival->idRole;
        talk->szTalker = rival->szName;
        talk->szContext = session->language.starts_with("Chinese") ? line.chinese : line.english;
        message.ucChannel = channel;
        message.uData1 = 1;
        message.listTalkInfo = {talk};
        session->Send(MSG_TALK, message);
    }
}

static void Win(PracticeServer& server) {  // always a best prize
    const uint type = Between(eRouletteTypeGodEquip, eRouletteTypeCard);
    const auto wheel = DataManager::Instance()->GetRouletteData(type, 1, 7);
    if (!wheel || wheel->vecItem.empty()) return;
    _stEquipItem prize;
    prize.idData = wheel->vecItem[0].idData;
    prize.arrRandomAttr[0] = wheel->vecItem[0].uAmount;
    AddWinner(server, type, GetRivalCard(Between(1, RIVALS))->szName, prize);
}

static void OnBeat(PracticeServer& server) {
    WorldState& world = server.world;
    const uint now = server.Now();
    if (now >= world.nextWinner) {
        for (uint times = world.nextWinner ? 1 : 10; times; times--) Win(server);
        world.nextWinner = now + 180;
    }
    if (now < world.nextLine) return;
    if (world.nextLine) Talk(server);
    world.nextLine = now + Between(120, 300);
}

static const Feature company{{.beat = OnBeat}};

}
