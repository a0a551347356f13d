// The dialogs in which nearly all windows end.
#include "data/ItemData.h"
#include "data/ShopData.h"
#include "looks.h"

namespace game {

static Shared<Item> MakeGear(uint id, std::initializer_list<uint> random = {}) {
    const auto info = std::make_shared<_stEquipItem>();
    info->idItem = 77;
    info->idData = id;
    std::ranges::copy(random, info->arrRandomAttr.begin());
    return Item::New(info);
}

static void InBothLanguages(const std::function<void(const std::string& ending)>& draw) {
    for (const auto& [code, ending] : {std::pair(2, ""), {1, "_en"}, {2, ""}}) {
        DataManager::Instance()->SwitchLanguage(code);
        guiManager::Instance()->SwitchLanguage();
        if (code == 1 || !*ending) draw(ending);
    }
}

TEST_F(Looks, ItemDescription) {
    MakeHero();
    const auto hero = Player::Self()->GetPlayerData();
    hero->uMapLevel = 20;
    for (uint place = 0; place < 6; ++place) hero->arrEquipStrength[place] = 12, hero->arrEquipRefine[place] = 4, hero->arrEquipGem[place] = {21301, 0, 21311, 0};
    InBothLanguages([](const std::string& ending) {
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
    const uint idGoods = DataManager::Instance()->GetShopDataByTypeIdx(eShopExpedition, 30, 0)->idShop;
    InBothLanguages([&](const std::string& ending) {
        guiManager::Open(eDlgDiamondBuy, 0, 21201);
        Draw("buy" + ending);
        guiManager::Open(eDlgDiamondBuy, 0, DataManager::Instance()->GetShopData(idGoods)->idItem, idGoods);
        Draw("buy_goods" + ending);
        guiManager::Open(eDlgDiamondBuy, 0, 21204);
        Draw("buy_sources" + ending);
        guiManager::HideWnd(eDlgDiamondBuy);
        guiManager::Open(eDlgGiftBoxInfo, 0, 2274);
        Draw("giftbox" + ending);
        guiManager::HideWnd(eDlgGiftBoxInfo);
    });
}

}
