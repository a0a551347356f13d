/*
 * Holds the heroes in a list in memory and writes the changed ones to a ledger, one text for each
 * under his number. The constructor reads them back, callers then work on them through pointers,
 * and Keep serialises whoever has isChanged set. A list does not move its elements, so a pointer
 * from Find, Of or Add stays good until Remove takes that hero. ToArray and Read mirror each
 * other: a new field must go into both at the same spot.
 */
#include "RoleStore.h"
#include "StoredLists.h"
#include "actors/Account.h"
#include "actors/Strength.h"
#include "engine/engine.h"
#include <numeric>

namespace game {

void MeasurePower(_stPlayerData& hero) {
    hero.uPower = StrengthOf(hero).power;
    hero.uMaxPower = std::max(hero.uMaxPower, hero.uPower);
}

// The masks follow the message, one per area and in the order of the areas, and ReadRound needs
// the areas first to know how many to read. A null round is written as a message without areas,
// which ReadRound turns back into null.
static void WriteRound(ByteStreamBuff& stream, const Shared<_stRoundInfo>& round) {
    MSG_INFO_ROUND message;
    if (round) message.uAction = round->uType, message.stRoundInfo = round;
    stream.Write_Bytes(message.Answer().ToArray());
    for (const auto& area : message.stRoundInfo->listAreaInfo) stream.Write_uInt(area->uKillIDXMask);
}
static Shared<_stRoundInfo> ReadRound(ByteStreamBuff& stream) {
    MSG_INFO_ROUND message;
    message.Debuff(stream.Read_Bytes());
    for (const auto& area : message.stRoundInfo->listAreaInfo) area->uKillIDXMask = stream.Read_uInt();
    return message.stRoundInfo->listAreaInfo.empty() ? nullptr : message.stRoundInfo;
}

static std::string ToArray(const StoredRole& role) {
    ByteStreamBuff stream;
    // Comes before the counts, so that they match the bags as Pack leaves them. Read uses these
    // counts to know how many items follow.
    if (role.account) role.account->Pack();
    role.data->usEquipSaveAmount = uint16_t(role.data->vecEquipBackpackItem.size());
    role.data->usItemSaveAmount = uint16_t(role.data->vecBackpackItem.size());
    stream.Write_UTF8String(role.owner);
    stream.Write_uInt(role.idServer);
    role.data->BuffAll(stream);
    for (const auto& item : role.data->vecEquipBackpackItem) item->Buff(stream);
    for (const auto& item : role.data->vecBackpackItem) item->Buff(stream);
    stream.Write_uInt(role.idLastMail);
    WriteAll(stream, role.mails);
    WriteAll(stream, role.friends);
    WriteRound(stream, role.round);
    role.fights.Write(stream);
    WriteAll(stream, role.bossMoney);
    stream.Write_uInt(uint(role.earlier.size()));
    for (const auto& round : role.earlier) WriteRound(stream, round);
    stream.Write_uInt(uint(role.gifts.size()));
    for (const auto& [idFriend, time] : role.gifts) stream.Write_uInt(idFriend), stream.Write_uInt(time);
    return stream.ToArray();
}

static StoredRole Read(std::string_view text) {
    ByteStreamBuff stream(text);
    // Braces evaluate from left to right, so the owner is read before the server's number;
    // function arguments would not promise that order.
    StoredRole role{stream.Read_UTF8String(), stream.Read_uInt(), std::make_shared<_stPlayerData>()};
    role.data->Debuff(stream);
    role.data->Debuff_II(stream, role.data->usEquipSaveAmount);
    role.data->Debuff_III(stream, role.data->usItemSaveAmount);
    role.idLastMail = stream.Read_uInt();
    ReadAll(stream, role.mails);
    ReadAll(stream, role.friends);
    role.round = ReadRound(stream);
    role.fights.Read(stream);
    ReadAll(stream, role.bossMoney);
    for (uint left = stream.Read_uInt(); left; --left) role.earlier.push_back(ReadRound(stream));
    for (uint left = stream.Read_uInt(); left; --left) {
        const uint idFriend = stream.Read_uInt();
        role.gifts[idFriend] = stream.Read_uInt();
    }
    return role;
}

RoleStore::RoleStore(std::string file) : _ledger(std::move(file)) {
    for (const auto& [number, text] : _ledger.Texts()) {
        // Raised even for a hero who then fails to be read, so that his number is not given out
        // again.
        _idLast = std::max(_idLast, number);
        if (number == BESIDE) continue;
        try {  // a damaged hero takes no other along, and stays in the file
            _roles.push_back(Read(text));
        } catch (const std::exception& error) { engine::Log::Error("hero " + std::to_string(number) + ": " + error.what()); }
    }
    // Heroes just read still have isChanged at its default of true, so this writes them back in
    // the present layout.
    Keep();
}

bool RoleStore::Keep() {
    if (!_ledger.HasFile()) return true;
    for (StoredRole& role : _roles)
        if (std::exchange(role.isChanged, false)) _ledger.Put(role.data->idRole, ToArray(role));
    return _ledger.Keep();
}

void RoleStore::Remove(const std::string& account) {
    std::erase_if(_roles, [&](const StoredRole& role) {
        if (role.owner == account) _ledger.Put(role.data->idRole, "");
        return role.owner == account;
    });
}

// Unlike Find, this marks nobody as changed.
std::vector<StoredRole*> RoleStore::Of(const std::string& account, uint idServer) {
    std::vector<StoredRole*> roles;
    for (StoredRole& role : _roles)
        if (role.owner == account && (!idServer || role.idServer == idServer)) roles.push_back(&role);
    return roles;
}

// The mark is set at the lookup, since changes made later through the pointer go unseen here.
StoredRole* RoleStore::Find(uint idRole) {
    const auto found = std::ranges::find_if(_roles, [&](const StoredRole& role) { return role.data->idRole == idRole; });
    if (found == _roles.end()) return nullptr;
    found->isChanged = true;
    return &*found;
}

std::list<StoredRole>& RoleStore::ChangeAll() {
    for (StoredRole& role : _roles) role.isChanged = true;
    return _roles;
}

const StoredRole* RoleStore::OnPlace(uint uPVPRank) const {
    // Place 0 means none; without this test it would find the first hero who has no place.
    const auto found = std::ranges::find_if(_roles, [&](const StoredRole& role) { return uPVPRank && role.data->uPVPRank == uPVPRank; });
    return found == _roles.end() ? nullptr : &*found;
}

bool RoleStore::HasName(uint idServer, const std::string& name) const {
    return std::ranges::any_of(_roles, [&](const StoredRole& role) { return role.idServer == idServer && role.data->szName == name; });
}

uint RoleStore::TopPower() const {
    std::vector<uint> powers;
    for (const StoredRole& role : _roles) powers.push_back(role.data->uPower);
    const size_t best = std::min<size_t>(10, powers.size());
    std::ranges::partial_sort(powers, powers.begin() + long(best), std::greater());
    // Summed in 64 bits, as ten large powers can exceed 32. Fewer than ten heroes are averaged
    // among themselves: 300, 200 and 100 give 200.
    return best ? uint(std::accumulate(powers.begin(), powers.begin() + long(best), uint64_t(0)) / best) : 0;
}

// The number is raised before use, so an empty store starts with 10001. A new role counts as
// changed, and the next Keep writes him.
StoredRole& RoleStore::Add(std::string account, uint idServer, Shared<_stPlayerData> data) {
    data->idRole = ++_idLast;
    return _roles.emplace_back(StoredRole{std::move(account), idServer, std::move(data)});
}

}
