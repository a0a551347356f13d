#pragma once
// An entry of a backpack, or a thing that a window shows: its record, its row and the attributes it gives.
#include "data/ItemData.h"
#include "data/RoleAttr.h"
#include "net/ItemRecords.h"

namespace game {

struct DropTable;

enum eItemQuality : uint { eIQWhite, eIQGreen, eIQBlue, eIQPurple, eIQOrange, eIQRed, eIQTop };

class Item {
public:
    template <class... From> static Shared<Item> New(const From&... from) {  // Item::New(idData) to show one
        const auto item = std::make_shared<Item>();
        item->Create(from...);
        return item;
    }
    // These answer whether there is a row for it.
    bool Create(Shared<_stEquipItem> info);  // holds the record itself, not a copy
    bool Create(const _stItem& info);
    bool Create(uint idData, uint uExpireTime = 0);
    void Clear();
    Shared<Item> Clone() const;  // without its number
    void Upgrade(uint idTarget);
    void ReCalaculateAttr();

    uint GetID() const { return _info->idItem; }
    uint GetDataID() const { return _info->idData; }
    Row<const ItemData> GetItemData() const { return _itemData; }
    Shared<_stEquipItem> GetInfo() const { return _info; }
    const RoleAttr& GetItemAttr() const { return _itemAttr; }
    uint GetSellMoney() const { return _itemData ? _itemData->uSellMoney : 0; }
    uint GetExpireLeaveSecond(uint uCurrentTime) const;
    int GetOverlayNum() const;  // pieces in the stack
    void SetOverlayNum(int cnt, Row<const DropTable> dt = {});  // coins of some drop tables count minutes of income
    bool IsSame(const Item& other) const;
    bool CanUse(uint uLevel) const { return _itemData && uLevel >= _itemData->uLimitPlayerLevel; }

    bool HasBetterGemForEmbed(uint indexSlot) const;  // the hero has a gem for this place of his gear, or a better one

    uint GetItemQualityLev() const;
    static Color GetItemQualityLevColor(uint lev);
    static std::string GetItemQualityTxt(uint lev);
    static std::string GetItemQualityTxtFill(uint lev, const std::string& name);

    bool IsRequestDelete() const { return _bRequestDelete; }
    void SetRequestDelete() { _bRequestDelete = true; }
    bool _bNewGet = false;  // arrived while playing, not looked at yet

private:
    void Initialize();
    Shared<_stEquipItem> _info;
    Row<const ItemData> _itemData;
    RoleAttr _itemAttr;
    bool _bRequestDelete = false;  // it has expired, and the server was told
};

}
