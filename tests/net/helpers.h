/*
 * Builds message payloads for the net tests from readable text, and checks that a record writes as
 * many bytes as its SIZE says.
 */
#pragma once
#include "net/Messages.h"
#include <gtest/gtest.h>
#include <random>

using namespace game;

inline std::string Hex(std::string_view text) {  // "01 00  2C 01"
    std::string bytes;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] != ' ') bytes += char(std::stoi(std::string(text.substr(i++, 2)), nullptr, 16));
    return bytes;
}
// Also cuts text that is longer than the width.
inline std::string Wide(std::string text, size_t width) {  // filled up with zeros
    text.resize(width);
    return text;
}

// Records based on _stRoleSynch are written by BuffAll, the others by Buff.
template <class T> size_t SizeOf() {
    ByteStreamBuff stream;
    if constexpr (std::derived_from<T, _stRoleSynch>) T().BuffAll(stream);
    else T().Buff(stream);
    EXPECT_EQ(stream.GetMemStreamLen(), T::SIZE);
    return T::SIZE;
}
