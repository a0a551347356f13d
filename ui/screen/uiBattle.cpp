// What lies over a battle: its time, whom the hero strikes, the way out. Some kinds have a panel of their own.
#include "actors/GlobalFunctions.h"
#include "data/eCommonTipType.h"
#include "uiScreenPart.h"
#include "uiStatuses.h"
#include "world/GameActivityManager.h"

namespace game {

// OnBattle goes through all rows, showing the panel of the present kind and hiding the others. A
// kind without a row therefore gets no panel.
static constexpr struct {
    ActivityType kind;
    const char* panel;
} s_panels[] = {{Activ_WorldBoss, "WorldBoss"}, {Activ_Expedition, "Expedition"}, {Activ_Survival, "Survival"}, {Activ_PVP, "PVP"}};

// OnBattle decides by the kind of battle which panels and whether the time are seen, and forgets
// the last target. OnRefresh then fills them, asking for the kind anew each time, so no copy of it
// is kept here that could grow old.
class uiBattle : public uiScreenPart {
    static Ref<GameActivityManager> Battle() { return GameActivityManager::Instance(); }
    static bool IsKind(std::initializer_list<ActivityType> kinds) { return std::ranges::count(kinds, Battle()->CurActivType()); }

    void OnLoad() override {
        Bind<Button>("Button(Exit)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonTipExitActivity); });
    }
    void OnBattle() override {
        for (const auto& [kind, panel] : s_panels) Bind(panel)->SetActive(IsKind({kind}));
        _tfTime->SetActive(IsKind({Activ_WorldBoss, Activ_Expedition, Activ_PVP, Activ_MoorPVP, Activ_MoorBoss, Activ_UnderworldPVP}));
        // ShowTarget writes name, level, face and race only while this box is hidden. Hiding it
        // here is what makes the first target of the new battle fill them again; without it those
        // of the last battle would stay.
        _tfTarget->SetActive(false);
        _target = {};
    }
    void OnRefresh() override {
        if (!World()->IsInGameCopy()) return;
        if (!IsKind({Activ_Hunter, Activ_Survival, Activ_PVP})) ShowTarget();
        if (IsKind({Activ_Survival})) ShowWaves();
        if (IsKind({Activ_Expedition})) {
            // The step counts from 0, so step 4 is told as wave 5. _txtTime and _txtLeft are two
            // components of the same object, which is why the wave and the remaining time are
            // written in separate branches.
            _txtTime->SetText(Format(Tables().GetGameTextByORG("第{0}波"), {Me()->ucExpeditionTodayStep + 1}));
            _txtExpeditionTime->FormatFill(GlobalFunctions::FormatTimeToMinuteAndSecond(Battle()->GetTotalBattleSec()));
        } else _txtLeft->FormatFill(Battle()->GetActivDuration());
    }
    void ShowTarget();
    void ShowWaves();

    Ref<SceneObject> _tfTime = Bind("image(Time)"), _tfTarget = Bind("image(Target)");
    Ref<Label> _txtTime = _tfTime->Bind("text(Time)");
    Ref<languageSwitch> _txtLeft = _tfTime->Bind("text(Time)"), _txtHP = _tfTarget->Bind("Bar (hp)/text"),
                        _txtExpeditionTime = Bind("Expedition/text(Time)");
    Ref<Image> _imgFace = _tfTarget->Bind("image(Face)/icon"), _imgRace = _tfTarget->Bind("raceicon"),
               _imgHP = _tfTarget->Bind("Bar (hp)/fill");
    Ref<Label> _txtName = _tfTarget->Bind("text(Name)"), _txtLevel = _tfTarget->Bind("txtLevel");
    Ref<Role> _target;  // struck last: he fights on while the hero lies there
    Ref<uiStatuses> _statuses = _tfTarget->Bind("StatusList");
};
static Registered<uiBattle> registered;

void uiBattle::ShowWaves() {  // what the present one leaves, and the next
    for (uint ahead = 0; ahead < 2; ahead++) {
        const Ref<SceneObject> wave = Bind(ahead ? "Survival/nextReward" : "Survival/curReward");
        const Records<_stEquipItem> items = Battle()->GetWaveItems(ahead);
        wave->SetActive(!items.empty());
        // There are three slots for each wave, and "rewards" must have at least three children, or
        // at() throws. Two items fill the first two slots and hide the third; a fourth item is not
        // shown.
        for (size_t i = 0; i < 3; i++) {
            const Ref<Button> slot = wave->Find("rewards")->Children().at(i)->Get<Button>();
            slot->SetActive(i < items.size());
            if (i < items.size()) uiGameWnd::Of(Object())->UpdateItemSlot(slot, Item::New(items[i]));
        }
    }
}

void uiBattle::ShowTarget() {  // it stays when he is gone, and tells who was the first
    // Replaced only when the fighter has a target, so a moment without one keeps the last.
    if (const Ref<Role> target = Fighter() ? Fighter()->GetAttackTarget() : nullptr) _target = target;
    // A dead target counts as none from here on: the figures of his life are hidden, while the box
    // with his name and face stays.
    const Ref<Role> target = _target && _target->IsNotDead() ? _target : nullptr;
    if (target && !_tfTarget->IsActive()) {
        _tfTarget->SetActive(true);
        _txtName->SetText(Label::Escape(target->GetName()));
        _txtLevel->SetText(std::to_string(target->GetLevel()));
        _imgFace->SetSprite(target->GetIcon());
        ShowRace(_imgRace, target->GetRace());
    }
    // Stands before the return so that the bar is also updated when there is no living target; the
    // figures and statuses below need one.
    ShowLife(_imgHP, target);
    _txtHP->SetActive(bool(target));
    if (!target) return;
    _txtHP->FormatFill(target->GetHp(), target->GetMaxHp());
    _statuses->Show(target->GetRoleStatus());
}

}
