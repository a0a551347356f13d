#include "app/ChannelInterface.h"

namespace game {

class ChinaChannelFix : public Component {  // hides what distributors in China don't want to see
    void OnStart() override {
        if (ChannelInterface::IsChinaChannel()) SetActive(false);
    }
};
static Registered<ChinaChannelFix> registered;

}
