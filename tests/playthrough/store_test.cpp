// What a store sells for real money: asked for, given, and the same in both records.
#include "Gamer.h"
#include "actors/Claims.h"
#include "actors/Player.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "net/MailCache.h"
#include "net/ServerClock.h"
#include "net/actions/Social.h"
#include "server/RichHero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

using namespace game;

// Buys two cards, a fund and a pack as a player would, and holds the client's record against the
// server's after each. A purchase counts as done when a new letter has come, the client has as
// many letters as the server, and the fields tied together here are equal. They are copied into
// one tuple, so a single comparison covers them all; a field that a new kind of purchase changes
// is only checked once it stands in this list.
static auto Bought(const _stPlayerData& data) {
    return std::tuple(data.uGiftBoxBuyFlag, data.uMonthCardExpireTime, data.uSuperCardTime, data.usEquipPkgExtendSize, data.uTotalIAP,
        data.uVipPoints, data.ucVipLevel, data.uTodayIAPDiamond, data.arrSpecialActivity, data.uTodayShoppingIAPTimes);
}

TEST(Playthrough, BuysCardsAndPacks) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = MakeRich;
        StoredRole& role = *gamer.EnterAsNewcomer().role;
        // This is the client's record, and role.data below is the server's. Being a reference, it
        // shows later changes without being fetched again.
        const auto& data = *Player::Self()->GetPlayerData();
        for (const uint fund : {eGiftBoxFund, eGiftBoxFundLoginDay, eGiftBoxFundPet})
            EXPECT_TRUE(IsOnSale(Mine(), *Tables().GetGiftBoxByType(fund), ServerClock::Instance())) << "fund " << fund;
        const auto bought = [&] { return std::ranges::count(role.mails, eMailPurchase, &_stMailInfo::ucType); };  // others may come, too
        const auto buy = [&](eUIGameWndType window, int page, const char* button) {
            // Counted before the purchase, so that an older letter can't end the wait: with 2 of
            // them now, 3 are needed.
            const auto letters = bought();
            guiManager::Open(window, page);
            gamer.Wait(.5);
            guiManager::HideWnd(eDlgCommonShow);  // he may have reached a level meanwhile
            gamer.Picture(std::string("store_") + std::to_string(window) + "_" + std::to_string(page));
            gamer.Tap(button);
            gamer.See("Dialog(Common)/image(Common)");
            gamer.Wait(.5);
            gamer.Picture("store_question");
            gamer.Tap("Dialog(Common)/Button (Confrim2)");
            EXPECT_TRUE(gamer.Until("a letter brings it",
                [&] { return bought() > letters && MailCache::Instance().GetMailAmount() == role.mails.size(); }));
            gamer.Until("the same on both sides", [&] { return Bought(data) == Bought(*role.data); });
            gamer.Wait(.5);
        };
        buy(eDlgWelfareInfo, eWelfareSuperCard, "Button(Super)");
        EXPECT_FALSE(gamer.Sees("Button(Super)"));
        buy(eDlgWelfareInfo, eWelfareSuperCard, "Button(Month)");
        buy(eDlgWelfareInfo, eWelfareFund, "image(Fund)/Button(Buy)");
        buy(eDlgShop, eShopPagePack, "packs/CELL 100/Button(Get)");
        // The super card was bought first and the month card after it, and the later purchase has
        // to run out last.
        EXPECT_GT(data.uMonthCardExpireTime, data.uSuperCardTime);
    });
}
