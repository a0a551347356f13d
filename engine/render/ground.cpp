#include "ground.h"
#include "canvas_renderer.h"

namespace engine {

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
uniform sampler2D ground, road, paint, shadow;
uniform vec4 repeat, tint, fogColour, shadowFades;
varying vec2 place;
varying vec4 light;
varying vec3 shadowPlace;
void main() {
    vec4 over = texture2D(paint, place);
    vec3 low = texture2D(ground, place * repeat.x).rgb, high = texture2D(road, place * repeat.y).rgb;
    float covers = smoothstep(0.4, 0.6, over.a + (high.g - low.g) * 0.5 * over.a * (1.0 - over.a) * 4.0);
    vec3 seen = mix(low, high, covers) * over.rgb * over.rgb * 4.0 * light.rgb * tint.rgb;
    vec2 inside = step(abs(shadowPlace.xy - 0.5), vec2(0.5));
    float falls = inside.x * inside.y * clamp((shadowFades.x - shadowPlace.z) * shadowFades.y, 0.0, 1.0);
    vec3 shade = mix(vec3(1.0), texture2D(shadow, shadowPlace.xy).rgb, falls);
    gl_FragColor = vec4(mix(fogColour.rgb, seen, light.a) * shade, 1.0);
}
)";

Ogre::MaterialPtr MakeGround(const Material& source, const std::function<Ogre::TexturePtr(const std::string& path)>& load) {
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
    vertex->setNamedAutoConstant("lights", Auto::ACT_LIGHT_POSITION_ARRAY, 5);
    vertex->setNamedAutoConstant("colours", Auto::ACT_LIGHT_DIFFUSE_COLOUR_ARRAY, 5);
    vertex->setNamedAutoConstant("fading", Auto::ACT_LIGHT_ATTENUATION_ARRAY, 5);
    vertex->setNamedAutoConstant("ambient", Auto::ACT_AMBIENT_LIGHT_COLOUR);
    vertex->setNamedAutoConstant("fog", Auto::ACT_FOG_PARAMS);
    fragment->setNamedAutoConstant("fogColour", Auto::ACT_FOG_COLOUR);
    const float repeat = source.Has("repeat") ? source.Number("repeat") : 1;
    fragment->setNamedConstant("repeat", Ogre::Vector4(repeat, source.Has("repeatRoad") ? source.Number("repeatRoad") : repeat, 0, 0));
    const Color tint = source.Color();
    fragment->setNamedConstant("tint", Ogre::Vector4(tint.r, tint.g, tint.b, 1));
    int unit = 0;
    for (const auto& [sampler, value] : {std::pair{"ground", "texture"}, {"road", "road"}, {"paint", "paint"}}) {
        fragment->setNamedConstant(sampler, unit++);
        Ogre::TextureUnitState* state = pass->createTextureUnitState();
        if (const auto texture = load(source.Texture(value))) state->setTexture(texture);
    }
    pass->getTextureUnitState(2)->setTextureAddressingMode(Ogre::TAM_CLAMP);
    fragment->setNamedConstant("shadow", unit);
    pass->createTextureUnitState()->setTextureAddressingMode(Ogre::TAM_CLAMP);
    SetShadow(*material, nullptr, {});
    material->setReceiveShadows(false);  // not in a pass of their own
    return material;
}

void SetShadow(Ogre::Material& ground, const Ogre::TexturePtr& texture, const Ogre::Matrix4& toClip) {
    Ogre::Pass& pass = *ground.getTechnique(0)->getPass(0);
    const Ogre::TexturePtr& used = texture ? texture : pass.getTextureUnitState(0)->_getTexturePtr();
    if (pass.getTextureUnitState(3)->_getTexturePtr() != used) pass.getTextureUnitState(3)->setTexture(used);
    pass.getVertexProgramParameters()->setNamedConstant("toShadow", texture ? toClip : Ogre::Matrix4::IDENTITY);
    constexpr float From = 2 * ShadowReach * .7f, To = 2 * ShadowReach * .9f;  // as OGRE's own shadows fade
    pass.getFragmentProgramParameters()->setNamedConstant("shadowFades", texture ? Ogre::Vector4(To, 1 / (To - From), 0, 0) : Ogre::Vector4::ZERO);
}

}
