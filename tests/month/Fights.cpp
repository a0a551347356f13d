// Whom he fights, and when he lets it be.
#include "Regular.h"
#include "actors/Challenges.h"
#include "actors/Duels.h"
#include "actors/Monster.h"
#include "data/BossConfig.h"
#include "data/GameTables.h"
#include "data/eLockType.h"
#include "engine/widgets.h"
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "net/Robots.h"
#include "net/ServerClock.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Road.h"
#include "ui/challenge/FightOnRoad.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static uint Power() { return Hero()->GetLasttimeCalculateFightValue(); }
static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<GameActivityManager> Arena() { return GameActivityManager::Instance(); }
static double Minute() { return Clock::RealTime() / 60; }
// The order matters: a new companion and a lost fight need a tap of their own, and only what is
// left is closed through the window. It does nothing when no result is shown.
static void CloseShow() {
    if (Gamer::Sees("image(Result)")) Input::Tap({20, 20, 0});  // a new companion is presented
    else if (Gamer::Sees("image(Lost)")) Input::Tap("Dialog(CommonShow)/image(Lost)/Button(OK)");  // the only way out of a lost fight
    else if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();
}

// Asks before it looks at the clock, so a condition that already holds gives true even with no
// time left. Otherwise it asks again each .2 seconds while the game runs on, and gives false after
// the given real seconds.
bool Regular::Await(const std::function<bool()>& isSo, double seconds) {
    for (const double end = Clock::RealTime() + seconds; !isSo();) {
        if (Clock::RealTime() > end) return false;
        _gamer.Wait(.2);
    }
    return true;
}

// Besides asking, this closes a result that is in the way. Waiting for the road therefore also
// clears the screen, and whoever needs to read a result must do so before.
bool Regular::IsOnRoad() const {
    CloseShow();
    return Hero() && Hero()->IsNotDead() && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud) &&
           !Map()->IsInGameCopy() && !Map()->Ready4Boss();
}

// Minutes are of real time. With 20 minutes he walks 15 turns, fights with minute 10 as the limit
// and walks on until minute 20. The limit is only looked at between fights, so a long fight can
// run past it.
void Regular::Play(double minutes) {
    const double begin = Minute(), end = begin + minutes;
    for (int i = 0; i < 15; ++i) Walk();  // he takes what waits
    FightAll(begin + minutes / 2);
    while (Minute() < end) Walk();
    Await([&] { return IsOnRoad(); }, 60);
}

// One turn of about three seconds. Turns are counted only on the road, so the rarer duties below
// keep their rhythm when he is held up elsewhere.
void Regular::Walk() {
    _gamer.Wait(3);
    if (!IsOnRoad()) return;
    ++_turn;
    GameKernel::Instance().SetAutoEnable(true);
    // Makes room before the backpack is full, and each fiftieth turn even when there is room.
    if (Hero()->GetEquipBackpack().GetEmptySlotAmount() < 10 || _turn % 50 == 0) Hero()->EquipDecompose(0, ~0u);
    Grow(), Claim();
    if (_turn % 3 == 0) Spend();
    if (_turn % 5 == 0) LookAtPoints();
    // Stands last, because it may take minutes and change the map under him.
    CallLevelBoss();
}

void Regular::LookAtPoints() {
    // He neither talks nor shares, raises only companions who fight, and leaves squad and supplies alone.
    constexpr std::array others = {"Chat", "Grid Menu(Role)/Button 3", "Grid Menu(Tip)/Button 5", "ExpeditionTeam",
        "Grid Menu(Tip)/Button 11"};
    const auto screen = guiManager::GetWnd(eUIFight);
    // The points are brought up to date first, or old states would be recorded.
    screen->UpdateHelpRedPoint();
    for (const auto& point : screen->GetBelow<Image>()) {
        const std::string path = point->Object()->Path();
        if (!path.ends_with("/red") || std::ranges::any_of(others, [&](const char* other) { return path.find(other) != path.npos; }))
            continue;
        // Holds the time at which a point was last seen out. A new point starts with now, a lit
        // one keeps its time and a dark one is moved to now. First seen lit at 100 and still lit
        // at 160, it has been lit for 60 seconds.
        const auto known = pointOutAt.try_emplace(path, Clock::RealTime()).first;
        if (!point->Object()->IsActive()) known->second = Clock::RealTime();
    }
}

// After a defeat he tries again only with over 3 percent more power: beaten at 10000, he needs
// 10301. What has not beaten him, or has been won since, is open at once.
bool Regular::MayTry(const std::string& name) const { return !_beatenAt.contains(name) || Power() > _beatenAt.at(name) * 103 / 100; }

// Keeps the score, with defeats at index 0 and victories at 1, and remembers the power at which he
// lost. It hands the result back, so that Fight can return it directly.
bool Regular::Note(const std::string& name, bool isWon) {
    ++fights[name][isWon];
    if (isWon) _beatenAt.erase(name);
    else _beatenAt[name] = Power();
    return isWon;
}

void Regular::CallLevelBoss() {
    const uint level = Me()->uMapLevel;
    const auto here = Tables().GetMapLevelData(level);
    uint killed = 0;  // the server's count, which he reads when he asks too early
    for (Session* session : _gamer.server.Sessions())
        if (session->isPlaying) killed = session->Player().uCMLKillMonster;
    // He stays away when the map level has no data, when it is the last one, or when too few
    // monsters are killed. With no session playing, the count is 0.
    if (!here || !Tables().GetMapLevelData(level + 1) || killed < here->GetLevelBossLimitMonster(Tables().GetVipData(Me()->ucVipLevel)))
        return;
    // The first attempt is made at any power. After a defeat he must both have grown enough for
    // MayTry and reach the power that the map level asks for.
    if (_beatenAt.contains("level bosses") && (!MayTry("level bosses") || Power() < here->uLevelLimitPower)) return;
    CallBoss();
    Await([&] { return Me()->uMapLevel != level || (Hero() && Hero()->IsDead()); }, 150);
    // A new map level is the proof of victory. Death and 150 seconds without a decision both count
    // as lost.
    Note("level bosses", Me()->uMapLevel != level);
    Await([&] { return IsOnRoad(); }, 60);
}

// For bosses who come to him on the road, so the live boss on the map tells the state and not the
// arena. start has to send for the boss. If none appears within 30 seconds, nothing is noted.
void Regular::FightOnRoad(const std::string& name, const std::function<void()>& start) {
    Await([&] { return IsOnRoad(); }, 60);
    guiManager::HideAllSystemWnd();
    start();
    if (!Await([&] { return bool(Map()->GetLiveBoss()); }, 30)) return;
    Await([&] { return !Map()->GetLiveBoss() || Hero()->IsDead(); }, 200);
    Note(name, !Hero()->IsDead());
    Await([&] { return IsOnRoad(); }, 60);
    _gamer.Wait(1);
}

// For fights in a place of their own, which the activity manager runs. Returns true only for a
// victory. If the fight does not begin within 20 seconds it returns false without a note, so the
// name is not held as beaten. Callers end their loops on false.
bool Regular::Fight(const std::string& name, const std::function<void()>& start) {
    Await([&] { return IsOnRoad(); }, 60);
    guiManager::HideAllSystemWnd();
    start();
    if (!Await([] { return Arena()->IsPlaying(); }, 20)) return false;
    GameKernel::Instance().SetAutoEnable(true);
    bool isLost = false;
    const bool isOver = Await(
        [&] {
            // Collected over the whole fight, since the picture of defeat may be gone by the time
            // the arena stops.
            isLost |= Gamer::Sees("image(Lost)");
            // Looks once more after the pause and before CloseShow, which would remove the only
            // sign of a defeat.
            if (guiManager::IsOpen(eDlgCommonShow)) _gamer.Wait(1.5), isLost |= Gamer::Sees("image(Lost)"), CloseShow();
            return !Arena()->IsPlaying();
        },
        400);
    // The result may open a little after the end, so he waits up to two seconds for it. The comma
    // keeps looking for the defeat on each round while the open window decides when to stop.
    Await([&] { return isLost |= Gamer::Sees("image(Lost)"), guiManager::IsOpen(eDlgCommonShow); }, 2);
    isLost |= Gamer::Sees("image(Lost)");
    // IsOnRoad closes the result, so isLost must be settled before this line.
    Await([&] { return IsOnRoad(); }, 60);
    guiManager::HideAllSystemWnd();
    // A fight that is not over after 400 seconds counts as lost.
    return Note(name, isOver && !isLost);
}

// until is measured in the minutes of Minute(). It is stored because the loops of the methods
// called here compare it before they start another fight.
void Regular::FightAll(double until) {
    _until = until;
    Await([&] { return IsOnRoad(); }, 60);
    FightBosses(), FightInDungeons(), FightRivals(), Travel();
    guiManager::HideAllSystemWnd();
}

// Goes through the met boss, the personal ones, the world boss and the bosses in the field. Each
// kind has its own lock and its own names for MayTry, so losing to one does not keep him from the
// others.
void Regular::FightBosses() {
    const auto& bosses = Tables().GetBossConfig();
    const auto met = bosses.GetBossData(Me()->idBossMeetBoss);
    if (met && Now() < Me()->uBossMeetPassTime && MayTry("met"))
        FightOnRoad("met", [&] {
            // Cleared as the fight starts, so that the same meeting is not taken twice. The boss
            // was looked up before, so his monster is still known.
            Me()->idBossMeetBoss = Me()->uBossMeetPassTime = 0,
            game::FightOnRoad(eRTBossMeet, met->idMonsterData, actionC2SBossMeetVS, Hero()->GetRoleId());
        });
    if (Hero()->IsOpen(eLTPersonBoss))
        for (const uint id : PersonalBosses(*Hero())) {
            const auto boss = bosses.GetBossData(id);
            const std::string name = "personal " + std::to_string(id);
            // The state is read anew each time, because a sweep or a fight changes it. Other
            // states than these two let the round pass without action.
            for (int times = 0; times < 3; ++times) {
                const PersonalBoss state = LookAtPersonal(*Hero(), *boss);
                if (state == PersonalBoss::Sweep) guiManager::AskReward(actionC2SBossPersonaSweep, id), _gamer.Wait(1);
                else if (state == PersonalBoss::Fight && MayTry(name))
                    FightOnRoad(name, [&] { game::FightOnRoad(eRTBossPersonal, boss->idMonsterData, actionC2SBossPersonalVS, boss->id); });
            }
        }
    // Ends with the day's turns, at the time limit or at the first fight that is not won.
    if (Hero()->IsOpen(eLTWorldBoss) && WorldBossHours(Now(), bosses).isOpen)
        while (Me()->ucBossWorldTodayTime < bosses.uBossWorldPerdayMaxTimes && Minute() < _until &&
               Fight("world boss", [] { Server().Request_Action(actionWorldBossWantKill); })) {}
    // Only the field bosses come after this return. Anything added below them would depend on
    // their lock too.
    if (!Hero()->IsOpen(eLTMoorBoss)) return;
    for (const BossData& row : bosses.arrBossData[eBTBossMoor]) {
        const std::string name = "field " + std::to_string(row.id);
        const auto boss = BossCache::Instance().GetMoorBoss(row.id);
        // Asked again before each of the four attempts, since the fight can use up the tickets,
        // kill the boss or leave a defeat behind.
        for (int times = 0; times < 4 && boss && boss->uHp && Hero()->GetLevel() >= row.uOpenLimitLevelOrMapLevel &&
                            Me()->uMoorBossChallengeTickets && MayTry(name);
            ++times) {
            const FieldClick click = ClickOnField(*boss, bosses, Now(), Hero()->GetRoleId());
            if (click == FieldClick::Dead || click == FieldClick::Running) break;
            // Kept from before the fight to see afterwards whether he did harm. When it is NONE,
            // the request carries LifeOf the monster instead.
            const uint life = boss->uHp;
            Fight(name, [&] {
                if (click == FieldClick::Duel) Server().Request_Action(actionMoorBossChallenge, row.id);
                else Server().Request_Action(actionMoorBossWantKill, row.id, life == NONE ? Monster::LifeOf(row.idMonsterData) : life);
            });
            // A defeat that took life from the boss was not in vain. With 5000 before and 3000
            // after, the note is erased and he may try again at the same power.
            if (boss->uHp < life) _beatenAt.erase(name);  // its wounds stay
            _gamer.Wait(5);
        }
    }
}

void Regular::FightInDungeons() {
    const auto& rules = Tables().GetAdventureConfig();
    // The lock is found by the distance from the first kind, so both enums must list the dungeons
    // in the same order.
    for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind)
        for (int times = 0; times < 6 && Hero()->IsOpen(eLockType(eLTMCMount + kind - eMCMount)); ++times) {
            const DungeonOffer offer = GetDungeonOffer(*Hero(), kind);
            // Read inside the loop, because an upgrade in the round before may have changed it.
            const uint star = Me()->arrMaterialCopymapStars[kind];
            const std::string name = "dungeon " + std::to_string(kind);
            // Upgrades are looked at before the limit of the day, so one is still taken when the
            // turns are used up.
            if (offer == DungeonOffer::Upgrade) Server().Request_Action(actionMaterialUpgradeStar, kind), _gamer.Wait(1);
            else if (Me()->arrMaterialCopymapTodayTimes[kind] >= rules.uMaterialCopyPerdayTimes) break;
            else if (offer == DungeonOffer::Sweep) Server().Request_Action(actionMaterialCopymapSweep, kind, star), _gamer.Wait(1);
            else if (!MayTry(name) || !Fight(name, [&] { Arena()->Start(MaterialBattle(kind, star)); })) break;
        }
    for (int times = 0; times < 10 && Hero()->IsOpen(eLTTrailBoss) && TrialTimesLeft(*Hero()) && Minute() < _until; ++times) {
        const TrialStep at = GetTrialStep(*Hero());
        // Five steps make a level, so level 2 with step 3 is step 13. done is the first step not
        // yet passed, and done - 1 the last that was.
        const uint step = at.level * 5 + at.step, done = Me()->usTrialStep;
        // He fights the new step while he may. After a defeat he goes back to the last passed one,
        // by sweep if his VIP level allows it, else by a fight. With nothing passed there is
        // nothing to repeat, so the loop ends.
        if (step == done && MayTry("trials")) Fight("trials", [&] { Arena()->Start(TrialBattle(step)); });
        else if (!done) break;
        else if (Me()->ucVipLevel >= rules.uTrialSweepLimitVipLevel) Server().Request_Action(actionTrialSweep, done - 1), _gamer.Wait(1);
        else if (!Fight("trials again", [&] { Arena()->Start(TrialBattle(done - 1)); })) break;
    }
    // Each victory moves the step of the tower, which is read when the fight starts. He climbs
    // until the tower is no longer due or he loses.
    for (uint tower = 0; tower < 3; ++tower)
        for (const std::string name = "tower " + std::to_string(tower + 1); IsTowerDue(*Hero(), tower, Now()) && MayTry(name);)
            if (!Fight(name, [&] { Arena()->Start(TowerBattle(tower, Me()->arrTrialTowerTodayStep[tower])); })) break;
}

// Arena first, then the beacon war, each as long as there are tickets and no defeat stands against
// it.
void Regular::FightRivals() {
    for (int times = 0; times < 8 && Hero()->IsOpen(eLTPVP) && Me()->usPVPTickets && MayTry("arena"); ++times) {
        guiManager::ShowWnd(eDlgPVP);
        // Waits until the third target and his record are there. After 15 seconds he chooses from
        // what has come.
        Await([] { return Me()->arrPVPTarget[2] && SocialCache::Instance().GetPlayerInfoFromPool(Me()->arrPVPTarget[2]); }, 15);
        Shared<_stRoleInfo> target;  // the best of those he can beat, or else the weakest
        // With power 10000 the bound is 9500. Of 9800, 9000 and 9400 he takes 9000, for a target
        // within the bound is not replaced. Of 9900, 9700 and 9800 all are above it, and the
        // weakest, 9700, stays.
        for (const uint id : Me()->arrPVPTarget)
            if (const auto one = id ? SocialCache::Instance().GetPlayerInfoFromPool(id) : nullptr;
                one && (!target || (target->uPower > Power() * 95 / 100 && one->uPower < target->uPower)))
                target = one;
        if (!target) break;
        if (!WinsAtOnce(Hero()->GetCurrentPower(), target->uPower)) {
            if (!Fight("arena", [&] { Server().Request_Action(actionPVPChallenge, target->idRole); })) break;
            continue;
        }
        // No fight is played here, so challenge and finish are sent one after the other, in this
        // order, with victory already given as the result.
        Server().Request_Action(actionPVPChallenge, target->idRole, 1),
            Server().Request_Action(actionPVPChallengeFinish, target->idRole, 1);
        _gamer.Wait(11), CloseShow(), guiManager::HideAllSystemWnd();
    }
    while (Hero()->IsOpen(eLTWPVP) && Me()->usWPVPTickets && MayTry("beacon war") && WorldPvpWeek(Now(), Tables().GetWPvpConfig()).isOpen)
        if (!Fight("beacon war", [] { Server().Request_Action(actionWPVPChallengeReq); })) break;
}

// The expedition comes first, then the underworld. Both go on from the step in his record, so a
// later call continues where he stopped.
void Regular::Travel() {
    // Worked out on each call, because every fight may cost life that is not given back for the
    // next.
    const auto life = [] { return ExpeditionLife(*Me(), uint(Hero()->GetMaxHp())); };
    if (Hero()->IsOpen(eLTExpedition)) {
        Server().Request_World_Action(actionW2CExpeditionList);
        // Without a group after 15 seconds the loop below does not start, as it asks for the group
        // again.
        Await([] { return bool(SocialCache::Instance().GetExpeditionGroup()); }, 15);
        while (
            Minute() < _until && SocialCache::Instance().GetExpeditionGroup() && life() && Me()->ucExpeditionTodayStep < EXPEDITION_PLACES)
            if (!Fight("expedition", [&] {
                    Arena()->Start(
                        ExpeditionBattle(Me()->ucExpeditionTodayStep, life(), SocialCache::Instance().GetLowestLevelValueOfExpedition(),
                            SocialCache::Instance().GetLowestFightValueOfExpedition()));
                }))
                break;
    }
    if (!Hero()->IsOpen(eLTUnderWorldEasy)) return;
    // Climbs from the easiest and stops at the first closed one, so an open type above a closed
    // one is not reached.
    uint mist = eUWTEasy;
    while (mist + 1 < eUnderWorldTypeMax && IsUnderworldOpen(*Hero(), mist + 1)) ++mist;
    // Zero means that none is chosen yet today. A type already chosen is kept, even if a harder
    // one has opened since.
    if (!Me()->ucUnderWorldTodayType) Server().Request_Action(actionUnderworldSelectType, mist), _gamer.Wait(1);
    // All targets are asked for at once and ahead of the fights, since the answers need time.
    for (const uint id : Me()->arrUnderWorldTodayTarget) SocialCache::Instance().AskForPlayer(id);
    _gamer.Wait(1);
    while (Me()->ucUnderWorldTodayType && Me()->ucUnderWorldTodayStep < 10 && MayTry("underworld")) {
        // Copied before the fight, because the record may move to the next place while it runs.
        const uint type = Me()->ucUnderWorldTodayType, place = Me()->ucUnderWorldTodayStep;
        const auto target =
            place < 9 ? SimulationRobotData(SocialCache::Instance().GetPlayerInfoFromPool(Me()->arrUnderWorldTodayTarget[place])) : nullptr;
        // Places 0 to 8 need a target and end the loop without one. Place 9, the tenth, is fought
        // without any target.
        if ((place < 9 && !target) || !Fight("underworld", [&] { Arena()->Start(UnderworldBattle(type, place, target)); })) break;
    }
}

}
