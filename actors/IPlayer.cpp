#include "IPlayer.h"

namespace game {

IPlayer::IPlayer() { _roleType = RT_PLAYER; }
IPlayer::~IPlayer() = default;

bool IPlayer::Create(Shared<_stRoleInfo> info) {
    _info = std::move(info);
    GetEquipBackpack().UnpackEquipment(*_info);
    return true;
}

}
