#pragma once
// What the operator runs beside the game: news, sharing, invitations, gifts for who follows it, gift codes.
// His web service decides; the game server only pays by letters and flags.
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiPage.h"

namespace game {

class guiCooActivity : public uiGameWnd {
public:
    void Show() override;
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;

    void RequestOnLogin();  // a hero has entered
    void RequestCommandGet(const std::string& code) { RequestCooAction("commandget", "0", code); }
    void RequestCooAction(const std::string& action, const std::string& data1, const std::string& data2 = {}, bool bLoadingHold = true);

    static constexpr uint NoScore = ~0u;
    uint GetForusScores() const { return _uForusScores; }  // for invitations; NoScore: it isn't known yet
    static bool HasFlag(uint bit);                         // an eMyRoleMask of the hero
    static void SetFlag(uint bit);                         // until the server's answer replaces them all
    static std::string GetCode(const char* format = "%08X");  // by which friends find the hero
    static void ShareCode();                                   // on a card, of which a picture is shared

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    static bool IsSharingDue();
    static bool IsInvitingDue();  // he may name a friend, or tell today that he has one
    static bool IsFollowingDue();
    void OnAnswer(const std::string& text);
    void OnForusScores(uint score);

    uint _uForusScores = NoScore;
    std::string _COO_FSCORE_KEY_;
    Ref<uiTabs> _menu = Bind("Tab Menu"), _menuOther = Bind("Tab Menu (Other)");
};

}
