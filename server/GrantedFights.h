#pragma once
// What a hero can win elsewhere than on the road. Each fight is won once, whatever comes before he tells how it ended: a lost link, a
// stopped server, midnight.
#include "net/Messages.h"

namespace game {

class Session;

class GrantedFights {
public:
    // Some cost a ticket, and are granted one at a time. Who loses his link in the middle gets the ticket back at his next login;
    // if he tells the end of a duel then, he pays again. Bosses have gone on without him.
    void Grant(const ActionHeader& fight) { _last = fight, _isTicketBack = false; }
    ActionHeader Take(Session& session, uint action);  // when he tells its end; else there was none, or it was told already
    bool IsFighting() const { return _last.usAction && !_isTicketBack; }
    const ActionHeader& GetLast() const { return _last; }  // if he has told its end: nothing
    void OnOpponentGone(uint id, uint idNext);             // who takes his place in the arena

    // Others are free: his account says which one is next. Midnight begins them anew, and keeps what he was fighting for: he may
    // tell of it until he wins the same one again.
    bool TakeFree(bool isOfToday, uint action, uint uData1, uint uData2 = 0);

    void OnLogin(_stPlayerData& player);      // before a new day fills his tickets up
    void OnMidnight(const Session& session);  // or at his first login after it

    void Write(ByteStreamBuff& stream) const;
    void Read(ByteStreamBuff& stream) { _last = {uint16_t(stream.Read_uInt()), stream.Read_uInt(), stream.Read_uInt()}; }

private:
    ActionHeader _last;
    bool _isTicketBack = false;
    std::vector<ActionHeader> _ofYesterday;
};

}
