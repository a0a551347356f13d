// What a guild gives and takes.
#include "AccountRules.h"
#include "net/actions/Guild.h"

namespace game {

// uData2: his diamonds; uData3: 0: its name is taken, or none
static void OnCreated(Account& a, D& d, const M& m) {
    if (!m.uData3) return;
    d.ucGuildJob = 2;
    d.idGuild = m.stGuildInfo->idGuild;
    d.szGuildName = m.stGuildInfo->szName;
    a.SetDiamond(m.uData2);
}

// uData1, uData2: fights of today, for nothing and for diamonds; uData3: his diamonds
static void OnBoss(Account& a, D& d, const M& m) {
    d.ucGuildTodayFreeKillBossTimes = uint8_t(m.uData1);
    d.ucGuildTodayDiamondKillBossTimes = uint8_t(m.uData2);
    a.SetDiamond(m.uData3);
}

// idRole: 0 for nothing, 1 for diamonds; uData1: coins that he found; uData3: his diamonds
static void OnMine(Account& a, D& d, const M& m) {
    a.AddCoin(m.uData1);
    a.SetDiamond(m.uData3);
    if (m.idRole < 2) Raise(m.idRole ? d.ucGuildTodayDiamondMineTimes : d.ucGuildTodayFreeMineTimes, 1);
}

// uData2: thanks for gifts, 1 for those of diamonds, 2 for great ones
static void OnThanks(Account&, D& d, const M& m) {
    if (m.uData2 == 0) Raise(d.uGuildGiftsGetStep, 1);
    else if (m.uData2 == 1) Raise(d.uGuildDiamondGiftsGetStep, 1);
    else Raise(d.uGuildSuperGiftsGetStep, 1);
}

static const Rules guild{
    {actionGuildCreate, OnCreated},
    {actionGuildKillBoss, OnBoss},
    {actionGuildKillBossFinish, [](Account&, D& d, const M&) { Raise(d.uGuildKillBossTotalTimes, 1); }},
    {actionGUildMobaiGetReward, OnThanks},
    {actionGuildMine, OnMine},
    {actionGuildRaided, [](Account& a, D& d, const M& m) { d.ucGuildTodayFreeRaidedTimes = uint8_t(m.uData1), a.SetDiamond(m.uData3); }},
    {actionGuildBBSCostDiamond, [](Account& a, D&, const M& m) { a.SetDiamond(m.uData1); }},
};

}
