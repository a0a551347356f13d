#pragma once
// A terrain in tiles, of which only those in sight are drawn. Its paint is a picture over all of it, which says where two tiled ones lie, how bright.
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
