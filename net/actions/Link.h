#pragma once
// Signing in and out, notices of the server, the turn of the day.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionLoginErrorPWD{0}, actionKickDisconnect{1}, actionKickFeelTimeOver{2}, actionKickOtherLogin{3},
    actionKickErrorNetVersion{4}, actionKickIPMoreConnect{5}, actionKickWaitingMoment{6}, actionLoginSuccess{7}, actionAccountLock{8},
    actionServerUpdate{9}, actionServerMessageTip{10}, actionServerMessageDlg{11}, actionServerMessageUrl{12}, actionReloginFailed{13},
    actionRoleEnterMapI{14}, actionRoleEnterMapII{15}, actionRoleEnterMapIII{16}, actionS2CDiffDay{52}, actionLoginFacebook{174},
    actionNextdaySimluate{228}, actionOtherLogoutWaitingReLogin{237};

}
