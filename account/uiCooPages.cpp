// The pages of the operator's activities.
#include "AccountRules.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "app/ChannelInterface.h"
#include "data/GameConfig.h"
#include "engine/device.h"
#include "guiCooActivity.h"
#include "net/ServerList.h"
#include "net/actions/Platform.h"
#include "net/eMyRoleMask.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiReader.h"
#include <charconv>

namespace game {

// What the pages share: the player's flags, the window that sends their requests, and the market
// link, which stays shut on Chinese channels.
class uiCooPage : public uiPage {
protected:
    static bool Has(uint bit) { return guiCooActivity::HasFlag(bit); }
    Ref<guiCooActivity> Activities() const { return Wnd()->Get<guiCooActivity>(); }
    static void OpenMarket() {
        if (!ChannelInterface::IsChinaChannel()) Application::OpenUrl(ChannelInterface::GetMarketUrl());
    }
};

class uiCooNotice : public uiCooPage {
    void OnLoad() override {
        Bind<Button>("Button(Service)")->OnClick([] { ChannelInterface::OpenService(); });
    }
    void UpdatePage() override { _txtNotice->SetText(ServerList::Instance().GetNotice()); }
    Ref<uiReader> _txtNotice = Bind("text(Notice)");
};

// Who shares the game each day opens chests

class uiCooShare : public uiCooPage {
    void OnLoad() override {
        // The chest's number is dropped, because the request names no chest.
        _chests->OnClaim([](int) { OnClickChest(); });
        _btnShare->OnClick([] { guiCooActivity::ShareCode(); });
    }
    void UpdatePage() override;
    static void OnClickChest();
    Ref<uiChests> _chests = Bind("track");
    Ref<languageSwitch> _txtTimes = Bind("text(Times)");
    Ref<Button> _btnShare = Bind("Button(Share)");
};

// Shows one round of chests, and starts the next only when all of this one are taken. Take steps
// 1, 3, 5 with four chests taken: first is 4 / 3 * 3 = 3, so the chests numbered 3 to 5 are shown.
void uiCooShare::UpdatePage() {
    const auto& steps = Tables().GetGameConfig().arrSharedRewardStep;
    const uint count = uint(steps.size()), taken = Me()->uSharedRewardStep, first = count ? taken / count * count : 0;
    const Cycle cycle = GetShareChests(Mine());
    // Counted over all rounds like taken: one round done and two chests reached in the next make 2
    // + 3 * 1 = 5. In the example above, chest 3 is then taken, 4 is open to claim and 5 isn't
    // reached.
    const uint reached = cycle.reached + count * cycle.done;
    std::vector<Chest> chests;
    for (uint i = 0; i < count; ++i) {
        const Chest::State state = Chest::StateOf(first + i < reached, first + i < taken);
        // Only the place within the round counts, so the rewards repeat in each round.
        const uint idReward = Tables().GetGameConfig().idSharedRewardStepDroptableBegin + i;
        // Labels run on from round to round: in the second, steps 1, 3, 5 read 6, 8, 10. With no
        // steps the loop doesn't run, and back() isn't called on an empty list.
        chests.push_back({std::to_string(steps[i] + steps.back() * (first / count)), state, idReward});
    }
    _chests->Show(cycle.fill, chests);
    _txtTimes->FormatFill(Me()->uSharedTimes);
    const bool isDone = Has(eMRPerdayShared);
    _btnShare->Get<uiButtonDisable>()->SetDisable(isDone);
    _btnShare->Find("red")->SetActive(!isDone);
}

void uiCooShare::OnClickChest() {
    constexpr uint places = 5;  // for things alone: a full bag of gear doesn't matter
    if (Mine().GetBackpack().GetEmptySlotAmount() >= places) Server().Request_Action(actionGetAccumulateSharedReward);
    else guiManager::ShowTip(Green, guiManager::GetGameText(242));
}

// Friends who came by the player's code

class uiCooForUs : public uiCooPage {
    // Must rise from left to right, as ShowScores takes the last step got for the number reached.
    // Step i pays from drop table OfScores + i, so the five use 80301 to 80305.
    static constexpr uint _COO_RECOMMEND_SCORES_STEP_[] = {50, 200, 500, 1000, 3000};
    static constexpr uint OfBinding = 80201, OfDay = 80202, OfScores = 80301;  // drop tables

    void OnLoad() override;
    void UpdatePage() override;
    void ShowScores();
    void OnClickCopy();
    void OnClickBind();

    Ref<SceneObject> _tfReferral = Bind("Referral"), _tfInvite = Bind("Invite"), _tfDay = _tfInvite->Bind("day"),
                     _btnInviteBoard = _tfInvite->Bind("Button(Board)");
    Ref<Label> _txtCode = Bind("text(Code)"), _txtScore = Bind("text(Score)"), _txtUrl = Bind("text(Url)");
    Ref<TextField> _inputCode = Bind("Input(Code)");
    Ref<Button> _slotReferral = _tfReferral->Bind("item"), _slotDay = _tfDay->Bind("item");
    Ref<Image> _imgScores = Bind("scores/fill");
    std::vector<Ref<SceneObject>> _arrStep = Bind("steps")->Children();
};

void uiCooForUs::OnLoad() {
    for (const auto& button : Bind("share")->GetBelow<Button>()) button->OnClick([] { guiCooActivity::ShareCode(); });
    Bind<Image>("Button(Scan)/image")
        ->SetSprite(guiManager::LoadIcon(ChannelInterface::IsDownloadChannel("KUAIBAO") ? "icon/scan_kuaibao" : "icon/scan"));
    for (const char* copy : {"Button(CopyCode)", "Button(CopyUrl)"}) Bind<Button>(copy)->OnClick([this] { OnClickCopy(); });
    for (const auto& block : {_tfReferral, _tfInvite}) block->Bind<Button>("Button(Board)")->OnClick(OpenMarket);
    Bind<Button>("Button(Bind)")->OnClick([this] { OnClickBind(); });
    Bind<Button>("Button(Day)")->OnClick([] {
        // Nothing is sent once the flag is set. The click doesn't set it here, so the page changes
        // only when the flag does.
        if (!Has(eRecommendPerdayReward)) Server().Request_Action(actionSetCOOFlag, eRecommendPerdayReward);
    });
}

// Until a friend's code is bound the page offers the binding and its reward; from then on it shows
// the invitation with the daily gift. Once that gift is taken, the market button takes its place,
// except on Chinese channels.
void uiCooForUs::UpdatePage() {
    const bool isBound = Has(eRecommendGetReward), isDayTaken = Has(eRecommendPerdayReward);
    _tfReferral->SetActive(!isBound);
    _tfInvite->SetActive(isBound);
    _tfDay->SetActive(!isDayTaken);
    _btnInviteBoard->SetActive(isDayTaken && !ChannelInterface::IsChinaChannel());
    Wnd()->UpdateRewardSlot(OfBinding, {_slotReferral});
    Wnd()->UpdateRewardSlot(OfDay, {_slotDay});
    _txtCode->SetText(guiCooActivity::GetCode());
    _txtUrl->SetText(Label::Escape(ChannelInterface::GetMarketUrl()));
    ShowScores();
}

// While the score isn't known the text stays blank and no step counts as got, which keeps the
// NoScore value from being compared as a real score.
void uiCooForUs::ShowScores() {
    const uint score = Activities()->GetForusScores();
    const bool isKnown = score != guiCooActivity::NoScore;
    _txtScore->SetText(isKnown ? std::to_string(score) : "");
    uint reached = 0;
    // The layout may hold more or fewer steps than the table; the shorter of the two sets the
    // limit.
    for (uint i = 0; i < std::min(_arrStep.size(), std::size(_COO_RECOMMEND_SCORES_STEP_)); ++i) {
        const bool isGot = isKnown && score >= _COO_RECOMMEND_SCORES_STEP_[i];
        if (isGot) reached = i + 1;
        Wnd()->UpdateRewardSlot(OfScores + i, {Ref<Button>(_arrStep[i]->Find("item"))});
        _arrStep[i]->Find<Label>("text")->SetText(std::to_string(_COO_RECOMMEND_SCORES_STEP_[i]));
        _arrStep[i]->Find("got")->SetActive(isGot);
    }
    // The bar moves by whole steps, a fifth for each of five: a score of 600 has passed 50, 200
    // and 500 and fills .6.
    _imgScores->SetFill(.2f * float(reached));
}

void uiCooForUs::OnClickCopy() {
    Clipboard::SetText(guiManager::GetGameText(2002, _txtCode->Text(), ChannelInterface::GetMarketUrl()));
    guiManager::ShowTip(Green, guiManager::GetGameText(2003));
}

void uiCooForUs::OnClickBind() {
    if (!Me()) return;
    const std::string code = _inputCode->Text();
    const char* const end = code.data() + code.size();
    uint idFriend = 0;
    // The code is a role id in hexadecimal and must be used up to its end: "0001E240" gives
    // 123456, while "0001E24G" stops at the G and is refused. Eight digits are the most that 32
    // bits hold.
    if (code.size() != 8 || std::from_chars(code.data(), end, idFriend, 16).ptr != end)
        return guiManager::ShowTip(Red, Tables().GetGameTextByORG("输入八位邀请码"));
    // Compared as numbers, so one's own code is recognised in small letters, too.
    if (idFriend == Me()->idRole) return guiManager::ShowTip(Red, guiManager::GetGameText(2004));
    // Sent in decimal, not as typed.
    Activities()->RequestCooAction("recommend", std::to_string(idFriend));
}

// Word of new servers

class uiCooNewServer : public uiCooPage {
    void OnLoad() override {
        _btnSubscribe->OnClick([this] { OnClickSubscribe(); });
    }
    void UpdatePage() override {
        _btnSubscribe->SetActive(!Has(eAccountSubscribeNewServer));
        _tfFinished->SetActive(Has(eAccountSubscribeNewServer));
    }
    void OnClickSubscribe() {
        const std::string text = TypedWord(_input->Text());
        // A text of eleven bytes passes by its length alone; any other must look like a mail
        // address.
        if (text.size() == 11 || IsMailAddress(text)) Activities()->RequestCooAction("newserver", text);
        else guiManager::ShowTip(Green, guiManager::GetGameText(2001));
    }
    Ref<TextField> _input = Bind("Input(Contact)");
    Ref<Button> _btnSubscribe = Bind("Button(Subscribe)");
    Ref<SceneObject> _tfFinished = Bind("image(Finished)");
};

// A gift for who follows the game elsewhere

class uiCooLike : public uiCooPage {
    void OnLoad() override {
        for (uint i = 0; i < _arrButton.size(); ++i) _arrButton[i]->OnClick([this, i] { OnClickLikeGo(i); });
    }
    void UpdatePage() override {
        for (uint i = 0; i < _arrButton.size(); ++i) {
            // Of the buttons' parents only one is switched on: index 1 for the Chinese version,
            // index 2 otherwise.
            _arrButton[i]->Object()->Parent()->SetActive(i == (ChannelInterface::IsCN() ? 1 : 2));
            // The flags follow each other in the buttons' order, so button i owns
            // eAccountLikeWechat + i; OnClickLikeGo relies on the same order.
            _arrButton[i]->Find("red")->SetActive(!Has(eAccountLikeWechat + i));
        }
    }
    // The service page opens at each click on any button but the first, even when the gift has
    // been claimed; the request is sent only while the flag is unset.
    void OnClickLikeGo(uint i) {
        if (i) ChannelInterface::OpenService();
        if (!Me() || Has(eAccountLikeWechat + i)) return;
        // Set before the request, so that a second click finds it and sends nothing.
        guiCooActivity::SetFlag(eAccountLikeWechat + i);
        // The service counts from 1: the button at index 1 sends "2".
        Activities()->RequestCooAction("like", std::to_string(i + 1));
    }
    std::vector<Ref<Button>> _arrButton = GetBelow<Button>();
};

static Registered<uiCooNotice, uiCooShare, uiCooForUs, uiCooNewServer, uiCooLike> registered;

}
