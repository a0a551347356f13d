#pragma once
// What a store sells for real money is given away here.
#include "PracticeServer.h"
#include "web/PracticeWeb.h"

namespace game {

void ServeStore(PracticeWeb& web, PracticeServer& server);

}
