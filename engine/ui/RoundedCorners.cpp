/*
 * Replaces a graphic's single quad with a rounded outline that has a thin transparent rim. Colour
 * comes from the first corner, and texture coordinates are interpolated between two opposite
 * corners.
 */
#include "engine/ui/RoundedCorners.h"

#include <numbers>

COMPONENT(engine::RoundedCorners)

namespace engine {

void RoundedCorners::ChangeMesh(Mesh& mesh) {
    constexpr int Steps = 8;     // segments per corner
    constexpr float Feather = 1; // the width of the transparent edge, for anti-aliasing
    // Only a plain quad has its opposite corners at 0 and 2; other meshes stay unchanged.
    if (mesh.vertices.size() != 4)
        return;
    const Vertex low = mesh.vertices[0], high = mesh.vertices[2];
    const Vector2 size = high.position.XY() - low.position.XY();
    // At most half the shorter side, so that the arcs cannot overlap: a radius of 12 becomes 10 on
    // a height of 20.
    const float radius = std::min({_radius, size.x / 2, size.y / 2});
    // This also catches an empty rectangle, before anything is divided by its size.
    if (radius < Feather)
        return;

    mesh.Clear();
    auto add = [&](Vector2 place, Color32 color) {
        const Vector2 share{place.x / size.x, place.y / size.y};
        mesh.vertices.push_back(
            {low.position.XY() + place, low.uv + (high.uv - low.uv) * share, color, {share.x, share.y}});
    };
    const Vector2 centres[] = {
        {size.x - radius, size.y - radius}, {radius, size.y - radius}, {radius, radius}, {size.x - radius, radius}};
    // Goes counterclockwise from the right end of the upper right arc. Each step adds an inner
    // point at an even index and a transparent outer one at the next odd index.
    for (int corner = 0; corner < 4; ++corner)
        for (int step = 0; step <= Steps; ++step) {
            const float angle = (float(corner) + float(step) / Steps) * std::numbers::pi_v<float> / 2;
            const Vector2 outwards{std::cos(angle), std::sin(angle)};
            add(centres[corner] + outwards * (radius - Feather), low.color);
            add(centres[corner] + outwards * radius, Color32::From(Color::Clear));
        }

    // A fan for the inner points, and a strip between them and the outer points.
    const auto count = uint32_t(mesh.vertices.size());
    for (uint32_t inner = 0; inner < count; inner += 2) {
        // The last pair connects to the first, which closes the outline.
        const uint32_t next = (inner + 2) % count;
        mesh.triangles.insert(mesh.triangles.end(), {inner, inner + 1, next + 1, inner, next + 1, next});
        if (inner != 0 && next != 0)
            mesh.triangles.insert(mesh.triangles.end(), {0, inner, next});
    }
}

} // namespace engine
