/*
 * Checks the mail window against MailCache, which AddMails fills with six mails of known age, flag
 * and contents. A test then taps in the window and looks at the flags in the cache or at the
 * labels on screen. There is no server, so a flag that changes has been changed by the client
 * itself. The fixture opens the window while the box is empty, and mails added later have to
 * appear in the open window.
 */
#include "data/GameTables.h"
#include "helpers.h"
#include "mails.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"
#include "ui/activities/guiMail.h"

namespace game {

struct Mail : Windows {
    // Fetched after the base class has made the windows anew, so it belongs to the manager in use
    // during this test.
    Ref<guiMail> wnd = guiManager::GetWnd<guiMail>();
    Mail() {
        GameKernel::Instance().OnReconnectBegin();
        MakeHero();
        Preferences::Delete("QVGAME_READ_MAIL_0");
        wnd->SelectMail(0);
        guiManager::ShowWnd(eDlgMail);
        Engine::Step(.3f);
        TakeLog();
    }
    ~Mail() override { guiManager::HideWnd(eDlgMail); }

    bool Sees(std::string_view path) { return wnd->Bind(path)->IsActiveInTree(); }
    std::string Read(std::string_view path) { return wnd->Bind<Label>(path)->Text(); }
    bool Tap(std::string_view path) { return Input::Tap("Dialog(Mail)/" + std::string(path)); }
    // Only for a mail that exists, as the result of GetMail is used unchecked. A deleted one is
    // tested through GetMail itself.
    uint Flag(uint id) { return MailCache::Instance().GetMail(id)->ucFlag; }
};

TEST_F(Mail, AnEmptyListSaysSo) {
    EXPECT_TRUE(Sees("image(Empty)") && Sees("text(Empty)"));
    EXPECT_FALSE(Sees("image(Title)") || Sees("image (Reward)") || Sees("Button(Onekey)/red"));
    EXPECT_EQ(Read("text(Cap)"), "0/100");
    EXPECT_FALSE(wnd->IsRedPointLogic(uiGameWnd::AnyRedPoint));
}

TEST_F(Mail, OpensTheNewestAndShowsWhatItBrings) {
    AddMails();
    EXPECT_EQ(wnd->GetSelectMailId(), 1u);
    EXPECT_EQ(Flag(1), eMFRead);
    // The character after the bracket is a zero-width space. It breaks up the colour tag in the
    // hero's name, so the label shows it as plain text.
    EXPECT_EQ(Read("text(Hello)"), "亲爱的凌<\u200b#ff0000>风：");  // a name is no markup
    EXPECT_TRUE(Sees("Button(Get)") && Sees("uiEquipSlot (0)"));
    EXPECT_FALSE(Sees("Button(Del)"));
    // Rows begin at CELL 100 with the newest mail, so 101 is mail 2, 102 is mail 3 and 103 is mail
    // 4, which was already taken.
    EXPECT_TRUE(Sees("CELL 101/image(PageClose)") && Sees("CELL 103/image(got)") && Sees("CELL 103/image(BGRead)"));
    EXPECT_EQ(Read("CELL 102/text(LeaveTime)"), "28天后清除");

    EXPECT_TRUE(Tap("CELL 103"));
    EXPECT_EQ(wnd->GetSelectMailId(), 4u);
    EXPECT_TRUE(Sees("Button(Del)") && !Sees("Button(Get)"));
}

TEST_F(Mail, IsReadOnWhenAWindowAboveItCloses) {
    AddMails();
    // The letter is made long enough to scroll. Its text is changed in the cache directly, so the
    // window has to be told.
    for (int i = 0; i < 200; ++i) MailCache::Instance().GetMail(1)->szContext += "白石";
    wnd->UpdateContextInfo();
    const Ref<ListView> letter = wnd->Bind("text(Desc)");
    letter->ScrollBy(100);
    // The height of the text within the list. It must be the same to the last digit after the
    // description has come and gone.
    const float place = letter->Object()->Child(0)->Position().y;
    guiManager::ShowItem(21221);
    guiManager::HideWnd(eDlgItemDesc);
    Engine::Step(.1f);
    EXPECT_EQ(letter->Object()->Child(0)->Position().y, place);
}

TEST_F(Mail, FollowsTheLanguageWhileItIsOpen) {
    AddMails();
    for (const auto& [language, hello, left] :
        {std::tuple(1, "Dear 凌<\u200b#ff0000>风,", "Days left 28"), {2, "亲爱的凌<\u200b#ff0000>风：", "28天后清除"}}) {
        // The tables change first, so that the windows find the new texts when they are told.
        // Language 2 comes last because the tables are loaded once and serve later tests too.
        Tables().SwitchLanguage(uint(language));
        guiManager::Instance()->SwitchLanguage();
        EXPECT_EQ(Read("text(Hello)"), hello);
        EXPECT_EQ(Read("CELL 102/text(LeaveTime)"), left);
    }
}

TEST_F(Mail, WhatWasOpenedStaysSoWhenItComesAgain) {
    AddMails();
    EXPECT_TRUE(Tap("CELL 101"));
    GameKernel::Instance().OnReconnectBegin();
    guiManager::HideWnd(eDlgMail);
    AddMails();
    // Mail 2 has come as new both times, so its being read is something the client remembered.
    // Mail 6 was never opened and stays new.
    EXPECT_EQ(Flag(2), eMFRead);
    EXPECT_EQ(Flag(6), eMFNew);
}

TEST_F(Mail, TakesDeletesAndGoesOnWithTheNewest) {
    AddMails();
    EXPECT_TRUE(Tap("Button(Get)"));
    EXPECT_EQ(Flag(1), eMFGet);
    EXPECT_TRUE(Tap("Button(Del)"));
    EXPECT_FALSE(MailCache::Instance().GetMail(1));
    EXPECT_EQ(wnd->GetSelectMailId(), 2u);

    EXPECT_TRUE(Tap("Button(DeleteRead)"));  // 4 was taken, 5 read; 2 and 3 bring something, 6 is new
    EXPECT_EQ(MailCache::Instance().GetMailAmount(), 3u);
    // Only 2 and 3 have something to take. Mail 6 brings nothing, so taking everything must leave
    // it new.
    EXPECT_TRUE(Tap("Button(Onekey)"));
    EXPECT_EQ(Flag(2), eMFGet);
    EXPECT_EQ(Flag(3), eMFGet);
    EXPECT_EQ(Flag(6), eMFNew);
}

TEST_F(Mail, NeedsRoomInTheBags) {
    AddMails();
    Player::Self()->GetBackpack().SetOpenSize(4);
    EXPECT_TRUE(Tap("Button(Get)"));
    EXPECT_EQ(Flag(1), eMFRead);
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommon));  // the way to salvage gear, of which there isn't too much
    Player::Self()->GetBackpack().SetOpenSize(0);
    EXPECT_TRUE(Tap("Button(Onekey)"));
    EXPECT_EQ(Flag(1), eMFRead);  // or it would be lost
    Player::Self()->GetBackpack().SetOpenSize(600);
    // Now there is plenty of room for things but none for gear, and this time the dialog has to
    // open.
    Player::Self()->GetEquipBackpack().SetOpenSize(0);
    EXPECT_TRUE(Tap("Button(Get)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommon));
    guiManager::HideWnd(eDlgCommon);
    EXPECT_TRUE(Tap("Button(Onekey)"));
    EXPECT_EQ(Flag(1), eMFGet);
}

TEST_F(Mail, GearNeedsNoRoomAmongThings) {
    DropTable gear;
    gear.id = 999, gear.arrMixID[0] = 31013, gear.arrDropRate[0] = 10000, gear.arrCnt[0] = 1;
    // The row has to be in the tables before a mail refers to it. It stays there after this test,
    // as the tables are loaded only once.
    Tables().Rows().dropTables.push_back(gear);
    AddMails();
    // These are the mails with something still to take. They now bring only gear, which goes into
    // the other bag, so no open place among things is needed.
    for (const uint id : {1, 2, 3}) MailCache::Instance().GetMail(id)->idDropTable = gear.id;
    Player::Self()->GetBackpack().SetOpenSize(0);
    EXPECT_TRUE(Tap("Button(Onekey)"));
    EXPECT_EQ(Flag(1), eMFGet);
}

TEST_F(Mail, AFullBoxIsAlarming) {
    // The same six ids come 17 times and are counted each time: 17 * 6 = 102, just over the 100
    // that fit.
    for (int i = 0; i < 17; ++i) AddMails();
    EXPECT_EQ(Read("text(Cap)"), "102/100");
    Engine::Step(.5f);
    EXPECT_NE(wnd->Bind<Label>("text(Cap)")->Color(), White);
}

}
