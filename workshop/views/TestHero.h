#pragma once
#include "net/RoleRecords.h"

namespace game {

Shared<_stPlayerData> TestHero();  // the record of a knight who has nothing

}
