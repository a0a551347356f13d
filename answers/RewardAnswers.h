#pragma once
// What all rewards show: what came in jumps up over the screen, then lies in a list that can be looked at.
#include <cstdint>

namespace game {

struct MSG_INFO_ACTION;
struct _stEquipItem;

struct Standing {
    uint32_t uRank = 0, uBestRank = 0;  // in the arena
    uint32_t uLevel = 0;
    uint32_t uUntoldExp = 0;  // of those who had fallen since the server was told
};
Standing GetStandingBefore();                // the answer that is being shown

void TellItem(const _stEquipItem& record, float delay);  // jumps up: its picture, name and count
bool ApplyAnswer(MSG_INFO_ACTION& message);  // to the hero's account; tells what it has brought. False: no rule of it is known

}
