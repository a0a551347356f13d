#pragma once
// The 2D objects of the tree as canvases, without a display. A window in which nothing changed is not painted anew.
#include "canvas.h"
#include "device.h"
#include "widgets.h"
#include <memory>
#include <unordered_map>
#include <unordered_set>

namespace engine {

class Painter {
public:
    class Pictures {  // what the display has of them
    public:
        virtual ~Pictures() = default;
        virtual const Picture* Load(const std::string& file, bool isSeen) = 0;       // none: it is on its way
        virtual void Use(const Picture&) {}  // it is painted: it may not make room for others now
        virtual Picture ShowStage(const std::string& layer, int width, int height) = 0;  // in this frame, so many pixels
    };
    struct Drawn {  // what the display keeps of a part
        virtual ~Drawn() = default;
    };
    struct Part {
        Canvas canvas;
        bool hidesBelow = false;
        float hidesUpTo = 0;  // from the lower edge, in units
        std::unique_ptr<Drawn> drawn;
    };

    explicit Painter(Pictures& pictures) : _pictures(pictures) {}
    // Of a screen of so many pixels. `resolution` below 1: the world comes as a picture, so much smaller.
    void Take(int width, int height, float resolution = 1);
    void Foresee();  // paints a hidden window for nothing: its letters and pictures are there when it opens
    void Clear();  // forgets all parts
    const std::vector<Part*>& Shown() const { return _shown; }  // from the back to the front
    bool HidesWorld() const { return _hidesWorld; }
    bool AwaitsBackdrop() const { return _awaitsBackdrop; }  // of a window that opens: what it would hide shouldn't be seen meanwhile
    float HidesWorldUpTo() const;  // this part of the screen, from its lower edge
    Point ToUnits(float x, float y) const { return {(x - _origin.x) / _pixelsPerUnit, (_height - y - _origin.y) / _pixelsPerUnit}; }
    Point ToPixels(Point place) const { return {place.x * _pixelsPerUnit + _origin.x, _height - place.y * _pixelsPerUnit - _origin.y}; }
    GlyphCache& Glyphs() { return _glyphs; }

private:
    struct Stage {
        std::string layer;
        int width, height;
    };
    struct Window {  // what is painted, and kept, together
        std::vector<std::unique_ptr<Part>> parts;
        size_t count = 0;
        std::vector<Stage> stages;
        std::vector<std::pair<Ref<Material>, unsigned>> materials;  // with the revisions that were painted
        Transform base;
        float alpha = 1;
        unsigned style = 0, seen = 0;
        bool isRestless = false;  // it changes by itself
        bool isIncomplete = false;  // pictures are on their way
        bool hasBackdrop = false;  // which hides what lies behind it, once it is there
        int awaited = 0;  // so many frames: a new window appears whole
    };
    struct Turn {
        SceneObject* object;
        Transform base;
        float alpha;
        bool withChildren;
    };

    static Transform Below(const Transform& base, const SceneObject& object);
    void Fit(int width, int height);
    void FindRoots(SceneObject& object);
    void FindWindows(SceneObject& root, const Transform& base, float alpha);
    void Show(Window& window);
    bool IsFresh(const Window& window, const Turn& turn) const;
    void PaintWindows();
    void PaintInWorld();
    void PaintWorld(int width, int height);  // as a picture of so many pixels
    void Begin(Window& window);
    void Cut();  // what follows is a part by itself
    void Add(SceneObject& object, const Transform& base, float alpha, bool withChildren = true);
    void Add(Graphic& graphic, const Transform& own, const Rect& place, float alpha);
    void Add(Image& image, const Transform& own, const Rect& place, const Paint& paint);
    void Draw(const Image& image, const Picture& whole, const Rect& place, const Paint& paint);
    void Add(Label& label, const Rect& place, Color color, uint32_t mode);
    void Add(StageView& view, const Transform& own, const Rect& place, const Paint& paint);
    const Picture* Find(const Sprite& sprite);
    void TakeSigns();
    Canvas& Now() { return _window->parts[_window->count - 1]->canvas; }

    Pictures& _pictures;
    GlyphCache _glyphs;
    std::vector<Picture> _signs;  // <sprite=n>
    std::vector<Ref<Sprite>> _signSprites;
    std::unordered_map<const Sprite*, const Picture*> _found;
    std::unordered_set<const SceneObject*> _foreseen;
    bool _isAhead = false;  // what is painted isn't seen
    std::unordered_map<const SceneObject*, Window> _windows;
    Window _inWorld, _world, _ahead;
    std::vector<SceneObject*> _screens, _worldRoots;
    std::vector<Turn> _turns;
    std::vector<Part*> _shown;
    Window* _window = nullptr;  // that is being painted
    unsigned _frame = 0, _style = 0;
    int _width = 0, _height = 0;
    Margins _margins;
    float _pixelsPerUnit = 1;
    Point _origin;
    bool _hidesWorld = false, _awaitsBackdrop = false;
};

}
