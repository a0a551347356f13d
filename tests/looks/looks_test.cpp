// What all windows are made of, and the mail.
#include "../ui/mails.h"
#include "actors/GlobalFunctions.h"
#include "data/PetConfig.h"
#include "looks.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiField.h"
#include "ui/framework/uiReader.h"

namespace game {

// The layer is set on the whole tree, not just on its root. The caller has to destroy the stage.
static Ref<SceneObject> MakeHeroOnStage() {
    const auto stage = Resources::Load<Template>("stage")->Instantiate();
    GlobalFunctions::SetLayerRecursively(stage, "UI3DLooks");
    return stage;
}

static void FillSlots(Ref<SceneObject> page) {
    const Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgItemDesc);
    // The index is the number of the slot on the page. The two zeros leave slots 7 and 8 without
    // an item, to show how an empty slot looks.
    const uint items[] = {30013, 31024, 34034, 35045, 32055, 21401, 1204, 0, 0, 21301, 21211, 36001};
    for (size_t i = 0; i < std::size(items); ++i) {
        const Ref<Button> slot = page->FindBelow(Format("slot{0}", {i}));
        // The pages hold different slots, so a missing one is passed over.
        if (!slot) continue;
        const auto item = items[i] ? Item::New(items[i]) : nullptr;
        // Runs from -35 at slot 0 through 0 at slot 5 to 42 at slot 11, so negative, zero and
        // positive numbers are all seen.
        if (item) item->SetOverlayNum(int(i) * 7 - 35);
        wnd->UpdateItemSlot(slot, item, eSlotGrayEmpty);
    }
    _stPet info;
    info.ucStarLev = 11;
    info.usLevel = 62;
    if (const Ref<Button> slot = page->FindBelow("pet")) wnd->UpdatePetSlot(slot, Tables().GetPetData(5), &info);
}

TEST_F(Looks, Widgets) {
    MakeHero();
    Player::Self()->GetPlayerData()->uCoin = 12863400;
    const auto stage = MakeHeroOnStage();
    for (const std::string page : {"widgets_1", "widgets_2", "widgets_3"}) {
        const auto widgets = Resources::Load<Template>(page)->Instantiate();
        // Each of these widgets may be absent from a page, hence the tests. The two rows further
        // down are used without a test and must be on all three pages.
        if (const Ref<TextField> field = widgets->FindBelow("focused")) field->Focus();
        if (const Ref<uiField> field = widgets->FindBelow("bad")) field->SetBad(true);
        for (const char* name : {"off", "soldout"})
            if (const Ref<uiButtonDisable> button = widgets->FindBelow(name)) button->SetDisable(true);
        if (const Ref<uiReader> reader = widgets->FindBelow("reader"))
            reader->SetText("长文 reader\n\n烽火还亮着，这就够了。\n附上一点路上用的东西。\n雾散之时，会有消息来。");
        for (const char* name : {"row1", "row2"}) widgets->FindBelow(name)->Find<Label>("text(Value)")->SetText("18460");
        FillSlots(widgets);
        Draw(page);
        // Destroyed before the next page is made, or the pages would lie over each other.
        widgets->Destroy();
    }
    stage->Destroy();
}

TEST_F(Looks, Mail) {
    MakeHero();
    guiManager::ShowWnd(eDlgMail);
    Draw("mail_empty");
    AddMails();
    // Forty frames of .02 are .8 seconds, twice the default, before the picture is taken.
    Draw("mail", 40);
    guiManager::GetWnd(eDlgMail)->OnClickItem(Item::New(21401));
    Draw("item");
    guiManager::HideWnd(eDlgItemDesc);
    // LANGUAGE replaces only language 2, so this part is English whatever the environment says.
    SwitchLanguage(1);
    GameKernel::Instance().OnReconnectBegin();
    AddMails();
    Draw("mail_en", 40);
    SwitchLanguage(2);
    guiManager::HideWnd(eDlgMail);
}

}
