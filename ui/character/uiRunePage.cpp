/*
 * Shows the runes of a chosen skill and lets the player unlock or upgrade one of them. Two
 * indices, the chosen skill and the chosen rune, are the state that ties it together: clicks
 * change them and have the window redraw, and the drawing code and the requests read them.
 * RuneStep tells what the next step of a rune costs or still needs, and the red points, the
 * buttons and the click on upgrade each ask it anew.
 */
#include "uiRunePage.h"
#include "actors/Account.h"
#include "actors/Steps.h"
#include "data/AISkillData.h"
#include "data/StatusData.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "ui/framework/uiButtonDisable.h"
#include "uiSkillPage.h"

namespace game {

static Registered<uiRunePage> registered;

void uiRunePage::OnLoad() {
    // Choosing another skill goes back to its first rune. The handlers redraw through the window
    // instead of calling UpdatePage, so what else the window shows is brought up to date too.
    for (uint i = 0; i < _arrSkill.size(); ++i)
        uiGameWnd::SetClick(_arrSkill[i],
            [this, i] { _idxRuneSelectSkill = i, _idxRuneSelectRune = 0, uiGameWnd::Of(Object())->UpdateUIInfo(); });
    for (uint i = 0; i < _arrRune.size(); ++i)
        uiGameWnd::SetClick(_arrRune[i], [this, i] { _idxRuneSelectRune = i, uiGameWnd::Of(Object())->UpdateUIInfo(); });
    _btnUpgrade->OnClick([this] { OnClickRuneUpgrade(); });
    // Unlocking and upgrading are the same request; the level the rune has at that time tells them
    // apart.
    _btnActive->OnClick([this] { Server().Request_Action(actionSkillRuneUnlockUpgrade, _idxRuneSelectSkill, _idxRuneSelectRune); });
}

void uiRunePage::UpdatePage() {
    for (uint i = 0; i < _arrSkill.size(); ++i) ShowSkill(_arrSkill[i], i, i == _idxRuneSelectSkill);
    for (uint i = 0; i < _arrRune.size(); ++i) ShowRune(i);
    ShowAction();
}

// A closed rune system gives no red point, whatever the step itself says.
static bool IsRuneDue(uint skill, uint rune) { return Mine().IsOpen(eLTRune) && IsDue(Mine(), RuneStep(Mine(), skill, rune)); }
static bool HasDueRune(uint skill) {
    return AnyBelow(4, [skill](uint rune) { return IsRuneDue(skill, rune); });
}

// One due rune of one skill is enough, even if that skill is not the chosen one.
bool uiRunePage::IsDue() { return AnyBelow(uint(_arrSkill.size()), HasDueRune); }
void uiRunePage::UpdateRedPoints() {
    for (uint i = 0; i < _arrSkill.size(); ++i) _arrSkill[i]->Bind("red")->SetActive(HasDueRune(i));
    // The marks on the runes belong to the chosen skill, so they have to be refreshed when another
    // skill is chosen.
    for (uint i = 0; i < _arrRune.size(); ++i) _arrRune[i]->Bind("red")->SetActive(IsRuneDue(_idxRuneSelectSkill, i));
}

void uiRunePage::ShowRune(uint rune) {
    const Ref<Button> row = _arrRune[rune];
    const uint level = Me()->arrSkill[_idxRuneSelectSkill]->arrRuneLevel[rune];
    row->Bind("on")->SetActive(rune == _idxRuneSelectRune);
    const SkillConfig& config = Tables().GetSkillConfig();
    // The rows of a rune follow one another by level, and level 0 borrows the row of level 1 so
    // that a locked rune can be described. With a first id of 500, levels 0 and 1 give 500 and
    // level 3 gives 502.
    const uint id = config.arrSkillRuneID[_idxRuneSelectSkill][rune] + (level ? level - 1 : 0);
    const auto status = Tables().GetStatusData(id);
    // Without its row the rune keeps the icon and texts it had; just the selection mark above has
    // been set by then.
    if (!status) return Log::Error("Lost Rune Stataus " + std::to_string(id));
    row->Bind<Image>("icon")->SetSprite(status->GetIcon());
    row->Bind<Image>("icon")->SetMaterial(level ? Ref<Material>() : guiManager::GetGrayMaterial());
    const std::string name = status->gtName.GetText(),
                      limit = "  " + guiManager::GetLevelText(268, config.arrSkillRuneUnlock[_idxRuneSelectSkill][rune]);
    // An unlocked rune shows its name and level. A locked one shows its name in the warning colour
    // with the level at which it can be unlocked.
    if (level) row->Bind<languageSwitch>("text(Name)")->FormatFill(name, level);
    else row->Bind<Label>("text(Name)")->SetText(guiManager::GetOverlayColorString(name + limit, false));
    row->Bind<Label>("text(Desc)")->SetText(status->gtDesc.GetText());
}

// A step without a kind means that nothing is left to gain, and the text for the maximum replaces
// the buttons. Otherwise level 0 shows the unlock button, and a higher level shows upgrade with
// its material.
void uiRunePage::ShowAction() {
    const Step step = RuneStep(Mine(), _idxRuneSelectSkill, _idxRuneSelectRune);
    const bool isNew = !Me()->arrSkill[_idxRuneSelectSkill]->arrRuneLevel[_idxRuneSelectRune];
    _tfMax->SetActive(!step.kind);
    _btnUpgrade->SetActive(step.kind && !isNew);
    _btnMaterial->SetActive(step.kind && !isNew);
    _btnActive->SetActive(step.kind && isNew);
    // A nonzero need is a level not yet reached: it disables the button, and the limit text names
    // it.
    _btnActive->Get<uiButtonDisable>()->SetDisable(step.needs);
    _txtLimit->SetActive(isNew && step.needs);
    _txtLimit->FormatFill(step.needs);
    // The rest fills the cost slot, which is shown for upgrades alone.
    if (isNew || !step.kind) return;
    const auto material = Item::New(step.idItem);
    material->SetOverlayNum(int(step.amount));
    uiGameWnd::Of(Object())->UpdateCostSlot(_btnMaterial, material);
}

// The step is worked out again at the click, so the cost that is checked fits the present level.
// The request goes out just when HasOrBuy reports that the material is there.
void uiRunePage::OnClickRuneUpgrade() {
    const Step step = RuneStep(Mine(), _idxRuneSelectSkill, _idxRuneSelectRune);
    if (guiManager::HasOrBuy(step.idItem, step.amount))
        Server().Request_Action(actionSkillRuneUnlockUpgrade, _idxRuneSelectSkill, _idxRuneSelectRune);
}

}
