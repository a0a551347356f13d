// What the operator tells all players before they enter.
#include "net/ServerList.h"
#include "uiCommonPage.h"
#include "uiReader.h"

namespace game {

class uiNoticeTip : public uiCommonPage {
public:
    void ShowPage(uint, uint) override { _txtNotice->SetText(ServerList::Instance().GetNotice()); }

private:
    Ref<uiReader> _txtNotice = Bind("text(Notice)");
};

static Registered<uiNoticeTip> registered;

}
