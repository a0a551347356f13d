#pragma once
// Who may play: shared by the web service, where players sign in, and the game link, where they log in.
#include "app/Event.h"
#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace game {

class Accounts {
public:
    struct Role { uint32_t idServer, level; std::string name; uint32_t id = 0, face = 0, mapLevel = 0, power = 0; friend bool operator==(const Role&, const Role&) = default; };
    struct Account {
        std::string name, salt;
        std::vector<std::string> hashes;  // of his passwords: each device that signs in without one is given its own
        std::string identity, phone;
        uint32_t birthday = 0;  // yyyymmdd; 0: not registered by his legal name
        std::vector<Role> roles;
        std::vector<uint32_t> promised = {};
        std::vector<std::string> done = {};  // what happens to a player once: a code redeemed, a friend named
    };

    explicit Accounts(std::string file = {});  // where they are kept; none: for this run only
    ~Accounts() { if (!_isSaved) Save(); }

    bool IsGood(const std::string& name, const std::string& password);
    bool Has(const std::string& name);
    Account Get(const std::string& name);  // an empty one when there is none
    bool Add(const std::string& name, const std::string& password);  // false: the name is taken
    void Remove(const std::string& name);
    Event<const std::string&> onRemove;

    struct Credentials { std::string name, password; };
    Credentials SignInGuest(const std::string& identity);  // his account, made when he is new, with a new password
    Credentials SignInPhone(const std::string& phone);
    bool HasPhone(const std::string& phone);
    void SetBirthday(const std::string& name, uint32_t birthday);
    bool Once(const std::string& name, const std::string& what);  // false: it was done before
    std::vector<Account> All();
    void Promise(const std::string& name, uint32_t idDropTable);  // a gift that he may ask the game server for
    bool Redeem(const std::string& name, uint32_t idDropTable);   // once
    void SetRoles(const std::string& name, std::vector<Role> roles);  // as the list of servers shows them

private:
    template <class Test> Credentials SignIn(Test test, Account fresh);
    void Save();

    std::string _file;
    bool _isSaved = true;  // else the disk was full
    std::map<std::string, Account> _accounts;
};

}
