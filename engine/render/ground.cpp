/*
 * Shows a terrain as square tiles under one scene node. Take moves the node at each call, but
 * builds the tiles anew just when the terrain's pixel error differs from the one last built. A
 * material with a paint texture gets shaders of its own, which mix ground and road, add light and
 * fog and lay the shadow over them; any other comes from Materials. SetShadow feeds those shaders
 * and does nothing for the other kind.
 */
#include "ground.h"
#include "axes.h"
#include "canvas_renderer.h"
#include <algorithm>

namespace engine {

static constexpr int TileSide = 22;  // cells

// Lights as the shader generator has them, at corners. Unused ones are black.
static const char* const s_vertex = R"(
attribute vec4 vertex;
attribute vec3 normal;
attribute vec2 uv0;
uniform mat4 toClip, toWorld, toShadow;
uniform vec4 lights[5], colours[5], fading[5];
uniform vec4 ambient, fog;
varying vec2 place;
varying vec4 light;
varying vec3 shadowPlace;
void main() {
    gl_Position = toClip * vertex;
    place = uv0;
    shadowPlace = vec3((toShadow * (toWorld * vertex)).xy * vec2(0.5, -0.5) + 0.5, gl_Position.w);  // the sun's picture has no perspective
    vec3 at = (toWorld * vertex).xyz, sum = ambient.rgb;
    for (int i = 0; i < 5; ++i) {
        vec3 way = lights[i].xyz - at * lights[i].w;
        float far = length(way), reach = lights[i].w * far;
        float fades = reach > fading[i].x ? 0.0 : 1.0 / (fading[i].y + reach * (fading[i].z + reach * fading[i].w));
        sum += colours[i].rgb * max(dot(normal, way / max(far, 0.001)), 0.0) * (lights[i].w > 0.0 ? fades : 1.0);
    }
    light = vec4(sum, clamp((fog.z - gl_Position.w) * fog.w, 0.0, 1.0));
}
)";

// The road's stones stand out of what grows between them: where it is bright, it covers more.
static const char* const s_fragment = R"(
uniform sampler2D ground, road, paint, lies, shadow;
uniform vec4 repeat, tint, fogColour, shadowFades;
varying vec2 place;
varying vec4 light;
varying vec3 shadowPlace;
void main() {
    vec3 over = texture2D(paint, place).rgb;
    float there = texture2D(lies, place).r;
    vec3 low = texture2D(ground, place * repeat.x).rgb, high = texture2D(road, place * repeat.y).rgb;
    float covers = smoothstep(0.4, 0.6, there + (high.g - low.g) * 0.5 * there * (1.0 - there) * 4.0);
    vec3 seen = mix(low, high, covers) * over * over * 4.0 * light.rgb * tint.rgb;
    vec2 inside = step(abs(shadowPlace.xy - 0.5), vec2(0.5));
    float falls = inside.x * inside.y * clamp((shadowFades.x - shadowPlace.z) * shadowFades.y, 0.0, 1.0);
    vec3 shade = mix(vec3(1.0), texture2D(shadow, shadowPlace.xy).rgb, falls);
    gl_FragColor = vec4(mix(fogColour.rgb, seen, light.a) * shade, 1.0);
}
)";

// Looks for the name first, so a rebuild after a changed pixel error gets the material made
// before. The two programs are made once and shared by all painted grounds.
static Ogre::MaterialPtr MakePainted(const Material& source, Textures& textures) {
    const std::string name = "ground " + source.Texture("paint");
    if (const auto made = Ogre::MaterialManager::getSingleton().getByName(name, Ogre::RGN_INTERNAL)) return made;
    const auto material = Ogre::MaterialManager::getSingleton().create(name, Ogre::RGN_INTERNAL);
    Ogre::Pass* pass = material->getTechnique(0)->getPass(0);
    if (!Ogre::HighLevelGpuProgramManager::getSingleton().getByName("GroundVertex", Ogre::RGN_INTERNAL)) {
        MakeProgram("GroundVertex", Ogre::GPT_VERTEX_PROGRAM, s_vertex);
        MakeProgram("GroundFragment", Ogre::GPT_FRAGMENT_PROGRAM, s_fragment);
    }
    pass->setVertexProgram("GroundVertex");
    pass->setFragmentProgram("GroundFragment");
    const auto vertex = pass->getVertexProgramParameters(), fragment = pass->getFragmentProgramParameters();
    using Auto = Ogre::GpuProgramParameters;
    vertex->setNamedAutoConstant("toClip", Auto::ACT_WORLDVIEWPROJ_MATRIX);
    vertex->setNamedAutoConstant("toWorld", Auto::ACT_WORLD_MATRIX);
    // Five, as the arrays in the vertex shader are declared; the three have to agree.
    vertex->setNamedAutoConstant("lights", Auto::ACT_LIGHT_POSITION_ARRAY, 5);
    vertex->setNamedAutoConstant("colours", Auto::ACT_LIGHT_DIFFUSE_COLOUR_ARRAY, 5);
    vertex->setNamedAutoConstant("fading", Auto::ACT_LIGHT_ATTENUATION_ARRAY, 5);
    vertex->setNamedAutoConstant("ambient", Auto::ACT_AMBIENT_LIGHT_COLOUR);
    vertex->setNamedAutoConstant("fog", Auto::ACT_FOG_PARAMS);
    fragment->setNamedAutoConstant("fogColour", Auto::ACT_FOG_COLOUR);
    const float repeat = source.Has("repeat") ? source.Number("repeat") : 1;
    // Without a repeat of its own the road takes the ground's.
    fragment->setNamedConstant("repeat", Ogre::Vector4(repeat, source.Has("repeatRoad") ? source.Number("repeatRoad") : repeat, 0, 0));
    const Color tint = source.Color();
    fragment->setNamedConstant("tint", Ogre::Vector4(tint.r, tint.g, tint.b, 1));
    // Units are numbered in this order: 0 ground, 1 road, 2 paint, 3 lies, 4 shadow. The clamping
    // below and SetShadow rely on the numbers. A picture that could not be loaded still gets its
    // unit, or the later ones would slip.
    int unit = 0;
    const std::pair<const char*, std::string> pictures[] = {{"ground", source.Texture()}, {"road", source.Texture("road")},
        {"paint", source.Texture("paint")}, {"lies", source.Texture("paint") + "_road"}};
    for (const auto& [sampler, picture] : pictures) {
        fragment->setNamedConstant(sampler, unit++);
        Ogre::TextureUnitState* state = pass->createTextureUnitState();
        if (const auto texture = textures.Load(picture)) state->setTexture(texture);
    }
    // Paint and lies are spread once over the whole terrain; if they repeated, one rim would bleed
    // into the opposite one.
    for (const int whole : {2, 3}) pass->getTextureUnitState(whole)->setTextureAddressingMode(Ogre::TAM_CLAMP);
    fragment->setNamedConstant("shadow", unit);
    pass->createTextureUnitState()->setTextureAddressingMode(Ogre::TAM_CLAMP);
    material->setReceiveShadows(false);  // not in a pass of their own
    return material;
}

Ground::Ground(Terrain& source, Ogre::SceneManager& scene)
    : _source(&source), _scene(scene), _node(scene.getRootSceneNode()->createChildSceneNode()) {}

Ground::~Ground() {
    Clear();
    _scene.destroySceneNode(_node);
    if (_painted) Ogre::MaterialManager::getSingleton().remove(_painted);
}

void Ground::Clear() {
    // Destroying nodes does not destroy what is attached to them, so the tiles have to be
    // destroyed one by one.
    for (Ogre::ManualObject* tile : _tiles) _scene.destroyManualObject(tile);
    _tiles.clear();
    _node->removeAndDestroyAllChildren();
}

void Ground::Take(Materials& materials, bool waits) {
    const Point scale = _source->Object()->WorldScale();
    _node->setPosition(ToOgre(_source->Object()->Position()));
    _node->setOrientation(ToOgre(_source->Object()->Rotation()));
    _node->setScale(scale.x, scale.y, scale.z);
    if (_pixelError == _source->PixelError()) return;
    const Ref<Material> own = _source->Material();
    if (own) materials.textures.Foresee(*own);
    // Returns before _pixelError is stored, so the next call tries again, and the old tiles stay
    // until then. With waits set it goes on, and MakePainted or Make has to get the textures at
    // once.
    if (own && !waits && !materials.textures.Has(*own)) return;
    _pixelError = _source->PixelError();
    Clear();
    const Terrain::Grid grid = _source->Shown();
    if (grid.points.empty()) return;
    if (own && own->Has("paint")) {
        _painted = MakePainted(*own, materials.textures);
        // Fills the shadow's unit and its constants, so that the shaders can run before a real
        // shadow is set.
        SetShadow(nullptr, {});
        Use(materials);
    }
    const Ogre::MaterialPtr material = _painted ? _painted : materials.Make(own, {});
    // Rows are rows of corners, one more than cells: 65 of them give tiles from rows 0, 22 and 44,
    // the last with 20 cells.
    for (int top = 0; top + 1 < grid.rows; top += TileSide)
        for (int left = 0; left + 1 < grid.columns; left += TileSide) AddTile(grid, left, top, material);
}

void Ground::AddTile(const Terrain::Grid& grid, int left, int top, const Ogre::MaterialPtr& material) {
    Ogre::ManualObject* tile = _tiles.emplace_back(_scene.createManualObject());
    tile->setCastShadows(false);
    tile->setRenderQueueGroupAndPriority(Ogre::RENDER_QUEUE_MAIN, Order::Ground);
    if (material) tile->begin(material);
    else tile->begin("BaseWhite");
    // Both ends belong to the tile, so neighbours repeat their common corners and no gap opens
    // between them. A full tile is 23 corners wide.
    const int bottom = std::min(top + TileSide, grid.rows - 1), right = std::min(left + TileSide, grid.columns - 1),
              wide = right - left + 1;
    // Reads the whole grid, not just the tile, so normals agree across the seams. At the rim the
    // missing neighbour is replaced by the corner itself, and the slope is taken from one side.
    const auto at = [&](int column, int row) {
        return grid.points[size_t(std::clamp(row, 0, grid.rows - 1)) * grid.columns + std::clamp(column, 0, grid.columns - 1)];
    };
    for (int row = top; row <= bottom; ++row)
        for (int column = left; column <= right; ++column) {
            tile->position(ToOgre(at(column, row)));
            // The order of the product decides the side: with rows along z and columns along x, z
            // cross x is y, so the normal points up.
            tile->normal(ToOgre((at(column, row + 1) - at(column, row - 1)).Cross(at(column + 1, row) - at(column - 1, row)).Unit()));
            // Runs over the whole terrain, not the tile: of 65 columns, column 16 gets .25. Row 0
            // gets 1.
            tile->textureCoord(float(column) / (grid.columns - 1), 1 - float(row) / (grid.rows - 1));
        }
    for (int row = 0; row < bottom - top; ++row)
        for (int column = 0; column < right - left; ++column) {
            // Counted within the tile: with wide = 23, row 1 and column 2 give near = 25 and far =
            // 48, so the quad is 25, 26, 49, 48.
            const auto near = Ogre::uint32(row * wide + column), far = near + Ogre::uint32(wide);
            tile->quad(near, near + 1, far + 1, far);
        }
    tile->end();
    _node->createChildSceneNode()->attachObject(tile);  // what is out of sight is found by node
}

void Ground::Use(Materials& materials) const {
    if (_painted) materials.Use(_painted);
}

void Ground::SetShadow(const Ogre::TexturePtr& texture, const Ogre::Matrix4& toClip) {
    if (!_painted) return;
    Ogre::Pass& pass = *_painted->getTechnique(0)->getPass(0);
    // The sampler keeps a texture even without a shadow. The ground's own stands in, and
    // shadowFades at zero gives it no weight in the shader.
    const Ogre::TexturePtr& used = texture ? texture : pass.getTextureUnitState(0)->_getTexturePtr();
    if (pass.getTextureUnitState(4)->_getTexturePtr() != used) pass.getTextureUnitState(4)->setTexture(used);
    pass.getVertexProgramParameters()->setNamedConstant("toShadow", texture ? toClip : Ogre::Matrix4::IDENTITY);
    // The shadow is full up to From and gone at To: for a reach of 50 these are 70 and 90, so at
    // depth 80 the shader gets (90 - 80) / 20 = .5.
    constexpr float From = 2 * ShadowReach * .7f, To = 2 * ShadowReach * .9f;  // as OGRE's own shadows fade
    pass.getFragmentProgramParameters()->setNamedConstant("shadowFades",
        texture ? Ogre::Vector4(To, 1 / (To - From), 0, 0) : Ogre::Vector4::ZERO);
}

}
