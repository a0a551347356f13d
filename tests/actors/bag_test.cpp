/*
 * Drives an ItemPackage through adding, removing, composing, wearing and expiring items, and
 * compares what its slots hold afterwards with worked results. The fixture collects table rows in
 * a buffer, publishes them and then opens the bag; a test that needs further rows adds them the
 * same way before it creates items from them. TestOwner stands behind the bag, supplies level and
 * attributes and notes what the bag reports back. Some later tests also spawn a Player, because
 * gem advice and income coins depend on who plays.
 */
#include "actors/ItemPackage.h"
#include "actors/Player.h"
#include "tables.h"

using namespace game;

namespace {

constexpr uint Stack = 100, Timed = 101, Single = 102, Gem = 1201, Ring = 300, Reins = 400, Quill = 410, Coins = 2;

// Answers the bag's questions from plain fields that a test may set, and keeps its reports:
// numbers of expired items pile up in a list, while the red step total is overwritten by each
// report.
struct TestOwner : BagOwner {
    uint level = 10;
    RoleAttr attr;
    std::vector<uint> expired;
    uint redSteps = 0;
    uint GetLevel() const override { return level; }
    RoleAttr GetAttr() const override { return attr; }
    void OnItemExpired(uint, uint idItem) override { expired.push_back(idItem); }
    void OnRedEquipmentChange(uint uTotalStep) override { redSteps = uTotalStep; }
};

class BagTest : public WithTables {
protected:
    TestOwner owner;
    ItemPackage bag{&owner};

    BagTest() {
        // Each point of attack is worth 2, so a ring with 3 more attack than the worn one scores
        // 6.
        tables.attrScore[eRAPhysicAttack] = 2;
        Row(Stack, eItemTypeNormal, 0).uOverlayCnt = 10;
        Row(Timed, eItemTypeNormal, 0).uOverlayCnt = 10, Last().uExpireSecond = 60;
        Row(Single, eItemTypeNormal, 0).uOverlayCnt = 1;
        // Five levels on consecutive ids, 1201 to 1205. The level also goes into uEffectData0, and
        // the shared effect type 12 makes them one colour.
        for (uint level = 1; level <= 5; ++level)
            Row(Gem + level - 1, eItemTypeNormal, eItemNormalGem).uOverlayCnt = 9999, Last().uEffectType = 12, Last().uEffectData0 = level;
        // Two pieces of advanced gear with three grades each: ids 400 to 402 and 410 to 412.
        for (const uint piece : {Reins, Quill})
            for (uint grade = 0; grade < 3; ++grade) Row(piece + grade, eItemTypeEquip, eEquipAdvancedBegin + 1);
        Publish();
        bag.SetOpenSize(600);
    }

    // Rows are copied into the table at the end, since it moves them while it grows.
    std::vector<ItemData> rows;
    // The reference points into a growing vector, so finish one row, here or through Last(),
    // before asking for the next.
    ItemData& Row(uint id, uint type, uint subType) {
        rows.emplace_back().id = id;
        Last().eType = type, Last().uSubType = subType;
        return Last();
    }
    ItemData& Last() { return rows.back(); }
    // Clearing the buffer lets a test publish again without entering the earlier rows twice.
    void Publish() {
        for (ItemData& row : rows) tables.items.push_back(std::move(row));
        rows.clear();
    }
    // A piece of equipment that gives so much attack, as the server hands it out.
    Shared<Item> Piece(uint idItem, uint type, int attack, uint met = eMETNormal, uint quality = 1) {
        // Every piece gets a row of its own, derived from its number, so a number must not be used
        // twice within a test.
        const uint id = 5000 + idItem;
        Row(id, eItemTypeEquip, type).uMetType = met;
        Last().idAttr = AddAttr(id, {{eRAPhysicAttack, attack}});
        Last().uEffectData0 = 7, Last().uNoEquipQualityLev = quality;
        Publish();
        const auto record = std::make_shared<_stEquipItem>();
        record->idItem = idItem, record->idData = id;
        // Quality is told by how many random attribute places are filled, not by what is in them.
        // Quality 3 fills places 0 to 2; more than five cannot be stored, hence the limit.
        for (uint i = 0; i < std::min(quality, 5u); ++i) record->arrRandomAttr[i] = 1;
        return Item::New(record);
    }
    // Lists data id and count in slot order, so a comparison checks the sorting and the splitting
    // into stacks as well as the totals.
    std::vector<std::pair<uint, int>> Contents() const {
        std::vector<std::pair<uint, int>> list;
        for (uint i = 0; i < bag.GetItemAmount(); ++i)
            list.emplace_back(bag.GetItemByIdx(i)->GetDataID(), bag.GetItemByIdx(i)->GetOverlayNum());
        return list;
    }
    using List = std::vector<std::pair<uint, int>>;
};

TEST_F(BagTest, StacksFillUpFirstAndWhatHasNoRoomIsLost) {
    bag.AddItem(Stack, 7, 0, false);
    // The open stack of 7 takes 3, and the remaining 22 become 10, 10 and 2.
    bag.AddItem(Stack, 25, 0, false);
    EXPECT_EQ(Contents(), (List{{Stack, 10}, {Stack, 10}, {Stack, 10}, {Stack, 2}}));
    EXPECT_EQ(bag.QueryItemAmount(Stack), 32u);

    ItemPackage small{&owner};
    // Three slots of 10 hold 30, so 2 of the 32 are dropped while the rest of the same call is
    // still added.
    small.SetOpenSize(3);
    small.AddItem(Stack, 7, 0, false);
    small.AddItem(Stack, 25, 0, false);
    EXPECT_EQ(small.QueryItemAmount(Stack), 30u);
    EXPECT_EQ(small.GetEmptySlotAmount(), 0u);
}

TEST_F(BagTest, TimedStacksOfAnotherEndStayApart) {
    bag.AddItem(Timed, 4, 1000, false);
    bag.AddItem(Timed, 4, 2000, false);
    // The end time is part of what makes a stack: this one joins the four that end at 1000 and
    // leaves those ending at 2000 alone.
    bag.AddItem(Timed, 1, 1000, false);
    EXPECT_EQ(Contents(), (List{{Timed, 5}, {Timed, 4}}));
}

TEST_F(BagTest, TakesFromTheBack) {
    bag.AddItem(Stack, 15, 0, false);
    // The stacks are 10 and 5. The last gives its 5, then the one before gives 7 and keeps 3.
    bag.AddItem(Stack, -12, 0, false);
    EXPECT_EQ(Contents(), (List{{Stack, 3}}));
    // INT_MIN has no positive counterpart in an int, so the amount to take cannot be had by a
    // plain negation. Asking for more than there is empties the bag.
    bag.AddItem(Stack, INT_MIN, 0, false);
    EXPECT_EQ(bag.GetItemAmount(), 0u);

    bag.OnItemCompose(0, 0, 70);  // the last number that the server gave
    // Four single items are numbered 71 to 74. Taking three from the back must leave number 71.
    bag.AddItem(Single, 4, 0, true);
    bag.AddItem(Single, -3, 0, false);
    ASSERT_EQ(bag.GetItemAmount(), 1u);
    EXPECT_EQ(bag.GetItemByIdx(0)->GetID(), 71u);
}

// Items go in as 102, 100, 1201, 101 and are listed by ascending data id, whatever the order of
// arrival.
TEST_F(BagTest, KeepsTheOrderOfRows) {
    bag.AddItem(Single, 1, 0, false);
    bag.AddItem(Stack, 1, 0, false);
    bag.AddItem(Gem, 1, 0, false);
    bag.AddItem(Timed, 1, 5, false);
    EXPECT_EQ(Contents(), (List{{Stack, 1}, {Timed, 1}, {Single, 1}, {Gem, 1}}));
    bag.AddItem(999, 3, 0, false);  // no such row
    EXPECT_EQ(bag.GetItemAmount(), 4u);
}

TEST_F(BagTest, GemsEndAsTheirDigitsToTheBaseThree) {
    // Three gems make one of the next level, so the remainders stay behind as digits: 26 is 222 to
    // the base three. For 9999 the steps are 3333 rest 0, 1111 rest 0, 370 rest 1 and 123 rest 1,
    // and the 123 stay at level five.
    const struct {
        int count;
        List expected;
    } cases[] = {
        {2, {{Gem, 2}}}, {8, {{Gem, 2}, {Gem + 1, 2}}}, {26, {{Gem, 2}, {Gem + 1, 2}, {Gem + 2, 2}}},
        {9999, {{Gem + 2, 1}, {Gem + 3, 1}, {Gem + 4, 123}}},  // no row above the fifth
    };
    for (const auto& [count, expected] : cases) {
        // A new bag for each case, otherwise the gems left by the previous one would be composed
        // too. Its size has to be set again.
        bag = ItemPackage(&owner);
        bag.SetOpenSize(600);
        bag.AddItem(Gem, count, 0, false);
        bag.OnItemCompose(ItemPackage::ComposeAllGems, 0, 0);
        EXPECT_EQ(Contents(), expected) << count;
    }
}

TEST_F(BagTest, ComposesWhatIsThere) {
    bag.AddItem(Gem, 7, 0, false);
    // Three results would need nine gems. With seven there, the request is refused as a whole
    // instead of making the two that are possible.
    bag.OnItemCompose(Gem, 3, 500);
    EXPECT_EQ(Contents(), (List{{Gem, 7}}));
    // Three times this count does not fit into 32 bits; it must not wrap round to something the
    // bag could pay.
    bag.OnItemCompose(Gem, UINT32_MAX, 500);
    EXPECT_EQ(Contents(), (List{{Gem, 7}}));
    // Two results use up six of the seven. The new stack is numbered 501, the one after the last
    // number passed in.
    bag.OnItemCompose(Gem, 2, 500);
    EXPECT_EQ(Contents(), (List{{Gem, 1}, {Gem + 1, 2}}));
    EXPECT_EQ(bag.GetItemByIdx(1)->GetID(), 501u);
}

TEST_F(BagTest, AdvancedGearComposesUpToTheLastGrade) {
    bag.AddItem(Reins, 5, 0, false);
    // Two pieces make one of the next grade, and the results are composed further in the same
    // call: five leave one over and give two, which give one of the highest.
    bag.OnItemCompose(ItemPackage::ComposeAllAdvanced, 0, 0);
    EXPECT_EQ(Contents(), (List{{Reins, 1}, {Reins + 2, 1}}));
    bag.AddItem(Reins + 2, 1, 0, false);
    bag.AddItem(Reins, 1, 0, false);
    bag.OnItemCompose(ItemPackage::ComposeAllAdvanced, 0, 0);
    EXPECT_EQ(Contents(), (List{{Reins + 1, 1}, {Reins + 2, 1}, {Reins + 2, 1}}));  // the highest have nowhere to go
    bag.AddItem(Quill, 2, 0, false);
    bag.OnItemCompose(ItemPackage::ComposeAllAdvanced, 0, 0);
    EXPECT_EQ(Contents(), (List{{Reins + 1, 1}, {Reins + 2, 1}, {Reins + 2, 1}, {Quill, 1}, {Quill, 1}}));  // and all behind them wait
}

TEST_F(BagTest, WornPiecesChangePlaces) {
    const auto old = Piece(1, eEquipTypeRing, 5), better = Piece(2, eEquipTypeRing, 9);
    // The old ring is put on directly, without passing through the bag.
    bag.SetEquipItem(eMETNormal, eEquipTypeRing, old);
    bag.AddItem(better);
    // The mounted ring leaves the bag and the old one takes its way back into it, so the amount
    // stays at one. GetItem still finds a ring that is worn.
    bag.EquipmentMount(eMETNormal, eEquipTypeRing, 2);
    EXPECT_EQ(bag.GetEquipItem(eMETNormal, eEquipTypeRing), better);
    EXPECT_EQ(bag.GetItemByIdx(0), old);
    EXPECT_EQ(bag.GetItem(2), better);
    // Reading a place that does not exist gives an empty pointer, whereas mounting there throws
    // and leaves the bag as it was.
    EXPECT_FALSE(bag.GetEquipItem(2, 0));
    EXPECT_FALSE(bag.GetEquipItem(0, 6));
    EXPECT_THROW(bag.EquipmentMount(7, 0, 1), std::out_of_range);  // a word from the server
    EXPECT_EQ(bag.GetItemAmount(), 1u);

    bag.AddItem(Piece(3, eEquipTypeHead, 1, eMETRed, 5));
    // The 7 reported to the owner is the uEffectData0 that Piece writes into its row.
    bag.EquipmentMount(eMETRed, eEquipTypeHead, 3);
    EXPECT_EQ(owner.redSteps, 7u);
}

TEST_F(BagTest, AdvancedGearGoesToItsPlaceAndBack) {
    // Sets the last number to 0, so that the two pieces added next are known to be 1 and 2.
    bag.OnItemCompose(0, 0, 0);
    bag.AddItem(Reins, 2, 0, true);
    bag.AdvancedEquipMount(1, 1);
    // The place is taken by number 1, which returns to the bag as number 2 goes on. One item
    // therefore remains in the bag.
    bag.AdvancedEquipMount(1, 2);
    EXPECT_EQ(bag.GetAdvancedEquipment(1, 1)->GetID(), 2u);
    EXPECT_EQ(bag.GetItemAmount(), 1u);
    bag.AdvancedEquipUnMount(1, 2);
    EXPECT_FALSE(bag.GetAdvancedEquipment(1, 1));
    EXPECT_EQ(bag.GetItemAmount(), 2u);
}

TEST_F(BagTest, FindsTheBestPieceForAPlace) {
    owner.attr.arrVal[eRAPhysicAttack] = 100;
    bag.SetEquipItem(eMETNormal, eEquipTypeRing, Piece(1, eEquipTypeRing, 5));
    bag.AddItem(Piece(2, eEquipTypeRing, 4));
    bag.AddItem(Piece(3, eEquipTypeRing, 8));
    // Number 5 goes in before number 4 with the same attack, but the list is sorted by data id, so
    // number 4 stands first and wins the tie.
    bag.AddItem(Piece(5, eEquipTypeRing, 9));
    bag.AddItem(Piece(4, eEquipTypeRing, 9));
    bag.AddItem(Piece(6, eEquipTypeHead, 50));
    // Attack 8 against the worn 5 at 2 a point.
    EXPECT_EQ(bag.BetterThanEquip(bag.GetItem(3)), 6u);
    // This one stops at the first piece that beats the worn one; number 2 is weaker, so number 3
    // is returned although 9 is in the bag.
    EXPECT_EQ(bag.GetBetterEquipment(eMETNormal, eEquipTypeRing)->GetID(), 3u);
    EXPECT_EQ(bag.GetBestEquipment(eMETNormal, eEquipTypeRing)->GetID(), 4u);  // of equals the first in the list
    bag.DeleteItem(4);
    EXPECT_EQ(bag.GetBestEquipment(eMETNormal, eEquipTypeRing)->GetID(), 5u);
    // Against an empty place the whole score counts: 50 times 2.
    EXPECT_EQ(bag.BetterThanEquip(bag.GetItem(6)), 100u);  // nothing worn there
    EXPECT_FALSE(bag.GetBestEquipment(eMETRed, eEquipTypeRing));
}

TEST_F(BagTest, TheBestPieceIsTheBestOfAll) {  // whatever happened to the bag before
    // A fixed seed makes a failing step come up again in the next run.
    Random random(7);
    std::vector<Shared<Item>> pieces;
    for (uint id = 1; id <= 60; ++id)
        pieces.push_back(Piece(id, uint(random.Range(0, eEquipTypeMax)), random.Range(1, 9), uint(random.Range(0, 2))));
    // A piece that is unknown to the bag is added; otherwise it is put on or deleted with even
    // odds. GetItem also finds worn pieces, so those are mounted again or deleted as well.
    for (int step = 0; step < 2000; ++step) {
        const auto& piece = pieces[size_t(random.Range(0, 60))];
        const int met = int(piece->GetItemData()->uMetType);
        const uint type = piece->GetItemData()->uSubType;
        if (!bag.GetItem(piece->GetID())) bag.AddItem(piece);
        else if (random.Range(0, 2)) bag.EquipmentMount(met, type, piece->GetID());
        else bag.DeleteItem(piece->GetID());
        // The plain scan that the bag's answer is held against. The strict comparison starting at
        // 0 leaves out pieces that are no better than the worn one and lets the first of equals
        // win.
        Shared<Item> best;
        for (uint i = 0; i < bag.GetItemAmount(); ++i) {
            const auto other = bag.GetItemByIdx(i);
            if (int(other->GetItemData()->uMetType) != met || other->GetItemData()->uSubType != type) continue;
            if (bag.BetterThanEquip(other) > (best ? bag.BetterThanEquip(best) : 0)) best = other;
        }
        ASSERT_EQ(bag.GetBestEquipment(met, type), best) << step;
    }
}

TEST_F(BagTest, DecomposesOnlyWhatIsOfNoUse) {
    bag.SetEquipItem(eMETNormal, eEquipTypeRing, Piece(1, eEquipTypeRing, 5));
    bag.AddItem(Piece(2, eEquipTypeRing, 4, eMETNormal, 1));
    bag.AddItem(Piece(3, eEquipTypeRing, 9, eMETNormal, 1));
    bag.AddItem(Piece(4, eEquipTypeRing, 4, eMETNormal, 4));
    bag.AddItem(Reins, 1, 0, false);
    // Bit n of the mask stands for quality n, so this picks quality 1. Number 2 goes, number 3
    // stays because it beats the worn ring, and number 4 stays because its quality is not in the
    // mask.
    EXPECT_EQ(bag.EquipDecompose(0, 0b00010), (game::List<uint>{2}));
    // A number instead of a mask takes that one piece, whatever its quality. An unknown number
    // gives an empty list.
    EXPECT_EQ(bag.EquipDecompose(4, 0), (game::List<uint>{4}));
    EXPECT_EQ(bag.EquipDecompose(77, 0), (game::List<uint>{}));
    EXPECT_EQ(bag.GetItemAmount(), 2u);
}

TEST_F(BagTest, AsksOnceForWhatHasExpired) {
    bag.OnItemCompose(0, 0, 8);
    bag.AddItem(Timed, 1, 1000, true);
    bag.AddItem(Stack, 1, 0, true);
    bag.CheckExpire(2, 999);
    EXPECT_TRUE(owner.expired.empty());
    // The end itself counts as expired. Five frames in a row must lead to a single report, and the
    // item stays in the bag, which only reports it.
    for (int frame = 0; frame < 5; ++frame) bag.CheckExpire(2, 1000 + frame);
    EXPECT_EQ(owner.expired, (std::vector<uint>{9}));
    EXPECT_EQ(bag.GetItemAmount(), 2u);
}

TEST_F(BagTest, SeesWhetherAGemCanBeRaised) {
    // Two of the level are enough, and three of the level below stand in for one: low / 3 + high
    // must reach 2. So 3 and 1 will do, while 5 and 0 give just one.
    const struct {
        int low, high;
        bool can;
    } cases[] = {{0, 1, false}, {0, 2, true}, {2, 1, false}, {3, 1, true}, {6, 0, true}, {5, 0, false}};
    for (const auto& [low, high, can] : cases) {
        bag = ItemPackage(&owner);
        bag.SetOpenSize(600);
        bag.AddItem(Gem, low, 0, false);
        bag.AddItem(Gem + 1, high, 0, false);
        EXPECT_EQ(bag.IsGemComposeUpgrade(Gem + 1), can) << low << " " << high;
    }
    bag.AddItem(Gem + 4, 10, 0, false);
    EXPECT_FALSE(bag.IsGemComposeUpgrade(Gem + 4));  // there is no better one
}

TEST_F(BagTest, GearKnowsOfBetterGems) {
    constexpr uint Blue = 1301;
    Row(Blue, eItemTypeNormal, eItemNormalGem).uOverlayCnt = 9999, Last().uEffectType = 13, Last().uEffectData0 = 1;
    Row(Ring, eItemTypeEquip, eEquipTypeRing);
    Publish();
    const auto account = std::make_shared<_stPlayerData>();
    const Owned<Player> hero = Player::Spawn<Player>(account, {});
    const auto ring = Item::New(Ring);
    // No player has been set as oneself yet, so there are no holes or gems to compare with.
    EXPECT_FALSE(ring->HasBetterGemForEmbed(0));  // who would wear it?
    Player::SetSelf(hero.get());
    // The ring's first two holes, what the player holds, and whether each hole could get something
    // better. An empty hole takes no colour that another hole already has, and a lower level is no
    // improvement.
    const struct {
        std::array<uint16_t, 2> set;
        uint held;
        int amount;
        bool isFirst, isSecond;  // there is something better for it
    } cases[] = {
        {{0, 0}, Gem, 0, false, false},
        {{0, 0}, Gem, 1, true, true},
        {{Gem, 0}, Gem, 1, false, false},  // one of each colour
        {{Gem, 0}, Gem, 2, true, false},   // they make the next level
        {{Gem, 0}, Gem + 1, 1, true, false},
        {{Gem + 2, 0}, Gem + 1, 1, false, false},
        {{Gem, 0}, Blue, 1, false, true},
        {{999, Blue}, Gem, 9, false, false},
    };
    for (const auto& [set, held, amount, isFirst, isSecond] : cases) {
        // The hero works on this same record, so writing the holes here changes what the ring
        // sees.
        auto& holes = account->arrEquipGem[eEquipTypeRing];
        holes[0] = set[0], holes[1] = set[1];
        hero->GiveItem(held, uint(amount));
        EXPECT_EQ(ring->HasBetterGemForEmbed(0), isFirst) << set[0] << " " << held << " " << amount;
        EXPECT_EQ(ring->HasBetterGemForEmbed(1), isSecond) << set[0] << " " << held << " " << amount;
        // Taken back so that the next case starts with nothing but its own gems.
        hero->TakeItem(held, uint(amount));
    }
    hero->GiveItem(Gem, 9);
    EXPECT_FALSE(ring->HasBetterGemForEmbed(4));
    EXPECT_FALSE(Item::New(Reins)->HasBetterGemForEmbed(0));
}

TEST_F(BagTest, ItemsTellTheirQualityAndCount) {
    _stItem stack;
    stack.idData = Stack, stack.usOverlay = 7;
    EXPECT_EQ(Item::New(stack)->GetOverlayNum(), 7);

    const uint plain = AddAttr(2500, {{eRAHP, 10}}), other = AddAttr(2600, {{eRAHP, 30}});
    Row(Ring, eItemTypeEquip, eEquipTypeRing).uRandomAttrMaxCnt = 5;
    Publish();
    const auto record = std::make_shared<_stEquipItem>();
    record->idItem = 1, record->idData = Ring;
    // Three filled places make quality 3, but place 1 names an attribute id that this test gives
    // no row; just the 10 and the 30 add up.
    record->arrRandomAttr[1] = 1, record->arrRandomAttr[2] = plain, record->arrRandomAttr[4] = other;
    const auto ring = Item::New(record);
    EXPECT_EQ(ring->GetItemAttr().arrVal[eRAHP], 40);
    EXPECT_EQ(ring->GetItemQualityLev(), 3u);
    EXPECT_EQ(ring->GetOverlayNum(), 1);
    // Without a record there are no places to count, so the row's maximum is shown.
    EXPECT_EQ(Item::New(Ring)->GetItemQualityLev(), 5u);
    EXPECT_EQ(ring->GetExpireLeaveSecond(1), UINT32_MAX);
    EXPECT_EQ(Item::New(Timed, 100u)->GetExpireLeaveSecond(30), 70u);
    // Past the end the rest stays at 0 instead of wrapping round as an unsigned difference would.
    EXPECT_EQ(Item::New(Timed, 100u)->GetExpireLeaveSecond(300), 0u);

    const auto copy = ring->Clone();
    EXPECT_TRUE(copy->IsSame(*ring));
    EXPECT_EQ(copy->GetID(), 0u);
    // The copy has a record of its own. Were it shared, this change would reach the ring too and
    // the two would still be the same.
    copy->GetInfo()->arrRandomAttr[3] = plain;
    EXPECT_FALSE(copy->IsSame(*ring));
    EXPECT_EQ(Item::GetItemQualityTxt(1), "<color=#4DBA37FF> 罕见 </color>");
    EXPECT_EQ(Item::GetItemQualityTxt(7), "无");
    EXPECT_EQ(Item::GetItemQualityTxtFill(1, "x"), "<color=#4DBA37FF>x</color>");
    EXPECT_EQ(Item::GetItemQualityTxtFill(7, "x"), "x");
}

TEST_F(BagTest, CoinsOfATimeCountMinutesOfIncome) {
    Row(Coins, eItemTypeNormal, 0).uOverlayCnt = 9999;
    Publish();
    MapLevelData level;
    level.uLevel = 3, level.uCoinPerMin = 120;
    tables.mapLevels.push_back(std::move(level));
    DropTable drop;
    drop.uTimeCoinFlag = 1;

    const auto coins = Item::New(Coins);
    // With the flag set, the number means minutes: 10 at 120 coins a minute, from the row of the
    // player's map level, are 1200.
    coins->SetOverlayNum(10, &drop);
    EXPECT_EQ(coins->GetOverlayNum(), 0);  // whose income?
    const auto account = std::make_shared<_stPlayerData>();
    account->uMapLevel = 3;
    const Owned<Player> hero = Player::Spawn<Player>(account, {});
    Player::SetSelf(hero.get());
    coins->SetOverlayNum(10, &drop);
    EXPECT_EQ(coins->GetOverlayNum(), 1200);
    // The product does not fit into an int and is held at its maximum. The row's stack size does
    // not limit it either.
    coins->SetOverlayNum(INT_MAX, &drop);
    EXPECT_EQ(coins->GetOverlayNum(), INT_MAX);
    coins->SetOverlayNum(10);
    EXPECT_EQ(coins->GetOverlayNum(), 10);
}

}
