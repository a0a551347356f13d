/*
 * Writes exceptions to the engine's log and checks which of them OutLog keeps and how often it
 * calls its listener.
 */
#include "app/OutLog.h"
#include <gtest/gtest.h>

using namespace game;
using namespace engine;

TEST(OutLog, KeepsTheLastExceptionsAndSendsEachNewKindOnce) {
    int sent = 0;
    const auto object = SceneObject::Create("Game");
    object->Add<OutLog>();
    OutLog::OnNewException([&] {
        ++sent;
        // An exception written inside the callback must not call it again, or the two would go on
        // without end.
        engine::Log::Write(engine::Log::Kind::Exception, "the upload failed too", "upload");
    });
    Engine::Step(.1f);
    const auto fail = [](int i) {
        engine::Log::Write(engine::Log::Kind::Exception, "message " + std::to_string(i), "trace " + std::to_string(i));
    };

    const size_t before = OutLog::GetLogLines();
    engine::Log::Error("no exception");
    EXPECT_EQ(OutLog::GetLogLines(), before);
    for (int i = 0; i < 100; ++i) fail(0);
    EXPECT_EQ(sent, 1);
    for (int i = 1; i <= 20; ++i) fail(i);
    EXPECT_EQ(sent, 10);
    // Fits sixteen traces, 5 to 20, with one line between neighbours: 2 * 16 - 1.
    EXPECT_EQ(OutLog::GetLogLines(), 31u);
    EXPECT_EQ(OutLog::GetLogLinesTxt(0), "trace 5");
    EXPECT_EQ(OutLog::GetLogLinesTxt(30), "trace 20");
    EXPECT_EQ(OutLog::GetLogLinesTxt(31), "");
    object->Destroy();
    fail(21);
    EXPECT_EQ(OutLog::GetLogLinesTxt(30), "trace 20");
    OutLog::OnNewException(nullptr);
}
