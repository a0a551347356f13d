/*
 * Turns mail messages from the server into finished mails and keeps them ordered by creation time.
 * A header becomes a mail whose title and text come from the game's text tables; a dynamic mail
 * gets only a general title until its text arrives in a later message, matched to it by id. Each
 * handled message ends in one onMail, raised after the list has changed, so listeners read the new
 * state.
 */
#include "MailCache.h"
#include "Network.h"
#include "actions/Social.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "app/ExchangeSort.h"
#include "app/Format.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/MonsterData.h"
#include "engine/widgets.h"
#include <charconv>
#include <nlohmann/json.hpp>

namespace game {

// Of kind n the title is the text 900 + 2n and the content the one after it.
constexpr uint TITLES = 900, DYNAMIC_TITLE = 938, FOOTER = 2015;

static std::string Text(uint id) { return Tables().GetGameText(id); }
static bool NamesSomebody(uint type) {
    return type == eMailGuildJoined || type == eMailGuildLeft || type == eMailNewFriend || type == eMailPlaceLost;
}

static void AddFooter(_stMailInfo& mail) {
    if (!ChannelInterface::IsChinaChannel()) mail.szContext += " " + Text(FOOTER);
}

// An empty id leaves idBoss at 1 and so names that boss. Otherwise the whole string must be a
// number: "12" is looked up, while "12x" stops early and gives an empty name, as does a boss or
// monster without a row.
static std::string NameOfBoss(const std::string& id) {  // "": there is none
    uint idBoss = 1;
    const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), idBoss);
    if (!id.empty() && (error != std::errc() || end != id.data() + id.size())) return {};
    const Row<const BossData> boss = Tables().GetBossConfig().GetBossData(idBoss);
    const Row<const MonsterData> monster = boss ? Tables().GetMonsterData(boss->idMonsterData) : nullptr;
    return monster ? monster->GetName() : "";
}

static Shared<_stMailInfo> Compose(const _stMailHeader& header) {
    const Shared<_stMailInfo> mail = std::make_shared<_stMailInfo>();
    mail->Set(header);
    mail->szTitle = Label::Escape(header.szTitle);
    if (mail->isDynamicContext()) {
        mail->szTitle = Text(DYNAMIC_TITLE);
        return mail;  // its text comes when it is opened
    }
    const uint title = TITLES + 2 * mail->ucType;
    const std::string name = mail->ucType == eMailFieldBoss ? NameOfBoss(mail->szTitle) : NamesSomebody(mail->ucType) ? mail->szTitle : "";
    // Kind 5 would take title 910 and content 911. A field boss without a name skips this and
    // keeps the title the server sent.
    if (mail->ucType != eMailFieldBoss || !name.empty()) {
        mail->szContext = Format(Text(title + 1), {name});
        mail->szTitle = Text(title);
    }
    AddFooter(*mail);
    return mail;
}

// {"cnt": title, "cnc": text, "ent": title, "enc": text} in Chinese and English; anything else is the text itself.
// Markup in it is shown as it stands; the game's own texts keep theirs.
static void TakeText(_stMailInfo& mail, const std::string& received) {
    mail.szContext = Label::Escape(received);
    if (!received.starts_with("{\"cnt")) return;
    // With exceptions turned off, broken JSON gives a discarded value, which is no object and
    // fails the test below; the escaped text set above then stays.
    const auto texts = nlohmann::json::parse(received, nullptr, false);
    const uint language = Tables().GetLanguageCode();
    const bool isChinese = language == 2 || language == 3;
    const char *title = isChinese ? "cnt" : "ent", *text = isChinese ? "cnc" : "enc";
    if (!texts.is_object() || !texts.contains(title) || !texts[title].is_string() || !texts.contains(text) || !texts[text].is_string())
        return;
    mail.szTitle = Label::Escape(texts[title].get<std::string>());
    mail.szContext = Label::Escape(texts[text].get<std::string>());
    // Joined after the escaping, so that the markup of the game's own text still works.
    if (mail.ucType == eMailCooHolidaySmall || mail.ucType == eMailCooHolidayBig) mail.szContext += Text(TITLES + 2 * mail.ucType + 1);
}

void MailCache::OnMsgCallback_Mail(const MSG_INFO_MAIL& message) {
    switch (message.ucAction) {
    case actionMailList:
    case actionMailNew:
        // Both actions only add; the mails already held are not cleared first.
        for (const Shared<_stMailHeader>& header : message.listMailHeader) AddMail(Compose(*header));
        if (message.ucAction == actionMailNew) AudioManager::PlayUI("getprise");
        break;
    case actionMailGetContext:
        if (const Shared<_stMailInfo> mail = GetMail(message.idMailUnionAmount)) {
            TakeText(*mail, message.szContext);
            // TakeText sets the text anew, so the footer has to come after it.
            AddFooter(*mail);
        }
        break;
    default: return;
    }
    onMail(message.ucAction);
}

void MailCache::AddMail(Shared<_stMailInfo> mail) {
    ExchangeInsert(_listMail, std::move(mail), [](const auto& a, const auto& b) { return a->uCreateTime > b->uCreateTime; });
}
Shared<_stMailInfo> MailCache::GetMail(uint idMail) const { return ByField(_listMail, &_stMailInfo::idMail, idMail); }
Shared<_stMailInfo> MailCache::GetMailByIdx(uint idx) const { return ByIndex(_listMail, idx); }

void MailCache::DeleteMail(uint idMail) {
    const Shared<_stMailInfo> mail = GetMail(idMail);
    // An id that is not in the list sends nothing to the server.
    if (!mail) return;
    EraseFirst(_listMail, mail);
    Network::Instance()->Request_Mail_Action(actionC2SMailDelete, idMail);
}

}
