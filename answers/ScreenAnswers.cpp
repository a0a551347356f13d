// What the main screen hears of.
#include "Answers.h"
#include "actors/Player.h"
#include "data/DataManager.h"
#include "data/RouletteConfig.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "net/GameKernel.h"
#include "net/MailCache.h"
#include "net/actions/Market.h"
#include "net/actions/Social.h"
#include "ui/screen/guiFight.h"
#include "ui/screen/guiHelp.h"

namespace game {

// Who holds tickets for ten summons at once is shown so, one time on this device.
static void OnReward(MSG_INFO_ACTION& message) {
    const auto guide = guiManager::GetWnd<guiHelp>();
    const bool isSummon = message.idRole == eRouletteTypeCard || message.idRole == eRouletteTypeCardUP;
    // Only the two card wheels go on to the guide here; the tickets below are looked at after any
    // reward.
    if (message.usAction == actionRouletteReward && isSummon) guide->OnHelpNetworkCallbackNow(message.usAction);
    const std::string learnt = "VELK_ZELPH_SUMMON_TEN_LEARN";
    const uint tickets = Player::Self()->GetBackpack().QueryItemAmount(Tables().GetRouletteConfig().idPetSpinTicket);
    // A later reward reminds of it.
    if (tickets <= 9 || Preferences::Has(learnt) || guide->IsGuiding() || !Player::Self()->IsOpen(eLTSummonPet)) return;
    // Noted and saved before the help opens, so that leaving the game in the middle of it doesn't
    // bring it back. With 9 tickets nothing is noted; with 10 it is, provided that no guide is
    // running and summoning is open to him.
    Preferences::SetInt(learnt, 1);
    Preferences::Save();
    guide->ShowHelp(eHelpTypePetSummonTen);
}

static void ShowNews(const std::string& message) {
    guiManager::GetWnd<guiFight>()->ShowMiniMessage(guiManager::GetGameText(348) + message);
}
// Only new mail matters to the main screen, and without a hero it isn't shown.
static void OnMail(uint action) {
    if (action == actionMailNew && GameKernel::Instance().HasHero()) guiManager::GetWnd<guiFight>()->ShowNewMail();
}

// OnReward hears the same signal as the reward list does, so both may act on one answer.
static const Answers screen{[] {
    GameKernel::onRewardDone.Connect(OnReward);
    guiManager::onTV.Connect(ShowNews);
    MailCache::onMail.Connect(OnMail);
}};

}
