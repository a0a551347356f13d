/*
 * Calls to the windows end here without effect until Use replaces s_nothing with a real object.
 */
#include "IGameWindows.h"

namespace game {

static IGameWindows s_nothing;
IGameWindows* IGameWindows::s_instance = &s_nothing;

void IGameWindows::ShowTip(const std::string&, Color) {}
void IGameWindows::ShowWnd(uint, bool) {}
void IGameWindows::Open(uint, int, uint, uint) {}
void IGameWindows::ShowPage(uint, int) {}

}
