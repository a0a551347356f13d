#include "FightOnRoad.h"
#include "app/AudioManager.h"
#include "data/Pages.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

namespace game {

void FightOnRoad(eRoundType type, uint32_t idMonster, uint32_t action, uint32_t idRole) {
    GameMapManager::Instance()->Ready2FightBoss(type, idMonster);  // first: the screen asks whether one is due
    guiManager::Open(eUIFight, eFightRoad);
    AudioManager::PlayMusic("musicnormallevelboss");
    Hero()->StopXpBurst();
    const auto area = Kernel().GetCurrentRoundAreaInfo();
    Server().Request_Action_VSBOSS(action, idRole, Kernel().GetCurrentRoundAreaIndex(), area ? area->uKillIDXMask : 0, Kernel().GetGameRoundSpawnTime());
}

}
