#include "TestHero.h"

namespace game {

Shared<_stPlayerData> TestHero() {
    const auto data = std::make_shared<_stPlayerData>();
    data->MakeRecords();
    data->idRole = 10001;  // or he would be a made-up opponent, who has what his record says
    data->ucProfession = 1;
    data->szName = "Ada";
    data->uLevel = 60;
    data->uMapLevel = 1;
    return data;
}

}
