#pragma once
// Payloads of the game link: little-endian, fields one after the other, texts of fixed width filled up with zeros.
#include "Shared.h"
#include <bit>
#include <cstring>
#include <string>
#include <string_view>

namespace game {

static_assert(std::endian::native == std::endian::little);

struct EndOfStream : std::runtime_error {
    EndOfStream() : runtime_error("end of stream") {}
};

class ByteStreamBuff {
public:
    ByteStreamBuff() = default;  // to write
    explicit ByteStreamBuff(std::string_view data) : _left(data), _length(data.size()) {}  // to read; `data` must outlive it

    void Write_Byte(uint8_t value) { Put(value); }
    void Write_Short(int16_t value) { Put(value); }
    void Write_uShort(uint16_t value) { Put(value); }
    void Write_Int(int32_t value) { Put(value); }
    void Write_uInt(uint32_t value) { Put(value); }
    void Write_Long(int64_t value) { Put(value); }
    void Write_uLong(uint64_t value) { Put(value); }
    void Write_Bool(bool value) { Put(uint8_t(value)); }
    // These carry their length in front; no message of the link uses them.
    void Write_Bytes(std::string_view bytes);
    void Write_Float(float value);
    void Write_Double(double value);
    void Write_ASCIIString(std::string_view text);
    void Write_UTF8String(std::string_view text);
    void Write_UniCodeString(std::string_view text);
    // Cut to `width` bytes, be it inside a character.
    void Write_ASCIIString_Fixlen(std::string_view text, size_t width);
    void Write_UTF8String_FixLen(std::string_view text, size_t width);
    void Write_UniCodeString_FixLen(std::string_view text, size_t width);

    // Beyond the end numbers throw EndOfStream; texts and bytes are as long as what is left.
    uint8_t Read_Byte() { return Take<uint8_t>(); }
    int16_t Read_Short() { return Take<int16_t>(); }
    uint16_t Read_uShort() { return Take<uint16_t>(); }
    int32_t Read_Int() { return Take<int32_t>(); }
    uint32_t Read_uInt() { return Take<uint32_t>(); }
    int64_t Read_Long() { return Take<int64_t>(); }
    uint64_t Read_uLong() { return Take<uint64_t>(); }
    bool Read_Bool() { return Take<uint8_t>(); }
    std::string Read_Bytes();
    float Read_Float();
    double Read_Double();
    std::string Read_ASCIIString();
    std::string Read_UTF8String();
    std::string Read_UniCodeString();
    std::string Read_ASCIIString_FixLen(size_t width);    // with its zeros, so that it can be sent back unchanged
    std::string Read_UTF8String_FixLen(size_t width);     // up to its first zero
    std::string Read_UniCodeString_FixLen(size_t width);  // with its zeros

    const std::string& ToArray() const { return _written; }
    size_t GetMemStreamLen() const { return _written.size() + _length; }
    size_t Left() const { return _left.size(); }  // bytes still to be read
    void Close() { *this = {}; }
    static std::string& flip(std::string& data) { return std::reverse(data.begin(), data.end()), data; }

    template <class T> void Put(T value) { PutBytes({reinterpret_cast<const char*>(&value), sizeof value}); }
    void PutBytes(std::string_view bytes) { _written += bytes; }
    void PutZeros(size_t count) { _written.append(count, '\0'); }
    template <class T> T Take() {
        if (_left.size() < sizeof(T)) throw EndOfStream();
        T value;
        std::memcpy(&value, _left.data(), sizeof value);
        _left.remove_prefix(sizeof value);
        return value;
    }

private:
    std::string_view TakeUpTo(size_t width);
    std::string_view TakeCounted();

    std::string _written;
    std::string_view _left;
    size_t _length = 0;  // of what is read
};

}
