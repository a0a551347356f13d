// Each red point leads to something that the player can do, and goes out once he has done it.
#include "played.h"
#include <set>

namespace game {

struct RedPoints : Played {
    static Ref<SceneObject> Top() {  // what lies over all else and can be tapped
        const auto windows = guiManager::Instance()->Object()->Children();
        for (size_t i = windows.size(); i--;)
            if (const auto wnd = windows[i]->Get<uiGameWnd>();
                wnd && wnd->IsActive() && wnd->GetUIType() != eDlgScreenTip && wnd->GetUIType() != eDlgHelp)
                return windows[i];
        return {};
    }
    static std::vector<Ref<SceneObject>> PointsOf(Ref<SceneObject> window) {  // those inside before those of tabs
        std::vector<Ref<SceneObject>> points, tabs;
        for (const auto& image : window->GetBelow<Image>(Inactive::Skip))
            if (image->Object()->Name().starts_with("red"))
                (image->Object()->Parent()->Get<Toggle>() ? tabs : points).push_back(image->Object());
        points.insert(points.end(), tabs.begin(), tabs.end());
        return points;
    }
    static void Close(Ref<SceneObject> window) {
        window->Get<uiGameWnd>()->OnClickClose();
        if (window->IsActive()) guiManager::HideWnd(window->Get<uiGameWnd>()->GetUIType());
        guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
    }

    static void Tap(Ref<SceneObject> object) {
        for (const auto& layer : Top()->Children())  // what it opened before lies over it
            if (layer->Name().starts_with("Layer(") && !object->Path().starts_with(layer->Path())) layer->SetActive(false);
        for (auto row = object; row->Parent(); row = row->Parent())
            // It may lie at the edge.
            if (const Ref<ListView> list = row->Parent()->Get<ListView>()) list->ScrollTo(std::stoi(row->Name().substr(5)) - 100);
        Input::Tap(object->Position());
        Pass();
        const Ref<uiGameWnd> above = guiManager::GetWnd(eDlgScreenTip);
        // Each new companion is presented.
        for (const Ref<SceneObject> pet = above->Find("image(Result)"); pet->IsActive(); Pass()) Input::Tap(pet->Position());
        const Ref<SceneObject> card = above->Find("image(Recommend)");
        if (!card->IsActive()) return;
        card->SetActive(false);  // nothing can be drawn here, so that its picture is never shared
        HostActivity::Tell("OnSharedFinishCallback", "");
        Pass();
    }

    static std::string KeyOf(Ref<SceneObject> point) { return point->Path() + " of " + std::to_string(point->Parent()->SiblingIndex()); }
    static std::set<std::string> KeysOf(Ref<SceneObject> window) {
        std::set<std::string> keys;
        for (const auto& point : PointsOf(window)) keys.insert(KeyOf(point));
        return keys;
    }
    // The buttons that do something with what is chosen, or for which a window was opened that has no point itself.
    static bool Press(Ref<SceneObject> window, std::initializer_list<const char*> buttons) {
        const int before = s_answers;
        auto all = window->GetBelow<Button>(Inactive::Skip);
        std::ranges::reverse(all);  // what lies above comes first, but for the answers of a dialog
        std::ranges::stable_partition(all, [](const Ref<Button>& button) { return button->Object()->Parent()->Name() == "answers"; });
        for (const char* name : buttons)
            for (const auto& button : all)
                if (s_answers == before && Top() == window && button->Object()->Name() == name && button->Object()->IsActiveInTree())
                    Tap(button->Object());
        return s_answers > before || Top() != window;
    }

    static constexpr std::initializer_list<const char*> deeds = {"Button(Raise)", "Button(Upgrade)", "Button(Active)", "Button(OnekeyGem)",
        "Button(Get)", "Button(Feed)", "Button(Summon)", "Button(Star)", "Button(OnekeyUpgrade)", "Button(OnekeyBreak)", "Button(Start)"};

    // Taps what bears the point; false: that changes nothing.
    static bool Do(Ref<SceneObject> window, Ref<SceneObject> point) {
        const int before = s_answers;
        const auto keys = KeysOf(window);
        const auto isDone = [&] { return s_answers > before || Top() != window || KeysOf(window) != keys; };
        // Better pieces wait for all of them.
        if (point->Parent()->Name().starts_with("uiEquipSlot") && Press(window, {"Button(OnekeyEquip)"})) return true;
        Tap(point->Parent());
        if (const Ref<Toggle> tab = point->Parent()->Get<Toggle>()) return tab->IsOn();
        if (isDone() || Press(window, deeds)) return true;
        for (const double end = Clock::RealTime() + 1; Clock::RealTime() < end;) Frame();  // some take no second tap within a second
        Tap(point->Parent());
        return isDone();
    }

    // From a point of the main screen to its end; else the last place where nothing could be done is told.
    static std::string Follow(Ref<SceneObject> first) {
        std::map<std::string, int> vain, visits, scrolls;
        std::map<std::string, int> tapped;  // the server's answers then
        std::set<std::string> known;
        std::string last;
        for (int entered = 0, pressed = 0, steps = 0; steps < 1000; ++steps) {
            const Ref<SceneObject> window = Top();
            const eUIGameWndType type = window->Get<uiGameWnd>()->GetUIType();
            if (type == eUIFight) {
                guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
                if (!first->IsActiveInTree()) return {};
                if (++entered > 8) return last.empty() ? "nothing in its window has one" : last;
                Tap(first->Parent());
                continue;
            }
            if (type == eDlgCommonShow) {
                Pass(30), Close(window);
                continue;
            }
            Ref<SceneObject> next;
            std::string key;
            for (const auto& point : PointsOf(window)) {
                const std::string own = KeyOf(point);
                const Ref<Toggle> tab = point->Parent()->Get<Toggle>();
                if (vain[own] >= 2 || visits[own] >= 40 || (tab && tab->IsOn())) continue;
                // New ones first.
                if (next && (known.contains(own) || !known.contains(key)) &&
                    (known.contains(own) != known.contains(key) || visits[own] >= visits[key]))
                    continue;
                next = point, key = own;
            }
            known = KeysOf(window);
            // A page without points of its own is due as a whole: its button comes before the other tabs.
            if (!next || next->Parent()->Get<Toggle>()) {
                const int answers = s_answers;
                const auto points = PointsOf(window);
                const auto page = std::ranges::find_if(points, [](const Ref<SceneObject>& point) {
                    const Ref<Toggle> tab = point->Parent()->Get<Toggle>();
                    return tab && tab->IsOn();
                });
                if (page != points.end() && ++visits["page " + KeyOf(*page)] <= 200 && Press(window, deeds) && s_answers > answers)
                    continue;
                if (Top() != window) Close(Top());  // there is nothing left to pay it with
                // It may stand further down.
                if (const auto lists = window->GetBelow<ListView>(Inactive::Skip);
                    page != points.end() && !lists.empty() && ++scrolls[KeyOf(*page)] <= 30) {
                    for (const auto& list : lists)
                        scrolls[KeyOf(*page)] == 1 ? list->ScrollToTop() : list->ScrollBy(list->Object()->Height());
                    continue;
                }
            }
            if (!next) {
                guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
                if (!first->IsActive()) return {};
                if (++pressed > 20 ||
                    !Press(window,
                        {"Button(Option0)", "Button(Option1)", "Button(Get)", "Button(OneKey)", "Button(Compose)", "Button Compose All",
                            "Button (OpenTen)", "Button (Open)", "Button(Buy)", "Button (Confrim2)", "Button (Confrim)", "Button"}) ||
                    type == eDlgDiamondBuy)
                    Close(window), pressed = 0;
                continue;
            }
            ++visits[key];
            const int before = s_answers;
            const bool isSome = Do(window, next), isAgain = std::exchange(tapped[key], s_answers + 1) == before + 1;
            if (!isSome || (isAgain && s_answers == before)) ++vain[key], last = key;  // it leads somewhere, but nothing comes of it
            else vain[key] = 0, scrolls.clear();
        }
        return "no end: " + last;
    }
};

struct Place {
    const char *name, *button;  // on the main screen
};
void PrintTo(const Place& place, std::ostream* out) { *out << place.button; }

struct FromMainScreen : RedPoints, testing::WithParamInterface<Place> {
    static void GoBack() {
        while (Top()->Get<uiGameWnd>()->GetUIType() != eUIFight) Close(Top());
    }
};

TEST_P(FromMainScreen, LeadsToWhatEndsIt) {
    guiManager::ShowWnd(eUIFight);
    Pass(40);
    GoBack();
    guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
    const Ref<SceneObject> point = Top()->Bind(std::string(GetParam().button) + "/red");
    EXPECT_TRUE(point->IsActiveInTree());
    EXPECT_EQ(Follow(point), "");
    GoBack();
}

INSTANTIATE_TEST_SUITE_P(RedPoints, FromMainScreen,
    testing::Values(Place{"Supplies", "Grid Menu(Tip)/Button 11"}, Place{"Partners", "Grid Menu(Tip)/Button 5"},
        Place{"NewServer", "Grid Menu(Tip)/Button 8"}, Place{"Team", "Image (HomeOther)/Button (ExpeditionTeamActivity)"},
        Place{"Chests", "Image (HomeOther)/Button (ChestActivity)"}, Place{"Looks", "Grid Menu(Role)/Button 5"},
        Place{"Forge", "Grid Menu(Role)/Button 2"}, Place{"Hero", "Grid Menu(Role)/Button 1"}, Place{"Mount", "Grid Menu(Role)/Button 4"},
        Place{"Sweep", "Button(Sweep)"}),
    [](auto& place) { return place.param.name; });

}
