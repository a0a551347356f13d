// Steps of an activity with their rewards, days with a gift of the server, and goods of the day.
#include "actors/Challenges.h"
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "guiActivity.h"
#include "net/ServerClock.h"
#include "net/actions/Market.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiRewards.h"
#include "uiGoods.h"

namespace game {

// Several activities can share this page. The first type gives the title, the time left, the
// background and the goal of the button, while every type adds its description and its steps.
class uiActivitySteps : public uiActivityPage {
    void OnLoad() override {
        _btnGo->OnClick([this] { OnClickRewardGo(); });
    }
    void Show(const std::vector<uint>& types) override;
    void OnClickRewardGo();
    // Show notes it for OnClickRewardGo, which runs later and has no list of types.
    uint _currentRewardInfoType = 0;
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
    Ref<Label> _txtRule = Bind("text(Rule)"), _txtDesc = Bind("text(Desc)");
    Ref<Button> _btnGo = Bind("Button(GO)");
    std::vector<Ref<SceneObject>> _arrBackground = Bind("backgrounds")->Children();
    Ref<uiRewards> _rows = Bind("List");
};

// The order of the tests matters: each range relies on the ones before it having been taken out.
// Types in no special range share pictures 0 to 2 by their remainder, so type 7 would get 1 there.
static int GetBackground(uint type) {
    if (type == eSUATAdvancedMountFeel || type < eSUATPetMissionStar3) return 3;
    return type <= eSUATPetMissionStar6 ? 4 : type >= eSUATPetStar3Amount && type <= eSUATPetStar7Amount ? 5 : int(type % 3);
}

static Way WayTo(uint type) {  // without a window: nowhere
    // The first entry whose bound isn't below the type wins, so the bounds must stay in rising
    // order. An empty Way blocks a range that would otherwise fall to the next entry, and a type
    // past the last bound gets an empty one too.
    static const std::pair<uint, Way> ways[] = {  // up to that activity
        {eSUATPetWakeupMatreial, {-1, eDlgPet}}, {eSUATPetRateSRUPDouble, {-1, eDlgRoulette, eRoulettePet}},
        {eSUATPetMissionStar6, {-1, eDlgPetMission}}, {eSUATAdvancedMountFeel, {eLTMount, eDlgAdvanced, 0}},
        {eSUATAdvancedWingFeel, {eLTWing, eDlgAdvanced, 1}}, {eSUATAdvancedWeaponFeel, {eLTGodWeapon, eDlgAdvanced, 2}}, {eSUATIAP, {}},
        {eSUATDiamondConsume, {-1, eDlgRoulette, eRoulettePet}}, {eSUATBless, {}}, {eSUATMoorBossTime, {-1, eDlgBoss, eBossField}},
        {eSUATPVPTimes, {eLTPVP, eDlgPVP, ePvpArena}}, {eSUATWPVPTimes, {eLTWPVP, eDlgPVP, ePvpWorld}}, {eSUATMapLevel, {}},
        {eSUATPetStar7Amount, {-1, eDlgPet}}};
    const auto way = std::ranges::find_if(ways, [type](const auto& entry) { return type <= entry.first; });
    return way == std::end(ways) ? Way() : way->second;
}

// Every type given must be running, since its row is read without a test.
void uiActivitySteps::Show(const std::vector<uint>& types) {
    constexpr size_t most = 7;
    if (types.empty()) return;
    _currentRewardInfoType = types[0];
    // An empty Way has no window to open, so the button is hidden.
    _btnGo->SetActive(WayTo(types[0]).window != eUITypeMAX);
    _txtLeft->Until(GetActivityEnd(types[0]));
    for (int i = 0; i < int(_arrBackground.size()); ++i) _arrBackground[size_t(i)]->SetActive(i == GetBackground(types[0]));
    _txtRule->SetText(GetRunning(types[0])->gtTitle.GetText());
    std::string desc;
    std::vector<Reward> rows;
    for (const uint type : types) {
        const auto activity = GetRunning(type);
        const uint value = GetActivityProgress(type);
        desc += Format("{0}{1}<color=#FAEEBCFF>{2}</color>", {desc.empty() ? "" : "\n", activity->gtDesc.GetText(), value});
        // Two passes put the steps already taken behind the others of the same activity: with step
        // 1 taken, steps 2 and 3 come first and 1 last.
        for (const bool isTaken : {false, true})
            for (uint step = 0; step < std::min<uint>(activity->uStep, most); ++step) {
                const uint goal = activity->arrStepConditionData[step];
                const Gift gift = GetActivityStep(*Me(), *activity, step, value);
                if ((gift == Gift::Taken) != isTaken) continue;
                rows.push_back({.title = Format(activity->gtStepDesc.GetText(), {goal}),
                    .note = guiManager::GetOverlayColorString(Format("{0}/{1}", {value, goal}), value >= goal),
                    .idDropTable = activity->arrStepReward[step],
                    .state = Reward::Of(gift),
                    .click = [type, step] { guiManager::AskReward(actionSpecialActivityGetReward, type, step); }});
            }
    }
    _txtDesc->SetText(desc);
    // The limit holds for all activities together: two with five steps each give 10 rows, of which
    // the first 7 stay.
    if (rows.size() > most) rows.erase(rows.begin() + most, rows.end());
    constexpr float row = 144 + 12;  // with its gap
    // Three rows make 3 * 156 = 468. The size has to be read before the rows are moved away in the
    // next step.
    _rows->Object()->SetHeight(row * float(rows.size()));  // the view above has the rest
    _rows->Show(std::move(rows));
}

void uiActivitySteps::OnClickRewardGo() {
    // This window closes first, so that the one he is sent to opens after it.
    Wnd()->OnClickClose();
    guiManager::Go(WayTo(_currentRewardInfoType));
}

// Chests for days on which he was given enough, and three steps of today

class uiPurchaseDays : public uiActivityPage {
    void OnLoad() override {
        _chests->OnClaim([](int chest) { guiManager::AskReward(actionSpecialActivityGetReward, eSUATContinueIAP, uint(chest)); });
    }
    void Show(const std::vector<uint>& types) override;
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
    Ref<languageSwitch> _txtPower = Bind("text(Power)"), _txtToday = Bind("text(Today)");
    Ref<Label> _txtRule = Bind("text(Rule)"), _txtDesc = Bind("text(Desc)");
    Ref<uiChests> _chests = Bind("days");
    Ref<uiRewards> _rows = Bind("List");
};

// The list of types isn't needed, as this page belongs to eSUATContinueIAP alone.
void uiPurchaseDays::Show(const std::vector<uint>&) {
    const SpecialActivityConfig& config = Tables().GetSpecialActivityConfig();
    const _stPlayerData& data = *Me();
    const auto activity = GetRunning(eSUATContinueIAP);
    if (!activity) return;
    _txtRule->SetText(activity->gtTitle.GetText());
    _txtDesc->SetText(activity->gtDesc.GetText());
    _txtToday->FormatFill(data.uTodayIAPDiamond);
    _txtLeft->Until(GetActivityEnd(eSUATContinueIAP));
    _txtPower->FormatFill(config.uContinueIAPSuitPower);
    // The page is redrawn often, so the hero is set up only when the stage calls this suit new.
    if (_stage->IsNew(config.idContinueIAPSuitView)) _stage->ShowHero(Mannequin(config.idContinueIAPSuitView));

    constexpr uint days = 5;
    const uint reached = data.arrSpecialActivity[eSUATContinueIAP];
    bool isNext = true;  // they are opened in turn
    std::vector<Chest> chests;
    for (uint day = 0; day < days; ++day) {
        const Gift gift = GetActivityStep(data, *activity, day, reached);
        // The reference is used up within this turn, because the next emplace_back may move the
        // chests.
        Chest& chest = chests.emplace_back(std::to_string(day + 1), Chest::Closed, activity->arrStepReward[day]);
        // The first chest not taken uses up isNext whether or not it is due. With 3 days reached
        // and nothing taken, only chest 1 is ready; 2 and 3 stay closed until their turn.
        if (gift == Gift::Taken) chest.state = Chest::Open;
        else if (std::exchange(isNext, false) && gift == Gift::Due) chest.state = Chest::Ready;
    }
    // Two days of five fill the bar to .4.
    _chests->Show(float(reached) / days, chests);

    std::vector<Reward> rows;
    const std::string title = Tables().GetGameTextByORG("今日获赠{0}钻石");
    // These steps go by what he was given today, unlike the chests, which go by the days reached.
    for (uint step = 0; step < config.arrContinueIAPPerdayLimitCondition.size(); ++step) {
        const uint goal = config.arrContinueIAPPerdayLimitCondition[step];
        rows.push_back({.title = Format(title, {goal}),
            .note = Format("{0}/{1}", {data.uTodayIAPDiamond, goal}),
            .idDropTable = config.arrContinueIAPPerdayReward[step],
            .state = Reward::Of(GetPurchaseStep(data, step)),
            .click = [step] { guiManager::AskReward(actionSpecialActivityGetContinueIAP, step); }});
    }
    _rows->Show(std::move(rows));
}

class uiDiscounts : public uiActivityPage {
    void Show(const std::vector<uint>&) override {
        // From Sunday.
        static constexpr eShopType shelves[] = {eShopDiscountW7, eShopDiscountW14, eShopDiscountW25, eShopDiscountW36, eShopDiscountW14,
            eShopDiscountW25, eShopDiscountW36};
        // The weekday is the index, 0 for Sunday. Monday and Thursday share eShopDiscountW14,
        // Tuesday and Friday W25, Wednesday and Saturday W36.
        const uint mapLevel = GetMapLevelReached(*Me()), shelf = At(shelves, ServerClock::Instance().GetWeekDay());
        uiGoods::Goods goods;
        for (uint i = 0; i < Tables().GetShopAmountByType(shelf, mapLevel); ++i)
            goods.push_back(Tables().GetShopDataByTypeIdx(shelf, mapLevel, i));
        _goods->Show(std::move(goods));
        // The shelf goes by the weekday, so the time left runs to the end of the server's day.
        _txtLeft->Until(ServerClock::Instance().GetServerTodayEndTime());
    }
    Ref<uiGoods> _goods = Bind("List");
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
};

static Registered<uiActivitySteps, uiPurchaseDays, uiDiscounts> registered;

}
