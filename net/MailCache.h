#pragma once
// The player's mail, newest first. Most titles and texts are made here from the kind of the mail.
#include "Messages.h"
#include "ServerState.h"
#include "app/Event.h"

namespace game {

class MailCache : public Area<MailCache> {
public:
    void OnMsgCallback_Mail(const MSG_INFO_MAIL& message);
    void AddMail(Shared<_stMailInfo> mail);
    Shared<_stMailInfo> GetMail(uint idMail) const;
    uint GetMailAmount() const { return uint(_listMail.size()); }
    Shared<_stMailInfo> GetMailByIdx(uint idx) const;
    void DeleteMail(uint idMail);  // here and on the server

    static inline Event<uint> onMail;  // an eMailAction: a list, new mail or the text of one

private:
    void Forget() override { _listMail.clear(); }
    Records<_stMailInfo> _listMail;
};

}
