// The common dialog, the small dialogs and what lies above all windows.
#include "data/Pages.h"
#include "data/PetConfig.h"
#include "data/ShopData.h"
#include "looks.h"
#include "net/ServerList.h"
#include "net/eMoneyType.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/guiScreenTip.h"
#include "ui/framework/uiAccountTip.h"
#include "ui/framework/uiCoinEffect.h"
#include "ui/framework/uiLoginStreak.h"

namespace game {

// Shows the common dialog in its many kinds, and the tips, masks and effects that lie above the
// windows, and takes pictures of them. The first test mostly picks its kinds by hand, the second
// runs through them by number, and the third piles things up in the overlay. What one step opens
// can lie over the next picture, so the lines that hide or reset something between them matter.
TEST_F(Looks, Dialogs) {
    MakeHero();
    Player::Self()->GetPlayerData()->uDiamonds = 8640;
    Player::Self()->GetPlayerData()->uContinueLoginDays = 5;
    const auto dialog = guiManager::GetWnd<guiCommonTip>();
    const auto draw = [&](const std::string& name, eCommonTipType kind, uint data = 0, uint data2 = 0, const std::string& message = "") {
        guiManager::ShowWnd(eDlgCommon);
        dialog->ShowCommonTip(kind, data, data2, message);
        Draw(name);
    };
    draw("dialog_message", eCommonTip_actionServerMessageDlg, 0, 0,
        "<#ff0000>雾之主今晚八点来到烽火路，请所有守卫提前半小时在桥头集合，带好火把、绳索和三天的干粮，迟到的人请自行追赶大部队。");
    draw("dialog_cost", eCommonTipPVPBuyTickets);
    draw("dialog_warning", eCommonTipConfirmSellItem, 19801, 3);
    draw("dialog_link", eCommonTipSocketConnectFailed, 0, 0, "404");
    guiManager::Open(eDlgCommon, eCommonHelp, eDlgBoss, 2);
    Draw("dialog_help");
    // The notice has to be there before the page that shows it is opened.
    ServerList::Instance().SetNotice(
        "雾起之时\n\n每日登录奖励改为 31 天，断签也不会清零。\n12月23日 06:00 前登录过的玩家，都会收到 300 钻石与 2 个古老宝箱，请到邮件领取。");
    guiManager::Open(eDlgCommon, eCommonNotice);
    Draw("dialog_notice");
    dialog->GetPage<uiAccountTip>()->ShowAccountTip("player0815", "secret");
    Draw("dialog_account");
    // Level 7 is shown as a rise from 6 to 7. Level 0 goes from 0 to 0, since taking one from an
    // unsigned zero would wrap to a huge number.
    for (const uint level : {0, 7}) {
        dialog->GetPage<uiLoginStreak>()->SetContinueLoginRewardVipPoint(120, level ? level - 1 : 0, level);
        guiManager::Open(eDlgCommon, eCommonLoginStreak);
        Draw(level ? "dialog_streak_level" : "dialog_streak");
    }
    guiManager::HideWnd(eDlgCommon);
    for (const auto& [window, name] : {std::pair(eDlgReconnect, "dialog_reconnect"), {eDlgRelive, "dialog_relive"}}) {
        guiManager::ShowWnd(window);
        Draw(name);
        guiManager::HideWnd(window);
    }
    guiManager::Open(eUICloud);
    // The cloud closes by itself; the loop below steps the engine until it has, or it would lie
    // over what is drawn next.
    Draw("dialog_cloud", 24);
    while (guiManager::IsOpen(eUICloud)) Engine::Step(.05f);
}

TEST_F(Looks, EveryQuestion) {  // in English, which needs more room, if none is asked for
    MakeHero();
    Player::Self()->GetPlayerData()->uDiamonds = 8640;
    Player::Self()->GetPlayerData()->ucVipLevel = 1;
    // Only whether LANGUAGE is set counts, not what it says: set gives 2, unset gives 1.
    SwitchLanguage(std::getenv("LANGUAGE") ? 2 : 1);
    const uint idGoods = Tables().GetShopDataByTypeIdx(eShopMystery, 30, 0)->idShop;
    // Kinds listed here are opened with these values, the others with 0 and 0.
    const std::map<int, std::pair<uint, uint>> data = {{eCommonTip_actionServerUpdate, {15, 0}}, {eCommonTipExtendPackage, {0, 200}},
        {eCommonTipDiscountShopBuy, {idGoods, 120}}, {eCommonTipConfirmSellItem, {19801, 3}}, {eCommonTipGotoLev, {20, 85}}};
    // The kinds are taken as a run of numbers, so a new one is drawn without more work if it
    // stands between these two ends.
    for (int kind = eCommonTip_actionLoginErrorPWD; kind <= eCOmmonTipReflashUnderwordType; ++kind) {
        const auto [a, b] = data.contains(kind) ? data.at(kind) : std::pair(0u, 0u);
        guiManager::Open(eDlgCommon, kind, a, b);
        Engine::Step(.3f);
        Draw(Format("question_{0}", {kind}), 1);
    }
    guiManager::HideWnd(eDlgCommon);
    SwitchLanguage(2);
}

TEST_F(Looks, Overlay) {
    const auto overlay = guiManager::GetWnd<guiScreenTip>();
    const DataManager& data = Tables();
    guiManager::ShowTV("<sprite=4> <#74c2ff>月见草</color> 召唤出传说宠物 <#ffbe58>风暴狮鹰</color>！", 5);
    GameKernel::Instance().SetServerUpdate(10);
    guiManager::HideWnd(eDlgCommon);
    for (const auto& [money, amount] : {std::pair(eMoneyCoin, 12300), {eMoneyDiamond, 20}, {eMoneyPvp, 5}})
        guiManager::AddMoneyTypeScreenPopTxt(money, uint(amount), 0);
    overlay->ShowNewSkillTip(data.GetAISkillDataById(41001));
    Draw("overlay_early");
    guiManager::ShowTip(Red, "装备背包已经满了，请先分解用不上的装备，再来领取今天的挂机收获。");
    guiManager::ShowTip(Green, "强化成功");
    Draw("overlay");
    overlay->ShowLoadingMask(true, true);
    Draw("overlay_mask");
    overlay->HideLoadingMask();

    GameKernel::Instance().SetServerUpdate(0);  // or the program would end in a while
    guiManager::HideWnd(eDlgCommon);

    guiManager::ShowWnd(eDlgScreenTip);
    overlay->ShowRecommend("0f3a44b2");
    Draw("overlay_code", 10);
    // Hidden here, or it would show in the pictures of the pet.
    overlay->Bind("image(Recommend)")->SetActive(false);

    const auto pet = data.GetPetDataByIdx(data.GetPetDataAmount() - 1);
    // Replaces the pet's first prefab with a plain dragon; this has to happen before ShowPetSummon
    // asks for it.
    Resources::Put(pet->arrPrefab[0],
        R"(<object> <Renderer mesh="models/dragon"/> <uiCameraOffset _vecOffset="0 0 -2" _vecRoation="0 30 0"/> </object>)");
    overlay->ShowPetSummon(pet);
    Draw("overlay_pet_early", 34);
    Draw("overlay_pet", 80);
    overlay->Hide();

    // One burst, drawn twice: the second picture goes on from where the first stopped.
    guiManager::GetCoinEffectLayer()->PlayEffect({540, 700, 0}, eMoneyCoin);
    Draw("coins_burst", 9);
    Draw("coins_fly", 18);
}

}
