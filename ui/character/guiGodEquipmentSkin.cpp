// What the hallowed set earns with each step, and the look that goes with it.
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "data/GameConfig.h"
#include "net/actions/Gear.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiRewards.h"

namespace game {

// Shows a mannequin in the look of the set beside the rewards for its steps. OnUpdateUI builds the
// rewards from the game config, with the state of each taken from GetRedSetGift, and hands them to
// _rewards together with their clicks.
class guiGodEquipmentSkin : public uiGameWnd {
    void Show() override;
    void OnLoad() override;
    void OnUpdateUI() override;
    static void OnClickRewardGet(uint step);

    Ref<uiModelStage> _stage = Bind("models");
    Ref<languageSwitch> _txtLevel = Bind("text(Level)");
    Ref<uiRewards> _rewards = Bind("List");
};

static Registered<guiGodEquipmentSkin> registered;

constexpr size_t MOST = 5;  // steps that are shown

void guiGodEquipmentSkin::OnLoad() {
    Bind<Button>("Button(Go)")->OnClick([this] {
        // This window closes before the one for the gear opens.
        OnClickClose();
        guiManager::Open(eDlgGodEquipment);
    });
}

void guiGodEquipmentSkin::Show() {
    uiGameWnd::Show();
    // The look comes from the config and not from the hero, so it needs no hero to be there.
    _stage->ShowHero(Mannequin(Tables().GetGameConfig().idGodEquipSkinSuitView));
}

void guiGodEquipmentSkin::OnUpdateUI() {
    if (!Me()) return;
    _txtLevel->FormatFill(Mine().GetGodeEquipmentLevel(eMETRed));
    const auto& tables = Tables().GetGameConfig().listGodEquipmentStepReward;
    std::vector<Reward> rewards;
    // The index in the config is the step itself. Entries of 0 are skipped and don't count towards
    // MOST: 0, 51, 0, 52 gives two rewards, for steps 1 and 3.
    for (uint step = 0; step < tables.size() && rewards.size() < MOST; ++step) {
        if (!tables[step]) continue;
        rewards.push_back({.title = Format(Tables().GetGameTextByORG("全套{0}阶"), {step}),
            .idDropTable = tables[step],
            .state = Reward::Of(GetRedSetGift(Mine(), step)),
            .click = [step] { OnClickRewardGet(step); }});
    }
    _rewards->Show(std::move(rewards));
}

void guiGodEquipmentSkin::OnClickRewardGet(uint step) {
    // Nothing is requested unless CheckBagRoom agrees.
    if (guiManager::CheckBagRoom()) Server().Request_Action(actionGetGodEquipmentReward, step);
}

}
