/*
 * Sets up camera, sound, screen and graphics when the root starts, then turns the device's pause
 * and focus calls into the report of a long absence. Graphics quality and the random source are
 * static and also serve callers without a root. What others must react to leaves through the
 * events of the class.
 */
#include "GameApplication.h"
#include "AudioManager.h"
#include "ChannelInterface.h"
#include "Number.h"
#include "engine/device.h"
#include "engine/scene.h"
#include "engine/widgets.h"
#include <algorithm>
#include <utility>

namespace game {

static constexpr const char* s_graphic = "QVGAME_ZELPH_SETTING_GRAPHIC";  // 0 to 2
static constexpr const char* s_levels[] = {"Low", "Medium", "High"};

Random& GameApplication::GetRandom() {
    // Seeded at the first call with a number from 0 to 999; later calls go on with the same
    // sequence.
    static Random random(uint64_t(Clock::UnixTime() * 1000) % 1000);
    return random;
}

uint GameApplication::GetBitsMask(uint idx) { return Bit(idx); }
bool GameApplication::IsCN() { return ChannelInterface::IsCN(); }

void GameApplication::Init() {
    _mainCamera = Find("Main Camera");
    // Must come before PlayMusic, since nothing sounds until the layers are created.
    AudioManager::Create();
    Screen::KeepAwake(true);
    SettingGraphicQuality();
    AudioManager::PlayMusic("musiclogin");
    Screen::SetVerticalSync(false);
    Screen::SetFrameRate(60);
}

// Exactly 500 s is not long yet: left at 100, back at 600 is false, back at 601 is true.
bool GameApplication::IsLongAbsence(double left, double now) { return left != 0 && now - left > 500; }

void GameApplication::OnFrame() {
    if (Input::BackPressed()) ChannelInterface::ShowQuitDialog();
}

void GameApplication::OnPause(bool paused) {
    if (paused) _lPauseTime = Clock::RealTime();  // whatever the device's clock is set to meanwhile
}

void GameApplication::OnFocus(bool gained) {
    // Reads the old time and replaces it in one step. Gaining focus sets 0, so an absence is
    // judged only once; losing it stores the present moment.
    const double now = Clock::RealTime(), left = std::exchange(_lPauseTime, gained ? 0 : now);
    if (!gained) return;
    ClearLastKillLevelMonsterPassTime();
    if (IsLongAbsence(left, now)) onLongAbsence();
}

void GameApplication::SettingGraphicQuality() {
    const int level = Preferences::Int(s_graphic, 2);
    // A stored level outside 0 to 2 changes nothing and raises no event.
    if (level >= 0 && level < int(std::size(s_levels))) SetQualitySettings(s_levels[level], false);
}

void GameApplication::SetQualitySettings(std::string_view name, bool bNow) {
    const auto& names = Quality::Names();
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) Quality::Select(int(found - names.begin()));
    // Raised even when the engine has no level of that name and the selection stays as it was.
    onQuality(bNow);
}

// One step down, stored before it is applied because SettingGraphicQuality reads it back: 2
// becomes 1, "Medium". At 0 nothing happens.
void GameApplication::SetGraphicMoreLow() {
    const int level = Preferences::Int(s_graphic, 2);
    if (level <= 0) return;
    Preferences::SetInt(s_graphic, level - 1);
    SettingGraphicQuality();
}

void GameApplication::DelayCallEnterNextLevel() { After(.5f, &GameApplication::EnterNextLevel); }
void GameApplication::OnBundleLoadFinish() { Log::Info("CSHARP"); }

static Registered<GameApplication> registered;

}
