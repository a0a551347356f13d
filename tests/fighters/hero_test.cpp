#include "actors/Skill.h"
#include "app/GameApplication.h"
#include "arena.h"
#include "data/GameConfig.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "net/GameRounds.h"
#include "net/Messages.h"
#include "net/Network.h"
#include "net/actions/Growth.h"
#include "net/actions/Pets.h"

using namespace game;

namespace {

struct HeroInArena : ArenaTest {
    Player* hero = nullptr;
    Shared<_stPlayerData> account;

    void Enter(uint profession) {
        account = std::make_shared<_stPlayerData>();
        for (auto& one : arena->monsters) one->Destory();
        arena->monsters.clear(), arena->clones.clear();
        if (hero) hero->Destory();
        account->idRole = 20001, account->ucProfession = uint8_t(profession), account->uLevel = 60;
        arena->hero = Player::Spawn<Player>(account, arena->Object(), {}, arena);
        hero = arena->hero.get();
        hero->Controller()->InitPlayerAttackInfo();
        hero->Controller()->ShowHeadLight(false);
        complaints = 0;
    }
    Ref<Monster> Enemy(Point position) {
        const Ref<Monster> monster = arena->Add(tables.monsters[0].id, position);
        monster->SetMaxHP(1'000'000'000);
        return monster;
    }
    void Install(uint skill) {
        for (auto& learned : account->arrSkill) learned->ucInstall = 0;
        account->arrSkill[skill]->idSkill = tables.professions[account->ucProfession - 1].arrSkill[skill] + 1;
        account->arrSkill[skill]->ucInstall = 1;
        hero->SetupPlayerSkill();
    }
    void CastAtEnemy(uint skill) {
        Enemy({0, 0, 5});
        Install(skill);
        hero->Ready2Attack(0);
        arena->Run(.5f);
        ASSERT_TRUE(hero->UsePlayerSkillByIndex(0, 0));
    }
};

TEST_F(HeroInArena, EachProfessionCastsAllItsSkills) {
    for (uint profession = 1; profession <= 3; ++profession) {
        Enter(profession);
        const Ref<Monster> enemies[] = {Enemy({0, 0, 7}), Enemy({5, 0, 5})};
        hero->Ready2Attack(0);
        arena->Run(1);
        for (uint skill = 0; skill < 6; ++skill) {
            Install(skill);
            hero->ResetSKillCoolTime();
            const int before = enemies[1]->GetHp();
            arena->Run(.1f);
            ASSERT_TRUE(hero->UsePlayerSkillByIndex(0, 0)) << profession << " " << skill;
            EXPECT_TRUE(hero->Controller()->IsSkillState());
            EXPECT_FALSE(hero->UsePlayerSkillByIndex(0, 0));  // all wait a moment
            arena->Run(2.5f);
            EXPECT_TRUE(hero->Controller()->IsAttacking()) << profession << " " << skill;
            if (skill == 1) EXPECT_EQ(arena->clones.size(), 1u);
            else EXPECT_LT(enemies[1]->GetHp(), before) << profession << " " << skill;
        }
        arena->Run(8);
        EXPECT_TRUE(arena->clones[0]->Read2Destroy());
        EXPECT_EQ(complaints, 0);
    }
}

TEST_F(HeroInArena, AGiantIsFoughtFromTheSideOfTheCamera) {
    const Ref<Camera> camera = CameraBehind({});
    for (const float size : {1.f, 5.f}) {
        Enter(1);
        ModelData model = *Tables().GetModelData(tables.monsters[0].idModel);
        MonsterData kind = tables.monsters[0];
        kind.id = kind.idModel = model.id = 9000 + uint(size);
        model.fScale *= size;
        tables.models.push_back(model), tables.monsters.push_back(kind);
        const Ref<Monster> enemy = arena->Add(kind.id, {3, 0, -15});  // between the two
        enemy->SetMaxHP(1'000'000'000);
        hero->Ready2Attack(0);
        arena->Run(6);
        EXPECT_TRUE(hero->Controller()->IsAttacking());
        EXPECT_EQ(hero->GetPosition().z < enemy->GetPosition().z, size > 1) << enemy->GetRoleRadius();
    }
    camera->Object()->Destroy();
}

TEST_F(HeroInArena, ADashEndsWhereHisBlowsReach) {
    Enter(1);
    const Ref<Monster> enemy = Enemy({});
    const float edges = enemy->GetRoleRadius() + hero->GetRoleRadius();
    const struct {
        float gap, reach, after;
    } cases[] = {{20, 3, 3}, {2, 3, 2}, {-1, .5f, .5f}};  // the last one stands within it
    for (const auto& [gap, reach, after] : cases) {
        hero->Controller()->_attackRange = reach;
        hero->transform()->SetPosition({0, 0, edges + gap});
        hero->DashToTarget(enemy);
        EXPECT_NEAR(hero->GetPosition().z, edges + after, .01f) << gap;
        EXPECT_NEAR(hero->transform()->Forward().z, -1, .01f);
    }
}

TEST_F(HeroInArena, CoinsFlyToWhoPlays) {
    const Ref<SceneObject> root = SceneObject::Create("root"), camera = SceneObject::Create("Main Camera", root);
    const Ref<SceneObject> sphere = SceneObject::Create("Sphere", camera);
    root->Add<GameApplication>();
    Enter(1);
    const Ref<Particles> coins = SceneObject::Create("coins")->Add<Particles>();
    Clock::Pass(0), Engine::Step(0);
    coins->Stop();
    std::vector<Particle> two(2);
    two[0].left = two[1].left = 9, two[1].position = {5, 0, 0};
    coins->SetLive(two);
    for (int i = 0; i < 2; ++i) {  // the second time they are on their way already
        hero->CollectCoins(coins);
        for (int frame = 0; frame < 19; ++frame) Engine::Step(.1f);
    }
    ASSERT_EQ(coins->Live().size(), 2u);
    for (const Particle& coin : coins->Live()) EXPECT_LT((coin.position - sphere->Position()).Length(), .1f);
    Engine::Step(.2f);
    EXPECT_TRUE(coins->Live().empty());
    EXPECT_EQ(coins->Object()->LocalScale(), (Point{1, 1, 1}));  // for the next ones
    coins->Object()->Destroy(), root->Destroy();
}

TEST_F(HeroInArena, SkillsWaitForEachOther) {
    Enter(1);
    CastAtEnemy(0);
    arena->Run(float(tables.game.uPlayerSkillGlobalCDSec) + .3f);
    EXPECT_FALSE(hero->IsPlayerSkillGlobalCDZero());
    arena->Run(.4f);
    EXPECT_TRUE(hero->IsPlayerSkillGlobalCDZero());
}

TEST_F(HeroInArena, RecoversOnHisWay) {
    Enter(1);
    hero->AddHp(-hero->GetMaxHp() / 2);
    hero->Controller()->StartMove(true);
    arena->Run(.5f);
    EXPECT_NEAR(float(hero->GetHp()) / float(hero->GetMaxHp()), .6f, .01f);  // a fifth of his life each second
}

TEST_F(HeroInArena, ABurstDoublesHisSpeed) {
    const Ref<SceneObject> link = SceneObject::Create("link");  // which tells the server
    link->Add<Network>();
    Enter(1);
    Install(0);
    hero->SetupPetSkill();
    account->uMapLevel = 60, account->uLastXPModeTime = 0;
    const auto round = std::make_shared<_stRoundInfo>();
    round->listAreaInfo.push_back(std::make_shared<_stAreaInfo>());
    GameRounds::Instance()._stGameRoundInfo = round;
    const float speed = hero->GetCurMoveSpeed();
    ASSERT_TRUE(hero->StartXpBurst());
    EXPECT_FLOAT_EQ(hero->GetCurMoveSpeed(), 2 * speed);
    hero->StopXpBurst();
    EXPECT_FLOAT_EQ(hero->GetCurMoveSpeed(), speed);
    GameRounds::Instance()._stGameRoundInfo = nullptr;
    link->Destroy();
}

TEST_F(HeroInArena, StrikesAtTheBeatOfHisWeapon) {
    for (const auto& [profession, blows] : {std::pair{1u, 10}, {2u, 12}}) {
        Enter(profession);
        if (profession == 2) hero->Controller()->EquipWeapon("prefabs/Weapon/axe_battle");
        hero->GetAttr().arrPercent[eRADuntRate] = 0;
        const Ref<Monster> enemy = Enemy({0, 0, 4});
        hero->Ready2Attack(0);
        arena->Run(.6f);
        const uint before = enemy->GetBeAttackTimes();
        arena->Run(8);
        EXPECT_NEAR(enemy->GetBeAttackTimes() - before, blows, 1);
    }
}

TEST_F(HeroInArena, BlowsReachWhoeverStandsAsNearAsTheTarget) {
    Enter(1);
    const Ref<Monster> target = Enemy({0, 0, 5}), beside = Enemy({3, 0, 4.5f}), away = Enemy({0, 0, -12});
    const float gap = (beside->GetPosition() - hero->GetPosition()).Length() - hero->GetRoleRadius() - beside->GetRoleRadius();
    ASSERT_LT(gap, hero->Controller()->_attackRange);
    hero->SetAttackTarget(target);
    hero->OnAttack();
    EXPECT_LT(target->GetHp(), target->GetMaxHp());
    EXPECT_LT(beside->GetHp(), beside->GetMaxHp()) << "its edge is " << gap << " away, its centre farther than a blow goes";
    EXPECT_EQ(away->GetHp(), away->GetMaxHp());
}

TEST_F(HeroInArena, IsHeldUpByStunsAndGoesOn) {
    Enter(1);
    CastAtEnemy(0);
    hero->OnStatusStun(true);
    hero->OnStatusPalsy(true, 2.7f);
    hero->ResetSKillCoolTime();
    EXPECT_FALSE(hero->Controller()->IsSkillState());
    EXPECT_FALSE(hero->UsePlayerSkillByIndex(0, 0));
    hero->OnStatusStun(false);
    arena->Run(1);
    EXPECT_TRUE(hero->Controller()->IsInStunOrPalsyStatus());
    arena->Run(2);
    EXPECT_FALSE(hero->Controller()->IsInStunOrPalsyStatus());
    EXPECT_TRUE(hero->Controller()->IsAttacking());
}

TEST_F(HeroInArena, DiesAndStandsUp) {
    Enter(1);
    Enemy({0, 0, 5});
    hero->Ready2Attack(0);
    arena->Run(.5f);
    hero->OnStatusPalsy(true, 2);
    hero->AddHp(-hero->GetMaxHp());
    EXPECT_TRUE(hero->IsDead());
    EXPECT_FALSE(hero->GetAttackTarget());
    EXPECT_EQ(hero->GetReviveSec(), 5);
    arena->Run(4.5f);
    EXPECT_EQ(hero->GetReviveSec(), 1);
    EXPECT_FALSE(arena->isRevivalDue);
    arena->Run(.7f);
    EXPECT_TRUE(arena->isRevivalDue);
    hero->Revive();
    EXPECT_EQ(hero->GetHp(), hero->GetMaxHp());
    hero->SetPauseUpdate(false);
    arena->Run(.5f);
    EXPECT_TRUE(hero->Controller()->IsStandby()) << "a palsy of his last life ended";
}

TEST_F(HeroInArena, HisTeamHelpsHimInEachOfHisLives) {
    Enter(1);
    uint8_t place = 0;
    for (const PetData& row : tables.pets.listPetData)
        if (row.uRace == eRaceForest && place < 3)
            account->arrPet[place]->id = uint8_t(row.id), account->arrPet[place]->ucPositionFlag = uint8_t(place + 1), ++place;
    hero->OnChangeRace();
    const uint helps = hero->GetRoleStatus().GetStatusAmount();
    ASSERT_GT(helps, 0u);
    hero->AddHp(-hero->GetMaxHp());
    hero->Revive();
    EXPECT_EQ(hero->GetRoleStatus().GetStatusAmount(), helps);
}

TEST_F(HeroInArena, WhoJoinsTheFightHasToWaitForHisSkill) {
    Enter(1);
    const uint idPet = tables.pets.listPetData[0].id;
    hero->Apply(ActionHeader{actionPetSummon, idPet});
    hero->Apply(ActionHeader{actionPetForBattle, idPet, 1});
    EXPECT_FALSE(hero->UsePetSkillByIndex(0));
    EXPECT_GT(hero->GetSkillCoolPercent(IPlayer::PetSkill), .9f);
    hero->GetPet(idPet)->Update(60);
    EXPECT_TRUE(hero->UsePetSkillByIndex(0));
}

TEST_F(HeroInArena, NewLooksOfMountAndCompanionAreSeenAtOnce) {
    Enter(1);
    const uint idPet = tables.pets.listPetData[0].id;
    hero->Apply(ActionHeader{actionPetSummon, idPet});
    hero->Apply(ActionHeader{actionPetForBattle, idPet, 1});
    const Ref<SceneObject> pet = hero->GetPet(idPet)->transform();
    ASSERT_TRUE(pet->IsActive());
    hero->Apply(ActionHeader{actionPetSetSkin, idPet, 1});
    EXPECT_FALSE(pet);
    EXPECT_TRUE(hero->GetPet(idPet)->transform()->IsActive());

    const auto mounts = [&] { return hero->transform()->GetBelow<MountProperty>(Inactive::Skip); };
    hero->Apply(ActionHeader{actionAdvancedSetView, 0, eAdvancedMount, 1});
    EXPECT_TRUE(mounts().empty());
    hero->Controller()->RideMount(true);
    ASSERT_EQ(mounts().size(), 1u);
    const Ref<MountProperty> first = mounts()[0];
    hero->Apply(ActionHeader{actionAdvancedSetView, 0, eAdvancedMount, 2});
    ASSERT_EQ(mounts().size(), 1u);
    EXPECT_FALSE(first);
    EXPECT_TRUE(hero->Controller()->Body()->IsActive());
}

TEST_F(HeroInArena, NewClothesChangeNothingElse) {
    Enter(1);
    const auto controller = hero->Controller();
    const auto size = [&] { return controller->Body()->WorldScale().x; };
    const float before = size();
    hero->Apply(ActionHeader{actionAdvancedSetView, 0, eAdvancedMount, 1});
    account->arrAdvanced[eAdvancedMount]->usLevel = 30;
    controller->RideMount(true);
    EXPECT_FLOAT_EQ(controller->SpeedFac(), hero->GetMountSpeed());
    EXPECT_GT(hero->GetMountSpeed(), 1);
    controller->EquipCloth("prefabs/Body/ranger");
    EXPECT_NEAR(size(), before, .01f) << "on his mount";
    controller->RideMount(false);
    EXPECT_FLOAT_EQ(controller->SpeedFac(), 1);

    CastAtEnemy(5);
    arena->Run(.15f);
    controller->EquipCloth("prefabs/Body/legionary");
    arena->Run(1);
    EXPECT_TRUE(controller->IsAttacking()) << "the clip that would have ended his skill went with the old ones";
}

TEST_F(HeroInArena, EachLookIsSeenOnEachProfession) {
    for (uint profession = 1; profession <= 3; ++profession) {
        Enter(profession);
        for (const SkinData& look : tables.skins.listSkinData) {
            if (look.eType != eSkinCloth && look.eType != eSkinWeapon) continue;
            look.eType == eSkinCloth ? hero->Controller()->EquipCloth(look.szPrefab) : hero->Controller()->EquipWeapon(look.szPrefab);
            const auto in = [&](const char* hand) {
                const auto things = Ref<SceneObject>(hero->Controller()->Body()->FindBelow(hand))->GetBelow<Renderer>(Inactive::Skip);
                return std::ranges::any_of(things, [](auto& thing) { return !thing->Mesh().empty(); });
            };
            EXPECT_TRUE(in("RightHandHolder") || in("withSpear")) << "profession " << profession << " is unarmed in look " << look.id;
        }
    }
    hero->Controller()->EquipHelmet("prefabs/Head/helm_great");
    hero->Controller()->EquipHelmet("");
    EXPECT_EQ(Ref<SceneObject>(hero->Controller()->Body()->FindBelow("headHolder"))->ChildCount(), 0);
}

TEST_F(HeroInArena, ARaisedSkillIsStrongerAtOnceAndGoesOnCooling) {
    Enter(1);
    Install(0);
    hero->GetSkill(0)->StartCoolDown();
    hero->Apply(ActionHeader{actionSkillUnlockUpgrade, 0, 0, account->arrSkill[0]->idSkill + 1});
    for (const uint place : {0u, uint(IPlayer::XpSkill)})
        EXPECT_EQ(hero->GetSkill(place)->GetData().id, account->arrSkill[0]->idSkill) << place;
    EXPECT_FALSE(hero->GetSkill(0)->CanCast());
    EXPECT_TRUE(hero->GetSkill(IPlayer::XpSkill)->CanCast());
}

TEST_F(HeroInArena, TakesTheSparksOfHisBlowsAlong) {
    arena->isCopy = true;  // they lie beside him
    Enter(1);
    Enemy({0, 0, 5});
    hero->Ready2Attack(0);
    arena->Run(3);
    EXPECT_TRUE(arena->Object()->Find("hit"));
    Enter(1);
    arena->Run(.1f);
    EXPECT_FALSE(arena->Object()->Find("hit"));
}

TEST_F(HeroInArena, StandsUpWhateverComesAfterHisDeath) {
    const auto stuns = [](const AISkillData& skill) {
        const auto result = Tables().GetAISkillResultById(skill.uResultId);
        return result && result->uHurtType == eSkillHurtMagic && result->arrResultVal[eSkillResultDamageEqually] > 0 &&
               std::ranges::any_of(result->arrStatusIDs, [](uint id) { return Tables().GetStatusData(id)->uType == eStatusStun; });
    };
    const uint idSkill = std::ranges::find_if(tables.aiSkills, stuns)->id;
    Enter(1);
    const Ref<Monster> enemy = Enemy({0, 0, 5});
    enemy->GetAttr().arrVal[eRAMagicAttack] = 1'000'000;
    hero->AddHp(1 - hero->GetHp());
    Skill skill(*enemy);
    skill.Create(idSkill);
    skill.CastOnSingleTarget(hero, 1);
    ASSERT_TRUE(hero->IsDead());
    Install(0);
    EXPECT_FALSE(hero->UsePlayerSkillByIndex(0, 0));
    EXPECT_FALSE(hero->UseXpSkill(10));
    arena->Run(5.2f);
    EXPECT_TRUE(arena->isRevivalDue);
}

}
