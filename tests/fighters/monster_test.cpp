#include "arena.h"

using namespace game;

namespace {

TEST_F(ArenaTest, EveryMonsterOfTheTablesComesAndStrikes) {
    std::set<uint> models;
    complaints = 0;
    for (const MonsterData& row : tables.monsters) {
        if (!models.insert(row.idModel * 1000 + row.skilldata->id).second) continue;  // the same at another level
        const Ref<Monster> monster = arena->Add(row.id, {0, 0, 20});
        const int before = arena->hero->GetHp();
        monster->SetAttackTarget(arena->GetPlayer());
        for (const float life : {.68f, .45f, .28f, .1f}) {  // some skills wait for that
            arena->Run(10, 1 / 20.f);
            monster->AddHp(int(float(monster->GetMaxHp()) * life) - monster->GetHp());
        }
        arena->Run(20, 1 / 20.f);
        EXPECT_LT(arena->hero->GetHp(), before) << row.id << " " << row.GetName();
        for (const uint skill : row.skilldata->arrSkillID)
            EXPECT_TRUE(!DataManager::Instance()->GetAISkillDataById(skill) || monster->GetSkillUsedCount(skill)) << row.id << " " << row.GetName() << ", skill " << skill;
        for (auto& one : arena->monsters) one->OnDead(true), one->Destory();
        arena->monsters.clear();
    }
    EXPECT_EQ(complaints, 0);
}

}
