// Who the hero is: face, name, level, life, power, kin; beside it the way to the settings.
#include "actors/Account.h"
#include "data/MissionData.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "guiFight.h"
#include "ui/framework/Hero.h"
#include "uiScreenPart.h"

namespace game {

// Draws on three sources: name, level, power and race come from Hero(), face and VIP level from
// the account in Me(), and the life from the fighter if there is one.
class uiHead : public uiScreenPart {
    void OnLoad() override {
        for (const Ref<Button> button : {_btnFace, Bind<Button>("Frame")})
            button->OnClick([] { GoOnRoad({eLTVip, eDlgShop, eShopPageVip}); });
        for (const Ref<Button> button : {Bind<Button>("image(coin)"), Bind<Button>("image(coin)/Button")})
            button->OnClick([] { GoOnRoad({eLTWelfare, eDlgWelfareInfo, eWelfareLuckTree}); });
        _btnRace->OnClick([] { guiManager::Open(eDlgRaceDetail); });
        _btnSetting->OnClick([] { guiManager::Open(eDlgSetting); });
    }
    // Drops the press while the world is playing, so these two ways out cannot be taken then.
    static void GoOnRoad(const Way& way) {
        if (!World()->IsPlaying()) guiManager::Go(way);
    }

    void OnRefresh() override {
        const auto hero = Hero();
        // The type of a copy is asked for only inside one; elsewhere Activ_None stands for no
        // battle. In a duel the head and the riches are hidden, as uiDuel shows both fighters.
        const ActivityType fight = World()->IsInGameCopy() ? World()->GetCurrentGameCopyType() : Activ_None;
        const bool isDuel = IsDuel(fight);
        for (const auto& own : {_tfHead, _tfRiches}) own->SetActive(!isDuel);
        _txtName->SetText(hero ? Label::Escape(hero->GetName()) : "");
        _txtLevel->SetText(hero ? std::to_string(hero->GetLevel()) : "");
        // Name and level were emptied just before, so a missing hero leaves no old ones behind.
        // Everything below needs him and the account.
        if (!hero) return;
        const _stPlayerData& account = *Me();
        _imgFace->SetSprite(guiManager::GetPlayerFaceIcon(account.ucFace));
        _tfVip->SetActive(account.ucVipLevel > 0);
        _txtVip->FormatFill(account.ucVipLevel);
        ShowLife(_imgHP, Fighter() ? Fighter() : hero);
        _txtPower->SetText(std::to_string(hero->GetLasttimeCalculateFightValue()));
        ShowRace(_btnRace->Get<Image>(), hero->GetRace());
    }
    void OnRedPoints() override {
        // The shop's red point for VIP counts only once that feature is open.
        _tfVipRed->SetActive(guiManager::CheckSystemOpen(eLTVip, false) && guiManager::GetWnd(eDlgShop)->IsRedPointLogic(eRedShopVip));
        _tfSettingRed->SetActive(guiManager::GetWnd(eDlgSetting)->IsRedPointLogic(uiGameWnd::AnyRedPoint));
    }

    Ref<Button> _btnFace = Bind("image(Face)"), _btnRace = Bind("Button(Race)"), _btnSetting = Bind("Button(Setting)");
    Ref<Image> _imgFace = Bind("imgFace"), _imgHP = Bind("Image(HP)/Bar");
    Ref<Label> _txtName = Bind("txtName"), _txtLevel = Bind("txtLevel"), _txtPower = Bind("text(Power)");
    Ref<languageSwitch> _txtVip = Bind("text(VIP)");
    Ref<SceneObject> _tfHead = Bind("HeadInfo"), _tfRiches = Bind("RichesInfo"), _tfVip = Bind("image(Vip)"),
                     _tfVipRed = _btnFace->Bind("red"), _tfSettingRed = _btnSetting->Bind("red");
};

class uiExpBar : public uiScreenPart {
    void OnRefresh() override {
        const auto me = Me();
        const auto row = me ? Tables().GetExpData(me->uLevel) : nullptr;
        // Without an account or a row for the level this gives 0 of 1, so the code below always
        // has a pair of numbers.
        const uint need = row ? row->uExp : 1, exp = me ? me->uExp : 0;
        constexpr uint highest = 300;
        // A need of 0 fills the bar instead of dividing by zero, and so does a missing account.
        _imgFill->SetFill(me && need ? float(exp) / float(need) : 1);
        // Below level 300 a surplus is cut: 1200 of 1000 is shown as 1000 of 1000, at 300 as 1200.
        // Without an account 0 <= 1 already decides, so me is not read.
        _txt->FormatFill(exp <= need || me->uLevel >= highest ? exp : need, need);
    }
    Ref<Image> _imgFill = Bind("fill");
    Ref<languageSwitch> _txt = Bind("text");
};

static Registered<uiHead, uiExpBar> registered;

}
