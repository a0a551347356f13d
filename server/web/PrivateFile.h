#pragma once
#include <string>
#include <string_view>

namespace game {

// Readable by its owner only, and whole or not at all.
bool WritePrivateFile(const std::string& path, std::string_view bytes);

}
