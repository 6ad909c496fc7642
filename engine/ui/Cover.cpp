#include "engine/ui/Cover.h"

#include "engine/ui/ActiveList.h"
#include "engine/ui/MeshCuts.h"

COMPONENT(engine::Cover)
COMPONENT(engine::CoverHole)

namespace engine {
namespace {

ActiveList<CoverHole> holes;

/// The direction from the edge that starts at this corner to the inside.
Vector2 Inwards(const std::array<Vector2, 4>& shape, size_t corner) {
    const Vector2 edge = shape[(corner + 1) % 4] - shape[corner];
    return {-edge.y, edge.x};
}

bool Contains(const std::array<Vector2, 4>& shape, Vector2 point) {
    for (size_t i = 0; i < 4; ++i)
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

std::array<Vector3, 4> CoverHole::Corners() const {
    const Rect rect = gameObject().rect().Rect();
    const Matrix& toWorld = transform().LocalToWorld();
    const Vector2 corners[] = {rect.Min(), {rect.x, rect.Max().y}, rect.Max(), {rect.Max().x, rect.y}};
    std::array<Vector3, 4> result;
    for (size_t i = 0; i < 4; ++i)
        result[i] = toWorld.Point(corners[i] + _cornerOffsets[i]);
    return result;
}

std::vector<Cover::Shape> Cover::FindHoles() const {
    std::vector<Shape> found;
    const Matrix toLocal = transform().WorldToLocal();
    holes.ForEach([&](const CoverHole& hole) {
        const Transform* parent = hole.transform().Parent();
        if (!parent || !transform().IsChildOf(*parent))
            return;
        Shape shape;
        std::ranges::transform(hole.Corners(), shape.begin(),
                               [&](Vector3 corner) { return toLocal.Point(corner).XY(); });
        const Vector2 one = shape[1] - shape[0], other = shape[3] - shape[0];
        if (one.x * other.y - one.y * other.x < 0) // clockwise, unless it is mirrored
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
        MarkChanged();
    }
    Image::Paint(toTarget, alpha);
}

void Cover::Fill(Mesh& mesh) const {
    Image::Fill(mesh);
    for (const Shape& hole : FindHoles()) {
        // For each edge, keeps the part of the mesh outside of it, and continues with the part inside.
        Mesh kept, inside = mesh;
        for (size_t i = 0; i < 4; ++i) {
            Mesh outside = inside;
            CutMesh(outside, hole[i], -Inwards(hole, i));
            Append(kept, outside);
            CutMesh(inside, hole[i], Inwards(hole, i));
        }
        mesh = std::move(kept);
    }
}

} // namespace engine
