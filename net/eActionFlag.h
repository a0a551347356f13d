#pragma once
// What an action or a world action is about; a request and its answer carry the same code. Its numbers are the wire's, each
// feature has its own in net/actions/.
#include <cstdint>
#include <initializer_list>

namespace game {

enum eActionFlag : uint16_t { actionCommonMax = 512 };

// Whose answers carry things and the new totals of all currencies. What else may lie behind an answer's words stands in Messages.cpp.
struct Rewards {
    Rewards(std::initializer_list<eActionFlag> actions);
};

}
