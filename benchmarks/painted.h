/*
 * Lets a painter work without files or a screen, by giving it one picture for whatever it loads,
 * and sums up its vertices times their revisions.
 */
#pragma once
// Windows painted without a display.
#include "engine/painter.h"

namespace engine {

struct OnePicture : Painter::Pictures {
    Picture one{0, {0, 0, .1f, .1f}, {32, 32}};
    const Picture* Load(const std::string&, bool) override { return &one; }
    Picture ShowStage(const std::string&, int, int) override { return {}; }
};

inline size_t VerticesWritten(const Painter& painter) {
    size_t vertices = 0;
    for (const Painter::Part* part : painter.Shown()) vertices += part->canvas.Vertices().size() * part->canvas.Revision();
    return vertices;
}

}
