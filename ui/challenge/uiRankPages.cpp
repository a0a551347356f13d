// Two pages of the common dialog: a ranking, and what its places give.
#include "actors/Duels.h"
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/PvpConfig.h"
#include "net/actions/Duels.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiCommonPage.h"
#include "ui/framework/uiRanks.h"
#include "ui/framework/uiSlots.h"

namespace game {

class uiRankPage : public uiCommonPage {
    void ShowPage(uint type, uint) override { _eRankType = eRankType(type), UpdatePage(); }
    void UpdatePage() override;
    eRankType _eRankType = eRTRankMax;
    Ref<languageSwitch> _txtKey = Bind("text(Key)");  // what the players are ranked by
    Ref<uiRanks> _lvRank = Bind("List");
    Ref<uiRankCell> _tfMyRankInfo = Bind("uiRankCell(ME)");
};

void uiRankPage::UpdatePage() {
    // The text that names what is ranked. This week's and last week's duels share one. A type that
    // is not listed falls back to the label's original text, which also undoes the text of a
    // ranking shown before.
    static const std::map<eRankType, uint> keys = {{eRTMapLevelRank, 209}, {eRTWPVPRank, 208}, {eRTRankWPVPRankPreweek, 208},
        {eRTWorldBossRank, 207}, {eRTTodayIAPDiamondRank, 211}, {eRTTodayConsumeDiamondRank, 212}, {eRTExpedition, 210}};
    const auto key = keys.find(_eRankType);
    _txtKey->Get<Label>()->SetText(key == keys.end() ? _txtKey->GetORGTxt() : guiManager::GetGameText(key->second));
    _lvRank->Show(_eRankType);
    // For these two rankings the player's own row is hidden, and ShowMine is not asked at all.
    const bool isMineShown = _eRankType != eRTExpedition && _eRankType != eRTRankWPVPRankPreweek;
    _tfMyRankInfo->SetActive(isMineShown);
    if (isMineShown) _tfMyRankInfo->ShowMine(_eRankType);
}

// What the places give. The first three have medals; the best ranks of the arena are claimed here.
struct RankReward {
    std::string place;
    uint idDropTable = 0;
    // Position of the reward in the arena's config, sent to the server as the step to claim. With
    // -1 the row only informs and has nothing to claim.
    int idBestRank = -1;
};

// Builds the rows for the window that opened the page, from that window's own config. The flag
// matters only for eDlgPVP, where it chooses the world's duels over the arena. The expedition
// numbers its places by the rows added so far, and a window not named here gives an empty list.
static std::vector<RankReward> GetRankRewards(uint window, bool isWorld) {
    std::vector<RankReward> rewards;
    const auto add = [&](std::string place, uint id, int best = -1) { rewards.push_back({std::move(place), id, best}); };
    if (window == eDlgPVP && isWorld) {
        const WPvpConfig& world = Tables().GetWPvpConfig();
        // The drop tables of the places have consecutive ids: if the first is 500 and there are 3
        // rewards, places 1, 2 and 3 get 500, 501 and 502.
        for (uint i = 0; i < world.uWeekRankRewardAmount; ++i) add(std::to_string(i + 1), world.idWeekRankRewardDropTableBegin + i);
    } else if (window == eDlgPVP) {
        const PvpConfig& arena = Tables().GetPvpConfig();
        // Runs backwards: the condition tests i and then lowers it, so 3 entries are visited as 2,
        // 1, 0. The shorter of the two vectors sets the bound. The config index i goes along as
        // idBestRank, because the row number no longer matches it.
        for (size_t i = std::min(arena.vecRankMaxRewardDropTable.size(), arena.vecRankMaxRewardRankCondition.size()); i--;)
            add(guiManager::GetGameText(283) + std::to_string(arena.vecRankMaxRewardRankCondition[i]), arena.vecRankMaxRewardDropTable[i],
                int(i));
    } else if (window == eDlgBoss) {
        const BossConfig& bosses = Tables().GetBossConfig();
        for (size_t i = 0; i < std::min(bosses.vecWorldBossRewardDropTable.size(), bosses.vecWorldBossRewardRange.size()); ++i) {
            const auto [first, last] = bosses.vecWorldBossRewardRange[i];
            // A range from 1 to 1 reads "1", one from 4 to 10 reads "4~10".
            add(first == last ? std::to_string(last) : Format("{0}~{1}", {first, last}), bosses.vecWorldBossRewardDropTable[i]);
        }
    } else if (window == eDlgExpedition)
        for (const uint id : Tables().GetAdventureConfig().vecExpeditionRankReward) add(std::to_string(rewards.size() + 1), id);
    return rewards;
}

class uiRankRewardPage : public uiCommonPage {
    void OnLoad() override;
    void ShowPage(uint window, uint data) override { _eRankRewardType = window, _uRankRewardExtData = data, UpdatePage(); }
    void UpdatePage() override;
    void ShowRow(int idx, Ref<Button> row);

    uint _eRankRewardType = 0, _uRankRewardExtData = 0;  // an eUIGameWndType; of eDlgPVP 1: the world's duels
    std::vector<RankReward> _rewards;
    Ref<SceneObject> _tfDescription = Bind("image (Description)"), _tfLeagues = Bind("image(WPVPItem)");
    Ref<languageSwitch> _txtDescription = Bind("text(Description)");
    Ref<uiSlots> _lvRewards = Bind("List");
};

static Registered<uiRankPage, uiRankRewardPage> registered;

void uiRankRewardPage::OnLoad() {
    const auto leagues = _tfLeagues->GetBelow<Button>();
    for (size_t i = 0; i < leagues.size(); ++i)  // the highest first
        leagues[i]->OnClick([i] {
            const auto& gifts = Tables().GetWPvpConfig().vecPVPLevelRewardDropTable;
            // The buttons and the gifts run in opposite directions: with 5 gifts, button 0 opens
            // gift 4 and button 4 opens gift 0. The test before it keeps the unsigned subtraction
            // from wrapping when there are more buttons than gifts.
            if (i < gifts.size()) guiManager::Open(eDlgGiftBoxInfo, 0, gifts[gifts.size() - 1 - i]);
        });
}

void uiRankRewardPage::UpdatePage() {
    // The extra data counts only for eDlgPVP; for other windows both flags are false and the
    // description keeps its original text.
    const bool isWorld = _eRankRewardType == eDlgPVP && _uRankRewardExtData, isArena = _eRankRewardType == eDlgPVP && !isWorld;
    _tfDescription->SetActive(!isWorld);
    _tfLeagues->SetActive(isWorld);
    _txtDescription->Get<Label>()->SetText(
        isArena ? guiManager::GetGameText(206, guiManager::GetRankText(Me()->usPVPRankMax)) : _txtDescription->GetORGTxt());
    // The rows must be stored before the list is shown, as ShowRow reads them by index.
    _rewards = GetRankRewards(_eRankRewardType, isWorld);
    _lvRewards->Show(int(_rewards.size()), [this](int idx, Ref<Button> row) { ShowRow(idx, row); });
}

void uiRankRewardPage::ShowRow(int idx, Ref<Button> row) {
    const RankReward& reward = _rewards[size_t(idx)];
    // A medal needs a row that stands for exactly one place. A first row "1" gets the picture
    // skin/rank_1, while "1~3" keeps its text, and so do the rows that can be claimed.
    const bool isClaimed = reward.idBestRank >= 0, isMedal = !isClaimed && idx < 3 && reward.place == std::to_string(idx + 1);
    row->Bind("medal")->SetActive(isMedal);
    if (isMedal) row->Bind<Image>("medal")->SetSprite(Format("skin/rank_{0}", {idx + 1}));
    row->Bind("text(Rank)")->SetActive(!isMedal);
    row->Bind<Label>("text(Rank)")->SetText(reward.place);
    uiGameWnd::Of(Object())->UpdateRewardSlot(reward.idDropTable, row->Bind("items")->GetBelow<Button>(), false, 1,
        _eRankRewardType == eDlgBoss);

    // Rows with nothing to claim count as Closed, and their button is hidden anyway. For the
    // others, Closed shows a disabled button, Taken replaces the button with the mark, and what
    // remains can be claimed.
    const Gift state = isClaimed ? GetBestRank(*Me(), uint(reward.idBestRank)) : Gift::Closed;
    const Ref<Button> get = row->Bind("Button(Get)");
    get->SetActive(isClaimed && state != Gift::Taken);
    get->Get<uiButtonDisable>()->SetDisable(state == Gift::Closed);
    // The step is copied into the handler, so it does not depend on _rewards, which the next
    // UpdatePage replaces.
    uiGameWnd::SetClick(get, [step = reward.idBestRank] { guiManager::AskReward(actionPVPGetStepReward, uint(step)); });
    row->Bind("image(got)")->SetActive(state == Gift::Taken);
}

}
