/*
 * Builds an opponent who can fight from the sparse record of a robot. SimulationRobotData copies
 * the chosen fields into a fresh record, then AddPets fills its first pet slots with random draws,
 * whose quality DrawQuality takes from the rank. The copying must come first, because AddPets
 * reads both rank and gear from the new record.
 */
#include "Robots.h"
#include "app/ChannelInterface.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"

namespace game {

std::string NameOf(const _stRoleInfo& player) { return IsRobot(player.idRole) && !ChannelInterface::IsCN() ? "ROBOT" : player.szName; }

static uint DrawQuality(uint uPVPRank) {  // the better the rank, the better his companions
    const uint chance = uint(GameApplication::GetRandom().Range(0, 100));
    // Both thresholds grow with the rank number. Rank 100 gives SR below 2, SSR below 10 and SSSR
    // from there on; rank 1000 gives SR below 20 and SSR below 100.
    return chance < uPVPRank / 50 ? ePetQualitySR : chance < uPVPRank / 10 ? ePetQualitySSR : ePetQualitySSSR;
}

static void AddPets(_stRoleInfo& robot) {
    const DataManager& tables = Tables();
    std::vector<uint> used;
    for (uint i = 0; i < 3; ++i) {
        Row<const PetData> row = tables.GetRandomPetDataByQuality(DrawQuality(robot.uPVPRank), used);
        if (!row) row = tables.GetRandomPetDataByQuality(ePetQualityR, used);
        // The slot then keeps the blank pet of MakeRecords, and the next slot is still tried.
        if (!row) continue;
        used.push_back(row->id);
        _stPet& pet = *robot.arrPet[i];
        pet.id = uint8_t(row->id);
        pet.ucPositionFlag = uint8_t(i + 1);
        pet.ucStarLev = pet.ucFriendlyLev = pet.ucPVPSoulSkillLev = 1;
        pet.usLevel = 1;
        pet.ucSkin = 2;
        // The divisor is 15, 20 or 25 by slot, so a value of 300 in the gear gives the three pets
        // 20, 15 and 12.
        for (uint j = 0; j < pet.arrPassiveSkillBreak.size(); ++j)
            pet.arrPassiveSkillBreak[j] = uint(int(robot.arrEquip[0][j]->uExpireTime) / int(15 + 5 * i));
    }
}

Shared<_stRoleInfo> SimulationRobotData(Shared<_stRoleInfo> record) {
    // None and players come back as the same pointer, not as a copy.
    if (!record || !IsRobot(record->idRole)) return record;
    const auto robot = std::make_shared<_stRoleInfo>();
    robot->MakeRecords();
    robot->idRole = record->idRole;
    robot->szName = NameOf(*record);
    robot->ucFace = record->ucFace, robot->ucProfession = record->ucProfession, robot->ucHead = record->ucHead;
    robot->uLevel = record->uLevel, robot->uMapLevel = record->uMapLevel, robot->uPower = record->uPower;
    robot->uCredit = record->uCredit;  // what his team has in common
    robot->uPVPRank = record->uPVPRank, robot->usPVPRankMax = record->usPVPRankMax;
    for (uint kind = 1; kind < robot->arrSkin.size(); ++kind) robot->arrSkin[kind]->idSkinInstall = record->arrSkin[kind]->idSkinInstall;
    for (uint i = 0; i < 3; ++i) {
        const _stSkill& skill = *record->arrSkill[i];
        robot->arrSkill[i] =
            std::make_shared<_stSkill>(_stSkill{.idSkill = skill.idSkill, .ucInstall = skill.ucInstall, .usLevel = skill.usLevel});
    }
    for (uint i = 0; i < 5; ++i) robot->arrEquip[0][i]->uExpireTime = record->arrEquip[0][i]->uExpireTime;
    Log::Error("模拟按阵营与阵营组合等级");
    AddPets(*robot);
    return robot;
}

}
