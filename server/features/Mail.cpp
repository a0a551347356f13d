// Letters with gifts: a hero finds some when he comes first.
#include "server/Mail.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/WelfareConfig.h"
#include "net/Enumerations.h"
#include "net/actions/Social.h"
#include "server/Loot.h"
#include <nlohmann/json.hpp>

namespace game {

// Keeps each role's letters, sends them and hands out their gifts. SendMail is the way in for
// other features: it stores a letter and shows it at once if the role has a session, otherwise the
// list sent on entering brings it. Client requests to read, take or delete all go through OnMail,
// which looks only among the role's own letters.
static const std::string WELCOME =
    R"({"cnt":"欢迎来到雾岭","cnc":"烽火还亮着，这就够了。\n附上一点路上用的东西。","ent":"Welcome to Mistridge","enc":"One beacon still burns. That is enough.\nHere is something for the road."})";

static void Tell(Session& session, eMailAction action, const Records<_stMailInfo>& mails) {
    constexpr size_t most = 1000;  // that one message can carry; who opens no letter for a month may have more
    // The test for the first round lets an empty list go out as one empty message. With 2300
    // letters there are three messages, of 1000, 1000 and 300.
    for (size_t at = 0; !at || at < mails.size(); at += most) {
        MSG_INFO_MAIL message;
        message.ucAction = action;
        message.listMailHeader.assign(mails.begin() + long(at), mails.begin() + long(std::min(at + most, mails.size())));
        message.idMailUnionAmount = uint(message.listMailHeader.size());
        session.Send(MSG_MAIL, message);
    }
}

void SendMail(PracticeServer& server, StoredRole& role, eMailType type, uint idDropTable, std::string text) {
    const auto mail = std::make_shared<_stMailInfo>();
    // Numbers rise and aren't used again after a letter is deleted. The first is 1, so an
    // idLastMail of 0 means that he has never had one.
    mail->idMail = ++role.idLastMail;
    mail->uCreateTime = server.Now();
    mail->ucType = type;
    mail->idDropTable = idDropTable;
    (mail->isDynamicContext() ? mail->szContext : mail->szTitle) = std::move(text);
    role.mails.push_back(mail);
    role.isChanged = true;
    if (Session* session = server.SessionOf(role.data->idRole)) Tell(*session, actionMailNew, {mail});
}

static bool HasGift(const Shared<_stMailInfo>& mail) { return mail->idDropTable && mail->ucFlag != eMFGet; }

// Never while he plays, for he sees it.
static void MakeRoom(Records<_stMailInfo>& mails, uint now) {
    std::erase_if(mails, [now](const auto& mail) { return now >= mail->uCreateTime + mail->LIFE; });
    // The oldest letter without a gift goes first, as new ones are added at the end. If only
    // letters with gifts are left, the list stays longer than MOST.
    while (mails.size() > _stMailInfo::MOST) {
        const auto empty = std::ranges::find_if_not(mails, HasGift);
        if (empty == mails.end()) return;
        mails.erase(empty);
    }
}

static void OnEnter(Session& session) {
    StoredRole& role = *session.role;
    MakeRoom(role.mails, session.server.Now());
    // Sent before the welcome letters are made: SendMail tells of each by itself, and a later list
    // would bring them twice.
    Tell(session, actionMailList, role.mails);
    if (role.idLastMail) return;
    SendMail(session.server, role, eMailFromTheCampfire);
    SendMail(session.server, role, eMailSupplies, Tables().GetWelfareConfig().idLuckTreeGiftboxDroptableBegin);
    SendMail(session.server, role, eMailTypeSystem, Tables().GetGameConfig().arrDayMissionRewardBeginID, WELCOME);
}

// A letter has an English and a Chinese side; who reads traditional Chinese finds it on the latter.
static std::string WrittenFor(const Session& session, const std::string& letter) {
    // Parsing is told not to throw, so text that isn't JSON, such as an empty one, comes back as
    // it is.
    auto texts = nlohmann::ordered_json::parse(letter, nullptr, false);
    if (session.language != "ChineseTraditional" || !texts.is_object()) return letter;
    for (const char* side : {"cnt", "cnc"}) texts[side] = session.Say(texts.value(side, ""));
    return texts.dump();
}

static void OnMail(Session& session, std::string_view payload) {
    MSG_INFO_MAIL request;
    request.ReadRequest(payload);
    if (!session.role) return;
    auto& mails = session.role->mails;
    const auto mail = std::ranges::find(mails, request.idMailUnionAmount, &_stMailInfo::idMail);
    if (mail == mails.end()) return;
    switch (request.ucAction) {
    case actionMailGetContext:
        // The request is used as the answer, so action and number go back as they came.
        request.szContext = WrittenFor(session, (*mail)->szContext);
        // Only a new letter becomes read; one whose gift is taken keeps that mark, or the gift
        // could be taken again.
        if ((*mail)->ucFlag == eMFNew) (*mail)->ucFlag = eMFRead;
        session.Send(MSG_MAIL, request);
        break;
    case actionC2SMailGetItem:
        // Refuses letters without a gift and those already emptied. The mark is set before the
        // reward is sent, so a repeated request stops here.
        if (!HasGift(*mail)) return;
        (*mail)->ucFlag = eMFGet;
        session.SendReward(actionMailGetItem, Draw(session.Player(), (*mail)->idDropTable), 0, {.idRole = (*mail)->idMail});
        break;
    // Deletes without asking for a gift still inside, which is then gone with the letter.
    case actionC2SMailDelete: mails.erase(mail); break;
    }
}

static const Feature mail{{.messages = {{MSG_MAIL, OnMail}}, .enter = OnEnter}};

}
