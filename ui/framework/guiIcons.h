/*
 * Maps the numbers of game data to sprites through static functions that keep no members, so they
 * can be called from anywhere without an object. A caller has to expect null, both for a number
 * out of range and for a picture that can't be loaded.
 */
#pragma once
// Pictures by number; a number that has none gives none.
#include "engine/assets.h"

namespace game {

using namespace engine;
using uint = uint32_t;

class guiIcons {
public:
    static Ref<Sprite> LoadIcon(const std::string& path);
    // The materials bypass LoadIcon, so a missing one is not logged by it.
    static Ref<Material> GetGrayMaterial() { return Resources::Load<Material>("grey"); }
    static Ref<Material> GetFlashMaterial() { return Resources::Load<Material>("add"); }

    // lev counts from 0 to 6, while the picture names count from 1.
    static Ref<Sprite> GetItemSlotQualityColorBG(uint lev, bool bBlockSlot);
    // lev runs from 1 to 14; 0 gives none.
    static Ref<Sprite> GetEquipButtonSpr_AdvanceEquipStep(uint lev);
    static Ref<Sprite> GetEquipButtonSpr_Equip() { return LoadIcon("icon/Equip_Button_003"); }
    static Ref<Sprite> GetEquipButtonSpr_NeddAppraisalNeed() { return LoadIcon("icon/Equip_Button_005"); }
    static Ref<Sprite> GetEquipButtonSpr_Appraisaling() { return LoadIcon("icon/Equip_Button_004"); }
    static Ref<Sprite> GetEquipButtonSpr_AppraisalingFinish() { return LoadIcon("icon/Equip_Button_008"); }
    static Ref<Sprite> GetEquipButtonSpr_NeedUpgradeStep() { return LoadIcon("icon/Equip_Button_009"); }
    static Ref<Sprite> GetEquipButtonSpr_Strengthen() { return LoadIcon("icon/Equip_Button_007"); }

    static Ref<Sprite> GetPetQualityTypeFrame(uint type);  // 4: the plain one
    static Ref<Sprite> GetPetQualityTypeBigIcon(uint type);
    static Ref<Sprite> GetPetQualityTypeSmallIcon(uint type);
    // Types 0 to 2 and qualities 0 to 3; both must be in range.
    static Ref<Sprite> GetPetAttackTypeIcon(uint type, uint uQuality);
    static Ref<Sprite> GetPetAttackTypeBigIcon(uint type, uint uQuality);
    static Ref<Sprite> GetPetStarMiniImg(uint uStars);  // another picture after every seven stars
    static Ref<Sprite> GetPetStarImg(uint uStars);
    static Ref<Sprite> GetPetRaceImg(uint eRace);
    static Ref<Sprite> GetPetWillComesoonIcon() { return LoadIcon("icon/petcomesoon"); }

    static Ref<Sprite> GetPlayerFaceIcon(uint idFace);
    // 0 to 30, named from 001 to 031.
    static Ref<Sprite> GetRoleAttrTypeIcon(uint type);
    static Ref<Sprite> GetMoneyIconByType(uint type);
    static Ref<Sprite> GetDiceIcon(uint step);
    static Ref<Sprite> GetWPvpSmallIcon(uint level);
    // Levels 0 to 3 for the first two, any for the title, 1 to 4 for the bonus level.
    static Ref<Sprite> GetFightBossImg(uint index, uint level);  // 0 difficulty, 1 race, 2 title, 3 bonus level
};

}
