// Companions: summoned, fed, raised in stars, trained, placed.
#include "net/actions/Pets.h"
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"
#include "data/eLockType.h"
#include "server/Loot.h"
#include "server/World.h"

namespace game {

// Checks what the player wants to do with a companion and answers with the outcome. Handlers
// mostly find him through PetOf, measure the request against a Step or the config, and send the
// new values. Feeding, affection, blood and variation share Bar, Feed and AnswerFed, and differ in
// the two functions they put into the bar. A reset goes the other way: SpentOn counts from stars
// and levels what they have cost, and OnReset gives it back for diamonds.
static const PetConfig& Config() { return Tables().GetPetConfig(); }
// Refuses when companions aren't open yet or he isn't owned. What comes back is the hero's own
// record, not a copy: OnFeed reads the new level from it after its answer.
static _stPet& PetOf(const Session& session, uint idPet) {
    session.RequireOpen(eLTPet);
    const auto pet = session.Hero().GetPetInfo(idPet);
    Require(bool(pet));
    return *pet;
}
// Looks at the kind of step and its unmet needs, not at its price. Callers check food or coins
// themselves.
static void RequireNext(const Step& step, Step::Kind kind = Step::Raise) {
    Require(step.kind == kind);
    Require(!step.needs, NO_LEVEL);
}

static void OnSummon(Session& session, const MSG_INFO_ACTION& request) {
    const auto row = Tables().GetPetData(request.idRole);
    const auto& pets = session.Player().arrPet;
    // He must be in the table, not owned yet, and there must be a free place, which is one with an
    // id of 0.
    Require(row && !session.Hero().GetPetInfo(row->id) && std::ranges::any_of(pets, [](const auto& pet) { return !pet->id; }));
    session.RequireStep(SummonStep(*row));
    session.Answer(request);
    if (row->uSummonWorldBCFlag) TellNews(session, actionPetSummon, row->id);
}

// What he gives has to be what the star asks for, to the piece: first his own pieces, then those of his kin by quality.
static void OnStar(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    const auto row = Tables().GetPetData(pet.id);
    constexpr uint most = 9999;  // of one kind, so that no sum wraps
    std::array<uint, 4> need = GetStarNeed(pet);
    // A need of nothing means there is no star to reach. Without this check an empty gift would
    // pass all the others.
    Require(need != std::array<uint, 4>{});
    std::map<uint, uint> given;
    // The list holds pairs of item and amount. A single number left at the end is ignored.
    for (size_t i = 0; i + 1 < request.listUInt.size(); i += 2) {
        Require(request.listUInt[i + 1] <= most);
        // Amounts of an item listed twice are added up, so that the bag is asked for the sum:
        // twice 5 needs 10 there.
        given[request.listUInt[i]] += request.listUInt[i + 1];
    }
    for (const auto& [idItem, amount] : given) session.RequireItems(idItem, amount);
    // An item that wasn't given gets an entry of 0 here, which suffices only if no own pieces are
    // needed.
    Require(given[row->idPieces] >= need[0], NO_MATERIAL);
    // What is over stays in the map and has to be used up below, or the last check refuses it.
    given[row->idPieces] -= need[0];
    // The exchange empties an entry as it is counted, so no piece counts twice. For a need of 10,
    // gifts of 4 and 6 leave 0; a gift of 12 leaves 4294967294, which is refused just like a lack.
    for (uint quality = 1; quality < need.size(); quality++)
        // Too many wrap.
        for (const Pieces& pieces : GetStarPieces(session.Hero(), pet, quality)) need[quality] -= std::exchange(given[pieces.idItem], 0);
    Require(!need[1] && !need[2] && !need[3], NO_MATERIAL);
    // Whatever is still in the map was not asked for, and the player would lose it for nothing.
    Require(std::ranges::all_of(given, [](const auto& left) { return !left.second; }), NO_MATERIAL);

    MSG_INFO_ACTION answer = request;
    answer.uData1 = uint(request.listUInt.size());
    answer.uData2 = pet.ucStarLev + 1u;
    session.Answer(std::move(answer));
}

// Food fills level after level. What can't rise any further now is filled up, or keeps what is left over.
struct Bar {
    // The experience counts within the level, not from the beginning.
    uint level = 0, experience = 0;
    bool isFilled = false;  // also where it can't rise
    // What it takes to leave this level; 0 where there is no next one. Both are plain function
    // pointers, so the lambdas put here can't capture and call Config() themselves.
    uint (*need)(const _stPet&, uint level) = nullptr;
    // Whether he may leave the level now, whatever his experience: his stars, a break or the
    // player's level can hold him.
    bool (*rises)(const Session&, const _stPet&, uint level) = nullptr;
};
static uint Feed(const Session& session, const _stPet& pet, Bar& bar, uint each, uint amount) {  // how much was eaten
    uint eaten = 0;
    const auto rises = [&] { return bar.need(pet, bar.level) && bar.rises(session, pet, bar.level); };
    // Goes piece by piece, so that food isn't used up once it has no effect. A bar that isn't to
    // be filled stops as soon as he can't rise; a filled one goes on until it is full.
    for (; eaten < amount && (rises() || (bar.isFilled && bar.experience < bar.need(pet, bar.level))); eaten++) {
        // One piece can bring several levels. With 90 of 100 and a piece of 60 he rises with 50
        // left; if the next level took 40, he would rise again with 10.
        bar.experience += each;
        while (rises() && bar.experience >= bar.need(pet, bar.level)) bar.experience -= bar.need(pet, bar.level++);
        // Where he is held, the experience is cut to what the level takes: 150 of 100 becomes 100.
        // At the top the need is 0, and so is what remains.
        if (!rises()) bar.experience = std::min(bar.experience, bar.need(pet, bar.level));
    }
    return eaten;
}
static void AnswerFed(Session& session, uint action, const _stPet& pet, Bar& bar, uint idFood, uint each, uint amount) {
    // The whole amount offered has to be in the bag, even if less gets eaten.
    session.RequireItems(idFood, amount);
    // Food that gives nothing counts as not eaten, and the request is refused below.
    const uint eaten = each ? Feed(session, pet, bar, each, amount) : 0;
    Require(eaten);
    // Id and level share one number, the level in the lower 16 bits: companion 12 at level 30 is
    // 12 * 65536 + 30 = 786462. The last value is what was eaten, not what was offered.
    session.Answer({uint16_t(action), pet.id * 65536u + bar.level, bar.experience, idFood, eaten});
}

// The lists are kept by quality first, then by level.
static uint OfQuality(const _stPet& pet, const auto& lists, uint level) {
    return OfLevel(At(lists, Tables().GetPetData(pet.id)->uQuality), level);
}

static void OnFeed(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    const auto food = Tables().GetItemData(request.uData1);
    Require(food && food->eType == eItemTypeNormal && food->uSubType == eItemNormalPetExp);
    // Filled even where he can't rise, so that the experience is ready when a break or the
    // player's next level lets him on.
    Bar bar{pet.usLevel, pet.uExp, true,
        [](const _stPet& pet, uint level) {
            return level < Config().uMaxLevel ? OfQuality(pet, Config().listLevelExpPerQuality, level) : 0;
        },
        [](const Session& session, const _stPet& pet, uint level) {
            // He stays below or at the player's level. A level with a break cost holds him, too,
            // until usLevelBreak has reached it; one that costs no material lets him pass.
            return level < session.Player().uLevel && (pet.usLevelBreak >= level || !OfLevel(Config().listLevelBreakMaterialCnt, level));
        }};
    // Kept because the answer changes the record behind pet; the comparison below would otherwise
    // find no difference.
    const uint before = pet.usLevel;
    AnswerFed(session, actionPetFeed, pet, bar, food->id, food->uEffectData0, request.uData2);
    if (pet.usLevel > before) session.Answer({actionPetUpgradeLevel, pet.id, pet.usLevel, pet.uExp});
}

static void OnBreak(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    session.RequireStep(LevelStep(session.Hero(), pet), Step::Break);
    // A break also takes him up the level he was waiting for, unless the player's own level still
    // holds him.
    const bool rises = pet.usLevel < session.Player().uLevel;
    const uint need = OfQuality(pet, Config().listLevelExpPerQuality, pet.usLevel);
    // The rise uses up the full bar: 500 of 500 becomes 0 at the next level. The subtraction
    // counts on that bar being full. Without a rise, level and experience stay as they are.
    session.Answer({actionPetBreak, pet.id, pet.usLevel + uint(rises), pet.uExp - (rises ? need : 0)});
}

static void OnAffection(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    const auto food = Tables().GetItemData(request.uData1);
    Require(food && food->eType == eItemTypeNormal && food->uSubType == eItemNormalPetFriendly);
    RequireNext(AffectionStep(session.Hero(), pet));
    // Not filled: at the limit of his stars no more is eaten, and the rest stays in the bag.
    Bar bar{pet.ucFriendlyLev, pet.uFriendlyExp, false,
        [](const _stPet&, uint level) { return level < Config().uMaxFriendlyLevel ? OfLevel(Config().listFriendlyLevelExp, level) : 0; },
        [](const Session&, const _stPet& pet, uint level) {
            return level < OfLevel(Config().vecFriendlyMaxLevelEveryStars, pet.ucStarLev);
        }};
    // A request without an amount feeds one piece.
    AnswerFed(session, actionPetAddFriendly, pet, bar, food->id, food->uEffectData0, std::max(request.uData2, 1u));
}

static void OnBlood(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    // A blood level of 0 means it hasn't begun, and feeding can't begin it.
    Require(request.uData1 == Config().idBloodMaterial && pet.ucBloodFromLev);
    RequireNext(BloodStep(pet));
    Bar bar{pet.ucBloodFromLev, pet.uBloodExp, false,
        [](const _stPet& pet, uint level) { return OfQuality(pet, Config().listBloodLevelExpPerQuality, level); },
        [](const Session&, const _stPet& pet, uint level) { return level < OfLevel(Config().listBloodMaxLevelEveryStars, pet.ucStarLev); }};
    // The worth of a piece comes from the config here, not from the item as with food.
    AnswerFed(session, actionPetAddBloodExp, pet, bar, request.uData1, Config().uExpPerBloodMaterial, request.uData2);
}

static void OnVariation(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    // As with blood, level 0 can't be fed.
    Require(request.uData1 == Config().idVariationMaterial && pet.ucVariationLev);
    RequireNext(VariationStep(pet));
    Bar bar{pet.ucVariationLev, pet.uVariationExp, false,
        [](const _stPet& pet, uint level) { return OfQuality(pet, Config().listVariationLevelExpPerQuality, level); },
        [](const Session&, const _stPet& pet, uint level) {
            return level < OfLevel(Config().listVariationMaxLevelEveryStars, pet.ucStarLev);
        }};
    AnswerFed(session, actionPetAddVariationExp, pet, bar, request.uData1, Config().uExpPerVariationMaterial, request.uData2);
}

static void OnSkill(Session& session, const MSG_INFO_ACTION& request) {
    // A copy, on which the levels are tried one after another. The companion himself stays as he
    // is until the answer, so a refusal halfway leaves nothing half done.
    _stPet planned = PetOf(session, request.idRole);
    uint16_t& level = planned.arrPassiveSkillLev[request.uData1];
    // No goal given means one level.
    const uint goal = request.uData2 ? request.uData2 : level + 1;
    uint coins = 0;
    Require(goal > level && goal <= Config().uPassiveSkillMaxLevel);
    for (; level < goal; level++) {
        // Priced from the level reached so far on the copy. A break that is due on the way isn't a
        // Raise and refuses the whole request, not just the levels behind it.
        const Step step = PetSkillStep(planned, request.uData1);
        RequireNext(step);
        coins += step.coins;
        // Checked within the loop, so the sum is stopped as soon as it passes his coins and
        // doesn't grow on until it wraps.
        Require(coins <= session.Player().uCoin, NO_COINS);
    }
    session.Answer({actionPetUpgradePassiveSkill, planned.id, request.uData1, goal, coins});
}

static void OnSkillBreak(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireStep(PetSkillStep(PetOf(session, request.idRole), request.uData1), Step::Break);
    session.Answer(request);
}

static void OnPlace(Session& session, const MSG_INFO_ACTION& request) {
    const _stPet& pet = PetOf(session, request.idRole);
    const uint place = request.uData1;
    // Place 0 takes him out of the team and needs no level. Places count from 1, the limits from
    // 0: place 1 is measured by the first limit.
    const bool isOpen = !place || session.Player().uLevel >= At(Config().arrFightingSlotOpenLevelLimit, place - 1);
    // Moving him to where he already stands is refused. A high enough VIP level makes up for the
    // player's level.
    Require(pet.ucPositionFlag != place && (isOpen || session.Player().ucVipLevel >= Config().uFightingSlotAllOpenVipLevel), NOT_OPEN);
    session.Answer(request);
}

static void OnSoul(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireStep(SoulStep(PetOf(session, request.idRole)));
    session.Answer(request);
}

static void OnLook(Session& session, const MSG_INFO_ACTION& request) {
    constexpr uint starsALook = 7;
    // Look 0 is free, look 1 needs 7 stars, look 2 needs 14.
    Require(request.uData1 < 3 && PetOf(session, request.idRole).ucStarLev >= starsALook * request.uData1, NO_LEVEL);
    session.Answer(request);
}

// Items, and how many of them.
using Spent = std::vector<std::pair<uint, uint64_t>>;

static Spent SpentOnStars(const _stPet& pet) {
    const auto row = Tables().GetPetData(pet.id);
    Spent spent;
    // Plays his rise again on a blank companion with the same id: at 4 stars it asks for the cost
    // of 1, 2 and 3. The first star is where he starts and counts nothing.
    for (_stPet old{.id = pet.id, .ucStarLev = 1}; old.ucStarLev < pet.ucStarLev; old.ucStarLev++) {
        const auto need = GetStarNeed(old);
        spent.emplace_back(row->idPieces, need[0]);
        // Pieces of kin are counted as tokens of his race and quality, whichever of them were
        // given.
        for (uint quality = 1; quality < need.size(); quality++) spent.emplace_back(GetToken(row->uRace, quality), need[quality]);
    }
    return spent;
}

// The cost of reaching a level is the sum over those before it: level 4 adds the needs of 1, 2 and
// 3, level 1 adds nothing. Summed in 64 bits.
static uint64_t SumBelow(uint level, auto need) {
    uint64_t total = 0;
    for (uint one = 1; one < level; one++) total += need(one);
    return total;
}

static Spent SpentOn(const _stPet& pet) {  // whatever can be counted, but no coins
    const PetConfig& config = Config();
    const auto items = [](const std::vector<uint>& needs, uint level) {
        return SumBelow(level, [&](uint one) { return OfLevel(needs, one); });
    };
    // Levels and the open bar together, turned into pieces and rounded down: 250 experience at 100
    // a piece gives 2. A worth of 0 is taken as 1, so as not to divide by zero.
    const auto food = [&](const auto& needs, uint level, uint experience, uint each) {  // each gives so much of it
        return (SumBelow(level, [&](uint one) { return OfQuality(pet, needs, one); }) + experience) / std::max(each, 1u);
    };
    Spent spent = SpentOnStars(pet);
    spent.emplace_back(config.idLevelMaterial, food(config.listLevelExpPerQuality, pet.usLevel, pet.uExp, config.uExpPerLevelMaterial));
    // One more than the break, because SumBelow leaves out the level it is given, and the last
    // break was paid as well.
    spent.emplace_back(config.idLevelBreakMaterial, items(config.listLevelBreakMaterialCnt, pet.usLevelBreak + 1u));
    // Affection comes back as the first treat of the table, whichever treats he was fed.
    if (const auto treat = Tables().GetPetFriendlyItem(0)) {
        const uint64_t affection = items(config.listFriendlyLevelExp, pet.ucFriendlyLev) + pet.uFriendlyExp;
        spent.emplace_back(treat->id, affection / std::max(treat->uEffectData0, 1u));
    }
    spent.emplace_back(config.idPvpSoulMaterial, items(config.listPvpSoulItemConsumeNeedLimit, pet.ucPVPSoulSkillLev));
    // Every skill has its own breaks, so the same material may be listed several times.
    for (const uint broken : pet.arrPassiveSkillBreak)
        spent.emplace_back(config.idPassiveSkillBreakMaterial, items(config.listPassiveSkillNeedBreakMaterialCnt, broken + 1));
    spent.emplace_back(config.idBloodMaterial,
        food(config.listBloodLevelExpPerQuality, pet.ucBloodFromLev, pet.uBloodExp, config.uExpPerBloodMaterial));
    spent.emplace_back(config.idVariationMaterial,
        food(config.listVariationLevelExpPerQuality, pet.ucVariationLev, pet.uVariationExp, config.uExpPerVariationMaterial));
    return spent;
}

static void OnReset(Session& session, const MSG_INFO_ACTION& request) {
    // The companion is named in uData1 here, not in idRole.
    const _stPet& pet = PetOf(session, request.uData1);
    const uint price = Config().uResetPetCostDiamond;
    Require(CanReset(pet));
    session.RequireDiamonds(price);
    // Counted before anything is sent, since the levels a reset takes away are what it is counted
    // from.
    Records<_stEquipItem> back;
    for (const auto& [idItem, amount] : SpentOn(pet))
        if (idItem && amount) Add(back, {MakeItem(session.Player(), idItem, Limit<uint>(amount))});
    session.SendReward(actionResetPet, std::move(back), 0, {.idRole = pet.id, .uData2 = session.Player().uDiamonds - price},
        {.diamonds = price});
}

static const Feature pets{
    {.actions = {{actionPetSummon, OnSummon}, {actionPetUpgradeStar, OnStar}, {actionPetFeed, OnFeed}, {actionPetBreak, OnBreak},
         {actionPetAddFriendly, OnAffection}, {actionPetUpgradePassiveSkill, OnSkill}, {actionPetForBattle, OnPlace},
         {actionPetPassiveSkillBreak, OnSkillBreak}, {actionPetAddBloodExp, OnBlood}, {actionPetAddVariationExp, OnVariation},
         {actionPetUpgradePVPSoulSkill, OnSoul}, {actionPetSetSkin, OnLook}, {actionResetPet, OnReset}}}};

}
