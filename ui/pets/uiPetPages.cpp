// How a companion grows up, and how it rises in stars.
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "data/eCommonTipType.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"

namespace game {

static const PetConfig& Config() { return Tables().GetPetConfig(); }

// Both the button and its red point follow LevelStep(), which tells whether the companion next
// needs food, a break or nothing. Affection is only shown here; its button opens page 0 of the
// dialog that the star page opens with page 1.
class uiPetGrowPage : public uiPage {
    void OnLoad() override {
        _btnFeed->OnClick([this] { OnClickPetFeed(); });
        _btnAffection->OnClick([] { guiManager::Open(eDlgPetUpgradeStarFriendly, 0); });
    }
    // Three things call for attention: a level to feed or break, a step of affection, or a
    // companion whose position flag is 0 while a fight slot stands empty. The qualified
    // game::IsDue is needed because this method hides the free function of the same name.
    bool IsDue() override {
        const auto pet = Pets()->GetCurrentPet();
        return pet &&
               (IsDueFeed(*pet) || game::IsDue(Mine(), AffectionStep(Mine(), *pet)) || (!pet->ucPositionFlag && IsEmptyFightSlot(Mine())));
    }
    // A break has its own test because it is paid through its step, so CanPay() decides it, while
    // feeding is left to IsFeedDue().
    static bool IsDueFeed(const _stPet& pet) {
        const Step step = LevelStep(Mine(), pet);
        return IsFeedDue(Mine(), pet) || (step.kind == Step::Break && CanPay(Mine(), step));
    }
    void UpdatePage() override;
    void UpdateRedPoints() override;
    void OnClickPetFeed();
    Ref<Button> _btnFeed = Bind("Button(Feed)"), _btnAffection = Bind("Button(Affection)"), _btnMaterial = Bind("material");
    Ref<Image> _imgLevel = Bind("level/fill"), _imgAffection = Bind("affection/fill");
    Ref<Label> _txtLevel = Bind("level/text"), _txtAffection = Bind("affection/text");
    Ref<languageSwitch> _txtAffectionLevel = Bind("text(Affection)");
};

// At the last level, or when the table gives no need, the bar is full, which also avoids dividing
// by zero. Otherwise 30 of 120 fills a quarter and reads "30/120".
static void ShowBar(Ref<Image> fill, Ref<Label> text, uint exp, uint need, bool isLast) {
    fill->SetFill(isLast || !need ? 1 : float(exp) / float(need));
    text->SetText(isLast ? "MAX" : Format("{0}/{1}", {exp, need}));
}

void uiPetGrowPage::UpdatePage() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const uint quality = Tables().GetPetData(pet->id)->uQuality;
    // The lists begin with level 1 at index 0, so level 3 reads entry 2. A level past the end of
    // the list yields 0, which ShowBar() draws as a full bar.
    const auto needs = [](const std::vector<uint>& list, uint level) { return Has(list, level - 1) ? list[level - 1] : 0; };
    const Step step = LevelStep(Mine(), *pet);
    ShowBar(_imgLevel, _txtLevel, pet->uExp, needs(Config().listLevelExpPerQuality[quality], pet->usLevel), !step.kind);
    // Affection level 0 is read as level 1, so its bar measures against the first entry of the
    // list.
    ShowBar(_imgAffection, _txtAffection, pet->uFriendlyExp, needs(Config().listFriendlyLevelExp, std::max<uint>(pet->ucFriendlyLev, 1)),
        pet->ucFriendlyLev >= Config().uMaxFriendlyLevel);
    _txtAffectionLevel->FormatFill(pet->ucFriendlyLev);
    // Without a step there is no item to make, so the cost slot is handed null and the button
    // below falls back to text 145.
    const auto material = step.kind ? Item::New(step.idItem) : nullptr;
    if (material) material->SetOverlayNum(int(step.amount));
    Wnd()->UpdateCostSlot(_btnMaterial, material);
    _btnFeed->Bind<Label>("text")->SetText(guiManager::GetGameText(step.kind == Step::Break ? 261 : step.kind ? 239 : 145));
}

void uiPetGrowPage::UpdateRedPoints() {
    const auto pet = Pets()->GetCurrentPet();
    _btnFeed->Bind("red")->SetActive(pet && IsDueFeed(*pet));
    _btnAffection->Bind("red")->SetActive(pet && game::IsDue(Mine(), AffectionStep(Mine(), *pet)));
}

// With no companion the step stays a default one, whose kind is empty, so a single test covers
// both "nobody" and "nothing to do". The material is asked for before the kind of step is looked
// at, so a break and a feed share that check.
void uiPetGrowPage::OnClickPetFeed() {
    const auto pet = Pets()->GetCurrentPet();
    const Step step = pet ? LevelStep(Mine(), *pet) : Step();
    if (!step.kind || !guiManager::HasOrBuy(step.idItem, step.amount)) return;
    if (step.kind == Step::Break) return Server().Request_Action(actionPetBreak, 0, 0, 0, pet->id);
    if (step.needs) return guiManager::ShowTip(Red, guiManager::GetGameText(134));  // it never outgrows its hero
    Server().Request_Action(actionPetFeed, step.idItem, 1, 0, pet->id);
}

class uiPetStarPage : public uiPage {
    // Blood and variation work alike, so one row names the button, the companion's level, the
    // table of highest levels by stars and the tip shown while it is closed. The pointers to
    // members let the same code read either field.
    struct Track {
        const char* button;
        uint8_t _stPet::* level;
        std::vector<uint> PetConfig::* most;
        uint idText;
    };
    static constexpr Track s_tracks[] = {{"Button(Blood)", &_stPet::ucBloodFromLev, &PetConfig::listBloodMaxLevelEveryStars, 259},
        {"Button(Variation)", &_stPet::ucVariationLev, &PetConfig::listVariationMaxLevelEveryStars, 260}};
    // The first star count whose highest level isn't 0 opens the track: {0, 0, 5} gives 3.
    static uint GetOpenStars(const Track& track) {  // 0: it never opens
        const auto& most = Config().*track.most;
        for (uint stars = 1; stars <= most.size(); ++stars)
            if (most[stars - 1]) return stars;
        return 0;
    }
    void OnLoad() override;
    bool IsDue() override { return Pets()->GetCurrentPet() && IsStarDue(Mine(), *Pets()->GetCurrentPet()); }
    void UpdatePage() override;
    void OnClickUpgradeStar();
    void OnClickTrack(uint which);
    void OnClickResetPet();
    Ref<SceneObject> _tfUpgrade = Bind("upgrade"), _tfMax = Bind("text(Max)");
    Ref<uiAttributes> _attributes = Bind("attributes");
    std::vector<Ref<Button>> _arrPiece = Bind("pieces")->GetBelow<Button>();
};

static Registered<uiPetGrowPage, uiPetStarPage> registered;

void uiPetStarPage::OnLoad() {
    // Slot 0 holds the companion's own pieces, which aren't chosen, so it gets no click. The
    // quality is captured by value, since the loop variable is gone when the click comes.
    for (uint quality = 1; quality < _arrPiece.size(); ++quality)
        _arrPiece[quality]->OnClick([quality] { guiManager::Open(eDlgPetUpgradeStarFriendly, 1, quality); });
    for (uint which = 0; which < std::size(s_tracks); ++which)
        Bind<Button>(s_tracks[which].button)->OnClick([this, which] { OnClickTrack(which); });
    Bind<Button>("Button(Star)")->OnClick([this] { OnClickUpgradeStar(); });
    Bind<Button>("Button(Reset)")->OnClick([this] { OnClickResetPet(); });
}

void uiPetStarPage::UpdatePage() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const bool isLast = pet->ucStarLev >= PetConfig::Stars;
    const RoleAttr now = GetStarAttr(*pet, false), next = GetStarAttr(*pet, true);
    // At the last star there is no next one to compare with, so an empty row is passed for it.
    _attributes->Show(&now, isLast ? Row<const RoleAttr>() : Row<const RoleAttr>(&next));
    // Kept outside the loop so that it carries over: if the first track opens at 3 stars and the
    // second never does, both look locked below 3. A first track that never opens would leave it
    // at 0 and show no lock.
    uint opens = 0;
    for (const Track& track : s_tracks) {
        if (const uint stars = GetOpenStars(track)) opens = stars;  // one that never opens looks like the one before
        const bool isLocked = pet->ucStarLev < opens;
        const Ref<Button> button = Bind(track.button);
        button->Bind("lock")->SetActive(isLocked);
        button->Get<Image>()->SetMaterial(isLocked ? guiManager::GetGrayMaterial() : nullptr);
    }
    _tfUpgrade->SetActive(!isLast);
    _tfMax->SetActive(isLast);
    const auto need = GetStarNeed(*pet);
    // The slots index need, which has four entries, so the scene may hold at most four of them, in
    // order of quality.
    for (uint quality = 0; quality < _arrPiece.size(); ++quality) {
        const Ref<Button> slot = _arrPiece[quality];
        slot->SetActive(need[quality]);
        if (!need[quality]) continue;
        const auto& chosen = Pets()->starPieces[quality];
        slot->Bind("add")->SetActive(quality && chosen.empty());
        if (!quality) {  // his own pieces; those of others are chosen
            const auto own = Item::New(Tables().GetPetData(pet->id)->idPieces);
            own->SetOverlayNum(int(need[0]));
            Wnd()->UpdateCostSlot(slot, own);
            continue;
        }
        // Several items may be chosen for one quality; the first lends its icon. The number is the
        // amount needed, and its colour tells whether anything has been chosen.
        Wnd()->UpdateItemSlot(slot, chosen.empty() ? nullptr : Item::New(chosen[0].first));
        slot->Bind("text(overlay)")->SetActive(true);
        slot->Bind<Label>("text(overlay)")->SetText(guiManager::GetOverlayColorString(std::to_string(need[quality]), !chosen.empty()));
    }
}

// Builds a flat list of item and amount in turn, own pieces first: 20 of item 7 and 5 of item 8
// become {7, 20, 8, 5}. Each early return comes before the request, so an incomplete choice sends
// nothing and stays as it was.
void uiPetStarPage::OnClickUpgradeStar() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const auto need = GetStarNeed(*pet);
    // Four zeros mean that nothing can be paid for, so no empty request goes out.
    if (need == std::array<uint, 4>{}) return;
    std::vector<uint> words;
    const uint idOwn = Tables().GetPetData(pet->id)->idPieces;
    if (need[0] && !guiManager::HasOrBuy(idOwn, need[0])) return;
    if (need[0]) words = {idOwn, need[0]};
    for (uint quality = 1; quality < need.size(); ++quality) {
        if (!need[quality]) continue;
        const auto& chosen = Pets()->starPieces[quality];
        if (chosen.empty()) return guiManager::ShowTip(Red, guiManager::GetGameText(103));
        for (const auto& [idItem, amount] : chosen) words.push_back(idItem), words.push_back(amount);
    }
    Server().Request_Action(actionPetUpgradeStar, words, 0, 0, pet->id);
    // The choice lives outside the page, in what Pets() returns, so it must be emptied by hand, or
    // a second click would offer the same pieces again. The refresh then redraws the slots without
    // them.
    Pets()->starPieces = {};
    Wnd()->UpdateUIInfo();
}

void uiPetStarPage::OnClickTrack(uint which) {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const Track& track = s_tracks[which];
    const auto& most = Config().*track.most;
    // Open takes a level above 0 as well as a highest level above 0 at the present stars, which is
    // stricter than the lock drawn in UpdatePage(). Has() must stay before the read, as it guards
    // the index.
    const bool isOpen = (*pet).*track.level && Has(most, pet->ucStarLev - 1) && most[pet->ucStarLev - 1u];
    if (isOpen) guiManager::Open(eDlgPetBloodVariation, int(which));
    else guiManager::ShowTip(Red, guiManager::GetGameText(track.idText, GetOpenStars(track)));
}

// Room is checked before anything else: with 14 empty slots the click ends there, with 15 it goes
// on. Nothing is reset here; the dialog gets the companion's id.
void uiPetStarPage::OnClickResetPet() {
    constexpr uint places = 15;  // for all that comes back
    if (Mine().GetBackpack().GetEmptySlotAmount() < places) return guiManager::OnEquipmentSlotLess();
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    if (CanReset(*pet)) guiManager::Open(eDlgCommon, eCommonTipResetPet, pet->id);
    else guiManager::ShowTip(Green, guiManager::GetGameText(377));
}

}
