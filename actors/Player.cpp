#include "Player.h"
#include "data/MissionData.h"
#include "net/Enumerations.h"
#include "net/Network.h"

namespace game {

Player::Player() { _roleType = RT_PLAYER; }
Player::~Player() = default;

bool Player::Create(Shared<_stRoleInfo> info) {
    _info = std::move(info);
    _equipBackpack = _itemBackpack = ItemPackage(this);
    _equipBackpack.UnpackEquipment(*_info);
    if (const auto account = GetPlayerData()) _itemBackpack.UnpackItems(*account);
    return true;
}

void Player::OnItemExpired(uint type, uint idItem) { Network::Instance()->Request_Action(actionItemExpireNow, type, idItem); }

void Player::EquipDecompose(uint idItem, uint uQualityMask) {
    const List<uint> taken = _equipBackpack.EquipDecompose(idItem, uQualityMask);
    if (taken.empty()) return Log::Info("Decompose nothing!");
    Network::Instance()->Request_Action(actionEquipDecomposeV2, std::vector<uint>(taken.begin(), taken.end()));
}

void Player::OnRedEquipmentChange(uint uTotalStep) {
    uint& most = GetPlayerData()->arrAchievementData[eATRedEquipmentTotalStep];
    most = std::max(most, uTotalStep);
}

}
