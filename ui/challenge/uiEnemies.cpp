/*
 * Turns a vector of rows into a scrolling list. Show stores the rows and the choice, then has the
 * list view refill or refresh; each row drawn looks up its own entry by index through the list
 * component on its parent. A tap hands the index back to the callback given to OnSelect.
 */
#include "uiEnemies.h"
#include "data/MonsterData.h"
#include "engine/describe.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

class uiEnemyRow : public ListRow {
    void ScrollCellIndex(int idx) override;
    Ref<SceneObject> _tfSelect = Bind("select"), _tfLock = Bind("lock"), _tfDone = Bind("done"), _tfRed = Bind("red");
    Ref<Image> _imgFace = Bind("face/icon"), _imgRace = Bind("raceicon");
    Ref<Label> _txtName = Bind("text(Name)"), _txtLevel = Bind("text(Level)");
};

static Registered<uiEnemies, uiEnemyRow> registered;

void uiEnemies::Show(std::vector<Enemy> enemies, int selected) {
    // Compared before the move replaces the old rows. Pages call Show regularly, and an unchanged
    // count only refreshes the rows.
    const bool isOther = enemies.size() != _enemies.size();
    _enemies = std::move(enemies);
    _idxSelect = selected;
    isOther ? _list->Refill(int(_enemies.size())) : _list->Refresh(int(_enemies.size()));
}

void uiEnemyRow::ScrollCellIndex(int idx) {
    const Ref<uiEnemies> list = Object()->Parent()->Get<uiEnemies>();
    const Enemy& enemy = list->_enemies[size_t(idx)];
    const auto monster = Tables().GetMonsterData(enemy.idMonster);
    _imgFace->SetSprite(monster ? monster->GetIcon() : nullptr);
    // A given name wins. Without a monster the given name is used even when empty, since there is
    // no other to ask.
    _txtName->SetText(!enemy.name.empty() || !monster ? enemy.name : monster->GetName());
    _txtLevel->SetText(enemy.level);
    const uint32_t kin = monster ? monster->uRace : 0;
    _imgRace->SetActive(kin != 0);
    if (kin) _imgRace->SetSprite(guiIcons::GetPetRaceImg(kin));
    uiGameWnd::SetClick(_imgRace->Get<Button>(), [kin] { guiManager::ShowTip(Green, guiManager::GetGameText(373 + kin)); });
    _tfSelect->SetActive(idx == list->_idxSelect);
    _tfLock->SetActive(enemy.isLocked);
    _tfDone->SetActive(enemy.isDone);
    _tfRed->SetActive(enemy.isDue);
    uiGameWnd::SetClick(Get<Button>(), [list, idx] { list->_onSelect(idx); });
}

}
