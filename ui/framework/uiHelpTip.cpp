// The rules of a feature.
#include "Managers.h"
#include "data/BossConfig.h"
#include "data/Pages.h"
#include "uiCommonPage.h"
#include "uiReader.h"

namespace game {

class uiHelpTip : public uiCommonPage {
public:
    void ShowPage(uint window, uint uData) override { _txtDesc->SetText(RulesOf(window, uData)); }

private:
    // The window and its page together choose the text. A pair that is not listed gives an empty
    // one, which ShowPage still sets, so the rules read before do not remain on view.
    static std::string RulesOf(uint window, uint page) {
        const BossConfig& bosses = Tables().GetBossConfig();
        if (window == eDlgBoss && page == eBossField) return bosses.gtMoorBossDesc.GetText();
        if (window == eDlgBoss && page == eBossWorld) return bosses.gtWorldBossDesc.GetText();
        return window == eDlgSnsActivity && page == 1 ? guiManager::GetGameText(389) : "";
    }
    Ref<uiReader> _txtDesc = Bind("text(Desc)");
};

static Registered<uiHelpTip> registered;

}
