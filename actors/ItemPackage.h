#pragma once
// A backpack: loose entries and what is worn. It does the same sums as the server, which uses this class too.
#include "BagOwner.h"
#include "Item.h"

namespace game {

struct _stPlayerData;
struct _stRoleInfo;

class ItemPackage {
public:
    explicit ItemPackage(Row<BagOwner> owner = {}) : _owner(owner) {}  // which outlives it

    void SetOpenSize(uint size) { _sizeOpen = size; }
    uint GetItemAmount() const { return uint(_listItem.size()); }
    uint GetEmptySlotAmount() const { return _sizeOpen - std::min(_sizeOpen, GetItemAmount()); }
    Shared<Item> GetItemByIdx(uint idx) const { return Has(_listItem, idx) ? _listItem[idx] : nullptr; }

    // Worn: the normal and the red set by eItemEquipType, and the gear of mount, wing and weapon
    Shared<Item> GetEquipItem(int met, uint type) const;
    void SetEquipItem(int met, uint type, Shared<Item> item);
    Shared<Item> GetAdvancedEquipment(int type, uint index) const;
    void SetAdvancedEquipItem(int type, uint index, Shared<Item> item);
    void EquipmentMount(int met, uint typeSlot, uint idItem);
    void CheckRedEquipment() const;  // tells the owner how far the red set has come
    void AdvancedEquipMount(int type, uint idItem);
    void AdvancedEquipUnMount(int type, uint idItem);

    Shared<Item> GetItem(uint idItem) const;  // worn ones too
    Shared<Item> GetItemByDataID(uint idData) const;
    uint QueryItemAmount(uint idData) const;  // pieces of a row
    bool IsGemCanCompose() const;
    uint QueryBestGemItem(uint uGemSubType) const;  // by colour; 0: none
    // The next level can be made of what is here: two more like it, or of the level below three for each that lacks.
    bool IsGemComposeUpgrade(uint idGem) const;
    void PayGemUpgrade(uint idGem);  // with these

    // The two bags of a record, in its order
    void UnpackEquipment(const _stRoleInfo& role);  // what is worn; of an account the loose pieces too
    void UnpackItems(const _stPlayerData& account);

    void AddItem(Shared<Item> item);    // behind all of its row
    // Below 0: takes away; what has no room is lost.
    void AddItem(uint idData, int nAmount, uint uExpireTime, bool bAutoSpawnItemID, uint idItem = 0) {
        AddItem(idData, nAmount, uExpireTime, bAutoSpawnItemID, idItem, true);
    }
    void DeleteItem(uint idItem);
    void CheckExpire(uint type, uint uCurrentTime);
    void OnItemCompose(uint idDataOrAll, uint amount, uint idLastSpawn);
    List<uint> EquipDecompose(uint idItem, uint uQualityMask);  // the numbers of what it took out; idItem 0: by quality

    // How much fight value a piece would add
    uint BetterThanEquip(const Shared<Item>& item) const;
    Shared<Item> GetBestEquipment(int met, uint type) const;
    Shared<Item> GetBetterEquipment(int met, uint type) const;  // the first that adds any

    static constexpr uint ComposeAllGems = 4294967293, ComposeAllAdvanced = 4294967294;

private:
    using Pieces = std::vector<Shared<Item>>;
    static constexpr int GemsPerGem = 3, GemLevels = 18;
    static constexpr uint64_t GemsBeside = 2;
    static constexpr uint ItemPlaces = 600;

    Pieces* PiecesLike(const Item& item);  // none: it can't be worn
    void AddItem(uint idData, int nAmount, uint uExpireTime, bool bAutoSpawnItemID, uint idItem, bool bNeedsRoom);
    // It takes the place of what it was made of.
    void AddComposed(uint idData, int nAmount) { AddItem(idData, nAmount, 0, true, 0, false); }
    int IndexOf(uint idItem) const;        // below 0: not among the loose ones
    void Insert(size_t at, Shared<Item> item);
    Shared<Item> TakeOut(size_t at);
    void Remove(uint idData, int64_t amount, bool isStack);
    void PutOn(Shared<Item>& place, Shared<Item> item);  // what was there becomes loose
    void ComposeGems();
    void ComposeAdvanced();

    Fixed<Fixed<Shared<Item>, 6>, 2> _arrEquipment;
    Fixed<Fixed<Shared<Item>, 4>, 3> _arrAdvancedEquip;
    std::vector<Shared<Item>> _listItem;
    std::array<std::array<Pieces, 6>, 2> _arrPieces;  // the loose ones that can be worn, by set and type, in the order of the list
    uint _sizeOpen = 0;
    Row<BagOwner> _owner;
    uint _idServerLastSpawnItem = 0;
};

}
