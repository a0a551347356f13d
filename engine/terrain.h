#pragma once
// Ground out of a table of heights: a text file with a line for each row, from south to north.
#include "assets.h"
#include "listed.h"
#include "physics.h"

namespace engine {

class Terrain : public Collider {
public:
    using Own = Terrain;
    static void Describe(Class&);
    static const std::vector<Terrain*>& All();
    float PixelError() const { return _pixelError; }  // how far off the picture may be: less is finer and slower
    void SetPixelError(float pixels) { _pixelError = pixels; }
    bool IsDrawn() const { return _isDrawn; }
    void SetDrawn(bool on) { _isDrawn = on; }  // unseen it still carries
    Ref<engine::Material> Material() const { return _material; }

    struct Growth {  // for trees and grass of the ground's own; our levels place theirs one by one, and have none of these
        float baseMapDistance = 1000, detailDistance = 80, detailDensity = 1, treeDistance = 2000, fadeLength = 5, billboardStart = 50;
        int mostMeshTrees = 50;
        float windSpeed = .5f, windAmount = .5f, windStrength = .5f;
    } growth;

    struct Grid {
        int columns = 0, rows = 0;
        std::vector<Point> points;  // row after row, in the object's space
    };
    Grid Shown() const;  // with as few points as the pixel error allows
    std::vector<Point> Triangles() const override;

private:
    void OnEnable() override;
    void OnDisable() override;
    Grid Every(int step) const;
    std::string _heights;
    Point _size{100, 1, 100};  // the heights are multiplied by y
    Ref<engine::Material> _material;
    float _pixelError = 50;
    bool _isDrawn = true;
};

}
