/*
 * Fills the numbered places of a text. Format copies everything up to a brace, reads the index and
 * the specifier behind the colon, and has the chosen FormatValue append itself. A place that can't
 * be read or has no value is copied as it stands.
 */
#include "Format.h"
#include <algorithm>
#include <charconv>
#include <cstdio>

namespace game {

static int Digits(std::string_view text) {  // "D2" has 2, "0.##" too
    int digits = 0;
    std::from_chars(text.data(), text.data() + text.size(), digits);
    // Without a readable number the count stays 0. The upper limit also keeps Fixed within its
    // buffer: 309 digits, a sign, a point and 30 decimals make 341 characters.
    return std::clamp(digits, 0, 30);
}

static std::string Fixed(double number, int digits) {
    char text[400];
    return {text, size_t(std::snprintf(text, sizeof text, "%.*f", digits, number))};
}

// Leaves at least `keep` decimals. With "0.0#", 2.5 comes in as "2.50" and leaves as "2.5", while
// 2 stays "2.0"; with "0.##" the 2 loses its point too.
static void TrimZeros(std::string& number, size_t keep) {
    const size_t point = number.find('.');
    if (point == std::string::npos) return;
    while (number.size() > point + 1 + keep && number.back() == '0') number.pop_back();
    if (number.back() == '.') number.pop_back();
}

void FormatValue::AppendTo(std::string& text, std::string_view specifier) const {
    if (auto* words = std::get_if<std::string_view>(&_value)) {
        text += *words;
        return;
    }
    const auto* whole = std::get_if<int64_t>(&_value);
    const double number = whole ? double(*whole) : std::get<double>(_value);
    if (whole && specifier.starts_with('D')) {
        // The sign is cut from the finished text, so the padding counts digits alone: -5 with "D2"
        // is "-05". Nothing is negated, so the lowest int64_t works as well.
        const std::string digits = std::to_string(*whole).substr(*whole < 0);
        if (*whole < 0) text += '-';
        text.append(std::max(0, Digits(specifier.substr(1)) - int(digits.size())), '0');
        text += digits;
    } else if (specifier.starts_with('F')) {
        text += Fixed(number, specifier.size() > 1 ? Digits(specifier.substr(1)) : 2);
    } else if (specifier.starts_with("0.")) {  // "0.0#": as many digits as signs, zeros at the end only where a 0 stands
        const std::string_view places = specifier.substr(2);
        std::string digits = Fixed(number, int(std::min<size_t>(places.size(), 30)));
        TrimZeros(digits, size_t(std::count(places.begin(), places.end(), '0')));
        text += digits;
    } else if (whole) {
        text += std::to_string(*whole);
    } else {
        char digits[40];
        // Here _digits counts significant digits, not decimals.
        text.append(digits, size_t(std::snprintf(digits, sizeof digits, "%.*g", _digits, number)));
    }
}

std::string Format(std::string_view format, std::initializer_list<FormatValue> values) {
    std::string text;
    text.reserve(format.size() + 16);
    while (!format.empty()) {
        const size_t open = format.find('{'), close = format.find('}', std::min(open, format.size()));
        text += format.substr(0, open);
        if (open == std::string_view::npos) break;
        // Without a closing brace this is empty, so the index can't be read and the brace is kept
        // as text.
        const std::string_view inside = format.substr(open + 1, close == std::string_view::npos ? 0 : close - open - 1);
        size_t index = values.size();
        const auto [end, error] = std::from_chars(inside.data(), inside.data() + inside.size(), index);
        const std::string_view rest = inside.substr(size_t(end - inside.data()));
        if (error != std::errc() || index >= values.size() || (!rest.empty() && rest[0] != ':')) {
            text += '{';
            // Steps over the brace alone, so a good place further on is still found: in "{x {0}"
            // the {0} is filled.
            format.remove_prefix(open + 1);
            continue;
        }
        values.begin()[index].AppendTo(text, rest.empty() ? rest : rest.substr(1));
        format.remove_prefix(close + 1);
    }
    return text;
}

}
