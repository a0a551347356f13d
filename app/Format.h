/*
 * Declares Format and the value type that lets one braced list mix texts, whole numbers and
 * fractions.
 */
#pragma once
// Texts with values: "{0}", "{1:D2}", "{0:0.##}". Never throws; what is no known place stays as it stands.
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

namespace game {

// Texts are held as views, so their source must live until Format returns; temporaries written in
// the call do.
class FormatValue {
public:
    FormatValue(std::string_view text) : _value(text) {}
    FormatValue(const std::string& text) : _value(std::string_view(text)) {}
    FormatValue(const char* text) : _value(std::string_view(text)) {}
    template <std::integral T> FormatValue(T number) : _value(int64_t(number)) {}
    // A float gets 7 digits, so 0.1f prints as 0.1 without the noise of its widening to double.
    template <std::floating_point T> FormatValue(T number) : _value(double(number)), _digits(sizeof number == 4 ? 7 : 15) {}
    void AppendTo(std::string& text, std::string_view specifier) const;

private:
    std::variant<std::string_view, int64_t, double> _value;
    int _digits = 0;
};

std::string Format(std::string_view format, std::initializer_list<FormatValue> values);

}
