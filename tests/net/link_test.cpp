/*
 * Tests the layers between the socket and the game: the cipher of the link, the cutting of a byte
 * stream into frames, the center that hands messages to observers, and the server's clock. They
 * are independent of each other here, but share s_log, which collects what the engine logs. A test
 * that checks the log has to clear it first.
 */
#include "app/Settings.h"
#include "engine/assets.h"
#include "engine/engine.h"
#include "helpers.h"
#include "net/DataBuffer.h"
#include "net/Encrypt.h"
#include "net/MessageCenter.h"
#include "net/ServerClock.h"
#include "tests/folders.h"

static std::string s_log;
// Runs while statics are set up, before the first test. s_log stands above it because statics of
// one file are built in that order and the listener writes to it.
static const bool s_isReady = [] {
    Resources::SetFolder(InSource("package/resources"));
    Log::Listen([](auto, auto text, auto) { (s_log += text) += '\n'; });
    return true;
}();

// Takes a copy, as EncryptBuff changes the bytes in place.
static std::string Covered(Encrypt& cipher, std::string bytes, bool advance = true) {
    cipher.EncryptBuff(bytes, advance);
    return bytes;
}

TEST(Encrypt, CoversAStreamThatThePeerUncovers) {
    Encrypt client = Encrypt::Link(), server = Encrypt::Link();
    const std::string zeros(65536, 0), stream = Covered(client, zeros);
    EXPECT_EQ(stream.substr(0, 8), Hex("6D 24 77 02 91 C0 AB 5E"));
    EXPECT_EQ(stream.substr(256, 4), Hex("74 3D 6E 1B"));
    EXPECT_EQ(stream.substr(65534), Hex("50 75"));
    EXPECT_EQ(Covered(client, zeros.substr(0, 8)), stream.substr(0, 8));  // begins anew

    EXPECT_EQ(Covered(server, zeros.substr(0, 100)), stream.substr(0, 100));
    EXPECT_EQ(Covered(server, zeros.substr(0, 50), false), stream.substr(100, 50));  // the same bytes serve again
    EXPECT_EQ(Covered(server, zeros.substr(0, 200)), stream.substr(100, 200));
    std::string received = "received so far: nothing";
    // Decrypting starts at place 0 although encrypting has reached 300. Clear then sets encrypting
    // back to 0, and covering the same bytes a second time brings the text back.
    server.DecryptBuff(received);  // this direction has a place of its own
    server.Clear();
    EXPECT_EQ(Covered(server, received), "received so far: nothing");
}

TEST(Encrypt, NamesAKeyThatWillNotDo) {
    s_log.clear();
    Encrypt cipher;
    cipher.Init(1961355980, 1);
    EXPECT_EQ(s_log, "Encrypt Init Error!fst2\n");
    // The log is not cleared in between, so the second expectation holds both lines.
    cipher.Init(1, 2122986630);
    EXPECT_EQ(s_log, "Encrypt Init Error!fst2\nEncrypt Init Error!fst1\n");

    s_log.clear();
    // Settings are shared by the whole program, so the key is put back at the end.
    const std::string key = Settings::Text("link.key1");
    Settings::Set("link.key1", "4108839628");  // as good, with the highest bit
    Encrypt::Link();
    EXPECT_EQ(s_log, "");
    Settings::Set("link.key1", key);
}

TEST(DataBuffer, CutsFramesHoweverTheyArrive) {
    std::string stream;
    std::vector<std::pair<uint, std::string>> sent;
    // A frame has 4 bytes in front: 8188 fills a piece of 8192 exactly, and 65531 makes 65535, the
    // most a 16-bit length can say. One byte more has to throw below.
    for (const size_t size : {0u, 1u, 8188u, 65531u, 0u, 300u}) {
        sent.emplace_back(1000 + size % 100, std::string(size, char('a' + size % 26)));
        stream += DataToBytes(uint16_t(sent.back().first), sent.back().second);
    }
    // Pieces of 1 and 3 bytes split even the header, while 200000 brings the whole stream at once.
    // After each piece the inner loop takes out all frames that are complete.
    for (const size_t piece : {1u, 3u, 4u, 8192u, 200000u}) {
        DataBuffer buffer;
        std::vector<std::pair<uint, std::string>> got;
        for (size_t at = 0; at < stream.size(); at += piece) {
            buffer.AddBuffer(std::string_view(stream).substr(at, piece));
            for (sSocketData frame; buffer.GetData(frame);) got.emplace_back(frame._protocallType, frame._data);
        }
        EXPECT_EQ(got, sent) << piece;
    }
    EXPECT_THROW(DataToBytes(1000, std::string(65532, ' ')), std::length_error);
    DataBuffer broken;
    // The length counts the header too, so 3 is less than a frame can have.
    broken.AddBuffer(Hex("03 00 E8 03 00"));
    sSocketData frame;
    EXPECT_THROW(broken.GetData(frame), std::runtime_error);
}

// Two observers listen to command 1000 and note what they hear in got, which shows the order of
// both messages and observers.
struct CenterTest : testing::Test {
    std::string got;
    CenterTest() {
        MessageCenter::ReleaseInstance();
        s_log.clear();
        for (const char* name : {"first ", "second "})
            MessageCenter::Instance().addObsever(1000, [this, name](const auto& message) {
                if (message._eventData == "bad") throw std::runtime_error("bad message");
                got += name + message._eventData + "; ";
            });
    }
    void Add(uint command, const char* data) { MessageCenter::Instance().Queue()->Add({command, data}); }
    std::string Step() {
        got.clear();
        MessageCenter::Instance().Process();
        return got;
    }
};

TEST_F(CenterTest, HandsOnInOrderAndStopsAStepAtAFault) {
    Add(1000, "A");
    Add(1234, "nobody listens");
    Add(1000, "B");
    Add(1000, "bad");
    Add(1000, "C");
    EXPECT_EQ(Step(), "first A; second A; first B; second B; ");
    EXPECT_NE(s_log.find("1000"), std::string::npos) << s_log;
    // The message that threw is gone, but C behind it was kept for this step.
    EXPECT_EQ(Step(), "first C; second C; ");
    EXPECT_EQ(Step(), "");
}

TEST_F(CenterTest, DropsWhatAnOldLinkSays) {
    MessageCenter& center = MessageCenter::Instance();
    const auto old = center.Queue();
    Add(1000, "old");
    center.Renew();
    Add(1000, "new");
    // The old link still holds its queue, but Renew has put a new one in its place. What waited in
    // the old queue and what is added to it later is not delivered.
    old->Add({1000, "still talking"});
    EXPECT_EQ(Step(), "first new; second new; ");

    // Renewing from inside a handler drops the rest of the running step, so "late" is lost, while
    // a message added to the new queue is still handled in the same step.
    const int own = center.addObsever(1001, [&](const auto&) { center.Renew(), Add(1002, "sent from a handler"); });
    center.addObsever(1002, [this](const auto& message) { got += message._eventData; });
    Add(1001, "");
    Add(1000, "late");
    EXPECT_EQ(Step(), "sent from a handler");
    center.removeObserver(1001, own);
    center.removeObserver(1001, own);
    Add(1001, "");
    EXPECT_EQ(Step(), "");
}

// Sets up a clock of its own, so these tests leave the shared ServerClock::Instance() untouched.
struct TestClock : ServerClock {
    TestClock(uint heartbeat, double passed = 0, uint born = 0) {
        _uLastServerFeelTime = heartbeat;
        _fPassTimeFromLastFeel = passed;
        _uServerBornTime = born;
    }
};

TEST(ServerClock, CountsDaysOfItsOwnZone) {
    constexpr uint midnight = 1798041600;  // Thursday 24 December 2026, 00:00 in UTC+8
    const TestClock clock(midnight, .9, midnight - 3 * 86400 + 5);
    EXPECT_EQ(clock.GetServerTodayEndTime(), midnight + 86400);
    EXPECT_EQ(clock.GetServerDateTimeString(), "2026-12-24 00:00:00");
    EXPECT_EQ(clock.GetWeekDay(), 4u);
    EXPECT_EQ(clock.GetMonthDay(), 24u);
    // Eight days on from 24 December is 1 January. The week ends on Monday at 00:00, four days
    // after this Thursday, and the open weeks below change at the same moment.
    EXPECT_EQ(clock.GetServerMonthEndTime(), midnight + 8 * 86400);
    EXPECT_EQ(clock.GetWeekEndLeaveTime(), 4 * 86400u);
    EXPECT_EQ(TestClock(midnight - 1).GetWeekDay(), 3u);
    EXPECT_EQ(TestClock(midnight + 4 * 86400, 0, midnight).GetOpenWeeks(), 1u);
    EXPECT_EQ(TestClock(midnight + 4 * 86400 - 1, 0, midnight).GetOpenWeeks(), 0u);
    // A day of the server begins 8 hours before that of the world's clock, from the whole day in which it opened.
    EXPECT_EQ(TestClock(86400 * 100 + 57599, 0, 86400 * 100 + 1).GetServerDays(), 1u);
    EXPECT_EQ(TestClock(86400 * 100 + 57600, 0, 86400 * 100 + 1).GetServerDays(), 2u);

    // Of the 40000 seconds since the last heartbeat, true counts at most 30000.
    const TestClock stale(midnight, 40000);
    EXPECT_EQ(stale.GetServerTime(true), midnight + 30000);
    EXPECT_EQ(stale.GetServerTime(false), midnight + 40000);
    EXPECT_EQ(TestClock(0).GetServerDays(), 1u);  // before any heartbeat
    // 316800 seconds are 3 days and 16 hours, from the start of 1970, a Thursday, to Monday 00:00
    // in UTC+8. Taking them from 0 wraps around in 32 bits, and the result is 34304.
    EXPECT_EQ(TestClock(0).GetWeekEndLeaveTime(), 604800 - (0u - 316800u) % 604800);
}
