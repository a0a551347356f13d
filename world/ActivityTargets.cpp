// Whom the hero meets in an instanced fight, and what actors ask there.
#include "GameActivityManager.h"
#include "actors/GlobalFunctions.h"
#include "actors/Pet.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "net/BossCache.h"
#include "net/GameRounds.h"

namespace game {

// An opponent decides first, then survival; all other kinds get the single boss. His maximum has
// to be final before his health is set, because the health is given as a difference from it.
void GameActivityManager::CreateActivityTargets() {
    if (_battle.opponent) return CreatePVPTargets();
    if (_battle.kind == Activ_Survival) return CreateSurvivalTargets();
    _boss = PlaceMonster(_battle.idMonster, _posOfBoss);
    if (!_boss) return;
    if (_battle.power) _boss->SetFightValue(_battle.power);
    if (_battle.kind == Activ_WorldBoss) _boss->SetMaxHP(Limit(std::max(BossCache::Instance().GetWorldBossTotalHP(), _battle.hp)));
    // With 400 left of 1000 this adds -600. When the battle's health is not below the maximum he
    // stays as he was placed. std::cmp_less compares by value even if one side is unsigned.
    if (std::cmp_less(_battle.hp, _boss->GetMaxHp())) _boss->AddHp(int(_battle.hp) - _boss->GetMaxHp());
}

Ref<Monster> GameActivityManager::PlaceMonster(uint id, Point position) {
    // A monster of this id waiting in the buffer is taken out and revived instead of spawning
    // another. Either way ownership ends in _activTargets, and callers get only a reference.
    Owned<Monster> monster = _activMonsterBuffer.FindMonster(id);
    if (monster) {
        monster->transform()->SetPosition(position);
        monster->Revive();
    } else {
        monster = Monster::Spawn(id, _rootOfActivity, position, this);
        if (!monster) return {};
        GlobalFunctions::SetShadowParam(monster->transform(), true, true);
    }
    if (_activPlayer) Face(monster->transform(), _activPlayer->GetPosition());
    monster->OnEnterCopymap();
    return Add(_activTargets, std::move(monster));
}

void GameActivityManager::CreatePVPTargets() {
    _activPVPTarget = IPlayer::Spawn(_battle.opponent, _rootOfActivity, _posOfBoss, this);
    _activPVPTarget->OnEnterCopymap();
    _activPVPTarget->SendFightPetFollow(false);
    Turn(_activPVPTarget.get(), _posOfPlayer);
}

void GameActivityManager::Turn(Ref<IPlayer> player, Point to) {  // and his companions
    Face(player->transform(), to);
    GlobalFunctions::SetShadowParam(player->transform(), true, true);
    for (const Ref<Pet>& pet : player->GetFightingPets()) {
        Face(pet->transform(), to);
        GlobalFunctions::SetShadowParam(pet->transform(), true, true);
    }
}

// What skills bring

Ref<Monster> GameActivityManager::AddMonster(int bornWPIdx, uint idMonster, Point position, bool isClone, float fDamagePercent) {
    const Ref<Monster> monster = PlaceMonster(idMonster, RecheckBornPosition(position));
    if (!monster) return {};
    monster->spawn.bornWaypointIdx = bornWPIdx;
    monster->spawn.isClone = isClone;
    // The percentage counts for clones only; for other monsters the argument is ignored.
    if (isClone) monster->spawn.damagePercent = fDamagePercent;
    return monster;
}

Ref<Role> GameActivityManager::AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) {
    const Ref<PlayerClone> clone = Add(_listCloneHero, MakeCloneHero(owner.As<IPlayer>(), position, order));
    if (!clone) return {};
    clone->OnEnterCopymap();
    clone->Ready2Attack();
    return clone;
}

// Survival

void GameActivityManager::SetRoundGameInfo(Shared<_stRoundInfo> info) {
    _stSurvivelRoundInfo = std::move(info);
    _curRoundIndex = 0;
    // With no fight running this starts survival; in a running one the new monsters come at once.
    // During a fight of another kind the rounds are only stored.
    if (!_isPlaying) Start({.kind = Activ_Survival, .level = "pvp_s1_01"});
    else if (_battle.kind == Activ_Survival) CreateSurvivalTargets();
}

// Area of the current round plus ahead: at round index 2, ahead 1 gives area 3. Null means no
// rounds are known or the list has ended, and FinishCurrentRoundIDX takes it as the end of the
// activity.
Shared<_stAreaInfo> GameActivityManager::GetArea(uint ahead) const {
    const uint index = _curRoundIndex + ahead;
    return _stSurvivelRoundInfo && Has(_stSurvivelRoundInfo->listAreaInfo, index) ? _stSurvivelRoundInfo->listAreaInfo[index] : nullptr;
}

Records<_stEquipItem> GameActivityManager::GetWaveItems(uint ahead) const {
    Records<_stEquipItem> items;
    if (const Shared<_stAreaInfo> area = GetArea(ahead))
        for (const auto& spawn : area->listSpawnInfo) items.insert(items.end(), spawn->listItemData.begin(), spawn->listItemData.end());
    return items;
}

void GameActivityManager::CreateSurvivalTargets() {
    const Shared<_stAreaInfo> area = GetArea();
    // The boss and each NPC place need exactly one entry: four places ask for a list of five. Any
    // other length places nobody.
    if (!area || area->listSpawnInfo.size() != _posOfNPC.size() + 1) return;
    for (size_t i = 0; i <= _posOfNPC.size(); i++) {
        // Entry 0 stands in the boss's place and entry i in _posOfNPC[i - 1]; a monster that
        // cannot be made is skipped without shifting the others.
        const Ref<Monster> monster = PlaceMonster(area->listSpawnInfo[i]->idMonster, i ? _posOfNPC[i - 1] : _posOfBoss);
        if (!monster) continue;
        monster->spawn.spawnIdx = int(i);
        monster->spawn.info = area->listSpawnInfo[i];
    }
}

void GameActivityManager::OnKillAreaMonster(uint idx) {
    const Shared<_stAreaInfo> area = GetArea();
    if (!area) return;
    // Kills are gathered in the area's mask, and the whole mask is told each time; the same kill
    // reported twice leaves it unchanged.
    area->uKillIDXMask |= Bit(idx);
    GameRounds::Instance().untold.TellSurvival({_curRoundIndex, area->uKillIDXMask, _stSurvivelRoundInfo->uSpawnTime});
}

void GameActivityManager::FinishCurrentRoundIDX(bool) {
    const Shared<_stAreaInfo> area = GetArea();
    // A round counts as finished only after at least one kill, so a second call right after the
    // move to a fresh area does not skip it.
    if (!area || !area->uKillIDXMask) return;
    _curRoundIndex++;
    if (!GetArea()) return OnActivityFinish();
    ResetPlayerPosition();
    CreateSurvivalTargets();
    _activBattleStartSec = 0;
    StartFight(true);
}

// Who is where

Ref<IPlayer> GameActivityManager::GetPvPTarget() const {
    return _activPVPTarget && _activPVPTarget->IsNotDead() ? _activPVPTarget.get() : nullptr;
}
Ref<Role> GameActivityManager::GetLiveBoss() { return IsSingleTargeButNoPVPtActiv() ? FirstLiving(_activTargets) : nullptr; }

Ref<Role> GameActivityManager::RivalOf(Ref<Role> from) {  // in a duel, of a companion or clone
    // What belongs to the hero fights the opponent, and everyone else fights the hero. A dead
    // rival gives null.
    if (from->GetOwner() == Ref<Role>(GetPlayer())) return GetPvPTarget();
    return _activPlayer && _activPlayer->IsNotDead() ? _activPlayer.get() : nullptr;
}

Ref<Role> GameActivityManager::GetNearestTarget(Ref<Role> from) {
    // In a duel only clones get the rival here; GetFarestTargetForPet gives him to whoever asks.
    if (IsDuel(_battle.kind) && from.As<PlayerClone>()) return RivalOf(from);
    return Nearest(_activTargets, from->GetPosition());
}

Ref<Role> GameActivityManager::GetFarestTargetForPet(Ref<Role> from) {
    if (IsDuel(_battle.kind)) return RivalOf(from);
    return Farthest(_activTargets, from->GetPosition(), [](auto&) { return true; });
}

template <class Fits> IGameManager::Targets GameActivityManager::FindTargets(bool isMonster, Fits fits, int count) {
    Targets found;
    // isMonster says who is sought, not who asks: true searches the monsters, false tests the hero
    // alone, for whom count plays no part.
    if (isMonster) Collect(_activTargets, count, fits, found);
    else if (_activPlayer && fits(_activPlayer->GetPosition())) found.push_back(_activPlayer.get());
    return found;
}

IGameManager::Targets GameActivityManager::GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool) {
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInFixCircle(p, center, radius); }, count);
}
IGameManager::Targets GameActivityManager::GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) {
    // The test takes half the width, so a width of 6 goes in as 3; GetTargetsInFan halves its
    // angle likewise.
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInTransformFixRect(from, p, width / 2, length); });
}
IGameManager::Targets GameActivityManager::GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) {
    return FindTargets(isMonster, [&](Point p) { return GlobalFunctions::IsPointInTransformFixFan(from, p, angle / 2, radius); });
}

}
