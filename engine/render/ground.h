#pragma once
// The material of painted ground: two tiled pictures, and a third one over all of it that says which lies where, how bright.
#include "engine/assets.h"
#include <OgreRoot.h>

namespace engine {

constexpr float ShadowReach = 45;  // from the camera to their middle
void SetShadow(Ogre::Material& ground, const Ogre::TexturePtr& texture, const Ogre::Matrix4& toClip);  // none: no shadows
Ogre::MaterialPtr MakeGround(const Material& source, const std::function<Ogre::TexturePtr(const std::string& path)>& load);

}
