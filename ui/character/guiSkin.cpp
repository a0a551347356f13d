// Other looks for mount, wings, weapon, clothes and head. Those of one index are a suit.
#include "actors/Gear.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "data/SkinConfig.h"
#include "net/actions/Growth.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiSlots.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Shows the looks of one type, or whole suits on the last tab. OnUpdateUI fills the list, then
// either ShowSelected for a single look or ShowSuit for the parts and the bonus of a suit. The
// model is not part of that redraw: whatever changes the selection calls ShowModel itself.
class guiSkin : public uiGameWnd {
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // an eSkinType
    void OnLoad() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;          // an eSkinType
    void UpdateHelpRedPoint() override;
    void ShowModel();
    void ShowSkin(uint idx, Ref<Button> btn);
    void ShowSelected(const SkinData& skin);
    void ShowSuit();
    bool IsSuit() const { return _tabs->GetSelected() == SuitTab; }
    // With nothing selected this is the first tab. The suit tab yields clothes as well, so code
    // that must tell the two apart asks IsSuit.
    uint Type() const { return s_types[std::max(_tabs->GetSelected(), 0)]; }

    static constexpr int SuitTab = 5;
    // By tab; a suit is chosen by its clothes.
    static constexpr uint s_types[] = {eSkinCloth, eSkinHead, eSkinMount, eSkinWing, eSkinWeapon, eSkinCloth};
    // Shared by all tabs. On the suit tab the same index names the suit.
    uint _uCurrentSelectSkinIdx = 0;
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiSlots> _slots = Bind("List");
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<Label> _txtName = Bind("text(Name)"), _txtSuitPower = Bind("text(SuitPower)");
    Ref<Button> _btnUse = Bind("Button(Use)");
    Ref<SceneObject> _tfUsing = Bind("text(Using)"), _tfSkin = Bind("skin"), _tfSuit = Bind("suit");
    std::vector<Ref<Button>> _arrMember = Bind("members")->GetBelow<Button>();
    Ref<uiAttributes> _suitAttr = Bind("suitAttributes");
    Ref<languageSwitch> _txtSuitLevel = Bind("text(SuitLevel)"), _txtSuitGoal = Bind("text(SuitGoal)");
};

static Registered<guiSkin> registered;

constexpr uint MOST = 10;  // looks of a type

// Level 0 means that the look isn't his yet. Needs a hero.
static uint LevelOf(const SkinData& skin) { return Me()->arrSkin[skin.eType]->arrLevel[skin.uIdx]; }

void guiSkin::OnLoad() {
    _tabs->OnSelect([this](int) {
        // Going to another tab keeps the index where the new type has such a look, so one can
        // compare the parts of a suit; otherwise it goes back to 0.
        if (!Tables().GetSkinData(Type(), _uCurrentSelectSkinIdx)) _uCurrentSelectSkinIdx = 0;
        ShowModel();
        UpdateUIInfo();
    });
    _btnUse->OnClick([this] {
        // Type and look are read at the click, so this one handler fits each selection.
        if (const auto skin = Tables().GetSkinData(Type(), _uCurrentSelectSkinIdx))
            Server().Request_Action(actionSkinUsing, Type(), skin->id);
    });
    // The members are numbered by skin type and not by tab; ShowPage turns the type into a tab.
    for (uint type = 0; type < _arrMember.size(); ++type) SetClick(_arrMember[type], [this, type] { ShowPage(int(type), 0, 0); });
}

void guiSkin::Show() {
    uiGameWnd::Show();
    // ShowModel does nothing while the window is inactive, so the base class has to go first.
    ShowModel();
}
// The first match counts: eSkinMount gives tab 2, and eSkinCloth gives tab 0, never the suit tab
// that shares its type. The page must be one of the listed types.
void guiSkin::ShowPage(int page, uint, uint) { _tabs->Select(int(std::ranges::find(s_types, uint(page)) - s_types)); }

void guiSkin::ShowModel() {  // worn, even if it isn't his yet
    if (!IsActive() || !Me()) return;
    const auto skin = Tables().GetSkinData(Type(), _uCurrentSelectSkinIdx);
    if (!skin) return _stage->Clear();
    // A mount is shown by itself, the other looks on the hero.
    if (Type() == eSkinMount) return void(_stage->ShowModel(skin->szPrefab));
    // NONE in place of a type asks for the whole suit.
    _stage->ShowHero(Dressed(*Me(), _uCurrentSelectSkinIdx, IsSuit() ? NONE : Type()));
}

void guiSkin::OnUpdateUI() {
    if (!Me()) return;
    std::vector<uint> looks;
    // Indexes without a look are skipped, so a row number is turned into an index through looks:
    // with 0, 1 and 4 present, row 2 is look 4.
    for (uint i = 0; i < MOST; ++i)
        if (Tables().GetSkinData(Type(), i)) looks.push_back(i);
    _slots->Show(int(looks.size()), [this, looks](int idx, Ref<Button> btn) { ShowSkin(looks[size_t(idx)], btn); });
    const auto skin = Tables().GetSkinData(Type(), _uCurrentSelectSkinIdx);
    _tfSkin->SetActive(skin && !IsSuit());
    _tfSuit->SetActive(skin && IsSuit());
    // Hidden first, because only ShowSelected brings them back. For a suit, or without a look,
    // they stay hidden.
    for (const Ref<SceneObject>& ofOne : {_txtName->Object(), _btnUse->Object(), _tfUsing}) ofOne->SetActive(false);
    if (skin && IsSuit()) ShowSuit();
    if (skin && !IsSuit()) ShowSelected(*skin);
    UpdateHelpRedPoint();
}

void guiSkin::ShowSkin(uint idx, Ref<Button> btn) {
    // The index comes from the list built in OnUpdateUI, which holds only looks that have a row.
    const auto skin = Tables().GetSkinData(Type(), idx);
    const auto& names = Tables().GetSkinConfig().listSuitName;
    const uint level = LevelOf(*skin);
    btn->Bind<Image>("color")->SetSprite(guiManager::GetItemSlotQualityColorBG(skin->uQuality, true));
    btn->Bind<Image>("icon")->SetSprite(IsSuit() ? skin->GetGroupIcon() : skin->GetIcon());
    // Grey marks a look he doesn't have. Suits are never grey here; ShowSuit tells which parts are
    // missing.
    btn->Bind<Image>("icon")->SetMaterial(level || IsSuit() ? Ref<Material>() : guiManager::GetGrayMaterial());
    // A suit without a name of its own in the config goes by the name of its clothes.
    btn->Bind<Label>("text(Name)")->SetText(IsSuit() && Has(names, idx) ? names[idx].GetText() : skin->gtName.GetText());
    btn->Bind<Label>("text(Name)")->SetColor(Item::GetItemQualityLevColor(skin->uQuality));
    btn->Bind<Label>("text(Level)")->SetText(level && !IsSuit() ? std::to_string(level) : "");
    btn->Bind("using")->SetActive(skin->id == Me()->arrSkin[Type()]->idSkinInstall);
    btn->Bind("select")->SetActive(idx == _uCurrentSelectSkinIdx);
    // Suits get no red point, since their parts already have one on their own tabs.
    btn->Bind("red")->SetActive(!IsSuit() && IsDue(Mine(), SkinStep(Mine(), *skin)));
    SetClick(btn, [this, idx] { _uCurrentSelectSkinIdx = idx, ShowModel(), UpdateUIInfo(); });
}

void guiSkin::ShowSelected(const SkinData& skin) {
    const uint level = LevelOf(skin), type = skin.eType, idx = skin.uIdx;
    const bool isWorn = skin.id == Me()->arrSkin[type]->idSkinInstall;
    _txtName->SetActive(true);
    _txtName->SetText(Item::GetItemQualityTxtFill(skin.uQuality, skin.gtName.GetText()));
    // At level 0 both sides show level 1, which is what activating brings. At level 3 they show 3
    // and 4.
    _growth->Show({.step = SkinStep(Mine(), skin),
        .now = Tables().GetAttrFunData(skin.idAttrFun, float(std::max(level, 1u))),
        .next = Tables().GetAttrFunData(skin.idAttrFun, float(level + 1)),
        .raise = [type, idx] { Server().Request_Action(actionSkinActiveUpgrade, type, idx); },
        .button = Tables().GetGameTextByORG(level ? "升级" : "激活")});
    // Only a look he has and doesn't wear can be put on.
    _btnUse->SetActive(level && !isWorn);
    _tfUsing->SetActive(isWorn);
}

void guiSkin::ShowSuit() {
    const Suit suit = LookAtSuit(Mine(), _uCurrentSelectSkinIdx);
    // The total starts with the bonus of the suit; the loop adds the parts he has.
    RoleAttr total = suit.now;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (uint type = 0; type < _arrMember.size(); ++type) {
        // The index of the button is the skin type. A suit may lack a part, whose button is then
        // hidden.
        const auto skin = Tables().GetSkinData(type, _uCurrentSelectSkinIdx);
        _arrMember[type]->SetActive(bool(skin));
        if (!skin) continue;
        const uint level = LevelOf(*skin);
        const RoleAttr attr = Tables().GetAttrFunData(skin->idAttrFun, float(level));
        // A part at level 0 adds nothing to the total, though its picture is still shown, grey and
        // with a lock.
        if (level) total.Equip(&attr);
        _arrMember[type]->Bind<Image>("icon")->SetSprite(skin->GetIcon());
        _arrMember[type]->Bind<Image>("icon")->SetMaterial(level ? Ref<Material>() : guiManager::GetGrayMaterial());
        _arrMember[type]->Bind("lock")->SetActive(!level);
        _arrMember[type]->Bind<Label>("text(Power)")->SetText(level ? std::to_string(CalculateFightValue(attr)) : "");
        _arrMember[type]->Bind<Label>("text(Level)")->SetText(level ? Format("{0} {1}", {guiManager::GetGameText(220), level}) : "");
    }
    _txtSuitPower->SetText("<sprite=15>" + std::to_string(CalculateFightValue(total)));
    _txtSuitLevel->FormatFill(suit.level);
    // A goal of 0 means no further bonus, and the line is hidden.
    _txtSuitGoal->SetActive(suit.goal);
    _txtSuitGoal->FormatFill(suit.goal);
    RoleAttr gain = suit.next;
    // Leaves only what the next bonus adds: a value of 100 now and 150 next becomes 50. The power
    // shown is that of the difference.
    gain.UnEquip(&suit.now);
    const Ref<Label> goal = _txtSuitGoal->Get<Label>();
    // The gain is appended to the text, so FormatFill must have written it afresh just before;
    // otherwise each redraw would add one more.
    goal->SetText(goal->Text() + guiManager::GetOverlayColorString(Format("  <sprite=15>+{0}", {CalculateFightValue(gain)}), true));
    // Without a goal there is no next column, so an empty row is passed.
    _suitAttr->Show(&suit.now, suit.goal ? Row<const RoleAttr>(&suit.next) : Row<const RoleAttr>());
}

static bool IsTypeDue(uint type) {
    return AnyBelow(MOST, [type](uint idx) {
        const auto skin = Tables().GetSkinData(type, idx);
        return skin && IsDue(Mine(), SkinStep(Mine(), *skin));
    });
}

// AnyRedPoint asks all types, any other index just that type, so a button elsewhere can stand for
// clothes or head alone.
bool guiSkin::IsRedPointLogic(uint index) { return Me() && (index == AnyRedPoint ? AnyBelow(eSkinTypeMax, IsTypeDue) : IsTypeDue(index)); }
void guiSkin::UpdateHelpRedPoint() {
    // The suit tab is left out because it shares the type of the clothes and would repeat their
    // red point.
    if (IsActive() && Me()) _tabs->ShowRedPoints([](int tab) { return tab != SuitTab && IsTypeDue(s_types[tab]); });
}

}
