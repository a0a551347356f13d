// What a new day and a new week end in an account, and that they leave all else as it was.
#include "../account_fields.h"
#include "actors/Account.h"
#include "app/Number.h"
#include "net/Enumerations.h"
#include "net/Messages.h"
#include "net/actions/Link.h"
#include "net/eMyRoleMask.h"
#include "tables.h"

using namespace game;

namespace {

// LetPass opens a fresh record and applies the message; the Expect methods then edit the copy in
// before until it is the record that should have come out. ExpectTheRestAsItWas has to be the last
// call, as it compares with the finished copy.
struct DaysTest : WithTables {
    Account account;
    _stPlayerData before;  // with what should have changed meanwhile

    static std::string Bytes(const _stPlayerData& data) {
        ByteStreamBuff stream;
        data.BuffAll(stream);
        return stream.ToArray();
    }
    void LetPass(bool isWeek) {  // with a number in each field, in those that are new to the record, too
        const auto record = std::make_shared<_stPlayerData>();
        // Each byte is 7, so a field that goes back to zero differs from one that is left alone,
        // whatever its width.
        const std::string payload(_stPlayerData::SIZE, 7);
        ByteStreamBuff stream(payload);
        record->Debuff(stream);
        // With every bit set, a bit that is cleared by mistake shows up as well as one that should
        // have been cleared and wasn't.
        record->uMyFlag = record->uGiftBoxBuyFlag = ~0u;
        record->arrBossPersonalTodayTime.fill(0x83);
        // One number lies below the 5 free tickets that the test sets, the other above: 2 is
        // expected to rise to 5, while 9 has to stay 9.
        record->usPVPTickets = 2, record->usWPVPTickets = 9;
        account.Open(record);
        // Copied before the message is applied, so it holds the numbers that the day began with.
        before = *record;
        ASSERT_TRUE(account.Apply(ActionHeader{actionS2CDiffDay, 0, isWeek}));
    }
    static void Clear(uint& flags, std::initializer_list<uint> bits) {
        for (const uint bit : bits) flags &= ~Bit(bit);
    }
    // These stay: the first two count only once he has begun that day, the third keeps whom he has beaten, nothing uses the others.
    static constexpr std::string_view GO_ON[] = {"uExpeditionTodayHPLeave", "arrUnderWorldTodayTarget", "arrBossPersonalTodayTime",
        "ucGuildTodayBossTimes", "uGuildTodayBossDamage", "ucTodayPerdayFreeGiftboxGotFlag", "ucTodayFriendGiftGot",
        "ucTodayMirrorSNSTimes"};
    // Compares with a value-initialized T, which serves numbers and arrays alike. It also empties
    // the expected field, so the byte comparison at the end counts on the same change.
    template <class T> void ExpectEmpty(std::string_view name, const T& field, T& expected) {
        EXPECT_TRUE(field == T{}) << name << " goes on";
        expected = {};
    }
    // Goes by name first: a field with "Today" in its name has to be empty unless GO_ON lists it,
    // so a new field of that kind is covered without a line here. Fields without the word need an
    // ENDS line.
    void ExpectDayOver() {
        const _stPlayerData& now = *account.GetPlayerData();
        VisitAccountFields([&](std::string_view name, size_t, auto field) {
            if (name.find("Today") != name.npos && !std::ranges::count(GO_ON, name)) ExpectEmpty(name, now.*field, before.*field);
        });
#define ENDS(field) ExpectEmpty(#field, now.field, before.field)
        ENDS(uDayMissionFlag);
        ENDS(ucDayMissionStep);
        ENDS(arrDayMissionData);
        ENDS(uPerdayFreeGiftMask);
        ENDS(ucPerdayLoginGetRewardFlag);
        ENDS(ucContinuePerdayIAPRewardGetMask);
        ENDS(ucDiceLoopTimes);
        ENDS(ucDiceStep);
        ENDS(ucDiceLoopRewardStep);
        ENDS(uWorldBossMaxDamage);
        ENDS(uHunterScore);
        ++before.uLoginDays, ++before.uContinueLoginDays;
        before.arrBossPersonalTodayTime.fill(0x80);  // beaten, yet not today
        before.usPVPTickets = 5;
        // With a step of 13, two rounds of five are complete: 2 * 3 = 6 shares are taken off and
        // step 3 remains. The 3 is the last entry of arrSharedRewardStep, which the test sets. The
        // shares are reckoned first, since they need the old step.
        before.uSharedTimes -= before.uSharedRewardStep / 5 * 3, before.uSharedRewardStep %= 5;  // whole rounds of chests
        Clear(before.uMyFlag,
            {eMRMPerdayFirstSmallIAPGiftboxGetFlag, eMRMPerdayFirstBigIAPGiftboxGetFlag, eMRPerdayShared, eRecommendPerdayReward});
        Clear(before.uGiftBoxBuyFlag, {eGiftBoxDay1, eGiftBoxDay2, eGiftBoxDay3});
        // Empties the entries up to eSUATDiscountShop and eSUATBless itself; those between them
        // keep their numbers.
        for (uint type = 0; type <= eSUATBless; ++type)
            if (type <= eSUATDiscountShop || type == eSUATBless)
                before.arrSpecialActivity[type] = before.arrSpecialActivityRewardGetMask[type] = 0;
        ++before.arrSpecialActivity[eSUATContinueIAP];  // one more day with a gift
        before.arrSpecialDiscountShopLimit[1] = 0;
    }
    // Adds to what ExpectDayOver expects, as a new week ends a day too.
    void ExpectWeekOver() {
        const _stPlayerData& now = *account.GetPlayerData();
        ENDS(uWPVPScore);
        ENDS(usWPVPWin);
        ENDS(usWPVPLost);
        ENDS(usWPVPWinContinue);
        ENDS(ucCampaignSupplyGotStep);
#undef ENDS
        Clear(before.uGiftBoxBuyFlag, {eGiftboxConditionLimit});
        before.arrSpecialDiscountShopLimit[2] = 0;
    }
    void ExpectTheRestAsItWas() {
        const std::string now = Bytes(*account.GetPlayerData()), expected = Bytes(before);
        const auto [at, wanted] = std::ranges::mismatch(now, expected);
        // The message is put together only if the check fails, so the iterators aren't read when
        // they stand at the end.
        EXPECT_TRUE(at == now.end()) << "byte " << at - now.begin() << " of the record is " << int(uint8_t(*at)) << " in place of "
                                     << int(uint8_t(*wanted)) << "; tests/account_fields.h has the field there";
    }
};

TEST_F(DaysTest, EndWhatIsCountedForThemAndNothingElse) {
    tables.pvp.uPerdayFreeTickets = tables.wpvp.uPerdayFreeTickets = 5;
    tables.game.arrSharedRewardStep.back() = 3;
    // Each box has its limit type as its index, too. Entry 1 of arrSpecialDiscountShopLimit is
    // expected to end with the day and entry 2 with the week; the box without an end must cause no
    // further change.
    for (const uint limit : {eGiftSpecailLimitDay, eGiftSpecailLimitWeek, eGiftSpecailLimitForever}) {
        GiftBoxData box;
        box.id = limit, box.eType = eGiftboxSpecailLimit, box.uSpecailLimitType = box.uSpecailLimitIndex = limit;
        tables.market.listGiftboxData.push_back(std::move(box));
    }
    LetPass(false);
    ExpectDayOver();
    ExpectTheRestAsItWas();
    LetPass(true);
    ExpectDayOver();
    ExpectWeekOver();
    ExpectTheRestAsItWas();
}

}
