// What the player fights with: six skills, the burst, and the switch that leaves it all to the hero.
#include "actors/Skill.h"
#include "data/GameConfig.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "ui/framework/Hero.h"
#include "uiScreenPart.h"
#include "uiStatuses.h"

namespace game {

// One skill button with its parts, bound once in OnLoad. UpdateSkillSlots leaves learnLevel here,
// and OnClickSkill reads it to tell a locked slot from a usable one.
struct SkillSlot {
    Ref<Button> button;
    Ref<Image> icon, cool;
    Ref<SceneObject> lock;
    Ref<languageSwitch> level;
    uint learnLevel = 0;  // that the hero still has to reach; 0: none
};

// Cooling and countdown move smoothly and are set in OnFrame; the slots, statuses and locks follow
// in OnRefresh. Both do nothing without a fighter, so the last picture stays.
class uiControls : public uiScreenPart {
    void OnLoad() override {
        for (uint i = 0; i < 6; ++i) {
            const Ref<Button> button = Bind(Format("Button(Skill{0})", {i}));
            button->OnClick([this, i] { OnClickSkill(i); });
            // The values follow the order of the fields in SkillSlot: button, icon, cool, lock,
            // level. learnLevel keeps its 0.
            _slots.push_back(
                {button, button->Bind("icon/icon"), button->Bind("icon/cool"), button->Bind("lock"), button->Bind("text(Level)")});
        }
        _btnModeXP->OnClick([] { OnClickXPMode(); });
    }
    void OnFrame() override;
    void OnRefresh() override;
    void UpdateSkillSlots();
    void OnClickSkill(uint slot);
    static void OnClickXPMode();

    std::vector<SkillSlot> _slots;
    Ref<uiStatuses> _goodStatus = Bind("GoodStatus"), _badStatus = Bind("BadStatus");
    Ref<Button> _btnModeXP = Bind("Button(XP)");
    Ref<SceneObject> _tfXPEffect = _btnModeXP->Bind("effect"), _tfXPLock = _btnModeXP->Bind("lock");
    Ref<Image> _imgModeXPCool = _btnModeXP->Bind("cool"), _imgModeXPCount = _btnModeXP->Bind("countdown");
    Ref<languageSwitch> _txtXPLockLevel = _tfXPLock->Bind("text");
};

// Two buttons take turns in one role: the one that is shown switches to the other state. The state
// itself lives in GameKernel, and nothing is kept here.
class uiAuto : public uiScreenPart {
    void OnLoad() override {
        _btnAutoEnable->OnClick([this] { Switch(true); });
        _btnAutoDisable->OnClick([this] { Switch(false); });
    }
    void Switch(bool on) {
        if (guiManager::CheckSystemOpen(eLTAuto, true)) GameKernel::Instance().SetAutoEnable(on);
        // Runs even if the feature is still locked, so the buttons show what GameKernel holds and
        // not what was pressed.
        OnRefresh();
    }
    void OnRefresh() override {
        _btnAutoEnable->SetActive(!GameKernel::Instance().IsAutoEnable());
        _btnAutoDisable->SetActive(GameKernel::Instance().IsAutoEnable());
    }
    Ref<Button> _btnAutoEnable = Bind("Button(AutoEnable)"), _btnAutoDisable = Bind("Button(AuoDisable)");
};

static Registered<uiControls, uiAuto> registered;

void uiControls::OnFrame() {
    const Ref<Player> hero = Fighter();
    if (!hero) return;
    for (uint i = 0; i < _slots.size(); ++i) _slots[i].cool->SetFill(hero->GetSkillCoolPercent(i));
    _imgModeXPCount->SetFill(Hero()->GetXpLeftPercent());
}

void uiControls::OnRefresh() {
    const Ref<Player> hero = Fighter();
    if (!hero) return;
    UpdateSkillSlots();
    _goodStatus->Show(hero->GetRoleStatus(), uiStatuses::Good);
    _badStatus->Show(hero->GetRoleStatus(), uiStatuses::Bad);

    const bool isOpen = Mine().IsOpen(eLTXPSkill);
    _tfXPLock->SetActive(!isOpen);
    // A map level goes before a hero level. With mapLevel 0 and level 30 the text is "Lv. 30";
    // with mapLevel 5 the 5 is filled into the label's own text.
    const auto& [level, mapLevel] = Tables().GetGameConfig().arrLock_Condition[eLTXPSkill];
    if (mapLevel) _txtXPLockLevel->FormatFill(mapLevel);
    else _txtXPLockLevel->Get<Label>()->SetText(Format("Lv. {0}", {level}));
    // A locked burst is covered completely, as if its cooling had just begun.
    _imgModeXPCool->SetFill(isOpen ? Hero()->GetXpCoolPercent() : 1);
    if (!World()->IsInGameCopy()) _tfXPEffect->SetActive(Hero()->IsXpReady());
}

// Slots below PetSkill belong to the hero and are shown even when empty; the later ones appear
// only with a skill in them. The caller has to make sure that there is a fighter.
void uiControls::UpdateSkillSlots() {
    const Ref<Player> hero = Fighter();
    for (uint i = 0; i < _slots.size(); ++i) {
        SkillSlot& slot = _slots[i];
        const Ref<Skill> skill = hero->GetSkill(i);
        const bool isOwn = i < IPlayer::PetSkill;
        slot.button->SetActive(skill || isOwn);
        slot.icon->SetSprite(skill ? skill->GetData().GetIcon() : nullptr);
        const auto first =
            isOwn && hero->GetProfessionData() ? Tables().GetAISkillDataById(hero->GetProfessionData()->arrSkill[i] + 1) : nullptr;
        // If the first row asks for level 20, a hero of level 15 without the skill gets 20 here,
        // and the slot shows its lock. From level 20 on, or with the skill learnt, it is 0 and the
        // lock goes.
        slot.learnLevel = !skill && first && hero->GetLevel() < first->uLearnLevel ? first->uLearnLevel : 0;
        slot.lock->SetActive(slot.learnLevel);
        slot.level->FormatFill(slot.learnLevel);
    }
}

// A locked slot only tells the level it needs. Otherwise the press is dropped without a fighter,
// for a dead one unless isPasueUpdate() holds, and while the world is playing if he has no target.
void uiControls::OnClickSkill(uint slot) {
    if (const uint level = _slots[slot].learnLevel) return guiManager::ShowTip(Green, guiManager::GetGameText(248, level));
    const Ref<Player> hero = Fighter();
    if (!hero || (hero->IsDead() && !hero->isPasueUpdate()) || (World()->IsPlaying() && !hero->GetAttackTarget())) return;
    // The companion's skills count from 0 again, so the slot at PetSkill is his skill 0.
    const bool isCast =
        slot < IPlayer::PetSkill ? hero->UsePlayerSkillByIndex(slot, 0) : hero->UsePetSkillByIndex(slot - IPlayer::PetSkill);
    // Shows a change of the skills at once instead of at the next refresh.
    if (isCast) UpdateSkillSlots();
}

void uiControls::OnClickXPMode() {
    if (!guiManager::CheckSystemOpen(eLTXPSkill, true) || !Hero()->IsXpReady()) return;
    // Reached only with a burst that is open and ready, so this tip appears only when the place
    // forbids it.
    if (World()->Ready4Boss() || World()->IsInGameCopy()) guiManager::ShowTip(Red, guiManager::GetGameText(218));
    else Hero()->StartXpBurst();
}

}
