#pragma once
// What worlds do with their lists of actors. Of questions only the living are an answer; of equally far ones the later is.
#include "actors/Role.h"
#include <algorithm>
#include <utility>

namespace game {

template <class Kind> using Actors = std::vector<Owned<Kind>>;

template <class Kind> Ref<Kind> Add(Actors<Kind>& actors, Owned<Kind> actor) {  // none: there is no such actor
    return actor ? actors.emplace_back(std::move(actor)).get() : nullptr;
}

template <class Kind> void KillAll(const Actors<Kind>& actors) {  // at once, without reward
    for (size_t i = 0; i < actors.size(); i++)
        if (actors[i]->IsNotDead()) actors[i]->OnDead(true);
}

template <class Kind> void DestroyAll(Actors<Kind>& actors) {
    for (const auto& actor : std::exchange(actors, {})) actor->Destory();
}

// A frame of each, in which skills may add others. Who is done with dying goes.
template <class Kind, class Gone> void UpdateAll(Actors<Kind>& actors, float dt, Gone gone) {
    for (size_t i = 0; i < actors.size(); i++) actors[i]->Update(dt);
    for (size_t i = 0; i < actors.size();) {
        if (!actors[i]->Read2Destroy()) {
            i++;
            continue;
        }
        Owned<Kind> dead = std::move(actors[i]);
        actors.erase(actors.begin() + long(i));
        gone(std::move(dead));
    }
}

inline void Face(Ref<SceneObject> actor, Point point) {  // upright
    point.y = actor->Position().y;
    actor->LookAt(point);
}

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
