/*
 * Fetches a list of advertised games from the web service and shows the first of them in a window
 * whose button opens its link. RequestAD posts the query, OnRequestAD_Finish appends the answer to
 * _listADUnit, and ShowAD, OnUpdateUI and OnClickGo work from the front entry. A reward view is
 * settled in OnClickClose, which drops that entry so that the next one moves up. ShowAD stores the
 * day's key, and RequestAD asks nothing more while it is still today's.
 */
#include "guiQVAd.h"
#include "app/ChannelInterface.h"
#include "app/StoredAccount.h"
#include "engine/device.h"
#include "net/WebService.h"
#include "ui/framework/guiManager.h"
#include <nlohmann/json.hpp>

namespace game {

static Registered<guiQVAd> registered;
static constexpr const char* s_shownOn = "VELK_AD_TODAY";

void guiQVAd::OnLoad() {
    _tfGoogleplay->SetActive(ChannelInterface::IsDownloadChannel("googleplay"));
    for (const char* button : {"Button(AD)", "Button(GOCN)", "Button(GOEN)"}) Bind<Button>(button)->OnClick([this] { OnClickGo(); });
}

// What the web service offers

void guiQVAd::RequestAD() {
    if (ChannelInterface::IsChinaChannel() || Preferences::Text(s_shownOn) == guiManager::GetTodayKey()) return;
    WebService::Post(StoredAccount::GetUrlRoot(),
        {{"rc", "cappad"}, {"pkgname", ChannelInterface::getPackageName()}, {"lan", Application::SystemLanguage()},
            {"publishchannel", ChannelInterface::GetDownloadChannelInfo()}},
        15, [self = Ref(this)](auto& request, auto& response) {
            if (self) self->OnRequestAD_Finish(request, response);
        });
}

void guiQVAd::OnRequestAD_Finish(const HttpRequest& request, const HttpResponse& response) {
    if (!WebService::OnRequestFinish(request, response) || response.text.empty()) return;
    const Json reply = WebService::ReadObject(response.text);
    if (WebService::Text(reply.at("result")) != "success") return;
    const Json& told = reply.at("adcontextlist");
    // The list comes either as an array or as a string that holds JSON and needs a second parse.
    const Json list = told.is_string() ? WebService::Parse(told.get<std::string>()) : told;
    for (const Json& entry : list.is_array() ? list : Json::array())
        _listADUnit.push_back({WebService::Text(entry.at(0)), WebService::Text(entry.at(1)), WebService::Text(entry.at(2))});
    if (reply.contains("forceshow") && WebService::Number(reply.at("forceshow"))) ShowAD(false);
}

// Watching one

void guiQVAd::ShowAD(bool bRewardAD) {
    if (!IsAdReady()) return;
    // Saved before the window opens, so the day counts even if the game ends while the ad is up.
    Preferences::SetText(s_shownOn, guiManager::GetTodayKey());
    Preferences::Save();
    _bRewardAD = bRewardAD;
    uiGameWnd::Show();
    const Ref<SceneObject> panel = Bind("Widget");
    panel->SetLocalScale(.1f);
    Tween::Scale(panel, 1, .2f);
}

void guiQVAd::OnUpdateUI() {
    if (!IsAdReady()) return;
    const QVAdUnit& ad = _listADUnit.front();
    std::string picture = "icon/ad_" + ad.szPkg;
    // A package "com.some.game" gives "icon/ad_com_some_game".
    std::ranges::replace(picture, '.', '_');
    const bool isCN = ChannelInterface::IsCN();
    _txtAD->SetText(Label::Escape(ad.szADTxt));
    _imgAD->SetSprite(guiManager::LoadIcon(picture));
    _tfGOCN->SetActive(isCN);
    _tfGOEN->SetActive(!isCN);
    if (isCN) _imgADNameCN->SetSprite(guiManager::LoadIcon(picture + "_cn"));
    else _imgADNameEN->SetSprite(guiManager::LoadIcon(picture + "_en"));
}

void guiQVAd::OnClickGo() {
    // The link is opened before closing, since closing a reward view erases the front entry.
    if (IsAdReady() && !ChannelInterface::IsChinaChannel()) Application::OpenUrl(_listADUnit.front().szUrl);
    OnClickClose();
}

void guiQVAd::OnClickClose() {
    uiGameWnd::OnClickClose();
    // Clearing the flag while reading it lets a second close pay nothing.
    if (!std::exchange(_bRewardAD, false)) return;
    if (IsAdReady()) _listADUnit.erase(_listADUnit.begin());
    ChannelInterface::Instance()->OnRewardVideoFinish();
}

}
