#pragma once
// Numbers that stay defined whatever a table or a server says.
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <utility>

namespace game {

// Limited to what T holds: sums and products are made in 64 bits first.
template <std::integral T = int32_t> constexpr T Limit(std::integral auto value) {
    if (std::cmp_less(value, std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
    if (std::cmp_greater(value, std::numeric_limits<T>::max())) return std::numeric_limits<T>::max();
    return T(value);
}

// Cut towards 0 and limited; not-a-number is 0.
template <std::integral T = int32_t> T Whole(double value) {
    if (std::isnan(value)) return 0;
    if (value <= double(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
    if (value >= double(std::numeric_limits<T>::max())) return std::numeric_limits<T>::max();
    return T(value);
}

// What counts up in a record stops at the end of its field.
template <std::integral T> void Raise(T& field, std::integral auto by) { field = Limit<T>(int64_t(field) + int64_t(by)); }

constexpr uint32_t Bit(uint32_t n) { return n < 32 ? 1u << n : 0; }
constexpr bool IsSet(uint32_t mask, uint32_t n) { return mask & Bit(n); }

inline double HalfToEven(double value) { return std::nearbyint(value); }

// Without a share of 0.6, 100 is 40, though the float is a little more than 0.6: counted in whole millionths.
inline int32_t WithoutShare(int32_t value, float share) {
    return Limit(value * (1'000'000 - Whole<int64_t>(std::round(double(share) * 1e6))) / 1'000'000);
}
// 0.59 is 59, though the float is a little less.
inline uint32_t Percent(float share) { return Whole<uint32_t>(std::round(double(share) * 1e6) / 10'000); }

}
