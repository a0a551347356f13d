// What the world tells everybody who enters.
#include "server/PracticeServer.h"

namespace game {

static void OnFieldBosses(Session& session, const MSG_INFO_WACTION&) {
    MSG_INFO_WACTION message;
    message.usAction = actionWCMoorBossInfo;
    message.listData = Records<_stMoorBoss>();
    session.Send(MSG_WACTION, message);
}

static const Feature world{{.worldActions = {{actionWCMoorBossInfo, OnFieldBosses}}}};

}
