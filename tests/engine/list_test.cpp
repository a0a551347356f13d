#include "engine/widgets.h"
#include "helpers.h"

using namespace engine;

static std::string s_told;
struct TestRow : ListRow {
    void ScrollCellIndex(int index) override { s_told += std::to_string(index) + " "; }
    void OnLoad() override {
        Get<Button>()->OnClick([] { s_told += "click "; });
    }
};
static Registered<TestRow> s_row;

class List : public testing::Test {
protected:
    List() {
        Resources::Put("row", R"(<object size="100 50"> <Image/> <Button/> <TestRow/> </object>)");
        root = BuildFrom(R"(<object size="screen"> <ListView name="list" size="100 110" gap="0 10" row="row"/> </object>)");
        list = root->Find("list");
        s_told.clear();
    }
    ~List() override { root->Destroy(); }
    std::string Told() { return std::exchange(s_told, {}); }
    Ref<SceneObject> root;
    Ref<ListView> list;
};

TEST_F(List, ShowsItsEntriesInAFewRows) {
    list->Refill(100);
    EXPECT_EQ(Told(), "0 1 2 ");
    list->ScrollBy(70);
    EXPECT_EQ(Told(), "3 ");  // in the place of the first
    list->Refresh(100);
    EXPECT_EQ(Told(), "1 2 3 ");
    list->Refresh(3);  // moves up as far as needed
    EXPECT_EQ(Told(), "1 2 ");
    list->ScrollToTop();
    EXPECT_EQ(Told(), "0 ");
    list->SetActive(false);
    list->Refill(1);
    EXPECT_EQ(Told(), "");
    list->SetActive(true);
    EXPECT_EQ(Told(), "0 ");
    EXPECT_EQ(list->GetBelow<TestRow>(Inactive::Skip).size(), 1u);
}

TEST_F(List, WhatChangedOutOfSightIsShownAnew) {
    list->Refill(4);
    list->ScrollBy(1000);
    EXPECT_EQ(Told(), "0 1 2 3 ");
    list->Refresh(4);
    EXPECT_EQ(Told(), "2 3 ");
    list->ScrollToTop();
    EXPECT_EQ(Told(), "0 1 ");
}

TEST_F(List, BeginsWhereItWasScrolledToBeforeItWasSeen) {
    list->SetActive(false);
    list->Refill(100);
    list->ScrollTo(50);
    list->SetActive(true);
    EXPECT_EQ(Told(), "49 50 51 ");
}

TEST_F(List, ScrollsUnderTheFingerAndALittleOn) {
    list->Refill(100);
    const Point middle = list->Object()->Position();
    Input::Tap(middle + Point{0, 30});
    EXPECT_EQ(Told(), "0 1 2 click ");
    Input::Press(middle);
    for (int i = 1; i <= 5; ++i) {
        Input::Move(middle + Point{0, 12.f * i});
        Engine::Step(.02f);
    }
    Input::Release(middle + Point{0, 60});
    EXPECT_EQ(Told(), "3 ");  // and no click
    for (int i = 0; i < 200; ++i) Engine::Step(.02f);
    const std::string onwards = Told();
    EXPECT_TRUE(onwards.starts_with("4 5 ")) << onwards;
    Engine::Step(.02f);
    EXPECT_EQ(Told(), "");  // it has come to rest
    Input::Move(middle - Point{0, 500});
    EXPECT_EQ(Told(), "") << "nothing is pressed";
}

TEST_F(List, AFingerThatRollsALittleTapsAllTheSame) {
    list->Refill(100);
    const Point row = list->Object()->Position() + Point{0, 30};
    Input::Press(row);
    Input::Move(row + Point{0, 18});
    Input::Release(row + Point{0, 18});
    EXPECT_EQ(Told(), "0 1 2 click ");
}

TEST_F(List, ATapOnRowsThatGlideOnlyStopsThem) {
    const Point middle = list->Object()->Position();
    for (const Point tap : {middle + Point{0, 10}, middle + Point{300, 0}}) {  // in the list, beside it
        list->Refill(100);
        Input::Press(middle);
        for (int i = 1; i <= 5; ++i) {
            Input::Move(middle + Point{0, 30.f * i});
            Engine::Step(.02f);
        }
        Input::Release(middle + Point{0, 150});
        for (int i = 0; i < 5; ++i) Engine::Step(.02f);
        Told();
        Input::Tap(tap);
        for (int i = 0; i < 5; ++i) Engine::Step(.02f);
        EXPECT_EQ(Told(), "") << "pressed, or not stopped";
    }
    list->ScrollToTop();
    Told();
    Input::Tap(middle + Point{0, 30});
    EXPECT_EQ(Told(), "click ");
}
