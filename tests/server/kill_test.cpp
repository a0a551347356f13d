// What the practice server has answered is there at its next start, whenever it is killed. KILLS=100 asks more often.
#include "../server_program.h"
#include "app/Encoding.h"
#include "net/Enumerations.h"
#include "net/HttpClient.h"
#include "net/actions/Platform.h"
#include "net/actions/Social.h"
#include "raw_client.h"
#include "server/Rivals.h"
#include "server/web/PracticeWeb.h"
#include <atomic>
#include <fcntl.h>
#include <filesystem>
#include <random>
#include <sys/file.h>

// Lets twelve raw clients play against a real server process, kills it at a random moment and
// compares its files with what the clients had heard. In each client an answer leads to the next
// question: connect response, login, role list, hero, round, then friends without end, so at most
// one friend request is open when the server dies. Only that one may be in doubt afterwards; the
// rest must agree. The other tests hang the process, or start a second one on the same folder.
struct Asker {
    Asker(const ServerProgram& program, std::string account) : account(std::move(account)), link(program.linkPort) {}

    void Play() {
        for (const sSocketData& frame : link.Receive()) Hear(frame);
    }
    void Hear(const sSocketData& frame) {
        switch (frame._protocallType) {
        case MSGSCK_CONNECT_RESPONSE: return Login(frame._data);
        case MSG_ROLELIST: return OnRoles(frame._data);
        case MSG_MAIL: {
            MSG_INFO_MAIL message;
            message.Debuff(frame._data);
            for (const auto& mail : message.listMailHeader) mails.insert(mail->idMail);
            return;
        }
        case MSG_ROUND: return Ask();
        case MSG_FRIENDLIST: {
            MSG_INFO_FRIEND_LIST message;
            message.Debuff(frame._data);
            // Only a list that announces a newcomer answers Ask, and the newcomer stands first in
            // it. Going on after other lists would put a second request on the way, and asked
            // could no longer name the only one in doubt.
            if (!message.ucNewAddFlag) return;
            friends.push_back(message.listFriends.at(0)->idRole);
            return Ask();
        }
        case MSG_WACTION: {
            MSG_INFO_WACTION message;
            message.Debuff(frame._data);
            // A deletion that removes nobody from friends asks nothing further, so a stray one
            // can't start a second chain of questions.
            if (message.usAction == actionC2WFriendDelete && std::erase(friends, message.uData1)) Ask();
        }
        }
    }
    void Login(std::string_view payload) {
        MSG_INFO_CONNECT_RESPONSE hello;
        hello.Debuff(payload);
        MSG_INFO_CONNECT message;
        message.szAccount = account, message.szPassword = "secret";
        message.szSession = hello.szSession;
        message.idServer = 1;
        link.Send(MSG_CONNECT, message.Buff());
    }
    void OnRoles(std::string_view payload) {
        MSG_INFO_ROLELIST message;
        message.Debuff(payload);
        for (const auto& role : message._arrInfo) heroes.push_back(role->idRole);
        MSG_INFO_ROLE request;
        // An empty list asks for a new hero with id 0. If a list comes again, the same code finds
        // the hero in it and selects him.
        request.uAction = heroes.empty() ? eNewRole : eSelectRole;
        request.stRoleRegInfo.idRole = heroes.empty() ? 0 : heroes[0];
        request.stRoleRegInfo.szName = "Hero " + account;
        link.Send(MSG_ROLE, request.Buff());
    }
    void Ask() {  // for another friend; from some on the first one leaves
        MSG_INFO_WACTION message;
        const bool isFull = friends.size() == 5;
        // He adds five rivals, FIRST_RIVAL + 1 to + 5. The sixth call removes + 1, the seventh
        // adds + 6, and so on. A removal leaves next as it is, and the remainder keeps the ids
        // within RIVALS.
        asked = isFull ? friends[0] : FIRST_RIVAL + 1 + next++ % RIVALS;
        static_cast<ActionHeader&>(message) = {uint16_t(isFull ? actionC2WFriendDelete : actionC2WFriendFriendAdd), 0, asked};
        link.Send(MSG_WACTION, message.Buff());
        // Counted when the next question goes out, since each call follows something the server
        // said.
        answers++;
    }

    const std::string account;
    RawClient link;
    List<uint> heroes, friends;  // as he was told
    std::set<uint> mails;
    // The friend whose adding or removing may be half done at the kill; the test exempts him from
    // both comparisons.
    uint asked = 0, next = 0, answers = 0;
};

struct KillTest : ClientTest {
    const std::string folder = Application::DataFolder() + "/program";
    ServerProgram program{folder};
    static constexpr uint GIFT = 80403;  // of the code BEACON

    static void RedeemCode(const std::string& root, Asker& player, bool& isPromised) {  // on the web, after signing in there
        // Both requests end long after this method has returned, so root is copied into ask, and
        // ask into the first callback. The player and isPromised stay references: the caller must
        // keep them until nothing is unanswered.
        const auto ask = [root, &player](const char* operation, const char* action, std::function<void(const Json&)> then) {
            const std::string& name = player.account;
            WebService::Post(root,
                {{"rc", operation}, {"action", action}, {"openid", name}, {"openkey", "secret"}, {"account", name}, {"devid", name},
                    {"signtoken", CleanUtf8(WebService::ASCIIOR_ENC(name))}, {"lan", "English"}, {"idplayer", player.heroes[0]},
                    {"data1", "0"}, {"data2", "BEACON"}, {"data3", ""}},
                5, [then](const HttpRequest&, const HttpResponse& response) {
                    if (response.IsSuccess()) then(WebService::Read(response.text));
                });
        };
        ask("capplogin", "login", [=, &player, &isPromised](const Json&) {
            ask("cappcoo", "commandget", [&](const Json& reply) {
                // The promise counts from this reply on, even if the kill comes before the letter
                // can be asked for over the link.
                isPromised = WebService::Text(reply.at("result")) == "success" && reply.at("res") == 0;
                MSG_INFO_WACTION message;
                static_cast<ActionHeader&>(message) = {actionNewCooMailCTS, 0, GIFT};
                player.link.Send(MSG_WACTION, message.Buff());
            });
        });
    }
};

TEST_F(KillTest, AHungServerIsALostOneUntilItGoesOn) {
    std::filesystem::create_directories(folder);
    program.Start();
    ServerList::Instance().ClearServerListInfo();
    List(1, program.linkPort);
    Enter();
    HearSign();
    program.Hang(true);
    EXPECT_TRUE(Within(60, [] { return s_seen.lost == 1; }));
    Net().AutoReconnect();
    EXPECT_TRUE(Within(20, [] { return s_seen.lost == 2; }));
    program.Hang(false);
    Net().AutoReconnect();
    EXPECT_TRUE(Within(5, [] { return s_seen.entered == 2; }));
}

TEST_F(KillTest, ASecondServerLeavesTheFilesOfTheFirstAlone) {
    std::filesystem::create_directories(folder);
    program.Start();
    // A second name for the same file. Had the second server put a new file in its place, heroes
    // and written would no longer be one file, even with equal contents.
    std::filesystem::create_hard_link(folder + "/heroes", folder + "/written");
    EXPECT_THROW(ServerProgram(folder).Start(), std::runtime_error);
    EXPECT_TRUE(std::filesystem::equivalent(folder + "/heroes", folder + "/written"));
    const int place = open(folder.c_str(), O_RDONLY);
    EXPECT_EQ(flock(place, LOCK_EX | LOCK_NB), 0);  // a client whose folder it is stores there, too, and would wait for its end
    close(place);
}

TEST_F(KillTest, TakesBackNothingThatWasAnswered) {
    constexpr size_t players = 12;
    const char* wanted = std::getenv("KILLS");
    std::filesystem::create_directories(folder);
    std::mt19937 random{std::random_device()()};
    // The running sum also sets the number of runs. At 20 answers a run the limit stays 30 until
    // the sixth run brings 120; then it is 3 and the loop ends. With KILLS set, the sum doesn't
    // matter.
    uint answers = 0, gifts = 0;
    // A busy machine answers little.
    for (int run = 0; run < (wanted ? std::atoi(wanted) : answers > 100 ? 3 : 30) && !HasFailure(); run++) {
        std::vector<std::string> names;
        // New accounts for each run, 0_0 to 0_11 and then 1_0 and on, while the folder keeps the
        // heroes of earlier runs. The loop's Accounts object is gone before the server starts.
        for (Accounts all(folder + "/accounts.json"); names.size() < players;)
            all.Add(names.emplace_back(Format("{0}_{1}", {run, names.size()})), "secret");
        program.Start();
        std::vector<std::unique_ptr<Asker>> all;
        for (const std::string& name : names) all.push_back(std::make_unique<Asker>(program, name));
        std::atomic<bool> isAsked = false;
        // Even runs are killed 50 to 549 milliseconds after the start, perhaps in the middle of a
        // login. Odd ones first wait up to ten seconds for isAsked. The delay is drawn here, so
        // the thread never touches the generator.
        std::thread killer([&, run, later = std::chrono::milliseconds(50 + random() % 500)] {
            // Each other time all are playing, however slow this machine is.
            for (int i = 0; i < 1000 && run % 2 && !isAsked; i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
            std::this_thread::sleep_for(later);
            program.Kill();
        });
        bool isPromised = false;
        // The kill is what closes the links. Frames that arrived before it are still heard here,
        // and they count as answered.
        while (std::ranges::any_of(all, [](const auto& player) { return !player->link.isClosed; })) {
            for (const auto& player : all) player->Play();
            if (!isAsked && all[0]->answers)
                isAsked = true, RedeemCode("http://127.0.0.1:" + std::to_string(program.webPort), *all[0], isPromised);
            Engine::Step(.001f);
        }
        killer.join();
        // The web callbacks refer to isPromised and the first player, which end with this run, so
        // they must be finished first.
        EXPECT_TRUE(Within(10, [] { return !HttpClient::Unanswered(); }));

        RoleStore stored(folder + "/heroes");
        for (const auto& player : all) {
            answers += player->answers;
            // Stops the test at once, because the hero is dereferenced below.
            for (const uint id : player->heroes) ASSERT_TRUE(stored.Find(id)) << "hero " << id << " is gone";
            if (player->heroes.empty()) continue;
            const StoredRole& hero = *stored.Find(player->heroes[0]);
            for (const uint id : player->mails) EXPECT_TRUE(ByField(hero.mails, &_stMailInfo::idMail, id)) << "letter " << id;
            // What he was told must be stored. With friends 2 to 6 and a request to remove 2, the
            // file may lack 2 but none of the others.
            for (const uint id : player->friends)
                EXPECT_TRUE(id == player->asked || ByField(hero.friends, &_stPlatformFriend::idRole, id)) << "friend " << id;
            // The other way round: a stored friend he never heard of can only be the one he had
            // just asked for.
            for (const auto& one : hero.friends)
                EXPECT_TRUE(one->idRole == player->asked || std::ranges::count(player->friends, one->idRole))
                    << "no friend " << one->idRole;
        }
        const auto giver = Accounts(folder + "/accounts.json").Get(names[0]);
        // The code counts as used as soon as done has an entry. The gift must then be either still
        // promised in the account or already a letter of the hero; one without the other would
        // lose it or allow it twice.
        const bool isRedeemed = !giver.done.empty(),
                   isThere = std::ranges::count(giver.promised, GIFT) ||
                             (!all[0]->heroes.empty() && ByField(stored.Find(all[0]->heroes[0])->mails, &_stMailInfo::idDropTable, GIFT));
        EXPECT_EQ(isRedeemed, isThere);
        // Only this direction holds: the server may have stored the gift and died before its reply
        // arrived.
        EXPECT_TRUE(isThere || !isPromised);
        gifts += isPromised;
    }
    std::cout << answers << " answers, " << gifts << " gifts\n";
    EXPECT_GT(answers, 100u);
}
