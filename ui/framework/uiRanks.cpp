/*
 * Gathers ranked players from the caches into entries, which the rows then read back by index. The
 * entries have to be complete before the list is refreshed, because each row takes its player, the
 * selection and the handler from the uiRanks above it. A tap leads to Select, which redraws the
 * rows and hands the player to the handler.
 */
#include "uiRanks.h"
#include "Hero.h"
#include "Managers.h"
#include "data/PvpConfig.h"
#include "engine/describe.h"
#include "guiIcons.h"
#include "guiTexts.h"
#include "languageSwitch.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/eRankType.h"
#include "uiGameWnd.h"
#include "uiWpvpGrade.h"

namespace game {

static Registered<uiRanks, uiRankCell> registered;

void uiRanks::Show(eRankType type) {
    _entries.clear();
    if (const auto group = type == eRTExpedition ? SocialCache::Instance().GetExpeditionGroup() : nullptr)
        for (size_t i = 0; i < group->vecMember.size(); ++i) {
            // Copied, because the score is written into uKeyValue next, and the member in the
            // group must keep his own.
            _entries.push_back({std::make_shared<_stRankPlayerBase>(*group->vecMember[i]), uint(i + 1)});
            _entries.back().who->uKeyValue = group->vecScores[i];
        }
    for (uint i = 0; i < RankCache::Instance().GetRankListCnt(type); ++i) {
        const auto who = RankCache::Instance().GetRankMemberByIdx(type, i);
        // In the PVP list uKeyValue is the rank itself, so the row shows the fight value instead;
        // elsewhere index 0 is rank 1.
        _entries.push_back({who, type == eRTPVPRank ? who->uKeyValue : i + 1});
    }
    // Another type starts at the top with the first row chosen, while the same one keeps its
    // selection. OnDisable sets the type to -1, so a list that is opened again counts as new.
    const bool isNew = std::exchange(_eType, type) != type;
    if (isNew) _idxSelect = 0;
    isNew ? Get<ListView>()->Refill(int(_entries.size())) : Get<ListView>()->Refresh(int(_entries.size()));
    // Nobody is called for an empty list, or when the list has become shorter than the chosen
    // index.
    if (_onSelect && Has(_entries, _idxSelect)) _onSelect(*_entries[size_t(_idxSelect)].who);
}

// Needs a handler, which isn't checked here: ScrollCellIndex makes rows interactable only while
// there is one.
void uiRanks::Select(int idx) {
    _idxSelect = idx;
    Get<ListView>()->Refresh(int(_entries.size()));
    _onSelect(*_entries[size_t(idx)].who);
}

void uiRankCell::ScrollCellIndex(int idx) {
    const Ref<uiRanks> list = Object()->Parent()->Get<uiRanks>();
    const auto& [who, rank] = list->_entries[size_t(idx)];
    Show(*who, rank, eRankType(list->_eType));
    _tfOn->SetActive(list->_onSelect && idx == list->_idxSelect);
    Get<Button>()->SetInteractable(bool(list->_onSelect));
    uiGameWnd::SetClick(Get<Button>(), [list, idx] { list->Select(idx); });
}

void uiRankCell::Show(const _stRankPlayerBase& who, uint uRank, eRankType type) {
    const bool isMedal = uRank >= 1 && uRank <= 3, isGrade = type == eRTWPVPRank || type == eRTRankWPVPRankPreweek;
    _imgMedal->SetActive(isMedal);
    if (isMedal) _imgMedal->SetSprite(Format("skin/rank_{0}", {uRank}));
    _tfRank->SetActive(!isMedal);
    _tfRank->Get<Label>()->SetText(guiTexts::GetRankText(uRank));
    _imgFace->SetSprite(guiIcons::GetPlayerFaceIcon(who.ucFace));
    _txtName->SetText(Label::Escape(who.szName));
    _txtBelow->SetText(Format(who.ucVipLevel ? "Lv. {0}   {1}" : "Lv. {0}", {who.uLevel, guiTexts::GetGameText(275, who.ucVipLevel)}));
    _txtBelow->SetActive(!isGrade);
    _tfGrade->SetActive(isGrade);
    if (isGrade) _tfGrade->Get<uiWpvpGrade>()->Show(who.uKeyValue);
    const uint value = type == eRTPVPRank ? who.uPower : who.uKeyValue;
    // In the graded lists the whole number goes to the grade, and only the remainder is written as
    // points: if WPVP_POINTS were 100, 345 would show 45.
    _txtValue->SetText(std::to_string(isGrade ? value % WPVP_POINTS : value));
}

void uiRankCell::ShowMine(eRankType type) {
    _tfOn->SetActive(true);
    _stRankPlayerBase me = Hero()->GetRankPlayerCommonInfo(type);
    me.uPower = Hero()->GetLasttimeCalculateFightValue();  // his record has that of his last login
    Show(me, RankCache::Instance().GetMyRankInRankList(type), type);
}

}
