// What a hero works towards: missions of the day, achievements, titles.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "actors/Claims.h"
#include "actors/Strength.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"
#include "data/Pages.h"
#include "data/PvpConfig.h"
#include "data/eLockType.h"
#include "engine/tween.h"
#include "net/actions/Growth.h"
#include "net/actions/Missions.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiPage.h"
#include "uiGoals.h"

namespace game {

class guiMissionArch : public uiPagesWnd {};  // its pages are those of eMissionPage

// Missions of the day

static Way WayTo(eMissionType type) {
    // A way names the feature's lock type, the window and, where needed, the page in it. -1 stands
    // where no lock type applies, and a type not listed gets an empty way.
    switch (type) {
    case eMTEquipmentDecompose: return {-1, eDlgRole};
    case eMTEquipmentStrengthen: return {eLTStrengthen, eDlgForge};
    case eMTEquipmentRefine: return {eLTRefine, eDlgForge};
    case eMTPetUpgrade:
    case eMTPetFeed: return {eLTPet, eDlgPet};
    case eMTSweepFight: return {eLTSweepFight, eDlgCommon, eCommonSweepFight};
    case eMTSummonPet: return {eLTSummonPet, eDlgRoulette};
    case eMTPvp: return {eLTPVP, eDlgPVP, ePvpArena};
    case eMTMaterialCopymap: return {eLTMCMount, eDlgMaterialCopy};
    case eMTPersonalBoss: return {eLTPersonBoss, eDlgBoss, eBossPersonal};
    case eMTMoorBoss: return {eLTMoorBoss, eDlgBoss, eBossField};
    case eMTWorldBoss: return {eLTWorldBoss, eDlgBoss, eBossWorld};
    case eMTTrailBoss: return {eLTTrailBoss, eDlgTrial};
    case eMTPetMission: return {eLTPetMission, eDlgPetMission};
    case eMTWPvp: return {eLTWPVP, eDlgPVP, ePvpWorld};
    case eMTExpedition: return {eLTExpedition, eDlgExpedition};
    default: return {};
    }
}

// Missions here pay no reward of their own: they add to the day's score, and the chests along the
// score track are what the player claims.
class uiDayMissionPage : public uiPage {
    static const GameConfig& Config() { return Tables().GetGameConfig(); }
    void OnLoad() override {
        _chests->OnClaim([](int step) {
            if (!guiManager::CheckBagRoom()) return;
            Server().Request_Action(actionGetDayMissionScoreRewardStep, uint(step));
            // Follows the request directly, without waiting to hear whether the chest was granted.
            if (step == 3) guiManager::ShowWnd(eUIQVADType);  // one of ours, if there is any
        });
        for (const auto& chest : _chests->Bind("chests")->Children()) {
            const Ref<Image> glow = chest->Bind("glow");
            glow->SetSprite("skin/rays");
            glow->SetColor(White);
            // One round lasts 2.1 seconds: .6 at rest, then a full turn in 1.5.
            Sequence(this).Wait(.6f).Add(Tween::TurnBy(glow, {0, 0, 360}, 1.5f)).Loop(Loop::Restart);
        }
    }
    bool IsDue() override { return Mine().IsOpen(eLTDayMission) && IsDayChestDue(Mine()); }
    void UpdatePage() override;
    Ref<languageSwitch> _txtScore = Bind("text(Score)");
    Ref<uiChests> _chests = Bind("track");
    Ref<uiGoals> _goals = Bind("List");
};

void uiDayMissionPage::UpdatePage() {
    const _stPlayerData& data = *Me();
    const uint score = GetDayScore(Mine()), opened = data.ucDayMissionStep;
    const auto& steps = Config().arrDayMissionScoreStep;
    _txtScore->FormatFill(score);
    // Chests open in order, so the number opened is also the index of the next: with 2 opened,
    // chests 0 and 1 are claimed and 2 may be due, -1 meaning none. The bar runs to the last step,
    // and a last step of 0 leaves it empty rather than dividing by it.
    Cycle cycle{.claimed = opened,
        .due = IsDayChestDue(Mine()) ? int(opened) : -1,
        .fill = steps.back() ? float(score) / float(steps.back()) : 0};
    // Chest i takes the reward id i places after the first, so the ids of the chests must follow
    // one another.
    _chests->Show(
        cycle, [&](uint i) { return std::to_string(At(steps, i)); }, [](uint i) { return Config().arrDayMissionRewardBeginID + i; });

    // The Chinese text is the key for the lookup, so it must match the text table exactly; {0} is
    // filled for each mission below.
    const std::string points = Tables().GetGameTextByORG("每次{0}积分");
    std::vector<Goal> order[3];  // to be done, reached, noted by the server
    // Starts one past eMTKillBoss, so that type is not listed.
    for (uint type = eMTKillBoss + 1; type < eMissionTypeMax; ++type) {
        const auto mission = Tables().GetTodayMissionData(type);
        if (!mission || !mission->isOpen(data.uLevel, GetMapLevelReached(data))) continue;
        // Capped at the goal, so 14 of 10 shows as 10/10 and the bar ends at 1. A goal of 0 counts
        // as reached and gets a full bar.
        const uint goal = mission->uTagData, done = std::min<uint>(data.arrDayMissionData[type], goal);
        const bool isReached = done >= goal, isNoted = IsSet(data.uDayMissionFlag, type);
        // Gives 0 while unfinished, 1 when reached but the type's bit in uDayMissionFlag is not
        // yet set, 2 when both hold.
        const int place = isReached && isNoted ? 2 : isReached;
        order[place].push_back({.icon = mission->GetIcon(),
            .title = Format(mission->gtDesc.GetText(), {goal}),
            .text = Format(points, {mission->uDayMissionScore}),
            .progress = guiManager::GetOverlayColorString(Format("{0}/{1}", {done, goal}), isReached),
            .fill = goal ? float(done) / float(goal) : 1,
            .state = isReached ? Goal::Done : Goal::Open,
            .way = WayTo(eMissionType(type))});
    }
    // Joins the groups behind the unfinished ones; within a group the order of types is kept.
    for (const int next : {1, 2}) order[0].insert(order[0].end(), order[next].begin(), order[next].end());
    _goals->Show(std::move(order[0]));
}

// Achievements

static Way WayTo(eAchievementType type) {
    switch (type) {
    case eATPlayerLevel:
    case eATMapMaxLevel:
    case eATMeetBossMaxLevel: return {-1, eUIFight, eFightRoad};
    case eATVipLevel: return {-1, eDlgShop, eShopPageVip};
    case eATSkillTotalLevel:
    case eATRuneTotalLevel: return {-1, eDlgRole};
    // Leads to another page of this same window.
    case eATTitle: return {eLTTitle, eDlgMissionArch, eMissionTitle};
    case eATEquipmentStrengthenTotalLevel: return {eLTStrengthen, eDlgForge};
    case eATEquipmentGemTotalLevel: return {eLTGem, eDlgForge};
    case eATEquipmentRefineTotalLevel: return {eLTRefine, eDlgForge};
    case eATPetAmount:
    case eATSSRUpPetAmount: return {eLTSummonPet, eDlgRoulette};
    case eATPetTotalLevel:
    case eATPetTotalFriendlyLevel:
    case eATPetTotalAwaken:
    case eATPetTotalStars:
    case eATPetTotalBloody:
    case eATPetTotalVariation:
    case eATPetSoulSkillTotalLevel: return {eLTPet, eDlgRoulette};
    // The last number picks the page of eDlgAdvanced: 0 for mounts, 1 for wings, 2 for weapons.
    case eATAdMountStepMax:
    case eATAdMountEquipmentMinStep:
    case eATAdMountGrowupMedicineAmount: return {eLTMount, eDlgAdvanced, 0};
    case eATAdWingStepMax:
    case eATAdWingEquipmentMinStep:
    case eATAdWingGrowupMedicineAmount: return {eLTWing, eDlgAdvanced, 1};
    case eATAdWeaponStepMax:
    case eATAdWeaponEquipmengMinStep:
    case eATAdWeaponGrowupMedicineAmount: return {eLTGodWeapon, eDlgAdvanced, 2};
    case eATFaceAmount: return {eLTFace, eDlgFace};
    case eATPVPRankBest: return {eLTPVP, eDlgPVP, ePvpArena};
    case eATPersonalBossMaxLevel: return {eLTPersonBoss, eDlgBoss, eBossPersonal};
    case eATMoorBossMaxLevel: return {eLTMoorBoss, eDlgBoss, eBossField};
    case eATWorldBossDamangeMax: return {eLTWorldBoss, eDlgBoss, eBossWorld};
    case eATMaterialCopymapTimes: return {eLTMCMount, eDlgMaterialCopy};
    case eATTrialHardMaxLevel: return {eLTTrailBoss, eDlgTrial};
    case eATPetMission5StarsTime: return {eLTPetMission, eDlgPetMission};
    case eATExpeditionTimes: return {eLTExpedition, eDlgExpedition};
    case eATWPvpStep: return {eLTWPVP, eDlgPVP, ePvpWorld};
    case eATSweepFightingTimes: return {eLTSweepFight, eDlgCommon, eCommonSweepFight};
    case eATSummonPetTimes: return {eLTSummonPet, eDlgRoulette, eRoulettePet};
    case eATSummonGodEquipmentTimes: return {eLTGodEquip, eDlgRoulette, eRouletteGodWeapon};
    case eATLuckTreeTimes: return {eLTWelfare, eDlgWelfareInfo, eWelfareLuckTree};
    default: return {};
    }
}

// Shows the achievements of one tab at a time. Look turns a table row and the player's progress
// into a Goal, and UpdatePage sorts these for the list.
class uiAchievementPage : public uiPage {
    void OnLoad() override {
        // A new tab starts at the top, since the old scroll position belonged to another list.
        _tabs->OnSelect([this](int) { _goals->Get<ListView>()->ScrollToTop(), UpdatePage(); });
    }
    static bool HasDue(int kind) {  // -1: any
        for (uint type = 0; type < eAchievementTypeMax; ++type)
            if (const auto row = Tables().GetAchievementData(type);
                row && (kind < 0 || int(row->uUIType) == kind) && IsAchievementDue(Mine(), type))
                return true;
        return false;
    }
    bool IsDue() override { return Mine().IsOpen(eLTAchievement) && HasDue(-1); }
    // Asks HasDue once per tab with the tab's number, so uUIType in the table must follow the
    // order of the tabs.
    void UpdateRedPoints() override { _tabs->ShowRedPoints(HasDue); }
    void UpdatePage() override;
    static Goal Look(uint type, const AchievementData& row);
    Ref<uiTabs> _tabs = Bind("kinds");
    Ref<uiGoals> _goals = Bind("List");
};

static std::string NameOf(uint type, uint goal) {  // what a goal means; of the Beacon War where he stands
    if (type == eATTitle) {
        if (const auto title = Tables().GetTitleData(goal)) return title->gtName.GetText();
    } else if (type == eATWPvpStep) {
        // A score below WPVP_START counts as WPVP_START, so a player who has not got that far is
        // still given a league.
        const auto league = Tables().GetWPvpConfig().GetWPVPLevelData(std::max(Me()->uWPVPScore, WPVP_START));
        if (league) return league->gtName.GetText();
    }
    // Also reached when the title or league has no row, so the bare number is shown instead of
    // nothing.
    return std::to_string(goal);
}

Goal uiAchievementPage::Look(uint type, const AchievementData& row) {
    const _stPlayerData& data = *Me();
    // The step is the index of the aim being worked on, and so also the number of aims already
    // claimed.
    const uint step = data.arrAchievementStep[type], value = data.arrAchievementData[type];
    const bool isDone = !Has(row.arrData1, step), isRank = type == eATPVPRankBest;  // which no bar can show
    // With aims 10, 20 and 50, step 1 aims at 20, while step 3 is past the end and keeps showing
    // 50. The row needs at least one aim.
    const uint aim = isDone ? row.arrData1.back() : row.arrData1[step];
    Goal goal{.icon = row.GetIcon(),
        .title = row.gtName.GetText(),
        .text = Format(row.gtDesc.GetText(), {NameOf(type, aim)}),
        .way = WayTo(eAchievementType(type))};
    // Must return before the reward is looked up: arrTagReward is read by the same step, which is
    // now past the last aim.
    if (isDone) {
        goal.fill = 1;
        goal.state = Goal::Done;
        return goal;
    }
    // For a rank, smaller is better, so it is not capped: rank 350 with aim 100 shows 350/100,
    // where a cap would read 100/100 as if reached.
    goal.progress = Format("{0}/{1}", {isRank ? value : std::min(value, aim), aim});
    goal.fill = isRank || !aim ? 0 : float(value) / float(aim);
    // IsAchievementDue decides this, not the bar, which stays at 0 for a rank.
    goal.state = IsAchievementDue(Mine(), type) ? Goal::Ready : Goal::Open;
    goal.idDropTable = row.arrTagReward[step];
    // Type and step are copied, as the claim is pressed long after this call has ended, and it
    // then asks for the very step that was shown.
    goal.claim = [type, step] { guiManager::AskReward(actionGetAchievementReward, type, step); };
    return goal;
}

void uiAchievementPage::UpdatePage() {
    std::vector<Goal> order[3];
    for (uint type = 0; type < eAchievementTypeMax; ++type) {
        const auto row = Tables().GetAchievementData(type);
        if (!row || int(row->uUIType) != _tabs->GetSelected()) continue;
        Goal goal = Look(type, *row);
        // Rewards to claim come first, then what is still open, then what is finished.
        order[goal.state == Goal::Ready ? 0 : goal.state == Goal::Open ? 1 : 2].push_back(std::move(goal));
    }
    for (const int next : {1, 2}) order[0].insert(order[0].end(), order[next].begin(), order[next].end());
    _goals->Show(std::move(order[0]));
}

// Titles, and the three ways to get credit for them

class uiTitlePage : public uiPage {
    // Titles are numbered without gaps. After the last there is no row, and the empty result is
    // how the page knows that the top is reached.
    static Row<const TitleData> GetNext() { return Tables().GetTitleData(Me()->idTitle + 1); }

    void OnLoad() override;
    bool IsDue() override {
        const auto next = GetNext();
        return Mine().IsOpen(eLTTitle) && next && Me()->uCredit >= next->uConsumeCredit;
    }
    void UpdatePage() override;
    void ShowTitle(const char* column, Row<const TitleData> title, Row<const RoleAttr> next);
    void UpdateCreditShop();
    void OnClickUpgradeTitle();
    void OnClickGetCredit(uint idx);

    Ref<SceneObject> _tfUpgrade = Bind("upgrade"), _tfMax = Bind("text(Max)"), _tfCreditShop = Bind("Layer(CreditShop)");
    std::vector<Ref<SceneObject>> _arrOffer = Bind("Layer(CreditShop)/offers")->Children();
    std::vector<Ref<Button>> _arrReward = Bind("upgrade/items")->GetBelow<Button>();
    Ref<languageSwitch> _txtCredit = Bind("text(Credit)");
};

// Stands below the page classes because it needs them fully declared.
static Registered<guiMissionArch, uiDayMissionPage, uiAchievementPage, uiTitlePage> registered;

void uiTitlePage::OnLoad() {
    Bind<Button>("Button(Upgrade)")->OnClick([this] { OnClickUpgradeTitle(); });
    // The layer has to be active first: UpdateCreditShop returns at once while it is hidden.
    Bind<Button>("Button(Credit)")->OnClick([this] { _tfCreditShop->SetActive(true), UpdateCreditShop(); });
    for (uint i = 0; i < _arrOffer.size(); ++i) _arrOffer[i]->Bind<Button>("Button(Get)")->OnClick([this, i] { OnClickGetCredit(i); });
}

// Fills one of the two columns. The title is empty for a hero who has none yet, and in the next
// column once he holds the last; name, power and picture then fall back to a plain look.
void uiTitlePage::ShowTitle(const char* column, Row<const TitleData> title, Row<const RoleAttr> next) {
    const Ref<SceneObject> shown = Bind(column);
    const auto attr = title ? Tables().GetAttrData(title->idAttr) : nullptr;
    shown->Bind<Label>("text(Name)")->SetText(title ? title->gtName.GetText() : guiManager::GetGameText(136));
    shown->Bind<Label>("text(Power)")->SetText(std::to_string(attr ? CalculateFightValue(*attr) : 0));
    shown->Bind<Label>("text(Addon)")->SetText(title ? title->gtDesc.GetText() : "");
    shown->Bind("image(Title)")->SetActive(bool(title));
    if (title) shown->Bind<Image>("picture")->SetSprite(guiManager::LoadIcon(std::string(title->szIcon)));
    // Gives the attribute list an empty row to draw when there is no title or no attributes for
    // it. It lives only until this call ends.
    const RoleAttr none;
    shown->Bind<uiAttributes>("attributes")->Show(attr ? attr : Row<const RoleAttr>(&none), next);
}

void uiTitlePage::UpdatePage() {
    const _stPlayerData& data = *Me();
    const auto now = Tables().GetTitleData(data.idTitle), next = GetNext();
    // The current column also gets the attributes of the next title to compare with; the next
    // column has nothing to compare.
    ShowTitle("now", now, next ? Tables().GetAttrData(next->idAttr) : nullptr);
    ShowTitle("next", next, {});
    _tfUpgrade->SetActive(bool(next));
    _tfMax->SetActive(!next);
    if (next) {
        _txtCredit->FormatFill(data.uCredit, next->uConsumeCredit);
        _txtCredit->Get<Label>()->SetColor(guiManager::GetOverlayColor(data.uCredit >= next->uConsumeCredit));
        Wnd()->UpdateFixedRewardSlot(next->idGetTitleRewardDropTable, _arrReward);
    }
    UpdateCreditShop();
}

// With enough credit the server is asked, and the title changes once the player's data does. With
// too little, the shop opens so that he can get more.
void uiTitlePage::OnClickUpgradeTitle() {
    const auto next = GetNext();
    if (!next) return;
    if (Me()->uCredit >= next->uConsumeCredit) return Server().Request_Action(actionRoleUpgradeTitle);
    _tfCreditShop->SetActive(true);
    UpdateCreditShop();
}

void uiTitlePage::UpdateCreditShop() {
    if (!_tfCreditShop->IsActive()) return;
    const auto offers = GetMeritOffers(*Me());
    // Bounded by both, as the number of offers and of places in the layout come from different
    // sources.
    for (uint i = 0; i < std::min(offers.size(), _arrOffer.size()); ++i) {
        const MeritOffer& offer = offers[i];
        // An offer without a scroll is paid in experience, so there is nothing to look for in the
        // bag.
        const uint held = offer.idScroll ? Mine().GetBackpack().QueryItemAmount(offer.idScroll) : 0;
        std::string price = Format(offer.idScroll ? "<sprite=0>{0}" : "EXP {0}", {offer.price});
        // A scroll in the bag is used before diamonds, so its name replaces the price. At 50
        // diamonds with 2 scrolls held, the line reads as one scroll, not 50.
        if (held) price = Format("{0} x1", {Tables().GetItemData(offer.idScroll)->gtName.GetText()});
        const std::string limit = Format("{0}/{1}", {offer.today, offer.most});
        _arrOffer[i]->Bind<languageSwitch>("text(Gain)")->FormatFill(offer.merit);
        _arrOffer[i]->Bind<Label>("text(Price)")->SetText(price);
        _arrOffer[i]->Bind<Label>("text(Limit)")->SetText(guiManager::GetOverlayColorString(limit, offer.today < offer.most));
    }
}

// The checks mirror what UpdateCreditShop shows: first the day's limit, then experience for offers
// without a scroll, then diamonds if no scroll is held. The index is sent as it is, so places on
// screen must keep the order of GetMeritOffers.
void uiTitlePage::OnClickGetCredit(uint idx) {
    const auto offers = GetMeritOffers(*Me());
    const MeritOffer& offer = At(offers, idx);
    if (offer.today >= offer.most) return;
    if (!offer.idScroll && Me()->uExp < offer.price) return guiManager::ShowTip(Red, guiManager::GetGameText(250));
    const uint held = offer.idScroll ? Mine().GetBackpack().QueryItemAmount(offer.idScroll) : 0;
    if (offer.idScroll && !held && Me()->uDiamonds < offer.price) return guiManager::ShowTip(Red, guiManager::GetGameText(101));
    Server().Request_Action(actionRoleGetCredit, idx);
    // The amount was read before the request, so 1 means that this press spends the last scroll.
    if (held == 1) LetRead(_arrOffer[idx]->Bind<Button>("Button(Get)"));  // then it costs diamonds
}

}
