#pragma once
// Joins the link's threads to the main thread: frames and link events wait here until the next fixed step.
#include "app/SceneSingleton.h"
#include <deque>
#include <functional>
#include <map>
#include <mutex>

namespace game {

struct sEvent_NetMessageData {
    uint _eventType = 0;      // eProtocalCommand
    std::string _eventData;  // the payload; empty for link events
};

class MessageQueue {  // its lock is held to put in or take out one entry, never while a handler runs
public:
    void Add(sEvent_NetMessageData message);
    bool Take(sEvent_NetMessageData& message);
    bool IsFull();  // nobody takes them as fast as they come: the link is to read no more for a while

private:
    std::deque<sEvent_NetMessageData> _messages;
    size_t _bytes = 0;
    std::mutex _lock;
};

using Callback_NetMessage_Handle = std::function<void(const sEvent_NetMessageData&)>;

class MessageCenter : public Singleton<MessageCenter> {
public:
    int addObsever(uint command, Callback_NetMessage_Handle handler);  // answers the number to remove it by
    void removeObserver(uint command, int handler);
    void Process();  // a handler that throws ends this step; the rest waits for the next one, as after too long a time

    const std::shared_ptr<MessageQueue>& Queue() const { return _queue; }
    void Renew() { _queue = std::make_shared<MessageQueue>(); }  // what an old link still says reaches nobody

private:
    struct Observer {
        int number;
        Callback_NetMessage_Handle call;
    };
    std::map<uint, std::vector<Observer>> _netMessage_EventList;
    std::shared_ptr<MessageQueue> _queue = std::make_shared<MessageQueue>();  // of the present link, whose thread holds it too
    int _lastNumber = 0;
};

}
