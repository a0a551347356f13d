// The underworld: nine players and a boss stand between him and the next mist.
#include "actors/Duels.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "net/actions/Challenges.h"
#include "server/Loot.h"
#include "server/Rivals.h"

namespace game {

// A player chooses a mist, gets one opponent drawn for each place, and beats the places in order
// up to the boss. The answers carry the drawn opponents and the new progress. Opponents can be
// drawn again for diamonds until the boss is next. Rewards are paid only for the place that is
// next in today's mist, and the boss opens the mist after it.
static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }

static uint DrawOpponent(Session& session, uint type, uint place) {
    const _stPlayerData& player = session.Player();
    const auto& [one, other] = Config().arrUnderWorldLevelRankRange[type][place];
    // The table may give the two ends in either order, and ranks outside 1 to RIVALS are drawn in
    // to the nearest end.
    const uint first = std::clamp(std::min(one, other), 1u, RIVALS), last = std::clamp(std::max(one, other), 1u, RIVALS),
               drawn = Between(first, last);
    uint rank = drawn;
    // Walks up from the drawn rank and round to the start of the range, so each rank is tried once
    // at most: in 10 to 14 with 13 drawn, the order is 13, 14, 10, 11, 12.
    do {
        const uint id = WhoIsOnPlace(session.server, rank);
        // Nobody meets himself, or pays for whom he has.
        if (id != player.idRole && id != player.arrUnderWorldTodayTarget[place]) return id;
        rank = rank < last ? rank + 1 : first;
    } while (rank != drawn);
    // Nobody in the range would do, so the rank just behind it is taken, or the one before it when
    // the range reaches down to the last rival.
    return WhoIsOnPlace(session.server, last < RIVALS ? last + 1 : first - 1);
}

static void OnChoose(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const uint type = request.uData1;
    const bool isAgain = request.uData2;  // others, for diamonds
    Require(IsUnderworldOpen(session.Hero(), type), NOT_OPEN);
    // The first choice needs a day on which no mist is chosen yet, which is type 0. Drawing again
    // has to name the mist already chosen.
    Require(player.ucUnderWorldTodayType == (isAgain ? type : 0) && player.ucUnderWorldTodayStep < UNDERWORLD_BOSS);
    const uint price = isAgain ? Config().uUnderWorldReflashTargetCostDiamond : 0;
    session.RequireDiamonds(price);
    MSG_INFO_ACTION answer = ActionHeader{actionUnderworldSelectType, 0, 0, type, player.uDiamonds - price};
    // One entry for each place, in order, so the client can match them by position. The places
    // already beaten are drawn again as well.
    for (uint place = 0; place < player.arrUnderWorldTodayTarget.size(); place++)
        answer.listUInt.push_back(DrawOpponent(session, type, place));
    session.Answer(std::move(answer));
}

static void OnWon(Session& session, const MSG_INFO_ACTION& request) {  // always answered
    const _stPlayerData& player = session.Player();
    const uint type = request.uData1, place = request.uData2, next = player.ucUnderWorldTodayStep;
    // A report for a place already beaten, or for one further on, is answered but earns nothing.
    // The bound also covers the boss, who takes a place of his own.
    const bool isToday = type && type == player.ucUnderWorldTodayType && place == next && place < UNDERWORLD_PLACES;
    const bool isWon = session.role->fights.TakeFree(isToday, actionUnderworldGetReward, type, place);
    const uint idReward = isWon ? At(Config().arrUnderWorldLevelReward[type], place) : 0;
    uint open = player.uUnderWorldTypeUnlock;
    // Beating the boss of type 2 opens type 3. The maximum keeps an easier mist from closing what
    // is open, and the minimum stops at the last type.
    if (isWon && place == UNDERWORLD_BOSS) open = std::max(open, std::min(type + 1, eUnderWorldTypeMax - 1u));  // the next mist
    // The place moves on with isToday, even when TakeFree did not grant the reward.
    session.SendReward(actionUnderworldGetReward, Draw(session.Player(), idReward), 0, {.uData2 = next + isToday, .uData3 = open});
}

static const Feature underworld{{.actions = {{actionUnderworldSelectType, OnChoose}, {actionUnderworldGetReward, OnWon}}}};

}
