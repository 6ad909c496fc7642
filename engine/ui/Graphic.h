#pragma once
#include "engine/core/GameObject.h"
#include "engine/core/Tween.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

class Canvas;

/// Something that a canvas paints: it fills its object's rectangle with triangles. They are rebuilt only after its
/// size, settings or FIELDS change.
class Graphic : public Component {
  public:
    engine::Color Color() const { return _color; }
    void SetColor(engine::Color value) { Set(_color, value); }
    float Alpha() const { return _color.a; }
    void SetAlpha(float value) { SetColor(_color.WithAlpha(value)); }

    /// The tint that a control applies to show its state. It changes neither the colour nor the mesh.
    engine::Color Tint() const { return _tint; }
    void SetTint(engine::Color value);
    /// Fades the tint over that many seconds of real time.
    void FadeTint(engine::Color value, float seconds);

    /// Whether it receives touches. Otherwise they pass through.
    bool IsHitTarget() const { return _isHitTarget; }
    void SetHitTarget(bool value) { _isHitTarget = value; }
    /// Hit test for a point relative to the pivot. The default is the rectangle.
    virtual bool Hits(Vector2 localPoint) const;

    /// The size needed to show all its content, as used by layouts. It is always up to date.
    virtual Vector2 PreferredSize() const { return {}; }
    /// Resizes to its texture's size, if it has one.
    void SetNativeSize();

    /// The material, possibly shared; null for the default.
    const std::shared_ptr<engine::Material>& Material() const { return _material; }
    void SetMaterial(std::shared_ptr<engine::Material> value);
    /// A private copy of the material, created on the first call and safe to modify.
    engine::Material& OwnMaterial();

    /// Requests a rebuild of mesh and material before the next draw. Derived classes and effects call it when their
    /// inputs change.
    void MarkChanged() { ++_changes; }

    /// Makes now what the first draw would make, so that the frame in which a hidden graphic appears allocates nothing.
    virtual void Prepare() { Make(); }

    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
    Ptr<Canvas> GetCanvas() const;

    void FieldsChanged() override { MarkChanged(); }

    FIELDS(_color, _isHitTarget, _material)

  protected:
    /// Adds the triangles, relative to the pivot.
    virtual void Fill(Mesh&) const {}
    /// None for a plain area.
    virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }

    /// Draws the graphic. The matrix transforms pivot-relative positions to the render target, which already holds
    /// everything behind it. `alpha` is that of the canvas groups above.
    virtual void Paint(const Matrix& toTarget, float alpha);

    /// Sets a field and marks the graphic dirty if the value changed.
    template <class T> void Set(T& field, std::type_identity_t<T> value) {
        if (field == value)
            return;
        field = std::move(value);
        MarkChanged();
    }

    /// Like `Set`, for a field that affects the preferred size; it also updates layouts.
    template <class T> void SetContent(T& field, std::type_identity_t<T> value) {
        if (field == value)
            return;
        field = std::move(value);
        MarkContentChanged();
    }
    void MarkContentChanged();

    /// The number of times it was marked dirty.
    uint32_t Changes() const { return _changes; }

    /// Rebuilds the mesh, including effects, if it is dirty.
    void Make();
    Mesh& MadeMesh() { return _mesh; }
    const engine::Material* MadeMaterial() const { return _madeMaterial.get(); }

  private:
    friend class PaintList;

    void ApplyEffects();
    /// Returns the shape for a mask on the same object.
    std::shared_ptr<Texture> GetShape(Mesh& mesh);
    /// Whether that shape is just the rectangle.
    bool IsPlainArea();

    engine::Color _color = engine::Color::White;
    bool _isHitTarget = true, _ownsMaterial = false;
    uint32_t _changes = 1;
    std::shared_ptr<engine::Material> _material;

    engine::Color _tint = engine::Color::White;
    Tween _tintFade;

    // The cached result of the last rebuild.
    uint32_t _madeChange = 0;
    Mesh _mesh;
    Vector2 _madeSize;
    std::shared_ptr<Texture> _texture;
    std::shared_ptr<engine::Material> _madeMaterial;
};

} // namespace engine
