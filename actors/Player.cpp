#include "Player.h"

namespace game {

Player::Player() { _roleType = RT_PLAYER; }
Player::~Player() = default;

bool Player::Create(Shared<_stRoleInfo> info) {
    _info = info;
    return true;
}

}
