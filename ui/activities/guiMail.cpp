/*
 * Lists the letters held by MailCache, shows the chosen one and sends what the player does with it
 * to the server. The window keeps just the id of the open letter and looks it up afresh each time,
 * so a deleted letter simply stops being found. A letter's ucFlag drives buttons, red marks and
 * bulk actions: opening turns eMFNew into eMFRead, taking the gift sets eMFGet. Flags and
 * deletions are applied here at once, without waiting for an answer.
 */
#include "guiMail.h"
#include "actors/Account.h"
#include "app/ChannelInterface.h"
#include "data/DropTable.h"
#include "net/GameKernel.h"
#include "net/MailCache.h"
#include "net/actions/Social.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiMail> registered;

bool guiMail::HasRewards(const _stMailInfo& mail) { return mail.idDropTable && mail.ucFlag != eMFGet; }
// A letter stamped ahead of this clock counts as age 0 instead of wrapping round: created at 1000
// with Now() at 990 gives 990 - 990.
uint guiMail::GetAge(const _stMailInfo& mail) { return Now() - std::min(mail.uCreateTime, Now()); }
// A letter with a gift is done once the gift is taken, not when it is read; one without is done on
// reading.
static bool IsDone(const _stMailInfo& mail) { return mail.ucFlag == (mail.idDropTable ? eMFGet : eMFRead); }
static bool IsWaiting(const _stMailInfo& mail) { return mail.ucFlag == eMFNew || guiMail::HasRewards(mail); }

// The result holds its own shared references, so callers may delete from the cache while they walk
// it.
static std::vector<Shared<_stMailInfo>> AllMail(bool (*fits)(const _stMailInfo&)) {
    std::vector<Shared<_stMailInfo>> all;
    for (uint i = 0; i < MailCache::Instance().GetMailAmount(); ++i)
        if (const auto mail = MailCache::Instance().GetMailByIdx(i); fits(*mail)) all.push_back(mail);
    return all;
}
static void TakeRewards(_stMailInfo& mail) {
    mail.ucFlag = eMFGet;
    Server().Request_Mail_Action(actionC2SMailGetItem, mail.idMail);
}

// The server hears of a letter when its text or gift is asked for; of all others this device remembers that they were opened.
static std::string ReadKey() { return Format("QVGAME_READ_MAIL_{0}", {GameKernel::Instance().GetPlayerData()->uRoleCreateTime}); }
static void RememberRead() {
    std::string ids;
    // A space on both sides keeps ids apart: " 12 " is not found inside " 112 ". The list is built
    // anew from the cache, so ids of deleted letters drop out.
    for (const auto& mail : AllMail([](const _stMailInfo& one) { return one.ucFlag == eMFRead; })) ids += Format(" {0} ", {mail->idMail});
    if (GameKernel::Instance().GetPlayerData()) Preferences::SetText(ReadKey(), ids);
}
// Call it once the cache is filled. It raises eMFNew to eMFRead and leaves other flags alone, so a
// taken gift stays taken.
void guiMail::RecallRead() {
    const std::string ids = GameKernel::Instance().GetPlayerData() ? Preferences::Text(ReadKey()) : "";
    for (const auto& mail : AllMail([](const _stMailInfo& one) { return one.ucFlag == eMFNew; }))
        if (ids.find(Format(" {0} ", {mail->idMail})) != ids.npos) mail->ucFlag = eMFRead;
}

void guiMail::OnLoad() {
    _btnGet->OnClick([this] { OnClickGet(); });
    _btnDel->OnClick([this] { OnClickDel(); });
    _btnQQEnter->OnClick(ChannelInterface::OnekeyQQGrounp);
    Bind<Button>("Button(DeleteRead)")->OnClick([this] { OnClickDeleteRead(); });
    Bind<Button>("Button(Onekey)")->OnClick([this] { OnClickGetOnekey(); });
}

void guiMail::OnUpdateUI() {
    const uint amount = MailCache::Instance().GetMailAmount();
    _txtCap->SetText(Format("{0}/{1}", {amount, _stMailInfo::MOST}));
    for (auto& alarm : {_effCap, _effDeleteRead}) alarm->SetEnabled(amount >= _stMailInfo::MOST);
    // When the open letter is gone, the first takes its place. With no letters the old id stays,
    // and UpdateContextInfo hides the letter.
    if (amount && !MailCache::Instance().GetMail(idMailSelect)) idMailSelect = MailCache::Instance().GetMailByIdx(0)->idMail;
    UpdateContextInfo();
}

void guiMail::UpdateContextInfo() {
    if (!IsActive()) return;
    _imgWaiting->SetActive(!AllMail(HasRewards).empty());
    const auto mail = MailCache::Instance().GetMail(idMailSelect);
    // The flag comes first because RememberRead collects by flag, and both come before the list is
    // refreshed, so its rows see the letter as read.
    if (mail && mail->ucFlag == eMFNew) mail->ucFlag = eMFRead, RememberRead();
    _lvMail->Refresh(int(MailCache::Instance().GetMailAmount()));
    _imgContext->SetActive(bool(mail));
    if (!mail) return;
    // The mark sits on the letter, not on the window, so its text is asked for once however often
    // this runs.
    if (mail->isDynamicContext() && !std::exchange(mail->isAsked, true)) Server().Request_Mail_Action(actionMailGetContext, mail->idMail);
    _txtTitle->SetText(mail->szTitle);
    _txtDesc->SetText(mail->szContext);
    _txtHello->FormatFill(Me() ? Label::Escape(Me()->szName) : "");
    _txtTime->SetText(guiManager::GetTimeTextByPass(GetAge(*mail)));
    _btnGet->SetActive(HasRewards(*mail));
    _btnDel->SetActive(!HasRewards(*mail));
    _btnQQEnter->SetActive(ChannelInterface::IsCN() && !ChannelInterface::IsChinaChannel());
    _imgRewards->SetActive(mail->idDropTable);
    if (mail->idDropTable) UpdateFixedRewardSlot(mail->idDropTable, _arrRewardSlot);
    for (auto& slot : _arrRewardSlot) slot->Find("taken")->SetActive(!HasRewards(*mail));
}

void guiMail::SelectMail(uint idMail) {
    idMailSelect = idMail;
    UpdateContextInfo();
}

void guiMail::OnClickGet() {
    if (!guiManager::CheckBagRoom()) return;
    if (const auto mail = MailCache::Instance().GetMail(idMailSelect)) TakeRewards(*mail);
    UpdateContextInfo();
}

void guiMail::OnClickDel() {
    const auto mail = MailCache::Instance().GetMail(idMailSelect);
    if (!mail || HasRewards(*mail)) return;
    Server().Request_Mail_Action(actionC2SMailGetItem, mail->idMail);
    MailCache::Instance().DeleteMail(mail->idMail);
    UpdateUIInfo();
}

void guiMail::OnClickDeleteRead() {
    const auto done = AllMail(IsDone);
    // Every request goes out before the first deletion. Unread letters and those with a gift still
    // to take are not among them.
    for (auto& mail : done) Server().Request_Mail_Action(actionC2SMailGetItem, mail->idMail);
    for (auto& mail : done) MailCache::Instance().DeleteMail(mail->idMail);
    UpdateUIInfo();
}

void guiMail::OnClickGetOnekey() {
    if (!Me()) return;
    const auto mails = AllMail(HasRewards);
    const auto needsRoom = [](uint idItem) {  // currencies need none, and gear is kept without
        const auto item = Tables().GetItemData(idItem);
        return idItem > eMoneyTypeMax && !(item && item->isEquipment());
    };
    // An upper bound: each entry counts as a place even if two would stack. Entries of a currency,
    // a sword and a potion need 1 place, for the potion. Without room for all, nothing is taken.
    uint places = 0;
    for (auto& mail : mails)
        if (const auto drops = Tables().GetDropTableData(mail->idDropTable))
            places += uint(std::ranges::count_if(drops->arrMixID, needsRoom));
    if (Mine().GetBackpack().GetEmptySlotAmount() < places) return guiManager::ShowTip(Red, guiManager::GetGameText(247, places));
    for (auto& mail : mails) TakeRewards(*mail);
    UpdateUIInfo();
}

bool guiMail::IsRedPointLogic(uint) { return Me() && !AllMail(IsWaiting).empty(); }

}
