// What is told to everybody on the server.
#include "server/World.h"
#include "net/Enumerations.h"
#include "net/actions/Social.h"

namespace game {

// Builds the messages that go to many players at once, and the short card of a player that goes
// with them. The card is a new object filled from the role at that moment, so later changes of the
// role don't reach it.
Shared<_stRankPlayerBase> CardOf(const _stRoleInfo& role, uint uKeyValue) {
    const auto card = std::make_shared<_stRankPlayerBase>();
    card->idRole = role.idRole;
    card->szName = role.szName;
    card->ucFace = role.ucFace;
    card->ucVipLevel = role.ucVipLevel;
    card->uLevel = role.uLevel;
    card->uPower = role.uPower;
    card->uKeyValue = uKeyValue;
    return card;
}

// Sessions that have no role yet are passed over.
void TellAll(PracticeServer& server, const MSG_INFO_WACTION& message) {
    for (Session* session : server.Sessions())
        if (session->role) session->Send(MSG_WACTION, message);
}

// The action of the news travels as data within actionTVBC, with its value behind it.
void TellNews(Session& session, uint action, uint value) {
    MSG_INFO_WACTION message = ActionHeader{actionTVBC, session.Player().idRole, 0, action, value};
    message.stRoleCommon = CardOf(session.Player());
    TellAll(session.server, message);
}

}
