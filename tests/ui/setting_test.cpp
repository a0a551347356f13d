/*
 * Works the settings window through taps and widget values, and checks what reaches the stored
 * preferences, the hero's account and the requests to the server. The fixture clears the stored
 * values before it makes a hero and opens the window, because the window reads them when it is
 * shown. Tests therefore close and open it again to see what was kept. Answers of the server are
 * handed straight to GameKernel, so the order in which a request, its answer and an unrelated
 * message arrive is chosen by each test.
 */
#include "engine/device.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/actions/Growth.h"
#include "requests.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/uiFPS.h"

namespace game {

struct Setting : Windows {
    Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgSetting);
    const std::string key = "QVGAME_ZELPH_SETTING_";
    Setting() {
        for (const char* name : {"MUSIC", "SOUND", "GRAPHIC", "MUSIC_ON", "SOUND_ON"}) Preferences::Delete(key + name);
        GameMapManager::Instance()->DestoryPlayer();
        MakeHero();
        Open();
        TakeLog();
    }
    ~Setting() override { guiManager::HideWnd(eDlgSetting); }
    void Open() {
        guiManager::ShowWnd(eDlgSetting);
        Engine::Step(.4f);
    }
    bool Tap(std::string_view path) { return Input::Tap("Dialog(Setting)/" + std::string(path)); }
    // Goes the player's way: the name button brings up the input, and the save button hands the
    // text on. The text itself is set directly, so the step in between lets the window take it in
    // before it is saved. Whether the name is accepted is left to the caller to check.
    void Rename(const std::string& name) {
        EXPECT_TRUE(Tap("Button(Name)"));
        wnd->Bind<TextField>("Input(Name)")->SetText(name);
        Engine::Step(.02f);
        EXPECT_TRUE(Tap("Button(SaveName)"));
    }
};

TEST_F(Setting, BeginsWithDefaultsAndStoresEachChangeAtOnce) {
    const auto music = wnd->Bind<Slider>("Music/Slider");
    const auto check = wnd->Bind<Toggle>("Music/Toggle");
    const auto qualities = wnd->Bind("Quality")->GetBelow<Toggle>();
    EXPECT_FLOAT_EQ(music->Value(), .6f);
    EXPECT_FLOAT_EQ(wnd->Bind<Slider>("Sound/Slider")->Value(), .8f);
    EXPECT_TRUE(check->IsOn() && qualities[2]->IsOn());
    EXPECT_TRUE(Tap("Music/Toggle"));
    music->SetValue(.25f);
    qualities[0]->SetOn(true);
    // The fallback of 1 differs from the expected 0, so a key that was not written cannot pass for
    // a stored "off". The fallback of 2 for GRAPHIC below does the same.
    EXPECT_EQ(Preferences::Int(key + "MUSIC_ON", 1), 0);
    EXPECT_EQ(Preferences::Int(key + "SOUND_ON"), 1);
    EXPECT_FLOAT_EQ(Preferences::Float(key + "MUSIC"), .25f);
    EXPECT_EQ(Preferences::Int(key + "GRAPHIC", 2), 0);
    guiManager::HideWnd(eDlgSetting);
    Open();
    EXPECT_FLOAT_EQ(music->Value(), .25f);
    EXPECT_TRUE(!check->IsOn() && qualities[0]->IsOn() && !qualities[2]->IsOn());

    Preferences::Delete(key + "GRAPHIC");  // half of them is worth nothing
    guiManager::HideWnd(eDlgSetting);
    Open();
    // The .25 stored before no longer counts: once GRAPHIC is missing, the slider is back at its
    // default.
    EXPECT_FLOAT_EQ(music->Value(), .6f);

    // The opposite case: GRAPHIC is there and the volumes are missing. The level must outlive the
    // opening and not be overwritten by the default, 2.
    for (const char* name : {"MUSIC", "SOUND"}) Preferences::Delete(key + name);
    Preferences::SetInt(key + "GRAPHIC", 1);  // the main screen has lowered it on a slow device
    guiManager::HideWnd(eDlgSetting);
    Open();
    EXPECT_TRUE(qualities[1]->IsOn());
    EXPECT_EQ(Preferences::Int(key + "GRAPHIC"), 1);
}

TEST_F(Setting, TheFirstNewNameIsFree) {
    Requests requests;
    _stPlayerData& account = *Hero()->GetPlayerData();
    account.uDiamonds = 0;
    // Neither an empty name nor a refused word may cause a request.
    for (const std::string bad : {"", "admin"}) {
        Rename(bad);
        EXPECT_EQ(requests.Take(), "") << bad;
    }
    Rename("远山 ");  // keyboards put a blank behind a word
    // The account and the button carry the new name before any answer has come.
    EXPECT_EQ(account.szName, "远山");
    EXPECT_EQ(wnd->Bind<Label>("Button(Name)/text")->Text(), "远山");
    EXPECT_EQ(requests.Take(), "213: 0 0 0, 0");

    MSG_INFO_ACTION answer;
    answer.usAction = actionChangeName;
    // The answer brings the diamonds that are left. 499 is one less than the next change of name
    // costs, so the following attempt sends nothing, while exactly 500 is enough.
    answer.uData1 = 499;
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, answer);
    EXPECT_EQ(account.uDiamonds, 499u);
    Rename("近水");
    EXPECT_EQ(account.szName, "远山");
    EXPECT_EQ(requests.Take(), "");
    account.uDiamonds = 500;
    // Twelve characters go in and ten come out. Characters are counted, not bytes, of which each
    // takes three here.
    Rename("近水近水近水近水近水近水");
    EXPECT_EQ(account.szName, "近水近水近水近水近水");  // as much as the server takes
    EXPECT_EQ(requests.Take(), "213: 0 0 0, 0");
}

// The new name is shown in advance, so the old one has to be kept until the server has answered. A
// server tip in that time brings the old name back; after actionChangeName the matter is settled,
// and a later tip changes nothing.
TEST_F(Setting, ARefusedNameGivesWayToTheOldOne) {
    Requests requests;
    _stPlayerData& account = *Hero()->GetPlayerData();
    const auto answer = [](uint action) {
        MSG_INFO_ACTION message;
        message.usAction = uint16_t(action);
        GameKernel::Instance().OnMsgCallback(MSG_ACTION, message);
    };
    account.szName = "近水";
    Rename("远山");
    answer(actionServerMessageTip);
    EXPECT_EQ(account.szName, "近水");
    EXPECT_EQ(wnd->Bind<Label>("Button(Name)/text")->Text(), "近水");
    Rename("远山");
    answer(actionChangeName);
    answer(actionServerMessageTip);  // about something else
    EXPECT_EQ(account.szName, "远山");
    // The accepted change above has written its uData1 over the diamonds, so they are filled up
    // again to pay for this one.
    account.uDiamonds = 500;
    Rename("近水");
    // A tip may also arrive before the acceptance. It takes the name back for the moment, and
    // actionChangeName must then still bring the new one.
    answer(actionServerMessageTip);
    answer(actionChangeName);
    EXPECT_EQ(account.szName, "近水");
}

TEST_F(Setting, TheEleventhTapOnTheTitleShowsTheFrameRate) {
    for (int i = 1; i <= 12; ++i) {
        EXPECT_TRUE(Tap("Button(Title)"));
        // Only the eleventh tap leaves the display on; the twelfth switches it off again.
        EXPECT_EQ(guiManager::GetFPS()->IsEnabled(), i == 11) << i;
    }
}

}
