/*
 * Gathers the calls of each Feature, while it is constructed, into tables shared by the whole
 * server.
 */
#include "Feature.h"

namespace game {

// A static inside a function exists from its first call on, so features of other files may
// register in whatever order they are constructed.
std::vector<FeatureCalls>& Feature::All() {
    static std::vector<FeatureCalls> all;
    return all;
}
Feature::Handlers& Feature::Requests() {
    static Handlers all;
    return all;
}

Feature::Feature(FeatureCalls calls) {
    for (const auto& [action, call] : calls.actions) Requests().actions.Add(action, call);
    for (const auto& [action, call] : calls.worldActions) Requests().worldActions.Add(action, call);
    for (const auto& [command, call] : calls.messages) Requests().messages.Add(command, call);
    // Comes last, as it moves the calls away.
    All().push_back(std::move(calls));
}

}
