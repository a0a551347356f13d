// The underworld: of five mists one a day, in it nine players and a boss.
#include "actors/Duels.h"
#include "data/AdventureConfig.h"
#include "data/MonsterData.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "net/Robots.h"
#include "net/SocialCache.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiModelStage.h"
#include "uiSteps.h"
#include "world/GameActivityManager.h"

namespace game {

// Lets the player choose one type of underworld for the day and then leads him from place to
// place, against players first and the boss last. The type in the player data decides whether
// OnUpdateUI draws the choice or the ladder, and today's step tells which opponent is next. Show
// asks SocialCache for the opponents' records, and GetTarget is null until the one needed has
// come. ShowLadder rebuilds the stage only when the opponent changes, and OnClickChallengeTarget
// turns the same opponent into a battle.
class guiUnderworld : public uiGameWnd {
    void OnLoad() override;
    void Show() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;
    void ShowTypes();
    void ShowLadder(uint type, uint step);
    void ShowEnemy(const std::string& name, eRace race);
    void OnClickSelectUnderworldType(uint type);
    void OnClickChallengeTarget();
    Shared<_stRoleInfo> GetTarget() const;  // none: his record isn't here yet, or the boss comes next

    Ref<SceneObject> _tfContext = Bind("Layer(Context)"), _tfTypeSelect = Bind("Layer(Select)"), _tfButtons = Bind("buttons"),
                     _tfFinish = Bind("finish");
    std::vector<Ref<Button>> _arrType = _tfTypeSelect->GetBelow<Button>(), _arrReward = Bind("Grid (items)")->GetBelow<Button>();
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiSteps> _places = Bind("places(Underworld)");
    Ref<Label> _txtTargetName = Bind("text(Target)");
    Ref<Button> _btnReflash = Bind("Button(Reflash)");
    Ref<languageSwitch> _txtReflashCost = _btnReflash->Bind("text");
    Ref<Image> _imgRace = Bind("raceicon");
    std::pair<uint, Shared<_stRoleInfo>> _shown;  // who stands on the stage: a monster or a player
};

static Registered<guiUnderworld> registered;

static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }

void guiUnderworld::OnLoad() {
    _eBack = eDlgDungeon;
    // Buttons count from 0, types from 1.
    for (uint i = 0; i < _arrType.size(); ++i) _arrType[i]->OnClick([this, i] { OnClickSelectUnderworldType(i + 1); });
    _btnReflash->OnClick([] { guiManager::Open(eDlgCommon, eCOmmonTipReflashUnderwordType); });
    Bind<Button>("Button(Challenge)")->OnClick([this] { OnClickChallengeTarget(); });
}

void guiUnderworld::Show() {
    // Makes the first draw after opening put the opponent on the stage again.
    _shown = {};
    if (Me())
        for (const uint id : Me()->arrUnderWorldTodayTarget) SocialCache::Instance().AskForPlayer(id);
    uiGameWnd::Show();
}

bool guiUnderworld::IsRedPointLogic(uint) {
    return Me() && guiManager::CheckSystemOpen(eLTUnderWorldEasy, false) && Me()->ucUnderWorldTodayStep < UNDERWORLD_PLACES;
}

void guiUnderworld::OnUpdateUI() {
    if (!Me()) return;
    const _stPlayerData& me = *Me();
    // Anything outside the known types counts as not chosen yet. This also protects ShowLadder,
    // which uses the type as a plain index into the tables.
    const bool isChosen = me.ucUnderWorldTodayType >= eUWTEasy && me.ucUnderWorldTodayType < eUnderWorldTypeMax;
    _tfContext->SetActive(isChosen);
    _tfTypeSelect->SetActive(!isChosen);
    isChosen ? ShowLadder(me.ucUnderWorldTodayType, me.ucUnderWorldTodayStep) : ShowTypes();
}

// Which mist

void guiUnderworld::ShowTypes() {
    for (uint i = 0; i < _arrType.size(); ++i) {
        const Ref<Button> cell = _arrType[i];
        const bool isOpen = IsUnderworldOpen(Mine(), i + 1);
        // The lock types must follow one another in the order of the buttons: the third button
        // asks for eLTUnderWorldEasy + 2. OnClickSelectUnderworldType relies on the same order.
        const std::string needs = guiManager::GetSystemOpenTip(eLockType(eLTUnderWorldEasy + i));
        const Ref<languageSwitch> limit = cell->Bind("text(Limit)");
        cell->Bind("lock")->SetActive(!isOpen);
        limit->SetActive(!isOpen);
        // A locked type shows its limit as well, and its note is made narrower.
        cell->Bind("text(Note)")->SetWidth(isOpen ? 784 : 504);
        limit->Get<Label>()->SetText(needs.empty() ? limit->GetORGTxt() : needs);  // or it waits for the one before
    }
}

void guiUnderworld::OnClickSelectUnderworldType(uint type) {
    // Both must hold, the lock of the system and the opening of this type, as for the cell itself.
    // Nothing is chosen yet; the window opened here gets the type.
    if (guiManager::CheckSystemOpen(eLockType(eLTUnderWorldEasy + type - eUWTEasy), true) && IsUnderworldOpen(Mine(), type))
        guiManager::Open(eDlgCommon, eCommonTipSelectUnderworldType, type);
}

// Its ten places

Shared<_stRoleInfo> guiUnderworld::GetTarget() const {
    const _stPlayerData& me = *Me();
    // The step is tested before it is used as an index, so the targets are read only for the
    // places before the boss.
    return me.ucUnderWorldTodayStep < UNDERWORLD_BOSS
               ? SocialCache::Instance().GetPlayerInfoFromPool(me.arrUnderWorldTodayTarget[me.ucUnderWorldTodayStep])
               : nullptr;
}

void guiUnderworld::ShowLadder(uint type, uint step) {
    // In the table of rank ranges, the boss's row holds a monster id in its second column. 0 means
    // that a player is next. The boss stays on show after the last place too.
    const uint idBoss = step >= UNDERWORLD_BOSS ? Config().arrUnderWorldLevelRankRange[type][UNDERWORLD_BOSS][1] : 0;
    // For a player the id is 0, for the boss the record is null, so the pair changes with the
    // opponent and also when a missing record arrives. std::exchange notes the new pair and
    // returns the old one to compare with.
    if (const std::pair now(idBoss, GetTarget()); std::exchange(_shown, now) != now) {
        _stage->Clear();
        if (const auto boss = Tables().GetMonsterData(idBoss)) {
            _stage->ShowMonster(idBoss);
            ShowEnemy(boss->GetName(), eRace(boss->uRace));
        } else if (now.second) {
            _stage->ShowHero(now.second);
            // A player's name is escaped, as labels read markup such as sprite tags; the boss's
            // name comes from the tables and needs none.
            ShowEnemy(Label::Escape(NameOf(*now.second)), GetTeamRace(*now.second).race);
        }
    }
    const bool isFinished = step >= UNDERWORLD_PLACES;
    // -1 marks no place as the present one, once all are done.
    _places->Show(step, isFinished ? -1 : int(step));
    _tfFinish->SetActive(isFinished);
    _tfButtons->SetActive(!isFinished);
    // Only players can be exchanged for others; at the boss the button goes.
    _btnReflash->SetActive(step < UNDERWORLD_BOSS);
    _txtReflashCost->FormatFill(Config().uUnderWorldReflashTargetCostDiamond);
    // A finished ladder has a step beyond the boss, so the index is held at the boss's row.
    UpdateFixedRewardSlot(Config().arrUnderWorldLevelReward[type][std::min(step, UNDERWORLD_BOSS)], _arrReward);
}

void guiUnderworld::ShowEnemy(const std::string& name, eRace race) {
    _txtTargetName->SetText(name);
    // Race 0 is no race: the icon is hidden and no picture is looked up for it.
    _imgRace->SetActive(race);
    if (race) _imgRace->SetSprite(guiManager::GetPetRaceImg(race));
}

void guiUnderworld::OnClickChallengeTarget() {
    if (!guiManager::CheckReadyToFight()) return;
    const _stPlayerData& me = *Me();
    const uint step = me.ucUnderWorldTodayStep;
    // GetTarget gives null for the boss as well as for a record not yet here; the step in the next
    // line tells the two apart.
    const auto target = SimulationRobotData(GetTarget());
    if (step < UNDERWORLD_BOSS && !target) return;  // his record is on its way
    // Against the boss the target is null, and type and step alone describe the battle.
    GameActivityManager::Instance()->Start(UnderworldBattle(me.ucUnderWorldTodayType, step, target));
    Hide();
}

}
