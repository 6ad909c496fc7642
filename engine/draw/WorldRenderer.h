#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"

namespace engine {

class Camera;

/// Something in the world that cameras see. What has a higher sorting order is drawn later; among equals the nearer
/// one.
class Visible : public Component {
  public:
    virtual int SortingOrder() const = 0;
    /// By its layer, unless it belongs to one camera.
    virtual bool IsSeenBy(const Camera& camera) const;

    /// The matrix leads from the world to the renderer's target.
    virtual void Draw(const Matrix& worldToTarget) = 0;

    /// All that are enabled.
    static const std::vector<Visible*>& All();

    void OnEnable() override;
    void OnDisable() override;
};

/// Something visible with a material.
class WorldRenderer : public Visible {
  public:
    int SortingOrder() const override { return _sortingOrder; }
    void SetSortingOrder(int value) { _sortingOrder = value; }

    /// Null draws plainly. Whoever changes its settings for this object alone sets a copy first.
    const std::shared_ptr<Material>& GetMaterial() const { return _material; }
    void SetMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }

    FIELDS(_sortingOrder, _material)

  private:
    int _sortingOrder = 0;
    std::shared_ptr<Material> _material;
};

/// Shows a sprite, with its pivot at the object's place.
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
