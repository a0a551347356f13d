/*
 * Writes the time left until a moment of the server's clock into a label, at once and then about
 * five times a second. When the moment has come, it calls the handler once.
 */
#include "uiCountdown.h"
#include "Managers.h"
#include "actors/GlobalFunctions.h"
#include "app/Pace.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "guiTexts.h"

namespace game {

static Registered<uiCountdown> registered;

void uiCountdown::Describe(Class& c) { c.Field("words", &uiCountdown::_bWords); }

void uiCountdown::Until(uint32_t uServerTime, Call ended) {
    _uUntil = uServerTime;
    _ended = std::move(ended);
    Show();
}

void uiCountdown::Show() {
    const uint32_t now = Now();
    // The times are unsigned, so a moment already past is shown as 0 rather than as a huge number.
    _txt->FormatFill(
        _bWords ? GlobalFunctions::FormatLeaveTime(_uUntil > now ? _uUntil - now : 0, true) : guiTexts::GetLeaveTimeTxt(_uUntil));
}

void uiCountdown::OnFrame() {
    if (!_uUntil || !Each(.2)) return;
    Show();
    // The handler is taken out before it runs, so a new one that it sets through Until isn't lost.
    if (Now() >= _uUntil && _ended) std::exchange(_ended, {})();  // here alone: it begins the next countdown, which may be over as well
}

}
