// What a new hero begins with.
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "server/Feature.h"
#include "server/Loot.h"
#include "server/Offers.h"

namespace game {

// Fills the record of a new hero: levels and counters begin at one, timers at the moment of his
// creation, money and tickets at the configured amounts; then come shop goods, errands, faces, the
// first skill, gear and looks. OnNewRole does it in one pass and calls Dress at the end.
// Profession and creation time have to be in the record beforehand, as both are read here, and the
// levels have to be set before the shop goods are drawn by them.
static void Dress(_stPlayerData& player) {
    for (const uint id : GearUpTo(1)) player.arrEquip[eMETNormal][Tables().GetItemData(id)->uSubType] = MakeItem(player, id, 1, 0);
    for (const uint type : {eSkinWeapon, eSkinCloth, eSkinHead}) {  // the looks of a profession are its first suits
        // Professions count from 1, looks from 0: profession 2 wears look 1, which is also the
        // index of its level.
        const uint look = player.ucProfession - 1u;
        const Row<const SkinData> row = Tables().GetSkinData(type, look);
        if (!row) continue;
        player.arrSkin[type]->idSkinInstall = uint16_t(row->id);
        player.arrSkin[type]->arrLevel[look] = 1;
    }
}

static void OnNewRole(_stPlayerData& player) {
    // Counters of what he is from the start
    player.uLevel = player.uMapLevel = player.uLoginDays = player.uContinueLoginDays = player.uUnderWorldTypeUnlock = 1;
    // These counters follow the levels set above and have to agree with them from the first
    // moment.
    player.arrChapterSubMissionData[eSMTypePlayerLevel] = player.arrChapterSubMissionData[eSMTypeMapLevel] = 1;
    player.arrAchievementData[eATPlayerLevel] = player.arrAchievementData[eATMapMaxLevel] = 1;
    for (uint kind = eMCMount; kind <= eMCGodEquipment; kind++) player.arrMaterialCopymapStars[kind] = 1;
    // A face that is already chosen stays.
    if (!player.ucFace) player.ucFace = 1;
    for (const auto& line : player.arrAdvanced) line->usLevel = 1;
    // What comes back with time begins full.
    const uint now = player.uRoleCreateTime;
    // Zero would make it look as if he had been waiting since long before he existed.
    player.uShopLastReflashTime = player.uLastIdleRewardTime = player.uLastIdleEquipmentTime = now;
    player.uMoorBossLastTicketAddTime = player.uWPVPLastTicketAddTime = now;

    DataManager& data = Tables();
    player.uCoin = data.GetGameConfig().uInitCoin;
    player.uDiamonds = data.GetGameConfig().uInitDiamonds;
    player.usEquipPkgExtendSize = uint16_t(data.GetGameConfig().uEquipPackageStartSize);
    player.uMoorBossChallengeTickets = data.GetBossConfig().uBossMoorPerdayLimitTimes;
    player.usPVPTickets = uint16_t(data.GetPvpConfig().uPerdayFreeTickets);
    player.usWPVPTickets = uint16_t(data.GetWPvpConfig().uPerdayFreeTickets);
    // Drawn by his levels, so they must be set by now.
    std::ranges::copy(DrawMysteryGoods(player.uMapLevel, player.uLevel), player.arrMysteryShopItems.begin());
    // One draw for each line, so two lines may get the same errand. The id has to fit into 8 bits.
    for (const auto& line : player.arrPetMission) line->idMission = uint8_t(DrawErrand());
    for (const FaceData& face : data.Rows().faces)
        if (face.uAutoActive) player.arrFaceBits[face.eType] |= Bit(face.uTypeIdx);
    if (const Row<const ProfessionData> profession = data.GetProfessionData(player.ucProfession)) {
        // The skill is one past the id in the table: an entry of 100 gives skill 101. Without a
        // row for his profession he begins with no skill.
        player.arrSkill[0]->idSkill = profession->arrSkill[0] + 1;
        player.arrSkill[0]->usLevel = 1;
        player.arrSkill[0]->ucInstall = 1;
    }
    Dress(player);
}

static const Feature newPlayer{{.newRole = OnNewRole}};

}
