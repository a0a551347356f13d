// What the player has just received.
#include "looks.h"

namespace game {

TEST_F(Looks, Received) {
    for (const uint id : {21201u, 1201u, 20098u, 21101u}) {
        const auto record = GameKernel::Instance().listWon.emplace_back(std::make_shared<_stEquipItem>());
        record->idData = id, record->arrRandomAttr[0] = 12;
    }
    guiManager::Open(eDlgCommonShow, eResultWon, 274);
    Engine::Step(.3f);
    Draw("received", 10);
    guiManager::HideWnd(eDlgCommonShow);
}

}
