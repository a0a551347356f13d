// Trials, a tower and the story: won, lost, left, and found again after a lost link.
#include "Gamer.h"
#include "server/RichHero.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"

using namespace game;

// Takes one rich hero through trials that he wins, leaves and loses, a sweep, a tower with a
// broken link and then a beaten boss, and at last the story's goals. The small lambdas carry the
// play: fight starts a battle, seeSpoils waits for its reward, and comeBack waits until the trial
// window can be used again. Between the parts the hero's step is set by hand, and after each
// battle it is checked that only a victory has moved it.
TEST(Playthrough, TrialsTowersAndTheStory) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = MakeRich;
        gamer.EnterAsNewcomer();
        const auto fights = [] { return GameActivityManager::Instance()->IsPlaying(); };
        const auto fight = [&](const char* button) {
            gamer.Tap(button);
            gamer.Until("the fight", fights);
        };
        const auto comeBack = [&] {
            gamer.Until("the window again", [&] {
                if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();
                // An open window isn't enough: the loading screen or the clouds may still lie over
                // it, and the next tap would miss its button.
                return !fights() && guiManager::IsOpen(eDlgTrial) && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud);
            });
        };
        const auto seeSpoils = [&] {
            gamer.See("Dialog(CommonShow)/Slots");
            gamer.Wait(1);
        };
        // Client and server each keep a record, so a change to one alone would leave them at odds
        // about which trial comes next.
        const auto both = [&](auto change) { change(*Hero()->GetPlayerData()), change(gamer.server.Sessions().at(0)->Player()); };
        both([](_stPlayerData& data) { data.uDayMissionFlag = ~0u; });  // or the rewards of the day come in between
        constexpr const char* challenge = "Dialog(Trial)/Layer(Context)/Button(Challenge)";

        guiManager::ShowWnd(eDlgTrial);
        gamer.See(challenge);
        gamer.Wait(1);
        gamer.Picture("trials_1_window");
        fight(challenge);
        gamer.Wait(2);
        gamer.Picture("trials_2_fight");
        seeSpoils();
        comeBack();
        EXPECT_EQ(Hero()->GetPlayerData()->usTrialStep, 1);
        gamer.Picture("trials_3_won");

        both([](_stPlayerData& data) { data.usTrialStep = 25; });  // which takes a while
        guiManager::ShowWnd(eDlgTrial);
        fight(challenge);
        gamer.Tap("Window(Fight)/Button(Exit)");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        comeBack();
        // Leaving early is no victory: he went in at 25 and must still stand there.
        EXPECT_EQ(Hero()->GetPlayerData()->usTrialStep, 25);

        both([](_stPlayerData& data) { data.usTrialStep = 49; });
        guiManager::ShowWnd(eDlgTrial);
        fight(challenge);
        gamer.Until("his defeat", [] {
            const Ref<IPlayer> hero = GameActivityManager::Instance()->GetPlayer();
            // This leaves him exactly 1 health, as 500 and a change of 1 - 500 give 1, so an
            // enemy's next blow decides the fight. It is repeated at each try, as long as there is
            // a hero and he lives.
            if (hero && hero->IsNotDead()) hero->AddHp(1 - hero->GetHp());
            return guiManager::IsOpen(eDlgCommonShow);
        });
        gamer.Tap("Dialog(CommonShow)/Button(OK)");
        comeBack();
        EXPECT_EQ(Hero()->GetPlayerData()->usTrialStep, 49);

        gamer.Tap("Dialog(Trial)/Menu/Button (1)");  // the first of its steps, once more
        gamer.Tap("Dialog(Trial)/Button(Sweep)");
        gamer.Until("what he got", [] { return guiManager::IsOpen(eDlgCommonShow); });
        guiManager::HideWnd(eDlgCommonShow);

        gamer.Tap("Dialog(Trial)/Tab Menu/Tab 2");
        gamer.Picture("trials_4_towers");
        fight("Dialog(Trial)/Layer(Tower)/Button(Challenge)");
        gamer.server.Sessions().at(0)->connection.Close();  // who loses his link in a fight finds himself on the road
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.StandOnTheRoad();
        // Standing on the road doesn't yet mean that the broken battle is over, and the step below
        // should be read only after that.
        gamer.Until("the end of the fight", [&] { return !fights() && !guiManager::IsOpen(eDlgReconnect); });
        EXPECT_EQ(Hero()->GetPlayerData()->arrTrialTowerTodayStep[0], 0);
        guiManager::ShowWnd(eDlgTrial);
        fight("Dialog(Trial)/Layer(Tower)/Button(Challenge)");
        const auto boss = [] { return GameActivityManager::Instance()->GetLiveBoss(); };
        gamer.Until("the boss", [&] { return bool(boss()); });
        // With 1 health left the boss still has to be struck down, so the victory comes about in
        // the fight itself.
        boss()->AddHp(1 - boss()->GetHp());  // he is more than this hero could beat
        seeSpoils();
        comeBack();
        EXPECT_EQ(Hero()->GetPlayerData()->arrTrialTowerTodayStep[0], 1);
        gamer.Picture("trials_5_climbed");
        guiManager::HideAllSystemWnd();

        guiManager::ShowWnd(eDlgStoryMisson);
        gamer.Picture("trials_6_story");
        gamer.Tap("Dialog(StoryMission)/select (1)/Button(Select)");
        gamer.See("Dialog(StoryMission)/image(info)");
        gamer.Tap("Dialog(StoryMission)/List/CELL 100/Button(Get)");
        // The whole field is compared, not one bit of it, so the wait ends only if the first
        // goal's reward is the sole one taken.
        gamer.Until("what he got", [] { return Hero()->GetPlayerData()->uChapterSubMissionGetFlag == 1; });
        guiManager::HideWnd(eDlgCommonShow);
        gamer.Picture("trials_7_goals");
        gamer.Tap("Dialog(StoryMission)/List/CELL 103/Button(Go)");
        // The button leads him to where the goal is met, so the story's window has to be gone.
        EXPECT_FALSE(gamer.Sees("Dialog(StoryMission)"));
    });
}
