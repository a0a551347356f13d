/*
 * Puts a player with a chosen record into the game and takes pictures of windows as that player
 * sees them. SetUp enriches a Newcomer record, passes it to Become and equips the best gear. Tests
 * then change the record or call Become with another one. DrawWindow opens, draws and hides one
 * window at a time.
 */
#pragma once
// Windows as a hero sees them who has something of everything. ONLY=pet in the environment draws those with "pet" in their name.
#include "actors/Gear.h"
#include "looks.h"
#include "net/Enumerations.h"
#include "net/actions/Gear.h"
#include "net/actions/Link.h"
#include "server/RichHero.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

struct HeroWindows : Looks {
    static Shared<_stPlayerData> Newcomer() {
        const auto data = std::make_shared<_stPlayerData>();
        data->MakeRecords();
        data->idRole = 10001, data->szName = "凌风", data->ucProfession = 1, data->ucHead = 1, data->ucFace = 1, data->uLevel = 4,
        data->uMapLevel = 2;
        data->uRoleCreateTime = 1;
        for (const auto& line : data->arrAdvanced) line->usLevel = 1;
        return data;
    }
    static void Become(Shared<_stPlayerData> data) {
        GameMapManager::Instance()->DestoryPlayer();
        GameMapManager::Instance()->CreateSelfPlayer(data);
        // Fed to the callback by hand, as if a server had answered that the role enters the map.
        MSG_INFO_ACTION record;
        record.usAction = actionRoleEnterMapI;
        record.stPlayerData = data;
        GameKernel::Instance().OnMsgCallback(MSG_ACTION, record);
        // Draw expects an empty log, so what the entrance wrote must be taken out first.
        TakeLog();
    }
    void SetUp() override {
        Looks::SetUp();
        const auto data = Newcomer();
        MakeRich(*data);
        data->uVipPoints = 30000, data->ucVipLevel = 8;
        Become(data);
        const Items best = GetBestGear(*Hero(), eMETNormal);
        for (uint place = 0; place < best.size(); ++place)
            if (best[place]) Hero()->Apply(ActionHeader{actionEquipMount, 0, eMETNormal, place, best[place]->GetID()});
        TakeLog();
    }
    static void DrawWindow(eUIGameWndType window, const std::string& name, int page = -1, unsigned a = 0) {
        // With ONLY=pet, "pet_team" is drawn, while "wheel_0" returns before its window opens.
        if (const char* only = std::getenv("ONLY"); only && name.find(only) == name.npos) return;
        guiManager::Open(window, page, a);
        Engine::Step(.3f);
        Draw("hero_" + name, 10);
        guiManager::HideWnd(window);
    }
};

}
