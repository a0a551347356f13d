#pragma once
// Questions that worlds ask of their lists of actors. Only the living count; of equally far ones the later does.
#include "actors/Role.h"
#include <algorithm>

namespace game {

using Actors = std::vector<Owned<Role>>;

inline Ref<Role> FirstLiving(const Actors& actors) {
    const auto found = std::ranges::find_if(actors, [](auto& actor) { return actor->IsNotDead(); });
    return found == actors.end() ? nullptr : found->get();
}

inline Ref<Role> Nearest(const Actors& actors, Point from) {
    Ref<Role> nearest;
    float best = 100000;
    for (const auto& actor : actors) {
        const float distance = (actor->GetPosition() - from).Length();
        if (actor->IsNotDead() && distance <= best) best = distance, nearest = actor.get();
    }
    return nearest;
}

template <class Fits> Ref<Role> Farthest(const Actors& actors, Point from, Fits fits) {  // at least one unit away
    Ref<Role> farthest;
    float best = 1;
    for (const auto& actor : actors) {
        const float distance = (actor->GetPosition() - from).Length();
        if (actor->IsNotDead() && distance >= best && fits(*actor)) best = distance, farthest = actor.get();
    }
    return farthest;
}

// Appends those whose place fits until there are `count` in all; 0: no limit.
template <class Fits> void Collect(const Actors& actors, int count, Fits fits, IGameManager::Targets& found) {
    for (const auto& actor : actors) {
        if (count > 0 && int(found.size()) >= count) return;
        if (actor->IsNotDead() && fits(actor->GetPosition())) found.push_back(actor.get());
    }
}

}
