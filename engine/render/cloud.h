#pragma once
// All particles of one material, drawn together: each a small picture that faces the camera, lies or is drawn along its way.
#include "engine/particles.h"
#include "materials.h"

namespace engine {

class Cloud : public Ogre::SimpleRenderable {
public:
    Cloud(const Ogre::MaterialPtr& material, const Rim& rim);
    ~Cloud() override;
    void Add(const Particles& source, const Ogre::Camera& camera, bool mayBeBehind);  // leaves out what is
    // Half its width and height.
    void Add(const Ogre::Vector3& place, const Ogre::Vector3& right, const Ogre::Vector3& up, const Color& color);
    void Finish(const Ogre::Camera& camera);  // of this frame

private:
    struct Corner {
        Ogre::Vector3 position;
        uint32_t color;
        Ogre::Vector2 picture;
    };
    void getWorldTransforms(Ogre::Matrix4* to) const override { *to = Ogre::Matrix4::IDENTITY; }
    Ogre::Real getBoundingRadius() const override { return 1e4f; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return _away; }

    const Rim _rim;
    std::vector<Corner> _corners;
    Ogre::Real _away = 0;
};

}
