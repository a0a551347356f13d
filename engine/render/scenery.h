#pragma once
// What never moves, drawn together: of each material what is in sight is one draw call.
#include <Ogre.h>
#include <map>
#include <set>
#include <vector>

namespace engine {

class Scenery {
public:
    struct Place {
        Ogre::Vector3 position, scale;
        Ogre::Quaternion rotation;
    };
    ~Scenery() { Clear(); }
    void Clear();
    void Add(const Ogre::SubMesh& part, const Ogre::MaterialPtr& material, const Place& place, const void* owner);
    void Build(Ogre::SceneManager& scene);  // of all that was added
    void Show(const std::set<const void*>& owners);  // and no others
    void Choose(const Ogre::Camera& camera);
    template <class Function> void ForMaterials(Function use) const {
        for (const auto& [material, heap] : _heaps) use(material);
    }

private:
    class Heap;
    struct Corner {
        Ogre::Vector3 position, normal;
        uint32_t color = ~0u;
        Ogre::Vector2 picture = Ogre::Vector2::ZERO;
    };
    struct Shape {
        std::vector<Corner> corners;
        std::vector<uint32_t> indices;
    };
    static Shape Read(const Ogre::SubMesh& part);

    std::map<Ogre::MaterialPtr, Heap*> _heaps;
    std::map<const Ogre::SubMesh*, Shape> _shapes;  // while it is built
    Ogre::SceneNode* _node = nullptr;  // where the camera looks: the lamps near it are those that matter
};

}
