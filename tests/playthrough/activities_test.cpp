// Gifts for being here, funds and pass, shops and friends, from the buttons of the main screen to what they bring.
#include "Gamer.h"
#include "actors/Player.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "engine/device.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/actions/Welfare.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include <set>

using namespace game;

// Filled by the handler that each test connects to onActionDone, and emptied just before a tap, so
// that an old answer cannot pass for a new one.
static std::set<uint> answers;  // of the server, since the last tap

// Converts from a plain path without a cast, so the lists of visits can mix strings with pairs of
// path and tab. A tab of -1 taps the object itself, 3 its fourth child. The path is not copied and
// has to outlive the Tap, as literals do.
struct Tap {
    Tap(const char* path, int tab = -1) : path(path), tab(tab) {}
    const char* path;
    int tab;  // of those below it
};
// One errand: the taps in order, then what has to follow the last. With answer 0 and isReward
// false, nothing is awaited after the last tap.
struct Visit {
    const char* name;
    std::vector<Tap> taps;
    uint answer;           // of the server to the last; 0: there is none
    bool isReward = true;  // which is shown
};

// Goes through the taps, waits up to 10 for the answer and again for the reward window. A step
// that throws is noted as a failure of this visit alone; windows are closed either way, so that
// the next visit can start from the main screen or the town.
static void Play(Gamer& gamer, const Visit& visit) {
    const std::string name = std::string("activities_") + visit.name;
    try {
        for (const Tap& tap : visit.taps) {
            const Ref<SceneObject> seen = gamer.See(tap.path, 10);
            gamer.Wait(.4);
            if (&tap == &visit.taps.back()) gamer.Picture(name);
            gamer.CloseResults();
            answers.clear();
            Input::Tap((tap.tab < 0 ? seen : seen->Child(tap.tab))->Position());  // the hand of a guide may lie on it
            gamer.Wait(.1);
        }
        if (visit.answer) gamer.Until(name + ": the answer", [&] { return answers.contains(visit.answer); }, 10);
        if (visit.isReward) gamer.Until(name + ": the reward", [] { return guiManager::IsOpen(eDlgCommonShow); }, 10);
        gamer.CloseResults();
        gamer.Picture(name + "_done");
    } catch (const std::exception&) { ADD_FAILURE() << name; }
    guiManager::HideAllSystemWnd();
}

static std::vector<Notification> reminders;

// Takes the place of the real host so that reminders can be counted rather than shown.
struct Phone : Host {
    void Schedule(const Notification& notification) override { reminders.push_back(notification); }
    void CancelNotifications() override { reminders.clear(); }
};

TEST(Playthrough, GiftsShopsAndFriends) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        // Has to be set before EnterAsNewcomer, because it shapes the data of the hero who is made
        // there. Each shifted 1 sets one bit of the buy flag, so fund and pass both count as
        // bought.
        gamer.server.newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.vecEquipBackpackItem.resize(60);
            player.uTodayOnlineTime = 700;
            player.uPasscardScore = 500;
            player.uGiftBoxBuyFlag = 1u << eGiftBoxFund | 1u << eGiftBoxPassdcard;
            player.arrDayMissionData.fill(1);
            player.uDayMissionFlag = ~0u;  // they have paid
        };
        // The bool is ignored, so an action counts as answered whatever its outcome.
        GameKernel::onActionDone.Connect([](bool) { answers.insert(GameKernel::Instance().GetLastMsgAction()); });
        gamer.EnterAsNewcomer();
        gamer.CloseResults();

        constexpr auto online = "Grid Menu(Tip)/Button 3", funds = "Grid Menu(Tip)/Button 9", pages = "Dialog(WelfareInfo)/Tab Menu",
                       confirm = "Dialog(Common)/Button (Confrim2)";
        for (const Visit& visit :
            std::vector<Visit>{{"online", {online, "image(Online)/CELL 100/Button(Get)"}, actionOnlineReward},
                {"free_pack", {funds, {"image(Fund)/funds", 3}, "image(Fund)/CELL 100/Button(Get)"}, actionGetFreePerdayGiftbox},
                {"fund", {funds, {"image(Fund)/funds", 1}, "image(Fund)/CELL 100/Button(Get)"}, actionIAPGiftBoxFund},
                {"pass", {funds, {pages, 7}, "image(Passcard)/CELL 100/Button(Get)"}, actionPasscardGet},
                {"pass_paid", {funds, {pages, 7}, {"image(Passcard)/rows", 0}, "image(Passcard)/CELL 100/Button(Get)"}, actionPasscardGet}})
            Play(gamer, visit);

        Play(gamer, {"advert", {"Grid Menu(Tip)/Button 4", "Dialog(QVAD)/Button(Close)"}, actionGetADReward, false});

        // The paths of the visits below begin in the town, so it has to be open first.
        Input::Tap(gamer.See("Window(Fight)/Button (Home)")->Position());
        gamer.See("Image(Home)/Button (9)");
        gamer.Picture("activities_town");
        constexpr auto shop = "Image(Home)/Button (7)", pageOf = "Dialog(Shop)/Tab Menu", goods = "Dialog(Shop)/List/CELL 101/Button(Buy)",
                       buy = "Dialog(DiamondBuy)/Button (Buy)";
        for (const Visit& visit :
            std::vector<Visit>{{"missions", {"Image(Home)/Button (9)", "Layer(DayMission)/close"}, actionGetDayMissionScoreRewardStep},
                {"shop_team", {shop, {pageOf, 1}, goods, buy}, actionShopBuy},
                {"shop_arena", {shop, {pageOf, 2}, goods, buy}, actionShopBuy},
                {"shop_score", {shop, {pageOf, 3}, goods, buy}, actionShopBuy},
                {"shop_mystery", {shop, {pageOf, 4}, goods, confirm}, actionShopBuy}})
            Play(gamer, visit);

        // Both visits to the friends' list need a friend in it, so the friendship is awaited
        // first, with a limit of 600 against 10 for a step of a visit.
        Server().Request_World_Action(actionC2WFriendFriendAdd, FIRST_RIVAL + 500);
        gamer.Until("a friend", [] { return SocialCache::Instance().GetFriendAmount(eFriendSNSTogether) == 1; }, 600);
        for (const Visit& visit :
            std::vector<Visit>{{"friend", {"Image(Home)/Button (2)", "Dialog(Friend)/CELL 100/Button(Send)"}, 0, false},
                {"friend_gift", {"Image(Home)/Button (2)", "Dialog(Friend)/CELL 100/Button(Get)"}, actionIdelEquipmentDrop}})
            Play(gamer, visit);

        // Put in only now, so reminders holds just what pausing schedules; getting the focus back
        // must cancel them all.
        Host::Use(std::make_unique<Phone>());
        Engine::SetPaused(true);
        EXPECT_EQ(reminders.size(), 3u);  // after hours, a day and three days
        Engine::SetFocus(true);
        EXPECT_TRUE(reminders.empty());
    });
}

// Midnight finds a page open, for nine days: gifts wait anew, and the opening events of the server end.
TEST(Playthrough, MidnightFindsAPageOpen) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.vecEquipBackpackItem.resize(60);
            player.uDayMissionFlag = ~0u;
            player.uGiftBoxBuyFlag = 1u << eGiftBoxFund | 1u << eGiftBoxPassdcard;
        };
        GameKernel::onActionDone.Connect([](bool) { answers.insert(GameKernel::Instance().GetLastMsgAction()); });
        gamer.EnterAsNewcomer();
        gamer.CloseResults();
        std::string complaints;
        // Collects whatever is logged as something other than Info. The text is never emptied, so
        // after one bad page the later ones fail as well: the first name reported is the one to
        // look at.
        Log::Listen([&](Log::Kind kind, std::string_view text, auto) {
            if (kind != Log::Kind::Info) (complaints += text) += '\n';
        });
        constexpr struct {
            eUIGameWndType window;
            int page;
            uint a = 0;
        } pages[] = {{eDlgWelfareInfo, eWelfareSign}, {eDlgWelfareInfo, eWelfareOnline}, {eDlgWelfareInfo, eWelfareDice},
            {eDlgActivity, eActivityNewServer, 2}, {eDlgActivity, eActivityNewServer, 3}, {eDlgMissionArch, eMissionDaily},
            {eDlgActivity, eActivityAdvanceDay}, {eDlgShop, eShopPagePack}, {eDlgCampaignSupply, -1}};
        for (const auto& [window, page, a] : pages) {
            const std::string name = "activities_midnight_" + std::to_string(window) + "_" + std::to_string(page) + "_" + std::to_string(a);
            guiManager::Open(window, page, a);
            gamer.Wait(1);
            gamer.Picture(name);
            answers.clear();
            const uint now = gamer.server.Now();
            // Moves the clock to the next midnight eight hours ahead of UTC. With now at 100000,
            // (100000 + 28800) % 86400 is 42400, so the clock goes to 144000, and 144000 + 28800
            // is exactly two days. At midnight itself the remainder is 0 and a whole day is added.
            gamer.server.SetClock(now + 86400 - (now + 8 * 3600) % 86400);
            gamer.Until("the next day", [] { return answers.contains(actionS2CDiffDay); }, 20);
            // Gives the open page time to react to the change of day, so that its complaints are
            // in before the check.
            gamer.Wait(3);
            gamer.CloseResults();
            guiManager::HideWnd(eDlgCommon);  // points for days in a row
            gamer.Picture(name + "_after");
            EXPECT_EQ(complaints, "") << name;
            guiManager::HideAllSystemWnd();
        }
    });
}
