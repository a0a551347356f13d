/*
 * Merges motionless mesh parts into one vertex buffer for each material and draws from it just the
 * parts in sight. Add copies a part's corners, already moved to their place in the world, into the
 * heap of its material; Build then sends the heaps to the graphics card and attaches them to a
 * node. After that Choose rewrites the index buffers for a camera whenever the set of visible
 * parts changes, and Show limits that set to certain owners. All calls of Add must come before
 * Build, which gives the corners away.
 */
#include "scenery.h"
#include "materials.h"
#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

// _seen points into things, so that vector must not grow or move once Choose has run.
class Scenery::Heap : public Ogre::SimpleRenderable {  // all that has one material
public:
    // first and count mark its stretch of the heap's indices. The owner is just compared, not
    // followed.
    struct Thing {
        Ogre::AxisAlignedBox room;
        size_t first, count;
        const void* owner;
        bool isShown = true;
    };
    std::vector<Thing> things;
    std::vector<Corner> corners;  // until they are built
    std::vector<uint32_t> indices;

    Heap() {
        // Keeps OGRE from culling the heap as a whole; Choose hides it when none of its things is
        // in sight.
        setBoundingBox(Ogre::AxisAlignedBox::EXTENT_INFINITE);
        setCastShadows(false);
    }
    ~Heap() override {
        delete mRenderOp.vertexData;
        delete mRenderOp.indexData;
    }

    void Build() {
        auto& manager = Ogre::HardwareBufferManager::getSingleton();
        mRenderOp.vertexData = new Ogre::VertexData;
        mRenderOp.indexData = new Ogre::IndexData;
        // The elements must follow the members of Corner in order and size: with float coordinates
        // they start at 0, 12, 24 and 28 and end at 36, which is sizeof(Corner).
        size_t offset = 0;
        for (const auto& [type, use] : {std::pair{Ogre::VET_FLOAT3, Ogre::VES_POSITION}, {Ogre::VET_FLOAT3, Ogre::VES_NORMAL},
                 {Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE}, {Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES}})
            offset += mRenderOp.vertexData->vertexDeclaration->addElement(0, offset, type, use).getSize();
        const auto buffer = manager.createVertexBuffer(sizeof(Corner), corners.size(), Ogre::HBU_GPU_ONLY);
        buffer->writeData(0, corners.size() * sizeof(Corner), corners.data(), true);
        mRenderOp.vertexData->vertexBufferBinding->setBinding(0, buffer);
        mRenderOp.vertexData->vertexCount = corners.size();
        // Has room for all indices, so any choice of things fits. It is filled by Choose, not
        // here.
        mRenderOp.indexData->indexBuffer =
            manager.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, indices.size(), Ogre::HBU_CPU_TO_GPU);
        mRenderOp.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
        // The corners are now in the buffer, but the indices remain as the source from which
        // Choose copies. Until it does there is nothing to draw, so the heap starts hidden.
        corners = {};
        setVisible(false);
    }

    // An unchanged set writes nothing, and then the drawing order and _away also stay as they were
    // when it last changed.
    void Choose(const Ogre::Camera& camera) {
        std::vector<const Thing*> seen;
        for (const Thing& thing : things)
            if (thing.isShown && camera.isVisible(thing.room)) seen.push_back(&thing);
        if (seen == _seen) return;
        // Stored before sorting, in the order of things, or the comparison with the next list
        // would fail although the same things are seen.
        _seen = seen;
        setVisible(!seen.empty());
        const Ogre::Vector3 eye = camera.getDerivedPosition();
        _away = 0;
        // The mean of the squared distances: things 3 and 5 away give 9 / 2 + 25 / 2 = 17. An
        // empty list doesn't enter the loop, so nothing is divided by zero.
        for (const Thing* thing : seen) _away += eye.squaredDistance(thing->room.getCenter()) / Ogre::Real(seen.size());
        // What is near hides what is far.
        std::ranges::sort(seen, {}, [eye](const Thing* thing) { return thing->room.squaredDistance(eye); });
        std::vector<uint32_t> chosen;
        for (const Thing* thing : seen)
            chosen.insert(chosen.end(), indices.begin() + long(thing->first), indices.begin() + long(thing->first + thing->count));
        if (!chosen.empty()) mRenderOp.indexData->indexBuffer->writeData(0, chosen.size() * sizeof(uint32_t), chosen.data(), true);
        mRenderOp.indexData->indexCount = chosen.size();
    }

    // The corners are in world coordinates already, so the node's position must not be added.
    void getWorldTransforms(Ogre::Matrix4* to) const override { *to = Ogre::Matrix4::IDENTITY; }
    Ogre::Real getBoundingRadius() const override { return 1e4f; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return _away; }

private:
    std::vector<const Thing*> _seen;
    Ogre::Real _away = 0;
};

// Heaps are detached before they are deleted, so the node isn't left with dangling pointers. The
// scene manager that made the node must still exist.
void Scenery::Clear() {
    for (auto& [material, heap] : _heaps) {
        heap->detachFromParent();
        delete heap;
    }
    _heaps.clear();
    if (_node) _node->getCreator()->destroySceneNode(_node);
    _node = nullptr;
}

// Copies a part's buffers into a uniform layout, so that parts from differently built meshes fit
// into one heap. Without a colour the corners stay white, without picture coordinates those stay
// zero.
Scenery::Shape Scenery::Read(const Ogre::SubMesh& part) {
    const Ogre::VertexData& vertices = part.useSharedVertices ? *part.parent->sharedVertexData : *part.vertexData;
    Shape shape{std::vector<Corner>(vertices.vertexCount), {}};
    const auto read = [&](Ogre::VertexElementSemantic use, auto Corner::* to) {
        const Ogre::VertexElement* element = vertices.vertexDeclaration->findElementBySemantic(use);
        // An element of another size is passed over as if it were missing: three floats of picture
        // coordinates are 12 bytes, not the 8 of a Vector2.
        if (!element || element->getSize() != sizeof(Corner().*to)) return;
        const auto buffer = vertices.vertexBufferBinding->getBuffer(element->getSource());
        // Held for one element at a time, since the next may lie in the same buffer, which can't
        // be locked twice.
        const Ogre::HardwareBufferLockGuard lock(buffer, Ogre::HardwareBuffer::HBL_READ_ONLY);
        // With vertexStart 10, a vertex size of 32 and an offset of 12, reading starts at byte
        // 332.
        const auto* from = static_cast<const char*>(lock.pData) + vertices.vertexStart * buffer->getVertexSize() + element->getOffset();
        for (Corner& corner : shape.corners) std::memcpy(&(corner.*to), from, sizeof(corner.*to)), from += buffer->getVertexSize();
    };
    read(Ogre::VES_POSITION, &Corner::position);
    read(Ogre::VES_NORMAL, &Corner::normal);
    read(Ogre::VES_DIFFUSE, &Corner::color);
    read(Ogre::VES_TEXTURE_COORDINATES, &Corner::picture);

    const Ogre::IndexData& indices = *part.indexData;
    const Ogre::HardwareBufferLockGuard lock(indices.indexBuffer, Ogre::HardwareBuffer::HBL_READ_ONLY);
    // Widens 16-bit indices to 32 bits, as a merged heap can hold more than 65536 corners.
    const auto take = [&](const auto* from) {
        shape.indices.assign(from + indices.indexStart, from + indices.indexStart + indices.indexCount);
    };
    if (indices.indexBuffer->getType() == Ogre::HardwareIndexBuffer::IT_32BIT) take(static_cast<const uint32_t*>(lock.pData));
    else take(static_cast<const uint16_t*>(lock.pData));
    return shape;
}

void Scenery::Add(const Ogre::SubMesh& part, const Ogre::MaterialPtr& material, const Place& place, const void* owner) {
    Heap*& heap = _heaps[material];
    if (!heap) heap = new Heap;
    // A part that is placed many times is read from its buffers once; _shapes keeps it until
    // Build.
    const auto [shape, isNew] = _shapes.try_emplace(&part);
    if (isNew) shape->second = Read(part);
    const auto first = uint32_t(heap->corners.size());
    heap->corners.insert(heap->corners.end(), shape->second.corners.begin(), shape->second.corners.end());
    Ogre::Matrix3 turn;
    place.rotation.ToRotationMatrix(turn);
    // Starting from the infinities, the first corner sets both ends of the box.
    Ogre::Vector3 low(INFINITY), high(-INFINITY);
    for (size_t i = first; i < heap->corners.size(); ++i) {
        Corner& corner = heap->corners[i];
        corner.position = place.position + turn * (place.scale * corner.position);
        // Normals are divided by the scale to stay upright on stretched surfaces: with a scale of
        // (2, 1, 1), (.71, .71, 0) becomes (.45, .89, 0). No part of the scale may be zero.
        corner.normal = (turn * (corner.normal / place.scale)).normalisedCopy();
        low.makeFloor(corner.position), high.makeCeil(corner.position);
    }
    // Must come before the indices are appended, as their present number is where this thing
    // begins.
    heap->things.push_back({{low, high}, heap->indices.size(), shape->second.indices.size(), owner});
    // Indices count from the part's own first corner: behind 100 corners, 3 becomes 103.
    for (const uint32_t index : shape->second.indices) heap->indices.push_back(first + index);
}

// Without heaps no node is made, and Choose returns at once. Clear has to come before a second
// Build, which would otherwise lose the first node.
void Scenery::Build(Ogre::SceneManager& scene) {
    if (_heaps.empty()) return;
    _node = scene.getRootSceneNode()->createChildSceneNode();
    for (auto& [material, heap] : _heaps) {
        heap->setMaterial(material);
        SetOrder(*heap, material);
        heap->Build();
        _node->attachObject(heap);
    }
    _shapes.clear();
}

// Sets flags alone; what is drawn changes with the next Choose.
void Scenery::Show(const std::set<const void*>& owners) {
    for (auto& [material, heap] : _heaps)
        for (Heap::Thing& thing : heap->things) thing.isShown = owners.contains(thing.owner);
}

void Scenery::Choose(const Ogre::Camera& camera) {
    if (!_node) return;
    constexpr float Ahead = 45;
    // Moves the point from which OGRE picks the lamps, not the geometry: a camera at the origin
    // looking along -Z puts it at (0, 0, -45).
    _node->setPosition(camera.getDerivedPosition() + camera.getDerivedDirection() * Ahead);
    for (auto& [material, heap] : _heaps) heap->Choose(camera);
}

}
