// Bosses that each hero fights alone, a few times a day.
#include "FightOnRoad.h"
#include "actors/Challenges.h"
#include "data/MonsterData.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "net/actions/Road.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "uiBossView.h"
#include "uiEnemies.h"

namespace game {

static const BossConfig& Config() { return Tables().GetBossConfig(); }

class uiPersonalBossPage : public uiPage {
    void OnLoad() override;
    void OnEnable() override { _idxSelect = 0; }
    void UpdatePage() override;
    bool IsDue() override;
    // Null as long as _ids is empty, and also when the list has become shorter than the chosen
    // index. Callers have to test for it.
    Row<const BossData> Selected() const { return Has(_ids, _idxSelect) ? Config().GetBossData(_ids[_idxSelect]) : nullptr; }
    void ShowSelected();
    void OnClickPersonalChallenge();

    // Ids in the order of the list rows, so that _idxSelect serves both.
    std::vector<uint> _ids;
    uint _idxSelect = 0;
    Ref<uiEnemies> _list = Bind("List");
    Ref<uiBossView> _boss = Bind("boss");
    std::vector<Ref<Button>> _arrDrop = Bind("drops")->GetBelow<Button>();
    Ref<languageSwitch> _txtSweep = Bind("text(Desc)"), _txtLevelLimit = Bind("text(LevelLimit)");
    Ref<SceneObject> _tfDone = Bind("text(Done)");
    Ref<Button> _btnVip = Bind("Button(VipActive)"), _btnSweep = Bind("Button(Sweep)"), _btnChallenge = Bind("Button(Challenge)");
};
static Registered<uiPersonalBossPage> registered;

void uiPersonalBossPage::OnLoad() {
    _list->OnSelect([this](int idx) { _idxSelect = uint(idx), UpdatePage(); });
    _btnVip->OnClick([] { guiManager::Open(eDlgShop, eShopPageVip); });
    _btnChallenge->OnClick([this] { OnClickPersonalChallenge(); });
    _btnSweep->OnClick([this] {
        // The selection is read at the time of the tap, so the handler set once in OnLoad follows
        // every later choice.
        if (const auto boss = Selected()) guiManager::AskReward(actionC2SBossPersonaSweep, boss->id);
    });
}

// The line below the name depends on what holds the hero back. Too low a level keeps the boss's
// level, coloured, with a second line saying it is not open. Otherwise a VIP limit takes the place
// of the level: for a limit of 3 the line is text 275 filled with 3, and text 276 follows below if
// the hero has not reached it.
static Enemy RowOf(const BossData& boss) {
    const auto monster = Tables().GetMonsterData(boss.idMonsterData);
    const PersonalBoss state = LookAtPersonal(Mine(), boss);
    const bool isWeak = state == PersonalBoss::LevelTooLow, isLocked = isWeak || state == PersonalBoss::VipTooLow;
    std::string lines = Format("{0} {1}", {guiManager::GetGameText(220), monster ? monster->uLevel : 0});
    if (boss.uSpecailVipLimit && !isWeak) lines = guiManager::GetGameText(275, boss.uSpecailVipLimit);
    if (isWeak) lines = guiManager::GetOverlayColorString(lines, false);
    if (isLocked) lines += "\n" + (isWeak ? Tables().GetGameTextByORG("未开启") : guiManager::GetGameText(276));
    return {.idMonster = boss.idMonsterData, .level = lines, .isLocked = isLocked, .isDone = state == PersonalBoss::Done};
}

void uiPersonalBossPage::UpdatePage() {
    _ids = PersonalBosses(Mine());
    std::vector<Enemy> rows;
    // Each id from PersonalBosses must have a row in the config, as the result is dereferenced at
    // once.
    for (const uint id : _ids) rows.push_back(RowOf(*Config().GetBossData(id)));
    _list->Show(std::move(rows), int(_idxSelect));
    // The ids are renewed first, since Selected looks into them; a choice that no longer fits
    // leaves the right side as it was.
    if (Selected()) ShowSelected();
}

void uiPersonalBossPage::ShowSelected() {
    const BossData& boss = *Selected();
    const auto monster = Tables().GetMonsterData(boss.idMonsterData);
    if (!monster) return;
    _boss->Show(monster->id);
    Wnd()->UpdateRewardSlot(monster->idDropTable, _arrDrop);
    _txtSweep->FormatFill(boss.uSweepFightNeedVipLev);
    _txtLevelLimit->FormatFill(boss.uOpenLimitLevelOrMapLevel);
    // One state drives the five widgets below. Each is tied to a different value, so at most one
    // of them shows at a time.
    const PersonalBoss state = LookAtPersonal(Mine(), boss);
    _txtLevelLimit->SetActive(state == PersonalBoss::LevelTooLow);
    _btnVip->SetActive(state == PersonalBoss::VipTooLow);
    _tfDone->SetActive(state == PersonalBoss::Done);
    _btnSweep->SetActive(state == PersonalBoss::Sweep);
    _btnChallenge->SetActive(state == PersonalBoss::Fight);
}

void uiPersonalBossPage::OnClickPersonalChallenge() {
    const auto boss = Selected();
    // The state is asked again instead of trusting the visible button, because it may have changed
    // since the last UpdatePage. The null test of boss has to stand before the reads through it.
    if (!guiManager::CheckReadyToFight() || !boss || !boss->idMonsterData || Hero()->IsDead() ||
        LookAtPersonal(Mine(), *boss) != PersonalBoss::Fight)
        return;
    FightOnRoad(eRTBossPersonal, boss->idMonsterData, actionC2SBossPersonalVS, boss->id);
    Wnd()->OnClickClose();
}

bool uiPersonalBossPage::IsDue() {
    // Goes through the config and not through _ids, which are filled only once the page has been
    // drawn.
    return Mine().IsOpen(eLTPersonBoss) &&
           std::ranges::any_of(Config().arrBossData[eBTBossPersonal], [](const BossData& boss) { return IsPersonalBossDue(Mine(), boss); });
}

}
