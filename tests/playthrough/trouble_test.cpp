// The way in while something is wrong: the player always reads what it is, and can go on.
#include "Gamer.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/actions/Link.h"
#include "tests/server_program.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"
#include <csignal>
#include <filesystem>
#include <sys/resource.h>

using namespace game;

// Lets one thing go wrong at a time and follows the player through it: a web service that fails or
// talks nonsense, a game server that refuses, keeps silent or dies, an account that is gone, a
// full disk. The trouble is prepared before the tap that meets it; then its dialog is awaited,
// confirmed and left behind. Several runs on one device share what it has stored, so a later run
// begins with the earlier one's account. Here the agreement is ticked before the guest button is
// used.
static void SignIn(Gamer& gamer) {
    gamer.Tap("Page(SignIn)/Toggle(Agree)");
    gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
}

TEST(Playthrough, AWebServiceInTroubleIsTold) {
    Device device;
    device.Play([](Gamer& gamer) {
        constexpr std::string_view dialog = "Dialog(QVAccount)/Dialog", text = "Dialog(QVAccount)/Dialog/text(Dialog)";
        gamer.web.Script("cappregion", {"", 503});
        gamer.See(dialog);
        EXPECT_EQ(gamer.Read(text), guiManager::GetGameText(9000));
        gamer.Picture("trouble_1_no_service");
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");

        // Such a network answers a request with its own web page, so something arrives, but not
        // what the sign-in expects. The 2000 letters make it a long text as well.
        const std::string page = "<html><body><h1>Sign in to this café's network</h1><p>" + std::string(2000, 'x') + "</p></body></html>";
        gamer.web.Script("capplogin", {page});
        SignIn(gamer);
        gamer.See(dialog);
        // Only the beginning is compared, because more may follow the known sentence; the message
        // for the missing service above has to match in full.
        EXPECT_TRUE(gamer.Read(text).starts_with(guiManager::GetGameText(9012)));
        gamer.Picture("trouble_2_nonsense");
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");

        // It claims success and brings nothing else, so the word alone mustn't carry him past the
        // sign-in.
        gamer.web.Script("capplogin", PracticeWeb::Wrap({{"result", "success"}}), 1);
        gamer.See("Page(SignIn)");
        // SignIn isn't called a second time: the agreement is already ticked, and another tap on a
        // toggle could take it back.
        gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
        gamer.See(dialog);
        gamer.Picture("trouble_3_half_an_answer");
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");

        // An empty body with the status 200: a good status doesn't make it an answer, so the
        // dialog has to come here, too.
        gamer.web.Script("capplogin", {"", 200, 4});
        gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
        gamer.Wait(1);
        gamer.Picture("trouble_4_slow");
        gamer.See(dialog);
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
        gamer.See(dialog);
        gamer.Picture("trouble_5_new_guest");
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        gamer.See("Window(Login)/Button(Start)");
    });
    device.Play([](Gamer& gamer) {  // with an account, but without the service
        gamer.web.Script("capplogin", {"", 503});
        gamer.AwaitServers();  // the last ones
        gamer.Picture("trouble_6_last_servers");
    });
    device.Play([](Gamer& gamer) {
        // The tip is itself a JSON text with one sentence for each language, carried as a plain
        // string within the answer.
        gamer.web.Script("capplogin",
            PracticeWeb::Wrap({{"result", "stop"}, {"updatetip", R"({"cn":"预计今天18:00恢复。","en":"We are back at 18:00."})"}}));
        gamer.See("Dialog(QVAccount)/Dialog");
        gamer.Picture("trouble_7_maintained");
    });
}

TEST(Playthrough, AGameServerInTroubleIsTold) {
    Device device;
    device.Play([](Gamer& gamer) {
        SignIn(gamer);
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        // Every choice goes through the list again and ends with a tap on Start, so a caller only
        // names the row.
        const auto choose = [&](const char* cell) {
            gamer.Tap("Window(Login)/Button(Server)");
            gamer.Tap(std::string("image(ServerList)/List/") + cell);
            gamer.Tap("Window(Login)/Button(Start)");
        };
        choose("CELL 103");  // nobody listens there
        gamer.See("Dialog(Common)");
        gamer.Picture("trouble_8_no_server");
        gamer.Tap("Dialog(Common)/Button (Confrim)");  // once more
        // The second attempt fails like the first, and the player must be asked again and not be
        // left without a dialog.
        gamer.See("Dialog(Common)/Button (Confrim)");
        gamer.Tap("Dialog(Common)/Button (Close)");  // or another server

        choose("CELL 102");
        gamer.Wait(.5);
        gamer.Picture("trouble_9_full");

        gamer.server.Script(MSG_CONNECT, [](Session& session) { session.Kick(actionKickWaitingMoment); });
        choose("CELL 100");
        gamer.See("Dialog(Common)");
        gamer.Picture("trouble_10_refused");
        gamer.Tap("Dialog(Common)/Button (Close)");

        // The message is taken and nothing is sent back. The client has to notice the silence by
        // itself and lift its mask, or he could never tap Start again.
        gamer.server.Script(MSG_CONNECT, [](Session&) {});  // without an answer
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.Wait(2);
        gamer.Picture("trouble_11_silent");
        gamer.Until("the mask to go", [] { return !guiManager::IsOpen(eDlgScreenTip); });
        gamer.Tap("Window(Login)/Button(Start)");  // he can't yet
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Create)");

        // The link breaks before a hero has been made. He is taken back to the login window, and
        // confirming there must lead him to the same page of creation.
        gamer.server.Sessions().at(0)->connection.Close();
        gamer.Until("the login window", [] { return guiManager::IsOpen(eUILoginType); });
        gamer.See("Dialog(Common)");
        gamer.Picture("trouble_12_lost");
        gamer.Tap("Dialog(Common)/Button (Confrim)");
        gamer.See("Page(Create)");
    });
}

TEST(Playthrough, AServerThatComesBackFindsHimAsHeWas) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.EnterAsNewcomer();
        gamer.Until("the first coins", [] { return Hero()->GetCoin() > 0; });
        GameRounds::Instance().TellKills();
        // Both sides have to agree before the server is stopped. Otherwise the coins noted below
        // could include some that it had never heard of, and their loss would say nothing about
        // its records.
        gamer.Until("the server to know", [&] { return gamer.server.Sessions().at(0)->Player().uCoin == Hero()->GetCoin(); });
        const uint coins = Hero()->GetCoin();
        guiManager::ShowWnd(eDlgRelive);  // he falls just then
        gamer.StopServer();
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");  // nobody is there
        gamer.See("Dialog(Common)/Button (Confrim)");
        gamer.Picture("trouble_13_no_server_yet");
        // The server is back before the second tap, so that the same button which has just failed
        // now succeeds.
        gamer.StartServer();
        gamer.Tap("Dialog(Common)/Button (Confrim)");
        gamer.StandOnTheRoad();
        EXPECT_GE(Hero()->GetCoin(), coins);
        gamer.Until("a fight", [=] { return Hero()->GetCoin() > coins; });
    });
}

TEST(Playthrough, AServerThatIsKilledInTheFightTakesNothingBack) {
    Device device;
    device.Play([](Gamer& gamer) {
        const std::string folder = Application::DataFolder() + "/program";
        std::filesystem::create_directories(folder);
        // A program of its own can be killed in the middle of its work, unlike the server within
        // the test. Both starts use this one folder, so the second finds what the first has
        // stored.
        ServerProgram program(folder);
        program.Start();
        gamer.StopServer();
        // Both roots lead to the new program, so it doesn't matter which of them the client asks.
        // They must be set before he signs in.
        for (const char* root : {"web.global", "web.china"}) Settings::Set(root, "http://127.0.0.1:" + std::to_string(program.webPort));
        gamer.SignInAsGuest();
        gamer.StartAsAda();
        const uint before = Hero()->GetCoin();
        gamer.Until("the first coins", [&] { return Hero()->GetCoin() > before; });
        program.Kill();
        gamer.See("Dialog(Reconnect)/Button (Confrim)");
        gamer.Wait(5);  // he fights on
        // Counted after five seconds without a server, so the sum includes what he won while
        // nobody could record it.
        const uint coins = Hero()->GetCoin();
        gamer.Picture("trouble_14_killed");
        program.Start();
        const Ref<Player> hero = Hero();
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        // The reference turns false when the old hero is gone. Without this wait the checks below
        // could still read him, with his old coins, and pass before the server's record had
        // arrived.
        gamer.Until("the server's record of him", [&] { return !hero; });
        gamer.StandOnTheRoad();
        // The server's record may come with fewer coins at first, so what he won alone is given
        // time to be added again.
        gamer.Until("what he had won", [&] { return Hero()->GetCoin() >= coins; }, 10);
        EXPECT_EQ(Hero()->GetName(), "Ada");
    });
}

TEST(Playthrough, WhoseAccountWasDeletedElsewhereSignsInAnew) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        // The account is copied into a string of its own, so that the key doesn't hang on the
        // session whose record is being removed.
        gamer.server.Players().Remove(std::string(gamer.EnterAsNewcomer().account));
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.Tap("Dialog(Common)/Button (Confrim)");
        gamer.See("Dialog(QVAccount)/Dialog");
        // He must read the reason and not just meet a closed door; only after that does the
        // sign-in page come back.
        EXPECT_EQ(gamer.Read("Dialog(QVAccount)/Dialog/text(Dialog)"), guiManager::GetGameText(9003));
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        gamer.See("Page(SignIn)");
    });
}

TEST(Playthrough, AFullDiskIsToldAndKeepsNobodyFromPlaying) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.SignInAsGuest();  // or there would be no account
        // A write beyond the limit raises this signal, which would end the process by default.
        // Ignored, it lets the write fail with an error that the game can handle.
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit limit;
        getrlimit(RLIMIT_FSIZE, &limit);
        // Only the soft limit drops to 0. The hard one stays as it was, because a process without
        // special rights can't raise it again afterwards.
        const rlimit none{0, limit.rlim_max};
        // The limit holds for the whole process, so any file that the test itself wrote from here
        // on would fail as well.
        setrlimit(RLIMIT_FSIZE, &none);
        gamer.StartAsAda();
        gamer.Until("the first coins", [] { return Hero()->GetCoin() > 0; });
        Preferences::SetInt("something", 1);
        EXPECT_FALSE(Preferences::SaveNow());
        const std::string warning = Tables().GetGameTextByORG("存储空间不足，请清理手机，否则账号和设置会丢失");
        // The warning may stand in either of two lines, so both are tried; a line is read only if
        // it can be seen.
        const auto reads = [&](const char* line) { return Gamer::Sees(line) && gamer.Read(line) == warning; };
        gamer.Until("the warning", [&] { return reads("text(Tip0)") || reads("text(Tip1)"); }, 5);
        // The limit is lifted before the pause, so that whatever is stored then, or by the next
        // run, finds room.
        setrlimit(RLIMIT_FSIZE, &limit);  // he has made room
        Engine::SetPaused(true);
    });
    // A new start on the same device must still know the account and the hero, although saving had
    // failed for a while.
    device.Play([](Gamer& gamer) {
        gamer.AwaitServers();
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.Tap("Button(Enter)");
        gamer.StandOnTheRoad();
        EXPECT_EQ(Hero()->GetName(), "Ada");
    });
}
