#include "Client.h"
#include "engine/device.h"
#include <SDL_main.h>  // on a phone the system has a start of its own, which calls this one

int main(int, char**) {
    game::Client client(engine::Application::GameFolder());
    if (!client.GetDisplay()) return 1;
    while (client.Frame()) {}
    return 0;
}
