// Waves: who of the present area still lives appears at the next waypoint and is attacked there.
#include "GameMapManager.h"
#include "actors/LevelEditor.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/Network.h"
#include "net/ServerClock.h"
#include "net/SocketManager.h"

namespace game {

// Answers a born trigger. In a boss fight it only serves the boss; otherwise the wave before is
// killed and the entries of the area not yet marked as killed appear at this waypoint. Without a
// link or an area no wave comes, and the old monsters stay.
void GameMapManager::Ready2SpawnAtPoint(int index) {
    if (_ready4Boss) return SpawnDelayedBoss();
    // Wave triggers keep the count at 0, so a boss whose spawn fails later gets the full Patience.
    _uReadyForBossSpawnPointTimes = 0;
    _curAtkWaypointIdx = index;
    GameRounds& rounds = GameRounds::Instance();
    if (!SocketManager::Instance().IsConnected()) {
        // Init's handler for onLinkLost stores the time, so the loss is announced again only after
        // 60 have passed: after one at 1000, triggers up to 1059 stay silent and one at 1060
        // announces it.
        if (ServerClock::Instance().GetServerTime() >= _uLastReconnectShow + 60) Network::onLinkLost();
        return;
    }
    rounds.GoOn();
    const Shared<_stAreaInfo> area = rounds.GetCurrentRoundAreaInfo();
    if (!area) return rounds.RequestNewRound();
    for (auto& [waypoint, monsters] : _monsters) KillAll(monsters);

    std::vector<uint> alive;
    // Bit i of the mask belongs to entry i, hence at most 32 entries. With five entries and bits 0
    // and 2 set, alive becomes 1, 3, 4.
    for (uint i = 0; i < std::min<size_t>(area->listSpawnInfo.size(), 32); i++)
        if (!IsSet(area->uKillIDXMask, i)) alive.push_back(i);
    const Row<const MapLevelData> level = Tables().GetMapLevelData(_selfPlayer->GetPlayerData()->uMapLevel);
    size_t needed = alive.size();
    // Only a level without a boss in its table limits the wave to the number of kills still
    // needed; otherwise everyone alive comes.
    if (level && !level->arrMonster[MapLevelData::eMLIBoss].id) needed = std::min<size_t>(needed, rounds.GetCurrentLevelMonsterNeedCnt());
    const auto places = GetSpawnPositionByWeight(index, needed);
    // All or none: unless there are exactly as many places as monsters, nobody appears. alive[i]
    // is passed on, not i, so that spawnIdx remains the entry's index in the area's list.
    for (size_t i = 0; i < needed && places.size() == needed; i++)
        if (const Ref<Monster> monster = SpawnMonster(_monsters[index], index, alive[i], places[i])) monster->StartPatrol();
}

std::vector<Ref<SceneObject>> GameMapManager::GetSpawnPositionByWeight(int index, size_t needCount) const {
    const auto found = _dicNPCSpawnPoints.find(index);
    if (found == _dicNPCSpawnPoints.end() || found->second.size() < 2) return {};
    std::vector<Ref<SceneObject>> free = found->second, drawn;
    std::erase_if(free, [](auto& point) { return point->template Get<NPCSpawner>()->spawnType == NPCSpawner::Boss; });
    // One point is reckoned as the boss's, so 6 points have room for 5. If exactly 5 are needed,
    // they are handed over without a draw; if more, the result is empty.
    if (const size_t room = found->second.size() - 1; room == needCount) return free;
    else if (room < needCount) return Log::Error("too few spawn points at waypoint " + std::to_string(index), _curLevelGo), drawn;
    while (drawn.size() < needCount && !free.empty()) {
        const float draw = GameApplication::GetRandom().Float(0, 1);
        size_t at = 0;
        // Adds up weights until they exceed the draw: with .5, .3 and .2, a draw of .6 passes the
        // first and takes the second. Drawn points leave the list, so none comes twice. The
        // weights left are not rescaled, and what they lack falls to the last point: with .3 and
        // .2 left, a draw of .9 takes the .2.
        for (float start = 0; at + 1 < free.size() && (start += free[at]->Get<NPCSpawner>()->GetWeight()) <= draw;) at++;
        drawn.push_back(free[at]);
        free.erase(free.begin() + long(at));
    }
    return drawn;
}

// Prefers a sleeping monster of the same id, who is moved before he is revived and so gets up at
// his new place. The caller becomes the owner, and has to reckon with an empty result.
Owned<Monster> GameMapManager::MakeMonster(uint id, Point position) {
    if (Owned<Monster> monster = _asleepMonsters.FindMonster(id)) {
        monster->transform()->SetPosition(position);
        monster->Revive();
        return monster;
    }
    return Monster::Spawn(id, _parentOfMonsters, position, this);
}

// idx counts in listSpawnInfo of the present area; the caller must have made sure that the area
// exists and has that entry.
Ref<Monster> GameMapManager::SpawnMonster(Actors<Monster>& among, int waypoint, uint idx, Ref<SceneObject> location) {
    const Shared<_stSpawnInfo> info = GameRounds::Instance().GetCurrentRoundAreaInfo()->listSpawnInfo[idx];
    const Ref<Monster> monster = Add(among, MakeMonster(info->idMonster, RecheckBornPosition(location->Position())));
    if (!monster) return {};
    monster->transform()->SetName("M" + std::to_string(++_uMonsterSpawnIndex));
    // He looks towards the object that his spawn point hangs under.
    if (location->Parent()) Face(monster->transform(), location->Parent()->Position());
    monster->spawn.bornWaypointIdx = waypoint;
    monster->spawn.spawnIdx = int(idx);
    monster->spawn.info = info;
    return monster;
}

Ref<Monster> GameMapManager::AddMonster(int bornWPIdx, uint idMonster, Point position, bool isClone, float fDamagePercent) {
    // The brackets open a list for a waypoint that has none yet; OnFrame removes it again when it
    // is empty.
    const Ref<Monster> monster = Add(_monsters[bornWPIdx], MakeMonster(idMonster, RecheckBornPosition(position)));
    if (!monster) return {};
    if (_selfPlayer) Face(monster->transform(), _selfPlayer->GetPosition());
    monster->spawn.bornWaypointIdx = bornWPIdx;
    monster->spawn.isClone = isClone;
    if (isClone) monster->spawn.damagePercent = fDamagePercent;
    return monster;
}

void GameMapManager::KillAllMonster() {
    for (auto& [waypoint, monsters] : _monsters) KillAll(monsters);
    KillAll(_listBoss);
}

// The attack

static void Attack(const Actors<Monster>& monsters, Ref<Role> hero) {
    // Goes by index and asks for the size each time, so the loop stays valid even if
    // SetAttackTarget makes the list grow.
    for (size_t i = 0; i < monsters.size(); i++) monsters[i]->SetAttackTarget(hero);
}

void GameMapManager::Ready2Attack(int wayIdx, int siblingIndex) {
    if (!_selfPlayer) return;
    // Set before AttackedMonsters() is asked, as it decides whose monsters are the targets.
    _curAtkWaypointIdx = wayIdx;
    Attack(AttackedMonsters(), GetPlayer());
    Attack(_listBoss, GetPlayer());
    for (const auto& clone : _listCloneHero) clone->Ready2Attack();
    _selfPlayer->Ready2Attack(siblingIndex);
}

// Rouses the monsters of one waypoint without making it the one under attack. find is used because
// brackets would leave an empty list behind. A boss joins only if he lives and was born there,
// whereas Ready2Attack sends the whole boss list.
void GameMapManager::SetMonsterAttackState(int wayIdx) {
    if (const auto found = _monsters.find(wayIdx); found != _monsters.end()) Attack(found->second, GetPlayer());
    for (const auto& boss : _listBoss)
        if (boss->IsNotDead() && boss->GetBornWaypointIdx() == wayIdx) boss->SetAttackTarget(GetPlayer());
}

}
