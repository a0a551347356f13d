/*
 * Converts between bytes, Base64, UTF-8 and UTF-16. The Unicode functions work one character at a
 * time: NextOf8 takes it from the front of a view and Append8 writes it as UTF-8. Ill-formed input
 * becomes U+FFFD and the work goes on; only Base64 decoding throws.
 */
#include "Encoding.h"
#include <algorithm>
#include <cstdint>
#include <nettle/base64.h>
#include <stdexcept>

namespace game {

std::string EncodeBase64(std::string_view bytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
    base64_encode_raw(text.data(), bytes.size(), reinterpret_cast<const uint8_t*>(bytes.data()));
    return text;
}

std::string DecodeBase64(std::string_view text) {
    // The macro gives an upper bound; the real count arrives in length, and the text is cut to it
    // at the end.
    std::string bytes(BASE64_DECODE_LENGTH(text.size()), '\0');
    size_t length = 0;
    base64_decode_ctx context;
    base64_decode_init(&context);
    if (!base64_decode_update(&context, &length, reinterpret_cast<uint8_t*>(bytes.data()), text.size(), text.data()) ||
        !base64_decode_final(&context))
        throw std::runtime_error("not a Base64 text");
    bytes.resize(length);
    return bytes;
}

constexpr char32_t Broken = 0xFFFD;

// Needs a text that is not empty. It removes at least one byte each time, so the loops of its
// callers end.
static char32_t NextOf8(std::string_view& text) {
    const auto first = uint8_t(text[0]);
    // Length 0 marks bytes that can begin nothing: 0x80 to 0xC1 and 0xF5 upwards.
    const int length = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    // Keeps the payload bits of the first byte. E2 82 AC has length 3, so the mask is 0x0F, and 2,
    // 0x82, 0x20AC are the steps to the euro sign.
    char32_t c = length > 1 ? first & (0x7F >> length) : first;
    int read = 1;
    while (read < length && read < int(text.size()) && (uint8_t(text[read]) & 0xC0) == 0x80) c = c << 6 | (uint8_t(text[read++]) & 0x3F);
    const bool isWhole = length && read == length;
    // Refuses characters written longer than needed, surrogates and values above 0x10FFFF.
    const bool isGood =
        isWhole && !(length == 3 && (c < 0x800 || (c >= 0xD800 && c < 0xE000))) && !(length == 4 && (c < 0x10000 || c > 0x10FFFF));
    // A complete but forbidden sequence loses only its first byte, so ED A0 80 gives three U+FFFD.
    // One that breaks off loses what was read: E2 82 before "A" gives a single U+FFFD, and the "A"
    // stays.
    text.remove_prefix(isWhole && !isGood ? 1 : read);
    return isGood ? c : Broken;
}

static void Append8(std::string& text, char32_t c) {
    if (c < 0x80) text += char(c);
    else if (c < 0x800) text += {char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))};
    else if (c < 0x10000) text += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
    else text += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
}

std::string ToUtf16(std::string_view utf8) {
    std::string bytes;
    const auto append = [&](char32_t unit) { bytes += {char(unit & 0xFF), char(unit >> 8)}; };
    while (!utf8.empty()) {
        const char32_t c = NextOf8(utf8);
        // Above 0xFFFF two surrogates are needed: U+1F600 less 0x10000 is 0xF600, which splits
        // into D83D and DE00.
        if (c < 0x10000) append(c);
        else append(0xD800 + ((c - 0x10000) >> 10)), append(0xDC00 + ((c - 0x10000) & 0x3FF));
    }
    return bytes;
}

std::string FromUtf16(std::string_view bytes) {
    std::string text;
    // Gives 0 where fewer than two bytes are left, so a high surrogate at the end finds no partner
    // and becomes U+FFFD.
    const auto unit = [&](size_t i) { return i + 1 < bytes.size() ? char32_t(uint8_t(bytes[i]) | uint8_t(bytes[i + 1]) << 8) : 0; };
    for (size_t i = 0; i < bytes.size(); i += 2) {
        const char32_t high = unit(i), low = unit(i + 2);
        if (i + 1 == bytes.size()) Append8(text, Broken);
        else if (high < 0xD800 || high >= 0xE000) Append8(text, high);
        else if (high < 0xDC00 && low >= 0xDC00 && low < 0xE000) Append8(text, 0x10000 + ((high - 0xD800) << 10) + (low - 0xDC00)), i += 2;
        else Append8(text, Broken);
    }
    return text;
}

size_t LengthInUtf16(std::string_view utf8) { return ToUtf16(utf8).size() / 2; }

std::string CleanUtf8(std::string_view text) {
    std::string clean;
    while (!text.empty()) Append8(clean, NextOf8(text));
    return clean;
}

std::string_view ShortenUtf8(std::string_view text, size_t bytes) {
    // Past this line text[bytes] exists: it is the first byte cut off. While it continues a
    // character the cut moves back, so "é" cut to 1 byte becomes empty.
    if (text.size() <= bytes) return text;
    while (bytes && (uint8_t(text[bytes]) & 0xC0) == 0x80) --bytes;
    return text.substr(0, bytes);
}

bool EqualNoCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

}
