#pragma once
// Ground out of a table of heights.
#include "assets.h"
#include "physics.h"

namespace engine {

class Terrain : public Collider {
public:
    using Own = Terrain;
    static void Describe(Class&);
    float PixelError() const { return _pixelError; }  // how far off the picture may be: less is finer and slower
    void SetPixelError(float pixels) { _pixelError = pixels; }

private:
    float _pixelError = 50;
};

}
