#pragma once
// The weekly duels with players of all servers: where he stands, and the search for an opponent.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiWpvpGrade.h"

namespace game {

class uiWorldPvpPage : public uiPage {
public:
    void Search(float dt);  // goes on while the window is open, whatever page is seen
    bool IsSearching() const { return _btnCancel->IsActive(); }  // or its answer is due
    bool IsOpponentDue() const { return IsSearching() && !_fWChallengeGoSimTime; }
    void ShowWPvpChallengeBtn();  // there is no search any more

private:
    void OnLoad() override;
    void UpdatePage() override;
    bool IsDue() override;
    void ShowWeek();
    void OnClickWPvpChallenge();
    void WPVPChangeTargetFace();

    Ref<uiWpvpGrade> _grade = Bind("grade");
    Ref<SceneObject> _tfSearch = Bind("search");
    Ref<Label> _txtRank = Bind("text(Rank)"), _txtWinRate = Bind("text(WinRate)");
    Ref<Label> _txtMyName = _tfSearch->Bind("image(me)/text(Name)"), _txtMyLevel = _tfSearch->Bind("image(me)/text(League)"),
               _txtTime = _tfSearch->Bind("text(Time)");
    Ref<Image> _imgMyFace = _tfSearch->Bind("image(me)/face/icon"), _imgMyRace = _tfSearch->Bind("image(me)/raceicon");
    Ref<Image> _imgTargetFace = _tfSearch->Bind("image(target)/face/icon"), _imgTargetRace = _tfSearch->Bind("image(target)/raceicon");
    Ref<languageSwitch> _txtWinContinue = Bind("text(WinContinue)"), _txtWin = Bind("text(Win)"), _txtLose = Bind("text(Lose)"),
                        _txtTickets = Bind("text(Tickets)");
    Ref<uiCountdown> _txtLeaveTime = Bind("text(LeaveTime)"), _txtBeginTime = Bind("text(BeginTime)");
    Ref<Button> _btnChallenge = Bind("Button(Go)"), _btnCancel = Bind("Button(Cancel)");
    float _fWChallengeGoPassTime = 0, _fWChallengeGoSimTime = 0;  // since it began; how long it takes, 0: the server has been asked
    bool _bOnePreWeekRankRequest = false;
};

}
