/*
 * Gathers the particles of a frame as flat polygons and draws them together. Add turns particles
 * into corners, which pile up in _corners over any number of sources; Finish copies them into the
 * vertex buffer and empties the list. Finish therefore has to follow the last Add of a frame, and
 * also a frame without any, since that is when it hides the cloud.
 */
#include "cloud.h"
#include "axes.h"
#include <bit>

namespace engine {

Cloud::Cloud(const Ogre::MaterialPtr& material, const Rim& rim) : _rim(rim) {
    setMaterial(material);
    SetOrder(*this, material);
    setCastShadows(false);
    // Keeps OGRE from culling the cloud as a whole; Add tests single particles instead, if asked
    // to.
    setBoundingBox(Ogre::AxisAlignedBox::EXTENT_INFINITE);
    mRenderOp.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    mRenderOp.vertexData = new Ogre::VertexData;
    mRenderOp.indexData = new Ogre::IndexData;
    // Has to match Corner byte for byte, as Finish copies it raw: 12 for the position, 4 for the
    // colour, 8 for the picture.
    size_t offset = 0;
    for (const auto& [type, use] : {std::pair{Ogre::VET_FLOAT3, Ogre::VES_POSITION}, {Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE},
             {Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES}})
        offset += mRenderOp.vertexData->vertexDeclaration->addElement(0, offset, type, use).getSize();
}

Cloud::~Cloud() {
    detachFromParent();
    delete mRenderOp.vertexData;
    delete mRenderOp.indexData;
}

void Cloud::Add(const Particles& source, const Ogre::Camera& camera, bool mayBeBehind) {
    const Ogre::Vector3 eye = camera.getDerivedPosition(), ahead = ToOgre(source.Object()->Forward()),
                        upward = ToOgre(source.Object()->Up());
    for (const Particle& particle : source.Live()) {
        const Ogre::Vector3 place = ToOgre(particle.position);
        // Speed adds to the length: size 1 at speed 4 with a stretch of .5 gives 3.
        const float high = particle.size + particle.velocity.Length() * source.Stretch();
        if (mayBeBehind && !camera.isVisible(Ogre::Sphere(place, std::max(particle.size, high)))) continue;
        Ogre::Vector3 right = camera.getDerivedRight(), up = camera.getDerivedUp();
        if (source.Lies()) right = ahead.crossProduct(upward), up = ahead;
        else if (source.Stretch() > 0)
            up = ToOgre(particle.velocity.Unit()), right = camera.getDerivedDirection().crossProduct(up).normalisedCopy();
        const float nearer = source.Lies() ? .5f : particle.size / 2;  // it stands for a ball, which neither ground nor bodies cut through
        const Ogre::Radian turn = Ogre::Degree(particle.angle);
        const float along = Ogre::Math::Cos(turn), across = Ogre::Math::Sin(turn);
        // Turns both axes within their plane: at 90 degrees right becomes -up, and up becomes
        // right.
        Add(place + (eye - place).normalisedCopy() * nearer, (right * along - up * across) * (particle.size / 2),
            (up * along + right * across) * (high / 2), particle.color);
    }
}

void Cloud::Add(const Ogre::Vector3& place, const Ogre::Vector3& right, const Ogre::Vector3& up, const Color& color) {
    const uint32_t bytes = ToOgre(color).getAsABGR();
    for (const Ogre::Vector2& corner : _rim)
        _corners.push_back({place + right * corner.x + up * corner.y, bytes, {(1 + corner.x) / 2, (1 - corner.y) / 2}});
}

void Cloud::Finish(const Ogre::Camera& camera) {
    constexpr uint32_t Sides = std::tuple_size_v<Rim>;
    setVisible(!_corners.empty());
    if (_corners.empty()) return;
    const Ogre::Vector3 eye = camera.getDerivedPosition();
    _away = 0;
    // The mean squared distance, by which OGRE sorts the cloud among other transparent things.
    for (const Corner& corner : _corners) _away += eye.squaredDistance(corner.position) / Ogre::Real(_corners.size());

    auto& manager = Ogre::HardwareBufferManager::getSingleton();
    Ogre::VertexBufferBinding& binding = *mRenderOp.vertexData->vertexBufferBinding;
    if (!binding.isBufferBound(0) || binding.getBuffer(0)->getNumVertices() < _corners.size()) {
        // Takes the next power of two, 128 for 100 corners, so that buffers are rarely made anew.
        // The indices do not depend on the particles and are written just here.
        const size_t room = std::bit_ceil(_corners.size());
        binding.setBinding(0, manager.createVertexBuffer(sizeof(Corner), room, Ogre::HBU_CPU_TO_GPU));
        std::vector<uint32_t> indices;
        for (uint32_t first = 0; first < room; first += Sides)
            for (uint32_t i = 2; i < Sides; ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
        mRenderOp.indexData->indexBuffer =
            manager.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, indices.size(), Ogre::HBU_GPU_ONLY);
        mRenderOp.indexData->indexBuffer->writeData(0, indices.size() * sizeof(uint32_t), indices.data(), true);
    }
    binding.getBuffer(0)->writeData(0, _corners.size() * sizeof(Corner), _corners.data(), true);
    mRenderOp.vertexData->vertexCount = _corners.size();
    // A polygon of n corners is a fan of n - 2 triangles: ten polygons of four corners would take
    // 40 / 4 * 2 * 3 = 60 indices.
    mRenderOp.indexData->indexCount = _corners.size() / Sides * (Sides - 2) * 3;
    _corners.clear();
}

}
