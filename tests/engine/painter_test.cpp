#include "engine/painter.h"
#include "helpers.h"
#include "tests/folders.h"
#include <cstring>

using namespace engine;

namespace {

struct Pictures : Painter::Pictures {
    Picture small{0, {0, 0, 1, 1}, {10, 10}}, backdrop{1, {0, 0, 1, 1}, {10, 10}, {}, true};
    std::string stages;
    std::string late;  // they are on their way
    const Picture* Load(const std::string& file, bool) override {
        return late.find(file) != late.npos ? nullptr : file == "white" ? &small : &backdrop;
    }
    Picture ShowStage(const std::string& layer, int width, int height) override {
        stages += layer + " " + std::to_string(width) + "x" + std::to_string(height) + ";";
        return {2};
    }
};

std::vector<unsigned> Revisions(const Painter& painter) {
    std::vector<unsigned> all;
    for (const Painter::Part* part : painter.Shown()) all.push_back(part->canvas.Revision());
    return all;
}

TEST(Painter, PaintsAWindowAnewWhenItLooksDifferent) {
    Resources::Put("materials/shine", "<materials> <shine shader='UI/Additive'/> </materials>");
    auto screen = BuildFrom(R"(<object name="Screen" size="screen">
        <object name="other" size="100 100"> <Image sprite="white"/> </object>
        <object name="window" size="300 300"> <object name="page" size="200 200">
            <Image name="icon" size="50 50" sprite="white"/> <Image name="second" size="30 30" sprite="white"/>
            <Label name="text" size="100 50" text="a"/> <Image name="hidden" active="false" size="9 9" sprite="white"/> </object> </object> </object>)");
    Resources::SetFolder(InArt());  // for the font
    const Ref<SceneObject> icon = screen->Find("window/page/icon"), hidden = screen->Find("window/page/hidden");
    const Ref<Image> image = icon->Get<Image>();
    const Ref<Label> text = screen->Find("window/page/text");
    const Ref<Material> own = image->OwnMaterial(White);
    const struct {
        const char* what;
        std::function<void()> change;
    } cases[] = {
        {"colour", [&] { image->SetColor(Red); }},
        {"fill", [&] { image->SetFill(.5f); }},
        {"own material", [&] { own->SetColor({1, 1, 1, .5f}); }},
        {"material", [&] { image->SetMaterial(Resources::Load<Material>("shine")); }},
        {"place", [&] { icon->SetAnchoredPosition({5, 5}); }},
        {"size", [&] { icon->SetSize(60, 60); }},
        {"scale", [&] { icon->SetLocalScale(2); }},
        {"turn", [&] { icon->SetLocalAngles({0, 0, 45}); }},
        {"order", [&] { icon->SetSiblingIndex(1); }},
        {"alpha above", [&] { icon->Parent()->SetAlpha(.5f); }},
        {"text", [&] { text->SetText("b"); }},
        {"gradient", [&] { text->SetGradient(Red, White, Red, White); }},
        {"shown", [&] { hidden->SetActive(true); }},
        {"disabled", [&] { image->SetEnabled(false); }},
        {"enabled", [&] { image->SetEnabled(true); }},
        {"new", [&] { SceneObject::Create("x", icon->Parent())->Add<Image>()->SetSprite("white"); }},
        {"gone", [&] { hidden->Destroy(); }},
        {"no sprite", [&] { image->SetSprite(Ref<Sprite>()); }},
    };
    Pictures pictures;
    Painter painter(pictures);
    painter.Take(540, 960);
    ASSERT_EQ(painter.Shown().size(), 2u);
    for (const auto& [what, change] : cases) {
        const auto before = Revisions(painter);
        painter.Take(540, 960);
        EXPECT_EQ(Revisions(painter), before) << what;
        const auto vertices = painter.Shown()[1]->canvas.Vertices();
        change();
        painter.Take(540, 960);
        const auto after = Revisions(painter);
        EXPECT_EQ(after[0], before[0]) << what;  // the other window
        EXPECT_GT(after[1], before[1]) << what;
        const auto& now = painter.Shown()[1]->canvas.Vertices();
        EXPECT_TRUE(now.size() != vertices.size() || std::memcmp(now.data(), vertices.data(), now.size() * sizeof now[0])) << what;
    }
    screen->Destroy();
}

TEST(Painter, WhatChangesBelowAHiddenObjectIsNoReasonToPaint) {
    Pictures pictures;
    Painter painter(pictures);
    auto screen = BuildFrom(R"(<object name="Screen" size="screen"> <object name="window"> <Image sprite="white" size="9 9"/>
        <object name="page"> <Image name="light" sprite="white"/> </object> </object> </object>)");
    const Ref<SceneObject> page = screen->Find("window/page"), light = page->Find("light");
    painter.Take(540, 960);
    const auto hide = {std::function<void(bool)>([&](bool on) { page->SetActive(on); }), {[&](bool on) { page->SetAlpha(on); }}};
    for (auto& show : hide) {
        show(false);
        painter.Take(540, 960);
        const auto before = Revisions(painter);
        for (int i = 1; i < 4; ++i) {
            light->SetLocalScale(float(i));
            painter.Take(540, 960);
            EXPECT_EQ(Revisions(painter), before);
        }
        show(true);
        painter.Take(540, 960);
        EXPECT_NE(Revisions(painter), before);
    }
    screen->Destroy();
}

TEST(Painter, SparesWhatABackdropCovers) {
    Resources::Put("cover.png", "");
    auto screen = BuildFrom(R"(<object name="Screen" size="screen">
        <object name="low"> <StageView name="view" size="200 100" stage="UI3D low"/> </object>
        <object name="beside" anchor="left" at="-1080 0"> <Image sprite="cover"/> </object>
        <object name="high" active="false"> <object> <Image sprite="cover"/> </object> <StageView name="view" size="100 100" stage="UI3D high"/> </object> </object>)");
    Pictures pictures;
    Painter painter(pictures);
    painter.Take(540, 960);
    EXPECT_EQ(pictures.stages, "UI3D low 100x50;UI3D low 100x50;");  // painted, shown
    EXPECT_FALSE(painter.HidesWorld());
    pictures.stages.clear();
    screen->Find("high")->SetActive(true);
    painter.Take(540, 960), pictures.stages.clear(), painter.Take(540, 960);
    EXPECT_EQ(pictures.stages, "UI3D high 50x50;");
    EXPECT_TRUE(painter.HidesWorld());
    EXPECT_EQ(painter.Shown().size(), 2u);
    screen->Destroy();
    painter.Take(540, 960, .5f);
    EXPECT_EQ(painter.Shown().size(), 1u);  // the world as a picture
}

TEST(Painter, TellsWhenAWindowWaitsForItsBackdrop) {  // a moment's look at what it hides would be a flash
    for (const char* file : {"cover.png", "icon.png"}) Resources::Put(file, "");
    Pictures pictures;
    Painter painter(pictures);
    const struct {
        const char *late, *content;
        bool isBackdrop;
    } windows[] = {
        {"white", R"(<object size="90 90"> <Image sprite="white"/> </object>)", false},
        {"cover.png", R"(<object name="window"> <Image sprite="cover"/> </object>)", true},
        {"icon.png", R"(<object name="window"> <Image sprite="cover"/> <object size="90 90"> <Image sprite="icon"/> </object> </object>)",
            true},
    };
    for (const auto& [late, content, isBackdrop] : windows) {
        SCOPED_TRACE(content);
        auto screen = BuildFrom(std::string(R"(<object size="screen"> )") + content + " </object>");
        pictures.late = late;
        painter.Take(1080, 1920);
        EXPECT_TRUE(painter.Shown().empty());
        EXPECT_EQ(painter.AwaitsBackdrop(), isBackdrop);
        pictures.late.clear();
        painter.Take(1080, 1920);
        EXPECT_FALSE(painter.Shown().empty());
        EXPECT_FALSE(painter.AwaitsBackdrop());
        screen->Destroy();
    }
}

TEST(Painter, LeavesANotchFreeAndPaintsBehindIt) {
    struct Phone : Host {
        Margins SafeArea() override { return {60, 40}; }
    };
    Resources::Put("cover.png", "");
    auto screen = BuildFrom(R"(<object name="Screen" size="screen"> <object name="window">
        <object name="shade" size="100% 100%"> <Image sprite="cover"/> </object> <Image name="top" anchor="top" size="100 100" sprite="white"/> </object> </object>)");
    Pictures pictures;
    Painter painter(pictures);
    Host::Use(std::make_unique<Phone>());
    painter.Take(540, 1200);
    Host::Use({});
    EXPECT_EQ(Screen::Height(), 2200);
    EXPECT_TRUE(painter.HidesWorld());
    const auto& vertices = painter.Shown().back()->canvas.Vertices();
    ASSERT_EQ(vertices.size(), 8u);
    const auto height = [&](size_t quad) {
        const auto [low, high] =
            std::minmax_element(&vertices[4 * quad], &vertices[4 * quad] + 4, [](const auto& a, const auto& b) { return a.y < b.y; });
        return std::pair(low->y, high->y);
    };
    EXPECT_EQ(height(0), std::pair(-80.f, 2320.f));
    EXPECT_EQ(height(1), std::pair(2100.f, 2200.f));
    const Point corner = painter.ToUnits(0, 60);  // where a finger touches it
    EXPECT_EQ(corner.y, Screen::Height());
    screen->Destroy();
    painter.Take(540, 960);
}

TEST(Painter, TellsWhichPicturesMayNotGo) {
    struct Counted : Pictures {
        int used = 0;
        void Use(const Picture&) override { ++used; }
    } pictures;
    auto screen = BuildFrom(
        R"(<object name="Screen" size="screen"> <object name="window" size="300 300"> <object name="icon" size="50 50"> <Image sprite="white"/> </object> </object> </object>)");
    Painter painter(pictures);
    painter.Take(540, 960);
    EXPECT_EQ(pictures.used, 1);
    screen->Find("window/icon")->SetSize(60, 60);  // known by now, and not asked for again
    painter.Take(540, 960);
    EXPECT_EQ(pictures.used, 2);
    screen->Destroy();
}

}
