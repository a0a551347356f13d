// The practice server: the game link and the web service on this machine.
#include "World.h"
#include "app/Calendar.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "net/actions/Link.h"
#include "web/PracticeWeb.h"
#include <charconv>
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <iostream>
#include <sys/file.h>

using namespace game;

// Reads the options, locks the folder, loads the game's tables and then runs the game link and the
// web service in one loop until a signal asks it to end. The signal handlers only write this
// number, and Serve looks at it on each pass. The order of the start matters: the lock comes
// before accounts and heroes are opened, and the tables before the server is built. The exit code
// tells whether everything could be saved.
static volatile std::sig_atomic_t asked = 0;  // to end; 2: at once

// The search for the colon begins at the two slashes, as the one behind the scheme would be found
// otherwise. Of //host:8080/path it reads 8080 and stops at the slash; without a port it stays at
// 80.
static int PortOf(const std::string& url) {  // of the address that the client asks
    int port = 80;
    const size_t colon = url.find(':', url.find("//"));
    if (colon != url.npos) std::from_chars(url.data() + colon + 1, url.data() + url.size(), port);
    return port;
}

static void LoadTables(const std::string& game) {
    Resources::SetFolder(game + "/resources");
    DataManager::programFolder = game;
    const Ref<DataManager> data = SceneObject::Create("data")->Add<DataManager>();
    data->StartLoading();
    // Loading advances only while the engine steps, so this drives it by hand. After 1000 frames,
    // 20 seconds of the engine's time, it gives up.
    for (int frame = 0; data->IsLoading() && frame < 1000; frame++) Engine::Step(.02f);
    if (data->IsLoading()) throw std::runtime_error("no data package in " + game);
}

// As long as this program runs: of two that write there, one would lose all that its players win. The folder itself is locked by clients
// that store their settings there.
static void Hold(const std::filesystem::path& folder) {
    // The descriptor is never closed on purpose: closing it would release the lock, while the
    // system does so when the process ends, even after a crash. O_CLOEXEC keeps it from programs
    // started from here.
    const int lock = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // LOCK_NB returns at once instead of waiting for the other server to end.
    if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error("another practice server is running with " + folder.string());
}

static void Serve(PracticeServer& server) {  // until it is asked to end; then players may come to an end, too
    constexpr uint minutes = 5;
    // An end of 0 means that the players haven't been told yet. An asked of 2 leaves the loop
    // without waiting for them.
    for (double end = 0; asked < 2;) {
        server.Process(20);
        Engine::Step(.02f);
        if (!asked) continue;
        // With nobody connected it ends at once. Otherwise it goes on until the last player leaves
        // or the five minutes are over.
        if (server.Sessions().empty() || (end && Clock::RealTime() > end)) return;
        // The notice below is sent only once.
        if (end) continue;
        end = Clock::RealTime() + minutes * 60;
        MSG_INFO_WACTION notice = ActionHeader{actionServerUpdate, 0, minutes};
        TellAll(server, notice);
        std::cout << "Players read that it stops in " << minutes << " minutes. Ctrl+C once more stops it now." << std::endl;
    }
}

int main(int count, char** values) {
    // An option is taken only from the front, and then the arguments move on by two. Hence the
    // order is fixed: days, link, web, and what is left is the folder.
    const auto take = [&](std::string_view option) {  // the number behind it; 0: it isn't there
        if (count < 3 || values[1] != option) return 0u;
        const std::string_view text = values[2];
        uint number = 0;
        // The whole text must be a number. At 3x the option stays where it is, and the check below
        // shows the usage.
        if (std::from_chars(text.data(), text.data() + text.size(), number).ptr != text.data() + text.size()) return 0u;
        count -= 2, values += 2;
        return number;
    };
    const uint days = take("--days"), linkPort = take("--link"), webPort = take("--web");
    if (count > 2 || (count == 2 && *values[1] == '-')) {
        std::cout
            << "usage: serve [--days N] [--link PORT] [--web PORT] [FOLDER]\nKeeps accounts and heroes in FOLDER; without one, for this run only. Its clock goes N days ahead, and in a FOLDER it never goes back.\n"
               "Without ports it takes those of the settings, as the client does.\n";
        return 2;
    }
    // The first Ctrl+C asks and the second makes it 2, which ends the loop; SIGTERM goes there
    // directly.
    std::signal(SIGINT, [](int) { asked = asked + 1; });
    std::signal(SIGTERM, [](int) { asked = 2; });
    try {
        const std::filesystem::path folder = count > 1 ? values[1] : "";
        if (!folder.empty()) std::filesystem::create_directories(folder), Hold(folder);
        Application::SetDataFolder(folder.empty() ? std::filesystem::temp_directory_path() : folder);  // or it would make a client's
        LoadTables(Application::GameFolder());
        const auto file = [&](const char* name) { return folder.empty() ? std::string() : (folder / name).string(); };

        Accounts accounts(file("accounts.json"));
        accounts.Add(Settings::Text("account.test.name"), Settings::Text("account.test.password"));
        PracticeServer server(accounts, linkPort ? int(linkPort) : int(Settings::Number("link.port")), file("heroes"));
        // The clock is moved before Serve begins, so no beat or player sees the time before the
        // jump.
        server.SetClock(server.Now() + days * Calendar::Day);
        // The web service is given the port that the server really has, so the server must be
        // built first. Both use accounts, which is declared before them and therefore destroyed
        // after them.
        PracticeWeb web(accounts, webPort ? int(webPort) : PortOf(Settings::Text("web.global")), server.Port());
        std::cout << "Practice server: game link on port " << server.Port() << ", web service on port " << web.Port()
                  << ", for this machine only" << (folder.empty() ? "; without a FOLDER it forgets accounts and heroes when it ends" : "")
                  << std::endl;
        Serve(server);
        // If the heroes can't be kept, the exit code is 1 and the accounts aren't asked any more.
        return server.Keep() && accounts.IsSaved() ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "serve: " << error.what() << '\n';
        return 1;
    }
}
