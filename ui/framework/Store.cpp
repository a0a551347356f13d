/*
 * Sells a gift box and brings the player's record up to date from the receipt. Ask opens the
 * question, Buy hands the box to the current store or else to the practice one, and Buy's callback
 * applies the receipt if the same hero is still there. Where the outcome is unknown, or the day
 * has turned since the sale, FetchRecord reconnects for a fresh record.
 */
#include "Store.h"
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "app/Calendar.h"
#include "app/StoredAccount.h"
#include "data/eCommonTipType.h"
#include "guiManager.h"
#include "guiScreenTip.h"
#include "net/SocketManager.h"
#include "net/WebService.h"
#include "world/GameMapManager.h"
#include <nlohmann/json.hpp>
#include <optional>
#include <utility>

namespace game {

static void FetchRecord() {  // once a tip is read
    guiManager::Instance()->Restart("purchase", 3, [] {
        // Else he may play on another device by now, and be thrown out there.
        const bool isLinked = SocketManager::Instance().IsConnected();
        // Tested when the 3 s are over, not when they begin: by then he may have left, lost the
        // connection or entered a copy, and no reconnect is made.
        if (Me() && isLinked && !GameMapManager::Instance()->IsInGameCopy()) Server().AutoReconnect();
    });
}

class PracticeStore : public Store {
    // Needs a hero, whose idRole goes into the request. One purchase runs at a time; a second call
    // only gets the tip, and its onSold is never called.
    void Sell(const GiftBoxData& box, std::function<void(const Receipt&)> onSold) override {
        // The mask goes before a slow answer comes.
        if (std::exchange(_isSelling, true)) return guiManager::ShowTip(Red, Tables().GetGameTextByORG("上一笔购买还在处理，请稍候"));
        std::string account, password;
        StoredAccount::GetAccount(account, password);
        const Json request{{"rc", "cappstore"}, {"account", account}, {"password", password}, {"idplayer", Me()->idRole},
            {"idgiftbox", box.id}};
        guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(true);
        WebService::Post(StoredAccount::GetUrlRoot(), request, 60, [this, onSold](const HttpRequest& asked, const HttpResponse& response) {
            // Cleared before the answer is looked at, so that a failed purchase doesn't block the
            // next one.
            _isSelling = false;
            guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(false);
            std::optional<Receipt> receipt;
            // Three outcomes: without a readable answer he may or may not have bought, so the
            // record is fetched; an answer other than success leaves the receipt empty and is a
            // plain refusal; success fills it.
            const bool isAnswered = WebService::OnRequestFinish(asked, response) && Engine::Guard("cappstore", [&] {
                const Json reply = WebService::Read(response.text);
                if (WebService::Member(reply, "result") == "success")
                    receipt = {WebService::Number(reply.at("time")), WebService::Number(reply.at("bag")),
                        WebService::Number(reply.at("points"))};
            });
            if (!isAnswered) {
                guiManager::ShowTip(Red, Tables().GetGameTextByORG("连接中断。如果购买成功，东西会寄到信箱。"));
                FetchRecord();  // with the card or fund that he may have bought
                return;
            }
            if (!receipt) return guiManager::ShowTip(Red, Tables().GetGameTextByORG("暂时无法购买"));
            onSold(*receipt);
        });
    }
    bool _isSelling = false;
};

std::string Store::PriceOf(const GiftBoxData& box) { return Format("${0:0.00}", {box.uDollarCost}); }

void Store::Ask(uint eGiftBoxType) {
    if (const auto box = Tables().GetGiftBoxByType(eGiftBoxType)) guiManager::Open(eDlgCommon, eCommonTipPurchase, box->id);
}

void Store::Buy(uint idGiftbox) {
    // Static because the answer comes back through its this pointer after Buy has returned, and
    // _isSelling must last from one call to the next.
    static PracticeStore practice;
    const auto box = Tables().GetGiftBox(idGiftbox);
    if (!box) return;
    (current ? *current : practice).Sell(*box, [idGiftbox, idRole = Me()->idRole](const Receipt& receipt) {
        if (!Me() || Me()->idRole != idRole || receipt.time < Me()->uLastOnlineTime) return;  // his record has come with it
        const auto box = Tables().GetGiftBox(idGiftbox);
        uint& points = Me()->uVipPoints;
        // The higher of both counts, less the points of this box: with 120 held, 150 on the
        // receipt and 30 for the box, OnIAP starts from 120. Had a reward already raised his count
        // to 150, the result would be the same.
        points = std::max(points, receipt.vipPoints) - box->uVipPoints;  // a reward may have told them already
        Mine().OnIAP(idGiftbox, GetDiamonds(box->idDropTable), receipt.time);
        Mine().SetEquipBackpackOpenSize(receipt.bagSize);
        guiManager::ShowTip(Green, Tables().GetGameTextByORG("已放进你的信箱"));
        guiManager::UpdateWnds();
        if (Calendar::DayOf(receipt.time) != Calendar::DayOf(Now())) FetchRecord();  // it counts for the day that is over
    });
}

}
