#pragma once
// What all players of the server share; it is kept beside the heroes.
#include "net/SocialRecords.h"

namespace game {

struct WorldState {
    void Read(std::string_view bytes);
    std::string ToArray() const;

    Fixed<Records<_stBlog>, 6> winners;  // of the best prizes, by eRouletteType; the last one is the newest
    Records<_stMoorBoss> fieldBosses;
    uint born = 0, time = 0;                             // when the server was opened, and when it was kept last
    uint machineTime = ~0u;                              // then, by this machine's clock
    uint week = 0;                                       // of the world's duels; when it ends, its list is kept
    Records<_stRankPlayerBase> lastDuels;
    uint lastRole = 0;                                   // no number is given twice
    uint arenaDay = 0;                                   // until which the arena's places are paid
    uint day = 0;                                        // of the damage to the world boss, kept like them
    Records<_stRankPlayerBase> lastDamage;
    // The world boss
    uint bossLife = 0, bossDeaths = 0, bossBackAt = 0;  // bossBackAt: when he rises again; 0: he lives
    uint rivalStrikesAt = 0;
    uint nextWinner = 0, nextLine = 0;                  // when rivals win and talk; 0: the server has just begun
    std::string bossKiller;                              // "": none yet
};

}
