/*
 * Keeps the accounts in a map by name and writes the whole set to one JSON file after changes that
 * must last. The constructor reads the file; from then on the map is what counts. Passwords are
 * held only as salted hashes, so a drawn one can be told just once, in the Credentials that SignIn
 * and Recover return. Wrong guesses are counted in memory by account or phone, then by device, and
 * a restart forgets them. Once promises gifts and Redeem takes them.
 */
#include "Accounts.h"
#include "PrivateFile.h"
#include "app/Encoding.h"
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <nettle/pbkdf2.h>
#include <nlohmann/json.hpp>
#include <random>
#include <utility>

namespace game {

using Json = nlohmann::ordered_json;

// The 32 letters divide the range of random_device evenly, so each is equally likely; 30, say,
// would favour some. Each letter adds 5 bits: a password of 10 has 50.
static std::string RandomText(size_t length) {
    constexpr std::string_view letters = "abcdefghijkmnpqrstuvwxyz23456789";  // none that are taken for another
    std::random_device random;
    std::string text;
    while (text.size() < length) text += letters[random() % letters.size()];
    return text;
}

// The 5000 rounds aren't stored beside the hash, so another number would make every password in
// existing files fail. An account has one salt for all its passwords: what was typed is hashed
// once and compared with each.
static std::string HashOf(const std::string& password, const std::string& salt) {
    uint8_t hash[32];
    pbkdf2_hmac_sha256(password.size(), reinterpret_cast<const uint8_t*>(password.data()), 5000, salt.size(),
        reinterpret_cast<const uint8_t*>(salt.data()), sizeof hash, hash);
    return EncodeBase64({reinterpret_cast<const char*>(hash), sizeof hash});
}

// A file that doesn't exist means an empty start. One that can't be read has to throw, or the next
// Save would replace it with the few accounts known by then.
Accounts::Accounts(std::string file) : _file(std::move(file)) {
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    std::ifstream in(_file);
    if (!in) throw std::runtime_error(_file + " can't be opened. It may belong to another user of this machine.");
    try {
        const Json all = Json::parse(in);
        for (const Json& entry : all) {
            Account account{entry.at("name"), entry.at("salt"), entry.at("hash"), entry.at("identity"), entry.at("phone"),
                entry.at("birthday"), {}, entry.at("promised"), entry.at("done"), entry.at("devices"), entry.at("recovered")};
            // A role is stored as a bare list, so this order must match the one in Save.
            for (const Json& role : entry.at("roles"))
                account.roles.push_back({role.at(0), role.at(1), role.at(2), role.at(3), role.at(4), role.at(5), role.at(6)});
            _accounts[account.name] = std::move(account);
        }
    } catch (const std::exception&) {
        throw std::runtime_error(
            _file + " is damaged. Put back a good copy, or remove it: then the heroes stay, but nobody can play them.");
    }
}

bool Accounts::Save() {
    if (_file.empty()) return true;
    Json all = Json::array();
    for (const auto& [name, account] : _accounts) {
        Json roles = Json::array();
        for (const Role& role : account.roles)
            roles.push_back(Json::array({role.idServer, role.level, role.name, role.id, role.face, role.mapLevel, role.power}));
        all.push_back({{"name", name}, {"salt", account.salt}, {"hash", account.hashes}, {"identity", account.identity},
            {"phone", account.phone}, {"birthday", account.birthday}, {"roles", roles}, {"promised", account.promised},
            {"done", account.done}, {"devices", account.devices}, {"recovered", account.recovered}});
    }
    // Broken UTF-8 would make dump throw, so it is replaced. A failed write is remembered, and
    // IsSaved, SetRoles and the destructor try again.
    return _isSaved = WritePrivateFile(_file, all.dump(1, ' ', false, Json::error_handler_t::replace));
}

// A new account that can't be written is taken back, or the next start wouldn't know it. Changes
// to older accounts stay in memory and wait for a later Save.
void Accounts::SaveNew(const std::string& name) {
    if (Save()) return;
    _accounts.erase(name);
    throw NoRoom();
}

// A fifth password drops the oldest: after A, B, C, D and E, A no longer opens the account.
static void AddPassword(Accounts::Account& account, std::string hash) {
    constexpr size_t mostDevices = 4;
    if (account.hashes.size() == mostDevices) account.hashes.erase(account.hashes.begin());
    account.hashes.push_back(std::move(hash));
}

// While the way is barred even the right password is refused, before the slow hash is worked out.
// Such a try isn't counted, so it doesn't prolong the bar.
bool Accounts::IsGood(const std::string& name, const std::string& password, const std::string& device) {
    const auto found = _accounts.find(name);
    if (found == _accounts.end() || IsBarred(name, device)) return false;
    Account& account = found->second;
    const std::string hash = HashOf(password, account.salt);
    // Its first use makes a recovered password an ordinary one. Only now may it push out the
    // oldest; one that is never used costs no device its own.
    if (hash == account.recovered) AddPassword(account, std::exchange(account.recovered, "")), Save();
    // The game link, which hears of no device, is open to him, too.
    if (std::ranges::count(account.hashes, hash)) return _wrongPasswords.erase(name), true;
    WrongFrom(_wrongPasswords[name], account, device).Add();
    return false;
}
bool Accounts::IsBarred(const std::string& name, const std::string& device) {
    const Account account = Get(name);
    if (!account.identity.empty() || !account.phone.empty()) return false;  // nobody guesses a password that was drawn here
    // An unknown name gives an account with an empty name, so made-up names leave no entries of
    // their own here.
    return WrongFrom(_wrongPasswords[account.name], account, device).AreTooMany();
}
bool Accounts::IsPhoneBarred(const std::string& phone, const std::string& device) {
    const auto guesses = _wrongCodes.find(phone);
    return guesses != _wrongCodes.end() && WrongFrom(guesses->second, OfPhone(phone), device).AreTooMany();
}
void Accounts::CountCode(const std::string& phone, const std::string& device, bool isGood) {
    if (isGood) _wrongCodes.erase(phone);
    else WrongFrom(_wrongCodes[phone], OfPhone(phone), device).Add();
}

// Each of the account's devices has its own count, and all others share the one under the empty
// key. Ten wrong tries by strangers bar every strange device, but not the owner's.
Accounts::Wrong& Accounts::WrongFrom(Guesses& guesses, const Account& account, const std::string& device) {
    return guesses[std::ranges::count(account.devices, device) ? device : ""];
}
void Accounts::Wrong::Add() { ++count, last = engine::Clock::RealTime(); }
// The tenth wrong guess bars until 300 seconds have passed since it. Old counts are dropped only
// here, so this must be asked before Add: after a long pause, nine old mistakes and a new one
// count as one.
bool Accounts::Wrong::AreTooMany() {
    constexpr int most = 10;
    constexpr double pause = 300;  // seconds
    if (engine::Clock::RealTime() - last > pause) count = 0;
    return count >= most;
}
bool Accounts::Has(const std::string& name) { return !Get(name).name.empty(); }
Accounts::Account Accounts::Get(const std::string& name) {
    const auto found = _accounts.find(name);
    return found == _accounts.end() ? Account() : found->second;
}

bool Accounts::Add(const std::string& name, const std::string& password) {
    const std::string salt = RandomText(16);
    if (name.empty() || !_accounts.try_emplace(name, Account{name, salt, {HashOf(password, salt)}, {}, {}, 0, {}}).second) return false;
    SaveNew(name);
    return true;
}
// Without a hash no password fits. The entry reaches the file with the next Save.
void Accounts::Reserve(const std::string& name) {
    if (_accounts.try_emplace(name, Account{name, {}, {}, {}, {}, 0, {}}).second)
        std::clog << "The account " << name << " is missing: its heroes stay, but nobody can play them.\n";
}
void Accounts::Remove(const std::string& name) {
    onRemove(name);  // first, or a kill would leave heroes for whoever takes the name next
    _accounts.erase(name);
    Save();
}

// Looks through all accounts for one that passes the test, or makes one from fresh under a drawn
// name that isn't taken. Either way a password is added, and those of other devices go on working.
template <class Test> Accounts::Credentials Accounts::SignIn(Test test, Account fresh) {
    const std::string password = RandomText(10);
    auto found = std::find_if(_accounts.begin(), _accounts.end(), [&](auto& entry) { return test(entry.second); });
    const bool isFirst = found == _accounts.end();
    while (found == _accounts.end()) {
        fresh.name = "guest" + RandomText(5);
        fresh.salt = RandomText(16);
        if (const auto [place, isNew] = _accounts.try_emplace(fresh.name, fresh); isNew) found = place;
    }
    AddPassword(found->second, HashOf(password, found->second.salt));
    // Copied before SaveNew, which erases the entry behind found when the disk is full.
    const Credentials credentials{found->first, password};
    if (isFirst) SaveNew(credentials.name);
    else Save();
    return credentials;
}
// The identity mustn't be empty: accounts made by Add have an empty one and would match.
Accounts::Credentials Accounts::SignInGuest(const std::string& identity) {
    return SignIn([&](const Account& account) { return account.identity == identity; }, {{}, {}, {}, identity, {}, 0, {}});
}
Accounts::Credentials Accounts::SignInPhone(const std::string& phone) {
    return SignIn([&](const Account& account) { return account.phone == phone; }, {{}, {}, {}, {}, phone, 0, {}});
}

Accounts::Account Accounts::OfPhone(const std::string& phone) {
    if (phone.empty()) return {};
    const auto found = std::ranges::find_if(_accounts, [&](const auto& entry) { return entry.second.phone == phone; });
    return found == _accounts.end() ? Account() : found->second;
}
Accounts::Credentials Accounts::Recover(const std::string& phone) {
    const auto found = _accounts.find(OfPhone(phone).name);
    if (found == _accounts.end()) return {};
    const std::string password = RandomText(10);
    found->second.recovered = HashOf(password, found->second.salt);
    Save();
    return {found->first, password};
}

// A ninth device pushes out the one that was added first, however lately it was used, as signing
// in again doesn't renew its place.
void Accounts::AddDevice(const std::string& name, const std::string& device) {
    constexpr size_t most = 8;
    const auto found = _accounts.find(name);
    if (found == _accounts.end() || std::ranges::count(found->second.devices, device)) return;
    auto& devices = found->second.devices;
    if (devices.size() == most) devices.erase(devices.begin());
    devices.push_back(device);
    Save();
}
void Accounts::SetBirthday(const std::string& name, uint32_t birthday) {
    if (const auto found = _accounts.find(name); found != _accounts.end()) found->second.birthday = birthday, Save();
}
// The note and the gift are written by the same Save, so the file never holds one without the
// other. An unknown account gives false, too.
bool Accounts::Once(const std::string& name, const std::string& what, uint32_t idGift) {
    const auto account = _accounts.find(name);
    if (account == _accounts.end() || std::ranges::count(account->second.done, what)) return false;
    account->second.done.push_back(what);
    if (idGift) account->second.promised.push_back(idGift);
    Save();
    return true;
}
std::vector<Accounts::Account> Accounts::All() {
    std::vector<Account> all;
    for (const auto& [name, account] : _accounts) all.push_back(account);
    return all;
}
bool Accounts::Redeem(const std::string& name, uint32_t idDropTable) {
    const auto account = _accounts.find(name);
    if (account == _accounts.end()) return false;
    // One drop table may be promised several times, as by likes of different pages; a call takes
    // one of them.
    const auto promise = std::ranges::find(account->second.promised, idDropTable);
    if (promise == account->second.promised.end()) return false;
    account->second.promised.erase(promise);
    Save();
    return true;
}
// Equal roles aren't written again, unless the last write failed: then this is another chance to
// save everything.
void Accounts::SetRoles(const std::string& name, std::vector<Role> roles) {
    if (const auto found = _accounts.find(name); found != _accounts.end() && (found->second.roles != roles || !_isSaved))
        found->second.roles = std::move(roles), Save();
}

}
