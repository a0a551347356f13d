/*
 * Loads the real tables and sends every status row and every skill row through a fight of two
 * fresh actors. The helper fight sets up the pair, lets the given action start the matter, runs
 * the time and checks the hit points, while a listener gathers logged errors for one comparison at
 * the end.
 */
#include "engine/assets.h"
#include "fighters.h"
#include "tests/game_tables.h"
#include <set>

using namespace game;

namespace {

// All statuses and skills of the data package, on actors that fight: none may throw or leave the bounds.
TEST(TablesTest, EveryStatusAndSkillCanBeFought) {
    Resources::SetFolder(InSource("package/resources"));
    Resources::AddFolder(InArt());
    LoadGameTables();
    const Ref<DataManager> data = DataManager::Instance();
    const Ref<TestWorld> world = SceneObject::Create("World")->Add<TestWorld>();
    world->hero.reset(new Player);

    static std::set<std::string> errors;
    Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) {
        if (kind >= Log::Kind::Error) errors.emplace(text);
    });
    errors.clear();
    const auto fight = [&](uint id, auto act) {
        TestActor &one = world->Add(RT_MONSTER), &other = world->Add(RT_MONSTER, {0, 0, 2});
        for (TestActor* actor : {&one, &other}) {
            actor->Set(100000, 500, 100);
            actor->Attr().arrVal[eRAHP] = 100000;
        }
        world->boss = &other, one.SetAttackTarget(&other), other.SetAttackTarget(&one);
        Engine::Guard("row " + std::to_string(id), [&] {
            act(one, other);
            // Forty seconds in steps of .1, with an exchange of hits on every tenth step, the
            // first included.
            for (int step = 0; step < 400; ++step) {
                one.Update(.1f), other.Update(.1f);
                if (step % 10) continue;
                one.CheckReflectStatus(one.OnPhysicDamage(&other, false));
                other.CheckBloodSuckStatus(other.OnMagicDamage(-100));
            }
        });
        for (TestActor* actor : {&one, &other}) EXPECT_TRUE(actor->GetHp() >= 0 && actor->GetHp() <= actor->GetMaxHp()) << id;
        // Ends the life of both actors, so the check of their hit points has to come before it.
        world->actors.clear();
        Engine::Step(.01f);
    };
    // An empty table would let the loop below pass without testing anything.
    EXPECT_GT(data->Rows().statuses.size(), 50u);
    for (const StatusData& row : data->Rows().statuses)
        fight(row.id, [&](TestActor& one, TestActor& other) { one.GetRoleStatus().AddStatus(row.id, &other, 500); });
    EXPECT_GT(data->Rows().aiSkills.size(), 100u);
    for (const AISkillData& row : data->Rows().aiSkills)
        fight(row.id, [&](TestActor& one, TestActor&) {
            Skill skill(one);
            // ASSERT inside a lambda leaves only the lambda, so the remaining rows still get their
            // turn.
            ASSERT_TRUE(skill.Create(row.id));
            skill.StartCast(false);
            skill.CastSKillResult();
            for (int i = 0; i < 50; ++i) skill.Update(.1f);
        });
    EXPECT_EQ(errors, std::set<std::string>{});
    world->Object()->Destroy();
    DataManager::ReleaseInstance();
}

}
