/*
 * Lets go of the singletons that hold what the client knows of a server, in the order listed,
 * GameKernel first and BossCache last.
 */
#pragma once
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/GuildCache.h"
#include "net/MailCache.h"
#include "net/RankCache.h"
#include "net/ServerClock.h"
#include "net/SocialCache.h"

namespace game {

template <class... Part> void Release() { (Part::ReleaseInstance(), ...); }
inline void ReleaseServerState() {  // the client knows of no server
    Release<GameKernel, ServerClock, GameRounds, MailCache, RankCache, GuildCache, SocialCache, BossCache>();
}

}
