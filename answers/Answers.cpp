#include "Answers.h"
#include "app/AudioManager.h"
#include "net/GameKernel.h"
#include "ui/framework/guiManager.h"

namespace game {

std::vector<std::function<void()>>& Answers::All() {
    static std::vector<std::function<void()>> all;
    return all;
}

static void Redraw(const auto& windows) {
    for (const eUIGameWndType window : windows)
        if (const auto wnd = guiManager::GetWnd(window)) wnd->UpdateUIInfo();
}
void Redraw(std::initializer_list<eUIGameWndType> windows) { Redraw<>(windows); }

Answers::Answers(std::initializer_list<Shown> answers) {
    All().push_back([answers = std::vector(answers)] {
        for (const Shown& shown : answers)
            GameKernel::actions.Set(shown.action, [shown](MSG_INFO_ACTION& message) {
                if (shown.sound) AudioManager::Play(AudioUI, shown.sound);
                Redraw<>(shown.redraw);
                if (shown.more) shown.more(message);
            });
    });
}

}
