#pragma once
// A part of the game as the server plays it. Each file of the folder "features" has one, which registers itself:
//     static const Feature chat{{.messages = {{MSG_WTALK, OnTalk}}}};
#include "Session.h"
#include "app/ByNumber.h"

namespace game {

struct FeatureCalls {
    template <class Request> using Requests = std::vector<std::pair<uint, void (*)(Session&, Request)>>;
    Requests<const MSG_INFO_ACTION&> actions = {};  // by eActionFlag
    Requests<const MSG_INFO_WACTION&> worldActions = {};
    Requests<std::string_view> messages = {};   // their payload, by eProtocalCommand; before the login too
    void (*newRole)(_stPlayerData&) = nullptr;  // what a new hero has of it
    void (*arrive)(Session&) = nullptr;         // a hero is chosen; his account isn't sent yet
    void (*enter)(Session&) = nullptr;          // he has entered the game
    void (*newDay)(Session&, bool isWeek) = nullptr;  // his first moment of a day, here or at his next visit
    void (*leave)(PracticeServer&, const StoredRole&) = nullptr;  // his account is being deleted
    void (*tick)(Session&) = nullptr;           // each second, while he plays
    void (*beat)(PracticeServer&) = nullptr;    // each second
};

class Feature {
public:
    explicit Feature(FeatureCalls calls);
    static std::vector<FeatureCalls>& All();
    struct Handlers {  // of all features
        ByNumber<void (*)(Session&, const MSG_INFO_ACTION&)> actions{"requests"};
        ByNumber<void (*)(Session&, const MSG_INFO_WACTION&)> worldActions{"world requests"};
        ByNumber<void (*)(Session&, std::string_view)> messages{"messages"};
    };
    static Handlers& Requests();
};

}
