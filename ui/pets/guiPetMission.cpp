/*
 * Shows the errand lines and, for the selected one, its rewards, wishes, companions and buttons.
 * OnUpdateUI draws it all from the hero's record, and the state from GetErrand decides what is
 * visible. Clicks change only the selected line or the chosen companions and redraw, or they send
 * a request to the server. Before departure the companions come from _arrPetAssign, which the
 * selection window fills through OnSelectPet; afterwards they are found by the mark each companion
 * carries.
 */
#include "guiPetMission.h"
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "data/AdventureConfig.h"
#include "data/eCommonTipType.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiStars.h"

namespace game {

static Registered<guiPetMission> registered;

// A locked line with this condition shows the super card text; another value is filled into the
// VIP text as the level.
constexpr uint OfSuperCard = 1000;  // in place of a VIP level

static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }
// Follows Me() and the line's entry without a test, so callers check Me() first.
static const _stPetMission& Record(uint line) { return *Me()->arrPetMission[line]; }
// Worked out from the clock at each call, so an errand whose time has run out needs no event to
// change its state.
static Errand StateOf(uint line) { return GetErrand(Mine(), line, Now()); }

void guiPetMission::OnLoad() {
    _eBack = eDlgDungeon;
    for (uint i = 0; i < _arrLine.size(); ++i) _arrLine[i]->Get<Button>()->OnClick([this, i] { OnClickCell(i); });
    for (uint i = 0; i < _arrPet.size(); ++i) _arrPet[i]->Bind<Button>("pet")->OnClick([i] { guiManager::Open(eDlgPetSelect, int(i)); });
    _btnReflash->OnClick([this] {
        // The choice was made for the errand that is about to be replaced.
        _arrPetAssign = {};
        UpdateUIInfo();
        Server().Request_Action(actionPetMissionReflash, _idxSelectCell);
        LetRead(_btnReflash);
    });
    _btnStart->OnClick([this] { OnClickAssignMission(); });
    _btnGet->OnClick([this] {
        // The line travels as the fourth argument, as it does when an errand starts; the reflash
        // request takes it first.
        if (guiManager::CheckBagRoom()) Server().Request_Action(actionPetMissionFinish, 0, 0, 0, _idxSelectCell);
    });
    _btnCancel->OnClick([this] { guiManager::Open(eDlgCommon, eCommonTipPetMissionCancel, _idxSelectCell); });
}

// Null without a hero or when the table lacks the errand, so callers test the result.
Row<const PetMissionData> guiPetMission::GetCurrentMissionData() const {
    return Me() ? Tables().GetPetMissionData(Record(_idxSelectCell).idMission) : nullptr;
}

// Called by the selection window. A place outside the array is ignored. The redraw that follows
// runs the checks in ShowErrand, which may empty the place again.
void guiPetMission::OnSelectPet(uint idx, uint idPet) {
    if (idx >= _arrPetAssign.size()) return;
    _arrPetAssign[idx] = idPet;
    UpdateUIInfo();
}

void guiPetMission::OnUpdateUI() {
    if (!Me()) return;
    for (uint line = 0; line < _arrLine.size(); ++line) ShowLine(line);
    // ShowErrand uses the errand's data without a test, so both conditions must hold here.
    if (StateOf(_idxSelectCell) != Errand::Closed && GetCurrentMissionData()) ShowErrand();
    UpdateHelpRedPoint();
}

void guiPetMission::ShowLine(uint line) {
    const Ref<SceneObject> cell = _arrLine[line];
    const Errand state = StateOf(line);
    const uint condition = Config().vecPetMissionLineSpecCondition[line];
    const bool isOpen = state != Errand::Closed;
    cell->Bind("on")->SetActive(isOpen && line == _idxSelectCell);
    cell->Bind("errand")->SetActive(isOpen);
    cell->Bind("locked")->SetActive(!isOpen);
    cell->Bind("locked/text(Vip)")->SetActive(condition != OfSuperCard);
    cell->Bind<languageSwitch>("locked/text(Vip)")->FormatFill(condition);
    cell->Bind("locked/text(SuperCard)")->SetActive(condition == OfSuperCard);
    const auto errand = Tables().GetPetMissionData(Record(line).idMission);
    // The locked half is complete by now. Leaving before the next test keeps a closed line without
    // an errand from being logged as an error.
    if (!isOpen) return;
    if (!errand) return Log::Error("Lost Pet Mission Data!");
    cell->Bind<Image>("errand/icon")->SetSprite(errand->GetIcon());
    cell->Bind<Label>("errand/text(Name)")->SetText(errand->gtName.GetText());
    // Quality counts from 0 and stars from 1: quality 2 shows three stars out of three.
    cell->Bind<uiStars>("errand/stars")->Show(errand->uQuality + 1, errand->uQuality + 1);
    cell->Bind("errand/done")->SetActive(state == Errand::Done);
    cell->Bind("errand/text(Time)")->SetActive(state == Errand::Away);
    cell->Bind("errand/text(Ready)")->SetActive(state == Errand::Ready);
    // When the time is up the redraw asks for the state again, and the line can move on from Away.
    if (state == Errand::Away)
        cell->Bind<uiCountdown>("errand/text(Time)")->Until(Record(line).uMissionFinishTime, [this] { UpdateUIInfo(); });
}

void guiPetMission::ShowErrand() {
    const PetMissionData& errand = *GetCurrentMissionData();
    const Errand state = StateOf(_idxSelectCell);
    UpdateFixedRewardSlot(errand.idReward, _arrReward);
    // Without a drop table row for the bonus the whole block is hidden and its slots are left
    // alone.
    Bind("bonus")->SetActive(bool(Tables().GetDropTableData(errand.idFixPetReward)));
    if (Bind("bonus")->IsActive()) UpdateFixedRewardSlot(errand.idFixPetReward, _arrBonus);
    _btnReflash->SetActive(state == Errand::Idle);
    _btnReflash->Bind<Label>("text(Price)")->SetText(std::to_string(Config().uPetMissionReflashDiamond));
    // Having exactly the price is enough and stays white.
    _btnReflash->Bind<Label>("text(Price)")
        ->SetColor(Me()->uDiamonds < Config().uPetMissionReflashDiamond ? guiManager::GetOverlayColor(false) : White);
    _btnStart->SetActive(state == Errand::Idle);
    _btnGet->SetActive(state == Errand::Ready);
    _btnCancel->SetActive(state == Errand::Away);
    _tfDone->SetActive(state == Errand::Done);

    // Only for an errand not yet begun. It empties places beyond uMissionPetCnt, and those whose
    // companion is not owned or is already away: with a count of 2, the third place becomes 0. It
    // must run before the copy below, which is what gets drawn.
    for (uint i = 0; state == Errand::Idle && i < _arrPetAssign.size(); ++i)  // the errand before may have taken more, or another hero's
        if (const auto pet = Mine().GetPetInfo(_arrPetAssign[i]); i >= errand.uMissionPetCnt || !pet || pet->ucMission)
            _arrPetAssign[i] = 0;
    std::array<uint, 3> away = _arrPetAssign;
    if (state != Errand::Idle) {
        away = {};
        size_t next = 0;
        for (const auto& pet : Me()->arrPet)
            if (pet->id && pet->ucMission == _idxSelectCell + 1 && next < away.size()) away[next++] = pet->id;
    }
    for (uint i = 0; i < _arrPet.size(); ++i) {
        // Before departure the empty places are shown too, as they are what the player clicks to
        // choose someone. Later only places with a companion remain.
        _arrPet[i]->SetActive(i < errand.uMissionPetCnt && (away[i] || state == Errand::Idle));
        const auto pet = Mine().GetPetInfo(away[i]);
        UpdatePetSlot(_arrPet[i]->Bind("pet"), away[i] ? Tables().GetPetData(away[i]) : nullptr, pet.get());
        _arrPet[i]->Bind("pet/icon")->SetActive(away[i]);
    }
    Bind("wishes")->SetActive(ShowDemands(Bind("demands")->Children(), errand, away));
}

bool ShowDemands(const std::vector<Ref<SceneObject>>& places, const PetMissionData& errand, const std::array<uint, 3>& pets) {
    const auto met = GetMetDemands(Mine(), errand, pets);
    for (uint i = 0; i < std::min(places.size(), met.size()); ++i) {
        const uint race = errand.arrFixMissionRaceType[i];
        // Races 1 to 3 are wishes; 0 or a higher number hides the place. Race, stars and met share
        // one index.
        places[i]->SetActive(race > 0 && race <= 3);
        if (!places[i]->IsActive()) continue;
        places[i]->Bind<Image>("icon")->SetSprite(guiManager::GetPetRaceImg(race));
        places[i]->Bind("ok")->SetActive(met[i]);
        places[i]->Bind<uiStars>("stars")->Show(errand.arrFixMissionStars[i], errand.arrFixMissionStars[i]);
    }
    return std::ranges::any_of(places, [](const auto& place) { return place->IsActive(); });
}

void guiPetMission::OnClickCell(uint line) {
    if (!Me() || StateOf(line) == Errand::Closed) return;
    // A choice belongs to one line, so a click drops it, even a click on the line already
    // selected.
    _arrPetAssign = {};
    _idxSelectCell = line;
    UpdateUIInfo();
}

// The number chosen must match exactly. For an errand of two, {5, 0, 0} counts as 1 and brings the
// tip. Places not needed are sent as 0.
void guiPetMission::OnClickAssignMission() {
    const auto errand = GetCurrentMissionData();
    const auto chosen = std::ranges::count_if(_arrPetAssign, [](uint id) { return id != 0; });
    if (!errand || chosen != errand->uMissionPetCnt) return guiManager::ShowTip(Red, guiManager::GetGameText(135));
    Server().Request_Action(actionPetMissionAssign, _arrPetAssign[0], _arrPetAssign[1], _arrPetAssign[2], _idxSelectCell);
}

static bool IsLineDue(uint line) {
    const auto errand = Tables().GetPetMissionData(Record(line).idMission);
    const Errand state = StateOf(line);
    // True for Ready, and further down for Idle when enough companions are at home: an errand of 3
    // with 2 at home is not due. Other states, or an errand missing from the table, give false.
    if (!errand || state != Errand::Idle) return errand && state == Errand::Ready;
    return Mine().GetPetNotMissionAmount() >= errand->uMissionPetCnt;
}

bool guiPetMission::IsRedPointLogic(uint) { return Me() && AnyBelow(uint(_arrLine.size()), IsLineDue); }
// Also runs at the end of OnUpdateUI. It tests Me() itself, since IsLineDue reads the hero's
// record.
void guiPetMission::UpdateHelpRedPoint() {
    if (!IsActive() || !Me()) return;
    for (uint line = 0; line < _arrLine.size(); ++line) _arrLine[line]->Bind("red")->SetActive(IsLineDue(line));
}

}
