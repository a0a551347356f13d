#pragma once
// Questions that worlds ask of their lists of actors. Only the living count; of equally far ones the later does.
#include "actors/Role.h"
#include <algorithm>

namespace game {

template <class Kind> using Actors = std::vector<Owned<Kind>>;

template <class Kind> Ref<Kind> FirstLiving(const Actors<Kind>& actors) {
    const auto found = std::ranges::find_if(actors, [](auto& actor) { return actor->IsNotDead(); });
    return found == actors.end() ? Ref<Kind>() : Ref<Kind>(found->get());
}

template <class Kind> Ref<Kind> Nearest(const Actors<Kind>& actors, Point from) {
    Ref<Kind> nearest;
    float best = 100000;
    for (const auto& actor : actors) {
        const float distance = (actor->GetPosition() - from).Length();
        if (actor->IsNotDead() && distance <= best) best = distance, nearest = actor.get();
    }
    return nearest;
}

template <class Kind, class Fits> Ref<Kind> Farthest(const Actors<Kind>& actors, Point from, Fits fits) {  // at least one unit away
    Ref<Kind> farthest;
    float best = 1;
    for (const auto& actor : actors) {
        const float distance = (actor->GetPosition() - from).Length();
        if (actor->IsNotDead() && distance >= best && fits(*actor)) best = distance, farthest = actor.get();
    }
    return farthest;
}

// Appends those whose place fits until there are `count` in all; 0: no limit.
template <class Kind, class Fits> void Collect(const Actors<Kind>& actors, int count, Fits fits, IGameManager::Targets& found) {
    for (const auto& actor : actors) {
        if (count > 0 && int(found.size()) >= count) return;
        if (actor->IsNotDead() && fits(actor->GetPosition())) found.push_back(actor.get());
    }
}

}
