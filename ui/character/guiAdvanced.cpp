/*
 * Runs the window where mount, wings and weapon are raised, one line at a time. Choosing a tab
 * sets the current line and the best look reached, and a refresh then draws growth, look, skills
 * and gear from the config and the player's record of that line. Clicks either change what is
 * looked at and refresh, or send a request to the server; the record itself is not changed here by
 * a request. The layers for medicine and skills are filled when they open and again at each
 * refresh while they are open. The red points use the same step functions as the pages, so both
 * agree on what can be raised.
 */
#include "guiAdvanced.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "app/ChannelInterface.h"
#include "data/Pages.h"
#include "data/SkinConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "engine/small_animators.h"
#include "net/actions/Growth.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiSlots.h"

namespace game {

static Registered<guiAdvanced> registered;

// Indexed by the line's type, so the order must follow that of mount, wing and weapon in
// eAdvancedType.
static constexpr eLockType s_locks[] = {eLTMount, eLTWing, eLTGodWeapon};

// The names lie in the game texts one after another from 146 on, in the order of the types: type 2
// reads text 148.
static std::string NameOf(uint type) { return guiManager::GetGameText(146 + type); }

// This and Record follow the selected line, so _eCurrentAdvancedType has to be set before anything
// that uses them. Record also needs a player to be there.
const AdvancedConfig& guiAdvanced::Config() const { return Tables().GetAdvancedConfig(_eCurrentAdvancedType); }
const _stAdvanced& guiAdvanced::Record() const { return *Me()->arrAdvanced[_eCurrentAdvancedType]; }

void guiAdvanced::OnLoad() {
    _tabs->OnSelect([this](int idx) { ShowAdvanced(uint(idx)); });
    // A step of -1 becomes the largest uint, and the addition wraps round to one less: 3 turns to
    // 2. Nothing is clamped here; ShowView hides the buttons at both ends, which keeps the look
    // within the list.
    const auto turn = [this](int by) { return [this, by] { _uCurrentStepView += uint(by), UpdateUIInfo(); }; };
    _btnPrev->OnClick(turn(-1));
    _btnNext->OnClick(turn(1));
    Bind<Button>("Button(Views)")->OnClick([this] { ShowViews(); });
    // The helper sits on the growth panel's own raise button, so holding it repeats the same
    // request a tap sends.
    _keep = _growth->Bind("Button(Raise)")->Add<KeepClickBtn>();
    _tglKeep->OnChange([this](bool on) {
        // OnUpdateUI sets the toggle to what is stored for the line. If that calls this handler,
        // it ends here and nothing is written.
        if (KeepsFeeding() == on) return;
        Preferences::SetInt(KeepKey(), on);
        Preferences::Save();
        _keep->SetEnabled(on);
    });
    _btnSetView->OnClick([this] { Server().Request_Action(actionAdvancedSetView, _eCurrentAdvancedType, _uCurrentStepView); });
    _btnMedicine->OnClick([this] { _layerMedicine->SetActive(true), ShowMedicine(); });
    _btnGiftbox->OnClick([this] { guiManager::Open(eDlgActivity, eActivityAdvanceDay, 1), OnClickClose(); });
    // The sum works only while the mastery types for the three lines follow eSMTMount in the same
    // order as the lines.
    Bind<Button>("Button(SuitMaster)")->OnClick([this] { _master->Show(GetMastery(Mine(), _eCurrentAdvancedType + eSMTMount)); });
    Bind<Button>("Button(Skin)")->OnClick([this] {
        if (guiManager::CheckSystemOpen(s_locks[_eCurrentAdvancedType], true))
            guiManager::Go({eLTSkin, eDlgSkin, int(_eCurrentAdvancedType)});
    });
    for (uint i = 0; i < _arrSkill.size(); ++i)
        SetClick(_arrSkill[i], [this, i] { _idxPassiveSkillShow = i, _layerSkill->SetActive(true), ShowPassiveSkill(); });
    for (uint i = 0; i < _arrGear.size(); ++i) SetClick(_arrGear[i], [this, i] { OnClickEquipment(i); });
    SetClick(_layerNew->Get<Button>(), [this] {
        if (Clock::RealTime() >= _fNewSkinTime + 2) _layerNew->SetActive(false);  // nobody taps it away by chance
    });
}

// Whether a finger that stays on the button feeds again and again, for each line
std::string guiAdvanced::KeepKey() const { return "QVGAME_ADVANCEDFLAG" + std::to_string(_eCurrentAdvancedType); }
// Any stored value but 1 counts as off.
bool guiAdvanced::KeepsFeeding() const { return Preferences::Int(KeepKey()) == 1; }

// The highest step that is reached
uint guiAdvanced::GetMaxSkinView() const { return Config().GetBestView(Mine().GetStep(int(_eCurrentAdvancedType))); }

void guiAdvanced::Show() {
    // No line has this type, so the next ShowView loads its model anew even if the window opens on
    // the look it last showed.
    _uLastModelViewType = eAdvancedTypeMax;
    uiGameWnd::Show();
    _tabs->Select(eAdvancedMount);
    // Called besides the selection, so the page is filled whether or not selecting a tab that is
    // already chosen calls back.
    ShowAdvanced(eAdvancedMount);
}
void guiAdvanced::ShowPage(int page, uint, uint) { _tabs->Select(page); }

// The type is set before GetMaxSkinView, which reads it. The look jumps back to the best one
// reached, so a player who was leafing through others loses his place after a feed.
void guiAdvanced::ShowAdvanced(uint type) {
    if (!Me()) return;
    Mine().AdvancedCheckPassiveSkill(int(type));
    _eCurrentAdvancedType = type;
    _uCurrentStepView = GetMaxSkinView();
    UpdateUIInfo();
}

void guiAdvanced::ShowNewSkin(uint type) {
    if (!IsActive()) return;
    _tabs->Select(int(type));  // he may have turned the page since
    // Comes before the layer is filled, since the layer takes its name from the label that
    // ShowView writes for the new look.
    ShowAdvanced(type);
    _layerNew->Bind<Label>("text(Look)")->SetText(_txtName->Text());
    _layerNew->SetActive(true);
    // The next OnUpdateUI sets it again from the stored choice.
    _keep->SetEnabled(false);  // a finger that is still down doesn't feed below it
    _fNewSkinTime = Clock::RealTime();
}

void guiAdvanced::OnUpdateUI() {
    const auto row = Me() ? Config().GetAdvancedData(Record().usLevel) : nullptr;
    // Without a player or a row for his level the window keeps its last state, and the code below
    // can rely on both.
    if (!row) return;
    const _stAdvanced& record = Record();
    const auto next = Config().GetNextData(record.usLevel);
    const Step step = FeedStep(Mine(), _eCurrentAdvancedType);

    // The sum of the line's own attributes at a level and of the gear worn on it. Medicine, skills
    // and gear are the same for both calls, so the difference between now and next comes from the
    // level alone.
    const auto total = [&](uint level) {
        RoleAttr attr = Config().GetTotalAttr(level, record.uGrowupEat, record.arrSkillLev);
        for (uint place = 0; place < _arrGear.size(); ++place)
            if (const auto worn = Mine().GetEquipBackpack().GetAdvancedEquipment(int(_eCurrentAdvancedType), place))
                attr.Equip(worn->GetItemAttr());
        return attr;
    };
    // At the top level there is no next row and an empty RoleAttr stands for it. The step is
    // copied into the click, so the request names the item and amount that were on show.
    _growth->Show(
        {.step = step, .now = total(record.usLevel), .next = next ? total(record.usLevel + 1u) : RoleAttr(), .raise = [this, step] {
             Server().Request_Action(actionAdvancedFeed, _eCurrentAdvancedType, step.idItem, step.amount);
         }});
    _tglKeep->SetActive(step.kind && !ChannelInterface::IsStrictChannel());
    _tglKeep->SetOn(KeepsFeeding());
    _keep->SetEnabled(KeepsFeeding());
    _txtSpeed->Get<languageSwitch>()->FormatFill(row->fMoveAddon * 100);
    // The addon is a fraction: .12 now and .15 next show 12 and +3%. The gain is appended to the
    // finished text, so it must come after FormatFill, which writes the text anew.
    const float faster = next ? (next->fMoveAddon - row->fMoveAddon) * 100 : 0;
    if (faster > 0) _txtSpeed->SetText(_txtSpeed->Text() + guiManager::GetOverlayColorString(Format("  +{0:0.##}%", {faster}), true));
    _txtStep->FormatFill(Mine().GetStep(int(_eCurrentAdvancedType)));
    _stars->Show(record.GetStars(Config().uAdvancedStarsPerStep));
    // A level that needs no experience shows a full bar instead of dividing by 0.
    _imgExp->SetFill(row->uExpNeed ? float(record.uExp) / float(row->uExpNeed) : 1);
    _txtExp->SetText(Format("{0}/{1}", {record.uExp, row->uExpNeed}));
    _btnMedicine->Bind("red")->SetActive(IsDue(Mine(), MedicineStep(Mine(), _eCurrentAdvancedType)));
    _btnGiftbox->SetActive(bool(GetActivity(Mine(), _eCurrentAdvancedType + eSUATAdvancedMountFeel, ServerClock::Instance())));
    ShowView();
    ShowSkills();
    ShowGear();
    // An open layer would otherwise still show the counts from before the last request.
    if (_layerMedicine->IsActive()) ShowMedicine();
    if (_layerSkill->IsActive()) ShowPassiveSkill();
    UpdateHelpRedPoint();
}

// Looks are counted from 1 and the lists from 0, hence view - 1 throughout; look 1 reads entry 0.
// A look beyond the reached ones can be seen with the step that opens it, but not put on.
void guiAdvanced::ShowView() {
    const uint view = _uCurrentStepView, worn = Me()->arrAdvancedViewId[_eCurrentAdvancedType];
    const size_t views = Config().arrStepViewPrefabs.size();
    _txtName->SetText(Has(Config().arrStepViewName, view - 1) ? Config().arrStepViewName[view - 1].GetText() : "");
    _btnPrev->SetActive(view > 1);
    _btnNext->SetActive(view < views);
    _tfUsing->SetActive(view == worn);
    _txtOpens->SetActive(view > GetMaxSkinView());
    _txtOpens->FormatFill(At(Config().listSkinNeedStep, view - 1));
    _btnSetView->SetActive(view != worn && view <= GetMaxSkinView());
    // The exchange stores the current line and gives back the last one. If line and look are both
    // unchanged the model stays, so a refresh after feeding doesn't load it again or restart its
    // motion.
    if (std::exchange(_uLastModelViewType, _eCurrentAdvancedType) == _eCurrentAdvancedType && _uLastModelViewID == view) return;
    _uLastModelViewID = view;
    const Ref<SceneObject> model = _stage->ShowModel(Config().GetPrefabs(view));
    const Ref<uiCameraOffset> shown = model->Get<uiCameraOffset>();
    if (_eCurrentAdvancedType != eAdvancedWeapon || !shown) return;
    model->SetLocalScale(1.5f);  // it is small beside mounts and wings
    // Taken before the motion starts, as the place to come back to. A full turn, a move down and a
    // move back take a second each and end where they began, so the loop repeats without a jump.
    const Point at = model->LocalPosition();
    Sequence(shown)
        .Add(Tween::TurnBy(model, {0, 360, 0}, 1))
        .Add(Tween::MoveLocal(model, at - Up, 1))
        .Add(Tween::MoveLocal(model, at, 1))
        .Loop(Loop::Restart);
}

void guiAdvanced::ShowViews() {
    _layerViews->SetActive(true);
    // The row at idx stands for look idx + 1: a click on row 0 chooses look 1, closes the layer
    // and refreshes the window.
    _layerViews->Bind<uiSlots>("List")->Show(int(Config().listSkinNeedStep.size()), [this](int idx, Ref<Button> row) {
        const uint opens = Config().listSkinNeedStep[size_t(idx)];
        row->Bind<Label>("text(Name)")->SetText(At(Config().arrStepViewName, idx).GetText());
        row->Bind<languageSwitch>("text(Step)")->FormatFill(opens);
        const bool isOpen = Mine().GetStep(int(_eCurrentAdvancedType)) >= opens;
        for (const char* text : {"text(Name)", "text(Step)"})
            row->Bind<Label>(text)->SetColor(isOpen ? Color::Bytes(241, 218, 166) : Color::Bytes(170, 170, 170));
        row->Bind("on")->SetActive(uint(idx) + 1 == _uCurrentStepView);
        SetClick(row, [this, idx] { _uCurrentStepView = uint(idx) + 1, _layerViews->SetActive(false), UpdateUIInfo(); });
    });
}

// Two conditions differ here: the step opens a skill, while its level tells whether it is learned.
// An opened skill at level 0 loses its lock and its gray but can't be tapped and shows no red
// point.
void guiAdvanced::ShowSkills() {
    const uint step = Mine().GetStep(int(_eCurrentAdvancedType));
    for (uint i = 0; i < _arrSkill.size(); ++i) {
        const uint opens = Config().GetPassiveSkillUnlockStepLev(i), level = Record().arrSkillLev[i];
        const bool isOpen = step >= opens;
        _arrSkill[i]->Bind<Image>("icon")->SetSprite(guiManager::LoadIcon(Config().arrPassiveSkillIcon[i]));
        // An empty material takes the gray away again, which is needed because the same buttons
        // serve all three lines.
        _arrSkill[i]->Bind<Image>("icon")->SetMaterial(isOpen ? Ref<Material>() : guiManager::GetGrayMaterial());
        _arrSkill[i]->Bind("lock")->SetActive(!isOpen);
        _arrSkill[i]->Bind<Label>("text")->SetText(isOpen ? std::to_string(level) : guiManager::GetGameText(144, opens));
        _arrSkill[i]->Bind("red")->SetActive(level && IsDue(Mine(), LineSkillStep(Mine(), _eCurrentAdvancedType, i)));
        _arrSkill[i]->Get<Button>()->SetInteractable(level);
    }
}

void guiAdvanced::ShowGear() {
    for (uint i = 0; i < _arrGear.size(); ++i) {
        UpdateItemSlot(_arrGear[i], Mine().GetEquipBackpack().GetAdvancedEquipment(int(_eCurrentAdvancedType), i));
        const auto pieces = Tables().GetItemData(At(Config().arrEquipPiecesID, i));
        const Ref<Image> kind = _arrGear[i]->Bind("bgicon/kind");  // an empty place shows what belongs there
        // An empty sprite clears the picture left by another line when the pieces have no item
        // data.
        kind->SetSprite(pieces ? pieces->GetIcon() : Ref<Sprite>());
        kind->SetMaterial(guiManager::GetGrayMaterial());
        kind->SetColor({1, 1, 1, .4f});
    }
}

// What is worn there, or something better; else where it comes from
void guiAdvanced::OnClickEquipment(uint position) {
    const auto worn = Mine().GetEquipBackpack().GetAdvancedEquipment(int(_eCurrentAdvancedType), position);
    // Something better goes first, even when the place is taken; only without it does a tap show
    // the worn piece, or for an empty place the pieces it is made of.
    const auto better = GetBetterLineGear(Mine(), _eCurrentAdvancedType, position, bool(worn));
    if (better) Server().Request_Action(actionAdvancedEquipMount, _eCurrentAdvancedType, better->GetID());
    else if (worn) OnClickItem(worn);
    else guiManager::Open(eDlgCommon, eCommonCompose, At(Config().arrEquipPiecesID, position));
}

// Layers

void guiAdvanced::ShowMedicine() {
    const auto row = Config().GetAdvancedData(Record().usLevel);
    const auto each = Tables().GetAttrData(row->idAttrPerMedicine);
    RoleAttr now, next;
    now.ucPowerFlag = next.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    // The effect grows evenly with what was eaten: after 3 the panel compares 3 times the
    // attributes of one medicine with 4 times.
    now.Equip(each), now.Multiply(float(Record().uGrowupEat));
    next.Equip(each), next.Multiply(float(Record().uGrowupEat + 1));
    const std::string name = NameOf(_eCurrentAdvancedType);
    _layerMedicine->Bind<languageSwitch>("title")->FormatFill(name);
    _layerMedicine->Bind<languageSwitch>("text(Eaten)")
        ->FormatFill(name, Mine().GetStep(int(_eCurrentAdvancedType)), Record().uGrowupEat, row->uGrowupMedicineMax);
    const uint stars = Config().uAdvancedStarsPerStep;
    // Finds the first level of the next step, whose limit is then shown. With 10 stars a step,
    // level 23 gives 22 / 10 * 10 + 11 = 31, and so does level 30. Without stars the division is
    // skipped, and where no such level exists the text is hidden.
    const auto further = stars ? Config().GetAdvancedData((Record().usLevel - 1u) / stars * stars + stars + 1) : nullptr;
    const Ref<languageSwitch> cap = _layerMedicine->Bind("text(Cap)");
    cap->SetActive(bool(further));
    if (further) cap->FormatFill(further->uGrowupMedicineMax);
    _layerMedicine->Bind<uiGrowth>("medicine")
        ->Show({.step = MedicineStep(Mine(), _eCurrentAdvancedType),
            .now = now,
            .next = next,
            .raise = [this] { Server().Request_Action(actionAdvancedFeedMedicine, _eCurrentAdvancedType); },
            .needs = guiManager::GetGameText(152)});
}

void guiAdvanced::ShowPassiveSkill() {
    const uint skill = _idxPassiveSkillShow, level = Record().arrSkillLev[skill];
    // Level 1 reads entry 0. Level 0, a level past the last entry or a missing row gives empty
    // attributes, so an unlearned skill starts from nothing and a finished one has no next values.
    const auto attr = [&](uint ofLevel) {
        const auto& sets = Config().arrPassiveSkillAttrBase[skill];
        const auto row = Has(sets, ofLevel - 1) ? Tables().GetAttrData(sets[ofLevel - 1]) : nullptr;
        return row ? *row : RoleAttr();
    };
    _layerSkill->Bind<Image>("image(Skill)")->SetSprite(guiManager::LoadIcon(Config().arrPassiveSkillIcon[skill]));
    _layerSkill->Bind<Label>("text(Skill)")->SetText(Config().arrPassiveSkillName[skill].GetText());
    _layerSkill->Bind<languageSwitch>("text(Level)")->FormatFill(level);
    // The request carries the level on show, not the one at the time of the click.
    _layerSkill->Bind<uiGrowth>("learn")->Show({.step = LineSkillStep(Mine(), _eCurrentAdvancedType, skill),
        .now = attr(level),
        .next = attr(level + 1),
        .raise = [this, skill, level] { Server().Request_Action(actionAdvancedUpgradePassiveSkill, _eCurrentAdvancedType, skill, level); },
        .needs = guiManager::GetGameText(152)});
}

// Red points

static bool IsLineDue(uint type) {
    const Account& hero = Mine();
    // A line that is still locked gives no red point, whatever lies in the bag.
    if (!hero.IsOpen(s_locks[type])) return false;
    // The level is tested first, as in ShowSkills, so an unlearned skill doesn't mark the tab
    // while its own button shows nothing.
    const auto canGrow = [&](uint skill) {
        return hero.GetPlayerData()->arrAdvanced[type]->arrSkillLev[skill] && IsDue(hero, LineSkillStep(hero, type, skill));
    };
    // The 4 places and 4 skills are fixed here, while the page goes by the number of its buttons;
    // a change to one needs the other.
    return AnyBelow(4, [&](uint place) { return IsLineGearDue(hero, type, place); }) || AnyBelow(4, canGrow) ||
           IsDue(hero, MedicineStep(hero, type)) || IsDue(hero, FeedStep(hero, type));
}

// The player is tested first because IsLineDue reads his record.
bool guiAdvanced::IsRedPointLogic(uint) { return Me() && AnyBelow(eAdvancedTypeMax, IsLineDue); }

void guiAdvanced::UpdateHelpRedPoint() {
    // It has its own tests because it is public and can be called outside a refresh.
    if (!IsActive() || !Me()) return;
    _tabs->ShowRedPoints(IsLineDue);
    for (uint i = 0; i < _arrGear.size(); ++i) _arrGear[i]->Bind("redp")->SetActive(IsLineGearDue(Mine(), _eCurrentAdvancedType, i));
}

}
