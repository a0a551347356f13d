/*
 * Opens and closes windows and fills the slot buttons they share with items, prices, pets and
 * rewards. Show activates the window first, because UpdateUIInfo does nothing while it is
 * inactive, and then asks for the red points and the content. Price and reward slots are drawn by
 * UpdateItemSlot and add their own count or click to it. Their clicks go through SetClick, so a
 * slot can be filled again and again without piling up handlers.
 */
#include "uiGameWnd.h"
#include "Managers.h"
#include "actors/Account.h"
#include "app/AudioManager.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/Pages.h"
#include "data/PetConfig.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "net/eMoneyType.h"

namespace game {

static Registered<uiGameWnd> registered;

void uiGameWnd::Describe(Class& c) {
    c.Operation("OnClickClose", &uiGameWnd::OnClickClose).Operation("OnClickOpenMarketCoin", &uiGameWnd::OnClickOpenMarketCoin);
}

void uiGameWnd::Show() {
    SetActive(true);
    // Only the first Show hooks up the sounds; otherwise each opening would add one more to every
    // click.
    if (std::exchange(_bFirstShow, false)) {
        for (auto& button : GetBelow<Button>())
            if (button->Object()->Name() != "image(Context)") button->OnClick(OnClickSoundEffect);
        for (auto& tab : GetBelow<Toggle>()) tab->OnChange([](bool) { OnClickTabSoundEffect(); });
    }
    const Ref<SceneObject> widget = Find("image(Widget)");
    if (widget && guiManager::IsBetween(_eType, eUIFight, eDlgDiamondBuy) && _eType != eDlgChat) {
        widget->SetLocalScale(.1f);
        Tween::Scale(widget, 1, .2f);
    }
    UpdateHelpRedPoint();
    UpdateUIInfo();
}

void uiGameWnd::OnClickSoundEffect() { AudioManager::PlayUI("uiclick"); }
void uiGameWnd::OnClickTabSoundEffect() { AudioManager::PlayUI("uiTab"); }

void uiGameWnd::OnClickClose() {
    guiManager::HideWnd(_eType);
    guiManager::ShowWnd(_eBack);
}

void uiGameWnd::OnClickOpenMarketCoin() { guiManager::Go({eLTWelfare, eDlgWelfareInfo, eWelfareLuckTree}); }

void uiGameWnd::PlayTransformPopAniamtion(Target tfRoot, float fTargetValue) {
    tfRoot.object->SetLocalScale(.1f);
    Tween::Scale(tfRoot, fTargetValue, .25f).Ease(Ease::InOutBack);
}

// ClearClicks also removes the sound that Show added, so it is put back here, to play after the
// call.
void uiGameWnd::SetClick(Ref<Button> btn, Call call) {
    btn->ClearClicks();
    btn->OnClick(std::move(call));
    btn->OnClick(OnClickSoundEffect);
}

// Slots

static void ShowPicture(Found image, Ref<Sprite> sprite, bool isGray = false) {
    const Ref<Image> picture = image;
    picture->SetActive(bool(sprite));
    picture->SetSprite(sprite);
    // Set on every fill, so that a slot that was grey for one item does not stay grey for the
    // next.
    picture->SetMaterial(isGray ? guiManager::GetGrayMaterial() : nullptr);
}
static void ShowText(Found label, const std::string& text) {
    const Ref<Label> shown = label;
    shown->SetActive(!text.empty());
    shown->SetText(text);
}

// Each part is set on every call, even when there is nothing to show, so a reused button keeps
// nothing of its last item. An item without a data row is drawn as an empty slot.
void uiGameWnd::UpdateItemSlot(Ref<Button> btn, const Shared<Item>& item, uint uLook) {
    const Row<const ItemData> data = item ? item->GetItemData() : nullptr;
    // Equipment is never grey; anything else is when eSlotGrayEmpty is asked for and its count is
    // 0.
    const bool isEquipment = data && data->isEquipment(), isGray = data && !isEquipment && uLook & eSlotGrayEmpty && !item->GetOverlayNum();
    ShowPicture(btn->Find("icon"), data ? data->GetIcon() : nullptr, isGray);
    btn->Find("bgicon")->SetActive(!data);
    ShowPicture(btn->Find("color"), guiManager::GetItemSlotQualityColorBG(data ? item->GetItemQualityLev() : 0, !(uLook & eSlotOwnFrame)),
        isGray);
    ShowText(btn->Find("text(Name)"), data ? data->gtName.GetText() : "");
    const Ref<Label> overlay = btn->Find("text(overlay)");
    // Stays active at a count of 0, with an empty text, because UpdateCostSlot writes into this
    // label without activating it.
    overlay->SetActive(data && !isEquipment);
    overlay->SetText(data && item->GetOverlayNum() > 0 ? std::to_string(item->GetOverlayNum()) : "");
    ShowPicture(btn->Find("step"),
        data && data->isAdvancedEquipment() ? guiManager::GetEquipButtonSpr_AdvanceEquipStep(data->uEffectData0) : nullptr);
    // Me() is tested before Mine() is asked, so a slot drawn while there is no hero simply gets no
    // mark.
    btn->Find("redp")->SetActive(
        data && isEquipment && Me() && Mine().GetEquipBackpack().GetBetterEquipment(int(data->uMetType), data->uSubType));
    btn->Find("red")->SetActive(data && data->isConsumeItem());
    btn->Find("up")->SetActive(uLook & eSlotBetter && isEquipment && Me() && Mine().GetEquipBackpack().BetterThanEquip(item));
}

void uiGameWnd::UpdateCostSlot(Ref<Button> btn, const Shared<Item>& item) {
    UpdateItemSlot(btn, item);
    SetClick(btn, [item] { guiManager::ShowItem(item); });
    if (!item || !item->GetItemData() || !Me()) return;
    // The item's own count is the price. A negative one is raised to 0 before the cast, as -1
    // would become 4294967295. With 3 in the backpack and a price of 5 the slot reads 3/5.
    const uint have = Mine().GetBackpack().QueryItemAmount(item->GetItemData()->id), need = uint(std::max(item->GetOverlayNum(), 0));
    btn->Find<Label>("text(overlay)")->SetText(guiManager::GetOverlayColorString(Format("{0}/{1}", {have, need}), have >= need));
}

void uiGameWnd::UpdatePetSlot(Ref<Button> btn, Row<const PetData> petdata, Row<const _stPet> info) {
    // Owned takes both the table row and a record. With a row alone the pet's picture is grey and
    // the add sign shows; without a row the placeholder picture stands in.
    const bool isOwned = petdata && info;
    ShowPicture(btn->Find("icon (bg)"), guiManager::GetPetQualityTypeFrame(isOwned ? petdata->uQuality : 4));
    ShowPicture(btn->Find("icon"), petdata ? petdata->GetIcon() : guiManager::GetPetWillComesoonIcon(), !isOwned);
    btn->Find("image(add)")->SetActive(!isOwned);
    ShowText(btn->Find("text(Level)"), isOwned ? Format("Lv. {0}", {info->usLevel}) : "");
    ShowText(btn->Find("text(Name)"), petdata ? petdata->gtName.GetText() : "");
    // Seven places show the stars in rounds: 7 fills all, 8 starts again with one, 14 fills all
    // again, while the picture is chosen by the full number. 0 is kept apart, since 0 - 1 would
    // wrap around and light four places.
    const uint stars = isOwned ? info->ucStarLev : 0, shown = stars ? (stars - 1) % 7 + 1 : 0;
    for (uint i = 0; i < 7; ++i)
        ShowPicture(btn->Find(Format("image(Stars)/imagestar ({0})", {i})), i < shown ? guiManager::GetPetStarMiniImg(stars) : nullptr);
    ShowPicture(btn->Find("raceicon"), petdata && petdata->uRace ? guiManager::GetPetRaceImg(petdata->uRace) : nullptr);
    ShowPicture(btn->Find("typeicon"), petdata ? guiManager::GetPetAttackTypeIcon(petdata->uAttackType, petdata->uQuality) : nullptr);
    ShowPicture(btn->Find("qualityicon"), petdata ? guiManager::GetPetQualityTypeSmallIcon(petdata->uQuality) : nullptr);
}

// Slot i shows the i-th view item of the table. If the table is missing this is logged and the
// loop still runs, so the buttons are hidden instead of showing earlier rewards.
void uiGameWnd::UpdateRewardSlot(uint idDroptable, const std::vector<Ref<Button>>& arrButton, bool bEmptyShow, float fMoneyX,
    bool bRandomCnt) {
    const Row<const DropTable> drops = Tables().GetDropTableData(idDroptable);
    if (!drops) Log::Error(Format("UpdateRewardSlot Lost Droptable {0}", {idDroptable}));
    for (int i = 0; i < int(arrButton.size()); ++i) {
        const Ref<Button> btn = arrButton[size_t(i)];
        // An id that has no item row becomes 0 and is treated like an empty place, which is
        // visible only with bEmptyShow.
        const uint idView = drops ? drops->GetViewItemIdByIndex(i) : 0, idItem = Tables().GetItemData(idView) ? idView : 0;
        btn->SetActive(idItem || (drops && bEmptyShow));
        Shared<Item> item;
        if (idItem) {
            item = Item::New(idItem);
            item->SetOverlayNum(int(drops->GetViewItemOverlayByIndex(i, bRandomCnt)), drops);
            // The factor applies only to ids below eMoneyTypeMax: at 1.5, 200 of a money become
            // 300, while other items keep their count.
            if (fMoneyX != 1 && idItem < eMoneyTypeMax) item->SetOverlayNum(Whole(float(item->GetOverlayNum()) * fMoneyX));
            SetClick(btn, [this, item] { OnClickItem(item); });
        }
        if (btn->IsActive()) UpdateItemSlot(btn, item);
    }
}

// The tip does not stop the filling: the slots are drawn either way, and a missing table is left
// to UpdateRewardSlot to log.
void uiGameWnd::UpdateFixedRewardSlot(uint idDroptable, const std::vector<Ref<Button>>& arrButton) {
    const Row<const DropTable> drops = Tables().GetDropTableData(idDroptable);
    if (drops && drops->isRandomReward()) guiManager::ShowTip(Red, "策划修改不应当出现随机奖励!");
    UpdateRewardSlot(idDroptable, arrButton);
}

void uiGameWnd::OnClickItem(const Shared<Item>& item) { guiManager::ShowItem(item, _eType); }

// The search begins with the object itself and climbs, so the nearest window wins.
Ref<uiGameWnd> uiGameWnd::Of(Ref<SceneObject> object) {
    while (object && !object->Get<uiGameWnd>()) object = object->Parent();
    return object->Get<uiGameWnd>();
}

}
