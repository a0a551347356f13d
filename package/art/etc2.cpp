// Packs a picture as graphics cards of phones read it: ETC2, with its smaller copies, in a KTX file. One with see-through places is left
// alone: OGRE 1.12 takes those for half as large as they are.
// usage: convert PICTURE -strip -depth 8 -colorspace sRGB -type TrueColorAlpha pam:- | etc2 OUT.ktx
#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <limits>
#include <string>
#include <vector>

using Colour = std::array<int, 3>;
using Block = std::array<Colour, 16>;  // column after column

// The column is the step as stored in two bits: the low bit picks the larger one, the high bit the
// negative one.
static constexpr int Steps[8][4] = {{2, 8, -2, -8}, {5, 17, -5, -17}, {9, 29, -9, -29}, {13, 42, -13, -42}, {18, 60, -18, -60},
    {24, 80, -24, -80}, {33, 106, -33, -106}, {47, 183, -47, -183}};
static int Clamp(int value) { return std::clamp(value, 0, 255); }
static int Square(int value) { return value * value; }
// Repeats the highest bits in the lowest, so that the largest stored value becomes exactly 255: 31
// in 5 bits gives 248 | 7, and 16 gives 128 | 4 = 132.
static int Widen(int value, int bits) {
    return bits == 4 ? value * 17 : bits == 5 ? value << 3 | value >> 2 : bits == 6 ? value << 2 | value >> 4 : value << 1 | value >> 6;
}
// Finds the nearest stored level. PackSlope may ask for values below 0 or above 255 at its
// corners, and the clamp brings them back into range.
static int Narrow(float value, int bits) { return std::clamp(int(value * float((1 << bits) - 1) / 255 + .5f), 0, (1 << bits) - 1); }

struct Half {  // eight pixels with one colour, each a step lighter or darker
    Colour colour{};  // as stored
    // The error starts at the maximum so that the first try in Fit replaces it.
    int table = 0, error = std::numeric_limits<int>::max();
    std::array<int, 8> steps{};
};

// Tries all eight tables, three rounds each, and keeps the colour, table and steps with the
// smallest squared error.
static Half Fit(const std::array<Colour, 8>& pixels, int bits) {
    Half best;
    std::array<float, 3> mean{};
    for (const Colour& pixel : pixels)
        for (int c = 0; c < 3; ++c) mean[c] += float(pixel[c]) / 8;
    for (int table = 0; table < 8; ++table) {
        std::array<float, 3> wanted = mean;
        for (int round = 0; round < 3; ++round) {  // what the steps add moves the colour that fits best
            Half half;
            half.table = table, half.error = 0;
            for (int c = 0; c < 3; ++c) half.colour[c] = Narrow(wanted[c], bits);
            Colour own;
            for (int c = 0; c < 3; ++c) own[c] = Widen(half.colour[c], bits);
            int shift = 0;
            for (int i = 0; i < 8; ++i) {
                const int away = pixels[i][0] + pixels[i][1] + pixels[i][2] - own[0] - own[1] - own[2];
                // Compares the difference summed over three channels with the middle between the
                // small and the large step. With table 0 the limit is 30 on both sides: 15 too
                // bright takes the step 2, as 30 isn't more than 30, and 16 takes 8.
                const bool isFar = 2 * std::abs(away) > 3 * (Steps[table][0] + Steps[table][1]);
                half.steps[i] = isFar + 2 * (away < 0);
                const int step = Steps[table][half.steps[i]];
                for (int c = 0; c < 3; ++c) half.error += Square(Clamp(own[c] + step) - pixels[i][c]);
                shift += step;
            }
            if (half.error < best.error) best = half;
            // Takes the average step off the mean, not off the last guess. If all eight pixels
            // took +2, shift is 16 and the next colour aims 2 lower.
            for (int c = 0; c < 3; ++c) wanted[c] = std::clamp(mean[c] - float(shift) / 8, 0.f, 255.f);
        }
    }
    return best;
}

struct Bits {  // of 64, the highest first
    uint64_t all = 0;
    // The mask cuts a value to its lowest bits, so a negative difference is stored in two's
    // complement: -1 in three bits is 7. PackSlope also relies on it to put only the end of a
    // larger number.
    void Put(int value, int count) { all = all << count | uint64_t(value & ((1 << count) - 1)); }
};

// Two halves, side by side or one above the other.
static uint64_t PackHalves(const Block& block, int& error) {
    // The error passed in is the limit to beat, and the sum of the packing chosen is written back
    // to it.
    uint64_t best = 0;
    for (const bool isBelow : {false, true}) {
        std::array<std::array<Colour, 8>, 2> pixels;
        std::array<std::array<int, 8>, 2> places;
        int counts[2] = {};
        for (int i = 0; i < 16; ++i) {
            // i / 4 is the column and i % 4 the row. Pixel 6, in column 1 and row 2, belongs to
            // the first half side by side, but to the second when one is below the other.
            const int half = isBelow ? i % 4 / 2 : i / 8, at = counts[half]++;
            pixels[half][at] = block[i], places[half][at] = i;
        }
        // Five bits are finer, but the second colour is then kept as a difference from -4 to 3.
        // Four bits hold both colours whole, however far apart.
        for (const int bits : {5, 4}) {
            const Half halves[2] = {Fit(pixels[0], bits), Fit(pixels[1], bits)};
            const int sum = halves[0].error + halves[1].error;
            if (sum >= error) continue;
            Bits packed;
            bool fits = true;
            for (int c = 0; c < 3; ++c) {
                const int first = halves[0].colour[c], second = halves[1].colour[c], way = second - first;
                if (bits == 4) packed.Put(first, 4), packed.Put(second, 4);
                else packed.Put(first, 5), packed.Put(way, 3), fits = fits && way >= -4 && way <= 3;
            }
            // The error is not lowered yet here, so a pair that can't be stored doesn't shut out
            // the four-bit one that follows.
            if (!fits) continue;
            packed.Put(halves[0].table, 3), packed.Put(halves[1].table, 3), packed.Put(bits == 5, 1), packed.Put(isBelow, 1);
            uint32_t steps = 0;
            for (int half = 0; half < 2; ++half)
                for (int i = 0; i < 8; ++i) {
                    const uint32_t step = uint32_t(halves[half].steps[i]);
                    // Low bits fill the lower 16 and high bits the upper 16, by the pixel's place
                    // in the block: step 3 of pixel 5 sets bits 5 and 21.
                    steps |= (step & 1) << places[half][i] | (step >> 1) << (places[half][i] + 16);
                }
            error = sum, best = packed.all << 32 | steps;
        }
    }
    return best;
}

// A slope: the colours of three corners. It is told by a blue that would leave its range.
static uint64_t PackSlope(const Block& block, int& error) {
    // Red and blue are kept in 6 bits, green in 7.
    constexpr int Depths[] = {6, 7, 6};
    int corners[3][3];  // upper left, upper right, lower left; as stored
    int sum = 0;
    for (int c = 0; c < 3; ++c) {
        float mean = 0, right = 0, down = 0;
        for (int i = 0; i < 16; ++i) {
            // Fits a plane by least squares. x and y run from -1.5 to 1.5, and their squares add
            // up to 20 over the 16 pixels, hence the division by 20.
            const float value = float(block[i][c]), x = float(i / 4) - 1.5f, y = float(i % 4) - 1.5f;
            mean += value / 16, right += value * x / 20, down += value * y / 20;
        }
        // This is the value at pixel 0. The other two corners lie four pixels on, one past the
        // last column or row.
        const float first = mean - 1.5f * (right + down);
        corners[0][c] = Narrow(first, Depths[c]), corners[1][c] = Narrow(first + 4 * right, Depths[c]),
        corners[2][c] = Narrow(first + 4 * down, Depths[c]);
        const int o = Widen(corners[0][c], Depths[c]), h = Widen(corners[1][c], Depths[c]), v = Widen(corners[2][c], Depths[c]);
        // Rounds as the decoder does, so the error can be compared with that of the halves. With o
        // = 100 and h = 140, column 3 of the top row gives (120 + 400 + 2) >> 2 = 130.
        for (int i = 0; i < 16; ++i) sum += Square(Clamp((i / 4 * (h - o) + i % 4 * (v - o) + 4 * o + 2) >> 2) - block[i][c]);
    }
    // 0 can't be mistaken for a packed slope, as that has at least the fixed 1 bit below set.
    if (sum >= error) return 0;
    error = sum;
    const auto& [o, h, v] = corners;
    const auto part = [](int value, int from, int count) { return value >> from & ((1 << count) - 1); };
    Bits bits;
    // Red and green must stay in their range and blue leave it: the bits between theirs are chosen for that.
    const int red = part(o[0], 2, 4), redWay = part(o[0], 0, 2) << 1 | part(o[1], 6, 1);
    // The first bit is free and adds 16 to red. With red 2 and a redWay of 5, which means -3, the
    // sum would be -1; the bit makes it 18 - 3 = 15.
    bits.Put(redWay & 4 && red + redWay - 8 < 0, 1), bits.Put(o[0], 6), bits.Put(o[1] >> 6, 1);
    const int green = part(o[1], 2, 4), greenWay = part(o[1], 0, 2) << 1 | part(o[2], 5, 1);
    bits.Put(greenWay & 4 && green + greenWay - 8 < 0, 1), bits.Put(o[1], 6), bits.Put(o[2] >> 5, 1);
    const int low = part(o[2], 3, 2), way = part(o[2], 1, 2);
    // Blue either overflows or falls below 0. Low 3 and way 2 give 31 + 2 = 33, above 31; low 1
    // and way 1 give 1 - 3 = -2.
    const bool isHigh = low + way >= 4;
    bits.Put(isHigh ? 7 : 0, 3), bits.Put(low, 2), bits.Put(!isHigh, 1), bits.Put(way, 2);
    // The lone 1 stands where PackHalves marks five-bit colours; only in that mode does the range
    // of blue count.
    bits.Put(o[2], 1), bits.Put(h[0] >> 1, 5), bits.Put(1, 1), bits.Put(h[0], 1);
    bits.Put(h[1], 7), bits.Put(h[2], 6), bits.Put(v[0], 6), bits.Put(v[1], 7), bits.Put(v[2], 6);
    return bits.all;
}

static uint64_t Pack(const Block& block) {
    int error = std::numeric_limits<int>::max();
    // The order matters: PackHalves sets the error which PackSlope then has to beat.
    const uint64_t halves = PackHalves(block, error), slope = PackSlope(block, error);
    return slope ? slope : halves;
}

struct Image {
    int width, height;
    std::vector<uint8_t> pixels;
    // Beyond the right or lower edge the last column or row is repeated, which fills up blocks at
    // sizes that are no multiple of 4.
    const uint8_t* At(int x, int y) const {
        return &pixels[(size_t(std::min(y, height - 1)) * size_t(width) + size_t(std::min(x, width - 1))) * 4];
    }

    // Averages two by two pixels, rounded by the + 2. A side of 5 becomes 2 and its last column is
    // not read; a side of 1 stays 1, with At repeating it.
    Image Half() const {
        Image half{std::max(width / 2, 1), std::max(height / 2, 1), {}};
        for (int y = 0; y < half.height; ++y)
            for (int x = 0; x < half.width; ++x)
                for (int c = 0; c < 4; ++c)
                    half.pixels.push_back(uint8_t(
                        (At(2 * x, 2 * y)[c] + At(2 * x + 1, 2 * y)[c] + At(2 * x, 2 * y + 1)[c] + At(2 * x + 1, 2 * y + 1)[c] + 2) / 4));
        return half;
    }
};

int main(int count, char** words) {
    Image image{};
    // A space matches line breaks too, and %*c swallows the one after ENDHDR, so that fread starts
    // at the first pixel.
    const char* const header = "P7 WIDTH %d HEIGHT %d DEPTH 4 MAXVAL 255 TUPLTYPE RGB_ALPHA ENDHDR%*c";
    if (count != 2 || std::scanf(header, &image.width, &image.height) != 2)
        return std::fputs("usage: convert PICTURE -strip -depth 8 -colorspace sRGB -type TrueColorAlpha pam:- | etc2 OUT.ktx\n", stderr), 2;
    image.pixels.resize(size_t(image.width) * size_t(image.height) * 4);
    if (std::fread(image.pixels.data(), 1, image.pixels.size(), stdin) != image.pixels.size()) return std::perror(words[1]), 1;
    // One pixel that isn't opaque ends the work as a success without a file; an earlier OUT.ktx is
    // removed, lest it pass for this picture.
    for (size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] != 255) return std::remove(words[1]), 0;

    const std::string fresh = std::string(words[1]) + ".new";  // half a picture would be kept for a whole one
    std::FILE* out = std::fopen(fresh.c_str(), "wb");
    if (!out) return std::perror(words[1]), 1;
    const auto number = [out](uint32_t value) { std::fwrite(&value, 4, 1, out); };
    // Counts the sizes down to a single pixel: for 256 the shift first gives 0 at 9, and 256 to 1
    // are 9 sizes.
    uint32_t copies = 1;
    while (std::max(image.width, image.height) >> copies) ++copies;
    std::fwrite("\xABKTX 11\xBB\r\n\x1A\n", 1, 12, out);
    for (const uint32_t value :
        {0x04030201u, 0u, 1u, 0u, 0x9274u, 0x1907u, uint32_t(image.width), uint32_t(image.height), 0u, 0u, 1u, copies, 0u})
        number(value);
    for (; copies--; image = image.Half()) {
        // Each size is preceded by its length in bytes, 8 for every block begun: 10 by 6 pixels
        // take 3 * 2 * 8 = 48.
        number(uint32_t((image.width + 3) / 4 * ((image.height + 3) / 4) * 8));
        for (int y = 0; y < image.height; y += 4)
            for (int x = 0; x < image.width; x += 4) {
                Block block;
                for (int i = 0; i < 16; ++i) std::copy_n(image.At(x + i / 4, y + i % 4), 3, block[size_t(i)].begin());
                // The highest byte has to come first in the file, so a little-endian machine must
                // turn the number round.
                const uint64_t packed = __builtin_bswap64(Pack(block));
                std::fwrite(&packed, 8, 1, out);
            }
    }
    // fclose writes what is still buffered, so the new file takes the old one's name only after it
    // succeeds.
    return std::fclose(out) == 0 && std::rename(fresh.c_str(), words[1]) == 0 ? 0 : 1;
}
