#pragma once
#include "engine/draw/Bitmap.h"

#include <vector>

namespace engine {

/// A corner of a triangle.
struct Vertex {
    Vector3 position;
    Vector2 uv;
    Color32 color = Color32::White;
    /// What the material asks for: a place in its mask, or a shift of hue, saturation and brightness.
    Vector3 extra;
};

/// Triangles: three numbers of vertices each.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;

    void Clear() {
        vertices.clear();
        triangles.clear();
    }
    /// Two triangles between four corners: lower left, upper left, upper right, lower right.
    void AddQuad(const Vertex (&corners)[4]) {
        auto first = uint32_t(vertices.size());
        vertices.insert(vertices.end(), corners, corners + 4);
        for (uint32_t corner : {0, 1, 2, 0, 2, 3})
            triangles.push_back(first + corner);
    }
};

} // namespace engine
