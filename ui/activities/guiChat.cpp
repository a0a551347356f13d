/*
 * Shows the lines of one channel and sends the player's own. The selected tab picks an entry of
 * s_tabs, and with it both the channel and the lock; OnUpdateUI counts the lines in SocialCache,
 * and each row fetches its own when the list asks for it. _lines and _last carry over what the
 * previous refresh saw, so new lines can be told from old; setting _lines to 0 makes the next
 * refresh jump to the end. A sent line is kept in _strUnheard until it comes back from the server,
 * and returns to the field if the link breaks first.
 */
#include "guiChat.h"
#include "app/Encoding.h"
#include "app/Format.h"
#include "data/eLockType.h"
#include "engine/engine.h"
#include "engine/read.h"
#include "net/SocialCache.h"
#include "net/actions/Platform.h"
#include "net/actions/Social.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include <algorithm>
#include <charconv>
#include <utility>

namespace game {

// Indexed by the tab, so the order must be that of the tabs in the window and of _arrIcon, whose
// icon i lights up on tab i.
static constexpr struct {
    eChatChannel channel;
    eLockType lock;
} s_tabs[] = {{eCCServer, eLTRank}, {eCCWorldGobal, eLTGodEquip}, {eCCGuild, eLTRank}, {eCCPrivate, eLTRank}};

class uiChatCell : public ListRow {  // one line
    void ScrollCellIndex(int idx) override;
    Ref<SceneObject> _imgOwn = Bind("image(Own)");
    std::array<Ref<SceneObject>, 4> _arrIcon = {Bind("image(Local)"), Bind("image(World)"), Bind("image(Guild)"), Bind("image(Lan)")};
    Ref<Label> _txt = Bind("text");
};

static Registered<guiChat, uiChatCell> registered;

constexpr double PAUSE = 3;  // seconds between two lines
// Blank rows below the last line; a row that finds no talk makes itself invisible.
constexpr int EMPTY_ROWS = 5;

uint guiChat::GetChatChannel() const { return s_tabs[GetChatTabIdx()].channel; }

void guiChat::OnLoad() {
    // The count belongs to the channel just left and says nothing about the new one.
    _tabs->OnSelect([this](int) { _lines = 0, UpdateUIInfo(); });
    Bind<Button>("Button(Send)")->OnClick([this] { OnClickSendChat(); });
    SocialCache::onTalk.Connect(this, [this](const MSG_INFO_TALK& talk) {
        if (Me() && std::ranges::count(talk.listTalkInfo, Me()->idRole, [](const auto& line) { return line->idTalker; }))
            _strUnheard.clear();
    });
    Network::onLinkLost.Connect(this, [this] {
        constexpr double longest = 60;  // seconds until a dead link is noticed. What is older was refused
        // The field must be empty, or a line being typed would be lost. The exchange empties the
        // memory, so the same line isn't offered twice. Sent 20 seconds ago it comes back, sent 70
        // seconds ago it doesn't.
        if (Clock::RealTime() - _fLastSendTime < longest && _inputChat->Text().empty()) _inputChat->SetText(std::exchange(_strUnheard, ""));
    });
}

void guiChat::Show() {
    _lines = 0;
    uiGameWnd::Show();
    const Ref<SceneObject> widget = Find("image(Widget)");
    widget->SetAnchoredPosition({1080, 0});
    Tween::MoveAnchored(widget, {}, .2f);
}

void guiChat::OnUpdateUI() {
    const auto line = [this](int i) { return SocialCache::Instance().GetChatInfoByIDX(GetChatChannel(), uint(i)); };
    const int lines = int(SocialCache::Instance().GetChatListAmount(GetChatChannel()));
    const auto last = line(lines - 1);
    // Worked out before _lines and _last change below. If 50 lines were there and row 49 is out of
    // view, a new one leaves the list where it is; if row 49 is in view, the list follows.
    const bool isReading = _lines && (last == _last || !_lvTalk->ShownRow(_lines - 1));
    // Counts from the old end back to where the old last line is now. In a channel full at 50, two
    // new lines push it from 49 to 47, so 49 and 48 differ and two rows are dropped. If the
    // channel merely grew, it still stands at 49 and none is.
    for (int i = _lines; i-- && line(i) != _last;) _lvTalk->Drop(1);  // a full channel loses its oldest line with each new one
    _lines = lines, _last = last;
    // An empty channel gets no blank rows either.
    _lvTalk->Refresh(lines ? lines + EMPTY_ROWS : 0);
    if (!isReading) _lvTalk->ScrollTo(lines - 1);  // the last ones are the news
    const std::string lock = guiManager::GetSystemOpenTip(s_tabs[GetChatTabIdx()].lock);  // told before he has written a line in vain
    _txtHint->Get<Label>()->SetText(lock.empty() ? _txtHint->GetORGTxt() : lock);
}

// "GMADD COIN 500 0": for developers. The server looks whether he may.
static void SendCommand(std::string_view text) {
    static const std::map<std::string_view, uint> types = {{"ITEM", eGMItem}, {"DIAMOND", eGMDiamond}, {"COIN", eGMCoin},
        {"SCOIN", eGMFriendCoin}, {"ECOIN", eGMExpeditionCoin}, {"PVPCOIN", eGMPvpCoin}, {"GCOIN", eGMGuildCoin}, {"SCORE", eGMScore},
        {"EXP", eGMExp}, {"ALLCOIN", eGMAllCoins}, {"DICE", eGMDice}, {"VIPLEV", eGMVipLevel}, {"GOTOLEV", eGMMapLevel},
        {"CONTINUELOGIN", eGMLoginDays}, {"SHILIAN", eGMTrial}, {"PASSCARD", eGMPasscardScore}};
    const std::vector<std::string_view> words = Words(text);
    const auto number = [&](size_t i) {
        // from_chars leaves the value alone when it finds no digits, so "COIN abc" gives 0 and is
        // not sent, while "COIN 500" goes out with 500 and 0.
        uint value = 0;  // stays so when there is none
        if (i < words.size()) std::from_chars(words[i].data(), words[i].data() + words[i].size(), value);
        return value;
    };
    const auto type = types.find(words.empty() ? "" : words[0]);
    const uint value = number(1), more = number(2);
    if (type == types.end() || !value) return;
    Server().Request_Action(actionGM, type->second, value, more);
    Log::Info(Format("GM Send type:{0}, value:{1}.", {type->second, value}));
}

void guiChat::OnClickSendChat() {
    if (!guiManager::CheckSystemOpen(s_tabs[GetChatTabIdx()].lock, true)) return;
    if (Clock::RealTime() - _fLastSendTime < PAUSE) return;
    _fLastSendTime = Clock::RealTime();
    // Counted in bytes and not in characters: of Chinese ones, at three bytes each in UTF-8, 85
    // fit.
    constexpr size_t bytesOnTheLink = 256;
    const std::string text(ShortenUtf8(_inputChat->Text(), bytesOnTheLink));
    if (text.empty()) return;
    _lines = 0;  // he wants to see his own
    constexpr std::string_view command = "GMADD ";
    // The blank belongs to the prefix, and something must follow it; "GMADD " alone goes out as an
    // ordinary line. A command isn't remembered in _strUnheard.
    if (text.size() > command.size() && text.starts_with(command)) SendCommand(std::string_view(text).substr(command.size()));
    else Server().Request_Chat(Me()->idRole, GetChatChannel(), _strUnheard = text, Me()->szName, 0);
    _inputChat->SetText("");
}

void uiChatCell::ScrollCellIndex(int idx) {
    const auto wnd = guiManager::GetWnd<guiChat>();
    const auto talk = SocialCache::Instance().GetChatInfoByIDX(wnd->GetChatChannel(), uint(idx));
    Object()->SetAlpha(talk ? 1 : 0);
    for (size_t i = 0; i < _arrIcon.size(); ++i) _arrIcon[i]->SetActive(talk && i == wnd->GetChatTabIdx());
    _imgOwn->SetActive(talk && Me() && talk->idTalker == Me()->idRole);
    if (!talk) return _txt->SetText("");
    std::string text = Tables().FilterBadName(talk->szContext);
    std::ranges::replace(text, ' ', '_');
    // Name and text are escaped because the label reads tags, such as the colour put round the
    // name here; what a player types should appear as text.
    _txt->SetText(Format("<color=#2DBAF3ff>{0}</color>:{1}", {Label::Escape(talk->szTalker), Label::Escape(text)}));
}

}
