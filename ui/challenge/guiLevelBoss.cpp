// The boss who guards the road to the next level, and those who cross the hero's way.
#include "FightOnRoad.h"
#include "actors/Challenges.h"
#include "app/Pace.h"
#include "data/DropTable.h"
#include "data/MapLevelData.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "net/RankCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Road.h"
#include "net/eRankType.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "uiBossView.h"

namespace game {

// One window with two faces, and _met tells which: filled, it shows a boss met on the way, empty,
// the boss of the level. ShowPage sets this state and OnUpdateUI draws from it, so the state has
// to be complete before UpdateUIInfo is called.
class guiLevelBoss : public uiGameWnd {
public:
    void Show() override;
    void ShowPage(int page, uint idBoss, uint) override {
        if (page == eLevelBossMet) ShowMeetBoss(idBoss);
        else ShowLevelBoss();
    }
    void ShowLevelBoss();
    void ShowMeetBoss(uint idBoss);

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    // The hero goes on fighting.
    void OnFrame() override {
        // Only the count of kills is kept fresh here; the rest waits for the next full update.
        if (Me() && Each(.33)) ShowKillsLeft();
    }
    void ShowRanks();
    void ShowFirstReward();
    void ShowKillsLeft();
    // 0 hides the line, which is so for a met boss, for a boss still some levels ahead and for a
    // level without data. Callers have checked Me().
    uint KillsLeft() const {
        const auto level = Tables().GetMapLevelData(Me()->uMapLevel);
        return _met || _next.ahead || !level ? 0 : KillsUntilBoss(*Me(), *level);
    }
    void OnClickLevelBossChallenge();
    void OnClickMeetBossChallenge();

    Row<const BossData> _met;  // none: the boss of the level
    // Filled by ShowLevelBoss only, so it means something just while _met is empty.
    LevelBoss _next;
    // Worked out when the page opens and read again on a click, so the tip names the same levels
    // and target that the button was offered for.
    GoBack _back;

    Ref<uiBossView> _boss = Bind("boss");
    std::vector<Ref<Button>> _arrDrop = Bind("drops")->GetBelow<Button>();
    Ref<SceneObject> _tfLevelBoss = Bind("Layer(Level)"), _tfMeetBoss = Bind("Layer(Meet)"), _tfLevelRank = Bind("image (rank)"),
                     _txtNobody = _tfLevelRank->Bind("text(None)");
    std::vector<Ref<SceneObject>> _arrRank = Bind("ranks")->Children();
    Ref<SceneObject> _tfFixLevelReward = Bind("first");
    Ref<languageSwitch> _txtFixLevelReward = Bind("text(FixLevelReward)"), _txtNeedNextLevels = Bind("text(NextLevelsTip)"),
                        _txtKillsLeft = Bind("text(KillsLeft)");
    std::vector<Ref<Button>> _arrFixLevelReward = _tfFixLevelReward->GetBelow<Button>();
    Ref<Button> _btnLevelBossChallenge = _tfLevelBoss->Bind("Button(Challenge)"), _btnGoto = Bind("Button(GOTO)");
};
static Registered<guiLevelBoss> registered;

void guiLevelBoss::OnLoad() {
    _btnLevelBossChallenge->OnClick([this] { OnClickLevelBossChallenge(); });
    _tfMeetBoss->Bind<Button>("Button(Challenge)")->OnClick([this] { OnClickMeetBossChallenge(); });
    _tfMeetBoss->Bind<Button>("Button(Cancel)")->OnClick([this] { OnClickClose(); });
    // Catches the window and not the values, because _back is filled only later, in ShowLevelBoss.
    _btnGoto->OnClick([this] { guiManager::Open(eDlgCommon, eCommonTipGotoLev, _back.levels, _back.target); });
    _tfLevelRank->Get<Button>()->OnClick([] { guiManager::Open(eDlgCommon, eCommonRank, eRTMapLevelRank); });
}

void guiLevelBoss::Show() {
    if (Me()) RankCache::Instance().AskForRanks(eRTMapLevelRank);  // a lost link has emptied it
    uiGameWnd::Show();
}

void guiLevelBoss::ShowLevelBoss() {
    if (!Me()) return;
    const _stPlayerData& account = *Me();
    // Emptied before the update, or the window would still show the boss met last.
    _met = {};
    _next = GetNextBoss(account);
    _back = GetGoBack(account.uMapLevel, Hero()->GetCurrentPower());
    UpdateUIInfo();
}

void guiLevelBoss::ShowMeetBoss(uint idBoss) {
    _met = Tables().GetBossConfig().GetBossData(idBoss);
    UpdateUIInfo();
}

void guiLevelBoss::OnUpdateUI() {
    // Everything both faces share, model and drops, follows from this one id.
    const uint idMonster = _met ? _met->idMonsterData : _next.idMonster;
    const auto monster = Tables().GetMonsterData(idMonster);
    if (!Me() || !monster) return;
    _tfLevelBoss->SetActive(!_met);
    _tfMeetBoss->SetActive(bool(_met));
    _boss->Show(idMonster);
    UpdateRewardSlot(monster->idDropTable, _arrDrop);
    _tfLevelRank->SetActive(!_met && Mine().IsOpen(eLTRank));
    _tfFixLevelReward->SetActive(!_met && _next.idReward);
    // What follows belongs to the level's boss alone; its ranks, reward and way back mean nothing
    // for a met one.
    if (_met) return;
    ShowRanks();
    if (_next.idReward) ShowFirstReward();
    // Button and hint exclude each other: with 3 levels ahead the button goes and the hint says 3,
    // with 0 the button is there.
    _btnLevelBossChallenge->SetActive(!_next.ahead);
    _txtNeedNextLevels->SetActive(_next.ahead);
    _txtNeedNextLevels->FormatFill(_next.ahead);
    ShowKillsLeft();
    _btnGoto->SetActive(IsGoBackOffered(*Me(), _back));
}

void guiLevelBoss::ShowRanks() {
    // An empty first place means an empty list, and then the text for nobody appears.
    _txtNobody->SetActive(!RankCache::Instance().GetRankMemberByIdx(eRTMapLevelRank, 0));
    for (uint i = 0; i < _arrRank.size(); ++i) {
        const auto player = RankCache::Instance().GetRankMemberByIdx(eRTMapLevelRank, i);
        _arrRank[i]->SetActive(bool(player));
        // Rows beyond the end of the list are already hidden and have no player to read.
        if (!player) continue;
        // Players' names are not the game's own text, so they are escaped before the label gets
        // them.
        _arrRank[i]->Bind<Label>("text(RankName)")->SetText(Label::Escape(player->szName));
        _arrRank[i]->Bind<languageSwitch>("text(RankLevel)")->FormatFill(player->uKeyValue);
    }
}

void guiLevelBoss::ShowKillsLeft() {
    const uint left = KillsLeft();
    _txtKillsLeft->SetActive(left);
    _txtKillsLeft->FormatFill(left);
}

void guiLevelBoss::ShowFirstReward() {
    const auto drops = Tables().GetDropTableData(_next.idReward);
    // The slots are meant for a fixed reward. A random table brings up a red tip, yet is shown all
    // the same.
    if (drops && drops->isRandomReward()) guiManager::ShowTip(Red, "策划修改不应当是随机奖励!");
    _txtFixLevelReward->FormatFill(_next.rewardLevel);
    UpdateRewardSlot(_next.idReward, _arrFixLevelReward);
}

void guiLevelBoss::OnClickLevelBossChallenge() {
    // No player and no data for his level both end up as null, so the next line catches the two
    // together.
    const auto level = Me() ? Tables().GetMapLevelData(Me()->uMapLevel) : nullptr;
    if (!level || !guiManager::CheckBagRoom()) return;
    // The boss is read afresh from the level the hero is on now, not from _next, which dates from
    // the opening of the page.
    if (Hero()->IsNotDead()) FightOnRoad(eRTBossLevel, level->arrMonster[MapLevelData::eMLIBoss].id, actionC2SBossLevelVS, Me()->idRole);
    // A dead hero gets no fight, but the window closes too. A full bag has returned earlier and
    // leaves it open.
    OnClickClose();
}

void guiLevelBoss::OnClickMeetBossChallenge() {
    if (!Me() || Hero()->IsDead() || !guiManager::CheckReadyToFight()) return;
    _stPlayerData& account = *Me();
    // The boss noted in the account counts, not the one on display, so nothing happens if none is
    // noted any more.
    if (const auto boss = Tables().GetBossConfig().GetBossData(account.idBossMeetBoss)) {
        // Both are cleared before the fight starts, so the meeting is used up here. The row in
        // boss was fetched before, and the fight takes its monster from there.
        account.idBossMeetBoss = account.uBossMeetPassTime = 0;
        FightOnRoad(eRTBossMeet, boss->idMonsterData, actionC2SBossMeetVS, Me()->idRole);
    }
    OnClickClose();
}

}
