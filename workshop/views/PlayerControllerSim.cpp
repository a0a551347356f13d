// Runs a model around the way of a level, to see the way and what follows it without the rest of the game.
#include "actors/LevelEditor.h"
#include "engine/animator.h"
#include "engine/assets.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/navigation.h"

namespace game {

// Two movers can drive the runner: the spline along the way and the navigation agent for free
// moves. They must take turns, or both would set his position, so StartMove turns the agent off
// and OnClickReturn stops the spline before the agent goes on. Loading leads by itself through
// OnLevelLoaded and StartGame to the first StartMove.
class PlayerControllerSim : public Component {
public:
    static void Describe(Class& c) {
        using P = PlayerControllerSim;
        c.Field("level", &P::_strLevel);
        c.Operation("StartLoadLevel", &P::StartLoadLevel)
            .Operation("StartMove", &P::StartMove)
            .Operation("StopMove", &P::StopMove)
            .Operation("OnClickReturn", &P::OnClickReturn);
    }
    void StartLoadLevel();
    void OnLevelLoaded();
    void StartGame(Ref<LevelEditor> level);
    void StartMove();
    void StopMove();
    void MoveToPosition(Point position);

private:
    void OnClickReturn();
    void OnLoad() override;
    void OnStart() override { StartLoadLevel(); }
    void OnFrame() override {
        // The spline is advanced from here, so clearing the flag halts it where it is.
        if (_isSplineMoving) _splineMove.UpdateMove();
    }

    std::string _strLevel = "Levels/LvTest";
    Ref<Animator> _animCtrl;
    Ref<NavAgent> _navAgent;  // for free moves only
    SplineMove _splineMove;
    Ref<LevelEditor> _levelInfo;
    int _curWaypointIdx = 0;
    bool _isSplineMoving = false;
    float _curSpeed = 15, _curAcc = 40;
    Ref<SceneObject> _curLevelGo;
};
static Registered<PlayerControllerSim> registered;

void PlayerControllerSim::OnLoad() {
    _navAgent = Get<NavAgent>();
    _navAgent->SetSpeed(_curSpeed);
    _navAgent->SetAcceleration(_curAcc);
    _navAgent->SetEnabled(false);
    _splineMove.SetTarget(Object());
    _splineMove.SetSpeed(_curSpeed);
    if (const auto animators = GetBelow<Animator>(); !animators.empty()) _animCtrl = animators[0];
}

void PlayerControllerSim::StartLoadLevel() {
    _curLevelGo->Destroy();
    // Cleared before the load can fail, so that the runner does not go on along the way of a level
    // that has just been destroyed.
    _isSplineMoving = false;
    if (!Resources::Has<Template>(_strLevel)) return Log::Error("Error: " + _strLevel + " does't exist!", Object());
    _curLevelGo = Resources::Load<Template>(_strLevel)->Instantiate();
    OnLevelLoaded();
}

void PlayerControllerSim::OnLevelLoaded() {
    Ref<LevelEditor> level;
    // There is no break, so the last way of the normal kind wins; without one the runner is not
    // started.
    for (const Ref<LevelEditor>& way : _curLevelGo->GetBelow<LevelEditor>())
        if (way->wayType == LevelEditor::NormalLevel) level = way;
    if (level) StartGame(level);
}

void PlayerControllerSim::StartGame(Ref<LevelEditor> level) {
    _levelInfo = level;
    if (level->GetRoute().waypoints.size() < 2) return Log::Error("a way needs two waypoints", level->Object());
    const Point start = level->GetWaypointPosByIndex(0), way = level->GetWaypointPosByIndex(1) - start;
    Object()->SetPosition(start);
    // Two waypoints in the same place give no direction to look in. Below a squared length of
    // 1e-10, a distance of 0.00001, he keeps his old rotation.
    if (way.Dot(way) >= 1e-10f) Object()->LookAt(start + way);
    _curWaypointIdx = 0;
    StartMove();
}

void PlayerControllerSim::StartMove() {
    if (!_navAgent || !_levelInfo) return;
    _animCtrl->SetNumber("MoveSpeed", 2);
    _animCtrl->SetFlag("isMoving", true);
    _animCtrl->SetTrigger("MoveTrigger");
    // The index wraps at the end: with three waypoints successive starts give 1, 2, 0, 1, as
    // StartGame sets it to 0 beforehand.
    if (++_curWaypointIdx >= int(_levelInfo->waypoints.size())) _curWaypointIdx = 0;
    _navAgent->SetEnabled(false);
    _splineMove.startFromPath = true;
    _splineMove.SetPath(_levelInfo->GetRoute());
    _splineMove.FinalizePath();
    _splineMove.StartMove();
    _isSplineMoving = true;
}

void PlayerControllerSim::StopMove() {
    _navAgent->SetEnabled(false);
    _isSplineMoving = false;
    _animCtrl->SetFlag("isMoving", false);
    _animCtrl->SetTrigger("MoveTrigger");
}

void PlayerControllerSim::OnClickReturn() {  // straight to where the way begins
    // This halts the spline and also clears isMoving, so the flag must be set again afterwards for
    // the run back.
    StopMove();
    _animCtrl->SetFlag("isMoving", true);
    MoveToPosition(_levelInfo->GetWaypointPosByIndex(0));
}

// Leaves the spline flag alone, so a caller must stop the spline first, as OnClickReturn does.
void PlayerControllerSim::MoveToPosition(Point position) {
    _navAgent->SetEnabled(true);
    _navAgent->SetDestination(position);
}

}
