/*
 * Shows the prize wheels, one per tab, and sends the turns to the server. The selected tab picks a
 * row of s_wheels, and that row decides which ticket is used, which parts are visible and whether
 * there are free turns and a list of winners. OnUpdateUI redraws from the hero's record and the
 * tables. The winners come from a cache that is asked to refresh when the window or a tab opens,
 * with a waiting time for each wheel.
 */
#include "guiRoulette.h"
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "app/ChannelInterface.h"
#include "data/DropTable.h"
#include "data/GameConfig.h"
#include "data/PetConfig.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "net/actions/Market.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiAttributes.h"
#include "ui/framework/uiSlots.h"

namespace game {

// One row for each tab. The position in s_wheels is the tab's number, so rows and tabs must keep
// the same order.
struct guiRoulette::Wheel {
    eRouletteType type;
    eLockType lock;
    uint bonusEach = 0;      // turns from one better prize to the next
    const char* bonus = "";  // the label that promises it
    bool hasFix = false;     // a great prize after so many turns
    bool isRateUp = false;   // two companions come more often: no free turn, no winners
};
constexpr guiRoulette::Wheel guiRoulette::s_wheels[] = {{eRouletteTypeCard, eLTSummonPet, 10, "text(Bonus)", true},
    {eRouletteTypeGodEquip, eLTSummonGodEquipment, 30, "text(FirstPrize)"}, {eRouletteTypeCardUP, eLTSummonPet, 0, "", true, true}};

// Added behind the winners, so the list has rows even when nobody has won. GetBlogString gives
// empty text where there is no entry.
constexpr uint BlankRows = 5;

static const RouletteConfig& Config() { return Tables().GetRouletteConfig(); }
// Depends on the hero's level, so Me() must be there. The row can be missing.
static Row<const RouletteData> RowOf(eRouletteType type) { return Tables().GetRouletteData(type, Me()->uLevel, 7); }

// A negative selection counts as the first wheel.
const guiRoulette::Wheel& guiRoulette::GetWheel() const { return At(s_wheels, std::max(_tabs->GetSelected(), 0)); }
eRouletteType guiRoulette::GetRoulettetype() const { return GetWheel().type; }
// The two companion wheels take their ticket from the settings, the gear wheel from its row for
// the hero's level. 0 means that there is no such row.
uint guiRoulette::GetTicket() const {
    if (GetWheel().isRateUp) return Config().idUPSpinTicket;
    if (GetWheel().type == eRouletteTypeCard) return Config().idPetSpinTicket;
    return RowOf(GetWheel().type) ? RowOf(GetWheel().type)->idTicket : 0;
}

void guiRoulette::OnLoad() {
    _tabs->OnSelect([this](int) { _list->ScrollToTop(), TestRequestRouletteBlog(), UpdateUIInfo(); });
    _btnFree->OnClick([this] { OnClickRouletteFree(); });
    _btnOne->OnClick([this] { OnClickRoulette(1); });
    _btnTen->OnClick([this] { OnClickRoulette(10); });
    // The rates are filled in when the layer is opened; OnUpdateUI does not touch them.
    Bind<Button>("Button(Rates)")->OnClick([this] { _layerRates->SetActive(true), ShowRates(); });
    SetClick(Bind("fix/item"), [] { guiManager::ShowItem(RouletteConfig::GREAT_PRIZE); });
    // With the times back at 0 the next request does not have to wait.
    GameKernel::onReconnect.Connect(this, [this] { _arrBlogLastTime = {}; });  // others may have won meanwhile
}

void guiRoulette::Show() {
    _list->ScrollToTop();
    uiGameWnd::Show();
    TestRequestRouletteBlog();
}
void guiRoulette::ShowPage(int page, uint, uint) { _tabs->Select(page); }

void guiRoulette::OnUpdateUI() {
    if (!Me()) return;
    const Wheel& wheel = GetWheel();
    _tfFix->SetActive(wheel.hasFix);
    _tfRateUp->SetActive(wheel.isRateUp);
    _tfWinners->SetActive(!wheel.isRateUp);
    ShowPrizes();
    ShowTickets();
    if (wheel.isRateUp) ShowRateUp();
    if (wheel.hasFix) ShowGreatPrize();
    ShowBonus();
    UpdateBlog();
    UpdateHelpRedPoint();
}

void guiRoulette::ShowGreatPrize() {  // after how many turns it is sure
    // Counts within the current round: 70 turns with a prize every 60 give 10. If the setting is
    // 0, the tests here and at the bar avoid dividing by it.
    const uint turns = Me()->arrRouletteTimes[GetRoulettetype()], all = Config().uFixSSSRTimes, done = all ? turns % all : turns;
    UpdateItemSlot(Bind("fix/item"), Item::New(RouletteConfig::GREAT_PRIZE));
    _txtFix->FormatFill(done, all);
    Bind<Image>("fix/bar/fill")->SetFill(all ? float(done) / float(all) : 0);
}

void guiRoulette::ShowBonus() {  // how many turns are left to a better prize
    const Wheel& wheel = GetWheel();
    // Runs before the return below, so that a wheel without a bonus also hides the labels of the
    // others. Rows are compared by address, which works because GetWheel returns a reference into
    // the same table.
    for (const Wheel& other : s_wheels)
        if (other.bonusEach) Bind(other.bonus)->SetActive(&other == &wheel);
    if (!wheel.bonusEach) return;
    std::string limit;
    // Only strict channels add today's count and its limit; elsewhere the text stays empty.
    if (ChannelInterface::IsStrictChannel())
        limit = Format("  今日寻宝次数限制:<#17873DFF>{0}/{1}</color>",
            {Me()->uTodayShoppingRouleeteTimes, ChannelInterface::STRICT_PURCHASES});
    // With a bonus every 10 turns, 13 turns leave 10 - 3 = 7. After 20 turns it says 10, so the
    // result is never 0.
    Bind<languageSwitch>(wheel.bonus)->FormatFill(wheel.bonusEach - Me()->arrRouletteTimes[wheel.type] % wheel.bonusEach, limit);
}

static Row<const DropGroupData> GroupOf(const RouletteItem& prize) {  // of which one thing is won
    // Ids from GroupBegin upward name a group, lower ones a single item, for which this returns
    // null.
    return prize.idData >= DropTable::GroupBegin ? Tables().GetDropGroupData(prize.idData) : nullptr;
}
std::vector<Shared<Item>> guiRoulette::GetPrizes() const {
    std::vector<Shared<Item>> prizes;
    if (GetWheel().type != eRouletteTypeGodEquip) {
        for (const uint idItem : Config().listPetItem) prizes.push_back(Item::New(idItem));
        return prizes;
    }
    if (const auto row = RowOf(eRouletteTypeGodEquip))
        for (const RouletteItem& prize : row->vecItem) {
            const auto group = GroupOf(prize);
            // A group is represented by its first item, though another of its items may be won.
            prizes.push_back(Item::New(group ? group->arrItem[0] : prize.idData));
            prizes.back()->SetOverlayNum(int(prize.uAmount));
        }
    return prizes;
}
void guiRoulette::ShowPrizes() { _wheel->Show(GetPrizes()); }

void guiRoulette::ShowTickets() {
    const uint idTicket = GetTicket(), held = Mine().GetBackpack().QueryItemAmount(idTicket),
               freeAt = GetFreeSpinTime(Mine(), GetWheel().type);
    // A turn is free from the very moment freeAt is reached. The rate-up wheel has none, whatever
    // the time says.
    const bool hasFree = !GetWheel().isRateUp, isFree = hasFree && Now() >= freeAt;
    const auto ticket = Tables().GetItemData(idTicket);
    _btnFree->SetActive(isFree);
    _btnOne->SetActive(!isFree);
    _txtFree->SetActive(hasFree && !isFree);
    // The redraw at the end works out isFree again and swaps the countdown for the free button.
    if (hasFree && !isFree) _txtFree->Until(freeAt, [this] { UpdateUIInfo(); });
    for (const auto& [button, need] : {std::pair(_btnOne, 1u), {_btnTen, 10u}}) {
        button->Bind<Image>("ticket")->SetSprite(ticket ? ticket->GetIcon() : Ref<Sprite>());
        button->Bind<Label>("text(Tickets)")->SetText(guiManager::GetOverlayColorString(Format("{0}/{1}", {held, need}), held >= need));
    }
}

void guiRoulette::ShowRateUp() {
    const RateUp shown = GetRateUp(*Me(), Now());
    // When the period ends, the redraw asks GetRateUp again with the new time.
    _txtPeriod->Until(shown.until, [this] { UpdateUIInfo(); });
    Bind<Label>("rateup/text(Desc)")->SetText(guiManager::GetGameText(401));
    const auto places = Bind("rateup/pets")->Children();
    for (uint i = 0; i < std::min(places.size(), shown.pets.size()); ++i) {
        const auto pet = Tables().GetPetData(shown.pets[i]);
        if (!pet) continue;
        places[i]->Bind<Image>("icon")->SetSprite(pet->GetIcon());
        places[i]->Bind<Image>("race")->SetSprite(guiManager::GetPetRaceImg(pet->uRace));
        places[i]->Bind<Label>("text")->SetText(pet->gtName.GetText());
    }
}

using Rates = std::vector<std::pair<std::string, double>>;  // names and percent

static std::string NameOf(uint idItem) {
    const auto item = Tables().GetItemData(idItem);
    return item ? item->gtName.GetText() : "";
}
static Rates GetPetRates() {
    Rates rates;
    // The two lists belong together by position; the shorter one sets the end. Shares are
    // fractions: 0.005 becomes 0.5 percent.
    for (size_t i = 0; i < std::min(Config().listPetItem.size(), Config().listPetItemUIPercent.size()); ++i) {
        const std::string name = NameOf(Config().listPetItem[i]);
        const double percent = double(Config().listPetItemUIPercent[i]) * 100;
        // Equal names are added up into one row, so 2 and 1 percent appear as 3.
        const auto same = std::ranges::find(rates, name, &Rates::value_type::first);  // which comes in two amounts
        if (same == rates.end()) rates.emplace_back(name, percent);
        else same->second += percent;
    }
    return rates;
}
static Rates GetGearRates() {
    Rates rates;
    const auto row = RowOf(eRouletteTypeGodEquip);
    if (!row) return rates;
    for (const RouletteItem& prize : row->vecItem) {
        const auto group = GroupOf(prize);
        const std::string name = group ? std::string(group->szName) : NameOf(prize.idData);
        // The table counts in hundredths of a percent: 250 is shown as 2.5%.
        rates.emplace_back(Format("{0} ×{1}", {name, prize.uAmount}), double(prize.uDropRate) / 100);
    }
    return rates;
}

void guiRoulette::ShowRates() {
    // Both companion wheels show the same list.
    const Rates rates = GetRoulettetype() == eRouletteTypeGodEquip ? GetGearRates() : GetPetRates();
    _layerRates->Bind<uiSlots>("List")->Show(int(rates.size()), [rates](int idx, Ref<Button> row) {
        row->Bind<Label>("text(Name)")->SetText(rates[size_t(idx)].first);
        row->Bind<Label>("text(Rate)")->SetText(Format("{0:0.##}%", {rates[size_t(idx)].second}));
    });
}

void guiRoulette::OnClickRouletteFree() {
    // The fourth argument separates a free turn, 1, from one paid with tickets, 2; the third is
    // the number of turns.
    if (guiManager::CheckBagRoom()) Server().Request_Action(actionRoulette, GetRoulettetype(), 1, 1, Me()->uDiamonds);
}

void guiRoulette::OnClickRoulette(uint amount) {
    if (!guiManager::CheckBagRoom()) return;
    // Each bag must have a free slot for every turn, as the prizes are not known beforehand. Ten
    // turns with nine free slots in either bag are refused.
    if (Mine().GetBackpack().GetEmptySlotAmount() < amount || Mine().GetEquipBackpack().GetEmptySlotAmount() < amount)
        return guiManager::OnEquipmentSlotLess();
    if (guiManager::HasOrBuy(GetTicket(), amount)) Server().Request_Action(actionRoulette, GetRoulettetype(), amount, 2, Me()->uDiamonds);
}

// A wheel still locked is not due, even if a turn could be paid for.
bool guiRoulette::IsDue(const Wheel& wheel) { return Mine().IsOpen(wheel.lock) && CanSpin(Mine(), wheel.type, Now()); }
bool guiRoulette::IsRedPointLogic(uint) { return Me() && std::ranges::any_of(s_wheels, IsDue); }
void guiRoulette::UpdateHelpRedPoint() {
    // The tab's number is used directly as an index, so there may be no more tabs than rows in
    // s_wheels.
    if (IsActive() && Me()) _tabs->ShowRedPoints([](int tab) { return IsDue(s_wheels[tab]); });
}

// Who won what

void guiRoulette::TestRequestRouletteBlog() {
    constexpr uint wait = 61;
    uint& last = _arrBlogLastTime[GetRoulettetype()];
    // Each wheel has its own waiting time, so a change of tab can ask at once. With the last
    // request at 1000, 1060 is too early and 1061 is not.
    if (GetWheel().isRateUp || Now() - last < wait) return;
    Server().Request_World_Action(actionC2WRouletteBlog, GetRoulettetype());
    // Noted when the request is sent, without waiting for an answer, so quick changes of tab do
    // not repeat it.
    last = Now();
}

void guiRoulette::UpdateBlog() {
    if (!IsActive()) return;
    const uint amount = SocialCache::Instance().GetBlogAmount(GetRoulettetype());
    // The rows fetch their own text from the cache; here the list only learns how many there are.
    _list->Refresh(int(amount + BlankRows));
    _tfWinners->Bind("text(None)")->SetActive(!amount);
}

// Builds one line from the winner {0}, the prize {1}, the verb {2} and whatever should stand in
// front {3}. It is empty if the entry or its item is missing.
std::string GetBlogString(Shared<_stBlog> blog, const std::string& pre) {
    const auto data = blog ? Tables().GetItemData(blog->uData1) : nullptr;
    if (!data) return "";
    std::string prize = data->gtName.GetText();
    const char* format = "{3}<color=#0099FF>{0}</color> {2} {1}";
    // An amount of ten is matched against the companions' pieces; on a match the companion's name
    // and quality take the place of the item's name.
    if (blog->uData2 == 10) {
        for (const PetData& pet : Tables().GetPetConfig().listPetData)
            if (pet.idPieces == blog->uData1)
                prize = Format("{0} ({1})", {pet.gtName.GetText(), guiManager::GetPetQualityName(pet.uQuality)});
    } else if (blog->uData2 != 1 || data->uOverlayCnt > 1) {
        // The amount is added for several things, or for a single one that can be stacked. One
        // unstackable thing goes without.
        prize += Format(" ×{0}", {blog->uData2});
        format = "{3} <color=#0099FF>{0}</color> {2} {1}";
    }
    const uint quality = Item::New(blog->uData1)->GetItemQualityLev();
    // The name is the player's own text and is escaped, so that its characters are not read as
    // colour tags.
    return Format(format,
        {Label::Escape(blog->szName), Item::GetItemQualityTxtFill(quality, prize), Tables().GetGameTextByORG("获得了"), pre});
}

class uiBlogCell : public ListRow {
    // Called with the row's number, which may be one of the blank rows. The wheel is taken from
    // the window, so the rows follow its selected tab.
    void ScrollCellIndex(int idx) override {
        const Ref<guiRoulette> wnd = uiGameWnd::Of(Object())->Get<guiRoulette>();
        const std::string line = GetBlogString(SocialCache::Instance().GetBlogByIdx(wnd->GetRoulettetype(), idx), "");
        // Not the blank behind what would stand before it.
        Find<Label>("text")->SetText(line.substr(std::min(line.find('<'), line.size())));
    }
};

static Registered<guiRoulette, uiBlogCell> registered;

}
