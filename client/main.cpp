#include "Client.h"
#include "engine/device.h"
#include <SDL_main.h>  // on a phone the system has a start of its own, which calls this one
#include <csignal>

int main(int, char**) {
    if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });  // a closed terminal quits, too
    game::Client client(engine::Application::GameFolder());
    if (!client.GetDisplay()) return 1;
    while (client.Frame()) {}
    return 0;
}
