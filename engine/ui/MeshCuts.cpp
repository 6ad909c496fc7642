/*
 * Clips triangle meshes along lines in the XY plane and interpolates all vertex attributes at the
 * new corners. CutMesh makes one such cut, and CutMeshToAngle combines several into a sector.
 * Triangles of the result share no vertices, even if they did before.
 */
#include "engine/ui/MeshCuts.h"

namespace engine {
namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
    // Adding 0.5 before the cast rounds to the nearest value: 10 to 20 at 0.25 gives 13.
    auto mix = [t](uint8_t x, uint8_t y) { return uint8_t(float(x) + (float(y) - float(x)) * t + 0.5f); };
    return {
        Lerp(a.position, b.position, t),
        Lerp(a.uv, b.uv, t),
        {mix(a.color.r, b.color.r), mix(a.color.g, b.color.g), mix(a.color.b, b.color.b), mix(a.color.a, b.color.a)},
        Lerp(a.extra, b.extra, t)};
}

} // namespace

void CutMesh(Mesh& mesh, Vector2 point, Vector2 inwards) {
    Mesh cut;
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        // Clips a triangle: keeps the corners inside, and adds a corner where an edge crosses the line.
        const auto first = uint32_t(cut.vertices.size());
        for (size_t corner = 0; corner < 3; ++corner) {
            const Vertex& from = mesh.vertices[mesh.triangles[i + corner]];
            const Vertex& to = mesh.vertices[mesh.triangles[i + (corner + 1) % 3]];
            // Only the signs and the ratio of the depths count, so `inwards` can have any length
            // except zero. Depths of 3 and -1 put the new corner at 3/4 of the edge. The divisor
            // cannot be zero, as the depths lie on different sides.
            float fromDepth = Dot(from.position.XY() - point, inwards),
                  toDepth = Dot(to.position.XY() - point, inwards);
            if (fromDepth >= 0)
                cut.vertices.push_back(from);
            if ((fromDepth >= 0) != (toDepth >= 0))
                cut.vertices.push_back(Between(from, to, fromDepth / (fromDepth - toDepth)));
        }
        // Three or four corners remain, which become a fan around the first, or none, which adds
        // no triangle.
        for (uint32_t corner = first + 2; corner < cut.vertices.size(); ++corner)
            for (uint32_t index : {first, corner - 1, corner})
                cut.triangles.push_back(index);
    }
    mesh = std::move(cut);
}

void CutMeshToAngle(Mesh& mesh, Vector2 center, float degrees) {
    const float side = degrees < 0 ? -1 : 1, angle = degrees * ToRadians;
    // At 90 degrees these are (1, 0) and (0, 1), which keeps the upper right quarter.
    const Vector2 begun{side, 0}, ending{-std::cos(angle) * side, std::sin(angle) * side};
    if (std::abs(degrees) <= 180) {
        CutMesh(mesh, center, begun);
        return CutMesh(mesh, center, ending);
    }
    // A sector of more than 180 degrees is a half-plane plus the rest.
    Mesh second = mesh;
    // At 270 degrees the first mesh is the right half and the second the lower left quarter.
    CutMesh(mesh, center, begun);
    CutMesh(second, center, -begun);
    CutMesh(second, center, ending);
    const auto first = uint32_t(mesh.vertices.size());
    mesh.vertices.insert(mesh.vertices.end(), second.vertices.begin(), second.vertices.end());
    for (uint32_t corner : second.triangles)
        mesh.triangles.push_back(first + corner);
}

} // namespace engine
