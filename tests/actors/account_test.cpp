// Whatever a server answers, the record stays one that can be packed, sent and opened again.
#include "actors/Account.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "net/Messages.h"
#include "tests/game_tables.h"
#include <gtest/gtest.h>
#include <random>
#include <set>

using namespace game;

namespace {

// Feeds an account 40,000 random answers and checks that its record survives them. Each answer is
// applied under a guard while a listener counts the errors logged. Every hundredth time the record
// is packed, turned into bytes, opened again and packed once more, and the bytes must be the same.
// The items are written separately, after the data.
std::string Bytes(const _stPlayerData& data) {
    ByteStreamBuff stream;
    data.BuffAll(stream);
    for (const auto& item : data.vecEquipBackpackItem) item->Buff(stream);
    for (const auto& item : data.vecBackpackItem) item->Buff(stream);
    return stream.ToArray();
}

TEST(AccountTest, AnswersFromAnotherWorldLeaveASoundRecord) {
    LoadGameTables();
    const Ref<DataManager> data = DataManager::Instance();

    static int lines = 0;
    Log::Listen([](Log::Kind kind, std::string_view, std::string_view) { lines += kind >= Log::Kind::Error; });
    std::mt19937 random(7);
    const auto items = data->Rows().items;
    // Half of the words are small, 0 to 11; the rest are wild numbers, values just below NONE,
    // true item ids, or a small number in the upper half with 0 to 59 below it.
    const auto word = [&]() -> uint {
        const uint small = random() % 12;
        switch (random() % 8) {
        case 0: return uint(random());
        case 1: return NONE - small;
        case 2: return items[random() % items.size()].id;
        case 3: return small << 16 | random() % 60;
        default: return small;
        }
    };
    Account account;
    for (int i = 0; i < 40000; ++i) {
        // A fresh record every 4000 answers, so that a ruined one doesn't hide what later answers
        // do.
        if (i % 4000 == 0) {
            const auto record = std::make_shared<_stPlayerData>();
            record->MakeRecords();
            record->uLevel = record->uMapLevel = 30, record->ucProfession = 1, record->usEquipPkgExtendSize = 100;
            account.Open(record);
            for (const ItemData& row : items)
                if (row.uOverlayCnt > 1 && random() % 4 == 0) account.GiveItem(row.id, 50);
        }
        MSG_INFO_ACTION message = ActionHeader{uint16_t(random() % 300), word(), word(), word(), word()};
        for (uint n = random() % 12; n; --n) message.listUInt.push_back(word());
        for (uint n = random() % 3; n; --n) {
            const auto item = message.arrItemList.emplace_back(std::make_shared<_stEquipItem>());
            item->idItem = word(), item->idData = word(), item->arrRandomAttr[0] = word();
        }
        message.uCoin = word(), message.uDiamond = word(), message.uVipLevel = word(), message.uVipPoints = word();
        lines = 0;
        Engine::Guard("answer", [&] { account.Apply(message); });
        // One error for the message and one for each item at most, so a bad answer can't flood the
        // log.
        EXPECT_LE(lines, 1 + int(message.arrItemList.size())) << message.usAction;
        if (i % 100) continue;
        account.Pack();
        const std::string bytes = Bytes(*account.GetPlayerData());
        account.Open(account.GetPlayerData());
        account.Pack();
        ASSERT_EQ(Bytes(*account.GetPlayerData()), bytes) << i;
    }
    Log::Listen({});
    DataManager::ReleaseInstance();
}

}
