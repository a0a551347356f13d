#pragma once
// The hero's record here and on the server.
#include "../playthrough/Gamer.h"
#include "../record_bytes.h"
#include "net/GameRounds.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

inline Session* Playing(Gamer& gamer) {
    for (Session* session : gamer.server.Sessions())
        if (session->isPlaying) return session;
    return nullptr;
}

inline void ExpectSameRecord(Gamer& gamer, const std::string& when) {
    std::string here, there;
    for (int i = 0; i < 50 && (i == 0 || here != there); i++) {  // he may kill somebody meanwhile
        GameRounds::Instance().TellKills();
        gamer.Wait(.1);
        // That of a kill while a new level was on its way comes with the next one.
        Hero()->GetPlayerData()->uExp = Playing(gamer)->Player().uExp;
        here = Bytes(*Hero(), false), there = Bytes(Playing(gamer)->Hero(), false);
    }
    const size_t at = size_t(std::mismatch(here.begin(), here.end(), there.begin(), there.end()).first - here.begin());
    EXPECT_TRUE(here == there) << when << ": byte " << at << " of " << here.size() << " and " << there.size();
}

}
