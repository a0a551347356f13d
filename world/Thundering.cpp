// Lightning: the light beside it flashes some times in a row, then rests.
#include "app/SceneSingleton.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/scene.h"

namespace game {

// Drives a light through a cycle of timed callbacks: Begin draws the number of flashes, Flash and
// Fade then alternate, and once the number is used up Flash waits and calls Begin again. Each step
// schedules only the next, so a single chain runs at a time.
class Thundering : public Component {
public:
    static void Describe(Class& c) {
        c.Field("colorLight", &Thundering::colorLight).Field("maxSerialThunderTime", &Thundering::maxSerialThunderTime);
        c.Field("maxThunderDur", &Thundering::maxThunderDur)
            .Field("maxThunderBreakDur", &Thundering::maxThunderBreakDur)
            .Field("maxThunderRestDur", &Thundering::maxThunderRestDur);
        c.Field("IntensityMaxOne", &Thundering::IntensityMaxOne).Field("IntensityMaxTwo", &Thundering::IntensityMaxTwo);
        c.Field("IntensityMinOne", &Thundering::IntensityMinOne).Field("IntensityMinTwo", &Thundering::IntensityMinTwo);
    }

private:
    // Fetched before OnStart, since the first flash may already set its intensity there.
    void OnCreate() override { _thunderLight = Get<Light>(); }
    void OnStart() override { Begin(); }
    // Set again at each fixed step, so a changed colorLight shows without further calls.
    void OnFixedStep() override { _thunderLight->SetColor(colorLight); }

    void Begin() {
        _serialThunderTime = Random::Looks().Range(0, maxSerialThunderTime + 1);
        Flash();
    }
    void Flash() {
        // Tests first, then counts down: a 2 gives two flashes, and the third call rests. A drawn
        // 0 rests at once. The count is then -1, which Begin overwrites.
        if (!_serialThunderTime--) return After(Random::Looks().Float(0, maxThunderRestDur), &Thundering::Begin);
        _thunderLight->SetIntensity(Random::Looks().Float(IntensityMaxOne, IntensityMaxTwo));
        After(Random::Looks().Float(0, maxThunderDur), &Thundering::Fade);
    }
    void Fade() {
        // The light stays at this level through the break and also through the rest after the last
        // flash; it isn't switched off.
        _thunderLight->SetIntensity(Random::Looks().Float(IntensityMinOne, IntensityMinTwo));
        After(Random::Looks().Float(0, maxThunderBreakDur), &Thundering::Flash);
    }

    Color colorLight;
    int maxSerialThunderTime = 5;  // flashes
    float maxThunderDur = .5f, maxThunderBreakDur = .5f, maxThunderRestDur = .5f;  // seconds of a flash, between two, between rows
    float IntensityMaxOne = 6, IntensityMaxTwo = 10;          // of a flash
    float IntensityMinOne = 1.5f, IntensityMinTwo = 3;        // after it
    int _serialThunderTime = 0;
    Ref<Light> _thunderLight;
};

static Registered<Thundering> registered;

}
