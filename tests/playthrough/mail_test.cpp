/*
 * Takes letters through their whole life: read, gift looked at and taken, deleted one by one or
 * all together. The client's MailCache is the measure throughout, with 3 letters at first, 2 after
 * one is deleted, 7 after the server sends five more, and 0 at the end. A second run on the same
 * device then logs in with the existing role and checks that the server still has none.
 */
#include "Gamer.h"
#include "actors/Player.h"
#include "app/Format.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"
#include "server/Mail.h"
#include "ui/framework/guiManager.h"

using namespace game;

// The practice server greets every newcomer with three letters, two of which bring something.
TEST(Playthrough, TheMailIsReadTakenAndDeleted) {
    Device device;
    device.Play([](Gamer& gamer) {
        const auto mails = [] { return MailCache::Instance().GetMailAmount(); };
        const auto closeReward = [&] {
            gamer.Until("what he got", [] { return guiManager::IsOpen(eDlgCommonShow); });
            guiManager::HideWnd(eDlgCommonShow);
        };
        gamer.EnterAsNewcomer();
        gamer.Until("the letters", [&] { return mails() == 3; });
        guiManager::ShowWnd(eDlgMail);
        // The row is searched for by its kind of content, so one such letter must be among the
        // three. Found at index 2, it is tapped as CELL 102.
        uint row = 0;  // a later second would put it above the others
        while (!MailCache::Instance().GetMailByIdx(row)->isDynamicContext()) ++row;
        gamer.Tap(Format("Dialog(Mail)/CELL {0}", {100 + row}));
        gamer.Until("the text", [&] { return gamer.Read("Dialog(Mail)/text(Desc)").starts_with("One beacon"); });
        gamer.Picture("mail_1_open");
        gamer.Tap("Dialog(Mail)/uiEquipSlot (0)");
        gamer.See("Dialog(ItemDesc)");
        gamer.Picture("mail_2_gift");
        gamer.Tap("Dialog(ItemDesc)/Button(Close)");
        gamer.Tap("Dialog(Mail)/Button(Get)");
        closeReward();
        gamer.See("Dialog(Mail)/Button(Del)");
        gamer.Picture("mail_3_taken");
        gamer.Tap("Dialog(Mail)/Button(Del)");
        EXPECT_EQ(mails(), 2u);

        std::string lines;
        // The doubled backslash puts the two characters \n into the text. JSON turns them into a
        // line break, while a real one inside its string would not be allowed.
        for (int day = 1; day <= 12; ++day) lines += "Day " + std::to_string(day) + "\\n";
        StoredRole& role = *gamer.server.Sessions().at(0)->role;
        for (int i = 0; i < 5; ++i)
            SendMail(gamer.server, role, eMailTypeSystem, 2001,
                R"({"cnt":"","cnc":"","ent":"A letter whose title is wider than a row of the list","enc":")" + lines + "\"}");
        // Two were left and five were sent.
        gamer.Until("more letters", [&] { return mails() == 7; });
        gamer.Tap("Dialog(Mail)/CELL 101");
        gamer.Until("its text", [&] { return gamer.Read("Dialog(Mail)/text(Desc)").starts_with("Day 1"); });
        gamer.Picture("mail_4_long");

        gamer.Tap("Dialog(Mail)/Button(Onekey)");
        closeReward();
        gamer.Picture("mail_5_all_taken");
        gamer.Tap("Dialog(Mail)/Button(DeleteRead)");
        gamer.Until("no red point", [&] { return !gamer.Sees("Dialog(Mail)/Button(Onekey)/red"); });
        // The first row is taken each time, because the others move up when it is deleted. The
        // loop ends when the cache is empty.
        while (mails()) {  // those that are still unread
            gamer.Tap("Dialog(Mail)/CELL 100");
            gamer.Tap("Dialog(Mail)/Button(Del)");
        }
        gamer.See("Dialog(Mail)/image(Empty)");
        gamer.Picture("mail_6_empty");
        gamer.Tap("Dialog(Mail)/Button(Close)");
        EXPECT_FALSE(gamer.Sees("Dialog(Mail)"));
    });
    // This time he picks his role from the list instead of entering as a newcomer, so no letters
    // of welcome are due.
    device.Play([](Gamer& gamer) {  // the server has kept what was done
        gamer.AwaitServers();
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Select)/RoleList");
        gamer.Picture("roles");
        gamer.Tap("Page(Select)/Button(Enter)");
        gamer.Until("the hero", [] { return bool(Player::Self()); });
        // Gives letters time to arrive; without it a count of 0 could just mean that they were not
        // here yet.
        gamer.Wait(.5);
        EXPECT_EQ(MailCache::Instance().GetMailAmount(), 0u);
    });
}
