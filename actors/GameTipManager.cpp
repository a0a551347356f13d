/*
 * Shows short texts at points in the scene from a list of reusable tips. Each public Show call
 * names a method of floatingTextTip; the template Show gets a tip from GetFloatTip, which reuses a
 * free one or loads another, moves it clear of busy ones, and then calls that method on it.
 */
#include "GameTipManager.h"
#include "engine/describe.h"
#include "floatingTextTip.h"
#include <cmath>

namespace game {

static Registered<GameTipManager> registered;

void GameTipManager::Init() { _parentOfAllTips = SceneObject::Create("Tips Group", Object()); }

Ref<floatingTextTip> GameTipManager::GetFloatTip(Point position) {
    const Ref<GameTipManager> manager = Instance();
    if (!manager) return {};
    auto& tips = manager->_listTips;
    auto free = std::ranges::find_if(tips, [](const auto& tip) { return tip->IsFree(); });
    if (free == tips.end()) {
        const Ref<floatingTextTip> tip =
            Resources::Load<Template>("prefabs/TextTip")->Instantiate(manager->_parentOfAllTips)->Get<floatingTextTip>();
        if (!tip) return {};
        // The insertion may move the list's storage, so the iterator is taken anew from its
        // result.
        free = tips.insert(free, tip);
    }
    const auto isFree = [&](float beside) {  // they rise, so that older ones stand above
        return std::ranges::none_of(tips, [&](const auto& tip) {
            const Point way = tip->Object()->Position() - position;
            return !tip->IsFree() && std::abs(way.x - beside) < 2 && std::abs(way.y) < 4 && std::abs(way.z) < 4;
        });
    };
    // Offsets are tried in this order. With one busy tip right at the position, 0 fails and 3 is
    // free, as it is at least 2 away. If all five are taken, the text goes to the centre and
    // overlaps.
    static constexpr float Beside[] = {0, 3, -3, 6, -6};
    const auto place = std::ranges::find_if(Beside, isFree);
    (*free)->Object()->SetPosition(position + Right * (place == std::end(Beside) ? 0 : *place));
    return *free;
}

// type_identity_t lets the method pointer alone decide the types; deduced from the values too, a
// const reference parameter would clash with the plain type.
template <class... A> void GameTipManager::Show(Point position, void (floatingTextTip::*show)(A...), std::type_identity_t<A>... values) {
    if (const Ref<floatingTextTip> tip = GetFloatTip(position)) (*tip.*show)(values...);
}

void GameTipManager::ShowHeroDamageTip(Point p, int value) { Show(p, &floatingTextTip::ShowHeroDamageText, value); }
void GameTipManager::ShowMonsterPhysicalDamageTip(Point p, int value, bool isDunt) {
    Show(p, &floatingTextTip::ShowMonsterPhysicalDamageText, value, isDunt);
}
void GameTipManager::ShowMonsterMagicalDamageTip(Point p, int value, bool isDunt) {
    Show(p, &floatingTextTip::ShowMonsterMagicalDamageText, value, isDunt);
}
void GameTipManager::ShowHPAddedText(Point p, int value) { Show(p, &floatingTextTip::ShowHPAddedText, value); }
void GameTipManager::ShowMissTip(Point p) { Show(p, &floatingTextTip::ShowMissTip); }
void GameTipManager::ShowGoldTip(Point p, uint value) { Show(p, &floatingTextTip::ShowGoldTip, value); }
void GameTipManager::ShowStatusTip(Point p, Ref<Sprite> icon, const std::string& name) {
    Show(p, &floatingTextTip::ShowStatusTip, icon, name);
}

// The tips stay in the list, where GetFloatTip goes on asking them whether they are free.
void GameTipManager::ClearAllTips() {
    if (const Ref<GameTipManager> manager = Instance())
        for (const auto& tip : manager->_listTips) tip->KillTip();
}

}
