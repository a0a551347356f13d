#pragma once
// A terrain in tiles, of which only those in sight are drawn. Two pictures lie over all of it: how bright the paint is, and where the road
// is.
#include "engine/terrain.h"
#include "materials.h"

namespace engine {

constexpr float ShadowReach = 45;  // from the camera to their middle

class Ground {
public:
    Ground(Terrain& source, Ogre::SceneManager& scene);
    ~Ground();
    Ground(const Ground&) = delete;
    bool IsGone() const { return !_source; }
    const Ogre::SceneManager& Scene() const { return _scene; }
    void Take(Materials& materials, bool waits);  // what changed; waits for its textures
    void SetVisible(bool on) { _node->setVisible(on); }
    void SetShadow(const Ogre::TexturePtr& texture, const Ogre::Matrix4& toClip);  // none: no shadows
    void Use(Materials& materials) const;

private:
    void Clear();
    void AddTile(const Terrain::Grid& grid, int left, int top, const Ogre::MaterialPtr& material);

    Ref<Terrain> _source;
    Ogre::SceneManager& _scene;
    Ogre::SceneNode* _node;
    std::vector<Ogre::ManualObject*> _tiles;
    Ogre::MaterialPtr _painted;
    float _pixelError = -1;
};

}
