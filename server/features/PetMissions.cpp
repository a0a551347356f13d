// Errands of companions, eight lines of them.
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "data/PetConfig.h"
#include "data/eLockType.h"
#include "net/actions/Pets.h"
#include "server/Loot.h"
#include "server/Offers.h"
#include "server/PracticeServer.h"

namespace game {

// Runs the errands. A line is Idle until companions are sent, then Away, and Ready when its time
// has come; finishing it pays and puts a new errand in the line. The handlers check that state
// through RequireLine first and then answer. idMission tells which errand a line holds, and
// ucMission of a companion which line he is out on.
static uint DrawOther(uint idErrand) {
    const auto& errands = Tables().Rows().petMissions;
    std::vector<uint> weights;
    // The errand at hand gets a weight of 0 but isn't left out, because the index drawn has to fit
    // the table as well: weights 10, 20, 30 without the second become 10, 0, 30.
    for (const PetMissionData& errand : errands) weights.push_back(errand.id == idErrand ? 0 : errand.uRandomWidget);
    return weights.empty() ? 0 : errands[Weighted(weights)].id;
}
// An id of 0 stands for no errand to avoid.
uint DrawErrand() { return DrawOther(0); }

static void RequireLine(const Session& session, uint line, Errand state) {
    session.RequireOpen(eLTPetMission);
    Require(GetErrand(session.Hero(), line, session.server.Now()) == state);
}

// The line comes in uData1 here; the other three handlers read it from idRole.
static void OnExchange(Session& session, const MSG_INFO_ACTION& request) {
    RequireLine(session, request.uData1, Errand::Idle);
    const uint price = Tables().GetAdventureConfig().uPetMissionReflashDiamond;
    session.RequireDiamonds(price);
    const uint idErrand = session.Player().arrPetMission[request.uData1]->idMission;
    session.Answer({actionPetMissionReflash, request.uData1, DrawOther(idErrand), session.Player().uDiamonds - price});
}

static void OnSend(Session& session, const MSG_INFO_ACTION& request) {
    RequireLine(session, request.idRole, Errand::Idle);
    const auto errand = Tables().GetPetMissionData(session.Player().arrPetMission[request.idRole]->idMission);
    std::vector<uint> pets{request.uData1, request.uData2, request.uData3};
    // Zeros are places left empty.
    std::erase(pets, 0u);
    // Sorted so that adjacent_find sees a companion named twice: 5, 0, 5 becomes 5, 5 and is
    // refused.
    std::ranges::sort(pets);
    const auto isFree = [&](uint idPet) {
        const auto pet = session.Hero().GetPetInfo(idPet);
        return pet && !pet->ucMission;
    };
    // The errand is tested first, as its count is read right after. The number of companions has
    // to match exactly, not just suffice.
    Require(errand && pets.size() == errand->uMissionPetCnt && std::ranges::adjacent_find(pets) == pets.end() &&
            std::ranges::all_of(pets, isFree));
    session.Answer(request);
}

static void OnDone(Session& session, const MSG_INFO_ACTION& request) {
    const uint line = request.idRole;
    RequireLine(session, line, Errand::Ready);
    const auto errand = Tables().GetPetMissionData(session.Player().arrPetMission[line]->idMission);
    std::vector<uint> pets;
    for (const auto& pet : session.Player().arrPet)
        if (pet->id && pet->ucMission == line + 1) pets.push_back(pet->id);
    Records<_stEquipItem> won = Draw(session.Player(), errand->idReward);
    // The second reward needs all three demands met; two of them add nothing.
    if (GetMetDemands(session.Hero(), *errand, pets) == std::array{true, true, true})
        Add(won, Draw(session.Player(), errand->idFixPetReward));
    // Unlike an exchange, this draw may bring the same errand again.
    session.SendReward(actionPetMissionFinish, std::move(won), 0, {.idRole = line, .uData2 = DrawErrand()});
}

static void OnCallBack(Session& session, const MSG_INFO_ACTION& request) {
    // An errand that is Ready can't be called back any more, so its reward isn't lost that way.
    RequireLine(session, request.idRole, Errand::Away);
    session.Answer(request);
}

static const Feature petMissions{{.actions = {{actionPetMissionReflash, OnExchange}, {actionPetMissionAssign, OnSend},
                                      {actionPetMissionFinish, OnDone}, {actionPetMissionCancel, OnCallBack}}}};

}
