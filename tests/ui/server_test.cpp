// Whatever a server says, broken or hostile, the windows go on. Runs in a copy of the program, which it may end.
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/MessageCenter.h"
#include <random>

namespace game {

// Makes one message body: a 2-byte action and four 4-byte words, 18 bytes in all, then filler up
// to the drawn size. Two draws in three give a size from 0 to 5999, the third one from 0 to 19, so
// that short messages, which end inside their own head, come up often.
static std::string Saying(std::mt19937& random) {
    constexpr uint words[] = {0, 1, 2, 3, 5, 7, 31, 32, 100, 10001, 0x7fffffff, 0x80000000, 0xffffffff};
    std::string bytes;
    const auto put = [&](auto value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); };
    put(uint16_t(random() % 250));  // an action, mostly
    for (int i = 0; i < 4; ++i) put(words[random() % std::size(words)]);
    const size_t size = random() % 3 ? random() % 6000 : random() % 20;
    const bool isNoise = random() % 2;
    while (bytes.size() < size) put(isNoise ? uint(random()) : words[random() % std::size(words)]);
    // Cuts as well as trims the filler: with size 5 the loop above adds nothing, and only the
    // action and three bytes of the first word stay.
    bytes.resize(size);
    return bytes;
}

TEST_F(Windows, GoOnWhateverTheServerSays) {
    const pid_t copy = fork();
    if (!copy) {
        constexpr uint commands[] = {MSG_ACTION, MSG_ACTION, MSG_ACTION, MSG_WACTION, MSG_WACTION, MSG_ROUND, MSG_ROLELIST, MSG_RANK,
            MSG_MAIL, MSG_TALK, MSG_FRIENDLIST, MSG_FEEL};
        // The fixed seed gives the same messages in each run, so a failure can be repeated.
        std::mt19937 random(7);
        for (int i = 0; i < 3000 && Application::IsRunning(); ++i) {
            // The first 1000 messages come before this call, the other 2000 after it.
            if (i == 1000) MakeHero();
            MessageCenter::Instance().Queue()->Add({commands[random() % std::size(commands)], Saying(random)});
            Network::Instance()->Process();
            GameKernel::Instance().Process();
            if (i % 50 == 0) Engine::Step(.02f);
        }
        // Leaves at once, without destructors or exit handlers, so the copy does not go on with
        // the tests that belong to its parent.
        _exit(0);
    }
    // A copy that is ended by a signal or exits with another code leaves a status other than 0.
    int status = 0;
    waitpid(copy, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(Windows, CountDownToAnyTimeThatTheServerTells) {
    MakeHero();
    // The ends of the range: 4294967290 lies five below the top, where adding a few seconds wraps
    // to 0, then the largest signed number, then a time long past.
    for (const uint time : {~0u - 5, 0x7fffffffu, 1u}) {
        MSG_INFO_FEEL heartbeat;
        heartbeat.uTime = time;
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, heartbeat);
        for (const auto window : {eDlgRoulette, eDlgPVP, eDlgPetMission})
            for (int page = 0; page < 3; ++page) {
                guiManager::Open(window, page);
                for (int i = 0; i < 5; ++i) Engine::Step(.2f);
                guiManager::HideWnd(window);
            }
    }
}

}
