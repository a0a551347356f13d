/*
 * Builds a resource path from a number and loads the sprite of that name. Most numbers pass
 * through Numbered, which tests them against a limit before a path is made. A number out of range
 * therefore gives null without a log entry, while a path in range whose picture is missing is
 * logged by LoadIcon. The face icon alone is left to FaceData.
 */
#include "guiIcons.h"
#include "app/ChannelInterface.h"
#include "app/Format.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include "engine/engine.h"
#include <set>

namespace game {

Ref<Sprite> guiIcons::LoadIcon(const std::string& path) {
    static std::set<std::string> lost;  // said once: windows ask again with every redraw
    const Ref<Sprite> icon = Resources::Load<Sprite>(path);
    // Only the message is held back; the load itself is tried again at each call.
    if (!icon && lost.insert(path).second) Log::Info("loss pet icon texture:" + path);
    return icon;
}

// Below the limit only: most of these numbers come from records of the server.
static Ref<Sprite> Numbered(std::string_view format, uint number, uint limit, uint second = 0, uint secondLimit = 1) {
    // Limits are exclusive. The defaults 0 and 1 let the second number pass where the format has
    // only one.
    return number < limit && second < secondLimit ? guiIcons::LoadIcon(Format(format, {number, second})) : nullptr;
}
Ref<Sprite> guiIcons::GetItemSlotQualityColorBG(uint lev, bool bBlockSlot) {
    // lev is tested before 1 is added, since the highest uint would wrap to 0 and pass the limit
    // of 8.
    return lev < 7 ? Numbered(bBlockSlot ? "icon/Slot_Img_00{0}" : "icon/Slotl_Img_00{0}", lev + 1, 8) : nullptr;
}
Ref<Sprite> guiIcons::GetEquipButtonSpr_AdvanceEquipStep(uint lev) {
    if (lev < 1 || lev > 14) return {};
    // The number is joined to the name as text: level 1 gives Img_4_220 here and Img_4_230 below,
    // level 14 gives Img_4_2213 and Img_4_243.
    if (ChannelInterface::IsStrictChannel()) return LoadIcon(Format("icon/Img_4_22{0}", {lev - 1}));
    return LoadIcon(Format("icon/Img_4_2{0}", {lev + 29}));
}

// Words that are drawn: Latin, Chinese, traditional Chinese
static bool IsTraditional() { return Tables().GetLanguageCode() == 3; }
// The ending is added while {0} still stands in the name, so type 2 becomes
// petqualitytype2_small_t in traditional Chinese. That is asked first and wins even if IsChinese
// holds for it too.
static std::string Written(const std::string& picture) { return picture + (IsTraditional() ? "_t" : Tables().IsChinese() ? "_" : ""); }

Ref<Sprite> guiIcons::GetPetQualityTypeFrame(uint type) {
    // 0 and 4 share one frame.
    return type == 4 ? LoadIcon("icon/Pet_Img_005_0") : Numbered("icon/Pet_Img_005_{0}", type, 4);
}
Ref<Sprite> guiIcons::GetPetQualityTypeBigIcon(uint type) { return Numbered(Written("icon/Pet_Img_00{0}"), type, 4); }
Ref<Sprite> guiIcons::GetPetQualityTypeSmallIcon(uint type) { return Numbered(Written("icon/petqualitytype{0}_small"), type, 4); }
Ref<Sprite> guiIcons::GetPetAttackTypeIcon(uint type, uint uQuality) { return Numbered("icon/petattacktype{0}_{1}", type, 3, uQuality, 4); }
Ref<Sprite> guiIcons::GetPetAttackTypeBigIcon(uint type, uint uQuality) {
    return Numbered("icon/petattacktype{0}_{1}_B", type, 3, uQuality, 4);
}
// 1 to 7 stars give 1, 8 gives 2, 28 gives 4; 29 gives 5, which the callers' limit turns into no
// picture. Zero is set apart because 0 - 1 would wrap.
static uint StarTier(uint uStars) { return uStars ? (uStars - 1) / 7 + 1 : 1; }
Ref<Sprite> guiIcons::GetPetStarMiniImg(uint uStars) { return Numbered("icon/Img_StarMini_{0}", StarTier(uStars), 5); }
Ref<Sprite> guiIcons::GetPetStarImg(uint uStars) { return Numbered("icon/Img_Star_{0}", StarTier(uStars), 5); }
Ref<Sprite> guiIcons::GetPetRaceImg(uint eRace) { return Numbered("icon/Img_Race_{0}", eRace, 4); }

Ref<Sprite> guiIcons::GetPlayerFaceIcon(uint idFace) { return FaceData::GetIcon(idFace); }
Ref<Sprite> guiIcons::GetRoleAttrTypeIcon(uint type) { return type < 31 ? LoadIcon(Format("ui2/Img_9999_{0:D3}", {type + 1})) : nullptr; }
Ref<Sprite> guiIcons::GetMoneyIconByType(uint type) { return Numbered("icon/iconmoneytype{0}", type, 13); }
Ref<Sprite> guiIcons::GetDiceIcon(uint step) { return Numbered("icon/Dice{0}", step, 7); }
Ref<Sprite> guiIcons::GetWPvpSmallIcon(uint level) { return Numbered("icon/PVP_Img_0{0}", level, 10); }
Ref<Sprite> guiIcons::GetFightBossImg(uint index, uint level) {
    // For index 2 every level but 0 gets the same title; for index 3 level 0 has no picture.
    switch (index) {
    case 0: return level < 4 ? LoadIcon(Format("icon/Game_Button_Boss_BG_{0}", {level + 1})) : nullptr;
    case 1: return Numbered("icon/Game_Button_Boss_{0}", level, 4);
    case 2: return LoadIcon(!level ? "icon/Game_Button_Boss_B" : IsTraditional() ? "icon/Game_Button_Boss_C_t" : "icon/Game_Button_Boss_C");
    case 3: return level ? Numbered("icon/Game_Button_Boss_T{0}", level, 5) : nullptr;
    default: return {};
    }
}

}
