// Gifts for the time of the day that the player spends here, and a tree that gives coins when it is shaken.
#include "actors/Claims.h"
#include "actors/GlobalFunctions.h"
#include "app/Number.h"
#include "app/Pace.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "net/GameKernel.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiRewards.h"

namespace game {

// Shows a row per time step and a running clock. The time comes from GameKernel whenever it is
// needed, so the states of the rows are as old as the last UpdatePage, while OnFrame renews the
// clock.
class uiOnlinePage : public uiPage {
    // Asks about the step that comes next to be claimed; later steps do not matter here.
    bool IsDue() override { return GetOnlineGift(*Me(), Me()->ucTodayOnlineRewardStep, Seconds()) == Gift::Due; }
    static uint Seconds() { return Whole<uint>(GameKernel::Instance().GetTodayOnlineTime()); }
    void UpdatePage() override;
    void ShowTime();
    void OnFrame() override {
        if (!Each(.2)) return;
        ShowTime();
        // The exchange keeps the new state and compares it with the old one, so the whole window
        // is refreshed once per change and not five times a second. As _bDue starts as false, a
        // gift that already waits causes one refresh at the first check.
        if (const bool isDue = IsDue(); isDue != std::exchange(_bDue, isDue)) Wnd()->UpdateUIInfo();  // the next step is reached just now
    }
    Ref<languageSwitch> _txtTime = Bind("text(Time)");
    Ref<uiRewards> _rows = Bind("List");
    bool _bDue = false;
};

void uiOnlinePage::ShowTime() {
    _txtTime->FormatFill(guiManager::GetOverlayColorString(GlobalFunctions::FormatLeaveTime(Seconds(), true), true));
}

void uiOnlinePage::UpdatePage() {
    const WelfareConfig& config = Tables().GetWelfareConfig();
    std::vector<Reward> rows;
    // The times are divided by 60 to give minutes, so 300 reads as 5. Row i takes the drop table
    // at the begin id plus i, so the tables must follow each other in the order of the times. The
    // request names no step.
    for (uint i = 0; i < config.arrOnlineTime.size(); ++i)
        rows.push_back({.title = Format(Tables().GetGameTextByORG("在线{0}分钟"), {config.arrOnlineTime[i] / 60}),
            .idDropTable = config.idOnlineRewardDroptableBegin + i,
            .state = Reward::Of(GetOnlineGift(*Me(), i, Seconds())),
            .click = [] { guiManager::AskReward(actionOnlineReward); }});
    _rows->Show(std::move(rows));
    ShowTime();
}

// Takes the free shakes, the price, the daily limit and the next box from Tree(), which is worked
// out anew at each use because it depends on the time.
class uiLuckTreePage : public uiPage {
    void OnLoad() override {
        _btnGo->OnClick([this] { OnClickLuckTreeGo(); });
        _btnGiftbox->OnClick([this] { OnClickLuckTreeGiftbox(); });
    }
    bool IsDue() override { return Me()->usTodayLuckTreeTime < Tree().free; }
    void UpdatePage() override;
    void OnClickLuckTreeGo();
    void OnClickLuckTreeGiftbox();
    static LuckTree Tree() { return GetLuckTree(Mine(), Now()); }
    static std::string GetVipHint();

    Ref<SceneObject> _tfTree = Bind("tree");
    Ref<Label> _txtPrice = Bind("image (Gem)");
    Ref<Button> _btnGo = Bind("Button(GO)"), _btnGiftbox = Bind("Button(Giftbox)");
    Ref<languageSwitch> _txtFree = Bind("text(Free)"), _txtToday = Bind("text(Today)"), _txtMonthCard = Bind("text(MonthCard)"),
                        _txtGiftbox = Bind("text(Giftbox)");
    bool _isBoxDue = false;
};

// The current level must exist in the tables, which UpdatePage checks before it calls this. The
// search ends at the first level without data. If the current level adds 2 shakes and the next two
// add 2 and 5, the hint names the second of them with 3 more.
std::string uiLuckTreePage::GetVipHint() {  // the next level that has more
    const uint level = Me()->ucVipLevel;
    const auto held = Tables().GetVipData(level);
    for (uint next = level + 1; const auto vip = Tables().GetVipData(next); ++next)
        if (vip->uLuckTreeAddTimes > held->uLuckTreeAddTimes)
            return guiManager::GetGameText(272, vip->uLevel, vip->uLuckTreeAddTimes - held->uLuckTreeAddTimes);
    return "";
}

void uiLuckTreePage::UpdatePage() {
    const _stPlayerData& data = *Me();
    if (!Tables().GetVipData(data.ucVipLevel)) return;
    const LuckTree tree = Tree();
    const uint shakes = data.usTodayLuckTreeTime;
    _txtMonthCard->SetActive(!HasMonthCard(Mine(), Now()));
    _txtMonthCard->FormatFill(Tables().GetWelfareConfig().uLuckTreeFreeTimesPerdayMonthCard);
    _txtToday->FormatFill(guiManager::GetOverlayColorString(Format("{0}/{1}", {shakes, tree.most}), shakes < tree.most), GetVipHint());
    _txtFree->SetActive(!tree.price);
    // The min stops the count at 0: with 3 free shakes and 4 done, the unsigned subtraction would
    // wrap.
    _txtFree->FormatFill(tree.free - std::min(shakes, tree.free));
    _txtPrice->SetActive(tree.price);
    _txtPrice->SetText(Format("<sprite=0>×{0}", {tree.price}));

    // The tween is touched when the state flips and not at each update, which would start the
    // pulse over. The scale is set back to 1 because a stopped tween can leave the button between
    // 1 and 1.05.
    if (const bool isDue = shakes >= tree.boxAt; isDue != std::exchange(_isBoxDue, isDue)) {  // or it pulses on
        Tween::Stop(_btnGiftbox);
        _btnGiftbox->Object()->SetLocalScale(1);
        if (isDue) Tween::Scale(_btnGiftbox, 1.05f, .75f).Loop(Loop::Restart);
    }
    // NONE marks that no further box is to come today. It is tested before the countdown, so it
    // does not end up in the subtraction.
    if (tree.boxAt == NONE) return _txtGiftbox->Get<Label>()->SetText(Tables().GetGameTextByORG("今日已领取"));
    if (shakes < tree.boxAt) return _txtGiftbox->FormatFill(tree.boxAt - shakes);
    _txtGiftbox->Get<Label>()->SetText(guiManager::GetGameText(273));
}

void uiLuckTreePage::OnClickLuckTreeGo() {
    if (!Tables().GetVipData(Me()->ucVipLevel)) return;
    const LuckTree tree = Tree();
    // A free shake has a price of 0, so this test passes even without diamonds. When both tests
    // fail, the player is told about the diamonds and not the limit.
    if (Me()->uDiamonds < tree.price) return guiManager::ShowTip(Red, guiManager::GetGameText(101));
    if (Me()->usTodayLuckTreeTime >= tree.most) return guiManager::ShowTip(Red, guiManager::GetGameText(158));
    // The flag tells the server whether this shake is meant as a free one.
    Server().Request_Action(actionLuckTree, !tree.price);
    // Counts the shake just asked for: with 3 free ones and 2 done, 2 + 1 reaches 3 and the free
    // ones are used up. It holds for the paid shakes after that too.
    if (Me()->usTodayLuckTreeTime + 1u >= tree.free) LetRead(_btnGo);  // the next one has a price
    Tween::Shake(_tfTree, .5f, {3, 3, 0}, 20);
}

void uiLuckTreePage::OnClickLuckTreeGiftbox() {
    const _stPlayerData& data = *Me();
    // At the threshold the click claims the box; before it, the click shows what the next box
    // holds. That box is the begin id plus the boxes already taken today, and if no such table
    // exists the click does nothing.
    if (data.usTodayLuckTreeTime >= Tree().boxAt) return guiManager::AskReward(actionLuckTreeGetGiftboxReward);
    const uint idBox = Tables().GetWelfareConfig().idLuckTreeGiftboxDroptableBegin + data.ucLuckyTreeTodayRewardGetStep;
    if (Tables().GetDropTableData(idBox)) guiManager::Open(eDlgGiftBoxInfo, 0, idBox);
}

static Registered<uiOnlinePage, uiLuckTreePage> registered;

}
