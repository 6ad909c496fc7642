#pragma once
#include "engine/core/GameObject.h"
#include "engine/core/Tween.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

class Canvas;

/// Something that a canvas paints: it fills the rectangle of its object with triangles. They are made again only after
/// a change of its size, its settings or its FIELDS.
class Graphic : public Component {
  public:
    engine::Color Color() const { return _color; }
    void SetColor(engine::Color value) { Set(_color, value); }
    float Alpha() const { return _color.a; }
    void SetAlpha(float value) { SetColor(_color.WithAlpha(value)); }

    /// What a control lays over it to show its state. It changes neither the colour nor the triangles.
    engine::Color Tint() const { return _tint; }
    void SetTint(engine::Color value);
    /// The same over so many seconds of real time.
    void FadeTint(engine::Color value, float seconds);

    /// Whether it takes touches. What does not lets them through.
    bool IsHitTarget() const { return _isHitTarget; }
    void SetHitTarget(bool value) { _isHitTarget = value; }
    /// Whether a place relative to the pivot belongs to it: its rectangle, unless a derived class knows better.
    virtual bool Hits(Vector2 localPoint) const;

    /// The size at which it shows everything it has; layouts ask for it. It is right at once after every change.
    virtual Vector2 PreferredSize() const { return {}; }
    /// Takes the size of its picture, as long as it has one.
    void SetNativeSize();

    /// What it is drawn with; none for plain drawing. Others may share it.
    const std::shared_ptr<engine::Material>& Material() const { return _material; }
    void SetMaterial(std::shared_ptr<engine::Material> value);
    /// A copy that no other graphic has, made at the first call, to be changed freely.
    engine::Material& OwnMaterial();

    /// Triangles and material shall be made again before the next picture. For derived classes and effects, after a
    /// change of what they read.
    void MarkChanged() { ++_changes; }

    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
    Ptr<Canvas> GetCanvas() const;

    void FieldsChanged() override { MarkChanged(); }

    FIELDS(_color, _isHitTarget, _material)

  protected:
    /// Adds the triangles, in places relative to the pivot.
    virtual void Fill(Mesh&) const {}
    /// None for a plain area.
    virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }

    /// Draws it. The matrix leads from places relative to the pivot to the renderer's target, where everything behind
    /// it is drawn already. `alpha` is that of the groups above it.
    virtual void Paint(const Matrix& toTarget, float alpha);

    /// Sets a field, and marks the graphic when that changes it.
    template <class T> void Set(T& field, std::type_identity_t<T> value) {
        if (field == value)
            return;
        field = std::move(value);
        MarkChanged();
    }

    /// The same for a field on which the preferred size depends: layouts follow it.
    template <class T> void SetContent(T& field, std::type_identity_t<T> value) {
        if (field == value)
            return;
        field = std::move(value);
        MarkContentChanged();
    }
    void MarkContentChanged();

    /// Counts how often it was marked.
    uint32_t Changes() const { return _changes; }

    /// What it was filled with, after its effects; up to date after `Make`.
    void Make();
    Mesh& MadeMesh() { return _mesh; }
    const engine::Material* MadeMaterial() const { return _madeMaterial.get(); }

  private:
    friend class PaintList;

    void ApplyEffects();
    /// Gives the shape that a mask on the same object has.
    std::shared_ptr<Texture> GetShape(Mesh& mesh);
    /// Whether that is just the rectangle.
    bool IsPlainArea();

    engine::Color _color = engine::Color::White;
    bool _isHitTarget = true, _ownsMaterial = false;
    uint32_t _changes = 1;
    std::shared_ptr<engine::Material> _material;

    engine::Color _tint = engine::Color::White;
    Tween _tintFade;

    // What was made after the last change.
    uint32_t _madeChange = 0;
    Mesh _mesh;
    Vector2 _madeSize;
    std::shared_ptr<Texture> _texture;
    std::shared_ptr<engine::Material> _madeMaterial;
};

} // namespace engine
