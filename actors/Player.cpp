#include "Player.h"
#include "data/MissionData.h"
#include "net/Enumerations.h"
#include "net/Network.h"

namespace game {

static constexpr uint ItemPackageSize = 600;

Player::Player() { _roleType = RT_PLAYER; }
Player::~Player() = default;

bool Player::Create(Shared<_stRoleInfo> info) {
    _info = std::move(info);
    _equipBackpack = ItemPackage(this);
    _itemBackpack = ItemPackage(this);
    _itemBackpack.SetOpenSize(ItemPackageSize);

    const auto wear = [](const Shared<_stEquipItem>& record) { return record && record->idData ? Item::New(record) : nullptr; };
    for (uint met = 0; met < _info->arrEquip.size(); ++met)
        for (uint type = 0; type < _info->arrEquip[met].size(); ++type) _equipBackpack.SetEquipItem(int(met), type, wear(_info->arrEquip[met][type]));
    for (uint kind = 0; kind < _info->arrAdvanced.size(); ++kind)
        if (const auto& line = _info->arrAdvanced[kind])
            for (uint i = 0; i < line->arrEquip.size(); ++i) _equipBackpack.SetAdvancedEquipItem(int(kind), i, wear(line->arrEquip[i]));

    if (const auto account = GetPlayerData()) {
        _equipBackpack.SetOpenSize(account->usEquipPkgExtendSize);
        for (const auto& record : account->vecEquipBackpackItem) _equipBackpack.UnpackAdd(Item::New(record));
        for (const auto& record : account->vecBackpackItem) _itemBackpack.UnpackAdd(Item::New(*record));
    }
    return true;
}

void Player::OnItemExpired(uint type, uint idItem) { Network::Instance()->Request_Action(actionItemExpireNow, type, idItem); }

void Player::OnRedEquipmentChange(uint uTotalStep) {
    uint& most = GetPlayerData()->arrAchievementData[eATRedEquipmentTotalStep];
    most = std::max(most, uTotalStep);
}

}
