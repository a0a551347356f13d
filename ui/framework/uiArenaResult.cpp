/*
 * Fills the page that ends a duel from the result and from the player's own data, which must exist
 * by then. The kind of duel decides whether the ranks or the league are seen. A timer of two
 * seconds then brings up the text that allows closing.
 */
#include "uiArenaResult.h"
#include "Managers.h"
#include "app/AudioManager.h"
#include "engine/describe.h"
#include "guiManager.h"

namespace game {

static Registered<uiArenaResult> registered;

void uiArenaResult::Show(const ArenaResult& result) {
    const _stPlayerData& hero = *Me();
    _txtContinue->SetActive(false);  // who taps on in the fight still sees it
    Restart(2, &uiArenaResult::EnableClickClose);
    if (result.isWon) AudioManager::PlayUI("win");
    _tfWin->SetActive(result.isWon);
    _tfLose->SetActive(!result.isWon);
    _tfRanks->SetActive(!result.isWorld);
    _grade->SetActive(result.isWorld);
    if (result.isWorld) _grade->Show(hero.uWPVPScore);

    const auto gain = [](uint by) {
        return by ? guiManager::GetOverlayColorString(guiManager::GetGameText(170) + std::to_string(by), true) : "";
    };
    // A smaller number is a better rank: from 50 to 40 shows a gain of 10. The test also keeps the
    // unsigned subtraction below from wrapping.
    const bool isBetter = result.isWon && hero.uPVPRank < result.oldRank;
    _txtBest->SetActive(hero.usPVPRankMax);  // who has never won has none
    _txtBest->FormatFill(hero.usPVPRankMax, gain(result.rankMaxGain));
    _txtRank->FormatFill(guiManager::GetRankText(hero.uPVPRank),
        isBetter ? gain(result.oldRank - hero.uPVPRank) : guiManager::GetOverlayColorString(guiManager::GetGameText(171), true));
    _txtDiamonds->SetActive(result.diamonds);
    _txtDiamonds->FormatFill(result.diamonds);
    for (size_t i = 0; i < _arrReward.size(); ++i) {
        _arrReward[i]->SetActive(i < result.items.size());
        // Slots without an item stay hidden, and items beyond the last slot aren't shown.
        if (i >= result.items.size()) continue;
        const auto item = Item::New(result.items[i]);
        Window()->UpdateItemSlot(_arrReward[i], item, eSlotBetter);
        uiGameWnd::SetClick(_arrReward[i], [id = item->GetDataID()] { guiManager::ShowItem(id); });
    }
}

}
