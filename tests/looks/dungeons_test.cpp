// What is composed, broken up and swept; the dungeons and the expedition.
#include "data/AdventureConfig.h"
#include "data/Pages.h"
#include "looks.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

// Draws trades, dungeons and the expedition for a hero well along the road. MakeWanderer sets him
// up, gives the game the present time and returns his own record, not a copy, so what a test
// writes into account is there for the next window. The tests change a few fields, open or refresh
// a window and draw it.
static Shared<_stPlayerData> MakeWanderer() {
    Windows::MakeHero();
    const auto account = Hero()->GetPlayerData();
    account->uMapLevel = 40;
    account->uCoin = 12863400, account->uDiamonds = 8640;
    account->ucVipLevel = 2;
    Hero()->SetMaxHP(12400);
    MSG_INFO_FEEL clock;
    clock.uTime = uint(Clock::UnixTime());
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    return account;
}

TEST_F(Looks, Trades) {
    const auto account = MakeWanderer();
    const auto gems = Item::New(1203);
    gems->SetOverlayNum(7);
    Hero()->AddItem(gems->GetInfo());
    for (const auto& [id, name] : {std::pair(1203u, "trades_compose"), {19501u, "trades_compose_piece"}}) {
        guiManager::Open(eDlgCommon, eCommonCompose, id);
        Draw(name);
    }
    guiManager::Open(eDlgCommon, eCommonDecompose);
    Draw("trades_decompose");
    guiManager::Open(eDlgCommon, eCommonSweepFight);
    Draw("trades_sweep");
    // The largest uint, so the month card has not run out whatever the clock says.
    account->uMonthCardExpireTime = ~0u;
    account->usTodaySweepTimes = 1;
    guiManager::Open(eDlgCommon, eCommonSweepFight, 1);
    Draw("trades_sweep_again");
    account->usTodaySweepTimes = 100;
    guiManager::Open(eDlgCommon, eCommonSweepFight);
    Draw("trades_sweep_over");
    guiManager::HideWnd(eDlgCommon);
}

TEST_F(Looks, Dungeons) {
    const auto account = MakeWanderer();
    // Mounts get 5 stars and the other kinds one less than their own number, so a kind numbered 3
    // would get 2.
    for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind)
        account->arrMaterialCopymapStars[kind] = uint8_t(kind == eMCMount ? 5 : kind - 1);
    account->arrMaterialCopymapTodayTimes[eMCWing] = 2;
    account->arrMaterialCopymapChallengeTimes[eMCWeapon] = 3;
    guiManager::ShowWnd(eDlgDungeon);
    Draw("dungeons_hub", 60);
    Input::Tap("Dialog(Dungeon)/Button(Expedition)");
    Draw("dungeons_hub_turned", 60);
    guiManager::HideWnd(eDlgDungeon);
    guiManager::ShowWnd(eDlgMaterialCopy);
    Draw("dungeons_max", 60);
    for (const int row : {101, 102, 105}) {
        Input::Tap(Format("Dialog(MaterialCopy)/CELL {0}", {row}));
        Draw(Format("dungeons_{0}", {row}), 60);
    }
    guiManager::HideWnd(eDlgMaterialCopy);

    const auto group = std::make_shared<_stExpeditionGroup>();
    group->vecMember.push_back(
        std::make_shared<_stRankPlayerBase>(_stRankPlayerBase{.idRole = 5, .szName = "Brona", .uLevel = 30, .uPower = 4000}));
    // Scores stand in a list of their own beside the members, one for each.
    group->vecScores.push_back(900);
    SocialCache::Instance().SetExpeditionGroup(group);
    account->ucExpeditionTodayStep = 6, account->ucExpeditionTodayStepRewardGet = 2, account->uExpeditionTodayScore = 500;
    // Multiplied first, then divided: a maximum of 12400 leaves 8266, while 2 / 3 alone would be 0
    // in whole numbers.
    account->uExpeditionTodayHPLeave = uint(Hero()->GetMaxHp()) * 2 / 3;
    guiManager::ShowWnd(eDlgExpedition);
    Draw("dungeons_expedition", 60);
    for (const char* button : {"Button(Rank)", "Button(Reward)"}) {
        Input::Tap(std::string("Dialog(Expedition)/") + button);
        Draw(std::string("dungeons_expedition_") + button, 40);
        // The common dialog has to go before the next tap on the expedition's window.
        guiManager::HideWnd(eDlgCommon);
    }
    account->ucExpeditionTodayStep = 10, account->uExpeditionTodayHPLeave = uint(Hero()->GetMaxHp()) / 10;
    // The window is already open, so it has to be told that the record has changed.
    guiManager::GetWnd(eDlgExpedition)->UpdateUIInfo();
    Draw("dungeons_expedition_done", 60);
    guiManager::HideWnd(eDlgExpedition);
}

}
