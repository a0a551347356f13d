#pragma once
// Choosing a hero, or making the first one.
#include "actors/IPlayer.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class guiSOCRole : public uiGameWnd {
public:
    void Show() override;
    void Hide() override;
    void OnClickClose() override { OnClickBack(); }
    void OnRoleListNotification(uint idNewRole);  // a role list has come; 0: nobody in it is new

private:
    void OnLoad() override;
    void OnDisable() override { DestroyRoleModel(); }
    void OnFrame() override;
    void SelectRole(uint idRole);
    void ShowCreateRoleWnd();
    void CreateRoleModel(const _stRoleSynch& info);
    void DestroyRoleModel();
    void OnClickEnterGame();
    void OnClickSelectRoleListCell(int cell);
    void OnClickNewRole();
    void OnClickBack();

    int _idxSelectRole = 0;
    Owned<IPlayer> _selfModel;
    float currentSpeed = 0;
    bool _bNewRoleRequest = false;  // the next new role is one's own and is entered at once

    Ref<SceneObject> _tfSelectRole = Bind("Page(Select)"), _tfNewRole = Bind("Page(Create)"), _btnBack = Bind("Button(Back)");
    Ref<Label> _txtRoleName = Bind("text(RoleName)/title");
    Ref<SceneObject> _tfRoleList = Bind("RoleList");
    std::vector<Ref<SceneObject>> _arrRoleListCell = _tfRoleList->Children(), _arrProfession = Bind("Professions")->Children();
    Ref<TextField> _tmpRoleNameInput = Bind("Input(RoleName)");
};

}
