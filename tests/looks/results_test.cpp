// The dialogs in which nearly all windows end.
#include "data/ItemData.h"
#include "data/ShopData.h"
#include "looks.h"
#include "ui/framework/guiCommonShow.h"

namespace game {

// Builds a piece of gear from a record, as the backpack would hold it. The random attributes fill
// the array from its start and are not checked against its size, so the list must not be longer
// than the array.
static Shared<Item> MakeGear(uint id, std::initializer_list<uint> random = {}) {
    const auto info = std::make_shared<_stEquipItem>();
    info->idItem = 77;
    info->idData = id;
    std::ranges::copy(random, info->arrRandomAttr.begin());
    return Item::New(info);
}

// Calls draw once for each pair, so it must set up all it shows and hide it again. The last pair
// brings back language 2, in which the tests start.
static void InBothLanguages(const std::function<void(const std::string& ending)>& draw) {
    for (const auto& [code, ending] : {std::pair(2u, ""), {1, "_en"}, {2, ""}}) {
        Looks::SwitchLanguage(code);
        if (code == 1 || !*ending) draw(ending);
    }
}

TEST_F(Looks, ItemDescription) {
    MakeHero();
    const auto hero = Player::Self()->GetPlayerData();
    hero->uMapLevel = 20;
    // All six places get the same state: strength 12, refine 4, gems in the first and third hole
    // and nothing in the other two. The description of worn gear can then show each of these
    // lines.
    for (uint place = 0; place < 6; ++place)
        hero->arrEquipStrength[place] = 12, hero->arrEquipRefine[place] = 4, hero->arrEquipGem[place] = {21301, 0, 21311, 0};
    InBothLanguages([](const std::string& ending) {
        // The same piece is shown twice. Only the second argument differs, which tells the window
        // where the item was clicked.
        guiManager::ShowItem(MakeGear(31024, {5001, 5002, 5003}), eDlgRole);
        Draw("item_gear" + ending);
        guiManager::ShowItem(MakeGear(31024, {5001, 5002, 5003}), eUISOCRoleType);
        Draw("item_worn" + ending);
        guiManager::ShowItem(Item::New(21401), eDlgRole);
        Draw("item_pack" + ending);
        guiManager::ShowItem(21301, 12);
        Draw("item_gem" + ending);
        guiManager::HideWnd(eDlgItemDesc);
    });
}

TEST_F(Looks, Buying) {
    MakeHero();
    Player::Self()->GetPlayerData()->uDiamonds = 8640;
    // The goods are looked up in the tables instead of being written as a number. The result is
    // used without a test, so the expedition shop must have such a row.
    const uint idGoods = Tables().GetShopDataByTypeIdx(eShopExpedition, 30, 0)->idShop;
    InBothLanguages([&](const std::string& ending) {
        guiManager::Open(eDlgDiamondBuy, 0, 21201);
        Draw("buy" + ending);
        guiManager::Open(eDlgDiamondBuy, 0, Tables().GetShopData(idGoods)->idItem, idGoods);
        Draw("buy_goods" + ending);
        guiManager::Open(eDlgDiamondBuy, 0, 21204);
        Draw("buy_sources" + ending);
        guiManager::HideWnd(eDlgDiamondBuy);
        guiManager::Open(eDlgGiftBoxInfo, 0, 2274);
        Draw("giftbox" + ending);
        guiManager::HideWnd(eDlgGiftBoxInfo);
    });
}

// The count of a thing travels in its first random attribute: {21201, 30} becomes a record with
// idData 21201 and arrRandomAttr[0] = 30. Gear is listed with 1.
static Records<_stEquipItem> Won(std::initializer_list<std::pair<uint, uint>> things) {
    Records<_stEquipItem> won;
    for (const auto& [id, count] : things) {
        won.push_back(std::make_shared<_stEquipItem>());
        won.back()->idData = id;
        won.back()->arrRandomAttr[0] = count;
    }
    return won;
}

TEST_F(Looks, Results) {
    MakeHero();
    const auto hero = Player::Self()->GetPlayerData();
    hero->idRole = 20001;  // below 10000 he would be a robot
    hero->usPVPRankMax = hero->uPVPRank = 812;
    hero->uExpeditionTodayScore = 4120;
    hero->uExpeditionTodayHPLeave = 1;
    // A reference to the kernel's own list. It is filled before each window that shows spoils,
    // because Open is not given the things themselves.
    Records<_stEquipItem>& won = GameKernel::Instance().listWon;
    InBothLanguages([&](const std::string& ending) {
        won = Won({{1, 50}, {21201, 30}, {31024, 1}, {35045, 1}, {21204, 3}, {1204, 1}, {2, 12000}, {21212, 2}});
        guiManager::Open(eDlgCommonShow, eResultWon, 217);
        // Catches the window after .4 seconds, while it still moves. The next picture adds 90
        // frames, so it shows the state after about 2.2 seconds. One language is enough for the
        // early one.
        if (ending.empty()) Draw("result_reward_early", 20);
        Draw("result_reward" + ending, 90);
        won = Won({{2, 4800}, {21201, 30}, {35045, 1}});
        guiManager::Open(eDlgCommonShow, eResultSpoils, 164, Game_Activity);
        if (ending.empty()) Draw("result_win_early", 8);
        Draw("result_win" + ending, 30);
        // Lets three seconds pass in big steps without drawing, so that the window gets to its
        // opened state.
        for (int i = 0; i < 12; ++i) Engine::Step(.25f);
        Draw("result_win_open" + ending, 60);
        guiManager::Open(eDlgCommonShow, eResultLost, 0, Game_Activity);
        Draw("result_lost" + ending, 30);
        guiManager::Open(eDlgCommonShow, eResultExpedition, 320, 80);
        Draw("result_expedition" + ending, 60);
        // The arena results carry more than the numbers Open can take, so they go to the window
        // directly.
        auto* window = &*guiManager::GetWnd<guiCommonShow>();
        window->ShowArenaResult({true, false, 840, 28, 20, Won({{1, 50}, {21201, 30}})});
        Draw("result_arena" + ending, 110);
        window->ShowArenaResult({false, true, 0, 0, 0, Won({{1, 50}})});
        Draw("result_world" + ending, 110);
        guiManager::Open(eDlgCommonShow, eResultMountPreview);
        Draw("result_mount" + ending, 30);
        guiManager::HideWnd(eDlgCommonShow);
        guiManager::Open(eDlgCommonShow, eResultLevelUp);
        Draw("result_level" + ending, 40);
        guiManager::HideWnd(eDlgCommonShow);
        // Two notices are opened without hiding the first, so that one picture shows how they
        // stand together.
        guiManager::Open(eDlgCommonShow, eResultPower, 12000, 12840);
        guiManager::Open(eDlgCommonShow, eResultMaster, 201);
        Draw("result_notices" + ending, 40);
        guiManager::HideWnd(eDlgCommonShow);
    });
}

}
