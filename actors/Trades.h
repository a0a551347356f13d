#pragma once
// What a sweep brings, what pieces become, what a thing costs: the same for windows and practice server.
#include "data/ItemData.h"
#include "net/RoleRecords.h"

namespace game {

class Account;
struct ShopData;
enum eMoneyType : uint32_t;

struct Level {
    uint number, exp;
};
Level GetLevelWith(const _stPlayerData& account, uint64_t exp);  // more of it; the last level takes all

struct Income {
    uint coins = 0, exp = 0;
};
// level: the one it leads to.
struct Sweep {
    uint minutes = 0, cost = 0, left = 0, most = 0, level = 0;
    Income base, monthCard, superCard;
};
Sweep GetSweep(const _stPlayerData& account, uint uNow);

// idResult 0: nothing is made of it.
struct Recipe {
    uint need = 0, idResult = 0;
    int advancedType = 3;
};
Recipe GetRecipe(const ItemData& item);

// most: how many may be bought now.
struct Price {
    uint unit = 0, most = 0;
    uint64_t total = 0;
};
Price GetPrice(uint idItem, uint idGoods, const _stPlayerData& account, uint amount);  // idGoods 0: for diamonds, at the thing's own price
// Sold at once where offers change: ten of what there is much of, or what is left.
uint GetBatch(const ShopData& goods, const _stPlayerData& account);
bool IsOnOffer(const ShopData& goods, const _stPlayerData& account, uint amount, uint weekday);  // still so many of them, to him
uint GetRenamePrice(const _stPlayerData& account);  // diamonds; the first time is free
constexpr uint MERIT_SCROLL = 21006, GREAT_MERIT_SCROLL = 21007;
struct MeritOffer {
    uint idScroll;  // which diamonds stand in for; 0: it is for experience
    uint price, merit, today, most;
};
std::array<MeritOffer, 3> GetMeritOffers(const _stPlayerData& account);
eMoneyType GetCurrency(uint idGoods);
uint GetMoney(const _stPlayerData& account, eMoneyType type);
bool HasRoom(const Account& account);  // for any reward: five free places in both bags
bool HasRoomForThings(const Account& account);  // for one without gear

}
