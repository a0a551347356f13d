/*
 * Builds the windows of the game from one table, opens, closes and redraws them, and holds the
 * checks and messages that they share. While the logo is shown a timer builds them one by one;
 * Initialize builds the rest and opens the loading window. Open goes through ShowWnd, which shows
 * the window, puts it on top and decides whether the terrain is seen, and then hands over the
 * page. The order of the table is both the first drawing order and the measure for ranges of
 * windows. A window that is not built yet is found as null, and opening it does nothing.
 */
#include "guiManager.h"
#include "GameWindows.h"
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Trades.h"
#include "app/ChannelInterface.h"
#include "app/GameApplication.h"
#include "app/uiLogo.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "guiItemDesc.h"
#include "guiScreenTip.h"
#include "languageSwitch.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "net/eMoneyType.h"
#include "uiCoinEffect.h"
#include "uiFPS.h"
#include "uiFightValueEffect.h"
#include "uiModelStage.h"
#include "uiTabs.h"
#include "world/GameMapManager.h"
#include <algorithm>

namespace game {

static Registered<guiManager> registered;

// Each has a layout of its name in ui/, or is a plain window. Later ones are drawn on top; of those between the main screen and the
// results, the one opened last. What holds for several windows holds for those between two in this list, whatever their numbers are.
static constexpr std::pair<eUIGameWndType, const char*> s_windows[] = {
    {eUILoginType, "Window(Login)"},
    {eUISOCRoleType, "Window(SOCRole)"},
    {eUIFight, "Window(Fight)"},
    {eDlgRole, "Dialog(Role)"},
    {eDlgGodEquipment, "Dialog(GodEquipment)"},
    {eDlgFace, "Dialog(Face)"},
    {eDlgPet, "Dialog(Pet)"},
    {eDlgPetComp, "Dialog(PetComp)"},
    {eDlgPetBattle, "Dialog(PetBattle)"},
    {eDlgPetUpgradeStarFriendly, "Dialog(PetUpgradeStarFriendly)"},
    {eDlgPetBloodVariation, "Dialog(PetBloodVariation)"},
    {eDlgAdvanced, "Dialog(Advanced)"},
    {eDlgSkin, "Dialog(Skin)"},
    {eDlgForge, "Dialog(Forge)"},
    {eDlgPVP, "Dialog(PVP)"},
    {eDlgFriend, "Dialog(Friend)"},
    {eDlgDungeon, "Dialog(Dungeon)"},
    {eDlgCompose, "Dialog(Compose)"},
    {eDlgOfflineInfo, "Dialog(OfflineInfo)"},
    {eDlgMissionArch, "Dialog(MissionArch)"},
    {eDlgWelfareInfo, "Dialog(WelfareInfo)"},
    {eDlgActivity, "Dialog(Activity)"},
    {eDlgCooAcitivy, "Dialog(CooActivity)"},
    {eDlgChat, "Dialog(Chat)"},
    {eDlgMail, "Dialog(Mail)"},
    {eDlgTrial, "Dialog(Trial)"},
    {eDlgPetMission, "Dialog(PetMission)"},
    {eDlgMaterialCopy, "Dialog(MaterialCopy)"},
    {eDlgGodEquipmentSkin, "Dialog(GodEquipmentSkin)"},
    {eDlgUnderworld, "Dialog(Underworld)"},
    {eDlgExpedition, "Dialog(Expedition)"},
    {eDlgBoss, "Dialog(Boss)"},
    {eDlgLevelBoss, "Dialog(LevelBoss)"},
    {eDlgGhostChest, "Dialog(GhostChest)"},
    {eDlgPetSelect, "Dialog(PetSelect)"},
    {eDlgRoulette, "Dialog(Roulette)"},
    {eDlgRank, "Dialog(Rank)"},
    {eDlgSnsActivity, "Dialog(SnsActivity)"},
    {eDlgStoryMisson, "Dialog(StoryMission)"},
    {eDlgCommon, "Dialog(Common)"},
    {eDlgShop, "Dialog(Shop)"},
    {eDlgGiftBoxInfo, "Dialog(GiftboxInfo)"},
    {eDlgCampaignSupply, "Dialog(CampaignSupply)"},
    {eDlgGiftBox, "Dialog(GiftBox)"},
    {eDlgRaceDetail, "Dialog(RaceDetial)"},
    {eDlgSetting, "Dialog(Setting)"},
    {eDlgDiamondBuy, "Dialog(DiamondBuy)"},
    {eDlgCommonShow, "Dialog(CommonShow)"},
    {eDlgVipUpgradeTip, "Dialog(VipUpgardeTip)"},
    {eDlgItemDesc, "Dialog(ItemDesc)"},
    {eUILoadingType, "Window(Loading)"},
    {eUICloud, "Dialog(Cloud)"},
    {eDlgScreenTip, "Window(ScreenTip)"},
    {eDlgRelive, "Dialog(Relive)"},
    {eDlgReconnect, "Dialog(Reconnect)"},
    {eDlgHelp, "Window(Help)"},
    {eUITestSet, "Window(TestSet)"},
    {eUIQVAccountType, "Dialog(QVAccount)"},
    {eUIQVADType, "Dialog(QVAD)"},
};

static auto PlaceOf(eUIGameWndType type) { return std::ranges::find(s_windows, type, &std::pair<eUIGameWndType, const char*>::first); }
// A type that is not in the table gets the place after its end and so lies in no range whose last
// window is listed. eDlgMail lies between eDlgRole and eDlgShop; eUIFight, listed before both,
// does not.
bool guiManager::IsBetween(eUIGameWndType type, eUIGameWndType first, eUIGameWndType last) {
    return PlaceOf(type) >= PlaceOf(first) && PlaceOf(type) <= PlaceOf(last);
}

// Set-up

void guiManager::Init() {
    // Static, so that it is made once and outlives this call.
    static GameWindows windows;
    IGameWindows::Use(windows);
    Scenes::OnLoaded(this, [](auto) { UpdateFullWndRender(); });  // behind a window
    GameKernel::onNewDay.Connect(this, [this] {
        UpdateWnds();
        After("midnight", 2, [] { UpdateWnds(); });  // the clock here may still be a moment before it
    });
    Bind("LOGO")->SetActive(true);
    // One row at a time, so that the logo is not held up by all layouts at once. InitWnd cancels
    // the timer itself when the table is through.
    Every(0, 0, &guiManager::InitWnd);  // while the logo is shown
}

void guiManager::InitWnd() {
    if (_uInitWnd == std::size(s_windows)) return Cancel(&guiManager::InitWnd);
    const auto& [type, name] = s_windows[_uInitWnd];
    const std::string layout = std::string("ui/") + name;
    // A window without a layout of its own gets the plain one and still keeps its name and place.
    Ref<SceneObject> object = Resources::Load<Template>(Resources::Has<Template>(layout) ? layout : "ui/plain")->Instantiate(Object());
    object->SetName(name);
    // The row number becomes the drawing order. It is counted up before the test for a window
    // below, so a layout that lacks one is skipped; otherwise the loop in InitAllWnd would try it
    // forever.
    object->SetSiblingIndex(int(_uInitWnd++));
    object->SetActive(false);
    const Ref<uiGameWnd> wnd = object->Get<uiGameWnd>();
    if (!wnd) return Log::Error("no window", object);
    wnd->SetUIType(type);
    // From here on GetWnd finds it.
    _arrWnd[type] = wnd;
}

void guiManager::InitAllWnd() {
    while (_uInitWnd < std::size(s_windows)) InitWnd();
    // Comes last, so that labels of the windows just built get the current language too.
    SwitchLanguage();
}

// The rest must be built before Open, which would pass over a loading window that doesn't exist
// yet.
void guiManager::Initialize() {
    InitAllWnd();
    Bind("Window(Effect)")->SetActive(true);
    Bind<uiLogo>("LOGO")->StartFadeOut();
    Open(eUILoadingType, eLoadTypeData);
}

// The windows are redrawn after the switch, so that texts they fill in themselves are written over
// the switched ones.
void guiManager::SwitchLanguage() {
    for (auto& label : GetBelow<languageSwitch>()) label->Switch();  // hidden ones too, so that no window has to think of it
    for (auto& picture : GetBelow<languagePicture>()) picture->Switch();
    UpdateWnds();
}
void guiManager::UpdateWnds() {
    for (auto& wnd : Instance()->_arrWnd) {
        // Hidden windows are left out, and so are numbers for which no window has been built.
        if (!wnd || !wnd->IsActive()) continue;
        // One that fails takes no other along.
        Engine::Guard(wnd->Object()->Name(), [&] { wnd->UpdateHelpRedPoint(), wnd->UpdateUIInfo(); });
    }
}
// One name for all calls, so several windows closed together share one redraw.
void guiManager::UpdateWndsSoon() { Instance()->Restart("windows", 0, UpdateWnds); }

// Windows

Ref<uiGameWnd> guiManager::GetWnd(eUIGameWndType type) {
    // Null before the manager exists, for a number beyond the array and for a window not built
    // yet, so callers can ask at any time.
    const auto manager = Instance();
    return manager && Has(manager->_arrWnd, type) ? manager->_arrWnd[type] : nullptr;
}
bool guiManager::IsOpen(eUIGameWndType type) {
    const auto wnd = GetWnd(type);
    return wnd && wnd->IsActive();
}

// Over the window that asks them, whichever it is.
static constexpr eUIGameWndType s_questions[] = {eDlgCommon, eDlgGiftBoxInfo, eDlgDiamondBuy};

// Moves a window just below eDlgCommonShow, or below the lowest open question if it is not a
// question itself. Windows at or below the fight, and those from eDlgCommonShow upwards, keep
// their places. It has to be called after Show, with the window already built.
static void PutOnTop(eUIGameWndType type) {
    const auto place = [](eUIGameWndType window) {
        // A missing window counts as place 0, so it sets no lower bound.
        return guiManager::GetWnd(window) ? guiManager::GetWnd(window)->Object()->SiblingIndex() : 0;
    };
    const int own = place(type);
    int above = place(eDlgCommonShow);
    if (own <= place(eUIFight) || own >= above) return;
    for (const auto question : s_questions)
        if (!std::ranges::count(s_questions, type) && guiManager::IsOpen(question)) above = std::min(above, place(question));
    // Taking a window out moves those above it down by one. From 10 to below 45 it therefore goes
    // to 44, and the other stays at 45; from 45 to below 40 it takes 40, and the other moves up to
    // 41.
    guiManager::GetWnd(type)->Object()->SetSiblingIndex(own < above ? above - 1 : above);
}

void guiManager::ShowWnd(eUIGameWndType type, bool bShow) {
    if (const auto wnd = GetWnd(type)) {
        // Read before Hide, after which it would be false. Hiding a window that is closed already
        // thus causes no redraw.
        const bool isClosed = !bShow && wnd->IsActive();
        bShow ? wnd->Show() : wnd->Hide();
        if (isClosed) UpdateWndsSoon();  // what they show may have changed there
        if (bShow) PutOnTop(type);
    }
    UpdateFullWndRender();
}
// The window is shown first, so ShowPage works on one that is active and may draw at once.
void guiManager::Open(eUIGameWndType type, int page, uint a, uint b) {
    ShowWnd(type);
    if (const auto wnd = GetWnd(type)) wnd->ShowPage(page, a, b);
}

// A negative lock means none. A refusal shows its tip and leaves the windows as they are. Leaving
// comes before opening, since a call such as HideAllSystemWnd would close the new window as well.
void guiManager::Go(const Way& way, const Call& leave) {
    if (way.lock >= 0 && !CheckSystemOpen(eLockType(way.lock), true)) return;
    if (leave) leave();
    Open(way.window, way.page, way.a);
}

void guiManager::HideAllSystemWnd() {
    for (auto& [type, name] : s_windows)
        if (IsBetween(type, eDlgRole, eDlgVipUpgradeTip) && IsOpen(type)) HideWnd(type);
}
// Shows each open window again to refresh it entirely. The selected tabs are noted before, because
// showing may reset them, and are chosen again afterwards.
void guiManager::ShowOpenAnew() {
    for (auto& [type, name] : s_windows) {
        if (!IsBetween(type, eDlgRole, eDlgVipUpgradeTip) || !IsOpen(type)) continue;
        std::vector<std::pair<Ref<uiTabs>, int>> pages;
        for (const auto& tabs : GetWnd(type)->GetBelow<uiTabs>()) pages.emplace_back(tabs, tabs->GetSelected());
        ShowWnd(type);
        for (const auto& [tabs, page] : pages) tabs->Select(page);  // many begin with their first one
    }
}

// Throws the windows away and builds them again in one go. CancelAll must come first, so that no
// timer works on a destroyed window, and _uInitWnd must be 0 before InitAllWnd, which would
// otherwise find the table done. Objects are found by the names that InitWnd gave them.
void guiManager::MakeAnew() {
    const Ref<guiManager> manager = Instance();
    manager->CancelAll();  // nor does what was due for him come to the next one
    for (auto& [type, name] : s_windows) manager->Find(name)->Destroy();
    manager->Bind("Window(Effect)/texts")->DestroyChildren();
    manager->_uInitWnd = 0;
    manager->InitAllWnd();
}

bool guiManager::isOnlyFightingShow() {
    // The fight itself need not be open: with no window open at all the answer is true as well.
    for (auto& [type, name] : s_windows)
        if (type != eUIFight && type != eDlgScreenTip && IsOpen(type)) return false;
    return true;
}

void guiManager::UpdateFullWndRender() {
    const auto isCovering = [](auto& window) {
        const eUIGameWndType type = window.first;
        // These leave part of the level in view, so they don't count as covering, though they lie
        // in the range.
        const bool isSmall = type == eDlgOfflineInfo || type == eDlgChat || type == eDlgMail || type == eDlgCommon;
        return IsBetween(type, eDlgRole, eDlgShop) && !isSmall && IsOpen(type);
    };
    // In a copy map the terrain stays on whatever is open. Elsewhere the role window hides it,
    // while the chat alone does not.
    const bool isSeen = GameMapManager::Instance()->_bInCopymap || std::none_of(std::begin(s_windows), std::end(s_windows), isCovering);
    Scenes::At(1)->Find("Terrain")->SetActive(isSeen);  // of the level, loaded after the start scene
}

// What the player is told

void guiManager::ShowTip(Color c, const std::string& tip) {
    // Compares by squared distance over all four channels, so a tiny rounding error still counts
    // as Red. That one is softened to 230, 10, 10; other colours are shown as given.
    const Color d = c - Red;
    const bool isRed = d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < 1e-10f;
    if (const auto overlay = GetWnd<guiScreenTip>()) overlay->ShowTip(tip, isRed ? Color::Bytes(230, 10, 10) : c, 2);
}

// Describes a kind, through an item made for the purpose and not one the player holds.
void guiManager::ShowItem(uint idItem, uint uOverlay) {
    const auto item = Item::New(idItem);
    item->SetOverlayNum(int(uOverlay));
    ShowItem(item);
}
void guiManager::ShowItem(const Shared<Item>& item, eUIGameWndType eFromUI) {
    // Tested before anything is opened, so an unknown item leaves the screen as it is.
    if (!item || !item->GetItemData()) return;
    ShowWnd(eDlgItemDesc);
    // Shows the window a second time once the item is stored; the first showing could only draw
    // the last one.
    GetWnd<guiItemDesc>()->ShowItemInfo(item, eFromUI);
}

void guiManager::ShowTV(const std::string& msg, float duration) {
    if (const auto overlay = GetWnd<guiScreenTip>()) overlay->ShowTV(msg, duration);
    // Listeners are told even if there is no overlay to show the message.
    onTV(msg);
}

// Returns null when the manager, the layer or the template can't be found. The caller may go on to
// change the text it gets.
Ref<SceneObject> guiManager::AddScreenPopTxt(std::string_view pic, const std::string& context, Color color, float fFixDelay) {
    const auto manager = Instance();
    const Ref<SceneObject> node = manager ? Ref<SceneObject>(manager->Find("Window(Effect)/texts")) : nullptr;
    const Ref<SceneObject> text = node ? Resources::Load<Template>("prefabs/screenpoptxt")->Instantiate(node) : nullptr;
    if (!text) return {};
    text->Find<Image>("icon")->SetSprite(pic);
    const Ref<Label> label = text->Find("text");
    label->SetText(context);
    label->SetColor(color);
    const Point scale = node->WorldScale();
    // Divided by the scale of the layer, so the offset looks the same at any size: at scale 2 it
    // becomes 27.5 and -50.
    text->SetAnchoredPosition(Divide({55, -100}, scale));
    // The wait so far is used before it grows: three texts in one frame wait 0, .35 and .7
    // seconds, each plus its own delay.
    if (const auto effect = text->Get<uiFightValueEffect>()) effect->SetDelayVisible(manager->_fLastPopTxtLeaveTime + fFixDelay);
    manager->_fLastPopTxtLeaveTime += .35f;  // one burst appears one after the other
    if (const auto overlay = GetWnd(eDlgScreenTip)) overlay->Show();
    return text;
}
// Lets the wait run off with time. After three texts it is 1.05 and back at 0 about a second
// later; it stops there, so a quiet spell gives no credit to the next burst.
void guiManager::OnFrame() { _fLastPopTxtLeaveTime = std::max(_fLastPopTxtLeaveTime - Clock::Delta(), 0.f); }

void guiManager::AddMoneyTypeScreenPopTxt(eMoneyType type, uint data, float fDelay) {
    static const std::map<eMoneyType, const char*> icons = {{eMoneyDiamond, "icon/gem"}, {eMoneyCoin, "icon/coin"},
        {eMoneyFriend, "icon/icon2_coin1"}, {eMoneyExpedition, "icon/icon2_coin2"}, {eMoneyPvp, "icon/icon2_coin3"},
        {eMoneyGuild, "icon/icon2_coin4"}, {eMoneyScore, "icon/icon2_coin5"}, {eMoneyDice, "icon/icon2_coin8"},
        {eMoneyVipPoint, "icon/icon2_coin6"}, {eMoneyPasscardScore, "icon/icon2_coin12"}};
    // A currency without an icon here pops up no text.
    if (const auto icon = icons.find(type); icon != icons.end())
        AddScreenPopTxt(icon->second, Format("+{0}", {data}), Color::Bytes(252, 237, 218), fDelay);
}

void guiManager::ShowU3DEffect(bool bLevelUp, bool bAdvance) {
    // An advance goes before a level gained, and with neither the plain feeding effect is played.
    uiModelStage::PlayEffect(bAdvance ? "fx/U3DAdvanceFeed" : bLevelUp ? "fx/U3DLevelUp" : "fx/U3DLevelFeed");
}

// What he may and can

// Text 0: nothing is, or there is no hero.
struct Missing {
    // Numbers of the full and the short game text, and the number to be put into either.
    uint text, shortText, value;
};
static Missing WhatIsMissing(eLockType type) {
    if (!Me()) return {};
    const Account::Lack lack = Mine().GetLack(type);
    // A missing hero level is told before a missing map level, and only one of them at a time. The
    // map level is told one lower: a lack of 12 puts 11 into text 347.
    return lack.level ? Missing{248, 346, lack.level} : lack.mapLevel ? Missing{347, 347, lack.mapLevel - 1} : Missing{};
}

// Without a hero nothing counts as missing, so the answer has to ask for Me() too: it is then
// false, and no tip is shown.
bool guiManager::CheckSystemOpen(eLockType type, bool bTip) {
    const bool isMissing = WhatIsMissing(type).text;
    if (isMissing && bTip) ShowTip(Green, GetSystemOpenTip(type));
    return !isMissing && Me();
}
// Empty when the system is open, so it can be set on a label as it is.
std::string guiManager::GetSystemOpenTip(eLockType type) {
    const Missing missing = WhatIsMissing(type);
    return missing.text ? GetGameText(missing.text, missing.value, "") : "";
}
// Same cases with the short text, and an icon handed over for its second place.
std::string guiManager::GetSystemOpenTipV2(eLockType type) {
    const Missing missing = WhatIsMissing(type);
    return missing.text ? GetGameText(missing.shortText, missing.value, "<sprite=13>") : "";
}

// More than a question: a full bag is told to the player and may open the salvage page. Call it
// only where he is about to gain something.
bool guiManager::CheckBagRoom() {
    if (!Me()) return false;
    const bool hasRoom = HasRoom(Mine());
    if (!hasRoom) OnEquipmentSlotLess();
    return hasRoom;
}
// With a full bag nothing is sent, so the reward stays where it is and can be asked for again.
void guiManager::AskReward(uint uAction, uint uData1, uint uData2, uint uData3) {
    if (CheckBagRoom()) Network::Instance()->Request_Action(uAction, uData1, uData2, uData3);
}
void guiManager::OnEquipmentSlotLess() {
    // The bag with fewer free places is taken for the full one: 0 for items against 3 for gear
    // tells of the items. At a tie it is the gear.
    const bool lacksItemRoom = Me() && Mine().GetBackpack().GetEmptySlotAmount() < Mine().GetEquipBackpack().GetEmptySlotAmount();
    if (lacksItemRoom) return ShowTip(Red, GetGameText(242));  // to salvage gear would make none
    ShowTip(Red, GetGameText(142));
    Open(eDlgCommon, eCommonDecompose);
}

// Room is tested first, so a full bag hides the notice about the waiting boss until there is
// space.
bool guiManager::CheckReadyToFight() {
    if (!CheckBagRoom()) return false;
    const bool isBossWaiting = GameMapManager::Instance()->Ready4Boss();
    if (isBossWaiting) ShowTip(Red, GetGameText(330));
    return !isBossWaiting;
}
// False also without a hero. The purchase window opens with goods 0, that is, for diamonds, and
// the caller should stop there: nothing has been bought yet.
bool guiManager::HasOrBuy(uint idItem, uint need) {
    const bool isEnough = Me() && Mine().GetBackpack().QueryItemAmount(idItem) >= need;
    if (!isEnough) Open(eDlgDiamondBuy, 0, idItem);
    return isEnough;
}

void guiManager::OnNeedMoreMoney(eMoneyType uType) {
    // Opens the page only if welfare is unlocked, and asks silently, since the tip about coins
    // follows in either case.
    if (uType == eMoneyCoin && CheckSystemOpen(eLTWelfare, false)) Open(eDlgWelfareInfo, eWelfareLuckTree);
    if (uType == eMoneyCoin) ShowTip(Red, GetGameText(102));
    // Currencies other than coins and diamonds are passed over here.
    if (uType == eMoneyDiamond) ShowTip(Red, GetGameText(101));
}

// Layers above all windows

Ref<uiFPS> guiManager::GetFPS() { return Instance()->Find("FPS"); }
// These layers belong to Window(Effect), which is not in the table, so MakeAnew keeps them. They
// need the manager to exist, whereas GetWnd gives null without it.
Ref<uiCoinEffect> guiManager::GetCoinEffectLayer() { return Instance()->Find("Window(Effect)/COINS"); }
Ref<uiCoinEffect> guiManager::GetExpEffectLayer() { return Instance()->Find("Window(Effect)/EXPS"); }
Ref<uiCoinEffect> guiManager::GetEquipmentsEffectLayer() { return Instance()->Find("Window(Effect)/EQUIPMENTS"); }

}
