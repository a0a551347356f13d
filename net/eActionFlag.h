#pragma once
// What an action or a world action is about; a request and its answer carry the same code. Its numbers are the wire's, each
// feature has its own in net/actions/.
#include <cstdint>

namespace game {

enum eActionFlag : uint16_t { actionCommonMax = 512 };

}
