// The ranks: heroes among the rivals; and the full record of anybody in them.
#include "actors/Strength.h"
#include "app/Number.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "net/Enumerations.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// Builds the ranks out of stored heroes and rivals. KeyOfRival gives a rival the number he is
// sorted by, GetRivals keeps the finished rival lists for the day, GetRanks adds the heroes, sorts
// and cuts, and SendRanks packs the message. A key of 0 keeps hero or rival out of a list. In
// eRTPVPRank the key is the place itself, so there the smallest comes first.
static uint KeyOfRival(uint type, uint place) {
    const uint power = PowerOfRival(place);
    switch (type) {
    case eRTPowerRank: return power;
    case eRTLevelRank: return GetRivalCard(place)->uLevel;
    case eRTPetRank: return power / 3 + 5000;  // about what their teams have
    case eRTMapLevelRank: return GetRival(place)->uMapLevel;
    // Falls with the place, in a big stage every 25: place 1 gets 41,219,800, place 25 gets
    // 31,215,000, place 100 gets 11,200,000. The division is unsigned, so from place 125 on 4 -
    // place / 25 would wrap; GetRivals ends at 100.
    case eRTWPVPRank: return 10'000'000 * std::max(1u, 4 - place / 25) + 1'200'000 + 200 * (100 - std::min(place, 100u));
    case eRTPVPRank: return place;
    case eRTWorldBossRank: return BestBlowOfRival(place);
    case eRTHunterRank:
    case eRTTodayIAPDiamondRank:
    case eRTTodayConsumeDiamondRank: return 0;
    default: return power / 20;  // of one line or look
    }
}

// What the client shows of the first ones: a companion, a mount's look
static Shared<_stRankPlayerBase> ShowLook(Shared<_stRankPlayerBase> card, uint type, const _stRoleInfo& role) {
    // Writes into the card it is given and hands the same one back, so it needs a card made for
    // this list.
    if (type == eRTPetRank) card->uKeyExt1 = role.arrPet[0]->id;
    if (type != eRTMountRank) return card;
    const AdvancedConfig& mount = Tables().GetAdvancedConfig(eAdvancedMount);
    card->uKeyExt1 = role.arrSkin[eSkinMount]->idSkinInstall;
    card->uKeyExt2 = role.arrAdvancedViewId[eAdvancedMount];
    // With neither a skin nor a view chosen, the best view of the mount's step is shown instead of
    // nothing.
    if (!card->uKeyExt1 && !card->uKeyExt2)
        card->uKeyExt2 = mount.GetBestView(role.arrAdvanced[eAdvancedMount]->GetStepLev(mount.uAdvancedStarsPerStep));
    return card;
}

// Limits both the rivals that are made and the merged list that is sent.
constexpr uint LONGEST_LIST = 100;

// They are the same all day, and it takes long to make some of them.
static const Records<_stRankPlayerBase>& GetRivals(PracticeServer& server, uint type) {
    auto& [days, lists] = server.rivals;
    // The exchange stores today and returns the day of the lists, so they are dropped once, at the
    // first request of a new day.
    if (std::exchange(days, GetRivalDays()) != GetRivalDays()) lists.clear();
    // isNew is true for the first request of a type. A list that came out empty is remembered as
    // well and isn't tried again until the next day.
    const auto [list, isNew] = lists.try_emplace(type);
    // Just these two show a look, which needs the rival's full record besides his card.
    const bool isLook = type == eRTPetRank || type == eRTMountRank;
    for (uint place = 1; isNew && place <= LONGEST_LIST; place++)
        if (const uint key = KeyOfRival(type, place))
            list->second.push_back(isLook ? ShowLook(GetRivalCard(place, key), type, *GetRival(place)) : GetRivalCard(place, key));
    return list->second;
}

Records<_stRankPlayerBase> GetRanks(PracticeServer& server, uint type) {
    // Last week's duels are a finished list, kept by the world and not merged again.
    if (type == eRTRankWPVPRankPreweek) return server.world.lastDuels;
    Records<_stRankPlayerBase> ranked;
    const bool isDaily = type == eRTWorldBossRank || type == eRTTodayIAPDiamondRank || type == eRTTodayConsumeDiamondRank;
    // Without this a hero last seen on day 9 would stand in the list of day 10 with his old damage
    // or diamonds. Duels go by the week, the others by the day.
    const auto isOver = [&](const _stPlayerData& hero) {  // his record still tells of that day or week
        if (type == eRTWPVPRank) return Calendar::WeekOf(hero.uLastOnlineTime) < server.world.week;
        return isDaily && Calendar::DayOf(hero.uLastOnlineTime) < server.world.day;
    };
    for (const StoredRole& role : server.Roles().All())
        if (const uint key = isOver(*role.data) ? 0 : GetRankKey(type, *role.data))
            ranked.push_back(ShowLook(CardOf(*role.data, key), type, *role.data));
    // Among duel places a hero pushes out the rival on his place: with a hero on 7, the rival with
    // key 7 is left out, so that no place appears twice.
    for (const auto& rival : GetRivals(server, type))
        if (type != eRTPVPRank || !server.Roles().OnPlace(rival->uKeyValue)) ranked.push_back(rival);
    // Stable, and the heroes were added first: on equal keys a hero stands before a rival.
    std::ranges::stable_sort(ranked,
        [type](const auto& a, const auto& b) { return type == eRTPVPRank ? a->uKeyValue < b->uKeyValue : a->uKeyValue > b->uKeyValue; });
    // Cut after sorting, or good rivals at the end of the unsorted list would be lost.
    if (ranked.size() > LONGEST_LIST) ranked.resize(LONGEST_LIST);
    return ranked;
}

void SendRanks(Session& session, uint type) {
    Records<_stRankPlayerBase> ranked = GetRanks(session.server, type);
    MSG_INFO_RANK_LIST message;
    message.ucRankType = uint8_t(type);
    // The killer's row comes on top of the cut list, so this rank can have 101 rows.
    if (type == eRTWorldBossRank) {  // the first row is his last killer
        const auto killer = std::make_shared<_stRankPlayerBase>();
        killer->szName = session.server.world.bossKiller;
        ranked.insert(ranked.begin(), killer);
        message.uData1 = session.server.world.bossDeaths;
        message.uData2 = session.server.world.bossLife;
    }
    // Counted after the killer's row is in and before the list is moved away, which would leave
    // nothing to count.
    message.uAmount = uint(ranked.size());
    message.listRankInfo = std::move(ranked);
    session.Send(MSG_RANK, message);
}

static void OnList(Session& session, const MSG_INFO_WACTION& request) {
    Require(request.uData1 <= eRTRankMax);
    SendRanks(session, request.uData1);
}

static void OnRecord(Session& session, const MSG_INFO_WACTION& request) {
    MSG_INFO_WACTION message;
    message.stRoleInfo = GetRecord(session.server, request.uData1);
    // An id of 0 tells the client that there is no such record. The assignment touches just the
    // header, so the record set above stays.
    static_cast<ActionHeader&>(message) = {actionWRequestPlayerInfo, message.stRoleInfo ? request.uData1 : 0};
    session.Send(MSG_WACTION, message);
}

static const Feature ranks{{.worldActions = {{actionWRankList, OnList}, {actionWRequestPlayerInfo, OnRecord}}}};

}
