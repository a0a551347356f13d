// The hero's skills, their places and runes.
#include "actors/Account.h"
#include "data/DataManager.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "server/PracticeServer.h"

namespace game {

// Each handler checks a request against the hero's present state and then answers with the change.
// Raising a skill works out the next id and sends the price with it, while placing a skill and
// opening a rune send the request back as the answer.
static void OnRaise(Session& session, const MSG_INFO_ACTION& request) {  // or learn
    const uint slot = request.uData1, idSkill = session.Player().arrSkill[slot]->idSkill;
    const Step step = SkillStep(session.Hero(), slot);
    session.RequireStep(step);
    // An empty slot takes the profession's id as its base: base 1000 is learned as 1001, and a
    // held 1004 is raised to 1005.
    const uint idNext = 1 + (idSkill ? idSkill : Tables().GetProfessionData(session.Player().ucProfession)->arrSkill[slot]);
    session.Answer({actionSkillUnlockUpgrade, 0, slot, idNext, step.coins});
}

static void OnPlace(Session& session, const MSG_INFO_ACTION& request) {
    // Only a skill that the hero has can be placed, on places 1 to 3; id 0 is refused.
    Require(request.uData1 && session.Hero().GetSkillInfo(request.uData1) && request.uData2 >= 1 && request.uData2 <= 3);
    session.Answer(request);
}

static void OnRune(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTRune);
    // RuneStep gives the conditions and price for the pair named in the request, and RequireStep
    // has to pass before the pair is confirmed.
    session.RequireStep(RuneStep(session.Hero(), request.uData1, request.uData2));
    session.Answer(request);
}

static const Feature skills{
    {.actions = {{actionSkillUnlockUpgrade, OnRaise}, {actionSkillMount, OnPlace}, {actionSkillRuneUnlockUpgrade, OnRune}}}};

}
