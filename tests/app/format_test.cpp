/*
 * Compares texts that Format builds from a pattern and a list of values with the expected ones,
 * down to places it has to leave as they stand.
 */
#include "app/Format.h"
#include <gtest/gtest.h>

using game::Format;

TEST(Format, FillsPlacesAndKeepsTheRest) {
    const std::string braces = "{0}";  // a player's name is no format
    const struct {
        std::string got, want;
    } cases[] = {
        {Format("{0}/{1}", {3, 100u}), "3/100"},
        {Format("{1:D2}:{0:D2}", {5, 125}), "125:05"},
        {Format("{0:D3}", {-7}), "-007"},
        {Format("{0:0.##}% {0:F1}", {12.5f}), "12.5% 12.5"},
        {Format("{0:0.##}", {3.0}), "3"},
        {Format("{0}", {.1f}), "0.1"},
        {Format("<{0}> {1}", {braces, "x"}), "<{0}> x"},
        {Format("{2} {x} {0 {", {1}), "{2} {x} {0 {"},
        {Format("{-1}{0:", {1}), "{-1}{0:"},
        {Format("{99999999999999999999}", {1}), "{99999999999999999999}"},
    };
    // The texts were built while the table was filled, before the first comparison.
    for (auto& c : cases) EXPECT_EQ(c.got, c.want);
}
