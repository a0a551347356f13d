#pragma once
// What an answer of the server changes in an account. Each Account*.cpp has the rules of its area, which connect themselves:
//     // idRole: companion; uData1, uData2: its new level and points
//     static void PetUpgradeLevel(Account& a, D& d, const M& m) { … }
//     static const Rules pets{{actionPetUpgradeLevel, PetUpgradeLevel}, …};
// The meaning of an answer's words stands there and nowhere else.
#include "Account.h"
#include "app/ByNumber.h"
#include "data/MissionData.h"
#include "net/Messages.h"

namespace game {

using D = _stPlayerData;
using M = MSG_INFO_ACTION;

struct Rules {
    using Rule = void (*)(Account& a, D& d, const M& m);  // d is his record
    Rules(std::initializer_list<std::pair<uint, Rule>> rules);
    static ByNumber<Rule>& All();
};

}
