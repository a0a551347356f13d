/*
 * Shows the wheel with its price and the rewards for the number of turns, and sends a turn to the
 * server. Show notes the price that OnClickBlessGo tests later. A click locks the button until
 * OnBlessResult arrives or five seconds pass; the result then turns the wheel and opens the prize
 * window once it has come to rest.
 */
#include "uiBlessPage.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "net/actions/Market.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiButtonDisable.h"

namespace game {

static Registered<uiBlessPage> registered;

// ShowSteps reads this many goals and rewards of the activity, and each is worth a fifth of the
// bar.
constexpr uint STEPS = 5;

void uiBlessPage::OnLoad() {
    _btnGo->OnClick([this] { OnClickBlessGo(); });
    Bind<Button>("Button(Shop)")->OnClick([] { guiManager::Open(eDlgShop, eShopPageScore); });
}

void uiBlessPage::Show(const std::vector<uint>&) {
    const auto activity = GetRunning(eSUATBless);
    if (!activity) return;
    const _stPlayerData& data = *Me();
    const auto vip = Mine().GetVipData();
    const auto wheel = GetBlessWheel(Mine(), ServerClock::Instance());
    const uint free = vip ? vip->uFreeBlessTime : 0, done = data.usTodayBlessTimes;
    // Without a wheel the turn is shown as free and there are no prizes.
    const Blessing next = wheel ? GetBlessing(Mine(), *wheel) : Blessing{.isFree = true};
    const bool isFree = next.isFree;
    _uBlessCostGem = next.diamonds;
    _txtLeft->Until(ServerClock::Instance().GetServerTodayEndTime());
    // With 1 of 3 free turns used it reads 1/3; when the next one isn't free, only the count of
    // today.
    _txtToday->FormatFill(isFree ? Format("{0}/{1}", {done, free}) : std::to_string(done));
    _txtScore->FormatFill(data.uScore);
    _txtFree->SetActive(isFree);
    _tfPrice->SetActive(!isFree);
    const auto lot = Tables().GetItemData(next.idLot);
    _tfPrice->Bind<Image>("icon")->SetSprite(lot ? lot->GetIcon() : guiManager::GetMoneyIconByType(eMoneyDiamond));
    // With a lot in hand the field shows how many he holds against the one needed, otherwise the
    // price in diamonds.
    _tfPrice->Bind<Label>("text")->SetText(
        lot ? Format("{0}/1", {Mine().GetBackpack().QueryItemAmount(lot->id)}) : std::to_string(_uBlessCostGem));
    _tfPrice->Bind<Label>("text")->SetColor(Me()->uDiamonds >= _uBlessCostGem ? White : Color{1, 0, 0});

    std::vector<Shared<Item>> prizes;
    if (wheel)
        for (const RouletteItem& prize : wheel->vecItem) {
            prizes.push_back(Item::New(prize.idData));
            prizes.back()->SetOverlayNum(int(prize.uAmount));
        }
    _wheel->Show(prizes);
    ShowSteps(*activity);
}

void uiBlessPage::ShowSteps(const SpecialActivityData& activity) {
    const uint value = Me()->arrSpecialActivity[eSUATBless];
    const std::string title = Tables().GetGameTextByORG("祈福{0}次");
    std::vector<Reward> rows;
    float fill = 0;
    // Only the first goal not yet reached may add a part to the bar; the ones behind it add
    // nothing.
    bool isClimbing = true;
    for (uint step = 0; step < STEPS; ++step) {
        const uint goal = activity.arrStepConditionData[step], before = step ? activity.arrStepConditionData[step - 1] : 0;
        if (value >= goal) fill += 1.f / STEPS;
        else if (std::exchange(isClimbing, false)) fill += float(value - std::min(before, value)) / float(goal) / STEPS;
        // The panel may have fewer goal labels than there are steps.
        if (step < _arrGoal.size()) _arrGoal[step]->SetText(std::to_string(goal));
        rows.push_back({.title = Format(title, {goal}),
            .note = Format("{0}/{1}", {value, goal}),
            .idDropTable = activity.arrStepReward[step],
            .state = Reward::Of(GetActivityStep(*Me(), activity, step, value)),
            .click = [step] { guiManager::AskReward(actionSpecialActivityGetReward, eSUATBless, step); }});
    }
    _imgFill->SetFill(fill);
    _rows->Show(std::move(rows));
}

void uiBlessPage::OnClickBlessGo() {
    if (!guiManager::CheckBagRoom()) return;
    // A cost of 0 passes with any amount, so free turns and lots need no branch of their own.
    if (Me()->uDiamonds < _uBlessCostGem) return guiManager::ShowTip(Red, guiManager::GetGameText(101));
    // The lock comes before the request, so a quick second tap can't send another one.
    _btnGo->SetInteractable(false);
    Server().Request_Action(actionRoulette, eRouletteTypeBless, 1, 0, Me()->uDiamonds);
    Restart(5, &uiBlessPage::Unlock);  // refused, or the link is lost
}

void uiBlessPage::OnBlessResult(Shared<_stEquipItem> item) {
    // A hidden page drops the result, and OnEnable unlocks the button when he comes back.
    if (!Object()->IsActiveInTree()) return;
    // The answer is here, so the timer of this turn must not run on into the next one.
    Cancel(&uiBlessPage::Unlock);
    LetRead(_btnGo);  // the next one needn't wait until the arrow rests, but a second tap pays for nothing
    _wheel->Turn(item ? item->idData : 0);
    // The window waits 5.2 seconds for the wheel. The lambda holds the item until then, and
    // listWon is filled just before the window opens.
    if (item)
        After("won", 5.2f, [item] {
            GameKernel::Instance().listWon = {item};
            guiManager::Open(eDlgCommonShow, eResultWon, 143);
        });
}

}
