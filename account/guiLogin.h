/*
 * Declares the window through which the player picks a server and enters. It keeps no server
 * itself: the selection lives in ServerList, and the labels here only mirror it.
 */
#pragma once
// The login window: the chosen server, the way in, notice, account and service.
#include "uiLoginServerListCellCallback.h"

namespace game {

// The two flags are its only state besides the bound controls; both are changed by std::exchange,
// so that a start or a fade happens once for each change.
class guiLogin : public uiGameWnd {
public:
    void Show() override;
    void OnFetchServerListSuccess();
    void OnSelectServer(Row<QVServerInfo> info);
    // Read from the label, so it is empty until a server has been shown.
    std::string GetServerName() const { return _txtLastServer->Text(); }

private:
    void OnLoad() override;
    void OnFrame() override;
    void ShowAge();  // where it must be shown
    void ShowServer(Row<QVServerInfo> info);
    void OnClickLoginServer();
    void OnClickShowServerList();
    void OnClickShowNotice();

    bool _bRequestLogin = false;  // the sign-in road has been started
    // Starts as true to go with the transparent controls; the first uncovered frame then counts as
    // a change and fades them in.
    bool _bCovered = true;

    Ref<languageSwitch> _txtVersion = Bind("text(Version)");
    Ref<Image> _imgLogo = Bind("image(Logo)");
    Ref<SceneObject> _tfPainted = Bind("Painted"), _tfControls = Bind("Controls");
    Ref<Label> _txtLastServer = Bind("Button(Server)/text(Name)");
    Ref<Image> _imgLastServer = Bind("Button(Server)/image(State)");
    Ref<SceneObject> _tfLastServerRP = Bind("Button(Server)/red"), _tfNoticeRP = Bind("Button(Notice)/red");
    Ref<SceneObject> _tfCadpa = Bind("image(Cadpa)"), _tfService = Bind("image(Service)"), _tfServerList = Bind("image(ServerList)");
    Ref<ListView> _lvServerListScrollRect = Bind("image(ServerList)/List");
    Ref<uiLoginServerListCellCallback> _btnLastServer = Bind("Newest"), _btnLastRoleServer = Bind("Selected");
};

}
