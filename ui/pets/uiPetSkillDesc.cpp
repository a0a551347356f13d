/*
 * Describes one skill of the selected companion and offers the upgrade of the soul skill. Show()
 * remembers which skill is meant, then UpdatePage() has it gathered into a Text and puts that on
 * the labels, hiding those without words. GetSelected() gives the table row and may be set while
 * GetCurrentPet() is null; then the skill is shown as it would be at level 1.
 */
#include "uiPetSkillDesc.h"
#include "actors/Strength.h"
#include "data/AISkillData.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiPetSkillDesc> registered;

void uiPetSkillDesc::OnLoad() {
    Bind<Button>("Button(Upgrade)")->OnClick([] {
        const auto pet = Pets()->GetCurrentPet();
        if (!pet) return;
        const Step step = SoulStep(*pet);
        // The step is worked out anew at the click, so the cost fits the companion's present
        // level.
        if (guiManager::HasOrBuy(step.idItem, step.amount)) Server().Request_Action(actionPetUpgradePVPSoulSkill, 0, 0, 0, pet->id);
    });
}

// The skill must be stored before UpdatePage(), which chooses by it.
void uiPetSkillDesc::Show(uint skill) {
    _skill = skill;
    SetActive(true);
    UpdatePage();
}

static std::string DescriptionOf(uint idSkill) {
    const auto skill = Tables().GetAISkillDataById(idSkill);
    return skill ? skill->gtDesc.GetText() : guiManager::GetGameText(254);
}

// The active skill has no level of its own: it follows the stars.
uiPetSkillDesc::Text uiPetSkillDesc::DescribeSkill(bool isSoul) const {
    const PetData& row = *Pets()->GetSelected();
    const auto pet = Pets()->GetCurrentPet();
    const uint begin = isSoul ? row.idSoulSkillBegin : row.idActiveSkillBegin;
    uint level = 0;
    if (pet) level = isSoul ? pet->ucPVPSoulSkillLev : pet->ucStarLev;
    // The levels of a skill have consecutive ids after begin: with begin 500, level 3 shows 503
    // and names 504 as the next. Level 0 is shown as level 1, so begin itself isn't used.
    const uint idShown = begin + std::max(level, 1u);
    Text text{.kind = guiManager::GetGameText(isSoul ? 258 : 252),
        .level = level ? std::to_string(level) : "",
        .now = DescriptionOf(idShown)};
    if (const auto skill = Tables().GetAISkillDataById(idShown)) {
        text.icon = skill->GetIcon();
        text.name = skill->gtName.GetText();
    }
    if (!pet) text.needs = guiManager::GetGameText(253);
    else if (level < (isSoul ? Tables().GetPetConfig().uPvpSoulSkillMaxLevel : PetConfig::Stars)) {
        text.next = DescriptionOf(begin + level + 1);
        if (!isSoul) text.needs = guiManager::GetGameText(255, level + 1);
    }
    return text;
}

uiPetSkillDesc::Text uiPetSkillDesc::DescribeGenius() const {
    const PetConfig& config = Tables().GetPetConfig();
    const PetData& row = *Pets()->GetSelected();
    const auto pet = Pets()->GetCurrentPet();
    const uint level = pet ? GetGeniusSkillLevel(*pet) : 0;
    const auto effect = [&](uint at) {
        std::string desc = Tables().GetAttrFunData(row.idGeniusSkillAttrFun, float(at)).GetDesc();
        // Puts a space after each closing colour tag. The 8 is the length of the tag, and moving
        // end past it keeps the search from finding the same tag again.
        for (size_t end = 0; (end = desc.find("</color>", end)) != desc.npos;) desc.insert(end += 8, " ");
        return desc;
    };
    Text text{.icon = row.GetGeniusSkillIcon(),
        .name = row.gtGeniusSkillName.GetText(),
        .kind = guiManager::GetGameText(256),
        .level = level ? std::to_string(level) : ""};
    // Without a companion this previews level 1; one that is owned but still at level 0 gets text
    // 155 instead.
    text.now = level || !pet ? effect(std::max(level, 1u)) : guiManager::GetGameText(155);
    if (pet && level < config.GetGeniusSkillMaxLevel()) text.next = effect(level + 1);
    if (level < config.GetGeniusSkillMaxLevel())
        text.needs = guiManager::GetGameText(257, config.GetGeniusSkillNextLevelNeddFriendlyLevel(level));
    return text;
}

void uiPetSkillDesc::UpdatePage() {
    if (!Pets()->GetSelected()) return;
    const Text text = _skill == GeniusSkill ? DescribeGenius() : DescribeSkill(_skill == SoulSkill);
    const auto pet = Pets()->GetCurrentPet();
    const auto show = [this](const char* label, const std::string& words) {
        Bind(label)->SetActive(!words.empty()), Bind<Label>(label)->SetText(words);
    };
    Bind<Image>("image(Skill)")->SetSprite(text.icon);
    show("text(Name)", text.name);
    show("text(Kind)", text.kind);
    show("text(Level)", text.level.empty() ? "" : Format("Lv. {0}", {text.level}));
    show("text(Effect)", text.now);
    show("text(Next)", text.next);
    show("text(Needs)", text.needs);
    Bind("next")->SetActive(!text.next.empty());
    // An empty next also occurs without a companion, so pet must be tested too before this is
    // called the last level.
    Bind("text(Max)")->SetActive(pet && text.next.empty());
    // Only the soul skill is paid for on this page; for the others the step stays empty and the
    // upgrade area is hidden.
    const Step step = _skill == SoulSkill && pet ? SoulStep(*pet) : Step();
    Bind("upgrade")->SetActive(step.kind);
    if (!step.kind) return;
    const auto material = Item::New(step.idItem);
    material->SetOverlayNum(int(step.amount));
    Wnd()->UpdateCostSlot(Bind("upgrade/material"), material);
}

}
