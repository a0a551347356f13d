// Bosses of the road, of the field, of the world, and what lies over the fights with them.
#include "data/BossConfig.h"
#include "data/Pages.h"
#include "hero_windows.h"
#include "net/BossCache.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "net/eRankType.h"
#include "ui/framework/Hero.h"

namespace game {

// Puts made-up field bosses and ranks where the windows look for them, then draws the boss windows
// in two languages. The clock message has to come first, because the bosses' times and the hero's
// last ticket are counted from the server's time. Field bosses go straight into their cache, while
// ranks travel as a message through GameKernel.
static void MakeFieldBosses() {
    const uint now = ServerClock::Instance().GetServerTime();
    Records<_stMoorBoss> bosses;
    for (const BossData& row : Tables().GetBossConfig().arrBossData[eBTBossMoor])
        bosses.push_back(std::make_shared<_stMoorBoss>(_stMoorBoss{.idBossMoor = row.id, .uSpawnTime = now, .uHp = NONE, .szName = {}}));
    // The table must have at least two field bosses: the first has an owner since 100 seconds, the
    // second is dead with its reward time 1000 seconds back, and the rest keep uHp at NONE.
    bosses[0]->uHp = 30000, bosses[0]->idOwner = 7, bosses[0]->uOwnerTime = now - 100, bosses[0]->szName = "月见草";
    bosses[1]->uHp = 0, bosses[1]->uRewardTime = now - 1000;
    BossCache::Instance().SetMoorBosses(bosses);
}

static void MakeRanks(uint type, uint data1 = 0, uint data2 = 0) {
    MSG_INFO_RANK_LIST message;
    message.ucRankType = uint8_t(type), message.uData1 = data1, message.uData2 = data2;
    // emplace returns the list inside the message, so the pushes below fill the message itself.
    auto& list = message.listRankInfo.emplace<Records<_stRankPlayerBase>>();
    for (const auto& [name, key] : {std::pair("月见草", 128u), {"A Name as Long as They Get", 96u}, {"石头", 88u}})
        list.push_back(std::make_shared<_stRankPlayerBase>(_stRankPlayerBase{.szName = name, .uKeyValue = key}));
    GameKernel::Instance().OnMsgCallback(MSG_RANK, message);
}

TEST_F(HeroWindows, Bosses) {
    MSG_INFO_FEEL clock;
    clock.uTime = 1'800'000'000 / 86400 * 86400 + 4 * 3600;  // noon there
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    _stPlayerData& account = *Hero()->GetPlayerData();
    account.uMoorBossChallengeTickets = 3, account.uMoorBossLastTicketAddTime = ServerClock::Instance().GetServerTime() - 600;
    MakeFieldBosses();
    MakeRanks(eRTMapLevelRank);
    MakeRanks(eRTWorldBossRank, 3, 240000);
    // The last entry leaves language 2 switched on when the test ends.
    for (const auto& [code, end] : {std::pair(2u, ""), {1u, "_en"}, {2u, ""}}) {
        SwitchLanguage(code);
        if (code == 2u && *end) continue;
        DrawWindow(eDlgLevelBoss, std::string("boss_level") + end, eLevelBossOfMap);
        DrawWindow(eDlgLevelBoss, std::string("boss_met") + end, eLevelBossMet, 3301);
        for (const int page : {eBossPersonal, eBossField, eBossWorld}) DrawWindow(eDlgBoss, "boss_" + std::to_string(page) + end, page);
    }
}

}
