// What a companion likes to eat, and which pieces of others pay for its next star.
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"

namespace game {

// Shows affection and the foods that raise it. Both ways of feeding send the same request, one
// piece at a time or a whole plan.
class uiPetFoodPage : public uiPage {
public:
    void UpdatePage() override;

private:
    void OnLoad() override {
        for (uint i = 0; i < _arrFood.size(); ++i)
            _arrFood[i]->Bind<Button>("Button(Feed)")->OnClick([this, i] { OnClickFeedMaterial(i); });
        _btnFeed->OnClick([this] { OnClickFeedOneKey(); });
    }
    void OnClickFeedMaterial(uint idx);
    void OnClickFeedOneKey();
    Ref<uiAttributes> _attributes = Bind("attributes");
    Ref<languageSwitch> _txtLevel = Bind("text(Affection)"), _txtLock = Bind("text(Lock)");
    Ref<Label> _txtExp = Bind("exp/text"), _txtGenius = Bind("text(Genius)");
    Ref<Image> _imgExp = Bind("exp/fill"), _imgGenius = Bind("genius");
    Ref<SceneObject> _tfMax = Bind("text(Max)");
    Ref<Button> _btnFeed = Bind("Button(OneKey)");
    std::vector<Ref<Image>> _arrHeart = Bind("hearts")->GetBelow<Image>();
    std::vector<Ref<SceneObject>> _arrFood = Bind("foods")->Children();
};

void uiPetFoodPage::UpdatePage() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const PetConfig& config = Tables().GetPetConfig();
    const auto row = Tables().GetPetData(pet->id);
    // The list begins with level 1, so level 3 reads entry 2. Where there is no entry, need is 0
    // and the bar below is drawn full.
    const uint level = pet->ucFriendlyLev, need = Has(config.listFriendlyLevelExp, level - 1) ? config.listFriendlyLevelExp[level - 1u] : 0;
    const bool isLast = level >= config.uMaxFriendlyLevel;
    const RoleAttr now = GetFriendlyAttr(*pet, false), next = GetFriendlyAttr(*pet, true);
    // At the last level an empty row is passed in place of the next values. Both pointers lead to
    // locals and hold only until this method returns.
    _attributes->Show(&now, isLast ? Row<const RoleAttr>() : Row<const RoleAttr>(&next));
    Wnd()->UpdatePetSlot(Bind("pet"), row, pet.get());
    _txtLevel->FormatFill(level);
    // The test on need also prevents a division by zero. With 30 of 120 the bar stands at 0.25.
    _imgExp->SetFill(isLast || !need ? 1 : float(pet->uFriendlyExp) / float(need));
    _txtExp->SetText(isLast ? "MAX" : Format("{0}/{1}", {pet->uFriendlyExp, need}));
    // Spreads the level over the hearts: level 5 of 10 with five hearts gives 2.5. The loop then
    // passes 2.5, 1.5, 0.5, -0.5 and -1.5, so it counts on SetFill to treat values above 1 as full
    // and below 0 as empty. The max keeps a limit of 0 from dividing by zero.
    const float hearts = float(level) / float(std::max(config.uMaxFriendlyLevel, 1u)) * float(_arrHeart.size());
    for (size_t i = 0; i < _arrHeart.size(); ++i) _arrHeart[i]->SetFill(hearts - float(i));
    _imgGenius->SetSprite(row->GetGeniusSkillIcon());
    _txtGenius->SetText(row->gtGeniusSkillDesc.GetText());
    for (uint i = 0; i < _arrFood.size(); ++i) {
        // There may be more places than foods; the rest are hidden.
        const auto food = i < Tables().GetPetFriendlyItemAmount() ? Tables().GetPetFriendlyItem(i) : nullptr;
        _arrFood[i]->SetActive(bool(food));
        if (!food) continue;
        const auto item = Item::New(food->id);
        // One piece, the amount that a click on this food sends.
        item->SetOverlayNum(1);
        Wnd()->UpdateCostSlot(_arrFood[i]->Bind("food"), item);
        _arrFood[i]->Bind<languageSwitch>("text(Exp)")->FormatFill(food->uEffectData0);
    }
    // Decides between three displays, of which one is visible: the maximum text at the last level,
    // the lock text with the number in needs when that is not 0, otherwise the feed button.
    const Step step = AffectionStep(Mine(), *pet);
    _tfMax->SetActive(isLast);
    _btnFeed->SetActive(!isLast && !step.needs);
    _txtLock->SetActive(!isLast && step.needs);
    _txtLock->FormatFill(step.needs);
}

// At the last level a click does nothing, while a locked step gets a tip. The request goes out
// only if HasOrBuy agrees.
void uiPetFoodPage::OnClickFeedMaterial(uint idx) {
    const auto pet = Pets()->GetCurrentPet();
    const auto food = Tables().GetPetFriendlyItem(idx);
    if (!pet || !food || pet->ucFriendlyLev >= Tables().GetPetConfig().uMaxFriendlyLevel) return;
    if (AffectionStep(Mine(), *pet).needs) return guiManager::ShowTip(Red, guiManager::GetGameText(397));
    if (guiManager::HasOrBuy(food->id, 1)) Server().Request_Action(actionPetAddFriendly, food->id, 1, 0, pet->id);
}

void uiPetFoodPage::OnClickFeedOneKey() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const auto plan = PlanAffection(Mine(), *pet);
    if (plan.empty()) guiManager::ShowTip(Red, Tables().GetGameTextByORG("没有合口味的食物"));
    // One request for each kind of food in the plan; an empty plan has brought the tip and sends
    // nothing.
    for (const Pieces& food : plan) Server().Request_Action(actionPetAddFriendly, food.idItem, food.amount, 0, pet->id);
}

// Collects pieces of one quality towards the next star. Open loads what is on offer, Toggle
// changes the choice, and confirming puts the result into starPieces of the companion window.
// Nothing is sent to the server from here.
class uiPetPiecesPage : public uiPage {
public:
    void Open(uint quality);
    void UpdatePage() override;

private:
    void OnLoad() override;
    void Toggle(uint idItem);
    // Follows the current companion without a test, so a companion must be selected. The result is
    // indexed by quality.
    uint GetNeed() const { return GetStarNeed(*Pets()->GetCurrentPet())[_uMaterialQuality]; }
    uint _uMaterialQuality = 1;
    std::vector<Pieces> _pieces;
    std::vector<uint> _listMaterialSelect;  // things in the order in which they were chosen
    Ref<uiSlots> _list = Bind("List");
    Ref<languageSwitch> _txtChosen = Bind("text(Chosen)");
    Ref<Button> _btnConfirm = Bind("Button(Confirm)");
};

void uiPetPiecesPage::OnLoad() {
    Bind<Button>("Button(OneKey)")->OnClick([this] {
        // Cleared first, or things already chosen by hand would be listed twice.
        _listMaterialSelect.clear();
        for (const Pieces& one : _pieces) _listMaterialSelect.push_back(one.idItem);
        UpdatePage();
    });
    _btnConfirm->OnClick([this] {
        auto& paid = Pets()->starPieces[_uMaterialQuality];
        // Replaces what was set aside earlier for this quality; the other qualities keep theirs.
        paid.clear();
        for (const Pieces& one : Choose(_pieces, _listMaterialSelect, GetNeed())) paid.emplace_back(one.idItem, one.amount);
        // The companion window is redrawn after the new payment is stored, so it shows the pieces
        // just confirmed.
        Pets()->UpdateUIInfo();
        Wnd()->OnClickClose();
    });
}

// Must run before the page is drawn for a new quality. Quality is held within 1 to 3: 0 becomes 1
// and 5 becomes 3. The offer is read once here, and later clicks work on that list.
void uiPetPiecesPage::Open(uint quality) {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    _uMaterialQuality = std::clamp(quality, 1u, 3u);
    _listMaterialSelect.clear();
    _pieces = GetStarPieces(Mine(), *pet, _uMaterialQuality);
}

void uiPetPiecesPage::Toggle(uint idItem) {
    // erase returns how many it removed; 0 means the thing was not chosen, so it is added. Taking
    // a thing out and choosing it again moves it to the end of the order.
    if (!std::erase(_listMaterialSelect, idItem)) _listMaterialSelect.push_back(idItem);
    UpdatePage();
}

void uiPetPiecesPage::UpdatePage() {
    if (!Pets()->GetCurrentPet()) return;
    // Turns the chosen things into amounts to spend, given the order of choice and the need. The
    // confirm button makes the same call, so what is shown is what gets stored.
    const auto chosen = Choose(_pieces, _listMaterialSelect, GetNeed());
    uint total = 0;
    for (const Pieces& one : chosen) total += one.amount;
    _txtChosen->FormatFill(guiManager::GetPetQualityName(_uMaterialQuality),
        guiManager::GetOverlayColorString(Format("{0}/{1}", {total, GetNeed()}), total >= GetNeed()));
    // With 15 of 20 the button is grey and dead; from 20 on it works.
    _btnConfirm->SetInteractable(total >= GetNeed());
    _btnConfirm->Get<Image>()->SetMaterial(total >= GetNeed() ? Ref<Material>() : guiManager::GetGrayMaterial());
    _list->Show(int(_pieces.size()), [this, chosen](int idx, Ref<Button> btn) {
        const Pieces& one = _pieces[size_t(idx)];
        // Looks in the result and not in the list of clicks: a thing that was clicked but left out
        // by Choose has no mark and shows 0.
        const auto spent = std::ranges::find(chosen, one.idItem, &Pieces::idItem);
        Wnd()->UpdateItemSlot(btn, Item::New(one.idItem));
        btn->Bind("select")->SetActive(spent != chosen.end());
        btn->Bind<Label>("text(overlay)")->SetText(Format("{0}/{1}", {spent == chosen.end() ? 0 : spent->amount, one.amount}));
        uiGameWnd::SetClick(btn, [this, id = one.idItem] { Toggle(id); });
    });
}

class guiPetUpgradeStarFriendly : public uiGameWnd {
public:
    void ShowPage(int page, uint quality, uint) override {  // 0: food, 1: pieces of a quality
        // A negative page leaves the visible page as it is.
        if (page >= 0) _pieces->SetActive(page == 1), _food->SetActive(page == 0);
        // Before the redraw, which would otherwise show the pieces of the former quality.
        if (page == 1) _pieces->Open(quality);
        UpdateUIInfo();
    }

private:
    void OnUpdateUI() override {
        if (Me()) _pieces->IsActive() ? _pieces->UpdatePage() : _food->UpdatePage();
    }
    Ref<uiPetFoodPage> _food = Bind("page(Food)");
    Ref<uiPetPiecesPage> _pieces = Bind("page(Pieces)");
};

static Registered<uiPetFoodPage, uiPetPiecesPage, guiPetUpgradeStarFriendly> registered;

}
