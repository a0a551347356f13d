// The road of the main map: waves, what their monsters leave, bosses, and the next level.
#include "server/Rounds.h"
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "app/Number.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/eMoneyType.h"
#include "server/Loot.h"
#include "server/Mail.h"

namespace game {

// Rounds are rolled in full before they are fought: SendRound fixes coins, experience and items
// for each monster, stores the round in the role and sends it to the client. The client later
// reports an area index and a kill mask, and Settle pays from the stored copy, so a report names
// monsters and not amounts. A round is known by its uSpawnTime; role.round is the current one of
// the road, role.earlier holds replaced rounds and those of survival. Handlers settle what was
// fought before they choose what comes next, because that choice reads the kill count and masks
// which settling changes.
static const std::string FIRST_VICTORY =
    R"({"cnt":"首胜","cnc":"首领倒下了，路又长了一段。这是你应得的。","ent":"First victory","enc":"The boss has fallen, and the road goes on. You have earned this."})";
constexpr uint MOST_IN_WAVE = 32;  // that its mask tells apart
constexpr uint SURVIVORS = 5;        // as many as the place of such fights has room for
constexpr size_t MOST_EARLIER = 8;   // rounds of which he may still tell: the link can break again and again
constexpr uint SHORTEST_WAVE = 1, AHEAD = 10;  // seconds

// Returns a copy, so a caller can keep it while the player moves on to another level.
static MapLevelData LevelOf(uint uMapLevel) {  // without tables a small one
    if (const Row<const MapLevelData> level = Tables().GetMapLevelData(uMapLevel)) return *level;
    MapLevelData level;
    level.uLevel = uMapLevel;
    level.idScene = level.idArea = 1;
    level.uAreaMonsterMin = level.uAreaMonsterMax = 2;
    level.uBossLimitKill = 4;
    for (uint slot = 0; slot < level.arrMonster.size(); slot++) {
        MonsterData& monster = level.arrMonster[slot];
        // Keeps the made-up ids distinct from level to level: for level 7 the boss is 100007 and
        // slots 0 to 2 give 200021 to 200023, while level 8 starts at 200024. IsLevelBossDead
        // relies on bosses of different levels having different ids.
        monster.id = slot == MapLevelData::eMLIBoss ? 100000 + uMapLevel : 200000 + 3 * uMapLevel + slot;
        monster.uKillExpMin = monster.uKillExpMax = 5;
        monster.uCoinMin = monster.uCoinMax = 6;
    }
    return level;
}

static void AddWornPiece(Records<_stEquipItem>& items, _stPlayerData& player, const MapLevelData& level) {
    // The lower of two limits holds: a player of level 30 on a map whose first monster is level 12
    // gets gear up to 24, and one of level 10 gets gear up to 10.
    const std::vector<uint> gear = GearUpTo(std::min(player.uLevel, 2 * level.arrMonster[0].uLevel));
    if (gear.empty()) return;
    const uint draw = Between(1, 100);
    // Of 100 draws, 45 give no attribute, 35 one, 15 two and 5 three.
    const int attributes = draw <= 45 ? 0 : draw <= 80 ? 1 : draw <= 95 ? 2 : 3;
    items.push_back(MakeItem(player, gear[Between(0, uint(gear.size()) - 1)], 1, attributes));
}

// The ranges are rolled here once. Settle later pays exactly these numbers, so both sides reach
// the same sum without another roll.
static Shared<_stSpawnInfo> Spawn(const MonsterData& monster) {
    const auto spawn = std::make_shared<_stSpawnInfo>();
    spawn->idMonster = monster.id;
    spawn->uCoin = Between(monster.uCoinMin, monster.uCoinMax);
    spawn->uExp = Between(monster.uKillExpMin, monster.uKillExpMax);
    return spawn;
}

// What he drops goes into the bag as it is, where money would be worth nothing: coins are paid by his death, the rest follows it.
static Shared<_stAreaInfo> BossArea(StoredRole& role, const MonsterData& boss) {
    const auto area = std::make_shared<_stAreaInfo>();
    _stSpawnInfo& spawn = *area->listSpawnInfo.emplace_back(Spawn(boss));
    // One store serves all bosses of a role. Money from a boss that was not beaten has to go
    // before the new one's is put in, or it would be paid along with it.
    role.bossMoney.clear();
    for (const auto& item : Draw(*role.data, boss.idDropTable)) {
        // Ids up to and including eMoneyPasscardScore are taken for money, all higher ones for
        // things that fit into a bag.
        const bool isMoney = item->idData <= eMoneyPasscardScore;
        // A boss that rolled 50 coins and also drops a stack of 200 ends with uCoin 250, which
        // Settle pays as one sum.
        if (item->idData == eMoneyCoin) spawn.uCoin += item->GetOverlayNum();
        else (isMoney ? role.bossMoney : spawn.listItemData).push_back(item);
    }
    return area;
}

static Shared<_stAreaInfo> Wave(StoredRole& role, const MapLevelData& level, bool isSurvival) {
    const auto area = std::make_shared<_stAreaInfo>();
    // The number is drawn once, at the start of the loop. The clamp guarantees at least one
    // monster even for a table range of zero, which back() below depends on, and at most 32,
    // because the kill mask has one bit for each.
    for (uint monsters = isSurvival ? SURVIVORS : Between(level.uAreaMonsterMin, level.uAreaMonsterMax);
        area->listSpawnInfo.size() < std::clamp(monsters, 1u, MOST_IN_WAVE);)
        area->listSpawnInfo.push_back(Spawn(level.arrMonster[Between(0, 2)]));
    // The wave's items hang on its last monster, so they are paid when that one is reported dead
    // and not with the first kill.
    Records<_stEquipItem>& items = area->listSpawnInfo.back()->listItemData;
    const auto forging = Tables().GetStrengthenData(eEquipTypeWeapon, 0);
    // A survival wave always brings the item that the first strengthening of a weapon consumes; a
    // wave of the road brings it half the time.
    if (forging && (isSurvival || Chance(50))) items.push_back(MakeItem(*role.data, forging->idUpgradeConsumeItem));
    // A client keeps even what has no room.
    if (Chance(30) && role.account->GetEquipBackpack().GetEmptySlotAmount()) AddWornPiece(items, *role.data, level);
    return area;
}

// It tells rounds apart, and none begins before the last one could have been fought.
static uint NextSpawnTime(const StoredRole& role, uint now) {
    // Both have to be looked at, because a survival round goes straight into earlier and leaves
    // role.round as it was. A last round from second 1000 with three areas puts the next at 1003
    // or later, even if it is asked for at 1001.
    for (const auto& last : {role.round, role.earlier.empty() ? nullptr : role.earlier.back()})
        if (last) now = std::max(now, last->uSpawnTime + SHORTEST_WAVE * uint(last->listAreaInfo.size()));
    return now;
}

static void Remember(StoredRole& role, const Shared<_stRoundInfo>& round) {
    const bool isElsewhere = round->uType == eRTSurvival;  // that of the road waits for him
    // A survival round is filed at once and role.round stays; any other round takes that place and
    // the one before it is filed. On the very first round there is nothing before it, and nothing
    // is filed.
    if (const auto before = isElsewhere ? round : std::exchange(role.round, round)) role.earlier.push_back(before);
    // The oldest goes first. A report that names it afterwards finds no round and pays nothing.
    if (role.earlier.size() > MOST_EARLIER) role.earlier.erase(role.earlier.begin());
}

// A given boss row decides the content whatever the type says; without one, eRTBossLevel brings
// the boss of the level, and other types bring two or three waves. The type still matters in every
// case, since Remember and Settle act on it.
void SendRound(Session& session, eRoundType type, Row<const BossData> boss) {
    StoredRole& role = *session.role;
    const MapLevelData level = LevelOf(role.data->uMapLevel);
    MSG_INFO_ROUND message;
    _stRoundInfo& round = *message.stRoundInfo;
    round.uSpawnTime = NextSpawnTime(role, session.server.Now());
    message.uAction = round.uType = type;
    message.uMapLev = role.data->uMapLevel;
    message.idScene = level.idScene;
    message.idArea = level.idArea;
    if (boss) round.listAreaInfo.push_back(BossArea(role, *Tables().GetMonsterData(boss->idMonsterData)));
    else if (type == eRTBossLevel) round.listAreaInfo.push_back(BossArea(role, level.arrMonster[MapLevelData::eMLIBoss]));
    else
        for (uint waves = Between(2, 3); waves; waves--) round.listAreaInfo.push_back(Wave(role, level, type == eRTSurvival));
    // The role keeps the very object that the message holds, so later payments are made from what
    // the client was sent. It enters with its masks untouched, and Settle marks the dead in it.
    Remember(role, message.stRoundInfo);
    session.Send(MSG_ROUND, message);
}

static bool IsLevelCleared(const _stPlayerData& player) {
    // The limit takes in the VIP row as well, so it is worked out at each call and not kept.
    return player.uCMLKillMonster >= LevelOf(player.uMapLevel).GetLevelBossLimitMonster(Tables().GetVipData(player.ucVipLevel));
}

static void OnBossFallen(Session& session, eRoundType type, uint idMonster, bool isCounted) {
    // The exchange empties the store as it pays, so the money can't go out a second time.
    if (!session.role->bossMoney.empty()) session.SendReward(actionIdelEquipmentDrop, std::exchange(session.role->bossMoney, {}));
    if (type != eRTBossLevel) return OnBossDead(session, type, idMonster);
    _stPlayerData& player = session.Player();
    // In a counted round only the record is raised, for the client has added the chest itself.
    // Otherwise the new total goes out with an answer: 3 when he held 2.
    const uint chest = MapLevelData::GetGhostChest(player.uMapLevel), held = player.arrGhostChestAmount[chest] + 1;
    if (isCounted) player.arrGhostChestAmount[chest] = held;
    else session.SendReward(actionOpenGhostChest, {}, 0, {.idRole = chest, .uData2 = held, .uData3 = player.uGhostChestScores});
}

// Each monster pays once. The masks of the server's own copy hold who has paid. The client did the same sums when it fell;
// but a fall from before the login is told too late for the account that he then got.
static void Settle(Session& session, _stRoundInfo& round, uint idx, uint uKillMask) {
    // NextSpawnTime can put starts ahead of the clock when rounds are asked for quickly. At second
    // 1000 a round that starts at 1010 is still paid, one that starts at 1011 is not.
    if (round.uSpawnTime > session.server.Now() + AHEAD) return;  // nobody is that quick
    _stPlayerData& player = session.Player();
    // Rounds since the login change only the record here; older ones go out as rewards, so that
    // the client learns of them.
    const bool isCounted = round.uSpawnTime >= session.firstRound;
    uint coins = 0, exp = 0;
    Records<_stEquipItem> items;
    for (uint i = 0; i <= idx; i++) {
        _stAreaInfo& area = *round.listAreaInfo[i];
        // Bits without a monster and monsters already paid are cut away. Take two areas of three
        // monsters, the first with mask 001 paid: a report of idx 1 and mask 101 pays 110 in the
        // first area and 101 in the second.
        const uint dead = (i < idx ? ~0u : uKillMask) & FullMask(area) & ~area.uKillIDXMask;  // an area begins when the one before is done
        // The dead are marked before anything is paid, so a repeated report finds no new bits and
        // pays nothing.
        area.uKillIDXMask |= dead;
        for (uint spawn = 0; spawn < area.listSpawnInfo.size(); spawn++) {
            if (!IsSet(dead, spawn)) continue;
            const _stSpawnInfo& monster = *area.listSpawnInfo[spawn];
            if (isCounted) {
                // The sum is made in 64 bits, so it can't wrap round before Limit brings it back
                // into the range of a uint.
                player.uCoin = Limit<uint>(uint64_t(player.uCoin) + monster.uCoin);
                player.uExp = Limit<uint>(uint64_t(player.uExp) + monster.uExp);
                for (const auto& item : monster.listItemData) session.role->account->AddItem(item);
            } else {
                // Gathered over all areas and sent after the loop, as one reward and not one for
                // each monster.
                coins += monster.uCoin, exp += monster.uExp;
                items.insert(items.end(), monster.listItemData.begin(), monster.listItemData.end());
            }
            // With more, the client would count from the start.
            if (round.uType == eRTNormal && !IsLevelCleared(player)) player.uCMLKillMonster++;
            // Survival monsters neither bring the level's boss nearer nor count as bosses. Every
            // other type apart from the normal one is treated as a boss fight.
            if (round.uType != eRTNormal && round.uType != eRTSurvival)
                OnBossFallen(session, eRoundType(round.uType), monster.idMonster, isCounted);
        }
    }
    if (coins || !items.empty()) session.SendReward(actionIdelEquipmentDrop, std::move(items), coins);
    // In a counted round exp is 0 here, as it went straight into uExp; the call is made all the
    // same.
    session.SendLevel(exp, exp > 0);
}

static bool SettleCurrent(Session& session, uint idx, uint uKillMask) {  // whether the round is over
    // A reference of its own keeps the round alive, even if role.round is replaced while the
    // deaths are being settled.
    const Shared<_stRoundInfo> round = session.role->round;
    if (!round || !Has(round->listAreaInfo, idx)) return false;
    Settle(session, *round, idx, uKillMask);
    // Being over takes both the last area and every monster in it dead. The areas before need no
    // look, since Settle has marked them in full.
    return idx + 1 == round->listAreaInfo.size() && round->listAreaInfo[idx]->uKillIDXMask == FullMask(*round->listAreaInfo[idx]);
}

static Shared<_stRoundInfo> FindEarlier(const StoredRole& role, uint uSpawnTime) {
    return ByField(role.earlier, &_stRoundInfo::uSpawnTime, uSpawnTime);
}

// The request carries the area in uData1, the kill mask in uData2 and the round's start in uData3.
// True is returned only for the current round: a late one is paid, but must not set off another
// next round.
bool SettleNamed(Session& session, const MSG_INFO_ACTION& request) {
    const StoredRole& role = *session.role;
    if (role.round && role.round->uSpawnTime == request.uData3) return SettleCurrent(session, request.uData1, request.uData2);
    const auto round = FindEarlier(role, request.uData3);  // told after the next one had begun, or fought elsewhere
    if (round && Has(round->listAreaInfo, request.uData1)) Settle(session, *round, request.uData1, request.uData2);
    return false;
}

static void OnLevelBoss(Session& session, const MSG_INFO_ACTION& request) {
    // The kills in this request may be the last ones needed, so they have to count before the rest
    // is worked out.
    SettleNamed(session, request);
    const uint left = KillsUntilBoss(session.Player(), LevelOf(session.Player().uMapLevel));
    if (!left) return SendRound(session, eRTBossLevel);
    session.SendTip("再击败{0}个敌人，首领才会现身", {left});
    SendRound(session, eRTNormal);  // his client waits for a boss
}

static bool IsLevelBossDead(const _stPlayerData& player, const Shared<_stRoundInfo>& round) {  // of his present level
    // The area holds a single boss, so any bit in its mask means that he is dead.
    if (!round || round->uType != eRTBossLevel || !round->listAreaInfo[0]->uKillIDXMask) return false;
    // The ids are compared because the beaten boss of a level already left can still be among the
    // remembered rounds.
    return round->listAreaInfo[0]->listSpawnInfo[0]->idMonster == LevelOf(player.uMapLevel).arrMonster[MapLevelData::eMLIBoss].id;
}

static void OnNextLevel(Session& session, const MSG_INFO_ACTION&) {
    _stPlayerData& player = session.Player();
    const MapLevelData level = LevelOf(player.uMapLevel);
    const bool hasBoss = level.arrMonster[MapLevelData::eMLIBoss].id;
    // A level with a boss asks for his death; one whose boss id is 0 asks for the number of kills
    // alone. A request that comes too soon gets no answer here.
    if (hasBoss ? !IsLevelBossDead(player, session.role->round) : !IsLevelCleared(player)) return;
    // Has to come before EnterMapLevel, because it looks up the level that he is leaving.
    if (const uint idReward = GetFirstVictoryReward(player, player.uMapLevel))
        SendMail(session.server, *session.role, eMailTypeSystem, idReward, FIRST_VICTORY);
    // Behind the last level there is no row. He then stays where he is, while the count starts
    // again and the road goes on.
    if (const uint next = player.uMapLevel + 1; Tables().GetMapLevelData(next)) session.Hero().EnterMapLevel(next);
    player.uCMLKillMonster = 0;
    SendRound(session, eRTNormal);
}

static void OnFinishRound(Session& session, const MSG_INFO_ACTION& request) {
    StoredRole& role = *session.role;
    const auto earlier = FindEarlier(role, request.uData3);
    // The state is taken before and after settling, so that only a boss who died through this very
    // report leads onward, not one known to be dead already.
    const bool wasDead = IsLevelBossDead(*role.data, earlier), isOver = SettleNamed(session, request);
    if (!wasDead && IsLevelBossDead(*role.data, earlier)) {  // he fell while the link was lost
        // OnNextLevel looks for the dead boss in role.round, so the earlier round has to be put
        // back there first.
        role.round = earlier;
        return OnNextLevel(session, request);
    }
    if (!isOver || role.round->uType == eRTBossLevel) return;  // behind a level's boss lies the next level
    SendRound(session, eRTNormal);
    // Both rounds go out one after the other. Remember files the survival round apart, so the
    // normal one just sent stays current.
    if (Settings::Number("practice.survival") == 1) SendRound(session, eRTSurvival);
}

static void OnRevive(Session& session, const MSG_INFO_ACTION& request) {
    // This settles the current round without comparing its start time, unlike the handlers that go
    // through SettleNamed.
    SettleCurrent(session, request.uData1, request.uData2);
    if (IsLevelBossDead(session.Player(), session.role->round)) OnNextLevel(session, request);  // they fell together
    else SendRound(session, eRTNormal);
}

static void SendHeartbeat(Session& session) {
    MSG_INFO_FEEL message;
    message.uTime = session.server.Now();
    message.uFPower = session.server.TopPower();
    session.Send(MSG_FEEL, message);
}

static void OnHeartbeat(Session& session, std::string_view) {
    // Before a role is loaded the message is passed over without an answer.
    if (session.role) SendHeartbeat(session);
}

static void OnEnter(Session& session) {
    SendHeartbeat(session);
    if (IsLevelBossDead(session.Player(), session.role->round)) OnNextLevel(session, {});  // his link was lost before he could ask
    else SendRound(session, eRTNormal);
    // Set only after a round was sent. All rounds kept from before start earlier, so Settle pays
    // those as rewards and counts the ones from here on.
    session.firstRound = session.role->round->uSpawnTime;
}

static const Feature rounds{{
    .actions = {{actionC2SFinishRound, OnFinishRound}, {actionC2SBossLevelVS, OnLevelBoss}, {actionC2SNextLevel, OnNextLevel},
        {actionC2SRelive, OnRevive}},
    .messages = {{MSG_FEEL, OnHeartbeat}},
    .enter = OnEnter,
}};

}
