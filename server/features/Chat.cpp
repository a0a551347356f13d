// Lines of chat: to everybody on the server, to a guild, to one player, or to all who speak the same language.
#include "net/Enumerations.h"
#include "net/actions/Social.h"
#include "server/PracticeServer.h"

namespace game {

static void OnTalk(Session& session, std::string_view payload) {
    MSG_INFO_TALK request;
    request.ReadRequest(payload);
    if (!session.role || request.ucChannel >= eCCMAX || request.ucChannel == eCCSystem) return;
    _stTalkInfo& line = *request.listTalkInfo[0];
    constexpr double pause = 2;  // his window waits 3 seconds; the way may take one of them
    if (line.szContext.empty() || Clock::RealTime() - session.talkedAt < pause) return;
    session.talkedAt = Clock::RealTime();
    const bool isGuild = request.ucChannel == eCCGuild || request.ucChannel == eCCGuildBBS;
    if (isGuild && !session.Player().idGuild) return session.SendTip("你还没有加入公会");
    line.idTalker = session.Player().idRole;  // whatever the client says
    line.szTalker = session.Player().szName;
    request.uData1 = 1;
    const auto isMeant = [&](const Session& other) {
        if (isGuild) return other.Player().idGuild == session.Player().idGuild;
        if (request.ucChannel != eCCPrivate || &other == &session) return true;
        return line.idTarget ? other.Player().idRole == line.idTarget : other.language == session.language;
    };
    const bool isForAllServers = request.ucChannel == eCCWorldGobal || line.idTarget;
    for (Session* other : session.server.Sessions()) {
        const bool isNear = isForAllServers || other->idServer == session.idServer;
        if (other->role && isNear && isMeant(*other)) other->Send(MSG_TALK, request);
    }
}

static const Feature chat{{.messages = {{MSG_WTALK, OnTalk}}}};

}
