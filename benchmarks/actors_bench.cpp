// What a fight and a backpack cost.
#include "actors/ItemPackage.h"
#include "actors/Monster.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include <benchmark/benchmark.h>
#include <chrono>

using namespace game;

template <class F> static double Seconds(F call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Makes the table manager when there is none yet. The rows added here stay in the shared tables
// after a benchmark has returned.
static GameTables& Rows() {
    if (!DataManager::IsCreate()) SceneObject::Create("Tables")->Add<DataManager>();
    return Tables().Rows();
}

// Forty monsters strike each other once a second. Each carries ten statuses, shields, poisons, healing, changes of damage, and
// casts each of three skills every two seconds: on one, on four, and a poison.
static void Fight(benchmark::State& state) {
    struct World : IGameManager {
        Targets all;
        // Ignores place and radius and hands out the first actors of the list. The count must not
        // exceed the size of the list, or the range would run past its end.
        Targets GetFixCountTargetsInCircle(bool, int count, Point, float, bool) override { return {all.begin(), all.begin() + count}; }
    };
    // The order gives the ids, 1 to 10. The poison stands in it twice, as 3 and as 10.
    constexpr eStatusType Kinds[] = {eStatusShield, eStatusContinueAddHp, eStatusContinueDecHp, eStatusRage, eStatusSuckupDamage,
        eStatusSuckBloodByDamage, eStatusAttrIncrease, eStatusImmuneStun, eStatusHpEffectDec, eStatusContinueDecHp};
    uint id = 0;
    for (const eStatusType kind : Kinds) {
        StatusData row;
        // The effect is 50 for a shield, 5 for a poison and .01 for the other kinds.
        row.id = ++id, row.uType = kind, row.fEffectData = kind == eStatusShield ? 50 : kind == eStatusContinueDecHp ? 5 : .01f;
        row.nInitCount = 1, row.nLayerMax = 3, row.fContinueSecond = 10, row.fEffectLoopSecond = 1;
        Rows().statuses.push_back(row);
    }
    for (uint skill = 1; skill <= 3; ++skill) {
        AISkillResult result;
        result.id = skill, result.arrResultVal[eSkillResultDamageEqually] = 50;
        // Status 3 is the third of Kinds, the poison; a change of their order would change this
        // skill.
        if (skill == 3) result.arrStatusIDs.push_back(3);
        Rows().aiResults.push_back(std::move(result));
        AISkillData data;
        data.id = data.uResultId = skill, data.fCoolTimeSecond = 2, data.uCastTypeCondition = 2;  // strikes at once
        data.uPriority = 20, data.uTargetType = eSkillTargetSelfAround, data.arrTargetCondition = {skill == 2 ? 4u : 1u, 9},
        data.isTargetMaster = true;
        Rows().aiSkills.push_back(data);
    }
    const Ref<World> world = SceneObject::Create("World")->Add<World>();
    // Static, because the monster row below keeps a pointer to it and stays in the tables when
    // this function has ended.
    static MonsterSkillData skills;
    skills.arrSkillID = {1, 2, 3};
    RoleAttr attr;
    // A billion hit points against an attack of 100: the actors outlast the measurement, so the
    // load stays the same.
    attr.id = 1, attr.arrVal[eRAHP] = 1'000'000'000, attr.arrVal[eRAPhysicAttack] = attr.arrVal[eRAMagicAttack] = 100;
    Rows().attrs.push_back(attr);
    MonsterData kind;
    kind.id = kind.idAttr = 1, kind.skilldata = &skills;
    Rows().monsters.push_back(kind);
    std::vector<Owned<Monster>> actors;
    for (int i = 0; i < 40; ++i) {
        actors.push_back(Monster::Spawn(1, {}, {}, world));
        actors.back()->SetAttackTarget(actors.front().get());
        // Plain pointers; the actors vector owns the monsters and must live as long as the world
        // uses them.
        world->all.push_back(actors.back().get());
    }

    double simulated = 0, spent = 0;
    for (auto _ : state) {
        spent += Seconds([&] {
            for (size_t i = 0; i < actors.size(); ++i) {
                // A ring: each strikes the next, and number 39 strikes number 0.
                Role& victim = *actors[(i + 1) % actors.size()];
                victim.OnPhysicDamage(actors[i].get(), false);
                // Renewed with each hit.
                for (uint status = 1; status <= id; ++status) victim.GetRoleStatus().AddStatus(status, actors[i].get(), 100);
            }
            // Sixty frames of 1/60 second make the one second that is added to simulated below.
            // The actors are updated by hand here, beside the step of the engine.
            for (int frame = 0; frame < 60; ++frame) {
                for (const auto& actor : actors) actor->UpdateAttack(), actor->Update(1 / 60.f);
                Engine::Step(1 / 60.f);
            }
        });
        simulated += 1;
    }
    // Of the first actor alone. Three skills with two seconds of cool time allow 1.5 casts a
    // second; far less would mean that the fight being measured isn't the one described.
    state.counters["casts a second"] =
        (actors[0]->GetSkillUsedCount(1) + actors[0]->GetSkillUsedCount(2) + actors[0]->GetSkillUsedCount(3)) / simulated;
    state.counters["statuses"] = actors[0]->GetRoleStatus().GetStatusAmount();
    // 2000 means that one second of the fight takes half a millisecond.
    state.counters["times real time (2000 or more)"] = simulated / spent;
}
BENCHMARK(Fight);

// The best ring among 600 pieces of all kinds, beside a bag that holds nothing but the rings.
static void BestPiece(benchmark::State& state) {
    struct Owner : BagOwner {
        RoleAttr attr;
        uint GetLevel() const override { return 100; }
        RoleAttr GetAttr() const override { return attr; }
    } owner;
    auto& tables = Rows();
    // With the same weight for each attribute, and the attack as the only one set, a higher id
    // makes a better piece.
    tables.attrScore.fill(1);
    for (uint id = 1; id <= 600; ++id) {
        RoleAttr attr;
        attr.id = id, attr.arrVal[eRAPhysicAttack] = int(id);
        tables.attrs.push_back(attr);
        ItemData row;
        // The remainder deals the pieces out evenly over the kinds: with six kinds, 100 of the 600
        // are rings.
        row.id = row.idAttr = id, row.eType = eItemTypeEquip, row.uSubType = id % eEquipTypeMax;
        tables.items.push_back(std::move(row));
    }
    ItemPackage all(&owner), rings(&owner);
    all.SetOpenSize(600), rings.SetOpenSize(600);
    for (uint id = 1; id <= 600; ++id) {
        all.AddItem(Item::New(id));
        // The same rings go into both bags, so both searches have the same best piece to find.
        if (id % eEquipTypeMax == eEquipTypeRing) rings.AddItem(Item::New(id));
    }
    double ofAll = 0, ofRings = 0;
    for (auto _ : state) {
        // DoNotOptimize keeps the compiler from dropping a search whose result nobody uses.
        ofAll += Seconds([&] { benchmark::DoNotOptimize(all.GetBestEquipment(eMETNormal, eEquipTypeRing)); });
        ofRings += Seconds([&] { benchmark::DoNotOptimize(rings.GetBestEquipment(eMETNormal, eEquipTypeRing)); });
    }
    // Near 1 the search costs as much as the rings alone; if it looked at all the pieces, the
    // ratio would grow with the rest of the bag.
    state.counters["600 pieces / 100 rings (about 1)"] = ofAll / ofRings;
}
BENCHMARK(BestPiece);
