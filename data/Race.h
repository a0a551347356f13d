#pragma once
// The three kin of monsters and pets: Forest beats Palace, Palace beats Abyss, Abyss beats Forest.
#include "app/SceneSingleton.h"

namespace game {

enum eRace { eRaceUnknow, eRaceForest, eRacePalace, eRaceAbyss, eRaceMax };
enum eRaceCompType { eRaceCompUnknow, eRaceComp3, eRaceComp32, eRaceComp4, eRaceComp5, eRaceCompMax };  // how many of a kin a team has

inline bool IsRaceBeating(uint uRace, uint uOther) { return uRace > eRaceUnknow && uRace < eRaceMax && uOther == uRace % eRaceAbyss + 1; }

}
