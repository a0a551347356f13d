// The wheels: hallowed gear, companions, blessings; and who won their best prizes.
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/PetRules.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/actions/Market.h"
#include "server/Loot.h"
#include "server/Offers.h"
#include "server/World.h"

namespace game {

// A spin request passes its checks for wheel, count, unlock and payment before anything is drawn.
// Each spin is then drawn on its own, made into an item and gathered, and one reward message
// carries all items together with the diamonds they cost. Drawing changes no state: the caller
// passes in the running number of the spin, on which the guaranteed prizes depend. Best prizes
// also enter a short list for each wheel in the world state, which the second request reads back.
constexpr uint WINNERS = 20;
enum How : uint { WithDiamonds, ForFree, WithTickets };

// The result is empty when the item isn't the pieces of a companion. SpinWheel relies on that to
// tell companion prizes from the others.
static Row<const PetData> PetOfPieces(uint idItem) {
    const auto& pets = Tables().GetPetConfig().listPetData;
    return First(pets, [idItem](const PetData& pet) { return pet.idPieces == idItem; });
}

// Pieces on a wheel stand for those of any companion of that quality; the wheel of the days has its own two.
static uint AnyOfQuality(const _stPlayerData& player, uint wheel, uint quality, uint now) {
    // The two featured companions have even chances here. If the first of them is 0, the search
    // goes on among all companions of the quality, as on the other wheels.
    if (wheel == eRouletteTypeCardUP && quality == ePetQualitySSSR)
        if (const auto pets = GetRateUp(player, now).pets; pets[0]) return Tables().GetPetData(pets[Chance(50) ? 0 : 1])->idPieces;
    std::vector<uint> pieces;
    for (const PetData& pet : Tables().GetPetConfig().listPetData)
        if (pet.uQuality == quality && pet.uGetFromRoulette) pieces.push_back(pet.idPieces);
    // Each companion found has the same chance. The test for an empty list must come first, as
    // size() - 1 would wrap around; the 0 tells SpinWheel to keep the item of the wheel itself.
    return pieces.empty() ? 0 : pieces[Between(0, uint(pieces.size()) - 1)];
}

// The number counts the player's spins on this wheel from 1, with this one included. The order of
// the cases decides which wins: with guarantees at 10 and 50, spin 50 meets both, and the SSSR one
// returns first.
Prize SpinWheel(const _stPlayerData& player, const RouletteData& wheel, uint number, uint now) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    const bool isCalling = wheel.ucType == eRouletteTypeCard || wheel.ucType == eRouletteTypeCardUP;
    // A period of 0 switches a guarantee off, and the test for it also prevents a division by
    // zero.
    const auto isEach = [number](uint times) { return times && number % times == 0; };
    // Enough for his first companion.
    if (const auto first = Tables().GetPetDataByIdx(2); first && wheel.ucType == eRouletteTypeCard && number == 1)
        return {first->idPieces, 10};
    if (isCalling && isEach(config.uFixSSSRTimes)) return {config.GREAT_PRIZE, 1};

    const bool isGood = isCalling && isEach(config.uFixSSRTimes);
    std::vector<uint> weights;
    // A prize that is closed to this player gets the weight 0 instead of being left out, so that
    // an index into the weights is also an index into vecItem.
    for (const RouletteItem& prize : wheel.vecItem) {
        const auto pet = PetOfPieces(prize.idData);
        // On a guaranteed spin, whatever isn't pieces of a companion of SSR or better is closed
        // too.
        const bool isOpen = player.ucVipLevel >= prize.ucLimitVipLev && number >= prize.ucLimitLoop &&
                            (!isGood || (pet && pet->uQuality >= ePetQualitySSR));
        weights.push_back(isOpen ? prize.uDropRate : 0);
    }
    // Every 30th spin of this wheel takes the first prize without regard to the weights. With 25
    // spins behind him, a player who spins ten times gets it on the fifth.
    const size_t place = wheel.ucType == eRouletteTypeGodEquip && isEach(30) ? 0 : Weighted(weights);
    const RouletteItem& prize = wheel.vecItem[place];
    const auto pet = PetOfPieces(prize.idData);
    // The companion on the wheel only tells the quality; whose pieces he gets is drawn anew among
    // that quality.
    const uint idPieces = pet ? AnyOfQuality(player, wheel.ucType, pet->uQuality, now) : 0;
    // The first place on a wheel counts as its best prize, and that flag is what puts the player
    // among the winners.
    return {idPieces ? idPieces : prize.idData, prize.uAmount, place == 0};
}

// New winners go to the end, so the oldest stands first and is the one that leaves. Each call adds
// one, so removing one is enough to stay at 20.
void AddWinner(PracticeServer& server, uint wheel, const std::string& name, const _stEquipItem& prize) {
    const auto winner = std::make_shared<_stBlog>();
    winner->szName = name;
    winner->uData1 = prize.idData;
    winner->uData2 = prize.GetOverlayNum();
    Records<_stBlog>& winners = server.ChangeWorld().winners[wheel];
    winners.push_back(winner);
    if (winners.size() > WINNERS) winners.erase(winners.begin());
}

// The wheel of blessings depends on the hero and the day, the others on the type and the player's
// level. The result may be empty, which OnSpin refuses before it uses the wheel.
static Row<const RouletteData> WheelOf(const Session& session, uint type) {
    constexpr uint everyDay = 7;
    if (type == eRouletteTypeBless) return GetBlessWheel(session.Hero(), session.server.Today());
    return Tables().GetRouletteData(type, session.Player().uLevel, everyDay);
}

static void RequireWheel(const Session& session, uint type) {
    if (type == eRouletteTypeGodEquip) return session.RequireOpen(eLTSummonGodEquipment);
    if (type != eRouletteTypeBless) return session.RequireOpen(eLTSummonPet);
    Require(session.Hero().IsOpen(eLTNewServerActivity) || session.Hero().IsOpen(eLTAdvanceDay), NOT_OPEN);  // both have it
}

// What the client wishes counts only outside the blessings, and there it chooses merely between
// free and tickets. Diamonds are taken only for a blessing that is neither free nor has an idLot.
static How HowToPay(const Session& session, const RouletteData& wheel, uint type, uint spins, uint wish) {
    if (type == eRouletteTypeBless) {
        const Blessing blessing = GetBlessing(session.Hero(), wheel);
        if (blessing.isFree) return ForFree;
        return blessing.idLot ? WithTickets : WithDiamonds;
    }
    if (wish != ForFree) return WithTickets;
    // A free spin is a single one, not on the CardUP wheel, and not before its time has come.
    Require(type != eRouletteTypeCardUP && spins == 1 && session.server.Now() >= GetFreeSpinTime(session.Hero(), type));
    return ForFree;
}

static void OnSpin(Session& session, const MSG_INFO_ACTION& request) {
    const uint type = request.uData1, spins = request.uData2, before = session.Player().arrRouletteTimes[type];
    Require(type >= eRouletteTypeGodEquip && type <= eRouletteTypeBless);
    Require(spins == 1 || (spins == 10 && type != eRouletteTypeBless));
    RequireWheel(session, type);
    const auto wheel = WheelOf(session, type);
    Require(wheel && !wheel->vecItem.empty(), NOT_OPEN);

    const How how = HowToPay(session, *wheel, type, spins, request.uData3);
    const uint idTicket = type == eRouletteTypeCardUP ? Tables().GetRouletteConfig().idUPSpinTicket : wheel->idTicket;
    const uint diamonds = how == WithDiamonds ? wheel->uConsumeDiamond * spins : 0;
    // These two lines only check what he owns. They stand before the loop so that a request he
    // can't pay draws nothing and adds no winner.
    if (how == WithTickets) session.RequireItems(idTicket, spins);
    session.RequireDiamonds(diamonds);

    Records<_stEquipItem> won;
    // The count from before the request is raised by hand for each spin: after 9 spins, ten more
    // are numbers 10 to 19, so a guarantee may fall in the middle.
    for (uint spin = 1; spin <= spins; spin++) {
        const Prize prize = SpinWheel(session.Player(), *wheel, before + spin, session.server.Now());
        won.push_back(MakeItem(session.Player(), prize.idItem, prize.amount));
        // The winner's entry is made from the item just added, so this must follow push_back.
        if (prize.isBest) AddWinner(session.server, type, session.Player().szName, *won.back());
    }
    session.SendReward(actionRouletteReward, std::move(won), 0, {.idRole = type, .uData2 = spins, .uData3 = how}, {.diamonds = diamonds});
}

static void OnWinners(Session& session, const MSG_INFO_WACTION& request) {
    MSG_INFO_WACTION message;
    const Records<_stBlog>& winners = session.server.world.winners[request.uData1];
    static_cast<ActionHeader&>(message) = {actionC2WRouletteBlog, 0, uint(winners.size()), request.uData1};
    message.listData = winners;
    session.Send(MSG_WACTION, message);
}

static const Feature wheels{{.actions = {{actionRoulette, OnSpin}}, .worldActions = {{actionC2WRouletteBlog, OnWinners}}}};

}
