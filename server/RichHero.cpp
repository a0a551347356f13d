/*
 * Turns a player's record into that of an advanced hero with money, goods, gear, skills and pets.
 * MakeRich writes straight into the record it is given: currencies are plain fields, goods go
 * through Give into the backpack, and gear goes into a bag of its own. Level and map level are set
 * first because later steps read them. The skills follow the profession, which must be set before
 * the call.
 */
#include "RichHero.h"
#include "Loot.h"
#include "Offers.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "data/StoryMissionConfig.h"
#include "net/eMoneyType.h"

namespace game {

static void Give(_stPlayerData& player, uint idData, uint amount) {
    const auto stack = std::make_shared<_stItem>();
    stack->idItem = ++player.uItemSpawnID;
    stack->idData = idData;
    stack->usOverlay = uint16_t(amount);
    player.vecBackpackItem.push_back(stack);
}

void MakeRich(_stPlayerData& player) {
    const GameTables& tables = Tables().Rows();
    player.uLevel = 50;
    player.uMapLevel = 35;
    player.idTitle = 6;
    player.arrChapterSubMissionData = {player.uLevel, player.uMapLevel, player.idTitle};
    player.uCredit = 50'000;
    player.uCoin = 50'000'000;
    player.uDiamonds = 500'000;
    player.uExpeditionCoin = player.uPvpCoin = player.uScore = 50'000;
    player.usDice = 50;
    std::ranges::copy(DrawMysteryGoods(player.uMapLevel, player.uLevel), player.arrMysteryShopItems.begin());
    player.uVipPoints = 5000;
    player.ucVipLevel = uint8_t(Tables().GetVipLevel(player.uVipPoints));
    player.usEquipPkgExtendSize = 300;
    player.arrGhostChestAmount = {30, 20, 10};
    player.uUnderWorldTypeUnlock = 5;
    // Must come after the whole list is assigned above, which would overwrite it: 5 unlocked gives
    // 4 here.
    player.arrChapterSubMissionData[eSMTypeUnderWorldLevel] = player.uUnderWorldTypeUnlock - 1;

    for (const ItemData& item : tables.items) {
        if (item.id < eMoneyTypeMax || item.uExpireSecond) continue;
        // A stack holds at most 1000: a limit of 9999 gives 1000, one of 99 gives 99. That also
        // fits the 16 bits in which Give stores it.
        if (!item.isEquipment()) Give(player, item.id, std::min(item.uOverlayCnt, 1000u));
        else if (item.uMetType == eMETNormal && item.GetEquipmentLevel() <= 12)  // two of each, so that they can be put together
            for (int i = 0; i < 2; i++) player.vecEquipBackpackItem.push_back(MakeItem(player, item.id));
    }

    const auto profession = Tables().GetProfessionData(player.ucProfession);
    for (uint slot = 0; profession && slot < player.arrSkill.size(); slot++) {
        _stSkill& skill = *player.arrSkill[slot];
        skill.usLevel = uint16_t(6 - slot);
        // The id is the profession's base plus the level, so the level is set first: slot 0 gets
        // base + 6.
        skill.idSkill = profession->arrSkill[slot] + skill.usLevel;
        skill.ucInstall = slot < 3 ? slot + 1 : 0;
    }
    for (uint place = 0; place < player.arrEquipStrength.size(); place++)
        player.arrEquipStrength[place] = uint16_t(10 + 3 * place), player.arrEquipRefine[place] = uint16_t(place);
    for (const auto& line : player.arrAdvanced) line->usLevel = 25;
    for (uint i = 0; i < 12; i++) {  // the last ones are still to be summoned
        const auto row = Tables().GetPetDataByIdx(i);
        if (!row) break;
        _stPet& pet = *player.arrPet[i];
        pet.id = uint8_t(row->id);
        pet.ucPositionFlag = i < 5 ? uint8_t(i + 1) : 0;
        pet.usLevel = uint16_t(5 + 3 * i);
        // Stars run from 1 to 21: i = 9 gives 1 + 180 / 11 = 17, i = 10 gives 19. So only the last
        // two pass the 17 asked for below.
        pet.ucStarLev = uint8_t(1 + i * 20 / 11);
        pet.ucFriendlyLev = pet.ucPVPSoulSkillLev = 1;
        pet.ucBloodFromLev = pet.ucStarLev > 17;
        pet.ucVariationLev = pet.ucStarLev > 17;
        pet.arrPassiveSkillLev.fill(1);
    }
}

}
