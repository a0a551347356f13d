#pragma once
// Joins the threads of the link to the main thread: frames and link events wait here until the next fixed step.
#include "app/SceneSingleton.h"
#include <deque>
#include <functional>
#include <map>
#include <mutex>

namespace game {

struct sEvent_NetMessageData {
    uint _eventType = 0;               // the command
    std::vector<uint8_t> _eventData;   // the payload; empty for link events
    unsigned _connection = 0;          // number of the connection it came from
};

using Callback_NetMessage_Handle = std::function<void(const sEvent_NetMessageData&)>;

class MessageCenter : public Singleton<MessageCenter> {
public:
    int addObsever(uint command, Callback_NetMessage_Handle handler);  // answers the number to remove it by
    void removeObserver(uint command, int handler);
    void Add(sEvent_NetMessageData message);  // from any thread
    void Process();  // a handler that throws ends this step; the rest waits for the next one

private:
    struct Observer {
        int number;
        Callback_NetMessage_Handle call;
    };
    std::map<uint, std::vector<Observer>> _netMessage_EventList;
    std::deque<sEvent_NetMessageData> _netMessageDataQueue;
    std::mutex _lock;  // held to put in or take out one entry, never while a handler runs
    int _lastNumber = 0;
};

}
