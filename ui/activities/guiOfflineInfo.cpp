/*
 * Shows what was gathered while the player was away and credits it to him. ShowIdelReward does
 * both at once: it has TakeIdleReward work out the gains, then fills in the time, the bonuses and
 * the things found. The button afterwards just plays the effects and closes the window, so nothing
 * depends on its being pressed.
 */
#include "guiOfflineInfo.h"
#include "actors/GlobalFunctions.h"
#include "app/AudioManager.h"
#include "app/Number.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "net/GameKernel.h"
#include "net/eMoneyType.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCoinEffect.h"

namespace game {

static Registered<guiOfflineInfo> registered;

// Follows the order of the buttons under Image(Items). The three gear slots must stay side by
// side, as ShowThings reaches them by adding the quality to SlotWhite.
enum { SlotCoins, SlotExp, SlotWhite, SlotGreen, SlotBetter, SlotThings };

void guiOfflineInfo::OnLoad() {
    Bind<Button>("Button(Get)")->OnClick([this] { OnClickGetReward(); });
}

void guiOfflineInfo::OnUpdateUI() {  // the experience may raise him while he reads
    if (Me()) Bind<languageSwitch>("text(Level)")->FormatFill(Me()->uLevel);
}

void guiOfflineInfo::ShowIdelReward(const MSG_INFO_ACTION& msg) {
    // The window must be open before this is called, or it returns with nothing taken.
    if (!IsActive() || !Me()) return;
    const _stPlayerData& data = *Me();
    const WelfareConfig& config = Tables().GetWelfareConfig();
    const auto vip = Tables().GetVipData(data.ucVipLevel);
    if (!vip) return;
    // The message carries the new total, so the gain is the difference: 8 against 5 held gives 3.
    // With 9 held it is 8 - 8 = 0 instead of wrapping round. It is worked out before
    // TakeIdleReward runs.
    const uint dice = msg.uDice - std::min<uint>(data.usDice, msg.uDice);
    const bool hasMonthCard = data.uMonthCardExpireTime >= Now();
    const IdleReport report = TakeIdleReward(Mine(), msg, Hero()->GetFightValue(), GameKernel::Instance().GetTopAveragePower());

    // In this message idRole carries the time away.
    const std::string time = GlobalFunctions::FormatLeaveTime(msg.idRole, true) + (report.isFull ? guiManager::GetGameText(251) : "");
    Bind<languageSwitch>("text(Time)")->FormatFill(guiManager::GetOverlayColorString(time, !report.isFull));
    Bind<languageSwitch>("text(Vip)")
        ->FormatFill(vip->uLevel, guiManager::GetOverlayColorString(std::to_string(vip->uOfflineTime / 3600), !report.isFull));
    ShowBonus("MonthCard", report.monthCard, config.fOfflineIdleMonthCardAddon, hasMonthCard);
    ShowBonus("SuperCard", report.superCard, config.fOfflineIdleSuperCardAddon, data.uSuperCardTime);
    // Always shown as active; the share reads 50% if it brought anything and 0% if not.
    ShowBonus("LowerPower", report.lowPower, report.lowPower.coins || report.lowPower.exp ? .5f : 0, true);
    _arrItems[SlotCoins]->Bind<Label>("text")->SetText(std::to_string(report.total.coins));
    _arrItems[SlotExp]->Bind<Label>("text")->SetText(std::to_string(report.total.exp));
    ShowThings(msg.arrItemList, dice);
}

void guiOfflineInfo::ShowBonus(const char* card, const Income& bonus, float share, bool isActive) {
    const Ref<SceneObject> line = Bind(card);
    line->Bind("none")->SetActive(!isActive);
    line->Bind("bonus")->SetActive(isActive);
    line->Bind<Label>("bonus/text(Addon)")->SetText(Format("+{0}%", {Percent(share)}));
    line->Bind<Label>("bonus/text(Coin)")->SetText(std::to_string(bonus.coins));
    line->Bind<Label>("bonus/text(Exp)")->SetText(std::to_string(bonus.exp));
}

void guiOfflineInfo::ShowThings(const Records<_stEquipItem>& things, uint uDice) {
    // Counts gear by quality 0, 1 and 2 or better, so a piece of quality 4 lands in the last.
    uint gear[3] = {};
    std::vector<std::pair<uint, uint>> others;  // thing and records of it
    if (uDice) others.emplace_back(eMoneyDice, uDice);
    for (const auto& record : things) {
        const auto item = Item::New(record);
        if (!item->GetItemData()) continue;
        if (item->GetItemData()->isEquipment()) {
            ++gear[std::min(item->GetItemQualityLev(), 2u)];
            continue;
        }
        // Counts records, not amounts: things 7, 9, 7 become 7 twice and 9 once, in the order they
        // were first met.
        const auto same = std::ranges::find(others, record->idData, &std::pair<uint, uint>::first);
        if (same == others.end()) others.emplace_back(record->idData, 1);
        else ++same->second;
    }
    for (uint quality = 0; quality < std::size(gear); ++quality) {
        _arrItems[SlotWhite + quality]->SetActive(gear[quality]);
        _arrItems[SlotWhite + quality]->Bind<Label>("text")->SetText(std::to_string(gear[quality]));
    }
    // Adding on the left avoids an unsigned wrap if there are fewer buttons than SlotThings. Slots
    // left over are hidden, and kinds beyond the last slot are not shown.
    for (size_t i = 0; i + SlotThings < _arrItems.size(); ++i) {
        const auto item = i < others.size() ? Item::New(others[i].first) : nullptr;
        _arrItems[i + SlotThings]->SetActive(bool(item));
        if (!item) continue;
        item->SetOverlayNum(int(others[i].second));
        UpdateItemSlot(_arrItems[i + SlotThings], item);
        // The item is captured by value, so the click can still show it after this call.
        SetClick(_arrItems[i + SlotThings], [item] { guiManager::ShowItem(item); });
    }
}

void guiOfflineInfo::OnClickGetReward() {
    if (!IsActive()) return;
    // Each effect starts from the slot that shows its gain; the gear effect starts from the green
    // one, whatever was found.
    const auto from = [this](int slot) { return _arrItems[size_t(slot)]->Object()->Position(); };
    guiManager::GetExpEffectLayer()->PlayEffect(from(SlotExp), eMoneyExp);
    guiManager::GetCoinEffectLayer()->PlayEffect(from(SlotCoins), eMoneyCoin);
    guiManager::GetEquipmentsEffectLayer()->PlayEffect(from(SlotGreen), eMoneyTypeMax);
    AudioManager::PlayUI("ui_gold_collect");
    Restart("close", .5f, [this] { OnClickClose(); });
}

}
