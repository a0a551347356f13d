/*
 * Takes an answer into the hero's account and shows what it has brought. ApplyAnswer measures the
 * gains against the old record, applies the message, lets money and items jump up, and then adds
 * the money to the message's own item list. OnRewardDone works on the list as ApplyAnswer leaves
 * it and opens it as a window. The habits table tells both of them which of these shows an action
 * gets.
 */
#include "RewardAnswers.h"
#include "Answers.h"
#include "actors/Account.h"
#include "app/AudioManager.h"
#include "data/Pages.h"
#include "data/RouletteConfig.h"
#include "data/WelfareConfig.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

// isListed opens the window with the list, isItemTold lets each item jump up, and idTitle is the
// window's title. Money jumps up whatever stands here.
struct Habit {  // of a reward that is not shown as others are
    uint action;
    bool isListed = false, isItemTold = false;
    uint idTitle = 217;
};
// Flags left out are false, so a row with the action alone shows neither items nor list. An action
// that is missing here gets both, by HabitOf.
static constexpr Habit habits[] = {
    {actionDiceGo, false, true},
    {actionTrialChallengeFinish},
    {actionWorldBossKill},
    {actionMaterialCopymapChallenge, false, true},
    {actionWPVPChallengeFinish, false, true},
    {actionPVPChallengeFinish, false, true},
    {actionMoorBossKillFinish},
    {actionMoorBossChallengeFinish},
    {actionGetTrialTowerReward},
    {actionUnderworldGetReward},
    {actionOpenGhostChest, false, true},
    {actionRouletteReward, true, true, 274},
    {actionIdelEquipmentDrop, true, true, 290},
};
static Habit HabitOf(const MSG_INFO_ACTION& m) {
    const auto found = std::ranges::find(habits, m.usAction, &Habit::action);
    Habit habit = found == std::end(habits) ? Habit{m.usAction, true, true} : *found;
    if (m.usAction == actionRouletteReward && m.idRole == eRouletteTypeBless) habit.isListed = false;  // its window shows what came of it
    return habit;
}

// With the dice, idRole 4 and enough squares left give .5 * 4 + 1.5 = 3.5. With only 2 squares
// left, the same 4 gives 2.5, as the way ends there.
static float DelayOf(const MSG_INFO_ACTION& m, const _stPlayerData& before) {  // until the dice or the wheel have come to rest
    // The inner minimum keeps this unsigned subtraction from wrapping when the step is beyond the
    // last square; it gives 0 then.
    const uint left = WelfareConfig::DiceSquares - std::min<uint>(before.ucDiceStep, WelfareConfig::DiceSquares);
    if (m.usAction == actionDiceGo) return .5f * float(std::min(m.idRole, left)) + 1.5f;
    return m.usAction == actionRouletteReward && m.idRole == eRouletteTypeBless ? 5.2f : 0;
}

// Of the coins it says how many come, of all else how many there are then.
static std::vector<std::pair<eMoneyType, uint>> GetGains(const MSG_INFO_ACTION& m, const _stPlayerData& before) {
    std::vector<std::pair<eMoneyType, uint>> gains;
    // Only growth counts: 100 before and 150 now is a gain of 50, while a total that fell or
    // stayed adds no entry and can't wrap.
    const auto add = [&](eMoneyType type, uint was, uint is) {
        if (is > was) gains.emplace_back(type, is - was);
    };
    add(eMoneyDiamond, before.uDiamonds, m.uDiamond);
    // Measured from 0, since the message holds the coins that come and not their total.
    add(eMoneyCoin, 0, m.uCoin);
    add(eMoneyExpedition, before.uExpeditionCoin, m.uExpeditionCoin);
    add(eMoneyPvp, before.uPvpCoin, m.uPvpCoin);
    add(eMoneyScore, before.uScore, m.uScore);
    add(eMoneyDice, before.usDice, m.uDice);
    add(eMoneyVipPoint, before.uVipPoints, m.uVipPoints);
    add(eMoneyPasscardScore, before.uPasscardScore, m.uPasscardScore);
    return gains;
}

// Works on a copy of the record. An id without a table row is logged and not shown. The count is
// added from 2 upwards and never for equipment.
void TellItem(const _stEquipItem& record, float delay) {
    const auto item = Item::New(std::make_shared<_stEquipItem>(record));
    const auto row = item->GetItemData();
    if (!row) return Log::Error("ERROR ITEMID:" + std::to_string(record.idData));
    const bool isMany = !row->isEquipment() && item->GetOverlayNum() > 1;
    guiManager::AddScreenPopTxt(row->szIcon, row->gtName.GetText() + (isMany ? " +" + std::to_string(item->GetOverlayNum()) : ""),
        Item::GetItemQualityLevColor(item->GetItemQualityLev()), delay);
}

static Standing s_standing;
Standing GetStandingBefore() { return s_standing; }

// Needs a hero, as Me() is dereferenced at once. An answer that is no reward is applied without
// any show.
bool ApplyAnswer(MSG_INFO_ACTION& message) {
    const _stPlayerData& account = *Me();
    // Kept before the account changes: OnLevelUp compares its level with the new one to see
    // whether the hero has really risen.
    s_standing = {account.uPVPRank, account.usPVPRankMax, account.uLevel, GameRounds::Instance().GetUntoldExp()};
    if (!message.IsTakenAsReward()) return Mine().Apply(message);
    // account refers to the live record, so gains and delay must be worked out before Apply;
    // afterwards the old totals and the old dice step would be gone.
    const auto gains = GetGains(message, account);
    const float delay = DelayOf(message, account);
    const bool isApplied = Mine().Apply(message);
    if (message.uCoin) AudioManager::Play(AudioUI, "ui_coin");
    for (const auto& [type, amount] : gains) guiManager::AddMoneyTypeScreenPopTxt(type, amount, delay);
    if (HabitOf(message).isItemTold)
        for (const auto& item : message.arrItemList) TellItem(*item, delay);
    // Comes after the items were told, or the money would jump up a second time as an item. A type
    // without an item row stays out of the list.
    for (const auto& [type, amount] : gains) {  // the list shows them as things
        if (!Tables().GetItemData(type)) continue;
        const auto record = message.arrItemList.emplace_back(std::make_shared<_stEquipItem>());
        record->idData = type;
        // For money the first random attribute holds the amount, beside the type in idData.
        record->arrRandomAttr[0] = amount;
    }
    return isApplied;
}

static void OnRewardDone(MSG_INFO_ACTION& message) {
    if (!message.IsTakenAsReward()) return;
    const Habit habit = HabitOf(message);
    // Also true for an empty list, so an idle drop that brought nothing ends quietly too.
    const bool isCoins = std::ranges::all_of(message.arrItemList, [](const auto& item) { return item->idData == eMoneyCoin; });
    if (isCoins && message.usAction == actionIdelEquipmentDrop) return;  // the last of a round, told after a lost link
    if (habit.isListed && !message.arrItemList.empty()) {
        // Filled before the window is opened, which gets only a title and not the items.
        GameKernel::Instance().listWon = message.arrItemList;
        guiManager::Open(eDlgCommonShow, eResultWon, habit.idTitle);
        if (message.usAction != actionIdelEquipmentDrop) AudioManager::Play(AudioUI, "ui_collect_001");
    }
}

static const Answers rewards{[] { GameKernel::onRewardDone.Connect(OnRewardDone); }};

}
