#pragma once
// Who may play: shared by the web service, where players sign in, and the game link, where they log in.
#include "app/Event.h"
#include <cstdint>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace game {

class Accounts {
public:
    struct Role {
        uint32_t idServer, level;
        std::string name;
        uint32_t id = 0, face = 0, mapLevel = 0, power = 0;
        friend bool operator==(const Role&, const Role&) = default;
    };
    struct Account {
        std::string name, salt;
        std::vector<std::string> hashes;  // of his passwords: each device that signs in without one is given its own
        std::string identity, phone;
        uint32_t birthday = 0;  // yyyymmdd; 0: not registered by his legal name
        std::vector<Role> roles;
        std::vector<uint32_t> promised = {};  // gifts, as drop tables: he asks the game server for them
        std::vector<std::string> done = {};  // what happens to a player once: a code redeemed, a friend named
        std::vector<std::string> devices = {};  // that have signed in
        std::string recovered = {};          // a hash, too: of the password that was sent last, until it is used
    };
    struct NoRoom : std::runtime_error {     // a new account would be gone with the next start
        NoRoom() : runtime_error("the disk is full") {}
    };

    // Where they are kept; none: for this run only. Throws when it is damaged: others could take their names.
    explicit Accounts(std::string file = {});
    ~Accounts() {
        if (!_isSaved) Save();
    }

    // Too many wrong passwords bar the way for some minutes, but to none of the account's own devices that didn't send them.
    bool IsGood(const std::string& name, const std::string& password, const std::string& device = {});
    bool IsBarred(const std::string& name, const std::string& device = {});
    // So do too many wrong codes of a phone. Whom others keep out there still gets a password by Recover.
    bool IsPhoneBarred(const std::string& phone, const std::string& device);
    void CountCode(const std::string& phone, const std::string& device, bool isGood);
    bool IsSaved() { return _isSaved || Save(); }
    bool Has(const std::string& name);
    void Reserve(const std::string& name);  // whose heroes are here: nobody else may take it
    Account Get(const std::string& name);  // an empty one when there is none
    bool Add(const std::string& name, const std::string& password);  // false: the name is taken
    void Remove(const std::string& name);
    Event<const std::string&> onRemove;

    struct Credentials {
        std::string name, password;
    };
    Credentials SignInGuest(const std::string& identity);  // his account, made when he is new, with a new password
    Credentials SignInPhone(const std::string& phone);
    Credentials Recover(const std::string& phone);  // leaves the passwords of his devices as they are. Nobody has it: an empty one
    void SetBirthday(const std::string& name, uint32_t birthday);
    bool Once(const std::string& name, const std::string& what, uint32_t idGift = 0);  // false: it was done before
    std::vector<Account> All();
    bool Redeem(const std::string& name, uint32_t idDropTable);  // a gift that he was promised
    void AddDevice(const std::string& name, const std::string& device);
    void SetRoles(const std::string& name, std::vector<Role> roles);  // as the list of servers shows them

private:
    template <class Test> Credentials SignIn(Test test, Account fresh);
    bool Save();
    void SaveNew(const std::string& name);

    std::string _file;
    bool _isSaved = true;  // else the disk was full
    std::map<std::string, Account> _accounts;
    Account OfPhone(const std::string& phone);  // an empty one when it has none
    struct Wrong {
        int count = 0;
        double last = 0;
        void Add();
        bool AreTooMany();
    };
    using Guesses = std::map<std::string, Wrong>;  // in a row, by the account's device; "": from all others
    static Wrong& WrongFrom(Guesses& guesses, const Account& account, const std::string& device);
    std::map<std::string, Guesses> _wrongPasswords, _wrongCodes;  // by account, by phone
};

}
