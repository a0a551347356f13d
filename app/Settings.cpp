/*
 * Reads the settings files into one map on the first request and answers from that map for the
 * rest of the run. Text looks a name up, Number parses what Text returns, and Set writes into the
 * same map, so a value set at run time replaces one from a file.
 */
#include "Settings.h"
#include "engine/assets.h"
#include "engine/engine.h"
#include <charconv>
#include <map>

namespace game {

using namespace engine;

static std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r");
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

// Filled once, at the first call; a file changed later isn't read again.
static std::map<std::string, std::string, std::less<>>& All() {
    static auto all = [] {
        std::map<std::string, std::string, std::less<>> settings;
        for (const Ref<engine::Text>& file : Resources::All<engine::Text>("settings")) {
            std::string_view rest = file->Bytes();
            while (!rest.empty()) {
                const std::string_view line = Trim(rest.substr(0, rest.find('\n')));
                // The last line may lack its line break: for "a=1" find gives npos, the minimum is
                // 2, and 3 bytes go, which ends the loop.
                rest.remove_prefix(std::min(rest.find('\n'), rest.size() - 1) + 1);
                if (line.empty() || line[0] == '#') continue;
                const size_t sign = line.find('=');
                // Only the first "=" splits, so a value may contain more of them. A name that
                // comes twice keeps its last value.
                if (sign == line.npos) Log::Error(file->Name() + ": no \"=\" in \"" + std::string(line) + "\"");
                else settings[std::string(Trim(line.substr(0, sign)))] = Trim(line.substr(sign + 1));
            }
        }
        return settings;
    }();
    return all;
}

std::string Settings::Text(std::string_view name) {
    const auto found = All().find(name);
    if (found != All().end()) return found->second;
    Log::Error("no setting " + std::string(name));
    // Stored as empty, so the next request finds it and the error is logged once per name.
    Set(std::string(name), "");
    return {};
}

int64_t Settings::Number(std::string_view name) {
    const std::string text = Text(name);
    int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // "80x" is logged but still gives 80; an empty text or a number too large for 64 bits gives 0.
    if (error != std::errc() || end != text.data() + text.size()) Log::Error("setting " + std::string(name) + " is no whole number");
    return number;
}

void Settings::Set(std::string name, std::string value) { All()[std::move(name)] = std::move(value); }

}
