#pragma once
// The commands of the game link; their values are the wire's. What the actions among them are about: eActionFlag.h.
#include <cstdint>

namespace game {

enum eProtocalCommand : uint16_t {
    MSGSCK_CLIENT_CONNECT_SUCCESS = 1,  // 1 to 4 are events of the link itself
    MSGSCK_CLIENT_CONNECT_FAILED,
    MSGSCK_CLIENT_CONNECT_OUTTIME,
    MSGSCK_CLIENT_CONNECT_RECONNECTCALL,
    MSGSCK_CONNECT_RESPONSE = 50,

    MSG_NORMAL = 1000,
    MSG_CONNECT,
    MSG_ROLELIST,
    MSG_ROLE,
    MSG_RANK,
    MSG_FRIENDLIST,
    MSG_WACTION,
    MSG_WTALK,
    MSG_MAIL,

    MSG_WORLD_LINE = 1100,
    MSG_FEEL,
    MSG_ACTION,
    MSG_PLAYER,
    MSG_TALK,
    MSG_ROUND,
};

enum eRoleAction : uint32_t { eNewRole, eSelectRole, eDelRole };

}
