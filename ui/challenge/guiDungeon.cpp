// The ways into the mist as cards in a ring: the one in the middle is entered, others come there first.
#include "actors/PetRules.h"
#include "data/AdventureConfig.h"
#include "data/eLockType.h"
#include "net/ServerClock.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"

namespace game {

constexpr uint CARDS = 5, MIDDLE = 2;
// A card's number is its row here, its child under "cards" and its entry in CountLeft, so the
// three have to keep the same order. The rewards are a pointer to a member, read from the config
// when shown.
static constexpr struct {
    eLockType lock;
    eUIGameWndType window;
    std::array<uint, 2> AdventureConfig::* rewards;
} s_modes[CARDS] = {{eLTMCMount, eDlgMaterialCopy, &AdventureConfig::arrMaterialCopyDropView},
    {eLTTrailBoss, eDlgTrial, &AdventureConfig::arrTrialDropView}, {eLTPetMission, eDlgPetMission, &AdventureConfig::arrPetMissionDropView},
    {eLTExpedition, eDlgExpedition, &AdventureConfig::arrExpeditionDropView},
    {eLTUnderWorldEasy, eDlgUnderworld, &AdventureConfig::arrTrialDropView}};
// From left to right; front, dot: how far they move to be seen beside the next card.
static constexpr struct {
    float x, scale, shade, front, dot;
} s_slots[CARDS] = {{-450, .6f, .5f, -109, -292}, {-250, .8f, .25f, -109, -416}, {0, 1, 0, 0, 0}, {250, .8f, .25f, 109, 0},
    {450, .6f, .5f, 109, -124}};
// Place sends each card to the end of its siblings in this order, so the edges come first and the
// middle one ends up on top of its neighbours.
static constexpr uint s_backToFront[CARDS] = {0, 4, 1, 3, MIDDLE};
// Has to stay longer than the .2 seconds a slide takes in Turn, or the second step of a double
// turn would cut off the first.
constexpr float TURN = .25f;  // seconds

class guiDungeon : public uiGameWnd {
    void OnLoad() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;

    void ShowRewards(uint card);
    std::array<int, CARDS> CountLeft() const;
    void OnClickCell(uint card);
    void Turn(int way);
    // The place in jumps gets its card at once instead of by a slide. No place has the number
    // CARDS, so by default none jumps.
    void Place(float seconds, uint jumps = CARDS);

    std::vector<Ref<SceneObject>> _arrCard = Bind("cards")->Children();
    // Holds each card number exactly once, as turning only rotates it. Indexed by place, while
    // _arrCard and s_modes are indexed by card.
    std::array<uint, CARDS> _arrPosition = {0, 1, 2, 3, 4};  // the card in each place
    bool _isTurning = false;
};

static Registered<guiDungeon> registered;

void guiDungeon::OnLoad() {
    // The handler keeps the number of the card, not its place, so it stays right however the ring
    // has turned.
    for (uint card = 0; card < CARDS; ++card) _arrCard[card]->Get<Button>()->OnClick([this, card] { OnClickCell(card); });
    Place(0);
}

void guiDungeon::OnUpdateUI() {
    // Rewards come from the tables alone, so they are filled in even before there is a player.
    for (uint card = 0; card < CARDS; ++card) ShowRewards(card);
    if (!Me()) return;
    const auto left = CountLeft();
    for (uint card = 0; card < CARDS; ++card) {
        // An empty tip means that the mode is open; otherwise the text tells what is missing and
        // the lock shows.
        const std::string tip = guiManager::GetSystemOpenTip(s_modes[card].lock);
        _arrCard[card]->Find("front/lock")->SetActive(!tip.empty());
        _arrCard[card]->Find<Label>("front/lock/text")->SetText(tip);
        const Ref<languageSwitch> state = _arrCard[card]->Bind("text(State)");
        // The expedition shows the time until the day ends, the underworld keeps its text as it
        // is, and the others show what CountLeft found.
        if (s_modes[card].window == eDlgExpedition)
            state->FormatFill(guiManager::GetLeaveTimeTxt(ServerClock::Instance().GetServerTodayEndTime()));
        else if (s_modes[card].window != eDlgUnderworld) state->FormatFill(left[card]);
    }
    UpdateHelpRedPoint();
}

void guiDungeon::ShowRewards(uint card) {
    const auto& ids = Tables().GetAdventureConfig().*s_modes[card].rewards;
    const auto slots = _arrCard[card]->Bind("RewardTip")->GetBelow<Button>();
    for (size_t i = 0; i < ids.size(); ++i) {
        const auto item = Item::New(ids[i]);
        item->SetOverlayNum(0);
        UpdateItemSlot(slots[i], item);
        SetClick(slots[i], [item] { guiManager::ShowItem(item, eDlgDungeon); });
    }
}

// The caller has to make sure that there is a player. Entries 3 and 4 stay 0, since OnUpdateUI
// doesn't read them.
std::array<int, CARDS> guiDungeon::CountLeft() const {
    const _stPlayerData& data = *Me();
    const AdventureConfig& config = Tables().GetAdventureConfig();
    std::array<int, CARDS> left{};
    // Sums over all kinds: with 2 times a day, a kind fought once adds 1 and an untouched one adds
    // 2.
    for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind)
        left[0] += int(config.uMaterialCopyPerdayTimes) - data.arrMaterialCopymapTodayTimes[kind];
    left[1] = int(config.uTrialPerdayTimes) - data.usTrialTodayTimes;
    // Each idle line counts as 1, the comparison being added as a number.
    for (uint line = 0; line < data.arrPetMission.size(); ++line) left[2] += GetErrand(Mine(), line, Now()) == Errand::Idle;
    return left;
}

// The window behind the card decides for itself whether something is due. One that doesn't exist
// or whose mode is locked gives no red point.
static bool IsCardDue(uint card) {
    const auto window = guiManager::GetWnd(s_modes[card].window);
    return window && guiManager::CheckSystemOpen(s_modes[card].lock, false) && window->IsRedPointLogic(uiGameWnd::AnyRedPoint);
}

bool guiDungeon::IsRedPointLogic(uint) { return AnyBelow(CARDS, IsCardDue); }
void guiDungeon::UpdateHelpRedPoint() {
    for (uint card = 0; IsActive() && card < CARDS; ++card) _arrCard[card]->Find("red")->SetActive(IsCardDue(card));
}

void guiDungeon::OnClickCell(uint card) {
    if (_isTurning) return;
    // Distance from the middle, with its side: a card in place 4 gives 2, one in place 0 gives -2.
    const int away = int(std::ranges::find(_arrPosition, card) - _arrPosition.begin()) - int(MIDDLE), steps = std::abs(away);
    if (!away) return guiManager::Go({s_modes[card].lock, s_modes[card].window}, [this] { OnClickClose(); });
    _isTurning = true;
    // Clicks are refused until all steps are over. Two steps lock for .55 seconds, while the
    // second slide starts at .25 and ends at .45.
    After("turned", TURN * float(steps) + .05f, [this] { _isTurning = false; });
    Turn(away);
    // No place is more than two from the middle, so one more turn is enough.
    if (steps > 1) After("turn", TURN, [this, away] { Turn(away); });
}

void guiDungeon::Turn(int way) {  // above 0: to the left
    // From 0 1 2 3 4 a turn to the left makes 1 2 3 4 0, which brings card 3 to the middle; one to
    // the right makes 4 0 1 2 3.
    std::ranges::rotate(_arrPosition, way > 0 ? _arrPosition.begin() + 1 : _arrPosition.end() - 1);
    Place(.2f, way > 0 ? CARDS - 1 : 0);  // who goes out at one side turns up at the other
}

void guiDungeon::Place(float seconds, uint jumps) {
    for (const uint i : s_backToFront) {
        const auto& slot = s_slots[i];
        const Ref<SceneObject> card = _arrCard[_arrPosition[i]], mask = card->Find("mask"), front = card->Find("front");
        for (const auto& object : {card, mask, front}) Tween::Stop(object);  // on a slow device the last step isn't over yet
        // It starts tiny at its new place and grows there; sliding, it would cross the whole row.
        if (i == jumps) card->SetLocalScale(.01f), card->SetAnchoredPosition({slot.x, 0, 0});
        else Tween::MoveAnchored(card, {slot.x, 0, 0}, seconds);
        Tween::Scale(card, slot.scale, seconds);
        Tween::Fade(mask->Get<Graphic>(), slot.shade, seconds);
        Tween::MoveAnchored(front, {slot.front, 0, 0}, seconds);
        Tween::Scale(front, i == MIDDLE ? 1 : .78f, seconds);
        // Edge slots hold exactly .6f, so they fail this test, and the three inner ones pass.
        front->SetActive(slot.scale > .6f);  // there is no room for it at the edge
        for (const char* part : {"text(Name)", "text(State)", "lock"}) front->Find(part)->SetWidth(i == MIDDLE ? 440 : 320);
        card->Find("red")->SetAnchoredPosition({slot.dot, 0, 0});
        card->SetSiblingIndex(CARDS);
    }
}

}
