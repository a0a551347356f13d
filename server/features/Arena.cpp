// The arena: who wins against a better one takes his place.
#include "actors/Account.h"
#include "actors/Duels.h"
#include "data/DataManager.h"
#include "data/PvpConfig.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/actions/Duels.h"
#include "net/actions/Social.h"
#include "net/eMoneyType.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

static const PvpConfig& Config() { return Tables().GetPvpConfig(); }
static_assert(UNRANKED == RIVALS + 1);
// A lower number is a better place. No place (0) and anything beyond the rivals count as UNRANKED,
// one below the last rival, so places can be compared and reckoned with without a special case.
static uint PlaceOf(const _stRoleInfo& role) { return role.uPVPRank && role.uPVPRank <= RIVALS ? role.uPVPRank : UNRANKED; }

static void OnTicket(Session& session, const MSG_INFO_ACTION&) {
    const _stPlayerData& player = session.Player();
    const DuelTicket ticket = GetDuelTicket(player, false);
    session.RequireOpen(eLTPVP);
    Require(ticket.bought < ticket.most, NO_TIMES);
    session.RequireDiamonds(ticket.price);
    // The answer carries the new totals, not the differences. The diamonds were required just
    // before, so the subtraction can't fall below zero.
    session.Answer({actionPVPBuyTicket, 0, player.usPVPTickets + 1u, player.uDiamonds - ticket.price, ticket.bought + 1});
}

static std::array<uint, 3> OpponentsOf(Session& session) {
    const uint place = PlaceOf(session.Player());
    // From place 100 these are 66, 83 and 99. Near the top they fall together and the loop moves
    // them apart, stepping over his own place: from place 3 they become 2, 4 and 5, from place 1
    // they become 2, 3 and 4.
    std::array<uint, 3> opponents{place * 4 / 6, place * 5 / 6, place - 1};
    uint last = 0;
    for (uint& one : opponents) {  // three different ones; above the first there is nobody
        last = std::max(one, last + 1);
        if (last == place) last++;
        one = WhoIsOnPlace(session.server, last);
    }
    return opponents;
}

static void SendOpponents(Session& session) {
    MSG_INFO_ACTION answer;
    answer.usAction = actionPVPReflashReq;
    std::ranges::transform(OpponentsOf(session), answer.arrPVPTarget.begin(), [&](uint id) { return GetRecord(session.server, id); });
    session.Answer(std::move(answer));
}

static void OnOpponents(Session& session, const MSG_INFO_ACTION&) {
    session.RequireOpen(eLTPVP);
    const _stPlayerData& player = session.Player();
    const bool isFirst = !player.arrPVPTarget[0];
    // Whoever has no opponents yet needn't wait; after that the cool time has to pass between two
    // lists.
    Require(isFirst || session.server.Now() >= player.uPVPReflashTargetLastTime + Config().uReflashCoolTimeSec, {"请稍候再刷新"});
    SendOpponents(session);
}

static uint PlaceBefore(Session& session, uint idOther) {  // 0: he has none that this hero could take
    // Only places better than his own are searched, from the first one down, so the cost grows
    // with his place.
    for (uint better = 1; better < PlaceOf(session.Player()); better++)
        if (WhoIsOnPlace(session.server, better) == idOther) return better;
    return 0;
}

static uint PlaceWon(Session& session, const ActionHeader& duel) {
    // Places may have changed during the fight. If the loser still holds a better one, that is
    // taken. Otherwise the search starts where he stood: a rival's id tells it (FIRST_RIVAL + 40
    // stood on 40), for a hero it is the place OnFight noted.
    if (const uint place = PlaceBefore(session, duel.idRole)) return place;
    const uint before = duel.idRole > FIRST_RIVAL ? duel.idRole - FIRST_RIVAL : duel.uData2;
    // Goes down from there to the first place held by a rival. If a hero now has 40 and a rival
    // 41, then 41 is won. With no start, or no rival before his own place, the result is 0 and he
    // stays where he is.
    for (uint next = before; next && next < PlaceOf(session.Player()); next++)  // another hero was quicker and has pushed the loser down
        if (WhoIsOnPlace(session.server, next) > FIRST_RIVAL) return next;
    return 0;
}

static void OnFight(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    session.RequireOpen(eLTPVP);
    // An empty target is 0, so a request for 0 would match a list that was never filled.
    Require(request.uData1 && std::ranges::count(player.arrPVPTarget, request.uData1));
    Require(player.usPVPTickets, NO_TIMES);
    // The list he chose from may be old. An opponent still counts if he holds a better place or
    // would be offered now; otherwise a fresh list goes out before the refusal.
    if (!PlaceBefore(session, request.uData1) && !std::ranges::count(OpponentsOf(session), request.uData1)) {  // others were quicker
        SendOpponents(session);
        throw Refusal{"对方已经离开"};
    }
    const bool isInstant = request.uData2;
    if (isInstant && !WinsAtOnce(player.uPower, GetRecord(session.server, request.uData1)->uPower)) {  // he has grown
        SendOpponents(session);
        throw Refusal{"战力不足"};
    }
    // Notes the opponent, the time and his place (0 if it isn't better). OnEnd takes this note
    // back and PlaceWon reads the place from it.
    session.role->fights.Grant({actionPVPChallenge, request.uData1, session.server.Now(), PlaceBefore(session, request.uData1)});
    session.Answer({actionPVPChallenge, request.uData1, player.usPVPTickets - 1u, request.uData2});
}

static void TakePlace(Session& session, uint place) {
    // Has to run while the winner still has his old place, since the loser receives it. The
    // winner's own place isn't set here; it goes out with the reward in OnEnd.
    const uint before = PlaceOf(session.Player());
    MSG_INFO_WACTION news;
    const bool isTop = place <= 10, isNewRange = GetArenaDayReward(place) != GetArenaDayReward(before);
    static_cast<ActionHeader&>(news) = {actionPVPTopBC, session.Player().idRole, 0, place, isTop};
    news.stRoleCommon = CardOf(session.Player(), place);
    news.stRoleCommon->uKeyExt1 = before, news.stRoleCommon->uKeyExt2 = place;
    // Everybody hears of the first ten places and of a change in the day's reward. Any other
    // change is sent at the end to the loser alone, if he is connected.
    if (isTop || isNewRange) TellAll(session.server, news);
    const uint idLoser = WhoIsOnPlace(session.server, place);
    StoredRole* loser = session.server.Roles().Find(idLoser);
    // No stored role holds the place, as with a rival, so there is nobody to move or write to.
    if (!loser) return;
    loser->data->uPVPRank = before;
    SendMail(session.server, *loser, eMailPlaceLost, 0, session.Player().szName);
    if (Session* his = session.server.SessionOf(idLoser); his && !isTop && !isNewRange) his->Send(MSG_WACTION, news);
}

static void OnEnd(Session& session, const MSG_INFO_ACTION& request) {
    const ActionHeader fight = session.role->fights.Take(session, actionPVPChallenge);
    const _stPlayerData& player = session.Player();
    const bool isWon = request.uData2;
    const uint taken = isWon ? PlaceWon(session, fight) : 0, place = taken ? taken : PlaceOf(player);
    if (taken) TakePlace(session, place);

    Records<_stEquipItem> won = Draw(session.Player(), isWon ? Config().idWinRewardDropTable : Config().idLoseRewardDropTable);
    const uint best = player.usPVPRankMax ? player.usPVPRankMax : UNRANKED;
    // Paid only for a place better than his best so far. With a base of 2, going from a best of 50
    // to 40 brings 20. Whoever has no best yet is measured from UNRANKED.
    const uint diamonds = isWon && place < best ? Config().uNewRankRecordDiamondRewardBase * (best - place) : 0;
    if (diamonds) won.push_back(MakeItem(session.Player(), eMoneyDiamond, diamonds));
    session.SendReward(actionPVPChallengeFinish, std::move(won), 0, {.idRole = isWon, .uData2 = place, .uData3 = diamonds});
    // After the reward, which carries the new place, because opponents are chosen from it.
    if (taken) SendOpponents(session);
}

static void OnBestRank(Session& session, const MSG_INFO_ACTION& request) {
    const uint step = request.uData1, mask = session.Player().uPVPRewardMask;
    Require(GetBestRank(session.Player(), step) == Gift::Due);
    // One bit for each step taken: step 2 on a mask of 3 gives 7.
    session.SendReward(actionPVPGetStepReward, Draw(session.Player(), At(Config().vecRankMaxRewardDropTable, step)), 0,
        {.uData2 = mask | 1u << step});
}

static void PayPlaces(PracticeServer& server) {  // at midnight, also to who is away; as long as letters are kept
    constexpr uint month = 30;
    const uint today = Calendar::DayOf(server.Now()), last = server.world.arenaDay;
    // Runs on each beat but pays once a day. The first time there is no earlier day, so today is
    // noted and nothing is paid.
    if (last == today) return;
    server.ChangeWorld().arenaDay = today;
    if (!last) return;
    for (StoredRole& role : server.Roles().ChangeAll())
        if (const uint idReward = role.data->uPVPRank ? GetArenaDayReward(role.data->uPVPRank) : 0)
            for (uint day = std::max(last, today - month); day < today; ++day) SendMail(server, role, eMailArenaRank, idReward);
}

static void OnLeave(PracticeServer& server, const StoredRole& gone) {  // whoever was to meet him meets others, here and in the underworld
    // The rival is chosen by his place, so this has to come before the place is cleared. Without a
    // place he is replaced by the last rival.
    const uint id = gone.data->idRole, idRival = FIRST_RIVAL + std::min(PlaceOf(*gone.data), RIVALS);
    gone.data->uPVPRank = 0;
    for (StoredRole& role : server.Roles().ChangeAll()) {
        std::ranges::replace(role.data->arrUnderWorldTodayTarget, id, idRival);
        role.fights.OnOpponentGone(id, idRival);
        if (!std::ranges::count(role.data->arrPVPTarget, id)) continue;
        std::ranges::replace(role.data->arrPVPTarget, id, idRival);
        if (Session* session = server.SessionOf(role.data->idRole)) SendOpponents(*session);
    }
}

// Midnight only fills up what is free. Fights that he has bought today come on top, or they would be lost with the day.
static uint TicketsOfTomorrow(uint held, uint free, uint bought) {
    // At most what he bought can be left over from buying. With 5 free, 3 held and 2 bought, he
    // gets 7. If nothing was bought, held comes back unchanged and OnNewDay tells nothing.
    const uint left = std::min(held, bought);
    return left ? std::max(held, free + left) : held;
}

static void OnNewDay(Session& session, bool) {
    const _stPlayerData& player = session.Player();
    // If he isn't playing yet, the change is made to his account without a message.
    const auto tell = [&](const ActionHeader& answer) {
        if (session.isPlaying) session.Answer(answer);
        else session.Hero().Apply(answer);
    };
    const uint arena = TicketsOfTomorrow(player.usPVPTickets, Config().uPerdayFreeTickets, player.usTodayPVPBuyTimes);
    // Uses the answer of a purchase to set the tickets; diamonds and times bought go back
    // unchanged, so it costs nothing.
    if (arena > player.usPVPTickets) tell({actionPVPBuyTicket, 0, arena, player.uDiamonds, player.usTodayPVPBuyTimes});
    const uint world = TicketsOfTomorrow(player.usWPVPTickets, Tables().GetWPvpConfig().uPerdayFreeTickets, player.usTodayWPVPBuyTimes);
    if (world > player.usWPVPTickets) tell({actionWPVPBuyTicket, player.uWPVPLastTicketAddTime, 1, world, player.uDiamonds});
}

static const Feature arena{{.actions = {{actionPVPBuyTicket, OnTicket}, {actionPVPReflashReq, OnOpponents}, {actionPVPChallenge, OnFight},
                                {actionPVPChallengeFinish, OnEnd}, {actionPVPGetStepReward, OnBestRank}},
    .newDay = OnNewDay,
    .leave = OnLeave,
    .beat = [](PracticeServer& server) { SetRivalDays(server.Today().GetServerDays()), PayPlaces(server); }}};

}
