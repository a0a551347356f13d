// What a record alone says of a hero's strength.
#include "actors/Strength.h"
#include "data/MissionData.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "net/eRankType.h"
#include "tables.h"

using namespace game;

namespace {

// The rows used here give life and nothing else, and a point of life scores 1, so power equals
// life and every source can be read off the sum. A record of level 5 starts at 100 + 5 * 10 = 150,
// to which each case adds its own part.
struct StrengthTest : WithTables {
    StrengthTest() {
        tables.attrScore[eRAHP] = 1;
        tables.professions.push_back({.ucProfession = 1, .idBaseAttr = Life(100), .idBaseAttrRatio = Life(10)});
        // The mount opens at map level 6, one above the 5 that Record sets, so it counts for
        // nothing unless a case raises the level.
        tables.game.arrLock_Condition[eLTMount] = {0, 6};
    }
    uint Life(int life) { return AddAttr(uint(life), {{eRAHP, life}}); }  // a row that gives it, of that number
    template <class Row> static Row Numbered(uint id) {
        Row row;
        row.id = id;
        return row;
    }
    // MakeRecords has to come first: the cases write through the pointers to pieces, mounts and
    // pets that it sets up. A new record for each case keeps changes from adding up.
    static _stPlayerData Record() {
        _stPlayerData record;
        record.MakeRecords();
        record.idRole = 20000, record.uLevel = record.uMapLevel = 5;
        return record;
    }
};

TEST_F(StrengthTest, IsTheSumOfAllThatHisRecordSays) {
    const auto item = [&](uint id, int own, uint whole = 0, uint half = 0) {
        auto row = Numbered<ItemData>(id);
        // Number 3 is the gem, the one item here that is not equipment.
        row.eType = id == 3 ? eItemTypeNormal : eItemTypeEquip, row.idAttr = Life(own), row.idEquipSuitAttr = whole,
        row.idEquipSuitAttrHalf = half;
        tables.items.push_back(std::move(row));
    };
    item(1, 1), item(2, 2, Life(3000), Life(4000)), item(3, 7);
    auto title = Numbered<TitleData>(1);
    title.idAttr = Life(200);
    tables.titles.push_back(std::move(title));
    auto face = Numbered<FaceData>(9);
    // Type and index name one bit in the record: word 2, bit 31. The case sets it as 1u << 31,
    // unsigned because the top bit is meant.
    face.eType = 2, face.uTypeIdx = 31, face.idAttr = Life(300);
    tables.faces.push_back(std::move(face));
    tables.strengthen.push_back({.uType = 4, .uLevel = 6, .idAttr = Life(400)});
    tables.refine.push_back({.uType = 5, .uLevel = 2, .idAttr = Life(500)});
    auto master = Numbered<SuitMasterData>(8);
    master.idAttribute = Life(600), master.fWingMountGodWPAddon = .5f;
    tables.suitMasters[eSMGem].push_back(master);
    tables.advanced[eAdvancedMount].uAdvancedStarsPerStep = 10;
    tables.advanced[eAdvancedMount].arrAdvancedData.push_back(
        {.uStep = 1, .uStar = 1, .idAttrBase = Life(20), .idAttrPerMedicine = Life(5)});

    // Item 2 belongs to a suit. Two pieces give 2 * 2 + 4000 = 4004, five give 4010 with no
    // further step, and six add the whole suit to the half: 12 + 4000 + 3000 = 7012.
    const auto wear = [](uint id, uint pieces) {
        return [=](_stPlayerData& r) {
            for (uint i = 0; i < pieces; ++i) r.arrEquip[0][i]->idData = id;
        };
    };
    // A mount of level 1 with two medicines and one piece gives 20 + 2 * 5 + 1 = 31. Its master
    // adds 600 of his own and, by the addon of .5, 15 more: 646.
    const auto ride = [](uint uMapLevel, uint idMaster = 0) {
        return [=](_stPlayerData& r) {
            r.uMapLevel = uMapLevel, r.arrAdvanced[0]->usLevel = 1, r.arrAdvanced[0]->uGrowupEat = 2,
            r.arrAdvanced[0]->arrEquip[3]->idData = 1, r.arrAdvanced[0]->idSuitMaster = idMaster;
        };
    };
    // In the last case the map level is back at 5, but the highest one ever reached is 6, and that
    // keeps the mount open.
    const struct {
        const char* what;
        std::function<void(_stPlayerData&)> change;
        int more;
    } cases[] = {{"nothing", [](auto&) {}, 0}, {"level", [](auto& r) { r.uLevel = 7; }, 20},
        {"no profession", [](auto& r) { r.ucProfession = 9; }, -150}, {"title", [](auto& r) { r.idTitle = 1; }, 200},
        {"face", [](auto& r) { r.arrFaceBits[2] = 1u << 31; }, 300}, {"forge", [](auto& r) { r.arrEquipStrength[4] = 6; }, 400},
        {"refining", [](auto& r) { r.arrEquipRefine[5] = 2; }, 500}, {"gem", [](auto& r) { r.arrEquipGem[3][2] = 3; }, 7},
        {"master", [](auto& r) { r.idGemMaster = 8; }, 600}, {"a piece", wear(1, 1), 1}, {"one of a suit", wear(2, 1), 2},
        {"half a suit", wear(2, 2), 4004}, {"five", wear(2, 5), 4010}, {"a suit", wear(2, 6), 7012},
        {"red ones are no suit",
            [](auto& r) {
                // Six pieces in the second set give 6 * 2 = 12, without the half or the whole
                // suit.
                for (auto& piece : r.arrEquip[1]) piece->idData = 2;
            },
            12},
        {"a mount", ride(6), 31}, {"its master", ride(6, 8), 646}, {"it comes later", ride(5, 8), 0},
        {"he has gone back", [=](auto& r) { ride(5)(r), r.arrAchievementData[eATMapMaxLevel] = 6; }, 31}};
    for (const auto& [what, change, more] : cases) {
        _stPlayerData record = Record();
        change(record);
        const Strength strength = StrengthOf(record);
        EXPECT_EQ(strength.attr.arrVal[eRAHP], 150 + more) << what;
        EXPECT_EQ(strength.power, uint(150 + more)) << what;
        // The rank of mounts leaves out the master's own 600 but keeps the 15 that he adds to the
        // mount: 46.
        EXPECT_EQ(GetRankKey(eRTMountRank, record), more == 31 ? 31u : more == 646 ? 46u : 0u) << what;
    }
}

// A pet's own life counts only with a place in the team; the second pet never has one, so its 2000
// never appear. A pair needs no place, but both pets must reach the level of a step: 10 and 19
// give 11, 60 and 9 give nothing. Steps add up, so 20 and 20 with the first pet placed make 1000 +
// 11 + 21 = 1032.
TEST_F(StrengthTest, CompanionsCountInHisTeamAndPairsEverywhere) {
    for (const uint id : {1, 2}) {
        auto pet = Numbered<PetData>(id);
        pet.idBaseAttr = Life(1000 * int(id));
        tables.pets.listPetData.push_back(std::move(pet));
    }
    for (const uint level : {10, 20}) {
        PetCombData step;
        step.idGroup = 1, step.uType = ePetCombLevel, step.arrPetID = {1, 2}, step.arrPetValue = {level, level},
        step.idAttr = Life(int(level) + 1);
        // Makes the one group in the first round and changes nothing in the second, so the first
        // step is kept.
        tables.petCombs.resize(1);
        tables.petCombs[0].push_back(std::move(step));
    }
    const struct {
        uint place, one, other;
        int more;
    } cases[] = {{0, 1, 1, 0}, {5, 1, 1, 1000}, {0, 10, 19, 11}, {1, 20, 20, 1032}, {0, 60, 9, 0}};
    for (const auto& [place, one, other, more] : cases) {
        const _stPlayerData record = Record();
        *record.arrPet[0] = {.id = 1, .ucPositionFlag = uint8_t(place), .usLevel = uint16_t(one)};
        *record.arrPet[7] = {.id = 2, .usLevel = uint16_t(other)};
        EXPECT_EQ(StrengthOf(record).power, uint(150 + more)) << one << " " << other;
        EXPECT_EQ(StrengthOf(record).pets, place ? 1000u : 0u);
    }
}

}
