// Sells the income of some minutes at once, so many times a day, and tells what cards add to it.
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Trades.h"
#include "app/AudioManager.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "data/WelfareConfig.h"
#include "data/eLockType.h"
#include "languageSwitch.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"
#include "uiButtonDisable.h"
#include "uiCoinEffect.h"
#include "uiCommonPage.h"

namespace game {

// No offer is stored: painting and buying both ask GetOffer again, so a tap is judged by the
// account and the time of that moment. The page stays open after a purchase and is painted anew
// with the answer.
class uiSweepFight : public uiCommonPage {
    void OnLoad() override {
        Bind<Button>("Button (Close)")->OnClick(Close);
        _btnSFBuy->OnClick([this] { OnClickSweepBuy(); });
        Bind<Button>("Button(Vip)")->OnClick([] { OnClickSweepVip(); });
        for (const char* card : {"MonthCard", "SuperCard"})
            Bind<Button>(std::string(card) + "/Button(Buy)")->OnClick([] { OnClickSweepCard(); });
    }

    // A nonzero isSwept adds the effects and the sound to the usual repaint. The page is filled
    // first, so the labels already hold the next offer when the coins fly.
    void ShowPage(uint isSwept, uint) override {
        UpdatePage();
        if (!isSwept || !Me()) return;
        PlayCollected();
        if (GetOffer().left) LetRead(_btnSFBuy);  // the next one costs more
    }
    void UpdatePage() override {
        if (!Me()) return;
        const _stPlayerData& account = *Me();
        // Without a table row for the VIP level or the map level, the labels keep what they had,
        // since nothing below runs.
        if (!Tables().GetVipData(account.ucVipLevel) || !Tables().GetMapLevelData(account.uMapLevel)) return;

        const Sweep sweep = GetOffer();
        const WelfareConfig& cards = Tables().GetWelfareConfig();
        const uint level = account.uLevel;
        _txtSFTips->FormatFill(sweep.minutes);
        // The total is the base and both cards together: 1000, 100 and 200 show as 1300, while
        // ShowCard writes the 100 and the 200 in their own rows.
        _txtSFCoin->SetText(std::to_string(sweep.base.coins + sweep.monthCard.coins + sweep.superCard.coins));
        _txtSFExp->SetText(std::to_string(sweep.base.exp + sweep.monthCard.exp + sweep.superCard.exp));
        // The month card still counts in the very second it expires. The super card is compared
        // with no clock: any nonzero time makes it active.
        ShowCard("MonthCard", account.uMonthCardExpireTime >= Now(), cards.fSweepFightMonthCardAddon, sweep.monthCard);
        ShowCard("SuperCard", account.uSuperCardTime != 0, cards.fSweepFightSuperCardAddon, sweep.superCard);
        _txtSFLevel->FormatFill(level);
        // At level 50 with a sweep that leads to 52, the row shows 52 and 2. Without a gain it is
        // hidden, though its label is filled all the same.
        _tfNextLevel->SetActive(sweep.level > level);
        _txtSFNextLevel->FormatFill(sweep.level, sweep.level - level);
        _txtSFLeaveTime->FormatFill(sweep.left, sweep.most);
        _btnSFBuy->Get<uiButtonDisable>()->SetDisable(!sweep.left);
        _tfDiamond->SetActive(sweep.cost != 0);
        // A free sweep puts the label's own text back, because an earlier cost may have
        // overwritten it.
        _txtSFDiamondCost->Get<Label>()->SetText(sweep.cost ? std::to_string(sweep.cost) : _txtSFDiamondCost->GetORGTxt());
    }

    // The card's name is also the name of its row in the scene, so both must change together.
    void ShowCard(const char* card, bool isActive, float share, const Income& bonus) {
        const Ref<SceneObject> row = Bind(card);
        row->Bind("none")->SetActive(!isActive);
        row->Bind("bonus")->SetActive(isActive);
        row->Bind<languageSwitch>("text(Addon)")->FormatFill(Percent(share));
        row->Bind<Label>("text(Coin)")->SetText(std::to_string(bonus.coins));
        row->Bind<Label>("text(Exp)")->SetText(std::to_string(bonus.exp));
    }

    void PlayCollected() {
        guiManager::GetCoinEffectLayer()->PlayEffect(_txtSFCoin->Object()->Position(), eMoneyCoin);
        guiManager::GetExpEffectLayer()->PlayEffect(_txtSFExp->Object()->Position(), eMoneyExp);
        AudioManager::PlayUI("ui_gold_collect");
    }

    // Reads the account without a check, so callers test Me() first.
    static Sweep GetOffer() { return GetSweep(*Me(), Now()); }

    void OnClickSweepBuy() {
        if (!Me()) return;
        const Sweep sweep = GetOffer();
        // Diamonds are tested before the sweeps left. Holding 30 at a cost of 50 leads to the
        // offer of diamonds and closes the page; with enough diamonds and a sweep left, the return
        // skips Close; with none left, the page just closes.
        if (Me()->uDiamonds < sweep.cost) guiManager::OnNeedMoreMoney(eMoneyDiamond);
        else if (sweep.left) return Server().Request_Action(actionSweepFight, Me()->usTodaySweepTimes);  // the answer shows the next one
        Close();
    }
    static void OnClickSweepCard() {
        // Closes first, so if welfare isn't open yet the tap merely shuts the page.
        Close();
        if (guiManager::CheckSystemOpen(eLTWelfare, false)) guiManager::Open(eDlgWelfareInfo, eWelfareSuperCard);
    }
    static void OnClickSweepVip() { guiManager::Go({eLTVip, eDlgShop, eShopPageVip}, Close); }

    Ref<languageSwitch> _txtSFTips = Bind("text(Tips)"), _txtSFLevel = Bind("text(Level)"),
                        _txtSFNextLevel = Bind("image (NextLev)/text(Next)"), _txtSFLeaveTime = Bind("text(Left)"),
                        _txtSFDiamondCost = Bind("text(Cost)");
    Ref<Label> _txtSFCoin = Bind("Button(Coin)/text"), _txtSFExp = Bind("Button(Exp)/text");
    Ref<SceneObject> _tfNextLevel = Bind("image (NextLev)"), _tfDiamond = Bind("cost/image");
    Ref<Button> _btnSFBuy = Bind("answers/Button(Buy)");
};

static Registered<uiSweepFight> registered;

}
