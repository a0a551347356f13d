/*
 * Spawns a player from an account record and reads the record back through the player's getters.
 * The item rows have to stand in the tables first; then the record is filled with worn, loose and
 * stacked things, and Spawn hands it to the player and its two backpacks.
 */
#include "actors/Player.h"
#include "tables.h"

using namespace game;

namespace {

using PlayerTest = WithTables;

TEST_F(PlayerTest, UnpacksTheAccount) {
    for (const auto& [id, type, subType] : {std::tuple{10u, eItemTypeEquip, 1u}, {20u, eItemTypeEquip, 7u}, {30u, eItemTypeNormal, 1u}}) {
        ItemData row;
        row.id = id, row.eType = type, row.uSubType = subType;
        tables.items.push_back(std::move(row));
    }
    const auto account = std::make_shared<_stPlayerData>();
    account->MakeRecords();
    account->szName = "Ember", account->uLevel = 12, account->uCoin = 500, account->uDiamonds = 7, account->usEquipPkgExtendSize = 50;
    account->arrEquip[eMETRed][1]->idData = 10;
    account->arrAdvanced[0]->arrEquip[1]->idData = 20;
    const auto loose = std::make_shared<_stEquipItem>();
    loose->idItem = 5, loose->idData = 10;
    account->vecEquipBackpackItem.push_back(loose);
    const auto stack = std::make_shared<_stItem>();
    stack->idItem = 6, stack->idData = 30, stack->usOverlay = 40;
    account->vecBackpackItem.push_back(stack);

    const Owned<Player> hero = Player::Spawn<Player>(account, {});
    EXPECT_EQ(hero->GetName(), "Ember");
    EXPECT_EQ(hero->GetLevel(), 12u);
    EXPECT_EQ(hero->GetCoin(), 500u);
    EXPECT_EQ(hero->GetDiamond(), 7u);
    EXPECT_EQ(hero->GetEquipBackpack().GetEquipItem(eMETRed, 1)->GetInfo(), account->arrEquip[eMETRed][1]);  // the record itself
    EXPECT_FALSE(hero->GetEquipBackpack().GetEquipItem(eMETNormal, 1));
    EXPECT_TRUE(hero->GetEquipBackpack().GetAdvancedEquipment(0, 1));
    EXPECT_EQ(hero->GetEquipBackpack().GetItem(5)->GetInfo(), loose);
    // The loose piece takes one of the 50 slots; what is worn takes none.
    EXPECT_EQ(hero->GetEquipBackpack().GetEmptySlotAmount(), 49u);
    EXPECT_EQ(hero->GetBackpack().QueryItemAmount(30), 40u);
    // The 40 pieces with idData 30 lie in one stack and so take a single slot.
    EXPECT_EQ(hero->GetBackpack().GetEmptySlotAmount(), 599u);
    // Spawning alone does not make this player the one that Self() answers with.
    EXPECT_FALSE(Player::Self());
}

}
