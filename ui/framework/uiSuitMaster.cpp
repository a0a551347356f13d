/*
 * Fills two places, held and next, from a Mastery that the caller has worked out. Show picks the
 * name and the text of state, then hands a tier to ShowTier for either place. ShowTier hides a
 * place that got no tier and otherwise writes its description, attributes, power and share.
 * Nothing is kept between calls, so a change shows only when Show is called again.
 */
#include "uiSuitMaster.h"
#include "Managers.h"
#include "actors/Strength.h"
#include "engine/describe.h"
#include "guiTexts.h"
#include "uiAttributes.h"

namespace game {

static Registered<uiSuitMaster> registered;

static bool IsLine(Row<const SuitMasterData> tier) { return tier && tier->type >= eSMTMount && tier->type <= eSMTGodWeapon; }

void uiSuitMaster::Show(const Mastery& mastery) {
    const bool isHeld = bool(mastery.held);
    // With nothing held, the name depends on the line: type 2 would read text 149, and a tier
    // outside the lines reads 224.
    const uint idNone = IsLine(mastery.shown) ? 147 + mastery.shown->type : 224, idHeld = mastery.next ? 222 : 223;
    _txtName->SetText(isHeld ? mastery.held->gtName.GetText() : guiTexts::GetGameText(idNone));
    ShowTier(_tfHeld, mastery.shown, isHeld ? idHeld : 221, isHeld);
    // With nothing held, the second place is used only for a tier of a line; otherwise null hides
    // it.
    ShowTier(_tfNext, isHeld || IsLine(mastery.shown) ? mastery.next : nullptr, 221, false);
    for (const auto& tier : {_tfHeld, _tfNext}) tier->SetAlpha(isHeld ? 1 : .5f);
    Object()->Parent()->SetActive(true);  // the layer
}

void uiSuitMaster::ShowTier(Ref<SceneObject> place, Row<const SuitMasterData> tier, uint uState, bool bHeld) {
    place->SetActive(bool(tier));
    if (!tier) return;
    // The count reads Mine(), so it needs a player.
    const bool isCounted = IsLine(tier) && !bHeld && Me();
    if (IsLine(tier)) uState = bHeld ? 154 : 155;
    const std::string count = isCounted ? Format("{0}/{1}  ", {CountLineGear(Mine(), *tier), tier->uEquipAmountLimit}) : "";
    place->Find<Label>("text(Desc)")
        ->SetText(tier->gtDesc.GetText() + "  " + guiTexts::GetOverlayColorString(count + guiTexts::GetGameText(uState), bHeld));
    const auto attr = Tables().GetAttrData(tier->idAttribute);
    place->Find<uiAttributes>("attributes")->Show(attr);
    place->Find<Label>("text(Power)")->SetText("<sprite=15>" + std::to_string(attr ? CalculateFightValue(*attr) : 0));
    const Ref<Label> line = place->Find("text(Line)");  // mount, wings, weapon: all that they give
    line->SetActive(tier->fWingMountGodWPAddon > 0);
    line->SetText(Format("{0} +{1}%", {guiTexts::GetGameText(144 + tier->type), 100 * tier->fWingMountGodWPAddon}));
}

}
