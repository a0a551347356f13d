// The world boss: everybody strikes him for an hour each evening. He falls, and comes back stronger.
#include "actors/Challenges.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/BossCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// All players share one boss, whose life, deaths and time of return lie in the world state. A
// player asks for a fight, gets a grant, and later reports his damage, which is capped, rewarded
// and taken from the shared life. The beat of the server brings the boss back and lets rivals
// strike during the open hours. When the day changes, the ranks are saved first, and each player's
// mail is worked out from that saved list.
constexpr uint BACK_AFTER = 120, RIVALS_STRIKE = 300;

static const BossConfig& Config() { return Tables().GetBossConfig(); }
// It follows from the number of deaths, so that number must be raised before the life is filled
// again.
static uint FullLife(const WorldState& world) { return BossCache::GetWorldBossLife(world.bossDeaths); }

static bool IsThere(const PracticeServer& server) { return WorldBossHours(server.Now(), Config()).isOpen; }

// Players and rivals both come through here. The blow is cut to the life that is left, as the
// unsigned value would wrap otherwise: 800 against 500 leaves 0.
static void Strike(PracticeServer& server, const Shared<_stRankPlayerBase>& who, uint damage, uint uBestRose) {
    WorldState& world = server.ChangeWorld();
    world.bossLife -= std::min(world.bossLife, damage);
    // A bossBackAt other than 0 means that he is down and will return, which OnBeat waits for.
    if (!world.bossLife) world.bossKiller = who->szName, world.bossBackAt = server.Now() + BACK_AFTER;
    MSG_INFO_WACTION news = ActionHeader{actionWorldBossKill, who->idRole, 0, uBestRose, world.bossLife};
    news.stRoleCommon = who;
    TellAll(server, news);
}

// A fight is granted only while the boss lives. If he is down, the answer shows life 0 and today's
// count stays as it was.
static void OnFight(Session& session, const MSG_INFO_ACTION&) {
    const uint today = session.Player().ucBossWorldTodayTime;
    session.RequireOpen(eLTWorldBoss);
    Require(IsThere(session.server));
    Require(today < Config().uBossWorldPerdayMaxTimes, NO_TIMES);
    const uint life = session.server.world.bossLife;
    if (life) session.role->fights.Grant({actionWorldBossWantKill});
    session.Answer({actionWorldBossWantKill, 0, life, today + (life != 0)});
}

// This takes the grant that OnFight gave. The reward for joining is sent even if others felled the
// boss during the fight; only the strike is then left out.
static void OnEnd(Session& session, const MSG_INFO_ACTION& request) {
    session.role->fights.Take(session, actionWorldBossWantKill);
    // Both are kept from before the reward and the strike: the rise of his best is measured
    // against the one, the last blow against the other.
    const uint before = session.Player().uWorldBossMaxDamage, life = session.server.world.bossLife;
    // The client reports the damage, so it counts for no more than the boss's full life.
    const uint damage = std::min(request.uData1, FullLife(session.server.world)), best = std::max(before, damage);
    session.SendReward(actionWorldBossKill, Draw(session.Player(), Config().idWorldBossJoinReward), 0, {.uData2 = best});
    if (!life) return SendRanks(session, eRTWorldBossRank);  // others were quicker
    Strike(session.server, CardOf(session.Player(), best), damage, best - before);
    // With 300 life left, a blow of 500 was the last one and earns the second reward.
    if (damage >= life)
        session.SendReward(actionWorldBossKill, Draw(session.Player(), Config().idRewardForLastKillForWorldBoss), 0,
            {.idRole = 1, .uData2 = best});
}

static void OnCourage(Session& session, const MSG_INFO_ACTION&) {
    const uint times = session.Player().usWorldBossAddPowerTimes;
    Require(times < Config().uWorldBossAddPowerMaxTimes, NO_TIMES);
    // This must come before the answer, where the price is subtracted from an unsigned amount.
    session.RequireDiamonds(Config().uWorldBossAddPowerDiamonds);
    session.Answer({actionWorldBossAddPower, 0, times + 1, 0, session.Player().uDiamonds - Config().uWorldBossAddPowerDiamonds});
}

// Both the beat and a player's new day call this. Whichever comes first saves the ranks, and the
// later calls of that day return at once.
static void KeepDay(PracticeServer& server) {
    const uint day = Calendar::DayOf(server.Now());
    if (server.world.day == day) return;
    server.ChangeWorld().lastDamage = GetRanks(server, eRTWorldBossRank);
    server.ChangeWorld().day = day;
}

static void OnBeat(PracticeServer& server) {
    KeepDay(server);
    WorldState& world = server.ChangeWorld();
    // While he is merely down, bossBackAt isn't 0, so this doesn't revive him early.
    if (!world.bossLife && !world.bossBackAt) world.bossLife = FullLife(world);  // a new world
    if (world.bossBackAt && server.Now() >= world.bossBackAt) {
        world.bossDeaths++;
        world.bossBackAt = 0;
        world.bossLife = FullLife(world);
        for (Session* session : server.Sessions())
            if (session->isPlaying) SendRanks(*session, eRTWorldBossRank);
    }
    if (world.bossLife && IsThere(server) && server.Now() >= world.rivalStrikesAt) {
        // The first time, the old value is 0 and only the clock is set; the first rival strikes
        // 300 seconds later. A blow is 1 to 3 percent of full life but at least 1, as a life of 50
        // would round down to 0 at 1 percent.
        if (std::exchange(world.rivalStrikesAt, server.Now() + RIVALS_STRIKE))
            Strike(server, GetRivalCard(Between(1, 100)), std::max(FullLife(world) * Between(1, 3) / 100, 1u), 0);
    }
}

static void OnNewDay(Session& session, bool) {  // before his own damage begins anew
    KeepDay(session.server);
    const uint best = session.Player().uWorldBossMaxDamage;
    if (!best) return;
    const auto& last = session.server.world.lastDamage;
    const auto place = std::ranges::find(last, session.Player().idRole, [](const auto& one) { return one->idRole; });
    // If he isn't in the saved list, this is one more than its length. From there he moves down
    // past each rival with a harder blow: behind 50 entries he starts at 51, and if rivals 51 to
    // 53 hit harder, he is 54th.
    uint rank = uint(place - last.begin()) + 1;
    while (place == last.end() && rank <= RIVALS && BestBlowOfRival(rank) > best) rank++;
    // Both ends of a range belong to it. A range without a drop table sends no mail, and the loop
    // doesn't stop at the first match.
    for (size_t range = 0; range < Config().vecWorldBossRewardRange.size(); range++)
        if (rank >= Config().vecWorldBossRewardRange[range].uMin && rank <= Config().vecWorldBossRewardRange[range].uMax &&
            Has(Config().vecWorldBossRewardDropTable, range))
            SendMail(session.server, *session.role, eMailWorldBossRank, Config().vecWorldBossRewardDropTable[range]);
}

static const Feature worldBoss{
    {.actions = {{actionWorldBossWantKill, OnFight}, {actionWorldBossKill, OnEnd}, {actionWorldBossAddPower, OnCourage}},
        .newDay = OnNewDay,
        .beat = OnBeat}};

}
