#pragma once
// Trials, level after level, and the towers of mount, wings and weapon.
#include "actors/Challenges.h"
#include "data/AdvancedConfig.h"
#include "ui/framework/uiPage.h"

namespace game {

class guiTrial : public uiPagesWnd {
public:
    static constexpr uint RedTower = 100;  // the red point of a tower: 100, 101, 102
    guiTrial() { _eBack = eDlgDungeon; }
    void Show() override;
    bool IsRedPointLogic(uint index) override;
};

}
