/*
 * Declares a list row that is filled by index or directly from a server's data, and that keeps the
 * server's id for a later click.
 */
#pragma once
// One server in the login window's list.
#include "net/ServerList.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class uiLoginServerListCellCallback : public ListRow {
public:
    void ScrollCellIndex(int idx) override;
    void UpdateCell(Row<QVServerInfo> info);
    static Color ColorOfPing(uint milliseconds);
    static Color ColorOfLoad(Row<QVServerInfo> info);  // smooth, busy or full

private:
    void OnClick();

    // Stays 0 until the row is first filled with a server.
    uint _idServer = 0;
    Ref<Label> _txtPing = Bind("text(Ping)"), _txtName = Bind("text(Name)"), _txtRoleLevel = Bind("image(Role)/text");
    Ref<Image> _imgState = Bind("image(State)");
    Ref<SceneObject> _imgRole = Bind("image(Role)");
};

}
