#pragma once
// The kinds of single fights as data: what each begins with, and what the server is told at its end.
#include "actors/IGameManager.h"
#include "net/RoleRecords.h"

namespace game {

struct Battle {
    ActivityType kind = Activ_None;                // none: the tables lack it, and nothing starts
    std::string level = {};                        // below "Levels/"
    uint idMonster = 0;                            // the boss, or
    Shared<_stRoleInfo> opponent = {};             // a player
    float seconds = 0;                             // 0: no limit
    std::array<uint, 2> words{};                   // what the report repeats
    uint hp = ~0u, heroHp = ~0u;                   // as others left them
    uint power = 0;                                // the boss's fight value; 0: his own
    const char* music = "musiccopy";               // null: as it is
};

Battle TrialBattle(uint step);
Battle TowerBattle(uint type, uint step);
Battle MaterialBattle(uint type, uint star);
Battle HunterBattle();
Battle ExpeditionBattle(uint step, uint heroHp, uint lowestLevel, uint lowestPower);  // of the hero's group
Battle WorldBossBattle(uint hp);
Battle UnderworldBattle(uint type, uint step, Shared<_stRoleInfo> opponent);          // none: the boss
Battle FieldBossBattle(uint idBoss, uint hp);
Battle FieldDuel(Shared<_stRoleInfo> owner, uint idBoss, uint uChallengeTime);
Battle Duel(Shared<_stRoleInfo> opponent, bool isWorldPvp);

bool IsNamed(ActivityType kind);                   // the screen shows whom he meets

struct BattleEnd {
    bool isAlive, isTargetDead, isExit, hasTimeLeft;  // exit: the player left it
    uint hpLeft = 0;                                  // of the boss
};
struct BattleReport {
    uint action = 0, uData1 = 0, uData2 = 0, uData3 = 0;  // action 0: the server isn't told
    bool isWon = false;
};
BattleReport ReportOf(const Battle& battle, const BattleEnd& end);  // the expedition's goes by its points

struct Points {
    uint kills, time;
};
Points ExpeditionPoints(uint step, bool isAlive, uint seconds);

}
