#pragma once
// The heroes of all players, for this run or in a file.
#include "GrantedFights.h"
#include "Ledger.h"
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
    Shared<_stRoundInfo> round = {};                 // of the main map; the masks hold which monsters have paid
    Records<_stRoundInfo> earlier = {};              // and those elsewhere, the oldest first: he may still tell what fell in them
    Records<_stEquipItem> bossMoney = {};            // which the last boss among them owes besides
    GrantedFights fights = {};                       // elsewhere
    std::map<uint, uint> gifts = {};  // when he gave one today to who is no friend of his any more
    bool isChanged = true;         // since he was kept
};

void MeasurePower(_stPlayerData& hero);  // after each request: what his client tells may be old, or untrue

class RoleStore {
public:
    explicit RoleStore(std::string file = {});  // none: for this run only
    ~RoleStore() { Keep(); }
    std::vector<StoredRole*> Of(const std::string& account, uint idServer = 0);  // 0: on all servers
    StoredRole* Find(uint idRole);  // who looks him up may change him
    const StoredRole* OnPlace(uint uPVPRank) const;  // of the arena; none: no hero has it
    const std::list<StoredRole>& All() const { return _roles; }
    std::list<StoredRole>& ChangeAll();
    bool HasName(uint idServer, const std::string& name) const;
    void Remove(const std::string& account);
    StoredRole& Add(std::string account, uint idServer, Shared<_stPlayerData> data);  // gives it its number
    uint& LastId() { return _idLast; }
    uint TopPower() const;  // the average fight value of the best ten
    bool Keep();  // the heroes who were changed, and what lies beside them; false: the disk is full
    void PutBeside(std::string text) { _ledger.Put(BESIDE, std::move(text)); }
    std::string GetBeside() const { return _ledger.Texts().contains(BESIDE) ? _ledger.Texts().at(BESIDE) : ""; }

private:
    static constexpr uint BESIDE = 0;  // no hero's number
    Ledger _ledger;
    std::list<StoredRole> _roles;
    uint _idLast = 10000;  // those below are played by the server
};

}
