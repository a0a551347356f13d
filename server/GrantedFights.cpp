#include "GrantedFights.h"
#include "PracticeServer.h"
#include "actors/Challenges.h"
#include "actors/Duels.h"
#include "data/AdvancedConfig.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"

namespace game {

void GrantedFights::OnLogin(_stPlayerData& player) {
    _ofYesterday.clear();
    if (std::exchange(_isTicketBack, true)) return;
    switch (_last.usAction) {
    case actionPVPChallenge: player.usPVPTickets++; break;
    case actionWPVPChallengeReq: player.usWPVPTickets++; break;
    case actionMoorBossWantKill:
    case actionMoorBossChallenge: player.uMoorBossChallengeTickets++; break;
    case actionWorldBossWantKill: player.ucBossWorldTodayTime -= player.ucBossWorldTodayTime != 0; break;
    }
}

static void PayAgain(Session& session, const ActionHeader& duel) {
    constexpr uint countdown = 6;  // before that nobody has won
    const _stPlayerData& player = session.Player();
    const bool isArena = duel.usAction == actionPVPChallenge;
    Require(isArena ? player.usPVPTickets : duel.usAction == actionWPVPChallengeReq && player.usWPVPTickets);
    Require(session.server.Now() >= duel.uData1 + countdown);
    session.Answer(isArena
                       ? ActionHeader{actionPVPBuyTicket, 0, player.usPVPTickets - 1u, player.uDiamonds, player.usTodayPVPBuyTimes}
                       : ActionHeader{actionWPVPBuyTicket, player.uWPVPLastTicketAddTime, 1, player.usWPVPTickets - 1u, player.uDiamonds});
}

ActionHeader GrantedFights::Take(Session& session, uint action) {
    Require(_last.usAction == action);
    if (_isTicketBack) PayAgain(session, _last);
    return std::exchange(_last, {});
}

void GrantedFights::OnMidnight(const Session& session) {
    constexpr uint moment = 5;  // so long ago it was still the other day
    const _stPlayerData& player = session.Player();
    const uint mist = player.ucUnderWorldTodayType, place = player.ucUnderWorldTodayStep;
    _ofYesterday.clear();
    if (mist && place < UNDERWORLD_PLACES) _ofYesterday.push_back({actionUnderworldGetReward, 0, mist, place});
    if (player.uExpeditionTodayScore && player.uExpeditionTodayHPLeave)
        _ofYesterday.push_back({actionExpeditionChallengeFinish, 0, player.ucExpeditionTodayStep});
    for (uint tower = 0; tower < eAdvancedTypeMax; ++tower)
        if (IsTowerDue(session.Hero(), tower, session.server.Now() - moment))
            _ofYesterday.push_back({actionGetTrialTowerReward, 0, tower, player.arrTrialTowerTodayStep[tower]});
}

bool GrantedFights::TakeOfYesterday(uint action, uint uData1, uint uData2) {
    return std::erase_if(_ofYesterday,
        [=](const ActionHeader& won) { return won.usAction == action && won.uData1 == uData1 && won.uData2 == uData2; });
}

void GrantedFights::Write(ByteStreamBuff& stream) const {  // one whose ticket is back costs nothing when the server starts anew
    for (const uint word : {uint(_last.usAction), _last.idRole, _last.uData1}) stream.Write_uInt(IsFighting() ? word : 0);
}

}
