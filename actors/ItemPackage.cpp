/*
 * Keeps the loose entries of a bag in _listItem and the worn pieces in two arrays beside it. Loose
 * equipment is also indexed by set and type in _arrPieces, so entries go in through Insert and out
 * through TakeOut; a change to the list that passes them by would leave the index behind.
 * Mounting, composing and decomposing all end in these two. The order of the entries and the order
 * in which new ones are made both matter, as new numbers are counted up from the last one the
 * server gave.
 */
#include "ItemPackage.h"
#include "Role.h"
#include "Strength.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "net/RoleRecords.h"
#include <algorithm>

namespace game {

static auto RowOf(uint idData) { return Tables().GetItemData(idData); }
static bool IsGem(const Item& item) { return item.GetItemData() && item.GetItemData()->isGem(); }

// The loose entries

ItemPackage::Pieces* ItemPackage::PiecesLike(const Item& item) {
    const auto row = item.GetItemData();
    // The index has room for two sets of six types. Things outside it, such as gems, stay in the
    // list alone.
    if (!row || !row->isEquipment() || !Has(_arrPieces, row->uMetType) || !Has(_arrPieces[0], row->uSubType)) return nullptr;
    return &_arrPieces[row->uMetType][row->uSubType];
}

void ItemPackage::Insert(size_t at, Shared<Item> item) {
    if (Pieces* pieces = PiecesLike(*item)) {
        // Counts the entries of the same kind in front of the new place, which gives the position
        // in the index. With pieces A and B of one kind and a gem between them, inserting at 2
        // counts one and puts the new piece between A and B. This has to happen before the list
        // itself grows.
        const auto before =
            std::count_if(_listItem.begin(), _listItem.begin() + at, [&](auto& other) { return PiecesLike(*other) == pieces; });
        pieces->insert(pieces->begin() + std::min<size_t>(before, pieces->size()), item);
    }
    _listItem.insert(_listItem.begin() + at, std::move(item));
}

Shared<Item> ItemPackage::TakeOut(size_t at) {
    const Shared<Item> item = _listItem[at];
    _listItem.erase(_listItem.begin() + at);
    // Searches the whole index for the item itself and doesn't go by its row, so a piece whose row
    // has changed since it was inserted is found too.
    for (auto& set : _arrPieces)
        for (Pieces& pieces : set) std::erase(pieces, item);
    return item;
}

int ItemPackage::IndexOf(uint idItem) const {
    const auto found = std::ranges::find_if(_listItem, [&](auto& item) { return item->GetID() == idItem; });
    return found == _listItem.end() ? -1 : int(found - _listItem.begin());
}

void ItemPackage::UnpackEquipment(const _stRoleInfo& role) {
    // A record without a row number stands for an empty place. The item shares the record, so
    // later changes to the piece show in the role's data as well.
    const auto wear = [](const Shared<_stEquipItem>& record) { return record && record->idData ? Item::New(record) : nullptr; };
    for (size_t met = 0; met < _arrEquipment.size(); ++met)
        for (size_t type = 0; type < _arrEquipment[met].size(); ++type) _arrEquipment[met][type] = wear(role.arrEquip[met][type]);
    for (size_t kind = 0; kind < _arrAdvancedEquip.size(); ++kind)
        for (size_t i = 0; role.arrAdvanced[kind] && i < _arrAdvancedEquip[kind].size(); ++i)
            SetAdvancedEquipItem(int(kind), uint(i), wear(role.arrAdvanced[kind]->arrEquip[i]));
    // Only an account has loose pieces; for any other role the work ends with what is worn.
    const auto* account = dynamic_cast<const _stPlayerData*>(&role);
    if (!account) return;
    SetOpenSize(account->usEquipPkgExtendSize);
    // Appended as recorded and not sorted in by AddItem. The list isn't emptied first, so a second
    // call would add everything again.
    for (const auto& record : account->vecEquipBackpackItem) Insert(_listItem.size(), Item::New(record));
}

void ItemPackage::UnpackItems(const _stPlayerData& account) {
    SetOpenSize(ItemPlaces);
    // Each entry gets a new record here, so its count changes without touching the account's
    // record.
    for (const auto& record : account.vecBackpackItem) Insert(_listItem.size(), Item::New(*record));
}

void ItemPackage::AddItem(Shared<Item> item) {
    const auto behind = std::ranges::find_if(_listItem, [&](auto& other) { return other->GetDataID() > item->GetDataID(); });
    Insert(behind - _listItem.begin(), std::move(item));
}

void ItemPackage::AddItem(uint idData, int nAmount, uint uExpireTime, bool bAutoSpawnItemID, uint idItem, bool bNeedsRoom) {
    const auto row = RowOf(idData);
    if (!row) return;
    // Widened to 64 bits before the sign is turned, as the lowest int has no positive counterpart.
    if (nAmount < 0) return Remove(idData, -int64_t(nAmount), row->uOverlayCnt > 1);
    const int stack = std::max(Limit(row->uOverlayCnt), 1);
    // Fills up stacks before it opens new ones: with stacks of 99, adding 20 to an entry of 90
    // puts 9 there and leaves 11 for a new entry. Things that expire share a stack only if they
    // end at the same time.
    if (stack > 1) {
        for (auto& item : _listItem) {
            const int room = stack - item->GetOverlayNum();
            const bool endsThen = !row->uExpireSecond || item->GetInfo()->uExpireTime == uExpireTime;
            if (item->GetDataID() != idData || room <= 0 || !endsThen) continue;
            const int added = std::min(room, nAmount);
            item->SetOverlayNum(item->GetOverlayNum() + added);
            if (!(nAmount -= added)) return;
        }
    }
    // The server drops what has no room too.
    for (; nAmount > 0 && (!bNeedsRoom || GetEmptySlotAmount()); nAmount -= std::min(stack, nAmount)) {
        const auto item = Item::New(idData, uExpireTime);
        item->SetOverlayNum(std::min(stack, nAmount));
        // Either each new entry takes the next number after the server's last, or the first takes
        // the given idItem and those after it get 0.
        item->GetInfo()->idItem = bAutoSpawnItemID ? ++_idServerLastSpawnItem : std::exchange(idItem, 0);
        AddItem(item);
    }
}

void ItemPackage::Remove(uint idData, int64_t amount, bool isStack) {
    // Takes from the back: 60 out of entries of 99 and 40 removes the 40 and leaves 79. If there
    // is less than asked for, all of it goes. Things that don't stack count as one per entry.
    for (size_t i = _listItem.size(); i-- > 0 && amount > 0;) {
        const Shared<Item> item = _listItem[i];
        if (item->GetDataID() != idData) continue;
        const int count = isStack ? item->GetOverlayNum() : 1;
        if (count > amount) item->SetOverlayNum(int(count - amount));
        else TakeOut(i);
        amount -= count;
    }
}

void ItemPackage::DeleteItem(uint idItem) {
    for (size_t i = _listItem.size(); i-- > 0;)
        if (_listItem[i]->GetID() == idItem) return void(TakeOut(i));
}

// Reports an expired entry once and leaves it in the list. Walking from the end means that an
// entry removed during the owner's call moves only those already looked at.
void ItemPackage::CheckExpire(uint type, uint uCurrentTime) {
    if (!_owner) return;
    for (size_t i = _listItem.size(); i-- > 0;) {
        Item& item = *_listItem[i];
        if (item.IsRequestDelete() || item.GetExpireLeaveSecond(uCurrentTime)) continue;
        item.SetRequestDelete();
        _owner->OnItemExpired(type, item.GetID());
    }
}

// What is worn

// The server may have newer tables.
static Shared<Item> Known(const Shared<Item>& item) { return item && item->GetItemData() ? item : nullptr; }
// A worn piece without a row is answered as an empty place, though it stays where it is.
Shared<Item> ItemPackage::GetEquipItem(int met, uint type) const {
    return Has(_arrEquipment, met) && Has(_arrEquipment[0], type) ? Known(_arrEquipment[met][type]) : nullptr;
}
void ItemPackage::SetEquipItem(int met, uint type, Shared<Item> item) {
    if (Has(_arrEquipment, met) && Has(_arrEquipment[0], type)) _arrEquipment[met][type] = std::move(item);
}
// The caller has to keep type within 0 to 2 and index within 0 to 3.
Shared<Item> ItemPackage::GetAdvancedEquipment(int type, uint index) const { return Known(_arrAdvancedEquip[type][index]); }

void ItemPackage::SetAdvancedEquipItem(int type, uint index, Shared<Item> item) { _arrAdvancedEquip[type][index] = std::move(item); }

void ItemPackage::PutOn(Shared<Item>& place, Shared<Item> item) {
    // After the swap item holds what was worn before, so a null item simply takes the piece off.
    // The old piece becomes loose even in a full bag.
    std::swap(place, item);
    if (item) AddItem(std::move(item));
}

void ItemPackage::EquipmentMount(int met, uint typeSlot, uint idItem) {
    Shared<Item>& place = _arrEquipment[met][typeSlot];
    // An unknown number moves nothing. The new piece leaves the list before the old one enters it,
    // so the index at is still right when it is used.
    if (const int at = IndexOf(idItem); at >= 0) PutOn(place, TakeOut(at));
    if (met == eMETRed) CheckRedEquipment();
}

void ItemPackage::CheckRedEquipment() const {
    if (!_owner) return;
    uint total = 0;
    // Sums up the levels of red pieces of quality red or higher. A piece without a row has quality
    // 0, so the quality test also keeps its missing row from being read.
    for (const auto& item : _arrEquipment[eMETRed])
        if (item && item->GetItemQualityLev() > eIQOrange) total += item->GetItemData()->GetEquipmentLevel();
    _owner->OnRedEquipmentChange(total);
}

void ItemPackage::AdvancedEquipMount(int type, uint idItem) {
    const int at = IndexOf(idItem);
    if (at < 0) return;
    // The place follows from the row of the loose entry and has to be read before TakeOut, after
    // which the same index means another entry.
    Shared<Item>& place = _arrAdvancedEquip[type][_listItem[at]->GetItemData()->GetAdvancedEquipmentPosition()];
    PutOn(place, TakeOut(at));
}

void ItemPackage::AdvancedEquipUnMount(int, uint idItem) {  // wherever it is worn
    for (auto& line : _arrAdvancedEquip)
        for (auto& place : line)
            if (place && place->GetID() == idItem) PutOn(place, nullptr);
}

// Lookups

Shared<Item> ItemPackage::GetItem(uint idItem) const {
    // Loose entries come first, then the two sets, then the advanced gear; the first with this
    // number wins.
    const auto fits = [&](auto& item) { return item && item->GetID() == idItem; };
    if (const auto found = std::ranges::find_if(_listItem, fits); found != _listItem.end()) return *found;
    const auto among = [&](auto& sets) -> Shared<Item> {
        for (const auto& set : sets)
            if (const auto found = std::ranges::find_if(set, fits); found != set.end()) return *found;
        return nullptr;
    };
    const auto worn = among(_arrEquipment);
    return worn ? worn : among(_arrAdvancedEquip);
}

// Unlike GetItem, this doesn't look at the worn advanced gear.
Shared<Item> ItemPackage::GetItemByDataID(uint idData) const {
    const auto fits = [&](auto& item) { return item && item->GetDataID() == idData; };
    if (const auto found = std::ranges::find_if(_listItem, fits); found != _listItem.end()) return *found;
    for (const auto& set : _arrEquipment)
        if (const auto found = std::ranges::find_if(set, fits); found != set.end()) return *found;
    return nullptr;
}

uint ItemPackage::QueryItemAmount(uint idData) const {
    int64_t amount = 0;
    for (const auto& item : _listItem)
        if (item->GetDataID() == idData) amount += item->GetOverlayNum();
    return Limit<uint>(amount);
}

// Looks at single entries: two entries of 2 don't make up the 3 that are needed.
bool ItemPackage::IsGemCanCompose() const {
    // The best ones stay.
    return std::ranges::any_of(_listItem,
        [](auto& item) { return IsGem(*item) && item->GetOverlayNum() >= GemsPerGem && RowOf(item->GetDataID() + 1); });
}

uint ItemPackage::QueryBestGemItem(uint uGemSubType) const {
    Row<const ItemData> best;
    for (const auto& item : _listItem) {
        const auto row = item->GetItemData();
        if (IsGem(*item) && row->GetGemColor() == uGemSubType && (!best || row->GetGemLev() > best->GetGemLev())) best = row;
    }
    return best ? best->id : 0;
}

// The gem in its place is the third of the three, so two more are needed. What lacks is asked for
// threefold one level below: with 1 of the 2 there, 3 of the next lower gem are needed, and with 2
// of those, 3 of the one below that. This relies on row numbers that fall by one with each level.
bool ItemPackage::IsGemComposeUpgrade(uint idGem) const {
    if (const auto next = RowOf(idGem + 1); !next || !next->isGem()) return false;
    uint64_t need = GemsBeside;
    for (int levels = 0; levels < GemLevels && RowOf(idGem); ++levels, --idGem) {
        const uint have = QueryItemAmount(idGem);
        if (have >= need) return true;
        need = (need - have) * GemsPerGem;
    }
    return false;
}

// Walks down as IsGemComposeUpgrade does and takes what that one counted. Ask it first: if the
// gems don't suffice, those found on the way are gone all the same.
void ItemPackage::PayGemUpgrade(uint idGem) {
    uint64_t need = GemsBeside;
    for (int levels = 0; need && levels < GemLevels && RowOf(idGem); ++levels, --idGem) {
        const uint have = Limit<uint>(std::min<uint64_t>(QueryItemAmount(idGem), need));
        if (have) AddItem(idGem, -Limit(have), 0, false);
        need = (need - have) * GemsPerGem;
    }
}

// Composing

void ItemPackage::OnItemCompose(uint idDataOrAll, uint amount, uint idLastSpawn) {
    // Set before anything is made, so that the new entries take the numbers after it: with 500,
    // the first new entry becomes 501.
    _idServerLastSpawnItem = idLastSpawn;
    if (idDataOrAll == ComposeAllGems) return ComposeGems();
    if (idDataOrAll == ComposeAllAdvanced) return ComposeAdvanced();
    const auto target = RowOf(idDataOrAll + 1);
    if (!target) return;
    // Three gems or two other things make one of the next row, so 4 gems cost 12. The product is
    // taken in 64 bits so that a large amount can't wrap to a small price.
    const uint64_t cost = uint64_t(amount) * (target->isGem() ? GemsPerGem : 2);
    if (QueryItemAmount(idDataOrAll) < cost) return;
    AddItem(idDataOrAll, -Limit(cost), 0, false);
    AddComposed(target->id, Limit(amount));
}

void ItemPackage::ComposeGems() {  // what is left and made is composed again, so that a stack ends as its digits to the base 3
    for (size_t i = 0; i < _listItem.size();) {
        const uint id = _listItem[i]->GetDataID();
        int count = _listItem[i]->GetOverlayNum();
        // Finds how many higher rows follow, up to eight, and what one of the highest costs: three
        // rows above make 27.
        int steps = 0, cost = 1;
        if (IsGem(*_listItem[i]) && count >= GemsPerGem)
            for (; steps < 8 && RowOf(id + steps + 1); ++steps) cost *= GemsPerGem;
        if (!steps) {
            ++i;
            continue;
        }
        TakeOut(i);
        std::vector<uint> made;
        // Makes at most one gem per level, from the highest down; later rounds do the rest. 20
        // gems first become 8, one of the next level and one of the second. Further rounds bring
        // that to 2, 0 and 2, as 2 + 2 * 9 = 20.
        for (; steps; --steps, cost /= GemsPerGem) {
            if (count < cost) continue;
            count -= cost;
            made.push_back(id + steps);
        }
        // The rest goes back first and then the made ones, highest first; this order decides which
        // of them gets which number.
        AddComposed(id, count);
        for (const uint one : made) AddComposed(one, 1);
        // New gems may land in front of or fill up an earlier entry, so the search starts over. It
        // ends because each round leaves fewer gems than before.
        i = 0;
    }
}

void ItemPackage::ComposeAdvanced() {
    for (size_t i = 0; i < _listItem.size();) {
        const Shared<Item> item = _listItem[i];
        const auto fits = [&](auto& other) { return other->GetDataID() == item->GetDataID(); };
        const uint idNext = item->GetDataID() + 1;
        if (!item->GetItemData() || !item->GetItemData()->isAdvancedEquipment() || std::ranges::count_if(_listItem, fits) < 2) {
            ++i;
            continue;
        }
        if (!RowOf(idNext)) return;  // a pair of the last grade ends it
        TakeOut(i);
        // The partner is the last one like it. At least two were counted, so one is still there
        // after the first TakeOut; base() lies one behind the entry found, hence the 1 taken off.
        TakeOut(size_t(std::find_if(_listItem.rbegin(), _listItem.rend(), fits).base() - _listItem.begin() - 1));
        AddComposed(idNext, 1);
        i = 0;
    }
}

// A given number is taken out whatever its quality or level. Otherwise the pieces whose quality is
// set in the mask go, except those that would improve what is worn. The walk from the end keeps
// the remaining indexes right, so the numbers come back in reverse order of the list.
List<uint> ItemPackage::EquipDecompose(uint idItem, uint uQualityMask) {
    List<uint> taken;
    if (idItem) {
        if (const int at = IndexOf(idItem); at >= 0) taken.push_back(TakeOut(at)->GetID());
        return taken;
    }
    const uint level = _owner ? _owner->GetLevel() : 0;
    for (size_t i = _listItem.size(); i-- > 0;) {
        const Shared<Item> item = _listItem[i];
        const auto row = item->GetItemData();
        const uint quality = item->GetItemQualityLev();
        if (!row || row->isAdvancedEquipment() || !IsSet(uQualityMask, quality)) continue;
        // Good ones wait until he may wear them.
        if (BetterThanEquip(item) || (level < row->uLimitPlayerLevel && quality > eIQBlue)) continue;
        taken.push_back(TakeOut(i)->GetID());
    }
    return taken;
}

// Comparing

uint ItemPackage::BetterThanEquip(const Shared<Item>& item) const {
    const auto row = item ? item->GetItemData() : nullptr;
    if (!row || !_owner || row->isAdvancedEquipment() || _owner->GetLevel() < row->uLimitPlayerLevel) return 0;
    const Shared<Item> worn = GetEquipItem(Limit(row->uMetType), row->uSubType);
    // In an empty place the piece counts with its own fight value alone.
    if (!worn) return CalculateFightValue(item->GetItemAttr());
    // Works on a copy of the owner's attributes, so trying a piece on changes nothing for him.
    RoleAttr attr = _owner->GetAttr();
    const uint before = CalculateFightValue(attr);
    attr.UnEquip(worn->GetItemAttr());
    attr.Equip(item->GetItemAttr());
    const uint after = CalculateFightValue(attr);
    // A loss counts as 0 and doesn't wrap: 1,000 before and 900 after give 0.
    return after - std::min(after, before);
}

Shared<Item> ItemPackage::GetBestEquipment(int met, uint type) const {
    if (!Has(_arrPieces, met) || !Has(_arrPieces[0], type)) return nullptr;
    Shared<Item> best;
    uint most = 0;
    for (const auto& item : _arrPieces[met][type]) {
        const uint gain = BetterThanEquip(item);
        // Only a larger gain replaces the best, so of equal pieces the first in the list stays,
        // and if none adds anything the answer is null.
        if (gain > most) best = item, most = gain;
    }
    return best;
}

Shared<Item> ItemPackage::GetBetterEquipment(int met, uint type) const {
    if (!Has(_arrPieces, met) || !Has(_arrPieces[0], type)) return nullptr;
    const Pieces& pieces = _arrPieces[met][type];
    // Stops at the first gain, which spares comparing the rest when it is enough to know that
    // there is one.
    const auto found = std::ranges::find_if(pieces, [&](auto& item) { return BetterThanEquip(item) > 0; });
    return found == pieces.end() ? nullptr : *found;
}

}
