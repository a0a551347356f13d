#pragma once
// The player's hero on the road, for windows that show or move him. What he has and may is asked of his account: Managers.h.
#include "actors/Player.h"

namespace game {

inline Ref<Player> Hero() { return Player::Self(); }  // none before he has entered

}
