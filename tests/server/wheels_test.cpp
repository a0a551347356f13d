// The wheels keep what they promise: the shares that are shown, and a great prize after so many turns.
#include "data/PetConfig.h"
#include "data/RouletteConfig.h"
#include "helpers.h"
#include "server/Offers.h"
#include <numeric>

struct WheelsTest : ClientTest {
    _stPlayerData player;
    void SetUp() override { LoadGameTables(); }
    // The callers read 0 as "no piece", which works only while no pet has the quality 0.
    static uint QualityOf(uint idItem) {  // 0: it is no piece
        for (const PetData& pet : Tables().GetPetConfig().listPetData)
            if (pet.idPieces == idItem) return pet.uQuality;
        return 0;
    }
};

TEST_F(WheelsTest, CompanionsComeAsOftenAsItShows) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    const RouletteData& wheel = *Tables().GetRouletteData(eRouletteTypeCard, 1, 7);
    constexpr uint turns = 200'000;
    // Pieces are counted by quality because a place on the wheel stands for its quality here, not
    // for the one pet that it names. Two places with the same quality and amount would share one
    // count.
    std::map<std::pair<uint, uint>, double> won;  // by quality, or the thing, and amount
    std::map<uint, uint> pieces;
    for (uint i = 0; i < turns; ++i) {
        const Prize prize = SpinWheel(player, wheel, 11, 0);  // a turn without a promise
        const uint quality = QualityOf(prize.idItem);
        ++won[{quality ? quality : prize.idItem, prize.amount}];
        if (quality) ++pieces[prize.idItem];
    }
    const auto& shown = config.listPetItemUIPercent;
    // The shown numbers needn't add up to 100; each is divided by their sum.
    const double all = std::accumulate(shown.begin(), shown.end(), 0.);
    ASSERT_EQ(shown.size(), wheel.vecItem.size());
    for (size_t i = 0; i < shown.size(); ++i) {
        const uint quality = QualityOf(wheel.vecItem[i].idData);
        // Five standard deviations, so that chance alone hardly ever fails it. A share of 0.05 in
        // 200,000 turns may be off by about 0.0024, which is 10,000 wins give or take 487.
        const double share = shown[i] / all, error = 5 * std::sqrt(share * (1 - share) / turns);
        EXPECT_NEAR((won[{quality ? quality : wheel.vecItem[i].idData, wheel.vecItem[i].uAmount}] / turns), share, error) << i;
    }
    // Works both ways: a pet marked for the wheel must have come at least once, and one that isn't
    // marked never. A piece that never came reads as 0.
    for (const PetData& pet : Tables().GetPetConfig().listPetData) EXPECT_EQ(pieces[pet.idPieces] > 0, pet.uGetFromRoulette != 0) << pet.id;
}

TEST_F(WheelsTest, PromisesAreKeptToTheTurn) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    for (const uint type : {eRouletteTypeCard, eRouletteTypeCardUP, eRouletteTypeGodEquip}) {
        const RouletteData& wheel = *Tables().GetRouletteData(type, 1, 7);
        for (uint turn = 1; turn <= 3000; ++turn) {
            const Prize prize = SpinWheel(player, wheel, turn, 0);
            // Each branch is true if the turn has no promise or the promise is kept. For
            // eRouletteTypeGodEquip, turn 31 leaves 1 and passes, while turn 30 leaves 0 and needs
            // isBest. The rarer promise is asked first, so a turn that is due for both must bring
            // 20098.
            const bool isKept = type == eRouletteTypeGodEquip ? turn % 30 || prize.isBest
                                : turn % config.uFixSSSRTimes == 0
                                    ? prize.idItem == 20098
                                    : turn % config.uFixSSRTimes || QualityOf(prize.idItem) >= ePetQualitySSR;
            EXPECT_TRUE(isKept) << type << " " << turn << ": " << prize.idItem;
        }
    }
    // The very first turn has to bring enough pieces to summon a pet of that quality.
    const Prize first = SpinWheel(player, *Tables().GetRouletteData(eRouletteTypeCard, 1, 7), 1, 0);
    EXPECT_GE(first.amount, Tables().GetPetConfig().GetPetSummonNeedPieceAmount(QualityOf(first.idItem)));
}

TEST_F(WheelsTest, TheOnesOfTheDaysChange) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    const RouletteData& wheel = *Tables().GetRouletteData(eRouletteTypeCardUP, 1, 7);
    player.uRoleCreateTime = 1000;
    for (uint period = 0; period < 4; ++period) {
        std::set<uint> came;
        // Each period is tried at its first moment, counted from the hero's creation at 1000, with
        // turns enough for both pets to come.
        for (int i = 0; i < 5000; ++i)
            if (const Prize prize = SpinWheel(player, wheel, 11, 1000 + period * config.uUPDayLoops * Calendar::Day);
                QualityOf(prize.idItem) == ePetQualitySSSR)
                came.insert(prize.idItem);
        // The pairs go round: with three of them, period 3 has pair 0 again.
        const DataPair& pair = config.listSSSR[period % config.listSSSR.size()];
        // Equal sets mean that both pets of the pair came and no other of that quality did.
        EXPECT_EQ(came, (std::set{Tables().GetPetData(pair.uKey1)->idPieces, Tables().GetPetData(pair.uKey2)->idPieces})) << period;
    }
}
