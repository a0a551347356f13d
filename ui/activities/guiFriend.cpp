// Friends, who asks to be one, whom the player has asked, and the search for others.
#include "app/Number.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Holds the tabs and the search field; the rows ask it for the selected tab and draw themselves
// from SocialCache. So a change to the cache followed by UpdateUIInfo is how a tap becomes
// visible.
class guiFriend : public uiGameWnd {
public:
    int GetTabIdx() const { return std::max(_tabs->GetSelected(), 0); }
    static bool IsNumber(const std::string& text) {
        // An empty text needs its own test, as all_of is true when there is nothing to look at.
        return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
    }
    bool IsRedPointLogic(uint index) override;

private:
    void OnLoad() override {
        _tabs->OnSelect([this](int) { _list->ScrollToTop(), UpdateUIInfo(); });
        Bind<Button>("Button(Search)")->OnClick([this] { OnClickSearch(); });
    }
    void OnUpdateUI() override;
    void OnClickSearch();
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<ListView> _list = Bind("List");
    Ref<SceneObject> _tfSearch = Bind("search");
    Ref<TextField> _field = Bind("search/field");
};

class uiFriendCell : public ListRow {
    void ScrollCellIndex(int idx) override;
    void Show(const _stPlatformFriend& who, int page);
    void ShowFound(const _stRankPlayerBase& who);
    // Shows one button and gives it its task for this entry.
    void Offer(const char* button, Call call);
    // By value, since the record the number came from is the one being deleted.
    void Leave(uint idFriend);  // rejected, or asked no longer
    void Update() { uiGameWnd::Of(Object())->UpdateUIInfo(); }
    Ref<Image> _imgFace = Bind("face/icon");
    Ref<Label> _txtName = Bind("text (Name)"), _txtLevel = Bind("text(Level)"), _txtPower = Bind("text(Power)"),
               _txtOnline = Bind("text(Online)"), _txtVip = Bind("text(Vip)");
    std::vector<Ref<Button>> _arrButton = Bind("buttons")->GetBelow<Button>();
};

static Registered<guiFriend, uiFriendCell> registered;

enum Page { Friends, Invited, Asked, Found };
// Indexed by the page. Found has no entry here, so it must be sorted out before the table is read.
static constexpr eFriendSNSFlag s_relation[] = {eFriendSNSTogether, eFriendSNSInvite, eFriendSNSAdd};

static bool IsAsked() { return SocialCache::Instance().GetFriendAmount(eFriendSNSInvite); }
// A flag other than 0 on a friend's record is a gift still to be collected.
static bool HasGift() {
    const SocialCache& social = SocialCache::Instance();
    return AnyBelow(social.GetFriendAmount(eFriendSNSTogether),
        [&](uint i) { return social.GetFriendByIdx(eFriendSNSTogether, i)->ucFlag != 0; });
}
// The same two questions that put points on the tabs Invited and Friends.
bool guiFriend::IsRedPointLogic(uint) { return IsAsked() || HasGift(); }

void guiFriend::OnUpdateUI() {
    const SocialCache& social = SocialCache::Instance();
    const bool isSearch = GetTabIdx() == Found;
    _tfSearch->SetActive(isSearch);
    // Found counts the search results; the other tabs count the records of their relation.
    _list->Refresh(int(isSearch ? social.GetFriendSearchResultAmount() : social.GetFriendAmount(s_relation[GetTabIdx()])));
    _tabs->ShowRedPoints([](int tab) { return tab == Invited ? IsAsked() : tab == Friends && HasGift(); });
}

void guiFriend::OnClickSearch() {
    std::string number = _field->Text();
    // Blanks are dropped before the check, so "12 34" is searched as 1234.
    std::erase(number, ' ');
    if (!IsNumber(number)) return guiManager::ShowTip(Red, Tables().GetGameTextByORG("输入玩家编号"));
    // Too many digits make strtoull return its greatest value instead of wrapping round to some
    // other player's number.
    Server().Request_World_Action(actionWCPlayerSearch, Limit<uint>(std::strtoull(number.c_str(), nullptr, 10)));
}

void uiFriendCell::Offer(const char* name, Call call) {
    const Ref<Button> button = Find(name);
    button->SetActive(true);
    uiGameWnd::SetClick(button, std::move(call));
}

void uiFriendCell::ScrollCellIndex(int idx) {
    // A row is filled again for other entries and tabs, so what the last one offered goes first.
    // Show and ShowFound then switch on what fits.
    for (const auto& button : _arrButton) button->SetActive(false);
    const int page = uiGameWnd::Of(Object())->Get<guiFriend>()->GetTabIdx();
    if (page == Found) {
        if (const auto found = SocialCache::Instance().GetFriendSearchPlayerInfoByIdx(uint(idx))) ShowFound(*found);
    } else if (const auto who = SocialCache::Instance().GetFriendByIdx(uint(s_relation[page]), uint(idx))) Show(*who, page);
}

void uiFriendCell::ShowFound(const _stRankPlayerBase& who) {
    // Another tab may have left it on in this row.
    _txtVip->SetActive(false);
    _imgFace->SetSprite(guiManager::GetPlayerFaceIcon(who.ucFace));
    _txtName->SetText(Label::Escape(who.szName));
    _txtLevel->SetText(Format("Lv. {0}", {who.uLevel}));
    _txtPower->SetText(std::to_string(who.uPower));
    _txtOnline->SetText(Tables().GetGameTextByORG("在线"));
    // Copied, because the tap comes long after the reference to the result is gone.
    const uint id = who.idRole;
    // No button for the player himself or for someone who already has a record among the friends.
    if (SocialCache::Instance().GetFriend(id) || (Me() && id == Me()->idRole)) return;
    Offer("buttons/Button(Add)", [this, id] {
        Server().Request_World_Action(actionC2WFriendFriendAdd, id);
        Find("buttons/Button(Add)")->SetActive(false);  // his entry is on its way
        guiManager::ShowTip(Green, Tables().GetGameTextByORG("好友申请已发送"));
    });
}

void uiFriendCell::Leave(uint idFriend) {
    SocialCache::Instance().DeleteFriend(idFriend);
    // Rejecting and withdrawing are the same request. The record is gone from the cache before the
    // refresh, so the list is one shorter at once.
    Server().Request_World_Action(actionC2WFriendDelete, idFriend);
    Update();
}

// Each tab offers what its relation allows; the face, name and numbers below are common to all
// three.
void uiFriendCell::Show(const _stPlatformFriend& who, int page) {
    // The entry itself, to be changed on a tap; who can only be read.
    const auto record = SocialCache::Instance().GetFriend(who.idRole);
    const uint id = who.idRole;
    const auto ask = [&](const char* button, uint action, auto change) {  // what the server will do is done here at once
        // Captures copies, since ask and its parameters are gone by the time of the tap. The
        // change comes before the refresh, so the row is redrawn from the new state and the button
        // used doesn't return.
        Offer(button, [this, record, id, action, change] {
            change(*record);
            Server().Request_World_Action(action, id);
            Update();
        });
    };
    switch (page) {
    case Friends:
        // One gift a day for each friend: days are compared, not hours. The tap sets the time to
        // now, both days are then equal and the button stays away until the day changes.
        if (who.GiftDay(who.uLastGiftTime) != who.GiftDay(Now()))
            ask("buttons/Button(Send)", actionW2CFriendSendGift, [](auto& one) { one.uLastGiftTime = Now(); });
        if (who.ucFlag) ask("buttons/Button(Get)", actionC2WFrienRecieveGift, [](auto& one) { one.ucFlag = 0; });
        break;
    case Invited:
        // With its new relation the record leaves this tab and is counted under Friends.
        ask("buttons/Button(Accept)", actionW2CFriendInviteOk, [](auto& one) { one.ucSNS = eFriendSNSTogether; });
        Offer("buttons/Button(Reject)", [this, id] { Leave(id); });
        break;
    case Asked: Offer("buttons/Button(Cancel)", [this, id] { Leave(id); });
    }
    // Level 0 hides the label, though its text is still set.
    _txtVip->SetActive(who.ucVipLevel);
    _txtVip->SetText(guiManager::GetGameText(275, who.ucVipLevel));
    _imgFace->SetSprite(guiManager::GetPlayerFaceIcon(who.ucFace));
    _txtName->SetText(Label::Escape(who.szName));
    _txtLevel->SetText(Format("Lv. {0}", {who.usLevel}));
    _txtPower->SetText(std::to_string(who.uPower));
    _txtOnline->SetText(Tables().GetGameTextByORG(who.ucOnline ? "在线" : "离线"));
}

}
