#pragma once
// What will be seen soon is told to render/, so that no frame has to wait for it. Without a display nobody listens.

namespace engine {

class Material;
class Particles;
class Renderer;
class Terrain;

class Loader {
public:
    static inline Loader* current = nullptr;
    virtual void Foresee(const Material& fresh) = 0;          // unpacks its textures on another thread
    virtual void Foresee(Renderer& made) = 0;                 // hidden ones, too
    virtual bool GetReady(Renderer& source, bool waits) = 0;  // false: not yet
    virtual bool GetReady(const Terrain& source) = 0;
    virtual void GetReady(Particles& source) = 0;

protected:
    ~Loader() = default;
};

}
