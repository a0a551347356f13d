#pragma once
// What the server writes to its players.
#include "PracticeServer.h"
#include "net/actions/Social.h"

namespace game {

// To a hero who may be away. The kind says what it is about; only a dynamic one has a text of its own, others may name somebody.
void SendMail(PracticeServer& server, StoredRole& role, eMailType type, uint idDropTable = 0, std::string text = {});

}
