/*
 * Fills two tables from the keys and XORs the link's bytes with them by a running position, so
 * covering twice from the same position gives the bytes back.
 */
#include "Encrypt.h"
#include "app/Settings.h"
#include "engine/engine.h"

namespace game {

static void Fill(std::array<uint8_t, 256>& code, uint32_t key, const char* error) {
    const uint32_t a = uint8_t(Settings::Number("link.aa") ^ key), b = uint8_t(Settings::Number("link.bb") ^ key >> 8);
    const uint32_t c = uint8_t(Settings::Number("link.cc") ^ key >> 24);
    const uint8_t first = uint8_t(key >> 16);
    uint8_t x = first;
    for (uint8_t& entry : code) {
        entry = x;
        // Modulo 256 through the cast: with a = 0, b = 1, c = 3 and first = 254 come 254, 1, 4.
        x = uint8_t(c + x * (b + a * x));
    }
    if (x != first) engine::Log::Error(error);  // this key repeats itself too soon
}

void Encrypt::Init(uint32_t key1, uint32_t key2) {
    Clear();
    Fill(_szCode1, key1, "Encrypt Init Error!fst1");
    Fill(_szCode2, key2, "Encrypt Init Error!fst2");
}

Encrypt Encrypt::Link() {
    Encrypt cipher;
    cipher.Init(uint32_t(Settings::Number("link.key1")), uint32_t(Settings::Number("link.key2")));
    return cipher;
}

void Encrypt::Cover(std::span<char> buffer, uint16_t& position, bool advance) const {
    uint16_t at = position;
    for (char& byte : buffer) {
        // Position 258 takes entry 2 of the first table and 1 of the second; after 65535 it wraps
        // to 0.
        byte = char(byte ^ _szCode1[at & 255] ^ _szCode2[at >> 8]);
        at++;
    }
    if (advance) position = at;
}

}
