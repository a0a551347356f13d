// What the operator tells all players before they enter.
#include "net/ServerList.h"
#include "uiCommonPage.h"
#include "uiReader.h"

namespace game {

static std::string WithoutMarks(std::string_view text) {  // it is written for web pages too: "<b>", "</color>"
    std::string plain;
    while (!text.empty()) {
        const size_t end = text[0] == '<' ? text.find_first_of("<>\n", 1) : text.npos;
        const bool isMark = end != text.npos && text[end] == '>' && (std::isalpha(uint8_t(text[1])) || text[1] == '/' || text[1] == '#');
        if (!isMark) plain += text[0];
        text.remove_prefix(isMark ? end + 1 : 1);
    }
    return plain;
}

class uiNoticeTip : public uiCommonPage {
public:
    void ShowPage(uint, uint) override { _txtNotice->SetText(Label::Escape(WithoutMarks(ServerList::Instance().GetNotice()))); }

private:
    Ref<uiReader> _txtNotice = Bind("text(Notice)");
};

static Registered<uiNoticeTip> registered;

}
