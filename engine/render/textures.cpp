#include "textures.h"
#include "engine/engine.h"
#include "engine/files.h"
#include <Ogre.h>
#include <algorithm>

namespace engine {

// The art has most pictures of the world twice: the second one is packed for graphics cards and takes an eighth of the memory. A phone can
// do without the first.
static constexpr std::string_view s_packed = ".ktx";
static std::string BestOf(const std::string& file) {
    static const bool isRead =
        Ogre::Root::getSingleton().getRenderSystem()->getCapabilities()->hasCapability(Ogre::RSC_TEXTURE_COMPRESSION_ETC2);
    const std::string packed = file + std::string(s_packed);
    return isRead && IsStored(packed) ? packed : file;
}
static std::string FileOf(const std::string& texture) {
    const std::string file = BestOf(texture + ".jpg");
    return IsStored(file) ? file : BestOf(texture + ".png");
}

void Textures::Choose(const std::string& group) {
    for (auto all = Ogre::MaterialManager::getSingleton().getResourceIterator(); all.hasMoreElements();) {
        const auto material = std::static_pointer_cast<Ogre::Material>(all.getNext());
        if (material->getGroup() != group) continue;
        for (const Ogre::Technique* technique : material->getTechniques())
            for (const Ogre::Pass* pass : technique->getPasses())
                for (Ogre::TextureUnitState* unit : pass->getTextureUnitStates())
                    unit->setTextureName(BestOf(group + "/" + unit->getTextureName()).substr(group.size() + 1));
    }
}

static bool IsLoaded(const std::string& file) {
    const size_t slash = file.find('/');
    return slash != file.npos && Ogre::ResourceGroupManager::getSingleton().resourceGroupExists(file.substr(0, slash)) &&
           Ogre::TextureManager::getSingleton().resourceExists(file.substr(slash + 1), file.substr(0, slash));
}
static std::vector<std::string> FilesOf(const Material& material) {
    std::vector<std::string> files;
    for (const char* name : {"texture", "road", "paint"})
        if (material.Has(name)) files.push_back(FileOf(material.Texture(name)));
    return files;
}

void Textures::Foresee(const Material& material) {
    for (const std::string& file : FilesOf(material))
        if (!file.ends_with(s_packed) && IsStored(file) && !IsLoaded(file) && _unpacked.try_emplace(file).second) _unpacker.Ask(file);
}

void Textures::TakeUnpacked(bool waits) {
    while (auto picture = _unpacker.Take(waits)) {
        _unpacked[picture->file] = std::move(*picture);
        if (waits) return;
    }
}

bool Textures::Has(const Material& material) {
    TakeUnpacked(false);
    return std::ranges::none_of(FilesOf(material), [this](const std::string& file) {
        const auto picture = _unpacked.find(file);
        return picture != _unpacked.end() && picture->second.file.empty();
    });
}

// Many pictures of effects are mostly empty, and what nobody sees would be painted, too.
static Rim RimOf(const PictureLoader::Picture& picture) {
    constexpr int Sides = std::tuple_size_v<Rim>;
    constexpr float Blur = 2;  // pixels, by which smaller copies are smeared
    const auto way = [](int side) {
        return Ogre::Vector2(Ogre::Math::Cos(Ogre::Math::TWO_PI * float(side) / Sides),
            Ogre::Math::Sin(Ogre::Math::TWO_PI * float(side) / Sides));
    };
    const float wide = 2 / float(picture.width), high = 2 / float(picture.height);
    std::array<float, Sides> reach;
    reach.fill(-2);
    for (int y = 0; y < picture.height; ++y) {
        const auto isSeen = [&](int x) { return picture.pixels[(size_t(y) * picture.width + x) * 4 + 3] > 2; };
        int first = 0, last = picture.width - 1;
        while (first <= last && !isSeen(first)) ++first;
        while (first < last && !isSeen(last)) --last;
        for (int side = 0; side < Sides && first <= last; ++side)
            for (const int x : {first, last})
                reach[side] = std::max(reach[side], way(side).dotProduct({(float(x) + .5f) * wide - 1, 1 - (float(y) + .5f) * high}));
    }
    for (int side = 0; side < Sides; ++side) {
        const float across = std::abs(way(side).x), along = std::abs(way(side).y);
        reach[side] = std::min(reach[side] + Blur * (across * wide + along * high), across + along);
    }
    Rim rim;
    for (int i = 0; i < Sides; ++i) {  // where two sides meet
        const Ogre::Vector2 a = way(i), b = way(i + 1);
        const float from = reach[i], to = reach[(i + 1) % Sides], turn = a.crossProduct(b);
        rim[i] = {(from * b.y - to * a.y) / turn, (to * a.x - from * b.x) / turn};
    }
    return rim;
}

Rim Textures::RimOf(const std::string& path) const {
    const auto known = _rims.find(path);
    return known != _rims.end() ? known->second : Rim{{{1, 1}, {1, 1}, {-1, 1}, {-1, 1}, {-1, -1}, {-1, -1}, {1, -1}, {1, -1}}};
}

Ogre::TexturePtr Textures::Load(const std::string& path) {  // "ground/cobbles": a file of the group ground
    const std::string file = FileOf(path);
    const size_t slash = path.find('/');
    if (slash == path.npos || !IsStored(file)) return Log::Error("texture " + WhyMissing(path)), nullptr;
    auto& groups = Ogre::ResourceGroupManager::getSingleton();
    if (!groups.resourceGroupExists(path.substr(0, slash))) groups.createResourceGroup(path.substr(0, slash), false);
    const std::string name = file.substr(slash + 1), group = path.substr(0, slash);
    const int smaller = group == "painted" ? 0 : int(Ogre::MIP_DEFAULT);  // paintings are as large as they are seen
    try {
        auto& textures = Ogre::TextureManager::getSingleton();
        if (!file.ends_with(s_packed) && !IsLoaded(file) && _unpacked.try_emplace(file).second) _unpacker.Ask(file);
        const auto known = _unpacked.find(file);
        if (known == _unpacked.end()) return textures.load(name, group, Ogre::TEX_TYPE_2D, smaller);
        _unpacker.Hurry(file);
        while (known->second.file.empty()) TakeUnpacked(true);
        PictureLoader::Picture picture = std::move(known->second);
        _unpacked.erase(known);
        if (!picture.error.empty()) throw std::runtime_error(picture.error);
        _rims[path] = engine::RimOf(picture);
        Ogre::Image image;
        image.loadDynamicImage(picture.pixels.data(), unsigned(picture.width), unsigned(picture.height), 1, Ogre::PF_BYTE_RGBA);
        // Not a manual one, which can't be loaded again.
        const auto texture = std::static_pointer_cast<Ogre::Texture>(textures.createResource(name, group));
        texture->setNumMipmaps(picture.width >= 1024 ? 0 : unsigned(smaller));  // what covers a whole place is never seen smaller
        texture->loadImage(image);
        return texture;
    } catch (const std::exception& e) { return Log::Error("texture " + file + ": " + e.what()), nullptr; }
}

}
