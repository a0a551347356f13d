/*
 * Drives the windows through guiManager and checks what a player would notice: bound controls,
 * room for texts, stacking, pop-up motion, locks and pop texts. The tests share guiManager, the
 * tables and the log, so changed locks and flags are put back, and some tests end by emptying the
 * log. Engine::Step lets time pass between an act and the check that depends on it. Windows go by
 * number as well as by name, and 58 is a number without a window.
 */
#include "data/GameConfig.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "helpers.h"
#include "net/eMoneyType.h"
#include "ui/framework/guiItemDesc.h"
#include "ui/framework/languageSwitch.h"

namespace game {

// Each control that a window binds and its layout lacks is a line in the log, as is each misspelt word of a layout.
TEST_F(Windows, HaveAllTheyBind) {
    // Must be empty before the loop, or a message from the setup would be blamed on window 0.
    EXPECT_EQ(TakeLog(), "");
    for (int type = 0; type < eUITypeMAX; ++type) {
        const auto window = eUIGameWndType(type);
        // Exactly one number, 58, may lack a window. It is still shown and hidden below, so both
        // calls have to cope with a missing one.
        EXPECT_EQ(bool(guiManager::GetWnd(window)), type != 58) << type;
        Engine::Guard("ShowWnd", [&] { guiManager::ShowWnd(window); });
        Engine::Step(.02f);
        guiManager::HideWnd(window);
        EXPECT_EQ(TakeLog(), "") << "window " << type;
    }
}

TEST_F(Windows, HaveRoomForTheirTextsInEachLanguage) {
    for (const int language : {1, 3, 2}) {
        // The tables change language before guiManager does, so that texts refreshed by the second
        // call can come from the new language.
        Tables().SwitchLanguage(uint(language));
        guiManager::Instance()->SwitchLanguage();
        for (const auto& text : guiManager::Instance()->GetBelow<languageSwitch>()) {
            const Ref<Label> label = text->Get<Label>();
            // And no format that code fills.
            const bool isText = !text->GetORGTxt().empty() && label->Text().find('{') == std::string::npos;
            // A label without an original text, or with a brace left in it, passes even if it is
            // cut, because its final words are not known here.
            EXPECT_FALSE(isText && label->IsCut()) << label->Object()->Path() << ": " << label->Text();
        }
    }
}

TEST_F(Windows, HaveWhatLiesOverThemWhollyOnTheScreen) {
    const auto windows = guiManager::Instance()->Object();
    int layers = 0;
    for (const auto& layer : windows->GetBelow<Button>()) {
        if (!layer->Object()->Name().starts_with("Layer(")) continue;
        ++layers;
        // A layer shows only if all its ancestors are active, so the walk goes up to the root of
        // the windows, twice for each layer.
        for (int time : {1, 2})  // the first time the window opens, which shows another page
            for (auto above = layer->Object(); above != windows; above = above->Parent()) above->SetActive(time);
        Engine::Step(.02f);
        // Only buttons active at this moment count, and only the height of their position is
        // checked, not their edges or their x.
        for (const auto& button : layer->GetBelow<Button>(Inactive::Skip)) {
            const float y = button->Object()->Position().y;
            EXPECT_TRUE(y > 0 && y < Screen::Height()) << button->Object()->Path() << " at " << y;
        }
        layer->SetActive(false);
    }
    // At least six layers must have been met. Without this, renaming them would leave the loop
    // with nothing to check and the test would still pass.
    EXPECT_GT(layers, 5);
    TakeLog();
}

TEST_F(Windows, AreHiddenInGroups) {
    // Lists the open windows in rising order, so the result can be compared with a sorted list of
    // numbers.
    const auto open = [] {
        std::vector<int> open;
        for (int type = 0; type <= eUITypeMAX; ++type)
            if (guiManager::IsOpen(eUIGameWndType(type))) open.push_back(type);
        return open;
    };
    for (int type = 0; type < eUITypeMAX; ++type)
        guiManager::GetWnd(eUIGameWndType(type)) ? guiManager::GetWnd(eUIGameWndType(type))->SetActive(true) : void();
    EXPECT_FALSE(guiManager::isOnlyFightingShow());
    guiManager::HideAllSystemWnd();
    EXPECT_EQ(open(), (std::vector{0, 1, 2, 49, 50, 51, 52, 53, 54, 55, 56, 57, 59}));
    // The list is taken once, before the loop closes anything. Only the screen tip stays active,
    // and it must not count against isOnlyFightingShow.
    for (int type : open()) guiManager::GetWnd(eUIGameWndType(type))->SetActive(type == eDlgScreenTip);
    EXPECT_TRUE(guiManager::isOnlyFightingShow());
}

TEST_F(Windows, TheOneOpenedLastLiesOnTopAndQuestionsAboveAll) {
    const eUIGameWndType windows[] = {eDlgShop, eDlgWelfareInfo, eDlgGiftBox, eDlgRank, eDlgSetting, eDlgRole};
    const auto place = [](eUIGameWndType window) { return guiManager::GetWnd(window)->Object()->SiblingIndex(); };
    // Goes through the 30 ordered pairs of six windows, so each is tried both over and under each
    // other one. A fixed order among them would fail for one half.
    for (const auto below : windows)
        for (const auto above : windows) {
            if (below == above) continue;
            guiManager::ShowWnd(below);
            guiManager::ShowWnd(above);
            EXPECT_GT(place(above), place(below)) << above << " over " << below;
            guiManager::Open(eDlgCommon, eCommonTipRate);
            // The same .3 seconds after which PopUp expects full size. The tap then succeeds only
            // if the question can be reached above the two windows.
            Engine::Step(.3f);
            EXPECT_TRUE(Input::Tap("Dialog(Common)/Button (Cancel2)")) << above;
            guiManager::HideAllSystemWnd();
        }
    TakeLog();
}

TEST_F(Windows, TheTerrainIsNotDrawnBehindThoseThatCoverTheScreen) {
    Resources::Put("scenes/level", "<scene><object name='Terrain'/><object name='Other'/></scene>");
    // Loading takes frames, so the test steps until the scene has its name. The new scene is the
    // second, at index 1, beside the one that was there already.
    Scenes::Load("level");
    while (!Scenes::Named("level")) Engine::Step(.02f);
    const Ref<SceneObject> terrain = Scenes::At(1)->Find("Terrain");
    ASSERT_TRUE(terrain);
    for (const auto& [window, isSeen] : std::map<eUIGameWndType, bool>{{eDlgRole, false}, {eDlgShop, false}, {eDlgOfflineInfo, true},
             {eDlgChat, true}, {eDlgMail, true}, {eDlgCommon, true}, {eDlgGiftBoxInfo, true}, {eUIFight, true}}) {
        guiManager::GetWnd(window)->SetActive(true);
        guiManager::UpdateFullWndRender();
        EXPECT_EQ(terrain->IsActive(), isSeen) << window;
        // In this state the terrain is drawn even behind a window that covers the screen. The flag
        // belongs to the shared manager: left true, it would spoil the check for the windows that
        // follow.
        GameMapManager::Instance()->_bInCopymap = true;
        guiManager::UpdateFullWndRender();
        EXPECT_TRUE(terrain->IsActive());
        GameMapManager::Instance()->_bInCopymap = false;
        guiManager::HideWnd(window);
        EXPECT_TRUE(terrain->IsActive());
    }
    Scenes::Unload("level");
    Engine::Step(.02f);
}

TEST_F(Windows, PopUp) {
    const auto wnd = guiManager::GetWnd<guiItemDesc>();
    // The type decides whether a window pops, so this one borrows a popping type. It gets its own
    // back before the tap on Close, which must close eDlgItemDesc.
    wnd->SetUIType(eDlgSetting);  // 2 to 46 pop, but for the chat
    guiManager::ShowWnd(eDlgItemDesc);
    EXPECT_FLOAT_EQ(wnd->Find("image(Widget)")->LocalScale().x, .1f);
    Engine::Step(.3f);
    EXPECT_FLOAT_EQ(wnd->Find("image(Widget)")->LocalScale().x, 1);
    wnd->SetUIType(eDlgItemDesc);
    EXPECT_TRUE(Input::Tap("Dialog(ItemDesc)/Button(Close)"));
    EXPECT_FALSE(guiManager::IsOpen(eDlgItemDesc));
    // Neither number has a window, and opening them must simply do nothing harmful.
    guiManager::Open(eUIGameWndType(58), 1);
    guiManager::Open(eUIGameWndType(-1), 1);
}

TEST_F(Windows, FeaturesAreLockedByLevelAndMapLevel) {
    MakeHero();
    const auto data = Player::Self()->GetPlayerData();
    // Writes into the shared tables through the const_cast. The copy in before is put back further
    // down, or later tests would meet these locks.
    auto& locks = const_cast<GameConfig&>(Tables().GetGameConfig()).arrLock_Condition;
    const auto before = locks;
    // The first number is the level needed, the second the map level, and 0 asks for nothing. Both
    // limits are inclusive: level 24 is locked and 25 open, map level 9 is locked and 10 open.
    locks[eLTSkill] = {25, 0};
    locks[eLTRune] = {0, 10};
    data->uLevel = 24;
    EXPECT_FALSE(guiManager::CheckSystemOpen(eLTSkill, false));
    EXPECT_EQ(guiManager::GetSystemOpenTip(eLTSkill), "等级25开启");
    EXPECT_EQ(guiManager::GetSystemOpenTipV2(eLTSkill), "等级25开启<sprite=13>");
    data->uLevel = 25;
    EXPECT_TRUE(guiManager::CheckSystemOpen(eLTSkill, true));
    data->uMapLevel = 9;
    EXPECT_EQ(guiManager::GetSystemOpenTip(eLTRune), "第9关后开启");
    data->uMapLevel = 10;
    EXPECT_TRUE(guiManager::CheckSystemOpen(eLTRune, true));
    EXPECT_EQ(guiManager::GetSystemOpenTip(eLTRune), "");
    locks = before;
    EXPECT_EQ(guiManager::GetLevelText(268, 12), "12级");
    EXPECT_EQ(guiManager::GetLevelText(142, 12), "12" + guiManager::GetGameText(142));  // an operator's text may have no place for it
}

TEST_F(Windows, PopTextsOfOneBurstFollowEachOther) {
    const auto first = guiManager::AddScreenPopTxt("icon/coin", "+5", White, 0);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Find<Label>("text")->Text(), "+5");
    EXPECT_EQ(first->AnchoredPosition(), (Point{55, -100}));
    const Ref<SceneObject> node = first->Parent();
    // The child count stays 1 after this call and becomes 2 after the next, so both kinds of text
    // land under the same node, which is emptied at the end.
    guiManager::AddMoneyTypeScreenPopTxt(eMoneyExp, 5, 0);  // shows none
    EXPECT_EQ(node->ChildCount(), 1);
    guiManager::AddMoneyTypeScreenPopTxt(eMoneyScore, 5, 0);
    EXPECT_EQ(node->ChildCount(), 2);
    node->DestroyChildren();
}

}
