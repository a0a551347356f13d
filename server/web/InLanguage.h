#pragma once
// What the practice server says, in the language of the player's device.
#include "data/DataManager.h"

namespace game {

inline std::string InLanguage(const std::string& device, std::string_view chinese) {
    return DataManager::IsCreate() ? Tables().GetGameTextByORG(chinese, DataManager::LanguageCodeOf(device)) : std::string(chinese);
}

}
