/*
 * Turns numbers, times and qualities into the strings and colors that windows show. It keeps no
 * state: texts come from the tables, the time from the server's or the device's clock. Values out
 * of range give something neutral instead of failing, such as an empty name, white or the text
 * unchanged.
 */
#include "guiTexts.h"
#include "actors/Duels.h"
#include "app/Calendar.h"
#include "data/DataManager.h"
#include "engine/engine.h"
#include "net/ServerClock.h"

namespace game {

std::string guiTexts::Fill(uint idText, std::initializer_list<FormatValue> values) {
    // Before the data exists every text is empty. Without values the text comes back raw, places
    // included, which GetLevelText relies on to look for them.
    if (!DataManager::IsCreate()) return {};
    const std::string& text = Tables().GetGameText(idText);
    return values.size() ? Format(text, values) : text;
}

std::string guiTexts::GetLevelText(uint idText, uint level) {
    const std::string text = GetGameText(idText);
    // The brace is left open in the search so that a place with a format, such as {0:D2}, is found
    // too. Without a place, level 12 and the text "th" give "12th".
    return text.find("{0") == text.npos ? std::to_string(level) + text : Format(text, {level});
}

std::string guiTexts::GetRankText(uint rank) { return !rank || rank == UNRANKED || rank == NONE ? GetGameText(163) : std::to_string(rank); }

// Indexed by quality, 0 to 3; the functions below check against that 3, so a new row needs a
// change there too. The tag and the color of a row are the same value, and the Chinese name is the
// key by which its text is looked up.
static const struct {
    const char *name, *chinese, *tag;
    Color color;
} s_qualities[] = {
    {"R", "普通", "<#14b6cc>", Color::Bytes(20, 182, 204)},
    {"SR", "稀有", "<#9817cf>", Color::Bytes(152, 23, 207)},
    {"SSR", "罕见", "<#cc9d14>", Color::Bytes(204, 157, 20)},
    {"SSSR", "传说", "<#cf1720>", Color::Bytes(207, 23, 32)},
};
std::string guiTexts::GetPetQualityName(uint uQuality) {
    if (uQuality > 3) return {};
    return Tables().IsChinese() ? Tables().GetGameTextByORG(s_qualities[uQuality].chinese) : s_qualities[uQuality].name;
}
Color guiTexts::GetPetQualityColor(uint uQuality) { return uQuality > 3 ? White : s_qualities[uQuality].color; }
std::string guiTexts::GetPetQualityColorString(uint uQuality, const std::string& text) {
    return uQuality > 3 ? text : s_qualities[uQuality].tag + text + "</color>";
}

Color guiTexts::GetOverlayColor(bool bOk) { return bOk ? Color::Bytes(30, 165, 30) : Color::Bytes(172, 34, 31); }
std::string guiTexts::GetOverlayColorString(const std::string& str, bool bOk) {
    return (bOk ? "<#17873D>" : "<#AC221F>") + str + "</color>";
}

std::string guiTexts::GetLeaveTimeTxt(uint uTargetTime) {
    const uint now = ServerClock::Instance().GetServerTime(true);
    // Also keeps the unsigned subtraction below from wrapping once the time has passed.
    if (now >= uTargetTime) return "00:00";
    const uint left = uTargetTime - now, days = left / Calendar::Day, hours = left / Calendar::Hour % 24;
    const uint minutes = left / 60 % 60, seconds = left % 60;
    // From one day on the seconds are dropped: 93784 left is "1Day 02:03", while 7384 is "2:03:04"
    // and 184 is "03:04".
    if (days && Tables().IsChinese()) return Format(Tables().GetGameTextByORG("{0}天{1}小时{2}分钟"), {days, hours, minutes});
    if (days) return Format(days == 1 ? "{0}Day {1:D2}:{2:D2}" : "{0}Days {1:D2}:{2:D2}", {days, hours, minutes});
    if (hours) return Format("{0}:{1:D2}:{2:D2}", {hours, minutes, seconds});
    return Format("{0:D2}:{1:D2}", {minutes, seconds});
}
std::string guiTexts::FormateTimeSec(uint uSec) {
    // Hours do not roll over into days: 97507 gives "27:05:07".
    return Format("{0:D2}:{1:D2}:{2:D2}", {uSec / Calendar::Hour, uSec / 60 % 60, uSec % 60});
}
std::string guiTexts::GetTodayKey() {
    const std::tm today = Clock::LocalTime();
    return Format("{0}{1}{2}", {today.tm_year + 1900, today.tm_mon + 1, today.tm_mday});
}
std::string guiTexts::GetTimeTextByPass(int64_t nTime) { return Clock::ShortDate(Clock::UnixTime() - double(nTime)); }

}
