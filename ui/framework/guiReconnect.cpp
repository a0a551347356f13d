#include "guiReconnect.h"
#include "net/Network.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiReconnect> registered;

void guiReconnect::Reconnect() {
    if (GameMapManager::Instance()->IsInGameCopy()) GameActivityManager::Instance()->Stop();
    Network::Instance()->AutoReconnect();
}

void guiReconnect::OnClickReconnect() {
    Reconnect();
    OnClickClose();
}

}
