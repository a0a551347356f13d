#include "Client.h"
#include "engine/device.h"
#include <filesystem>

int main(int, char** arguments) {
    const auto program = std::filesystem::canonical(arguments[0]);
    game::Client client(program.parent_path().parent_path() / "game");
    if (!client.GetDisplay()) return 1;
    while (client.Frame()) {}
}
