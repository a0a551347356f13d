#include "Answers.h"
#include "RewardAnswers.h"
#include "account/guiCooActivity.h"
#include "account/guiSOCRole.h"
#include "actors/Trades.h"
#include "app/ChannelInterface.h"
#include "data/DataManager.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/Network.h"
#include "net/actions/Link.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiReconnect.h"
#include "ui/framework/guiScreenTip.h"
#include "ui/framework/uiLoginStreak.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

class HeroState : public IHeroState {
public:
    bool HasHero() override { return bool(GameMapManager::Instance()->GetPlayer()); }
    uint CalculateFightValue() override { return GameMapManager::Instance()->GetPlayer()->GetCurrentPower(); }
    bool Apply(MSG_INFO_ACTION& message) override { return ApplyAnswer(message); }
};

static void ShowMask(bool isWaiting) {
    const auto overlay = guiManager::GetWnd<guiScreenTip>();
    if (isWaiting) overlay->ShowLoadingMask(true, true);
    else overlay->HideLoadingMask();
}

static void ShowDialog(int kind, const std::string& text) {
    // Or nobody would read it; and what loads can't come.
    for (const auto above : {eUILoadingType, eDlgItemDesc}) guiManager::HideWnd(above);
    ShowMask(false);
    guiManager::ShowWnd(eDlgCommon);
    guiManager::GetWnd<guiCommonTip>()->ShowCommonTip(eCommonTipType(kind), 0, 0, text);
}

static void OnServerNotice(uint action, const std::string& text) {
    if (action == actionServerMessageTip) guiManager::ShowTip(Red, Label::Escape(text));
    else ShowDialog(int(action) + 1, text);
}

static void OnServerUpdate(uint minutes) {
    guiManager::Open(eDlgCommon, eCommonTip_actionServerUpdate, minutes);
    guiManager::GetWnd<guiScreenTip>()->ShowUpdateServerInfo();
}

static void OnLoginStreak(MSG_INFO_ACTION& message) {
    guiManager::GetWnd<guiCommonTip>()->GetPage<uiLoginStreak>()->SetContinueLoginRewardVipPoint(message.idRole, message.uData1,
        message.uData2);
    const bool isFighting = GameMapManager::Instance()->IsInGameCopy();  // at midnight; the main screen shows it afterwards
    // Else his new record is still to come.
    if (GameRounds::Instance().IsInGame() && !isFighting) guiManager::Open(eDlgCommon, eCommonLoginStreak);
}

static void OnRoleList(uint idNewRole) {
    guiManager::HideWnd(eUILoginType);
    guiManager::ShowWnd(eUISOCRoleType);
    guiManager::GetWnd<guiSOCRole>()->OnRoleListNotification(idNewRole);
}

// What he paid as the link was lost, or he would buy it once more.
static void TellSpent(const _stPlayerData& before, const _stPlayerData& now) {
    for (uint type = eMoneyDiamond; before.idRole == now.idRole && type < eMoneyTypeMax; ++type) {
        const uint had = GetMoney(before, eMoneyType(type)), has = GetMoney(now, eMoneyType(type));
        if (had <= has || type == eMoneyCoin) continue;  // of the coins that he had won the server may learn later
        const std::string words =
            Format(Tables().GetGameTextByORG("断线前的请求已完成，花费{0}{1}"), {had - has, Tables().GetItemData(type)->gtName.GetText()});
        const Ref<GameMapManager> map = GameMapManager::Instance();
        map->Every(words.c_str(), .2f, .2f, [=] {
            if (guiManager::IsOpen(eUILoadingType)) return;  // and the mask, whose end takes all tips with it
            map->Cancel(words.c_str());
            guiManager::ShowTip(Green, words);
        });
    }
}

static void OnEnterGame() {
    const auto account = GameKernel::Instance().GetPlayerData();
    if (Player::Self()) TellSpent(*Player::Self()->GetPlayerData(), *account);
    if (GameMapManager::Instance()->IsInGameCopy()) GameActivityManager::Instance()->End();  // it began while his record was on its way
    // After a reconnect: his old enemies, since whoever bleeds to death now would pay the new record, and the hero of the old one.
    GameMapManager::Instance()->KillAllMonster();
    GameMapManager::Instance()->DestoryPlayer();
    GameMapManager::Instance()->CreateSelfPlayer(account);
    Player::Self()->CheckLearnSkill();  // a link may have been lost before he could
    guiManager::HideWnd(eUISOCRoleType);
    guiManager::ShowOpenAnew();
    guiManager::Open(eUILoadingType, eLoadTypeUnknow);
    guiManager::GetWnd<guiCooActivity>()->RequestOnLogin();
    constexpr uint newcomer = 2;  // seconds played
    ChannelInterface::Instance()->ChinaChannelSendUserInfo(account->uGameTime < newcomer);
}

static void OnLoginLost() {
    if (guiManager::IsOpen(eUISOCRoleType)) {
        guiManager::HideWnd(eUILoadingType);  // it may wait for the hero that now can't come
        guiManager::GetWnd<guiSOCRole>()->OnClickClose();
    }
    if (!guiManager::IsOpen(eDlgCommon)) ShowDialog(eCommonTipSocketConnectFailed, "404");  // the server may have said why
}

static void OnActionDone(bool isHeroChanged) {
    if (!isHeroChanged) return guiManager::UpdateWndsSoon();  // others did something
    Player::Self()->SetAttrNeedCalculate();
    guiManager::UpdateWnds();
}

static void Connect() {
    GameKernel::Instance().SetHeroState(std::make_unique<HeroState>());
    Network::onTip.Connect([](const std::string& text) { guiManager::ShowTip(Red, text); });
    Network::onWaiting.Connect(ShowMask);
    Network::onConnectFailed.Connect([](const std::string& text) { ShowDialog(eCommonTipSocketConnectFailed, text); });
    Network::onLoginLost.Connect(OnLoginLost);
    Network::onLinkLost.Connect([] { guiManager::GetWnd<guiReconnect>()->ShowAfterReason(); });
    GameKernel::onServerNotice.Connect(OnServerNotice);
    GameKernel::onServerUpdate.Connect(OnServerUpdate);
    GameKernel::actions.Set(actionVipContinueLogin, OnLoginStreak, true);
    GameKernel::onRoleList.Connect(OnRoleList);
    GameKernel::onEnterGame.Connect(OnEnterGame);
    GameKernel::onActionDone.Connect(OnActionDone);
    GameKernel::worldActions.Set(actionOtherLogoutWaitingReLogin, [](auto&) { Network::Instance()->Delay_Request_Login(); });
}

static const Answers link{Connect};

}
