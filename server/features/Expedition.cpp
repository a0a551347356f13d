// The expedition: ten heroes a group, who compare how far they get each day.
#include "actors/Challenges.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/actions/Challenges.h"
#include "net/actions/Social.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// Runs the daily expedition against nine rivals who exist only as arithmetic. RivalOf and ScoreOf
// work out who they are and how far they have come from his power, the day and the hour, so
// nothing about them is stored, and OnGroup and OnNewDay reckon them in the same way. OnEnd takes
// the result of each step, OnChest pays for steps done, and OnNewDay sends the reward for his rank
// by mail.
constexpr uint RIVALS_IN_GROUP = 9, ALL_LIFE = ~0u;

static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }

// Nine of about his strength, others each day. Their scores grow by the hour, each to a goal of its own.
static uint RivalOf(const _stPlayerData& player, uint day, uint i) {
    // The clamp leaves room at both ends. Below, i adds 0 to 32 and the day 0 to 3, so with 20
    // here the places run from 2 to 37. Steps of 4 and a shift of less than 4 keep the nine apart.
    const uint place = std::clamp(NearestRival(player.uPower), 20u, RIVALS - 20);
    return place - 18 + 4 * i + day % 4;
}
static uint ScoreOf(uint place, uint now) {
    // Each rival has 1 to 5 steps for the day and gains them evenly over it. With 4 steps at 18
    // o'clock, 4 * 18 / 24 = 3, so the scores of the first three levels are added up.
    const uint hour = Calendar::SecondOfDay(now) / Calendar::Hour, steps = (place * 7 + Calendar::DayOf(now)) % 5 + 1;
    uint score = 0;
    for (uint step = 0; step < steps * hour / 24 && step < Config().vecExpeditionLevelScore.size(); step++)
        score += Config().vecExpeditionLevelScore[step];
    return score;
}

static void OnGroup(Session& session, const MSG_INFO_WACTION&) {
    MSG_INFO_WACTION message;
    const uint now = session.server.Now();
    message.stExpeditionGroup = std::make_shared<_stExpeditionGroup>();
    // The hero himself comes first. Members and scores belong together by index, so both must be
    // pushed in the same order.
    message.stExpeditionGroup->vecMember.push_back(CardOf(session.Player()));
    message.stExpeditionGroup->vecScores.push_back(session.Player().uExpeditionTodayScore);
    for (uint i = 0; i < RIVALS_IN_GROUP; i++) {
        const uint place = RivalOf(session.Player(), Calendar::DayOf(now), i);
        message.stExpeditionGroup->vecMember.push_back(GetRivalCard(place));
        message.stExpeditionGroup->vecScores.push_back(ScoreOf(place, now));
    }
    // Assigns the header part alone; the group filled above stays in the message.
    static_cast<ActionHeader&>(message) = {actionW2CExpeditionList, 0, uint(message.stExpeditionGroup->vecMember.size()), 1};
    session.Send(MSG_WACTION, message);
}

static void OnChest(Session& session, const MSG_INFO_ACTION& request) {  // after every second step
    const uint step = request.uData1;
    session.RequireOpen(eLTExpedition);
    Require(step && step == ExpeditionChest(session.Player()));
    // Steps count from 1 and the rewards from 0.
    session.SendReward(actionExpeditionGetReward, Draw(session.Player(), At(Config().vecExpeditionLevelReward, step - 1)), 0,
        {.idRole = step});
}

static bool IsEarned(const _stPlayerData& player, uint step, uint score) {
    constexpr uint more = 200;  // for speed and life
    // A score below today's must be turned away here, or the unsigned difference below would wrap
    // round to a huge number.
    if (!ExpeditionLife(player, ALL_LIFE) || !Has(Config().vecExpeditionLevelScore, step) || score < player.uExpeditionTodayScore)
        return false;
    // With 500 points today and a level worth 300, up to 1000 is accepted.
    return score - player.uExpeditionTodayScore <= Config().vecExpeditionLevelScore[step] + more;
}

static void OnEnd(Session& session, const MSG_INFO_ACTION& request) {  // always answered
    const _stPlayerData& player = session.Player();
    const uint step = request.uData1, score = request.uData2, life = request.uData3;
    session.RequireOpen(eLTExpedition);
    const bool isToday = step == player.ucExpeditionTodayStep;
    // Starts out as what is already stored, so a result that is not accepted leaves him where he
    // was.
    ActionHeader answer{actionExpeditionChallengeFinish, player.ucExpeditionTodayStep, player.uExpeditionTodayScore,
        player.uExpeditionTodayHPLeave};
    // IsEarned stands first, so a score that is turned away never reaches TakeFree.
    if (IsEarned(player, step, score) && session.role->fights.TakeFree(isToday, answer.usAction, step)) {
        // With life left he moves on to the next step; with none he stays at this one. A step
        // other than today's is answered with step 0 and full life, but with its score.
        if (isToday) answer = {answer.usAction, step + (life != 0), score, life};
        else answer = {answer.usAction, 0, score, ALL_LIFE};
    }
    session.Answer(answer);
}

static void OnNewDay(Session& session, bool) {
    const _stPlayerData& player = session.Player();
    if (!player.uExpeditionTodayScore) return;
    // BeginDay calls this before it moves uLastOnlineTime on, so this is the last second of the
    // day he last played, however long ago that was.
    const uint evening = Calendar::BeginOf(Calendar::DayOf(player.uLastOnlineTime) + 1) - 1;
    // Counts the rivals strictly ahead of him, so 0 is the first place and a tie goes to him.
    uint rank = 0;
    for (uint i = 0; i < RIVALS_IN_GROUP; i++)
        rank += ScoreOf(RivalOf(player, Calendar::DayOf(evening), i), evening) > player.uExpeditionTodayScore;
    if (Has(Config().vecExpeditionRankReward, rank))
        SendMail(session.server, *session.role, eMailExpeditionRank, Config().vecExpeditionRankReward[rank]);
}

static const Feature expedition{{.actions = {{actionExpeditionGetReward, OnChest}, {actionExpeditionChallengeFinish, OnEnd}},
    .worldActions = {{actionW2CExpeditionList, OnGroup}},
    .newDay = OnNewDay}};

}
