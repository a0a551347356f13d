/*
 * Follows letters from the server's store to the client's cache and back: reading, taking what
 * they bring, deleting, and finding them again at the next login. Promises come in through the
 * accounts, as the web service would leave them, and turn into letters when the hero enters or
 * asks. The last test fills the server's box by hand and checks which letters survive the next
 * login.
 */
#include "actors/Account.h"
#include "helpers.h"
#include "net/MailCache.h"
#include "net/actions/Platform.h"
#include "net/actions/Social.h"
#include "net/eMyRoleMask.h"

TEST_F(ClientTest, AHeroFindsMailTakesWhatItBringsAndDeletesIt) {
    LoadGameTables();
    Enter();
    ASSERT_TRUE(Within(5, [&] { return MailCache::Instance().GetMailAmount() == 3; })) << s_log;
    const auto welcome = MailCache::Instance().GetMail(3);
    Net().Request_Mail_Action(actionMailGetContext, 3);
    ASSERT_TRUE(Within(5, [&] { return welcome->szTitle == "Welcome to Mistridge"; })) << welcome->szTitle;

    // Who reads traditional Chinese is written to in it, whatever the server's own language is.
    const uint language = Tables().GetLanguageCode();
    Tables().SwitchLanguage(3);
    Here().language = "ChineseTraditional";
    // The same letter is asked for again, and the new title has to appear in the object fetched
    // above.
    Net().Request_Mail_Action(actionMailGetContext, 3);
    EXPECT_TRUE(Within(5, [&] { return welcome->szTitle == "歡迎來到霧嶺"; })) << welcome->szTitle;
    Tables().SwitchLanguage(language);
    Here().SendTip("钻石不足");
    EXPECT_TRUE(Within(5, [] { return !s_seen.notices.empty() && s_seen.notices.back().second == "鑽石不足"; }));

    const uint diamonds = Here().Player().uDiamonds;
    // Two requests for letter 3 may bring 20 diamonds only once, and letter 99, which doesn't
    // exist, brings nothing.
    for (int i = 0; i < 2; ++i) Net().Request_Mail_Action(actionC2SMailGetItem, 3);  // once only
    Net().Request_Mail_Action(actionC2SMailGetItem, 99);
    MailCache::Instance().DeleteMail(1);
    ASSERT_TRUE(Within(5, [&] { return Here().role->mails.size() == 2; }));
    EXPECT_EQ(Here().Player().uDiamonds, diamonds + 20);
    EXPECT_EQ(Here().role->account->GetBackpack().QueryItemAmount(1), 0u);  // diamonds are no thing in a bag

    SocketManager::Instance().Close();
    Net().AutoReconnect();
    ASSERT_TRUE(Within(5, [&] { return s_seen.entered == 2 && MailCache::Instance().GetMailAmount() == 2; }));
    // The mark came back from the server at the new login, so he can't take the gift again.
    EXPECT_EQ(MailCache::Instance().GetMail(3)->ucFlag, eMFGet);
}

TEST_F(ClientTest, WhatTheWebServicePromisedComesWithoutBeingAskedFor) {  // a link may have been lost before he could
    constexpr uint code = 80403, invitation = 80201;
    Enter();
    ASSERT_TRUE(Within(5, [] { return MailCache::Instance().GetMailAmount() == 3; }));
    const std::string hero = std::to_string(Here().Player().idRole);
    // He enters once to get his letters and an id for the promises to name, and leaves, so that
    // only the next login can deliver them.
    Leave();
    accounts.Once("tester01", hero + " redeemed BEACON", code);
    accounts.Once("tester01", hero + " has a friend", invitation);
    Enter();
    ASSERT_TRUE(Within(5, [] { return MailCache::Instance().GetMailAmount() == 5; })) << MailCache::Instance().GetMailAmount();
    EXPECT_EQ(Here().role->mails.back()->idDropTable, invitation);
    EXPECT_TRUE(Within(5, [&] { return Here().Player().uMyFlag >> eRecommendGetReward & 1; }));  // it opens a gift of each day

    accounts.Once("tester01", hero + " redeemed LANTERN", code);
    // Asked for twice but promised once, so five letters become six and no more.
    for (int i = 0; i < 2; ++i) Net().Request_World_Action(actionNewCooMailCTS, code);  // when he can, it is one letter all the same
    ASSERT_TRUE(Within(5, [] { return MailCache::Instance().GetMailAmount() == 6; }));
    EXPECT_FALSE(Within(1.5, [] { return MailCache::Instance().GetMailAmount() > 6; }));
}

TEST_F(ClientTest, AFullBoxKeepsWhatHasSomethingToGive) {
    constexpr uint others = 80, old = 10;
    // With 40 gifts the 80 others must shrink to 60 to make 100. With 120 or 1500 the gifts alone
    // exceed that, and all of them stay.
    for (const uint gifts : {40u, 120u, 1500u}) {  // one message carries some 1400
        Enter();
        auto& mails = Here().role->mails;
        mails.clear();
        const auto write = [&](uint amount, uint idDropTable, uint age) {
            for (; amount; --amount) {
                const auto mail = mails.emplace_back(std::make_shared<_stMailInfo>());
                // Taken after the letter was added, so ids start at 1: the old ones are 1 to 10,
                // the gifts follow, then the rest.
                mail->idMail = uint(mails.size());
                mail->idDropTable = idDropTable;
                mail->uCreateTime = server->Now() - age;
            }
        };
        // 31 days are too old even for a letter with a gift, while 20 days are not.
        write(old, 2001, 31 * Calendar::Day);
        write(gifts, 2001, 20 * Calendar::Day);
        write(others, 0, Calendar::Day);
        Leave();
        Enter();
        EXPECT_TRUE(Within(5, [&] { return MailCache::Instance().GetMailAmount() == std::max(gifts, 100u); }))
            << MailCache::Instance().GetMailAmount();
        for (uint id = 1; id <= old + gifts; id++) EXPECT_EQ(bool(MailCache::Instance().GetMail(id)), id > old) << id;
        Leave();
    }
}
