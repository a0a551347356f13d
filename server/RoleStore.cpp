#include "RoleStore.h"
#include "actors/Account.h"
#include "actors/Strength.h"
#include "engine/engine.h"
#include "web/PrivateFile.h"
#include <filesystem>
#include <fstream>
#include <iterator>
#include <numeric>

namespace game {

constexpr uint FORMAT = 4, WITHOUT_FIGHT = 3, WITHOUT_FRIENDS = 2;

void MeasurePower(_stPlayerData& hero) {
    hero.uPower = StrengthOf(hero).power;
    hero.uMaxPower = std::max(hero.uMaxPower, hero.uPower);
}

// He may still tell what fell in it.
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

static void Write(ByteStreamBuff& stream, const StoredRole& role) {
    if (role.account) role.account->Pack();
    role.data->usEquipSaveAmount = uint16_t(role.data->vecEquipBackpackItem.size());
    role.data->usItemSaveAmount = uint16_t(role.data->vecBackpackItem.size());
    stream.Write_UTF8String(role.owner);
    stream.Write_uInt(role.idServer);
    role.data->BuffAll(stream);
    for (const auto& item : role.data->vecEquipBackpackItem) item->Buff(stream);
    for (const auto& item : role.data->vecBackpackItem) item->Buff(stream);
    stream.Write_uInt(role.idLastMail);
    stream.Write_uInt(uint(role.mails.size()));
    for (const auto& mail : role.mails) mail->Buff(stream);
    stream.Write_uInt(uint(role.friends.size()));
    for (const auto& one : role.friends) one->Buff(stream);
    WriteRound(stream, role.round);
    for (const uint word : {uint(role.fight.usAction), role.fight.idRole, role.fight.uData1}) stream.Write_uInt(word);
    stream.Write_uInt(uint(role.bossMoney.size()));
    for (const auto& item : role.bossMoney) item->Buff(stream);
}

static StoredRole Read(ByteStreamBuff& stream, uint format) {
    StoredRole role{stream.Read_UTF8String(), stream.Read_uInt(), std::make_shared<_stPlayerData>()};
    role.data->Debuff(stream);
    role.data->Debuff_II(stream, role.data->usEquipSaveAmount);
    role.data->Debuff_III(stream, role.data->usItemSaveAmount);
    role.idLastMail = stream.Read_uInt();
    for (uint left = stream.Read_uInt(); left; --left) role.mails.emplace_back(std::make_shared<_stMailInfo>())->Debuff(stream);
    if (format == WITHOUT_FRIENDS) return role;
    for (uint left = stream.Read_uInt(); left; --left) role.friends.emplace_back(std::make_shared<_stPlatformFriend>())->Debuff(stream);
    role.round = ReadRound(stream);
    if (format == WITHOUT_FIGHT) return role;
    role.fight.usAction = uint16_t(stream.Read_uInt());
    for (uint* word : {&role.fight.idRole, &role.fight.uData1}) *word = stream.Read_uInt();
    for (uint left = stream.Read_uInt(); left; --left) role.bossMoney.emplace_back(std::make_shared<_stEquipItem>())->Debuff(stream);
    return role;
}

RoleStore::RoleStore(std::string file) : _file(std::move(file)) {
    if (_file.empty()) return;
    if (std::filesystem::exists(_file)) Load();
    Save();  // whole, and of this format: heroes are added to it
}

void RoleStore::Load() {
    try {
        std::ifstream in(_file, std::ios::binary);
        const std::string bytes{std::istreambuf_iterator(in), {}};
        ByteStreamBuff stream(bytes);
        const uint format = stream.Read_uInt();
        if (format < WITHOUT_FRIENDS || format > FORMAT) throw std::runtime_error("unknown format");
        while (stream.Left()) {
            StoredRole role = Read(stream, format);
            _idLast = std::max(_idLast, role.data->idRole);
            if (StoredRole* older = Find(role.data->idRole)) *older = std::move(role);
            else _roles.push_back(std::move(role));
        }
    } catch (const std::exception& error) {
        engine::Log::Error(_file + ": " + error.what() + "; what can't be read is kept beside it");
        std::filesystem::copy_file(_file, _file + ".broken", std::filesystem::copy_options::overwrite_existing);
    }
}

void RoleStore::Save() const {
    if (!_file.empty() && !WritePrivateFile(_file, ToArray())) engine::Log::Error(_file + " can't be written");
}

std::string RoleStore::ToArray() const {
    ByteStreamBuff stream;
    stream.Write_uInt(FORMAT);
    for (const StoredRole& role : _roles) Write(stream, role);
    return stream.ToArray();
}

void RoleStore::Keep() {
    if (_file.empty()) return;
    ByteStreamBuff stream;
    for (StoredRole& role : _roles)
        if (std::exchange(role.isChanged, false)) Write(stream, role);
    const std::string bytes = stream.ToArray();
    if (bytes.empty()) return;
    AddToFile(_file, bytes);  // if it can't, the whole file will tell
    _keptSince += bytes;
}

std::string RoleStore::BeginAnew() {
    _keptSince.clear();
    return ToArray();
}

bool RoleStore::EndAnew() { return PutInPlace(_file, std::exchange(_keptSince, {})); }

std::vector<StoredRole*> RoleStore::Of(const std::string& account, uint idServer) {
    std::vector<StoredRole*> roles;
    for (StoredRole& role : _roles)
        if (role.owner == account && (!idServer || role.idServer == idServer)) roles.push_back(&role);
    return roles;
}

StoredRole* RoleStore::Find(uint idRole) {
    const auto found = std::ranges::find_if(_roles, [&](const StoredRole& role) { return role.data->idRole == idRole; });
    if (found == _roles.end()) return nullptr;
    found->isChanged = true;
    return &*found;
}

StoredRole* RoleStore::OnPlace(uint uPVPRank) {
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
    return best ? uint(std::accumulate(powers.begin(), powers.begin() + long(best), uint64_t(0)) / best) : 0;
}

StoredRole& RoleStore::Add(std::string account, uint idServer, Shared<_stPlayerData> data) {
    data->idRole = ++_idLast;
    return _roles.emplace_back(StoredRole{std::move(account), idServer, std::move(data)});
}

}
