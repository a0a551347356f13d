#pragma once
// The mail: a list, and the letter that is open.
#include "net/SocialRecords.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class guiMail : public uiGameWnd {
public:
    void UpdateContextInfo();  // the letter alone
    void SelectMail(uint idMail);
    uint GetSelectMailId() const { return idMailSelect; }
    static bool HasRewards(const _stMailInfo& mail);  // that are still there to take
    static uint GetAge(const _stMailInfo& mail);      // in seconds
    bool IsRedPointLogic(uint index) override;

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnClickGet();
    void OnClickDel();
    void OnClickDeleteRead();
    void OnClickGetOnekey();

    uint idMailSelect = 0;

    Ref<ListView> _lvMail = Bind("List");
    Ref<Label> _txtCap = Bind("text(Cap)"), _txtDeleteRead = Bind("Button(DeleteRead)/text");
    Ref<SceneObject> _imgEmpty = Bind("image(Empty)"), _txtEmpty = Bind("text(Empty)");
    Ref<SceneObject> _imgTitle = Bind("image(Title)"), _tfReward = Bind("image (Reward)");

    Ref<SceneObject> _tfLetter = Bind("letter");
    Ref<Label> _txtTitle = Bind("text(Title)"), _txtDesc = Bind("text(Desc)"), _txtTime = Bind("text(Time)");
    Ref<languageSwitch> _txtHello = Bind("text(Hello)");
    Ref<Button> _btnGet = Bind("Button(Get)"), _btnDel = Bind("Button(Del)"), _btnQQEnter = Bind("Button(QQ)");
    std::vector<Ref<Button>> _arrRewardSlot = _tfReward->GetBelow<Button>();
};

}
