#include "SocketManager.h"

namespace game {

struct SocketManager::Link {};

SocketManager::SocketManager() = default;
SocketManager::~SocketManager() = default;
bool SocketManager::IsConnected() const { return false; }
void SocketManager::Connect(const std::string&, uint) {}
void SocketManager::Close() {}
void SocketManager::SendMsg(uint, const ByteStreamBuff&) {}
void SocketManager::SendMsgBase(uint, const std::vector<uint8_t>&) {}

}
