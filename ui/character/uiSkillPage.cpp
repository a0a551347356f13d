/*
 * Shows the hero's skills with details of the one being viewed, upgrades them and mounts them in
 * the places from which they are cast. Two values steer it: the skill being viewed, where XpSkill
 * stands for the burst, and the place being filled, where 0 means none. While a place is being
 * filled, a click on a learnt skill mounts it there instead of viewing it. Handlers change these
 * values or send a request, and UpdatePage then draws from the hero's data.
 */
#include "uiSkillPage.h"
#include "actors/Skill.h"
#include "actors/Steps.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "net/eMoneyType.h"
#include "ui/framework/Hero.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<uiSkillPage> registered;

// A learnt skill has the id of its present level. An unlearnt one has 0 and borrows the first
// level from the profession, whose entry lies one below it: an entry of 100 gives row 101. Without
// a profession the id stays 0.
Row<const AISkillData> GetSkillRow(uint skill) {
    const uint id = Me()->arrSkill[skill]->idSkill;
    const auto profession = Tables().GetProfessionData(Me()->ucProfession);
    return Tables().GetAISkillDataById(id || !profession ? id : profession->arrSkill[skill] + 1);
}

// Draws one slot for a learnt or an unlearnt skill. A slot whose row is missing is left as it was.
void ShowSkill(Ref<Button> slot, uint skill, bool isSelected) {
    const auto row = GetSkillRow(skill);
    if (!row) return;
    const bool isLearnt = Mine().HasSkill(row->id);
    slot->Bind<Image>("icon")->SetSprite(row->GetIcon());
    // A full cooldown overlay darkens a skill that is not learnt yet.
    slot->Bind<Image>("cool")->SetFill(isLearnt ? 0 : 1);
    slot->Bind("lock")->SetActive(!isLearnt);
    slot->Bind("select")->SetActive(isSelected);
    slot->Bind("level")->SetActive(isLearnt);
    slot->Bind<Label>("level/text(Level)")->SetText(std::to_string(Mine().GetSkillLev(row->id)));
    const Ref<languageSwitch> name = slot->Bind("text(Name)");
    // The name field holds the name of a learnt skill, and otherwise the level at which it can be
    // learnt.
    if (isLearnt) name->Get<Label>()->SetText(row->gtName.GetText());
    else name->FormatFill(row->uLearnLevel);
    name->Get<Label>()->SetColor(isLearnt ? Color::Bytes(247, 217, 163) : guiManager::GetOverlayColor(false));
}

void uiSkillPage::OnLoad() {
    for (uint i = 0; i < _arrSkill.size(); ++i) uiGameWnd::SetClick(_arrSkill[i], [this, i] { OnClickSkill(i); });
    for (uint i = 0; i < _arrPlace.size(); ++i) uiGameWnd::SetClick(_arrPlace[i], [this, i] { OnClickPlace(i); });
    _btnUpgrade->OnClick([this] { OnClickUpgradeSkill(); });
}

void uiSkillPage::UpdatePage() {
    ShowInfo();
    ShowPlaces();
    // The wording on the skills depends on whether the place being filled already holds one.
    // GetSkillInfoBySlot counts places from 1, as _idxSkillInstallOption does.
    const uint place = _idxSkillInstallOption, idText = Mine().GetSkillInfoBySlot(place) ? 139 : 138;
    for (uint i = 0; i < _arrSkill.size(); ++i) {
        const auto& skill = *Me()->arrSkill[i];
        // While a place is being filled, no skill is marked as selected; the mark sits on the
        // place instead.
        ShowSkill(_arrSkill[i], i, !place && i == _idxSkillInfoView);
        // The offer to mount appears on learnt skills that are not already in this very place. One
        // mounted in another place gets it too.
        _arrSkill[i]->Bind("set")->SetActive(place && skill.idSkill && skill.ucInstall != place);
        _arrSkill[i]->Bind<Label>("set/text")->SetText(guiManager::GetGameText(idText));
    }
    _tfHint->SetActive(place);
}

// An unlearnt skill is ruled out before its step is asked for.
static bool CanUpgrade(uint skill) { return Me()->arrSkill[skill]->idSkill && IsDue(Mine(), SkillStep(Mine(), skill)); }

// Two things make the page due: a skill that can be upgraded, or a free place once there are
// enough learnt skills to fill all three. With two learnt skills a free place does not count.
bool uiSkillPage::IsDue() {
    if (!Mine().IsOpen(eLTSkill)) return false;
    const auto isFree = [](uint place) { return !Mine().GetSkillInfoBySlot(place + 1); };
    return AnyBelow(uint(_arrSkill.size()), CanUpgrade) || (Mine().GetSkillLearnAmount() >= Places && AnyBelow(Places, isFree));
}
void uiSkillPage::UpdateRedPoints() {
    for (uint i = 0; i < _arrSkill.size(); ++i) _arrSkill[i]->Bind("red")->SetActive(CanUpgrade(i));
}

// A temporary skill does the calculation, so the hero's own cooldowns are not started. The runes
// must be set before StartCoolDown, since the length is read after it. Without info, as for the
// burst or an unlearnt skill, the runes are left out.
static float CoolSeconds(const AISkillData& row, const Shared<_stSkill>& info) {  // with what its runes save
    Skill skill(*Hero());
    skill.Create(row.id, 0);
    if (const auto profession = Tables().GetProfessionData(Me()->ucProfession); info && profession) skill.SetRune(*profession, info);
    skill.StartCoolDown();
    return skill.GetSkillCoolMaxSec();
}

// The burst has no entry among the hero's skills. It takes its row from XpRow and has neither info
// nor a step, which the lines below use to tell it from the others.
void uiSkillPage::ShowInfo() {
    const bool isXP = _idxSkillInfoView == XpSkill;
    const auto row = isXP ? Tables().GetAISkillDataById(XpRow) : GetSkillRow(_idxSkillInfoView);
    if (!row) return;
    const Shared<_stSkill> info = isXP ? nullptr : Mine().GetSkillInfo(row->id);
    const Step step = info ? SkillStep(Mine(), _idxSkillInfoView) : Step();
    _imgIcon->SetSprite(row->GetIcon());
    _txtName->SetText(row->gtName.GetText());

    _txtLevel->SetActive(!isXP);
    // A learnt skill shows its level, an unlearnt one the level that it requires.
    if (info) _txtLevel->Get<languageSwitch>()->FormatFill(info->usLevel);
    else _txtLevel->SetText(guiManager::GetLevelText(268, row->uLearnLevel));
    _txtLevel->SetColor(info || isXP ? Color::Bytes(255, 216, 138) : guiManager::GetOverlayColor(false));

    const bool isXpOpen = Mine().IsOpen(eLTXPSkill);
    _txtXP->SetActive(isXP);
    _txtXP->SetText(isXpOpen ? _txtXP->Get<languageSwitch>()->GetORGTxt() : guiManager::GetSystemOpenTip(eLTXPSkill));
    _txtXP->SetColor(guiManager::GetOverlayColor(isXpOpen));

    // No further step means the maximum just for a learnt skill; an unlearnt one has no step
    // either, so info has to be asked as well.
    _tfMax->SetActive(info && !step.kind);
    _btnUpgrade->SetActive(step.kind);
    _txtCost->SetActive(step.kind);
    // A missing requirement is named before the price. Otherwise the text sets the hero's coins
    // against the cost, such as 800/500, in the good colour if they suffice.
    _txtCost->SetText(step.needs ? guiManager::GetGameText(236, step.needs) : Format("<sprite=1>{0}/{1}", {Me()->uCoin, step.coins}));
    _txtCost->SetColor(guiManager::GetOverlayColor(!step.needs && Me()->uCoin >= step.coins));

    _txtDesc->SetText(row->gtDesc.GetText() + "   " + Format(Tables().GetGameTextByORG("冷却:{0}秒"), {CoolSeconds(*row, info)}));
    _txtEffect->SetText(row->gtEffect.GetText());
    const auto next = Tables().GetAISkillDataById(row->id + 1);
    // The following level is hidden for the burst and for a skill at its maximum. An unlearnt
    // skill still shows it.
    _tfNext->SetActive(!isXP && !(info && !step.kind));
    if (next) _txtNext->SetText(next->gtEffect.GetText());
}

// Places open one by one with the number of learnt skills: with two learnt, indices 0 and 1 are
// open and 2 is locked. The last index, equal to Places, is the burst and counts as open.
void uiSkillPage::ShowPlaces() {
    const uint learnt = Mine().GetSkillLearnAmount();
    for (uint place = 0; place < _arrPlace.size(); ++place) {
        const Ref<Button> slot = _arrPlace[place];
        const bool isXP = place == Places, isOpen = isXP || place < learnt;
        const auto info = isXP ? nullptr : Mine().GetSkillInfoBySlot(place + 1);
        // An empty place asks for row 0 and is treated as having none, which brings up the plus
        // sign.
        const auto row = Tables().GetAISkillDataById(isXP ? XpRow : info ? info->idSkill : 0);
        slot->Get<Button>()->SetInteractable(isOpen);
        slot->Bind("lock")->SetActive(!isOpen);
        slot->Bind("add")->SetActive(isOpen && !row);
        slot->Bind("icon")->SetActive(isOpen && row);
        if (row) slot->Bind<Image>("icon")->SetSprite(row->GetIcon());
        slot->Bind("select")->SetActive(isXP ? _idxSkillInfoView == XpSkill : _idxSkillInstallOption == place + 1);
        const Ref<languageSwitch> limit = slot->Bind("text(Name)");
        limit->SetActive(!isOpen);
        const auto profession = Tables().GetProfessionData(Me()->ucProfession);
        // A locked place names the level of the skill with the same index in the profession,
        // because learning one more skill is what opens it.
        const auto first = isOpen || !profession ? nullptr : Tables().GetAISkillDataById(profession->arrSkill[place] + 1);
        if (first) limit->FormatFill(first->uLearnLevel);
    }
}

// Clicking a place starts filling it, and clicking it again stops: index 1 sets the choice to 2,
// and a second click sets it back to 0. The burst cannot be filled, so it is viewed instead and
// ends a choice under way.
void uiSkillPage::OnClickPlace(uint place) {
    if (place == Places) _idxSkillInfoView = XpSkill;
    // The next skill that is chosen goes there.
    _idxSkillInstallOption = place == Places || _idxSkillInstallOption == place + 1 ? 0 : place + 1;
    UpdatePage();
}

// The choice of a place is used up by this click, whatever comes of it. An unlearnt skill is
// viewed even then. Before a boss or inside a copy a tip is shown instead of mounting, and a skill
// already in that place causes no request.
void uiSkillPage::OnClickSkill(uint skill) {
    const uint place = std::exchange(_idxSkillInstallOption, 0);
    const auto& info = *Me()->arrSkill[skill];
    if (!place || !info.idSkill) _idxSkillInfoView = skill;
    else if (GameMapManager::Instance()->Ready4Boss() || GameMapManager::Instance()->IsInGameCopy())
        guiManager::ShowTip(Red, guiManager::GetGameText(218));
    else if (info.ucInstall != place) Server().Request_Action(actionSkillMount, info.idSkill, place);
    UpdatePage();
}

// The requirement is checked before the coins, so the player is not sent to get money for a step
// that is not open yet.
void uiSkillPage::OnClickUpgradeSkill() {
    const Step step = SkillStep(Mine(), _idxSkillInfoView);
    if (step.needs) return guiManager::ShowTip(Red, guiManager::GetGameText(236, step.needs));
    if (Me()->uCoin < step.coins) return guiManager::OnNeedMoreMoney(eMoneyCoin);
    Server().Request_Action(actionSkillUnlockUpgrade, _idxSkillInfoView);
}

}
