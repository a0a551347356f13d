#include "terrain.h"
#include "blank.h"
#include "describe.h"
#include "engine.h"
#include <algorithm>
#include <cmath>

namespace engine {

void Terrain::Describe(Class& c) {
    Collider::Describe(c);
    c.Field("heights", &Terrain::_heights).Field("size", &Terrain::_size).Field("material", &Terrain::_material);
    c.Field("pixelError", &Terrain::_pixelError);
}

static std::vector<Terrain*> s_all;
const std::vector<Terrain*>& Terrain::All() { return s_all; }
void Terrain::OnEnable() {
    Collider::OnEnable();
    s_all.push_back(this);
}
void Terrain::OnDisable() {
    Collider::OnDisable();
    std::erase(s_all, this);
}

struct Heights {
    int columns = 0, rows = 0;
    std::vector<float> values;
    float At(int column, int row) const { return values[size_t(row) * columns + column]; }
};

static const Heights& HeightsOf(const std::string& path) {
    static std::map<std::string, Heights> all;
    const auto [entry, isNew] = all.try_emplace(path);
    Heights& heights = entry->second;
    const Ref<Text> text = isNew ? Resources::Load<Text>(path) : nullptr;
    if (!text) return heights;
    std::string_view rest = text->Bytes();
    for (int line = 1; !rest.empty(); ++line) {
        std::string_view row = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(row.size() + 1, rest.size()));
        if (row.ends_with('\r')) row.remove_suffix(1);
        const auto words = Words(row);
        if (words.empty()) continue;
        if (!heights.rows++) heights.columns = int(words.size());
        bool good = int(words.size()) == heights.columns;
        for (std::string_view word : words) good = Read(word, heights.values.emplace_back()) && good;
        if (good) continue;
        Log::Error(path + ".txt:" + std::to_string(line) + ": not " + std::to_string(heights.columns) + " heights");
        return heights = {};
    }
    if (heights.rows < 2 || heights.columns < 2) heights = {};
    return heights;
}

Terrain::Grid Terrain::Every(int step) const {
    const Heights& heights = HeightsOf(_heights);
    Grid grid;
    if (!heights.rows) return grid;
    const auto ticks = [step](int count) {  // the last one too, however many lie before it
        std::vector<int> all;
        for (int i = 0; i < count - 1; i += step) all.push_back(i);
        all.push_back(count - 1);
        return all;
    };
    const std::vector<int> columns = ticks(heights.columns), rows = ticks(heights.rows);
    grid.columns = int(columns.size()), grid.rows = int(rows.size());
    for (int row : rows)
        for (int column : columns) {
            const float x = float(column) / (heights.columns - 1) - .5f, z = float(row) / (heights.rows - 1) - .5f;
            grid.points.push_back(Point{x, heights.At(column, row), z} * _size);
        }
    return grid;
}

// Each step leaves out every second point, as long as what goes lies near enough to the line between its neighbours.
// A kerb anywhere keeps them all, which costs little: of the land only the tiles in sight are drawn.
Terrain::Grid Terrain::Shown() const {
    const Heights& heights = HeightsOf(_heights);
    const float allowed = _pixelError * .002f / std::max(std::abs(_size.y), 1e-6f);  // 50: ten centimetres
    int step = 1;
    for (bool fits = true; fits && step < 16; step *= 2) {
        for (int row = 0; row < heights.rows && fits; row += step)
            for (int column = step; column + step < heights.columns && fits; column += 2 * step)
                fits = std::abs(heights.At(column, row) - (heights.At(column - step, row) + heights.At(column + step, row)) / 2) <= allowed;
        for (int column = 0; column < heights.columns && fits; column += step)
            for (int row = step; row + step < heights.rows && fits; row += 2 * step)
                fits = std::abs(heights.At(column, row) - (heights.At(column, row - step) + heights.At(column, row + step)) / 2) <= allowed;
        if (!fits) break;
    }
    return Every(step);
}

std::vector<Point> Terrain::Triangles() const {
    const Grid grid = Every(1);
    std::vector<Point> corners;
    for (int row = 0; row + 1 < grid.rows; ++row)
        for (int column = 0; column + 1 < grid.columns; ++column) {
            const Point* near = &grid.points[size_t(row) * grid.columns + column];
            const Point* far = near + grid.columns;
            corners.insert(corners.end(), {near[0], far[0], far[1], near[0], far[1], near[1]});
        }
    return corners;
}

static Registered<Terrain> registered;
template Terrain* Blank<Terrain>();

}
