/*
 * Shows the companions as a sorted list and paints the chosen one in full: head, skills, model,
 * and either its pages or what it costs to summon. The choice is a place in the list; GetSelected
 * turns it into a table row and GetCurrentPet into the hero's own companion, null if he has none.
 * OnUpdateUI repaints all of it from these two. Show must order the list first, because without a
 * selected row nothing is painted.
 */
#include "guiPet.h"
#include "actors/Account.h"
#include "actors/Pet.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "app/AudioManager.h"
#include "data/AISkillData.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"
#include "ui/framework/uiStars.h"
#include "uiPetSkillDesc.h"
#include "uiPetTalentPage.h"

namespace game {

static Registered<guiPet> registered;

// Looks open in steps of this many stars: look 0 at once, look 1 at 7, look 2 at 14.
constexpr uint StarsALook = 7;

Ref<guiPet> Pets() { return guiManager::GetWnd<guiPet>(); }

void guiPet::OnLoad() {
    uiPagesWnd::OnLoad();
    for (uint i = 0; i < _arrSkill.size(); ++i) _arrSkill[i]->OnClick([this, i] { GetPage<uiPetSkillDesc>()->Show(i); });
    for (uint look = 0; look < _arrLook.size(); ++look) _arrLook[look]->OnClick([this, look] { TryLook(look); });
    // The field is passed as a pointer to member and read when tapped, so the tip fits whoever is
    // selected then. A race of 2 gives text 375.
    const auto tell = [this](const char* button, uint idText, uint PetData::* what) {
        Bind<Button>(button)->OnClick([this, idText, what] {
            if (GetCurrentPet()) guiManager::ShowTip(Green, guiManager::GetGameText(idText + (*GetSelected()).*what));
        });
    };
    tell("Button(Type)", 371, &PetData::uAttackType);
    tell("Button(Race)", 373, &PetData::uRace);
    _btnBattle->OnClick([] { guiManager::Open(eDlgPetBattle); });
    _btnRest->OnClick([this] {
        // Place 0 takes the companion out of the team; the team's own places count from 1.
        if (const auto pet = GetCurrentPet()) Server().Request_Action(actionPetForBattle, 0, 0, 0, pet->id);
    });
    Bind<Button>("Button(Team)")->OnClick([] { guiManager::Open(eDlgPetBattle, 1); });
    Bind<Button>("Button(Pairs)")->OnClick([] { guiManager::ShowWnd(eDlgPetComp); });
    // Starts from the look in use, so the stage stays as it is until another is tapped.
    Bind<Button>("Button(Look)")->OnClick([this] { _layerLook->SetActive(true), TryLook(GetCurrentPet() ? GetCurrentPet()->ucSkin : 0); });
    Bind<Button>("Layer(Look)/Button(Use)")->OnClick([this] {
        if (const auto pet = GetCurrentPet()) Server().Request_Action(actionPetSetSkin, uint(_look), 0, 0, pet->id);
        _layerLook->SetActive(false);
    });
    Bind<Button>("Button(Summon)")->OnClick([this] { OnClickActiveSummon(); });
}

void guiPet::Show() {
    starPieces = {};
    _look = -1;
    // Forgetting what stands on the stage makes ShowModel load it again, even for the same
    // companion.
    _shown = {};
    UpdatePetListFilter();
    uiPagesWnd::Show();
}

void guiPet::UpdatePetListFilter() {
    if (!Me()) return;
    const auto before = GetSelected();
    _listPetFilter = SortPets(Mine());
    if (GetSelected() != before) starPieces = {};  // the place stays chosen, and they were meant for who stood there
}
Row<const PetData> guiPet::GetSelected() const {
    // An empty list or a place past its end gives an empty row, which callers test for.
    return Has(_listPetFilter, _idxCurrentSelectPet) ? _listPetFilter[_idxCurrentSelectPet] : Row<const PetData>();
}
Shared<_stPet> guiPet::GetCurrentPet() const { return Me() && GetSelected() ? Mine().GetPetInfo(GetSelected()->id) : nullptr; }

void guiPet::Select(uint idx) {
    _idxCurrentSelectPet = idx;
    // Pieces were chosen for the companion before, so they must not pay for this one.
    starPieces = {};
    _tabs->Select(0);
    UpdateUIInfo();
}

void guiPet::OnUpdateUI() {
    if (!Me() || !GetSelected()) return;
    // This comes before ShowModel, or the tried look would stay on the stage after the layer is
    // gone.
    if (_look >= 0 && !_layerLook->IsActive()) _look = -1;  // he has looked enough
    const bool isOwned = bool(GetCurrentPet());
    // The first page is chosen before the other two are closed, so a companion that he hasn't got
    // never leaves a closed page on.
    if (!isOwned) _tabs->Select(0);
    for (const int page : {1, 2}) _tabs->Close(page, isOwned ? "" : guiManager::GetGameText(328));
    _tfSummon->SetActive(!isOwned);
    _tfGrow->SetActive(isOwned);
    _tfActions->SetActive(isOwned);
    ShowHead();
    ShowSkills();
    ShowModel();
    ShowList();
    if (const auto desc = GetPage<uiPetSkillDesc>(); desc->IsActive()) desc->UpdatePage();
    // The base takes over for an owned companion; what follows paints only the piece that a summon
    // costs.
    if (isOwned) return uiPagesWnd::OnUpdateUI();
    const auto piece = Item::New(GetSelected()->idPieces);
    piece->SetOverlayNum(int(SummonStep(*GetSelected()).amount));
    UpdateCostSlot(_btnPiece, piece);
    UpdateHelpRedPoint();
}

void guiPet::ShowList() {
    _list->Show(int(_listPetFilter.size()), [this](int idx, Ref<Button> cell) {
        const PetData& row = *_listPetFilter[size_t(idx)];
        const auto pet = Mine().GetPetInfo(row.id);
        UpdatePetSlot(cell->Bind("pet"), &row, pet.get());
        const uint place = pet ? pet->ucPositionFlag : 0;
        // Places 1 to 3 fight, 4 and above only belong to the team, and 0 is no place at all.
        cell->Bind("fights")->SetActive(place && place <= 3);
        cell->Bind("team")->SetActive(place > 3);
        cell->Bind("busy")->SetActive(false);  // who is on an errand fights all the same
        cell->Bind("select")->SetActive(uint(idx) == _idxCurrentSelectPet);
        // An owned companion is marked if something of its own is due, or if it stands idle while
        // a fighting place is empty. One not owned is marked once its summon is due.
        cell->Bind("red")->SetActive(pet ? IsPetDue(Mine(), *pet) || (!place && IsEmptyFightSlot(Mine())) : IsDue(Mine(), SummonStep(row)));
        SetClick(cell, [this, idx] { Select(uint(idx)); });
    });
}

void guiPet::ShowHead() {
    const PetData& row = *GetSelected();
    const auto pet = GetCurrentPet();
    Bind<Label>("text(PetName)")->SetText(guiManager::GetPetQualityColorString(row.uQuality, row.gtName.GetText()));
    Bind<Image>("image(Quality)")->SetSprite(guiManager::GetPetQualityTypeBigIcon(row.uQuality));
    Bind<Image>("Button(Type)/icon")->SetSprite(guiManager::GetPetAttackTypeBigIcon(row.uAttackType, row.uQuality));
    Bind<Image>("Button(Race)/icon")->SetSprite(guiManager::GetPetRaceImg(row.uRace));
    const RoleAttr base = pet ? GetPetBaseAttr(*pet) : RoleAttr();
    Bind("owned")->SetActive(bool(pet));
    Bind("text(NotOwned)")->SetActive(!pet);
    // An owned companion shows its computed base attributes, any other the plain row of the table.
    // Show gets the address of a local, which lives until this method ends.
    Bind<uiAttributes>("attributes(Pet)")->Show(pet ? Row<const RoleAttr>(&base) : Tables().GetAttrData(row.idBaseAttr));
    if (!pet) return;
    Bind<languageSwitch>("owned/text(Level)")->FormatFill(pet->usLevel);
    // Power is taken from GetPetAttr and not from the base attributes listed above, so the two
    // don't have to agree.
    Bind<Label>("owned/text(Power)")->SetText(std::to_string(CalculateFightValue(GetPetAttr(*pet))));
    Bind<Label>("owned/text(Stars)")->SetText(std::to_string(pet->ucStarLev));  // seven pictures stand for up to 21
    const auto stars = Bind("owned/stars")->GetBelow<Image>();
    for (uint i = 0; i < stars.size(); ++i)
        stars[i]->SetSprite(
            i < Pet::GetUIStars(pet->ucStarLev) ? guiManager::GetPetStarImg(pet->ucStarLev) : Resources::Load<Sprite>("skin/star_off"));
    // One of the two buttons is visible at a time: rest for who has a place, battle for who has
    // none.
    _btnRest->SetActive(pet->ucPositionFlag);
    _btnBattle->SetActive(!pet->ucPositionFlag);
    _btnBattle->Bind("red")->SetActive(IsEmptyFightSlot(Mine()));
}

void guiPet::ShowSkills() {
    const PetData& row = *GetSelected();
    const auto pet = GetCurrentPet();
    const auto active = Tables().GetAISkillDataById(row.idActiveSkillBegin + 1),
               soul = Tables().GetAISkillDataById(row.idSoulSkillBegin + 1);
    const Ref<Sprite> icons[] = {active ? active->GetIcon() : Ref<Sprite>(), row.GetGeniusSkillIcon(),
        soul ? soul->GetIcon() : Ref<Sprite>()};
    // The order is that of the icons and buttons. Without a companion all levels stay 0, which
    // shows the locks and empties the level texts.
    std::array<uint, 3> levels{};
    if (pet) levels = {pet->ucStarLev, GetGeniusSkillLevel(*pet), pet->ucPVPSoulSkillLev};
    for (uint i = 0; i < _arrSkill.size(); ++i) {
        // The soul skill has its button only for the highest quality named here; its level and red
        // point are still written for the others.
        _arrSkill[i]->SetActive(i != SoulSkill || row.uQuality == ePetQualitySSSR);
        _arrSkill[i]->Bind<Image>("icon")->SetSprite(icons[i]);
        _arrSkill[i]->Bind("lock")->SetActive(!levels[i]);
        _arrSkill[i]->Bind<Label>("text(Level)")->SetText(levels[i] ? Format("Lv. {0}", {levels[i]}) : "");
        _arrSkill[i]->Bind("red")->SetActive(i == SoulSkill && pet && IsDue(Mine(), SoulStep(*pet)));
    }
}

void guiPet::ShowModel() {
    const auto pet = GetCurrentPet();
    const auto& models = GetSelected()->arrPrefab;
    // One not owned is shown in look 2, a look being tried goes before either, and the last model
    // is the limit: with two models, 2 becomes 1.
    uint look = pet ? pet->ucSkin : 2;
    if (_look >= 0) look = uint(_look);
    look = std::min(look, uint(models.size()) - 1);
    // Stores the new pair and compares the old one in a single step, so repaints with the same
    // companion and look don't load the model again.
    if (std::exchange(_shown, {GetSelected()->id, look}) != std::pair(GetSelected()->id, look))
        _stage->ShowModel(std::string(models[look]));
}

void guiPet::TryLook(uint look) {
    const auto pet = GetCurrentPet();
    if (!pet) return;
    _look = int(look);
    // Look 2 needs 14 stars. The look in use counts as used whatever the stars, and just one of
    // the mark, the button and the star text below is visible.
    const bool isUsed = look == pet->ucSkin, isOpen = pet->ucStarLev >= look * StarsALook;
    for (uint i = 0; i < _arrLook.size(); ++i) _arrLook[i]->Bind("on")->SetActive(i == look);
    _layerLook->Bind("using")->SetActive(isUsed);
    _layerLook->Bind("Button(Use)")->SetActive(!isUsed && isOpen);
    _layerLook->Bind("text(Stars)")->SetActive(!isUsed && !isOpen);
    _layerLook->Bind<languageSwitch>("text(Stars)")->FormatFill(look * StarsALook);
    ShowModel();
}

void guiPet::OnClickActiveSummon() {
    const Step step = SummonStep(*GetSelected());
    // If the pieces are lacking and HasOrBuy says no, nothing is sent.
    if (guiManager::HasOrBuy(step.idItem, step.amount)) Server().Request_Action(actionPetSummon, 0, 0, 0, GetSelected()->id);
}

void guiPet::OnPassiveSkillUpgrade(uint idx) {
    // An upgrade that arrives while the window is closed makes no sound and touches no page.
    if (!IsActive()) return;
    AudioManager::PlayUI("ui_event_tip");
    GetPage<uiPetTalentPage>()->ShowUpgrade(idx);
}

bool guiPet::IsRedPointLogic(uint index) {
    if (!Me()) return false;
    // A page's own point needs an owned companion. Only AnyRedPoint goes through the whole table,
    // owned or not.
    if (index != AnyRedPoint) return GetCurrentPet() && uiPagesWnd::IsRedPointLogic(index);
    for (const PetData& row : Tables().GetPetConfig().listPetData) {
        const auto pet = Mine().GetPetInfo(row.id);
        if (pet ? IsPetDue(Mine(), *pet) : IsDue(Mine(), SummonStep(row))) return true;
    }
    // Reached when no single companion had anything due; an empty fighting place is enough on its
    // own.
    return IsEmptyFightSlot(Mine());
}

}
