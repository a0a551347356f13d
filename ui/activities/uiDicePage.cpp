/*
 * Runs a dice game round the rim of a board. Roll locks the button and asks the server,
 * OnDiceResult shows the die, and DiceGoStep moves the token square by square until it unlocks the
 * button. That lock also tells UpdatePage whether the token follows the server's position or is
 * still walking by itself. In automatic mode the last step starts the next roll.
 */
#include "uiDicePage.h"
#include "app/ChannelInterface.h"
#include "data/WelfareConfig.h"
#include "data/eCommonTipType.h"
#include "net/ServerClock.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiDicePage> registered;

// A rim of 8 by 7 has 2 * (7 + 6) = 26 squares. SQUARES must agree with that, or PlaceOf won't
// close the ring.
constexpr uint SQUARES = WelfareConfig::DiceSquares, COLUMNS = 8, ROWS = 7;

static const WelfareConfig& Config() { return Tables().GetWelfareConfig(); }
// Only a strict channel has this limit; elsewhere it is false whatever the count.
static bool IsSoldOut() {
    return ChannelInterface::IsStrictChannel() && Me()->uTodayShoppingDiceTimes >= ChannelInterface::STRICT_PURCHASES;
}

// Counted in squares, not pixels: 6 is the corner (0, 6), 8 is (2, 6) along the top, 15 is (7, 4)
// on the way down, and with 26 squares 20 is (6, 0) on the way back.
static Point PlaceOf(uint square) {  // along the rim, from the left corner below
    const uint up = ROWS - 1, across = COLUMNS - 1;
    if (square <= up) return {0, float(square), 0};
    if (square <= up + across) return {float(square - up), float(up), 0};
    if (square <= 2 * up + across) return {float(across), float(2 * up + across - square), 0};
    return {float(SQUARES - square), 0, 0};
}

void uiDicePage::OnLoad() {
    _btnGo->OnClick([this] { OnClickDiceGo(); });
    // This opens the question only; the rolling starts when guiWelfareInfo::ShowPage gets
    // eWelfareAutoDice.
    _btnOnekey->OnClick([] { guiManager::Open(eDlgCommon, eCommonTipDiceAuto); });
    _btnStop->OnClick([this] { SetAuto(false); });
    _chests->OnClaim([](int) { guiManager::AskReward(actionDiceLoopRewardGet); });
}

void uiDicePage::OnEnable() {
    if (!Me()) return;
    // A walk broken off by closing the page must not go on. With the button unlocked, the next
    // UpdatePage puts the token where the server has it.
    Cancel(&uiDicePage::DiceGoStep);
    _uDiceStep = 0;
    _tfDie->SetActive(false);
    _imgStill->SetActive(true);
    Unlock();
}

bool uiDicePage::IsDue() { return Me()->usDice; }

void uiDicePage::UpdatePage() {
    const _stPlayerData& data = *Me();
    // The chests are laid out for exactly four goals.
    if (Config().vecDiceLoopStep.size() != 4) return;
    // At midnight the token goes home.
    if (_btnGo->IsInteractable()) _uCurrentDiceStep = data.ucDiceStep, _uCurrentDiceLoop = data.ucDiceLoopTimes;
    _txtLimit->SetActive(ChannelInterface::IsStrictChannel());
    _txtLimit->FormatFill(data.uTodayShoppingDiceTimes, ChannelInterface::STRICT_PURCHASES);
    _txtLoops->FormatFill(data.ucDiceLoopTimes);
    _txtDice->SetActive(data.usDice);
    _txtDice->FormatFill(data.usDice);
    _txtPrice->SetActive(!data.usDice);
    _txtPrice->SetText(Format("<sprite=0>{0}", {Config().uDiceDiamond}));
    _txtLeft->Until(ServerClock::Instance().GetServerTodayEndTime());
    ShowBoard();

    const auto& steps = Config().vecDiceLoopStep;
    // With goals 1, 3, 6 and 10 and 12 loops done, the cycle is worked out for 9 and its bar then
    // set to full.
    Cycle cycle = GetCycle(steps, std::min(_uCurrentDiceLoop, steps.back() - 1), 0);  // it never begins again
    if (_uCurrentDiceLoop >= steps.back()) cycle.fill = 1;
    cycle.claimed = data.ucDiceLoopRewardStep;
    // -1 means that no chest is ready; otherwise it is the first one not claimed.
    cycle.due = IsDiceChestDue(_uCurrentDiceLoop, cycle.claimed) ? int(cycle.claimed) : -1;
    _chests->Show(
        cycle, [&](uint i) { return std::to_string(steps[i]); }, [](uint i) { return At(Config().vecDiceLoopRewardDroptable, i); });
}

void uiDicePage::ShowBoard() {
    for (uint i = 0; i < _arrSquare.size(); ++i) {  // the screen may be higher than it was
        const Ref<SceneObject> square = _arrSquare[i]->Object(), board = square->Parent();
        // The gap is what one square leaves free, shared among the steps: a board 800 wide with
        // squares of 100 has 700 / 7 = 100 between places.
        const float x = (board->Width() - square->Width()) / (COLUMNS - 1), y = (board->Height() - square->Height()) / (ROWS - 1);
        square->SetAnchoredPosition({PlaceOf(i).x * x, PlaceOf(i).y * y, 0});
    }
    const auto& rewards = Config().vecDiceReward;
    // The rewards lie board after board, SQUARES entries each, and one loop leads to the next
    // board. With three boards, loop 5 stays on the last, number 2. The max keeps an empty table
    // from giving 0 - 1.
    const uint boards = uint(rewards.size()) / SQUARES, board = std::min(_uCurrentDiceLoop, std::max(boards, 1u) - 1);
    // Square 0 is the start and gets no reward.
    for (uint square = 1; square < _arrSquare.size(); ++square) {
        const uint place = board * SQUARES + square;
        if (!Has(rewards, place) || !Has(Config().vecDiceRewardAmount, place)) continue;
        const auto item = Item::New(rewards[place]);
        item->SetOverlayNum(int(Config().vecDiceRewardAmount[place]));
        Wnd()->UpdateItemSlot(_arrSquare[square], item);
        uiGameWnd::SetClick(_arrSquare[square], [item] { guiManager::ShowItem(item); });
    }
    if (!Has(_arrSquare, _uCurrentDiceStep)) return;
    _tfToken->Bind<Image>("icon")->SetSprite(guiManager::GetPlayerFaceIcon(Me()->ucFace));
    const Point place = _arrSquare[_uCurrentDiceStep]->Object()->AnchoredPosition() + Point{0, 30, 0};
    // A redraw without a move ends here, or it would cut off the hop and start it again.
    if (_tfToken->AnchoredPosition() == place) return;
    Tween::Stop(_tfToken);
    _tfToken->SetLocalScale(1);
    _tfToken->SetAnchoredPosition(place);
    Sequence(Ref<Component>(this)).Add(Tween::Scale(_tfToken, 1.2f, .2f)).Add(Tween::Scale(_tfToken, 1, .2f));
}

// Rolling: the button waits for the answer and for the token, but never for ever

void uiDicePage::OnClickDiceGo() {
    const _stPlayerData& data = *Me();
    // A die he already holds passes both tests; the limit and the price matter only when he pays
    // with diamonds.
    if (!data.usDice && IsSoldOut()) return guiManager::ShowTip(Red, "今日已达限购次数!");
    if (!data.usDice && Me()->uDiamonds < Config().uDiceDiamond) return guiManager::ShowTip(Red, guiManager::GetGameText(101));
    if (guiManager::CheckBagRoom()) Roll();
}

void uiDicePage::AutoDiceNow() {
    if (!Me() || !IsActive()) return;
    if (IsSoldOut()) guiManager::ShowTip(Red, "今日已达限购次数!");
    else if (guiManager::CheckBagRoom()) return SetAuto(true), Roll();  // the server tells when the diamonds end
    SetAuto(false);
}

void uiDicePage::Roll() {
    // The locked button is the only sign of a roll under way, so every path that ends one must
    // unlock it.
    if (!_btnGo->IsInteractable()) return;  // the last one still goes on
    _btnGo->SetInteractable(false);
    Server().Request_Action(actionDiceGo, Me()->usDice ? 0 : Me()->uDiamonds);
    Restart(5, &uiDicePage::OnNoAnswer);
}

void uiDicePage::SetAuto(bool on) {
    _bAutoDice = on;
    _btnOnekey->SetActive(!on);
    _btnStop->SetActive(on);
}

void uiDicePage::Unlock() {
    Cancel(&uiDicePage::OnNoAnswer);
    _btnGo->SetInteractable(true);
}
// This also ends the automatic mode, or the page would keep showing its stop button with no roll
// to follow.
void uiDicePage::OnNoAnswer() {  // refused, or the link is lost
    Unlock();
    SetAuto(false);
}

void uiDicePage::OnDiceResult(uint uStepAdd) {
    if (!Object()->IsActiveInTree()) return;
    // The timer goes but the button stays locked, since the token has yet to walk.
    Cancel(&uiDicePage::OnNoAnswer);
    _uDiceStep = uStepAdd;
    _tfDie->Bind<Image>("face")->SetSprite(guiManager::GetDiceIcon(uStepAdd));
    _tfDie->SetActive(true);
    _imgStill->SetSprite(guiManager::GetDiceIcon(uStepAdd));
    _imgStill->SetActive(false);
    // The resting die returns at 1.4 seconds, just before the token sets off at 1.5.
    Restart("still", 1.4f, [this] { _imgStill->SetActive(true); });  // it lies there until the next roll
    _die->PlaAnim(1.3f);
    _tfDie->SetAnchoredPosition({0, 100, 0});
    Tween::MoveAnchored(_tfDie, {0, -60, 0}, .5f);
    // A result of 0 has no walk that would unlock the button at its end.
    if (uStepAdd) After(1.5f, &uiDicePage::DiceGoStep);
    else Unlock();
}

// One call is one square, half a second apart. With 26 squares, a roll of 4 from 24 goes to 25,
// then to 0, and the last 2 are dropped.
void uiDicePage::DiceGoStep() {
    ++_uCurrentDiceStep;
    if (_uCurrentDiceStep >= SQUARES) _uCurrentDiceStep = _uDiceStep = 0;  // what is left of the roll isn't walked
    else --_uDiceStep;
    if (_uDiceStep) After(.5f, &uiDicePage::DiceGoStep);
    else Unlock();
    // It comes after Unlock on purpose: on the last step the page then takes the position and the
    // loops from the server.
    UpdatePage();
    // Last of all, because Roll does nothing while the button is locked.
    if (!_uDiceStep && _bAutoDice) AutoDiceNow();
}

}
