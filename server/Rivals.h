#pragma once
// A thousand heroes whom the server plays, one for each place of the arena. A hero who wins a place stands there in a rival's stead.
#include "PracticeServer.h"

namespace game {

constexpr uint RIVALS = 1000, FIRST_RIVAL = 1'000'000;  // the rival of place n is FIRST_RIVAL + n

void SetRivalDays(uint days);  // how old the world is: they grow with it
uint GetRivalDays();
uint PowerOfRival(uint place);
uint BestBlowOfRival(uint place);                     // the damage that he deals to the world boss in a fight
uint NearestRival(uint uPower);                       // a place
uint RivalInDuels(uint uPower, size_t row);           // whom such a hero meets in the world's duels, on that row of their ladder
bool IsNameOfRival(const std::string& name);
Shared<_stRankPlayerBase> GetRivalCard(uint place, uint uKeyValue = 0);
Shared<_stRoleInfo> MakeFighter(uint uMapLevel, uint uPower, uint seed);  // with gear, skills and companions as a player has them there
Shared<_stRoleInfo> GetRival(uint place);

Shared<_stRoleInfo> GetRobot(uint place);             // as strong as he, but all that his record holds is five values

Shared<_stRoleInfo> GetRecord(PracticeServer& server, uint idRole);  // of anybody; none: there is no such hero
uint WhoIsOnPlace(PracticeServer& server, uint place);

}
