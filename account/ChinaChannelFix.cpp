#include "app/ChannelInterface.h"

namespace game {

class ChinaChannelFix : public Component {  // hides what distributors in China don't want to see
    void OnStart() override {
        if (ChannelInterface::IsChinaChannel()) SetActive(false);
    }
};

class AdsManager : public SceneSingleton<AdsManager> {  // does nothing, and stays when its scene goes
    void OnStart() override { Object()->SetParent({}); }
};

static Registered<ChinaChannelFix, AdsManager> registered;

}
