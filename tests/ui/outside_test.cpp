// What a phone tells of, adverts and shares, and what is asked as a link is lost count the same on both sides.
#include "../record_bytes.h"
#include "actors/Monster.h"
#include "actors/Trades.h"
#include "data/MarketConfig.h"
#include "data/ShopData.h"
#include "engine/device.h"
#include "net/actions/Market.h"
#include "net/eMoneyType.h"
#include "played.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

// Client and server run in one process, so a test can compare the hero with the role that the
// server keeps, and can let the server work while the client stands still.
struct FromOutside : Played {
    static StoredRole& Role() { return *server->Roles().Find(Me()->idRole); }
    // Waits until the server has dropped the session too, for ComeBack could otherwise take the
    // old one for the new.
    static void LoseLink() {
        SocketManager::Instance().Close();
        ASSERT_TRUE(Until([] { return server->Sessions().empty(); }));
    }
    static void ComeBack() {
        Server().AutoReconnect();
        ASSERT_TRUE(Until([] { return !server->Sessions().empty() && server->Sessions()[0]->isPlaying; }));
    }
    // The answers may still be on their way, so it asks until both records are equal byte for
    // byte. There may be no hero while a new record comes.
    static void ExpectSame() {
        EXPECT_TRUE(Until([] { return Hero() && Bytes(*Hero(), false) == Bytes(*Role().account, false); }));
    }
};

TEST_F(FromOutside, WhoGoesBackToAnEasierLevelIsOfferedItsPackOnBothSides) {
    constexpr uint pack = 133;
    // The list is changed in the tables themselves and gets each level below his own, so the pack
    // is due wherever the request puts him. It is put back at the end, as the tables outlive the
    // test.
    auto& levels = const_cast<GiftBoxData&>(*Tables().GetGiftBox(pack)).vecConditionGiftboxData;
    const auto before = levels;
    const uint left = Me()->uMapLevel;
    for (uint level = 1; level < left; ++level) levels.push_back(level);
    Server().Request_Action(actionGotoLevelForReward);
    EXPECT_TRUE(Until([&] { return Me()->uMapLevel < left; }));
    EXPECT_TRUE(std::ranges::count(Me()->arrConditionLimitGiftboxId, pack));
    ExpectSame();
    levels = before;
}

TEST_F(FromOutside, WhoBuysAsTheLinkIsLostReadsItBeforeHeBuysAgain) {
    for (const auto& [shop, money] : {std::pair(eShopDiamond, eMoneyDiamond), {eShopPVP, eMoneyPvp}}) {
        const uint before = GetMoney(*Me(), money);
        // Only the server is moved on after this, so it takes the money while the client still
        // holds the old sum.
        Server().Request_Action(actionShopBuy, shop, Tables().GetShopDataByTypeIdx(shop, Me()->uMapLevel, 0)->idShop, 1);
        while (GetMoney(*Role().data, money) == before) server->Process(1);  // whose answer he doesn't hear
        const uint price = before - GetMoney(*Role().data, money);  // a mission may pay him as soon as he is back
        LoseLink();
        EXPECT_EQ(GetMoney(*Me(), money), before);
        ComeBack();
        const std::string words =
            Format(Tables().GetGameTextByORG("断线前的请求已完成，花费{0}{1}"), {price, Tables().GetItemData(money)->gtName.GetText()});
        // The line may stand in either label. Hidden ones are skipped, so a text left over in one
        // of them doesn't count.
        const auto reads = [&](const char* path) {
            const Ref<SceneObject> line = Scenes::At(0)->FindBelow(path, Inactive::Skip);
            return line && line->Get<Label>()->Text() == words;
        };
        EXPECT_TRUE(Until([&] { return reads("text(Tip0)") || reads("text(Tip1)"); })) << words;
        Pass(20);
        EXPECT_TRUE(reads("text(Tip0)") || reads("text(Tip1)")) << words << " was gone within a second";
        ExpectSame();
    }
}

TEST_F(FromOutside, AFightThatBeginsWhileHisRecordComesLeadsBackToTheRoad) {
    Server().AutoReconnect();
    // Another hero is the sign that the new record has arrived. The fight started in between must
    // not be kept.
    const Ref<Player> before = Hero();
    ASSERT_TRUE(GameActivityManager::Instance()->Start({.kind = Activ_Trial}));
    ASSERT_TRUE(Until([&] { return Hero() && Hero() != before; }));
    EXPECT_FALSE(GameMapManager::Instance()->IsInGameCopy());
}

TEST_F(FromOutside, AnEnemyFromBeforeTheLoginPaysNothingIntoTheNewRecord) {
    LoseLink();
    ComeBack();  // the road begins
    Ref<Monster> enemy;
    ASSERT_TRUE(Until([&] { return bool(enemy = GameMapManager::Instance()->GetNearestTarget(Hero()).As<Monster>()); }));
    enemy->SetMaxHP(2'000'000'000);  // he is still there when the record comes
    const Ref<Player> before = Hero();
    Server().AutoReconnect();
    ASSERT_TRUE(Until([&] { return Hero() && Hero() != before; }));
    // Read once the new hero stands, so that what is measured is the old enemy's death.
    const uint coins = Me()->uCoin;
    if (enemy) enemy->AddHp(-enemy->GetMaxHp());  // poisoned by the hero who is gone
    EXPECT_EQ(Me()->uCoin, coins);
}

TEST_F(FromOutside, NothingIsLostWithALink) {
    // A copy, as the role itself goes on changing.
    const _stPlayerData before = *Role().data;
    LoseLink();
    for (const char* what : {"OnSharedFinishCallback", "OnRewardVideoFinish"}) HostActivity::Tell(what, "");
    Engine::Step(.02f);  // which hears of them
    for (int i = 0; i < 2; ++i) {  // and nothing comes twice
        ComeBack();
        EXPECT_TRUE(Until([&] {
            return Role().data->ucTodayAdRewardTimes > before.ucTodayAdRewardTimes && Role().data->uSharedTimes > before.uSharedTimes;
        }));
        ExpectSame();
        EXPECT_EQ(Role().data->ucTodayAdRewardTimes, before.ucTodayAdRewardTimes + 1);
        EXPECT_EQ(Role().data->uSharedTimes, before.uSharedTimes + 1);
        LoseLink();
    }
}

// The server pays while the client doesn't run, so the client has heard no answer when the link
// goes. After it is back, the sum must still be the one that was paid first.
TEST_F(FromOutside, AnAdvertIsPaidOnceThoughItsAnswerIsLost) {
    const uint diamonds = Role().data->uDiamonds;
    HostActivity::Tell("OnRewardVideoFinish", "");
    Engine::Step(.02f);  // which hears of it
    while (Role().data->uDiamonds == diamonds) server->Process(1);
    const uint paid = Role().data->uDiamonds;
    LoseLink();
    ComeBack();
    ExpectSame();
    HearServer(*server);
    EXPECT_EQ(Role().data->uDiamonds, paid);
    HostActivity::Tell("OnRewardVideoFinish", "");  // the next one is paid as ever
    EXPECT_TRUE(Until([&] { return Role().data->uDiamonds > paid; }));
}

}
