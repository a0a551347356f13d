/*
 * Turns a request for a fight into a Battle filled from the config tables, and turns its outcome
 * into the report or the points that follow from it. Most builders pass their result through
 * Against, which gives back an empty Battle when there is neither an opponent nor a monster row,
 * so a caller has to look at the kind before starting. ReportOf reads the words a builder stored,
 * and their meaning depends on the kind, so builder and case must change together. Nothing is kept
 * between calls.
 */
#include "Battles.h"
#include "app/Number.h"
#include "app/Row.h"
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include <algorithm>
#include <cmath>

namespace game {

static const AdventureConfig& Adventures() { return Tables().GetAdventureConfig(); }
static const BossConfig& Bosses() { return Tables().GetBossConfig(); }
static std::string Level(const std::string& named) { return named.empty() ? "pvp_s1_01" : named; }
// An index past the end takes the last entry: with 5 entries, 7 gives entry 4. The empty list is
// caught first, since size() - 1 would wrap round.
static uint InListOrLast(const std::vector<uint>& list, uint i) { return list.empty() ? 0 : list[std::min<size_t>(i, list.size() - 1)]; }

// What they begin with

static Battle Against(Battle battle) { return battle.opponent || Tables().GetMonsterData(battle.idMonster) ? battle : Battle{}; }

// Boss ids run on from the first: a beginning of 1000 and step 3 give 1003. A sum without a
// monster row comes back as an empty Battle.
Battle TrialBattle(uint step) {
    return Against({.kind = Activ_Trial,
        .level = Adventures().szTrialScenePrefab,
        .idMonster = Adventures().idTrialBossBegin + step,
        .words = {step, 1}});
}

// The type must exist in the list, while the step may run past its bosses and then meets the last
// one again. words keeps the step as asked for, not as clamped.
Battle TowerBattle(uint type, uint step) {
    if (!Has(Adventures().vecTrialTowerBoss, type)) return {};
    return Against({.kind = Activ_TrialTower,
        .level = Adventures().szTrialScenePrefab,
        .idMonster = InListOrLast(Adventures().vecTrialTowerBoss[type], step),
        .words = {type, step}});
}

Battle MaterialBattle(uint type, uint star) {
    const Row<const MaterialCopymapData> row = Adventures().GetMaterialCopymapData(type, star);
    if (!row) return {};
    return Against({.kind = Activ_MaterialCopymap,
        .level = Level(Adventures().szMaterialScenePrefab),
        .idMonster = row->idMonster,
        .seconds = float(Adventures().uMaterialCopyChallengeLimitSecond),
        .words = {type, star}});
}

Battle HunterBattle() {
    const GameConfig& config = Tables().GetGameConfig();
    return Against({.kind = Activ_Hunter, .level = Level(config.szHunterLvPrefab), .idMonster = config.uHunterBossID, .music = nullptr});
}

// The boss is picked by the lowest level, his strength by the step: each step adds a tenth, so
// step 3 with a lowest power of 5000 gives 1.3 * 5000 = 6500.
Battle ExpeditionBattle(uint step, uint heroHp, uint lowestLevel, uint lowestPower) {
    const float power = std::nearbyint((float(step) * .1f + 1) * float(lowestPower));
    return Against({.kind = Activ_Expedition,
        .level = Level(Adventures().szExpeditionPrefab),
        .idMonster = InListOrLast(Adventures().vecExpeditionBoss, lowestLevel),
        .words = {step},
        .heroHp = heroHp,
        .power = Whole<uint>(power)});
}

Battle WorldBossBattle(uint hp) {
    const Row<const BossData> boss = Bosses().GetWorldBossData();
    return Against({.kind = Activ_WorldBoss,
        .level = Level(Bosses().strWorldBossPrefab),
        .idMonster = boss ? boss->idMonsterData : 0,
        .seconds = 60,
        .hp = hp});
}

Battle UnderworldBattle(uint type, uint step, Shared<_stRoleInfo> opponent) {
    // A player needs no monster row, so this branch skips the checks below. Both branches store
    // the same words, because ReportOf sends the same action for either.
    if (opponent)
        return {.kind = Activ_UnderworldPVP,
            .level = Adventures().szTrialScenePrefab,
            .opponent = opponent,
            .seconds = 180,
            .words = {type, step}};
    const auto& steps = Adventures().arrUnderWorldLevelRankRange;
    if (!Has(steps, type) || !Has(steps[type], step)) return {};
    return Against(
        {.kind = Activ_UnderworldBoss, .level = Bosses().strWorldBossPrefab, .idMonster = steps[type][step][1], .words = {type, step}});
}

Battle FieldBossBattle(uint idBoss, uint hp) {
    const Row<const BossData> boss = Bosses().GetBossData(idBoss);
    return Against({.kind = Activ_MoorBoss,
        .level = Level(Bosses().strMoorBossPrefab),
        .idMonster = boss ? boss->idMonsterData : 0,
        .seconds = float(Bosses().uBossMoorChallengeLimitSecond),
        .words = {idBoss},
        .hp = hp});
}

Battle FieldDuel(Shared<_stRoleInfo> owner, uint idBoss, uint uChallengeTime) {
    return Against({.kind = Activ_MoorPVP,
        .level = "pvp_s3_01",
        .opponent = owner,
        .seconds = float(Bosses().uBossMoorChallengeLimitSecond),
        .words = {idBoss, uChallengeTime},
        .music = "musicpvp"});
}

// isWorldPvp is kept as 1 or 0 in the first word, and ReportOf chooses the action by it.
Battle Duel(Shared<_stRoleInfo> opponent, bool isWorldPvp) {
    return Against({.kind = Activ_PVP,
        .level = isWorldPvp ? "pvp_s4_01" : "pvp_s3_01",
        .opponent = opponent,
        .seconds = 180,
        .words = {isWorldPvp},
        .music = "musicpvp"});
}

bool IsNamed(ActivityType kind) {
    return kind == Activ_Trial || kind == Activ_WorldBoss || kind == Activ_Expedition || kind == Activ_MoorBoss ||
           kind == Activ_TrialTower || kind == Activ_UnderworldBoss;
}

// How they end

BattleReport ReportOf(const Battle& battle, const BattleEnd& end) {
    const auto [word1, word2] = battle.words;
    const bool isInTime = end.isAlive && !end.isExit && end.hasTimeLeft, isDuelWon = isInTime && end.isTargetDead;
    switch (battle.kind) {
    case Activ_Trial: return end.isAlive ? BattleReport{actionTrialChallengeFinish, word1, word2, 0, true} : BattleReport{};
    // Reports the damage done: 1000 hp at the start and 300 left give 700. The min keeps the
    // difference from wrapping if he has more hp than at the start; it is 0 then.
    case Activ_WorldBoss: return {actionWorldBossKill, battle.hp - std::min(battle.hp, end.hpLeft), 0, 0, end.isTargetDead};
    case Activ_Hunter: return end.isAlive ? BattleReport{actionHunterC2WKillOneFinish, 0, 0, 0, true} : BattleReport{};
    case Activ_PVP:
        if (word1) return {actionWPVPChallengeFinish, isDuelWon, 0, 0, isDuelWon};
        return {actionPVPChallengeFinish, battle.opponent->idRole, isDuelWon, 0, isDuelWon};
    case Activ_MoorPVP: return {actionMoorBossChallengeFinish, word1, word2, isDuelWon, isDuelWon};
    // isInTime doesn't ask whether the boss is dead, so leaving while he lives must arrive here as
    // isExit, which StopActivity sees to.
    case Activ_MoorBoss: return {actionMoorBossKillFinish, word1, isInTime, isInTime ? 0 : end.hpLeft, isInTime};
    case Activ_MaterialCopymap: return isInTime ? BattleReport{actionMaterialCopymapChallenge, word1, word2, 0, true} : BattleReport{};
    case Activ_TrialTower: return end.isAlive ? BattleReport{actionGetTrialTowerReward, word1, word2, 0, true} : BattleReport{};
    case Activ_UnderworldPVP: return isDuelWon ? BattleReport{actionUnderworldGetReward, word1, word2, 0, true} : BattleReport{};
    case Activ_UnderworldBoss: return end.isAlive ? BattleReport{actionUnderworldGetReward, word1, word2, 0, true} : BattleReport{};
    default: return {};
    }
}

Points ExpeditionPoints(uint step, bool isAlive, uint seconds) {
    // The cap keeps 200 - time from wrapping. A living hero earns more for speed, 150 after 50
    // seconds and 0 from 200 on; a dead one gets a point for each second he held out, up to 200,
    // and none for kills.
    const uint time = std::min(seconds, 200u);
    if (!isAlive) return {0, time};
    const auto& scores = Adventures().vecExpeditionLevelScore;
    return {Has(scores, step) ? scores[step] : 0, 200 - time};
}

}
