/*
 * Checks the helpers that write remaining times, test whether a point lies in an area, make bit
 * masks and change a whole tree of scene objects. The times depend on the language and on rows of
 * the text table, so that test sets both before it asks.
 */
#include "actors/GlobalFunctions.h"
#include "app/GameApplication.h"
#include "engine/assets.h"
#include "engine/scene.h"
#include "tables.h"

using namespace game;

TEST_F(WithTables, RemainingTimesAreWrittenWithTheWordsOfTheGame) {
    const Ref<DataManager> data = DataManager::Instance();
    data->SwitchLanguage(2);
    // Row 312 holds the word for days that the case of one day and 3661 seconds expects.
    data->ReadTable("cfg/gametext", "id\r\n312,d ,天,天\r\n");
    const struct {
        std::string got, want;
    } cases[] = {
        {GlobalFunctions::FormatTimeToMinuteAndSecond(3725), "62:05"},
        {GlobalFunctions::FormatTimeToMinuteAndSecond(-3), "00:00"},
        {GlobalFunctions::FormatLeaveTime(0), "00:00"},
        {GlobalFunctions::FormatLeaveTime(59), "00:59"},
        {GlobalFunctions::FormatLeaveTime(3600), "01:00:00"},
        {GlobalFunctions::FormatLeaveTime(86400 + 3661), "1天01:01:01"},
        {GlobalFunctions::FormatLeaveTimeCN(0), "00:00"},
        {GlobalFunctions::FormatLeaveTimeCN(61), "01分01秒"},
        {GlobalFunctions::FormatLeaveTimeCN(86399), "23小时59分59秒"},
        {GlobalFunctions::GetVersion(), "1.1.111"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.got, c.want);

    ASSERT_TRUE(GameApplication::IsCN());
    EXPECT_EQ(GlobalFunctions::FormatLeaveTime(61, true), "01分01秒");
    data->SwitchLanguage(1);
    // The row offers both forms, so an answer in the wrong language would show.
    data->ReadTable("cfg/gametext", "id\r\n1,{0:D2}:{1:D2},{0:D2}分{1:D2}秒,\r\n");
    EXPECT_EQ(GlobalFunctions::FormatLeaveTime(61, true), "01:01");
}

TEST(GlobalFunctions, TellsWhatLiesInAnArea) {
    const auto actor = SceneObject::Create("actor");
    actor->SetPosition({10, 0, 0});
    // A turn of 90 degrees about y makes x the way ahead and z the way to the side, which is how
    // the points below are to be read.
    actor->SetAngles({0, 90, 0});  // looks along x
    // Radius 5, half angle 45, half width 2.
    const struct {
        Point point;
        bool circle, fan, rectangle;
    } cases[] = {
        {{11, 0, 0}, true, true, true},         // ahead
        {{10, 0, 0}, true, false, false},       // where it stands
        {{15, 0, 0}, true, false, false},       // on the edge
        {{9, 0, 0}, true, false, false},        // behind
        {{12, 0, 1.9f}, true, true, true}, {{12, 0, 2}, true, false, false}, {{14, 0, 3}, true, true, false},
        {{14.5f, 0, 4}, false, true, false},    // the fan reaches as far ahead at its sides
        {{11, 5, 0}, false, true, true},        // above
    };
    // The circle counts its edge, the fan and the rectangle don't: {12, 0, 2} lies at exactly 45
    // degrees and 2 to the side, and is in neither. {14.5, 0, 4} is 6.02 away, outside the circle,
    // but 4.5 ahead at 41.6 degrees, so the fan has it. Height counts for the circle alone.
    for (const auto& [point, circle, fan, rectangle] : cases) {
        // Names the case in a failure: {14, 0, 3} gives 1403.
        SCOPED_TRACE(point.x * 100 + point.z);
        EXPECT_EQ(GlobalFunctions::IsPointInFixCircle(point, actor->Position(), 5), circle);
        EXPECT_EQ(GlobalFunctions::IsPointInTransformFixFan(actor, point, 45, 5), fan);
        EXPECT_EQ(GlobalFunctions::IsPointInTransformFixRect(actor, point, 2, 5), rectangle);
    }
    // Without an object to measure from, nothing lies inside.
    EXPECT_FALSE(GlobalFunctions::IsPointInTransformFixFan({}, {}, 90, 5) || GlobalFunctions::IsPointInTransformFixRect({}, {}, 5, 5));
    actor->Destroy();
    EXPECT_EQ(GlobalFunctions::GetBitsMask(0), 1u);
    EXPECT_EQ(GlobalFunctions::GetBitsMask(31), 2147483648u);
    // A shift by 32 is undefined for 32 bits, so a number past the last bit has to be caught and
    // gives 0.
    EXPECT_EQ(GlobalFunctions::GetBitsMask(32), 0u);
}

TEST(GlobalFunctions, SetsShadowsOfAWholeTree) {
    Resources::Put("horse",
        R"(<object> <object name="SHADOW"/> <object name="body"> <Renderer name="mane"/> <object name="Shadow"/> </object> </object>)");
    const auto horse = Resources::Load<Template>("horse")->Instantiate();
    GlobalFunctions::SetShadowParam(horse, true, false);
    // Both spellings are switched off, at the first level and deeper down.
    EXPECT_FALSE(horse->Find("SHADOW")->IsActive() || horse->Find("body/Shadow")->IsActive());
    EXPECT_TRUE(horse->Find<Renderer>("body/mane")->CastsShadow());
    EXPECT_FALSE(horse->Find<Renderer>("body/mane")->ReceivesShadow());
    GlobalFunctions::SetLayerRecursively(horse, "UI3D");
    // Two levels below the root, so the layer has to go down the whole way.
    EXPECT_EQ(horse->Find("body/mane")->Layer(), "UI3D");
    horse->Destroy();
}
