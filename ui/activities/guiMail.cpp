#include "guiMail.h"
#include "actors/Player.h"
#include "app/ChannelInterface.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "engine/small_animators.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiMail> registered;

constexpr uint MAIL_MAX = 100;

bool guiMail::HasRewards(const _stMailInfo& mail) { return mail.idDropTable && mail.ucFlag != eMFGet; }
static bool IsDone(const _stMailInfo& mail) { return mail.ucFlag == (mail.idDropTable ? eMFGet : eMFRead); }

static std::vector<Shared<_stMailInfo>> AllMail(bool (*fits)(const _stMailInfo&)) {
    std::vector<Shared<_stMailInfo>> all;
    for (uint i = 0; i < GameKernel::Instance().GetMailAmount(); ++i)
        if (const auto mail = GameKernel::Instance().GetMailByIdx(i); fits(*mail)) all.push_back(mail);
    return all;
}
static void TakeRewards(_stMailInfo& mail) {
    mail.ucFlag = eMFGet;
    Network::Instance()->Request_Mail_Action(actionC2SMailGetItem, mail.idMail);
}
static void DeleteMail(const _stMailInfo& mail) {
    Network::Instance()->Request_Mail_Action(actionC2SMailGetItem, mail.idMail);
    GameKernel::Instance().DeleteMail(mail.idMail);
}

void guiMail::OnLoad() {
    _btnGet->OnClick([this] { OnClickGet(); });
    _btnDel->OnClick([this] { OnClickDel(); });
    _btnQQEnter->OnClick(ChannelInterface::OnekeyQQGrounp);
    Bind<Button>("Button(DeleteRead)")->OnClick([this] { OnClickDeleteRead(); });
    Bind<Button>("Button(Onekey)")->OnClick([this] { OnClickGetOnekey(); });
}

void guiMail::Show() {
    uiGameWnd::Show();
    UpdateUIInfo();
}

void guiMail::UpdateUIInfo() {
    if (!IsActive()) return;
    const uint amount = GameKernel::Instance().GetMailAmount();
    _imgTitle->SetActive(amount);
    _tfReward->SetActive(amount);
    _imgEmpty->SetActive(!amount);
    _txtEmpty->SetActive(!amount);
    _txtCap->SetText(Format("{0}/{1}", {amount, MAIL_MAX}));
    for (auto& label : {_txtCap, _txtDeleteRead}) {
        label->Get<EffectTextColor>()->SetEnabled(amount >= MAIL_MAX);
        label->SetColor(White);
    }
    if (amount && !GameKernel::Instance().GetMail(idMailSelect)) idMailSelect = GameKernel::Instance().GetMailByIdx(0)->idMail;
    UpdateContextInfo();
    _lvMail->Refill(int(amount));
}

void guiMail::UpdateContextInfo() {
    if (!IsActive()) return;
    const auto mail = GameKernel::Instance().GetMail(idMailSelect);
    _tfLetter->SetActive(bool(mail));
    if (!mail) return;
    if (mail->ucFlag == eMFNew) mail->ucFlag = eMFRead;
    if (mail->isDynamicContext() && !mail->isAsked) {
        mail->isAsked = true;
        Network::Instance()->Request_Mail_Action(actionMailGetContext, mail->idMail);
    }
    _txtTitle->SetText(mail->szTitle);
    _txtDesc->SetText(mail->szContext);
    const auto hero = Player::Self();
    _txtHello->FormatFill(hero ? Label::Escape(hero->GetName()) : "");
    _txtTime->SetText(guiManager::GetTimeTextByPass(GameKernel::Instance().GetServerTime() - mail->uCreateTime));
    _btnGet->SetActive(HasRewards(*mail));
    _btnDel->SetActive(!HasRewards(*mail));
    _btnQQEnter->SetActive(ChannelInterface::IsCN() && !ChannelInterface::IsChinaChannel());
    const auto drops = DataManager::Instance()->GetDropTableData(mail->idDropTable);
    if (drops && drops->isRandomReward()) guiManager::ShowTip(Red, "策划修改不应当出现随机奖励!");
    UpdateRewardSlot(mail->idDropTable, _arrRewardSlot);
}

void guiMail::SelectMail(uint idMail) {
    idMailSelect = idMail;
    UpdateContextInfo();
    _lvMail->Refresh(int(GameKernel::Instance().GetMailAmount()));
}

void guiMail::OnClickGet() {
    if (!Player::Self() || !guiManager::CheckBagRoom()) return;
    if (const auto mail = GameKernel::Instance().GetMail(idMailSelect)) TakeRewards(*mail);
    SelectMail(idMailSelect);
}

void guiMail::OnClickDel() {
    const auto mail = GameKernel::Instance().GetMail(idMailSelect);
    if (!mail || HasRewards(*mail)) return;
    DeleteMail(*mail);
    UpdateUIInfo();
}

void guiMail::OnClickDeleteRead() {
    for (auto& mail : AllMail(IsDone)) DeleteMail(*mail);
    UpdateUIInfo();
}

void guiMail::OnClickGetOnekey() {
    const auto hero = Player::Self();
    const auto mails = AllMail(HasRewards);
    uint places = 0;
    for (auto& mail : mails)
        if (const auto drops = DataManager::Instance()->GetDropTableData(mail->idDropTable))
            places += uint(std::ranges::count_if(drops->arrMixID, [](uint idItem) { return idItem > eMoneyTypeMax; }));
    if (!hero) return;
    if (hero->GetBackpack().GetEmptySlotAmount() < places && hero->GetEquipBackpack().GetEmptySlotAmount() < places)
        return guiManager::ShowTip(Red, guiManager::GetGameText(247, places));
    for (auto& mail : mails) TakeRewards(*mail);
    UpdateUIInfo();
}

bool guiMail::IsRedPointLogic(uint) {
    return Player::Self() && !AllMail([](const _stMailInfo& mail) { return mail.ucFlag == eMFNew || HasRewards(mail); }).empty();
}

}
