/*
 * Sets the game's clock and then fills MailCache with six mails, newest first, through the same
 * callbacks that take messages.
 */
#pragma once
// Mails as the server sends them.
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"

namespace game {

inline void AddMails() {
    MSG_INFO_FEEL clock;
    // One reading serves both the clock message and the creation times, so the ages come out as
    // listed: mail 3, at 90000 seconds, is a day and an hour old.
    const uint now = clock.uTime = uint(Clock::UnixTime());
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    MSG_INFO_MAIL list;
    list.ucAction = actionMailList;
    const struct {
        uint id, age, type, flag, drops;
    } mails[] = {{1, 600, 4, eMFNew, 2001}, {2, 7200, 24, eMFNew, 1002}, {3, 90000, 14, eMFRead, 1003}, {4, 400000, 5, eMFGet, 1001},
        {5, 500000, 17, eMFRead, 0}, {6, 2600000, 6, eMFNew, 0}};
    for (auto& m : mails) {
        auto header = std::make_shared<_stMailHeader>();
        header->idMail = m.id, header->uCreateTime = now - m.age, header->ucType = uint8_t(m.type), header->ucFlag = uint8_t(m.flag),
        header->idDropTable = m.drops;
        header->szTitle = "白<#ff0000>石";
        list.listMailHeader.push_back(header);
    }
    MailCache::Instance().OnMsgCallback_Mail(list);
}

}
