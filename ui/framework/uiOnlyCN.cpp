// What only players of the Chinese region see.
#include "app/ChannelInterface.h"

namespace game {

class uiOnlyCN : public Component {
    void OnLoad() override {
        if (!ChannelInterface::IsCN()) SetActive(false);
    }
};

static Registered<uiOnlyCN> registered;

}
