/*
 * Paints a score as emblem, league name and stars; without a table row the name is empty and the
 * stars are zero.
 */
#include "uiWpvpGrade.h"
#include "Managers.h"
#include "data/PvpConfig.h"
#include "engine/describe.h"
#include "guiIcons.h"

namespace game {

static Registered<uiWpvpGrade> registered;

void uiWpvpGrade::Show(uint uScore) {
    // Lower scores are raised before both lookups.
    uScore = std::max(uScore, WPVP_START);
    const auto row = Tables().GetWPvpConfig().GetWPVPLevelData(uScore);
    _imgEmblem->SetSprite(guiIcons::GetWPvpSmallIcon(uScore / (100 * WPVP_POINTS)));
    _txtName->SetText(row ? row->gtName.GetText() : "");
    _stars->Show(row ? row->uStar : 0, row ? row->uTotalStars : 0);
}

}
