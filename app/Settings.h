#pragma once
// What an operator sets: addresses, ports, keys. Lines "name = value" in the files of the folder "settings".
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

class Settings {
public:
    static std::string Text(std::string_view name);  // "" and one log line when it is not there
    static int64_t Number(std::string_view name);
    static void Set(std::string name, std::string value);  // for this run: ports that a test chose
};

}
