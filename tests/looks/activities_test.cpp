// Gifts, shops, events, missions and friends of a hero who has something of everything, and of one on his first day.
#include "data/Pages.h"
#include "hero_windows.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "server/Feature.h"
#include "server/Offers.h"
#include "ui/activities/guiOfflineInfo.h"
#include "ui/framework/Hero.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Fills the hero's windows with data and draws them to pictures, once for a hero who has much and
// once for a newcomer. SetDay decides how old the server is: it sends the game a clock and then an
// entry record whose server start lies the right number of days back. DrawActivities calls it
// between windows, so the order of its lines matters. The test that swaps the hero's record puts
// the old one back at the end.
static void SetDay(uint ofServer) {  // its first one is 1
    // Dividing and multiplying drops the hours and gives 1,799,971,200; four more hours give
    // 1,799,985,600, which is noon at UTC+8. Day 2 then puts the server's start 86,400 seconds
    // earlier, day 30 puts it 29 days earlier.
    constexpr uint noon = 1'800'000'000 / 86400 * 86400 + 4 * 3600;
    MSG_INFO_FEEL clock;
    clock.uTime = noon;
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    MSG_INFO_ACTION record = ActionHeader{actionRoleEnterMapI, 0, 0, 0, noon - (ofServer - 1) * 86400};
    record.stPlayerData = Player::Self()->GetPlayerData();
    record.stPlayerData->uRoleCreateTime = record.uData3;  // the opening events begin with the hero
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, record);
}

// The prefix keeps the two sets of pictures apart: shop_0 for one hero, new_shop_0 for the other.
static void DrawActivities(const std::string& who) {
    const auto draw = [&](eUIGameWndType window, const std::string& name, int page = -1, uint a = 0) {
        HeroWindows::DrawWindow(window, who + name, page, a);
    };
    const auto drawPages = [&](eUIGameWndType window, const std::string& name, int pages) {
        for (int page = 0; page < pages; ++page) draw(window, name + std::to_string(page), page);
    };
    drawPages(eDlgWelfareInfo, "welfare_", 8);
    drawPages(eDlgShop, "shop_", 8);
    SetDay(2);
    for (uint tab = 0; tab < 4; ++tab) draw(eDlgActivity, "activity_new_" + std::to_string(tab), eActivityNewServer, tab);
    SetDay(30);
    draw(eDlgActivity, "activity_days", eActivityAdvanceDay);
    draw(eDlgActivity, "activity_discounts", eActivityAdvanceDay, 2);
    draw(eDlgActivity, "activity_pets", eActivityPetDay);
    drawPages(eDlgMissionArch, "missions_", 3);
    drawPages(eDlgGiftBox, "gifts_", 3);
    draw(eDlgGhostChest, "chests");
    draw(eDlgCampaignSupply, "supply");
    draw(eDlgFriend, "friends_none");
    guiManager::Open(eDlgVipUpgradeTip, 0, 4, 5);
    draw(eDlgVipUpgradeTip, "vip");
}

TEST_F(HeroWindows, Activities) {
    // The copy does not check for room, so the record's list must hold at least as many goods as
    // are drawn.
    std::ranges::copy(DrawMysteryGoods(35, Me()->uLevel), Player::Self()->GetPlayerData()->arrMysteryShopItems.begin());
    DrawActivities("");
    MSG_INFO_FRIEND_LIST friends;
    for (uint i = 0; i < 5; ++i) {
        const auto one = friends.listFriends.emplace_back(std::make_shared<_stPlatformFriend>());
        // With i from 0 to 4, the odd ones are online, only number 1 has the flag, and the vip
        // levels are 0, 3, 6, 9 and 12.
        one->idRole = 20 + i, one->szName = i % 2 ? "Old Hunter" : "月见草", one->ucFace = uint8_t(i + 1), one->ucSNS = eFriendSNSTogether;
        one->ucOnline = i % 2, one->ucFlag = i == 1, one->uPower = 12'345'678, one->ucVipLevel = uint8_t(i * 3), one->usLevel = 87,
        one->uLastGiftTime = i > 2 ? 0 : 86400 * 9;
    }
    GameKernel::Instance().OnMsgCallback(MSG_FRIENDLIST, friends);
    DrawWindow(eDlgFriend, "friends");
    GameKernel::Instance().OnReconnectBegin();
}

TEST_F(HeroWindows, ActivitiesOfANewcomer) {
    const auto data = Newcomer(), rich = Player::Self()->GetPlayerData();
    // Features fill in their share of the new record before the hero becomes it.
    for (const FeatureCalls& feature : Feature::All())
        if (feature.newRole) feature.newRole(*data);
    Become(data);
    DrawActivities("new_");
    Become(rich);
}

TEST_F(HeroWindows, ANightAway) {
    MSG_INFO_ACTION report = ActionHeader{actionIdelReward, 90000, 0, Hero()->GetPlayerData()->uMapLevel, 1};
    report.uCoin = 1, report.uDice = Hero()->GetPlayerData()->usDice + 3;
    for (const uint idItem : {31024u, 31024u, 21221u, 21221u, 21006u, 21201u}) {
        const auto record = report.arrItemList.emplace_back(std::make_shared<_stEquipItem>());
        // Two of the ids come twice, so each piece gets an idItem of its own from the grown list,
        // 900001 to 900006.
        record->idItem = 900000 + uint(report.arrItemList.size()), record->idData = idItem;
    }
    guiManager::ShowWnd(eDlgOfflineInfo);
    guiManager::GetWnd<guiOfflineInfo>()->ShowIdelReward(report);
    Engine::Step(.3f);
    Draw("hero_away", 10);
    guiManager::HideWnd(eDlgOfflineInfo);
}

}
