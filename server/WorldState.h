#pragma once
// What all players of the server share; it is kept beside the heroes.
#include "net/SocialRecords.h"

namespace game {

struct WorldState {
    Fixed<Records<_stBlog>, 6> winners;  // of the best prizes, by eRouletteType; the last one is the newest
    Records<_stMoorBoss> fieldBosses;
    // The world boss
    uint bossLife = 0, bossDeaths = 0, bossBackAt = 0;  // bossBackAt: when he rises again; 0: he lives
    std::string bossKiller;                              // "": none yet
};

}
