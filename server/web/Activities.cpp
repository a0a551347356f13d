/*
 * Answers three operations of the web service: adverts, the actions of a hero, and his expedition
 * team. For each action an Activities object is built from the request, checks that the hero
 * belongs to the sender, and runs the method that the table names. Gifts are only promised here,
 * through Accounts::Once, which remembers a text for each. Those texts are the keys by which
 * GetFlagsOf and GetScore find what was done, so rewording one would forget it and give its gift
 * again.
 */
#include "Activities.h"
#include "InLanguage.h"
#include "app/Encoding.h"
#include "app/Format.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "net/eMyRoleMask.h"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace game {

// Letters that the game server writes for them: drop tables
constexpr uint OfInvitation = 80201, OfScores = 80301, OfLike = 80401, OfNewServer = 80402;

static std::string Field(const Json& request, const char* name) { return WebService::Text(request.at(name)); }

// The maker's other games; their pictures are the client's.
static Json Adverts(const Json& request) {
    const std::string language = Field(request, "lan");
    // Three strings in each entry keep this a list of lists; with two, the json library would take
    // it for an object. It is sent as a string within the reply.
    const Json list = {
        {"com.example.harbour", "https://example.com/harbour", InLanguage(language, "《灯港》：修一座港口，让每条船都找得到家。")},
        {"com.example.summit", "https://example.com/summit", InLanguage(language, "《云上牧人》：赶着羊群，走过世界的屋顶。")}};
    return {{"result", "success"}, {"adcontextlist", list.dump()}};
}

// A code that is over stays listed, so that the player hears Over and not Unknown. Two codes may
// share a drop table, since the code itself is what the account remembers.
static const struct {
    const char* code;
    uint idDropTable;
    bool isOver;
} s_codes[] = {{"BEACON", 80403, false}, {"LANTERN", 80404, false}, {"SNOWFALL", 80403, true}};

constexpr uint PAGES[] = {1, 2, 3};  // that can be liked

// What a hero has done, in the words that his account remembers
static constexpr const char *LIKES = "{0} likes {1}", *HAS_FRIEND = "{0} has a friend", *WAITS = "waits for a new server";

// Builds the same texts that were stored and looks for them. For hero 12 and page 2 that is "12
// likes 2", which sets the bit two places after eAccountSubscribeNewServer; the enum has to keep
// the pages' bits there. WAITS names no hero, so it holds for all heroes of the account.
uint GetFlagsOf(const Accounts::Account& account, uint idHero) {
    uint flags = 0;
    const auto add = [&](const char* what, uint kind, uint bit) {
        if (std::ranges::count(account.done, Format(what, {idHero, kind}))) flags |= Bit(bit);
    };
    for (const uint kind : PAGES) add(LIKES, kind, eAccountSubscribeNewServer + kind);
    add(HAS_FRIEND, 0, eRecommendGetReward);
    add(WAITS, 0, eAccountSubscribeNewServer);
    return flags;
}

// Promises the letter of each step that a score has reached, once. `what` tells whose score and which.
static Json PromiseSteps(Accounts& accounts, const std::string& account, const std::string& what, uint score,
    std::initializer_list<uint> steps, uint idDropTable) {
    Json letters = Json::array();
    // A score of 250 with the steps 50, 200, 500 and a first drop table of 80301 promises 80301
    // and 80302. When it reaches 600, only 80303 is new and returned. The steps must keep their
    // order, as the drop table follows from the place in the list.
    for (const uint step : steps) {
        if (score >= step && accounts.Once(account, Format("{0} {1}", {what, step}), idDropTable)) letters.push_back(idDropTable);
        ++idDropTable;
    }
    return letters;
}

class Activities {
public:
    // Every field is read for every action, so a request that lacks even an unused one throws and
    // is answered with 500.
    Activities(Accounts& accounts, const Json& request)
        : _accounts(accounts), _account(Field(request, "account")), _device(Field(request, "devid")),
          _hero(WebService::Number(request.at("idplayer"))), _data1(Field(request, "data1")), _data2(Field(request, "data2")) {}

    Json Answer(const std::string& action) {
        static const std::map<std::string, uint (Activities::*)()> actions = {{"like", &Activities::Like},
            {"newserver", &Activities::Subscribe}, {"getnewserversubscribereward", &Activities::GetNewServerGift},
            {"recommend", &Activities::NameFriend}, {"getrecommendscoreorreward", &Activities::GetScore},
            {"commandget", &Activities::RedeemCode}};
        if (!IsHis()) return {{"result", "error"}, {"message", "account not found"}};
        _reply = {{"result", "success"}, {"action", action}};
        // The right side runs first, which matters because the action adds members to _reply and
        // would otherwise do so while a reference into it is held. An unknown action throws.
        _reply["res"] = (this->*actions.at(action))();
        return _reply;
    }

private:
    bool IsHis() {  // anybody may know the name of an account
        // The device must have signed in to this account, and the hero must be among the roles
        // that were last set for it.
        const auto account = _accounts.Get(_account);
        return std::ranges::count(account.devices, _device) && std::ranges::count(account.roles, _hero, &Accounts::Role::id);
    }
    // Once remembers by account, so without the number one hero's gift would use up that of the
    // others.
    std::string His(const std::string& what) const { return std::to_string(_hero) + " " + what; }  // for each hero
    bool Give(const std::string& what, uint idDropTable) {  // once
        if (!_accounts.Once(_account, what, idDropTable)) return false;
        _reply["idmail"] = idDropTable;
        return true;
    }

    uint Like() {
        const uint kind = WebService::Number(_data1);
        _reply["liketype"] = kind;
        if (!std::ranges::count(PAGES, kind)) return 2;  // or each number would bring another letter
        return Give(Format(LIKES, {_hero, kind}), OfLike) ? 0 : 2;
    }
    uint Subscribe() { return _accounts.Once(_account, WAITS), 0; }
    uint GetNewServerGift() {
        // Bound directly to a member, the reference keeps the whole temporary account alive until
        // the method ends.
        const auto& done = _accounts.Get(_account).done;
        return std::ranges::count(done, WAITS) && Give("came to a new server", OfNewServer) ? 0 : 1;
    }

    // Written by NameFriend and looked up by GetScore with the two heroes in the same order: first
    // who came, then who invited.
    static std::string FriendOf(uint idHero, uint idFriend) { return Format("{0} came with {1}", {idHero, idFriend}); }
    uint NameFriend() {
        const uint idFriend = WebService::Number(_data1);
        const auto all = _accounts.All();
        const bool isKnown =
            std::ranges::any_of(all, [&](auto& account) { return std::ranges::count(account.roles, idFriend, &Accounts::Role::id); });
        // Giving comes first and succeeds once for each hero, so only the first friend he names is
        // recorded and scores.
        if (!isKnown || !Give(Format(HAS_FRIEND, {_hero}), OfInvitation)) return 1;
        _accounts.Once(_account, FriendOf(_hero, idFriend));
        return 0;
    }
    // Levels are read anew each time, so the score grows as the friends do. Two of them at level
    // 10 and 20 bring 150 and 250, together 400, which reaches the steps 50 and 200.
    uint GetScore() {  // grows with those who came
        constexpr uint forComing = 50, forLevel = 10;
        uint score = 0;
        for (const auto& account : _accounts.All())
            for (const auto& role : account.roles)
                if (std::ranges::count(account.done, FriendOf(role.id, _hero))) score += forComing + forLevel * role.level;
        _reply["totalscore"] = score;
        _reply["listmail"] = PromiseSteps(_accounts, _account, His("has score"), score, {50, 200, 500, 1000, 3000}, OfScores);
        return 0;
    }

    uint RedeemCode() {
        constexpr uint Done = 1, Over = 2, Unknown = 3;
        std::string typed = _data2;
        std::erase(typed, ' ');  // which a phone's keyboard adds behind a word
        const auto code = std::ranges::find_if(s_codes, [&](auto& c) { return EqualNoCase(typed, c.code); });
        if (code == std::end(s_codes)) return Unknown;
        if (code->isOver) return Over;
        // Remembered in the spelling of the table, so "beacon" and "BEACON" are the same gift.
        return Give(His(std::string("redeemed ") + code->code), code->idDropTable) ? 0 : Done;
    }

    Accounts& _accounts;
    const std::string _account, _device;
    const uint _hero;
    const std::string _data1, _data2;
    Json _reply;
};

// The hero with five comrades, who walk the road as he does. Each has gained since level 1, and no other team is ahead of them.
static Json Team(Accounts& accounts, uint idHero) {
    constexpr struct {
        const char* name;
        uint id, face, pace;
    } comrades[] = {{"Sigrun", 901, 2, 130}, {"青石", 902, 5, 110}, {"Halvard", 903, 3, 90}, {"晚星", 904, 7, 70}, {"Ylva", 905, 4, 40}};
    constexpr uint firstPower = 300;
    // Stands in for a hero whom no account has. Every member then scores 0, so no step is reached
    // and the empty owner is promised nothing.
    Accounts::Role hero{.idServer = 0, .level = 1, .name = "", .mapLevel = 1, .power = firstPower};
    std::string owner;
    for (const auto& account : accounts.All())
        for (const auto& role : account.roles)
            if (role.id == idHero) hero = role, owner = account.name;
    Json members = Json::array();
    uint total = 0;
    const auto add = [&](uint id, const std::string& name, uint face, uint pace) {
        // A member does pace percent of what the hero did, rounded down. The lower bound also
        // keeps the unsigned subtractions of the score from wrapping below zero.
        const auto walk = [&](uint value, uint from) { return std::max(from, value * pace / 100); };
        const uint level = walk(hero.level, 1), map = walk(hero.mapLevel, 1), power = walk(hero.power, firstPower);
        // With map 11, power 5300 and pace 130 a comrade is at map 14 and power 6890, which gives
        // 130 + 65 = 195.
        const uint score = 10 * (map - 1) + (power - firstPower) / 100;
        members.push_back(Json::array({id, name, face, level, power, map, 1, firstPower, 1, score}));
        total += score;
    };
    add(idHero, hero.name, hero.face, 100);
    for (const auto& comrade : comrades) add(comrade.id, comrade.name, comrade.face, comrade.pace);
    const GameConfig& config = Tables().GetGameConfig();
    PromiseSteps(accounts, owner, Format("{0} has a team with", {idHero}), total, {500, 1500, 3000, 6000, 10000},
        config.idExpeditionTeamRewardBegin);
    // Both calls have a step of 500, so their texts must differ, or the first would use up the
    // gift of the second.
    PromiseSteps(accounts, owner, Format("{0} has the first team with", {idHero}), total, {500}, config.idExpeditionTeamFirstReward);
    return {{"result", "success"}, {"teamrank", 1}, {"totalscore", total}, {"teamerlist", members}};
}

void ServeActivities(PracticeWeb& web, Accounts& accounts) {
    web.On("cappad", Adverts);
    web.On("cappcoo", [&accounts](const Json& request) { return Activities(accounts, request).Answer(Field(request, "action")); });
    web.On("cappbattleteam", [&accounts](const Json& request) { return Team(accounts, WebService::Number(request.at("idplayer"))); });
}

}
