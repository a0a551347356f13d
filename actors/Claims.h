#pragma once
// What waits to be claimed of daily gifts, chests and funds. Windows, red points and the practice server ask the same.
#include "Gift.h"
#include "net/RoleRecords.h"
#include "net/ServerClock.h"
#include <span>

namespace game {

class Account;
struct GiftBoxData;
struct RouletteData;
struct SpecialActivityData;

struct Cycle {                   // chests over a bar that begins again behind its last step; they are claimed in turn
    uint done = 0, value = 0;    // whole bars, and how far the next one is
    uint reached = 0, claimed = 0;  // steps of this one
    int due = -1;                // the chest that can be claimed
    float fill = 0;              // of the bar
};
Cycle GetCycle(std::span<const uint> steps, uint value, uint claimed);
Cycle GetLoginChests(const Account& account);
Cycle GetGhostChests(const Account& account);
Cycle GetShareChests(const Account& account);

bool IsDiceChestDue(uint rounds, uint claimed);  // of today, after so many rounds of the board

struct LuckTree {
    uint free = 0, most = 0;  // shakes a day
    uint price = 0;           // diamonds of the next one
    uint boxAt = ~0u;         // how many bring its next box, if there is one
};
LuckTree GetLuckTree(const Account& account, uint now);

uint GetDiamonds(uint idDropTable);  // that lie in it

// What comes on top of the server's gifts
Gift GetFirstThanks(const _stPlayerData& data, uint step);                         // a place in FIRST_THANKS
Gift GetDayThanks(const _stPlayerData& data, uint which, const ServerClock& day);  // for those of that day: 0 or 1
Row<const GiftBoxData> GetDayThanksBox(uint which, const ServerClock& day);
enum class FreeBox { ForSale, Waiting, Due, Returned };  // its price comes back after some days
FreeBox GetFreeBox(const _stPlayerData& data, const GiftBoxData& box, uint now);
uint GetPriceBackTime(const _stPlayerData& data, const GiftBoxData& box);

bool HasMonthCard(const Account& account, uint now);
enum class SupplyCard { Held, Missing, Other, Unknown };  // Other: it wants something else than a card
uint GetSupplyBox(uint step);                          // the card that this supply of the week wants; 0: none
SupplyCard LookAtSupplyCard(const Account& account, uint step, uint now);
uint GetLoginGift(const Account& account, uint day);   // drop table of a login, from 0; they begin again after 31
constexpr uint LOGIN_GIFTS = 31;
bool IsLoginGiftDue(const _stPlayerData& data, bool isAgain);  // who has a super card gets each again, before the next one
Gift GetOnlineGift(const _stPlayerData& data, uint step, uint seconds);  // after so much time of the day in the game
bool IsDayGiftOpen(const Account& account, uint row);  // of the three a day
struct DayGifts {
    uint today = 0;               // of the server's week, from 0
    std::array<uint, 3> first{};  // drop tables of its first day, those of the others follow each
};
DayGifts GetDayGifts(uint now, uint born);             // when the server was opened

struct Fund {                    // eGiftBoxFundLoginDay, eGiftBoxFund, eGiftBoxFundPet
    bool isOwned = false;
    uint value = 0, claimed = 0;
    uint before = 0;               // the last goal of the rounds before
    std::vector<uint> goals = {};  // of this round
    std::span<const uint> rewards = {};
    bool IsDue(uint step) const { return isOwned && step >= claimed && step < goals.size() && value >= goals[step]; }
    bool IsDone() const { return !goals.empty() && claimed >= goals.size(); }  // it begins again
};
Fund GetFund(const Account& account, uint giftBoxType);

uint GetDayScore(const Account& account);                       // of the day missions
bool IsDayChestDue(const Account& account);                     // their next one
Gift GetRedSetGift(const Account& account, uint step);         // for a whole one of that step
bool IsAchievementDue(const Account& account, uint type);      // its next step is reached

// Its variant of today; none: it is over.
Row<const SpecialActivityData> GetActivity(const Account& account, uint type, const ServerClock& clock);
// What the next one costs; a lot that he has goes before diamonds.
struct Blessing {
    bool isFree = false;
    uint idLot = 0, diamonds = 0;
};
Blessing GetBlessing(const Account& account, const RouletteData& wheel);
Row<const RouletteData> GetBlessWheel(const Account& account, const ServerClock& clock);  // of today; none: there is no blessing
uint GetActivityValue(const Account& account, uint type);  // eSpecialActivityType; without the fight value, which only a body knows
Gift GetActivityStep(const _stPlayerData& data, const SpecialActivityData& activity, uint step, uint value);
Gift GetPurchaseStep(const _stPlayerData& data, uint step);  // of eSUATContinueIAP, for what he was given today

}
