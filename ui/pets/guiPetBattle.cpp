// The five places of the team, and the kin that they form together.
#include "actors/Strength.h"
#include "data/PetConfig.h"
#include "guiPet.h"
#include "net/actions/Pets.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"

namespace game {

static const PetConfig& Config() { return Tables().GetPetConfig(); }

// Places the companion chosen in the guiPet window, or shows what the team is worth together. Both
// uses paint the same places; _bTeamInfo shows the total attributes and takes the exchange away.
class guiPetBattle : public uiGameWnd {
public:
    // The flag is set before the repaint, which reads it. Any page but 1 gives the view for
    // exchanging.
    void ShowPage(int page, uint, uint) override { _bTeamInfo = page == 1, UpdateUIInfo(); }  // 1: what the team is worth

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowPlace(uint place);
    void OnClickExchange(uint place);
    bool _bTeamInfo = false;
    std::vector<Ref<SceneObject>> _arrPlace = Bind("places")->Children();
    Ref<languageSwitch> _txtRaceComDesc = Bind("text(Race)");
    Ref<uiAttributes> _attributes = Bind("attributes");
};

void guiPetBattle::OnLoad() {
    // The button and the picture of the companion do the same, so a tap on either reaches
    // OnClickExchange.
    for (uint i = 0; i < _arrPlace.size(); ++i)
        for (const char* button : {"Button(Exchange)", "pet"})
            _arrPlace[i]->Bind<Button>(button)->OnClick([this, i] { OnClickExchange(i); });
    Bind<Button>("Button(Detail)")->OnClick([] { guiManager::Open(eDlgRaceDetail); });
}

void guiPetBattle::OnUpdateUI() {
    if (!Me()) return;
    const auto& texts = Config().listRaceCompDesc;
    const std::string desc = At(At(texts, Hero()->GetRace()), Hero()->GetRaceComp()).GetText();
    // A race and combination without a text bring back the label's own.
    _txtRaceComDesc->Get<Label>()->SetText(desc.empty() ? _txtRaceComDesc->GetORGTxt() : desc);
    const RoleAttr total = GetPetTotalAttr(*Me());
    _attributes->SetActive(_bTeamInfo);
    _attributes->Show(&total);
    for (uint place = 0; place < _arrPlace.size(); ++place) ShowPlace(place);
}

void guiPetBattle::ShowPlace(uint place) {
    // Places count from 0 here and from 1 in the positions of companions, so the first one asks
    // for position 1.
    const Row<const _stPet> pet = Mine().GetPetByPosition(place + 1).get();
    const Ref<SceneObject> shown = _arrPlace[place];
    const uint opens = Config().arrFightingSlotOpenLevelLimit[place];
    // The level limit is read by the same index as the place, so the config needs an entry for
    // each place in the scene.
    const bool isOpen = Me()->uLevel >= opens;
    if (pet) UpdatePetSlot(shown->Bind("pet"), Tables().GetPetData(pet->id), pet);
    else UpdatePetSlot(shown->Bind("pet"), nullptr, nullptr);
    shown->Bind<Image>("pet/image(add)")->SetSprite(isOpen ? "skin/plus" : "skin/lock");
    shown->Bind("text(Power)")->SetActive(bool(pet));
    if (pet) shown->Bind<Label>("text(Power)")->SetText(std::to_string(CalculateFightValue(GetPetAttr(*pet))));
    shown->Bind("text(Lock)")->SetActive(!isOpen);
    shown->Bind<languageSwitch>("text(Lock)")->FormatFill(opens);
    shown->Bind("Button(Exchange)")->SetActive(!_bTeamInfo && isOpen);
    // The words are the keys that the translated text is looked up by, so they must match the
    // table.
    shown->Bind<Label>("Button(Exchange)/text")->SetText(Tables().GetGameTextByORG(pet ? "替换" : "上阵"));
}

void guiPetBattle::OnClickExchange(uint place) {
    const auto pet = Pets()->GetCurrentPet();
    // Hiding the exchange button doesn't stop taps on the picture, so the view and the level are
    // tested again. A companion implies a player, which makes Me() usable here.
    if (!pet || _bTeamInfo || Me()->uLevel < Config().arrFightingSlotOpenLevelLimit[place]) return;
    Server().Request_Action(actionPetForBattle, place + 1, 0, 0, pet->id);
    // Closes at once, without waiting for the answer.
    OnClickClose();
}

// Marks the hero's race and the level of its combination among all that there are. The lines are
// animated from OnLoad on and don't depend on either.
class guiRaceDetail : public uiGameWnd {
    void OnLoad() override;
    void OnUpdateUI() override;
    std::vector<Ref<SceneObject>> _arrRace = Bind("races")->Children(), _arrLevel = Bind("levels")->Children();
    std::vector<Ref<Image>> _arrRaceLine = Bind("lines")->GetBelow<Image>();
    Ref<Label> _txtCurrentRace = Bind("text(Race)");
};

void guiRaceDetail::OnLoad() {  // one line after the other lights up
    Sequence lights{Ref<Component>(this)};
    // A line brightens for half a second, dims to .7 for another half, then waits a second: 2
    // seconds, so five lines take 10 before it starts over.
    for (const auto& line : _arrRaceLine)
        lights.Add(Tween::Fade(Ref<Graphic>(line), 1, .5f)).Add(Tween::Fade(Ref<Graphic>(line), .7f, .5f)).Wait(1);
    lights.Loop(Loop::Restart);
}

void guiRaceDetail::OnUpdateUI() {
    if (!Me()) return;
    const uint race = uint(Hero()->GetRace()), comp = uint(Hero()->GetRaceComp());
    // Races count from 1, so a hero with race 0 lights none.
    for (uint i = 0; i < _arrRace.size(); ++i) _arrRace[i]->Bind("on")->SetActive(race == i + 1);
    _txtCurrentRace->SetText(guiManager::GetGameText(349 + race));
    for (uint i = 0; i < _arrLevel.size(); ++i) {
        const bool isActive = race && comp == i + 1;
        _arrLevel[i]->Bind("on")->SetActive(isActive);
        // An empty material takes the gray off again when a level becomes active.
        _arrLevel[i]->Bind<Image>("icon")->SetMaterial(isActive ? Ref<Material>() : guiManager::GetGrayMaterial());
        // Without a race the texts of race 1 stand in. Entry 0 belongs to no combination and is
        // skipped, so a race needs one text more than there are levels on screen.
        _arrLevel[i]->Bind<Label>("text")->SetText(At(Config().listRaceCompDesc, std::max(race, 1u))[i + 1].GetText());
    }
}

static Registered<guiPetBattle, guiRaceDetail> registered;

}
