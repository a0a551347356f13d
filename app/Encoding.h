#pragma once
// Bytes as texts and texts as bytes.
#include <string>
#include <string_view>

namespace game {

std::string EncodeBase64(std::string_view bytes);
std::string DecodeBase64(std::string_view text);  // throws when it is none

std::string ToUtf16(std::string_view utf8);       // little endian; what is no character becomes U+FFFD
std::string FromUtf16(std::string_view bytes);
size_t LengthInUtf16(std::string_view utf8);      // in units: what length limits of names count
std::string CleanUtf8(std::string_view text);     // U+FFFD in place of what is no character
std::string_view ShortenUtf8(std::string_view text, size_t bytes);  // never inside a character

bool EqualNoCase(std::string_view a, std::string_view b);  // of ASCII letters

}
