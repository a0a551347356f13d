#pragma once
// The cipher over every byte of the game link, in both directions. Both peers start anew with each connection.
#include <array>
#include <cstdint>
#include <span>

namespace game {

class Encrypt {
public:
    void Init(uint32_t key1, uint32_t key2);
    void EncryptBuff(std::span<char> buffer, bool advance = true) { Cover(buffer, _encrypt, advance); }
    void DecryptBuff(std::span<char> buffer, bool advance = true) { Cover(buffer, _decrypt, advance); }
    void Clear() { _encrypt = _decrypt = 0; }
    static Encrypt Link();  // with the keys of the settings

private:
    void Cover(std::span<char> buffer, uint16_t& position, bool advance) const;

    std::array<uint8_t, 256> _szCode1{}, _szCode2{};
    uint16_t _encrypt = 0, _decrypt = 0;  // the low byte is the place in the first table, the high one in the second
};

}
