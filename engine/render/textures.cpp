#include "textures.h"
#include "engine/engine.h"
#include "engine/files.h"
#include <Ogre.h>
#include <algorithm>

namespace engine {

static std::string FileOf(const std::string& texture) { return texture + (IsStored(texture + ".jpg") ? ".jpg" : ".png"); }
static bool IsLoaded(const std::string& file) {
    const size_t slash = file.find('/');
    return slash != file.npos && Ogre::ResourceGroupManager::getSingleton().resourceGroupExists(file.substr(0, slash))
        && Ogre::TextureManager::getSingleton().resourceExists(file.substr(slash + 1), file.substr(0, slash));
}
static std::vector<std::string> FilesOf(const Material& material) {
    std::vector<std::string> files;
    for (const char* name : {"texture", "road", "paint"})
        if (material.Has(name)) files.push_back(FileOf(material.Texture(name)));
    return files;
}

void Textures::Foresee(const Material& material) {
    for (const std::string& file : FilesOf(material))
        if (IsStored(file) && !IsLoaded(file) && _unpacked.try_emplace(file).second) _unpacker.Ask(file);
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
        const auto known = _unpacked.find(file);
        if (known == _unpacked.end()) return textures.load(name, group, Ogre::TEX_TYPE_2D, smaller);
        _unpacker.Hurry(file);
        while (known->second.file.empty()) TakeUnpacked(true);
        PictureLoader::Picture picture = std::move(known->second);
        _unpacked.erase(known);
        if (!picture.error.empty()) throw std::runtime_error(picture.error);
        Ogre::Image image;
        image.loadDynamicImage(picture.pixels.data(), unsigned(picture.width), unsigned(picture.height), 1, Ogre::PF_BYTE_RGBA);
        const auto texture = std::static_pointer_cast<Ogre::Texture>(textures.createResource(name, group));  // not a manual one, which can't be loaded again
        texture->setNumMipmaps(picture.width >= 1024 ? 0 : unsigned(smaller));  // what covers a whole place is never seen smaller
        texture->loadImage(image);
        return texture;
    } catch (const std::exception& e) {
        return Log::Error("texture " + file + ": " + e.what()), nullptr;
    }
}

}
