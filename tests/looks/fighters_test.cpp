// Every fighter in each of its states, and every effect. Whoever adds one finds it on the pictures in BUILD/pictures/fighters.
#include "actors/Monster.h"
#include "actors/SfxManager.h"
#include "data/GameTables.h"
#include "engine/animator.h"
#include "engine/navigation.h"
#include "engine/particles.h"
#include "engine/scene.h"
#include "looks.h"
#include "tests/folders.h"

namespace game {

// Lays out models, effects and skills in a labelled grid and saves pictures of it. A Page owns the
// ground: NextCell hands out the next place, Save lets time pass and draws, and Empty clears the
// cells for the next picture. NextCell does not stop at a full grid, so the callers with many
// cells save and empty in time. Effects are also checked: one without a live particle in both of
// its pictures fails the test.
struct Page {  // cells on a flat ground, seen as in a fight
    std::string name;
    int columns, rows;
    // cells starts again with Empty, while number goes on, so a later picture does not replace an
    // earlier one.
    int cells = 0, number = 0;
    Ref<SceneObject> ground = Resources::Load<Template>("fighters")->Instantiate();

    Page(std::string name, int columns, int rows) : name(std::move(name)), columns(columns), rows(rows) { Fog::isOn = false; }
    ~Page() { ground->Destroy(); }
    Ref<SceneObject> NextCell(const std::string& text) {
        const Ref<SceneObject> cell = Resources::Load<Template>("cell")->Instantiate(ground->Find("cells"));
        // The grid is centred on the ground. With 6 columns and 9 rows, x runs from -22.5 to 22.5
        // in steps of 9 and z from 48 down to -48 in steps of 12.
        cell->SetLocalPosition({(float(cells % columns) - float(columns - 1) / 2) * 54 / float(columns), 0,
            (float(rows - 1) / 2 - float(cells / columns)) * 108 / float(rows)});
        cell->GetBelow<Label>().at(0)->SetText(text);
        ++cells;
        return cell;
    }
    void Save(float seconds = 0) {
        for (float time = 0; time < seconds; time += .02f) Engine::Step(.02f);
        Looks::Draw(Format("fighters/{0}_{1}", {name, ++number}), 0);
    }
    void Empty() {
        ground->Find("cells")->DestroyChildren();
        cells = 0;
    }
};

static std::vector<std::string> NamesIn(const std::string& folder) {
    std::vector<std::string> names;
    // directory_iterator promises no order; sorting keeps the pictures alike from run to run.
    for (const auto& file : std::filesystem::directory_iterator(folder)) names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}

TEST_F(Looks, Fighters) {
    std::filesystem::create_directories(InBuild("pictures/fighters"));
    for (const std::string kind : {"Monsters", "Pets", "Body", "Mount"}) {
        Page page(kind, 6, 9);
        for (const std::string& name : NamesIn(InArt("prefabs/") + kind)) {
            if (kind != "Body" && name.size() > 2 && name.ends_with("_1") | name.ends_with("_2")) continue;  // the same, tinted
            const auto model = Resources::Load<Template>("prefabs/" + kind + "/" + name);
            const Ref<SceneObject> sample = model->Instantiate();
            const auto animators = sample->GetBelow<Animator>();
            const auto states = animators.empty() ? std::vector<std::string>() : animators[0]->States();
            sample->Destroy();
            // Keeps a fighter's states together: with 50 of the 54 cells taken, one with 6 states
            // begins a new page.
            if (page.cells + int(states.size()) > page.rows * page.columns) page.Save(), page.Empty();
            for (const std::string& state : states) {
                const Ref<SceneObject> fighter = model->Instantiate(page.NextCell(name + "\n" + state));
                fighter->SetLocalAngles({0, 150, 0});
                // Tall ones shrink to a height of 6, so 12 becomes half size; small ones keep
                // their scale.
                if (const Ref<NavAgent> agent = fighter->Get<NavAgent>()) fighter->SetLocalScale(std::min(1.f, 6 / agent->Height()));
                const Ref<Animator> animator = fighter->GetBelow<Animator>().at(0);
                // Held at its start first, so that CurrentClip gives the clip of this state.
                animator->Hold(state, 0);
                const Ref<Clip> clip = animator->CurrentClip();
                // The later of the two attack events is the moment shown. A clip without OnAttack
                // is held no earlier than 60 percent of its length, which is 1.2 of 2 seconds.
                const float middle = clip->HasEvent("OnAttack") ? 0 : clip->Length() * .6f;
                animator->Hold(state, std::max({clip->EventTime("OnAttack"), clip->EventTime("OnSkillAttack"), middle}));
            }
        }
        page.Save();
    }
}

TEST_F(Looks, Effects) {
    std::filesystem::create_directories(InBuild("pictures/fighters"));
    Page page("effects", 4, 7);
    const auto names = NamesIn(InSource("package/resources/fx"));
    std::map<std::string, Ref<SceneObject>> unseen;
    const auto save = [&](float seconds) {
        page.Save(seconds);
        // Whatever has a live particle now is struck off, so unseen keeps those that have shown
        // nothing so far.
        std::erase_if(unseen, [](auto& effect) {
            return std::ranges::any_of(effect.second->template GetBelow<Particles>(), [](auto& cloud) { return !cloud->Live().empty(); });
        });
    };
    for (const std::string& name : names) {
        const Ref<SceneObject> cell = page.NextCell(name);
        Resources::Load<Template>("prefabs/Monsters/daemon")->Instantiate(cell)->SetLocalAngles({0, 150, 0});
        unseen[name] = Resources::Load<Template>("fx/" + name)->Instantiate(cell);
        // Fills the page up to its 28 cells or to the last name, so a last page that is partly
        // empty is saved, too.
        if (page.cells < page.rows * page.columns && name != names.back()) continue;
        // One picture after about .06 seconds and one .3 later, for effects that are soon over and
        // for those that start late.
        save(.06f);
        save(.3f);
        for (const auto& [effect, _] : unseen) ADD_FAILURE() << effect << " shows nothing";
        unseen.clear();
        page.Empty();
    }
}

TEST_F(Looks, Skills) {  // of enemies and companions, by their pictures
    std::filesystem::create_directories(InBuild("pictures/fighters"));
    Page page("skills", 4, 5);
    std::map<std::string, std::vector<Owned<Monster>>> fighters;
    for (const AISkillData& skill : Tables().Rows().aiSkills) {
        if (skill.id < 41000 || fighters.count(skill.szIcon)) continue;
        auto& both = fighters[skill.szIcon];
        // std::size counts the closing zero, too, so 11 characters go: skin/spell and the one
        // after it.
        const Ref<SceneObject> cell = page.NextCell(std::string(skill.szIcon).substr(std::size("skin/spell")));
        for (const float z : {0.f, 6.f})
            both.push_back(Monster::Spawn(Tables().Rows().monsters[0].id, cell, cell->Position() + Point{0, 0, z}));
    }
    // The effect's name is the skill's picture with the moment added, and it goes from the first
    // of the pair to the second.
    const auto play = [&](const char* moment) {
        for (const auto& [skill, both] : fighters) SfxManager::Play(skill + moment, both[0].get(), {both[1].get()});
    };
    play(" cast");
    page.Save(.4f);
    page.Save(.5f);
    play("");
    page.Save(.1f);
    page.Save(.3f);
}

}
