#pragma once
// What the device remembers of the player's account. Works with no window on the screen.
#include <string>

namespace game {

class StoredAccount {
public:
    static bool GetAccount(std::string& account, std::string& password);  // false and two empty texts: none is stored
    static void SaveAccount(const std::string& account, const std::string& password);
    static bool CanBeSent(const std::string& account, const std::string& password);  // else the game server reads other ones

    static std::string GetUUID();  // the device identity; made and stored when there is none
    static void SaveUUID(const std::string& uuid);
    static void ClearUUID();

    static std::string GetUrlRoot();  // of the player's regional web service; "" until it is known
    static void SetUrlRoot(const std::string& url);

    static bool IsNeedAnti();  // the region asks for the legal name, and is Chinese in all else too
    static void SetAnti(int flag);  // as the region answers it
};

}
