// What he does with what he has.
#include "net/actions/Growth.h"
#include "Regular.h"
#include "actors/Challenges.h"
#include "actors/Claims.h"
#include "actors/Duels.h"
#include "actors/Gear.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/AdvancedConfig.h"
#include "data/GameTables.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "data/eLockType.h"
#include "net/MailCache.h"
#include "net/ServerClock.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Pets.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"

namespace game {

// Turns what the hero owns into requests to the server: upgrades, rewards to take and things to
// buy. Grow, Claim and Spend each read his state afresh through Hero() and Me(), test whether a
// feature is open, find what is due and ask for it. Most lists are searched from the front and
// left after the first request, so the remaining entries wait for a later call. The three share
// the small request helpers and the turn counter, which spaces out the rarer work.
static uint Held(uint id) { return Hero()->GetBackpack().QueryItemAmount(id); }
static bool Is(eLockType lock) { return Hero()->IsOpen(lock); }
// The result is true whatever becomes of the request, so it says "asked", not "granted". Callers
// rely on that to chain it behind && and to leave a loop after one request.
template <class... Words> static bool Ask(uint action, Words... words) { return Server().Request_Action(action, words...), true; }
// Gives back isDue, but its arguments are worked out even when nothing is due, so whatever could
// fail in them needs a && in front of the call. The id comes fifth, which is why the calls for
// pets fill up a, b and c with zeros.
static bool AskIf(bool isDue, uint action, uint a = 0, uint b = 0, uint c = 0, uint id = 0) { return isDue && Ask(action, a, b, c, id); }

// Every block below is closed by its own lock and works alone: one that finds nothing due doesn't
// keep the next from asking.
void Regular::Grow() {
    const Ref<Player> hero = Hero();
    Dress(), RaiseSkills(), Forge(), RaisePets();
    // Only the first due place is refined in a call. The kind of step decides between the break
    // request and the plain one.
    for (uint place = 0; place < 6 && Is(eLTRefine); ++place)
        if (const Step step = RefineStep(*hero, place);
            AskIf(IsDue(*hero, step), step.kind == Step::Break ? actionEquipRefineBreak : actionEquipRefine, place))
            break;
    // PlanGems gives one id for each hole, 0 where nothing is to be set. The position of the first
    // other id is the hole to send: {0, 0, x} asks for hole 2 with x. One gem is set per call,
    // over all six places.
    for (uint place = 0; place < 6 && Is(eLTGem); ++place) {
        const auto gems = PlanGems(*hero, place);
        const auto gem = std::ranges::find_if(gems, [](uint id) { return id != 0; });
        if (gem != gems.end() && Ask(actionEquipEmbedGem, place, uint(gem - gems.begin()), *gem)) break;
    }
    // Composing goes over the whole bag, so it is asked only once in 40 turns: gems on turns 20,
    // 60, 100, the advanced items ten turns later.
    if (_turn % 40 == 20 && Is(eLTGem)) Ask(actionItemCompose, ItemPackage::ComposeAllGems);
    if (_turn % 40 == 30 && Is(eLTMount)) Ask(actionItemCompose, ItemPackage::ComposeAllAdvanced);
    // One number runs over six skills with four runes each: rune 13 is skill 3, rune 1. The
    // skill's id is tested first, so that RuneStep is never asked about an empty skill slot.
    for (uint rune = 0; rune < 24 && Is(eLTRune); ++rune)
        if (AskIf(Me()->arrSkill[rune / 4]->idSkill && IsDue(*hero, RuneStep(*hero, rune / 4, rune % 4)), actionSkillRuneUnlockUpgrade,
                rune / 4, rune % 4))
            break;
    // The place in this array is the line's number in the tables, in arrAdvanced and in the
    // requests, so its order must not change.
    for (uint line = 0; line < 3; ++line)
        if (Is(std::array{eLTMount, eLTWing, eLTGodWeapon}[line])) GrowLine(line);
    // The tens are the skin's type, the last digit its number within the type: 23 is type 2,
    // number 3. Gaps in the table give no row and are passed over.
    for (uint look = 0; look < 10 * eSkinTypeMax && Is(eLTSkin); ++look)
        if (const auto skin = Tables().GetSkinData(look / 10, look % 10);
            skin && AskIf(IsDue(*hero, SkinStep(*hero, *skin)), actionSkinActiveUpgrade, look / 10, look % 10))
            break;
    for (const FaceData& face : Tables().Rows().faces)
        if (Is(eLTFace) && AskIf(IsDue(*hero, FaceStep(*hero, face)), actionActiveFace, face.id)) break;
    if (Is(eLTGodEquip)) {
        const Items best = GetBestGear(*hero, eMETRed);
        // Putting on better gear doesn't end the loop, an upgrade does. Places behind the upgraded
        // one therefore wait for a later call with both.
        for (uint place = 0; place < 6; ++place) {
            if (best[place]) Ask(actionEquipMount, eMETRed, place, best[place]->GetID());
            const auto worn = hero->GetEquipBackpack().GetEquipItem(eMETRed, place);
            // The request names the item to be made: the one after what he wears, or the first of
            // that place if it is empty. For place 2 that is 36001 + 200 = 36201.
            if (AskIf(IsDue(*hero, RedGearStep(*hero, place)), actionEquipComposeUpgrade, eMETRed, place,
                    worn ? worn->GetDataID() + 1 : 36001 + 100 * place))
                break;
        }
    }
    // Two rows are needed: the next title for its price, and the first for the daily limits, which
    // are read there whatever title he has. Without a next title the block is skipped.
    const auto title = Tables().GetTitleData(Me()->idTitle + 1), rules = Tables().GetTitleData(1);
    if (Is(eLTTitle) && title && rules) {
        // Credit is gathered only while it doesn't suffice for the title. The great scroll gets
        // its turn when the day's limit of the lesser one is reached, not when he merely has
        // neither scroll nor diamonds for the lesser.
        if (Me()->uCredit >= title->uConsumeCredit) Ask(actionRoleUpgradeTitle);
        else if (Me()->usCreditItemTodayTimes < rules->uCreditItemLimitBuyPerday)
            AskIf(Held(MERIT_SCROLL) || Me()->uDiamonds > 300, actionRoleGetCredit, 1);
        else if (Me()->usSuperCreditItemTodayTimes < rules->uSuperCreditItemLimitBuyPerday)
            AskIf(Held(GREAT_MERIT_SCROLL) || Me()->uDiamonds > 600, actionRoleGetCredit, 2);
    }
    // Only pets that hold a position are raised; the others cost nothing.
    for (const auto& pet : Me()->arrPet)
        if (Is(eLTPet) && pet->id && pet->ucPositionFlag) GrowCompanion(*pet);
}

// Food, medicine and passive skills stand in one chain: each is tried only if the one before it
// was not due. The gear below is looked at in any case, so a call sends at most two requests.
void Regular::GrowLine(uint line) {
    const Ref<Player> hero = Hero();
    const Step food = FeedStep(*hero, line);
    if (!AskIf(IsDue(*hero, food), actionAdvancedFeed, line, food.idItem, food.amount) &&
        !AskIf(IsDue(*hero, MedicineStep(*hero, line)), actionAdvancedFeedMedicine, line))
        for (uint i = 0; i < 4; ++i)
            if (const uint level = Me()->arrAdvanced[line]->arrSkillLev[i];
                AskIf(level && IsDue(*hero, LineSkillStep(*hero, line, i)), actionAdvancedUpgradePassiveSkill, line, i, level))
                break;
    for (uint i = 0; i < 4; ++i) {
        const uint piece = Tables().GetAdvancedConfig(line).arrEquipPiecesID[i];
        const auto row = Tables().GetItemData(piece);
        const Recipe recipe = row ? GetRecipe(*row) : Recipe();
        // As many as the pieces allow are made at once: 25 pieces at 10 each make 2. The need is
        // tested first because it is the divisor in the arguments, which are evaluated before
        // AskIf can decline.
        if (recipe.need && AskIf(Held(piece) >= recipe.need, actionAdvancedEquipCompose, line, piece, Held(piece) / recipe.need)) break;
        // The last argument tells whether something is already worn in this place.
        const auto better = GetBetterLineGear(*hero, line, i, bool(hero->GetEquipBackpack().GetAdvancedEquipment(int(line), i)));
        if (better && Ask(actionAdvancedEquipMount, line, better->GetID())) break;
    }
}

void Regular::GrowCompanion(const _stPet& pet) {
    const Ref<Player> hero = Hero();
    // A level break that he can pay for ends the call, and everything else for this pet waits. Any
    // other kind of level step is left alone here.
    if (const Step step = LevelStep(*hero, pet); AskIf(step.kind == Step::Break && CanPay(*hero, step), actionPetBreak, 0, 0, 0, pet.id))
        return;
    if (const auto plan = PlanAffection(*hero, pet); !plan.empty()) Ask(actionPetAddFriendly, plan[0].idItem, plan[0].amount, 0, pet.id);
    // Finds the first skill with levels planned: {0, 0, 3} gives 2. If all are zero it gives the
    // size of the list, which the callers' comparison with size() turns into "nothing to do".
    const auto first = [](const SkillPlan& plan) {
        return uint(std::ranges::find_if(plan.levels, [](uint levels) { return levels != 0; }) - plan.levels.begin());
    };
    // Skills may take half of his coins at most, with 50000 that is 25000, so one pet can't use up
    // what the rest of his growth needs. Breaks are planned by the number of items 21213 he holds.
    const SkillPlan skills = PlanPetSkills(pet, hero->GetCoin() / 2), breaks = PlanPetBreaks(pet, Held(21213));
    if (const uint i = first(skills); i < skills.levels.size()) Ask(actionPetUpgradePassiveSkill, i, skills.levels[i], 0, pet.id);
    if (const uint i = first(breaks); i < breaks.levels.size()) Ask(actionPetPassiveSkillBreak, i, 0, 0, pet.id);
    AskIf(IsDue(*hero, SoulStep(pet)), actionPetUpgradePVPSoulSkill, 0, 0, 0, pet.id);
    if (const Step step = BloodStep(pet); IsDue(*hero, step)) Ask(actionPetAddBloodExp, step.idItem, step.amount, 0, pet.id);
    if (const Step step = VariationStep(pet); IsDue(*hero, step)) Ask(actionPetAddVariationExp, step.idItem, step.amount, 0, pet.id);
}

// Gifts

void Regular::Claim() {
    // Rewards need somewhere to go: without room in the bag and five empty equipment slots nothing
    // at all is claimed in this call.
    if (!guiManager::CheckBagRoom() || Hero()->GetEquipBackpack().GetEmptySlotAmount() < 5) return;
    const _stPlayerData& d = *Me();
    FetchGifts(), SendCompanions(), ClaimAims(), ClaimFunds();
    // One invitation is accepted per call. Its cached entry becomes a friend at once, without
    // waiting for the answer.
    if (const auto asks = SocialCache::Instance().GetFriendByIdx(eFriendSNSInvite, 0))
        asks->ucSNS = eFriendSNSTogether, Server().Request_World_Action(actionW2CFriendInviteOk, asks->idRole);
    // Only new mail without a drop table is marked as read, and only in the cache. Mail with one
    // keeps its flag.
    for (uint i = 0; i < MailCache::Instance().GetMailAmount(); ++i)
        if (_stMailInfo& mail = *MailCache::Instance().GetMailByIdx(i); mail.ucFlag == eMFNew && !mail.idDropTable) mail.ucFlag = eMFRead;
    if (_turn % 5 == 0 && GetMapLevelReached(d) >= 5) ClaimStory();
    // Takes the lowest level whose bit is not yet set: at VIP 3 with only level 1 taken, level 2
    // is asked for.
    for (uint level = 1; level <= d.ucVipLevel; ++level)
        if (!IsSet(d.uVipRewardStep, level)) {
            guiManager::AskReward(actionGetVipReward, level);
            break;
        }
    for (uint type = 0; type < eSUATMax && Is(eLTNewServerActivity); ++type) {
        const auto activity = GetActivity(*Hero(), type, ServerClock::Instance());
        const uint value = type == eSUATFightValue ? Hero()->GetFightValue() : GetActivityValue(*Hero(), type);
        // A step that is due ends the whole method, so the thanks, chests and arena rewards below
        // wait until no activity step is left. A type without a running activity has no steps to
        // go through.
        for (uint step = 0; activity && step < activity->uStep; ++step)
            if (GetActivityStep(d, *activity, step, value) == Gift::Due)
                return guiManager::AskReward(actionSpecialActivityGetReward, type, step);
    }
    ClaimThanks();
    // Opens ten or one, nothing between: 27 chests are opened as 10, while 7 are opened as 1. Only
    // the first kind he holds is opened in a call.
    for (uint kind = 0; kind < 3 && Is(eLTChestActivity); ++kind)
        if (const uint held = d.arrGhostChestAmount[kind]; AskIf(held, actionOpenGhostChest, kind, held >= 10 ? 10 : 1)) break;
    if (Is(eLTChestActivity) && GetGhostChests(*Hero()).due >= 0) guiManager::AskReward(actionOpenGhostGetStepReward);
    for (uint step = 0; step < 30 && IsBestRankDue(d); ++step)
        if (GetBestRank(d, step) == Gift::Due) {
            guiManager::AskReward(actionPVPGetStepReward, step);
            break;
        }
    AskIf(Is(eLTExpedition) && ExpeditionChest(d), actionExpeditionGetReward, ExpeditionChest(d));
}

void Regular::ClaimThanks() {  // on top of what the server has given him
    const _stPlayerData& d = *Me();
    const ServerClock& clock = ServerClock::Instance();
    const auto& goals = Tables().GetSpecialActivityConfig().arrContinueIAPPerdayLimitCondition;
    // The three groups are tried in this order and the first due gift returns, so at most one is
    // asked for per call. The activity is part of the loop's condition: when it doesn't run, no
    // step is looked at.
    for (uint step = 0; Is(eLTNewServerActivity) && GetActivity(*Hero(), eSUATContinueIAP, clock) && step < goals.size(); ++step)
        if (GetPurchaseStep(d, step) == Gift::Due) return guiManager::AskReward(actionSpecialActivityGetContinueIAP, step);
    for (uint which = 0; which < 2 && Is(eLTPerdayFirstIAPGiftbox); ++which)
        if (GetDayThanks(d, which, clock) == Gift::Due)
            return guiManager::AskReward(actionIAPGetPerdayFirst, which, GetDayThanksBox(which, clock)->id);
    for (uint tier = 0; tier < std::size(FIRST_THANKS) && Is(eLTFirstIAPGiftbox); ++tier)
        if (GetFirstThanks(d, tier) == Gift::Due) return guiManager::AskReward(actionIAPGetFirst, tier);
}

// Unlike ClaimThanks this doesn't stop at the first find: each group is checked, and one call may
// ask for several rewards.
void Regular::ClaimFunds() {
    const _stPlayerData& d = *Me();
    if (!Is(eLTWelfare)) return;
    if (IsLoginGiftDue(d, true)) guiManager::AskReward(actionGetLoginReward, 1);
    for (uint row = 1; row < 3; ++row)
        if (IsDayGiftOpen(*Hero(), row)) guiManager::AskReward(actionGetPerdayLoginReward, row);
    AskIf(d.usDice, actionDiceGo);
    if (IsDiceChestDue(d.ucDiceLoopTimes, d.ucDiceLoopRewardStep)) guiManager::AskReward(actionDiceLoopRewardGet);
    if (d.usTodayLuckTreeTime >= GetLuckTree(*Hero(), Now()).boxAt) guiManager::AskReward(actionLuckTreeGetGiftboxReward);
    // A fund is reset only when it is done and its next reward is not due, so a reward still
    // waiting is taken before the fund starts again.
    for (const uint type : {eGiftBoxFundLoginDay, eGiftBoxFund, eGiftBoxFundPet})
        if (const Fund fund = GetFund(*Hero(), type); fund.IsDue(fund.claimed)) guiManager::AskReward(actionIAPGiftBoxFund, type);
        else AskIf(fund.IsDone(), actionIAPFundReset, type);
    for (const uint gift : {eFreeGiftboxFund, eFreeGiftboxSpecailLimit})
        if (!IsSet(d.uPerdayFreeGiftMask, gift)) guiManager::AskReward(actionGetFreePerdayGiftbox, gift);
    const auto& steps = Tables().GetMarketConfig().vecPasscardStepScoreNeed;
    const bool isOwned = IsSet(d.uGiftBoxBuyFlag, eGiftBoxPassdcard);
    // The loop ends at the first step his score doesn't reach, which needs the steps in rising
    // order: with {100, 200, 300} and a score of 250 it looks at the first two. On each step the
    // free gift goes before the paid one, and one request ends the search.
    for (uint i = 0; i < steps.size() && d.uPasscardScore >= steps[i]; ++i)
        if (AskIf(!IsSet(d.uPasscardFreeStepMask, i), actionPasscardGet, 0, i) ||
            AskIf(isOwned && !IsSet(d.uPasscardIAPStepMask, i), actionPasscardGet, 1, i))
            break;
}

void Regular::ClaimStory() {
    const _stPlayerData& d = *Me();
    const uint story = d.ucStoryMissionStep;
    // Without a story he selects the first, and after the last chapter of story 1 the second; the
    // sum story + 1 serves both.
    if (!story || (story == 1 && d.ucChapterStep >= eSMTChapterMax))
        return Server().Request_Action(actionStoryMissionSelect, story + 1u, 1);
    // With all missions of the chapter taken, the index one past the last mission asks for the
    // reward of the chapter itself.
    if (d.uChapterSubMissionGetFlag == eSMTChapterRewardBits && d.ucChapterStep < eSMTChapterMax)
        return Server().Request_Action(actionStoryMissionGetReward, eSMTChapterMax);
    for (uint i = 0; i < eSMTChapterMax; ++i) {
        const auto row = Tables().GetStoryMissionConfig().GetMissionData(story, d.ucStoryMisionLine, d.ucChapterStep, i);
        if (!row || IsSet(d.uChapterSubMissionGetFlag, i)) continue;
        // Power is measured now; the other mission types are read from their stored counters.
        const uint counted = row->uMissionType == eSMTypePower ? Hero()->GetFightValue() : d.arrChapterSubMissionData[row->uMissionType];
        if (counted >= row->uMissionTagValue) return Server().Request_Action(actionStoryMissionGetReward, i);
    }
}

// Money

void Regular::Spend() {
    const _stPlayerData& d = *Me();
    const Ref<Player> hero = Hero();
    const auto& bag = hero->GetBackpack();
    for (uint i = 0; i < bag.GetItemAmount(); ++i) {
        const auto item = bag.GetItemByIdx(i);
        const uint count = std::min<uint>(uint(item->GetOverlayNum()), 10);
        // A stack is used by ten at most, and more slots than that must be empty: 25 in a stack
        // need 11 empty slots. The first stack that fits ends the loop.
        if (item->GetItemData()->isConsumeItem() && bag.GetEmptySlotAmount() > count && Ask(actionItemUse, item->GetDataID(), count)) break;
    }
    // A free spin goes before tickets, and the last argument tells them apart, 1 for free and 2
    // for tickets. eRouletteTypeCardUP is never asked for a free spin. Twelve tickets are spent as
    // 10, nine as 1.
    for (const auto& [type, ticket, lock] : {std::tuple(eRouletteTypeCard, 21301u, eLTSummonPet),
             {eRouletteTypeCardUP, 21302u, eLTSummonPet}, {eRouletteTypeGodEquip, 21303u, eLTSummonGodEquipment}})
        if (Is(lock) && !AskIf(type != eRouletteTypeCardUP && GetFreeSpinTime(*hero, type) <= Now(), actionRoulette, type, 1, 1))
            AskIf(Held(ticket), actionRoulette, type, Held(ticket) >= 10 ? 10 : 1, 2);
    if (Is(eLTAdvanceDay) && GetBlessWheel(*hero, ServerClock::Instance()))
        AskIf(Held(21304) || d.usTodayBlessTimes < Tables().GetVipData(d.ucVipLevel)->uFreeBlessTime, actionRoulette, eRouletteTypeBless,
            1);
    // A sweep may cost up to 20 diamonds, so he stops for the day once it gets dearer.
    if (const Sweep sweep = GetSweep(d, Now()); Is(eLTSweepFight))
        AskIf(sweep.left && sweep.cost <= 20 && d.uDiamonds >= sweep.cost, actionSweepFight, d.usTodaySweepTimes);
    if (!Is(eLTMarket)) return;

    // Buys the first wish he can afford and tells whether it asked for anything. The wishes are
    // the outer loop, so their order counts, not the order of the shop. What is in keep stays
    // unspent.
    const auto buy = [&](uint kind, std::initializer_list<uint> wishes, uint keep = 0) {
        for (const uint wish : wishes)
            for (uint i = 0; i < Tables().GetShopAmountByType(eShopType(kind), d.uMapLevel); ++i) {
                const auto goods = Tables().GetShopDataByTypeIdx(eShopType(kind), d.uMapLevel, i);
                if (!goods || goods->idItem != wish) continue;
                const uint bought = d.arrTodayShopRecords[goods->idxDataRecord], price = goods->GetPrice(bought),
                           money = GetMoney(d, GetCurrency(goods->idShop));
                // This test also keeps the unsigned differences below from wrapping. With 1000 in
                // hand, 150 to keep, a price of 100 and 3 left in stock, the amount is min(8, 3,
                // 10) = 3. Goods with several prices are bought singly, since the next one may
                // cost more.
                if (bought < goods->uItemCnt && money >= price + keep)
                    return Ask(actionShopBuy, goods->eType, goods->idShop,
                        std::min((money - keep) / price, std::min(goods->uItemCnt - bought, goods->listPrices.size() > 1 ? 1u : 10u)));
            }
        return false;
    };
    for (const uint shop : {eShopExpedition, eShopPVP, eShopBless}) buy(shop, {19814, 19809, 19804, 21212, 21213, 21205, 21231});
    // At most one purchase with diamonds per call, each rank leaving a larger reserve. With 500 he
    // buys 21301 if it costs up to 350, otherwise 21201 up to 200, and never gets to the last
    // list, which needs more than 900.
    if (d.uDiamonds > 250 && !buy(eShopDiamond, {21301}, 150) && d.uDiamonds > 400 && !buy(eShopDiamond, {21201}, 300) && d.uDiamonds > 900)
        buy(eShopDiamond, {21403, 21402, 21401, 21214, 21202, 21203}, 600);
    // One slot is bought per call, the first that fits and is not yet marked as bought.
    for (uint i = 0; i < 9 && d.uCoin > 20000; ++i)  // gems and Forge Stones for coins
        if (const auto goods = Tables().GetShopData(d.arrMysteryShopItems[i]);
            goods && goods->uPriceType == 1 && !d.arrMysteryShopBuyFlag[i] && (goods->idItem < 2000 || goods->idItem == 21201) &&
            Ask(actionShopBuy, goods->eType, goods->idShop, GetBatch(*goods, d)))
            break;
}

}
