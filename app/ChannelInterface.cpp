/*
 * Answers what the client asks about its distribution channel and region, mostly by calling named
 * methods of the host activity and reading their text answers, and hands quitting, rating and web
 * pages on to the host or to Application. The region has two sources: the stored account once it
 * has a URL root, before that a guess from the channel code and the system language. The channel
 * code and the QQ group pair are kept in file statics, so they work without a scene.
 */
#include "ChannelInterface.h"
#include "Encoding.h"
#include "Settings.h"
#include "StoredAccount.h"
#include <charconv>

namespace game {

static std::string s_szChannel, s_strQQGrounpId, s_strQQGrounpKey;

// The whole answer must read as the number 1. "1" and "01" are yes; an empty text, "true" or "1 "
// is no.
bool ChannelInterface::CallAndroidFuncB(const std::string& method, const HostActivity::Texts& texts) {
    const std::string answer = HostActivity::Call(method, texts);
    unsigned number = 0;
    const auto [end, error] = std::from_chars(answer.data(), answer.data() + answer.size(), number);
    return error == std::errc() && end == answer.data() + answer.size() && number == 1;
}

bool ChannelInterface::IsChinaChannel() { return CallAndroidFuncB("IsChinaChannel"); }
std::string ChannelInterface::GetDownloadChannelInfo() {
    // Empty means not known yet, so an empty answer is not kept and the host is asked again at the
    // next call.
    if (s_szChannel.empty()) s_szChannel = HostActivity::Call("GetDownloadChannelInfo");
    return s_szChannel;
}
bool ChannelInterface::IsDownloadChannel(std::string_view code) { return EqualNoCase(GetDownloadChannelInfo(), code); }
std::string ChannelInterface::GetMarketUrl() { return HostActivity::Call("getMarketUrl"); }

bool ChannelInterface::IsCN() {
    // Looked up at each call, so the account's word takes over as soon as a root is stored. The
    // guess below is made once and then holds for the whole run.
    if (!StoredAccount::GetUrlRoot().empty()) return StoredAccount::IsNeedAnti();
    static const bool isChinese = IsChineseChannel(GetDownloadChannelInfo(), Application::SystemLanguage());
    return isChinese;
}

bool ChannelInterface::IsChineseChannel(std::string_view code, std::string_view systemLanguage) {
    if (EqualNoCase(code, "taptap") || EqualNoCase(code, "KUAIBAO")) return true;
    if (EqualNoCase(code, "googleplay")) return false;
    // Every code not named here, an empty one included, counts as Chinese; only "IOS" leaves the
    // decision to the language.
    if (!EqualNoCase(code, "IOS")) return true;
    const bool isChinese = systemLanguage.find("zh-") != systemLanguage.npos || systemLanguage.find("Chinese") != systemLanguage.npos ||
                           EqualNoCase(systemLanguage, "Chinese");
    // "ChineseTraditional" contains "Chinese" and passed the test above, so it is taken out here.
    return isChinese && systemLanguage != "ChineseTraditional";
}

bool ChannelInterface::IsPlatformLoginSupport(const std::string& platform) {
    return CallAndroidFuncB("IsPlatformLoginSupport", {platform});
}
bool ChannelInterface::IsPrivacyAgreed() { return HostActivity::Call("PrivacyAgreePass") == "1"; }
void ChannelInterface::OnAccountLoginSuccess() { HostActivity::Call("UCOnAccountLoginSuccess"); }
void ChannelInterface::ShowRate() { HostActivity::Call("UCShowRateDlg"); }

void ChannelInterface::SetQQGrounpInfo(std::string id, std::string key) {
    s_strQQGrounpId = std::move(id);
    s_strQQGrounpKey = std::move(key);
}
void ChannelInterface::OnekeyQQGrounp() {
    // Only the key is sent, but both texts must be set, so an empty id switches the hand-off off.
    if (!s_strQQGrounpId.empty() && !s_strQQGrounpKey.empty()) HostActivity::Send("UCOnekeyQQGrounp", {s_strQQGrounpKey});
}

void ChannelInterface::OpenService() {
    if (IsChinaChannel()) return;
    if (IsCN()) OnekeyQQGrounp();
    else Application::OpenUrl(Settings::Text("page.social"));
}
void ChannelInterface::OpenMoreGamePage() {
    if (!IsChinaChannel()) Application::OpenUrl(Settings::Text(IsCN() ? "page.moreGames.cn" : "page.moreGames"));
}

void ChannelInterface::ShowQuitDialog() { HostActivity::Send("UCQuitApp"); }
void ChannelInterface::QuitApp() {
    if (IsChinaChannel()) HostActivity::Send("ChinaChannelQuitApp");
    else Application::Quit();
}

}
