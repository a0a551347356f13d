#pragma once
// A fight between actors of the game's own tables and templates: a ground, a hero who takes blows, and what monsters ask of their world.
#include "actors/MonsterController.h"
#include "actors/Pet.h"
#include "actors/Player.h"
#include "actors/PlayerClone.h"
#include "actors/PlayerController.h"
#include "data/GameTables.h"
#include "engine/assets.h"
#include "engine/scene.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "tests/game_tables.h"
#include <gtest/gtest.h>
#include <iostream>
#include <set>

namespace game {

class Arena : public IGameManager {
public:
    struct Hero : Player {
        explicit Hero(Ref<IGameManager> world) {
            _gameManager = world;
            const auto account = std::make_shared<_stPlayerData>();
            account->idRole = 10001, account->uLevel = 30;
            Create(account);
            _roleAttr.Clear();
            _model = SceneObject::Create("Hero");
            _roleAttr.arrVal[eRAPhysicAttack] = _roleAttr.arrVal[eRAMagicAttack] = 100;
            SetMaxHP(1'000'000'000);
        }
        ~Hero() override { _model->Destroy(); }
    };
    Owned<Player> hero;
    std::vector<Owned<Monster>> monsters;
    std::vector<Owned<PlayerClone>> clones;
    std::vector<Owned<Pet>> pets;
    uint idBoss = 0;
    std::vector<uint> kills;
    bool isCopy = false, isBossDead = false, isRevivalDue = false;

    void Init() override { hero.reset(new Hero(this)), PassTime(0); }
    Ref<Player> GetPlayer() override { return hero.get(); }
    uint CurBossID() override { return idBoss; }
    void OnBossDead(bool) override { isBossDead = true; }
    void OnKillAreaMonster(uint idx) override { kills.push_back(idx); }
    void RevivePlayer() override { isRevivalDue = true; }
    bool IsInGameCopy() override { return isCopy; }
    Ref<Role> GetLiveBoss() override { return GetNearestTarget({}); }
    Ref<Role> GetFarestTargetForPet(Ref<Role> from) override { return GetNearestTarget(from); }
    Ref<Role> GetNearestTarget(Ref<Role>) override {
        for (const auto& one : monsters)
            if (one->IsNotDead()) return one.get();
        return {};
    }
    void SetMonsterAttackState(int waypoint) override {
        for (size_t i = 0; i < monsters.size(); ++i)
            if (monsters[i]->GetBornWaypointIdx() == waypoint) monsters[i]->SetAttackTarget(GetPlayer());
    }
    Targets GetFixCountTargetsInCircle(bool isMonster, int, Point center, float radius, bool) override {
        Targets found;
        const auto add = [&](Ref<Role> one) {
            if (one->IsNotDead() && (one->GetPosition() - center).Length() <= radius) found.push_back(one);
        };
        if (!isMonster) add(GetPlayer());
        else
            for (const auto& one : monsters) add(one.get());
        return found;
    }
    Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float) override {
        return GetFixCountTargetsInCircle(isMonster, 0, from->Position(), radius, false);
    }
    Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float) override {
        return GetTargetsInFan(isMonster, from, length, 0);
    }
    Ref<Monster> AddMonster(int waypoint, uint id, Point position, bool isClone, float damage) override {
        const Ref<Monster> monster = Add(id, position);
        monster->spawn.bornWaypointIdx = waypoint, monster->spawn.isClone = isClone, monster->spawn.damagePercent = damage;
        return monster;
    }
    Ref<Role> AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) override {
        clones.push_back(MakeCloneHero(owner.As<IPlayer>(), position, order));
        clones.back()->Ready2Attack();
        return clones.back().get();
    }
    void ClearCloneHeros() override { clones.clear(); }
    Ref<Monster> Add(uint id, Point position) {
        monsters.push_back(Monster::Spawn(id, Object(), position, this));
        return monsters.back().get();
    }
    void Run(float seconds, float step = 1 / 60.f) {
        for (float time = 0; time < seconds; time += step) {
            if (hero->Controller()) hero->Update(step);
            for (size_t i = 0; i < clones.size(); ++i) clones[i]->Update(step);
            for (size_t i = 0; i < monsters.size(); ++i) monsters[i]->Update(step);
            for (const auto& pet : pets) pet->Update(step);
            Engine::Step(step);
            PassTime(step);
        }
    }

private:
    static inline double _time = 1'800'000'000;
    static void PassTime(float seconds) {  // fights go by the server's clock
        MSG_INFO_FEEL heartbeat;
        heartbeat.uTime = uint(_time += seconds);
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, heartbeat);
    }
};

struct ArenaTest : testing::Test {
    static Ref<Camera> CameraBehind(Point hero) {  // as it stands on the road
        const Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
        camera->Object()->SetPosition(hero + Point{0, 30, -33});
        return camera;
    }
    static inline int complaints = 0;
    static void SetUpTestSuite() {
        Resources::SetFolder(InSource("package/resources"));
        Resources::AddFolder(InArt());
        LoadGameTables();
        Resources::Put("ground", "<object><BoxCollider name='floor' walkable='true' position='0 -1 0' size='120 2 120'/></object>");
        Resources::Load<Template>("ground")->Instantiate();
        Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) {
            if (kind >= Log::Kind::Warning) ++complaints, std::cout << text << "\n";
        });
    }
    Ref<Arena> arena = SceneObject::Create("Arena")->Add<Arena>();
    GameTables& tables = Tables().Rows();
    ~ArenaTest() override {
        arena->Object()->Destroy();
        tables.models = _models, tables.monsters = _monsters, tables.aiSkills = _aiSkills, tables.aiResults = _aiResults;
    }

private:  // as they were: tests add rows of their own, others go through all
    const Table<ModelData> _models = tables.models;
    const Table<MonsterData> _monsters = tables.monsters;
    const Table<AISkillData> _aiSkills = tables.aiSkills;
    const Table<AISkillResult> _aiResults = tables.aiResults;
};

}
