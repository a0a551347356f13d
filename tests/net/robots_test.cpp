/*
 * Checks how robots, told from players by their role number, get their fighting data and names,
 * and that a new role list empties the pool of met players. Sent builds the record that the tests
 * pass to SimulationRobotData, NameOf and SocialCache; its numbers are chosen so that what is
 * carried over or derived can be recognised.
 */
#include "../actors/tables.h"
#include "app/StoredAccount.h"
#include "data/PetConfig.h"
#include "engine/device.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/Robots.h"
#include "net/SocialCache.h"
#include <set>

namespace game {

struct RobotsTest : WithTables {
    static Shared<_stRoleInfo> Sent(uint idRole) {
        const auto record = std::make_shared<_stRoleInfo>();
        record->MakeRecords();
        record->idRole = idRole, record->szName = "Ada", record->uPVPRank = 300, record->uPower = 4321, record->uCredit = 3;
        for (uint i = 0; i < 5; ++i) record->arrEquip[0][i]->uExpireTime = std::array{300u, 150u, 90u, 0u, 45u}[i];
        for (uint i = 0; i < 6; ++i) record->arrSkill[i]->idSkill = 100 + i;
        for (uint i = 0; i < 5; ++i) record->arrSkin[i]->idSkinInstall = uint16_t(10 + i);
        return record;
    }
};

TEST_F(RobotsTest, FightWithWhatTheirRecordHides) {
    // Eight pets, two of each quality from 0 to 3, give the robot more to choose from than the
    // three it needs.
    for (uint id = 1; id <= 8; ++id) {
        PetData pet;
        pet.id = id, pet.uQuality = (id - 1) % 4;
        tables.pets.listPetData.push_back(pet);
    }
    const auto sent = Sent(9999);
    // Repeated, since the choice of pets may differ from call to call.
    for (int i = 0; i < 50; ++i) {
        const auto robot = SimulationRobotData(sent);
        EXPECT_EQ(robot->uPower, 4321u);
        EXPECT_EQ(robot->arrEquip[0][1]->uExpireTime, 150u);
        EXPECT_TRUE(robot->arrSkill[2]->idSkill == 102 && !robot->arrSkill[3]->idSkill);
        EXPECT_TRUE(robot->arrSkin[1]->idSkinInstall == 11 && !robot->arrSkin[0]->idSkinInstall);
        // The added 0 makes an empty place show: a pet without a number would leave fewer than
        // four entries.
        const std::set<uint> pets{robot->arrPet[0]->id, robot->arrPet[1]->id, robot->arrPet[2]->id, 0};
        EXPECT_EQ(pets.size(), 4u);  // three different ones
        // The values follow the expire times of the equipment: 300, 150, 90, 0, 45 divided by 15
        // here, and by 25 for the third pet, where 90 / 25 drops its remainder and gives 3.
        EXPECT_EQ(robot->arrPet[0]->arrPassiveSkillBreak, (Fixed<uint, 5>{20, 10, 6, 0, 3}));
        EXPECT_EQ(robot->arrPet[2]->arrPassiveSkillBreak, (Fixed<uint, 5>{12, 6, 3, 0, 1}));
    }
    EXPECT_EQ(sent->arrSkill[3]->idSkill, 103u);  // what came is kept
}

TEST_F(RobotsTest, BearNoNamesOutsideChina) {
    StoredAccount::SetUrlRoot("https://region");
    for (const auto& [isChina, id, name] : {std::tuple(0, 9999u, "ROBOT"), {0, 10000u, "Ada"}, {1, 9999u, "Ada"}}) {
        Preferences::DeleteAll();  // a region that once asked goes on asking
        StoredAccount::SetAnti(isChina);
        EXPECT_EQ(NameOf(*Sent(id)), name) << isChina << " " << id;
    }
    // Root and preferences outlive a test, so they are put back for whatever runs next.
    StoredAccount::SetUrlRoot("");
    Preferences::DeleteAll();
    const auto player = Sent(10000);
    // From 10000 on it is a player: the same record comes back, not a copy.
    EXPECT_EQ(SimulationRobotData(player), player);
}

TEST_F(RobotsTest, AnotherLoginForgetsWhoWasMet) {
    SocialCache::Instance().AddPlayerInfoPool(Sent(5));
    MSG_INFO_ROLELIST roles;
    GameKernel::Instance().OnMsgCallback(MSG_ROLELIST, roles);
    EXPECT_FALSE(SocialCache::Instance().GetPlayerInfoFromPool(5));
}

}
