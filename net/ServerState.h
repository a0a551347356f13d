#pragma once
// The client's copy of the server's state. Each area of it is a single object in a file of its own, made when it is first asked for.
#include "app/SceneSingleton.h"

namespace game {

class ServerState {
public:
    ServerState(const ServerState&) = delete;
    static void ForgetAll() {  // another login follows
        for (ServerState* area = s_first; area; area = area->_next) area->Forget();
    }
    static void EndAll() {  // another player comes
        for (ServerState *area = s_first, *next; area; area = next) next = area->_next, area->End();
    }

protected:
    ServerState() : _next(std::exchange(s_first, this)) {}
    virtual ~ServerState() {
        ServerState** place = &s_first;
        while (*place != this) place = &(*place)->_next;
        *place = _next;
    }
    virtual void Forget() = 0;  // what the next login sends again
    virtual void End() = 0;

private:
    static inline ServerState* s_first = nullptr;
    ServerState* _next;
};

template <class T> class Area : public Singleton<T>, public ServerState {
    void End() override { Singleton<T>::ReleaseInstance(); }
};

}
