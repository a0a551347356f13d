// The first seconds of a level.
#include "../playthrough/Gamer.h"
#include "../playthrough/Newcomer.h"
#include "actors/Pet.h"
#include "data/ProfessionData.h"
#include "engine/device.h"
#include "net/GameRounds.h"
#include "tests/hear_server.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "world/GameMapManager.h"

using namespace game;

// Plays short scenes against a server that the test holds, and checks that the hero and his record
// come out right when something happens at an awkward moment: a cast just after the start, two
// deaths at once, a kill while a level is being sent, a broken link. Each test enters as a
// newcomer inside device.Play, changes the record or the fight directly and then gives the game
// time to catch up.
static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }

TEST(Hour, CompanionsComeThoughTheirHeroCastsBeforeHeStands) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.EnterAsNewcomer();
        const Ref<Player> hero = Hero();
        const Shared<_stPet> pet = hero->GetPlayerData()->arrPet[0];
        pet->id = pet->ucPositionFlag = pet->ucStarLev = 1;
        pet->usLevel = pet->ucFriendlyLev = 1;
        hero->AddPet(pet);
        hero->SetupPetSkill();
        const Shared<_stSkill> skill = hero->GetPlayerData()->arrSkill[1];
        skill->idSkill = hero->GetProfessionData()->arrSkill[1] + 1, skill->ucInstall = 1;
        hero->SetupPlayerSkill();
        hero->StopGame();
        // The pet and the skill were added to a level already running, so it is stopped and begun
        // again with both in place.
        hero->StartGame(GameMapManager::Instance()->CurLevelInfo());
        gamer.Wait(.9);
        EXPECT_TRUE(hero->UsePlayerSkillByIndex(0, 0));
        gamer.Wait(6);
        const Ref<Pet> companion = hero->GetFightingPets().at(0);
        EXPECT_TRUE(companion->transform()->IsActive());

        companion->StopAttack(), companion->StopMove();
        companion->StartMove(.5f);
        // No time passes between the order to move and the hiding. The .7 seconds below outlast
        // the .5 of that order, so the start falls due while the companion is hidden.
        companion->Show(false, {});  // before it has set out
        gamer.Wait(.7);
        const Point place = hero->GetPosition();
        companion->Show(true, place);
        gamer.Wait(.1);
        EXPECT_LT((companion->GetPosition() - place).Length(), 10) << "it goes on from where it was hidden";
    });
}

TEST(Hour, WhoFallsBesideABeatenBossHasBeatenHim) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        // Has to be set before he enters, since it shapes the record a newcomer gets.
        gamer.server.newcomers = [](_stPlayerData& hero) { hero.uLevel = 5; };
        gamer.EnterAsNewcomer();
        gamer.StandOnTheRoad();
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        Newcomer::CallBoss();
        gamer.Until("the fight", [] { return Map()->GetLiveBoss() && Map()->GetLiveBoss()->GetHp() < Map()->GetLiveBoss()->GetMaxHp(); });
        // No time passes between the two deaths: the hero is down before the boss falls, and the
        // level must still count as won.
        Hero()->AddHp(-Hero()->GetHp());
        Map()->GetLiveBoss()->AddHp(-Map()->GetLiveBoss()->GetMaxHp());  // a poison goes on
        gamer.Until("the next level", [] { return Hero()->GetPlayerData()->uMapLevel == 2 && Hero()->IsNotDead(); });
        gamer.StandOnTheRoad();
        gamer.Until("the next fight", [] { return bool(Hero()->GetAttackTarget()); });
    });
}

TEST(Hour, WhoFallsWhileANewLevelIsOnItsWayCounts) {  // though that level lets him learn a skill, which he asks for at once
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Session& session = gamer.EnterAsNewcomer();
        gamer.StandOnTheRoad();
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        Hero()->GetAttackTarget()->AddHp(-Hero()->GetAttackTarget()->GetHp());
        session.SendLevel(50'000);
        // What the server has counted plus what it has not been told yet: 300 there and 40 untold
        // make 340. The equality below means that the kill is neither lost nor counted twice.
        const uint exp = session.Player().uExp + GameRounds::Instance().GetUntoldExp();
        HearServer(gamer.server);  // before somebody else falls
        gamer.Until("the new level", [] { return Me()->uLevel > 10; });
        EXPECT_EQ(Me()->uExp, exp);
    });
}

TEST(Hour, WhatALostLinkKeptHimFromLearningComesWithTheNextOne) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        _stPlayerData& player = gamer.EnterAsNewcomer().Player();
        player.uLevel = 20;
        ASSERT_FALSE(player.arrSkill[1]->idSkill);
        gamer.StopServer();
        gamer.See("Dialog(Reconnect)");
        gamer.StartServer();
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        // Hero() is asked first because there may be none while he comes back in.
        gamer.Until("he has learned it", [] { return Hero() && Hero()->GetPlayerData()->arrSkill[1]->idSkill; });
    });
}
