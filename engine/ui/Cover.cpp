/*
 * Paints an image with holes cut out of it and lets touches through them. Enabled holes register
 * in a shared list; a cover searches that list, converts each matching outline to its own local
 * coordinates and makes it counterclockwise, which both the hit test and the mesh cutting depend
 * on. Holes can move without telling the cover, so each paint compares their shapes with those of
 * the last one and requests a rebuild if they differ.
 */
#include "engine/ui/Cover.h"

#include "engine/ui/ActiveList.h"
#include "engine/ui/MeshCuts.h"

COMPONENT(engine::Cover)
COMPONENT(engine::CoverHole)

namespace engine {
namespace {

ActiveList<CoverHole> holes;

/// The direction from the edge that starts at this corner to the inside.
Vector2 Inwards(const std::vector<Vector2>& shape, size_t corner) {
    // A quarter turn to the left, so the edge (1, 0) gives (0, 1). It points inside only if the
    // shape is counterclockwise.
    const Vector2 edge = shape[(corner + 1) % shape.size()] - shape[corner];
    return {-edge.y, edge.x};
}

bool Contains(const std::vector<Vector2>& shape, Vector2 point) {
    for (size_t i = 0; i < shape.size(); ++i)
        if (Dot(point - shape[i], Inwards(shape, i)) < 0)
            return false;
    return true;
}

void Append(Mesh& mesh, const Mesh& other) {
    const auto first = uint32_t(mesh.vertices.size());
    mesh.vertices.insert(mesh.vertices.end(), other.vertices.begin(), other.vertices.end());
    for (uint32_t corner : other.triangles)
        mesh.triangles.push_back(first + corner);
}

} // namespace

void CoverHole::OnEnable() { holes.Add(*this); }
void CoverHole::OnDisable() { holes.Remove(*this); }

std::vector<Vector3> CoverHole::Outline() const {
    const Rect rect = gameObject().rect().Rect();
    const Matrix& toWorld = transform().LocalToWorld();
    // Slightly less than a semicircle, so that no edge has the length 0.
    const float radius = std::max(std::min({_cornerRadius, rect.width * 0.49f, rect.height * 0.49f}), 0.0f);
    const Rect centers{rect.x + radius, rect.y + radius, rect.width - 2 * radius, rect.height - 2 * radius};
    const Vector2 corners[] = {
        centers.Min(), {centers.x, centers.Max().y}, centers.Max(), {centers.Max().x, centers.y}};
    const int steps = radius > 0 ? 8 : 0;
    std::vector<Vector3> outline;
    for (size_t corner = 0; corner < 4; ++corner)
        for (int step = 0; step <= steps; ++step) {
            // The lower left corner runs from 270 to 180 degrees, where the upper left one
            // continues, so the outline is clockwise. A rounded corner has 9 points, a sharp one
            // has 1.
            const float angle = Pi * (1.5f - 0.5f * (float(corner) + (steps ? float(step) / float(steps) : 0)));
            const Vector2 onArc = Vector2(std::cos(angle), std::sin(angle)) * radius;
            outline.push_back(toWorld.Point(corners[corner] + onArc + _cornerOffsets[corner]));
        }
    return outline;
}

std::vector<Cover::Shape> Cover::FindHoles() const {
    std::vector<Shape> found;
    const Matrix toLocal = transform().WorldToLocal();
    holes.ForEach([&](const CoverHole& hole) {
        const Transform* parent = hole.transform().Parent();
        if (!parent || !transform().IsChildOf(*parent))
            return;
        Shape shape;
        for (Vector3 point : hole.Outline())
            shape.push_back(toLocal.Point(point).XY());
        // Twice the signed area, of which only the sign matters.
        float area = 0;
        for (size_t i = 0; i < shape.size(); ++i) {
            const Vector2 next = shape[(i + 1) % shape.size()];
            area += shape[i].x * next.y - shape[i].y * next.x;
        }
        if (area < 0) // clockwise, unless it is mirrored
            std::ranges::reverse(shape);
        found.push_back(shape);
    });
    return found;
}

bool Cover::Hits(Vector2 localPoint) const {
    return Image::Hits(localPoint) &&
           std::ranges::none_of(FindHoles(), [&](const Shape& hole) { return Contains(hole, localPoint); });
}

void Cover::Paint(const Matrix& toTarget, float alpha) {
    auto now = FindHoles();
    if (now != _holes) {
        _holes = std::move(now);
        // Must precede the painting below, which rebuilds the mesh only if it is marked.
        MarkChanged();
    }
    Image::Paint(toTarget, alpha);
}

void Cover::Fill(Mesh& mesh) const {
    Image::Fill(mesh);
    for (const Shape& hole : FindHoles()) {
        // For each edge, keeps the part of the mesh outside of it, and continues with the part inside.
        Mesh kept, inside = mesh;
        // The kept pieces do not overlap, since each edge cuts only what was inside the edges
        // before it. What remains inside after the last edge is the hole, and is dropped. The next
        // hole cuts this result, so holes may overlap.
        for (size_t i = 0; i < hole.size(); ++i) {
            Mesh outside = inside;
            CutMesh(outside, hole[i], -Inwards(hole, i));
            Append(kept, outside);
            CutMesh(inside, hole[i], Inwards(hole, i));
        }
        mesh = std::move(kept);
    }
}

} // namespace engine
