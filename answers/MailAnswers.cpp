/*
 * Keeps the mail window in step with the mail cache, and flags a mail there once its items were
 * taken.
 */
#include "Answers.h"
#include "net/GameKernel.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"
#include "ui/activities/guiMail.h"
#include "ui/framework/guiManager.h"

namespace game {

static void OnMail(uint action) {
    const auto wnd = guiManager::GetWnd<guiMail>();
    if (action == actionMailList) guiMail::RecallRead();
    if (action == actionMailGetContext) wnd->UpdateContextInfo();
    else wnd->UpdateUIInfo();
}

// Here idRole is the mail's id. A mail that the cache doesn't hold is passed over, but the window
// is redrawn.
static void OnMailGetItem(MSG_INFO_ACTION& message) {
    if (const auto mail = MailCache::Instance().GetMail(message.idRole)) mail->ucFlag = eMFGet;
    guiManager::GetWnd<guiMail>()->UpdateContextInfo();
}

static const Answers mail{[] {
    MailCache::onMail.Connect(OnMail);
    GameKernel::actions.Set(actionMailGetItem, OnMailGetItem);
}};

}
