#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"

namespace engine {

class Camera;

/// Something in the world that cameras render. Higher sorting orders are drawn later; ties are drawn back to front.
class Visible : public Component {
  public:
    virtual int SortingOrder() const = 0;
    /// Decided by its layer, unless it belongs to one camera.
    virtual bool IsSeenBy(const Camera& camera) const;

    /// The matrix transforms world coordinates to the render target.
    virtual void Draw(const Matrix& worldToTarget) = 0;

    /// All enabled instances.
    static const std::vector<Visible*>& All();

    void OnEnable() override;
    void OnDisable() override;
};

/// Something visible with a material.
class WorldRenderer : public Visible {
  public:
    int SortingOrder() const override { return _sortingOrder; }
    void SetSortingOrder(int value) { _sortingOrder = value; }

    /// Null uses the default shader. Set a copy before changing properties for this object alone.
    const std::shared_ptr<Material>& GetMaterial() const { return _material; }
    void SetMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }

    FIELDS(_sortingOrder, _material)

  private:
    int _sortingOrder = 0;
    std::shared_ptr<Material> _material;
};

/// Shows a sprite, with its pivot at the object's position.
class SpriteRenderer : public WorldRenderer {
  public:
    const std::shared_ptr<Sprite>& GetSprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite) { _sprite = std::move(sprite); }
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }

    void Draw(const Matrix& worldToTarget) override;

    MORE_FIELDS(WorldRenderer, _sprite, _color)

  private:
    std::shared_ptr<Sprite> _sprite;
    Color _color = Color::White;
};

/// Shows triangles, with the texture of its material.
class MeshRenderer : public WorldRenderer {
  public:
    /// May be changed at any time.
    Mesh& GetMesh() { return _mesh; }

    void Draw(const Matrix& worldToTarget) override;

    MORE_FIELDS(WorldRenderer, _mesh)

  private:
    Mesh _mesh;
};

} // namespace engine
