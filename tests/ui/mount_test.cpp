// Mount, wings and weapon: how they are fed and which of their looks is seen.
#include "engine/widgets.h"
#include "helpers.h"
#include "requests.h"

namespace game {

// Each line starts at level 1 and the bag holds 500 of the food 21101, with the first line open.
// Tests that need other conditions change them and, where the window has to read them anew, call
// Open again.
struct Mounts : Windows {
    Requests requests;
    Mounts() {
        MakeHero();
        Player::Self()->GetPlayerData()->uLevel = Player::Self()->GetPlayerData()->uMapLevel = 60;
        for (const auto& line : Player::Self()->GetPlayerData()->arrAdvanced) line->usLevel = 1;
        Player::Self()->GetBackpack().AddItem(21101, 500, 0, true);
        Open(0);
    }
    ~Mounts() override { guiManager::HideAllSystemWnd(); }
    static void Open(int line) { guiManager::Open(eDlgAdvanced, line), Engine::Step(.5f); }
    static Ref<SceneObject> Part(std::string_view path) { return guiManager::GetWnd(eDlgAdvanced)->Bind(path); }
    static bool Tap(const std::string& path) { return Input::Tap("Dialog(Advanced)/" + path); }

    // Earlier requests are thrown away first, then the button is held for 150 steps of .02
    // seconds. One more step follows the release, because a request may go out only then. The
    // requests are joined into one text, in which the feeding is counted.
    int HoldToFeed() {  // how often he asks for it in three seconds
        requests.Take();
        const Point at = Part("growth/Button(Raise)")->Position();
        Input::Press(at);
        std::string asked;
        for (int i = 0; i < 150; ++i) Engine::Step(.02f), asked += requests.Take();
        Input::Release(at);
        Engine::Step(.02f);
        asked += requests.Take();
        const std::string feeding = "79: 0 21101 2, 0";
        int count = 0;
        for (size_t at = 0; (at = asked.find(feeding, at)) != asked.npos; at += feeding.size()) ++count;
        return count;
    }
};

TEST_F(Mounts, AreFedAsLongAsTheButtonIsHeldIfThePlayerWishes) {
    // Without the wish, three seconds of holding have to count as a single tap.
    Part("Toggle(Keep)")->Get<Toggle>()->SetOn(false);
    EXPECT_EQ(HoldToFeed(), 1);
    EXPECT_TRUE(Tap("Toggle(Keep)"));
    EXPECT_GT(HoldToFeed(), 2);
    Open(1);  // each line has a wish of its own
    EXPECT_FALSE(Part("Toggle(Keep)")->Get<Toggle>()->IsOn());
    Open(0);
    EXPECT_TRUE(Part("Toggle(Keep)")->Get<Toggle>()->IsOn());
}

TEST_F(Mounts, TellWhatTheyGiveWithTheirGear) {
    const auto power = [] { return Part("growth/text(Power)")->Get<Label>()->Text(); };
    const std::string bare = power();
    const auto gear = Item::New(40000);
    Player::Self()->AddItem(gear->GetInfo());
    Player::Self()->GetEquipBackpack().AdvancedEquipMount(0, gear->GetID());
    // Opened again so that the power is worked out with the gear now worn.
    Open(0);
    EXPECT_NE(power(), bare);
}

TEST_F(Mounts, CountTheFoodThatTheRoadBringsMeanwhile) {
    const auto held = [] { return Part("growth/text(Held)")->Get<Label>()->Text(); };
    // The bracket before the number ends a tag and the slash follows it, so the whole number is
    // matched: 1500 would not pass for 500.
    EXPECT_NE(held().find(">500/"), std::string::npos) << held();
    Player::Self()->GetBackpack().AddItem(21101, 7, 0, true);
    // A second passes without the window being opened again, so it has to notice the 7 new ones by
    // itself.
    for (int i = 0; i < 50; ++i) Engine::Step(.02f);
    EXPECT_NE(held().find(">507/"), std::string::npos) << held();
}

TEST_F(Mounts, AskForFoodOnceWhenItRunsOut) {
    Part("Toggle(Keep)")->Get<Toggle>()->SetOn(true);
    ItemPackage& bag = Player::Self()->GetBackpack();
    // Adding minus what he holds empties the bag of this food: 500 - 500 = 0. The conversion to
    // int comes first, since a uint can't become negative.
    bag.AddItem(21101, -int(bag.QueryItemAmount(21101)), 0, true);
    Input::Press(Part("growth/Button(Raise)")->Position());
    for (int i = 0; i < 100; ++i) Engine::Step(.02f);
    EXPECT_TRUE(guiManager::IsOpen(eDlgDiamondBuy));
    guiManager::HideWnd(eDlgDiamondBuy);
    // The button is still held for these two seconds. A dialog that came back each time it was
    // closed would leave the player no way out.
    for (int i = 0; i < 100; ++i) Engine::Step(.02f);
    EXPECT_FALSE(guiManager::IsOpen(eDlgDiamondBuy));
    // Ends the press, which could otherwise last into the next test.
    Input::Release({});
}

TEST_F(Mounts, ShowTheLookThatIsChosenFromTheList) {
    EXPECT_TRUE(Tap("Button(Views)"));
    Engine::Step(.5f);
    // The name is read before the tap, because choosing a look closes the list.
    const std::string name = Part("Layer(Views)/List/CELL 104/text(Name)")->Get<Label>()->Text();
    EXPECT_TRUE(Tap("Layer(Views)/List/CELL 104"));
    EXPECT_FALSE(Part("Layer(Views)")->IsActive());
    EXPECT_EQ(Part("text(View)")->Get<Label>()->Text(), name);
    // The text says that the look is unlocked at rank 3. He can look at it already, but the button
    // to use it stays hidden.
    EXPECT_EQ(Part("text(Opens)")->Get<Label>()->Text(), "3阶解锁");
    EXPECT_FALSE(Part("Button(SetView)")->IsActive());
}

}
