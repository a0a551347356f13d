/*
 * Gives tests of fights their actors, their world and their table rows. TestActor notes the hooks
 * called on it as lines of text in calls, which a test can compare. TestWorld owns the actors and
 * answers searches for targets with the geometry of GlobalFunctions, so positions decide who is
 * hit. FightTest makes the world, puts actors into it and enters status rows in the tables before
 * it hands their numbers to a carrier.
 */
#pragma once
// Actors without a scene that say what was asked of them, and a plain world for them.
#include "actors/GlobalFunctions.h"
#include "actors/HealthBar.h"
#include "actors/Monster.h"
#include "actors/Player.h"
#include "actors/Skill.h"
#include "app/Format.h"
#include "tables.h"

namespace game {

// Most hooks here note the call and leave out what Role would do, so a status can be tested
// without its animation or movement. OnDead goes on to Role.
class TestActor : public Role {
public:
    explicit TestActor(RoleType type = RT_MONSTER, Ref<IGameManager> world = {}) { _roleType = type, _gameManager = world; }
    // A strong one: attack, life, defence
    void Set(int hp, int attack = 0, int defence = 0) {
        _roleAttr.arrVal[eRAPhysicAttack] = _roleAttr.arrVal[eRAMagicAttack] = attack;
        _roleAttr.arrVal[eRAPhysicDefense] = _roleAttr.arrVal[eRAMagicDefense] = defence;
        SetMaxHP(hp);
    }
    RoleAttr& Attr() { return _roleAttr; }
    void SetRace(eRace race, eRaceCompType comp = eRaceCompUnknow) { _currentRace = race, _currentRaceComp = comp; }
    void MakeDunt() { _isAttackDunt = true; }
    void CountBreak(uint id) { ++_brakedSkillIds[id]; }
    Ref<SceneObject> Bar() const { return _healthBar->Object(); }
    bool NeedsAttr() const { return _bAttrNeedCalculate; }
    // The body is made at the first call and moved by later ones, so an actor that was never
    // placed has none.
    void PlaceAt(Point position) {
        if (!_model) _model = SceneObject::Create("actor");
        _model->SetPosition(position);
    }

    std::vector<std::string> calls;
    // The fold appends the values from left to right, a space before each: Say("hit", 3, 4) adds
    // "hit 3 4".
    template <class... Values> void Say(std::string text, Values... values) {
        ((text += " " + Format("{0}", {FormatValue(values)})), ...);
        calls.push_back(std::move(text));
    }
    // Noted before Role::OnDead runs, so this line precedes whatever that call notes in turn.
    void OnDead(bool now) override { Say(now ? "dead now" : "dead"), Role::OnDead(now); }
    void OnStatusChangeAttackSpeed(bool enable, float factor) override { Say(enable ? "attack speed on" : "attack speed off", factor); }
    void OnStatusChangeMoveSpeed(bool enable, float factor) override { Say(enable ? "move speed on" : "move speed off", factor); }
    void OnStatusStun(bool enable) override { Say(enable ? "stun on" : "stun off"); }
    void OnStatusPalsy(bool, float seconds) override { Say("palsy", seconds); }
    void OnStatusRepel() override { Say("repel"); }
    void TriggerSingSkillAnim(const std::string& anim) override { Say("sing " + anim); }
    void TriggerNormalSkillAnim(const std::string& anim) override { Say("play " + anim); }
    // The two flags are turned into int, so the line has 1 or 0 for them.
    void ShowSingBar(bool show, float duration, bool isFill) override { Say("bar", int(show), duration, int(isFill)); }
    // An actor is its own owner until a test sets master.
    Ref<Role> GetOwner() override { return master ? master : Ref<Role>(this); }
    Ref<Role> master;
};

class TestWorld : public IGameManager {
public:
    Ref<Player> GetPlayer() override { return hero.get(); }
    Ref<Role> GetLiveBoss() override { return boss; }
    Targets GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool) override {
        return Filter(isMonster, count, [&](Point p) { return GlobalFunctions::IsPointInFixCircle(p, center, radius); });
    }
    Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) override {
        // The width is halved because the check measures from the middle line to one side: a width
        // of 4 reaches 2 to the left and 2 to the right. The fan below halves its angle for the
        // same reason.
        return Filter(isMonster, 0, [&](Point p) { return GlobalFunctions::IsPointInTransformFixRect(from, p, width / 2, length); });
    }
    Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) override {
        return Filter(isMonster, 0, [&](Point p) { return GlobalFunctions::IsPointInTransformFixFan(from, p, angle / 2, radius); });
    }
    // Keeps the monster in born and returns a mere reference to it. The position is noted beside
    // it for the test to read; the monster isn't moved there. With refuses set the caller gets
    // null and nothing is noted.
    Ref<Monster> AddMonster(int bornWPIdx, uint idMonster, Point position, bool, float) override {
        if (refuses) return {};
        born.push_back({Monster::Spawn(idMonster, {}, {}, this), position});
        born.back().monster->spawn.bornWaypointIdx = bornWPIdx;
        return born.back().monster.get();
    }
    // The clone has the type RT_NONE, so Filter doesn't count it among the monsters. The order can
    // be read from the first line of its calls.
    Ref<Role> AddCloneHero(Ref<Role>, Point position, const CloneOrder& order) override {
        auto& clone = Add(RT_NONE);
        clone.PlaceAt(position);
        clone.Say("clone", order.lifeSec, order.statusToSelf, order.statusToTarget, order.fCloneDamagePercentFromMain);
        return &clone;
    }
    // Follows from duel, so a test sets one field for both questions.
    bool IsInGameCopy() override { return duel != Activ_None; }
    bool IsPlaying() override { return isPlaying; }
    ActivityType GetCurrentGameCopyType() override { return duel; }

    // Each actor is allocated by itself and the list holds its owner, so the reference stays good
    // when the list grows.
    TestActor& Add(RoleType type = RT_MONSTER, Point position = {}) {
        actors.emplace_back(new TestActor(type, this));
        actors.back()->PlaceAt(position);
        return *actors.back();
    }
    std::vector<Owned<TestActor>> actors;
    struct Born {
        Owned<Monster> monster;
        Point position;
    };
    std::vector<Born> born;  // by skills
    Owned<Player> hero;
    Ref<Role> boss;
    ActivityType duel = Activ_None;
    bool refuses = false, isPlaying = false;

private:
    // Monsters come in the order they were added, living ones alone, until count is reached; a
    // count of 0 or less sets no limit. If isMonster is false, the hero is the one candidate and
    // count plays no part.
    template <class Fits> Targets Filter(bool isMonster, int count, Fits fits) {
        Targets found;
        for (auto& actor : actors)
            if (isMonster && actor->roleType() == RT_MONSTER && actor->IsNotDead() && fits(actor->GetPosition()) &&
                (count <= 0 || int(found.size()) < count))
                found.push_back(actor.get());
        if (!isMonster && hero && fits(hero->GetPosition())) found.push_back(hero.get());
        return found;
    }
};

class FightTest : public WithTables {
protected:
    Ref<TestWorld> world = SceneObject::Create("World")->Add<TestWorld>();
    // The world goes here, in the derived destructor, while the tables of the base class still
    // exist.
    ~FightTest() override { world->Object()->Destroy(); }
    // This name hides the class inside the fixture, which is why the class is written
    // game::Monster below.
    TestActor& Monster(int hp, int attack = 0, int defence = 0, Point position = {}) {
        TestActor& actor = world->Add(RT_MONSTER, position);
        actor.Set(hp, attack, defence);
        return actor;
    }

    Owned<game::Monster> RealMonster(int hp) {  // without a body; it has no skill but those that a test gives it
        // The number grows with the table: 10000 for the first monster in an empty one, then
        // 10001. The attribute row gets the same number.
        MonsterData row;
        row.id = row.idAttr = AddAttr(uint(10000 + tables.monsters.size()), {{eRAHP, hp}});
        // Kept apart because the row is moved into the table before its number is used.
        const uint id = row.id;
        tables.monsters.push_back(std::move(row));
        return game::Monster::Spawn(id, {}, {}, world);
    }

    // A row of the status table with one layer; what else it has is set by the test.
    uint _idNext = 1;
    // The row isn't in the table yet, so a test can still change it before Enter or Give copies it
    // there. Numbers start at 1 in each test.
    StatusData Row(eStatusType type, float effect = 0, float seconds = 0) {
        StatusData row;
        row.id = _idNext++;
        row.uType = type, row.fEffectData = effect, row.fContinueSecond = seconds;
        row.nInitCount = row.nLayerMax = 1;
        row.arrRemoveAll.fill(true);
        return row;
    }
    uint Enter(const StatusData& row) {
        tables.statuses.push_back(row);
        return row.id;
    }
    // The row is entered before AddStatus gets its number. A row that is given twice keeps that
    // number, so both times it is the same status.
    void Give(Role& carrier, const StatusData& row, Ref<Role> source = {}, float skillDamage = 0) {
        carrier.GetRoleStatus().AddStatus(Enter(row), source, skillDamage);
    }
    void Give(Role& carrier, eStatusType type, float effect = 0, float seconds = 0) { Give(carrier, Row(type, effect, seconds)); }
};

}
