/*
 * Gives the engine torn, absent and senseless resources and compares what it says about them. The
 * broken texts are put in place first, then a table pairs each use with the words expected. The
 * loop carries out each use twice and empties the log in between, so the second round shows
 * whether a complaint comes back.
 */
#include "engine/animator.h"
#include "engine/physics.h"
#include "engine/sound.h"
#include "engine/widgets.h"
#include "helpers.h"

using namespace engine;

// What is missing or broken is one line in the log, however often it is asked for, and all else goes on.
TEST(Broken, IsSaidOnceAndLeftOut) {
    // SDL's dummy driver lets sound run without a device. It must be chosen before the source
    // below is created.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Resources::Put("scenes/torn.xml", "<scene>\n<object name='a'>\n</scene>");
    Resources::Put("limp.xml",
        "<set entry='run'>\n<clip name='idle' length='long'/> <clip name='run'/>\n<state name='idle'>\n<to state='walk'/> </state>\n<state name='sit'/> </set>");
    Resources::Put("selfish", "<object>\n <include template='selfish' name='again'/> </object>");
    Resources::Put("audio/noise.ogg", "no sound at all");
    Resources::Put("fonts/torn.otf", "no font");
    Resources::Put("grid", "<object size='9 9' layout='grid' columns='0'><object name='a' size='1 1'/></object>");
    // The count is the largest int. Were it obeyed, building the template would not come to an end
    // in useful time.
    Resources::Put("crowd", "<object>\n<repeat count='2147483647'><object/></repeat> </object>");
    Resources::Put("materials/dull", "<materials>\n<dull color='#12'/> </materials>");
    const Ref<SoundSource> source = SceneObject::Create("source")->Add<SoundSource>();
    const struct {
        const char* what;
        std::function<void()> use;
        // With a newline at its end this is the whole log, otherwise only its beginning, for
        // messages whose rest comes from elsewhere. An empty one accepts whatever the first use
        // says, so that case tests only the silence of the second.
        const char* said;
    } cases[] = {
        {"template", [] { EXPECT_FALSE(Resources::Load<Template>("ui/none")->Instantiate()); }, "ui/none.xml: not there\n"},
        {"torn scene",
            [] {
                const auto load = Scenes::Load("torn");
                // The load is carried out in a step, so its failure can't be asked for before.
                Engine::Step(0);
                EXPECT_TRUE(load.Failed());
            },
            "scenes/torn.xml:3: "},
        {"clips", [] { BuildFrom("<object><Animator set='limp'/></object>")->Destroy(); },
            "limp.xml:2: length is no number\nlimp.xml:2: no length\nlimp.xml:4: no state walk\nlimp.xml:5: no clip sit\nlimp.xml:1: no entry run\n"},
        {"itself", [] { Resources::Load<Template>("selfish"); }, ""},
        {"picture", [] { EXPECT_FALSE(Resources::Load<Sprite>("icons/none")); }, "picture icons/none: not there\n"},
        {"outside", [] { EXPECT_FALSE(Resources::Load<Sprite>("../secret")); },
            "picture ../secret: refused, it leads out of the package\n"},
        {"sound", [] { EXPECT_FALSE(Resources::Load<Sound>("audio/none")); }, "audio/none: not there\n"},
        {"noise", [=] { source->Play(Resources::Load<Sound>("audio/noise")); }, "audio/noise: no sound\n"},
        {"material", [] { EXPECT_FALSE(Resources::Load<Material>("none")); }, "no material none\n"},
        {"colour", [] { EXPECT_TRUE(Resources::Load<Material>("dull")); }, "materials/dull.xml:2: #12 is no colour\n"},
        {"font", [] { BuildFrom("<object size='9 9'><Label font='torn' text='a'/></object>")->Destroy(); }, ""},
        {"columns", [] { Resources::Load<Template>("grid")->Instantiate()->Destroy(); }, "grid.xml:1: "},
        {"crowd", [] { Resources::Load<Template>("crowd")->Instantiate()->Destroy(); },
            "crowd.xml:2: repeat needs a count of up to 1000\n"},
        {"ground", [] { BuildFrom("<object><MeshCollider mesh='hills'/></object>")->Destroy(); }, "hills.obj: not there\n"},
    };
    // Drop what the set-up above may have said, or it would count against the first case.
    TakeLog();
    for (const auto& [what, use, said] : cases) {
        use();
        const std::string log = TakeLog();
        const bool isWhole = log.ends_with('\n') && std::string_view(said).ends_with('\n');
        EXPECT_TRUE(isWhole ? log == said : log.starts_with(said)) << what << ": " << log;
        use();
        EXPECT_EQ(TakeLog(), "") << what;
    }
    // The template can still be built and has its inner object. The loop has just seen a second
    // load stay silent, so this line comes from building it.
    EXPECT_TRUE(Resources::Load<Template>("selfish")->Instantiate()->Find("again"));
    EXPECT_EQ(TakeLog(), "selfish.xml:2: <include> holds itself\n");
    source->Object()->Destroy();
}
