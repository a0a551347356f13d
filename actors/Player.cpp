#include "Player.h"
#include "net/GameKernel.h"
#include "net/Network.h"

namespace game {

Player::~Player() = default;

bool Player::Create(Shared<_stRoleInfo> info) {
    _info = info;
    Open(std::dynamic_pointer_cast<_stPlayerData>(info));
    return true;
}

void Player::Request(uint action, uint uData1, uint uData2, uint uData3, uint idRole) {
    Network::Instance()->Request_Action(action, uData1, uData2, uData3, idRole);
}

void Player::OnLevelDue() { GameKernel::Instance().FinishCurrentRoundForLevelUp(); }

void Player::OnItemExpired(uint type, uint idItem) { Request(actionItemExpireNow, type, idItem, 0, 0); }

void Player::EquipDecompose(uint idItem, uint uQualityMask) {
    const List<uint> taken = _equipBackpack.EquipDecompose(idItem, uQualityMask);
    if (taken.empty()) return Log::Info("Decompose nothing!");
    Network::Instance()->Request_Action(actionEquipDecomposeV2, std::vector<uint>(taken.begin(), taken.end()));
}

}
