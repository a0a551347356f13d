// The expedition team: up to ten friends, what each has gained since it was formed, and the chests for their score.
#include "app/Calendar.h"
#include "app/StoredAccount.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "net/WebService.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"

namespace game {

// The window keeps the last team it was told about, and its rows read their members from there. A
// question about the red point is also what fetches a new team, at most once an hour.
class guiSnsActivity : public uiGameWnd {
public:
    void ShowPage(int, uint, uint) override {
        // Cleared before the question, so that an answer arriving later can light the red point
        // again.
        _bExpeditionTeamReflash = false;
        IsExpeditionTeamRP();
        UpdateUIInfo();
    }
    bool IsRedPointLogic(uint) override { return IsExpeditionTeamRP(); }
    // The reference lasts until the next team replaces _team. The index isn't tested; OnUpdateUI
    // asks for no more rows than there are members.
    const _stExpeditionTeamMember& GetMember(int idx) const { return _team.members[size_t(idx)]; }

private:
    static constexpr int _UI_ETA_MEMBER_MAX_ = 10;

    void OnLoad() override;
    void OnUpdateUI() override {
        // A team of 12 gets ten rows, a team of 4 gets four.
        _list->Refresh(std::min(int(_team.members.size()), _UI_ETA_MEMBER_MAX_));
        _txtScore->SetText(guiManager::GetGameText(404, _team.score));
    }
    bool IsExpeditionTeamRP();
    void SetExpeditionTeamInfo(const ExpeditionTeam& team) {
        _team = team;
        _bExpeditionTeamReflash = true;
        UpdateUIInfo();
    }

    ExpeditionTeam _team;
    bool _bExpeditionTeamReflash = false;        // it was told since the window was last opened
    uint _uExpeditionTeamReflashLastTime = 0;    // when it was asked for
    Ref<ListView> _list = Bind("List");
    Ref<Label> _txtScore = Bind("text(Score)");
};

class uiTeamRow : public ListRow {
    void ScrollCellIndex(int idx) override;
    // From 10 to 13 it adds a coloured +3. No gain or a loss adds nothing, which also keeps the
    // unsigned difference from wrapping.
    static void ShowGain(Ref<languageSwitch> label, uint before, uint now) {
        label->FormatFill(before, now > before ? Format("<#7fe07a>+{0}</color>", {now - before}) : "");
    }
    Ref<Image> _imgMedal = Bind("medal"), _imgFace = Bind("face/icon");
    Ref<Label> _txtRank = Bind("text(Rank)"), _txtName = Bind("text(Name)"), _txtScore = Bind("text(Score)");
    Ref<languageSwitch> _txtLevel = Bind("text(Level)"), _txtMapLevel = Bind("text(MapLevel)"), _txtPower = Bind("text(Power)");
};

static Registered<guiSnsActivity, uiTeamRow> registered;

void guiSnsActivity::OnLoad() {
    const GameConfig& config = Tables().GetGameConfig();
    const auto rewards = Bind("rewards")->GetBelow<Button>();
    // The chests have consecutive ids, so the third button opens the first id plus 2. The index is
    // captured by value, as the loop variable is gone when he taps.
    for (uint i = 0; i < rewards.size(); ++i)
        rewards[i]->OnClick([&config, i] { guiManager::Open(eDlgGiftBoxInfo, 0, config.idExpeditionTeamRewardBegin + i); });
    Bind<Button>("Button(FirstReward)")->OnClick([&config] { guiManager::Open(eDlgGiftBoxInfo, 0, config.idExpeditionTeamFirstReward); });
    Bind<Button>("Button(Help)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonHelp, eDlgSnsActivity, 1); });
}

bool guiSnsActivity::IsExpeditionTeamRP() {
    if (!Me() || !guiManager::CheckSystemOpen(eLTExpeditionTeam, false)) return false;
    const uint now = Now();
    // The time is noted before the request goes out, so a call that fails isn't repeated within
    // the hour either.
    if (now - _uExpeditionTeamReflashLastTime > Calendar::Hour && !StoredAccount::GetUrlRoot().empty()) {
        _uExpeditionTeamReflashLastTime = now;
        // The answer may come after the window is gone, so self is tested before use.
        WebService::RequestExpeditionTeamInfo([self = Ref(this)](const ExpeditionTeam& team) {
            if (self) self->SetExpeditionTeamInfo(team);
        });
    }
    // This is the state before the answer; a team that has just been asked for shows at a later
    // question.
    return _bExpeditionTeamReflash;
}

void uiTeamRow::ScrollCellIndex(int idx) {
    const _stExpeditionTeamMember& member = uiGameWnd::Of(Object())->Get<guiSnsActivity>()->GetMember(idx);
    // Indexes 0 to 2 get the medals rank_1 to rank_3 and no number; index 3 shows a plain 4.
    _imgMedal->SetActive(idx < 3);
    if (idx < 3) _imgMedal->SetSprite(Format("skin/rank_{0}", {idx + 1}));
    _txtRank->SetText(idx < 3 ? "" : std::to_string(idx + 1));
    _imgFace->SetSprite(guiManager::GetPlayerFaceIcon(member._uFace));
    // Labels read markup, as the colour in ShowGain shows, so a name is escaped to appear as it
    // was typed.
    _txtName->SetText(Label::Escape(member._szName));
    ShowGain(_txtLevel, member._uInitLev, member._uLevel);
    ShowGain(_txtMapLevel, member._uInitMapLev, member._uMapLev);
    ShowGain(_txtPower, member._uInitPower, member._uPower);
    _txtScore->SetText(std::to_string(member._uScore));
}

}
