/*
 * Turns the game's wishes into messages to the server and keeps watch over their answers. Plain
 * actions are noted in _unanswered by their five words, which holds back a repeat until OnAnswer
 * or a sign of life releases them; other requests go through Ask, which times the server's
 * silence. When Process finds something late, AskForSign sends a question whose answer shows that
 * earlier requests were heard. Selecting and creating a role use Await instead, since the game
 * can't go on without the answer.
 */
#include "Enumerations.h"
#include "GameRounds.h"
#include "Messages.h"
#include "Network.h"
#include "SocketManager.h"
#include "actions/Challenges.h"
#include "actions/Duels.h"
#include "actions/Growth.h"
#include "actions/Guild.h"
#include "actions/Link.h"
#include "actions/Market.h"
#include "actions/Road.h"
#include "app/Settings.h"
#include "engine/device.h"

namespace game {

static void Send(uint command, const ByteStreamBuff& stream) { SocketManager::Instance().SendMsg(command, stream); }

static ActionHeader Words(uint uAction, uint idRole, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0) {
    return {uint16_t(uAction), idRole, uData1, uData2, uData3};
}

void Network::Request_SelectRole(uint idRole) {
    MSG_INFO_ROLE message;
    message.uAction = eSelectRole;
    message.stRoleRegInfo.idRole = idRole;
    Await(MSG_ROUND);
    Send(MSG_ROLE, message.Buff());
}

void Network::Request_NewRole(std::string_view name, uint ucFace, uint ucProfession, uint ucHead) {
    if (_uAwaited == ANY_ANSWER) return;  // a second tap would hear that his own hero has taken the name
    MSG_INFO_ROLE message;
    message.uAction = eNewRole;
    _stRoleRegInfo& role = message.stRoleRegInfo;
    role.ucFace = uint8_t(ucFace);
    role.ucProfession = uint8_t(ucProfession);
    role.ucHead = uint8_t(ucHead);
    role.szName = name;
    role.szSNSKey = Settings::Text("account.platformKey");
    Await(ANY_ANSWER);  // the heroes, or why not
    Send(MSG_ROLE, message.Buff());
}

static bool IsFight(uint action) {  // that the server grants
    constexpr uint fights[] = {actionPVPChallenge, actionWPVPChallengeReq, actionMoorBossWantKill, actionMoorBossChallenge,
        actionWorldBossWantKill};
    return std::ranges::count(fights, action) != 0;
}
// An action without an answer would stay in _unanswered until the next sign and block its own
// repeat, so MayAsk lets these through unnoted.
static bool IsAnswered(uint action) {
    constexpr uint silent[] = {actionC2SXPMode, actionActiveConditionLimitPack, actionChangeFace};
    return !std::ranges::count(silent, action);
}
// Not a mere question: for an answered action, a yes also notes the words. After {A, 1, 0, 0, 7}
// the same five are refused, while {A, 2, 0, 0, 7} passes. A fight is refused while one of another
// action is due, and the short-circuit then leaves no entry behind.
bool Network::MayAsk(const std::array<uint, 5>& words) {
    if (!IsAnswered(words[0])) return true;
    const bool isOtherFightDue = IsFight(words[0]) && std::ranges::any_of(_unanswered, [&](const auto& one) {
        return one.first[0] != words[0] && IsFight(one.first[0]);
    });
    // Only one of two can be fought, and the other's price would be lost.
    return !isOtherFightDue && _unanswered.try_emplace(words, Clock::Time()).second;
}
void Network::OnAnswer(uint uAction) {
    if (uAction <= actionReloginFailed) return _unanswered.clear();  // refused
    // The reward is the answer to actionRoulette. All entries of the action are released, whatever
    // their data.
    const uint asked = uAction == actionRouletteReward ? uint(actionRoulette) : uAction;
    std::erase_if(_unanswered, [asked](const auto& one) { return one.first[0] == asked; });
}

void Network::Ask(uint command, const ByteStreamBuff& stream) {
    // Keeps the earliest time: asked at 5.0 and again at 6.5, the silence is late at 7.0, not at
    // 8.5.
    if (!_fSilentSince) _fSilentSince = Clock::Time();
    Send(command, stream);
}

// Each login asks for it, so it is known whether this server answers, and it changes nothing. Some answer no heartbeat.
constexpr uint SIGN_OF_LIFE = actionWCMoorBossInfo;

void Network::AskForSign() {
    // Zeroed entries still block repeats but are no longer late; what is asked from here on gets a
    // real time and outlives this sign.
    for (auto& [words, askedAt] : _unanswered) askedAt = 0;
    Await(SIGN);
    Request_World_Action(SIGN_OF_LIFE);
}
void Network::OnWorldAnswer(uint uAction) {
    if (uAction != SIGN_OF_LIFE) return;
    _isSignKnown = true;
    // With two signs due, the first answer takes the count to 1 and stops here; the second takes
    // it to 0 and goes on to clear the zeroed entries.
    if (_uSignsDue && --_uSignsDue) return;  // this one was asked for earlier
    if (_uAwaited == SIGN) _uAwaited = 0;
    std::erase_if(_unanswered, [](const auto& one) { return !one.second; });  // some refusals say nothing
}

void Network::Request_Action(uint uAction, uint uData1, uint uData2, uint uData3, uint idRole, std::string_view text, uint uTextFixLen) {
    if (uAction != actionC2SFinishRound && uAction != actionC2SRelive) {  // these tell by themselves how far the round is
        // Text is not among the five words, so two different texts would look alike; requests with
        // a fixed text length are not noted.
        if (!uTextFixLen && !MayAsk({uAction, uData1, uData2, uData3, idRole})) return;
        // In real seconds: after a TellAndGoOn at 100, an action at 103 tells new kills, and one
        // at 106 goes through TellAndGoOn again.
        if (Clock::RealTime() - _fLastFinishRoundMsgTime > 5) {
            _fLastFinishRoundMsgTime = Clock::RealTime();
            GameRounds::Instance().TellAndGoOn();
        } else {
            GameRounds::Instance().TellNewKills();
        }
    }
    const MSG_INFO_ACTION message = Words(uAction, idRole, uData1, uData2, uData3);
    Send(MSG_ACTION, uTextFixLen ? message.Buff2(text, uTextFixLen) : message.Buff());
}

void Network::Request_Action(uint uAction, const std::vector<uint>& listData, uint uData2, uint uData3, uint idRole) {
    // For the list {5, 8} the noted word is 5, while the message carries the count 2 as uData1 and
    // the list behind it.
    if (!MayAsk({uAction, listData.empty() ? 0 : listData[0], uData2, uData3, idRole})) return;  // what is listed first is asked for once
    GameRounds::Instance().TellNewKills();
    const MSG_INFO_ACTION message = Words(uAction, idRole, uint(listData.size()), uData2, uData3);
    Send(MSG_ACTION, message.Buff(List<uint>(listData.begin(), listData.end())));
}

void Network::Request_Action_CreateGuild(const _stGuildCreateInfo& info) {
    Ask(MSG_ACTION, MSG_INFO_ACTION(Words(actionGuildCreate, 0)).Buff3(info));
}

void Network::Request_Action_ChangeName(const _stNameInfo& info) {
    Ask(MSG_ACTION, MSG_INFO_ACTION(Words(actionChangeName, 0)).Buff4(info));
}

void Network::Request_Action_VSBOSS(uint action, uint idRole, uint uRoundIDX, uint uKillMask, uint uSpawnTime) {
    // The message itself carries these values, so they are marked as told before it leaves; it
    // bypasses Request_Action and its TellNewKills.
    GameRounds::Instance().untold.OnTold({uRoundIDX, uKillMask, uSpawnTime});
    Ask(MSG_ACTION, MSG_INFO_ACTION(Words(action, idRole, uRoundIDX, uKillMask, uSpawnTime)).Buff());
}

void Network::Request_Action_EnterNextMapLevel(uint idRole) { Ask(MSG_ACTION, MSG_INFO_ACTION(Words(actionC2SNextLevel, idRole)).Buff()); }

void Network::Request_World_Action(uint uAction, uint uData1, uint uData2, uint uData3, uint idRole, std::string_view text,
    uint uTextFixLen) {
    // Counted here, so that a caller other than AskForSign is included; its answer looks the same.
    if (uAction == SIGN_OF_LIFE) ++_uSignsDue;
    const MSG_INFO_WACTION message = Words(uAction, idRole, uData1, uData2, uData3);
    Ask(MSG_WACTION, uTextFixLen ? message.Buff2(text, uTextFixLen) : message.Buff());
}

void Network::Request_Mail_Action(uint action, uint idMail) {
    MSG_INFO_MAIL message;
    message.ucAction = uint8_t(action);
    message.idMailUnionAmount = idMail;
    Ask(MSG_MAIL, message.Buff());
}

void Network::Request_Chat(uint idTalker, uint uChannel, std::string_view text, std::string_view szTalker, uint idTarget) {
    MSG_INFO_TALK message;
    message.ucChannel = uint8_t(uChannel);
    message.listTalkInfo.push_back(
        std::make_shared<_stTalkInfo>(idTalker, idTarget, Application::SystemLanguage(), std::string(szTalker), std::string(text)));
    Ask(MSG_WTALK, message.Buff());
}

void Network::Request_Feel(uint uT, uint uPower) {
    MSG_INFO_FEEL message;
    message.uTime = uT;
    message.uFPower = uPower;
    Ask(MSG_FEEL, message.Buff());
}

}
