#include "IGameWindows.h"

namespace game {

static IGameWindows s_nothing;
IGameWindows* IGameWindows::s_instance = &s_nothing;

void IGameWindows::ShowHeroDamageTip(Point, int) {}
void IGameWindows::ShowMonsterPhysicalDamageTip(Point, int, bool) {}
void IGameWindows::ShowMonsterMagicalDamageTip(Point, int, bool) {}
void IGameWindows::ShowHPAddedText(Point, int) {}
void IGameWindows::ShowStatusTip(Point, Ref<Sprite>, const std::string&) {}
void IGameWindows::ShowTip(const std::string&, Color) {}
void IGameWindows::ShowWnd(uint, bool) {}
void IGameWindows::ShowPage(uint, int) {}

}
