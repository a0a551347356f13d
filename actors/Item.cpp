#include "Item.h"
#include "Player.h"

namespace game {

bool Item::Create(Shared<_stEquipItem> info) {
    _info = info;
    Initialize();
    return bool(_itemData);
}
bool Item::Create(const _stItem&) { return false; }
bool Item::Create(uint idData, uint uExpireTime) {
    const auto info = std::make_shared<_stEquipItem>();
    info->idData = idData;
    info->uExpireTime = uExpireTime;
    return Create(info);
}
void Item::Clear() {}
Shared<Item> Item::Clone() const { return {}; }
void Item::Upgrade(uint) {}
void Item::ReCalaculateAttr() {}
uint Item::GetExpireLeaveSecond(uint) const { return UINT32_MAX; }
int Item::GetOverlayNum() const { return 1; }
void Item::SetOverlayNum(int, Row<const DropTable>) {}
bool Item::IsSame(const Item&) const { return false; }
bool Item::CanUse(Ref<Player>) const { return false; }
bool Item::HasBetterGemForEmbed(uint) const { return false; }
uint Item::GetItemQualityLev() const { return 0; }
Color Item::GetItemQualityLevColor(uint) { return White; }
std::string Item::GetItemQualityTxt(uint) { return {}; }
std::string Item::GetItemQualityTxtFill(uint, const std::string& name) { return name; }
void Item::Initialize() {}

}
