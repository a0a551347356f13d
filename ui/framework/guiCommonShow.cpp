// What the player has just received or achieved: things lie in a window, all else is a line over the road.
#include "Managers.h"
#include "engine/describe.h"
#include "guiManager.h"

namespace game {

class guiCommonShow : public uiGameWnd {
    void Hide() override {
        uiGameWnd::Hide();
        _isListed = false;
    }
    void ShowPage(int page, uint a, uint b) override {
        switch (page) {
        case eResultPower: return Say(a < b, Format(Tables().GetGameTextByORG("战力 {0}"), {b}));
        case eResultMaster: return Say(true, Tables().GetSuitMasterData(a)->gtName.GetText());
        case eResultLevelUp:  // it is heard
            if (!_isListed) Hide();
            return;
        default: return ShowWon(page == eResultWon || page == eResultSpoils ? a : 217);
        }
    }
    void Say(bool isGood, const std::string& text) {
        if (!_isListed) Hide();
        guiManager::ShowTip(isGood ? Green : Red, text);
    }
    void ShowWon(uint idTitle) {
        _isListed = true;
        _txtTitle->SetText(guiManager::GetGameText(idTitle));
        for (size_t i = 0; i < _arrItemShowSlot.size(); ++i) {
            const bool isFilled = i < Kernel().listWon.size();
            _arrItemShowSlot[i]->SetActive(isFilled);
            if (!isFilled) continue;
            const auto item = Item::New(Kernel().listWon[i]);
            UpdateItemSlot(_arrItemShowSlot[i], item);
            SetClick(_arrItemShowSlot[i], [this, item] { OnClickItem(item); });
        }
    }
    bool _isListed = false;  // things lie there, and stay until the player has seen them
    Ref<Label> _txtTitle = Bind("title");
    std::vector<Ref<Button>> _arrItemShowSlot = Bind("Slots")->GetBelow<Button>();
};

static Registered<guiCommonShow> registered;

}
