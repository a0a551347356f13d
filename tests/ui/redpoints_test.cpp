// Each red point leads to something that the player can do, and goes out once he has done it.
#include "app/StoredAccount.h"
#include "helpers.h"
#include "net/ServerList.h"
#include "net/SocketManager.h"
#include "server/PracticeServer.h"
#include "server/RichHero.h"
#include "server/web/PracticeWeb.h"
#include "ui/framework/Managers.h"
#include <set>
#include <thread>

namespace game {

struct RedPoints : Windows {
    static inline std::unique_ptr<Accounts> accounts;
    static inline std::unique_ptr<PracticeServer> server;
    static inline std::unique_ptr<PracticeWeb> web;

    static void Frame() {
        Engine::Step(.05f);
        Server().Process();
        Kernel().Process();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    static bool Until(const std::function<bool()>& isSo) {
        for (int i = 0; i < 2000 && !isSo(); ++i) Frame();
        return isSo();
    }
    static void SetUpTestSuite() {
        Windows::SetUpTestSuite();
        accounts = std::make_unique<Accounts>();
        accounts->Add("tester01", "practice");
        StoredAccount::SaveAccount("tester01", "practice");
        server = std::make_unique<PracticeServer>(*accounts);
        GameKernel::onActionDone.Connect([](bool) { ++s_answers; });
        web = std::make_unique<PracticeWeb>(*accounts, 0, server->Port());
        StoredAccount::SetUrlRoot(web->Root());
        server->newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.uCoin = 300'000;
            player.vecEquipBackpackItem.resize(60);
            for (const auto& stack : player.vecBackpackItem) stack->usOverlay = std::min<uint16_t>(stack->usOverlay, 12);
        };
        QVServerInfo info;
        info.idserver = info.idunion = 1, info.szIP = "127.0.0.1", info.uPort = uint(server->Port());
        ServerList::Instance().AddServerInfo(info);
        GameMapManager::Instance()->DestoryPlayer();
        Kernel().OnReconnectBegin();
        Server().Connect(1);
        ASSERT_TRUE(Until([] { return guiManager::IsOpen(eUISOCRoleType); }));
        Server().Request_NewRole("Brand", 1, 1, 0);
        ASSERT_TRUE(Until([] { return Kernel().GetRoleListAmount() > 0; }));
        Server().Request_SelectRole(Kernel().GetRoleInfoInRoleListByIDX(0)->idRole);
        ASSERT_TRUE(Until([] { return Hero() && Kernel()._stGameRoundInfo; }));
        for (const auto window : {eUISOCRoleType, eUILoadingType}) guiManager::HideWnd(window);
    }
    static void TearDownTestSuite() {
        guiManager::GetWnd(eUIFight)->ShowPage(eFightRoad, 0, 0);
        web.reset();
        server.reset();
        StoredAccount::SetUrlRoot("");
        Until([] { return !SocketManager::Instance().IsConnected(); });
        guiManager::HideAllWnd();
        for (const auto window : {eDlgReconnect, eDlgCommon, eUICloud, eDlgHelp, eDlgScreenTip}) guiManager::HideWnd(window);
        GameMapManager::Instance()->DestoryPlayer();
        TakeLog();
    }

    static Ref<SceneObject> Top() {  // what lies over all else and can be tapped
        const auto windows = guiManager::Instance()->Object()->Children();
        for (size_t i = windows.size(); i--;)
            if (const auto wnd = windows[i]->Get<uiGameWnd>(); wnd && wnd->IsActive() && wnd->GetUIType() != eDlgScreenTip && wnd->GetUIType() != eDlgHelp) return windows[i];
        return {};
    }
    static std::vector<Ref<SceneObject>> PointsOf(Ref<SceneObject> window) {  // those inside before those of tabs
        std::vector<Ref<SceneObject>> points, tabs;
        for (const auto& image : window->GetBelow<Image>(Inactive::Skip))
            if (image->Object()->Name().starts_with("red")) (image->Object()->Parent()->Get<Toggle>() ? tabs : points).push_back(image->Object());
        points.insert(points.end(), tabs.begin(), tabs.end());
        return points;
    }
    static void Pass(int frames = 15) {
        for (int i = 0; i < frames; ++i) Frame();
    }
    static void Close(Ref<SceneObject> window) {
        window->Get<uiGameWnd>()->OnClickClose();
        if (window->IsActive()) guiManager::HideWnd(window->Get<uiGameWnd>()->GetUIType());
        guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
    }

    static void Tap(Ref<SceneObject> object) {
        Input::Tap(object->Position());
        Pass();
        const Ref<SceneObject> card = guiManager::GetWnd(eDlgScreenTip)->Find("image(Recommend)");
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
        std::ranges::reverse(all);  // what lies above comes first
        for (const char* name : buttons)
            for (const auto& button : all)
                if (s_answers == before && Top() == window && button->Object()->Name() == name && button->Object()->IsActiveInTree()) Tap(button->Object());
        return s_answers > before || Top() != window;
    }

    // Taps what bears the point; false: that changes nothing.
    static bool Do(Ref<SceneObject> window, Ref<SceneObject> point) {
        const int before = s_answers;
        const auto keys = KeysOf(window);
        const auto isDone = [&] { return s_answers > before || Top() != window || KeysOf(window) != keys; };
        if (point->Parent()->Name().starts_with("uiEquipSlot") && Press(window, {"Button(OnekeyEquip)"})) return true;  // better pieces wait for all of them
        Tap(point->Parent());
        if (isDone() || Press(window, {"Button(Raise)", "Button(Upgrade)", "Button(Active)", "Button(OnekeyGem)", "Button(Get)", "Button(Feed)", "Button(Summon)", "Button(Star)", "Button(OnekeyUpgrade)", "Button(OnekeyBreak)", "Button(Start)"})) return true;
        for (const double end = Clock::RealTime() + 1; Clock::RealTime() < end;) Frame();  // some take no second tap within a second
        Tap(point->Parent());
        return isDone();
    }

    // From a point of the main screen to its end; else the last place where nothing could be done is told.
    static std::string Follow(Ref<SceneObject> first) {
        std::map<std::string, int> vain, visits;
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
                if (next && (known.contains(own) || !known.contains(key)) && (known.contains(own) != known.contains(key) || visits[own] >= visits[key])) continue;  // new ones first
                next = point, key = own;
            }
            known = KeysOf(window);
            // A page without points of its own is due as a whole: its button comes before the other tabs.
            if (!next || next->Parent()->Get<Toggle>()) {
                const int answers = s_answers;
                const auto points = PointsOf(window);
                const auto page = std::ranges::find_if(points, [](const Ref<SceneObject>& point) { const Ref<Toggle> tab = point->Parent()->Get<Toggle>(); return tab && tab->IsOn(); });
                if (page != points.end() && ++visits["page " + KeyOf(*page)] <= 200 && Press(window, {"Button(Raise)", "Button(Star)", "Button(OnekeyUpgrade)", "Button(OnekeyBreak)"}) && s_answers > answers) continue;
            }
            if (!next) {
                guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
                if (!first->IsActive()) return {};
                if (++pressed > 20 || !Press(window, {"Button(Option0)", "Button(Get)", "Button(OneKey)", "Button(Compose)", "Button (OpenTen)", "Button (Open)", "Button(Buy)", "Button (Confrim2)", "Button (Confrim)", "Button"}) || type == eDlgDiamondBuy) Close(window), pressed = 0;
                continue;
            }
            ++visits[key];
            const int before = s_answers;
            const bool isSome = Do(window, next), isAgain = std::exchange(tapped[key], s_answers + 1) == before + 1;
            if (!isSome || (isAgain && s_answers == before)) ++vain[key], last = key;  // it leads somewhere, but nothing comes of it
            else vain[key] = 0;
        }
        return "no end: " + last;
    }
    static inline int s_answers = 0;
};

TEST_F(RedPoints, LeadToWhatEndsThem) {
    guiManager::ShowWnd(eUIFight);
    Pass(40);
    while (Top()->Get<uiGameWnd>()->GetUIType() != eUIFight) Close(Top());
    guiManager::GetWnd(eUIFight)->UpdateHelpRedPoint();
    const char* points[] = {"Grid Menu(Tip)/Button 11", "Grid Menu(Tip)/Button 5", "Grid Menu(Tip)/Button 8", "Image (HomeOther)/Button (ExpeditionTeamActivity)",
                            "Image (HomeOther)/Button (ChestActivity)", "Grid Menu(Role)/Button 5", "Grid Menu(Role)/Button 2"};
    for (const char* place : points) {
        const Ref<SceneObject> point = Top()->Bind(std::string(place) + "/red");
        EXPECT_TRUE(point->IsActiveInTree()) << place;
        EXPECT_EQ(Follow(point), "") << place;
        while (Top()->Get<uiGameWnd>()->GetUIType() != eUIFight) Close(Top());
    }
}

}
