/*
 * Checks the chat window in both directions: what it shows of the lines that arrive, and what
 * becomes of those the player sends. Hear puts a line straight into SocialCache and steps one
 * frame, after which the tests read labels, the scrolled place or the red point. The other way, a
 * tap on Send leaves a request for Requests to catch. Cells are numbered from 100, so the tests
 * count on a channel being empty when they start.
 */
#include "helpers.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "requests.h"
#include "ui/activities/guiChat.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

struct Chat : Windows {
    Ref<guiChat> wnd = guiManager::GetWnd<guiChat>();
    Chat() {
        GameKernel::Instance().OnReconnectBegin();
        MakeHero();
        guiManager::ShowWnd(eDlgChat);
        Clock::Pass(3);  // since the last line of another test
        Engine::Step(.3f);
        TakeLog();
    }
    ~Chat() override { guiManager::HideWnd(eDlgChat); }
    static void Hear(uint channel, const std::string& name, const std::string& text, uint idTalker = 5) {
        MSG_INFO_TALK message;
        message.ucChannel = uint8_t(channel);
        message.uData1 = 1;
        message.listTalkInfo.push_back(std::make_shared<_stTalkInfo>(idTalker, 0, "English", name, text));
        SocialCache::Instance().OnMsgCallback_Talk(message);
        Engine::Step(.02f);
    }
};

TEST_F(Chat, ShowsTheLinesOfItsTabAsText) {
    EXPECT_TRUE(wnd->Bind("image(Empty)")->IsActiveInTree());
    Hear(eCCServer, "<b>Ann", "hello <sprite=1> you");
    Hear(eCCWorldGobal, "Bob", "elsewhere");
    // Blanks come out as underscores, and a zero width space after the opening bracket keeps the
    // talker's text from being read as a tag.
    const std::string line = wnd->Bind<Label>("CELL 100/text")->Text();
    EXPECT_NE(line.find("hello_<\u200bsprite=1>_you"), line.npos) << line;
    EXPECT_TRUE(wnd->Bind("CELL 100/image(Local)")->IsActiveInTree());
    EXPECT_FALSE(wnd->Bind("image(Empty)")->IsActiveInTree());
    EXPECT_TRUE(Input::Tap("Dialog(Chat)/Tab 2"));
    Engine::Step(.02f);
    EXPECT_NE(wnd->Bind<Label>("CELL 100/text")->Text().find("elsewhere"), std::string::npos);
    EXPECT_EQ(TakeLog(), "");
}

// Fifty lines fill the cells 100 to 149. A new line moves the list on while its end is in view;
// from the top, cell 100 stays. Opening the window again leads to the newest, 151.
TEST_F(Chat, WhoReadsOlderLinesGoesOnReadingWhileOthersTalk) {
    const Ref<ListView> list = wnd->Bind("List");
    for (int i = 0; i < 50; ++i) Hear(eCCServer, "Ann", "line");
    EXPECT_TRUE(list->Find("CELL 149"));  // the last one
    Hear(eCCServer, "Ann", "and on");
    EXPECT_TRUE(list->Find("CELL 150"));
    list->ScrollToTop();
    Hear(eCCServer, "Ann", "and on");
    Hear(eCCWorldGobal, "Bob", "elsewhere");
    EXPECT_TRUE(list->Find("CELL 100"));
    guiManager::HideWnd(eDlgChat);
    guiManager::ShowWnd(eDlgChat);
    EXPECT_TRUE(list->Find("CELL 151"));
    // A look at the lines just before the last one, which is still seen, while the server answers something else.
    const auto place = [&] { return list->ShownRow(int(SocialCache::Instance().GetChatListAmount(eCCServer)) - 1)->AnchoredPosition().y; };
    list->ScrollBy(-200);
    const float before = place();
    GameKernel::onActionDone(false);
    Engine::Step(.02f);
    EXPECT_EQ(place(), before);

    // The texts are numbers so that neighbouring rows differ. In a full channel a new line pushes
    // out the oldest and shifts the rows by one; the reader must keep both the text and its
    // height.
    for (int i = 0; i < 200; ++i) Hear(eCCServer, "Ann", std::to_string(i));  // the channel is full
    list->ScrollTo(100);
    const auto read = [&] {
        int i = 0;
        while (!list->ShownRow(i)) ++i;
        return std::pair(list->ShownRow(i)->Bind<Label>("text")->Text(), list->ShownRow(i)->AnchoredPosition().y);
    };
    const auto page = read();
    Hear(eCCServer, "Ann", "and on");
    EXPECT_EQ(read(), page);
}

TEST_F(Chat, ARedPointTellsOfEachLineButThoseOfTheGuildsBoard) {
    const Ref<SceneObject> red = guiManager::GetWnd(eUIFight)->Bind("Button(Chat)/red");
    for (uint channel = 0; channel < eCCMAX; ++channel) {  // while the window is open, too
        red->SetActive(false);
        Hear(channel, "Ann", "hello");
        EXPECT_EQ(red->IsActive(), channel != eCCGuildBBS) << channel;
    }
}

TEST_F(Chat, SendsOneLineEveryThreeSeconds) {
    Hero()->GetPlayerData()->uMapLevel = 99;
    Requests server;
    const Ref<TextField> field = wnd->Bind("InputField");
    const auto send = [&](const std::string& text) {
        field->SetText(text);
        EXPECT_TRUE(Input::Tap("Dialog(Chat)/Button(Send)"));
        return server.Take();
    };
    EXPECT_EQ(send("GMADD COIN 500 1"), "53: 2 500 1, 0");  // a command for developers
    EXPECT_EQ(field->Text(), "");
    // No time has passed since the line before, so nothing goes out, and the text stays in the
    // field for another try.
    EXPECT_EQ(send("GMADD DICE 5 0"), "");
    EXPECT_EQ(field->Text(), "GMADD DICE 5 0");
}

// A line counts as delivered once it is heard back from the hero's own role; otherwise the lost
// link puts it back into the field. The three seconds let the second round send at all.
TEST_F(Chat, WhatALostLinkTookAlongStandsInTheFieldAgain) {
    Hero()->GetPlayerData()->uMapLevel = 99;
    Requests server;
    const Ref<TextField> field = wnd->Bind("InputField");
    for (const bool isHeard : {true, false}) {
        field->SetText("hello");
        Clock::Pass(3);
        EXPECT_TRUE(Input::Tap("Dialog(Chat)/Button(Send)"));
        if (isHeard) Hear(eCCServer, "I", "hello", Me()->idRole);
        Network::onLinkLost();
        EXPECT_EQ(field->Text(), isHeard ? "" : "hello");
        guiManager::HideWnd(eDlgReconnect);
    }
}

}
