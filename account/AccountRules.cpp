/*
 * Tidies typed text and judges by form alone whether it can be a phone number, a mail address or
 * an identity number; AgeOn turns a birthday into years. Nothing is kept between calls. The checks
 * don't strip blanks themselves: one left behind a phone number makes it fail, so text goes
 * through TypedWord first.
 */
#include "AccountRules.h"
#include "app/Calendar.h"
#include <algorithm>

namespace game {

static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
static bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
// Bytes from 0x80 up belong to UTF-8 characters beyond ASCII, so names in other scripts pass; the
// cast is needed where char is signed.
static bool IsWord(char c) { return IsDigit(c) || IsLetter(c) || c == '_' || c == '-' || uint8_t(c) >= 0x80; }
template <class Test> static bool AreAll(std::string_view text, Test test) {
    return !text.empty() && std::all_of(text.begin(), text.end(), test);
}

std::string Typed(std::string text) {
    // The search begins anew after each erasure, so a pair that only closes up then is found too:
    // "\r\r\n\n" ends empty. A lone "\n" stays.
    for (size_t at; (at = text.find("\r\n")) != text.npos;) text.erase(at, 2);
    return text;
}

std::string TypedWord(std::string text) {
    text = Typed(std::move(text));
    text.erase(text.find_last_not_of(' ') + 1);
    // Of blanks alone nothing is left by now; the minimum then turns npos into 0, which erase
    // accepts.
    return text.erase(0, std::min(text.find_first_not_of(' '), text.size()));
}

bool IsPhoneNumber(std::string_view text) { return text.size() == 11 && text[0] == '1' && text[1] >= '3' && AreAll(text, IsDigit); }

bool IsMailAddress(std::string_view text) {
    const size_t at = text.find('@'), dot = text.rfind('.');
    if (at == text.npos || dot == text.npos || dot < at) return false;
    std::string_view name = text.substr(0, at), host = text.substr(at + 1, dot - at - 1), end = text.substr(dot + 1);
    if (end.ends_with(']')) end.remove_suffix(1);
    const bool isEnd = (end.size() >= 2 && end.size() <= 4 && AreAll(end, IsLetter)) || (end.size() <= 3 && AreAll(end, IsDigit));
    if (!isEnd || !AreAll(name, [](char c) { return IsWord(c) || c == '.'; })) return false;

    const bool isNumeric = host.starts_with('[');  // [127.0.0.1]
    if (isNumeric) host.remove_prefix(1);
    int parts = 0;
    for (size_t length; !host.empty() || !parts; host.remove_prefix(std::min(length + 1, host.size())), ++parts) {
        length = std::min(host.find('.'), host.size());
        const std::string_view part = host.substr(0, length);
        if (isNumeric ? part.size() > 3 || !AreAll(part, IsDigit) : !AreAll(part, IsWord)) return false;
        if (length + 1 == host.size()) return false;  // two dots
    }
    return !isNumeric || parts == 3;
}

bool IsIdentityNumber(std::string_view text) {
    return ((text.size() == 15 || text.size() == 18) && AreAll(text, IsDigit)) || text.find_first_of("xX") != text.npos;
}

unsigned AgeOn(uint32_t serverTime, uint32_t birthday) {
    const std::tm day = Calendar::DateOf(serverTime);
    // Both dates are read as decimal numbers: 20240305 - 20060401 = 179904, which gives 17, as the
    // birthday in April is still to come that year.
    return (uint32_t(day.tm_year + 1900) * 10000 + uint32_t(day.tm_mon + 1) * 100 + uint32_t(day.tm_mday) - birthday) / 10000;
}

}
