// Bosses on the road: how they come, and what follows when they or the hero have fallen.
#include "BossAppearenceEfx.h"
#include "GameMapManager.h"
#include "actors/IGameWindows.h"
#include "actors/LevelEditor.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "data/StatusData.h"
#include "data/eUIGameWndType.h"
#include "net/GameRounds.h"
#include "net/actions/Road.h"

namespace game {

constexpr float TooNear = 20;
constexpr uint Patience = 5;  // born triggers that he may pass before his boss is tried again

// Turns the road from waves to a boss fight: while _ready4Boss is set, Ready2SpawnAtPoint passes
// born triggers to SpawnDelayedBoss and makes no wave. KillAllMonster has to come before
// _isBossDead = false, or the death of the old boss would mark the new one as fallen. The hero
// must exist.
void GameMapManager::Ready2FightBoss(eRoundType bossType, uint idMonster) {
    KillAllMonster();  // the old boss, too, who counts as dead then
    _isBossDead = false;
    _ready4Boss = true;
    _bossType = bossType;
    _curBossId = idMonster;
    _selfPlayer->StopAttackAndStartMove();
    _selfPlayer->GetRoleStatus().ClearAllStatus();
    _selfPlayer->DeactiveWeaponTrail();
}

// The failure flag goes up first and comes down only when a boss stands on the road, so an early
// return leaves it set and SpawnDelayedBoss tries again at a later born trigger.
void GameMapManager::Ready2SpawnBoss() {
    _bSpawnBossFailed = true;
    if (FirstLiving(_listBoss)) DestroyAll(_listBoss);
    if (!_selfPlayer) return;
    // EnterGame revives the hero and calls AwaitBoss, which arms the next born trigger for a boss
    // that is still due.
    if (_selfPlayer->IsDead()) return void(EnterGame());  // they meet on his way
    const Shared<_stAreaInfo> area = GameRounds::Instance().GetCurrentRoundAreaInfo();
    if (!area) return GameRounds::Instance().RequestNewRound();
    if (area->listSpawnInfo.empty()) return;

    // The search starts behind the hero's present waypoint, so the boss comes ahead of him. If
    // that place is nearer than 20, the next waypoint with spawn points is taken instead, without
    // a second look at the distance. With a single such waypoint the search returns the same one,
    // and the boss appears there however near it is.
    int waypoint = GetIndexOfNextSpawnPoint(_selfPlayer->GetCurWaypointIdx());
    Ref<SceneObject> place = GetBossSpawnPosition(waypoint);
    if (place && (place->Position() - _selfPlayer->GetPosition()).Length() < TooNear)
        place = GetBossSpawnPosition(waypoint = GetIndexOfNextSpawnPoint(waypoint));
    if (!place) return Log::Info("no place for the boss at waypoint " + std::to_string(waypoint));
    // Index 0 is the boss's entry in the area's list: AwaitBoss reads his id from it, and his
    // death is reported as OnKillAreaMonster(0).
    const Ref<Monster> boss = SpawnMonster(_listBoss, waypoint, 0, place);
    if (!boss) return;
    _isBossDead = _bSpawnBossFailed = false;
    ShowBossAppearenceEffect(boss);
    if (_bossType == eRTBossLevel) GiveLevelBossStatuses(boss);
}

// Restores what Ready2FightBoss had set up, but from the round data, and does nothing if no boss
// is due. The count starts at Patience, so the very next born trigger makes it 6 > 5 and spawns
// him without further waiting.
void GameMapManager::AwaitBoss() {  // a fight elsewhere has interrupted his, or the hero had fallen before he came
    const GameRounds& rounds = GameRounds::Instance();
    if (!rounds.IsBossDue()) return;
    _bossType = eRoundType(rounds._stGameRoundInfo->uType);
    _curBossId = rounds.GetCurrentRoundAreaInfo()->listSpawnInfo[0]->idMonster;
    _isBossDead = false;
    _ready4Boss = _bSpawnBossFailed = true;
    _uReadyForBossSpawnPointTimes = Patience;
}

// While the boss lives and did spawn, born triggers do nothing. After a failed spawn they are
// counted: from 0, triggers one to five pass and the sixth calls Ready2SpawnBoss. The count isn't
// reset here, so if that fails too, each further trigger tries again.
void GameMapManager::SpawnDelayedBoss() {
    if (_isBossDead && !_bSpawnBossFailed) return OnFinishCurLvRound();  // he fell before the hero faced him, who runs on
    if (_bSpawnBossFailed && ++_uReadyForBossSpawnPointTimes > Patience) Ready2SpawnBoss();
}

// Goes once round the lap: from 3 of 5 waypoints it looks at 4, 0, 1 and 2. If none of them has
// spawn points, or no level is there, the answer is the start itself, so the caller still has to
// check that a place exists.
int GameMapManager::GetIndexOfNextSpawnPoint(int from) const {
    const int count = _curLevelInfo ? int(_curLevelInfo->waypoints.size()) : 0;
    for (int i = 1; i <= count; i++)
        if (const int next = (from + i) % count; next != from && _dicNPCSpawnPoints.contains(next)) return next;
    return from;
}

Ref<SceneObject> GameMapManager::GetBossSpawnPosition(int wpIndex) const {
    const auto found = _dicNPCSpawnPoints.find(wpIndex);
    if (found == _dicNPCSpawnPoints.end()) return {};
    const auto boss =
        std::ranges::find_if(found->second, [](auto& point) { return point->template Get<NPCSpawner>()->spawnType == NPCSpawner::Boss; });
    // Without a point of type Boss the first one serves. front() is valid because LoadSpawnPoints
    // stores no empty lists.
    return boss == found->second.end() ? found->second.front() : *boss;
}

void GameMapManager::GiveLevelBossStatuses(Ref<Monster> boss) {
    const Row<const MapLevelData> level = Tables().GetMapLevelData(_selfPlayer->GetPlayerData()->uMapLevel);
    if (!level) return;
    const uint power = _selfPlayer->GetLasttimeCalculateFightValue(),
               limit = level->GetLevelLimitPower(_selfPlayer->GetRace(), _selfPlayer->GetRaceComp());
    const auto give = [&](uint id) { boss->GetRoleStatus().AddStatus(id, boss, 1, true); };
    // With a limit of 1000, a power of 999 gives the boss both weak statuses, 1000 to 1199 none,
    // and 1200 or more the strong one.
    if (power < limit) give(eStatusWeakHero), give(eStatusWeakHeroToo);
    else if (float(power) >= 1.2f * float(limit)) give(eStatusStrongHero);
}

// His entrance: the world stands still

void GameMapManager::ShowBossAppearenceEffect(Ref<Monster> boss) {
    static const std::string name = "BossAppearenceEfx";
    _parentOfDropCoins->DestroyChildren();  // those on their way would fly past his face
    // A boss that comes back from _asleepMonsters can still carry his entrance, so it is looked
    // for by name before a new one is made. That is why the new one gets exactly this name.
    Ref<SceneObject> entrance = boss->transform()->Find(name);
    if (!entrance) {
        entrance = Resources::Load<Template>("prefabs/Effect/" + name)->Instantiate(boss->transform());
        entrance->SetName(name);
        // Or the large don't fit the picture.
        const float distance = std::clamp(std::max(boss->GetRoleHeight() / 8, boss->GetRoleRadius() / 3.5f), 1.f, 1.6f);
        // Dividing by the boss's own scale makes the result a size in the world. Height 12 and
        // radius 3.5 give max(1.5, 1) = 1.5; on a model enlarged 3 times the local scale becomes
        // 0.5.
        entrance->SetLocalScale(distance / boss->transform()->WorldScale().x);  // small models are much enlarged
    }
    entrance->SetActive(true);
    // OnFrame asks this pointer whether to hold the actors. A prefab without the component leaves
    // it empty, and the fight goes on at once.
    _entrance = entrance->Get<BossAppearenceEfx>();
    if (_entrance) _entrance->Show(boss, _bossType == eRTBossLevel);
}

// After the fight

void GameMapManager::OnBossDead(bool isBeaten) {
    _isBossDead = true;
    if (!isBeaten) return;
    GameRounds::Instance().TellBossKill();
    // He bled to death beside the hero.
    if (_ready4Boss && _bossType != eRTBossLevel && _selfPlayer->IsDead()) GameRounds::Instance().OnKillAreaMonster(0);
}

// Reports the boss's kill before the round goes on. For a level boss the hero stops first, and
// both steps are left to FinishCurLvRoundDelay.
void GameMapManager::OnFinishCurLvRound() {
    if (_ready4Boss && _isBossDead) {
        if (_bossType == eRTBossLevel) {
            _selfPlayer->StopGame();
            return Restart(1.5f, &GameMapManager::FinishCurLvRoundDelay);
        }
        GameRounds::Instance().OnKillAreaMonster(0);
    }
    GameRounds::Instance().GoOn();
}

void GameMapManager::FinishCurLvRoundDelay() {
    // Asked again, because the state can change during the wait: CleanGameData clears _ready4Boss
    // and Ready2FightBoss sets _isBossDead to false. Then no kill is reported, but the round still
    // goes on.
    if (_ready4Boss && _isBossDead) GameRounds::Instance().OnKillAreaMonster(0);
    GameRounds::Instance().GoOn();
}

bool GameMapManager::IsBossKilledAndToNextLevel() {
    return _ready4Boss && _selfPlayer && GameRounds::Instance().IsBossKilled() && !GetNearestTarget(GetPlayer());
}

void GameMapManager::OnPlayerDead() {
    if (_ready4Boss && _isBossDead && _bossType != eRTBossLevel) GameRounds::Instance().OnKillAreaMonster(0);  // they fell together
    IGameWindows::Instance().ShowWnd(eDlgRelive, true);
}
void GameMapManager::RevivePlayer() { GameRounds::Instance().SendReviveAction(); }

void GameMapManager::OnPlayerRevive() {
    if (_bInCopymap) return;  // he gets up when he is back
    // This and the killing must precede EnterGame. Its AwaitBoss sets _ready4Boss again and marks
    // a due boss as not dead, which a later KillAllMonster would undo.
    _ready4Boss = false;
    KillAllMonster();
    EnterGame();
    IGameWindows::Instance().ShowWnd(eUIFight, true);
}

}
