/*
 * Builds the mesh of the symbol from ring-shaped arcs and two straight lines, all scaled by
 * `_radius` and `_thickness`. Every refill clears the mesh and appends the parts again, so the
 * picture depends only on the current fields. Each part derives its own progress from `_drawn`,
 * which makes the parts start one after another and overlap.
 */
#include "client/scenes/gacha/performance/stages/RecordSymbol.h"

COMPONENT(Zav::RecordSymbol)

namespace Zav {
namespace {

struct Arc {
    float radius, thickness; ///< relative to the whole symbol
    float from, length;      ///< in full turns, clockwise from the top
    float begin;             ///< the value of `_drawn` at which it appears; drawing it takes half of the total
};

// A negative length is drawn counter-clockwise. A `begin` above 0.5 would leave the arc unfinished
// when `_drawn` reaches 1.
constexpr Arc Grooves[] = {
    {1, 1, 0, 1, 0},
    {0.93f, 0.4f, 0.5f, 1, 0.1f},
    {0.8f, 0.5f, 0.1f, 0.35f, 0.2f},
    {0.8f, 0.5f, 0.6f, 0.35f, 0.2f},
    {0.69f, 0.5f, 0.3f, 0.3f, 0.28f},
    {0.69f, 0.5f, 0.8f, 0.3f, 0.28f},
    {0.58f, 0.5f, 0, 0.4f, 0.36f},
    {0.58f, 0.5f, 0.5f, 0.4f, 0.36f},
    {0.36f, 0.8f, 0, -1, 0.4f},
    {0.07f, 1, 0, 1, 0.5f},
};

// Sine gives x and cosine gives y, so 0 points up and 0.25 points right, at (1, 0).
Vector2 OnCircle(float turns) {
    const float angle = turns * 2 * Pi;
    return {std::sin(angle), std::cos(angle)};
}

} // namespace

void RecordSymbol::Fill() {
    GetMesh().Clear();
    // The factor 2 completes a part half a unit after it begins: one that begins at 0.3 is half
    // drawn at 0.55 and complete at 0.8.
    const auto part = [this](float begin) { return Clamp01((_drawn - begin) * 2); };
    for (const Arc& arc : Grooves)
        if (const float drawn = part(arc.begin); drawn > 0)
            AddArc(_radius * arc.radius, _thickness * arc.thickness, arc.from, arc.from + arc.length * drawn);
    // The tone arm reaches in from the upper right.
    const Vector2 base = Vector2(1.12f, 0.95f) * _radius, elbow = Vector2(0.98f, 0.1f) * _radius,
                  needle = Vector2(0.62f, -0.28f) * _radius;
    if (const float drawn = part(0.3f); drawn > 0)
        AddLine(base, Lerp(base, elbow, drawn), _thickness * 1.6f);
    // Starts before the upper segment is complete at 0.8, so for a while both segments grow
    // together.
    if (const float drawn = part(0.5f); drawn > 0)
        AddLine(elbow, Lerp(elbow, needle, drawn), _thickness * 1.6f);
}

void RecordSymbol::AddArc(float radius, float thickness, float from, float to) {
    // A full turn gets 96 segments, and 0.35 of a turn gets 34 (33.6 rounded up). `std::abs` is
    // needed for arcs that run backwards.
    const int steps = std::max(2, int(std::ceil(std::abs(to - from) * 96)));
    // All parts share one mesh, so the indices of this arc are counted from its first vertex.
    const auto first = uint32_t(GetMesh().vertices.size());
    for (int i = 0; i <= steps; ++i) {
        const Vector2 way = OnCircle(Lerp(from, to, float(i) / float(steps)));
        GetMesh().vertices.push_back({way * (radius - thickness / 2), {}});
        GetMesh().vertices.push_back({way * (radius + thickness / 2), {}});
    }
    // Vertices come in pairs, inner then outer. Segment i joins pair i to pair i + 1, which is why
    // the loop above adds one pair more than there are segments.
    for (uint32_t i = 0; i < uint32_t(steps); ++i)
        for (const uint32_t corner : {0, 1, 3, 0, 3, 2})
            GetMesh().triangles.push_back(first + 2 * i + corner);
}

void RecordSymbol::AddLine(Vector2 from, Vector2 to, float thickness) {
    const Vector2 way = to - from;
    const float length = way.Length();
    // A line without length has no direction, and the division below would be by zero.
    if (length <= 0)
        return;
    const Vector2 side = Vector2(-way.y, way.x) * (thickness / 2 / length);
    GetMesh().AddQuad({{from - side, {}}, {from + side, {}}, {to + side, {}}, {to - side, {}}});
}

} // namespace Zav
