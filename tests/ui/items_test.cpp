// What a thing is, what can be done with it, and where it can be bought.
#include "actors/Strength.h"
#include "data/ShopData.h"
#include "helpers.h"
#include "requests.h"
#include "ui/framework/uiTabs.h"

namespace game {

// The hero's record is shared with the player, so a test that writes to hero, such as his level or
// his diamonds, changes what the windows go by. Take() reads the requests that a tap has caused,
// and an empty text means that none went out.
struct Things : Windows {
    Requests requests;
    Shared<_stPlayerData> hero;
    Things() {
        MakeHero();
        hero = Player::Self()->GetPlayerData();
        hero->uDiamonds = 100;
    }
    ~Things() override {
        guiManager::HideAllSystemWnd();
        guiManager::HideWnd(eDlgItemDesc);
    }

    // Ids count on from 501 through all tests of a run, so no two pieces made here share one. The
    // result is fetched from the bag by that id, which is why a test can assert that the piece has
    // really got there.
    static Shared<Item> AddGear(uint idData) {
        static uint id = 500;
        const auto info = std::make_shared<_stEquipItem>();
        info->idItem = ++id;
        info->idData = idData;
        Player::Self()->AddItem(info);
        return Player::Self()->GetEquipBackpack().GetItem(id);
    }
    // Only active buttons count, and a space follows each text: two buttons give "分解 穿戴 " and none
    // gives an empty text. It reads the description as it stands, so ShowItem has to come first.
    static std::string Options() {  // what its description offers, from left to right
        std::string options;
        for (const char* name : {"Button(Option2)", "Button(Option1)", "Button(Option0)"})
            if (const Ref<SceneObject> button = guiManager::GetWnd(eDlgItemDesc)->Bind(name); button->IsActive())
                options += button->Find<Label>("text")->Text() + " ";
        return options;
    }
    // Half a second passes before each tap, so that a window opened just before can settle.
    // AreBought depends on this length: its first tap on Buy, half a second after the dialog
    // opens, must still come too early.
    static bool Tap(const std::string& path) {
        Engine::Step(.5f);
        return Input::Tap(path);
    }
};

// The buttons depend on the thing and on the window it is shown from. Gear 31013 can be salvaged
// or worn from eDlgRole but offers nothing from eDlgMail; 1201 can be sold and combined, 1208 only
// sold. The description isn't closed between the cases, so old buttons have to vanish: the second
// case expects none right after a case with two.
TEST_F(Things, OfferWhatCanBeDoneWithThem) {
    const struct {
        uint id;
        eUIGameWndType from;
        const char* options;
    } cases[] = {{31013, eDlgRole, "分解 穿戴 "}, {31013, eUISOCRoleType, ""}, {31013, eDlgMail, ""}, {21401, eDlgRole, "使用 "},
        {1201, eDlgRole, "出售 合成 "}, {1208, eDlgRole, "出售 "}, {1201, eDlgItemDesc, ""}, {40000, eDlgAdvanced, "升级 兑换 "},
        {40004, eDlgAdvanced, "兑换 "}};
    for (const auto& [id, from, options] : cases) {
        guiManager::ShowItem(Item::New(id), from);
        EXPECT_EQ(Options(), options) << id << " from " << from;
    }
}

TEST_F(Things, AreSeenFromTheFirstOneOnEachTab) {
    for (int i = 0; i < 60; ++i) AddGear(31013);
    guiManager::ShowWnd(eDlgRole);
    const Ref<ListView> list = guiManager::GetWnd(eDlgRole)->Bind("Page(Bag)/List");
    // Goes far beyond the end, so that the first row is no longer found. Choosing another tab then
    // has to bring the list back to its start.
    list->ScrollBy(10000);
    EXPECT_FALSE(list->Find("CELL 100"));
    guiManager::GetWnd(eDlgRole)->Bind<uiTabs>("Tab Filter")->Select(1);
    EXPECT_TRUE(list->Find("CELL 100"));
}

TEST_F(Things, TellWhatTheirPlaceAddsWhileTheyAreWorn) {
    // Hidden labels are skipped, so the text counts only where the player can see it.
    const auto isForgingTold = [] {
        const auto labels = guiManager::GetWnd(eDlgItemDesc)->GetBelow<Label>(Inactive::Skip);
        return std::ranges::any_of(labels, [](auto& label) { return label->Text() == guiManager::GetGameText(233); });
    };
    // The strength is kept for the weapon's place, not for the sword. The same sword must
    // therefore say nothing of it in the bag and tell it once it is worn.
    hero->arrEquipStrength[eEquipTypeWeapon] = 5;
    const Shared<Item> sword = AddGear(31013);
    guiManager::ShowItem(sword, eDlgRole);
    EXPECT_FALSE(isForgingTold());
    Player::Self()->GetEquipBackpack().SetEquipItem(eMETNormal, eEquipTypeWeapon, sword);
    guiManager::HideWnd(eDlgItemDesc);
    guiManager::ShowWnd(eDlgRole);
    EXPECT_TRUE(Tap("Dialog(Role)/uiEquipSlot (1)"));
    EXPECT_TRUE(isForgingTold());
}

TEST_F(Things, AreUsedFromTheBag) {
    const Shared<Item> sword = AddGear(31013);
    ASSERT_TRUE(sword);
    guiManager::ShowItem(sword, eDlgRole);
    EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Option0)"));
    // Gear is asked for by its own id and not by its idData, which other pieces of the same kind
    // would share.
    EXPECT_EQ(requests.Take(), Format("27: 0 1 {0}, 0", {sword->GetID()}));
    EXPECT_FALSE(guiManager::IsOpen(eDlgItemDesc));

    hero->uLevel = 1;
    const Shared<Item> better = AddGear(31045);
    guiManager::ShowItem(better, eDlgRole);
    EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Option0)"));
    EXPECT_EQ(requests.Take(), "");  // his level is too low

    // Option0 uses the whole stack, so the request carries the 3 set here.
    const auto egg = Item::New(21401);
    egg->SetOverlayNum(3);
    guiManager::ShowItem(egg, eDlgRole);
    EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Option0)"));
    EXPECT_EQ(requests.Take(), "41: 21401 3 0, 0");
    // The whole stack of 5 is used with 6 open places and refused with 5. The tap lands in both
    // cases; only the request tells them apart.
    for (const auto& [room, asked] : {std::pair(6u, "41: 21401 5 0, 0"), {5u, ""}}) {
        Player::Self()->GetBackpack().SetOpenSize(room);
        egg->SetOverlayNum(5);
        guiManager::ShowItem(egg, eDlgRole);
        EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Option0)"));
        EXPECT_EQ(requests.Take(), asked) << room;
    }
    // Option1 uses a single one, so the request says 1 although the stack still holds 5.
    for (const auto& [room, asked] : {std::pair(1u, "41: 21401 1 0, 0"), {0u, ""}}) {  // one of them needs one place
        Player::Self()->GetBackpack().SetOpenSize(room);
        guiManager::ShowItem(egg, eDlgRole);
        EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Option1)"));
        EXPECT_EQ(requests.Take(), asked) << room;
    }
}

TEST_F(Things, OfHallowedGearTellWhatTheFirstGivesAndWhereItsShardsAre) {
    guiManager::ShowWnd(eDlgGodEquipment);
    const Ref<SceneObject> growth = guiManager::GetWnd(eDlgGodEquipment)->Bind("growth");
    // The expected power is worked out from the tables, so the test still holds when their numbers
    // are changed.
    const RoleAttr& first = *Tables().GetAttrData(Tables().GetMetEquipmentData(eMETRed, eEquipTypeHead, 1)->idAttr);
    EXPECT_EQ(growth->Bind<Label>("text(Power)")->Text(), "<sprite=15>" + std::to_string(CalculateFightValue(first)));
    EXPECT_EQ(growth->Bind<Label>("text(More)")->Text(), "");  // no gain: he has none
    EXPECT_TRUE(Tap("Dialog(GodEquipment)/growth/cost"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgDiamondBuy));
}

TEST_F(Things, AreBought) {
    const auto text = [](const char* name) { return guiManager::GetWnd(eDlgDiamondBuy)->Bind<Label>(name)->Text(); };
    // He has none of 21201, so the call answers false and opens the dialog for buying it.
    EXPECT_FALSE(guiManager::HasOrBuy(21201, 1));
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));  // still meant for the button below it
    EXPECT_EQ(requests.Take(), "");
    // The amount goes from 1 to 11 here, and Dec1 further down makes it 10. At a total of 40 that
    // is 4 apiece.
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Add10)"));
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button(Item)"));
    // Two seconds pass here, so the tap on Buy after the description closes is ignored because of
    // that closing, not because the dialog itself is new.
    for (int i = 0; i < 10; ++i) Engine::Step(.2f);
    EXPECT_TRUE(Tap("Dialog(ItemDesc)/Button(Close)"));
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));  // he has tapped the other's X twice
    EXPECT_EQ(requests.Take(), "");
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Dec1)"));
    EXPECT_EQ(text("text(Amount)") + " " + text("text(TotalPrice)"), "10 40");
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));
    EXPECT_EQ(requests.Take(), "86: 21201 10 100, 0");
    EXPECT_FALSE(guiManager::IsOpen(eDlgDiamondBuy));

    guiManager::Open(eDlgDiamondBuy, 0, 21201);
    // Lowering by ten stops at 1 and goes no further down.
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Dec10)"));
    EXPECT_EQ(text("text(Amount)"), "1");
    // One piece costs 4, as 10 cost 40 above, so 3 diamonds are too few even for the smallest
    // amount.
    hero->uDiamonds = 3;
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));
    EXPECT_EQ(requests.Take(), "");
    EXPECT_TRUE(guiManager::IsOpen(eDlgDiamondBuy));  // he may want less

    const auto goods = Tables().GetShopDataByTypeIdx(eShopExpedition, 30, 0);  // each day only some
    // With this many coins only the day's number can limit the amount. Twenty taps of ten would
    // give about 200, but it has to stop at uItemCnt.
    hero->uExpeditionCoin = 1000000;
    guiManager::Open(eDlgDiamondBuy, 0, goods->idItem, goods->idShop);
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Add10)"));
    const uint most = uint(std::stoi(text("text(Amount)")));
    EXPECT_EQ(most, goods->uItemCnt);
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));
    EXPECT_EQ(requests.Take(), Format("50: 1 {0} {1}, 0", {goods->idShop, most}));
    // The day's purchases are entered by hand, at the index that the goods themselves name. The
    // record now equals uItemCnt, so nothing remains for today.
    hero->arrTodayShopRecords[goods->idxDataRecord] = uint16_t(most);
    guiManager::Open(eDlgDiamondBuy, 0, goods->idItem, goods->idShop);
    EXPECT_TRUE(Tap("Dialog(DiamondBuy)/Button (Buy)"));
    EXPECT_EQ(requests.Take(), "");  // none is left
}

}
