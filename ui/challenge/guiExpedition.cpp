// The expedition of the day: ten fights with one life, a chest after every second one, and a group to compare with.
#include "actors/Challenges.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/eRankType.h"
#include "ui/challenge/uiSteps.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiChests.h"
#include "world/GameActivityManager.h"

namespace game {

constexpr uint GROUP_SECONDS = 60;  // it isn't asked for more often

class guiExpedition : public uiGameWnd {
    void OnLoad() override;
    void Show() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;
    void AskForGroup();
    void ShowChests(const _stPlayerData& data);
    void OnClickStepReward(uint step);
    void OnClickChallenge();

    // This and CanFight read the player without a check, so callers test Me() first.
    static uint GetLife() { return ExpeditionLife(*Me(), uint(Hero()->GetMaxHp())); }
    static bool CanFight() { return GetLife() && Me()->ucExpeditionTodayStep < EXPEDITION_PLACES; }

    Ref<uiSteps> _steps = Bind("way");
    std::vector<Ref<SceneObject>> _arrRoad = Bind("way/roads")->Children();
    Ref<languageSwitch> _txtExpeditionRank = Bind("text(Rank)");
    Ref<Image> _imgLife = Bind("life/fill");
    Ref<Label> _txtExpeditionHPPercent = Bind("life/text");
    Ref<uiChests> _chests = Bind("track");
    Ref<Button> _btnChallenge = Bind("Button(Challenge)");
    // 0 stands for not asked yet and lets the next request through at once.
    uint _uLastRequestTime = 0;
};

static Registered<guiExpedition> registered;

void guiExpedition::OnLoad() {
    _eBack = eDlgDungeon;
    _btnChallenge->OnClick([this] { OnClickChallenge(); });
    Bind<Button>("Button(Rank)")->OnClick([] {
        // The rank page has nothing to list until the group has arrived.
        if (SocialCache::Instance().GetExpeditionGroup()) guiManager::Open(eDlgCommon, eCommonRank, eRTExpedition);
    });
    Bind<Button>("Button(Reward)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonRankReward, eDlgExpedition); });
    Bind<Button>("Button(Shop)")->OnClick([] { guiManager::Open(eDlgShop, eShopPageExpedition); });
    GameKernel::onReconnect.Connect(this, [this] { _uLastRequestTime = 0; });  // the group is forgotten then
    GameKernel::onNewDay.Connect(this, [this] {  // or is another one
        // An open window asks right away; a closed one does so in its next Show.
        _uLastRequestTime = 0;
        if (IsActive()) AskForGroup();
    });
}

void guiExpedition::Show() {
    AskForGroup();
    uiGameWnd::Show();
}

void guiExpedition::AskForGroup() {
    const uint now = Now();
    // Asked at second 1000, it stays silent through 1059 and asks again from 1060. After a reset
    // to 0 the difference is the whole clock, so the request goes out.
    if (now - _uLastRequestTime < GROUP_SECONDS) return;
    _uLastRequestTime = now;
    Server().Request_World_Action(actionW2CExpeditionList);
}

void guiExpedition::OnUpdateUI() {
    if (!Me()) return;
    const auto group = SocialCache::Instance().GetExpeditionGroup();
    // A fight takes its level and strength from the group, so the button stays away until the
    // group is there.
    _btnChallenge->SetActive(bool(group));
    _txtExpeditionRank->SetActive(bool(group));
    const _stPlayerData& data = *Me();
    // At least 1, because both the percentage and the bar divide by it.
    const uint step = data.ucExpeditionTodayStep, life = GetLife(), most = uint(std::max(Hero()->GetMaxHp(), 1));
    // Multiplied in 64 bits: a life of 50 million times 100 would no longer fit into 32. 3000 of
    // 4000 gives 75, and more life than the maximum still shows 100.
    const uint percent = uint(std::min<uint64_t>(uint64_t(life) * 100 / most, 100));
    if (group) _txtExpeditionRank->FormatFill(group->GetMyRank(Me()->idRole, data.uExpeditionTodayScore));
    _imgLife->SetFill(float(life) / float(most));
    _txtExpeditionHPPercent->SetText(guiManager::GetOverlayColorString(std::to_string(percent) + "%", percent >= 20));
    // With no fight to be had, be it for lack of life or because all places are done, -1 goes out
    // instead of a step.
    _steps->Show(step, CanFight() ? int(step) : -1);
    // With three steps done, roads 0 to 2 are shown.
    for (uint i = 0; i < _arrRoad.size(); ++i) _arrRoad[i]->SetActive(i < step);
    ShowChests(data);
    _btnChallenge->Get<uiButtonDisable>()->SetDisable(!CanFight());
}

void guiExpedition::ShowChests(const _stPlayerData& data) {
    std::vector<Chest> chests;
    // Chests stand at the even steps. The one that ExpeditionChest names is due, and all up to the
    // last one taken count as taken: after chest 4 these are 2 and 4.
    for (uint step = 2; step <= EXPEDITION_PLACES; step += 2)
        chests.push_back({.text = std::to_string(step),
            .state = Chest::StateOf(step == ExpeditionChest(data), step <= data.ucExpeditionTodayStepRewardGet),
            .click = [this, step] { OnClickStepReward(step); }});
    // Divided as float, so that five of ten steps give .5 and not 0.
    _chests->Show(float(data.ucExpeditionTodayStep) / EXPEDITION_PLACES, chests);
}

void guiExpedition::OnClickStepReward(uint step) {
    if (!Me() || !guiManager::CheckBagRoom()) return;
    // Only the chest that is due is asked for; any other just shows its contents. Steps count from
    // 1 and the list from 0, so chest 2 is entry 1.
    if (step == ExpeditionChest(*Me())) Server().Request_Action(actionExpeditionGetReward, step);
    else guiManager::Open(eDlgGiftBoxInfo, 0, At(Tables().GetAdventureConfig().vecExpeditionLevelReward, step - 1));
}

void guiExpedition::OnClickChallenge() {
    if (!Me() || !guiManager::CheckReadyToFight()) return;
    const uint step = Me()->ucExpeditionTodayStep;
    // The score table has one row for each place, and a step beyond its end has no battle to
    // start.
    const bool isPlace = step < Tables().GetAdventureConfig().vecExpeditionLevelScore.size();
    // The lowest level and strength found in the group go into the battle along with the life that
    // is left.
    if (isPlace && GetLife())
        GameActivityManager::Instance()->Start(ExpeditionBattle(step, GetLife(), SocialCache::Instance().GetLowestLevelValueOfExpedition(),
            SocialCache::Instance().GetLowestFightValueOfExpedition()));
    Hide();
}

// Due while a fight can be had or a chest waits. Me() is tested first, as both others read the
// player.
bool guiExpedition::IsRedPointLogic(uint) { return Me() && (CanFight() || ExpeditionChest(*Me())); }

}
