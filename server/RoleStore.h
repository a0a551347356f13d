#pragma once
// The heroes of all players, for this run or in a file.
#include "actors/Account.h"
#include "net/Messages.h"
#include <algorithm>
#include <list>

namespace game {

class Account;

struct StoredRole {
    std::string owner;            // the account that he belongs to
    uint idServer = 0;
    Shared<_stPlayerData> data;
    uint idLastMail = 0;
    Records<_stMailInfo> mails = {};
    Records<_stPlatformFriend> friends = {};
    Shared<Account> account = {};  // his record with its bags and their rules, from his first visit on
    Shared<_stRoundInfo> round = {}, lastRound = {}, survival = {};  // of the main map, and one that is fought elsewhere; the masks hold which monsters have paid
    ActionHeader fight = {};       // that was granted: it earns one result, or gives its ticket back
    std::vector<ActionHeader> lastDay = {};  // what a fight from before midnight may still win
    Records<_stEquipItem> bossMoney = {};  // what he owes besides
    bool isChanged = true;         // since he was kept
};

void MeasurePower(_stPlayerData& hero);  // after each request: what his client tells may be old, or untrue

class RoleStore {
public:
    explicit RoleStore(std::string file = {});  // only its owner may read it; none: for this run only
    ~RoleStore() { Save(); }
    std::vector<StoredRole*> Of(const std::string& account, uint idServer = 0);  // 0: on all servers
    StoredRole* Find(uint idRole);  // who looks him up may change him
    StoredRole* OnPlace(uint uPVPRank);  // of the arena; none: no hero has it
    std::list<StoredRole>& All() { return _roles; }
    bool HasName(uint idServer, const std::string& name) const;
    void Remove(const std::string& account) { std::erase_if(_roles, [&](const StoredRole& role) { return role.owner == account; }); }
    StoredRole& Add(std::string account, uint idServer, Shared<_stPlayerData> data);  // gives it its number
    uint& LastId() { return _idLast; }
    uint TopPower() const;  // the average fight value of the best ten
    // Each answer leaves when the heroes it is about are kept: they are added to the file, where the last record of a hero counts.
    // From time to time the whole file is written anew beside it.
    void Keep();
    void Save() const;
    std::string BeginAnew();  // the whole file, for WriteBeside
    bool EndAnew();           // puts it in its place, with who was kept meanwhile

private:
    void Load();
    std::string ToArray() const;
    const std::string _file;
    std::string _keptSince;  // the whole file was begun
    std::list<StoredRole> _roles;
    uint _idLast = 10000;  // those below are played by the server
};

}
