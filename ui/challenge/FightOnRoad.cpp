/*
 * Brings a boss onto the road: readies the map, opens the fight screen with its music, then tells
 * the server which action, role and area the fight belongs to.
 */
#include "FightOnRoad.h"
#include "app/AudioManager.h"
#include "data/Pages.h"
#include "net/GameRounds.h"
#include "net/actions/Road.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

namespace game {

void FightOnRoad(eRoundType type, uint32_t idMonster, uint32_t action, uint32_t idRole) {
    GameMapManager::Instance()->Ready2FightBoss(type, idMonster);  // first: the screen asks whether one is due
    guiManager::Open(eUIFight, eFightRoad);
    AudioManager::PlayMusic("musicnormallevelboss");
    Hero()->StopXpBurst();
    const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo();
    // Without a current area the mask goes out as 0; index and spawn time are sent all the same.
    Server().Request_Action_VSBOSS(action, idRole, GameRounds::Instance().GetCurrentRoundAreaIndex(), area ? area->uKillIDXMask : 0,
        GameRounds::Instance().GetGameRoundSpawnTime());
}

}
