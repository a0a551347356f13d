#include "Client.h"
#include "engine/device.h"
#include <filesystem>

int main() {
    const auto program = std::filesystem::canonical("/proc/self/exe");
    game::Client client(program.parent_path().parent_path() / "game");
    if (!client.GetDisplay()) return 1;
    while (client.Frame()) {}
}
