#include "engine/device.h"
#include "engine/render/display.h"

int main() {
    const auto display = engine::Display::Open("Oath of Mistridge", 540, 960);
    while (display && display->Frame()) {}
}
