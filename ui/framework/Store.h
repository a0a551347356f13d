#pragma once
// Who sells for real money. Without a phone's own store the practice server gives the goods away.
#include "data/MarketConfig.h"
#include <functional>

namespace game {

class Store {
public:
    // Of the server, which sends the goods by letter.
    struct Receipt {
        uint time, bagSize, vipPoints;
    };

    static inline Store* current = nullptr;
    static void Ask(uint eGiftBoxType);  // the player whether he wants the first of that kind
    static void Buy(uint idGiftbox);     // he does
    static std::string PriceOf(const GiftBoxData& box);

    virtual ~Store() = default;
    virtual void Sell(const GiftBoxData& box, std::function<void(const Receipt&)> onSold) = 0;
};

}
