#pragma once
// Pictures of models, grounds and effects, unpacked on another thread from the moment on in which a material names them.
#include "engine/assets.h"
#include "picture_loader.h"
#include <OgreTexture.h>
#include <array>
#include <map>

namespace engine {

using Rim = std::array<Ogre::Vector2, 8>;  // round what can be seen of a picture, whose corners are at -1 and 1

class Textures {
public:
    static void Choose(const std::string& group);    // for the materials that its scripts have brought
    void Foresee(const Material& material);
    bool Has(const Material& material);              // or has unpacked them
    Ogre::TexturePtr Load(const std::string& path);  // "ground/cobbles"; waits when it must
    Rim RimOf(const std::string& path) const;

private:
    void TakeUnpacked(bool waits);
    PictureLoader _unpacker{false};
    std::map<std::string, PictureLoader::Picture> _unpacked;  // by file; without a name: on its way
    std::map<std::string, Rim> _rims;                 // by path
};

}
