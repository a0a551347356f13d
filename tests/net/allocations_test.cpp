/*
 * Counts the heap blocks and bytes that decoding a message takes, by replacing the global operator
 * new of the whole test program. Read sets the counters to zero right before Debuff, so building
 * the payload is not counted.
 */
#include "helpers.h"
#include <cstdlib>
#include <new>

static thread_local size_t s_allocations, s_bytes;  // of this thread: one that another test started may still be at work
[[gnu::noinline]] void* operator new(size_t size) {
    ++s_allocations;
    s_bytes += size;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Reports failure as null instead of throwing, and leaves the counters alone.
[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept { return std::malloc(size); }  // std::stable_sort's
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

template <class M> static void Read(M& message, const std::string& payload) {
    s_allocations = s_bytes = 0;
    message.Debuff(payload);
}

TEST(Allocations, AreFewForAnAccountAndItsBags) {
    MSG_INFO_ACTION account, equipment, items;
    Read(account, Hex("0E 00") + Wide("", 16 + _stPlayerData::SIZE));
    EXPECT_LE(s_allocations, 16u);  // a block for each list of records inside, and the long texts
    Read(equipment, Hex("0F 00") + Wide("", 8) + Hex("2C 01 00 00") + Wide("", 4 + 300 * _stEquipItem::SIZE));
    EXPECT_EQ(equipment.stPlayerData->vecEquipBackpackItem.size(), 300u);
    EXPECT_LE(s_allocations, 3u);
    Read(items, Hex("10 00") + Wide("", 8) + Hex("2C 01 00 00") + Wide("", 4 + 300 * _stItem::SIZE));
    EXPECT_LE(s_allocations, 3u);
}

TEST(Allocations, DoNotGrowWithAFalseCount) {
    MSG_INFO_ROLELIST roles;
    // The payload ends 300 bytes short of two records, so even a count of 2 runs out of data. The
    // limit is ten times the payload, whatever the count claims: reserving room for 2147483647
    // records would break it.
    for (const char* count : {"02 00 00 00", "03 00 00 00", "FF FF FF 7F"}) {
        const std::string payload = Hex(count) + Wide("", 2 * _stRoleSynch::SIZE - 300);
        EXPECT_THROW(Read(roles, payload), EndOfStream);
        EXPECT_LE(s_bytes, 10 * payload.size());
    }
}
