#pragma once
// The game servers of the player's region and his roles there, as the last sign-in named them.
#include "HttpClient.h"
#include "app/Row.h"
#include "app/SceneSingleton.h"

namespace game {

struct QVServerInfo {
    uint idserver = 0, idname = 0;
    uint idunion = 0;  // the server this one was merged into, or itself
    uint idworld = 0;
    std::string szIP;
    uint uPort = 0, uOnlineNum = 0;
    std::string szCreateDate;
    uint uLastUpdateTime = 0;
    uint uPingTime = 0;  // milliseconds; 0: not measured
};

struct QVServerRoleInfo {
    uint idServer = 0, uLevel = 0;
    std::string szName;
};

class ServerList : public Singleton<ServerList> {
public:
    void ClearServerListInfo();
    void AddServerInfo(QVServerInfo info) { _listServerInfo.push_back(std::move(info)); }
    void AddOldRoleInfo(QVServerRoleInfo info) { _listServerRoleInfo.push_back(std::move(info)); }
    void OnServerListFinish();  // marks new servers and selects one

    void SetSelectServer(uint idServer);
    uint GetSelectServerId() const { return _idSelectServer; }
    uint GetServerAmount() const { return uint(_listServerInfo.size()); }
    bool isNewServerOpen() const { return _bNewServerOpen; }
    Row<QVServerInfo> GetServerInfoById(uint idServer);
    Row<QVServerInfo> GetServerInfoByIdx(uint idx);
    Row<QVServerRoleInfo> GetRoleInfoByServerId(uint idServer);

    std::string GetNotice() const;                                // for a label, without the marks that only web pages know
    void SetNotice(std::string notice) { _strNotice = std::move(notice); }

    uint GetWorldMaxOnline() const { return _uWorldMaxOnline; }  // 0: no limit
    void SetWorldMaxOnline(uint most) { _uWorldMaxOnline = most; }
    uint GetWorldTotalOnline(uint idworld) const;

private:
    std::vector<QVServerInfo> _listServerInfo;
    std::vector<QVServerRoleInfo> _listServerRoleInfo;
    uint _idSelectServer = 0, _uWorldMaxOnline = 0;
    bool _bNewServerOpen = false;
    std::string _strNotice;
};

}
