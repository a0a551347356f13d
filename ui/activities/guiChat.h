#pragma once
// What players say to each other: a channel on each tab, and a field for one's own line.
#include "engine/widgets.h"
#include "net/SocialRecords.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiTabs.h"

namespace game {

class guiChat : public uiGameWnd {
public:
    void Show() override;
    uint GetChatChannel() const;
    uint GetChatTabIdx() const { return uint(std::max(_tabs->GetSelected(), 0)); }

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnClickSendChat();

    int _lines = 0;  // that were there when it was filled last. Who reads older ones goes on reading; 0: he sees the last
    Shared<_stTalkInfo> _last;  // of them
    double _fLastSendTime = -10;
    std::string _strUnheard;  // the last line, until it comes back as everybody hears it
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<ListView> _lvTalk = Bind("List");
    Ref<TextField> _inputChat = Bind("InputField");
    Ref<languageSwitch> _txtHint = _inputChat->Bind("hint");
};

}
