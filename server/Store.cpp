/*
 * Answers a purchase from the store's web side. Account, role, password and box are checked first,
 * then the box's diamonds are credited to the role and its items go out by letter. The day's
 * purchase mission moves on by one. The reply carries the bag size and VIP points as they stand
 * after all that.
 */
#include "Store.h"
#include "Mail.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/MissionData.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Social.h"
#include <nlohmann/json.hpp>

namespace game {

static Json Sell(PracticeServer& server, const Json& request) {
    const std::string account = WebService::Text(request.at("account"));
    const uint idRole = WebService::Number(request.at("idplayer"));
    const auto box = Tables().GetGiftBox(WebService::Number(request.at("idgiftbox")));
    StoredRole* role = server.Roles().Find(idRole);
    // Each refusal gives the same plain error, so the caller can't tell a wrong password from an
    // unknown box or a role of another account.
    if (!box || !role || role->owner != account || !server.Players().IsGood(account, WebService::Text(request.at("password"))))
        return {{"result", "error"}};
    Account& hero = server.Open(*role);
    if (!IsOnSale(hero, *box, server.Today())) return {{"result", "error"}};
    hero.OnIAP(box->id, GetDiamonds(box->idDropTable), server.Now());
    const uint bag = GetBagSize(*role->data);
    hero.SetEquipBackpackOpenSize(bag);
    SendMail(server, *role, eMailPurchase, box->idDropTable);
    const ActionHeader mission{actionDayMissionUpdate, 0, eMTIAP, 1};
    if (Session* session = server.SessionOf(idRole)) {
        session->Answer(mission);
        // A reward from before may still be on its way, with the old ones.
        session->Answer({actionVipLevel, role->data->ucVipLevel, role->data->uVipPoints});
    } else hero.Apply(mission);  // a store hides the game, which may lose its link then
    // Kept last, so that what is kept includes the letter and the mission's step.
    server.Keep();
    return {{"result", "success"}, {"time", server.Now()}, {"bag", bag}, {"points", role->data->uVipPoints}};
}

void ServeStore(PracticeWeb& web, PracticeServer& server) {
    web.On("cappstore", [&server](const Json& request) { return Sell(server, request); });
}

}
