// What the main screen hears of.
#include "Answers.h"
#include "net/GameKernel.h"
#include "ui/screen/guiFight.h"

namespace game {

static const Answers screen{[] {
    guiManager::onTV.Connect([](const std::string& message) { guiManager::GetWnd<guiFight>()->ShowMiniMessage(guiManager::GetGameText(348) + message); });
    MailCache::onMail.Connect([](uint action) {
        if (action == actionMailNew && GameKernel::Instance().HasHero()) guiManager::GetWnd<guiFight>()->ShowNewMail();
    });
}};

}
