#pragma once
// The engine's materials as OGRE's, and what leaves the memory when nothing shows it any more.
#include "textures.h"
#include <Ogre.h>
#include <unordered_map>

namespace engine {

class Materials {
public:
    Materials();  // and those that code uses by name: "spot", a round shadow, and "line"
    Textures textures;

    // Of a piece of a mesh: `own`, one a piece, the last one for all that remain, changes what the mesh's file says.
    Ogre::MaterialPtr Of(const Ogre::MeshPtr& mesh, size_t piece, const std::vector<Ref<Material>>& own, bool receivesShadow = true);
    Ogre::MaterialPtr OfParticles(Ref<Material> source);
    Ogre::MaterialPtr Make(Ref<Material> source, const Ogre::MaterialPtr& base, bool receivesShadow = true);
    void RemoveUnused();  // whose sources are gone

    void Use(const Ogre::MeshPtr& mesh) { _uses[mesh.get()] = _place; }
    void Use(const Ogre::MaterialPtr& material) { Use(material, _place); }
    void Forget();  // what wasn't used since the last call but one: meshes and pictures of an earlier place

private:
    struct Made {  // of one material for one piece of a mesh
        Ref<Material> source;
        Ogre::MaterialPtr material;
        unsigned revision = 0;
        std::string look;
    };
    void Use(const Ogre::MaterialPtr& material, unsigned place);

    std::map<std::pair<const Material*, std::string>, Made> _made;
    std::unordered_map<const Ogre::Resource*, unsigned> _uses;  // of meshes and their textures: in which place the last time
    unsigned _place = 1;
};

// Without shadow textures OGRE draws all of an order, see-through things too, before the next one. The ground comes after the models,
// since it lies below most of them.
struct Order {
    static constexpr unsigned short Solid = OGRE_RENDERABLE_DEFAULT_PRIORITY, Ground = 110, SeeThrough = 120;
};
template <class Thing> void SetOrder(Thing& thing, const Ogre::MaterialPtr& material) {
    thing.setRenderQueueGroupAndPriority(Ogre::RENDER_QUEUE_MAIN, material->isTransparent() ? Order::SeeThrough : Order::Solid);
}
void MakeShader(Ogre::Material& material);           // which is otherwise made when it is first drawn
void GiveOwnShadows(const Ogre::MeshPtr& mesh);      // to what is cut out by its picture
inline const Ogre::ColourValue s_shade(.42f, .44f, .56f);  // what a shadow leaves of the light

}
