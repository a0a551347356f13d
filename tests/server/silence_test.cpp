// What is bought while nobody answers is there once or not at all, and paid as often, whoever was silent.
#include "../server_program.h"
#include "data/ShopData.h"
#include "net/actions/Market.h"
#include "requests.h"
#include "server/web/Beat.h"
#include <filesystem>
#include <list>

// A line to the server that can hold back what either side says. What an old link still held comes when the new one stands.
class Line {
public:
    // Port 0 lets the system choose a free port, and getsockname reads it back. Clients connect
    // there, and Carry takes them on to _server.
    explicit Line(int port) : _server(Address(port)) {
        sockaddr_in own = Address(0);
        socklen_t size = sizeof own;
        bind(_listener, reinterpret_cast<const sockaddr*>(&own), size);
        listen(_listener, 5);
        getsockname(_listener, reinterpret_cast<sockaddr*>(&own), &size);
        this->port = ntohs(own.sin_port);
        _beat->Add<Beat>()->call = [this] { Carry(); };
    }
    ~Line() {
        // The beat's call holds this, so it goes before the sockets that Carry would use.
        _beat->Destroy();
        for (const Link& link : _links) close(link.client), close(link.server);
        close(_listener);
    }
    // Marks only the newest link, so there must be one already. A link made later starts unheld,
    // which lets the client come back while old bytes still wait.
    void Hold(bool fromClient, bool fromServer) { _links.back().isHeld = {fromClient, fromServer}; }
    // Sends nothing itself; the next Carry finds the marks gone and moves what has waited.
    void Deliver() {
        for (Link& link : _links) link.isHeld = {};
    }
    int port = 0;

private:
    struct Link {
        int client, server;
        // 0 is from client to server, 1 from server to client.
        std::array<bool, 2> isHeld = {};
    };
    static sockaddr_in Address(int port) { return {AF_INET, htons(uint16_t(port)), {htonl(INADDR_LOOPBACK)}, {}}; }
    // Moves at most 64 KB without waiting. A size of 0 means that the sender has finished, and the
    // shutdown passes that on; -1, as when nothing has come, changes nothing.
    static void Pass(int from, int to) {
        char bytes[65536];
        const ssize_t size = recv(from, bytes, sizeof bytes, MSG_DONTWAIT);
        if (size > 0) (void)!send(to, bytes, size_t(size), MSG_NOSIGNAL);
        if (size == 0) shutdown(to, SHUT_WR);
    }
    void Carry() {
        if (const int client = accept4(_listener, nullptr, nullptr, SOCK_NONBLOCK); client >= 0) {
            const int server = socket(AF_INET, SOCK_STREAM, 0);
            connect(server, reinterpret_cast<const sockaddr*>(&_server), sizeof _server);
            _links.push_back({client, server});
        }
        for (const Link& link : _links) {
            // Held bytes aren't read at all: they stay in the system's buffers, and so does the
            // news that a side has closed.
            if (!link.isHeld[0]) Pass(link.client, link.server);
            if (!link.isHeld[1]) Pass(link.server, link.client);
        }
    }
    const sockaddr_in _server;
    const int _listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    std::list<Link> _links;
    Ref<SceneObject> _beat = SceneObject::Create("line");
};

struct SilenceTest : RequestsTest {
    const std::string folder = Application::DataFolder() + "/silence", file = folder + "/heroes";
    ServerProgram program{folder};
    std::unique_ptr<Line> line;

    void SetUp() override {
        std::filesystem::create_directories(folder);
        const auto rich = [](_stPlayerData& player) { MakeRich(player), player.uDayMissionFlag = ~0u; };
        StartWith(file);
        server->newcomers = rich;
        RequestsTest::SetUp();
        Leave();
        // The server in this process has to be gone before the program starts on the same folder.
        server.reset();
        Accounts(folder + "/accounts.json").Add("tester01", "practice");
        program.Start();
        line = std::make_unique<Line>(program.linkPort);
        ServerList::Instance().ClearServerListInfo();
        // The client is given the line's port, not the program's, so what it says passes through
        // Carry.
        List(1, line->port);
        Enter();
        HearSign();
    }
    void TearDown() override { std::filesystem::remove_all(folder); }
    static void TearDownTestSuite() {}

    void Buy() { Net().Request_Action(actionShopBuy, eShopDiamond, 1001, 1); }
    static uint Owned() { return s_hero.GetBackpack().QueryItemAmount(Tables().GetShopData(1001)->idItem); }
    static uint Diamonds() { return s_hero.GetPlayerData()->uDiamonds; }
};

TEST_F(SilenceTest, APurchaseIsThereOnceOrNotAtAll) {
    const struct {
        const char* name;
        std::function<void()> begin, end;
    } silences[] = {
        {"the server hangs", [&] { program.Hang(true); }, [&] { program.Hang(false); }},
        {"it hears nothing", [&] { line->Hold(true, false); }, [] {}},
        {"it isn't heard", [&] { line->Hold(false, true); }, [] {}},
        {"it is killed", [&] { program.Hang(true); }, [&] { program.Kill(), program.Start(); }},
    };
    for (const auto& [name, begin, end] : silences) {
        SCOPED_TRACE(name);
        const uint owned = Owned(), diamonds = Diamonds();
        // Counted from zero in each round, or the loss of the round before would end the wait at
        // once.
        s_seen.lost = s_seen.entered = 0;
        begin();
        Buy();
        const double asked = Clock::Time();
        ASSERT_TRUE(Within(20, [] { return std::this_thread::sleep_for(std::chrono::milliseconds(4)), s_seen.lost > 0; }));
        EXPECT_LT(Clock::Time() - asked, 15);
        end();
        Net().AutoReconnect();
        ASSERT_TRUE(Within(10, [] { return s_seen.entered == 1 && !s_seen.isWaiting; }));
        // The late bytes of the old link come after the new login, and must not buy a second time.
        line->Deliver();
        // Both are unsigned: had he fewer than before, granted would wrap to a huge number and
        // fail the next check.
        const uint granted = Owned() - owned, paid = diamonds - Diamonds();
        EXPECT_LE(granted, 1u);
        EXPECT_EQ(paid > 0, granted == 1);
        // The answer brings the true count. With 3 owned and 0 granted it must be 4; a purchase
        // that he was never told of would make it 5.
        Buy();  // now he sees what he has
        EXPECT_TRUE(Within(5, [&] { return Owned() == owned + granted + 1; })) << granted;
        std::cout << name << ": " << granted << " for " << paid << ", then one more\n";
    }
    // Killed, it can write nothing more, so the file must already hold what the client was shown.
    program.Kill();
    RoleStore stored(file);
    Account kept;
    kept.Open(stored.Find(s_hero.GetPlayerData()->idRole)->data);
    EXPECT_EQ(Diamonds(), kept.GetPlayerData()->uDiamonds);
    EXPECT_TRUE(Bytes(s_hero) == Bytes(kept));
}
