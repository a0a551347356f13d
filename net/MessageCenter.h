#pragma once
// Joins the link's threads to the main thread: frames and link events wait here until the next fixed step.
#include "Enumerations.h"
#include "app/SceneSingleton.h"
#include <deque>
#include <functional>
#include <map>
#include <mutex>

namespace game {

struct sEvent_NetMessageData {
    uint _eventType = 0;      // eProtocalCommand
    std::string _eventData;   // the payload; empty for link events
    unsigned _uConnection = 0;  // the number of the connection that it came from; 0: of none
};

class MessageQueue {  // its lock is held to put in or take out one entry, never while a handler runs
public:
    void Add(sEvent_NetMessageData message);
    bool Take(sEvent_NetMessageData& message);

private:
    std::deque<sEvent_NetMessageData> _messages;
    std::mutex _lock;
};

using Callback_NetMessage_Handle = std::function<void(const sEvent_NetMessageData&)>;

class MessageCenter : public Singleton<MessageCenter> {
public:
    int addObsever(uint command, Callback_NetMessage_Handle handler);  // answers the number to remove it by
    void removeObserver(uint command, int handler);
    void Process();  // a handler that throws ends this step; the rest waits for the next one

    const std::shared_ptr<MessageQueue>& Queue() const { return _queue; }
    void SetConnection(unsigned number) { _uConnection = number; }  // messages of any other are dropped from now on

private:
    struct Observer {
        int number;
        Callback_NetMessage_Handle call;
    };
    std::map<uint, std::vector<Observer>> _netMessage_EventList;
    std::shared_ptr<MessageQueue> _queue = std::make_shared<MessageQueue>();  // outlives this while a link's thread holds it
    unsigned _uConnection = 0;
    int _lastNumber = 0;
};

}
