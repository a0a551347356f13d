// Lines of chat, to everybody on the server or to one.
#include "server/PracticeServer.h"

namespace game {

static void OnTalk(Session& session, std::string_view payload) {
    MSG_INFO_TALK request;
    request.ReadRequest(payload);
    if (!session.role || request.ucChannel >= eCCMAX || request.ucChannel == eCCSystem) return;
    _stTalkInfo& line = *request.listTalkInfo[0];
    if (line.szContext.empty()) return;
    const bool isGuild = request.ucChannel == eCCGuild || request.ucChannel == eCCGuildBBS;
    if (isGuild && !session.Player().idGuild) return session.SendTip("你还没有加入公会", "You belong to no guild yet");
    line.idTalker = session.Player().idRole;  // whatever the client says
    line.szTalker = session.Player().szName;
    request.uData1 = 1;
    for (Session* other : session.server.Sessions()) {
        if (!other->role || other->idServer != session.idServer) continue;
        if (isGuild && other->Player().idGuild != session.Player().idGuild) continue;
        if (request.ucChannel == eCCPrivate && other != &session && other->Player().idRole != line.idTarget) continue;
        other->Send(MSG_TALK, request);
    }
}

static const Feature chat{{.messages = {{MSG_WTALK, OnTalk}}}};

}
