/*
 * Shows the talents of the current companion and sends the requests that raise or break them,
 * singly or all at once. PetSkillStep() decides what each row offers, and the two buttons for all
 * talents rely on plans made from the coins or the material at hand. How far a talent may grow
 * depends on the companion's stars, through MostAt(). Nothing is changed locally: a click only
 * sends requests or shows what is lacking.
 */
#include "uiPetTalentPage.h"
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiPicAnim.h"

namespace game {

static Registered<uiPetTalentPage> registered;

static const PetConfig& Config() { return Tables().GetPetConfig(); }
// Stars count from 1 and the list from 0, so stars must be at least 1.
static uint MostAt(uint stars) { return At(Config().vecPassiveSkillMaxLevelEveryStars, stars - 1); }
// With highest levels {10, 10, 20}, a companion of 1 star gets 3, since 2 stars bring nothing
// more. If no later entry is higher, its present stars come back.
static uint StarsForMore(const _stPet& pet) {  // that let talents grow further
    const uint most = MostAt(pet.ucStarLev);
    for (uint stars = pet.ucStarLev; stars <= Config().vecPassiveSkillMaxLevelEveryStars.size(); ++stars)
        if (MostAt(stars) > most) return stars;
    return pet.ucStarLev;
}

void uiPetTalentPage::OnLoad() {
    for (uint i = 0; i < _arrRow.size(); ++i)
        _arrRow[i]->Bind<Button>("Button(Upgrade)")->OnClick([this, i] { OnClickPassiveSkillUpgrade(i); });
    _btnOnekeyUpgrade->OnClick([this] { OnClickPassiveSkillOnekeyUpgrade(); });
    _btnOnekeyBreak->OnClick([this] { OnClickPassiveSkillOnekeyBreak(); });
}

bool uiPetTalentPage::IsDue() { return Pets()->GetCurrentPet() && IsPetSkillDue(Mine(), *Pets()->GetCurrentPet()); }

void uiPetTalentPage::UpdatePage() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const RoleAttr attr = GetPassiveSkillAttr(*pet, false);
    // Gathered over the rows to choose between the two buttons below them.
    bool hasBreak = false, hasRaise = false;
    for (uint i = 0; i < _arrRow.size(); ++i) {
        const Ref<SceneObject> row = _arrRow[i];
        const Step step = PetSkillStep(*pet, i);
        const uint held = step.idItem ? Mine().GetBackpack().QueryItemAmount(step.idItem) : 0;
        // A break stays in colour even at the highest level for the stars; other rows turn grey
        // there but can still be clicked, and the click tells why.
        const bool isBreak = step.kind == Step::Break, isGray = !isBreak && pet->arrPassiveSkillLev[i] >= MostAt(pet->ucStarLev);
        hasBreak |= isBreak, hasRaise |= step.kind == Step::Raise;
        row->Bind<Image>("icon")->SetSprite(guiManager::GetRoleAttrTypeIcon(i));
        row->Bind<Label>("text(Name)")->SetText(GetAttrDesPrefix(i));
        row->Bind<languageSwitch>("text(Level)")->FormatFill(pet->arrPassiveSkillLev[i]);
        row->Bind<Label>("text(Value)")->SetText("+" + attr.GetValDesc(i, false));
        row->Bind("text(Max)")->SetActive(!step.kind);
        row->Bind("Button(Upgrade)")->SetActive(step.kind);
        // A break shows held against needed, such as "3/5", coloured by whether it suffices;
        // otherwise the price in coins stands here.
        row->Bind<Label>("Button(Upgrade)/text(Price)")
            ->SetText(isBreak ? guiManager::GetOverlayColorString(Format("{0}/{1}", {held, step.amount}), held >= step.amount)
                              : std::to_string(step.coins));
        const auto material = isBreak ? Tables().GetItemData(step.idItem) : nullptr;
        row->Bind<Image>("Button(Upgrade)/image")->SetSprite(material ? material->GetIcon() : guiManager::GetMoneyIconByType(eMoneyCoin));
        row->Bind<Label>("Button(Upgrade)/text")->SetText(guiManager::GetGameText(isBreak ? 261 : 239));
        row->Bind<Image>("Button(Upgrade)")->SetMaterial(isGray ? guiManager::GetGrayMaterial() : nullptr);
    }
    // One talent waiting for a break is enough to hide the common upgrade, so at most one of the
    // two buttons is seen.
    _btnOnekeyUpgrade->SetActive(hasRaise && !hasBreak);
    _btnOnekeyBreak->SetActive(hasBreak);
}

void uiPetTalentPage::ShowUpgrade(uint idx) {
    if (idx < _arrRow.size()) _arrRow[idx]->Bind<uiPicAnim>("effect")->PlaAnim(0);
}

// A break is handled first and returns, so the limits of stars and coins below apply to raising
// alone. Those are tested from the most basic to the least: whether the talent is open, whether it
// may still grow, then the price.
void uiPetTalentPage::OnClickPassiveSkillUpgrade(uint idx) {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const Step step = PetSkillStep(*pet, idx);
    if (step.kind == Step::Break) {
        if (guiManager::HasOrBuy(step.idItem, step.amount)) Server().Request_Action(actionPetPassiveSkillBreak, idx, 0, 0, pet->id);
        return;
    }
    const uint opens = Config().arrPassiveOpenStarsLevel[idx], level = pet->arrPassiveSkillLev[idx], most = MostAt(pet->ucStarLev);
    if (pet->ucStarLev < opens) return guiManager::ShowTip(Red, guiManager::GetGameText(396, opens));
    // Exactly at the limit the tip names the stars that lift it; a level above the limit gets a
    // different text.
    if (level >= most)
        return guiManager::ShowTip(Red, level == most ? guiManager::GetGameText(398, StarsForMore(*pet)) : guiManager::GetGameText(397));
    if (Me()->uCoin < step.coins) return guiManager::ShowTip(Red, guiManager::GetGameText(102));
    Server().Request_Action(actionPetUpgradePassiveSkill, idx, 0, 0, pet->id);
}

// The plan is made from one reading of the coins, and each talent sends a single request with its
// number of levels; zeros are skipped. What can be afforded is sent before the tip about missing
// coins, and the tip about stars appears only if nothing was planned and coins weren't the reason.
void uiPetTalentPage::OnClickPassiveSkillOnekeyUpgrade() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const SkillPlan plan = PlanPetSkills(*pet, Me()->uCoin);
    for (uint i = 0; i < plan.levels.size(); ++i)
        if (plan.levels[i]) Server().Request_Action(actionPetUpgradePassiveSkill, i, plan.levels[i], 0, pet->id);
    if (plan.isShort) guiManager::ShowTip(Red, guiManager::GetGameText(102));
    else if (plan.levels == std::array<uint, 5>{}) guiManager::ShowTip(Red, guiManager::GetGameText(398, StarsForMore(*pet)));
}

void uiPetTalentPage::OnClickPassiveSkillOnekeyBreak() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const uint idMaterial = Config().idPassiveSkillBreakMaterial;
    const SkillPlan plan = PlanPetBreaks(*pet, Mine().GetBackpack().QueryItemAmount(idMaterial));
    // Unlike the upgrade, the request carries no count, so each talent with a planned break sends
    // one.
    for (uint i = 0; i < plan.levels.size(); ++i)
        if (plan.levels[i]) Server().Request_Action(actionPetPassiveSkillBreak, i, 0, 0, pet->id);
    LetRead(_btnOnekeyUpgrade);  // it takes this one's place, and millions of coins
    // Comes after the requests, so a shortage doesn't hold back the breaks that can be paid.
    if (plan.isShort) guiManager::Open(eDlgDiamondBuy, 0, idMaterial);
}

}
