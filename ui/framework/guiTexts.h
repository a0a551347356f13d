#pragma once
// Texts that many windows write: of the game by their number, of time, of pet qualities, of enough and too little.
#include "app/Format.h"
#include "engine/values.h"

namespace game {

using namespace engine;
using uint = uint32_t;

class guiTexts {
public:
    template <class... V> static std::string GetGameText(uint idText, const V&... values) { return Fill(idText, {values...}); }
    static std::string GetLevelText(uint idText, uint level);  // a text without a place for the level stands behind it

    static std::string GetRankText(uint rank);             // a place; "Unranked" for who has none
    static std::string GetPetQualityName(uint uQuality);
    static Color GetPetQualityColor(uint uQuality);
    static std::string GetPetQualityColorString(uint uQuality, const std::string& text);
    static Color GetOverlayColor(bool bOk);
    static std::string GetOverlayColorString(const std::string& str, bool bOk);

    static std::string GetLeaveTimeTxt(uint uTargetTime);  // until a time of the server
    static std::string FormateTimeSec(uint uSec);          // "27:05:07"
    static std::string GetTimeTextByPass(int64_t nTime);   // the date so many seconds ago, as the device writes it
    static std::string GetTodayKey();                      // "2024125": what happens once a day is stored with it
    static std::string GetKMBTxt(int val) { return std::to_string(val); }

private:
    static std::string Fill(uint idText, std::initializer_list<FormatValue> values);
};

}
