// Achievements, missions, and how far he has come in each challenge.
#include "Account.h"
#include "app/GlobalFunctions.h"
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/MonsterData.h"
#include "data/PvpConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Missions.h"
#include "net/actions/Road.h"

namespace game {

static DataManager& Tables() { return *DataManager::Instance(); }
static uint Bit(uint n) { return GlobalFunctions::GetBitsMask(n); }

void Account::SetAchievementData(uint type, uint val) {
    uint& best = _data->arrAchievementData[type];
    const bool isRank = type == eATPVPRankBest;  // the first place is the best
    if (isRank ? val < best || !best : val > best) best = val;
}

void Account::TrialChallengeFinish(uint uStep, uint uTimes) {
    if (uStep % 5 == 4) {  // the last of its level
        const auto& levels = Tables().GetAdventureConfig().vecTrialLevelLimitPlayerLevel;
        const uint level = Has(levels, uStep / 5) ? levels[uStep / 5] : 0;
        SetAchievementData(eATTrialHardMaxLevel, level);
        StoryMissionChangeData(eSMTypeTrailLevel, level);
    }
    _data->usTrialStep = Limit<uint16_t>(uStep);
    _data->usTrialTodayTimes = Limit<uint16_t>(uTimes);
    AddDayMissionTimes(eMTTrailBoss, 1);
}

void Account::MaterialCopymapChallenge(uint uType, bool isSweep) {
    Raise(_data->arrMaterialCopymapTodayTimes[uType], 1);
    Raise(_data->arrMaterialCopymapChallengeTimes[uType], 1);
    if (!isSweep) _data->uMaterialCurrentPassFlag |= Bit(uType);
    AddDayMissionTimes(eMTMaterialCopymap, 1);
    RaiseAchievement(eATMaterialCopymapTimes);
}

void Account::MaterialUpgradeStar(uint uType, uint uStar) {
    _data->arrMaterialCopymapStars[uType] = Limit<uint8_t>(uStar);
    _data->arrMaterialCopymapChallengeTimes[uType] = 0;
    _data->uMaterialCurrentPassFlag &= ~Bit(uType);
}

// Answers

using D = _stPlayerData;
using M = MSG_INFO_ACTION;

static uint LevelOf(uint idBoss) {  // of a boss's monster; 0: there is none
    const auto boss = Tables().GetBossConfig().GetBossData(idBoss);
    const auto monster = boss ? Tables().GetMonsterData(boss->idMonsterData) : nullptr;
    return monster ? monster->uLevel : 0;
}

static void OnPersonalBoss(Account& a, M& m) {
    const auto boss = Tables().GetBossConfig().GetBossData(m.idRole);
    uint8_t& today = a.GetPlayerData()->arrBossPersonalTodayTime[boss->uPersonalBossIdx];
    today = uint8_t((today + 1) | (m.usAction == actionC2SBossPersonalVS ? 0x80 : 0));  // it is beaten, too
    if (const uint level = LevelOf(m.idRole)) a.SetAchievementData(eATPersonalBossMaxLevel, level);
}

static void OnSweep(Account& a, M& m) {
    a.SetLevel(m.idRole);
    a.AddExp(m.uData1);
    a.AddCoin(m.uData2);
    a.SetDiamond(m.uData3);
    Raise(a.GetPlayerData()->usTodaySweepTimes, 1);
    a.AddDayMissionTimes(eMTSweepFight, 1);
    a.RaiseAchievement(eATSweepFightingTimes);
}

static void OnExpedition(Account& a, M& m) {
    D& d = *a.GetPlayerData();
    d.ucExpeditionTodayStep = uint8_t(m.idRole);
    d.uExpeditionTodayScore = m.uData1;
    d.uExepditionMaxScore = std::max(d.uExepditionMaxScore, m.uData1);
    d.uExpeditionTodayHPLeave = m.uData2;
    a.AddDayMissionTimes(eMTExpedition, 1);
    a.RaiseAchievement(eATExpeditionTimes);
    a.RaiseStoryMission(eSMTypeExpeditionTimes);
}

static void OnWorldPvpEnd(Account& a, M& m) {
    D& d = *a.GetPlayerData();
    Raise(m.idRole ? d.usWPVPWin : d.usWPVPLost, 1);
    d.usWPVPWinContinue = m.idRole ? Limit<uint16_t>(d.usWPVPWinContinue + 1u) : 0;
    d.uWPVPScore = m.uData2;
    a.AddSpecialActivity(eSUATWPVPTimes, 1);
    a.RaiseStoryMission(eSMTypeWPvpTimes);
    if (const auto league = Tables().GetWPvpConfig().GetWPVPLevelData(m.uData2)) a.SetAchievementData(eATWPvpStep, league->id);
}

static void OnArenaEnd(Account& a, M& m) {
    D& d = *a.GetPlayerData();
    Raise(m.idRole ? d.uPVPWin : d.uPVPLost, 1);
    if (m.idRole && (!d.usPVPRankMax || m.uData2 < d.usPVPRankMax)) d.usPVPRankMax = Limit<uint16_t>(m.uData2);
    d.uPVPRank = m.uData2;
    a.AddSpecialActivity(eSUATPVPTimes, 1);
    a.RaiseStoryMission(eSMTypePvpTimes);
    a.SetAchievementData(eATPVPRankBest, m.uData2);
    a.AddDayMissionTimes(eMTPvp, 1);
}

static void OnFieldBossEnd(Account& a, M& m) {
    const uint level = m.uData2 ? LevelOf(m.idRole) : 0;
    if (!level) return;
    a.SetAchievementData(eATMoorBossMaxLevel, level);
    a.StoryMissionChangeData(eSMTypeMoorBoss, level);
}

static void OnFieldBossTicket(Account& a, M& m) {
    a.GetPlayerData()->uMoorBossChallengeTickets = m.uData1;
    a.GetPlayerData()->uMoorBossLastTicketAddTime = m.uData2;
    if (m.uData3) return;  // it came back by itself
    a.TakeItem(Tables().GetBossConfig().idTimeTicketItem, 1);
    Raise(a.GetPlayerData()->uMoorBossTicketsTodayBuyTimes, 1);
}

static void OnUnderworldType(Account& a, M& m) {
    for (uint i = 0; i < a.GetPlayerData()->arrUnderWorldTodayTarget.size() && i < m.listUInt.size(); ++i) a.GetPlayerData()->arrUnderWorldTodayTarget[i] = m.listUInt[i];
    a.GetPlayerData()->ucUnderWorldTodayType = uint8_t(m.uData2);
    a.SetDiamond(m.uData3);
}

static const Account::Rules missions{
    {actionC2SBossPersonalVS, OnPersonalBoss},
    {actionC2SBossPersonaSweep, OnPersonalBoss},
    {actionSweepFight, OnSweep},
    {actionTrialSweep, [](Account& a, M& m) { a.GetPlayerData()->usTrialTodayTimes = Limit<uint16_t>(m.uData3), a.AddDayMissionTimes(eMTTrailBoss, 1); }},
    {actionTrialChallengeFinish, [](Account& a, M& m) { a.TrialChallengeFinish(m.uData2, m.uData3); }},
    {actionDayMissionUpdate, [](Account& a, M& m) { a.AddDayMissionTimes(m.uData1, m.uData2); }},
    {actionAchievementUpdate, [](Account& a, M& m) { a.SetAchievementData(m.uData1, m.uData2); }},
    {actionIdleSNSFinish, [](Account& a, M& m) { a.AddCoin(m.uData1); }},
    {actionExpeditionChallengeFinish, OnExpedition},
    {actionWorldBossWantKill, [](Account& a, M& m) {
         a.GetPlayerData()->ucBossWorldTodayTime = uint8_t(m.uData2);
         if (m.uData1) a.AddDayMissionTimes(eMTWorldBoss, 1), a.RaiseStoryMission(eSMTypeWorldBoss);
     }},
    {actionWorldBossKill, [](Account& a, M& m) {
         if (m.idRole) return;  // for the last blow
         a.GetPlayerData()->uWorldBossMaxDamage = m.uData2;
         a.GetPlayerData()->usWorldBossAddPowerTimes = 0;
         a.SetAchievementData(eATWorldBossDamangeMax, m.uData2);
     }},
    {actionWorldBossAddPower, [](Account& a, M& m) { a.GetPlayerData()->usWorldBossAddPowerTimes = Limit<uint16_t>(m.uData1), a.SetDiamond(m.uData3); }},
    {actionMaterialCopymapChallenge, [](Account& a, M& m) { a.MaterialCopymapChallenge(m.uData2, false); }},
    {actionMaterialCopymapSweep, [](Account& a, M& m) { a.MaterialCopymapChallenge(m.uData2, true); }},
    {actionMaterialUpgradeStar, [](Account& a, M& m) { a.MaterialUpgradeStar(m.idRole, m.uData1); }},
    {actionWPVPBuyTicket, [](Account& a, M& m) {
         a.GetPlayerData()->uWPVPLastTicketAddTime = m.idRole;
         a.GetPlayerData()->usWPVPTickets = Limit<uint16_t>(m.uData2);
         if (!m.uData1) Raise(a.GetPlayerData()->usTodayWPVPBuyTimes, 1);
         a.SetDiamond(m.uData3);
     }},
    {actionWPVPChallengeReq, [](Account& a, M& m) {
         if (!m.uData2 || m.uData2 == NONE) return;  // nobody was found
         Raise(a.GetPlayerData()->usWPVPTickets, -1);
         a.AddDayMissionTimes(eMTWPvp, 1);
     }},
    {actionWPVPChallengeFinish, OnWorldPvpEnd},
    {actionPVPBuyTicket, [](Account& a, M& m) {
         a.GetPlayerData()->usPVPTickets = Limit<uint16_t>(m.uData1);
         a.SetDiamond(m.uData2);
         a.GetPlayerData()->usTodayPVPBuyTimes = Limit<uint16_t>(m.uData3);
     }},
    {actionPVPReflashReq, [](Account& a, M& m) {
         for (uint i = 0; i < m.arrPVPTarget.size(); ++i) a.GetPlayerData()->arrPVPTarget[i] = m.arrPVPTarget[i] ? m.arrPVPTarget[i]->idRole : 0;
         a.GetPlayerData()->uPVPReflashTargetLastTime = a.Now();
     }},
    {actionPVPChallengeFinish, OnArenaEnd},
    {actionMoorBossGetTicket, OnFieldBossTicket},
    {actionMoorBossWantKill, [](Account& a, M& m) {
         a.GetPlayerData()->uMoorBossChallengeTickets = m.uData1;
         if (m.idRole) a.AddSpecialActivity(eSUATMoorBossTime, 1), a.AddDayMissionTimes(eMTMoorBoss, 1);
     }},
    {actionMoorBossChallenge, [](Account& a, M& m) {
         if (!m.stRoleInfo || !m.stRoleInfo->idRole) return;  // he refused
         a.GetPlayerData()->uMoorBossChallengeTickets -= a.GetPlayerData()->uMoorBossChallengeTickets != 0;
         a.AddSpecialActivity(eSUATMoorBossTime, 1);
     }},
    {actionMoorBossKillFinish, OnFieldBossEnd},
    {actionMoorBossChallengeFinish, OnFieldBossEnd},
    {actionUnderworldSelectType, OnUnderworldType},
    {actionUnderworldGetReward, [](Account& a, M& m) {
         a.GetPlayerData()->ucUnderWorldTodayStep = uint8_t(m.uData2);
         a.GetPlayerData()->uUnderWorldTypeUnlock = m.uData3;
         a.StoryMissionChangeData(eSMTypeUnderWorldLevel, m.uData3 - (m.uData3 != 0));
     }},
};
static const Account::RecordRules records{
    {actionC2SBossMeetVS, [](D& d, const M& m) { d.idBossMeetBoss = m.idRole, d.uBossMeetPassTime = m.uData1; }},
    {actionS2CFinishMainLineMission, [](D& d, const M& m) { d.idMainLineMission = Limit<uint16_t>(m.uData2 + 1); }},
    {actionGetDayMissionReward, [](D& d, const M& m) { d.uDayMissionFlag = m.uData3; }},
    {actionGetDayMissionScoreRewardStep, [](D& d, const M& m) { d.ucDayMissionStep = uint8_t(m.uData2 + 1); }},
    {actionStoryMissionSelect, [](D& d, const M& m) { d.ucStoryMissionStep = uint8_t(m.idRole), d.ucStoryMisionLine = uint8_t(m.uData1), d.ucChapterStep = 0; }},
    {actionStoryMissionUpdate, [](D& d, const M& m) {
         for (uint type = 0; type < eSMTypeMax && type < m.listUInt.size(); ++type)
             if (type != eSMTypePower) d.arrChapterSubMissionData[type] = m.listUInt[type];  // which the client knows better
     }},
    {actionStoryMissionGetReward, [](D& d, const M& m) { d.ucChapterStep = uint8_t(m.uData2), d.uChapterSubMissionGetFlag = m.uData3; }},
    {actionGetAchievementReward, [](D& d, const M& m) { d.arrAchievementStep[m.uData2] = uint8_t(m.uData3 + 1); }},
    {actionExpeditionGetReward, [](D& d, const M& m) { d.ucExpeditionTodayStepRewardGet = uint8_t(m.idRole); }},
    {actionPVPChallenge, [](D& d, const M& m) { d.usPVPTickets = Limit<uint16_t>(m.uData1); }},
    {actionPVPGetStepReward, [](D& d, const M& m) { d.uPVPRewardMask = m.uData2; }},
    {actionGetTrialTowerReward, [](D& d, const M& m) {
         if (Has(d.arrTrialTowerTodayStep, m.idRole)) d.arrTrialTowerTodayStep[m.idRole] = uint8_t(m.uData2);
     }},
};

}
