/*
 * Turns damage, healing, gold, a miss or a status into one short animated text. The public Show
 * methods choose wording, colour, size and icon, then hand over to ShowText, which marks the tip
 * as busy, lays it out and starts the motion. When the fade ends, or KillTip cuts it short, OnDead
 * hides the object and marks it free for another use.
 */
#include "floatingTextTip.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/tween.h"

namespace game {

static Registered<floatingTextTip> registered;

constexpr Color Physical{1, 1, 1}, PhysicalDunt{1, .71f, 0}, Magic{.745f, .412f, 1}, MagicDunt{.878f, .514f, .984f},
    AddHP{.24f, .98f, .094f}, Miss{0, 0, 1}, Gold{1, 1, 0}, Hurt{1, 0, 0};
constexpr float FontScale = 1.4f;  // more, and they would hide the hero when they jump up

void floatingTextTip::Describe(Class& c) {
    c.Field("flat", &floatingTextTip::flat).Field("text", &floatingTextTip::text);
    c.Field("physicalDunt", &floatingTextTip::physicalDunt).Field("magicalDunt", &floatingTextTip::magicalDunt);
    c.Field("goldIcon", &floatingTextTip::goldIcon).Field("statusIcon", &floatingTextTip::statusIcon);
}

// Works in 64 bits, so that the lowest int has a positive counterpart and a large uint keeps its
// value.
static std::string Amount(int64_t value) { return std::to_string(std::abs(value)); }

void floatingTextTip::ShowMonsterPhysicalDamageText(int value, bool isDunt) {
    ShowText(Amount(value), isDunt ? PhysicalDunt : Physical, isDunt ? 34 : 28, isDunt ? physicalDunt : nullptr, isDunt);
}
void floatingTextTip::ShowMonsterMagicalDamageText(int value, bool isDunt) {
    // Above zero it is healing: 50 shows as a green +50 and isDunt is ignored, while -50 shows as
    // 50 in the magic colours.
    if (value > 0) ShowText("+" + Amount(value), AddHP, 28);
    else ShowText(Amount(value), isDunt ? MagicDunt : Magic, isDunt ? 34 : 28, isDunt ? magicalDunt : nullptr, isDunt);
}
void floatingTextTip::ShowHeroDamageText(int value) {
    if (value < 0) ShowText(Amount(value), Hurt, 24);
    else ShowText("+" + Amount(value), AddHP, 28);
}
void floatingTextTip::ShowHPAddedText(int value) {
    if (value > 0) ShowText("+" + Amount(value), AddHP, 28);
}
void floatingTextTip::ShowMissTip() { ShowText("MISS", Miss, 28); }
void floatingTextTip::ShowGoldTip(uint value) { ShowText(Amount(value), Gold, 20, goldIcon); }
void floatingTextTip::ShowStatusTip(Ref<Sprite> icon, const std::string& name) {
    statusIcon->SetSprite(icon);
    ShowText(Label::Escape(name), White, 22, icon ? statusIcon : nullptr);
}

void floatingTextTip::ShowText(const std::string& what, Color color, float size, Ref<Image> icon, bool isDunt) {
    _bIsFree = false;
    SetActive(true);
    text->SetText(what);
    text->SetColor(color);
    text->SetFontSize(size * FontScale);
    // A reused tip may still show the icon of its last use, so the others are switched off here.
    for (const Ref<Image>& one : {physicalDunt, magicalDunt, goldIcon, statusIcon}) one->SetActive(one == icon);
    // Needs the text and its font size to be set already. A text 60 wide with an icon 20 wide puts
    // the icon at -30 - 10 - 4 = -44.
    if (icon && !isDunt) icon->Object()->SetAnchoredPosition({-text->TextWidth() / 2 - icon->Object()->Width() / 2 - 4, 0});

    Random& random = Random::Looks();
    Tween::Stop(Object());
    // The fade of an earlier showing would otherwise call OnDead in the middle of this one.
    Tween::Stop(flat);
    if (isDunt) Object()->MoveBy(Right * random.Float(-2, 2));
    else Tween::MoveLocal(Object(), Object()->LocalPosition() + Up * random.Float(2, 3), .8f, Axis::Y).Ease(Ease::OutQuint);
    flat->SetLocalScale(0);
    flat->SetAlpha(1);
    Sequence(this)
        .Add(Tween::Scale(flat, 2.5f, .15f))
        .Add(Tween::Scale(flat, 1, .1f))
        .Add(Tween::Scale(flat, 1.5f, .1f))
        .Add(Tween::Scale(flat, 1, .1f));
    // The four scale steps take .45 together, so the fade starts after them at .5 and OnDead runs
    // at 1.7.
    Tween::Fade(flat, 0, 1.2f).Ease(Ease::OutCubic).Delay(.5f).Then([this] { OnDead(); });
}

void floatingTextTip::OnDead() {
    _bIsFree = true;
    SetActive(false);
}

}
