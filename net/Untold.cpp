/*
 * Tells the server how fights have gone and repeats it at login, in case the first message was
 * lost. _told is the last state sent of the present round, _rounds holds rounds by spawn time, and
 * _fight is the last fight elsewhere. TellAgain goes through all three; OnAllKnown clears the last
 * two.
 */
#include "Untold.h"
#include "GameKernel.h"
#include "Network.h"
#include "actions/Challenges.h"
#include "actions/Duels.h"
#include "actions/Road.h"
#include "app/Number.h"

namespace game {

static void Tell(const ActionHeader& words) {
    if (const Ref<Network> network = Network::Instance()) network->Request_Action(words.usAction, words.uData1, words.uData2, words.uData3);
}

static void Tell(const Untold::Progress& round) { Tell({actionC2SFinishRound, 0, round.idx, round.uKillMask, round.uSpawnTime}); }

const Untold::Progress& Untold::OnTold(Progress now) {
    // Masks of the same area are joined: 3 told before and 4 now give 7. Another area starts from
    // its own mask.
    if (now.idx == _told.idx) now.uKillMask |= _told.uKillMask;  // a boss is told a moment before his round is over
    return _told = now;
}

void Untold::TellRound(const Progress& now) { Tell(OnTold(now)); }

void Untold::TellRevival(const Progress& now) {
    OnTold(now);
    Tell({actionC2SRelive, 0, _told.idx, _told.uKillMask});
}

Records<_stSpawnInfo> Untold::GetFallen(const Shared<_stRoundInfo>& present) const {
    Records<_stSpawnInfo> fallen;
    for (uint i = _told.idx; present && i < present->listAreaInfo.size(); ++i) {
        const _stAreaInfo& area = *present->listAreaInfo[i];
        // In the area told last only new deaths count: of mask 7 with 3 told, 4 remains, which is
        // spawn 2. Later areas count whole.
        const uint untold = area.uKillIDXMask & ~(i == _told.idx ? _told.uKillMask : 0);
        for (uint spawn = 0; spawn < area.listSpawnInfo.size(); ++spawn)
            if (IsSet(untold, spawn)) fallen.push_back(area.listSpawnInfo[spawn]);
    }
    return fallen;
}

static uint FightsOfToday(const ActionHeader& end) {  // where each one told counts: more than before, and only its answer was lost
    const _stPlayerData& player = *GameKernel::Instance().GetPlayerData();
    if (end.usAction == actionTrialChallengeFinish) return player.usTrialTodayTimes;
    return end.usAction == actionMaterialCopymapChallenge ? At(player.arrMaterialCopymapTodayTimes, end.uData1) : 0;
}

void Untold::TellFight(const ActionHeader& end) {
    constexpr uint bosses[] = {actionWorldBossKill, actionMoorBossKillFinish, actionMoorBossChallengeFinish};  // they go on without him
    if (!std::ranges::count(bosses, end.usAction)) _fight = end, _uFightsBefore = FightsOfToday(end);
    Tell(end);
}

void Untold::Keep(const Progress& round) {
    constexpr size_t most = 8;
    _rounds[round.uSpawnTime] = round;
    // The lowest spawn time goes, even if it is the round just added.
    if (_rounds.size() > most) _rounds.erase(_rounds.begin());
}

void Untold::TellSurvival(const Progress& now) {
    Keep(now);
    Tell(now);
}

void Untold::TellAgain(const Progress& now) {
    if (now.uSpawnTime) Keep(OnTold(now));
    for (const auto& [time, round] : _rounds) Tell(round);
    // A count of 2 before and 3 now shows that the server has counted the fight, so it is not sent
    // again. Kinds without a count give 0 both times and are repeated until _fight is cleared.
    if (_fight.usAction && FightsOfToday(_fight) <= _uFightsBefore) Tell(_fight);  // fewer on another day
}

}
