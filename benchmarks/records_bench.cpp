// What reading an account with 600 items costs, beside protobuf reading the same.
#include "account.pb.h"
#include "net/Messages.h"
#include "net/actions/Link.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <random>

using namespace game;

constexpr uint ITEMS = 300;  // in each of the two bags

// The fixed seed gives the same account in each run, so results can be compared.
static std::mt19937 s_random(1);
// From 0 to most, both included. The greatest uint is not allowed, as most + 1 would become 0 and
// the division would fail.
static uint Upto(uint most) { return s_random() % (most + 1); }

static void Fill(_stItemBase& item) {
    item.idItem = Upto(5000000);
    item.idData = Upto(30000);
    // Upto(3) is 0 in one of four cases: about a quarter of the items get a time, the others 0.
    item.uExpireTime = Upto(3) ? 0 : 1800000000 + Upto(1000000);
}
static void Fill(_stEquipItem& item) {
    // The cast chooses the overload for the base; without it this function would call itself
    // forever.
    Fill(static_cast<_stItemBase&>(item));
    for (uint& attribute : item.arrRandomAttr) attribute = Upto(2000);
}

// Fills the fixed part of the record by reading made-up bytes through its own Debuff, then adds
// names and items by hand.
static Shared<_stPlayerData> MakeAccount() {
    std::string bytes(_stPlayerData::SIZE, '\0');
    // The step of two leaves every odd byte 0, and 127 keeps the others below the sign bit of a
    // char.
    for (size_t i = 0; i < bytes.size(); i += 2) bytes[i] = char(Upto(127));  // small numbers, as most are
    ByteStreamBuff stream(bytes);
    const Shared<_stPlayerData> account = std::make_shared<_stPlayerData>();
    account->Debuff(stream);
    // Set after Debuff, which therefore can't replace them with made-up bytes.
    account->szName = "Brand of the beacon";
    account->szGuildName = "Keepers of the light";
    account->szSNSKey = "PSTXSI_UVJ";
    for (uint i = 0; i < ITEMS; ++i) {
        Fill(*account->vecEquipBackpackItem.emplace_back(std::make_shared<_stEquipItem>()));
        Fill(*account->vecBackpackItem.emplace_back(std::make_shared<_stItem>()));
        // From 1 to 99, so that no stack is empty. The index finds the item just added only
        // because the list has no items before the loop.
        account->vecBackpackItem[i]->usOverlay = uint16_t(1 + Upto(98));
    }
    return account;
}

static void Copy(const _stEquipItem& from, packed::Item& to) {
    to.set_id(from.idItem);
    to.set_data(from.idData);
    to.set_expire_time(from.uExpireTime);
    for (const uint attribute : from.arrRandomAttr) to.add_attributes(attribute);
}

// Translates the account into the protobuf message, so that both readers get the same contents. A
// field added to the record must be added here as well, or the comparison becomes unfair.
static std::string Packed(const _stPlayerData& from) {
    packed::Account to;
    to.set_name(from.szName);
    to.set_key(from.szSNSKey);
    to.set_guild(from.szGuildName);
    ByteStreamBuff stream;
    from.BuffAll(stream);
    const std::string& bytes = stream.ToArray();
    // Whatever lies outside the records inside; of narrow numbers two or four make one here.
    for (const auto& [begin, end] : {std::pair(71, 94), {544, 615}, {647, 719}, {2591, 4357}}) {
        // The offsets belong to the layout that BuffAll writes and must move with it. A rest of
        // fewer than four bytes is dropped: 71 to 94 are 23 bytes, thus five numbers and three
        // bytes left over. The four ranges give 5 + 17 + 18 + 441 = 481 numbers.
        ByteStreamBuff numbers(std::string_view(bytes).substr(size_t(begin), size_t(end - begin)));
        while (numbers.Left() >= sizeof(uint)) to.add_numbers(numbers.Read_uInt());
    }
    // Skins, skills and advanced suits all become lines, one after another in the same list; a
    // line leaves unset what its source doesn't have.
    for (const auto& skin : from.arrSkin) {
        packed::Line& line = *to.add_lines();
        line.set_id(skin->idSkinInstall);
        for (const uint level : skin->arrLevel) line.add_levels(level);
    }
    for (const auto& skill : from.arrSkill) {
        packed::Line& line = *to.add_lines();
        line.set_id(skill->idSkill);
        line.set_level(skill->usLevel);
        for (const uint level : skill->arrRuneLevel) line.add_levels(level);
    }
    for (const auto& advanced : from.arrAdvanced) {
        packed::Line& line = *to.add_lines();
        line.set_id(advanced->idSuitMaster);
        line.set_level(advanced->usLevel);
        for (const uint level : advanced->arrSkillLev) line.add_levels(level);
        for (const auto& item : advanced->arrEquip) Copy(*item, *line.add_equipment());
    }
    for (const auto& pet : from.arrPet) {
        packed::Pet& one = *to.add_pets();
        one.set_id(pet->id);
        one.set_position(pet->ucPositionFlag);
        one.set_stars(pet->ucStarLev);
        one.set_level(pet->usLevel);
        one.set_exp(pet->uExp);
        for (const uint level : pet->arrPassiveSkillLev) one.add_numbers(level);
        for (const uint level : pet->arrPassiveSkillBreak) one.add_numbers(level);
        // The casts are needed because the values of a braced list must be of one type for the
        // loop to deduce it.
        for (const uint value : {uint(pet->ucFriendlyLev), pet->uFriendlyExp, uint(pet->ucBloodFromLev), pet->uBloodExp})
            one.add_numbers(value);
    }
    // The sets are laid end to end in one list; which set an item belongs to is not kept.
    for (const auto& set : from.arrEquip)
        for (const auto& item : set) Copy(*item, *to.add_worn());
    for (const auto& item : from.vecEquipBackpackItem) Copy(*item, *to.add_equipment());
    for (const auto& item : from.vecBackpackItem) {
        packed::Item& one = *to.add_items();
        one.set_id(item->idItem);
        one.set_data(item->idData);
        one.set_expire_time(item->uExpireTime);
        // A stack has no attributes of its own here, so its amount travels as the only one.
        one.add_attributes(item->usOverlay);
    }
    return to.SerializeAsString();
}

static std::string Answer(const Shared<_stPlayerData>& account, uint16_t action, uint amount) {
    MSG_INFO_ACTION message;
    message.usAction = action;
    message.uData2 = amount;
    message.stPlayerData = account;
    return message.Answer().ToArray();
}

template <class F> static double Seconds(F call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

static void ReadAccount(benchmark::State& state) {
    const Shared<_stPlayerData> account = MakeAccount();
    // The account comes in three answers, and own time is the sum for all of them. They are packed
    // before the loop, so writing costs nothing in the result.
    const std::string answers[] = {Answer(account, actionRoleEnterMapI, 0), Answer(account, actionRoleEnterMapII, ITEMS),
        Answer(account, actionRoleEnterMapIII, ITEMS)};
    const std::string packed = Packed(*account);
    double own = 0, protobuf = 0;
    for (auto _ : state) {
        // Each message is created and destroyed inside the call, here and for protobuf, so both
        // times include taking and freeing memory. DoNotOptimize keeps the compiler from dropping
        // results that nobody uses.
        own += Seconds([&] {
            for (const std::string& answer : answers) {
                MSG_INFO_ACTION message;
                message.Debuff(answer);
                benchmark::DoNotOptimize(message.stPlayerData.get());
            }
        });
        protobuf += Seconds([&] {
            packed::Account message;
            if (!message.ParseFromString(packed)) state.SkipWithError("protobuf can't read it");
            benchmark::DoNotOptimize(message.items_size());
        });
    }
    state.counters["microseconds"] = own / double(state.iterations()) * 1e6;
    // Both sums cover the same rounds, so their number cancels out: 2 ms of own time beside 4 ms
    // give .5.
    state.counters["of_protobufs_time"] = own / protobuf;  // below 1
}
BENCHMARK(ReadAccount);
