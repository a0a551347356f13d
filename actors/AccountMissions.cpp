// Achievements, missions, and how far he has come in each challenge.
#include "AccountRules.h"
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

void Account::SetAchievementData(uint type, uint val) {
    uint& best = _data->arrAchievementData[type];
    const bool isRank = type == eATPVPRankBest;  // the first place is the best
    if (isRank ? val < best || !best : val > best) best = val;
}

static uint LevelOf(uint idBoss) {  // of a boss's monster; 0: there is none
    const auto boss = Tables().GetBossConfig().GetBossData(idBoss);
    const auto monster = boss ? Tables().GetMonsterData(boss->idMonsterData) : nullptr;
    return monster ? monster->uLevel : 0;
}

// Bosses

// idRole: the boss
static void OnPersonalBoss(Account& a, D& d, const M& m) {
    const auto boss = Tables().GetBossConfig().GetBossData(m.idRole);
    uint8_t& today = d.arrBossPersonalTodayTime[boss->uPersonalBossIdx];
    today = uint8_t((today + 1) | (m.usAction == actionC2SBossPersonalVS ? 0x80 : 0));  // it is beaten, too
    if (const uint level = LevelOf(m.idRole)) a.SetAchievementData(eATPersonalBossMaxLevel, level);
}

// idRole: his level; uData1, uData2: experience and coins more; uData3: his diamonds
static void OnSweep(Account& a, D& d, const M& m) {
    a.SetLevel(m.idRole);
    a.AddExp(m.uData1);
    a.AddCoin(m.uData2);
    a.SetDiamond(m.uData3);
    Raise(d.usTodaySweepTimes, 1);
    a.AddDayMissionTimes(eMTSweepFight, 1);
    a.RaiseAchievement(eATSweepFightingTimes);
}

// uData1: its life, 0: others were quicker; uData2: fights of today
static void OnWorldBoss(Account& a, D& d, const M& m) {
    d.ucBossWorldTodayTime = uint8_t(m.uData2);
    if (m.uData1) a.AddDayMissionTimes(eMTWorldBoss, 1), a.RaiseStoryMission(eSMTypeWorldBoss);
}
// idRole: 0, or for the last blow; uData2: his best damage of today
static void OnWorldBossEnd(Account& a, D& d, const M& m) {
    if (m.idRole) return;
    d.uWorldBossMaxDamage = m.uData2;
    d.usWorldBossAddPowerTimes = 0;
    a.SetAchievementData(eATWorldBossDamangeMax, m.uData2);
}

// uData1: his tickets; uData2: when one came back; uData3: 0: he took it out of his bag
static void OnFieldBossTicket(Account& a, D& d, const M& m) {
    d.uMoorBossChallengeTickets = m.uData1;
    d.uMoorBossLastTicketAddTime = m.uData2;
    if (m.uData3) return;
    a.TakeItem(Tables().GetBossConfig().idTimeTicketItem, 1);
    Raise(d.uMoorBossTicketsTodayBuyTimes, 1);
}
// idRole: the boss; uData1: his tickets
static void OnFieldBoss(Account& a, D& d, const M& m) {
    d.uMoorBossChallengeTickets = m.uData1;
    if (m.idRole) a.AddSpecialActivity(eSUATMoorBossTime, 1), a.AddDayMissionTimes(eMTMoorBoss, 1);
}
// stRoleInfo: whom he fights for it; none: he refused
static void OnFieldBossChallenge(Account& a, D& d, const M& m) {
    if (!m.stRoleInfo || !m.stRoleInfo->idRole) return;
    d.uMoorBossChallengeTickets -= d.uMoorBossChallengeTickets != 0;
    a.AddSpecialActivity(eSUATMoorBossTime, 1);
}
// idRole: the boss; uData2: whether he won
static void OnFieldBossEnd(Account& a, D&, const M& m) {
    const uint level = m.uData2 ? LevelOf(m.idRole) : 0;
    if (!level) return;
    a.SetAchievementData(eATMoorBossMaxLevel, level);
    a.StoryMissionChangeData(eSMTypeMoorBoss, a.GetAchievementData(eATMoorBossMaxLevel));  // an easier one takes nothing back
}

// Dungeons

// uData2: his step; uData3: fights of today
static void TrialChallengeFinish(Account& a, D& d, const M& m) {
    if (m.uData2 % 5 == 4) {  // the last of its level
        const auto& levels = Tables().GetAdventureConfig().vecTrialLevelLimitPlayerLevel;
        const uint level = Has(levels, m.uData2 / 5) ? levels[m.uData2 / 5] : 0;
        a.SetAchievementData(eATTrialHardMaxLevel, level);
        a.StoryMissionChangeData(eSMTypeTrailLevel, level);
    }
    d.usTrialStep = Limit<uint16_t>(m.uData2);
    d.usTrialTodayTimes = Limit<uint16_t>(m.uData3);
    a.AddDayMissionTimes(eMTTrailBoss, 1);
}

// uData2: which of them
static void MaterialCopymapChallenge(Account& a, D& d, const M& m) {
    Raise(d.arrMaterialCopymapTodayTimes[m.uData2], 1);
    Raise(d.arrMaterialCopymapChallengeTimes[m.uData2], 1);
    if (m.usAction == actionMaterialCopymapChallenge) d.uMaterialCurrentPassFlag |= Bit(m.uData2);
    a.AddDayMissionTimes(eMTMaterialCopymap, 1);
    a.RaiseAchievement(eATMaterialCopymapTimes);
}
// idRole: which of them; uData1: its stars
static void MaterialUpgradeStar(Account&, D& d, const M& m) {
    d.arrMaterialCopymapStars[m.idRole] = Limit<uint8_t>(m.uData1);
    d.arrMaterialCopymapChallengeTimes[m.idRole] = 0;
    d.uMaterialCurrentPassFlag &= ~Bit(m.idRole);
}

// idRole: his step of today; uData1: his score; uData2: the life that his squad has left
static void OnExpedition(Account& a, D& d, const M& m) {
    d.ucExpeditionTodayStep = uint8_t(m.idRole);
    d.uExpeditionTodayScore = m.uData1;
    d.uExepditionMaxScore = std::max(d.uExepditionMaxScore, m.uData1);
    d.uExpeditionTodayHPLeave = m.uData2;
    a.AddDayMissionTimes(eMTExpedition, 1);
    a.RaiseAchievement(eATExpeditionTimes);
    a.RaiseStoryMission(eSMTypeExpeditionTimes);
}

// uData2: the type; uData3: his diamonds; listUInt: the targets
static void OnUnderworldType(Account& a, D& d, const M& m) {
    for (uint i = 0; i < d.arrUnderWorldTodayTarget.size() && i < m.listUInt.size(); ++i) d.arrUnderWorldTodayTarget[i] = m.listUInt[i];
    d.ucUnderWorldTodayType = uint8_t(m.uData2);
    a.SetDiamond(m.uData3);
}
// uData2: his step of today; uData3: types that are open
static void OnUnderworldReward(Account& a, D& d, const M& m) {
    d.ucUnderWorldTodayStep = uint8_t(m.uData2);
    d.uUnderWorldTypeUnlock = m.uData3;
    a.StoryMissionChangeData(eSMTypeUnderWorldLevel, m.uData3 - (m.uData3 != 0));
}

// Duels

// idRole: when a ticket came back; uData1: 0: he bought it; uData2: his tickets; uData3: his diamonds
static void OnWorldPvpTicket(Account& a, D& d, const M& m) {
    d.uWPVPLastTicketAddTime = m.idRole;
    d.usWPVPTickets = Limit<uint16_t>(m.uData2);
    if (!m.uData1) Raise(d.usTodayWPVPBuyTimes, 1);
    a.SetDiamond(m.uData3);
}
// uData2: whom he fights; 0 or NONE: nobody was found
static void OnWorldPvp(Account& a, D& d, const M& m) {
    if (!m.uData2 || m.uData2 == NONE) return;
    Raise(d.usWPVPTickets, -1);
    a.AddDayMissionTimes(eMTWPvp, 1);
}
// idRole: whether he won; uData2: his score
static void OnWorldPvpEnd(Account& a, D& d, const M& m) {
    Raise(m.idRole ? d.usWPVPWin : d.usWPVPLost, 1);
    d.usWPVPWinContinue = m.idRole ? Limit<uint16_t>(d.usWPVPWinContinue + 1u) : 0;
    d.uWPVPScore = m.uData2;
    a.AddSpecialActivity(eSUATWPVPTimes, 1);
    a.RaiseStoryMission(eSMTypeWPvpTimes);
    if (const auto league = Tables().GetWPvpConfig().GetWPVPLevelData(m.uData2)) a.SetAchievementData(eATWPvpStep, league->id);
}

// uData1: his tickets; uData2: his diamonds; uData3: bought today
static void OnArenaTicket(Account& a, D& d, const M& m) {
    d.usPVPTickets = Limit<uint16_t>(m.uData1);
    a.SetDiamond(m.uData2);
    d.usTodayPVPBuyTimes = Limit<uint16_t>(m.uData3);
}
static void OnArenaTargets(Account& a, D& d, const M& m) {
    for (uint i = 0; i < m.arrPVPTarget.size(); ++i) d.arrPVPTarget[i] = m.arrPVPTarget[i] ? m.arrPVPTarget[i]->idRole : 0;
    d.uPVPReflashTargetLastTime = a.Now();
}
// idRole: whether he won; uData2: his rank
static void OnArenaEnd(Account& a, D& d, const M& m) {
    Raise(m.idRole ? d.uPVPWin : d.uPVPLost, 1);
    if (m.idRole && (!d.usPVPRankMax || m.uData2 < d.usPVPRankMax)) d.usPVPRankMax = Limit<uint16_t>(m.uData2);
    d.uPVPRank = m.uData2;
    a.AddSpecialActivity(eSUATPVPTimes, 1);
    a.RaiseStoryMission(eSMTypePvpTimes);
    a.SetAchievementData(eATPVPRankBest, m.uData2);
    a.AddDayMissionTimes(eMTPvp, 1);
}

// The story

// listUInt: how far he is in each of its kinds
static void OnStoryUpdate(Account&, D& d, const M& m) {
    for (uint type = 0; type < eSMTypeMax && type < m.listUInt.size(); ++type)
        if (type != eSMTypePower) d.arrChapterSubMissionData[type] = m.listUInt[type];  // which the client knows better
}

static const Rules missions{
    {actionC2SBossMeetVS, [](Account&, D& d, const M& m) { d.idBossMeetBoss = m.idRole, d.uBossMeetPassTime = m.uData1; }},
    {actionC2SBossPersonalVS, OnPersonalBoss},
    {actionC2SBossPersonaSweep, OnPersonalBoss},
    {actionSweepFight, OnSweep},
    {actionIdleSNSFinish, [](Account& a, D&, const M& m) { a.AddCoin(m.uData1); }},
    {actionWorldBossWantKill, OnWorldBoss},
    {actionWorldBossKill, OnWorldBossEnd},
    {actionWorldBossAddPower,
        [](Account& a, D& d, const M& m) { d.usWorldBossAddPowerTimes = Limit<uint16_t>(m.uData1), a.SetDiamond(m.uData3); }},
    {actionMoorBossGetTicket, OnFieldBossTicket},
    {actionMoorBossWantKill, OnFieldBoss},
    {actionMoorBossChallenge, OnFieldBossChallenge},
    {actionMoorBossKillFinish, OnFieldBossEnd},
    {actionMoorBossChallengeFinish, OnFieldBossEnd},
    {actionTrialSweep,
        [](Account& a, D& d, const M& m) { d.usTrialTodayTimes = Limit<uint16_t>(m.uData3), a.AddDayMissionTimes(eMTTrailBoss, 1); }},
    {actionTrialChallengeFinish, TrialChallengeFinish},
    {actionGetTrialTowerReward,
        [](Account&, D& d, const M& m) {
            if (Has(d.arrTrialTowerTodayStep, m.idRole)) d.arrTrialTowerTodayStep[m.idRole] = uint8_t(m.uData2);
        }},
    {actionMaterialCopymapChallenge, MaterialCopymapChallenge},
    {actionMaterialCopymapSweep, MaterialCopymapChallenge},
    {actionMaterialUpgradeStar, MaterialUpgradeStar},
    {actionExpeditionChallengeFinish, OnExpedition},
    {actionExpeditionGetReward, [](Account&, D& d, const M& m) { d.ucExpeditionTodayStepRewardGet = uint8_t(m.idRole); }},
    {actionUnderworldSelectType, OnUnderworldType},
    {actionUnderworldGetReward, OnUnderworldReward},
    {actionWPVPBuyTicket, OnWorldPvpTicket},
    {actionWPVPChallengeReq, OnWorldPvp},
    {actionWPVPChallengeFinish, OnWorldPvpEnd},
    {actionPVPBuyTicket, OnArenaTicket},
    {actionPVPReflashReq, OnArenaTargets},
    {actionPVPChallenge, [](Account&, D& d, const M& m) { d.usPVPTickets = Limit<uint16_t>(m.uData1); }},
    {actionPVPChallengeFinish, OnArenaEnd},
    {actionPVPGetStepReward, [](Account&, D& d, const M& m) { d.uPVPRewardMask = m.uData2; }},
    {actionS2CFinishMainLineMission, [](Account&, D& d, const M& m) { d.idMainLineMission = Limit<uint16_t>(m.uData2 + 1); }},
    {actionDayMissionUpdate, [](Account& a, D&, const M& m) { a.AddDayMissionTimes(m.uData1, m.uData2); }},
    {actionGetDayMissionReward, [](Account&, D& d, const M& m) { d.uDayMissionFlag = m.uData3; }},
    {actionGetDayMissionScoreRewardStep, [](Account&, D& d, const M& m) { d.ucDayMissionStep = uint8_t(m.uData2 + 1); }},
    {actionStoryMissionSelect,
        [](Account&, D& d, const M& m) {
            d.ucStoryMissionStep = uint8_t(m.idRole), d.ucStoryMisionLine = uint8_t(m.uData1), d.ucChapterStep = 0;
        }},
    {actionStoryMissionUpdate, OnStoryUpdate},
    {actionStoryMissionGetReward,
        [](Account&, D& d, const M& m) { d.ucChapterStep = uint8_t(m.uData2), d.uChapterSubMissionGetFlag = m.uData3; }},
    {actionAchievementUpdate, [](Account& a, D&, const M& m) { a.SetAchievementData(m.uData1, m.uData2); }},
    {actionGetAchievementReward, [](Account&, D& d, const M& m) { d.arrAchievementStep[m.uData2] = uint8_t(m.uData3 + 1); }},
};

}
