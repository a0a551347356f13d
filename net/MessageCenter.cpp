#include "MessageCenter.h"
#include "engine/engine.h"

namespace game {

void MessageQueue::Add(sEvent_NetMessageData message) {
    const std::lock_guard lock(_lock);
    _messages.push_back(std::move(message));
}

bool MessageQueue::Take(sEvent_NetMessageData& message) {
    const std::lock_guard lock(_lock);
    if (_messages.empty()) return false;
    message = std::move(_messages.front());
    _messages.pop_front();
    return true;
}

int MessageCenter::addObsever(uint command, Callback_NetMessage_Handle handler) {
    _netMessage_EventList[command].push_back({++_lastNumber, std::move(handler)});
    return _lastNumber;
}

void MessageCenter::removeObserver(uint command, int handler) {
    const auto found = _netMessage_EventList.find(command);
    if (found == _netMessage_EventList.end()) return;
    std::erase_if(found->second, [&](const Observer& o) { return o.number == handler; });
    if (found->second.empty()) _netMessage_EventList.erase(found);
}

void MessageCenter::Process() {
    for (sEvent_NetMessageData message; _queue->Take(message);) {
        if (message._uConnection && message._uConnection != _uConnection) continue;
        const auto found = _netMessage_EventList.find(message._eventType);
        if (found == _netMessage_EventList.end()) continue;
        const auto observers = found->second;  // a handler may remove itself
        const bool good = Engine::Guard("message " + std::to_string(message._eventType), [&] {
            for (const Observer& observer : observers) observer.call(message);
        });
        if (!good) return;
    }
}

}
