#pragma once
// The two kinds of single objects. Both are used on the main thread only.
#include "engine/object.h"
#include <memory>
#include <utility>

namespace game {

using namespace engine;
using uint = uint32_t;

// A manager that lives on a scene object and registers itself when the scene starts it. Never created on demand.
template <class T> class SceneSingleton : public Component {
public:
    static Ref<T> Instance() { return s_instance; }
    static bool IsCreate() { return bool(s_instance); }
    static void ReleaseInstance() {
        if (const Ref<T> instance = std::exchange(s_instance, {})) instance->Object()->Destroy();
    }

    void OnCreate() override {
        if (s_instance) return;  // the first object of a type stays
        s_instance = static_cast<T*>(this);
        Init();
    }
    void OnQuit() override { s_instance = {}; }

protected:
    virtual void Init() {}

private:
    static inline Ref<T> s_instance;
};

// A plain object, made when it is first asked for.
template <class T> class Singleton {
public:
    static T& Instance() {
        if (!s_instance) s_instance = std::make_unique<T>();
        return *s_instance;
    }
    static bool IsCreate() { return bool(s_instance); }
    static void ReleaseInstance() { s_instance.reset(); }

private:
    static inline std::unique_ptr<T> s_instance;
};

}
