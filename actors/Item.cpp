/*
 * Joins a record to its table row and sums up the attributes that both give. The other Create
 * methods build a record and end in the one that takes a shared record, which finds the row and
 * calls Initialize. The first random attribute has two meanings: for equipment it is an attribute
 * id, for other things the number of pieces, so isEquipment has to be asked before it is read.
 */
#include "Item.h"
#include "Player.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/MapLevelData.h"

namespace game {

static constexpr uint CoinItem = 2;

// Making

bool Item::Create(Shared<_stEquipItem> info) {
    // The record was passed by value, so it outlives this call even if it is the one this item
    // held.
    Clear();
    _info = std::move(info);
    _itemData = Tables().GetItemData(_info->idData);
    Initialize();
    return bool(_itemData);
}

bool Item::Create(const _stItem& info) {
    const auto record = std::make_shared<_stEquipItem>();
    static_cast<_stItemBase&>(*record) = info;
    record->arrRandomAttr[0] = info.usOverlay;
    return Create(record);
}

bool Item::Create(uint idData, uint uExpireTime) {
    const auto record = std::make_shared<_stEquipItem>();
    record->idData = idData;
    record->uExpireTime = uExpireTime;
    return Create(record);
}

void Item::Clear() { *this = {}; }

// The copy has its own record, so changes to it don't reach the original. With number 0, normal
// equipment gets the quality of a piece that is only shown.
Shared<Item> Item::Clone() const {
    const auto record = std::make_shared<_stEquipItem>(*_info);
    record->idItem = 0;
    return New(record);
}

// This adds to what _itemAttr already holds, so it has to be empty before; otherwise the
// attributes would count twice.
void Item::Initialize() {
    if (!_itemData) return;
    const auto& tables = Tables();
    _itemAttr.Equip(tables.GetAttrData(_itemData->idAttr));
    if (!_itemData->isEquipment()) return;
    for (const uint id : _info->arrRandomAttr)
        if (id >= 2) _itemAttr.Equip(tables.GetAttrData(id));
}

void Item::ReCalaculateAttr() {
    _itemAttr.Clear();
    Initialize();
}

// Writes into the shared record, so whoever else holds it sees the new row too. The random
// attributes stay. If the target has no row, the item ends up without attributes.
void Item::Upgrade(uint idTarget) {
    _info->idData = idTarget;
    _itemData = Tables().GetItemData(idTarget);
    ReCalaculateAttr();
}

// What it is

bool Item::IsSame(const Item& other) const {
    // The item's own number is left out. For a stack the number of pieces has to match too, as it
    // sits among the random attributes.
    return other._itemData && _info->idData == other._info->idData && _info->uExpireTime == other._info->uExpireTime &&
           _info->arrRandomAttr == other._info->arrRandomAttr;
}

uint Item::GetExpireLeaveSecond(uint uCurrentTime) const {
    if (!_itemData || !_itemData->uExpireSecond) return UINT32_MAX;
    // Subtracting the smaller time keeps the result from wrapping below 0: expiry 100 at time 130
    // gives 0, which ItemPackage::CheckExpire reads as expired.
    return _info->uExpireTime - std::min(_info->uExpireTime, uCurrentTime);
}

int Item::GetOverlayNum() const {
    if (!_itemData) return 0;
    return _itemData->isEquipment() ? 1 : Limit(_info->GetOverlayNum());
}

void Item::SetOverlayNum(int cnt, Row<const DropTable> dt) {
    // For such coins cnt is minutes: 30 at 200 coins a minute become 6,000. Without a hero the old
    // count stays, and without a row for his stage it becomes 0.
    if (dt && dt->uTimeCoinFlag && _info->idData == CoinItem) {
        const Ref<Player> hero = Player::Self();
        if (!hero) return;
        const auto level = Tables().GetMapLevelData(hero->GetPlayerData()->uMapLevel);
        cnt = Limit(int64_t(cnt) * (level ? level->uCoinPerMin : 0));
    }
    _info->arrRandomAttr[0] = Limit<uint>(cnt);
}

bool Item::HasBetterGemForEmbed(uint indexSlot) const {
    const Ref<Player> hero = Player::Self();
    if (!hero || !_itemData || !_itemData->isEquipment() || _itemData->isAdvancedEquipment()) return false;
    const auto& gems = hero->GetPlayerData()->arrEquipGem[_itemData->uSubType];
    if (!Has(gems, indexSlot)) return false;
    const ItemPackage& bag = hero->GetBackpack();
    // In a filled place only the same colour is compared: a higher level in the bag, or enough
    // gems to compose the next one.
    if (gems[indexSlot]) {
        const auto set = Tables().GetItemData(gems[indexSlot]);
        const auto best = set ? Tables().GetItemData(bag.QueryBestGemItem(set->GetGemColor())) : nullptr;
        return set && ((best && best->GetGemLev() > set->GetGemLev()) || bag.IsGemComposeUpgrade(set->id));
    }
    // An empty place looks for a colour that this piece of gear doesn't have yet.
    const auto isSet = [&](uint color) {
        return std::ranges::any_of(gems, [&](uint id) {
            const auto gem = Tables().GetItemData(id);
            return gem && gem->GetGemColor() == color;
        });
    };
    for (uint i = 0; i < bag.GetItemAmount(); ++i)
        if (const auto row = bag.GetItemByIdx(i)->GetItemData(); row && row->isGem() && !isSet(row->GetGemColor())) return true;
    return false;
}

// Its quality

uint Item::GetItemQualityLev() const {
    if (!_itemData) return 0;
    if (!_itemData->isEquipment() || _itemData->uMetType != eMETNormal || _itemData->isAdvancedEquipment())
        return _itemData->uNoEquipQualityLev;
    if (!_info->idItem) return _itemData->uRandomAttrMaxCnt;  // only shown: the best it can be
    // Every id but 0 counts here, while Initialize applies only those from 2 on: ids 7 and 1 make
    // quality 2 but give one attribute.
    return uint(std::ranges::count_if(_info->arrRandomAttr, [](uint id) { return id != 0; }));
}

// The index is the quality level, in the order of eItemQuality. A level beyond the last row is
// shown white and without a tag.
static const struct {
    Color color;
    const char *tag, *name;
} s_qualities[] = {
    {White, "#FFFFFFFF", "普通"},
    {Color::Bytes(77, 186, 85), "#4DBA37FF", "罕见"},
    {Color::Bytes(0, 112, 192), "#0070C0FF", "稀有"},
    {Color::Bytes(162, 115, 211), "#A273D3FF", "史诗"},
    {Color::Bytes(229, 110, 10), "#E56E1DFF", "传说"},
    {Color::Bytes(200, 0, 0), "#C80000FF", "不朽"},
    {Color::Bytes(255, 247, 0), "#FFF700FF", "顶破天"},
};

Color Item::GetItemQualityLevColor(uint lev) { return Has(s_qualities, lev) ? s_qualities[lev].color : White; }
std::string Item::GetItemQualityTxt(uint lev) {
    if (!Has(s_qualities, lev)) return Tables().GetGameTextByORG("无");
    return GetItemQualityTxtFill(lev, " " + Tables().GetGameTextByORG(s_qualities[lev].name) + " ");
}
std::string Item::GetItemQualityTxtFill(uint lev, const std::string& name) {
    return Has(s_qualities, lev) ? "<color=" + std::string(s_qualities[lev].tag) + ">" + name + "</color>" : name;
}

}
