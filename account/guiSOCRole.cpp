/*
 * Lets the player pick one of his heroes or name a new one, with the hero as a model that a drag
 * turns. OnRoleListNotification decides the page: an empty list leads to ShowCreateRoleWnd, any
 * other to SelectRole, and a role just asked for here is entered at once. The roles themselves
 * stay in GameKernel; the window keeps an index into that list, the model and the flag of a
 * pending creation. Entering sends the role's id and brings up the loading window, while going
 * back clears the list and closes the socket.
 */
#include "guiSOCRole.h"
#include "AccountRules.h"
#include "LoginScene.h"
#include "actors/Gear.h"
#include "app/Encoding.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "net/SocketManager.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiSOCRole> registered;

void guiSOCRole::OnLoad() {
    Bind<Button>("Button(Enter)")->OnClick([this] { OnClickEnterGame(); });
    Bind<Button>("Button(New)")->OnClick([this] { OnClickNewRole(); });
    Bind<Button>("Button(Random)")->OnClick([this] { _tmpRoleNameInput->SetText(Tables().GetRandomName()); });
    for (int i = 0; i < int(_arrRoleListCell.size()); ++i)
        _arrRoleListCell[i]->Get<Button>()->OnClick([this, i] { OnClickSelectRoleListCell(i); });
}

void guiSOCRole::Show() {
    uiGameWnd::Show();
    LoginScene::ShowGameCamera(false);
    LoginScene::Fly({0, 3.5f, 10.53f}, {-9.272f, 180, 0});
    for (const auto& part : {_tfSelectRole, _tfNewRole, _btnBack}) {
        // Made invisible first, and any tween left from an earlier showing is stopped, so that the
        // fade starts from zero.
        part->SetAlpha(0);
        Tween::Stop(part);
        Tween::Fade(part, 1, .5f).Delay(.75f);
    }
}

void guiSOCRole::Hide() {
    uiGameWnd::Hide();
    LoginScene::Camera()->SetActive(false);
    LoginScene::ShowGameCamera(true);
}

// The list

void guiSOCRole::OnRoleListNotification(uint idNewRole) {
    // The id is tested first, so a list without a new role leaves the pending flag standing for a
    // later one.
    if (idNewRole && std::exchange(_bNewRoleRequest, false)) {
        Network::Instance()->Request_SelectRole(idNewRole);
        return guiManager::ShowWnd(eUILoadingType);  // or he would stand in the dark until the road is there
    }
    const GameKernel& kernel = GameKernel::Instance();
    if (!kernel.GetRoleListAmount()) return ShowCreateRoleWnd();
    _tfSelectRole->SetActive(true);
    _tfNewRole->SetActive(false);
    const uint idLast = uint(Tables().GetLastRoleID());
    // The last role played may be missing from this list; then the first one is taken, which
    // exists because the empty list has returned above.
    SelectRole(kernel.GetRoleInfo(idLast) ? idLast : kernel.GetRoleInfoInRoleListByIDX(0)->idRole);
}

// Shows the role with this id and redraws the cells. An id that isn't in the list leaves index 0
// selected, but name and model as they were.
void guiSOCRole::SelectRole(uint idRole) {
    const GameKernel& kernel = GameKernel::Instance();
    const int amount = int(kernel.GetRoleListAmount());
    _idxSelectRole = 0;
    for (int i = 0; i < amount; ++i) {
        const auto role = kernel.GetRoleInfoInRoleListByIDX(i);
        if (role->idRole != idRole) continue;
        _idxSelectRole = i;
        _txtRoleName->SetText(Label::Escape(role->szName));
        // Professions count from 1 and the children from 0: profession 2 shows the child at index
        // 1.
        for (size_t kind = 0; kind < _arrProfession.size(); ++kind) _arrProfession[kind]->SetActive(kind + 1 == role->ucProfession);
        CreateRoleModel(*role);
        break;
    }
    _tfRoleList->SetActive(amount > 1);
    for (int i = 0; i < int(_arrRoleListCell.size()); ++i) {
        const auto cell = _arrRoleListCell[i];
        // There may be more cells than roles; a cell without a role is hidden and skipped.
        const auto role = kernel.GetRoleInfoInRoleListByIDX(i);
        cell->SetActive(bool(role));
        if (!role) continue;
        cell->Find<Image>("face")->SetSprite(guiManager::GetPlayerFaceIcon(role->ucFace));
        cell->Find<Label>("text(Name)")->SetText(Label::Escape(role->szName));
        cell->Find<languageSwitch>("text(Level)")->FormatFill(role->uLevel);
        const bool isSelected = role->idRole == idRole;
        cell->Find("selected")->SetActive(isSelected);
        cell->SetAlpha(isSelected ? 1 : .8f);
    }
}

void guiSOCRole::OnClickSelectRoleListCell(int cell) {
    if (const auto role = GameKernel::Instance().GetRoleInfoInRoleListByIDX(cell)) SelectRole(role->idRole);
}

void guiSOCRole::OnClickEnterGame() {
    // Looked up afresh by index, as no role is kept here; without one nothing is sent.
    const auto role = GameKernel::Instance().GetRoleInfoInRoleListByIDX(_idxSelectRole);
    if (!role) return;
    Network::Instance()->Request_SelectRole(role->idRole);
    Tables().SaveLastRoleID(int(role->idRole));
    guiManager::ShowWnd(eUILoadingType);
}

// A new hero

void guiSOCRole::ShowCreateRoleWnd() {
    _tmpRoleNameInput->SetText("");
    _tfSelectRole->SetActive(false);
    _tfNewRole->SetActive(true);

    constexpr uint createIndex = 9;  // the skins in which a newcomer sees his hero
    CreateRoleModel(*Mannequin(createIndex));
}

void guiSOCRole::OnClickNewRole() {
    constexpr size_t longestChinese = 10, bytesOnTheLink = 32;
    const std::string name = TypedWord(_tmpRoleNameInput->Text());
    if (name.empty()) return _tmpRoleNameInput->Focus();
    // Ten Chinese characters of three bytes make 30 in UTF-8 and fit the 32 bytes below. Names in
    // other languages aren't refused for length but cut to fit.
    if (Tables().IsChinese() && LengthInUtf16(name) > longestChinese)
        return guiManager::ShowTip(Red, Tables().GetGameTextByORG("您所输入的玩家名称过长!"));
    if (Tables().CheckBadName(name)) return guiManager::ShowTip(Red, guiManager::GetGameText(269));
    Network::Instance()->Request_NewRole(ShortenUtf8(name, bytesOnTheLink), 1, 1, 2);
    _bNewRoleRequest = true;
}

// Leaving

void guiSOCRole::OnClickBack() {
    guiManager::HideWnd(GetUIType());
    // Otherwise a new role in a later list would be entered without a click.
    _bNewRoleRequest = false;
    GameKernel::Instance().ClearRoleList();
    SocketManager::Instance().Close();
    guiManager::ShowWnd(eUILoginType);
}

// The hero on the turntable

void guiSOCRole::CreateRoleModel(const _stRoleSynch& info) {
    // One model at a time: the former one goes before the next is spawned.
    DestroyRoleModel();
    _selfModel = IPlayer::Spawn(IPlayer::RecordOf(info), GameApplication::Instance()->Object(), {0, 0, -5});
    _selfModel->transform()->SetName("SOCModel");
    _selfModel->transform()->SetAngles({0, 22, 0});
    _selfModel->transform()->SetLocalScale(.85f);
}

void guiSOCRole::DestroyRoleModel() {
    if (_selfModel) _selfModel->Destory();
    _selfModel.reset();
}

void guiSOCRole::OnFrame() {  // he is turned by a drag and comes to rest by himself
    constexpr float rotSpeedScalar = 45, unitsOfDrag = rotSpeedScalar / 3;
    const float delta = Clock::Delta();
    // The drag is divided by this time below, so a frame without any is skipped.
    if (delta <= 0) return;
    // Drag becomes speed: a move of 30 in .02 s gives 30 / 15 / .02 = 100. Once currentSpeed has
    // caught up, the frame turns him by 45 * .02 * 100 = 90, three times the move whatever the
    // frame time.
    const float wanted = Input::Held() ? Input::MoveX() / unitsOfDrag / delta : 0;
    // With .02 s the speed covers 3% of the gap per frame, which gives the slow start and the
    // run-out after release.
    currentSpeed = Lerp(currentSpeed, wanted, delta * 1.5f);
    if (currentSpeed && _selfModel) _selfModel->transform()->Turn(Up, -rotSpeedScalar * delta * currentSpeed, Space::World);
}

}
