// Who the hero is, in numbers.
#include "data/MissionData.h"
#include "data/Pages.h"
#include "data/RoleAttr.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"

namespace game {

// OnLoad wires the one button, and UpdatePage writes everything else from the hero's present data,
// so the page keeps no values of its own between two calls.
class uiInfoPage : public uiPage {
    void OnLoad() override {
        _btnVip->OnClick([] { guiManager::Go({eLTVip, eDlgShop, eShopPageVip}); });
    }
    void UpdatePage() override;

    Ref<languageSwitch> _txtLevel = Bind("text(Level)");
    Ref<Button> _btnVip = Bind("Button(VIP)");
    Ref<Label> _txtVip = Bind("text(VIP)"), _txtTitle = Bind("text(Title)"), _txtExp = Bind("exp/text");
    Ref<Image> _imgExp = Bind("exp/fill");
    std::vector<Ref<SceneObject>> _arrRow = Bind("attributes")->Children();
};

static Registered<uiInfoPage> registered;

void uiInfoPage::UpdatePage() {
    const auto hero = Hero();
    const uint vip = hero->GetPlayerData()->ucVipLevel;
    _txtLevel->FormatFill(hero->GetLevel());
    _txtVip->SetText(std::to_string(vip));
    _txtVip->SetColor(vip ? Color::Bytes(247, 217, 163) : Color{.75f, .75f, .75f});
    // An empty material takes the gray one off again, which matters when the level rises from 0
    // while the page exists.
    _btnVip->Get<Image>()->SetMaterial(vip ? Ref<Material>() : guiManager::GetGrayMaterial());
    uint cur = 0, need = 0;
    // This call also fills cur and need, so it has to come before the text that prints them.
    _imgExp->SetFill(hero->GetLevelExpPercent(cur, need));
    // Experience beyond the need is cut for display: 1200 of 1000 reads 1000/1000.
    _txtExp->SetText(Format("{0}/{1}", {std::min(cur, need), need}));
    const auto title = Tables().GetTitleData(hero->GetPlayerData()->idTitle);
    _txtTitle->SetText(title ? title->gtName.GetText() : guiManager::GetGameText(136));

    // The attributes are worked out anew before the rows read them; without this the rows could
    // show values from before the last change.
    hero->RecalculateRoleAttrs();
    // The position of a row is its attribute type, so the order of the children in the layout must
    // follow the order of the types, and their number decides how many types are shown.
    for (uint type = 0; type < _arrRow.size(); ++type) {
        _arrRow[type]->Bind<Image>("icon")->SetSprite(guiManager::GetRoleAttrTypeIcon(type));
        _arrRow[type]->Bind<Label>("text")->SetText(GetAttrDesPrefix(type));
        _arrRow[type]->Bind<Label>("text(Value)")->SetText(hero->GetAttr().GetValDesc(type, true));
    }
}

}
