#include "MessageCenter.h"

namespace game {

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

void MessageCenter::Add(sEvent_NetMessageData message) {
    const std::lock_guard lock(_lock);
    _netMessageDataQueue.push_back(std::move(message));
}

void MessageCenter::Process() {
    for (;;) {
        sEvent_NetMessageData message;
        {
            const std::lock_guard lock(_lock);
            if (_netMessageDataQueue.empty()) return;
            message = std::move(_netMessageDataQueue.front());
            _netMessageDataQueue.pop_front();
        }
        const auto found = _netMessage_EventList.find(message._eventType);
        if (found == _netMessage_EventList.end()) continue;
        for (const auto observers = found->second; const Observer& observer : observers) observer.call(message);
    }
}

}
