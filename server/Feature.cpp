#include "Feature.h"

namespace game {

std::vector<FeatureCalls>& Feature::All() {
    static std::vector<FeatureCalls> all;
    return all;
}

}
