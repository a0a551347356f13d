/*
 * Puts companions beside the arena's hero and checks that they fight in each look, that stars
 * choose their skills, and that skills end as they should. Pets are made through the fixture's Add
 * and owned by arena->pets, so a test that walks the table destroys and clears them before the
 * next row. A change to a pet's info takes effect through UpdateModel or UpdateSkills, which the
 * tests call after writing to it.
 */
#include "actors/PetController.h"
#include "actors/Strength.h"
#include "arena.h"

using namespace game;

namespace {

struct PetTest : ArenaTest {
    // Returns a reference to a pet that arena->pets owns, so it is of no use once that list is
    // cleared. Id and stars are cut to eight bits: an id of 256 would become 0.
    Ref<Pet> Add(uint id, uint stars = 3) {
        const auto info = std::make_shared<_stPet>();
        info->id = uint8_t(id), info->ucStarLev = uint8_t(stars), info->ucPositionFlag = 1;
        info->usLevel = info->ucFriendlyLev = info->ucPVPSoulSkillLev = 1;
        arena->pets.emplace_back(new Pet);
        const Ref<Pet> pet = arena->pets.back().get();
        EXPECT_TRUE(pet->Create(arena->GetPlayer(), info));
        return pet;
    }
};

TEST_F(PetTest, EveryCompanionFightsInAllItsLooks) {
    complaints = 0;
    for (const PetData& row : tables.pets.listPetData) {
        const Ref<Pet> pet = Add(row.id);
        for (uint look = 0; look < 3; ++look) {
            pet->GetInfo()->ucSkin = uint8_t(look);
            pet->UpdateModel();
            const Ref<Monster> enemy = arena->Add(tables.monsters[0].id, {0, 0, 20});
            // Enough to outlast all attacks of the round, so that a dead enemy doesn't cut it
            // short.
            enemy->SetMaxHP(1'000'000'000);
            pet->Show(true, {});
            pet->Ready2Attack();
            arena->Run(8, 1 / 30.f);
            EXPECT_LT(enemy->GetHp(), enemy->GetMaxHp()) << row.id << " look " << look;
            // The sum covers both kinds of skill: one that hurts the enemy lowers it, one that
            // heals the hero raises it.
            const int before = enemy->GetHp() + arena->hero->GetHp();
            if (look == 0) {
                EXPECT_TRUE(pet->UseSkill()) << row.id;
                pet->StartSkill();
                EXPECT_FALSE(pet->CanUseSkill());
            }
            arena->Run(6, 1 / 30.f);
            EXPECT_NE(enemy->GetHp() + arena->hero->GetHp(), before);
            EXPECT_GT(pet->GetNormalAttackNum(), 10u);
            pet->StopAttack();
            enemy->Destory();
            arena->monsters.clear();
        }
        pet->Destory();
        arena->pets.clear();
    }
    EXPECT_EQ(complaints, 0);
}

TEST_F(PetTest, StarsDecideItsSkills) {
    EXPECT_EQ(Pet::GetUIStars(0), 0u);
    // Stars are shown in rounds of seven: 8 begins again at 1, while 14 and 21 show a full 7. Only
    // zero shows none.
    for (const auto& [stars, shown] : {std::pair{1u, 1u}, {7u, 7u}, {8u, 1u}, {14u, 7u}, {21u, 7u}})
        EXPECT_EQ(Pet::GetUIStars(stars), shown);
    const PetData& row = *std::ranges::find_if(tables.pets.listPetData, [](const PetData& pet) { return pet.idSoulSkillBegin != 0; });
    const struct {
        // The active skill follows the stars but is at least 1. The soul skill follows its own
        // level, held down by the stars: level 5 with no stars gives 1, level 2 with three stars
        // stays 2.
        uint stars, soul, active, soulSkill;
    } cases[] = {{0, 5, 1, 1}, {3, 2, 3, 2}, {5, 0, 5, 0}};
    for (const auto& c : cases) {
        const Ref<Pet> pet = Add(row.id, c.stars);
        pet->GetInfo()->ucPVPSoulSkillLev = uint8_t(c.soul);
        EXPECT_EQ(pet->GetActiveSkillId(), row.idActiveSkillBegin + c.active);
        EXPECT_EQ(GetSoulSkillId(*pet->GetInfo()), row.idSoulSkillBegin + c.soulSkill);
    }
    const Ref<Pet> pet = Add(row.id, 3);
    pet->GetInfo()->ucStarLev = 4;
    pet->UpdateSkills();
    EXPECT_TRUE(pet->UseSkill());
    EXPECT_EQ(pet->GetSkillUsedCount(row.idActiveSkillBegin + 4), 1);
    // Five stars select another skill id, but the wait begun by the use at four stars must carry
    // over to it.
    ++pet->GetInfo()->ucStarLev;
    pet->UpdateSkills();
    EXPECT_FALSE(pet->CanUseSkill());  // a new star doesn't wake a tired one
}

TEST_F(PetTest, WhoIsCalledAwayInItsSkillComesBackReadyToGo) {
    const Ref<Pet> pet = Add(tables.pets.listPetData[0].id);
    pet->Show(true, {});
    ASSERT_TRUE(pet->UseSkill());
    pet->StartSkill();
    // Sent away before the skill could finish; if its state survived, the pet would never get back
    // to standby.
    pet->Show(false, {});
    pet->Show(true, {});
    arena->Run(3);
    EXPECT_TRUE(Ref<PetController>(pet->transform()->Get<PetController>())->IsStandby());
}

TEST_F(PetTest, SoulSkillsStrikeOnceAndEnd) {
    for (const PetData& row : tables.pets.listPetData) {
        if (!row.idSoulSkillBegin) continue;
        const Ref<Pet> pet = Add(row.id);
        const Ref<Monster> enemy = arena->Add(tables.monsters[0].id, {0, 0, 4});
        enemy->SetMaxHP(1'000'000'000);
        pet->Show(true, {});
        arena->hero->SetAttackTarget(enemy);
        for (int i = 0; i < 12; ++i) arena->hero->OnPhysicDamage(enemy, false);  // some wait for hits on their master
        int casts = 0, seconds = 0;
        bool wasCast = false;
        for (float time = 0; time < 24; time += .05f) {
            arena->Run(.05f);
            const bool isCast = pet->isSoulSkillNow();
            // Counts the steps at which a cast begins, so one that spans many steps counts once.
            casts += isCast && !wasCast;
            // Adds one per step of .05, not per second, hence the limit of 5 / .05 = 100 steps
            // below.
            seconds += isCast;
            wasCast = isCast;
        }
        EXPECT_EQ(casts, 1) << row.id;
        EXPECT_LT(seconds, 5 / .05) << row.id;
        EXPECT_FALSE(wasCast) << row.id;
        // The hero lets go of the enemy before it is destroyed, so the next row starts without a
        // stale target.
        arena->hero->SetAttackTarget({});
        enemy->Destory();
        arena->monsters.clear();
        pet->Destory();
        arena->pets.clear();
    }
}

}
