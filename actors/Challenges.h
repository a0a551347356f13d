#pragma once
// What may be fought now, and until when. Windows, red points and the practice server ask the same.
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/PvpConfig.h"
#include "net/RoleRecords.h"
#include "net/SocialRecords.h"

namespace game {

class Account;
struct MapLevelData;

struct Span {
    bool isOpen = false;
    uint left = 0;  // seconds until it closes, or opens
};
Span WorldBossHours(uint now, const BossConfig& config);
Span WorldPvpWeek(uint now, const WPvpConfig& config);
Span TowerDay(uint now, const std::vector<uint>& weekdays);

// Field bosses belong to who fought them last
struct FieldBoss {
    enum Line { Stays, Returns, OwnersTurn, OthersWait, OpenToDuels } line = Returns;
    uint left = 0, ownerLeft = 0;                      // seconds of the line; of the owner's turn
    bool hasOwner = false, hasBar = false;
};
FieldBoss LookAtField(const _stMoorBoss& boss, const BossData& row, const BossConfig& config, uint now, uint idMe);
enum class FieldClick { Fight, Duel, Dead, Running };
FieldClick ClickOnField(const _stMoorBoss& boss, const BossConfig& config, uint now, uint idMe);

enum class PersonalBoss { LevelTooLow, VipTooLow, Done, Sweep, Fight };
PersonalBoss LookAtPersonal(const Account& account, const BossData& boss);
std::vector<uint> PersonalBosses(const Account& account);  // ids, as the list shows them
bool IsPersonalBossDue(const Account& account, const BossData& boss);

struct LevelBoss {
    uint idMonster = 0, ahead = 0, rewardLevel = 0, idReward = 0;
};
LevelBoss GetNextBoss(const _stPlayerData& hero);      // of the road, how many levels ahead, and which first victory pays
uint GetFirstVictoryReward(const _stPlayerData& hero, uint uMapLevel);  // a drop table; 0: he has won there, or the road ends
uint KillsUntilBoss(const _stPlayerData& hero, const MapLevelData& level);
struct GoBack {
    uint levels = 0, target = 1;
};
GoBack GetGoBack(uint uMapLevel, uint uPower);
bool IsGoBackOffered(const _stPlayerData& hero, const GoBack& back);  // once, from 10 levels on
uint GetGoBackReward(uint levels);                     // diamonds
uint GetMapLevelReached(const _stRoleInfo& hero);      // who has gone back keeps what had opened to him; records of others don't tell

constexpr uint TRIAL_STEPS = 5;                        // a level
struct TrialStep {
    uint level = 0, step = 0;
};
TrialStep GetTrialStep(const Account& account);        // where he stands, or could still win
uint TrialTimesLeft(const Account& account);           // today, for fights and sweeps alike
uint GetTrialReward(const _stPlayerData& hero, uint step);  // a drop table; the first victory gives more

enum class TowerOffer { Closed, Done, Upgrade, Challenge };
TowerOffer GetTowerOffer(const Account& account, uint type, uint now);
bool IsTowerDue(const Account& account, uint type, uint now);
uint GetTowerReward(uint type, uint floor);            // a drop table; from 0
uint ChooseTower(const Account& account, uint now);    // where most is to be won; eAdvancedTypeMax: none is open yet

constexpr uint EXPEDITION_PLACES = 10;
uint ExpeditionLife(const _stPlayerData& data, uint uMaxHp);  // a day without a fight begins with all of it
uint ExpeditionChest(const _stPlayerData& data);              // the place whose chest can be opened now: every second has one; 0: none

enum class DungeonOffer { Challenge, Sweep, Upgrade };
DungeonOffer GetDungeonOffer(const Account& account, uint kind);
bool CanRaiseDungeon(const Account& account, uint kind);

}
