/*
 * Gathers connecting functions in one shared list, which Connect runs later.
 */
#include "Answers.h"
#include "app/AudioManager.h"
#include "net/GameKernel.h"

namespace game {

// Built on first use, because static Answers in other files may be constructed before anything
// here.
std::vector<std::function<void()>>& Answers::All() {
    static std::vector<std::function<void()>> all;
    return all;
}

Answers::Answers(std::initializer_list<Shown> answers) {
    // Keeps a copy, as the initializer list's array does not outlive the constructor call.
    All().push_back([answers = std::vector(answers)] {
        for (const Shown& shown : answers)
            GameKernel::actions.Set(shown.action, [shown](MSG_INFO_ACTION& message) {
                if (shown.sound) AudioManager::Play(AudioUI, shown.sound);
                if (shown.more) shown.more(message);
            });
    });
}

}
