// Who wins what at which time: each challenge is fought in the client's own battles, without a display, by heroes of each
// profession as strong as players are when it opens. A challenge that can't be won then is a dead end, and the end of a ladder
// that falls on the day it opens is no goal.
#include "../playthrough/Gamer.h"
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/MapLevelData.h"
#include "data/PvpConfig.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "server/Rivals.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

namespace {

// The fighters' number is also their profession, counted from 0. A challenge passes as open if
// SOME of them win, and as a lasting goal if fewer than MOST do.
constexpr uint FIGHTERS = 3, MOST = FIGHTERS, SOME = 2;
// As strong as players are who come there: they have a little more than the road asks for
Shared<_stRoleInfo> FighterAt(uint mapLevel, uint profession) {
    // The factor falls with the level and is held at both ends: level 5 would give 1.45 and gets
    // 1.3, level 12 gives 1.24, and from level 15 on it stays at 1.15.
    const double more = std::clamp(1.6 - .03 * mapLevel, 1.15, 1.3);
    return MakeFighter(mapLevel, Whole<uint>(more * Tables().GetMapLevelData(mapLevel)->uLevelLimitPower), profession);
}

// Relies on map levels numbered from 1 without a gap, since the first missing row ends the count.
uint LastLevel() {
    uint level = 1;
    while (Tables().GetMapLevelData(level + 1)) ++level;
    return level;
}

// A negative lock asks for the hero's level alone. The last level is the answer when no earlier
// one fits, without a look at its own lock.
uint OpensAt(int lock, uint heroLevel = 0) {  // the first map level at which nothing is missing
    for (uint level = 1; level < LastLevel(); ++level) {
        // A new account and record for each level, so that nothing opened at one level carries
        // over to the next.
        Account account;
        const auto record = std::make_shared<_stPlayerData>();
        record->MakeRecords();
        // The hero is taken to be of the same level as the first monster there.
        record->uMapLevel = level, record->uLevel = Tables().GetMapLevelData(level)->arrMonster[0].uLevel;
        account.Open(record);
        if (record->uLevel >= heroLevel && (lock < 0 || account.IsOpen(eLockType(lock)))) return level;
    }
    return LastLevel();
}

class Ring {
public:
    explicit Ring(Gamer& gamer) : _gamer(gamer) {}

    using Meet = std::function<Battle(const _stRoleInfo& hero)>;
    // Starts _life anew and lets IsWon add to it, so whoever wants the sum has to read it before
    // the next call.
    uint Wins(const Meet& meet, uint mapLevel, uint fights = 1) {  // of FIGHTERS
        uint wins = 0;
        _life = 0;
        for (uint profession = 0; profession < FIGHTERS; ++profession) wins += IsWon(meet, *FighterAt(mapLevel, profession), fights);
        return wins;
    }
    void Opens(const std::string& name, uint at, const Meet& meet, uint fights = 1) {  // it can be won then, in so many fights
        const uint wins = Wins(meet, at, fights);
        // The average is taken over the winners; without one there is nothing to divide by, and 0
        // is printed.
        std::printf("%-26s | %2u | %u of %u, with %2.0f %% of their life left\n", name.c_str(), at, wins, FIGHTERS,
            wins ? 100 * _life / wins : 0);
        EXPECT_GE(wins, SOME) << name << " is a dead end";
    }
    // Two rounds of fights: at most two of three may win at the given level, and at least two must
    // on the last one.
    void Ends(const std::string& name, uint at, const Meet& meet) {  // it can be won one day, but not then
        const uint now = Wins(meet, at), later = Wins(meet, LastLevel());
        std::printf("%-26s | %2u | %u of %u, on map level %u %u\n", name.c_str(), at, now, FIGHTERS, LastLevel(), later);
        EXPECT_LT(now, MOST) << name << " is too easy";
        EXPECT_GE(later, SOME) << name << " is never won";
    }

private:
    // Puts the fighter in the hero's place, fights one battle and returns to the road. With more
    // than one fight allowed it still fights once and judges by the share of life the boss lost.
    bool IsWon(const Meet& meet, const _stRoleInfo& fighter, uint fights) {
        const Shared<_stPlayerData> record = Hero()->GetPlayerData();
        const uint id = record->idRole;
        // Replaces the part of the record that describes the role and leaves the rest of the
        // player's data. The id is overwritten too, which is why it was saved and is put back.
        static_cast<_stRoleInfo&>(*record) = fighter;
        record->idRole = id;
        Hero()->Account::Open(record);

        const Ref<GameActivityManager> fight = GameActivityManager::Instance();
        guiManager::HideAllSystemWnd();
        EXPECT_TRUE(fight->Start(meet(fighter)));
        GameKernel::Instance().SetAutoEnable(true);
        _gamer.Until("the fight", [&] { return fight->IsPlaying(); });
        bool isWon = false;
        _gamer.Until(
            "its end",
            [&] {
                // A battle that has stopped keeps the verdict of the call before, and its roles
                // are no longer asked.
                if (!fight->IsPlaying()) return true;
                const Ref<Role> boss = fight->GetLiveBoss();
                // A boss who is gone counts as fully wounded. With 750 of 1000 life left the
                // wounds are .25, enough for a win if four fights are allowed, as 4 * .25 reaches
                // 1.
                const double wounds = boss ? 1 - double(boss->GetHp()) / boss->GetMaxHp() : 1;  // which stay until the next fight
                isWon = IsDuel(fight->CurActivType()) ? !fight->GetPvPTarget() : fights * wounds >= 1;
                return isWon || fight->GetPlayer()->IsDead();
            },
            400);
        // The player may be gone once the battle is over, so he is asked for again.
        if (isWon && fight->GetPlayer()) _life += double(fight->GetPlayer()->GetHp()) / fight->GetPlayer()->GetMaxHp();
        // A win by wounds leaves the boss alive and the battle running, so it has to be ended
        // here.
        if (fight->IsPlaying()) fight->StopActivity(false, false);
        // The next fighter may start once the copy is left and both covering windows are closed.
        _gamer.Until("the road again", [&] {
            return !GameMapManager::Instance()->IsInGameCopy() && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud);
        });
        return isWon;
    }
    Gamer& _gamer;
    double _life = 0;  // what is left of the winners', added up
};

// Borrows the first trial's battle and changes its monster, so everything else about the fight is
// the same for all these bosses.
Battle Against(uint idMonster) {  // on the road or elsewhere
    Battle battle = TrialBattle(0);
    battle.idMonster = idMonster;
    return battle;
}

TEST(Challenges, CanBeWonWhenTheyOpenAndLast) {
    unsetenv("DISPLAY");
    Device device;
    device.Play([](Gamer& gamer) {
        // IsWon writes into the record of the hero in the game, so one has to have entered before
        // the first fight.
        gamer.EnterAsNewcomer();
        Ring ring(gamer);
        const AdventureConfig& adventures = Tables().GetAdventureConfig();
        const BossConfig& bosses = Tables().GetBossConfig();
        const double begin = Clock::RealTime();

        for (uint level = 5; level <= LastLevel(); level += 5)
            ring.Opens("road, boss " + std::to_string(level), level, [=](auto&) { return Against(MapLevelData::BossBegin + level); });
        // Bosses of the last type are given four fights, so a quarter of their life is enough.
        for (const auto& [type, lock, fights] :
            {std::tuple(eBTBossPersonal, eLTPersonBoss, 1u), {eBTBossMeet, eLTMeetBoss, 1u}, {eBTBossMoor, eLTMoorBoss, 4u}})
            for (const BossData& boss : bosses.arrBossData[type])
                ring.Opens(
                    Tables().GetMonsterData(boss.idMonsterData)->GetName(), OpensAt(lock, boss.uOpenLimitLevelOrMapLevel),
                    [&](auto&) { return Against(boss.idMonsterData); }, fights);
        // Five battles make a trial level: level 0 begins with battle 0, level 1 with battle 5,
        // and the very last is 5 * uTrialLevelMax - 1.
        for (uint level = 0; level < adventures.uTrialLevelMax; ++level)
            ring.Opens("trials, level " + std::to_string(level + 1), OpensAt(eLTTrailBoss, adventures.vecTrialLevelLimitPlayerLevel[level]),
                [=](auto&) { return TrialBattle(5 * level); });
        ring.Ends("trials, the last", OpensAt(eLTTrailBoss), [&](auto&) { return TrialBattle(5 * adventures.uTrialLevelMax - 1); });
        // The locks follow the order of the dungeon types, counted from 1, so type 1 belongs to
        // eLTMCMount itself. Dungeons of type eMCGodEquipment are asked for by their lock alone.
        for (const MaterialCopymapData& dungeon : adventures.vecMaterialCopymapData)
            ring.Opens(dungeon.gtName.GetText() + " " + std::to_string(dungeon.uStar),
                OpensAt(eLTMCMount + int(dungeon.uType) - 1, dungeon.uType == eMCGodEquipment ? 0 : dungeon.uUpgradeNeedPlayerLevel),
                [&](auto&) { return MaterialBattle(dungeon.uType, dungeon.uStar); });
        for (uint tower = 0; tower < 3; ++tower) {
            const std::string name = "tower " + std::to_string(tower + 1);
            ring.Opens(name, OpensAt(eLTTrialTowerMount + int(tower)), [=](auto&) { return TowerBattle(tower, 0); });
            ring.Ends(name + ", the top", OpensAt(eLTTrialTowerMount + int(tower)),
                [&, tower](auto&) { return TowerBattle(tower, adventures.uTrialTowerMaxlLevel - 1); });
        }
        const auto camp = [](uint step) {
            // Multiplied before it is divided, to lose less: a power of 1234 gives 1110, while the
            // other order would give 1107.
            return [step](const _stRoleInfo& hero) { return ExpeditionBattle(step, ~0u, hero.uLevel, hero.uPower * 9 / 10); };
        };
        ring.Opens("expedition", OpensAt(eLTExpedition), camp(0));
        for (uint mist = eUWTEasy; mist < eUnderWorldTypeMax; ++mist) {
            const std::string name = "underworld " + std::to_string(mist);
            const uint opens = OpensAt(eLTUnderWorldEasy + int(mist) - 1);
            ring.Opens(name, opens,
                [&](auto&) { return UnderworldBattle(mist, 0, GetRival(adventures.arrUnderWorldLevelRankRange[mist][0][1])); });
            ring.Opens(name + ", its boss", opens, [=](auto&) { return UnderworldBattle(mist, 9, nullptr); });
        }
        ring.Opens("arena", OpensAt(eLTPVP), [](auto&) { return Duel(GetRival(RIVALS), false); });
        const auto& ladder = Tables().GetWPvpConfig().vecPVPLevel;
        // Every fifth row is tried. The rival depends on the power of the hero who fights, so he
        // is chosen when the battle is made.
        for (size_t row = 0; row < ladder.size(); row += 5)
            ring.Opens("world's duels, " + ladder[row].gtName.GetText(), OpensAt(eLTWPVP),
                [=](const _stRoleInfo& hero) { return Duel(GetRival(RivalInDuels(hero.uPower, row)), true); });
        constexpr uint likeRivals = 100;  // whose strikes take a hundredth of his life
        ring.Opens("world boss", OpensAt(eLTWorldBoss), [](auto&) { return WorldBossBattle(BossCache::GetWorldBossLife(0)); }, likeRivals);
        std::printf("%.0f minutes of fights\n", (Clock::RealTime() - begin) / 60);
    });
}

}
