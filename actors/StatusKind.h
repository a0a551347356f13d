#pragma once
// What each kind of status does to its carrier by itself. Rules that only look for a kind ask RoleStatus for it.
#include "data/StatusData.h"

namespace game {

class Status;

struct StatusKind {
    using Effect = void (*)(Status&);
    Effect onCreate = nullptr, onTick = nullptr, onEnd = nullptr;
    static const StatusKind& Of(const StatusData& data);
};

}
