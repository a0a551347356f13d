/*
 * Builds what the package ships and reads the result from the log or the scene. Templates and
 * scenes are created, stepped and destroyed one at a time, with the log taken after each, so a
 * fault is reported under its own name. The other tests send actors past the rockfall and watch
 * its clip, and compare the texts of each language with a constant of the code.
 */
#include "actors/Idle.h"
#include "actors/Pet.h"
#include "data/GameTables.h"
#include "engine/animator.h"
#include "engine/scene.h"
#include "helpers.h"
#include "tests/folders.h"
#include <filesystem>

namespace game {

// Each misspelt element, field or path of a template is a line in the log, and so is each picture, model or sound that it lacks.
TEST_F(Windows, EveryTemplateOfThePackageIsWhole) {
    TakeLog();
    std::vector<Ref<Template>> all;
    for (const char* folder : {"prefabs", "fx", "models", "ui", "+package/Levels"})
        for (const auto& one : Resources::All<Template>(folder)) all.push_back(one);
    // Guards the loop below, which would pass over an empty list without checking anything.
    EXPECT_GT(all.size(), 10u);
    for (const Ref<Template>& one : all) {
        const Ref<SceneObject> object = one->Instantiate(SceneObject::Create("shelf"));
        // A mesh name with a slash stands for a file that must exist; others are accepted as they
        // are.
        for (const auto& model : object->GetBelow<Renderer>())
            EXPECT_TRUE(model->Mesh().find('/') == std::string::npos || std::filesystem::exists(InArt() + model->Mesh() + ".mesh"))
                << model->Mesh();
        Engine::Step(.02f);
        object->Parent()->Destroy();
        EXPECT_EQ(TakeLog(), "") << one->Name();
    }
    for (const auto& scene : Resources::All<Template>("scenes")) {
        const std::string name = scene->Name().substr(scene->Name().rfind('/') + 1);
        const Operation loading = Scenes::Load(name);
        while (!loading.IsDone()) Engine::Step(.02f);
        Scenes::Unload(name);
        Engine::Step(.02f), Engine::Step(.02f);
        EXPECT_EQ(TakeLog(), "") << name;
    }
}

TEST_F(Windows, TheRockFallsOnceTheHeroAndAllWhoFightBesideHimHavePassed) {
    MakeHero();
    for (uint8_t place = 1; place <= 5; ++place) {  // the last two of a team never come along
        const auto pet = std::make_shared<_stPet>();
        pet->id = pet->ucPositionFlag = place, pet->ucStarLev = 1, pet->usLevel = 1;
        Player::Self()->AddPet(pet);
    }
    Player::Self()->SetupPetSkill();
    const Ref<SceneObject> rock = Resources::Load<Template>("prefabs/kit/rockfall")->Instantiate();
    const auto after = [&](float seconds) {
        for (; seconds > 0; seconds -= .1f) Engine::Step(.1f);
        return rock->Get<Animator>()->CurrentClip()->Name();
    };
    // Puts the actor at three places in turn, with .1 s of game time at each, and returns the name
    // of the clip that plays afterwards.
    const auto pass = [&](Ref<SceneObject> actor) {
        for (const float x : {50.f, 32.f, 0.f}) actor->SetPosition({x, 0, 29}), after(.1f);
        return after(.1f);
    };
    const Ref<SceneObject> first = BuildFrom("<object tag='Pet'><CapsuleCollider/></object>");
    // The same pet counts once, however often it passes. With the hero and a second pet the rock
    // still stands, and the third pet makes it fall, as the last two of the five aren't waited
    // for.
    EXPECT_EQ(pass(first) + pass(first) + pass(first) + pass(first), "standstandstandstand");
    for (const char* tag : {"Player", "Pet"})
        EXPECT_EQ(pass(BuildFrom("<object tag='" + std::string(tag) + "'><CapsuleCollider/></object>")), "stand");
    EXPECT_EQ(pass(BuildFrom("<object tag='Pet'><CapsuleCollider/></object>")), "fall");
    EXPECT_EQ(after(5), "lie");
    EXPECT_EQ(after(6), "stand");
    EXPECT_EQ(pass(first), "stand");
    rock->Destroy();
}

TEST_F(Windows, TextsNameTheStageFromWhichTheCampEarns) {
    int found = 0;
    for (const TextData& text : Tables().Rows().texts) {
        const auto has = [&](std::string_view part) { return text.arrText[0].find(part) != std::string_view::npos; };
        // The first language picks the rows, and the number must then be found in every language
        // of them.
        if (!has("关起") || !has("营")) continue;
        ++found;
        for (const std::string_view language : text.arrText)
            EXPECT_NE(language.find(std::to_string(CAMP_EARNS_FROM)), std::string_view::npos) << language;
    }
    EXPECT_GT(found, 2);  // cards, VIP levels, a tip
}

}
