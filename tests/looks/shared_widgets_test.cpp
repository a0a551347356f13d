// Widgets that many windows fill with content of their own.
#include "data/PetConfig.h"
#include "looks.h"
#include "net/RankCache.h"
#include "net/ServerClock.h"
#include "net/eRankType.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiRanks.h"
#include "ui/framework/uiRewards.h"
#include "ui/framework/uiSlots.h"
#include "ui/framework/uiSuitMaster.h"
#include "ui/framework/uiWpvpGrade.h"

namespace game {

// Puts a list into the cache in the form of a server's message. It has to run before the widget
// asks for this rank, since no server answers here.
static void MakeRanks() {
    MSG_INFO_RANK_LIST message;
    message.ucRankType = eRTWPVPRank;
    auto& list = message.listRankInfo.emplace<Records<_stRankPlayerBase>>();
    // Sorted from the highest score down, with one name that tests the width of the cell. The VIP
    // level is the last digit of the level: 98 gives 8, 92 gives 2.
    for (const auto& [name, level, score] : {std::tuple("白石", 98, 41300420u), {"月见草", 95, 31200310u},
             {"A Name as Long as They Get", 92, 21100200u}, {"金甲", 89, 11000000u}})
        list.push_back(std::make_shared<_stRankPlayerBase>(
            _stRankPlayerBase{.szName = name, .ucFace = 1, .ucVipLevel = uint8_t(level % 10), .uLevel = uint(level), .uKeyValue = score}));
    RankCache::Instance().TakeRankList(message);
}

TEST_F(Looks, SharedWidgets) {
    MakeHero();
    MakeRanks();
    const auto lists = Resources::Load<Template>("widgets_4")->Instantiate();
    // One row for each of the four states Go, Ready, Off and Taken, the last with an empty
    // progress text.
    lists->FindBelow("rewards")->Get<uiRewards>()->Show({{"连续登录 3 天", "2/3", 2273, Reward::Go},
        {"首领", "可以领取", 2274, Reward::Ready}, {"竞技场", "0/5", 2275, Reward::Off}, {"打造", "", 2271, Reward::Taken}});
    // The bar stands at .6 while the states of the chests are given separately. The widget is told
    // both and the test covers Open, Ready and Closed.
    lists->FindBelow("steps")->Get<uiChests>()->Show(.6f,
        {{"20", Chest::Open}, {"40", Chest::Ready}, {"60", Chest::Closed}, {"100", Chest::Closed}});
    lists->FindBelow("ranks")->Get<uiRanks>()->Show(eRTWPVPRank);
    lists->FindBelow("me")->Get<uiRankCell>()->ShowMine(eRTPowerRank);
    lists->FindBelow("tenstars")->Find("stars")->Get<uiStars>()->Show(7);
    // 3671 seconds are 1 hour, 1 minute and 11 seconds, so no part of the countdown is zero.
    lists->FindBelow("text(Leave)")->Get<uiCountdown>()->Until(ServerClock::Instance().GetServerTime(true) + 3671);
    Draw("widgets_4");
    // The first page goes before the second is made, as both would be drawn on the same screen.
    lists->Destroy();

    const auto page = Resources::Load<Template>("widgets_5")->Instantiate();
    page->FindBelow("grade")->Get<uiWpvpGrade>()->Show(31200310);
    // The widget calls back for each of its five slots: slot 0 gets item 30013, slot 4 gets 34013.
    page->FindBelow("slots")->Get<uiSlots>()->Show(5,
        [&](int idx, Ref<Button> btn) { page->Get<uiGameWnd>()->UpdateItemSlot(btn, Item::New(uint(30013 + 1000 * idx))); });
    RoleAttr now, next;
    now.ucPowerFlag = next.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    // Four values rise from 120 to 144, which is a fifth more. Both sides carry the same flags, so
    // that the same attributes are compared.
    for (int i = 0; i < 4; ++i) now.arrVal[size_t(i)] = 120, next.arrVal[size_t(i)] = 144;
    page->FindBelow("growth")->Get<uiGrowth>()->Show({{Step::Raise, 21201, 12}, now, next});
    const Ref<uiModelStage> stage = page->FindBelow("models");
    stage->ShowHero(Player::Self()->GetPlayerData());
    stage->AddPet(Tables().GetPetDataByIdx(3)->id, 0, {-4, 0, -4});
    stage->AddMonster(100001, {4, 0, -6}, 20);
    Draw("widgets_5");
    // Started after the plain picture, so that only the next one has it. Twelve frames later, at
    // .24 seconds, it is still on its way.
    uiModelStage::PlayEffect("fx/U3DLevelUp");
    Draw("widgets_5_effect", 12);
    const auto tier = [](uint id) { return Tables().GetSuitMasterData(id); };
    page->FindBelow("Layer(Master)")->GetBelow<uiSuitMaster>()[0]->Show({tier(201), tier(201), tier(202)});
    Draw("widgets_5_master");
    page->Destroy();
}

}
