// The practice server: the game link and the web service on this machine.
#include "PracticeServer.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "engine/engine.h"
#include "web/PracticeWeb.h"
#include <csignal>
#include <filesystem>
#include <iostream>

using namespace game;

static volatile std::sig_atomic_t isEnding = 0;

int main(int count, char** values) {
    std::cout << "usage: serve [FOLDER]   keeps accounts and heroes in FOLDER, else for this run only\n";
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isEnding = 1; });
    try {
        const std::filesystem::path folder = count > 1 ? values[1] : "";
        if (!folder.empty()) std::filesystem::create_directories(folder);
        const auto file = [&](const char* name) { return folder.empty() ? std::string() : (folder / name).string(); };

        Accounts accounts(file("accounts.json"));
        accounts.Add(Settings::Text("account.test.name"), Settings::Text("account.test.password"));
        PracticeServer server(accounts, Settings::Number("link.port"), file("heroes"));
        std::cout << "game link on port " << server.Port() << std::endl;
        while (!isEnding) {
            server.Process(20);
            Engine::Step(.02f);
        }
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
