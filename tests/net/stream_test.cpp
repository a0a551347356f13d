/*
 * Checks the byte stream's texts of fixed width, its numbers and counted forms, and what it does
 * when the bytes run out. A listener collects the engine's log in s_log, so the writing test can
 * see that a cut text is reported and a fitting one is not.
 */
#include "engine/engine.h"
#include "helpers.h"

static std::string s_log;
// The constant exists for its initialiser, which registers the listener. It must stay below s_log,
// as statics of one file are initialised in the order they are written.
static const bool s_logs = (engine::Log::Listen([](auto, auto text, auto) { (s_log += text) += '\n'; }), true);

// Widths are in bytes, not characters. "阿" takes three in UTF-8, so "abc阿" in 4 keeps just its
// first, E9; as ASCII it becomes a single question mark; in the two-byte form a width of 8 holds
// four letters.
TEST(ByteStreamBuff, WritesTextsOfFixedWidth) {
    const struct {
        void (ByteStreamBuff::*write)(std::string_view, size_t);
        const char* text;
        size_t width;
        std::string bytes;
        const char* log;
    } cases[] = {
        {&ByteStreamBuff::Write_UTF8String_FixLen, "", 4, Hex("00 00 00 00"), ""},
        {&ByteStreamBuff::Write_UTF8String_FixLen, "阿a", 4, "阿a", ""},
        {&ByteStreamBuff::Write_UTF8String_FixLen, "abc阿", 4, "abc\xE9", "Write_UTF8String_FixLen\n"},
        {&ByteStreamBuff::Write_ASCIIString_Fixlen, "a阿b", 4, Hex("61 3F 62 00"), ""},
        {&ByteStreamBuff::Write_ASCIIString_Fixlen, "abcde", 4, "abcd", "Write_ASCIIString_Fixlen\n"},
        {&ByteStreamBuff::Write_UniCodeString_FixLen, "abcdefgh", 8, Hex("61 00 62 00 63 00 64 00"), "Write_UniCodeString_FixLen\n"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.text);
        ByteStreamBuff stream;
        s_log.clear();
        (stream.*c.write)(c.text, c.width);
        EXPECT_EQ(stream.ToArray(), c.bytes);
        EXPECT_EQ(s_log, c.log);
    }
}

// The forms differ in what they keep: UTF-8 ends at the first zero even if more follows, while the
// ASCII and two-byte forms return their zeros too.
TEST(ByteStreamBuff, ReadsTextsOfFixedWidth) {
    const auto read = [](std::string (ByteStreamBuff::*read)(size_t), std::string_view bytes, size_t width) {
        ByteStreamBuff stream(bytes);
        return (stream.*read)(width);
    };
    EXPECT_EQ(read(&ByteStreamBuff::Read_UTF8String_FixLen, Wide("ab", 4) + "cd", 6), "ab");
    EXPECT_EQ(read(&ByteStreamBuff::Read_UTF8String_FixLen, "abcd", 4), "abcd");
    EXPECT_EQ(read(&ByteStreamBuff::Read_UTF8String_FixLen, "abc\xE9", 4), "abc\uFFFD");  // cut inside a character
    EXPECT_EQ(read(&ByteStreamBuff::Read_UTF8String_FixLen, "ab", 32), "ab");             // the end of the payload
    EXPECT_EQ(read(&ByteStreamBuff::Read_ASCIIString_FixLen, Wide("s1\xFF", 64), 64), Wide("s1?", 64));
    EXPECT_EQ(read(&ByteStreamBuff::Read_UniCodeString_FixLen, Hex("61 00 00 00"), 4), Wide("a", 2));
}

TEST(ByteStreamBuff, NumbersAndCountedForms) {
    ByteStreamBuff stream;
    stream.Write_Float(1);
    // The length comes first with its lowest byte in front, then the float with its highest byte
    // in front: 1.0 is 3F 80 00 00.
    EXPECT_EQ(stream.ToArray(), Hex("04 00 00 00 3F 80 00 00"));
    stream.Write_Double(-2.5);
    stream.Write_Bool(true);
    stream.Write_Short(-2);
    stream.Write_Long(-3);
    stream.Write_UTF8String("阿");
    stream.Write_UniCodeString("阿");
    stream.Write_Bytes("xyz");

    // Nothing in the stream tells what comes next, so the reads have to follow the order of the
    // writes.
    ByteStreamBuff back(stream.ToArray());
    EXPECT_EQ(back.Read_Float(), 1);
    EXPECT_EQ(back.Read_Double(), -2.5);
    EXPECT_TRUE(back.Read_Bool());
    EXPECT_EQ(back.Read_Short(), -2);
    EXPECT_EQ(back.Read_Long(), -3);
    EXPECT_EQ(back.Read_UTF8String(), "阿");
    EXPECT_EQ(back.Read_UniCodeString(), "阿");
    EXPECT_EQ(back.Read_ASCIIString(), "xyz");
    EXPECT_EQ(back.Left(), 0u);
}

TEST(ByteStreamBuff, EndsCleanlyWhenItIsShort) {
    // As lengths these are -1, which is refused, and 2147483647, for which Read_Bytes settles for
    // the one byte there is. A float can't be made from one byte, so it throws.
    const std::string two = Hex("01 02"), negative = Hex("FF FF FF FF 61"), huge = Hex("FF FF FF 7F 61");
    EXPECT_THROW(ByteStreamBuff(two).Read_uInt(), EndOfStream);
    EXPECT_THROW(ByteStreamBuff(negative).Read_Bytes(), EndOfStream);
    EXPECT_EQ(ByteStreamBuff(huge).Read_Bytes(), "a");
    EXPECT_THROW(ByteStreamBuff(huge).Read_Float(), EndOfStream);
}
