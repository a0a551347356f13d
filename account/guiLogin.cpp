/*
 * Runs the login window over its 3D scene. The first Show starts the sign-in through
 * ChannelInterface; its outcome comes back by SignIn's events, and OnFetchServerListSuccess then
 * fills in the chosen server and the red points from ServerList. The start button connects to the
 * server selected there. OnFrame fades the controls out whenever something lies over them.
 */
#include "guiLogin.h"
#include "LoginScene.h"
#include "actors/GlobalFunctions.h"
#include "app/ChannelInterface.h"
#include "app/GameApplication.h"
#include "data/Pages.h"
#include "engine/scene.h"
#include "guiQVAccount.h"
#include "guiQVAd.h"
#include "net/Network.h"
#include "ui/framework/guiManager.h"
#include <utility>

namespace game {

static Registered<guiLogin> registered;

void guiLogin::OnLoad() {
    // Matches _bCovered, which starts as true: the controls appear with the first frame in which
    // nothing covers them.
    _tfControls->SetAlpha(0);
    Bind<Button>("Button(Start)")->OnClick([this] { OnClickLoginServer(); });
    Bind<Button>("Button(Server)")->OnClick([this] { OnClickShowServerList(); });
    Bind<Button>("Button(Service)")->OnClick([this] { _tfService->SetActive(true); });
    Bind<Button>("Button(Account)")->OnClick([] { ChannelInterface::Instance()->ShowAccountWnd(2); });
    Bind<Button>("Button(More)")->OnClick([] { ChannelInterface::OpenMoreGamePage(); });
    Bind<Button>("Button(Notice)")->OnClick([this] { OnClickShowNotice(); });
    Bind<Button>("image(ServerList)/Button(Close)")->OnClick([this] { _tfServerList->SetActive(false); });
    for (const char* place : {"image(Service)", "image(Service)/Button(Close)"})
        Bind<Button>(place)->OnClick([this] { _tfService->SetActive(false); });
    Bind<Button>("image(Service)/Button(Go)")->OnClick([] { ChannelInterface::OpenService(); });
    SignIn::onPing.Connect(this, [this] { OnFetchServerListSuccess(); });
    SignIn::onResult.Connect(this, [this](const SignInResult& result) {
        if (result.kind == SignInResult::Good) OnFetchServerListSuccess();
    });
}

void guiLogin::Show() {
    // Only before the first sign-in; a later Show leaves the account window as it is.
    if (!_bRequestLogin) guiManager::ShowWnd(eUIQVAccountType);
    uiGameWnd::Show();
    if (ChannelInterface::IsStrictChannel()) _imgLastServer->SetSprite("ui2/Login_Img_03_02");

    Tween::Fade(Get<Image>()->OwnMaterial(Black), 0, .5f);
    _tfPainted->SetAlpha(0);
    Tween::Fade(_tfPainted, 1, .5f);
    LoginScene::ShowGameCamera(false);
    LoginScene::Fly({0, 5, -28.43f}, {-21.1f, 173.8f, 0});
    Fog::isOn = true;
    Fog::color = Color::Bytes(18, 35, 73);
    Fog::start = 40;
    Fog::end = 180;
    const Ref<Material> logo = _imgLogo->OwnMaterial({1, 1, 1, 0});
    // The logo needs a material of its own to fade in, and gives it up when it is fully seen.
    Sequence(this).Wait(1.5f).Add(Tween::Fade(logo, 1, .25f)).Call([this] { _imgLogo->SetMaterial({}); });

    // The flag is set in the same step, so showing the window again doesn't sign in a second time.
    if (!std::exchange(_bRequestLogin, true)) {
        _txtVersion->FormatFill(GlobalFunctions::GetVersion());
        _tfServerList->SetActive(false);
        ChannelInterface::Instance()->AccountLoginRequestRegionUrl();
    }
    ShowAge();
}

void guiLogin::ShowAge() { _tfCadpa->SetActive(GameApplication::IsCN() || ChannelInterface::IsChinaChannel()); }

void guiLogin::OnFrame() {  // what lies below another window would only peep out at its edges
    const bool isCovered = _tfServerList->IsActive() || _tfService->IsActive() || guiManager::GetWnd<guiQVAccount>()->HasPage() ||
                           guiManager::IsOpen(eDlgCommon);
    // A fade starts only when the state changes; begun anew in each frame it would never get
    // anywhere.
    if (std::exchange(_bCovered, isCovered) != isCovered) Tween::Fade(_tfControls, isCovered ? 0 : 1, .2f);
}

// Runs after a good sign-in and again with each ping result, so it must bear being repeated.
void guiLogin::OnFetchServerListSuccess() {
    ShowAge();  // the first start learns here which region it is
    // ShowServer leaves the label alone when there is no server; without this an old name would
    // stay.
    _txtLastServer->SetText("");
    ShowServer(ServerList::Instance().GetServerInfoById(ServerList::Instance().GetSelectServerId()));
    _tfLastServerRP->SetActive(ServerList::Instance().isNewServerOpen());
    _tfNoticeRP->SetActive(SignIn::Instance()->IsNoticeNew());
    guiManager::GetWnd<guiQVAd>()->RequestAD();
}

void guiLogin::OnSelectServer(Row<QVServerInfo> info) {
    _tfServerList->SetActive(false);
    ShowServer(info);
}

void guiLogin::ShowServer(Row<QVServerInfo> info) {
    // No row is found when the selected id isn't in the list.
    if (!info) return;
    _txtLastServer->SetText(ChannelInterface::Instance()->GetServerName(info->idname));
    _imgLastServer->SetColor(uiLoginServerListCellCallback::ColorOfLoad(info));
}

// With an empty list a press also begins the sign-in again, from the question which region it is.
// With servers in the list Connect is all that happens.
void guiLogin::OnClickLoginServer() {
    const ServerList& list = ServerList::Instance();
    Network::Instance()->Connect(list.GetSelectServerId());
    if (list.GetServerAmount()) return;
    guiManager::ShowWnd(eUIQVAccountType);  // only a new sign-in brings servers
    ChannelInterface::Instance()->AccountLoginRequestRegionUrl();
}

void guiLogin::OnClickShowServerList() {
    ServerList& list = ServerList::Instance();
    const uint amount = list.GetServerAmount();
    _tfServerList->SetActive(true);
    _lvServerListScrollRect->Refresh(int(amount));
    // Two cells stand apart from the scrolling list: the last server of the list and the selected
    // one. Each is hidden when it has no row to show.
    for (const auto& [cell, info] : {std::pair(_btnLastServer, list.GetServerInfoByIdx(amount - 1)),
             {_btnLastRoleServer, list.GetServerInfoById(list.GetSelectServerId())}}) {
        cell->SetActive(bool(info));
        cell->UpdateCell(info);
    }
}

void guiLogin::OnClickShowNotice() {
    // Stays off until OnFetchServerListSuccess asks IsNoticeNew again.
    _tfNoticeRP->SetActive(false);
    guiManager::Open(eDlgCommon, eCommonNotice);
}

}
