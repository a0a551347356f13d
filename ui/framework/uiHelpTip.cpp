// The rules of a feature.
#include "Managers.h"
#include "data/BossConfig.h"
#include "languageSwitch.h"
#include "uiCommonPage.h"

namespace game {

class uiHelpTip : public uiCommonPage {
public:
    void ShowPage(uint window, uint uData) override {
        const BossConfig& bosses = Tables().GetBossConfig();
        const std::string text = window == eDlgBoss && uData == 1        ? bosses.gtMoorBossDesc.GetText()
                               : window == eDlgBoss && uData == 2        ? bosses.gtWorldBossDesc.GetText()
                               : window == eDlgSnsActivity && uData == 1 ? guiManager::GetGameText(389)
                                                                         : "";
        _txtDesc->SetActive(!text.empty());
        _txtNotice->SetActive(text.empty());
        const auto& shown = text.empty() ? _txtNotice : _txtDesc;
        _txtTitle->SetText(shown->GetORGTxt());  // each is authored with its title
        shown->Get<Label>()->SetText(text);
    }

private:
    Ref<Label> _txtTitle = Bind("title");
    Ref<languageSwitch> _txtDesc = Bind("text(Desc)"), _txtNotice = Bind("text(Notice)");
};

static Registered<uiHelpTip> registered;

}
