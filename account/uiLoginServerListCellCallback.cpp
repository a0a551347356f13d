/*
 * Fills one row of the server list with a server's name, ping, load colour and the hero's level
 * there, and passes a click on. A row number reaches UpdateCell through ServerList, and UpdateCell
 * stores the server id that OnClick reads later. The two colour functions are static and need no
 * row object.
 */
#include "uiLoginServerListCellCallback.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "guiLogin.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiLoginServerListCellCallback> registered;

void uiLoginServerListCellCallback::ScrollCellIndex(int idx) { UpdateCell(ServerList::Instance().GetServerInfoByIdx(uint(idx))); }

Color uiLoginServerListCellCallback::ColorOfPing(uint milliseconds) {
    if (milliseconds > 500) return Color::Bytes(168, 33, 44);
    if (milliseconds > 200 && milliseconds < 500) return Color::Bytes(147, 88, 8);
    return Color::Bytes(23, 168, 29);
}

Color uiLoginServerListCellCallback::ColorOfLoad(Row<QVServerInfo> info) {
    const ServerList& list = ServerList::Instance();
    const uint most = list.GetWorldMaxOnline(), online = list.GetWorldTotalOnline(info->idworld);
    // The colour changes at three quarters of the maximum: with 1000, up to 749 online give the
    // first colour, 750 to 1000 the second, 1001 the third. A maximum of 0 gives the first.
    if (!most || online < most / 4 * 3) return Color::Bytes(127, 224, 122);
    if (online <= most) return Color::Bytes(255, 216, 138);
    return Color::Bytes(255, 106, 84);
}

void uiLoginServerListCellCallback::UpdateCell(Row<QVServerInfo> info) {
    _txtPing->SetActive(false);
    if (ChannelInterface::IsStrictChannel()) _imgState->SetSprite("ui2/Login_Img_03_02");
    if (!info) return;
    _idServer = info->idserver;
    _imgState->SetColor(ColorOfLoad(info));
    _txtName->SetText(ChannelInterface::Instance()->GetServerName(info->idname));
    _txtPing->SetActive(info->uPingTime);
    _txtPing->SetText(Format("{0}ms", {info->uPingTime}));
    _txtPing->SetColor(ColorOfPing(info->uPingTime));
    const auto role = ServerList::Instance().GetRoleInfoByServerId(info->idserver);
    _imgRole->SetActive(bool(role));
    _txtRoleLevel->SetText(Format("Lv. {0}", {role ? role->uLevel : 1}));

    const Ref<Button> button = Get<Button>();
    // The same row is filled again and again, so the old handlers go first, or one click would run
    // them several times.
    button->ClearClicks();
    button->OnClick([this] { OnClick(); });
    button->OnClick([] { AudioManager::PlayUI("uiclick"); });
}

void uiLoginServerListCellCallback::OnClick() {
    ServerList::Instance().SetSelectServer(_idServer);
    guiManager::GetWnd<guiLogin>()->OnSelectServer(ServerList::Instance().GetServerInfoById(_idServer));
}

}
