// The page over the road: what can always be done, what won't wait, the offers of the day.
#include "Buildings.h"
#include "Offers.h"
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "actors/GlobalFunctions.h"
#include "actors/Idle.h"
#include "app/ChannelInterface.h"
#include "data/GameConfig.h"
#include "data/MapLevelData.h"
#include "data/WelfareConfig.h"
#include "guiFight.h"
#include "net/GameKernel.h"
#include "net/WebService.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/uiButtonDisable.h"
#include "uiScreenPart.h"

namespace game {

// Drives the buttons over the road from one table and adds by hand what a row can't express. The
// conditions above the table and the locks in it feed _menu, which OnRefresh and OnRedPoints bring
// up to date before they touch single buttons. Clicks of rows without a dialogue are bound in
// OnLoad. The rest is read afresh from the account at each refresh; the page itself keeps only a
// click count and the mark of its first refresh.
static bool HasStory(bool isSecond) {
    const auto& account = *Me();
    if (GetMapLevelReached(account) < 5) return false;
    const bool isFirstChapters = account.ucChapterStep <= 4;
    // At most one of the two story buttons gets true. With chapter step 3, mission step 1 gives
    // the first and 2 the second; from chapter step 5 on, only the second can show, at mission
    // step 1.
    return isSecond ? account.ucStoryMissionStep == (isFirstChapters ? 2 : 1) : isFirstChapters && account.ucStoryMissionStep <= 1;
}
static bool HasIdleReward() {
    // Due three seconds after the configured time has passed: with a last reward at 1000 and 600
    // seconds to wait, from 1603 on.
    return DoesCampEarn(*Me()) && Now() >= Me()->uLastIdleRewardTime + Tables().GetGameConfig().uOfflineEquipmentProductSec + 3;
}
// OnRefresh relies on this being strict: while it holds, the time left is at least one second and
// the unsigned subtraction there can't wrap.
static bool HasMetBoss() { return Now() < Me()->uBossMeetPassTime; }

using enum MenuEntry::Locked;
// Five rows name no dialogue: Home, MeetBoss, Idle, Button 4 of the role grid and Button 4 of the
// tip grid. OnLoad binds their clicks, so a new row of that kind needs a handler there too. Tip
// buttons 2 and 10 carry opposite conditions, and so do 6 and 8, which keeps the two of a pair
// from being wanted together.
static constexpr MenuEntry s_menu[] = {
    {"Grid Menu(Role)/Button 1", {-1, eDlgRole}, Always, nullptr, eDlgRole},
    {"Grid Menu(Role)/Button 2", {eLTStrengthen, eDlgForge}, Always, nullptr, eDlgForge},
    {"Grid Menu(Role)/Button 3", {eLTPet, eDlgPet}, Grey, nullptr, eDlgPet},
    {"Grid Menu(Role)/Button 4", {}, Always, nullptr, eDlgAdvanced},
    {"Grid Menu(Role)/Button 5", {eLTSkin, eDlgSkin}, Grey, nullptr, eDlgSkin},
    {"Button (Home)", {eLTHome}, Grey},

    {"Button(Rank)", {eLTRank, eDlgRank}, Hidden},
    {"Button (ExpeditionTeamActivity)", {eLTExpeditionTeam, eDlgSnsActivity, eSnsExpeditionTeam}, Grey, nullptr, eDlgSnsActivity,
        eRedSnsExpeditionTeam},
    {"Button (ChestActivity)", {eLTChestActivity, eDlgGhostChest}, Hidden, nullptr, eDlgGhostChest},
    {"Button (StoryMission)", {-1, eDlgStoryMisson}, Always, [] { return HasStory(false); }, eDlgStoryMisson},
    {"Button (StoryMission2)", {-1, eDlgStoryMisson}, Always, [] { return HasStory(true); }, eDlgStoryMisson},
    {"Button(Sweep)", {eLTSweepFight, eDlgCommon, eCommonSweepFight}, Hidden},

    {"Button(MeetBoss)", {eLTMeetBoss}, Hidden, HasMetBoss},
    {"Button(Idle)", {}, Always, HasIdleReward},
    {"Button(Mail)", {eLTHome, eDlgMail}},

    {"Grid Menu(Tip)/Button 1", {eLTZeroGiftbox, eDlgGiftBox, eGiftBoxFree}, Hidden, nullptr, eDlgGiftBox, eRedGiftBoxFree},
    {"Grid Menu(Tip)/Button 2", {eLTFirstIAPGiftbox, eDlgGiftBox, eGiftBoxFirstPurchase}, Hidden, [] { return !IsDayPurchaseNext(); },
        eDlgGiftBox, eRedGiftBoxFirstPurchase},
    {"Grid Menu(Tip)/Button 10", {eLTPerdayFirstIAPGiftbox, eDlgGiftBox, eGiftBoxDaily}, Hidden, IsDayPurchaseNext, eDlgGiftBox},
    {"Grid Menu(Tip)/Button 3", {eLTWelfare, eDlgWelfareInfo, eWelfareOnline}, Hidden, IsOnlineRewardLeft},
    {"Grid Menu(Tip)/Button 4", {}},
    {"Grid Menu(Tip)/Button 5", {eLTExpeditionTeam, eDlgCooAcitivy}, Hidden, [] { return !ChannelInterface::IsStrictChannel(); },
        eDlgCooAcitivy},
    {"Grid Menu(Tip)/Button 6", {eLTAdvanceDay, eDlgActivity, eActivityAdvanceDay}, Hidden, [] { return !IsNewServer(); }, eDlgActivity,
        eRedActivityAdvanceDay},
    {"Grid Menu(Tip)/Button 7", {eLTPetActivity, eDlgActivity, eActivityPetDay}, Hidden, IsPetActivityNow, eDlgActivity,
        eRedActivityPetDay},
    {"Grid Menu(Tip)/Button 8", {eLTNewServerActivity, eDlgActivity, eActivityNewServer}, Hidden, IsNewServer, eDlgActivity},
    {"Grid Menu(Tip)/Button 9", {eLTWelfare, eDlgWelfareInfo, eWelfareFund}, Hidden},
    {"Grid Menu(Tip)/Button 11", {eLTRank, eDlgCampaignSupply}, Hidden, IsSupplyLeft, eDlgCampaignSupply},
};

class uiIdlePage : public uiScreenPart {
    void OnLoad() override {
        _btnAdvanced->OnClick([] { OnClickAdvanced(); });
        _btnMeetBoss->OnClick([] { guiManager::Open(eDlgLevelBoss, eLevelBossMet, Me()->idBossMeetBoss); });
        _btnIdle->OnClick([] { guiManager::GetWnd<guiFight>()->OnClickGetIdleReward(); });
        _btnAdvert->OnClick([this] { OnClickAdvert(); });
        Bind<Button>("Button (Home)")->OnClick([] { guiManager::GetWnd<guiFight>()->OnClickShowHome(); });
        Bind<Button>("Button(Log)")->OnClick([this] { OnClickLog(); });
        // Each light grows to 1.25 times its size in half a second, then starts over.
        for (auto& light : {_btnMeetBoss, _btnIdle}) Tween::Scale(light->Bind("image (light)"), 1.25f, .5f).Loop(Loop::Restart);
    }

    void OnRefresh() override;
    void OnRedPoints() override;
    void ShowMapLevel();
    void ShowOnlineReward();

    // One open lock among those given is enough; an empty list counts as closed.
    static bool IsAnyOpen(std::initializer_list<eLockType> locks) {
        return std::ranges::any_of(locks, [](eLockType lock) { return guiManager::CheckSystemOpen(lock, false); });
    }
    // Only the mount lock decides between the dialogue and the preview, though the grey of the
    // button also looks at wings and god weapons.
    static void OnClickAdvanced() {
        if (guiManager::CheckSystemOpen(eLTMount, false)) guiManager::Open(eDlgAdvanced);
        else guiManager::Open(eDlgCommonShow, eResultMountPreview);
    }
    // The button goes away whether or not a video was ready. TestRewardAD is what brings it back.
    void OnClickAdvert() {
        if (ChannelInterface::Instance()->IsRewardVideoReady()) ChannelInterface::Instance()->ShowRewardVideo();
        _btnAdvert->SetActive(false);
    }
    // Changes the button only for a player above level 30 who has rewards left today; otherwise it
    // stays as it was.
    void TestRewardAD() {
        if (Me() && Me()->ucTodayAdRewardTimes < Tables().GetGameConfig().uADRewardPerDayMax && GetMapLevelReached(*Me()) > 30)
            _btnAdvert->SetActive(ChannelInterface::Instance()->IsRewardVideoReady());
    }
    void OnClickLog() {
        // The first ten clicks only count, as the old value is compared: the eleventh finds 10,
        // clears the count and sends the log.
        if (_uSendClickErrorLog++ < 10) return;
        _uSendClickErrorLog = 0;
        WebService::RequestSendLog();
    }

    Menu _menu{Object(), s_menu};
    // These paths repeat those of rows in s_menu, for the buttons that need more than their row
    // gives. A renamed control has to be changed in both places.
    Ref<Button> _btnForge = Bind("Grid Menu(Role)/Button 2"), _btnAdvanced = Bind("Grid Menu(Role)/Button 4"),
                _btnMeetBoss = Bind("Button(MeetBoss)"), _btnIdle = Bind("Button(Idle)"), _btnAdvert = Bind("Grid Menu(Tip)/Button 4"),
                _btnOnline = Bind("Grid Menu(Tip)/Button 3");
    Ref<languageSwitch> _txtLevel = Bind("text(Level)");
    Ref<Label> _txtPrevious = Bind("text(Previous)"), _txtNext = Bind("text(Next)");
    // Takes the place of the next level's number when a boss waits there.
    Ref<SceneObject> _tfNextBoss = Bind("image(boss)");
    uint _uSendClickErrorLog = 0;
    bool _bFirstShow = true;
};
static Registered<uiIdlePage> registered;

void uiIdlePage::OnRefresh() {
    if (!Me()) return;
    // Stands after the test for a player, so that the first refresh without one doesn't use up the
    // flag. The exchange keeps later refreshes from starting a second timer.
    if (std::exchange(_bFirstShow, false)) Every(10, 600, &uiIdlePage::TestRewardAD);
    _menu.Refresh();
    // These two buttons each stand for three systems, so the grey goes as soon as one is open:
    // with only the gem lock open, the forge can be used.
    _btnForge->Get<uiButtonDisable>()->SetDisable(!IsAnyOpen({eLTStrengthen, eLTGem, eLTRefine}), true);
    _btnAdvanced->Get<uiButtonDisable>()->SetDisable(!IsAnyOpen({eLTMount, eLTWing, eLTGodWeapon}), true);
    ShowMapLevel();
    ShowOnlineReward();

    // Everything below is about the time left to fight the boss and would wrap around once that
    // time is past.
    if (!HasMetBoss()) return;
    constexpr uint soon = 10 * 60;
    const uint left = Me()->uBossMeetPassTime - Now();
    const Ref<Label> time = _btnMeetBoss->Find("text");
    time->SetText(GlobalFunctions::FormatLeaveTime(left, true));
    // Red in the last ten minutes: 599 seconds are red, 600 are still in the usual colour.
    time->SetColor(left < soon ? Red : Color{.9882353f, .8235294f, .23529412f});
}

void uiIdlePage::ShowMapLevel() {
    const uint level = Me()->uMapLevel;
    // There is no row after the last level. Then next is empty, hasBoss is false, and both the
    // number and the boss picture are hidden.
    const auto next = Tables().GetMapLevelData(level + 1);
    const bool hasBoss = next && next->arrMonster[MapLevelData::eMLIBoss].id;
    _txtLevel->FormatFill(level);
    // Level 1 has nothing before it; from level 2 on the number below is shown.
    _txtPrevious->SetActive(level > 1);
    _txtPrevious->SetText(level > 1 ? std::to_string(level - 1) : "");
    _txtNext->SetActive(bool(next));
    // Number and picture exclude each other: at level 9 this writes 10, or nothing if level 10 has
    // a boss.
    _txtNext->SetText(hasBoss ? "" : std::to_string(level + 1));
    _tfNextBoss->SetActive(hasBoss);
}

void uiIdlePage::ShowOnlineReward() {
    // Comes before the lookup, because today's step is the index into the table of waiting times.
    if (!IsOnlineRewardLeft()) return;
    const uint wanted = Tables().GetWelfareConfig().arrOnlineTime[Me()->ucTodayOnlineRewardStep];
    const float online = GameKernel::Instance().GetTodayOnlineTime();
    const bool isDue = online >= float(wanted);
    // The countdown is given the moment at which it ends, not the seconds left. With 300 seconds
    // wanted and 120.7 online, that is 180 seconds from now, as the fraction is cut off.
    _btnOnline->Find<Label>("text")->SetText(
        isDue ? guiManager::GetGameText(217) : guiManager::GetLeaveTimeTxt(Now() + wanted - uint(online)));
    // No material of its own means the picture in full colour; until the reward is due it is grey.
    _btnOnline->Find<Image>("image")->SetMaterial(isDue ? nullptr : guiManager::GetGrayMaterial());
    _btnOnline->Find("effect")->SetActive(isDue);
}

void uiIdlePage::OnRedPoints() {
    _menu.UpdateRedPoints();
    // One dot stands for the whole town: a single building with something due lights it.
    Bind("Button (Home)/red")->SetActive(std::ranges::any_of(s_buildings, IsBuildingDue));
    // Here the whole button comes and goes, not just its dot. It goes by the first row of
    // s_buildings, so the order of that table matters.
    Bind("Button(Mail)")->SetActive(IsBuildingDue(s_buildings[0]));
    // The dot stays until the first sweep of the day.
    Bind("Button(Sweep)/red")->SetActive(!Me()->usTodaySweepTimes);
}

}
