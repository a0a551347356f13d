/*
 * Fills item, cost, pet and reward slots through the item description window and reads back which
 * children are visible, their texts and their pictures. The slots stand on a page built for the
 * test, and one slot is filled several times in a row, so each fill must also clear the marks of
 * the one before. Helpers turn a slot's state into short strings that can be compared.
 */
#include "data/PetConfig.h"
#include "helpers.h"

namespace game {

struct Slots : Windows {
    Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgItemDesc);
    Ref<SceneObject> page =
        BuildFrom("<object size='screen'><ownslot name='a'/><itemslot name='b'/><itemslot name='c'/><petslot name='pet'/></object>");
    // Looked up in the page, so it has to be declared after it: members are initialised in the
    // order of their declaration.
    Ref<Button> slot = page->Find("a");
    Slots() { MakeHero(); }
    ~Slots() override { page->Destroy(); }

    bool Sees(std::string_view child) { return slot->Find(child)->IsActive(); }
    // A hidden amount gives "-" and a visible but empty one gives "", since the tests have to tell
    // these two apart.
    std::string Count() { return Sees("text(overlay)") ? slot->Find<Label>("text(overlay)")->Text() : "-"; }
    static std::string Picture(const Ref<SceneObject>& of) { return of->Get<Image>()->Sprite() ? of->Get<Image>()->Sprite()->Name() : ""; }
    static Shared<Item> Make(uint id, int count = 1) {
        const auto item = Item::New(id);
        item->SetOverlayNum(count);
        return item;
    }
};

TEST_F(Slots, ShowItems) {
    wnd->UpdateItemSlot(slot, {});
    EXPECT_TRUE(Sees("bgicon") && Sees("color") && !Sees("icon") && !Sees("up") && !Sees("red"));
    EXPECT_EQ(Picture(slot->Find("color")), "icon/Slot_Img_001");

    wnd->UpdateItemSlot(slot, Make(21211, 12));
    EXPECT_TRUE(Sees("icon") && !Sees("bgicon"));
    EXPECT_EQ(Count(), "12");
    EXPECT_FALSE(slot->Find<Image>("icon")->Material());

    // With an amount of 0 the overlay stays visible without a text, and the icon turns gray.
    wnd->UpdateItemSlot(slot, Make(21211, 0), eSlotGrayEmpty);
    EXPECT_EQ(Count(), "");
    EXPECT_EQ(slot->Find<Image>("icon")->Material(), guiManager::GetGrayMaterial());

    wnd->UpdateItemSlot(slot, Make(21401), eSlotOwnFrame);  // an egg can be opened
    EXPECT_TRUE(Sees("red"));
    // The first 15 characters end just before the number of the frame, which is left open.
    EXPECT_EQ(Picture(slot->Find("color")).substr(0, 15), "icon/Slotl_Img_");

    wnd->UpdateItemSlot(slot, Make(31055), eSlotBetter);
    EXPECT_TRUE(Sees("up") && !Sees("step"));  // he wears nothing
    // The same item without eSlotBetter: the arrow of the last fill has to go, and a single piece
    // shows no amount.
    wnd->UpdateItemSlot(slot, Make(31055));
    EXPECT_FALSE(Sees("up"));
    EXPECT_EQ(Count(), "-");

    wnd->UpdateItemSlot(slot, Item::New(4'000'000'000u));  // no such thing
    EXPECT_TRUE(Sees("bgicon") && !Sees("icon"));
    // Without a slot there is nothing to check afterwards; the call only has to come back.
    wnd->UpdateItemSlot({}, Make(1));
}

TEST_F(Slots, ShowWhatSomethingCosts) {
    Player::Self()->GetBackpack().AddItem(21211, 5, 0, true);
    // Read after the adding, so the test does not depend on what the backpack held before. With 5
    // pieces the texts are 5/5 in the first colour and 5/6 in the second.
    const uint have = Player::Self()->GetBackpack().QueryItemAmount(21211);
    wnd->UpdateCostSlot(slot, Make(21211, int(have)));
    EXPECT_EQ(Count(), Format("<#17873D>{0}/{0}</color>", {have}));
    wnd->UpdateCostSlot(slot, Make(21211, int(have) + 1));
    EXPECT_EQ(Count(), Format("<#AC221F>{0}/{1}</color>", {have, have + 1}));
}

TEST_F(Slots, ShowPets) {
    slot = page->Find("pet");
    const auto stars = [&] {
        int count = 0;
        for (int i = 0; i < 7; ++i) count += Sees(Format("image(Stars)/imagestar ({0})", {i}));
        return count;
    };
    _stPet info;
    info.usLevel = 62;
    // Stars run from 1 to 7 and then begin again in the next tier: stars are (level - 1) % 7 + 1,
    // the tier is (level - 1) / 7 + 1. Level 8 gives one star of tier 2, level 28 seven of tier 4.
    // Levels 0 and 255 show no star at all.
    for (const auto& [level, shown, tier] : {std::tuple{7, 7, '1'}, {8, 1, '2'}, {28, 7, '4'}, {0, 0, '-'}, {255, 0, '-'}}) {
        info.ucStarLev = uint8_t(level);
        wnd->UpdatePetSlot(slot, Tables().GetPetData(5), &info);
        EXPECT_EQ(stars(), shown) << level;
        // The tier is the last character of the star's picture. Without stars that picture says
        // nothing, so '-' stands in on both sides.
        EXPECT_EQ(shown ? Picture(slot->Find("image(Stars)/imagestar (0)")).back() : '-', tier);
    }
    EXPECT_EQ(slot->Find<Label>("text(Level)")->Text(), "Lv. 62");
    EXPECT_FALSE(Sees("image(add)"));

    // A kind of pet without a pet of his own offers to add one and shows its name but no level.
    // Without even the kind, only the picture for pets to come is left.
    wnd->UpdatePetSlot(slot, Tables().GetPetData(5), nullptr);
    EXPECT_TRUE(Sees("image(add)") && Sees("text(Name)") && !Sees("text(Level)"));
    wnd->UpdatePetSlot(slot, nullptr, nullptr);
    EXPECT_EQ(Picture(slot->Find("icon")), "icon/petcomesoon");
    EXPECT_FALSE(Sees("text(Name)") || Sees("typeicon") || Sees("raceicon"));
}

TEST_F(Slots, ShowRewards) {
    const std::vector<Ref<Button>> slots = {page->Find("a"), {}, page->Find("b"), page->Find("c")};
    wnd->UpdateRewardSlot(2271 + 2, slots);  // 10 diamonds and 20 of another thing, which stands where no slot is
    EXPECT_EQ(Count(), "10");
    EXPECT_FALSE(slots[2]->IsActive());
    // The factor is applied to the amount and the fraction dropped: 10 * 1.55 = 15.5 shows as 15.
    // The flag before it keeps slots visible for which there is no reward.
    wnd->UpdateRewardSlot(2271 + 2, slots, true, 1.55f);
    EXPECT_EQ(Count(), "15");
    EXPECT_TRUE(slots[2]->IsActive());

    slot->Click();
    EXPECT_TRUE(guiManager::IsOpen(eDlgItemDesc));
    EXPECT_EQ(wnd->Bind<Label>("text(Name)")->Text(), "钻石");
    guiManager::HideWnd(eDlgItemDesc);

    // Empties the log, so that the comparison below sees only the line of the unknown table.
    TakeLog();
    wnd->UpdateRewardSlot(999999, slots, true);
    EXPECT_EQ(TakeLog(), "UpdateRewardSlot Lost Droptable 999999\n");
    // Here even the flag that keeps empty slots does not leave the slot visible.
    EXPECT_FALSE(slot->IsActive());
}

}
