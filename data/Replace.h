#pragma once
#include <string>
#include <string_view>

namespace game {

inline void Replace(std::string& text, std::string_view what, std::string_view by) {  // every place, from left to right
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size()) text.replace(at, what.size(), by);
}

}
