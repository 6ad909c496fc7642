/*
 * Caches the mesh, texture and material of a UI element and draws them. Changes only raise a
 * counter; the next paint, mask query or preparation calls `Make`, which rebuilds if the counter
 * or the rectangle's size differs from the last build, and then lets the effects on the same
 * object alter the result. Tint and group alpha are applied while drawing, so fading them needs no
 * rebuild.
 */
#include "engine/ui/Graphic.h"

#include "engine/core/Scheduler.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/layout/Layout.h"

COMPONENT(engine::Graphic)
COMPONENT(engine::MeshEffect)
COMPONENT(engine::MaterialEffect)

namespace engine {

bool Graphic::Hits(Vector2 localPoint) const { return rect().Rect().Contains(localPoint); }

void Graphic::SetNativeSize() {
    Vector2 size = PreferredSize();
    if (size != Vector2())
        rect().SetSize(size);
}

void Graphic::SetTint(engine::Color value) {
    _tintFade.Stop();
    _tint = value;
}

void Graphic::FadeTint(engine::Color value, float seconds) {
    _tintFade.Stop();
    if (seconds <= 0)
        return SetTint(value);
    // Writes the field directly, because `SetTint` would stop this very tween.
    _tintFade = Tween::Between<engine::Color>(_tint, value, seconds, [this](engine::Color tint) { _tint = tint; })
                    .SetEase(Ease::Linear)
                    .SetRealTime()
                    .TieTo(*this);
}

void Graphic::MarkContentChanged() {
    MarkChanged();
    Layout::MarkChanged(transform());
}

void Graphic::SetMaterial(std::shared_ptr<engine::Material> value) {
    _material = std::move(value);
    _ownsMaterial = false;
    MarkChanged();
}

engine::Material& Graphic::OwnMaterial() {
    if (!_ownsMaterial) {
        SetMaterial(_material ? std::make_shared<engine::Material>(*_material)
                              : std::make_shared<engine::Material>("Sprite"));
        // Only after `SetMaterial`, which resets the flag.
        _ownsMaterial = true;
    }
    return *_material;
}

Ptr<Canvas> Graphic::GetCanvas() const { return GetComponentInParent<Canvas>(); }

void Graphic::Paint(const Matrix& toTarget, float alpha) {
    Make();
    // Invisible touch areas often cover the whole screen, so drawing them would be wasteful.
    if (!_madeMaterial &&
        std::ranges::all_of(_mesh.vertices, [](auto& corner) { return corner.color == Color32::Clear; }))
        return;
    Renderer::Draw(_mesh, toTarget, _texture, _madeMaterial.get(), Color32::From(_tint.WithAlpha(_tint.a * alpha)));
}

std::shared_ptr<Texture> Graphic::GetShape(Mesh& mesh) {
    Make();
    mesh = _mesh;
    // The shape of a mask must not depend on the graphic's colour. This changes the caller's copy,
    // not the cached mesh.
    for (Vertex& vertex : mesh.vertices)
        vertex.color = Color32::White;
    return _texture;
}

bool Graphic::IsPlainArea() {
    Make();
    const Rect area = rect().Rect();
    // Relies on the corner order of `Mesh::AddQuad` calls for a rectangle: lower left first, upper
    // right third.
    return !_texture && _mesh.vertices.size() == 4 && _mesh.vertices[0].position.XY() == area.Min() &&
           _mesh.vertices[2].position.XY() == area.Max();
}

void Graphic::Make() {
    if (_madeChange == _changes && _madeSize == rect().Size())
        return;
    // Recorded before filling, so that a failed build is not repeated until the next change. The
    // counter starts at 1 and this at 0, so the first call builds.
    _madeChange = _changes;
    _madeSize = rect().Size();
    _mesh.Clear();
    _texture = MainTexture();
    _madeMaterial = _material;
    try {
        Fill(_mesh);
        const Vector2 corner = rect().Rect().Min();
        // From 0 to 1: in a 200 x 100 rectangle with its lower left corner at (-100, -50), the
        // position (0, 50) gives (0.5, 1).
        for (Vertex& vertex : _mesh.vertices) // soft masks and light effects use the position within the rectangle
            vertex.extra = {(vertex.position.x - corner.x) / _madeSize.x, (vertex.position.y - corner.y) / _madeSize.y};
        ApplyEffects();
    } catch (...) { // reported once instead of in every frame
        Scheduler::ReportUnobserved(std::current_exception());
    }
}

void Graphic::ApplyEffects() {
    for (Component* component : gameObject().Components()) {
        if (!component->IsEnabled())
            continue;
        // Effects run in component order, each on the result of the one before. Material effects
        // run even for an empty mesh, because a label usually has none but still uses the
        // material.
        if (auto* effect = dynamic_cast<MeshEffect*>(component); effect && !_mesh.triangles.empty())
            effect->ChangeMesh(_mesh);
        if (auto* effect = dynamic_cast<MaterialEffect*>(component))
            _madeMaterial = effect->ChangeMaterial(_madeMaterial);
    }
}

} // namespace engine
