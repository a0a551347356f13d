/*
 * Shows the damage done to the boss and sells courage and revival for diamonds. OnRefresh redraws
 * the numbers from the account and the tables, while ShowRevive opens or closes the revival panel,
 * which OnBattle closes at the start. The click handlers check the diamonds here before they send
 * a request; OnAddPower only plays the effect and is called from outside.
 */
#include "uiWorldBoss.h"
#include "actors/GlobalFunctions.h"
#include "data/BossConfig.h"
#include "engine/describe.h"
#include "net/actions/Challenges.h"
#include "net/actions/Gear.h"
#include "net/eMoneyType.h"
#include "ui/framework/uiPicAnim.h"
#include "world/GameActivityManager.h"

namespace game {

static Registered<uiWorldBoss> registered;

static const BossConfig& Config() { return Tables().GetBossConfig(); }

void uiWorldBoss::OnLoad() {
    Bind<Button>("btnWorldBossAddPower")->OnClick(OnClickAddPower);
    Bind<Button>("btnWorldBossRevive")->OnClick(OnClickRevive);
}

void uiWorldBoss::OnRefresh() {
    // World() can also be the main map, where there is no damage to show.
    if (!Me() || !World()->IsInGameCopy()) return;
    const uint times = Me()->usWorldBossAddPowerTimes, cost = Config().uWorldBossAddPowerDiamonds;
    const std::string damage = GameActivityManager::Instance()->GetWorldBossDamage();
    _txtDamage->FormatFill(damage.empty() ? "0" : damage);
    // Each purchase counts as ten percent: three of them show 30%.
    _txtAddPower->FormatFill(times, Config().uWorldBossAddPowerMaxTimes, Format("{0}%", {times * 10}));
    // A price that the player can't pay is written in another colour; having exactly the price is
    // enough.
    _txtAddPowerCost->FormatFill(
        Me()->uDiamonds >= cost ? std::to_string(cost) : guiManager::GetOverlayColorString(std::to_string(cost), false));
    if (Fighter() && _tfRevive->IsActive()) _txtReviveTime->SetText(std::to_string(Fighter()->GetReviveSec()));
}

void uiWorldBoss::ShowRevive(bool show) {
    _tfRevive->SetActive(show);
    // Ten seconds stand here until the next refresh writes the fighter's own count over them.
    _txtReviveTime->SetText(GlobalFunctions::FormatTimeToMinuteAndSecond(10));
    _txtReviveCost->FormatFill(Config().uWorldBossReviveDiamonds);
}

void uiWorldBoss::OnAddPower() { _tfEffect->Get<uiPicAnim>()->PlaAnim(0); }

void uiWorldBoss::OnClickAddPower() {
    // The limit is tested before the price, so a player who has bought all hears of that and not
    // of missing diamonds.
    if (Me()->usWorldBossAddPowerTimes >= Config().uWorldBossAddPowerMaxTimes) guiManager::ShowTip(Red, guiManager::GetGameText(219));
    else if (Me()->uDiamonds < Config().uWorldBossAddPowerDiamonds) guiManager::ShowTip(Red, guiManager::GetGameText(101));
    else Server().Request_Action(actionWorldBossAddPower);
}

void uiWorldBoss::OnClickRevive() {
    // Both are read before the revival and sent with the request, so it carries the diamonds as
    // they were at the click.
    const uint cost = Config().uWorldBossReviveDiamonds, diamonds = Me()->uDiamonds;
    if (diamonds < cost) return guiManager::OnNeedMoreMoney(eMoneyDiamond);
    GameActivityManager::Instance()->RevivePlayer();
    Server().Request_Action(actionDiamondBuyItem, NONE, cost, diamonds);
}

}
