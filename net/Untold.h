#pragma once
// What the server may not know yet: who has fallen on the road, and how a fight elsewhere has ended. It is told at once,
// and again at each login until the server has surely heard it, since the link may have been lost in between.
#include "Messages.h"
#include <map>

namespace game {

class Untold {
public:
    // Of a round: its area, who has fallen there, and its name.
    struct Progress {
        uint idx = 0, uKillMask = 0, uSpawnTime = 0;
    };

    void OnNewRound() { _told = {}; }
    void TellRound(const Progress& now);
    const Progress& OnTold(Progress now);  // also by a request that has it among its words
    void TellRevival(const Progress& now);  // which ends it
    Records<_stSpawnInfo> GetFallen(const Shared<_stRoundInfo>& present) const;  // since it was told

    // Elsewhere
    void TellFight(const ActionHeader& end);
    void TellSurvival(const Progress& now);

    void TellAgain(const Progress& now);  // at each login; the first has no round yet
    void OnAnswer(uint action) {
        if (action == _fight.usAction) _fight = {};
    }
    void OnAllKnown() { _rounds.clear(), _fight = {}; }  // what was asked after it has been answered

private:
    void Keep(const Progress& round);

    Progress _told;                    // of the present round
    std::map<uint, Progress> _rounds;  // others that it may not know, by their uSpawnTime: the oldest first
    ActionHeader _fight;
    uint _uFightsBefore = 0;           // of its kind, on that day
};

}
