/*
 * Shows a row of chests above a progress bar, with each chest closed, ready or open. The overload
 * for a cycle only builds the list of chests and hands it to the other one, which sets pictures,
 * motion and click handlers. A ready chest without a click of its own needs a handler set through
 * OnClaim.
 */
#include "uiChests.h"
#include "engine/tween.h"
#include "guiManager.h"

namespace game {

static Registered<uiChests> registered;

void uiChests::OnLoad() {
    for (auto& chest : _arrChest) Tween::Fade(Ref<Graphic>(chest->Find("glow")), .5f, .75f).Loop(Loop::BackAndForth);
}

// Counts from the end: of four chests the first two are wooden, the third is iron and the fourth
// is the best.
static const char* PictureOf(size_t left) {  // the last chest looks the best
    if (left == 1) return "icons/chest";
    return left == 2 ? "icons/chest_iron" : "icons/chest_wood";
}

void uiChests::Show(float fFill, const std::vector<Chest>& chests) {
    _imgFill->SetFill(fFill);
    for (size_t i = 0; i < _arrChest.size(); ++i) {
        const Ref<SceneObject> object = _arrChest[i];
        object->SetActive(i < chests.size());
        if (i >= chests.size()) continue;
        const Chest& chest = chests[i];
        const Ref<SceneObject> closed = object->Find("close");
        closed->SetActive(chest.state != Chest::Open);
        closed->Get<Image>()->SetSprite(PictureOf(chests.size() - i));
        // The glow still has the state of the previous call, so the motion changes only when
        // readiness does. It must therefore be updated after this test.
        if (object->Find("glow")->IsActive() != (chest.state == Chest::Ready)) {  // or it rocks on
            Tween::Stop(closed);
            closed->SetLocalScale(1);  // a finger was on it
            // A ready chest starts at -5 degrees and swings to 5 and back.
            closed->SetLocalAngles({0, 0, chest.state == Chest::Ready ? -5.f : 0.f});
            if (chest.state == Chest::Ready) Tween::Turn(closed, {0, 0, 5}, .3f).Loop(Loop::BackAndForth);
        }
        object->Find("open")->SetActive(chest.state == Chest::Open);
        object->Find("glow")->SetActive(chest.state == Chest::Ready);
        object->Find<Label>("text")->SetText(chest.text);
        // Set anew on each call, since the handler keeps copies of the chest's state. Its own
        // click comes first, then claiming, then a look at the contents.
        uiGameWnd::SetClick(closed->Get<Button>(),
            [this, i, click = chest.click, isReady = chest.state == Chest::Ready, id = chest.idDropTable] {
                if (click) click();
                else if (isReady) _onClaim(int(i));
                else if (id) guiManager::Open(eDlgGiftBoxInfo, 0, id);
            });
    }
}

void uiChests::Show(const Cycle& cycle, const std::function<std::string(uint32_t)>& text,
    const std::function<uint32_t(uint32_t)>& idDropTable) {
    std::vector<Chest> chests;
    // With 2 claimed and 2 due, chests 0 and 1 are open, 2 is ready and the rest are closed.
    for (uint32_t i = 0; i < _arrChest.size(); ++i)
        chests.push_back({text(i), Chest::StateOf(int(i) == cycle.due, i < cycle.claimed), idDropTable(i)});
    Show(cycle.fill, chests);
}

}
