#pragma once
#include "engine/draw/Bitmap.h"

#include <array>
#include <vector>

namespace engine {

/// A corner of a triangle.
struct Vertex {
    Vector3 position;
    Vector2 uv;
    Color32 color = Color32::White;
    /// Material-specific data: mask coordinates, or a shift of hue, saturation and brightness.
    Vector3 extra;
};

/// An indexed triangle list.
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
        triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }

    /// A nine-slice grid: up to nine quads sharing sixteen vertices, row by row from the lower left.
    using Lines = std::array<float, 4>;
    void AddGrid(const Lines& x, const Lines& y, const Lines& u, const Lines& v, Color32 color) {
        auto first = uint32_t(vertices.size());
        vertices.reserve(vertices.size() + 16);
        triangles.reserve(triangles.size() + 9 * 6);
        for (size_t row = 0; row < 4; ++row)
            for (size_t column = 0; column < 4; ++column)
                vertices.push_back({{x[column], y[row]}, {u[column], v[row]}, color});
        for (uint32_t row = 0; row < 3; ++row)
            for (uint32_t column = 0; column < 3; ++column)
                if (x[column] < x[column + 1] && y[row] < y[row + 1])
                    for (uint32_t corner : {0, 4, 5, 0, 5, 1})
                        triangles.push_back(first + row * 4 + column + corner);
    }
};

} // namespace engine
