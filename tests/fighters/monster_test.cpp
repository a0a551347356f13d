/*
 * Puts monsters from the game's tables into a simulated arena with a hero, runs time forward and
 * checks what they did to hit points, coins, kills and positions. The first tests walk whole
 * tables for monsters that never strike and for missing effects or sounds. The later ones share a
 * fixture that places one monster ahead of the hero, and set up a single rule each. Rows that a
 * test pushes into the tables must be in place before a monster or skill is made from their id,
 * since both look it up there.
 */
#include "actors/DropCoins.h"
#include "actors/HealthBar.h"
#include "actors/IGameWindows.h"
#include "actors/SfxManager.h"
#include "arena.h"
#include "engine/scene.h"

using namespace game;

namespace {

TEST_F(ArenaTest, EveryMonsterOfTheTablesComesAndStrikes) {
    std::set<uint> models;
    complaints = 0;
    for (const MonsterData& row : tables.monsters) {
        // Model 12 with skill data 7 gives the key 12007, so rows that differ in neither are tried
        // once. Pairs stay distinct as long as skill data ids are below 1000.
        if (!models.insert(row.idModel * 1000 + row.skilldata->id).second) continue;  // the same at another level
        const Ref<Monster> monster = arena->Add(row.id, {0, 0, 20});
        const int before = arena->hero->GetHp();
        monster->SetAttackTarget(arena->GetPlayer());
        for (const float life : {.68f, .45f, .28f, .1f}) {  // some skills wait for that
            arena->Run(10, 1 / 20.f);
            // AddHp takes a difference, so the present value is subtracted: at 1000 maximum the
            // first round leaves about 680, whatever the monster had before.
            monster->AddHp(int(float(monster->GetMaxHp()) * life) - monster->GetHp());
        }
        arena->Run(20, 1 / 20.f);
        EXPECT_LT(arena->hero->GetHp(), before) << row.id << " " << row.GetName();
        // An id without a row in the skill table passes; one that has a row must have been used at
        // least once during the run.
        for (const uint skill : row.skilldata->arrSkillID)
            EXPECT_TRUE(!Tables().GetAISkillDataById(skill) || monster->GetSkillUsedCount(skill))
                << row.id << " " << row.GetName() << ", skill " << skill;
        for (auto& one : arena->monsters) one->OnDead(true), one->Destory();
        arena->monsters.clear();
    }
    // Reset at the start of the test, so anything counted here arose while these monsters were
    // made, run and destroyed.
    EXPECT_EQ(complaints, 0);
}

TEST_F(ArenaTest, EverySkillOfEnemiesAndCompanionsIsSeenAndHeard) {
    std::set<std::string> seen;
    const Ref<SceneObject> effects = Resources::Load<Template>("prefabs/SkillEffects")->Instantiate();
    for (const Ref<SfxConfig>& config : effects->GetBelow<SfxConfig>()) {
        EXPECT_TRUE(Resources::Has<Template>("fx/" + config->_strPrefab)) << config->_strPrefab;
        // Keeps the name up to its first space. Without a space find gives npos, and substr then
        // keeps the whole name.
        seen.insert(config->_strParamName.substr(0, config->_strParamName.find(' ')));
    }
    effects->Destroy();
    for (const AISkillData& skill : tables.aiSkills) {
        if (skill.id < 41000) continue;  // of heroes
        const auto result = Tables().GetAISkillResultById(skill.uResultId);
        // A skill passes without an effect of its own if its result leaves a status that has a
        // prefab to show. Missing result or status rows count as showing nothing.
        const bool leavesStatus = result && std::ranges::any_of(result->arrStatusIDs, [](uint id) {
            const auto row = Tables().GetStatusData(id);
            return row && !row->szPrefab.empty();
        });
        EXPECT_TRUE(leavesStatus || seen.count(skill.szIcon)) << skill.id << " " << skill.szIcon;
        EXPECT_FALSE(skill.skillAfx.empty()) << skill.id;
    }
}

TEST_F(ArenaTest, EveryMonsterIsHeard) {
    for (const ModelData& model : tables.models) {
        // Equality checks both directions: an id ending in 20 must have no birth sound, one ending
        // in 21 must have one.
        EXPECT_EQ(model.bornAfx.empty(), model.id % 100 <= 20) << model.id;
        for (const std::string sound : {model.deadAfx, model.hitAfx, model.atkAfx[0], model.atkAfx[1]})
            EXPECT_TRUE(Resources::Load<Sound>("audio/" + sound)) << model.id << " " << sound;
    }
}

struct MonsterTest : ArenaTest {
    // Initialized after the ArenaTest base, so arena and tables are ready by then. Tests add
    // further monsters beside this one, so it is also the first in arena->monsters.
    Ref<Monster> monster = arena->Add(tables.monsters[0].id, {0, 0, 8});
    MonsterTest() { Player::SetSelf(arena->GetPlayer()); }
    Ref<MonsterController> Controller() { return monster->transform()->Get<MonsterController>(); }
};

TEST_F(MonsterTest, NobodyStrikesFromWhereHeWouldHideTheHero) {
    const Ref<Camera> camera = CameraBehind({});
    // Three start in line with the hero along z, where the check below would fail: at {1, 0, -8},
    // 1 is not above 4. They must walk round to pass, while the last already stands at the side.
    for (const Point from : {Point{0, 0, -8}, {1, 0, -8}, {-1, 0, -8}, {8, 0, 0}}) {
        const Ref<Monster> one = arena->Add(tables.monsters[0].id, from);
        one->SetAttackTarget(arena->GetPlayer());
        arena->Run(4);
        const Point at = one->GetPosition();
        EXPECT_GT(std::abs(at.x), std::abs(at.z) / 2) << from.x << " " << from.z;
        EXPECT_TRUE(one->transform()->Get<MonsterController>()->IsAttacking());
        one->Destory();
        // Takes out the one added in this round, which is last in the list; the fixture's monster
        // stays.
        arena->monsters.pop_back();
    }
    camera->Object()->Destroy();
}

TEST_F(MonsterTest, DiesPaysAndComesBackAsNew) {
    const Shared<_stPlayerData> account = arena->hero->GetPlayerData();
    // The 70 and the 5 in the spawn info are the coins and experience that the hero's account must
    // show after the death.
    monster->spawn = {.bornWaypointIdx = 3,
        .spawnIdx = 2,
        .info = std::make_shared<_stSpawnInfo>(_stSpawnInfo{0, 70, 5, {}}),
        .isClone = true,
        .isBySkill = false,
        .damagePercent = 1,
        .lifeTime = 0};
    monster->AddHp(-monster->GetMaxHp());
    EXPECT_EQ(account->uCoin, 70u);
    EXPECT_EQ(account->uExp, 5u);
    EXPECT_EQ(monster->spawn.spawnIdx, -1) << "reported once";
    // Two runs bracket the moment of removal: the body is still there at 2.9 and gone by 3.1.
    arena->Run(2.9f);
    EXPECT_TRUE(monster->transform()->IsActive());
    arena->Run(.2f);
    EXPECT_FALSE(monster->transform()->IsActive());
    EXPECT_TRUE(monster->Read2Destroy());

    monster->Revive();
    EXPECT_EQ(monster->GetHp(), monster->GetMaxHp());
    EXPECT_EQ(monster->GetDamageFac({}, true), .5f) << "not that of its last life";
    EXPECT_FALSE(monster->spawn.isClone || monster->Read2Destroy() || monster->spawn.info);
    // Revive cleared the spawn info, so this second death has nothing to pay and the account stays
    // at 70.
    monster->OnDead(true);
    EXPECT_EQ(account->uCoin, 70u);
    monster->Revive();
    // Longer than the 3 or so after which a body vanishes, so a removal left over from the death
    // just before would show here.
    arena->Run(4);
    EXPECT_TRUE(monster->transform()->IsActive()) << "what an earlier death began doesn't reach it";
}

TEST_F(MonsterTest, ItsCoinsFlyToWhereTheyAreCounted) {
    struct Screen : IGameWindows {
        Ref<SceneObject> counter = SceneObject::Create("Counter");
        int arrived = 0;
        Ref<SceneObject> GetPosOfCoinDestination() override { return counter; }
        void ShowCoinEffect() override { ++arrived; }
        ~Screen() override { counter->Destroy(); }
    } screen;
    screen.counter->SetPosition({300, 800, 0});
    // Static because it stays in use after the test, whereas screen is a local that ends with it.
    // The switch back at the end has to come before that.
    static IGameWindows nobody;
    IGameWindows::Use(screen);
    const Ref<SceneObject> camera = SceneObject::Create("Camera");
    camera->Add<Camera>();
    camera->SetPosition({0, 30, -30}), camera->LookAt({});
    const Ref<SceneObject> coins = SceneObject::Create("Coins");
    for (int drop = 1; drop <= 2; ++drop) {
        DropCoins::Show(coins, {0, 0, 8});
        arena->Run(6);
        // Each drop brings seven coins to the counter, so the total is 7, then 14, and 21 after
        // the third drop below.
        EXPECT_EQ(screen.arrived, 7 * drop);
        EXPECT_EQ(coins->ChildCount(), 1) << "the same again, once it is free";
    }
    DropCoins::Show(coins, {0, 0, 8});
    arena->Run(1.5f);
    // The camera turns while coins are in flight. From here on no live coin may come nearer to it
    // than a depth of 19, and all seven must still arrive.
    camera->SetPosition({0, 4, -8}), camera->LookAt({50, 4, -8});  // a boss appears at the side
    for (int frame = 0; frame < 100; ++frame) {
        arena->Run(.05f);
        for (auto& coin : coins->GetBelow<Particles>().at(0)->Live()) EXPECT_GT(camera->Get<Camera>()->ToScreen(coin.position).z, 19);
    }
    EXPECT_EQ(screen.arrived, 21);
    IGameWindows::Use(nobody);
    coins->Destroy(), camera->Destroy();
}

TEST_F(MonsterTest, WhoeverDividesDiesWithItsParts) {
    AISkillData data;
    AISkillResult result;
    // One number ties skill and result together: the skill finds its result through uResultId.
    data.id = data.uResultId = result.id = 999'999;
    result.uResultDivideId = monster->GetMonsterID(), result.uResultDivideCount = 2, result.fResultCopyLiveSec = 20;
    tables.aiSkills.push_back(data), tables.aiResults.push_back(result);
    const Shared<_stPlayerData> account = arena->hero->GetPlayerData();
    // The plain round has to come first, because isBossDead isn't reset between rounds and the
    // second one sets it.
    for (const bool isBoss : {false, true}) {
        arena->idBoss = isBoss ? result.uResultDivideId : 0;
        arena->monsters.clear(), arena->kills.clear();
        account->uCoin = 0;
        const Ref<Monster> whole = arena->Add(result.uResultDivideId, {});
        whole->spawn.spawnIdx = 2;
        whole->spawn.info = std::make_shared<_stSpawnInfo>(_stSpawnInfo{0, 70, 5, {}});
        Skill skill(*whole);
        skill.Create(data.id);
        skill.CastSKillResult();
        // The divided monster stays in the list, dead, beside its two parts. Nothing is paid yet,
        // since its parts still live.
        ASSERT_EQ(arena->monsters.size(), 3u);
        EXPECT_TRUE(whole->IsDead());
        EXPECT_EQ(account->uCoin, 0u);
        // This hits the dead one again as well, and the reward must still be paid once: 70, not
        // 140 or 210.
        for (const auto& one : arena->monsters) one->AddHp(-one->GetMaxHp());
        EXPECT_EQ(account->uCoin, 70u);
        EXPECT_EQ(arena->kills, isBoss ? std::vector<uint>{} : std::vector<uint>{2});
        EXPECT_EQ(arena->isBossDead, isBoss);
    }
}

TEST_F(MonsterTest, ABossIsToldAndNotCounted) {
    arena->idBoss = monster->GetMonsterID();
    const Ref<Monster> copy = arena->Add(arena->idBoss, {});
    // The copy has the boss's id, yet as the product of a skill its death must not end the boss
    // fight.
    copy->spawn.isBySkill = true;
    copy->OnDead(false);
    EXPECT_FALSE(arena->isBossDead);
    monster->spawn.spawnIdx = 0;
    monster->OnDead(false);
    EXPECT_TRUE(arena->isBossDead);
    // An ordinary death would set this to -1 when it is reported; a boss keeps its index.
    EXPECT_EQ(monster->spawn.spawnIdx, 0);
}

TEST_F(MonsterTest, SpeedsOfStatusesEndInAnyOrder) {
    // The factors multiply, so the 0 stops the monster. A bare running product couldn't recover
    // from that by division, so ending the 0 must bring back the others: .5 * 2, times the 2 set
    // below, gives 2.
    for (const float factor : {.5f, 2.f, 0.f}) monster->OnStatusChangeMoveSpeed(true, factor);
    EXPECT_EQ(Controller()->SpeedFac(), 0);
    Controller()->ChangeMoveSpeed(2);
    monster->OnStatusChangeMoveSpeed(false, 0);
    EXPECT_EQ(Controller()->SpeedFac(), 2);
    monster->OnStatusChangeMoveSpeed(false, .5f);
    EXPECT_EQ(Controller()->SpeedFac(), 4);
    monster->OnStatusChangeMoveSpeed(false, 2);
    // With all statuses gone, what remains is the 2 given to the controller itself.
    EXPECT_EQ(Controller()->SpeedFac(), 2);
}

TEST_F(MonsterTest, AHitWakesItsWholeGroup) {
    const Ref<Monster> friendOfIt = arena->Add(monster->GetMonsterID(), {5, 0, 30}),
                       other = arena->Add(monster->GetMonsterID(), {-5, 0, 30});
    // A shared birth waypoint makes the group. The other monster stands just as near but keeps its
    // own index, so it must stay asleep.
    monster->spawn.bornWaypointIdx = friendOfIt->spawn.bornWaypointIdx = 4;
    monster->OnPhysicDamage(arena->GetPlayer(), false);
    EXPECT_TRUE(friendOfIt->GetAttackTarget());
    EXPECT_FALSE(other->GetAttackTarget());
    EXPECT_EQ(friendOfIt->transform()->Get<MonsterController>()->SpeedFac(), 2);
}

TEST_F(MonsterTest, WhoeverIsStunnedStandsUntilItEnds) {
    arena->isCopy = true;
    monster->SetAttackTarget(arena->GetPlayer());
    arena->Run(.2f);
    monster->ShowSingBar(true, 2, false);
    monster->OnStatusStun(true);
    EXPECT_FALSE(monster->transform()->GetBelow<SingBar>().at(0)->IsActive());
    // Setting a target normally sets a monster going; during a stun it must not.
    monster->SetAttackTarget(arena->GetPlayer());  // again, by a hit
    const Point place = monster->GetPosition();
    arena->Run(1);
    EXPECT_LT((monster->GetPosition() - place).Length(), .01f);
    const int before = arena->hero->GetHp();
    monster->OnStatusStun(false);
    arena->Run(6);
    EXPECT_LT(arena->hero->GetHp(), before);
}

TEST_F(MonsterTest, WhoIsKnockedBackStaysStunned) {
    const Ref<Monster> one = arena->Add(tables.monsters[0].id, {0, 0, 25});
    one->SetAttackTarget(arena->GetPlayer());
    arena->Run(.2f);
    // Stun goes first and the knock back after it, so the later status gets its chance to override
    // the earlier one. The monster must stay put for .6 and move on by itself afterwards.
    for (const uint type : {eStatusDanceStun, eStatusDanceRepel})
        one->GetRoleStatus().AddStatus(std::ranges::find(tables.statuses, type, &StatusData::uType)->id, {});
    const Point place = one->GetPosition();
    arena->Run(.6f);
    EXPECT_LT((one->GetPosition() - place).Length(), .01f);
    arena->Run(1);
    EXPECT_GT((one->GetPosition() - place).Length(), 1);
}

TEST_F(MonsterTest, AChargeThatIsBrokenDoesntStrike) {
    AISkillData data;
    AISkillResult result;
    data.id = data.uResultId = result.id = 999'998;
    // The charge lasts 2 and breaks at 50 damage, counted in hit points: with 1000 at most, a hit
    // of 60 breaks it and one of 40 doesn't.
    data.uCastType = eSkillCastNeedCharge, data.fCastTypeValue = 2, data.uBreakType = eSBTWillBreak,
    data.arrBreakCondition[eSkillBreakByDamage] = 50;
    data.uTargetType = eSkillTargetSinglePlayer, result.arrResultVal[eSkillResultDamageEqually] = 1'000'000;
    MonsterData row = tables.monsters[0];
    // Without skills of its own, the monster has only the one appended below besides its normal
    // strikes.
    row.id = 9998, row.SetSkills({});
    tables.aiSkills.push_back(data), tables.aiResults.push_back(result), tables.monsters.push_back(row);
    monster->Destory();
    monster = arena->Add(row.id, {0, 0, 8});
    monster->SetMaxHP(1000);
    for (const bool isBroken : {false, true}) {
        monster->SetAttackTarget(arena->GetPlayer());
        arena->Run(3);
        monster->AppendSkill(data.id);
        const int before = arena->hero->GetHp();
        // A quarter of the charge, so the hit lands while it is still going on. The run of 2 after
        // it carries an unbroken charge past its end.
        arena->Run(.5f);
        ASSERT_TRUE(Controller()->IsSkillState());
        monster->OnMagicDamage(isBroken ? -60 : -40);
        EXPECT_EQ(Controller()->IsSkillState(), !isBroken);
        arena->Run(2);
        // Normal strikes may land too, so the limit lies far above them and well below the skill's
        // 1'000'000.
        EXPECT_EQ(before - arena->hero->GetHp() > 100'000, !isBroken);
        EXPECT_EQ(monster->GetSkillBreakedCount(data.id), int(isBroken));
        arena->Run(5);
    }
}

TEST_F(MonsterTest, WithoutAModelOrClipsItStillFights) {
    Resources::Put("prefabs/Monsters/Stiff", "<object/>");
    // Nobody is a prefab that this test never registers, Stiff one that loads as an empty object.
    for (const char* prefab : {"prefabs/Monsters/Nobody", "prefabs/Monsters/Stiff"}) {
        ModelData model = tables.models[0];
        // The table grows by one each round, so the two models get different ids.
        model.id = 9000 + uint(tables.models.size()), model.szPrefab = prefab;
        tables.models.push_back(model);
        MonsterData row = tables.monsters[0];
        row.id = row.idModel = model.id;
        tables.monsters.push_back(row);
        const Ref<Monster> one = arena->Add(row.id, {0, 0, 20});
        one->SetAttackTarget(arena->GetPlayer());
        const int before = arena->hero->GetHp();
        arena->Run(8);
        EXPECT_LT(arena->hero->GetHp(), before) << prefab;
    }
}

}
