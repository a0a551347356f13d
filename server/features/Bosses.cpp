// Bosses who are fought on the road: met ones, who wait for some minutes, and personal ones; the way back to easier levels.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"
#include "data/MonsterData.h"
#include "data/StoryMissionConfig.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "net/actions/Missions.h"
#include "net/actions/Road.h"
#include "server/Feature.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"
#include "server/Rounds.h"

namespace game {

// Counted from the meeting, or from the start of the round when his link was lost.
constexpr uint WAITS = 600;     // who met him

static const BossConfig& Bosses() { return Tables().GetBossConfig(); }

// A round names only the monster, so its boss is searched by that. Any type other than eRTBossMeet
// is looked for among the personal ones; nullptr if none has this monster.
static Row<const BossData> BossOf(uint type, uint idMonster) {  // of a round
    const Table<BossData>& bosses = Bosses().arrBossData[type == eRTBossMeet ? eBTBossMeet : eBTBossPersonal];
    const auto boss = std::ranges::find(bosses, idMonster, &BossData::idMonsterData);
    return boss == bosses.end() ? nullptr : Bosses().GetBossData(boss->id);
}

// Refused: his client waits for a boss, so it needs monsters again.
static void Refuse(Session& session) {
    session.SendTip("对方已经离开");
    SendRound(session, eRTNormal);
}

static void OnMetBoss(Session& session, const MSG_INFO_ACTION& request) {
    SettleNamed(session, request);
    _stPlayerData& player = session.Player();
    // The boss is cleared as it is read, so a meeting allows one try, even if that comes too late.
    const Row<const BossData> boss = Bosses().GetBossData(std::exchange(player.idBossMeetBoss, 0));
    if (!boss || session.server.Now() > std::exchange(player.uBossMeetPassTime, 0)) return Refuse(session);
    SendRound(session, eRTBossMeet, boss);
}

static bool MayFight(Session& session, Row<const BossData> boss) {
    // The lookup by id finds met bosses too, so the type has to be checked, or one of them could
    // be fought as a personal one.
    return boss && boss->uType == eBTBossPersonal && session.Hero().IsOpen(eLTPersonBoss) && IsPersonalBossDue(session.Hero(), *boss);
}

static void OnPersonalBoss(Session& session, const MSG_INFO_ACTION& request) {
    SettleNamed(session, request);
    // The boss's id comes in idRole here, but in uData1 for a sweep.
    const Row<const BossData> boss = Bosses().GetBossData(request.idRole);
    if (!MayFight(session, boss)) return Refuse(session);
    SendRound(session, eRTBossPersonal, boss);
}

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    const Row<const BossData> boss = Bosses().GetBossData(request.uData1);
    // Ends without a word, where OnPersonalBoss refuses with a new round: a sweep has no fight
    // that could be waiting.
    if (!MayFight(session, boss) || LookAtPersonal(session.Hero(), *boss) != PersonalBoss::Sweep) return;
    const uint idDropTable = Tables().GetMonsterData(boss->idMonsterData)->idDropTable;
    // The loot comes straight from the monster's own table, with no round played.
    session.SendReward(actionC2SBossPersonaSweep, Draw(session.Player(), idDropTable), 0, {.idRole = boss->id});
    session.Answer({actionDayMissionUpdate, 0, eMTPersonalBoss, 1});
}

void OnBossDead(Session& session, eRoundType type, uint idMonster) {
    const auto boss = BossOf(type, idMonster);
    if (!boss) return;
    const uint level = Tables().GetMonsterData(idMonster)->uLevel;
    // A met boss counts only for the achievement; missions and story goals are for personal ones.
    if (type == eRTBossMeet) return session.Answer({actionAchievementUpdate, 0, eATMeetBossMaxLevel, level});
    session.Answer({actionC2SBossPersonalVS, boss->id});
    session.Answer({actionDayMissionUpdate, 0, eMTPersonalBoss, 1});
    // Has to come before the goals are copied below, or the message would carry the old ones.
    session.Hero().StoryMissionChangeData(eSMTypePersonalBoss, session.Hero().GetAchievementData(eATPersonalBossMaxLevel));
    MSG_INFO_ACTION goals;
    goals.usAction = actionStoryMissionUpdate;
    // The whole list goes out, with its length in uData1, not just the goal that changed.
    goals.listUInt.assign(session.Player().arrChapterSubMissionData.begin(), session.Player().arrChapterSubMissionData.end());
    goals.uData1 = uint(goals.listUInt.size());
    session.Answer(std::move(goals));
}

// Once, who stands ten levels or more beyond his power is paid for going back.
static void OnGoBack(Session& session, const MSG_INFO_ACTION&) {
    _stPlayerData& player = session.Player();
    // Reckoned before the level changes, as both the reward and the target depend on where he
    // stands now.
    const GoBack back = GetGoBack(player.uMapLevel, player.uPower);
    if (!IsGoBackOffered(player, back)) return;
    const uint gain = GetGoBackReward(back.levels);
    session.Answer({actionGotoLevelForReward, 0, gain, Limit<uint>(uint64_t(player.uDiamonds) + gain)});
    session.Hero().EnterMapLevel(back.target);
    // Kills counted on the old level don't count on the new one. The round is sent last, once
    // level and count are set.
    player.uCMLKillMonster = 0;
    SendRound(session, eRTNormal);
}

static void Tick(Session& session) {  // somebody comes his way every half hour to hour
    _stPlayerData& player = session.Player();
    const uint now = session.server.Now();
    const bool isDue = now >= player.uBossMeetNextTime && player.ucBossMeetTodayTimes < Bosses().uBossMeetPerdayLimitTimes;
    const Table<BossData>& bosses = Bosses().arrBossData[eBTBossMeet];
    // The size is tested here because the choice below takes one from it, which would wrap round
    // on an empty table.
    if (!isDue || !bosses.size() || !session.role->account->IsOpen(eLTMeetBoss)) return;
    // The next time is set on each due tick. A time of 0 means that none was ever set, so a new
    // hero only starts the clock and meets nobody yet.
    const bool isFirst = !std::exchange(player.uBossMeetNextTime, now + Between(Calendar::Hour / 2, Calendar::Hour));
    if (isFirst) return;
    // Counts meetings, not fights: a boss he lets pass uses up one of the day's as well.
    player.ucBossMeetTodayTimes++;
    session.Answer({actionC2SBossMeetVS, bosses.ByIndex(Between(0, uint(bosses.size()) - 1))->id, now + WAITS});
}

static void OnArrive(Session& session) {  // whom he had met when his link was lost waits for him once more
    const auto& round = session.role->round;
    // Only a fight in which nothing has been killed is offered again; the first monster of the
    // first area is the boss.
    if (!round || round->uType != eRTBossMeet || round->listAreaInfo[0]->uKillIDXMask) return;
    const auto boss = BossOf(eRTBossMeet, round->listAreaInfo[0]->listSpawnInfo[0]->idMonster);
    // The wait runs from when the round began, so coming back again and again doesn't make it
    // longer. OnMetBoss then reads both values as after a usual meeting.
    if (boss) session.Player().idBossMeetBoss = boss->id, session.Player().uBossMeetPassTime = round->uSpawnTime + WAITS;
}

static const Feature bosses{{
    .actions = {{actionC2SBossMeetVS, OnMetBoss}, {actionC2SBossPersonalVS, OnPersonalBoss}, {actionC2SBossPersonaSweep, OnSweep},
        {actionGotoLevelForReward, OnGoBack}},
    .arrive = OnArrive,
    .tick = Tick,
}};

}
