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

namespace game {

using Json = nlohmann::ordered_json;

static std::string RandomText(size_t length) {
    constexpr std::string_view letters = "abcdefghijkmnpqrstuvwxyz23456789";  // none that are taken for another
    std::random_device random;
    std::string text;
    while (text.size() < length) text += letters[random() % letters.size()];
    return text;
}

static std::string HashOf(const std::string& password, const std::string& salt) {
    uint8_t hash[32];
    pbkdf2_hmac_sha256(password.size(), reinterpret_cast<const uint8_t*>(password.data()), 5000, salt.size(),
                       reinterpret_cast<const uint8_t*>(salt.data()), sizeof hash, hash);
    return EncodeBase64({reinterpret_cast<const char*>(hash), sizeof hash});
}

Accounts::Accounts(std::string file) : _file(std::move(file)) {
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    try {
        const Json all = Json::parse(std::ifstream(_file));
        for (const Json& entry : all) {
            Account account{entry.at("name"), entry.at("salt"), {}, entry.at("identity"), entry.at("phone"), entry.at("birthday"), {}};
            for (const Json& hash : entry.at("hash")) account.hashes.push_back(hash);  // a single one in older files
            account.promised = entry.value("promised", account.promised);
            account.done = entry.value("done", account.done);
            for (const Json& role : entry.at("roles")) {
                const auto more = [&](size_t i) { return role.size() > i ? role.at(i).get<uint32_t>() : 0; };
                account.roles.push_back({role.at(0), role.at(1), role.at(2), more(3), more(4), more(5), more(6)});
            }
            _accounts[account.name] = std::move(account);
        }
    } catch (const std::exception&) {
        std::clog << _file << " can't be read: the accounts begin anew\n";
        std::filesystem::rename(_file, _file + ".broken");
    }
}

void Accounts::Save() {
    if (_file.empty()) return;
    Json all = Json::array();
    for (const auto& [name, account] : _accounts) {
        Json roles = Json::array();
        for (const Role& role : account.roles) roles.push_back(Json::array({role.idServer, role.level, role.name, role.id, role.face, role.mapLevel, role.power}));
        all.push_back({{"name", name}, {"salt", account.salt}, {"hash", account.hashes}, {"identity", account.identity},
                       {"phone", account.phone}, {"birthday", account.birthday}, {"roles", roles}, {"promised", account.promised}, {"done", account.done}});
    }
    _isSaved = WritePrivateFile(_file, all.dump(1, ' ', false, Json::error_handler_t::replace));
    if (!_isSaved) std::clog << _file << " can't be written\n";
}

bool Accounts::IsGood(const std::string& name, const std::string& password) {
    const Account account = Get(name);
    return std::ranges::count(account.hashes, HashOf(password, account.salt));
}
bool Accounts::Has(const std::string& name) { return !Get(name).name.empty(); }
Accounts::Account Accounts::Get(const std::string& name) {
    const auto found = _accounts.find(name);
    return found == _accounts.end() ? Account() : found->second;
}

bool Accounts::Add(const std::string& name, const std::string& password) {
    const std::string salt = RandomText(16);
    if (name.empty() || !_accounts.try_emplace(name, Account{name, salt, {HashOf(password, salt)}, {}, {}, 0, {}}).second) return false;
    Save();
    return true;
}
void Accounts::Remove(const std::string& name) {
    _accounts.erase(name);
    Save();
    onRemove(name);
}

template <class Test> Accounts::Credentials Accounts::SignIn(Test test, Account fresh) {
    const std::string password = RandomText(10);
    auto found = std::find_if(_accounts.begin(), _accounts.end(), [&](auto& entry) { return test(entry.second); });
    while (found == _accounts.end()) {
        fresh.name = "guest" + RandomText(5);
        fresh.salt = RandomText(16);
        if (const auto [place, isNew] = _accounts.try_emplace(fresh.name, fresh); isNew) found = place;
    }
    constexpr size_t mostDevices = 4;
    Account& account = found->second;
    if (account.hashes.size() == mostDevices) account.hashes.erase(account.hashes.begin());
    account.hashes.push_back(HashOf(password, account.salt));
    Save();
    return {found->first, password};
}
Accounts::Credentials Accounts::SignInGuest(const std::string& identity) {
    return SignIn([&](const Account& account) { return account.identity == identity; }, {{}, {}, {}, identity, {}, 0, {}});
}
Accounts::Credentials Accounts::SignInPhone(const std::string& phone) {
    return SignIn([&](const Account& account) { return account.phone == phone; }, {{}, {}, {}, {}, phone, 0, {}});
}

bool Accounts::HasPhone(const std::string& phone) {
    return std::any_of(_accounts.begin(), _accounts.end(), [&](auto& entry) { return entry.second.phone == phone; });
}
void Accounts::SetBirthday(const std::string& name, uint32_t birthday) {
    if (const auto found = _accounts.find(name); found != _accounts.end()) found->second.birthday = birthday, Save();
}
bool Accounts::Once(const std::string& name, const std::string& what) {
    const auto account = _accounts.find(name);
    if (account == _accounts.end() || std::ranges::count(account->second.done, what)) return false;
    account->second.done.push_back(what);
    Save();
    return true;
}
std::vector<Accounts::Account> Accounts::All() {
    std::vector<Account> all;
    for (const auto& [name, account] : _accounts) all.push_back(account);
    return all;
}
void Accounts::Promise(const std::string& name, uint32_t idDropTable) {
    if (const auto found = _accounts.find(name); found != _accounts.end()) found->second.promised.push_back(idDropTable), Save();
}
bool Accounts::Redeem(const std::string& name, uint32_t idDropTable) {
    const auto account = _accounts.find(name);
    if (account == _accounts.end()) return false;
    const auto promise = std::ranges::find(account->second.promised, idDropTable);
    if (promise == account->second.promised.end()) return false;
    account->second.promised.erase(promise);
    Save();
    return true;
}
void Accounts::SetRoles(const std::string& name, std::vector<Role> roles) {
    if (const auto found = _accounts.find(name); found != _accounts.end() && (found->second.roles != roles || !_isSaved)) found->second.roles = std::move(roles), Save();
}

}
