// What a guild gives and takes.
#include "Account.h"
#include "net/actions/Guild.h"

namespace game {

using D = _stPlayerData;
using M = MSG_INFO_ACTION;

static void OnCreated(Account& a, M& m) {
    if (!m.uData3) return;  // its name is taken, or none
    D& d = *a.GetPlayerData();
    d.ucGuildJob = 2;
    d.idGuild = m.stGuildInfo->idGuild;
    d.szGuildName = m.stGuildInfo->szName;
    a.SetDiamond(m.uData2);
}

static const Account::Rules guild{
    {actionGuildCreate, OnCreated},
    {actionGuildKillBoss, [](Account& a, M& m) {
         a.GetPlayerData()->ucGuildTodayFreeKillBossTimes = uint8_t(m.uData1);
         a.GetPlayerData()->ucGuildTodayDiamondKillBossTimes = uint8_t(m.uData2);
         a.SetDiamond(m.uData3);
     }},
    {actionGuildMine, [](Account& a, M& m) {
         a.AddCoin(m.uData1);
         a.SetDiamond(m.uData3);
         if (m.idRole < 2) Raise(m.idRole ? a.GetPlayerData()->ucGuildTodayDiamondMineTimes : a.GetPlayerData()->ucGuildTodayFreeMineTimes, 1);
     }},
    {actionGuildRaided, [](Account& a, M& m) { a.GetPlayerData()->ucGuildTodayFreeRaidedTimes = uint8_t(m.uData1), a.SetDiamond(m.uData3); }},
    {actionGuildBBSCostDiamond, [](Account& a, M& m) { a.SetDiamond(m.uData1); }},
};
static const Account::RecordRules records{
    {actionGuildKillBossFinish, [](D& d, const M&) { Raise(d.uGuildKillBossTotalTimes, 1); }},
    {actionGUildMobaiGetReward, [](D& d, const M& m) { Raise(m.uData2 == 0 ? d.uGuildGiftsGetStep : m.uData2 == 1 ? d.uGuildDiamondGiftsGetStep : d.uGuildSuperGiftsGetStep, 1); }},
};

}
