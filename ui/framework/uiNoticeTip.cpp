// What the operator tells all players before they enter.
#include "net/ServerList.h"
#include "uiCommonPage.h"
#include "uiReader.h"
#include <regex>

namespace game {

class uiNoticeTip : public uiCommonPage {
public:
    void ShowPage(uint, uint) override {
        static const std::regex marks("</?[a-z#][^<>\n]{0,40}>", std::regex::icase);  // it is written for web pages too
        _txtNotice->SetText(Label::Escape(std::regex_replace(ServerList::Instance().GetNotice(), marks, "")));
    }

private:
    Ref<uiReader> _txtNotice = Bind("text(Notice)");
};

static Registered<uiNoticeTip> registered;

}
