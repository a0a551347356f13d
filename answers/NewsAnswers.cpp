// What the hero's account tells while it takes an answer in: new levels, looks, skills, guides.
#include "Answers.h"
#include "RewardAnswers.h"
#include "actors/Account.h"
#include "actors/Player.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "data/AISkillData.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/actions/Road.h"
#include "ui/character/guiAdvanced.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"

namespace game {

static void OnNews(News what, uint a, uint b) {
    switch (what) {
    case News::Power: return guiManager::Open(eDlgCommonShow, eResultPower, a, b);
    case News::Master: return guiManager::Open(eDlgCommonShow, eResultMaster, a);
    case News::NewLook: return guiManager::GetWnd<guiAdvanced>()->ShowNewSkin(a);
    case News::Fed: return guiManager::ShowU3DEffect(a, b);
    case News::NewSkill:
        guiManager::ShowWnd(eDlgScreenTip);
        return guiManager::GetWnd<guiScreenTip>()->ShowNewSkillTip(Tables().GetAISkillDataById(a));
    case News::VipLevel:
        if (b > a) guiManager::Open(eDlgVipUpgradeTip, 0, b - 1, b);
        return;
    case News::Card:
        if (guiManager::CheckSystemOpen(eLTWelfare, false)) guiManager::Open(eDlgWelfareInfo, eWelfareSuperCard);
        return;
    default: return;  // numbers that windows show roll by themselves
    }
}

static void OnLevelUp(MSG_INFO_ACTION&) {
    if (Me()) Mine().AddExp(GetStandingBefore().uUntoldExp);  // the answer was on its way
    if (Me() && Me()->uLevel <= GetStandingBefore().uLevel) return;  // it told of experience alone
    AudioManager::Play(AudioUI, "levelupgrade");
    if (!Me()) return;  // he is made with it
    guiManager::Open(eDlgCommonShow, eResultLevelUp);
    ChannelInterface::Instance()->ChinaChannelSendUserInfo(false);
}

static const Answers news{[] {
    Player::onNews.Connect(OnNews);
    GameKernel::actions.Set(actionLevelUpgrade, OnLevelUp, true);
}};

}
