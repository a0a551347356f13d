// What the player has just received.
#include "looks.h"
#include "ui/framework/guiCommonShow.h"

namespace game {

TEST_F(Looks, Received) {
    for (const uint id : {21201u, 1201u, 20098u, 21101u}) {
        const auto record = GameKernel::Instance().listWon.emplace_back(std::make_shared<_stEquipItem>());
        record->idData = id, record->arrRandomAttr[0] = 12;
    }
    guiManager::Open(eDlgCommonShow, eResultWon, 274);
    Engine::Step(.3f);
    Draw("received", 10);
    guiManager::HideWnd(eDlgCommonShow);
}

static Records<_stEquipItem> Won(std::initializer_list<std::pair<uint, uint>> things) {
    Records<_stEquipItem> won;
    for (const auto& [id, count] : things) {
        won.push_back(std::make_shared<_stEquipItem>());
        won.back()->idData = id;
        won.back()->arrRandomAttr[0] = count;
    }
    return won;
}

TEST_F(Looks, Results) {
    MakeHero();
    const auto hero = Player::Self()->GetPlayerData();
    hero->idRole = 20001;  // below 10000 he would be a robot
    hero->usPVPRankMax = hero->uPVPRank = 812;
    hero->uExpeditionTodayScore = 4120;
    hero->uExpeditionTodayHPLeave = 1;
    Records<_stEquipItem>& won = GameKernel::Instance().listWon;
    InBothLanguages([&](const std::string& ending) {
        won = Won({{1, 50}, {21201, 30}, {31024, 1}, {35045, 1}, {21204, 3}, {1204, 1}, {2, 12000}, {21212, 2}});
        guiManager::Open(eDlgCommonShow, eResultWon, 217);
        if (ending.empty()) Draw("result_reward_early", 20);
        Draw("result_reward" + ending, 90);
        won = Won({{2, 4800}, {21201, 30}, {35045, 1}});
        guiManager::Open(eDlgCommonShow, eResultSpoils, 164, Game_Activity);
        if (ending.empty()) Draw("result_win_early", 8);
        Draw("result_win" + ending, 30);
        for (int i = 0; i < 12; ++i) Engine::Step(.25f);
        Draw("result_win_open" + ending, 60);
        guiManager::Open(eDlgCommonShow, eResultLost, 0, Game_Activity);
        Draw("result_lost" + ending, 30);
        guiManager::Open(eDlgCommonShow, eResultExpedition, 320, 80);
        Draw("result_expedition" + ending, 60);
        auto* window = &*guiManager::GetWnd<guiCommonShow>();
        window->ShowArenaResult({true, false, 840, 28, 20, Won({{1, 50}, {21201, 30}})});
        Draw("result_arena" + ending, 110);
        window->ShowArenaResult({false, true, 0, 0, 0, Won({{1, 50}})});
        Draw("result_world" + ending, 110);
        guiManager::Open(eDlgCommonShow, eResultMountPreview);
        Draw("result_mount" + ending, 30);
        guiManager::HideWnd(eDlgCommonShow);
        guiManager::Open(eDlgCommonShow, eResultLevelUp);
        Draw("result_level" + ending, 40);
        guiManager::HideWnd(eDlgCommonShow);
        guiManager::Open(eDlgCommonShow, eResultPower, 12000, 12840);
        guiManager::Open(eDlgCommonShow, eResultMaster, 201);
        Draw("result_notices" + ending, 40);
        guiManager::HideWnd(eDlgCommonShow);
    });
}

}
