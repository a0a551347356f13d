/*
 * Carries messages from the link's thread to handlers on the main thread. Add and Take share one
 * locked queue that also counts its bytes, and Process hands out entries in order of arrival to
 * the observers of their number, until the queue is empty, time runs out or a handler throws.
 */
#include "MessageCenter.h"
#include "engine/engine.h"

namespace game {

// A server that never stops talking neither holds the game's frames nor fills its memory.
constexpr double LONGEST_STEP = .05;  // seconds
constexpr size_t MOST_BYTES = 16 << 20;

// The fixed part counts too, so link events without a payload still add to the sum.
static size_t SizeOf(const sEvent_NetMessageData& message) { return sizeof message + message._eventData.size(); }

void MessageQueue::Add(sEvent_NetMessageData message) {
    const std::lock_guard lock(_lock);
    _bytes += SizeOf(message);
    _messages.push_back(std::move(message));
}

bool MessageQueue::Take(sEvent_NetMessageData& message) {
    const std::lock_guard lock(_lock);
    if (_messages.empty()) return false;
    message = std::move(_messages.front());
    _messages.pop_front();
    // After the move, message is the entry itself, so this takes off exactly what Add put on.
    _bytes -= SizeOf(message);
    return true;
}

bool MessageQueue::IsFull() {
    const std::lock_guard lock(_lock);
    return _bytes >= MOST_BYTES;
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
    const double end = Clock::RealTime() + LONGEST_STEP;
    // The clock is asked before Take, so no message is taken out and then dropped for lack of
    // time.
    for (sEvent_NetMessageData message; Clock::RealTime() < end && _queue->Take(message);) {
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
