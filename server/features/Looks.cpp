// Suits of looks, and portraits.
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "server/PracticeServer.h"

namespace game {

// Raises and wears suits and unlocks and changes portraits. Rows of the data tables decide what
// exists, and the player's levels and bits what he owns; apart from the change of portrait, a
// request that passes is answered.
static void OnRaise(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTSkin);
    const auto row = Tables().GetSkinData(request.uData1, request.uData2);
    Require(bool(row));
    session.RequireStep(SkinStep(session.Hero(), *row));
    session.Answer(request);
}

static void OnWear(Session& session, const MSG_INFO_ACTION& request) {
    const auto row = Tables().GetSkinDataById(request.uData2);
    // The type sent has to be that of the row, and a level of 0 means that he doesn't own the
    // suit.
    Require(row && row->eType == request.uData1 && session.Player().arrSkin[row->eType]->arrLevel[row->uIdx]);
    session.Answer(request);
}

static bool HasPortrait(const Session& session, const FaceData& face) {
    return IsSet(session.Player().arrFaceBits[face.eType], face.uTypeIdx);
}

static void OnPortrait(Session& session, const MSG_INFO_ACTION& request) {  // the client has changed it already
    const auto row = Tables().GetFaceData(request.uData1);
    // An unknown portrait, or one he hasn't got, is ignored without an answer; the stored face
    // then stays as it was.
    if (row && HasPortrait(session, *row)) session.Player().ucFace = uint8_t(row->id);
}

static void OnNewPortrait(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTFace);
    const auto row = Tables().GetFaceData(request.uData1);
    Require(bool(row));
    session.RequireStep(FaceStep(session.Hero(), *row));
    // The answer holds all the bits of this type with the new one added, so portraits he already
    // has are kept.
    session.Answer({actionActiveFace, row->id, session.Player().arrFaceBits[row->eType] | Bit(row->uTypeIdx)});
}

static const Feature looks{{.actions = {{actionSkinActiveUpgrade, OnRaise}, {actionSkinUsing, OnWear}, {actionChangeFace, OnPortrait},
                                {actionActiveFace, OnNewPortrait}}}};

}
