/*
 * Runs the splash: a timer switches between the plain and the lit logo, and at a fixed tick
 * onShown tells the listeners to go on. Afterwards the splash is either faded out and destroyed,
 * or ShowDamage puts a message with a leave button on it.
 */
#include "uiLogo.h"
#include "engine/describe.h"
#include "engine/tween.h"

namespace game {

static Registered<uiLogo> registered;

void uiLogo::OnCreate() {
    const std::string language = Application::SystemLanguage();
    _imgLogoCompanyName->SetActive(language.starts_with("Chinese"));
    if (language == "ChineseTraditional") _imgLogoCompanyName->SetSprite("skin/makers_tw");
    Every(.5f, .1f, &uiLogo::LogoLightEffect);
}

void uiLogo::LogoLightEffect() {
    constexpr unsigned lit = 1 << 1 | 1 << 3 | 1 << 4 | 1 << 7 | 1 << 13 | 1 << 14;  // ticks
    // Bit n of the mask stands for tick n: at tick 4 the lit logo shows, at 5 the plain one. The
    // timer runs on past 31, where a shift of a 32-bit number is undefined, hence the first test.
    const bool isLit = _uLogoLightTime < 32 && (lit >> _uLogoLightTime & 1);
    _arrLogo[0]->SetActive(!isLit);
    _arrLogo[1]->SetActive(isLit);
    // Compares before counting up, so it fires in the sixteenth call, after the last lit tick.
    if (_uLogoLightTime++ == 15) onShown();
}

void uiLogo::ShowDamage() {
    const std::string language = Application::SystemLanguage();  // the game's own texts are among what is missing
    const char *sentence = "The game's files are damaged. Please install it again.", *leave = "Leave";
    if (language == "ChineseSimplified") sentence = "游戏文件已损坏，请重新安装游戏。", leave = "退出";
    if (language == "ChineseTraditional") sentence = "遊戲檔案已損壞，請重新安裝遊戲。", leave = "離開";
    const Ref<SceneObject> damage = Bind("damage");
    damage->Bind<Label>("sentence")->SetText(sentence);
    damage->Bind("leave")->Bind<Label>("text")->SetText(leave);
    damage->SetActive(true);
}

void uiLogo::StartFadeOut() {
    Tween::Fade(Object(), 0, .5f);  // with its backdrop, so that the loading screen appears behind it
    // Must wait as long as the fade lasts, or the splash would vanish half transparent.
    After(.5f, &uiLogo::DestoryWhenFadeOutFinish);
}

}
