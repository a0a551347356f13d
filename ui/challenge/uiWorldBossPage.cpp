// The boss of the world: everybody strikes him in his hours, and the best damage counts.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "actors/GlobalFunctions.h"
#include "app/Pace.h"
#include "data/MonsterData.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "guiBoss.h"
#include "net/BossCache.h"
#include "net/RankCache.h"
#include "net/actions/Challenges.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "uiBossView.h"

namespace game {

static const BossConfig& Config() { return Tables().GetBossConfig(); }
static Span Hours() { return WorldBossHours(Now(), Config()); }
// Taking the smaller of the two keeps the unsigned subtraction from wrapping. With a limit of 5, a
// count of 3 leaves 2, and a count of 7 is cut to 5 and leaves 0 instead of a huge number.
static uint TimesLeft() {
    const uint most = Config().uBossWorldPerdayMaxTimes, today = Me()->ucBossWorldTodayTime;
    return most - std::min(most, today);
}

// UpdatePage fills the whole page and ends with ShowLife and ShowHours. OnFrame repeats the hours
// alone, so the clock runs on between updates while life, rewards and rank keep what the last
// UpdatePage gave them.
class uiWorldBossPage : public uiPage {
    void OnLoad() override;
    void OnFrame() override {
        if (Each(.2)) ShowHours();
    }
    void UpdatePage() override;
    // The order matters for the life: 0 there means dead only once the info has come, so the info
    // is asked for first. Without it the page is not due, though ShowLife would draw the boss as
    // alive.
    bool IsDue() override {
        return Mine().IsOpen(eLTWorldBoss) && BossCache::Instance().IsWorldBossInfoGet() && BossCache::Instance().GetWorldBossHP() &&
               TimesLeft() && Hours().isOpen;
    }
    void ShowHours();
    void ShowLife();
    void OnClickWorldBossChallenge();

    Ref<uiBossView> _boss = Bind("boss");
    Ref<Image> _imgFace = Bind("image(Face)/icon");
    Ref<SceneObject> _tfBar = Bind("Bar(HP)"), _tfKilled = Bind("text(KO)");
    // Members are initialized in the order they are declared, so _tfBar has to stay above this
    // line and the next, which look for their parts below it.
    Ref<Image> _imgBar = _tfBar->Bind("fill");
    Ref<Label> _txtLife = _tfBar->Bind("text(value)"), _txtPercent = _tfBar->Bind("text(percent)"), _txtLastKiller = Bind("text(Last)");
    Ref<languageSwitch> _txtBegin = Bind("text(Begin)"), _txtEnd = Bind("text(End)"), _txtTimes = Bind("text(TodayLeaveTimes)");
    Ref<Label> _txtDamage = Bind("text(TodayDamage)"), _txtRank = Bind("text(TodayRank)");
    std::vector<Ref<Button>> _arrTopReward = Bind("top")->GetBelow<Button>(), _arrLastReward = Bind("last")->GetBelow<Button>(),
                             _arrJoinReward = Bind("join")->GetBelow<Button>();
    Ref<Button> _btnChallenge = Bind("Button(Challenge)");
};
static Registered<uiWorldBossPage> registered;

void uiWorldBossPage::OnLoad() {
    _btnChallenge->OnClick([this] { OnClickWorldBossChallenge(); });
    Bind<Button>("Button(Rank)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonRank, eRTWorldBossRank); });
    Bind<Button>("Button(RewardInfo)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonRankReward, eDlgBoss, 0); });
    Bind<Button>("Button(Info)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonHelp, eDlgBoss, eBossWorld); });
}

void uiWorldBossPage::UpdatePage() {
    const auto row = Config().GetWorldBossData();
    const auto monster = row ? Tables().GetMonsterData(row->idMonsterData) : nullptr;
    // With no boss row or no monster for it, the page keeps what it showed before, life and hours
    // included.
    if (!monster) return;
    _imgFace->SetSprite(monster->GetIcon());
    _boss->Show(monster->id, BossCache::Instance().GetWorldBossLevel());
    const auto& rankRewards = Config().vecWorldBossRewardDropTable;
    // Only the first entry of the rank rewards is shown here, and an empty table leaves the slots
    // as they are.
    if (!rankRewards.empty()) Wnd()->UpdateRewardSlot(rankRewards[0], _arrTopReward, true, 1, true);
    Wnd()->UpdateRewardSlot(Config().idRewardForLastKillForWorldBoss, _arrLastReward, true, 1, true);
    Wnd()->UpdateRewardSlot(Config().idWorldBossJoinReward, _arrJoinReward);
    const uint rank = RankCache::Instance().GetMyRankInRankList(eRTWorldBossRank);
    _txtDamage->SetText(std::to_string(Me()->uWorldBossMaxDamage));
    _txtRank->SetText(guiManager::GetRankText(rank));
    _txtTimes->FormatFill(TimesLeft());
    ShowLife();
    ShowHours();
}

// Tells three states apart. Before the info has come the bar is full, the texts are empty and the
// boss counts as alive, so the button stays. With life left, the real numbers are shown. At 0 the
// button and the times give way to the killed sign.
void uiWorldBossPage::ShowLife() {
    const bool isKnown = BossCache::Instance().IsWorldBossInfoGet();
    const uint life = BossCache::Instance().GetWorldBossHP(), whole = BossCache::Instance().GetWorldBossTotalHP();
    const bool isAlive = !isKnown || life;
    _imgBar->SetFill(!isKnown ? 1 : whole ? float(life) / float(whole) : 0);
    _txtLife->SetText(isKnown ? std::to_string(life) : "");
    // The product is made in 64 bits, since a 32-bit one would overflow above a life of 42949672.
    // The division rounds down: 5 of 1000 shows 0% although he still lives.
    _txtPercent->SetText(isKnown && whole ? Format("{0}%", {uint64_t(life) * 100 / whole}) : "");
    _txtLastKiller->SetText(isKnown ? Label::Escape(BossCache::Instance().GetWorldBossLastKiller()) : "");
    _btnChallenge->SetActive(isAlive);
    _txtTimes->SetActive(isAlive);
    _tfKilled->SetActive(!isAlive);
}

// One time left serves both texts: up to the end while he can be fought, otherwise up to the next
// beginning. The bar is hidden outside the hours, whereas ShowLife alone decides about the button.
void uiWorldBossPage::ShowHours() {
    const auto [isOpen, left] = Hours();
    _tfBar->SetActive(isOpen);
    _txtEnd->SetActive(isOpen);
    _txtBegin->SetActive(!isOpen);
    (isOpen ? _txtEnd : _txtBegin)->FormatFill(GlobalFunctions::FormatLeaveTime(left, true));
}

void uiWorldBossPage::OnClickWorldBossChallenge() {
    const auto wnd = guiManager::GetWnd<guiBoss>();
    // Me() has to be tested before TimesLeft, which reads the player without asking whether there
    // is one.
    if (!Me() || wnd->IsClickTooEarly()) return;
    if (!TimesLeft()) return guiManager::ShowTip(Red, guiManager::GetGameText(158));
    if (!guiManager::CheckReadyToFight()) return;
    if (!Hours().isOpen) guiManager::ShowTip(Red, guiManager::GetGameText(279));
    // The window is told before the request leaves; it is the same window that was asked above
    // whether this click comes too early.
    wnd->OnAsked();
    Server().Request_Action(actionWorldBossWantKill);
}

}
