// The settings window: volumes, quality, the hero's name, and the ways to account, service and gift codes.
#include "AccountRules.h"
#include "actors/Trades.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/GameApplication.h"
#include "app/Pace.h"
#include "data/Pages.h"
#include "engine/device.h"
#include "guiCooActivity.h"
#include "guiLogin.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "net/actions/Growth.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiFPS.h"

namespace game {

// The order is that of the quality toggles, and the index is what the preferences hold: 2 is
// "High".
static constexpr const char* s_qualities[] = {"Low", "Medium", "High"};
static std::string Key(const char* name) { return std::string("QVGAME_ZELPH_SETTING_") + name; }
static bool HasAll(std::initializer_list<const char*> names) {
    return std::ranges::all_of(names, [](const char* name) { return Preferences::Has(Key(name)); });
}

class guiSetting : public uiGameWnd {
public:
    void Show() override {
        uiGameWnd::Show();
        // The volumes count as stored only if all three keys are there. With GRAPHIC alone the
        // sliders start at .6 and .8, while the quality still follows the stored number.
        const bool isStored = HasAll({"MUSIC", "SOUND", "GRAPHIC"}), isSwitchStored = HasAll({"MUSIC_ON", "SOUND_ON"});
        const float music = isStored ? Preferences::Float(Key("MUSIC")) : .6f, sound = isStored ? Preferences::Float(Key("SOUND")) : .8f;
        const int quality = Preferences::Int(Key("GRAPHIC"), 2);  // on a slow device the main screen stores it alone
        // A switch is off only if both keys exist and its own isn't 1; on a first start both are
        // on.
        const bool isMusicOn = !isSwitchStored || Preferences::Int(Key("MUSIC_ON")) == 1,
                   isSoundOn = !isSwitchStored || Preferences::Int(Key("SOUND_ON")) == 1;
        // All values have been read by now. Store writes every control at once, so reading them
        // between these calls could pick up a half-filled window.
        _tfMusicCheck->SetOn(isMusicOn);
        _tfSoundCheck->SetOn(isSoundOn);
        _sliderMusic->SetValue(music);
        _sliderSound->SetValue(sound);
        for (int i = 0; i < int(_arrGraphicToggle.size()); ++i) _arrGraphicToggle[size_t(i)]->SetOn(i == quality);
        ShowRename(false);
    }

private:
    void OnLoad() override;
    void OnFrame() override {
        if (Each(.2)) _txtCurrentServerTime->FormatFill(ServerClock::Instance().GetServerDateTimeString());
    }
    void OnUpdateUI() override {
        const auto me = Me();
        if (!me) return;
        _txtName->SetText(Label::Escape(me->szName));
        _txtID->FormatFill(me->idRole);
        _imgFace->SetSprite(guiManager::GetPlayerFaceIcon(me->ucFace));
        _txtServerName->FormatFill(guiManager::GetWnd<guiLogin>()->GetServerName());
    }

    void Store();  // at each change: phones end games without asking

    void ShowRename(bool show) {
        // Without a player, or at a price of zero, the rename is shown as free.
        const bool isFree = !Me() || !GetRenamePrice(*Me());
        _tfRename->SetActive(show);
        _txtChangeNameFree->SetActive(isFree);
        _txtChangeNameDiamond->SetActive(!isFree);
        _tmpRoleNameInput->SetText("");
    }
    void OnClickSaveChangeName();
    // A filled _oldName means that a rename awaits its answer. It is emptied as it is put back, so
    // a second notice changes nothing. _newName stays, because the server may still confirm the
    // rename.
    void TakeBackName() {
        if (_oldName.empty() || !Me()) return;
        Me()->szName = std::exchange(_oldName, {});
        UpdateUIInfo();
    }
    void OnClickGetCodePack();
    void OnClickShowEDIT();

    Ref<Image> _imgFace = Bind("image(Face)/icon");
    Ref<Label> _txtName = Bind("Button(Name)/text");
    Ref<languageSwitch> _txtID = Bind("text(ID)"), _txtServerName = Bind("text(Server)"), _txtCurrentServerTime = Bind("text(Time)");
    Ref<Slider> _sliderMusic = Bind("Music/Slider"), _sliderSound = Bind("Sound/Slider");
    Ref<Toggle> _tfMusicCheck = Bind("Music/Toggle"), _tfSoundCheck = Bind("Sound/Toggle");
    std::vector<Ref<Toggle>> _arrGraphicToggle = Bind("Quality")->GetBelow<Toggle>();
    Ref<SceneObject> _tfRename = Bind("Rename"), _txtChangeNameFree = _tfRename->Bind("free"),
                     _txtChangeNameDiamond = _tfRename->Bind("price");
    Ref<TextField> _tmpRoleNameInput = _tfRename->Bind("Input(Name)"), _inputCode = Bind("Input(Code)");
    Ref<SceneObject> _tfPackCode = Bind("Layer(Code)");
    std::string _oldName, _newName;  // until the server has taken the new one
    uint _uEditTime = 0;
};

static Registered<guiSetting> registered;

void guiSetting::OnLoad() {
    for (auto& slider : {_sliderMusic, _sliderSound}) slider->OnChange([this](float) { Store(); });
    for (auto& toggle : {_tfMusicCheck, _tfSoundCheck}) toggle->OnChange([this](bool) { Store(); });
    for (size_t i = 0; i < _arrGraphicToggle.size(); ++i)
        _arrGraphicToggle[i]->OnChange([this, i](bool on) {
            // Choosing another quality changes two toggles; only the one that goes on applies and
            // stores its index.
            if (on) GameApplication::SetQualitySettings(s_qualities[i], true);
            if (on) Store();
        });
    const std::pair<const char*, Call> buttons[] = {
        {"Button(Name)", [this] { ShowRename(!_tfRename->IsActive()); }},
        {"Button(SaveName)", [this] { OnClickSaveChangeName(); }},
        {"Button(Code)",
            [this] {
                _inputCode->SetText("");
                _tfPackCode->SetActive(true);
            }},
        {"Button(GetCode)", [this] { OnClickGetCodePack(); }},
        {"Button(Account)", [] { ChannelInterface::Instance()->ShowAccountWnd(2); }},
        {"Button(Service)", [] { ChannelInterface::OpenService(); }},
        {"Button(Exit)", [] { ChannelInterface::QuitApp(); }},
        {"Button(Title)", [this] { OnClickShowEDIT(); }},
    };
    for (auto& [name, call] : buttons) Bind<Button>(name)->OnClick(call);
    GameKernel::onServerNotice.Connect(this, [this](uint, const std::string&) { TakeBackName(); });  // all that a refusal is
    // A rename still open must not be applied to the hero who enters next.
    GameKernel::onEnterGame.Connect(this, [this] { _oldName.clear(), _newName.clear(); });
    // This comes for any action, hence the test for a rename that is still pending. Say "Ann"
    // becomes "Bea": an unrelated notice puts "Ann" back, then the confirmation sets "Bea" from
    // _newName and clears _oldName, so later notices leave the name alone.
    GameKernel::onActionDone.Connect(this, [this](bool) {
        if (GameKernel::Instance().GetLastMsgAction() != actionChangeName || _newName.empty()) return;
        Me()->szName = std::exchange(_newName, {});  // a line about something else may have looked like a refusal
        _oldName.clear();
        UpdateUIInfo();
    });
}

// Writes the whole window whichever control has changed, so the keys that Show looks for come into
// being together. If no quality toggle is on, the stored quality stays as it is.
void guiSetting::Store() {
    Preferences::SetFloat(Key("MUSIC"), _sliderMusic->Value());
    Preferences::SetFloat(Key("SOUND"), _sliderSound->Value());
    Preferences::SetInt(Key("MUSIC_ON"), _tfMusicCheck->IsOn());
    Preferences::SetInt(Key("SOUND_ON"), _tfSoundCheck->IsOn());
    for (size_t i = 0; i < _arrGraphicToggle.size(); ++i)
        if (_arrGraphicToggle[i]->IsOn()) Preferences::SetInt(Key("GRAPHIC"), int(i));
    // Comes last, when the new values are already in the preferences.
    AudioManager::TakeSettings();
}

// Changes the name ahead of the server's answer. The checks come first and each ends the attempt
// with a message, so an empty, forbidden or unaffordable name leaves the hero untouched and sends
// nothing.
void guiSetting::OnClickSaveChangeName() {
    constexpr size_t bytesOnTheLink = 32;
    // Cut to 32 bytes before the checks, so that they judge the very name that is sent and shown.
    const std::string name = TypedWord(std::string(ShortenUtf8(_tmpRoleNameInput->Text(), bytesOnTheLink)));  // as the server will know him
    ShowRename(false);
    if (name.empty()) return guiManager::ShowTip(Red, guiManager::GetGameText(270));
    if (Tables().CheckBadName(name)) return guiManager::ShowTip(Red, guiManager::GetGameText(269));
    if (Me()->uDiamonds < GetRenamePrice(*Me())) return guiManager::OnNeedMoreMoney(eMoneyDiamond);
    // Both names are set before the request goes out: _newName for the confirmation, _oldName for
    // TakeBackName.
    _newName = name;
    _oldName = std::exchange(Me()->szName, name);  // the main screen shows it, too
    UpdateUIInfo();
    Server().Request_Action_ChangeName({name});
}

void guiSetting::OnClickGetCodePack() {
    _tfPackCode->SetActive(false);
    // The code goes out as typed; the activities window makes the request.
    guiManager::GetWnd<guiCooActivity>()->RequestCommandGet(_inputCode->Text());
}

// For the operator's staff: who taps the title often enough sees the frame rate.
void guiSetting::OnClickShowEDIT() {
    // The first ten taps only count. The eleventh switches the meter, and so does each one after
    // it, as the count isn't set back here. On a strict channel the taps do nothing.
    if (++_uEditTime <= 10 || ChannelInterface::IsStrictChannel()) return;
    const auto meter = guiManager::GetFPS();
    meter->SetEnable(!meter->IsEnabled());
    guiManager::GetWnd(eUIFight)->ShowPage(eFightChatButton, 0, 0);
}

}
