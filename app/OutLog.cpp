/*
 * Listens to the engine's log, keeps the text and trace of exceptions in a short queue shared by
 * all instances, and calls the sender for new ones.
 */
#include "OutLog.h"
#include "engine/device.h"

namespace game {

using namespace engine;

static Registered<OutLog> registered;

void OutLog::OnStart() {
    engine::Log::Listen([self = Ref(this)](engine::Log::Kind kind, std::string_view text, std::string_view trace) {
        // The log may call after the component is gone, so the reference is tested first.
        if (self && kind == engine::Log::Kind::Exception) self->HandleLog(text, trace);
    });
    engine::Log::Info("JW QVGAME");
}

void OutLog::HandleLog(std::string_view logString, std::string_view stackTrace) {
    LogLog(logString);
    LogLog(stackTrace);
    // Compares with the last sent trace only: A, B, A sends three times, A, A once.
    if (!s_send || _uLogSendAmount >= 10 || stackTrace == _stactTraceString) return;
    ++_uLogSendAmount;  // first: what fails in sending must not send again
    _stactTraceString = stackTrace;
    s_send();
}

void OutLog::LogLog(std::string_view line) {
    constexpr size_t most = 31;
    if (!Application::IsRunning()) return;
    if (s_lines.size() >= most) s_lines.pop_front();
    s_lines.emplace_back(line);
}

}
