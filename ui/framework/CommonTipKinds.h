#pragma once
// What each kind of the common dialog says, offers and does.
#include "actors/Item.h"
#include "data/eCommonTipType.h"
#include "engine/widgets.h"

namespace game {

struct CommonTip {  // one dialog, as it was asked for
    eCommonTipType kind = eCommonTipUnknow;
    uint uData = 0, uData2 = 0;
    std::string msg;
};

struct CommonTipKind {
    enum Buttons { JustClose, Confirm, MustConfirm, Pair, WarningPair };  // MustConfirm can't be closed without
    enum Confirming { NeedsHero, NeedsNoHero, ClosesWithoutHero };        // without a hero the dialog stays, or closes as well

    Buttons buttons = JustClose;
    uint idTitle = 187;
    std::string (*text)(const CommonTip&) = [](const CommonTip& tip) { return Label::Escape(tip.msg); };
    void (*confirm)(const CommonTip&) = nullptr;
    Confirming confirming = NeedsHero;
    bool (*stands)(const CommonTip&) = [](const CommonTip&) { return true; };  // what it asks for can still be done
    Shared<Item> (*item)(const CommonTip&) = nullptr;  // shown above the text
    bool costsDiamonds = false;                        // how many the hero has is shown

    static const CommonTipKind& Of(eCommonTipType kind);
};

}
