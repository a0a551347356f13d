/*
 * Puts one monster on the stage with his name, level and race icon, and keeps the race so that a
 * later tap on the name can pick the tip text.
 */
#include "uiBossView.h"
#include "data/MonsterData.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiBossView> registered;

void uiBossView::OnLoad() {
    Bind<Button>("Button(Name)")->OnClick([this] {
        if (_kin) guiManager::ShowTip(Green, guiManager::GetGameText(373 + _kin));
    });
}

void uiBossView::Show(uint32_t idMonster, uint32_t levelsMore) {
    const auto monster = Tables().GetMonsterData(idMonster);
    // An unknown id leaves the former boss and his kin as they are.
    if (!monster) return;
    _kin = monster->uRace;
    _imgKin->SetActive(_kin != 0);
    if (_kin) _imgKin->SetSprite(guiManager::GetPetRaceImg(_kin));
    _txtName->SetText(monster->GetName());
    _txtLevel->SetText(Format("{0} {1}", {guiManager::GetGameText(220), monster->uLevel + levelsMore}));
    _stage->ShowMonster(idMonster);
}

}
