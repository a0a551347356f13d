/*
 * Picks the manager that the parts of the screen act on, and draws life bars and race signs for
 * them.
 */
#include "uiScreenPart.h"
#include "actors/Role.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

Ref<IGameManager> uiScreenPart::World() {
    // The flag alone isn't enough: without an activity manager the main map answers.
    if (GameMapManager::Instance()->_bInCopymap && GameActivityManager::Instance()) return GameActivityManager::Instance();
    return GameMapManager::Instance();
}

void uiScreenPart::ShowLife(Ref<Image> bar, Ref<Role> role) {
    // Without a role, or with a maximum of 0, the bar is empty and nothing is divided by zero.
    bar->SetFill(role && role->GetMaxHp() ? float(role->GetHp()) / float(role->GetMaxHp()) : 0);
}
void uiScreenPart::ShowRace(Ref<Image> image, uint race) {
    image->SetActive(race);
    if (race) image->SetSprite(guiManager::GetPetRaceImg(race));
}

}
