/*
 * Fills a window of timed activities from one table, s_menus, which says what tabs a menu has,
 * what types of activity a tab covers and what page draws it. ShowPage chooses the menu and a
 * first tab; OnUpdateUI then switches on the page of the selected tab and hands it the types that
 * run. IsShown decides which tabs appear, IsDue which get a red point, and IsRedPointLogic asks
 * the same IsDue, so a menu's point and those of its tabs agree. Both derive their answer anew
 * from the player's data and the server's clock; what the window itself remembers is the open
 * menu.
 */
#include "guiActivity.h"
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiActivity> registered;

enum Page { Steps, Bless, Purchases, Discounts };  // as they stand in the window
struct Tab {
    Page page;
    // Empty for Discounts, which IsShown lets through without a running type.
    std::vector<uint> types;  // of activities
    // With wing and weapon both running, the second menu's tab of three shows the wing, as it
    // stands first in the list.
    bool isJustOne = false;   // the first that runs
    bool isSilent = false;    // no red point
};
// The outer index is the menu number that ShowPage gets, the inner one the tab's place in the
// window. Moving an entry moves what that tab means.
static const std::vector<Tab> s_menus[] = {
    {{Purchases, {eSUATContinueIAP}}, {Steps, {eSUATTotalIAP}}, {Bless, {eSUATBless}}, {Steps, {eSUATLevel}}, {Steps, {eSUATMapLevel}},
        {Steps, {eSUATMoorBossTime}},
        {Steps, {eSUATPetStar3Amount, eSUATPetStar4Amount, eSUATPetStar5Amount, eSUATPetStar6Amount, eSUATPetStar7Amount}},
        {Steps, {eSUATPVPTimes}}, {Steps, {eSUATWPVPTimes}}, {Steps, {eSUATFightValue}}},
    {{Steps, {eSUATIAP}}, {Steps, {eSUATAdvancedMountFeel, eSUATAdvancedWingFeel, eSUATAdvancedWeaponFeel}, true}, {Discounts, {}},
        {Bless, {eSUATBless}, false, true}},
    {{Steps, {eSUATPetRoulette}}, {Steps, {eSUATPetFeelMaterial}}, {Steps, {eSUATPetFriendValue}}, {Steps, {eSUATPetUpgradeStarMaterial}},
        {Steps, {eSUATPetWakeupMatreial}},
        {Steps, {eSUATPetMissionStar3, eSUATPetMissionStar4, eSUATPetMissionStar5, eSUATPetMissionStar6}}}};

Row<const SpecialActivityData> GetRunning(uint type) { return GetActivity(Mine(), type, ServerClock::Instance()); }
uint GetActivityProgress(uint type) { return type == eSUATFightValue ? Hero()->GetFightValue() : GetActivityValue(Mine(), type); }
// The roulette is asked for first, so the comparison of numbers below can't claim it wherever its
// own number lies. Bless is taken out of that range by name and ends with the day.
uint GetActivityEnd(uint type) {
    if (type == eSUATPetRoulette) return Now() + ServerClock::Instance().GetWeekEndLeaveTime();
    const bool isForDays = type > eSUATDiscountShop && type != eSUATBless;
    if (isForDays) return Now() + GameKernel::Instance().GetServerActivityLeaveTime();
    return ServerClock::Instance().GetServerTodayEndTime();
}

static std::vector<uint> GetRunning(const Tab& tab) {
    std::vector<uint> running;
    for (const uint type : tab.types)
        if (GetRunning(type) && (running.empty() || !tab.isJustOne)) running.push_back(type);
    return running;
}
static bool IsShown(const Tab& tab) { return tab.page == Discounts || !GetRunning(tab).empty(); }

// Without a running activity the loop isn't entered, so the empty row is not read.
static bool HasStep(uint type) {
    const auto activity = GetRunning(type);
    const uint value = activity ? GetActivityProgress(type) : 0;
    for (uint step = 0; activity && step < activity->uStep; ++step)
        if (GetActivityStep(*Me(), *activity, step, value) == Gift::Due) return true;
    return false;
}
static bool IsDue(const Tab& tab) {
    const size_t ofToday = Tables().GetSpecialActivityConfig().arrContinueIAPPerdayLimitCondition.size();
    // The page test stands in the loop's condition: for a tab of another page the loop ends before
    // its first round. Purchase steps count even before isSilent is looked at.
    for (uint step = 0; tab.page == Purchases && IsShown(tab) && step < ofToday; ++step)
        if (GetPurchaseStep(*Me(), step) == Gift::Due) return true;
    return !tab.isSilent && std::ranges::any_of(GetRunning(tab), HasStep);  // what the tab doesn't show could not be claimed
}

void guiActivity::OnLoad() {
    for (const auto& menu : _arrMenu)
        menu->OnSelect([this](int) {
            for (const auto& list : GetBelow<ListView>()) list->ScrollToTop();
            UpdateUIInfo();
        });
}

void guiActivity::ShowPage(int page, uint a, uint) {
    if (!Me() || !Has(s_menus, page)) return;
    // Set before the refresh below, as OnUpdateUI and the red points read the menu from here.
    _menu = page;
    for (int i = 0; i < int(_arrMenu.size()); ++i) _arrMenu[size_t(i)]->SetActive(i == page);
    const auto& tabs = s_menus[page];
    const Ref<uiTabs> menu = At(_arrMenu, page);
    menu->ShowTabs([&](int tab) { return Has(tabs, tab) && IsShown(tabs[size_t(tab)]); });
    // A wish for a hidden tab falls back to 0, and the loop walks on to the first one shown: with
    // tabs 0 and 1 hidden it stops at 2. If none is shown, it ends one past the last tab, which is
    // why OnUpdateUI tests the index again before it reads the table.
    int first = a && Has(tabs, a) && IsShown(tabs[a]) ? int(a) : 0;
    while (Has(tabs, first) && !IsShown(tabs[size_t(first)])) ++first;
    menu->Select(first);
    UpdateUIInfo();
}

void guiActivity::OnUpdateUI() {
    if (!Me()) return;
    const auto& tabs = s_menus[_menu];
    const int selected = At(_arrMenu, _menu)->GetSelected();
    // Tested at each refresh and not just on opening, since an activity can end while its tab is
    // selected. Then all pages go off and the text takes their place.
    const bool isShown = Has(tabs, selected) && IsShown(tabs[size_t(selected)]);
    for (int page = 0; page < int(_arrPage.size()); ++page)
        _arrPage[size_t(page)]->SetActive(isShown && tabs[size_t(selected)].page == page);
    _tfOver->SetActive(!isShown);
    if (isShown) _arrPage[tabs[size_t(selected)].page]->Show(GetRunning(tabs[size_t(selected)]));
    UpdateHelpRedPoint();
}

bool guiActivity::IsRedPointLogic(uint index) {
    // IsDue reads the player without a test of its own, so this one has to come first.
    if (!Me()) return false;
    const auto isDue = [](eActivityPage menu) { return std::ranges::any_of(s_menus[menu], game::IsDue); };
    if (index == eRedActivityPetDay) return isDue(eActivityPetDay);
    if (index == eRedActivityAdvanceDay) return isDue(eActivityAdvanceDay);
    // The general point stands for the first menu alone; the other two are asked for by their own
    // numbers above.
    return index == AnyRedPoint && isDue(eActivityNewServer);
}
void guiActivity::UpdateHelpRedPoint() {
    if (IsActive() && Me())
        At(_arrMenu, _menu)->ShowRedPoints([this](int tab) {
            return Has(s_menus[_menu], tab) && game::IsDue(s_menus[_menu][size_t(tab)]);
        });
}

}
