#pragma once
// Heroes, companions, monsters and mounts in a window. All windows share one stage: the one shown last has it, then the one before.
#include "actors/IPlayer.h"
#include "engine/widgets.h"

namespace game {

class uiModelStage : public Component {
public:
    static void Describe(Class&);

    // Show: alone, in place of what was there. Add: beside it. "at" and "turn" are added to where such a model stands by itself.
    template <class... A> Ref<SceneObject> ShowHero(A&&... a) { return Clear(), AddHero(std::forward<A>(a)...); }
    template <class... A> Ref<SceneObject> ShowPet(A&&... a) { return Clear(), AddPet(std::forward<A>(a)...); }
    void ShowMonster(uint id);  // one who stands there already goes on as he is
    template <class... A> Ref<SceneObject> ShowModel(A&&... a) { return Clear(), AddModel(std::forward<A>(a)...); }
    // For who fills his window anew: false, when that choice stands there already and goes on as it is.
    bool IsNew(uint choice) { return std::exchange(_choice, choice) != choice; }
    Ref<SceneObject> AddHero(Shared<_stRoleInfo> record, Point at = {}, float turn = 18);  // other looks on him: in a copy of his record
    Ref<SceneObject> AddPet(uint idPet, uint look = 0, Point at = {}, float turn = 0);
    Ref<SceneObject> AddMonster(uint id, Point at = {}, float turn = 24);
    Ref<SceneObject> AddModel(const std::string& path, Point at = {}, float turn = 0);
    float Across(float pixels) const;  // as far as that on the screen, where models stand by themselves
    void Clear();  // hiding the window does it, too

    static void PlayEffect(const std::string& path);  // where the model stands that is seen now

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    Ref<SceneObject> Add(Owned<Role> role, Point at, float turn);
    Ref<SceneObject> Put(Ref<SceneObject> model, Point at, float turn);
    static Ref<SceneObject> Stage();
    static void HandOver();

    Point _vecPlace{0, -.1f, 7.4f};  // of what has no uiCameraOffset, such as heroes
    bool _bTurns = false;      // with the finger
    float _fWide = 1080;       // what a monster may take of the screen from side to side
    float _fSpeed = 0;
    std::vector<Ref<SceneObject>> _arrModel;
    std::vector<Owned<Role>> _arrRole;
    uint _idMonster = 0;       // who was shown alone
    uint _choice = NONE;       // of the window
    float _fHeight = 0;        // of the stage, when he came
    static inline std::vector<uiModelStage*> s_shown;
};

}
