/*
 * Plays a burst of coins and then steers the live particles across the screen to the coin counter.
 * Show finds or makes an instance and Drop starts it; a particle hit leads to Clean, which repeats
 * UpdateCoinPosition until no coin is left and ClearAll frees the instance for the next Show.
 */
#include "DropCoins.h"
#include "IGameWindows.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/scene.h"
#include "engine/widgets.h"
#include <algorithm>
#include <cmath>

namespace game {

static Registered<DropCoins> registered;

void DropCoins::Show(Ref<SceneObject> parent, Point position) {
    Ref<DropCoins> free;
    for (const Ref<DropCoins>& coins : parent->GetBelow<DropCoins>())
        if (coins->IsFree()) free = coins;
    if (!free) free = Resources::Load<Template>("prefabs/Effect/DropCoins")->Instantiate(parent)->Get<DropCoins>();
    if (free) free->Drop(position);
}

void DropCoins::Drop(Point position) {
    if (!_particlSys) return;
    // Taken from here until ClearAll, so that Show doesn't hand a running burst to another
    // monster.
    _isFree = false;
    _fKeepTime = 0;
    Object()->SetPosition(position + Up * 5);
    _particlSys->Play();
}

void DropCoins::Clean() {
    _target = IGameWindows::Instance().GetPosOfCoinDestination();
    if (!_target || !Camera::Main() || _particlSys->Live().empty()) return ClearAll();
    _lastUpdTime = 0;
    _lastCamPosition = Camera::Main()->Object()->Position(), _lastCamRotation = Camera::Main()->Object()->Rotation();
    // A later hit comes here again while coins fly; without this the update would run twice.
    Cancel(&DropCoins::UpdateCoinPosition);
    Every(0, 0, &DropCoins::UpdateCoinPosition);
}

void DropCoins::UpdateCoinPosition() {
    constexpr float interval = .05f, reach = 30, nearest = 20;  // a coin just before the camera would fill the screen
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !_target) return ClearAll();
    const Point place = camera->Object()->Position(), before = std::exchange(_lastCamPosition, place), to = _target->Position();
    const Rotation turn = camera->Object()->Rotation(), back = std::exchange(_lastCamRotation, turn).Inverse();
    // After 3 seconds the coins speed up: at 4.5 seconds the factor is the root of 9, which is 3.
    const float dt = Clock::Delta(), hurry = (_fKeepTime += dt) > 3 ? std::sqrt(2 * _fKeepTime) : 1;
    const float step = std::hypot(Screen::Width(), Screen::Height()) * hurry * dt;
    _lastUpdTime += dt;

    std::vector<Particle> left;
    for (Particle coin : _particlSys->Live()) {
        // Coins start .05 seconds apart, counted by those kept before them: with 10 ahead, a coin
        // waits half a second.
        if (interval * float(left.size()) <= _lastUpdTime) {
            // Undoes the camera's last place and turn and applies the new ones, so a flying coin
            // keeps its place on the screen.
            Point at = camera->ToScreen(place + turn * (back * (coin.position - before)));
            at = {std::clamp(at.x, 0.f, Screen::Width()), std::clamp(at.y, 0.f, Screen::Height()), std::max(at.z, nearest)};
            const Point way = Point{to.x, to.y, at.z} - at;
            if (way.Length() <= reach) {
                IGameWindows::Instance().ShowCoinEffect();
                continue;
            }
            coin.position = camera->ToWorld(way.Length() < step ? at + way : at + way.Unit() * step);
            coin.velocity = {};
            // Renewed at each step, so that a coin doesn't expire on its way.
            coin.left = 1;
        }
        left.push_back(coin);
    }
    if (left.empty()) return ClearAll();
    _particlSys->SetLive(std::move(left));
}

void DropCoins::ClearAll() {
    CancelAll();
    _particlSys->Clear();
    _particlSys->Stop();
    _isFree = true;
}

}
