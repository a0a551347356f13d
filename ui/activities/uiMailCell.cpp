/*
 * Fills one row of the mail list from MailCache. The state of the mail picks the pictures, its age
 * gives the date and the days left, and a click hands its id to guiMail, which also knows the
 * selected mail.
 */
#include "guiMail.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

class uiMailCell : public ListRow {  // one mail in the list
    void ScrollCellIndex(int idx) override;

    Ref<SceneObject> _imgSelect = Bind("image(BGSelect)"), _imgRead = Bind("image(BGRead)");
    Ref<SceneObject> _imgClosed = Bind("image(PageClose)"), _imgOpen = Bind("image(PageOpen)"), _imgGot = Bind("image(got)");
    Ref<SceneObject> _imgExt = Bind("image(ExtBG)"), _tfWritten = Bind("written");
    Ref<Label> _txtExt = Bind("image(ExtBG)/text"), _txtTitle = Bind("text (Title)"), _txtDate = Bind("text(Date)");
    Ref<languageSwitch> _txtLeaveTime = Bind("text(LeaveTime)");
};

static Registered<uiMailCell> registered;

void uiMailCell::ScrollCellIndex(int idx) {
    const auto mail = MailCache::Instance().GetMailByIdx(uint(idx));
    if (!mail) return;
    const uint idMail = mail->idMail, age = guiMail::GetAge(*mail);
    // Done means that nothing is left to do: the reward is taken, or the mail is read and has no
    // drop table. A read mail whose reward still waits is not done.
    const bool isNew = mail->ucFlag == eMFNew, isTaken = mail->ucFlag == eMFGet, isDone = isTaken || (!isNew && !mail->idDropTable);
    const bool isSelected = idMail == guiManager::GetWnd<guiMail>()->GetSelectMailId();
    _imgSelect->SetActive(isSelected);
    _imgRead->SetActive(isDone);
    // The selected mail keeps its full strength even when it is done.
    _tfWritten->SetAlpha(isDone && !isSelected ? .6f : 1);
    _imgClosed->SetActive(isNew);
    _imgOpen->SetActive(!isNew);
    _imgGot->SetActive(isTaken);
    _imgExt->SetActive(guiMail::HasRewards(*mail));
    _txtExt->SetText(guiManager::GetGameText(281));
    _txtTitle->SetText(mail->szTitle);
    _txtDate->SetText(guiManager::GetTimeTextByPass(age));
    // The test keeps the subtraction above 0, and the division drops part days: with a life of 7
    // days, an age of 4.5 shows 2.
    if (age < mail->LIFE) _txtLeaveTime->FormatFill((mail->LIFE - age) / Calendar::Day);
    else _txtLeaveTime->Get<Label>()->SetText(guiManager::GetGameText(282));

    // Captures the id and not the index, which may belong to another mail once the list changes.
    uiGameWnd::SetClick(Get<Button>(), [idMail] { guiManager::GetWnd<guiMail>()->SelectMail(idMail); });
}

}
