#pragma once
// What the tests of the account share: a device of their own, an empty data folder, and waiting for what runs on other threads.
#include "../run_folder.h"
#include "app/Encoding.h"
#include "app/Format.h"
#include "app/Settings.h"
#include "engine/assets.h"
#include "engine/device.h"
#include "tests/folders.h"
#include <chrono>
#include <gtest/gtest.h>
#include <thread>

using namespace game;

struct TestHost : engine::Host {
    static inline std::string locale = "en_GB", device, opened, clipboard;
    std::string Locale() override { return locale; }
    std::string DeviceId() override { return device; }
    void OpenUrl(const std::string& address) override { opened = address; }
    void SetClipboard(const std::string& text, bool) override { clipboard = text; }
};

inline std::string s_log;
inline const bool s_isReady = [] {
    engine::Resources::SetFolder(InSource("package/resources"));
    engine::Resources::AddFolder(InArt());
    engine::Host::Use(std::make_unique<TestHost>());
    engine::Log::Listen([](auto, auto text, auto) { (s_log += text) += '\n'; });
    engine::Application::SetDataFolder(RunFolder());
    for (const char* root : {"web.global", "web.china"})
        Settings::Set(root, "http://127.0.0.1:1");  // nobody listens there, whoever plays here
    return true;
}();
inline std::string TakeLog() { return std::exchange(s_log, {}); }

// Steps in real time until `test` is true; false after `most` seconds, and as many steps as an idle machine makes in them.
template <class Test> bool Within(double most, Test test) {
    const double end = engine::Clock::RealTime() + most;
    for (int step = 0; step < most * 100 || engine::Clock::RealTime() < end; ++step) {
        engine::Engine::Step(.01f);
        if (test()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    return false;
}
