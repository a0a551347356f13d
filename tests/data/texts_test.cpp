/*
 * Checks texts and names that depend on the player's language. The language is settled when a
 * DataManager is created, from the stored code or else from the system, so tests that change it
 * store the code first, then make a new manager and read the table again.
 */
#include "data/GameText.h"
#include "tables.h"

using namespace game;

// Columns 1 to 3 belong to language codes 1 to 3. In the texts <end> stands for a line break and ~
// for a comma, which would cut the cell. Id 6 is there twice, and the first row wins.
static const std::string Texts = "id\r\n5,Two<end>lines~ one,两行\n一~二,兩行\r\n6,Second,重名,二\r\n6,Third,重名,三\r\n0,No row,无,無\r\n";

TEST_F(TablesTest, GiveTextsInThePlayersLanguage) {
    data->ReadTable("cfg/gametext", Texts);
    EXPECT_EQ(data->GetGameText(5), "Two\nlines, one");
    EXPECT_EQ(data->GetGameText(6), "Second");
    EXPECT_EQ(data->GetGameText(7, "none"), "none");
    GameText text;
    EXPECT_EQ(text.GetText(), "");
    text.SetOrgText("两行\\n一~二");  // as records write it
    EXPECT_EQ(text.GetText(), "Two\nlines, one");
    EXPECT_EQ(data->GetGameTextByORG(text.GetOrgText(), 2), "两行\n一,二");
    text.SetOrgText("无");
    // Id 0 makes no record, so this word is unknown. A GameText then shows nothing, while the
    // direct lookup below gives the word back.
    EXPECT_EQ(text.GetText(), "");
    EXPECT_EQ(data->GetGameTextByORG("无"), "无");  // a button keeps its word with an operator's texts, which don't know it

    // 9 is damaged: as on the first start.
    for (auto [code, want] : {std::pair(0, "重名"), {1, "Second"}, {2, "重名"}, {3, "二"}, {9, "Second"}}) {
        // Code 0 gives the same text as code 2.
        Preferences::SetInt("LanguageCode", code);
        DataManager::ReleaseInstance();
        data = SceneObject::Create("Data")->Add<DataManager>();
        data->ReadTable("cfg/gametext", Texts);
        EXPECT_EQ(data->GetGameText(6), want) << code;
    }
}

static std::string s_locale;
struct Phone : Host {
    std::string Locale() override { return s_locale; }
};

TEST_F(TablesTest, ChooseTheSystemsLanguageAtFirst) {
    Host::Use(std::make_unique<Phone>());
    for (auto [locale, code] : {std::pair("zh_TW", 3u), {"zh_CN", 2u}, {"en_GB", 1u}, {"", 1u}}) {
        s_locale = locale;
        // A stored code would win over the system's language, so it has to go before the manager
        // is made.
        Preferences::Delete("LanguageCode");
        DataManager::ReleaseInstance();
        data = SceneObject::Create("Data")->Add<DataManager>();
        EXPECT_EQ(data->GetLanguageCode(), code) << locale;
    }
    // Put the plain host back, or later tests would still ask Phone.
    Host::Use(std::make_unique<Host>());
}

TEST_F(TablesTest, NameAHeroWithoutBadWords) {
    data->ReadTable("cfg/badname", "bad words\r\nevil\r\n\r\nfool\r\n");  // an empty word would be in every name
    EXPECT_TRUE(data->CheckBadName("an evil name"));
    EXPECT_EQ(log, std::vector<std::string>{"0BADNAME "});
    // Upper and lower case differ here, so "Evil" passes. The names below rely on it.
    EXPECT_FALSE(data->CheckBadName("Evil"));
    EXPECT_EQ(data->FilterBadName("evil, foolfool"), "****, ********");

    EXPECT_EQ(data->GetRandomName(), "");
    std::string names = "id,name\r\n";
    // Each block of rows holds one word, so the result is certain whichever row is drawn: language
    // 1 meets "Evil", language 2 joins an "A" and a "b", and language 3 meets only the bad "evil".
    for (int i = 0; i < 15000; ++i) names += "," + std::string(i < 1001 ? "A" : i < 5000 ? "b" : i < 10000 ? "Evil" : "evil") + "\r\n";
    data->ReadTable("cfg/name", names);
    EXPECT_EQ(data->GetRandomName(), "Evil");
    data->SwitchLanguage(2);
    data->ReadTable("cfg/name", names);
    EXPECT_EQ(data->GetRandomName(), "Ab");
    data->SwitchLanguage(3);
    data->ReadTable("cfg/name", names);
    EXPECT_EQ(data->GetRandomName(), "");  // all are bad: given up some time
}
