/*
 * Builds small layouts from markup and checks the widgets the windows are made of: localised
 * labels, cut names, scrolling readers, rolling numbers, held buttons, picture sequences, tabs and
 * the writing of times. Input and time are simulated: presses go to an object's position, and
 * nothing moves until Engine::Step is called with a number of seconds. Expected values therefore
 * follow from the steps a test takes. The language is shared state, so tests that switch it end on
 * language 2.
 */
#include "account/uiLoginServerListCellCallback.h"
#include "actors/GlobalFunctions.h"
#include "helpers.h"
#include "net/ServerClock.h"
#include "ui/framework/guiTexts.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiColorSelecter.h"
#include "ui/framework/uiFPS.h"
#include "ui/framework/uiPicAnim.h"
#include "ui/framework/uiReader.h"
#include "ui/framework/uiTabs.h"
#include "ui/framework/uiValueTo.h"

namespace game {

struct Widgets : Windows {
    Ref<SceneObject> page;
    // Remembers only the latest page, the one that the destructor removes, so a test should build
    // once.
    Ref<SceneObject> Build(const std::string& inside) { return page = BuildFrom("<object size='screen'>" + inside + "</object>"); }
    static std::string TextOf(const Ref<SceneObject>& object) { return object->Get<Label>()->Text(); }
    ~Widgets() override { page->Destroy(); }
};

TEST_F(Widgets, LabelsAreLocalisedByTheirOwnText) {
    const auto labels = Build(
        "<name name='known' text='删除'/><name name='unknown' text='没有这个'/><name name='format' text='{0}天后清除'/><name name='value'/>");
    const auto format = labels->Find<languageSwitch>("format"), value = labels->Find<languageSwitch>("value");
    format->FormatFill(3);
    EXPECT_EQ(TextOf(labels->Find("format")), "3天后清除");
    value->FormatFill(7);
    EXPECT_EQ(TextOf(labels->Find("value")), "7");
    Tables().SwitchLanguage(1);
    // Switching the tables does not touch labels that already stand there; each has to be told to
    // look up its text again.
    for (auto& label : labels->GetBelow<languageSwitch>()) label->Switch();
    EXPECT_EQ(TextOf(labels->Find("known")), "Delete");
    // A text that the tables do not know stays as it was written.
    EXPECT_EQ(TextOf(labels->Find("unknown")), "没有这个");
    EXPECT_EQ(TextOf(labels->Find("value")), "7");  // what code has filled stays
    // A label without a format of its own takes a single value as its text, but two values leave
    // it empty.
    value->FormatFill(7, 8);
    EXPECT_EQ(TextOf(labels->Find("value")), "");
    // Other tests compare with Chinese texts, so the language is put back.
    Tables().SwitchLanguage(2);
}

TEST_F(Widgets, AnIncludedLayoutMayBeAStyle) {
    Resources::Put("included", "<button text='Take'/>");
    // The included button is itself the root of the layout, and the name given here goes to it,
    // not to an object around it.
    Build("<include template='included' name='take' at='0 5'/>");
    EXPECT_TRUE(page->Find<Button>("take"));
    EXPECT_EQ(TextOf(page->Find("take/text")), "Take");
}

TEST_F(Widgets, NamesStayOnTheirLine) {
    const std::string words = "as long as somebody on the server likes ";
    Build("<name name='short' size='400 48'/><name name='long' size='400 48'/><body name='text' size='400 48'/>");
    const Ref<Label> shortName = page->Find("short"), longName = page->Find("long"), text = page->Find("text");
    shortName->SetText("Ada");
    // The same 120 characters for both: the name has to cut them to one line of 400, the body text
    // may wrap them over several.
    longName->SetText(words + words + words);
    text->SetText(words + words + words);
    EXPECT_GT(text->TextHeight(), 3 * shortName->TextHeight());
    EXPECT_LE(longName->TextHeight(), shortName->TextHeight());
    EXPECT_LE(longName->TextWidth(), 400);
    EXPECT_TRUE(longName->IsCut() && !shortName->IsCut() && !text->IsCut());
}

TEST_F(Widgets, ColoursWithAMeaningCanBeReadOnARow) {
    std::vector<Color> colours = {guiTexts::GetOverlayColor(true), guiTexts::GetOverlayColor(false), Green, Color::Bytes(230, 10, 10)};
    for (uint quality = 0; quality < 7; ++quality) colours.push_back(Item::GetItemQualityLevColor(quality));
    for (uint quality = 0; quality < 4; ++quality) colours.push_back(guiTexts::GetPetQualityColor(quality));
    for (const uint delay : {100u, 300u, 900u}) colours.push_back(uiLoginServerListCellCallback::ColorOfPing(delay));
    const auto light = [](Color c) {
        // Undoes the sRGB curve, which is a straight line near black and a power above it;
        // luminance may only be summed from linear parts.
        const auto linear = [](float part) { return part <= .04045f ? part / 12.92f : std::pow((part + .055f) / 1.055f, 2.4f); };
        return .2126f * linear(c.r) + .7152f * linear(c.g) + .0722f * linear(c.b) + .05f;
    };
    for (const Color& colour : colours)
        EXPECT_GT(light(Label::Toned(colour)) / light(Color::Bytes(38, 53, 79)), 4.5f) << colour.r << ' ' << colour.g << ' ' << colour.b;
}

TEST_F(Widgets, LongTextsScroll) {
    Build(
        "<object name='page'> <Image sprite='white'/> <reader name='tall' size='400 200'/> </object> <reader name='shrinks' size='400 200' shrinks='true'/>");
    const auto tall = page->Bind<uiReader>("tall"), shrinks = page->Bind<uiReader>("shrinks");
    shrinks->SetText("one line");
    EXPECT_LT(shrinks->Object()->Height(), 100);
    // Put away before the drags begin, which press on the middle of the other reader.
    shrinks->SetActive(false);

    std::string text;
    for (int i = 0; i < 20; ++i) text += "line\n";
    tall->SetText(text);
    const Ref<SceneObject> shown = tall->Object()->Child(0);
    // Moves in ten small steps, as a finger does: 150 becomes 15 for each move. Upwards is
    // positive, and the text follows the finger.
    const auto drag = [&](float way) {
        const Point from = tall->Object()->Position();
        Input::Press(from);
        for (int i = 1; i <= 10; ++i) Input::Move(from + Point{0, way * float(i) / 10});
        Input::Release(from + Point{0, way});
    };
    const float top = shown->Position().y;
    drag(150);
    // The wide tolerance leaves room for the part of the way that passes before a press counts as
    // a drag.
    EXPECT_NEAR(shown->Position().y, top + 150, 30);
    // Nine more drags ask for 1350 further, more than the text has left, so it has to stop at its
    // end. The reader is 200 high, which puts its lower edge 100 below its middle.
    for (int i = 0; i < 9; ++i) drag(150);
    // The last line stands at the lower edge.
    EXPECT_NEAR(shown->Position().y - shown->Height() / 2, tall->Object()->Position().y - 100, 1);
}

TEST_F(Widgets, NumbersRoll) {
    const auto value = Build("<number name='n'/>")->Find("n")->Add<uiValueTo>();
    const auto text = [&] { return TextOf(value->Object()); };
    value->ValueTo("", 0, 100, 1);
    EXPECT_EQ(text(), "0");
    Engine::Step(.25f);
    // Two quarters of the one second that the roll takes, so half of the way from 0 to 100.
    Engine::Step(.25f);
    EXPECT_EQ(text(), "50");
    // Goes on to 1.25 seconds, past the end, where the number must stay at its target.
    for (int i = 0; i < 3; ++i) Engine::Step(.25f);
    EXPECT_EQ(text(), "100");
    // A duration of 0 shows the target at once. The first argument is simply put in front, even of
    // a minus sign.
    value->ValueTo("+", -3, -3, 0);
    EXPECT_EQ(text(), "+-3");
    value->FormatValueTo("<{0:D3}>", 9, 9, 0);
    EXPECT_EQ(text(), "<009>");
}

TEST_F(Widgets, AHeldButtonClicksFasterAndFaster) {
    const auto button = Build("<button name='b'> <KeepClickBtn/> </button>")->Find<Button>("b");
    std::vector<float> clicks;
    float time = 0;
    button->OnClick([&] { clicks.push_back(time); });
    Input::Press(button->Object()->Position());
    for (int i = 1; i <= 120; ++i) {
        // Set before the step, so that a click inside it is noted with the time at which the frame
        // ends.
        time = float(i) / 60;
        Engine::Step(1.f / 60);
    }
    ASSERT_EQ(clicks.size(), 4u);
    // Two seconds of holding give four clicks. The tolerance of .025 is one and a half frames of
    // 1/60, since a click can only fall on a frame.
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(clicks[size_t(i)], (std::array{.67f, 1.05f, 1.38f, 1.72f}[size_t(i)]), .025f);
    Input::Release(button->Object()->Position());
    Engine::Step(.3f);
    EXPECT_EQ(clicks.size(), 5u);  // the ordinary one
}

TEST_F(Widgets, AHeldButtonStopsWhenItMeansSomethingElse) {
    const auto button = Build("<button name='b'> <KeepClickBtn/> <label name='text' text='1'/> </button>")->Find<Button>("b");
    int clicks = 0;
    // Each click changes the text on the button, which then offers something else than what was
    // pressed. The repeating must end there, so two seconds of holding give one click instead of
    // four.
    button->OnClick([&] { ++clicks, button->Find<Label>("text")->SetText("2"); });
    Input::Press(button->Object()->Position());
    for (int i = 1; i <= 120; ++i) Engine::Step(1.f / 60);
    EXPECT_EQ(clicks, 1);
    Input::Release(button->Object()->Position());
    Engine::Step(.3f);
}

TEST_F(Widgets, PicturesFollowEachOther) {
    Build("<object name='p'> <uiPicAnim intervalTime='0.1'/> <object name='0'/><object name='1'/><object name='2'/> </object>");
    const auto anim = page->Find<uiPicAnim>("p");
    const auto shown = [&] {
        std::string names;
        for (auto& child : anim->Object()->Children()) names += child->IsActive() ? child->Name() : "";
        return names;
    };
    anim->PlaAnim(.25f);
    // The first step is half an interval, so that each look falls between two changes: at .05, .15
    // and .25 the pictures 0, 1 and 2 are on. The last one then stays for the time given to
    // PlaAnim, so three times .1 plus .25 end at .55, after the further step below.
    for (const char* name : {"0", "1", "2", "2", "2"}) {
        Engine::Step(name[0] == '0' ? .05f : .1f);
        EXPECT_EQ(shown(), name);
        EXPECT_TRUE(anim->IsActive());
    }
    Engine::Step(.1f);
    EXPECT_FALSE(anim->IsActive());
    // Played again after its end, it has to wake up and begin with the first picture.
    anim->PlaAnim(0);
    Engine::Step(.05f);
    EXPECT_EQ(shown(), "0");
}

TEST_F(Widgets, TabsTellWhichIsOn) {
    Build("<tabs name='t'> <tab text='a' on='true'/> <tab text='b'/> <tab text='c' lock='12'/> </tabs>");
    const auto tabs = page->Find<uiTabs>("t");
    std::string told;
    tabs->OnSelect([&](int idx) { told += std::to_string(idx); });
    EXPECT_EQ(tabs->GetSelected(), 0);
    tabs->Select(1);
    // Choosing the tab that is already on, or one that does not exist, tells nobody and changes
    // nothing; hence a single "1" below.
    tabs->Select(1);
    tabs->Select(7);
    EXPECT_EQ(told, "1");
    EXPECT_EQ(tabs->GetSelected(), 1);
    // Tab 2 is the one with a lock, and it gets its red point all the same.
    tabs->ShowRedPoints([](int idx) { return idx == 2; });
    EXPECT_TRUE(page->Find("t")->Child(2)->Find("red")->IsActive());
    EXPECT_FALSE(page->Find("t")->Child(1)->Find("red")->IsActive());
}

TEST_F(Widgets, ColorsAreChosenByNumber) {
    Build("<name name='n' text='a'> <uiColorSelecter colors='#ff0000; #00ff00'/> </name>");
    // Colours count from 0, so 1 is the green one. 2 and -1 lie outside the two colours and must
    // leave it as it is.
    for (int idx : {1, 2, -1}) page->Find<uiColorSelecter>("n")->ChangeColor(idx);
    EXPECT_EQ(page->Find<Label>("n")->Color(), Green);
}

TEST_F(Widgets, TimesAreWrittenAsAPlayerReadsThem) {
    // Taken once, so that the cases differ only by the seconds added to it. The function gets the
    // end time, not the time left.
    const uint now = ServerClock::Instance().GetServerTime(true);
    const struct {
        uint left;
        const char* texts[3];
    } cases[] = {{0, {"00:00", "00:00", "00:00"}}, {3599, {"59:59", "59:59", "59:59"}}, {3600, {"1:00:00", "1:00:00", "1:00:00"}},
        {86400, {"1Day 00:00", "1天0小时0分钟", "1天0小時0分鐘"}},
        {2 * 86400 + 5 * 3600 + 7 * 60, {"2Days 05:07", "2天5小时7分钟", "2天5小時7分鐘"}}};
    // The texts stand in the order of the language numbers 1 to 3, hence the index language - 1.
    // The loop takes 2 last, so that this language is left behind for other tests.
    for (const uint language : {1, 3, 2}) {
        Tables().SwitchLanguage(language);
        for (const auto& [left, texts] : cases) EXPECT_EQ(guiManager::GetLeaveTimeTxt(now + left), texts[language - 1]);
        // Takes the time left itself, here one second less than a day, and names the seconds too.
        EXPECT_EQ(GlobalFunctions::FormatLeaveTimeCN(86399), (std::array{"23:59:59", "23小时59分59秒", "23小時59分59秒"}[language - 1]));
    }
}

}
