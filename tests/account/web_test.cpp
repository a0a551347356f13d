/*
 * Runs the game's web client against a practice server inside the same program, over real
 * connections on this machine. WebTest holds the accounts and the server; Ask posts a request and
 * steps the engine until its callback has come, and Answer adds the Base64 and JSON around it.
 * Tests can queue scripted answers in front of the real ones, or open a raw socket to send what
 * the client wouldn't. Stored settings, the log and the game kernel are shared by the whole
 * program, so several tests reset them at their end.
 */
#include "../server_program.h"
#include "account/SignIn.h"
#include "app/Encoding.h"
#include "app/StoredAccount.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/ServerList.h"
#include "net/WebService.h"
#include "net/actions/Link.h"
#include "server/web/PracticeWeb.h"
#include <atomic>
#include <csignal>
#include <dlfcn.h>
#include <netdb.h>
#include <netinet/in.h>
#include <nlohmann/json.hpp>
#include <poll.h>
#include <sstream>
#include <sys/socket.h>
#include <thread>

// Stands before the system's: one name is asked of a server that doesn't answer.
extern "C" int getaddrinfo(const char* name, const char* port, const addrinfo* hints, addrinfo** found) {
    // Blocks the calling thread, as a name server that never replies would.
    if (name && name == std::string_view("silent.example")) sleep(30);
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(name, port, hints, found);
}

struct WebTest : testing::Test {
    // Declared before the server, which keeps a reference to it, so it is destroyed after it.
    Accounts accounts;
    PracticeWeb web{accounts, 0, 1};

    void SetUp() override { Preferences::DeleteAll(); }  // as on a new device

    struct Reply {
        HttpRequest request;
        HttpResponse response;
    };
    // Posts, then steps the engine until the callback has filled reply. If none comes within 60
    // seconds the test fails and an empty Reply is returned, so callers can go on reading it.
    Reply Ask(const std::string& url, const std::string& body, int timeout = 5) {
        std::optional<Reply> reply;
        HttpClient::Post(url, body, timeout, [&](auto& request, auto& response) { reply = {request, response}; });
        EXPECT_FALSE(reply);  // never inside the call
        EXPECT_TRUE(Within(60, [&] { return bool(reply); }));
        return reply.value_or(Reply());
    }
    Json Answer(const Json& request) { return WebService::Read(Ask(web.Root() + "/capp.php", EncodeBase64(request.dump())).response.text); }

    static std::string Messages(auto call) {  // that phones get meanwhile
        std::stringstream log;
        std::streambuf* before = std::clog.rdbuf(log.rdbuf());
        call();
        std::clog.rdbuf(before);
        std::string messages;
        for (std::string line; std::getline(log, line);)
            if (line.starts_with("To the phone")) messages += line + '\n';  // requests of an earlier test may fail now
        return messages;
    }

    int Connect() {
        sockaddr_in address{AF_INET, htons(uint16_t(web.Port())), {htonl(INADDR_LOOPBACK)}, {}};
        const int client = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(connect(client, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        return client;
    }
};

TEST_F(WebTest, TellsHowARequestEnded) {
    using enum HttpRequest::State;
    web.Script("late", {"", 200, 30});
    web.Script("never", {"", 200, 0, true});
    const auto body = [](const char* name) { return EncodeBase64(Json{{"rc", name}}.dump()); };
    const std::string url = web.Root() + "/capp.php";
    // Finished means that some answer came, even 404 or 400; without one the status stays 0.
    const std::tuple<std::string, std::string, HttpRequest::State, int, const char*> cases[] = {
        {url, body("cappregion"), Finished, 200, ""},
        {web.Root() + "/other", "", Finished, 404, "Status Code: 404-Refused"},
        {url, "nonsense", Finished, 400, "Status Code: 400"},
        {url, body("late"), TimedOut, 0, "Processing the request Timed Out! TimedOut"},
        {url, body("never"), TimedOut, 0, "Processing the request Timed Out! TimedOut"},
        {"http://127.0.0.1:1/capp.php", "", Error, 0, "Request Finished with Error! Error"},
        {"http://example.com/capp.php", "", Error, 0, "only https leaves this machine"},
        {"/capp.php", "", Error, 0, "only https leaves this machine"},
        {"file:///etc/passwd", "", Error, 0, "only https leaves this machine"},
    };
    TakeLog();
    for (const auto& [address, text, state, status, log] : cases) {
        // Short only where the timeout is what is tested; elsewhere a slow machine may need the
        // longer one.
        const Reply reply = Ask(address, text, state == TimedOut ? 1 : 30);
        EXPECT_EQ(reply.request.state, state) << address << reply.response.message;
        EXPECT_EQ(reply.response.statusCode, status) << address;
        EXPECT_EQ(WebService::OnRequestFinish(reply.request, reply.response), status == 200);
        EXPECT_NE(TakeLog().find(log), std::string::npos) << log;
    }
}

TEST_F(WebTest, DoesNotWaitForANameServer) {
    // With a timeout of 1 second, Ask must be over in less than 20, while the blocked lookup takes
    // 30: a client that waited for it would fail here.
    const double since = Clock::RealTime();
    EXPECT_EQ(Ask("https://silent.example/capp.php", "", 1).request.state, HttpRequest::State::ConnectionTimedOut);
    EXPECT_LT(Clock::RealTime() - since, 20);
}

TEST_F(WebTest, RefusesACertificateThatNobodySigned) {
    const std::string folder = Application::DataFolder(), key = folder + "key.pem", certificate = folder + "certificate.pem";
    if (std::system(
            ("openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -keyout " + key + " -out " + certificate + " 2>/dev/null")
                .c_str()))
        GTEST_SKIP() << "needs openssl";
    const std::string port = std::to_string(FreePort());
    // The shell starts the server in the background and prints its process number, which is read
    // below to end it later.
    FILE* starter = popen(
        ("openssl s_server -quiet -accept 127.0.0.1:" + port + " -key " + key + " -cert " + certificate + " >/dev/null 2>&1 & echo $!")
            .c_str(),
        "r");
    int server = 0;
    ASSERT_EQ(fscanf(starter, "%d", &server), 1);
    Reply reply;
    // Until the server listens the connection fails for another reason, so it is tried again, up
    // to 50 times. Without its first letter the word matches in either case.
    for (int i = 0; i < 50 && reply.response.message.find("ertificate") == std::string::npos; ++i) {  // until it listens
        reply = Ask("https://localhost:" + port + "/capp.php", "secret", 2);
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    kill(server, SIGTERM);
    pclose(starter);
    EXPECT_EQ(reply.request.state, HttpRequest::State::Error);
    EXPECT_NE(reply.response.message.find("ertificate"), std::string::npos) << reply.response.message;
}

TEST_F(WebTest, ServesOnWhateverComes) {
    // Among them are a length beyond 64 bits, a negative and an empty one, and one that promises
    // 50 bytes but brings 5.
    const std::string garbage[] = {std::string(100'000, 'x'), std::string(50, '\0') + "\r\n\r\n",
        "POST /capp.php HTTP/1.1\r\nContent-Length: 99999999999999999999\r\n\r\n", "POST /capp.php HTTP/1.1\r\nContent-Length: -5\r\n\r\n",
        "POST \r\n\r\n", "POST /capp.php HTTP/1.1\r\nContent-Length: 50\r\n\r\nshort", "POST /capp.php HTTP/1.1\r\nContent-Length:\r\n\r\n",
        "GET / HTTP/1.1\r\n\r\n", "\r\n\r\n"};
    std::vector<int> clients;
    for (const std::string& text : garbage) {
        // The sockets stay open to the end, so the good request below is answered while these
        // still hang.
        clients.push_back(Connect());
        send(clients.back(), text.data(), text.size(), MSG_NOSIGNAL);
    }
    const std::string deep = "{\"rc\":" + std::string(60'000, '[') + std::string(60'000, ']') + "}";
    EXPECT_EQ(Ask(web.Root() + "/capp.php", EncodeBase64(deep)).response.statusCode, 400);
    for (const Json& request : {Json{{"rc", "capplogin"}}, Json{{"rc", 7}}, Json{{"rc", Json::array()}}, Json{{"nothing", 1}}})
        EXPECT_FALSE(Ask(web.Root() + "/capp.php", EncodeBase64(request.dump())).response.IsSuccess());
    EXPECT_EQ(Answer({{"rc", "cappregion"}}).at("regionbest"), web.Root());
    for (const int client : clients) close(client);
}

TEST_F(WebTest, ServesNoPageOfABrowser) {
    const int client = Connect();
    const std::string body = EncodeBase64(R"({"rc":"cappregion"})");
    // Browsers send Origin with a page's post to another site. The small letters check that case
    // doesn't matter in a header's name.
    const std::string request =
        "POST /capp.php HTTP/1.1\r\nHost: x\r\norigin: https://example.com\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
        body;
    send(client, request.data(), request.size(), MSG_NOSIGNAL);
    char reply[64] = {};
    EXPECT_TRUE(Within(5, [&] { return recv(client, reply, sizeof reply - 1, MSG_DONTWAIT) > 0; }));
    EXPECT_TRUE(std::string_view(reply).starts_with("HTTP/1.1 403")) << reply;
    close(client);
}

TEST_F(WebTest, NobodyGuessesHisWayIn) {
    std::string device = "hers";
    // Reads the device anew at each call, so changing the variable above makes the next request
    // come from somebody else. The token is made clean UTF-8 because the XOR may give bytes that
    // dump() would throw on.
    const auto signIn = [&](const char* action, const std::string& id, const std::string& key) {
        const Json reply = Answer({{"rc", "capplogin"}, {"action", action}, {"openid", id}, {"openkey", key}, {"devid", device},
            {"signtoken", CleanUtf8(WebService::ASCIIOR_ENC(device))}});
        return reply.contains("message") ? WebService::Text(reply.at("message")) : WebService::Text(reply.at("result"));
    };
    // Nobody has added ann, so her first login makes the account with this password. A password
    // may have 32 characters: 33 are refused.
    const std::tuple<const char*, const char*, std::string, std::string> cases[] = {{"login", "ann", "secret", "success"},
        {"login", "张三张三", "secret", "accountorpassworderror"}, {"login", "bea", "пароль", "accountorpassworderror"},
        // What the game link can't carry would never play.
        {"login", "bea", std::string(33, 'x'), "accountorpassworderror"}, {"login", "bea", std::string(32, 'x'), "success"}};
    for (const auto& [action, id, key, answer] : cases) EXPECT_EQ(signIn(action, id, key), answer) << id;
    for (const char* action : {"guestlogin", "phoneregister"})  // it would be kept
        EXPECT_EQ(signIn(action, std::string(100'000, '5'), ""), "register failed");

    // Ten failures, the odd turns through the web and the even ones straight at the accounts. No
    // device fails twice, so a count by device alone would not notice.
    for (int i = 0; i < 10; i++) {  // at both doors, and each time as somebody else
        device = "a stranger's " + std::to_string(i);
        if (i % 2) signIn("login", "ann", "wrong");
        else accounts.IsGood("ann", "wrong");
    }
    EXPECT_EQ(signIn("login", "ann", "secret"), "login error too more");
    EXPECT_FALSE(accounts.IsGood("ann", "secret"));
    // She has signed in from this device before, and that keeps it open. Her success also lets the
    // accounts take the password again, which they refused just now.
    device = "hers";
    EXPECT_EQ(signIn("login", "ann", "secret"), "success");  // nobody shuts her out
    EXPECT_TRUE(accounts.IsGood("ann", "secret"));
    // A known device is not exempt: ten failures of its own shut it out as well.
    for (int i = 0; i < 10; i++) signIn("login", "ann", "wrong");
    EXPECT_EQ(signIn("login", "ann", "secret"), "login error too more");

    // Asks for a code and cuts it out of the message, from behind the first colon to the words
    // that follow it.
    const auto readCode = [&] {  // on her phone, whoever asks for it
        const std::string text = Messages([&] { EXPECT_EQ(signIn("phoneregister", "5550100", ""), "phonecodesend"); });
        return text.substr(text.find(": ") + 2, text.find(" is your") - text.find(": ") - 2);
    };
    EXPECT_EQ(signIn("phonelogin", "5550100", "123456"), "phonereg-codeerror2");
    EXPECT_EQ(signIn("phonelogin", "5550100", readCode()), "success");
    device = "a stranger's";
    const std::string code = readCode();
    EXPECT_GE(code.size(), 6u);
    EXPECT_EQ(signIn("phoneregister", "5550100", ""), "phonereg-waiting");
    // Each device guesses once, so a count by device would not stop them either.
    for (int i = 0; i < 10; i++) {
        device = "a stranger's " + std::to_string(i);
        EXPECT_EQ(signIn("phonelogin", "5550100", "0"), "phonereg-codeerror1");
    }
    EXPECT_EQ(signIn("phonelogin", "5550100", code), "login error too more");
    EXPECT_EQ(signIn("phoneregister", "5550100", ""), "login error too more");  // nor does another one help
    // The password sent to the phone opens the account from a device not seen before, in spite of
    // the guessed codes.
    device = "her new phone";
    const auto sent = accounts.Recover("5550100");
    EXPECT_EQ(signIn("login", sent.name, sent.password), "success");
    device = "hers";
    // The wrong guesses haven't used up the code, and her device is known from the earlier
    // sign-in.
    EXPECT_EQ(signIn("phonelogin", "5550100", code), "success");

    const auto phone = accounts.SignInPhone("5550100");
    Accounts::Credentials last;
    // A recovery gives a password beside the one in use, which has to stay good, or a stranger
    // could lock the owner out by asking.
    for (int i = 0; i < 9; i++) last = accounts.Recover("5550100");  // asked for by a stranger
    EXPECT_TRUE(accounts.IsGood(phone.name, phone.password));
    EXPECT_TRUE(accounts.IsGood(last.name, last.password));
    // Once the recovered password has been used it is the account's own, and another recovery
    // doesn't replace it.
    accounts.Recover("5550100");
    EXPECT_TRUE(accounts.IsGood(last.name, last.password));  // now it is his
}

TEST_F(WebTest, APasswordOnItsWayToAPhoneStaysGoodWhoeverAsksForAnother) {
    const std::string name = accounts.SignInPhone("5550100").name;
    const auto ask = [&](const char* phone) { return Answer({{"rc", "cappaccountgetsms"}, {"phoneoremail", phone}}).at("result"); };
    // All three requests are told success, but a single message goes out: a new password each time
    // would spoil the one on its way.
    const std::string text = Messages([&] {
        for (int i = 0; i < 3; i++) EXPECT_EQ(ask("5550100"), "success");
    });
    const std::string before = "its password ";
    const size_t password = text.find(before) + before.size();
    EXPECT_TRUE(accounts.IsGood(name, text.substr(password, text.find('.', password) - password))) << text;
    EXPECT_EQ(std::ranges::count(text, '\n'), 1) << text;
    for (int i = 0; i < 2; i++) EXPECT_EQ(ask("5550199"), "error");  // nobody has that number
}

TEST_F(WebTest, AGiftCodeBelongsToAHeroOfTheAccountOnADeviceOfTheAccount) {
    accounts.Add("ann", "secret");
    accounts.AddDevice("ann", "phone");
    accounts.SetRoles("ann", {{1, 5, "Ann", 7}});
    const auto redeem = [&](const char* device, const Json& idHero) {
        const Json reply = Answer({{"rc", "cappcoo"}, {"action", "commandget"}, {"account", "ann"}, {"devid", device}, {"idplayer", idHero},
            {"data1", "0"}, {"data2", "BEACON"}});
        return reply.at("result") == "success" && reply.at("res") == 0;
    };
    EXPECT_FALSE(redeem("another", 7));
    EXPECT_FALSE(redeem("phone", 8));
    EXPECT_TRUE(redeem("phone", 7));
    // All three are hero 7 in another spelling; compared as text, 07 would pass for a new hero.
    for (const Json& again : {Json(7), Json("7"), Json("07")}) EXPECT_FALSE(redeem("phone", again)) << again;
    EXPECT_EQ(accounts.Get("ann").promised.size(), 1u);
}

TEST_F(WebTest, EachPageIsLikedOnce) {
    accounts.Add("ann", "secret");
    accounts.AddDevice("ann", "phone");
    accounts.SetRoles("ann", {{1, 5, "Ann", 7}});
    // Pages 1, 2 and 3 count once each. The second 3, the pages 0 and 4 and a number beyond signed
    // 32 bits add nothing, which makes 3 promised gifts out of 7 requests.
    for (const char* page : {"1", "2", "3", "3", "0", "4", "4000000000"})
        Answer({{"rc", "cappcoo"}, {"action", "like"}, {"account", "ann"}, {"devid", "phone"}, {"idplayer", 7}, {"data1", page},
            {"data2", ""}});
    EXPECT_EQ(accounts.Get("ann").promised.size(), 3u);
}

TEST_F(WebTest, PingsAServerByItsPort) {
    const Ping good("127.0.0.1", unsigned(web.Port())), closed("127.0.0.1", 1), nonsense("no host; rm -rf", 80);
    EXPECT_TRUE(Within(5, [&] { return good.IsDone() && closed.IsDone() && nonsense.IsDone(); }));
    EXPECT_TRUE(good.HasAnswer());
    EXPECT_LT(good.Milliseconds(), 1000);
    EXPECT_TRUE(closed.HasAnswer());  // the machine is there
    EXPECT_FALSE(nonsense.HasAnswer());
}

TEST_F(WebTest, WhatGotNoAnswerIsNotSentAgain) {  // a gift code would be refused as used
    const int door = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    socklen_t length = sizeof address;
    ASSERT_EQ(bind(door, reinterpret_cast<sockaddr*>(&address), length) | getsockname(door, reinterpret_cast<sockaddr*>(&address), &length),
        0);
    listen(door, 8);
    std::atomic<int> asked = 0;
    // Declared after the variables it refers to, so its destructor stops and joins the thread
    // before they are gone.
    std::jthread service([&](std::stop_token end) {  // answers once, and then hangs up on whoever asks
        std::vector<pollfd> open{{door, POLLIN, 0}};
        while (!end.stop_requested()) {
            poll(open.data(), open.size(), 20);
            // Runs backwards, so erasing one moves only those already seen; place 0 is the
            // listening door and is left out.
            for (size_t i = open.size(); i-- > 1;) {
                if (!open[i].revents) continue;
                char text[4096];
                const ssize_t size = recv(open[i].fd, text, sizeof text, 0);
                const bool isRequest = size > 4 && std::string_view(text, 4) == "POST";
                constexpr std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
                // The first answer leaves the connection open, so that the next request can reuse
                // it and then meet the hang-up.
                if (isRequest && ++asked == 1) send(open[i].fd, answer.data(), answer.size(), MSG_NOSIGNAL);
                else if (isRequest || size <= 0) close(open[i].fd), open.erase(open.begin() + long(i));
            }
            if (open[0].revents) open.push_back({accept(door, nullptr, nullptr), POLLIN, 0});
        }
        for (const pollfd& one : open) close(one.fd);
    });
    // After the first turn 1 request has come, after the second 2. A client that quietly repeated
    // a request on a dropped connection would make it 3.
    for (const int times : {1, 2}) {
        bool isDone = false;
        HttpClient::Post(Format("http://127.0.0.1:{0}/", {ntohs(address.sin_port)}), "a gift code", 10,
            [&](const HttpRequest&, const HttpResponse&) { isDone = true; });
        EXPECT_TRUE(Within(10, [&] { return isDone; }));
        EXPECT_EQ(asked, times);
    }
}

TEST_F(WebTest, SignsInWithoutAWindow) {
    accounts.Add("tester01", "practice");
    StoredAccount::SetUrlRoot(web.Root());
    const auto service = SceneObject::Create("Sign-in")->Add<SignIn>();
    std::vector<SignInResult::Kind> results;
    SignIn::onResult.Connect(service, [&](const SignInResult& result) { results.push_back(result.kind); });
    using enum SignInResult::Kind;
    // Takes the place of one answer only: the first row gets 503, and the same sign-in in the
    // second row reaches the real server.
    web.Script("capplogin", {"", 503});
    // Action, name, password, result, whose account is stored.
    const std::tuple<const char*, const char*, const char*, SignInResult::Kind, const char*> cases[] = {
        {"guestlogin", "a device", "", NoService, ""}, {"guestlogin", "a device", "", Good, "guest"},
        {"login", "tester01", "practice", Good, "tester01"}, {"autologin", "tester01", "wrong", Refused, ""}};
    for (const auto& [action, name, password, result, stored] : cases) {
        results.clear();
        service->Request_LoginAccount(action, name, password);
        EXPECT_TRUE(Within(5, [&] { return !results.empty(); }));
        EXPECT_EQ(results, std::vector{result}) << action;
        EXPECT_EQ(ServerList::Instance().GetServerAmount() > 0, result == Good) << action;  // nobody sees another's
        std::string account, secret;
        StoredAccount::GetAccount(account, secret);
        // A guest's name has a made-up rest, so only five letters are compared. The refused
        // autologin also has to remove tester01, stored by the row before.
        EXPECT_EQ(account.substr(0, 5), std::string_view(stored).substr(0, 5)) << action;
    }
    service->Object()->Destroy();
    StoredAccount::SetUrlRoot("");
    TakeLog();
}

TEST_F(WebTest, SendsTheLogWithoutThePassword) {
    // Without a stored root the client falls back on the address in the settings, here this
    // server.
    StoredAccount::SetUrlRoot("");
    Settings::Set("web.global", web.Root());
    StoredAccount::SaveAccount("ann0001", "topsecret");
    WebService::RequestSendLog();
    EXPECT_TRUE(Within(5, [&] { return !web.Requests("capplog").empty(); }));
    const Json request = web.Requests("capplog").at(0);
    EXPECT_EQ(request.at("playerid"), 0);
    EXPECT_EQ(request.at("account"), "ann0001");
    EXPECT_EQ(request.dump().find("topsecret"), std::string::npos);
    Preferences::DeleteAll();
}

TEST_F(WebTest, ReadsTheExpeditionTeamByScore) {
    TakeLog();
    StoredAccount::SetUrlRoot(web.Root());
    // Must neither call back nor send: the first request the server has seen is checked below to
    // be that of hero 7.
    WebService::RequestExpeditionTeamInfo([](auto&) { ADD_FAILURE() << "there is no hero yet"; });
    struct Hero : IHeroState {
        bool HasHero() override { return true; }
        uint CalculateFightValue() override { return 1; }
    };
    GameKernel::Instance().SetHeroState(std::make_unique<Hero>());
    // Tells the kernel that hero 7 has entered; the request takes its idplayer from there.
    MSG_INFO_ACTION record;
    record.usAction = actionRoleEnterMapI;
    record.stPlayerData = std::make_shared<_stPlayerData>();
    record.stPlayerData->MakeRecords();
    record.stPlayerData->idRole = 7;
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, record);
    const auto member = [](int id, int score) { return Json::array({id, "Ann", 1, "20", 3, 4, 5, 6, 7, score}); };
    std::vector<std::string> seen;
    const auto ask = [&](const Json& reply) {
        web.Script("cappbattleteam", PracticeWeb::Wrap(reply));
        WebService::RequestExpeditionTeamInfo([&](const ExpeditionTeam& team) {
            std::string text = std::to_string(team.rank) + "/" + std::to_string(team.score);
            for (auto& one : team.members) text += " " + std::to_string(one._uScore);
            seen.push_back(text);
        });
        // Waits for the request and not for the callback, since some of these replies mustn't
        // cause one.
        EXPECT_TRUE(Within(5, [] { return !HttpClient::Unanswered(); }));
    };
    // The total comes as text here and as a number below, and both are read. Scores 5, 9 and 7
    // come out as 9 7 5.
    ask({{"result", "success"}, {"totalscore", "21"}, {"teamrank", 4}, {"teamerlist", {member(1, 5), member(2, 9), member(3, 7)}}});
    ask({{"result", "success"}, {"totalscore", 0}, {"teamrank", 0}});  // nobody has joined yet
    ask({{"result", "other"}});
    ask({{"error", "none"}});
    EXPECT_EQ(TakeLog(), "");
    // A member with too few values is logged and the whole team dropped, so seen keeps its two
    // entries.
    ask({{"result", "success"}, {"totalscore", 21}, {"teamrank", 4}, {"teamerlist", {Json::array({1, "short"})}}});
    EXPECT_EQ(seen, (std::vector<std::string>{"4/21 9 7 5", "0/0"}));
    EXPECT_NE(TakeLog().find("array index"), std::string::npos);
    EXPECT_EQ(web.Requests("cappbattleteam").at(0).at("idplayer"), 7);
    StoredAccount::SetUrlRoot("");
    GameKernel::ReleaseInstance();
}

TEST(WebService, TokenAndSecrets) {
    // The key has 96 characters. Position 95 of the text meets its last one, b, and position 96
    // starts again with a.
    Settings::Set("web.tokenKey", std::string(95, 'a') + "b");
    std::string text(100, 'x');
    const std::string token = WebService::ASCIIOR_ENC(text);
    EXPECT_EQ(token[95], 'x' ^ 'b');
    EXPECT_EQ(token[96], 'x' ^ 'a');
    EXPECT_EQ(WebService::ASCIIOR_ENC(token), text);

    const Json reply{{"result", "odd"}, {"account", "guest9"}, {"password", "topsecret"}, {"openkey", "topsecret"}};
    // Plain, in Base64, and cut off after 50 characters: the last is no JSON any more, so hiding
    // can't depend on parsing it.
    for (const std::string& shown : {reply.dump(), EncodeBase64(reply.dump()), reply.dump().substr(0, 50)}) {
        EXPECT_EQ(WebService::WithoutSecrets(shown).find("topsecret"), std::string::npos);
        EXPECT_EQ(WebService::WithoutSecrets(shown).find("guest9"), std::string::npos);
    }
    EXPECT_EQ(WebService::WithoutSecrets("Bad gateway"), "Bad gateway");
    try {
        // The message is fixed and quotes nothing from the reply, or the password could get into a
        // log with it.
        WebService::Read(EncodeBase64(reply.dump().substr(0, 50)));
        FAIL();
    } catch (const std::exception& error) { EXPECT_EQ(std::string(error.what()), "the reply is no JSON object"); }
}
