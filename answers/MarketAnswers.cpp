// Wheels, shops, VIP, daily gifts, funds, packs and activities: what is heard and seen when they have paid.
#include "Answers.h"
#include "app/AudioManager.h"
#include "app/Calendar.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "data/RouletteConfig.h"
#include "net/GameKernel.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "ui/activities/guiGhostChest.h"
#include "ui/activities/guiOfflineInfo.h"
#include "ui/activities/guiWelfareInfo.h"
#include "ui/activities/uiBlessPage.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static void Pop(eMoneyType type, uint amount, float delay = 0) { guiManager::AddMoneyTypeScreenPopTxt(type, amount, delay); }

// Two wheels differ from the rest: the luck tree sounds like coins, and the bless wheel makes no
// sound here but hands its result to its own page.
static void OnWheel(MSG_INFO_ACTION& m) {
    const bool isTree = m.idRole == eRouletteTypeLuckTree, isBless = m.idRole == eRouletteTypeBless;
    if (!isBless) return AudioManager::Play(AudioUI, isTree ? "ui_coin" : "ui_roulette");
    // Each bless page under the activity window gets the first item, or null when the answer
    // brought none, so the page has to cope with null.
    for (const auto& page : guiManager::GetWnd(eDlgActivity)->GetBelow<uiBlessPage>())
        page->OnBlessResult(m.arrItemList.empty() ? nullptr : m.arrItemList[0]);
}

static void OnIdleReward(MSG_INFO_ACTION& m) {
    guiManager::ShowWnd(eDlgOfflineInfo);
    guiManager::GetWnd<guiOfflineInfo>()->ShowIdelReward(m);
}

// The answer names only the box, in idRole; the amount is read from the local table. A box that
// the table lacks pops up nothing.
static void OnFreeBoxBack(MSG_INFO_ACTION& m) {
    if (const auto box = Tables().GetGiftBox(m.idRole)) Pop(eMoneyDiamond, box->uPerdayGiftboxLimitDiamond);
}

// An item is logged by its id, all else by uData2: idRole 0 with item 5001 gives "type:0,
// value:5001", idRole 3 with uData2 50 gives "type:3, value:50". With idRole 0 and an empty list
// it falls back to uData2, so the list is not read past its end.
static void OnDeveloperGift(MSG_INFO_ACTION& m) {
    const bool isItem = !m.idRole && !m.arrItemList.empty();
    Log::Info(Format("GM Get type:{0}, value:{1}.", {m.idRole, isItem ? m.arrItemList[0]->idData : m.uData2}));
}

// Each row is an action, its sound or nullptr, and what else is to be done. Where the diamonds
// popped up come from GameConfig, the message isn't asked, so the table must agree with what the
// server pays. The coins of the luck tree and the diamonds for a reached level come from uData1,
// the latter with a delay of 3.
static const Answers market{
    {actionRouletteReward, nullptr, OnWheel},
    {actionShopBuy, "ui_shopfinish"},
    {actionS2CDiffDay, "ui_event_tip", [](auto&) { GameKernel::Instance().OnNewDay(); }},
    {actionGM, nullptr, OnDeveloperGift},
    {actionGetLoginReward, nullptr, [](auto& m) { guiManager::GetWnd<guiWelfareInfo>()->ShowGetLoginRewardEffect(m.uData3); }},
    {actionLuckTree, nullptr, [](auto& m) { Pop(eMoneyCoin, m.uData1); }},
    {actionDiceGo, nullptr, [](auto& m) { guiManager::GetWnd<guiWelfareInfo>()->OnDiceResult(m.idRole); }},
    {actionIdelReward, nullptr, OnIdleReward},
    {actionIAPGiftBoxFund, nullptr, [](auto&) { guiManager::GetWnd<guiWelfareInfo>()->CheckFundReset(); }},
    {actionZeroGiftboxGet, nullptr, OnFreeBoxBack},
    {actionVipLevel, "ui_event_tip"},
    {actionSetAccountInfo, nullptr, [](auto&) { Pop(eMoneyDiamond, Tables().GetGameConfig().uSetAccountInfoRewardDiamonds); }},
    {actionGetADReward, nullptr, [](auto&) { Pop(eMoneyDiamond, Tables().GetGameConfig().uAdRewardDiamonds); }},
    {actionGotoLevelForReward, nullptr, [](auto& m) { Pop(eMoneyDiamond, m.uData1, 3); }},
    {actionNextdaySimluate, nullptr, [](auto&) { GameKernel::Instance().SetTodayOnlineTime(Calendar::Day); }},
    {actionOpenGhostChest, nullptr, [](auto& m) { guiManager::GetWnd<guiGhostChest>()->OnOpenChestReward(m); }},
};

}
