// Short notices over any window: another fight value, a new level, a mastery; and the mount that is still to come.
#include "Managers.h"
#include "actors/Strength.h"
#include "data/GameConfig.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "guiCommonShow.h"
#include "guiManager.h"
#include "languageSwitch.h"
#include "net/GameKernel.h"
#include "net/actions/Gear.h"
#include "uiAttributes.h"
#include "uiModelStage.h"
#include "uiValueTo.h"

namespace game {

class uiPowerChange : public uiResultPage {
    void ShowPage(int, uint uOld, uint uNow) override {
        // Gives way to the loading window and to the upgrade result beside it. Leaving through
        // HideFightValueShow also clears the running sum and ends the notice.
        if (guiManager::IsOpen(eUILoadingType) || Object()->Parent()->Find("image(UpgradeResult)")->IsActive()) return HideFightValueShow();
        _value->ValueTo("<sprite=15>", int(uOld), int(uNow), .5f);
        const bool isMore = uNow > uOld, isForged = isMore && GameKernel::Instance().GetLastMsgAction() == actionEquipStrengthen;
        uint change = isMore ? uNow - uOld : uOld - uNow;
        // While the notice stays up, gains from forging add up: 100 to 110 shows +10, then 110 to
        // 125 shows +25. A loss or a gain from anything else starts the sum again at 0.
        if (isForged) change += _nValShowAdd;  // forging goes on and on
        _nValShowAdd = isForged ? change : 0;
        _txtChange->SetText((isMore ? "+" : "-") + std::to_string(change));
        _txtChange->SetColor(guiManager::GetOverlayColor(isMore));
        After(1.5f, &uiPowerChange::HideFightValueShow);
    }
    void OnDisable() override { Cancel(&uiPowerChange::HideFightValueShow); }
    void HideFightValueShow() {
        _nValShowAdd = 0;
        Window()->EndNotice(Object());
    }
    uint _nValShowAdd = 0;
    Ref<uiValueTo> _value = Bind("text(Value)");
    Ref<Label> _txtChange = Bind("text(Change)");
};

class uiLevelUp : public uiResultPage {
    // Computes from a copy of the hero's record in which just the level differs, so the hero
    // himself isn't changed.
    static Strength StrengthAt(uint level) {
        _stPlayerData record = *Me();
        record.uLevel = level;
        return StrengthOf(record);
    }
    void ShowPage(int, uint waits, uint) override {
        for (const char* over : {"image(PowerChange)", "image(Master)"}) Object()->Parent()->Find(over)->SetActive(false);  // the title
        const uint level = Me()->uLevel;
        // The level before is held at 1 or more: at level 1 both sides are computed for level 1,
        // and the gain stays empty.
        const Strength before = StrengthAt(std::max(level, 2u) - 1), now = StrengthAt(level);
        _txtLevel->SetText(std::to_string(level));
        _txtPower->SetText("<sprite=15>" + std::to_string(now.power));
        _txtGain->SetText(now.power > before.power ? "+" + std::to_string(now.power - before.power) : "");
        // That is now + now - before: with 50 now and 45 before, next is 55, and the row shows 5
        // to be added.
        RoleAttr next = now.attr;  // the row shows what it has and what would be added: as much as this level brought
        next.Equip(now.attr);
        next.UnEquip(before.attr);
        _attributes->Show(&now.attr, &next);
        // With waits set no timer runs, and one left from an earlier showing is dropped, so
        // something else has to end the notice.
        if (waits) Cancel(&uiLevelUp::End);
        else Restart(3, &uiLevelUp::End);
    }
    void End() {
        if (IsActive()) Window()->EndNotice(Object());
    }
    Ref<Label> _txtLevel = Bind("Title (Level)"), _txtPower = Bind("text(Power)"), _txtGain = Bind("text(More)");
    Ref<uiAttributes> _attributes = Bind("Grid (attr)");
};

// Names a mastery for three seconds, counted anew when another comes meanwhile; an id without data
// leaves the title empty.
class uiMasterTip : public uiResultPage {
    void ShowPage(int, uint idMaster, uint) override {
        const auto master = Tables().GetSuitMasterData(idMaster);
        _txtMasterTip->SetText(master ? master->gtName.GetText() : "");
        Restart(3, &uiMasterTip::HideMasterTip);
    }
    void HideMasterTip() {
        if (IsActive()) Window()->EndNotice(Object());
    }
    Ref<Label> _txtMasterTip = Bind("title");
};

class uiMountPreview : public uiResultPage {
    void ShowPage(int, uint, uint) override {
        // A value of 5 puts 4 into the authored text. 0 has to be told apart first, as the
        // unsigned subtraction would wrap round.
        const uint mapLevel = At(Tables().GetGameConfig().arrLock_Condition, eLTMount)[1];
        if (mapLevel) _txtLevel->FormatFill(mapLevel - 1);
        else _txtLevel->Get<Label>()->SetText(guiManager::GetSystemOpenTip(eLTMount));  // by the hero's level alone
        _stage->ShowModel("prefabs/Mount/Mount2_boar");
    }
    Ref<languageSwitch> _txtLevel = Bind("text(Level)");
    Ref<uiModelStage> _stage = Bind("models");
};

static Registered<uiPowerChange, uiLevelUp, uiMasterTip, uiMountPreview> registered;

}
