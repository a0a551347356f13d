/*
 * Turns the 2D objects of the tree into canvases that are kept window by window between frames.
 * Take lists the windows of all screens from back to front but paints them from the front, so
 * _shown fills front first and is reversed at the end. Begin, Cut and the Add methods write into
 * the part that _window points to, so Begin has to come before them. A raised _style makes kept
 * windows stale, and _hidesWorld ends the work on what lies further back. Foresee runs the same
 * Add methods with _isAhead set, on the screens that Take has found.
 */
#include "painter.h"
#include "engine.h"
#include "files.h"
#include "scene.h"
#include <algorithm>
#include <cmath>

namespace engine {

void Painter::Take(int width, int height, float resolution) {
    ++_frame;
    TakeSigns();
    Fit(width, height);
    constexpr size_t MostPages = 2;  // of glyphs: names may hold any character
    // Kept canvases refer to places on these pages, so emptying them has to raise _style, or old
    // windows would show wrong letters.
    if (_glyphs.Pages().size() > MostPages) _glyphs.Clear(), ++_style;

    _screens.clear(), _worldRoots.clear(), _turns.clear(), _shown.clear();
    FindRoots(Scenes::Top());
    for (SceneObject* root : _screens) {
        root->Settle();
        FindWindows(*root, {}, 1);
    }
    _hidesWorld = _awaitsBackdrop = false;
    PaintWindows();
    if (!_hidesWorld) {
        PaintInWorld();
        Show(_inWorld);
    }
    // Comes last, as the world lies behind all else and the list still runs from front to back.
    if (!_hidesWorld && resolution < 1) PaintWorld(int(width * resolution), int(height * resolution));
    std::reverse(_shown.begin(), _shown.end());
}

// Takes the largest scale at which both the width in units and 1920 units of height fit. With 960
// free pixels and enough width a unit is half a pixel; if the width allows just .4, the screen
// becomes 960 / .4 = 2400 units high. A new scale makes kept windows stale and lets Foresee start
// over.
void Painter::Fit(int width, int height) {
    const Margins margins = Application::SafeArea();
    if (width == _width && height == _height && margins == _margins) return;
    _width = width, _height = height, _margins = margins;
    const float free = float(height - margins.top - margins.bottom);
    _pixelsPerUnit = std::min(width / Screen::Width(), free / 1920);
    _origin = {std::round((width - Screen::Width() * _pixelsPerUnit) / 2), float(margins.bottom)};
    Screen::SetHeight(free / _pixelsPerUnit, margins.bottom / _pixelsPerUnit, margins.top / _pixelsPerUnit);
    ++_style;
    _foreseen.clear();
}

void Painter::PaintWindows() {
    for (size_t i = _turns.size(); i-- > 0 && !_hidesWorld;) {  // from the front: what a backdrop covers costs nothing
        const Turn& turn = _turns[i];
        Window& window = _windows[turn.object];
        if (!IsFresh(window, turn)) {
            Begin(window);
            window.base = turn.base, window.alpha = turn.alpha;
            Add(*turn.object, turn.base, turn.alpha, turn.withChildren);
            Now().End();
        }
        Show(window);
    }
    // Drops each window that Show did not get in this frame, be it gone or covered by a backdrop.
    // None of their parts can be in _shown, which Take emptied before. Once uncovered, such a
    // window is painted and waits for its pictures like a new one.
    std::erase_if(_windows, [this](const auto& w) { return w.second.seen != _frame; });
}

void Painter::PaintWorld(int width, int height) {
    Begin(_world);
    Now().Image(_pictures.ShowStage("", width, height), {0, Screen::Bottom(), Screen::Width(), Screen::Top() - Screen::Bottom()});
    Now().End();
    Show(_world);
    // Set after Show, whose loop would add nothing if this were already true.
    _hidesWorld = true;
}

// Reads the list once, then asks for the pictures frame by frame; texture -1 marks one that has
// not come yet. When it comes, _style rises, so that texts painted without it are painted again.
void Painter::TakeSigns() {
    if (_signs.empty() && IsStored("signs.xml"))
        for (auto sign : SourceOf("signs").node) {
            _signSprites.push_back(Resources::Load<Sprite>(sign.attribute("sprite").value()));
            _signs.push_back({-1, {}, {}});
        }
    for (size_t i = 0; i < _signs.size(); ++i)
        if (_signs[i].texture >= 0) _pictures.Use(_signs[i]);  // any text may hold it
        else if (const Picture* picture = _signSprites[i] ? Find(*_signSprites[i]) : nullptr) _signs[i] = *picture, ++_style;
}

// Paints one window per call: the first child of a screen that is not in _foreseen yet. The search
// itself enters it there, so its turn does not come again until Fit clears the set.
void Painter::Foresee() {
    const auto isNew = [this](const SceneObject* window) { return _foreseen.insert(window).second; };
    for (const SceneObject* root : _screens) {
        const auto window = std::find_if(root->_children.begin(), root->_children.end(), isNew);
        if (window == root->_children.end()) continue;
        _isAhead = true;
        Begin(_ahead);
        Add(**window, {}, 1);
        Now().End();
        _isAhead = false;
        return;
    }
}

void Painter::Clear() {
    _shown.clear();
    _windows.clear();
    _inWorld = {};
    _world = {};
}

// Puts the object's scale, turn and position under its parent's transform. The short way is the
// same product without a turn: under a base that doubles and shifts by (10, 0), an object at (5,
// 3) with scale .5 gets axes of length 1 and the offset (20, 6).
Transform Painter::Below(const Transform& base, const SceneObject& object) {
    const Point &at = object._position, &scale = object._scale;
    if (object._rotation == Rotation{})  // nearly always
        return {{base.right.x * scale.x, base.right.y * scale.x}, {base.up.x * scale.y, base.up.y * scale.y}, base(at.x, at.y)};
    const Point right = object._rotation * Point{scale.x, 0}, up = object._rotation * Point{0, scale.y};
    return base * Transform{{right.x, right.y}, {up.x, up.y}, {at.x, at.y}};
}

void Painter::FindRoots(SceneObject& object) {
    if (!object._live) return;
    if (object._flat) return (object.IsScreenRoot() ? _screens : _worldRoots).push_back(&object);
    for (SceneObject* child : object._children) FindRoots(*child);
}

// A window is each child of a screen, whose own pictures are one too.
void Painter::FindWindows(SceneObject& root, const Transform& base, float alpha) {
    // The root's own pictures come first and so lie behind its children. The children's turns need
    // its alpha multiplied in below, since Add does not pass through the root on the way to them.
    _turns.push_back({&root, base, alpha, false});
    if (!root._settled) root.Arrange();
    const Transform own = Below(base, root);
    for (SceneObject* child : root._children)
        if (child->_live) _turns.push_back({child, own, alpha * root._alpha, true});
}

// Tells whether the kept parts can be shown again. A new window has count 0, and style stands for
// scale, glyph pages and signs alike. A material has changed if its revision is not the one noted
// while painting, or if its Ref has become empty.
bool Painter::IsFresh(const Window& window, const Turn& turn) const {
    return window.count && turn.object->_painted && !window.isRestless && window.style == _style && window.base == turn.base &&
           window.alpha == turn.alpha && std::all_of(window.materials.begin(), window.materials.end(), [](const auto& material) {
               return material.first && material.first->Revision() == material.second;
           });
}

void Painter::Show(Window& window) {
    constexpr int LongestWait = 20;
    window.seen = _frame;
    // Holds an incomplete window back for 20 calls and shows it at the 21st with whatever is
    // there. Begin must not reset the counter, or each repaint would start the wait again. Once
    // shown, a window is not held back any more, even if a later picture is missing.
    if (window.isIncomplete && window.awaited++ < LongestWait) {
        _awaitsBackdrop |= window.hasBackdrop;
        return;
    }
    window.awaited = LongestWait;
    // A stage is shown for one frame, so a kept window has to ask for it again although its canvas
    // stays the same.
    for (const Stage& stage : window.stages) _pictures.ShowStage(stage.layer, stage.width, stage.height);
    for (size_t i = window.count; i-- > 0 && !_hidesWorld;) {
        Part& part = *window.parts[i];
        if (!part.canvas.Batches().empty()) _shown.push_back(&part);
        _hidesWorld = part.hidesBelow;
    }
}

// Bars and texts at actors, the nearest last.
void Painter::PaintInWorld() {
    Begin(_inWorld);
    const Ref<Camera> camera = Camera::Main();
    std::vector<std::pair<Point, SceneObject*>> roots;
    for (SceneObject* root : _worldRoots) {
        const Point place = camera->ToScreen(root->_parent->Position());
        if (place.z > 0 && camera->ShowsBars() && !Layer::IsStage(root->_parent->_layer)) roots.push_back({place, root});
    }
    std::stable_sort(roots.begin(), roots.end(), [](const auto& a, const auto& b) { return a.first.z > b.first.z; });
    for (const auto& [place, root] : roots) {
        root->Settle();
        // This base has no scale, so a bar keeps its size on the screen however far away its actor
        // is.
        Add(*root, {{1, 0}, {0, 1}, {place.x, place.y}}, 1);
    }
    Now().End();
}

void Painter::Begin(Window& window) {
    _window = &window;
    window.count = 0;
    window.stages.clear();
    window.materials.clear();
    window.isRestless = window.isIncomplete = window.hasBackdrop = false;
    window.style = _style;
    Cut();
}

// Starts the next part, unless the present one is still empty. After Begin count is 0, which skips
// both looks at a present part. Parts of earlier paintings are used again, so what they hide has
// to be reset.
void Painter::Cut() {
    if (_window->count && Now().Vertices().empty()) return;
    if (_window->count) Now().End();
    if (_window->count++ == _window->parts.size())
        _window->parts.push_back(std::unique_ptr<Part>(new Part{Canvas(_glyphs, _signs), false, 0, nullptr}));
    _window->parts[_window->count - 1]->hidesBelow = false;
    _window->parts[_window->count - 1]->hidesUpTo = 0;
    Now().Begin(_pixelsPerUnit, _origin);
}

void Painter::Add(SceneObject& object, const Transform& base, float alpha, bool withChildren) {
    // Foresee has to reach hidden and faded objects. It leaves _painted alone, or a change that
    // was not painted yet would pass for painted in IsFresh.
    if (_isAhead) alpha = 1;
    else {
        if (!object._live || (alpha *= object._alpha) <= 0) return;  // what changes in there is not seen
        object._painted = true;
    }
    const Transform own = Below(base, object);
    const Rect place{-object._size[0] / 2, -object._size[1] / 2, object._size[0], object._size[1]};
    const ListView* list = nullptr;
    for (Component* c : object._components) {
        if (c->_look == Component::Look::Clip) list = static_cast<ListView*>(c);
        if (c->_look != Component::Look::None && c->_look != Component::Look::Clip && c->_enabled)
            Add(static_cast<Graphic&>(*c), own, place, alpha);
    }
    if (!withChildren) return;
    if (!object._settled) object.Arrange();
    if (list) Now().SetClip({own.offset.x + place.x, own.offset.y + place.y, place.width, place.height}, list->Fading());
    for (SceneObject* child : object._children) Add(*child, own, alpha);
    if (list) Now().ClearClip();
}

// What fills the screen up to its edge goes on below a notch.
static Rect ToTheEdge(const Transform& own, Rect place) {
    const Transform::Way low = own(place.x, place.y), high = own(place.x + place.width, place.y + place.height);
    if (low.x >= 1 || high.x <= Screen::Width() - 1) return place;
    // The gap is measured on the screen and divided by the object's scale: with Bottom() at -60, a
    // lower edge at 0 and a scale of .5, the place grows downwards by 120.
    const float below = low.y < 1 ? std::max(low.y - Screen::Bottom(), 0.f) / own.up.y : 0;
    const float above = high.y > Screen::Height() - 1 ? std::max(Screen::Top() - high.y, 0.f) / own.up.y : 0;
    return {place.x, place.y - below, place.width, place.height + below + above};
}

void Painter::Add(Graphic& graphic, const Transform& own, const Rect& place, float alpha) {
    Color color = graphic._look == Component::Look::Label ? Label::Toned(graphic._color) : graphic._color;
    uint32_t mode = Normal;
    if (const Ref<Material> material = graphic.Material()) {
        // Noted before the return for invisible colours, since a material that fades in from alpha
        // 0 has to make the window stale.
        _window->materials.push_back({material, material->Revision()});
        color = color * material->Color();
        mode = material->Shader() == "UI/Additive" ? Additive : material->Shader() == "UI/Grey" ? Grey : Normal;
    }
    color.a *= alpha;
    if (color.a <= 0 && !_isAhead) return;
    Now().SetTransform(own);
    if (graphic._look == Component::Look::Image) Add(static_cast<Image&>(graphic), own, ToTheEdge(own, place), {color, mode});
    else if (graphic._look == Component::Look::Label) Add(static_cast<Label&>(graphic), place, color, mode);
    else Add(static_cast<StageView&>(graphic), own, place, {color, mode});
}

const Picture* Painter::Find(const Sprite& sprite) {
    // A reference into the map, so the next line renews the entry itself, both when there is none
    // yet and when its picture is no longer there.
    const Picture*& picture = _found[&sprite];
    if (!picture || !picture->IsThere()) picture = _pictures.Load(sprite.File(), !_isAhead);
    if (picture && !_isAhead) _pictures.Use(*picture);
    return picture;
}

static constexpr float FrameCorner = 10;  // that the frame around a picture leaves free

// Cuts what is too long in the picture, half on either side. One of 200 by 100 on a square place
// gives wide = 2 and part = .5, so the middle half of its width remains.
static Picture CutFor(const Rect& place, Picture picture) {  // it fills it and keeps its proportions
    const float wide = picture.size.x / picture.size.y * place.height / place.width, part = std::min(wide, 1 / wide);
    float& length = wide > 1 ? picture.part.width : picture.part.height;
    (wide > 1 ? picture.part.x : picture.part.y) += length * (1 - part) / 2;
    length *= part;
    return picture;
}

void Painter::Draw(const Image& image, const Picture& whole, const Rect& place, const Paint& paint) {
    const auto& b = whole.border;
    const float fill = image._fill;
    const bool isUpright = image._fillFrom == Image::From::Bottom || image._fillFrom == Image::From::Top;
    if (image._shape == Image::Shape::Round) {
        Now().Disc(whole, place, fill, paint);
    } else if (image._fillFrom == Image::From::Around && fill < 1) {
        Now().Veil(whole, place, fill, paint);
    } else if (b.left + b.top + b.right + b.bottom > 0) {
        Rect part = place;  // a bar keeps its round ends
        (isUpright ? part.height : part.width) *= fill;
        if (image._fillFrom == Image::From::Right) part.x += place.width - part.width;
        if (image._fillFrom == Image::From::Top) part.y += place.height - part.height;
        Now().NineSlice(whole, part, paint);
    } else if (fill == 1 && image._shape == Image::Shape::Whole) {
        Now().Image(whole, place, paint);
    } else {
        const Picture picture = image._shape == Image::Shape::Whole ? whole : CutFor(place, whole);
        if (image._shape == Image::Shape::Framed) return Now().Octagon(picture, place, FrameCorner, paint);
        // These fractions hold for place and picture alike, so the picture is uncovered and not
        // squeezed: at fill .3 from the right, from.x is .7.
        Point from{0, 0}, to{1, 1};
        if (image._fillFrom == Image::From::Left) to.x = fill;
        if (image._fillFrom == Image::From::Right) from.x = 1 - fill;
        if (image._fillFrom == Image::From::Bottom) to.y = fill;
        if (image._fillFrom == Image::From::Top) from.y = 1 - fill;
        Now().Part(picture, place, from, to, paint);
    }
}

void Painter::Add(Image& image, const Transform& own, const Rect& place, const Paint& paint) {
    if (!image._sprite) return;
    const Picture* picture = Find(*image._sprite);
    const Transform::Way low = own(place.x, place.y), high = own(place.x + place.width, place.y + place.height);
    const bool isWide = low.x < 1 && high.x > Screen::Width() - 1;
    const bool isBackdrop = isWide && high.y - low.y > (Screen::Top() - Screen::Bottom()) / 2;
    if (!picture) {
        // Restless, so that the next frame paints the window again and asks for the picture;
        // incomplete, so that Show holds it back meanwhile.
        _window->isRestless = _window->isIncomplete = true;
        _window->hasBackdrop |= isBackdrop;
    }
    if (!picture || picture->size.x <= 0) return;
    Draw(image, *picture, place, paint);

    const bool isSolid = picture->isOpaque && paint.IsPlain() && paint.topLeft.a == 255 && paint.mode == Normal;
    if (!isSolid || image._fill < 1 || image._shape >= Image::Shape::Framed) return;
    _window->hasBackdrop |= isBackdrop;
    if (!isWide || low.y >= Screen::Bottom() + 1) return;
    Part& part = *_window->parts[_window->count - 1];
    part.hidesUpTo = std::max(part.hidesUpTo, high.y - Screen::Bottom());
    if (high.y > Screen::Top() - 1) part.hidesBelow = true;  // nothing below can be seen
}

// Counts the highest solid picture that spans the width and starts at the bottom. On a screen from
// -60 to 1940, one that ends at 940 hides 1000 of 2000 units, which gives .5.
float Painter::HidesWorldUpTo() const {
    float height = 0;
    for (const Part* part : _shown) height = std::max(height, part->hidesUpTo);
    return height / (Screen::Top() - Screen::Bottom());
}

void Painter::Add(Label& label, const Rect& place, Color color, uint32_t mode) {
    const TextLayout& text = label.Layout();
    const bool isAtTop = label._align >= Label::Align::LeftTop;
    const Point corner{place.x, place.y + place.height - (isAtTop ? 0 : (place.height - text.height) / 2)};
    const Color right[] = {label._topRight.value_or(label._top), label._bottomRight.value_or(label._bottom)};
    Now().Text(text, corner, {color * label._top, color * right[0], color * label._bottom, color * right[1], mode},
        {label._outline, label._outlineColor, label._shadow});

    const Ref<TextField> field = TextField::Focused();
    if (!field || (field->Object() != label.Object() && field->Object() != label.Object()->Parent())) return;
    // Has to come before the return below: a window kept while the cursor is off would not be
    // painted again to bring it back.
    _window->isRestless = true;
    if (std::fmod(Clock::RealTime(), 1.) > .5) return;
    const bool isCentred = label._align == Label::Align::Center || label._align == Label::Align::Top;
    const float end = text.letters.empty() ? (isCentred ? place.width / 2 : 0) : text.letters[0].x + text.width;
    // Where one writes.
    Now().Image(*_pictures.Load("white", true), {corner.x + end + 3, corner.y - text.height, 3, text.height}, {color, mode});
}

void Painter::Add(StageView& view, const Transform& own, const Rect& place, const Paint& paint) {
    if (_isAhead) return;
    // The stage gets a part of its own. Cut may begin a new canvas, to which the transform set by
    // the caller does not belong, so it is set again.
    Cut();
    Now().SetTransform(own);
    const int width = std::max(int(place.width * _pixelsPerUnit), 1), height = std::max(int(place.height * _pixelsPerUnit), 1);
    _window->stages.push_back({view._stage, width, height});
    Now().Image(_pictures.ShowStage(view._stage, width, height), place, paint);
    Cut();
}

}
