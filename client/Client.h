#pragma once
// The whole game: its floors connected, its start scene, and a window where there is a display.
#include "engine/render/display.h"

namespace game {

class Client {
public:
    explicit Client(const std::string& folder);  // with "resources", "art" and the data package
    ~Client();
    bool Frame(float seconds = -1);  // by the clock; false: the program ends
    engine::Display* GetDisplay() const { return _display.get(); }

private:
    std::unique_ptr<engine::Display> _display;
};

}
