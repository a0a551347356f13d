// Field bosses: one for all. Who strikes first owns him for a while; others fight the owner for him.
#include "actors/Monster.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/MonsterData.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/actions/Challenges.h"
#include "server/Loot.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// Keeps one shared record for each field boss and tells everybody when it changes. A fight goes
// through BossFor and Strike and ends in EndStrike; a duel for ownership sets uChallengeTime and
// may end in TakeOver. That time is also the mark of the fight: it is granted to the hero, and his
// report counts for the boss only while both still agree. OnBeat brings bosses back and sends
// rivals to lonely ones. A uRewardTime other than zero means that the boss has fallen.
constexpr Refusal BUSY{"那里正在战斗中"};
constexpr uint LONELY = 600;  // so long without a fight, and a rival comes
constexpr uint LONGEST = 3 * Calendar::Day;  // that a hero may take to fell him

static const BossConfig& Config() { return Tables().GetBossConfig(); }

// The records are made on first use, one for each row of the table, and stay in the world's state
// from then on. All other methods reach them through here, so none has to care whether they exist
// yet.
static Records<_stMoorBoss>& Bosses(PracticeServer& server) {
    Records<_stMoorBoss>& bosses = server.ChangeWorld().fieldBosses;
    if (bosses.empty())
        for (const BossData& row : Config().arrBossData[eBTBossMoor]) {
            const auto boss = bosses.emplace_back(std::make_shared<_stMoorBoss>());
            boss->idBossMoor = row.id;
            boss->uSpawnTime = server.Now();
            boss->uHp = NONE;  // all of it
        }
    return bosses;
}

// uHp holds NONE until the first strike, so read the life through here wherever a boss may still
// be untouched.
static uint LifeOf(const _stMoorBoss& boss) {
    return boss.uHp == NONE ? Monster::LifeOf(Config().GetBossData(boss.idBossMoor)->idMonsterData) : boss.uHp;
}

// A fight whose end is never reported blocks the boss only for the time limit and 30 seconds more.
// After that somebody else may begin, which replaces uChallengeTime and makes the older fight
// void.
static bool IsFought(const PracticeServer& server, const _stMoorBoss& boss) {
    return boss.uChallengeTime && server.Now() < boss.uChallengeTime + Config().uBossMoorChallengeLimitSecond + 30;
}

// The common gate of OnFight and OnDuel, which add their own rules about the owner. It changes
// nothing about the hero: a ticket is required here but not taken.
static _stMoorBoss& BossFor(Session& session, uint idBoss) {  // whom this hero may fight
    const auto boss = ByField(Bosses(session.server), &_stMoorBoss::idBossMoor, idBoss);
    const auto row = Config().GetBossData(idBoss);
    session.RequireOpen(eLTMoorBoss);
    Require(boss && row && !boss->uRewardTime, {"首领已经倒下"});
    Require(session.Player().uLevel >= row->uOpenLimitLevelOrMapLevel, NO_LEVEL);
    Require(session.Player().uMoorBossChallengeTickets, NO_TIMES);
    Require(!IsFought(session.server, *boss), BUSY);
    return *boss;
}

// Without a given who, an empty record goes along, so stRoleCommon is not null.
static void Tell(PracticeServer& server, const ActionHeader& words, Shared<_stRankPlayerBase> who = std::make_shared<_stRankPlayerBase>()) {
    MSG_INFO_WACTION message = words;
    message.stRoleCommon = std::move(who);
    TellAll(server, message);
}

static void TakeOver(PracticeServer& server, _stMoorBoss& boss, const Shared<_stRankPlayerBase>& who) {
    // An owner who strikes again keeps his first time. Otherwise each fight would renew his right
    // to wait out challengers and put off the end of his three days.
    if (boss.idOwner != who->idRole) boss.uOwnerTime = server.Now();
    boss.idOwner = who->idRole;
    boss.szName = who->szName;
}

// Begins a fight: ownership passes with the first blow, not with the kill. The life is stored as a
// plain number, so from here on uHp is no longer NONE.
static void Strike(PracticeServer& server, _stMoorBoss& boss, const Shared<_stRankPlayerBase>& who, uint life) {
    TakeOver(server, boss, who);
    boss.uChallengeTime = server.Now();
    boss.uHp = life;
    Tell(server, {actionWMoorBossOwnerBC, who->idRole, 0, boss.idBossMoor, life}, who);
}

// Ends a fight with the life that is left. Zero marks the boss as fallen and starts the wait for
// his return; the owner stays in the record.
static void EndStrike(PracticeServer& server, _stMoorBoss& boss, const Shared<_stRankPlayerBase>& who, uint life) {
    boss.uChallengeTime = 0;
    boss.uHp = life;
    Tell(server, {actionWMoorBossOwnerConfirm, 0, 0, boss.idBossMoor, life}, who);
    if (life) return;
    boss.uRewardTime = server.Now();
    // The 1 tells of a death; Appear sends the same action without it when a boss is back.
    Tell(server, {actionWMoorBossReviveBC, 0, boss.idBossMoor, 1});
}

// Who tells of its end too late finds the boss fallen, or somebody else there.
static bool IsStillHis(const _stMoorBoss& boss, const ActionHeader& fight) { return boss.uChallengeTime == fight.uData1; }

static void OnList(Session& session, const MSG_INFO_WACTION&) {
    MSG_INFO_WACTION message;
    message.listData = Bosses(session.server);
    static_cast<ActionHeader&>(message) = {actionWCMoorBossInfo, 0, uint(Bosses(session.server).size())};
    session.Send(MSG_WACTION, message);
}

static void OnTicket(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const uint tickets = player.uMoorBossChallengeTickets, last = player.uMoorBossLastTicketAddTime;
    if (request.uData1) {  // all that have come back by themselves
        const uint most = Config().uBossMoorPerdayLimitTimes, period = Config().uBossMoorRecoveryOneNeedSecond, now = session.server.Now();
        // Both checks guard the division: a period of zero would divide by zero, and a last time
        // ahead of now would wrap round.
        const uint back = period && now > last ? (now - last) / period : 0;
        Require(back && tickets < most);
        // The clock moves on by whole periods, so the rest still counts. With a period of 3600 and
        // 9000 seconds gone, 2 tickets come back, last moves by 7200 and 1800 seconds remain.
        return session.Answer({actionMoorBossGetTicket, 0, std::min(tickets + back, most), last + back * period, 1});
    }
    const auto vip = Tables().GetVipData(player.ucVipLevel);
    Require(vip && player.uMoorBossTicketsTodayBuyTimes < vip->uMoorBossBuyLimit, NO_TIMES);
    session.RequireItems(Config().idTimeTicketItem, 1);
    // A bought ticket leaves the clock of the others as it was.
    session.Answer({actionMoorBossGetTicket, 0, tickets + 1, last});
}

static void OnTicketUsed(Session& session) {  // the first one that lacks comes back from now on
    const uint tickets = session.Player().uMoorBossChallengeTickets;
    // Must run after the answer that spends the ticket. With a limit of 5, going from 5 to 4
    // starts the clock; going from 4 to 3 does not, as it is running already.
    if (tickets + 1 == Config().uBossMoorPerdayLimitTimes) session.Answer({actionMoorBossGetTicket, 0, tickets, session.server.Now(), 1});
}

static void OnFight(Session& session, const MSG_INFO_ACTION& request) {
    _stMoorBoss& boss = BossFor(session, request.uData1);
    Require(!boss.idOwner || boss.idOwner == session.Player().idRole, {"首领已有归属"});
    Strike(session.server, boss, CardOf(session.Player()), LifeOf(boss));
    // The grant carries the boss and the start of the fight, which IsStillHis compares later. It
    // must follow Strike, which sets that time.
    session.role->fights.Grant({actionMoorBossWantKill, boss.idBossMoor, boss.uChallengeTime});
    session.Answer({actionMoorBossWantKill, boss.idBossMoor, session.Player().uMoorBossChallengeTickets - 1});
    OnTicketUsed(session);
}

static void OnFightEnd(Session& session, const MSG_INFO_ACTION& request) {
    const ActionHeader fight = session.role->fights.Take(session, actionMoorBossWantKill);
    const auto boss = ByField(Bosses(session.server), &_stMoorBoss::idBossMoor, fight.idRole);
    const auto row = Config().GetBossData(fight.idRole);
    // If another fight has replaced his, the boss is left alone and he gets the reward for
    // joining, even if he reports a win.
    const bool isHis = IsStillHis(*boss, fight), isWon = isHis && request.uData2;
    // Unless he won, the life stays between 1 and what it was before, so a report can neither heal
    // the boss nor fell him by accident.
    if (isHis) EndStrike(session.server, *boss, CardOf(session.Player()), isWon ? 0 : std::clamp(request.uData3, 1u, boss->uHp));
    session.SendReward(actionMoorBossKillFinish,
        Draw(session.Player(), isWon ? row->idRewardForOwnerForMoorBoss : row->idRewardForJoinForMoorBoss), 0,
        {.idRole = row->id, .uData2 = isWon});
}

static void OnDuel(Session& session, const MSG_INFO_ACTION& request) {
    _stMoorBoss& boss = BossFor(session, request.uData1);
    Require(boss.idOwner && boss.idOwner != session.Player().idRole);
    // A new owner is left in peace for some time, counted from when he took over and not from his
    // last fight.
    Require(session.server.Now() >= boss.uOwnerTime + Config().uBossMoorOwnerWaitingSecond, {"归属者仍有优先权"});
    MSG_INFO_ACTION answer;
    answer.stRoleInfo = GetRecord(session.server, boss.idOwner);
    Require(bool(answer.stRoleInfo));
    static_cast<ActionHeader&>(answer) = {actionMoorBossChallenge, 0, 0, boss.idBossMoor, session.server.Now()};
    // Set only after the last Require, so a refused duel does not keep the boss busy. The owner
    // and the life of the boss stay as they are until the end.
    boss.uChallengeTime = session.server.Now();
    session.role->fights.Grant({actionMoorBossChallenge, boss.idBossMoor, boss.uChallengeTime});
    session.Answer(std::move(answer));
    OnTicketUsed(session);
}

static void OnDuelEnd(Session& session, const MSG_INFO_ACTION& request) {
    const ActionHeader fight = session.role->fights.Take(session, actionMoorBossChallenge);
    const auto boss = ByField(Bosses(session.server), &_stMoorBoss::idBossMoor, fight.idRole);
    if (IsStillHis(*boss, fight)) {
        const bool isWon = request.uData3;
        const auto who = CardOf(session.Player());
        boss->uChallengeTime = 0;
        // Only a win changes the owner; a defeat just frees the boss for the next fight.
        if (isWon) TakeOver(session.server, *boss, who);
        Tell(session.server, {actionWMoorBossChallengeBC, 0, 0, boss->idBossMoor, isWon}, who);
    }
    session.SendReward(actionMoorBossChallengeFinish,
        Draw(session.Player(), Config().GetBossData(fight.idRole)->idRewardForJoinForMoorBoss), 0, {.idRole = fight.idRole});
}

static void OnArrive(Session& session) {  // his link was lost in the middle of one
    // A fight cut off this way ends with the life the boss had when it began, and he stays alive.
    const ActionHeader& fight = session.role->fights.GetLast();
    const auto boss = ByField(Bosses(session.server), &_stMoorBoss::idBossMoor, fight.idRole);
    // The action is checked too, because the last grant may be of another sort, whose idRole and
    // uData1 do not mean a boss and a time.
    const bool isOnField = fight.usAction == actionMoorBossWantKill || fight.usAction == actionMoorBossChallenge;
    if (boss && isOnField && IsStillHis(*boss, fight)) EndStrike(session.server, *boss, CardOf(session.Player()), boss->uHp);
}

static void Appear(PracticeServer& server, _stMoorBoss& boss) {
    const uint id = boss.idBossMoor;
    // The whole record is reset in place and only its number is kept. As uChallengeTime becomes
    // zero, a fight still under way no longer counts.
    boss = {};
    boss.idBossMoor = id;
    boss.uSpawnTime = server.Now();
    boss.uHp = NONE;
    Tell(server, {actionWMoorBossReviveBC, 0, id});
}

static void OnLeave(PracticeServer& server, const StoredRole& gone) {
    for (const auto& boss : Bosses(server))
        if (boss->idOwner == gone.data->idRole) {
            // A fallen boss loses only his owner, so his return is not hastened. One who still
            // lives starts anew.
            if (boss->uRewardTime) boss->idOwner = 0;
            else Appear(server, *boss);
        }
}

// Some time after his death, or when nobody has come for long.
static bool IsNextDue(PracticeServer& server, const _stMoorBoss& boss, const BossData& row) {
    if (boss.uRewardTime) return server.Now() >= boss.uRewardTime + row.uReflashTimeSecond;
    // Numbers up to FIRST_RIVAL belong to heroes, those above it to rivals, who have no entry
    // among the roles to look for.
    const bool isHeros = boss.idOwner && boss.idOwner <= FIRST_RIVAL;
    if (isHeros && !server.Roles().Find(boss.idOwner)) return true;  // his record was damaged
    const uint since = std::max(boss.uSpawnTime, boss.uOwnerTime);  // who kept him for ever would grow too strong for all who come
    // A hero may hold him for three days; a rival, or nobody at all, for the time in the row. A
    // fight under way puts this off.
    return !IsFought(server, boss) && server.Now() >= since + (isHeros ? LONGEST : row.uLiveTimeSecond);
}

static bool IsFree(const Shared<_stMoorBoss>& boss) { return !boss->idOwner && !boss->uRewardTime; }

static void SendRival(PracticeServer& server, _stMoorBoss& boss, const BossData& row) {  // a little weaker than he
    const auto monster = Tables().GetMonsterData(row.idMonsterData);
    // A monster worth 1000 calls the rival nearest to 900.
    const auto rival = GetRivalCard(NearestRival(monster ? monster->uFightValue * 9 / 10 : 0));
    const uint life = LifeOf(boss);
    Strike(server, boss, rival, life);
    // The rival strikes and stops in the same moment, and a quarter of the life is gone: 1000
    // becomes 750. The rest is never zero while there was life, so he becomes the owner without a
    // kill.
    EndStrike(server, boss, rival, life - life / 4);
}

static void OnBeat(PracticeServer& server) {
    Records<_stMoorBoss>& bosses = Bosses(server);
    // Two or more must be free, so that one is left when a rival takes another. Appear can only
    // add to the free ones, so the count from before the loop still serves inside it.
    const bool isOneLeft = std::ranges::count_if(bosses, IsFree) > 1;  // one always stays free
    for (const auto& boss : bosses) {
        const auto row = Config().GetBossData(boss->idBossMoor);
        if (!row) continue;
        const bool isLonely = IsFree(boss) && !IsFought(server, *boss) && server.Now() >= boss->uSpawnTime + LONELY;
        // Return comes before rivals. Sending one ends the loop, so at most one goes out on each
        // beat and the bosses further on wait for the next.
        if (IsNextDue(server, *boss, *row)) Appear(server, *boss);
        else if (isLonely && isOneLeft) return SendRival(server, *boss, *row);
    }
}

static const Feature fieldBosses{{
    .actions = {{actionMoorBossGetTicket, OnTicket}, {actionMoorBossWantKill, OnFight}, {actionMoorBossKillFinish, OnFightEnd},
        {actionMoorBossChallenge, OnDuel}, {actionMoorBossChallengeFinish, OnDuelEnd}},
    .worldActions = {{actionWCMoorBossInfo, OnList}},
    .arrive = OnArrive,
    .leave = OnLeave,
    .beat = OnBeat,
}};

}
