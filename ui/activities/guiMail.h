/*
 * Declares the mail window, which remembers the open letter by id and binds its widgets by name as
 * members are initialised. Static helpers answer questions about a letter without a window, so
 * other code can use them too.
 */
#pragma once
// The mail: a list, and the letter that is open.
#include "engine/small_animators.h"
#include "net/SocialRecords.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiReader.h"

namespace game {

class guiMail : public uiGameWnd {
public:
    void UpdateContextInfo();  // the letter has changed
    void SelectMail(uint idMail);
    uint GetSelectMailId() const { return idMailSelect; }
    static bool HasRewards(const _stMailInfo& mail);  // that are still there to take
    static void RecallRead();                         // what was opened before the letters came again
    static uint GetAge(const _stMailInfo& mail);      // in seconds
    bool IsRedPointLogic(uint index) override;

private:
    void OnLoad() override;
    // Only the list goes back to its top; the chosen letter stays chosen.
    void OnEnable() override { _lvMail->ScrollToTop(); }
    void OnUpdateUI() override;
    void OnClickGet();
    void OnClickDel();
    void OnClickDeleteRead();
    void OnClickGetOnekey();

    // An id the cache doesn't know, as after a deletion, is replaced by the first letter's in
    // OnUpdateUI.
    uint idMailSelect = 0;

    Ref<ListView> _lvMail = Bind("List");
    Ref<Label> _txtCap = Bind("text(Cap)");
    // The same text object as _txtCap, bound a second time for its colour effect.
    Ref<EffectTextColor> _effCap = Bind("text(Cap)"), _effDeleteRead = Bind("text(DeleteRead)");
    Ref<SceneObject> _imgWaiting = Bind("Button(Onekey)/red");

    Ref<SceneObject> _imgContext = Bind("image(Context)");
    Ref<Label> _txtTitle = Bind("text(Title)"), _txtTime = Bind("text(Time)");
    Ref<languageSwitch> _txtHello = Bind("text(Hello)");
    Ref<uiReader> _txtDesc = Bind("text(Desc)");
    Ref<Button> _btnGet = Bind("Button(Get)"), _btnDel = Bind("Button(Del)"), _btnQQEnter = Bind("Button(QQ)");
    Ref<SceneObject> _imgRewards = Bind("image(rewards)");
    // Filled from _imgRewards, so it must stay declared after it: members are initialised in order
    // of declaration.
    std::vector<Ref<Button>> _arrRewardSlot = _imgRewards->GetBelow<Button>();
};

}
