// Duels with players of all servers: stars lead from league to league until the week ends.
#include "actors/Challenges.h"
#include "actors/Duels.h"
#include "data/DataManager.h"
#include "data/PvpConfig.h"
#include "data/eLockType.h"
#include "net/actions/Duels.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// A duel costs a ticket, and tickets are bought or come back with time. A search draws a rival
// near the player's place and grants the duel; the report of its end takes that grant, moves him
// between the rows of the league table and sends reward and news. A score holds both a row and
// points within it, and most steps here turn one into the other. When the week changes, the ranks
// are saved and paid by mail before scores begin anew.
static const WPvpConfig& Config() { return Tables().GetWPvpConfig(); }

static size_t RowOf(uint uWPVPScore) {  // without a score he stands on the first one
    const auto row = Config().GetWPVPLevelData(uWPVPScore);
    // The row found lies within vecPVPLevel itself, so the distance between the pointers is its
    // index.
    return row ? size_t(row.Get() - Config().vecPVPLevel.data()) : 0;
}

static void OnTicket(Session& session, const MSG_INFO_ACTION&) {
    const _stPlayerData& player = session.Player();
    const DuelTicket ticket = GetDuelTicket(player, true);
    session.RequireOpen(eLTWPVP);
    Require(ticket.bought < ticket.most, NO_TIMES);
    session.RequireDiamonds(ticket.price);
    // The time of the last ticket goes back unchanged, so buying one doesn't delay the next that
    // comes for free.
    session.Answer({actionWPVPBuyTicket, player.uWPVPLastTicketAddTime, 0, player.usWPVPTickets + 1u, player.uDiamonds - ticket.price});
}

static void OnSearch(Session& session, const MSG_INFO_ACTION&) {
    const _stPlayerData& player = session.Player();
    session.RequireOpen(eLTWPVP);
    Require(player.usWPVPTickets, NO_TIMES);
    MSG_INFO_ACTION answer;
    answer.stRoleInfo = std::make_shared<_stRoleInfo>();
    answer.stRoleInfo->MakeRecords();
    const bool isOpen = WorldPvpWeek(session.server.Now(), Config()).isOpen;
    // Outside the open days the answer holds NONE and an empty role. No duel is granted then, so
    // OnEnd has nothing to take.
    static_cast<ActionHeader&>(answer) = {actionWPVPChallengeReq, 0, 0, isOpen ? 1 : NONE};
    if (isOpen) {
        const uint place = RivalInDuels(player.uPower, RowOf(player.uWPVPScore));
        // The rival comes from ten places around his own, cut at both ends: place 4 draws from 1
        // to 14, place 50 from 40 to 60.
        const uint drawn = Between(place > 10 ? place - 10 : 1, std::min(place + 10, RIVALS)),
                   fights = player.usWPVPWin + player.usWPVPLost;
        // Each fifth duel is against a robot: after 4, 9 or 14 finished ones the remainder is 4.
        answer.stRoleInfo = fights % 5 == 4 ? GetRobot(drawn) : GetRival(drawn);
        session.role->fights.Grant({actionWPVPChallengeReq, answer.stRoleInfo->idRole, session.server.Now()});
    }
    // This is noted before the answer goes out, and used after it.
    const bool wasFull = player.usWPVPTickets == Config().uPerdayFreeTickets;
    session.Answer(std::move(answer));
    // From now on one comes back.
    if (isOpen && wasFull) session.Answer({actionWPVPBuyTicket, session.server.Now(), 1, player.usWPVPTickets, player.uDiamonds});
}

static void Tell(Session& session, uint action, uint uData2, uint score) {
    MSG_INFO_WACTION news = ActionHeader{uint16_t(action), session.Player().idRole, 0, uData2, score};
    news.stRoleCommon = CardOf(session.Player(), score);
    TellAll(session.server, news);
}

// Whoever isn't in the ranks gets the place behind the last one: 51 in a list of 50.
static uint PlaceInWeek(Session& session) {
    const auto ranks = GetRanks(session.server, eRTWPVPRank);
    return uint(std::ranges::find_if(ranks, [&](const auto& one) { return one->idRole == session.Player().idRole; }) - ranks.begin()) + 1;
}

// A defeat costs one row, but only where the row says so, and never below the first. A victory
// gives one row, or two where streaks double and at least two wins in a row stand behind him: from
// row 7 to 9. The last row is the upper end.
static size_t RowAfter(const _stPlayerData& player, size_t row, bool isWon) {
    const auto& rows = Config().vecPVPLevel;
    if (!isWon) return row && rows[row].bLoseDecStars ? row - 1 : row;
    const bool isStreak = rows[row].bContinueWinDoublStars && player.usWPVPWinContinue >= 2;
    return std::min(row + 1 + isStreak, rows.size() - 1);
}

static void OnEnd(Session& session, const MSG_INFO_ACTION& request) {
    constexpr uint forVictory = 20, forDefeat = 10, top = 50;
    session.role->fights.Take(session, actionWPVPChallengeReq);
    const _stPlayerData& player = session.Player();
    const auto& rows = Config().vecPVPLevel;
    Require(!rows.empty());
    const bool isWon = request.uData1;
    const size_t row = RowOf(player.uWPVPScore);
    const WPVPLevelData &before = rows[row], &now = rows[RowAfter(player, row, isWon)];
    // The points within a row are the remainder of the score. They stop at WPVP_POINTS - 1, so
    // that they can't spill over into the part that tells the row: someone 5 short of WPVP_POINTS
    // who wins ends 1 short of it.
    const uint points = player.uWPVPScore % WPVP_POINTS + (isWon ? forVictory : forDefeat);
    // The place must be taken before the reward carries the new score; the last line of this
    // method asks again and compares.
    const uint score = now.GetScore(std::min(points, WPVP_POINTS - 1)), placeBefore = PlaceInWeek(session);
    // The reward follows the row in which he fought, not the one he reaches.
    const uint idReward = isWon ? before.idWinRewardDropTable : before.idLoseRewardDropTable;
    session.SendReward(actionWPVPChallengeFinish, Draw(session.Player(), idReward), 0, {.idRole = isWon, .uData2 = score});
    // Another star within the same league is no news; only a higher uLevel is.
    if (now.uLevel > before.uLevel) Tell(session, actionWPVPNewStepBC, 0, score);
    if (const uint place = PlaceInWeek(session); place <= top && place < placeBefore) Tell(session, actionWPVPTop50BC, place, score);
}

static void OnTick(Session& session) {  // a ticket comes back from time to time
    const _stPlayerData& player = session.Player();
    // The answer carries this time and not the present one, so time away isn't lost. With a period
    // of 30 minutes and the last ticket at 12:00, a player back at 13:10 gets those of 12:30 and
    // 13:00 on two ticks. A period of 0 means that none come back.
    const uint period = Config().uTicketAddNeedMinutes * 60, next = player.uWPVPLastTicketAddTime + period;
    if (period && session.server.Now() >= next && player.usWPVPTickets < Config().uPerdayFreeTickets)
        session.Answer({actionWPVPBuyTicket, next, 1, player.usWPVPTickets + 1u, player.uDiamonds});
}

// It runs on the beat and before a player's new day; the first call in a new week does the work.
static void KeepWeek(PracticeServer& server) {
    const uint week = Calendar::WeekOf(server.Now());
    if (server.world.week == week) return;
    const auto& last = server.ChangeWorld().lastDuels = GetRanks(server, eRTWPVPRank);
    // The old week is 0 in a world that has just begun, and then nobody gets mail. Otherwise the
    // first place gets the drop table at the beginning of the range and the third the one two
    // further on. Places without a stored role here are skipped.
    const bool isFirst = !std::exchange(server.ChangeWorld().week, week);
    // Also to who is away for longer.
    for (uint place = 0; !isFirst && place < std::min<size_t>(last.size(), Config().uWeekRankRewardAmount); place++)
        if (StoredRole* role = server.Roles().Find(last[place]->idRole))
            SendMail(server, *role, eMailDuelsRank, Config().idWeekRankRewardDropTableBegin + place);
}

static void OnNewDay(Session& session, bool isWeek) {  // before his own score begins anew
    KeepWeek(session.server);
    // Without a score there is no league, and so no mail at the end of the week.
    const auto league = Config().GetWPVPLevelData(session.Player().uWPVPScore);
    if (!isWeek || !league) return;
    // Leagues count from 1 and the list from 0: league 3 finds its reward at index 2.
    if (Has(Config().vecPVPLevelRewardDropTable, league->uLevel - 1))
        SendMail(session.server, *session.role, eMailLeague, Config().vecPVPLevelRewardDropTable[league->uLevel - 1]);
}

static const Feature worldPvp{
    {.actions = {{actionWPVPBuyTicket, OnTicket}, {actionWPVPChallengeReq, OnSearch}, {actionWPVPChallengeFinish, OnEnd}},
        .newDay = OnNewDay,
        .tick = OnTick,
        .beat = KeepWeek}};

}
