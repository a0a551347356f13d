#pragma once
// What the account window checks before anything is sent.
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

std::string Typed(std::string text);  // without the line breaks that an input method adds
std::string TypedWord(std::string text);  // without the blank, either, that keyboards put behind a word
bool IsPhoneNumber(std::string_view text);
bool IsMailAddress(std::string_view text);
bool IsIdentityNumber(std::string_view text);
unsigned AgeOn(uint32_t serverTime, uint32_t birthday);  // birthday as yyyymmdd; a day to come counts as very long ago

}
