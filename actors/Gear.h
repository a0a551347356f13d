#pragma once
// What a hero wears and could wear, gems, masteries and suits: rules of his windows, without a change to his account.
#include "Item.h"
#include "data/ProfessionData.h"
#include "net/Enumerations.h"
#include "net/RoleRecords.h"

namespace game {

class Account;

using Items = std::vector<Shared<Item>>;

enum eBagFilter { eBagGear = 1, eBagThings = 2, eBagAll = 4 };
Items GetBagView(const Account& account, uint filter);
Items GetBestGear(const Account& account, int met);     // by place; none: nothing better
Items GetSpareRedGear(const Account& account);          // no better than what is worn: to be broken up

// Gear of mount, wing and weapon
Items GetLineGear(const Account& account, uint line, uint position);  // the loose pieces
Shared<Item> GetBetterLineGear(const Account& account, uint line, uint position, bool isNext);  // the best of them, or the next grade
bool IsLineGearDue(const Account& account, uint line, uint position);

struct Hole {
    enum State { None, Locked, Empty, Filled } state = None;
    uint idGem = 0, needsMapLevel = 0;
    bool isDue = false;                                 // the bag has a gem for it, or a better one
};
Hole LookAtHole(const Account& account, uint place, uint hole);
std::array<uint, 4> PlanGems(const Account& account, uint place);  // for each hole; 0: stays as it is
std::array<uint, 6> PlanForging(const Account& account);           // levels, by place

struct Mastery {
    Row<const SuitMasterData> held, shown, next;
};
uint CountLineGear(const Account& account, const SuitMasterData& mastery);  // worn pieces of mount, wing or weapon that count for it
Mastery GetMastery(const Account& account, uint type);  // eSuitMasterType

struct Suit {
    uint level = 0, goal = 0;                           // goal 0: complete
    RoleAttr now, next;                                 // what it adds, without its members
};
Suit LookAtSuit(const Account& account, uint idx);
// A copy of him who wears it, or its piece of one type.
Shared<_stPlayerData> Dressed(const _stPlayerData& hero, uint idxSuit, uint type = NONE);
Shared<_stPlayerData> Mannequin(uint idxSuit);  // somebody who wears nothing else

}
