/*
 * Builds texts, floats and counted bytes on the header's plain Put and Take. Writing goes through
 * PutFixed or Write_Bytes; reading comes through TakeUpTo or TakeCounted, which move the front of
 * _left forward. Texts are converted at this border, so widths and counts are bytes on the wire,
 * not characters.
 */
#include "ByteStreamBuff.h"
#include "app/Encoding.h"
#include "engine/engine.h"
#include <algorithm>

namespace game {

static bool IsAscii(std::string_view text) {
    return std::none_of(text.begin(), text.end(), [](char c) { return c & 0x80; });
}

static std::string FromUtf8(std::string_view bytes) { return IsAscii(bytes) ? std::string(bytes) : CleanUtf8(bytes); }

static std::string ToAscii(std::string_view utf8) {  // "?" for every other character
    std::string text;
    // Continuation bytes (10xxxxxx) are skipped and a lead byte gives the one "?": the 3 bytes of
    // a euro sign become 1.
    for (const char c : utf8)
        if ((c & 0xC0) != 0x80) text += c & 0x80 ? '?' : c;
    return text;
}

static std::string FromAscii(std::string_view bytes) {
    std::string text(bytes);
    std::replace_if(text.begin(), text.end(), [](char c) { return c & 0x80; }, '?');
    return text;
}

static void PutFixed(ByteStreamBuff& stream, std::string_view bytes, size_t width, const char* writer) {
    if (bytes.size() > width) engine::Log::Info(writer);
    stream.PutBytes(bytes.substr(0, width));
    // The smaller of the two keeps the unsigned difference from wrapping: 5 bytes in a width of 8
    // get 3 zeros, 10 bytes get none.
    stream.PutZeros(width - std::min(bytes.size(), width));
}

// The count first, then the bytes from high to low: 1.0f goes out as 04 00 00 00 3F 80 00 00.
template <class T> static void PutReversed(ByteStreamBuff& stream, T value) {
    std::string bytes(reinterpret_cast<const char*>(&value), sizeof value);
    stream.Write_Bytes(ByteStreamBuff::flip(bytes));
}
template <class T> static T TakeReversed(ByteStreamBuff& stream) {
    std::string bytes = stream.Read_Bytes();
    // `bytes` must live until Take is done, as the inner stream is a view of it. A count smaller
    // than T throws EndOfStream here.
    return ByteStreamBuff(ByteStreamBuff::flip(bytes)).Take<T>();
}

void ByteStreamBuff::Write_Bytes(std::string_view bytes) {
    Write_Int(int32_t(bytes.size()));
    PutBytes(bytes);
}
void ByteStreamBuff::Write_Float(float value) { PutReversed(*this, value); }
void ByteStreamBuff::Write_Double(double value) { PutReversed(*this, value); }
void ByteStreamBuff::Write_ASCIIString(std::string_view text) { Write_Bytes(ToAscii(text)); }
void ByteStreamBuff::Write_UTF8String(std::string_view text) { Write_Bytes(text); }
void ByteStreamBuff::Write_UniCodeString(std::string_view text) { Write_Bytes(ToUtf16(text)); }

void ByteStreamBuff::Write_ASCIIString_Fixlen(std::string_view text, size_t width) {
    PutFixed(*this, ToAscii(text), width, "Write_ASCIIString_Fixlen");
}
void ByteStreamBuff::Write_UTF8String_FixLen(std::string_view text, size_t width) {
    PutFixed(*this, text, width, "Write_UTF8String_FixLen");
}
void ByteStreamBuff::Write_UniCodeString_FixLen(std::string_view text, size_t width) {
    PutFixed(*this, ToUtf16(text), width, "Write_UniCodeString_FixLen");
}

std::string_view ByteStreamBuff::TakeUpTo(size_t width) {
    // substr stops at the end by itself, so a short stream gives a short view into the caller's
    // data.
    const std::string_view bytes = _left.substr(0, width);
    _left.remove_prefix(bytes.size());
    return bytes;
}
std::string_view ByteStreamBuff::TakeCounted() {
    const int32_t length = Read_Int();
    // As size_t a negative length would be huge and swallow all that is left.
    if (length < 0) throw EndOfStream();
    return TakeUpTo(size_t(length));
}

std::string ByteStreamBuff::Read_Bytes() { return std::string(TakeCounted()); }
float ByteStreamBuff::Read_Float() { return TakeReversed<float>(*this); }
double ByteStreamBuff::Read_Double() { return TakeReversed<double>(*this); }
std::string ByteStreamBuff::Read_ASCIIString() { return FromAscii(TakeCounted()); }
std::string ByteStreamBuff::Read_UTF8String() { return FromUtf8(TakeCounted()); }
std::string ByteStreamBuff::Read_UniCodeString() { return FromUtf16(TakeCounted()); }
std::string ByteStreamBuff::Read_ASCIIString_FixLen(size_t width) { return FromAscii(TakeUpTo(width)); }
std::string ByteStreamBuff::Read_UTF8String_FixLen(size_t width) {
    const std::string_view bytes = TakeUpTo(width);
    // Without a zero, find gives npos and all the bytes taken are kept.
    return FromUtf8(bytes.substr(0, bytes.find('\0')));
}
std::string ByteStreamBuff::Read_UniCodeString_FixLen(size_t width) { return FromUtf16(TakeUpTo(width)); }

}
