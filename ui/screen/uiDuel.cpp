/*
 * Shows a duel from its introduction to its end. OnBattle prepares both sides, and OnRefresh keeps
 * their life bars up to date. ShowReadyTip fills a card for each fighter and starts ShowAnimation,
 * which at its end hides the cards and calls ShowCountDown. The sequences run on this component,
 * so OnBattle stops them before it resets anything; a leftover one could otherwise start the
 * countdown in the next duel.
 */
#include "uiDuel.h"
#include "app/ChannelInterface.h"
#include "engine/describe.h"
#include "world/GameActivityManager.h"

namespace game {

static Registered<uiDuel> registered;

static Ref<IPlayer> Opponent() { return GameActivityManager::Instance()->GetPvPTarget(); }

// Without a player the side keeps what it showed before. The bar starts full and gets its real
// value at the next refresh.
void PvpInfo::SetInfo(Ref<IPlayer> player) const {
    if (!player) return;
    _name->SetText(Label::Escape(player->GetName()));
    _hpValue->SetFill(1);
    _imgRace->SetActive(player->GetRace());
    if (player->GetRace()) _imgRace->SetSprite(guiManager::GetPetRaceImg(player->GetRace()));
}

void uiDuel::OnBattle() {
    Tween::Stop(Object());  // who left the last one during its introduction
    if (ChannelInterface::IsStrictChannel()) _imgVS->SetSprite("ui2/Img_4_119_");
    _left.SetInfo(Fighter());
    _right.SetInfo(Opponent());
    _tfReady->SetActive(false);
    ShowCountDown(false);
}

void uiDuel::OnRefresh() {
    if (!World()->IsInGameCopy()) return;
    // Without a fighter the left bar keeps its last value, while the opponent is handed on to
    // ShowLife in any case.
    if (Fighter()) ShowLife(_left._hpValue, Fighter());
    ShowLife(_right._hpValue, Opponent());
}

// Who they are

static void Introduce(Ref<SceneObject> card, Ref<IPlayer> player, uint power) {
    if (!player) return;
    card->Bind<Image>("image(Face)/icon")->SetSprite(player->GetIcon());
    card->Bind<Label>("text(Name)")->SetText(Label::Escape(player->GetName()));
    card->Bind<Label>("text(Level)")->SetText(Format("{0} {1}", {guiManager::GetGameText(220), player->GetLevel()}));
    // Race 2 becomes sprite 10; race 0 leaves the space before the power empty.
    const std::string kin = player->GetRace() ? Format("<sprite={0}>", {8 + player->GetRace()}) : "";
    card->Bind<Label>("text(Power)")->SetText(Format("{0}<sprite=15>{1}", {kin, power}));
}

void uiDuel::ShowReadyTip(bool show) {
    _tfReady->SetActive(show);
    if (!show) return;
    // The power is passed on separately because the two sides take it from different places.
    if (const auto hero = Fighter()) Introduce(_tfLeft, hero, hero->GetLasttimeCalculateFightValue());
    // As in the list that he was chosen from.
    if (const auto opponent = Opponent()) Introduce(_tfRight, opponent, opponent->GetRoleInfo()->uPower);
    ShowAnimation();
}

void uiDuel::ShowAnimation() {
    constexpr float place = 300;
    // At a screen width of 1000 the cards start at -2000 and 2000, rest at -300 and 300, and leave
    // the way they came.
    const float away = 2 * Screen::Width();
    const auto fly = [](Ref<SceneObject> card, float x, Ease ease) { return Tween::MoveAnchored(card, {x, 0}, .5f, Axis::X).Ease(ease); };
    const auto put = [](Ref<SceneObject> card, float x) { card->SetAnchoredPosition({x, card->AnchoredPosition().y}); };
    put(_tfLeft, -away), put(_tfRight, away);
    for (const auto& image : {_imgLight, _imgVS}) image->SetColor({1, 1, 1, 0});
    _imgVS->Object()->SetLocalScale(15);

    // Add follows the step before it and With runs beside it. The lengths .5, .5, .3, 1, .3, .5
    // and .5 make 3.6 seconds before the countdown starts.
    Sequence(this)
        .Add(fly(_tfLeft, -place, Ease::InQuint))
        .With(fly(_tfRight, place, Ease::InQuint))
        .Add(Tween::Fade(_imgLight, 1, .5f))
        .Add(Tween::Scale(_imgVS, 1, .3f).Ease(Ease::InQuint))
        .With(Tween::Fade(_imgVS, 1, .3f).Ease(Ease::InQuint))
        .Wait(1)
        .Add(Tween::Scale(_imgVS, 5, .3f).Ease(Ease::OutQuint))
        .With(Tween::Fade(_imgVS, 0, .3f))
        .Add(Tween::Fade(_imgLight, 0, .5f))
        .Add(fly(_tfLeft, -away, Ease::OutQuint))
        .With(fly(_tfRight, away, Ease::OutQuint))
        .Call([this] {
            _tfReady->SetActive(false);
            ShowCountDown(true);
        });
}

// Both calls bring the pictures back to clear and five times their size, so a countdown that was
// cut short leaves nothing behind.
void uiDuel::ShowCountDown(bool show) {
    for (const auto& image : _arrCountDown) {
        image->SetActive(show);
        image->SetColor({1, 1, 1, 0});
        image->Object()->SetLocalScale(5);
    }
    if (!show) return;
    Sequence all(this);
    // Index 2 holds "Image (3)", so this order counts 3, 2, 1. Each takes .2 + .6 + .2, one second
    // in all; the quicker fade runs within the first .2.
    for (const int i : {2, 1, 0})
        all.Add(Tween::Scale(_arrCountDown[size_t(i)], 1, .2f))
            .With(Tween::Fade(_arrCountDown[size_t(i)], 1, .1f))
            .Wait(.6f)
            .Add(Tween::Fade(_arrCountDown[size_t(i)], 0, .2f));
}

}
