// Six dungeons of materials. Each is fought some times a day; with its stars grow boss and reward.
#include "actors/Challenges.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "ui/challenge/uiEnemies.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiStars.h"
#include "world/GameActivityManager.h"

namespace game {

static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }
// Works only as long as the locks stand in the same order as the kinds: the third kind has the
// third lock from eLTMCMount on.
static eLockType LockOf(uint kind) { return eLockType(eLTMCMount + kind - eMCMount); }

// Everything turns on _eCurrentType: the list sets it, an update draws its dungeon, and the
// buttons send it. The star in the player's data then picks the row of the table, and with it
// monster, reward and what the next star needs.
class guiMaterialCopy : public uiGameWnd {
    void OnLoad() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;

    void ShowDungeon(const MaterialCopymapData& dungeon);
    void ShowNeed(const MaterialCopymapData* next);
    void OnClickCell(uint kind);
    void OnClickChallenge();
    void OnClickSweep();

    // This and TimesLeft read the player without a check, so callers test Me() first.
    static uint StarOf(uint kind) { return Me()->arrMaterialCopymapStars[kind]; }
    // Signed on purpose of the comparisons with 0: 3 allowed and 4 fought give -1, which counts as
    // none left.
    static int TimesLeft(uint kind) { return int(Config().uMaterialCopyPerdayTimes) - Me()->arrMaterialCopymapTodayTimes[kind]; }
    // Shows a tip when nothing is left, so it belongs to clicks; drawing and red points use
    // TimesLeft.
    static bool HasTimes(uint kind) {
        if (TimesLeft(kind) <= 0) guiManager::ShowTip(Red, guiManager::GetGameText(158));
        return TimesLeft(kind) > 0;
    }

    uint _eCurrentType = eMCMount;  // the first that is open to him, until he chooses
    Ref<uiEnemies> _list = Bind("List");
    Ref<uiModelStage> _stage = Bind("stage/models");
    Ref<uiStars> _stars = Bind("stars");
    Ref<Label> _txtCopymapTitle = Bind("text(Title)");
    std::vector<Ref<Button>> _arrRewardItemSlot = Bind("Grid (items)")->GetBelow<Button>();
    Ref<SceneObject> _tfLevel = Bind("level"), _tfGod = Bind("god"), _tfTimes = Bind("times"), _txtUpgradeLevelMax = Bind("text(Max)");
    Ref<languageSwitch> _txtSweepTip = Bind("text(Sweep)");
    Ref<Button> _btnUpgrade = Bind("Button(Upgrade)"), _btnChallenge = Bind("Button(Challenge)"), _btnSweep = Bind("Button(Sweep)"),
                _btnGodEquipmentSkin = Bind("Button(GodeEquipmentSkin)");
};

static Registered<guiMaterialCopy> registered;

void guiMaterialCopy::OnLoad() {
    _eBack = eDlgDungeon;
    // The list counts from 0 and the kinds from eMCMount; OnUpdateUI converts the other way round
    // when it fills the list.
    _list->OnSelect([this](int idx) { OnClickCell(uint(idx) + eMCMount); });
    _btnChallenge->OnClick([this] { OnClickChallenge(); });
    _btnSweep->OnClick([this] { OnClickSweep(); });
    _btnUpgrade->OnClick([this] { Server().Request_Action(actionMaterialUpgradeStar, _eCurrentType); });
    _btnGodEquipmentSkin->OnClick([] { guiManager::Go({eLTGodEquip, eDlgGodEquipmentSkin}); });
}

void guiMaterialCopy::OnUpdateUI() {
    if (!Me()) return;
    const auto isOpen = [](uint kind) { return Mine().IsOpen(LockOf(kind)); };
    // Ends at the first open kind, as the condition fails once that is chosen. A current kind that
    // is open stays, and if none is open nothing changes.
    for (uint kind = eMCMount; !isOpen(_eCurrentType) && kind <= eMCGodEquipment; ++kind)
        if (isOpen(kind)) _eCurrentType = kind;
    std::vector<Enemy> enemies;
    for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind) {
        // A kind without a row for its star still gets its entry, with monster 0 and no name, so
        // that the indices of the list keep matching the kinds.
        const auto dungeon = Config().GetMaterialCopymapData(kind, StarOf(kind));
        const std::string locked = guiManager::GetSystemOpenTip(LockOf(kind));
        const std::string times = Format("{0}/{1}", {TimesLeft(kind), Config().uMaterialCopyPerdayTimes});
        // The level field carries other text here: the times left, such as 2/3, or what is missing
        // to open the dungeon.
        enemies.push_back({.idMonster = dungeon ? dungeon->idMonster : 0,
            .level = guiManager::GetOverlayColorString(locked.empty() ? times : locked, locked.empty() && TimesLeft(kind) > 0),
            .isLocked = !locked.empty(),
            .isDue = locked.empty() && (TimesLeft(kind) > 0 || CanRaiseDungeon(Mine(), kind)),
            .name = dungeon ? dungeon->gtName.GetText() : ""});
    }
    _list->Show(std::move(enemies), int(_eCurrentType - eMCMount));
    if (const auto dungeon = Config().GetMaterialCopymapData(_eCurrentType, StarOf(_eCurrentType))) ShowDungeon(*dungeon);
}

void guiMaterialCopy::ShowDungeon(const MaterialCopymapData& dungeon) {
    _stage->ShowMonster(dungeon.idMonster);
    _txtCopymapTitle->SetText(dungeon.gtName.GetText());
    // The table has one row for each star of a kind, so counting the rows gives the number of
    // stars to show.
    _stars->Show(dungeon.uStar, uint(std::ranges::count(Config().vecMaterialCopymapData, dungeon.uType, &MaterialCopymapData::uType)));
    UpdateFixedRewardSlot(dungeon.idDroptable, _arrRewardItemSlot);
    // The row one star higher says what raising needs. At the highest star there is none, and null
    // goes on.
    ShowNeed(Config().GetMaterialCopymapData(dungeon.uType, dungeon.uStar + 1).Get());
    _txtSweepTip->FormatFill(dungeon.uSweepLimitVipLevel);
    // One offer at a time, so at most one of the three buttons is visible.
    const DungeonOffer offer = GetDungeonOffer(Mine(), dungeon.uType);
    _btnUpgrade->SetActive(offer == DungeonOffer::Upgrade);
    _btnSweep->SetActive(offer == DungeonOffer::Sweep);
    _btnChallenge->SetActive(offer == DungeonOffer::Challenge);
    _btnGodEquipmentSkin->SetActive(dungeon.uType == eMCGodEquipment);
}

void guiMaterialCopy::ShowNeed(const MaterialCopymapData* next) {
    // The god equipment dungeon asks for a level of equipment, the others for that of the player.
    // Both needs stand in the same column, so only the line and the value compared differ.
    const bool isGod = _eCurrentType == eMCGodEquipment;
    _txtUpgradeLevelMax->SetActive(!next);
    _tfLevel->SetActive(next && !isGod);
    _tfGod->SetActive(next && isGod);
    _tfTimes->SetActive(next);
    // At the highest star all the lines are hidden by now, and there is no row to read.
    if (!next) return;
    // Writes have and need, as 3/5, and colours by whether the need is met; equal is enough.
    const auto show = [](Ref<SceneObject> line, uint have, uint need) {
        line->Find<Label>("text")->SetText(guiManager::GetOverlayColorString(Format("{0}/{1}", {have, need}), have >= need));
    };
    show(_tfLevel, Me()->uLevel, next->uUpgradeNeedPlayerLevel);
    show(_tfGod, Mine().GetGodeEquipmentLevel(eMETRed), next->uUpgradeNeedPlayerLevel);
    show(_tfTimes, Me()->arrMaterialCopymapChallengeTimes[_eCurrentType], next->uUpgradeNeedTimes);
}

void guiMaterialCopy::OnClickCell(uint kind) {
    // A click on a locked dungeon leaves the choice as it was.
    if (!guiManager::CheckSystemOpen(LockOf(kind), true)) return;
    _eCurrentType = kind;
    UpdateUIInfo();
}

void guiMaterialCopy::OnClickChallenge() {
    // The times are checked last, so their tip appears only if nothing else stands against the
    // fight.
    if (!Me() || !guiManager::CheckReadyToFight() || !HasTimes(_eCurrentType)) return;
    // The window stays open if the battle doesn't start.
    if (GameActivityManager::Instance()->Start(MaterialBattle(_eCurrentType, StarOf(_eCurrentType)))) Hide();
}

void guiMaterialCopy::OnClickSweep() {
    // A sweep brings its reward without a battle, so room in the bag is checked before the times.
    if (guiManager::CheckBagRoom() && HasTimes(_eCurrentType))
        Server().Request_Action(actionMaterialCopymapSweep, _eCurrentType, StarOf(_eCurrentType));
}

bool guiMaterialCopy::IsRedPointLogic(uint) {  // nobody is called here for one that can only be raised
    for (uint kind = eMCMount; Me() && kind <= eMCGodEquipment; ++kind)
        if (guiManager::CheckSystemOpen(LockOf(kind), false) && TimesLeft(kind) > 0) return true;
    return false;
}

}
