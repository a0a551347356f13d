#include "Gamer.h"
#include "actors/Monster.h"
#include "net/GameKernel.h"
#include "server/RichHero.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"

using namespace game;

static Ref<Role> Boss() {
    const auto road = GameMapManager::Instance();
    return road->IsInGameCopy() ? GameActivityManager::Instance()->GetLiveBoss() : road->GetLiveBoss();
}
static void NearlyKill(Ref<Role> one) { one->AddHp(1 - one->GetHp()); }

// The boss stands there and fights; with one point of life left he falls to the next blow.
static void FightBoss(Gamer& gamer, const std::string& picture) {
    gamer.Until("the boss", [] { return bool(Boss()); });
    gamer.Wait(4);
    gamer.Picture(picture);
    if (Boss()) NearlyKill(Boss());
}
static void CloseResult(Gamer& gamer, const std::string& picture) {
    gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); });
    gamer.Picture(picture);
    guiManager::HideWnd(eDlgCommonShow);
}

TEST(Playthrough, BossesOfTheRoad) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = MakeRich;
        Session& session = gamer.EnterAsNewcomer();
        const uint level = session.Player().uMapLevel;

        gamer.Tap("Window(Fight)/Button(Boss)");
        gamer.Picture("boss_1_level");
        gamer.Tap("Dialog(LevelBoss)/Layer(Level)/Button(Challenge)");
        gamer.Wait(3);
        gamer.Picture("boss_2_too_early");  // the server sends monsters again
    });
}
