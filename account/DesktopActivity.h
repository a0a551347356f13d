#pragma once
// On a phone the game runs inside an activity; on a desktop these answers take its place.

namespace game {

void StartDesktopActivity();

}
