/*
 * Answers who can be hit or chosen as a target, and keeps the hero's clones in step with him. The
 * area queries each wrap a shape test in a lambda and hand it to one shared search over the bosses
 * and the monsters of the waypoint under attack. The single-target queries go through the same two
 * lists, bosses first.
 */
#include "GameMapManager.h"
#include "actors/GlobalFunctions.h"
#include "actors/LevelEditor.h"

namespace game {

const Actors<Monster>& GameMapManager::AttackedMonsters() const {
    // Static, because the result is a reference and must outlive the call when the waypoint has no
    // monsters.
    static const Actors<Monster> none;
    const auto found = _monsters.find(_curAtkWaypointIdx);
    return found == _monsters.end() ? none : found->second;
}

// Areas

template <class Fits> IGameManager::Targets GameMapManager::FindTargets(bool isMonster, Fits fits, int count, bool bossFirst) {
    Targets found;
    if (!isMonster) {
        if (_selfPlayer && fits(_selfPlayer->GetPosition())) found.push_back(_selfPlayer.get());
        return found;
    }
    // Both calls fill the same list, so `count` limits them together: with a count of 3 and two
    // fitting bosses first, one monster at most follows.
    Collect(bossFirst ? _listBoss : AttackedMonsters(), count, fits, found);
    Collect(bossFirst ? AttackedMonsters() : _listBoss, count, fits, found);
    return found;
}

IGameManager::Targets GameMapManager::GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool bossFirst) {
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInFixCircle(p, center, radius); }, count, bossFirst);
}
IGameManager::Targets GameMapManager::GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) {
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInTransformFixRect(from, p, width / 2, length); });
}
IGameManager::Targets GameMapManager::GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) {
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInTransformFixFan(from, p, angle / 2, radius); });
}

// One target

Ref<Role> GameMapManager::GetNearestTarget(Ref<Role> from) {
    // A living boss wins even when a monster is closer: one 50 units away is taken before a
    // monster at 2.
    const Ref<Monster> boss = Nearest(_listBoss, from->GetPosition());
    return boss ? boss : Nearest(AttackedMonsters(), from->GetPosition());
}

Ref<Role> GameMapManager::GetFarestTargetForPet(Ref<Role> from) {
    const Point position = from->GetPosition();
    if (const Ref<Monster> boss = Farthest(_listBoss, position, [](auto&) { return true; })) return boss;
    const Ref<Monster> own = Farthest(AttackedMonsters(), position, [](Monster& monster) { return !monster._isMarkAsTarget; });
    // Reached when each living monster is marked or less than one unit away; marks and distance no
    // longer matter then.
    if (!own) return FirstLiving(AttackedMonsters());
    own->_isMarkAsTarget = true;  // the next pet takes another one
    return own;
}

// Clones

Ref<Role> GameMapManager::AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) {
    const Ref<IPlayer> hero = owner.As<IPlayer>();
    Owned<PlayerClone> clone = MakeCloneHero(hero, position, order);
    if (!clone) return {};
    clone->SetLevelInfo(_curLevelInfo, hero->GetCurWaypointIdx());
    if (owner->GetAttackTarget()) clone->Ready2Attack();
    else clone->StartMove();
    // The list takes ownership here and leaves `clone` empty, so the result has to be read from
    // the list.
    _listCloneHero.push_back(std::move(clone));
    return _listCloneHero.back().get();
}

void GameMapManager::OnPlayerMoveToNextWayPoint(Ref<Role> player) {
    if (player != Ref<Role>(GetPlayer())) return;
    for (const auto& clone : _listCloneHero) {
        // Each clone gets the new waypoint before it is told to move, even one that was made ready
        // to attack.
        clone->SetLevelInfo(_curLevelInfo, _selfPlayer->GetCurWaypointIdx());
        clone->StartMove();
    }
}

}
