#pragma once
// Pictures of models, grounds and effects, unpacked on another thread from the moment on in which a material names them.
#include "engine/assets.h"
#include "picture_loader.h"
#include <OgreTexture.h>
#include <map>

namespace engine {

class Textures {
public:
    void Foresee(const Material& material);
    bool Has(const Material& material);              // or has unpacked them
    Ogre::TexturePtr Load(const std::string& path);  // "ground/cobbles"; waits when it must

private:
    void TakeUnpacked(bool waits);
    PictureLoader _unpacker{false};
    std::map<std::string, PictureLoader::Picture> _unpacked;  // by file; without a name: on its way
};

}
