#pragma once
// What all players of the server share.
#include "net/SocialRecords.h"

namespace game {

struct WorldState {
    Fixed<Records<_stBlog>, 6> winners;  // of the best prizes, by eRouletteType; the last one is the newest
};

}
