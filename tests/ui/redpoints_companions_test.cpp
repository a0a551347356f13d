// Companions as a player raises them: whatever bears a red point can be done there, until none is left.
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "net/ByteStreamBuff.h"
#include "net/Enumerations.h"
#include "net/ServerClock.h"
#include "played.h"
#include "ui/framework/Hero.h"
#include "ui/pets/guiPet.h"

namespace game {

// Follow reads the red points of the open companion and taps what the first of them asks for.
// State then tells whether the server's answer has changed any companion.
struct Companions : Played {
    void SetUp() override {
        Begin([](_stPlayerData& player) {
            // Begin has cut the stacks to 12, so this gives at most 36 of each. The product is an
            // int and needs the cast back.
            for (const auto& stack : player.vecBackpackItem) stack->usOverlay = uint16_t(stack->usOverlay * 3);
            player.arrPet[11]->ucStarLev = PetConfig::Stars;  // blood and variation are due there
            player.arrPet[4]->ucPositionFlag = 0;             // a place is free
        });
    }
    // Strings the serialised bytes of all companions together, so that a change in any field that
    // Buff writes shows as a different string, without naming the field.
    static std::string State() {
        ByteStreamBuff stream;
        for (const auto& pet : Hero()->GetPlayerData()->arrPet) pet->Buff(stream);
        return stream.ToArray();
    }
    static void HideNews() {  // rewards and the like come at any moment
        for (const auto window : {eDlgCommonShow, eDlgCommon, eDlgHelp, eDlgScreenTip}) guiManager::HideWnd(window);
    }
    static void Tap(Ref<SceneObject> object) {
        HideNews();
        EXPECT_TRUE(object->IsActiveInTree()) << object->Path();
        Input::Tap(object->Position());
        Pass(3);
    }
    static void Tap(std::initializer_list<const char*> buttons) {
        // News is hidden before each button and not just once, since the answer to one tap may
        // bring a window that lies over the next.
        for (const char* button : buttons) {
            HideNews();
            EXPECT_TRUE(Input::Tap(button)) << button;
            Pass(3);
        }
    }
    static bool IsRed(Ref<SceneObject> bearer) { return bearer->Find("red")->IsActiveInTree(); }
    // Goes through the list row by row and gives the first cell with a visible point, or an empty
    // reference. Cells are known by name: with first at 6 those from CELL 106 to CELL 111 count.
    // Neighbouring rows that are in view as well are left for their own turn.
    static Ref<SceneObject> DueCell() {
        const auto list = Pets()->Bind<ListView>("Pets");
        for (uint first = 0; first < Tables().GetPetDataAmount(); first += 6) {  // a row
            list->ScrollTo(int(first));
            Pass(2);
            for (const auto& cell : list->GetBelow<Button>(Inactive::Skip))
                for (uint place = first; place < first + 6; ++place)
                    if (cell->Object()->Name() == Format("CELL {0}", {100 + place}) && IsRed(cell->Object())) return cell->Object();
        }
        return {};
    }

    // Does what the selected companion's first red point asks for, and says what that was.
    static std::string Follow() {
        // The order of the branches decides what is done when several points are lit: first page,
        // soul, second tab, third tab. Each branch taps first and then, after the comma, gives the
        // word under which the test counts it.
        const auto wnd = Pets();
        const auto pet = wnd->GetCurrentPet();
        // An empty place has no companion yet, and what follows reads from pet.
        if (!pet) return Tap({"Button(Summon)"}), "summon";
        const auto tabs = wnd->Bind("Tab Menu")->GetBelow<Toggle>();
        const auto soul = wnd->Bind("petskills")->Children()[2];
        if (IsRed(tabs[0]->Object())) {
            if (IsRed(wnd->Bind("Page(Grow)/Button(Feed)"))) return Tap({"Page(Grow)/Button(Feed)"}), "feed";
            if (IsRed(wnd->Bind("Page(Grow)/Button(Affection)")))
                return Tap({"Page(Grow)/Button(Affection)", "page(Food)/Button(OneKey)"}), "affection";
            if (!IsRed(wnd->Bind("Button(Battle)"))) return "nothing on the first page";
            Tap({"Button(Battle)"});
            return Tap(guiManager::GetWnd(eDlgPetBattle)->Bind("places")->Children()[4]->Find("Button(Exchange)")), "team";
        }
        if (IsRed(soul)) return Tap(soul), Tap({"Layer(Skill)/Button(Upgrade)"}), "soul";
        if (IsRed(tabs[1]->Object())) {
            Tap(tabs[1]->Object());
            // Without a break button there is only upgrading to do. With one, the break comes
            // first and the upgrade follows if it is offered then.
            if (!wnd->Bind("Button(OnekeyBreak)")->IsActive()) return Tap({"Button(OnekeyUpgrade)"}), "talents";
            // Taken before both taps. Coins may come in meanwhile, but the number must not fall
            // below this one.
            const uint coins = Me()->uCoin;
            Tap({"Button(OnekeyBreak)"});
            if (wnd->Bind("Button(OnekeyUpgrade)")->IsActive()) Tap({"Button(OnekeyUpgrade)"});  // he has tapped twice
            EXPECT_GE(Me()->uCoin, coins);
            return Pass(20), "talents";
        }
        if (!IsRed(tabs[2]->Object())) return "nothing";
        Tap(tabs[2]->Object());
        // At the highest star level the third tab offers blood or variation instead of another
        // star. BloodStep decides which of the two buttons is due.
        if (pet->ucStarLev == PetConfig::Stars) {
            const bool isBlood = IsDue(*Hero(), BloodStep(*pet));
            return Tap({isBlood ? "Button(Blood)" : "Button(Variation)", "Dialog(PetBloodVariation)/Button(Raise)"}),
                   isBlood ? "blood" : "variation";
        }
        // The slot at an index takes pieces of that quality, so a quality with a need of 0 is
        // passed over. For each of the others its slot opens the page on which the pieces are
        // chosen and confirmed.
        for (uint quality = 1; quality < 4; ++quality)
            if (GetStarNeed(*pet)[quality])
                Tap(wnd->Bind("pieces")->GetBelow<Button>()[quality]->Object()),
                    Tap({"page(Pieces)/Button(OneKey)", "page(Pieces)/Button(Confirm)"});
        for (const auto& slot : wnd->Bind("pieces")->GetBelow<Button>())
            EXPECT_FALSE(slot->Bind("add")->IsActiveInTree()) << "nothing is left to be chosen";
        return Tap({"Button(Star)"}), "star";
    }
    // Closes whatever the last step may have left open, so that each step starts from a freshly
    // opened companion window.
    static void Reopen() {
        for (const auto window : {eDlgPetUpgradeStarFriendly, eDlgPetBloodVariation, eDlgPetBattle, eDlgPet}) guiManager::HideWnd(window);
        guiManager::Open(eDlgPet, 0);
        Pass(3);
    }
};

// Does one step after another until the main flag goes out. Each step has to change the
// companions' data, so a point that leads to nothing fails here with its name.
TEST_F(Companions, RedPointsLeadToWhatEndsThem) {
    guiManager::ShowWnd(eUIFight);
    Pass(20);
    std::map<std::string, int> done;
    int missed = 0;
    for (int steps = 0; Pets()->IsRedPointLogic(uiGameWnd::AnyRedPoint); ++steps) {
        // Ends the test if points keep coming back instead of going out.
        ASSERT_LT(steps, 2000);
        Reopen();
        const auto due = DueCell();
        // The count runs over the whole test and is not reset: four looks without a due cell are
        // forgiven, the fifth goes on to the assertion below.
        if (!due && ++missed < 5) continue;  // coins came in between
        ASSERT_TRUE(due) << "the main screen promises what no companion has";
        Tap(due);
        ASSERT_TRUE(due->Find("select")->IsActiveInTree());
        // Declarators are evaluated from left to right, so the state is read before Follow taps
        // anything. Swapped, a quick answer could already be part of it.
        const std::string before = State(), what = Follow();
        ASSERT_TRUE(Until([&] { return State() != before; }))
            << what << " of companion " << Pets()->GetSelected()->id << " changes nothing: " << TakeLog();
        ++done[what];
    }
    // Each kind must have come up at least once. This rests on the changes SetUp makes to the
    // hero: without a companion at full stars, for one, neither blood nor variation would be due.
    for (const char* what : {"summon", "feed", "affection", "team", "soul", "star", "talents", "blood", "variation"})
        EXPECT_TRUE(done.contains(what)) << what;
}

TEST_F(Companions, OneErrandFollowsTheOther) {
    guiManager::ShowWnd(eUIFight);
    guiManager::ShowWnd(eDlgPetMission);
    const auto first = guiManager::GetWnd(eDlgPetMission)->Bind("lines")->Children()[0];
    const auto state = [] { return GetErrand(*Hero(), 0, ServerClock::Instance().GetServerTime()); };
    // The server's own copy of the player is reached through his session, since the client holds
    // another.
    Session& session = *server->SessionOf(Hero()->GetPlayerData()->idRole);
    Tap(first);
    for (const uint idErrand : {12, 1, 4}) {  // which take three, one and two
        // The errand is put into both copies. With only one changed, client and server would
        // disagree about which errand is started.
        for (const auto& player : {Hero()->GetPlayerData(), session.role->data}) player->arrPetMission[0]->idMission = uint8_t(idErrand);
        Tap({"Dialog(PetMission)/first/pet", "Dialog(PetSelect)/Button(OneKey)", "Dialog(PetMission)/Button(Start)"});
        ASSERT_TRUE(Until([&] { return state() == Errand::Away; })) << idErrand << ": " << TakeLog();
        MSG_INFO_FEEL time;
        // One value, nine hours or 32400 seconds ahead, goes to the server's clock and in the
        // message to the client, so that both find the errand finished.
        server->SetClock(time.uTime = server->Now() + 9 * 3600);
        session.Send(MSG_FEEL, time);
        // The point on the line has to light up before the reward is fetched; only then is the
        // place idle for the next errand.
        ASSERT_TRUE(Until([&] { return IsRed(first); }));
        Tap({"Dialog(PetMission)/Button(Get)"});
        ASSERT_TRUE(Until([&] { return state() == Errand::Idle; })) << idErrand << ": " << TakeLog();
    }
    guiManager::HideWnd(eDlgPetMission);
}

}
