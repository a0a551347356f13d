/*
 * Gives every question about the world a harmless answer, so that a derived world overrides just
 * what it really has. Lookups find nobody, lists are empty and most events are ignored, while a
 * killed area monster is still reported to GameRounds. The shared work is making a fighting copy
 * of a hero, which is put on the ground and handed to the caller.
 */
#include "Monster.h"
#include "Player.h"
#include "PlayerClone.h"
#include "engine/physics.h"
#include "net/GameRounds.h"

namespace game {

Ref<SceneObject> IGameManager::GetRoot() { return {}; }
Ref<Player> IGameManager::GetPlayer() { return {}; }
Ref<Role> IGameManager::GetLiveBoss() { return {}; }
// Falls back on the virtual GetLiveBoss, so a world with a single boss needs to override only that
// one.
Ref<Role> IGameManager::GetTargetBoss(Ref<Role>) { return GetLiveBoss(); }
Ref<LevelEditor> IGameManager::CurLevelInfo() { return {}; }
Ref<SceneObject> IGameManager::ParentOfEfx() { return {}; }
IGameManager::Targets IGameManager::GetFixCountTargetsInCircle(bool, int, Point, float, bool) { return {}; }
IGameManager::Targets IGameManager::GetTargetsInRectangle(bool, Ref<SceneObject>, float, float) { return {}; }
IGameManager::Targets IGameManager::GetTargetsInFan(bool, Ref<SceneObject>, float, float) { return {}; }
Ref<Role> IGameManager::GetNearestTarget(Ref<Role>) { return {}; }
Ref<Role> IGameManager::GetFarestTargetForPet(Ref<Role>) { return {}; }
Ref<Role> IGameManager::AddCloneHero(Ref<Role>, Point, const CloneOrder&) { return {}; }
Ref<Monster> IGameManager::AddMonster(int, uint, Point, bool, float) { return {}; }
void IGameManager::OnPlayerMoveToNextWayPoint(Ref<Role>) {}
void IGameManager::OnPlayerDead() {}
void IGameManager::RevivePlayer() {}
void IGameManager::OnFinishCurLvRound() {}
void IGameManager::OnKillAreaMonster(uint idx) { GameRounds::Instance().OnKillAreaMonster(idx); }
bool IGameManager::IsNeedShowHealthBar(Ref<Role> role) {
    const Ref<Monster> monster = role.As<Monster>();
    // Whoever is not a monster gives an empty cast and keeps his bar; among monsters, bosses go
    // without.
    return !monster || monster->IsNotMonsterBoss();
}
bool IGameManager::IsInGameCopy() { return false; }
ActivityType IGameManager::GetCurrentGameCopyType() { return Activ_None; }

Owned<PlayerClone> IGameManager::MakeCloneHero(Ref<IPlayer> owner, Point position, const CloneOrder& order) {
    Owned<PlayerClone> clone(new PlayerClone);
    // A refused clone is destroyed here, before it has a body. The caller owns what is returned
    // and has to keep it.
    if (!clone->Create(owner, order)) return {};
    clone->CreateModel(GetRoot(), RecheckBornPosition(position));
    if (order.statusToSelf) clone->GetRoleStatus().AddStatus(order.statusToSelf, owner);
    return clone;
}

Point IGameManager::RecheckBornPosition(Point position) {
    // The ray starts 10 above, so a point slightly under the ground still finds it. From height 2
    // it runs from 12 down to -88; if it hits nothing, the position is returned unchanged.
    const auto ground = Physics::Ray(position + Up * 10, Up * -1, 100);
    return ground ? ground->point : position;
}

}
