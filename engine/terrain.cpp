#include "terrain.h"
#include "describe.h"

namespace engine {

void Terrain::Describe(Class& c) {
    Collider::Describe(c);
    c.Field("pixelError", &Terrain::_pixelError);
}

static Registered<Terrain> registered;

}
