// The rules of a feature.
#include "Managers.h"
#include "data/BossConfig.h"
#include "uiCommonPage.h"
#include "uiReader.h"

namespace game {

class uiHelpTip : public uiCommonPage {
public:
    void ShowPage(uint window, uint uData) override {
        const BossConfig& bosses = Tables().GetBossConfig();
        _txtDesc->SetText(window == eDlgBoss && uData == 1          ? bosses.gtMoorBossDesc.GetText()
                          : window == eDlgBoss && uData == 2        ? bosses.gtWorldBossDesc.GetText()
                          : window == eDlgSnsActivity && uData == 1 ? guiManager::GetGameText(389)
                                                                    : "");
    }

private:
    Ref<uiReader> _txtDesc = Bind("text(Desc)");
};

static Registered<uiHelpTip> registered;

}
