/*
 * Answers what a hero wears, could wear or could improve, reading from his account and the data
 * tables. Pick filters a bag by table row and feeds the lists of gear and gems. LookAtHole judges
 * one hole and PlanGems builds on it to fill a whole place; PlanForging spends materials on paper
 * in the same way. The last functions cover masteries and suits and make dressed copies of a hero,
 * never touching the record they are given.
 */
#include "Gear.h"
#include "Account.h"
#include "Challenges.h"
#include "Trades.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include <map>

namespace game {

static Items Pick(const ItemPackage& bag, auto fits) {
    Items items;
    // Items without a table row are left out, so a test may use its row without checking it.
    for (uint i = 0; i < bag.GetItemAmount(); ++i)
        if (const auto item = bag.GetItemByIdx(i); item->GetItemData() && fits(*item->GetItemData())) items.push_back(item);
    return items;
}

Items GetBagView(const Account& account, uint filter) {
    Items items;
    for (const auto& [bag, only] : {std::pair(&account.GetEquipBackpack(), eBagGear), {&account.GetBackpack(), eBagThings}})
        for (uint i = 0; (filter == only || filter == eBagAll) && i < bag->GetItemAmount(); ++i) items.push_back(bag->GetItemByIdx(i));
    return items;
}

Items GetBestGear(const Account& account, int met) {
    Items items;
    // Empty results are kept as well, since the index in the list is the place.
    for (uint place = 0; place < eEquipTypeMax; ++place) items.push_back(account.GetEquipBackpack().GetBestEquipment(met, place));
    return items;
}

Items GetSpareRedGear(const Account& account) {
    return Pick(account.GetEquipBackpack(), [&](const ItemData& row) {
        const auto worn = row.uMetType == eMETRed ? account.GetEquipBackpack().GetEquipItem(eMETRed, row.uSubType) : nullptr;
        // An equal level counts as spare: with level 60 worn, a loose 60 is listed and a 61 is
        // not. Gear of other kinds, or for an empty place, never is.
        return worn && worn->GetItemData()->GetEquipmentLevel() >= row.GetEquipmentLevel();
    });
}

// Mount, wing and weapon

Items GetLineGear(const Account& account, uint line, uint position) {
    return Pick(account.GetEquipBackpack(),
        [&](const ItemData& row) { return row.GetAdvancedEquipmentType() == line && row.GetAdvancedEquipmentPosition() == position; });
}

Shared<Item> GetBetterLineGear(const Account& account, uint line, uint position, bool isNext) {
    const auto worn = account.GetEquipBackpack().GetAdvancedEquipment(int(line), position);
    Items better = GetLineGear(account, line, position);
    // The data id serves as the grade. With 10 worn and 10, 11 and 13 loose, 11 and 13 remain;
    // isNext then gives 11, otherwise 13. With nothing worn the highest is given in both cases.
    std::erase_if(better, [&](auto& item) { return worn && item->GetDataID() <= worn->GetDataID(); });
    if (better.empty()) return nullptr;
    const auto byGrade = [](auto& item) { return item->GetDataID(); };
    return worn && isNext ? *std::ranges::min_element(better, {}, byGrade) : *std::ranges::max_element(better, {}, byGrade);
}

bool IsLineGearDue(const Account& account, uint line, uint position) {
    const Items loose = GetLineGear(account, line, position);
    const AdvancedConfig& config = Tables().GetAdvancedConfig(line);
    // An empty position is due if a loose piece can be put on or enough fragments are there to
    // compose one.
    if (!account.GetEquipBackpack().GetAdvancedEquipment(int(line), position))
        return !loose.empty() ||
               account.GetBackpack().QueryItemAmount(At(config.arrEquipPiecesID, position)) >= config.uEquipPiecesComposeNeedAmount;
    // Two of the same id with a recipe that has a result are due even if they are no better than
    // what is worn.
    const auto isPair = [&](auto& item) {
        return account.GetEquipBackpack().QueryItemAmount(item->GetDataID()) > 1 && GetRecipe(*item->GetItemData()).idResult;
    };
    return GetBetterLineGear(account, line, position, true) || std::ranges::any_of(loose, isPair);
}

// Gems

static Row<const ItemData> GemIn(const Account& account, uint place, uint hole) {
    return Tables().GetItemData(account.GetPlayerData()->arrEquipGem[place][hole]);
}

Hole LookAtHole(const Account& account, uint place, uint hole) {
    const auto row = Tables().GetEmbedData(place, hole);
    // A hole without a row keeps the state None and is never due.
    if (!row) return {};
    const auto gem = GemIn(account, place, hole);
    const bool isOpen = GetMapLevelReached(*account.GetPlayerData()) >= row->uMapLevelLimit;
    const auto best = Tables().GetItemData(account.GetBackpack().QueryBestGemItem(gem ? gem->GetGemColor() : row->uGemSubType));
    // A gem that is set wins over the map level, so such a hole is Filled even while locked; isDue
    // still asks for an open one.
    const auto state = gem ? Hole::Filled : isOpen ? Hole::Empty : Hole::Locked;
    // With a gem of level 3 set, a 3 in the bag is not due and a 4 is.
    const bool isDue = isOpen && best && (!gem || best->GetGemLev() > gem->GetGemLev());
    return {state, gem ? gem->id : 0, row->uMapLevelLimit, isDue};
}

std::array<uint, 4> PlanGems(const Account& account, uint place) {
    std::array<uint, 4> plan{};
    Items gems = Pick(account.GetBackpack(), [](const ItemData& row) { return row.isGem(); });
    // The highest level stands first, so the first gem that fits below is the best one left.
    std::ranges::stable_sort(gems, std::greater(), [](auto& item) { return item->GetItemData()->GetGemLev(); });
    for (const auto state : {Hole::Empty, Hole::Filled})  // what is empty comes first
        for (uint hole = 0; hole < plan.size(); ++hole) {
            const Hole now = LookAtHole(account, place, hole);
            if (now.state != state || !now.isDue) continue;
            const uint color = Tables().GetEmbedData(place, hole)->uGemSubType;
            const auto isLeft = [&](auto& item) {  // by the holes before
                const uint id = item->GetDataID();
                return item->GetItemData()->GetGemColor() == color &&
                       std::ranges::count(plan, id) < int(account.GetBackpack().QueryItemAmount(id));
            };
            const auto best = std::ranges::find_if(gems, isLeft);
            // An empty hole has idGem 0, so any gem passes; a filled one is changed only for a
            // higher id.
            if (best != gems.end() && (*best)->GetDataID() > now.idGem) plan[hole] = (*best)->GetDataID();
        }
    return plan;
}

std::array<uint, 6> PlanForging(const Account& account) {
    std::array<uint, 6> plan{};
    std::map<uint, uint> held;  // what is left of each material
    // Each round adds one level to the lowest place that has a next level, the first one on a tie.
    // With levels 3, 3, 4, 4, 4, 4, a cost of 2 a step and 5 of the material, the plan is 1, 1, 0,
    // 0, 0, 0.
    for (;;) {
        const auto levelOf = [&](uint place) { return account.GetPlayerData()->arrEquipStrength[place] + plan[place]; };
        uint lowest = eEquipTypeMax;
        for (uint place = 0; place < plan.size(); ++place)
            if (Tables().GetNextStrengthenData(place, levelOf(place)) && (lowest == eEquipTypeMax || levelOf(place) < levelOf(lowest)))
                lowest = place;
        const auto row = lowest == eEquipTypeMax ? nullptr : Tables().GetStrengthenData(lowest, levelOf(lowest));
        if (!row) return plan;
        // The bag is asked once for each material; afterwards only this remainder counts, as
        // nothing is really spent.
        const auto [left, isFirst] = held.try_emplace(row->idUpgradeConsumeItem);
        if (isFirst) left->second = account.GetBackpack().QueryItemAmount(row->idUpgradeConsumeItem);
        // The plan ends at the first step that cannot be paid, even if another place needs a
        // different material. A step without a cost ends it too.
        if (!row->uUpgradeConsumeAmount || left->second < row->uUpgradeConsumeAmount) return plan;
        left->second -= row->uUpgradeConsumeAmount;
        ++plan[lowest];
    }
}

// Masteries and suits

Mastery GetMastery(const Account& account, uint type) {
    const auto held = account.GetHeldMaster(type), shown = held ? held : Tables().GetLowestSuitMasterData(type);
    // Ids run on from one type into another, so the type is compared to notice the last mastery of
    // its own.
    const auto next = shown ? Tables().GetSuitMasterData(shown->id + 1) : nullptr;
    return {held, shown, next && next->type == type ? next : nullptr};
}

uint CountLineGear(const Account& account, const SuitMasterData& mastery) {
    uint count = 0;
    for (uint position = 0; position < 4; ++position) {
        // The type must be eSMTMount or one after it, as the difference is the line.
        const auto worn = account.GetEquipBackpack().GetAdvancedEquipment(int(mastery.type - eSMTMount), position);
        // A piece counts only if it meets both limits; an empty position adds nothing.
        count += worn && worn->GetItemData()->uEffectData0 >= mastery.uEquipLevelLimit &&
                 worn->GetItemQualityLev() >= mastery.uEquipQualityLimit;
    }
    return count;
}

Suit LookAtSuit(const Account& account, uint idx) {
    const SkinConfig& config = Tables().GetSkinConfig();
    std::vector<uint> levels;
    for (const auto& kind : account.GetPlayerData()->arrSkin) levels.push_back(kind->arrLevel[idx]);
    uint reached = 0;
    Suit suit;
    suit.level = config.GetCompLev(levels, reached);
    suit.goal = OfLevel(config.listCompLimitLev, suit.level + 1);
    const auto gives = [&](uint level) {
        const auto attr = Tables().GetAttrData(config.GetCompAttrId(idx, level));
        return attr ? *attr : RoleAttr();
    };
    suit.now = gives(suit.level);
    // Beyond the last level goal is 0 and next stays empty.
    if (suit.goal) suit.next = gives(suit.level + 1);
    return suit;
}

Shared<_stPlayerData> Dressed(const _stPlayerData& hero, uint idxSuit, uint type) {
    const auto copy = std::make_shared<_stPlayerData>(hero);
    for (uint each = 0; each < eSkinTypeMax; ++each) {
        const auto skin = type == NONE || type == each ? Tables().GetSkinData(each, idxSuit) : nullptr;
        if (!skin) continue;
        // Copying the hero copies only pointers to his skins. Each one to be changed gets a record
        // of its own first, or the hero himself would change clothes.
        copy->arrSkin[each] = std::make_shared<_stSkin>(*copy->arrSkin[each]);
        copy->arrSkin[each]->idSkinInstall = uint16_t(skin->id);
    }
    return copy;
}
Shared<_stPlayerData> Mannequin(uint idxSuit) {
    _stPlayerData nobody;
    // Dressed reads the skin records, so they must exist before it is called.
    nobody.MakeRecords();
    nobody.idRole = 10001;  // no robot
    nobody.uLevel = nobody.ucProfession = nobody.ucHead = 1;
    return Dressed(nobody, idxSuit);
}

}
