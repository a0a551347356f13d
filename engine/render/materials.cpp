/*
 * Turns the engine's materials into OGRE materials and keeps account of which textures and meshes
 * are still in use. Of looks up the material a mesh names and passes it to Make, which clones it
 * once for a source and base and afterwards updates that clone in place. OfParticles does the same
 * without a base. Use stamps textures with the number of the current place, and Forget unloads
 * what carries too old a stamp before it raises the number. The free functions at the end prepare
 * shaders and shadow casters ahead of drawing.
 */
#include "materials.h"
#include "axes.h"
#include <OgreRTShaderSystem.h>
#include <cmath>
#include <utility>

namespace engine {

// Paints the alpha pixel by pixel: almost .85 in the middle, falling with the square of the
// distance.
static void MakeSpot() {  // the material of a round shadow
    constexpr int Side = 32;
    Ogre::Image image(Ogre::PF_BYTE_RGBA, Side, Side);
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            // The half centres each pixel. Dividing by 15, not 16, puts the outermost pixels
            // beyond 1: the nearest lies at about 15.51 / 15 = 1.03, so 1 - away * away is already
            // negative there when it reaches Fraction.
            const float away = std::hypot(x + .5f - Side / 2, y + .5f - Side / 2) / (Side / 2 - 1);
            image.setColourAt(Ogre::ColourValue(0, 0, 0, .85f * Fraction(1 - away * away)), x, y, 0);
        }
    const auto material = Ogre::MaterialManager::getSingleton().create("spot", Ogre::RGN_INTERNAL);
    Ogre::Pass* pass = material->getTechnique(0)->getPass(0);
    pass->createTextureUnitState()->setTexture(Ogre::TextureManager::getSingleton().loadImage("spot", Ogre::RGN_INTERNAL, image));
    // Wrapping would let filtering mix in the opposite edge.
    pass->getTextureUnitState(0)->setTextureAddressingMode(Ogre::TAM_CLAMP);
    pass->setLightingEnabled(false);
    pass->setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
    // The spot lies flat on other things and must not hide what is drawn after it.
    pass->setDepthWriteEnabled(false);
}

// The colour comes from the vertices, alpha included, so one material serves lines of all colours.
// Without culling they show from both sides.
static void MakeLine() {
    Ogre::Pass* pass = Ogre::MaterialManager::getSingleton().create("line", Ogre::RGN_INTERNAL)->getTechnique(0)->getPass(0);
    pass->setLightingEnabled(false);
    pass->setVertexColourTracking(Ogre::TVC_DIFFUSE);
    pass->setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
    pass->setCullingMode(Ogre::CULL_NONE);
}

Materials::Materials() {
    MakeSpot();
    MakeLine();
}

// Without a base it starts from an empty material in OGRE's internal group. Techniques are removed
// at index 1 until the first is left, because the later ones move down with each removal.
static Ogre::MaterialPtr CloneOf(const Ogre::MaterialPtr& base, const std::string& name, bool receivesShadow) {
    const Ogre::MaterialPtr clone = base ? base->clone(name) : Ogre::MaterialManager::getSingleton().create(name, Ogre::RGN_INTERNAL);
    while (clone->getNumTechniques() > 1) clone->removeTechnique(1);  // generated for the other one
    clone->setReceiveShadows(receivesShadow);
    return clone;
}

// Passes the colour through unchanged and replaces the alpha with that of the noise, which the
// pass's alpha rejection then compares with its threshold.
static void AddHoles(Ogre::Pass& pass, const Ogre::TexturePtr& noise) {  // what the alpha of this picture lets through remains
    Ogre::TextureUnitState* holes = pass.createTextureUnitState();
    holes->setTexture(noise);
    holes->setColourOperationEx(Ogre::LBX_SOURCE1, Ogre::LBS_CURRENT, Ogre::LBS_TEXTURE);
    holes->setAlphaOperation(Ogre::LBX_SOURCE1, Ogre::LBS_TEXTURE, Ogre::LBS_CURRENT);
}

static void SetTexture(Ogre::Pass& pass, const Ogre::TexturePtr& texture, const Material& source) {
    if (!pass.getNumTextureUnitStates()) pass.createTextureUnitState();
    Ogre::TextureUnitState* unit = pass.getTextureUnitState(0);
    unit->setTexture(texture);
    // A scale below 1 shrinks the picture: a repeat of 4 gives .25, so it fits four times into
    // coordinates from 0 to 1. Without a repeat the edge pixels are stretched instead.
    if (source.Has("repeat")) unit->setTextureScale(1 / source.Number("repeat"), 1 / source.Number("repeat"));
    else unit->setTextureAddressingMode(Ogre::TAM_CLAMP);
}

// Gives back the base itself when there is nothing to change, which is null if there was no base.
// Otherwise the result is a clone that stays the same object while its source changes, so whatever
// holds it shows the new values without being given it again.
Ogre::MaterialPtr Materials::Make(Ref<Material> source, const Ogre::MaterialPtr& base, bool receivesShadow) {
    if (!source || (source->IsPlain() && receivesShadow)) return base;
    auto& materials = Ogre::MaterialManager::getSingleton();
    const std::string baseName = (base ? base->getName() : "") + (receivesShadow ? "" : " without shadows");
    if (source->IsPlain()) {  // all models share it
        // The first call makes the clone under this name, later ones find it by name. It isn't
        // entered in _made, so RemoveUnused leaves it alone.
        const Ogre::MaterialPtr known = materials.getByName(baseName, base ? base->getGroup() : Ogre::RGN_INTERNAL);
        return known ? known : CloneOf(base, baseName, false);
    }
    // The base's name is part of the key because one source can change several bases, and the
    // suffix keeps the variants with and without shadows apart. An unchanged revision ends the
    // work here.
    Made& made = _made[{&*source, baseName}];
    if (made.source == source && made.revision == source->Revision()) return made.material;
    static int count = 0;
    if (made.source != source) {
        const std::string name = "own " + std::to_string(++count);
        if (made.material) materials.remove(made.material);
        made.material = CloneOf(base, name, receivesShadow);
        made.source = source;
    }
    made.revision = source->Revision();

    const Color color = source->Color();
    // Everything unlit counts as clear, even at full alpha: "Unlit" with an alpha of 1 is still
    // blended and writes no depth.
    const bool isAdded = source->Shader() == "Additive", isLit = !isAdded && source->Shader() != "Unlit", isClear = color.a < 1 || !isLit;
    const Ogre::ColourValue shade = ToOgre(color), none(0, 0, 0, color.a);
    const bool dissolves = source->Has("dissolve");
    // Collects what decides the shader and blending. Colour, glow and the amount of dissolving are
    // left out, so they can change every frame without a new shader.
    const std::string look = source->Shader() + (isClear ? " clear " : " ") + (dissolves ? "dissolves " : "") + source->Texture();
    const bool isNew = std::exchange(made.look, look) != look;  // the rest has its shader made anew
    for (Ogre::Technique* technique : made.material->getTechniques())
        for (Ogre::Pass* pass : technique->getPasses()) {
            // Unlit materials reflect nothing and get their colour as self-illumination, while the
            // alpha still comes from the diffuse colour.
            pass->setDiffuse(isLit ? shade : none);
            pass->setAmbient(isLit ? shade : none);
            pass->setSelfIllumination(isLit ? source->Has("glow") ? ToOgre(source->Color("glow")) : Ogre::ColourValue::Black : shade);
            // Pixels above the threshold remain. If Fraction leaves .5 as it is, 255 * .5 is cut
            // to 127, and noise with an alpha of 128 or more stays.
            if (dissolves) pass->setAlphaRejectSettings(Ogre::CMPF_GREATER, Ogre::uchar(255 * Fraction(source->Number("dissolve"))));
            if (!isNew) continue;
            if (dissolves) AddHoles(*pass, textures.Load("effects/noise"));
            // The alpha scales the light that is added, and what lies behind is kept in full.
            if (isAdded) pass->setSceneBlending(Ogre::SBF_SOURCE_ALPHA, Ogre::SBF_ONE);
            else if (isClear) pass->setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
            pass->setDepthWriteEnabled(!isClear);
            if (const Ogre::TexturePtr texture = source->Has("texture") ? textures.Load(source->Texture()) : nullptr)
                SetTexture(*pass, texture, *source);
        }
    return made.material;
}

// The list is tested for being empty first, since size() - 1 would wrap around. With two own
// materials, piece 4 gets own[min(4, 1)]. The default material stands in when neither the mesh nor
// the list yields one.
Ogre::MaterialPtr Materials::Of(const Ogre::MeshPtr& mesh, size_t piece, const std::vector<Ref<Material>>& own, bool receivesShadow) {
    const auto base = Ogre::MaterialManager::getSingleton().getByName(mesh->getSubMesh(piece)->getMaterialName(), mesh->getGroup());
    const auto material = own.empty() ? base : Make(own[std::min(piece, own.size() - 1)], base, receivesShadow);
    if (material) Use(material);
    return material ? material : Ogre::MaterialManager::getSingleton().getDefaultMaterial();
}

Ogre::MaterialPtr Materials::OfParticles(Ref<Material> source) {
    const Ogre::MaterialPtr material = Make(source, {});
    if (!material) return Ogre::MaterialManager::getSingleton().getDefaultMaterial(false);
    Ogre::Pass* pass = material->getTechnique(0)->getPass(0);
    pass->setLightingEnabled(false);  // the colours are the particles' own
    pass->setVertexColourTracking(Ogre::TVC_DIFFUSE);
    pass->setCullingMode(Ogre::CULL_NONE);
    // This is 4294967294, which _place doesn't reach in practice, so while this stamp stands
    // Forget's comparison spares the texture.
    constexpr unsigned Forever = ~1u;  // effects are made ready once
    Use(material, Forever);
    return material;
}

// Takes the clone out of OGRE's manager before its entry goes; otherwise the manager would go on
// holding it.
void Materials::RemoveUnused() {
    std::erase_if(_made, [](const auto& entry) {
        if (!entry.second.source) Ogre::MaterialManager::getSingleton().remove(entry.second.material);
        return !entry.second.source;
    });
}

// Stamps the textures of the first technique, not the material itself. Asking a unit for its
// texture comes after loading the material.
void Materials::Use(const Ogre::MaterialPtr& material, unsigned place) {
    material->load();
    for (const Ogre::Pass* pass : material->getTechnique(0)->getPasses())
        for (const Ogre::TextureUnitState* unit : pass->getTextureUnitStates())
            if (const Ogre::TexturePtr& texture = unit->_getTexturePtr()) _uses[texture.get()] = place;  // which loads it again
}

// Something used at place 1 survives the first call, as 1 < 1 fails, and goes at the second, as 1
// < 2, unless it was used between. Resources without a stamp are left alone, and so are those OGRE
// couldn't load again.
void Materials::Forget() {
    const auto forget = [this](Ogre::ResourceManager& manager) {
        for (auto all = manager.getResourceIterator(); all.hasMoreElements();) {
            const Ogre::ResourcePtr resource = all.getNext();
            if (const auto use = _uses.find(resource.get()); use != _uses.end() && use->second < _place && resource->isReloadable())
                resource->unload();
        }
    };
    forget(Ogre::MeshManager::getSingleton());
    forget(Ogre::TextureManager::getSingleton());
    // Raised after both managers, so that meshes and textures are measured against the same
    // number.
    ++_place;
}

// Looking for the best technique under the shader generator's scheme is what prompts the generator
// to make one.
void MakeShader(Ogre::Material& material) {
    auto& materials = Ogre::MaterialManager::getSingleton();
    // A copy, because getActiveScheme returns a reference to the very string that the next call
    // changes.
    const std::string scheme = materials.getActiveScheme();
    materials.setActiveScheme(Ogre::RTShader::ShaderGenerator::DEFAULT_SCHEME_NAME);
    material.getBestTechnique();
    materials.setActiveScheme(scheme);
}

// OGRE draws all that casts shadows with one pass, whose shader is made for the first: leaves would cut holes into everybody.
void GiveOwnShadows(const Ogre::MeshPtr& mesh) {
    for (const Ogre::SubMesh* part : mesh->getSubMeshes()) {
        const auto material = Ogre::MaterialManager::getSingleton().getByName(part->getMaterialName(), mesh->getGroup());
        const Ogre::Technique* first = material && material->getNumTechniques() ? material->getTechnique(0) : nullptr;
        // A caster that is already set means the material was done before, perhaps for another
        // piece, and cloning again would clash with the name. A pass that rejects no alpha has no
        // holes and can use the common caster.
        if (!first || first->getShadowCasterMaterial() || !first->getNumPasses() ||
            first->getPass(0)->getAlphaRejectFunction() == Ogre::CMPF_ALWAYS_PASS)
            continue;
        // The clone keeps the picture and its alpha rejection, which is what cuts the holes into
        // the shadow.
        const auto caster = material->clone(material->getName() + " shadow");
        Ogre::Pass* pass = caster->getTechnique(0)->getPass(0);
        pass->setLightingEnabled(false);
        pass->setFog(true, Ogre::FOG_NONE);
        // Replaces the picture's colour with the shade and leaves its alpha operation alone.
        if (pass->getNumTextureUnitStates())
            pass->getTextureUnitState(0)->setColourOperationEx(Ogre::LBX_SOURCE1, Ogre::LBS_MANUAL, Ogre::LBS_CURRENT, s_shade);
        // All techniques get the caster, since one made by the shader generator may be the one
        // drawn.
        for (Ogre::Technique* technique : material->getTechniques()) technique->setShadowCasterMaterial(caster);
    }
}

}
