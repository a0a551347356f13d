/*
 * Queues received items and turns them up one at a time, asking for a pet when his pieces are
 * complete. Show adds to heaps that are there already or appends, then starts the timer;
 * ShowEveryItem turns up the entry at _uShowEveryIDX, moves on and calls itself again until none
 * is left. Entries below that index have had their turn, and entry i belongs to cell i.
 */
#include "uiReveal.h"
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Steps.h"
#include "app/Number.h"
#include "data/PetConfig.h"
#include "engine/describe.h"
#include "engine/tween.h"
#include "guiManager.h"
#include "net/actions/Pets.h"

namespace game {

// Only a mark by which OnLoad finds the cells.
class uiRevealCell : public Component {};

static Registered<uiReveal, uiRevealCell> registered;

// Empty when the item isn't the pieces of any pet.
static Row<const PetData> PetOf(const Item& item) {  // whose pieces these are
    for (uint i = 0; i < Tables().GetPetDataAmount(); ++i)
        if (const auto pet = Tables().GetPetDataByIdx(i); pet->idPieces == item.GetDataID()) return pet;
    return {};
}

// Does nothing for a pet the hero has already or can't pay for yet, so it may be called again
// whenever a heap grows.
static void SummonPetOf(const Item& item) {  // with the last piece that he needs
    const auto pet = item.GetItemData() ? PetOf(item) : nullptr;
    if (pet && Me() && !Mine().GetPetInfo(pet->id) && CanPay(Mine(), SummonStep(*pet)))
        Server().Request_Action(actionPetSummon, 0, 0, 0, pet->id);
}

void uiReveal::SummonPets(const Records<_stEquipItem>& won) {
    for (const auto& record : won) SummonPetOf(*Item::New(record));
}

void uiReveal::OnLoad() {
    for (auto& cell : GetBelow<uiRevealCell>()) _arrCell.push_back(cell->Object());
}

void uiReveal::Show(const Records<_stEquipItem>& records) {
    // Full means that all have turned up and the new ones don't fit: with 10 cells, 8 shown and 3
    // more. While some still wait, the queue grows even beyond the cells.
    const bool isFull = _uShowEveryIDX == _arrResults.size() && _uShowEveryIDX + records.size() > _arrCell.size();
    if (std::exchange(_isLeft, false) || isFull) {
        while (_uShowEveryIDX < _arrResults.size()) SummonPetOf(*_arrResults[_uShowEveryIDX++]);
        for (auto& cell : _arrCell) cell->Child(0)->SetActive(false);
        _arrResults.clear();
        _uShowEveryIDX = 0;
    }
    // Only entries from earlier calls take more; two equal items within one call stay apart.
    const size_t before = _arrResults.size();
    for (auto& record : records) {
        const auto item = Item::New(std::make_shared<_stEquipItem>(*record));  // the bag goes on counting its own
        if (!Add(*item, before)) _arrResults.push_back(item);
    }
    for (size_t i = 0; i < _arrCell.size(); ++i) _arrCell[i]->SetActive(i < _arrResults.size());
    Restart(.2f, &uiReveal::ShowEveryItem);
}

bool uiReveal::Add(const Item& more, size_t before) {  // to its heap: several letters claimed at once bring their diamonds together
    if (!more.GetItemData() || more.GetItemData()->isEquipment()) return false;
    for (size_t i = 0; i < before; ++i) {
        const Shared<Item>& heap = _arrResults[i];
        if (heap->GetDataID() != more.GetDataID()) continue;
        // Added in 64 bits, so that the sum can't wrap before Limit sees it.
        heap->SetOverlayNum(Limit(int64_t(heap->GetOverlayNum()) + more.GetOverlayNum()));
        // A heap that has been seen turns again with its new count; one still waiting shows the
        // sum when its turn comes.
        if (i < _uShowEveryIDX && i < _arrCell.size()) Turn(i, heap);
        if (i < _uShowEveryIDX) SummonPetOf(*heap);
        return true;
    }
    return false;
}

void uiReveal::ShowEveryItem() {  // hidden or not: what it asks for is not lost
    if (_uShowEveryIDX == _arrResults.size()) return;
    const Shared<Item> item = _arrResults[_uShowEveryIDX];
    // An entry beyond the last cell isn't drawn, but it moves the index on and can still summon
    // its pet.
    if (_uShowEveryIDX < _arrCell.size()) Turn(_uShowEveryIDX, item);
    ++_uShowEveryIDX;
    SummonPetOf(*item);
    if (_uShowEveryIDX < _arrResults.size()) After(.15f, &uiReveal::ShowEveryItem);
}

void uiReveal::Turn(size_t idx, const Shared<Item>& item) {
    const Ref<SceneObject> shown = _arrCell[idx]->Child(0);
    shown->SetActive(true);
    Tween::Number(this, 0, 1, .2f, [shown](float width) { shown->SetLocalScale({width, 1, 1}); }).Ease(Ease::OutBack);
    const Ref<Button> slot = shown->Bind("uiEquipSlot");
    uiGameWnd::Of(Object())->UpdateItemSlot(slot, item, eSlotBetter);
    uiGameWnd::SetClick(slot, [id = item->GetDataID()] { guiManager::ShowItem(id); });

    const auto data = item->GetItemData();
    const auto pet = PetOf(*item);
    const uint quality = data ? item->GetItemQualityLev() : 0;
    const Color color = pet ? guiManager::GetPetQualityColor(pet->uQuality) : Item::GetItemQualityLevColor(quality);
    const Ref<Label> name = shown->Bind("text(Name)");
    name->SetText(data ? data->gtName.GetText() : "");
    name->SetColor(Item::GetItemQualityLevColor(quality));

    const Ref<Image> glow = shown->Bind("glow"), burst = shown->Bind("burst");
    const bool isPrecious = pet || quality >= eIQPurple;
    for (const Ref<Image>& light : {glow, burst}) {
        light->SetActive(isPrecious);
        light->SetColor(color);
    }
    burst->Object()->SetLocalScale(.6f);
    Tween::Scale(burst, 1.6f, .45f).Ease(Ease::OutQuad);
    Tween::Fade(Ref<Graphic>(burst), 0, .45f);
    // The glow of an earlier turn may still be swinging in this cell; it has to stop before the
    // new one starts, or both would set the same alpha.
    Tween::Stop(glow);
    Tween::Fade(Ref<Graphic>(glow), .35f, .8f).Ease(Ease::InOutSine).Loop(Loop::BackAndForth);
}

}
