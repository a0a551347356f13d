/*
 * Keeps the account, the device identity, the regional address and the legal-name flag in the
 * preferences. Account and password pass through Encrypt on the way in and Decrypt on the way out,
 * and both build a new Cipher for each text. The address and the flag also have a copy in memory,
 * which answers when the preferences hold none. The setters save at once, except SetAnti with 0,
 * which changes memory alone.
 */
#include "StoredAccount.h"
#include "ChannelInterface.h"
#include "Encoding.h"
#include "Settings.h"
#include "engine/device.h"
#include <algorithm>
#include <cmath>
#include <nettle/cbc.h>
#include <nettle/des.h>
#include <random>
#include <stdexcept>

namespace game {

using namespace engine;

static constexpr const char *AccountKey = "QVGAME_ZELPH_ACCOUNT", *PasswordKey = "QVGAME_ZELPH_PASSWORD", *UuidKey = "QVGAME_ZELPH_UUID",
                            *SnsKey = "PSTXSI_UVJKEY", *RegionKey = "VELK_REGION_URL", *AntiKey = "VELK_ANTI_NEED_FLAG";
static std::string s_urlRoot;  // outlives the wiping of all preferences, so that the player can sign in again
static int s_anti = 0;

// Stored credentials: DES in CBC mode over UTF-16, the key serving as first block too. What installs have stored is read with it.
struct Cipher {
    des_ctx context;
    // Serves first as the key, then as the chaining block, which CBC overwrites while it works. So
    // a Cipher is good for one text only.
    std::string vector = ToUtf16(Settings::Text("account.key"));

    Cipher() {
        // Four characters of two bytes make the 8 bytes of a DES key. Decrypt catches this error;
        // from Encrypt it reaches the caller of SaveAccount, before that text is stored.
        if (vector.size() != DES_KEY_SIZE) throw std::runtime_error("the setting account.key must have four characters");
        des_set_key(&context, Bytes(vector));
    }
    static uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }
};

static std::string Encrypt(const std::string& text) {
    std::string bytes = ToUtf16(text);
    // From 1 to 8 bytes are added, each holding their count: the 6 bytes of "abc" get two bytes of
    // value 2. A text that fills its blocks gets a whole block more, so the last byte is a count
    // in every case.
    const size_t padding = DES_BLOCK_SIZE - bytes.size() % DES_BLOCK_SIZE;
    bytes.append(padding, char(padding));
    Cipher cipher;
    cbc_encrypt(&cipher.context, reinterpret_cast<nettle_cipher_func*>(des_encrypt), DES_BLOCK_SIZE, Cipher::Bytes(cipher.vector),
        bytes.size(), Cipher::Bytes(bytes), Cipher::Bytes(bytes));
    return EncodeBase64(bytes);
}

static std::string Decrypt(const std::string& text) {
    try {
        std::string bytes = DecodeBase64(text);
        // Rules out an empty text too, since back() below needs at least one byte.
        if (bytes.empty() || bytes.size() % DES_BLOCK_SIZE) throw std::runtime_error("not a whole number of blocks");
        Cipher cipher;
        cbc_decrypt(&cipher.context, reinterpret_cast<nettle_cipher_func*>(des_decrypt), DES_BLOCK_SIZE, Cipher::Bytes(cipher.vector),
            bytes.size(), Cipher::Bytes(bytes), Cipher::Bytes(bytes));
        const size_t padding = uint8_t(bytes.back());
        // The count must be 1 to 8 and each byte of the padding must equal it. As there is at
        // least one block of 8, the subtraction can't go below zero.
        if (!padding || padding > DES_BLOCK_SIZE || bytes.find_first_not_of(char(padding), bytes.size() - padding) != bytes.npos)
            throw std::runtime_error("enciphered with another key");
        bytes.resize(bytes.size() - padding);
        return FromUtf16(bytes);
    } catch (const std::exception& error) {
        // Any failure, a wrong key setting included, ends as an empty text. GetAccount can
        // therefore return true with empty texts.
        Log::Error(std::string("stored credentials can't be read: ") + error.what());
        return {};
    }
}

bool StoredAccount::GetAccount(std::string& account, std::string& password) {
    const bool isStored = Preferences::Has(AccountKey) && Preferences::Has(PasswordKey);
    account = isStored ? Decrypt(Preferences::Text(AccountKey)) : "";
    password = isStored ? Decrypt(Preferences::Text(PasswordKey)) : "";
    return isStored;
}

void StoredAccount::SaveAccount(const std::string& account, const std::string& password) {
    Preferences::SetText(AccountKey, Encrypt(account));
    Preferences::SetText(PasswordKey, Encrypt(password));
    Preferences::Save();
}

bool StoredAccount::CanBeSent(const std::string& account, const std::string& password) {
    constexpr size_t mostOfAccount = 130, mostOfPassword = 32;
    // Sizes count bytes. Letters outside ASCII fail whether char is signed or not: their bytes are
    // either negative or above 126. Empty texts pass.
    return account.size() <= mostOfAccount && password.size() <= mostOfPassword &&
           std::ranges::all_of(account + password, [](char c) { return c >= ' ' && c < 127; });
}

static std::string Hexadecimal(uint64_t number) {
    std::string digits;
    // The body runs before the test, so 0 gives "0" and not an empty text; 255 gives "FF".
    do digits.insert(digits.begin(), "0123456789ABCDEF"[number % 16]);
    while (number /= 16);
    return digits;
}

std::string StoredAccount::GetUUID() {
    if (Preferences::Has(UuidKey)) return Preferences::Text(UuidKey);
    std::string uuid = Application::DeviceId();
    if (uuid == "n/a") {
        const double since = Clock::UnixTime() - 8 * 3600, started = Clock::RealTime() * 1e6;
        std::random_device random;  // the system's secure source: whoever guesses it is signed in as this player
        uuid = Application::SystemLanguage() + "-" + Hexadecimal(std::llround(since)) + "-" + Hexadecimal(std::llround(started)) + "-" +
               Hexadecimal(std::uniform_int_distribution<uint32_t>(0, 999'999'999)(random));
    }
    // Stored before it is returned, because a made-up identity would come out different at the
    // next call.
    SaveUUID(uuid);
    return uuid;
}
void StoredAccount::SaveUUID(const std::string& uuid) {
    Preferences::SetText(UuidKey, uuid);
    Preferences::Save();
}
void StoredAccount::ClearUUID() {
    Preferences::Delete(UuidKey);
    Preferences::Delete(SnsKey);
    Preferences::Save();
}

std::string StoredAccount::GetUrlRoot() {
    if (ChannelInterface::IsChinaChannel()) return Settings::Text("web.china");
    // An empty address isn't final: the preferences are asked again at each call until they hold
    // one.
    if (s_urlRoot.empty()) s_urlRoot = Preferences::Text(RegionKey);
    return s_urlRoot;
}
void StoredAccount::SetUrlRoot(const std::string& url) {
    s_urlRoot = url;
    Preferences::SetText(RegionKey, url);
    Preferences::Save();
}

// The value in memory is the default, so the flag survives a wiping of the preferences during the
// run. Only 1 counts as yes.
bool StoredAccount::IsNeedAnti() { return (s_anti = Preferences::Int(AntiKey, s_anti)) == 1; }
void StoredAccount::SetAnti(int flag) {
    s_anti = flag;
    if (!flag) return;  // a region that once asked goes on asking
    Preferences::SetInt(AntiKey, flag);
    Preferences::Save();
}

}
