// The ranks of all heroes, and who stands in them.
#include "data/AdvancedConfig.h"
#include "data/PetConfig.h"
#include "data/SkinConfig.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiRanks.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Shows one rank list at a time, picked by the tabs, and beside it the player selected in that
// list with a model. OnUpdateUI fills the list and the own row; a selection runs
// UpdateRankSelectInfo, which writes name and figures, asks the server for a record that is absent
// or out of date, and leaves the stage to UpdateModelView. The pairs _asked and _shown remember
// the last request and the last model, so that repeated redraws neither ask nor build again.
class guiRank : public uiGameWnd {
    void OnLoad() override;
    void Show() override;
    void OnUpdateUI() override;
    void UpdateRankSelectInfo(const _stRankPlayerBase& who);
    void UpdateModelView(const _stRankPlayerBase& who, const Shared<_stRoleInfo>& record);
    // A negative selection, with no tab chosen, becomes 0 and so the first type.
    eRankType Type() const { return eRankType(std::max(_tabs->GetSelected(), 0)); }  // the tabs are the first eight

    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiRanks> _lvRank = Bind("List");
    Ref<uiRankCell> _tfMyRankInfo = Bind("uiRankCell(ME)");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<SceneObject> _tfPlayer = Bind("player"), _txtTitlePower = Bind("title(Power)"), _txtTitleLevel = Bind("title(Level)");
    Ref<languageSwitch> _txtPlayerLevel = _tfPlayer->Bind("text(Level)"), _txtPlayerPower = _tfPlayer->Bind("text(Power)");
    Ref<Label> _txtPlayerName = _tfPlayer->Bind("text(Name)");
    std::pair<uint, uint> _asked;                      // whose record, and how strong the list calls him
    std::pair<eRankType, Shared<_stRoleInfo>> _shown;  // whose model stands there, and what of him
};

static Registered<guiRank> registered;

void guiRank::OnLoad() {
    _lvRank->OnSelect([this](const _stRankPlayerBase& who) { UpdateRankSelectInfo(who); });
    _tabs->OnSelect([this](int) {
        // While the window is closed nothing is drawn or asked for; Show asks for the list of the
        // selected tab itself.
        if (!IsActive()) return;
        UpdateUIInfo();
        RankCache::Instance().AskForRanks(Type());
    });
}

void guiRank::Show() {
    // With both memories empty, the first selection after opening may ask again and builds the
    // model anew.
    _shown = {};
    _asked = {};
    uiGameWnd::Show();
    RankCache::Instance().AskForRanks(eRTPowerRank);
    RankCache::Instance().AskForRanks(Type());  // a lost link has emptied it
}

void guiRank::OnUpdateUI() {
    if (!Me()) return;
    _txtTitleLevel->SetActive(Type() == eRTLevelRank);
    _txtTitlePower->SetActive(Type() != eRTLevelRank);
    // Hidden first, because a selection made while the list is filled turns it on again in
    // UpdateRankSelectInfo. If it is still hidden at the end, nobody was selected.
    _tfPlayer->SetActive(false);
    _lvRank->Show(Type());
    _tfMyRankInfo->ShowMine(Type());
    if (!_tfPlayer->IsActive()) _stage->Clear(), _shown = {};  // nobody is in this list
}

void guiRank::UpdateRankSelectInfo(const _stRankPlayerBase& who) {
    _tfPlayer->SetActive(true);
    _txtPlayerName->SetText(Label::Escape(who.szName));
    _txtPlayerLevel->FormatFill(who.uLevel);
    _txtPlayerPower->FormatFill(who.uPower);
    // May be null. The own record never counts as old, even if its power differs from the one in
    // the list.
    const auto record = SocialCache::Instance().GetPlayerInfoFromPool(who.idRole);
    // He may wear other things by now, and have other companions.
    const bool isOld = !record || (record != Me() && record->uPower != who.uPower);
    // std::exchange stores the new pair and returns the former one, so the same player with the
    // same listed power is asked for once. It stands before isOld, so the pair is noted even when
    // no request is needed.
    if (const std::pair now(who.idRole, who.uPower); std::exchange(_asked, now) != now && isOld)
        Server().Request_World_Action(actionWRequestPlayerInfo, who.idRole);
    // The type belongs to the pair because one player has different models in the pet, mount and
    // other ranks. A null record differs from the one that comes later, so its arrival builds the
    // model.
    if (const std::pair now(Type(), record); std::exchange(_shown, now) != now) UpdateModelView(who, record);
}

void guiRank::UpdateModelView(const _stRankPlayerBase& who, const Shared<_stRoleInfo>& record) {
    _stage->Clear();
    if (!record) return;  // it comes
    if (Type() == eRTPetRank) {
        // In this rank uKeyExt1 is the id of the ranked pet. Other pets of the record get no table
        // row and are passed over, as is a skin without a prefab.
        for (const auto& pet : record->arrPet)
            if (const auto row = pet->id == who.uKeyExt1 ? Tables().GetPetData(pet->id) : nullptr; row && Has(row->arrPrefab, pet->ucSkin))
                _stage->ShowPet(pet->id, pet->ucSkin);
    } else if (Type() == eRTMountRank) {
        const auto skin = Tables().GetSkinDataById(who.uKeyExt1);
        // A skin found by uKeyExt1 decides the mount; without one, uKeyExt2 picks the prefab from
        // the mount's own table. An empty name leaves the stage bare.
        const std::string mount = skin ? skin->szPrefab : Tables().GetAdvancedConfig(eAdvancedMount).GetPrefabs(who.uKeyExt2);
        if (!mount.empty()) _stage->ShowModel(mount);
    } else _stage->ShowHero(record);
}

}
