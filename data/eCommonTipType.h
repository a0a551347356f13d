#pragma once
// What the common dialog asks or tells. Page numbers of eDlgCommon below 100 are these.

namespace game {

enum eCommonTipType {
    eCommonTipUnknow = 0,
    // as the server's eActionFlag, plus one
    eCommonTip_actionLoginErrorPWD = 1,
    eCommonTip_actionKickDisconnect,
    eCommonTip_actionKickFeelTimeOver,
    eCommonTip_actionKickOtherLogin,
    eCommonTip_actionKickErrorNetVersion,
    eCommonTip_actionKickIPMoreConnect,
    eCommonTip_actionKickWaitingMoment,
    eCommonTip_actionLoginSuccess,
    eCommonTip_actionAccountLock,
    eCommonTip_actionServerUpdate,
    eCommonTip_actionServerMessageTip,
    eCommonTip_actionServerMessageDlg,
    eCommonTip_actionServerMessageUrl,

    eCommonTipBuyTrialTickets = 14,
    eCommonTipExtendPackage = 15,             // a price in the second word
    eCommonTipDisconnect = 16,
    eCommonTipPetMissionCancel = 17,          // index of the mission
    eCommonTipExitActivity = 18,
    eCommonTipPVPBuyTickets = 19,
    eCommonTipWPVPBuyTickets = 20,
    eCommonTipLoginServerServiceNotFound = 21,
    eCommonTipLoginServerStopTime = 22,
    eCommonTipLoginAccountPasswordError = 23,
    eCommonTipExchangeMoorBossTickets = 24,
    eCommonTipDiceAuto = 25,
    eCommonTipDiscountShopBuy = 26,           // id of the goods
    eCommonTipNewVersionUpdateNeed = 28,      // an address in the message
    eCommonTipConfirmSellItem = 29,           // id of the item, how many
    eCommonTipDecomposeAndGetIdleReward = 30,
    eCommonTipDecomposeAllLowPower = 31,
    eCommonTipSelectUnderworldType = 32,      // the type
    eCommonTipSocketConnectFailed = 33,
    eCommonTipGotoLev = 34,                   // levels to go back, target level
    eCommonTipRate = 35,
    eCommonTipResetPet = 36,                  // id of the pet
    eCOmmonTipReflashUnderwordType = 37,
};

}
