/*
 * Lets coins burst from a point to their authored pattern and then fly to a target that depends on
 * the kind of money. PlayEffect places the coins, hides a random part of them and switches the
 * component on. OnFrame moves the others through both stages and switches it off when the last has
 * arrived.
 */
#include "uiCoinEffect.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "net/eMoneyType.h"
#include <algorithm>

namespace game {

static Registered<uiCoinEffect> registered;
static constexpr int Coins = 20;

void uiCoinEffect::Describe(Class& c) {
    c.Field("bombSpeed", &uiCoinEffect::_fBombSpeed).Field("collectSpeed", &uiCoinEffect::_fCollectSpeed);
}

void uiCoinEffect::OnLoad() {
    for (int i = 0; i < Coins; ++i) {
        const Ref<SceneObject> coin = Bind(Format("coin ({0})", {i}));
        // The pattern is read from the authored positions, so this must happen before a coin is
        // moved.
        _listCoins.push_back({coin, coin->Position() - Find("coin (0)")->Position(), {}, false});
    }
    // The larger ratio counts: at 2560 x 1440 the speeds double, so the flight takes about as long
    // as on the small screen.
    const float scale = std::max(Screen::Width() / 1280, Screen::Height() / 720);
    _fBombSpeed *= scale;
    _fCollectSpeed *= scale;
}

static const char* TargetOf(eMoneyType type) {
    switch (type) {
    case eMoneyTypeMax: return "target_role";
    case eMoneyExp: return "target_exp";
    case eMoneyDiamond: return "target_diamond";
    default: return "target_coin";
    }
}

void uiCoinEffect::PlayEffect(Point posScreen, eMoneyType type) {
    _vecTarget = Find(TargetOf(type))->Position();
    for (Coin& coin : _listCoins) {
        coin.object->SetPosition(posScreen);
        coin.object->SetActive(true);
        coin.burst = posScreen + coin.offset;
        coin.isCollected = false;
    }
    Random& random = GameApplication::GetRandom();
    const size_t hidden = size_t(random.Range(10, 15));
    // Coins are struck from a copy at random until only those to be hidden remain. With 12 hidden,
    // 8 of the 20 fly. The copies refer to the same objects, so hiding them works on the real
    // coins.
    std::vector<Coin> rest = _listCoins;
    while (rest.size() > hidden) rest.erase(rest.begin() + random.Range(0, int(rest.size())));
    for (Coin& coin : rest) coin.object->SetActive(false);
    SetActive(true);
}

void uiCoinEffect::OnFrame() {
    // With a speed of zero the coins would never arrive.
    if (!_fBombSpeed || !_fCollectSpeed) return;
    bool isRunning = false;
    for (Coin& coin : _listCoins) {
        if (!coin.object->IsActive()) continue;
        const float step = Clock::Delta() * (coin.isCollected ? _fCollectSpeed : _fBombSpeed);
        const Point way = (coin.isCollected ? _vecTarget : coin.burst) - coin.object->Position();
        // A coin closer than one step is put exactly on its goal. That prevents overshooting, and
        // a direction is never taken from a distance of zero.
        const bool isThere = way.Length() <= step;
        coin.object->MoveBy(isThere ? way : way.Unit() * step, Space::World);
        if (isThere && coin.isCollected) coin.object->SetActive(false);
        else isRunning = true;
        // Reaching the burst point only changes the goal; the flight to the target begins in the
        // next frame.
        coin.isCollected = coin.isCollected || isThere;
    }
    if (!isRunning) SetActive(false);
}

}
