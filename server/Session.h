#pragma once
// A player on the game link, from his connection to its end: what the features answer through.
// A feature checks what is asked, draws what is won and fills the words of the answer; Account::Apply changes the hero.
#include "LinkServer.h"
#include "RoleStore.h"
#include "actors/Steps.h"
#include "app/Format.h"
#include "net/Messages.h"
#include "web/InLanguage.h"

namespace game {

class PracticeServer;
enum eLockType : int;

uint GetBagSize(const _stPlayerData& player);  // for gear, with his card and VIP level

// In Chinese, as all texts; none when the player knows why.
struct Refusal {
    std::string_view text = {};
};
inline constexpr Refusal NOT_OPEN{"尚未开放"}, NO_DIAMONDS{"钻石不足"}, NO_COINS{"金币不足"}, NO_MATERIAL{"材料不足"},
    NO_TIMES{"今日次数已用完"}, NO_LEVEL{"等级不足"};
// Else this request ends here.
inline void Require(bool isGood, const Refusal& otherwise = {}) {
    if (!isGood) throw otherwise;
}

struct Cost {
    uint diamonds = 0, dice = 0, expeditionCoins = 0, pvpCoins = 0, score = 0;
};

class Session {
public:
    Session(PracticeServer& server, LinkServer::Connection& connection) : server(server), connection(connection) {}

    PracticeServer& server;
    LinkServer::Connection& connection;
    std::string key;                  // came with the first frame and must come back
    std::string account, language;    // "": not logged in yet
    uint idServer = 0;
    int faults = 0;                   // requests that could not be read or done
    StoredRole* role = nullptr;       // none: still choosing
    bool isPlaying = false;           // his account has been sent
    uint firstRound = 0;              // when it was dealt
    double talkedAt = -10;            // in the chat

    _stPlayerData& Player() const { return *role->data; }  // throws before a role is selected
    Account& Hero() const;
    uint NewItemId() const { return ++Player().uItemSpawnID; }

    void RequireOpen(eLockType feature) const;
    void RequireDiamonds(uint amount) const { Require(Player().uDiamonds >= amount, NO_DIAMONDS); }
    void RequireItems(uint idItem, uint amount) const;
    void RequireStep(const Step& step, Step::Kind kind = Step::Raise) const;  // there is one, and he has what it takes

    void Send(uint16_t command, const MSG_INFO& message) { connection.Send(command, message.Answer().ToArray()); }
    void SendAction(uint action, uint idRole = 0, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0);
    std::string Say(std::string_view chinese) const { return InLanguage(language, chinese); }
    void SendTip(std::string_view chinese, std::initializer_list<FormatValue> values = {});  // a red line on his screen
    void Refuse(const Refusal& why);

    void Answer(MSG_INFO_ACTION message);    // applies it to his account, then sends it
    void Answer(const ActionHeader& words);  // all answers but rewards, those here
    void SendReward(uint action, Records<_stEquipItem> items = {}, uint uCoin = 0, const ActionHeader& words = {}, const Cost& cost = {});
    void SendGift(Records<_stEquipItem> items);  // what has no answer of its own
    void SendLevel(uint experience = 0, bool isAlways = false);  // all that his experience is enough for, at once
    void SendBagSize();
    void Kick(uint action);  // eActionFlag 0 to 8

private:
    std::string_view _refused;
    uint _refusedAt = 0;
};

}
