/*
 * Works out which fights the hero can enter, how long they stay open or closed, and which rewards
 * belong to them. All of it is reckoned from his record, the tables and a time handed in, and
 * nothing is changed, so the functions can be asked as often as needed. Some give a state, such as
 * LookAtPersonal or GetTowerOffer, and others build on that state to tell whether something is due
 * or which choice is best.
 */
#include "Challenges.h"
#include "Account.h"
#include "app/Calendar.h"
#include "app/Number.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "data/MissionData.h"
#include "data/PvpConfig.h"
#include "data/eLockType.h"
#include "net/eMyRoleMask.h"

namespace game {

// The seconds run to the end if it is open, otherwise to the next beginning. With hours from 12 to
// 14, 13:30 is open with 1800 seconds left, and 15:00 is closed with 21 hours to wait.
Span WorldBossHours(uint now, const BossConfig& config) {
    const uint time = Calendar::SecondOfDay(now), begin = config.uBossWorldBeginHourInDay * Calendar::Hour,
               end = config.uBossWorldEndHourInDay * Calendar::Hour;
    if (begin < time && time < end) return {true, end - time};
    return {false, time <= begin ? begin - time : begin + Calendar::Day - time};
}

Span WorldPvpWeek(uint now, const WPvpConfig& config) {
    const auto at = [](uint day, uint hour, uint minute) {
        // Days count from 1. A day of 0 is taken as 1, since the unsigned subtraction would wrap
        // otherwise. Day 3 at 10:30 is 2 days and 37800 seconds after the week began.
        return (std::max(day, 1u) - 1) * Calendar::Day + hour * Calendar::Hour + minute * 60;
    };
    const uint time = Calendar::SecondOfWeek(now);
    const uint begin = at(config.uWeekBeginDay, config.uWeekBeginHour, config.uWeekBeginMin),
               end = at(config.uWeekEndDay, config.uWeekEndHour, config.uWeekEndMin);
    // The first second belongs to the open time, the last one no longer does. After the end the
    // wait runs into the next week.
    if (begin <= time && time < end) return {true, end - time};
    return {false, time < begin ? begin - time : begin + Calendar::Week - time};
}

Span TowerDay(uint now, const std::vector<uint>& weekdays) {
    // The first day of the week is 1 and the seventh is 0, which the listed weekdays have to
    // match.
    const uint today = (Calendar::SecondOfWeek(now) / Calendar::Day + 1) % 7, midnight = Calendar::Day - Calendar::SecondOfDay(now);
    uint days = 7;
    for (const uint day : weekdays) {
        if (day == today) return {true, midnight};
        // Days until the next opening, across the end of the week: from day 5 to day 2 it is (2 +
        // 7 - 5) % 7 = 4. The wait is then the rest of today and 3 whole days.
        days = std::min(days, (day + 7 - today) % 7);
    }
    return {false, midnight + (days - 1) * Calendar::Day};
}

// Field bosses

static bool IsFightRunning(const _stMoorBoss& boss, const BossConfig& config, uint now) {
    constexpr uint grace = 10;  // for the report of its end
    // A uChallengeTime of 0 means that nobody fights. With a limit of 60 seconds the fight counts
    // as running until 70 seconds after its start.
    return boss.uChallengeTime && now <= boss.uChallengeTime + config.uBossMoorChallengeLimitSecond + grace;
}

FieldBoss LookAtField(const _stMoorBoss& boss, const BossData& row, const BossConfig& config, uint now, uint idMe) {
    // A time already past gives 0 instead of wrapping.
    const auto until = [now](uint time) { return time > now ? time - now : 0; };
    // The owner's turn counts only while there is an owner and the boss has life left.
    const uint turn = boss.idOwner && boss.uHp ? until(boss.uOwnerTime + config.uBossMoorOwnerWaitingSecond) : 0,
               stays = until(boss.uSpawnTime + row.uLiveTimeSecond);
    FieldBoss field{.ownerLeft = boss.uOwnerTime ? turn : 0, .hasOwner = boss.idOwner != 0, .hasBar = boss.uHp && boss.uHp != NONE};
    // The order matters: a noted reward time outweighs everything else, then comes a boss without
    // an owner, then the owner's turn, and duels are open only once that turn has run out.
    if (boss.uRewardTime) field.left = until(boss.uRewardTime + row.uReflashTimeSecond);
    else if (!boss.idOwner && stays) field.line = FieldBoss::Stays, field.left = stays;
    else if (turn) field.line = boss.idOwner == idMe ? FieldBoss::OwnersTurn : FieldBoss::OthersWait, field.left = turn;
    else if (boss.idOwner && boss.uHp) field.line = FieldBoss::OpenToDuels;
    // While he is away, neither an owner nor a life bar left in the record may show.
    if (field.line == FieldBoss::Returns) field.hasOwner = field.hasBar = false;
    return field;
}

FieldClick ClickOnField(const _stMoorBoss& boss, const BossConfig& config, uint now, uint idMe) {
    // Death is asked first, so a dead boss is never reported as running. A boss without an owner
    // is fought like his own; only another's leads to a duel.
    if (!boss.uHp) return FieldClick::Dead;
    if (IsFightRunning(boss, config, now)) return FieldClick::Running;
    return !boss.idOwner || boss.idOwner == idMe ? FieldClick::Fight : FieldClick::Duel;
}

// Bosses of his own

static bool IsUsedUp(const Account& account, const BossData& boss) {
    return account.GetPersonalBossTodayTime(boss.uPersonalBossIdx) >= Tables().GetBossConfig().uBossPersonalPerdayLimitTimes;
}

// The first obstacle found is the one reported: level, then VIP, then the day's attempts. Sweeping
// needs an earlier victory as well as the VIP level; lacking either, he has to fight.
PersonalBoss LookAtPersonal(const Account& account, const BossData& boss) {
    const uint vip = account.GetPlayerData()->ucVipLevel;
    if (account.GetLevel() < boss.uOpenLimitLevelOrMapLevel) return PersonalBoss::LevelTooLow;
    if (vip < boss.uSpecailVipLimit) return PersonalBoss::VipTooLow;
    if (IsUsedUp(account, boss)) return PersonalBoss::Done;
    if (account.IsPersonalBossPass(boss.uPersonalBossIdx) && vip >= boss.uSweepFightNeedVipLev) return PersonalBoss::Sweep;
    return PersonalBoss::Fight;
}

bool IsPersonalBossDue(const Account& account, const BossData& boss) {
    const PersonalBoss state = LookAtPersonal(account, boss);
    return state == PersonalBoss::Sweep || state == PersonalBoss::Fight;
}

// Those of VIP first, then by what can be fought, what is too strong, what is done.
static uint OrderOf(const Account& account, const BossData& boss) {
    // Asked first, so that a VIP boss who is used up goes to the end too.
    if (IsUsedUp(account, boss)) return 3;
    if (boss.uSpecailVipLimit) return 0;
    return account.GetLevel() >= boss.uOpenLimitLevelOrMapLevel ? 1 : 2;
}
std::vector<uint> PersonalBosses(const Account& account) {
    std::vector<uint> bosses;
    // One pass for each rank keeps the order of the table within a rank.
    for (uint order = 0; order < 4; ++order)
        for (const BossData& boss : Tables().GetBossConfig().arrBossData[eBTBossPersonal])
            if (OrderOf(account, boss) == order) bosses.push_back(boss.id);
    return bosses;
}

uint GetFirstVictoryReward(const _stPlayerData& hero, uint uMapLevel) {
    const auto row = Tables().GetMapLevelData(uMapLevel);
    // No reward below the highest level reached, and none on the last level of the table, which
    // has no successor.
    return row && uMapLevel >= GetMapLevelReached(hero) && Tables().GetMapLevelData(uMapLevel + 1) ? row->idBossFixLevelReward : 0;
}

LevelBoss GetNextBoss(const _stPlayerData& hero) {
    LevelBoss next;
    // Goes up until both a boss and a reward are found; they may stand on different levels. If the
    // table ends first, what is missing stays unset.
    for (uint ahead = 0; !next.idMonster || !next.idReward; ++ahead) {
        const auto row = Tables().GetMapLevelData(hero.uMapLevel + ahead);
        if (!row) break;
        if (!next.idMonster && row->arrMonster[MapLevelData::eMLIBoss].id)
            next.idMonster = row->arrMonster[MapLevelData::eMLIBoss].id, next.ahead = ahead;
        if (const uint idReward = GetFirstVictoryReward(hero, row->uLevel)) next.rewardLevel = row->uLevel, next.idReward = idReward;
    }
    return next;
}

uint KillsUntilBoss(const _stPlayerData& hero, const MapLevelData& level) {
    if (hero.uMapLevel == 1) return 0;  // newcomers are led to him before they have fought anybody
    const uint need = level.GetLevelBossLimitMonster(Tables().GetVipData(hero.ucVipLevel));
    // Never below 0: with 10 needed and 12 killed the boss is free.
    return need > hero.uCMLKillMonster ? need - hero.uCMLKillMonster : 0;
}

GoBack GetGoBack(uint uMapLevel, uint uPower) {
    constexpr uint more = 5;  // so that he gets on for a while
    GoBack back{.levels = 1};
    // Goes down past the levels that ask for at least his power and stops at the first that asks
    // for less. From 50, with 41 to 49 too strong, levels becomes 10 and the target 40; five more
    // make it 15 and 35. Level 1 is the lowest target.
    for (uint level = uMapLevel; level > 1; --level) {
        const auto row = Tables().GetMapLevelData(level - 1);
        if (!row || row->uLevelLimitPower < uPower) break;
        ++back.levels;
    }
    back.target = uMapLevel > back.levels ? uMapLevel - back.levels : 1;
    for (uint i = 0; i < more && back.target > 1; ++i) --back.target, ++back.levels;
    return back;
}

bool IsGoBackOffered(const _stPlayerData& hero, const GoBack& back) { return back.levels >= 10 && !IsSet(hero.uMyFlag, eWentBackFlag); }
// Ten for each level, at most 10000: 15 levels give 150. The product is formed in 64 bits so that
// it cannot wrap before the limit applies.
uint GetGoBackReward(uint levels) { return uint(std::min(uint64_t(levels) * 10, uint64_t(10'000))); }

uint GetMapLevelReached(const _stRoleInfo& hero) {
    // Only a full account record knows the highest level ever reached, which matters after he went
    // back. For other roles the present level has to do.
    const auto* account = dynamic_cast<const _stPlayerData*>(&hero);
    return std::max(hero.uMapLevel, account ? account->arrAchievementData[eATMapMaxLevel] : 0);
}

// Trials and towers

TrialStep GetTrialStep(const Account& account) {
    const AdventureConfig& config = Tables().GetAdventureConfig();
    const uint done = account.GetPlayerData()->usTrialStep;
    // The record holds one running count of steps, split here into level and step within it.
    TrialStep at{done / TRIAL_STEPS, done % TRIAL_STEPS};
    // After the last level is finished, the count points behind the end, so the last level is
    // shown.
    if (at.level >= config.uTrialLevelMax && at.level) --at.level;
    // If his own level is too low for the next trial level, he stays on the final step of the one
    // before.
    if (at.level && Has(config.vecTrialLevelLimitPlayerLevel, at.level) &&
        account.GetLevel() < config.vecTrialLevelLimitPlayerLevel[at.level])
        at = {at.level - 1, TRIAL_STEPS - 1};
    return at;
}

uint TrialTimesLeft(const Account& account) {
    const uint most = Tables().GetAdventureConfig().uTrialPerdayTimes;
    // Limited before the subtraction, so more attempts than allowed leave 0.
    return most - std::min<uint>(most, account.GetPlayerData()->usTrialTodayTimes);
}

uint GetTrialReward(const _stPlayerData& hero, uint step) {
    const AdventureConfig& config = Tables().GetAdventureConfig();
    // Rewards follow each other by step from two starting ids, one for the step not yet won and
    // one for repeats.
    return (step == hero.usTrialStep ? config.idTrialBossDropFirstTime : config.idTrialBossDropNotFirstTime) + step;
}

TowerOffer GetTowerOffer(const Account& account, uint type, uint now) {
    const AdventureConfig& config = Tables().GetAdventureConfig();
    const uint done = account.GetPlayerData()->arrTrialTowerTodayStep[type];
    if (!TowerDay(now, config.vecTrialTowerOpenWeekday[type]).isOpen) return TowerOffer::Closed;
    if (done >= config.uTrialTowerMaxlLevel) return TowerOffer::Done;
    // The floors done today are also the index of the next floor's condition. A floor without a
    // condition is ready at once.
    const bool isReady = !Has(config.vecTrialTowerCondition, done) || account.GetStep(int(type)) >= config.vecTrialTowerCondition[done];
    return isReady ? TowerOffer::Challenge : TowerOffer::Upgrade;
}

bool IsTowerDue(const Account& account, uint type, uint now) {
    return account.IsOpen(eLockType(eLTTrialTowerMount + type)) && GetTowerOffer(account, type, now) == TowerOffer::Challenge;
}

uint GetTowerReward(uint type, uint floor) {
    const auto& rewards = Tables().GetAdventureConfig().vecTrialTowerReward[type];
    // Floors beyond the list get its last reward: with three entries, floor 7 gets the third.
    return rewards.empty() ? 0 : rewards[std::min<size_t>(floor, rewards.size() - 1)];
}

// A locked tower is worth 0, a closed one 1, a finished one 2, and one with something left to do
// 3.
static uint WorthOf(const Account& account, uint type, uint now) {
    if (!account.IsOpen(eLockType(eLTTrialTowerMount + type))) return 0;
    const TowerOffer offer = GetTowerOffer(account, type, now);
    if (offer == TowerOffer::Closed) return 1;
    return offer == TowerOffer::Done ? 2 : 3;
}
uint ChooseTower(const Account& account, uint now) {
    uint best = eAdvancedTypeMax, most = 0;
    // Only a greater worth replaces the choice, so the first of equals wins. If all are locked,
    // the result is eAdvancedTypeMax.
    for (uint type = 0; type < eAdvancedTypeMax; ++type)
        if (const uint worth = WorthOf(account, type, now); worth > most) best = type, most = worth;
    return best;
}

uint ExpeditionLife(const _stPlayerData& data, uint uMaxHp) {
    // A score of 0 means no fight yet today, hence full life. The life left is capped, as his
    // maximum may be lower by now.
    return data.uExpeditionTodayScore ? std::min(data.uExpeditionTodayHPLeave, uMaxHp) : uMaxHp;
}
uint ExpeditionChest(const _stPlayerData& data) {
    // Chests come at every second place: after 2 the next is at 4. It is 0 until he has got that
    // far, and beyond the last place.
    const uint next = data.ucExpeditionTodayStepRewardGet + 2u;
    return next <= std::min<uint>(data.ucExpeditionTodayStep, EXPEDITION_PLACES) ? next : 0;
}

// Dungeons of materials

bool CanRaiseDungeon(const Account& account, uint kind) {
    const _stPlayerData& data = *account.GetPlayerData();
    const auto next = Tables().GetAdventureConfig().GetMaterialCopymapData(kind, data.arrMaterialCopymapStars[kind] + 1u);
    // The dungeon for god equipment goes by the level of his red pieces instead of his own.
    const uint level = kind == eMCGodEquipment ? account.GetGodeEquipmentLevel(eMETRed) : account.GetLevel();
    return next && level >= next->uUpgradeNeedPlayerLevel && data.arrMaterialCopymapChallengeTimes[kind] >= next->uUpgradeNeedTimes;
}

DungeonOffer GetDungeonOffer(const Account& account, uint kind) {
    const _stPlayerData& data = *account.GetPlayerData();
    // Raising comes before sweeping, even when both are possible.
    if (CanRaiseDungeon(account, kind)) return DungeonOffer::Upgrade;
    const auto row = Tables().GetAdventureConfig().GetMaterialCopymapData(kind, data.arrMaterialCopymapStars[kind]);
    const bool isPassed = IsSet(data.uMaterialCurrentPassFlag, kind);
    return isPassed && row && data.ucVipLevel >= row->uSweepLimitVipLevel ? DungeonOffer::Sweep : DungeonOffer::Challenge;
}

}
