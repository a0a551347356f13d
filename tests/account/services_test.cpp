/*
 * Checks text conversion, the stored sign-in data and the choice of region without any server. The
 * encoding test works on values alone; the others use preferences, settings and host answers that
 * the whole program shares, so they wipe the preferences before and after. The order inside them
 * matters, since later checks build on what earlier steps have stored.
 */
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/StoredAccount.h"
#include "helpers.h"

TEST(Encoding, KeepsWhatIsGoodAndReplacesTheRest) {
    const std::string broken = "\xEF\xBF\xBD";
    // A character cut short gives one mark, here E9 9B. Bytes that can't form a valid character
    // give one each: two for the overlong C0 AF, three for a surrogate, four for a value above
    // 10FFFF.
    const std::pair<std::string, std::string> cases[] = {{"Ann雾😀", "Ann雾😀"},
        {"a\xFF"
         "b",
            "a" + broken + "b"},
        {"\xE9\x9B", broken}, {"\xC0\xAF", broken + broken}, {"\xED\xA0\x80", broken + broken + broken},
        {"\xF4\x90\x80\x80", broken + broken + broken + broken}, {"", ""}};
    for (const auto& [text, clean] : cases) {
        EXPECT_EQ(CleanUtf8(text), clean);
        EXPECT_EQ(FromUtf16(ToUtf16(text)), clean);
    }
    // Three letters and one ideograph take a unit each, the emoji a pair: 3 + 1 + 2.
    EXPECT_EQ(LengthInUtf16("Ann雾😀"), 6u);
    // Each character has three bytes, so 7 leaves room for two and the third isn't split.
    EXPECT_EQ(ShortenUtf8("雾岭誓约", 7), "雾岭");
    EXPECT_EQ(ShortenUtf8("雾岭", 7), "雾岭");
    EXPECT_EQ(DecodeBase64("eyJyYyI6ImNhcHBsb2cifQ=="), R"({"rc":"capplog"})");
    EXPECT_ANY_THROW(DecodeBase64("<html>"));
    EXPECT_ANY_THROW(DecodeBase64("abc"));
}

TEST(StoredAccount, ReadsWhatEarlierInstallsHaveStored) {
    Preferences::DeleteAll();
    Settings::Set("account.key", "Kq7z");
    std::string account, password;
    EXPECT_FALSE(StoredAccount::GetAccount(account, password));
    StoredAccount::SaveAccount("Ann雾", "pass0001");
    EXPECT_EQ(Preferences::Text("QVGAME_ZELPH_ACCOUNT"), "ttHdkKf7rIh3yM8ui4nPPg==");  // by another program
    EXPECT_TRUE(StoredAccount::GetAccount(account, password));
    EXPECT_EQ(account + " " + password, "Ann雾 pass0001");

    // At the first turn the variable still holds the name read above, so an empty one shows that
    // damaged text clears it.
    for (const char* damaged : {"", "no Base64!", "ttHdkKf7rIg=", "AAAA"}) {
        Preferences::SetText("QVGAME_ZELPH_ACCOUNT", damaged);
        EXPECT_TRUE(StoredAccount::GetAccount(account, password));
        EXPECT_EQ(account, "") << damaged;
    }
    EXPECT_EQ(TakeLog().find("pass0001"), std::string::npos);
    Preferences::DeleteAll();
}

TEST(StoredAccount, KeepsOneIdentity) {
    Preferences::DeleteAll();
    TestHost::device = "phone-7";
    EXPECT_EQ(StoredAccount::GetUUID(), "phone-7");
    // The device no longer names itself, but the first identity was stored.
    TestHost::device = "";
    EXPECT_EQ(StoredAccount::GetUUID(), "phone-7");
    StoredAccount::ClearUUID();
    const std::string made = StoredAccount::GetUUID();
    EXPECT_TRUE(made.starts_with("English-"));
    EXPECT_EQ(std::count(made.begin(), made.end(), '-'), 3);
    // The search starts at 8, behind the prefix English-.
    EXPECT_EQ(made.find_first_not_of("0123456789ABCDEF-", 8), std::string::npos);
    EXPECT_EQ(StoredAccount::GetUUID(), made);
    Preferences::DeleteAll();
}

TEST(ChannelInterface, KnowsTheRegionByChannelUntilTheServiceTells) {
    // An unknown or empty channel counts as Chinese; for IOS the language decides.
    const std::tuple<const char*, const char*, bool> cases[] = {{"taptap", "English", true}, {"TapTap", "English", true},
        {"GooglePlay", "ChineseSimplified", false}, {"IOS", "ChineseSimplified", true}, {"ios", "ChineseTraditional", false},
        {"IOS", "English", false}, {"IOS", "zh-CN", true}, {"other", "English", true}, {"", "English", true}};
    for (const auto& [code, language, isChinese] : cases)
        EXPECT_EQ(ChannelInterface::IsChineseChannel(code, language), isChinese) << code << language;

    Preferences::DeleteAll();
    StoredAccount::SetUrlRoot("");
    StoredAccount::SetAnti(0);
    EXPECT_TRUE(ChannelInterface::IsCN());
    // Once a root is stored, the stored answer decides instead of the channel.
    StoredAccount::SetUrlRoot("https://region.example");
    EXPECT_FALSE(ChannelInterface::IsCN());
    StoredAccount::SetAnti(1);
    EXPECT_TRUE(ChannelInterface::IsCN());
    StoredAccount::SetAnti(0);  // a region that once asked goes on asking
    EXPECT_TRUE(ChannelInterface::IsCN());
    Preferences::DeleteAll();
    EXPECT_EQ(StoredAccount::GetUrlRoot(), "https://region.example");  // or nobody could sign in after a wipe
    // The root outlives the wipe, so later tests would inherit it.
    StoredAccount::SetUrlRoot("");
    StoredAccount::SetAnti(0);

    for (const auto& [answer, isChina] : {std::pair("1", true), {"01", true}, {"0", false}, {"2", false}, {"", false}, {"1x", false}}) {
        HostActivity::Answer("IsChinaChannel", [answer](auto&) { return answer; });
        EXPECT_EQ(ChannelInterface::IsChinaChannel(), isChina) << answer;
    }
}
