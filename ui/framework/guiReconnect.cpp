#include "guiReconnect.h"
#include "Managers.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiReconnect> registered;

void guiReconnect::Reconnect() {
    if (GameMapManager::Instance()->IsInGameCopy()) GameActivityManager::Instance()->Stop();
    Server().AutoReconnect();
}

void guiReconnect::OnClickReconnect() {
    Reconnect();
    OnClickClose();
}

}
