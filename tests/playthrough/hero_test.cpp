// A hero who has something of everything opens his windows and does in each what it is for.
#include "Gamer.h"
#include "actors/Player.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Pets.h"
#include "net/actions/Social.h"
#include "net/actions/Welfare.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiTabs.h"
#include <set>

using namespace game;

// One row is one visit to a window. Play opens it at its page, makes the taps in order and waits
// for the answer to the last. The row pet_team, for instance, taps a companion, Battle and a
// place, and is done when actionPetForBattle comes back.
struct Errand {
    const char* picture;
    eUIGameWndType window;
    int page;
    uint a;
    std::vector<const char*> taps;  // one after the other
    uint answer;                    // of the server to the last
    bool isReward = false;          // which is shown
};

static const std::vector<Errand> s_activities = {
    {"welfare_login", eDlgWelfareInfo, eWelfareSign, 0, {"image(Login)/Button(Get)"}, actionGetLoginReward, true},
    {"welfare_gifts", eDlgWelfareInfo, eWelfareDaily, 0, {"gifts/CELL 100/Button(Get)"}, actionGetPerdayLoginReward, true},
    {"welfare_tree", eDlgWelfareInfo, eWelfareLuckTree, 0, {"image(LuckTree)/Button(GO)"}, actionLuckTree},
    {"welfare_dice", eDlgWelfareInfo, eWelfareDice, 0, {"image(Dice)/Button(GO)"}, actionDiceGo},
    {"bless", eDlgActivity, eActivityNewServer, 2, {"image(Bless)/Button(GO)"}, actionRouletteReward, true},
    {"chests", eDlgGhostChest, -1, 0, {"Button (OpenTen)"}, actionOpenGhostChest, true},
    {"chests_step", eDlgGhostChest, -1, 0, {"track/CELL 0/close"}, actionOpenGhostGetStepReward, true},
    {"shop", eDlgShop, eShopPageDiamond, 0, {"List/CELL 100/Button(Buy)", "Dialog(DiamondBuy)/Button (Buy)"}, actionShopBuy, true},
    {"achievements", eDlgMissionArch, eMissionAchievement, 0, {"Layer(Archievement)/Button(Get)"}, actionGetAchievementReward, true},
    {"title", eDlgMissionArch, eMissionTitle, 0, {"Layer(Title)/Button(Upgrade)"}, actionRoleUpgradeTitle, true},
    {"supply", eDlgCampaignSupply, -1, 0, {"cells/CELL 0/Button"}, actionCampaignSupplyGetReward, true},
};
// None of these shows a reward, so each has just the picture taken after the answer.
static const std::vector<Errand> s_hero = {
    {"role", eDlgRole, 0, 0, {"Button(OnekeyEquip)"}, actionEquipMount},
    {"skills", eDlgRole, 2, 0, {"skill (0)", "Page(Skill)/Button(Upgrade)"}, actionSkillUnlockUpgrade},
    {"runes", eDlgRole, 3, 0, {"Page(Rune)/Button(Active)"}, actionSkillRuneUnlockUpgrade},
    {"forge", eDlgForge, 0, 0, {"growth/Button(Raise)"}, actionEquipStrengthen},
    {"gems", eDlgForge, 1, 0, {"Button(OnekeyGem)"}, actionEquipEmbedGem},
    {"refining", eDlgForge, 2, 0, {"growth/Button(Raise)"}, actionEquipRefine},
    {"compose", eDlgCompose, eComposeGem, 0, {"Button(Compose)"}, actionItemCompose},
    {"mount", eDlgAdvanced, 0, 0, {"growth/Button(Raise)"}, actionAdvancedFeed},
    {"looks", eDlgSkin, 3, 0, {"growth/Button(Raise)"}, actionSkinActiveUpgrade},
    {"hallowed", eDlgGodEquipment, -1, 0, {"growth/Button(Raise)"}, actionEquipComposeUpgrade},
    {"portrait", eDlgFace, -1, 0, {"List/CELL 101", "growth/Button(Raise)"}, actionActiveFace},
};
// Summoning needs a companion whom he doesn't have yet; the test provides for that by clearing the
// ids from index 8 on.
static const std::vector<Errand> s_companions = {
    {"pet_raise", eDlgPet, 0, 0, {"Button(Feed)"}, actionPetFeed},
    {"pet_talents", eDlgPet, 1, 0, {"Button(OnekeyUpgrade)"}, actionPetUpgradePassiveSkill},
    {"pet_star", eDlgPet, 2, 0, {"Button(Star)"}, actionPetUpgradeStar},
    {"pet_summon", eDlgPet, 0, 0, {"Pets/CELL 108", "Button(Summon)"}, actionPetSummon},
    {"pet_team", eDlgPet, 0, 0, {"Pets/CELL 105", "Button(Battle)", "places/Button(Exchange)"}, actionPetForBattle},
    {"pet_errand", eDlgPetMission, -1, 0, {"first/pet", "Dialog(PetSelect)/Button(OneKey)", "Button(Start)"}, actionPetMissionAssign},
    {"pet_wheel", eDlgRoulette, eRoulettePet, 0, {"Button(Free)"}, actionRouletteReward, true},
};

// Filled by the handler that the test connects to onActionDone, and emptied by Play before each
// tap.
static std::set<uint> answers;  // of the server, since the last tap

// Works through a table of errands. Every row starts from closed windows, because the one before
// it tidies up at the end, whether it succeeded or not.
static void Play(Gamer& gamer, const std::vector<Errand>& errands) {
    for (const Errand& errand : errands) {
        const std::string name = std::string("hero_") + errand.picture;
        // An exception from a wait or a tap marks this errand as failed, and the next ones still
        // run.
        try {
            guiManager::Open(errand.window, errand.page, errand.a);
            for (const char* tap : errand.taps) {
                // This compares addresses, not texts, which works because both pointers come from
                // the same list. For the shop the picture is taken after the first tap and before
                // the second, which buys.
                if (errand.isReward && tap == errand.taps.back()) gamer.Picture(name);  // what it brings lies over it
                // Emptied before the tap: an older answer of the same kind must not count, and
                // clearing afterwards could lose a quick one.
                answers.clear();
                gamer.Tap(tap);
            }
            gamer.Until(name + ": the answer", [&] { return answers.contains(errand.answer); }, 10);
            // The answer may arrive before its window does, so the reward gets a wait of its own.
            if (errand.isReward) gamer.Until(name + ": the reward", [] { return guiManager::IsOpen(eDlgCommonShow); }, 15), gamer.Wait(1);
            gamer.Picture(name + "_done");
        } catch (const std::exception&) { ADD_FAILURE() << name; }
        gamer.CloseResults();
        guiManager::HideAllSystemWnd();
    }
}

static void MeetOthers(Gamer& gamer) {
    guiManager::Open(eDlgChat);
    gamer.Write("Dialog(Chat)/InputField", "Is the beacon lit?");
    gamer.Tap("Dialog(Chat)/Button(Send)");
    gamer.Until("his line", [&] { return gamer.Sees("Dialog(Chat)/CELL 100"); });
    gamer.Picture("hero_chat");
    guiManager::HideAllSystemWnd();

    guiManager::Open(eDlgFriend);
    // The tab is chosen through the widget itself instead of a tap, and the search field is used
    // only after that.
    guiManager::GetWnd(eDlgFriend)->Bind<uiTabs>("Tab Menu")->Select(3);
    // Being constexpr, it can be used in the lambda below without a capture.
    constexpr uint rival = FIRST_RIVAL + 500;
    gamer.Write("Dialog(Friend)/search/field", std::to_string(rival));
    gamer.Tap("Dialog(Friend)/Button(Search)");
    gamer.See("Dialog(Friend)/CELL 100");
    gamer.Picture("hero_friends");
    gamer.Tap("Dialog(Friend)/CELL 100/Button(Add)");
    // The friend's entry in the client's cache is the proof, not what the window shows.
    gamer.Until("the invitation", [] { return bool(SocialCache::Instance().GetFriend(rival)); });  // which he may accept at once
    guiManager::HideAllSystemWnd();
}

TEST(Playthrough, ARichHeroUsesAllThatHeHas) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            // Fixes the bag at 60 entries: a longer list is cut, a shorter one would be filled up
            // with empty ones.
            player.vecEquipBackpackItem.resize(60);
            for (size_t i = 8; i < player.arrPet.size(); ++i) player.arrPet[i]->id = 0;  // some are still to be summoned
            // Eight hours back are 28800 seconds. It must be set before he enters, as the window
            // for the time away is expected right after that.
            player.uLastIdleRewardTime = uint(Clock::UnixTime()) - 8 * 3600;
        };
        // Connected before he enters, so that no answer is missed. The number is noted whatever
        // the bool says, so the set tells that an action was answered, not how it went.
        GameKernel::onActionDone.Connect([](bool) { answers.insert(GameKernel::Instance().GetLastMsgAction()); });
        gamer.EnterAsNewcomer();
        gamer.See("Dialog(OfflineInfo)/Button(Get)");  // eight hours were enough for some levels
        gamer.Wait(1);
        // Other results may lie over the window of the time away, so they are closed before the
        // picture and the tap.
        gamer.CloseResults();
        gamer.Picture("hero_idle");
        gamer.Tap("Dialog(OfflineInfo)/Button(Get)");
        gamer.Picture("hero_road");
        Play(gamer, s_activities);
        MeetOthers(gamer);
        Play(gamer, s_hero);
        Play(gamer, s_companions);
    });
}
