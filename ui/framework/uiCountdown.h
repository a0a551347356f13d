#pragma once
// A label that tells how long something still takes. It keeps itself up to date.
#include "languageSwitch.h"

namespace game {

class uiCountdown : public Component {
public:
    static void Describe(Class&);
    void Until(uint32_t uServerTime, Call ended = {});  // of the server's clock

private:
    void OnFrame() override;
    void Show();
    uint32_t _uUntil = 0;
    bool _bWords = false;  // "05分07秒" for the Chinese region
    Call _ended;
    Ref<languageSwitch> _txt = Get<languageSwitch>();
};

}
