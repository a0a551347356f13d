/*
 * Builds the wheels and the settings of the pet summon from one sheet, where the settings begin at
 * column 127, to the right of the wheels. A wheel with too many prizes for one row goes on in
 * another row that repeats its type, levels and weekday.
 */
#include "RouletteConfig.h"
#include "CsvReader.h"

namespace game {

// Twenty prizes of six cells fill columns 7 to 126, right up to the settings.
static constexpr int FirstPrize = 7, PrizesPerRow = 20;  // further prizes of a wheel stand in a row of their own
static constexpr float ShownShares[] = {.0075f, .0625f, .12f, .22f, .1f, .075f, .085f, .085f, .075f, .11f, .06f, .01f};

void RouletteItem::Read(Cells& row) { row(idData, uAmount, uDropRate, ucLimitVipLev, ucLimitLoop, bSRPieceUP); }

void RouletteData::Read(Cells& row) { row.Skip()(ucType, ucWeekday, uMinLev, uMaxLev, uConsumeDiamond, idTicket); }

static void ReadPrizes(const CsvReader& table, int r, std::vector<RouletteItem>& prizes) {
    for (int i = 0; i < PrizesPerRow; ++i) {
        const int column = FirstPrize + 6 * i;
        if (table.getData(r, column).empty() || table.IsZero(r, column + 1)) return;
        Cells cells = table.Record(r, column);
        RouletteItem prize;
        prize.Read(cells);
        if (cells.IsGood()) prizes.push_back(prize);
    }
}

void RouletteConfig::Read(const CsvReader& table) {
    for (int r = 1; r < table.getRowCount(); ++r) {
        // Rows with an empty first cell are skipped, but a 0 in either of the first two cells ends
        // the wheels.
        if (table.getData(r, 0).empty()) continue;
        if (table.IsZero(r, 0) || table.IsZero(r, 1)) break;
        RouletteData wheel;
        Cells row = table.Record(r);
        wheel.Read(row);
        if (!row.IsGood()) continue;

        const auto known = std::ranges::find_if(listRouletteData, [&](const RouletteData& other) {
            return other.ucType == wheel.ucType && other.uMinLev == wheel.uMinLev && other.uMaxLev == wheel.uMaxLev &&
                   other.ucWeekday == wheel.ucWeekday;
        });
        // A repeated wheel adds just its prizes; the cost and ticket of the first row stay.
        RouletteData& owner = known == listRouletteData.end() ? listRouletteData.emplace_back(std::move(wheel)) : *known;
        ReadPrizes(table, r, owner.vecItem);
    }

    table.Across(1, 127)(uPetSpinDiamondCost, idPetSpinTicket, uFixSSSRTimes, uFixSSRTimes);
    // Runs while the cell has exactly one semicolon, and takes the number before it: 30;5 gives
    // 30.
    for (int r = 1; std::ranges::count(table.getData(r, 133), ';') == 1; ++r) {
        uint percent = 0;
        table.Across(r, 133).Split(';', {&percent});
        listPetItemPercent.push_back(float(percent));
    }
    table.DownToEmpty(134, listPetItem, true);
    // Items past the twelfth all take the last share, .01.
    for (size_t i = 0; i < listPetItem.size(); ++i) listPetItemUIPercent.push_back(ShownShares[std::min(i, std::size(ShownShares) - 1)]);
    table.Across(1, 136)(uUPPetSpinCost);
    table.DownToEmpty(137, listUPSSSRate, true);
    table.Across(1, 138)(uUPDayLoops);
    table.DownToEmpty(139, listSSSR, true);
    // The column moves with the length of listSSSR, which must be read before: 3 entries put it at
    // 144.
    table.Across(1, 141 + int(listSSSR.size()))(idUPSpinTicket);
}

}
