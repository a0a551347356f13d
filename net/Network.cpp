#include "Network.h"

namespace game {

void Network::Connect(uint) {}
void Network::AutoReconnect() {}
void Network::ConnectAgain() {}
void Network::ConnectLocalServer() {}
void Network::Process() {}
void Network::Request_Login() {}
void Network::Delay_Request_Login() {}

}
