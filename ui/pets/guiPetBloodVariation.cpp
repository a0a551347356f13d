// The two gifts that a companion of many stars can train.
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGrowth.h"

namespace game {

// One window serves both gifts: _isVariation picks level, experience, table, step and request
// together, so a new value needs both sides of the choice. The companion is the one selected in
// the guiPet window.
class guiPetBloodVariation : public uiGameWnd {
public:
    void ShowPage(int page, uint, uint) override {  // 0: blood, 1: variation
        // A negative page repaints and keeps the gift that was open.
        if (page >= 0) _isVariation = page == 1;
        UpdateUIInfo();
    }

private:
    void OnUpdateUI() override;
    bool _isVariation = false;
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<languageSwitch> _txtLevel = Bind("text(Track)");
    Ref<Image> _imgExp = Bind("exp/fill");
    Ref<Label> _txtExp = Bind("exp/text"), _txtTitle = Bind("title");
};

static Registered<guiPetBloodVariation> registered;

void guiPetBloodVariation::OnUpdateUI() {
    const auto pet = Pets()->GetCurrentPet();
    if (!pet) return;
    const PetConfig& config = Tables().GetPetConfig();
    const auto row = Tables().GetPetData(pet->id);
    const uint level = _isVariation ? pet->ucVariationLev : pet->ucBloodFromLev, exp = _isVariation ? pet->uVariationExp : pet->uBloodExp;
    const auto& needs = (_isVariation ? config.listVariationLevelExpPerQuality : config.listBloodLevelExpPerQuality)[row->uQuality];
    // Level 3 reads entry 2. Level 0 and levels past the table find no entry and give 0.
    const uint need = Has(needs, level - 1) ? needs[level - 1] : 0;
    const Step step = _isVariation ? VariationStep(*pet) : BloodStep(*pet);
    // Both functions take the same flag: false for the attributes now, true for those after the
    // next step.
    const auto attr = _isVariation ? GetVariationAttr : GetBloodAttr;
    _txtTitle->SetText(Tables().GetGameTextByORG(_isVariation ? "异变" : "血脉"));
    UpdatePetSlot(Bind("pet"), row, pet.get());
    _txtLevel->FormatFill(level);
    // No further step means a full bar and MAX. Otherwise 30 of 120 fills a quarter, and a need of
    // 0 leaves it empty instead of dividing.
    _imgExp->SetFill(!step.kind ? 1 : need ? float(exp) / float(need) : 0);
    _txtExp->SetText(!step.kind ? "MAX" : need ? Format("{0}/{1}", {exp, need}) : "");
    _growth->Show({.step = step,
        .now = attr(*pet, false),
        .next = attr(*pet, true),
        .raise =
            [this, step, id = pet->id] {
                // The step and the id are copies, because the locals are gone by the time of the
                // tap; the gift is read from the window then.
                Server().Request_Action(_isVariation ? actionPetAddVariationExp : actionPetAddBloodExp, step.idItem, step.amount, 0, id);
            },
        .needs = Format(Tables().GetGameTextByORG("需要{0}星"), {step.needs})});
}

}
