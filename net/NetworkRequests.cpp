#include "Network.h"

namespace game {

void Network::Request_SelectRole(uint) {}
void Network::Request_NewRole(std::string_view, uint, uint, uint) {}
void Network::Request_Action(uint, uint, uint, uint, uint, std::string_view, uint) {}
void Network::Request_Action(uint, const std::vector<uint>&, uint, uint, uint) {}
void Network::Request_Action_CreateGuild(const _stGuildCreateInfo&) {}
void Network::Request_Action_ChangeName(const _stNameInfo&) {}
void Network::Request_Action_VSBOSS(uint, uint, uint, uint, uint) {}
void Network::Request_Action_EnterNextMapLevel(uint) {}
void Network::Request_World_Action(uint, uint, uint, uint, uint, std::string_view, uint) {}
void Network::Request_Mail_Action(uint, uint) {}
void Network::Request_Chat(uint, uint, std::string_view, std::string_view, uint) {}
void Network::Request_Feel(uint, uint) {}

}
