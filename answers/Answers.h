#pragma once
// What messages of the server do to the hero and then to the windows. Each domain has a file and is connected once, by the client.

namespace game {

void ConnectLinkAnswers();  // the link itself, login, role list, entering the game
void ConnectMailAnswers();

}
