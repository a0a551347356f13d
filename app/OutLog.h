#pragma once
// Keeps the last exceptions for the operator and has each new kind of them sent. Lies on the application root.
#include "engine/engine.h"
#include <deque>

namespace game {

class OutLog : public engine::Component {
public:
    // Progress and error notes of the code everywhere: no build writes them.
    static void Log(std::string_view) {}
    static void LogError(std::string_view) {}
    static void LogWarning(std::string_view) {}
    static void LogMsg(std::string_view) {}

    static size_t GetLogLines() { return s_lines.size(); }
    static std::string GetLogLinesTxt(size_t idx) { return idx < s_lines.size() ? s_lines[idx] : ""; }
    static void OnNewException(engine::Call send) { s_send = std::move(send); }  // until there is one, nothing is sent

private:
    void OnStart() override;
    void HandleLog(std::string_view logString, std::string_view stackTrace);
    static void LogLog(std::string_view line);

    static inline std::deque<std::string> s_lines;  // the oldest first
    static inline engine::Call s_send;
    unsigned _uLogSendAmount = 0;
    std::string _stactTraceString;  // of the last exception that was sent
};

}
