/*
 * Runs the window of the operator's activities and its talk with the web service. RequestCooAction
 * posts an action for the present hero; the answer goes to OnAnswer, which finds action and result
 * in a table and then may set a flag, tell the game server, claim a gift letter and show a tip.
 * The flags in the hero's uMyFlag are shared state: answers set them, and the red points are
 * worked out from them. RequestOnLogin must run for a hero before his score is stored, because it
 * makes the key for it.
 */
#include "guiCooActivity.h"
#include "actors/Claims.h"
#include "actors/GlobalFunctions.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/Number.h"
#include "app/StoredAccount.h"
#include "engine/device.h"
#include "net/WebService.h"
#include "net/actions/Platform.h"
#include "net/eMyRoleMask.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"
#include <nlohmann/json.hpp>

namespace game {

static Registered<guiCooActivity> registered;

// Without a hero this is false, which the checks for something due would turn into "due". So
// whoever calls those checks tests Me() first.
bool guiCooActivity::HasFlag(uint bit) { return Me() && IsSet(Me()->uMyFlag, bit); }
void guiCooActivity::SetFlag(uint bit) { Me()->uMyFlag |= Bit(bit); }

std::string guiCooActivity::GetCode(const char* format) {
    // Room for eight hex digits and the closing zero. Role 255 becomes 000000FF with the default
    // format and 000000ff on the shared card.
    char code[9] = "";
    if (Me()) std::snprintf(code, sizeof code, format, Me()->idRole);
    return code;
}
void guiCooActivity::ShareCode() {
    if (!Me()) return;
    guiManager::ShowWnd(eDlgScreenTip);
    guiManager::GetWnd<guiScreenTip>()->ShowRecommend(GetCode("%08x"));
}

// The window

void guiCooActivity::OnLoad() {
    for (const auto& tabs : {_menu, _menuOther}) tabs->OnSelect([this](int) { UpdateUIInfo(); });
}

void guiCooActivity::Show() {
    _menu->Select(0);
    // The first tab is there for everybody, the others only outside the China channel.
    _menuOther->ShowTabs([](int tab) { return !tab || !ChannelInterface::IsChinaChannel(); });
    _menuOther->Select(0);
    uiGameWnd::Show();
}

void guiCooActivity::OnUpdateUI() {
    if (!Me()) return;
    for (const auto& page : GetBelow<uiPage>(Inactive::Skip)) page->UpdatePage();
    UpdateHelpRedPoint();
}

bool guiCooActivity::IsSharingDue() { return !HasFlag(eMRPerdayShared) || GetShareChests(Mine()).due >= 0; }
bool guiCooActivity::IsInvitingDue() { return !HasFlag(eRecommendGetReward) || !HasFlag(eRecommendPerdayReward); }
bool guiCooActivity::IsFollowingDue() {
    return !ChannelInterface::IsChinaChannel() && !HasFlag(ChannelInterface::IsCN() ? eAccountLikeQQ : eAccountLikeFB);
}

bool guiCooActivity::IsRedPointLogic(uint) {
    if (!Me()) return false;
    const bool knowsSomebody = HasFlag(eRecommendGetReward);  // else he isn't reminded outside
    // A hero without eRecommendGetReward still gets the red point on the tab inside, since
    // IsInvitingDue holds for him, but that alone doesn't light the one outside.
    return IsSharingDue() || (knowsSomebody && IsInvitingDue()) || IsFollowingDue();
}

void guiCooActivity::UpdateHelpRedPoint() {
    if (!Me()) return;
    // Both arrays are indexed by the tab's number, so a tab added to a menu needs its entry here,
    // at the same place.
    const bool ofMenu[] = {false, false, false, IsSharingDue(), IsInvitingDue() || IsFollowingDue()};
    const bool ofOther[] = {IsInvitingDue(), false, IsFollowingDue()};
    _menu->ShowRedPoints([&](int tab) { return ofMenu[tab]; });
    _menuOther->ShowRedPoints([&](int tab) { return ofOther[tab]; });
}

// The web service

void guiCooActivity::RequestOnLogin() {
    if (!Me()) return;
    const uint idRole = Me()->idRole;
    const std::string today = Format("VELK_COO_TODAY_{0}", {idRole});
    // The key holds the role's id, so that several heroes on one device keep separate scores.
    _COO_FSCORE_KEY_ = Format("VELK_COO_FSCORE{0}", {idRole});
    const bool isNewcomer = Me()->uMapLevel < 2;
    if (isNewcomer) RequestCooAction("getnewserversubscribereward", "", "", false);
    if (Preferences::Text(today) != guiManager::GetTodayKey()) {
        Preferences::SetText(today, guiManager::GetTodayKey());
        Preferences::Save();
    }
    // Until the service answers, the score of an earlier session stands in. A newcomer has 0 and
    // isn't asked about, and NoScore is left only for a hero with nothing stored.
    _uForusScores = isNewcomer ? 0 : Preferences::Has(_COO_FSCORE_KEY_) ? uint(Preferences::Int(_COO_FSCORE_KEY_)) : NoScore;
    if (!isNewcomer) RequestCooAction("getrecommendscoreorreward", "", "", false);
}

void guiCooActivity::RequestCooAction(const std::string& action, const std::string& data1, const std::string& data2, bool bLoadingHold) {
    // This return comes before the busy mask is shown, so no mask is left waiting for an answer
    // that can't come.
    if (!Me() || StoredAccount::GetUrlRoot().empty()) return;
    std::string account, password;
    StoredAccount::GetAccount(account, password);
    const Json request{{"rc", "cappcoo"}, {"versioncode", GlobalFunctions::APP_VERSION_CODE_}, {"devid", StoredAccount::GetUUID()},
        {"lan", Application::SystemLanguage()}, {"publishchannel", ChannelInterface::GetDownloadChannelInfo()},
        {"pkgname", ChannelInterface::getPackageName()}, {"action", action}, {"idserver", Server().GetServerId()}, {"account", account},
        {"idplayer", Me()->idRole}, {"data1", data1}, {"data2", data2}, {"data3", ""}};
    // The answer may come when the window is gone or another hero plays. The Ref shows the first,
    // and the id taken along at the time of asking shows the second.
    WebService::Post(StoredAccount::GetUrlRoot(), request, 60,
        [self = Ref(this), bLoadingHold, idHero = Me()->idRole](const HttpRequest& asked, const HttpResponse& response) {
            if (!self) return;
            // The mask goes before anything is asked about the hero, or it would stay when he has
            // changed meanwhile.
            if (bLoadingHold) guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(false);
            const bool isHis = Me() && Me()->idRole == idHero;  // not another player's by now
            // OnAnswer throws on a missing field or an unknown like, so it runs inside the guard.
            // An answer for another hero is dropped here; it would set flags and store a score for
            // the wrong one.
            const bool isAnswered = WebService::OnRequestFinish(asked, response) && Engine::Guard("cappcoo", [&] {
                if (isHis) self->OnAnswer(response.text);
            });
            if (!isAnswered && isHis && bLoadingHold) guiManager::ShowTip(Red, guiManager::GetGameText(193));  // he saw that it was asked
            self->UpdateUIInfo();
        });
    if (bLoadingHold) guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(true);
}

static void ClaimMail(uint idMail) { Server().Request_World_Action(actionNewCooMailCTS, idMail); }

// One row of the table: for an action and its result, the flag to set, what else is to be done,
// and the tip. Else and Kind share one value but can't be confused, as Else stands only in res and
// Kind only in flag. With text 0 the tip comes from line.
struct Outcome {
    static constexpr uint Else = ~0u, Kind = ~0u;
    enum Does { Nothing = 0, Tells = 1, Claims = 2 };  // the game server the flag; the letter that brings the gift
    const char* action;
    uint res, flag;  // Kind: the one of what the player likes
    int does;
    uint text;
    const char* line = "";
};
// The first row that fits is taken, so an Else row must stand below the exact rows of its action.
// "like" with result 2 finds the second row; with result 7 it falls to the third, and the tip ends
// in 7.
static constexpr Outcome s_outcomes[] = {
    {"like", 0, Outcome::Kind, Outcome::Tells | Outcome::Claims, 2005},
    {"like", 2, Outcome::Kind, Outcome::Nothing, 2005},
    {"like", Outcome::Else, 0, Outcome::Nothing, 2006},
    {"blindcontact", 0, eAccountBlindContact, Outcome::Tells | Outcome::Claims, 2014},
    {"blindcontact", 1, eAccountBlindContact, Outcome::Nothing, 2007},
    {"blindcontact", Outcome::Else, 0, Outcome::Nothing, 2006},
    {"newserver", 0, eAccountSubscribeNewServer, Outcome::Tells, 2008},
    {"getnewserversubscribereward", 0, 0, Outcome::Claims, 2009},
    {"recommend", 0, eRecommendGetReward, Outcome::Tells | Outcome::Claims, 2010},
    {"recommend", 1, 0, Outcome::Nothing, 314},  // nobody has this code
    {"commandget", 0, 0, Outcome::Claims, 2012},
    {"commandget", 1, 0, Outcome::Nothing, 0, "该兑换码已领取!请查收邮件!"},
    {"commandget", 2, 0, Outcome::Nothing, 0, "该兑换码已过期!"},
    {"commandget", 3, 0, Outcome::Nothing, 0, "没有这个兑换码。祝你生活愉快!"},
};

void guiCooActivity::OnAnswer(const std::string& text) {
    const Json reply = WebService::Read(text);
    if (!Me() || WebService::Text(reply.at("result")) != "success") return;
    const std::string action = WebService::Text(reply.at("action"));
    const uint res = WebService::Number(reply.at("res"));
    if (EqualNoCase(action, "getrecommendscoreorreward")) {
        // A result above 1 leaves the score as it was; 1 sets it to 0 and brings no letters.
        if (res > 1) return;
        OnForusScores(res ? 0 : WebService::Number(reply.at("totalscore")));
        // The const reply may be indexed only after contains has found the key. Anything but an
        // array counts as an empty list, and a letter with id 0 is passed over.
        for (const Json& mail : !res && reply.contains("listmail") && reply["listmail"].is_array() ? reply["listmail"] : Json::array())
            if (const uint idMail = WebService::Number(mail)) ClaimMail(idMail);
        return;
    }
    const auto outcome = std::ranges::find_if(s_outcomes,
        [&](const Outcome& o) { return EqualNoCase(action, o.action) && (o.res == res || o.res == Outcome::Else); });
    // An action or result that the table doesn't know is ignored without a tip.
    if (outcome == std::end(s_outcomes)) return;
    uint flag = outcome->flag;
    if (flag == Outcome::Kind) {
        // Kinds count from 1: liketype 1 gives eAccountLikeWechat itself, 2 the flag after it. The
        // eMyRoleMask values up to eAccountLikeFB must therefore stay in the service's order.
        // Anything outside is thrown before a flag is set or a letter claimed.
        flag = eAccountLikeWechat - 1 + WebService::Number(reply.at("liketype"));
        if (flag < eAccountLikeWechat || flag > eAccountLikeFB) throw std::runtime_error("an unknown kind of like");
    }
    // In the table 0 means that there is no flag. Setting it here at once lets the red points
    // change before the game server has answered.
    if (flag) SetFlag(flag);
    if (outcome->does & Outcome::Tells) Server().Request_Action(actionSetCOOFlag, flag);
    if (outcome->does & Outcome::Claims) ClaimMail(reply.contains("idmail") ? WebService::Number(reply["idmail"]) : 0);
    const std::string line = outcome->text ? guiManager::GetGameText(outcome->text) : Tables().GetGameTextByORG(outcome->line);
    guiManager::ShowTip(Green, outcome->res == Outcome::Else ? line + std::to_string(res) : line);
}

// Kept in memory and on the device, where RequestOnLogin finds it next time.
void guiCooActivity::OnForusScores(uint score) {
    _uForusScores = score;
    Preferences::SetInt(_COO_FSCORE_KEY_, int(score));
}

}
