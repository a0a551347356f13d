/*
 * Keeps the servers and roles of a sign-in, picks a server and prepares the notice for display. A
 * new list starts with ClearServerListInfo, is filled by the two Add methods and ends with
 * OnServerListFinish. The selection and the known number of servers outlast the program in
 * Preferences.
 */
#include "ServerList.h"
#include "engine/device.h"
#include <algorithm>

namespace game {

// The row points into the list itself, so it must not be kept once the list is cleared or grows.
template <class List, class Test> static auto FirstOf(List& list, Test test) {
    const auto found = std::find_if(list.begin(), list.end(), test);
    return Row(found == list.end() ? nullptr : &*found);
}

void ServerList::ClearServerListInfo() {
    _listServerInfo.clear();
    _listServerRoleInfo.clear();
    _idSelectServer = 0;
}

void ServerList::OnServerListFinish() {
    const int amount = int(GetServerAmount());
    // On the first start the default equals the amount, so nothing counts as new; a stored 5
    // against 7 does.
    if (Preferences::Int("QVGAME_SERVERAMOUNT", amount) < amount) _bNewServerOpen = true;
    Preferences::SetInt("QVGAME_SERVERAMOUNT", amount);
    Preferences::Save();
    SetSelectServer(uint(Preferences::Int("QVGAME_SELECT_SERVERID")));
    // An unknown stored id leaves the selection at 0 after a clear, and the last server in the
    // list is taken.
    if (!_idSelectServer && amount) SetSelectServer(_listServerInfo.back().idserver);
}

void ServerList::SetSelectServer(uint idServer) {
    if (!GetServerInfoById(idServer)) return;
    _idSelectServer = idServer;
    Preferences::SetInt("QVGAME_SELECT_SERVERID", int(idServer));
    Preferences::Save();
}

Row<QVServerInfo> ServerList::GetServerInfoById(uint idServer) {
    return FirstOf(_listServerInfo, [&](auto& s) { return s.idserver == idServer; });
}
Row<QVServerInfo> ServerList::GetServerInfoByIdx(uint idx) { return Has(_listServerInfo, idx) ? &_listServerInfo[idx] : nullptr; }
Row<QVServerRoleInfo> ServerList::GetRoleInfoByServerId(uint idServer) {
    return FirstOf(_listServerRoleInfo, [&](auto& r) { return r.idServer == idServer; });
}

uint ServerList::GetWorldTotalOnline(uint idworld) const {
    uint total = 0;
    for (auto& server : _listServerInfo) total += server.idworld == idworld ? server.uOnlineNum : 0;
    return total;
}

std::string ServerList::GetNotice() const {
    std::string_view text = _strNotice;
    std::string notice;
    while (!text.empty()) {
        // A second '<' or a line break before '>' makes the first '<' plain text. "<b>Hi</b>"
        // becomes "Hi", while "a < b" and "<color=red>" stay whole.
        const size_t end = text[0] == '<' ? text.find_first_of("<>\n", 1) : text.npos;
        const bool isMark = end != text.npos && text[end] == '>' && (std::isalpha(uint8_t(text[1])) || text[1] == '/');
        const bool isKnown =
            std::ranges::any_of(std::array{"<color=", "</color>", "<sprite="}, [text](const char* tag) { return text.starts_with(tag); });
        const bool isDropped = isMark && !isKnown;
        if (!isDropped) notice += text[0];
        text.remove_prefix(isDropped ? end + 1 : 1);
    }
    return notice;
}

}
