/*
 * Holds the wheels with their prizes and, beside them, the settings of the pet summon, as
 * RouletteConfig::Read fills them.
 */
#pragma once
// The summon wheels.
#include "Table.h"

namespace game {

// Starts at 1 because a row with type 0 ends the reading of the wheels.
enum eRouletteType { eRouletteTypeGodEquip = 1, eRouletteTypeCardUP, eRouletteTypeCard, eRouletteTypeBless, eRouletteTypeLuckTree };

struct RouletteItem {
    uint idData = 0, uAmount = 0, uDropRate = 0, ucLimitVipLev = 0, ucLimitLoop = 0;
    bool bSRPieceUP = false;

    void Read(Cells& row);
};

// Type, weekday and level range together identify a wheel; rows that agree in them share one
// vecItem.
struct RouletteData {
    uint ucType = 0, ucWeekday = 0, uMinLev = 0, uMaxLev = 0;
    uint uConsumeDiamond = 0, idTicket = 0;
    std::vector<RouletteItem> vecItem;

    void Read(Cells& row);
};

struct RouletteConfig {
    static constexpr uint GREAT_PRIZE = 20098;  // after uFixSSSRTimes spins: ten pieces of one of the best companions

    std::vector<RouletteData> listRouletteData;
    uint uPetSpinDiamondCost = 0, idPetSpinTicket = 0, uFixSSSRTimes = 0, uFixSSRTimes = 0;
    std::vector<float> listPetItemPercent;
    std::vector<uint> listPetItem;
    // Filled by position from constants in the code, not from the table.
    std::vector<float> listPetItemUIPercent;  // as shown, one a pet item
    uint uUPPetSpinCost = 0;
    std::vector<uint> listUPSSSRate;
    uint uUPDayLoops = 0;
    std::vector<DataPair> listSSSR;
    uint idUPSpinTicket = 0;

    void Read(const CsvReader& table);
};

}
