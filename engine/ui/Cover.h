#pragma once
#include "engine/ui/Image.h"

namespace engine {

/// A hole in the covers beside it: in those that lie, however deep, in the same parent.
class CoverHole final : public Component {
  public:
    /// Moves the corners away from those of the rectangle: lower left, upper left, upper right, lower right.
    void SetCornerOffsets(std::array<Vector2, 4> value) { _cornerOffsets = value; }

    /// In the world, one after the other around the hole.
    std::array<Vector3, 4> Corners() const;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(_cornerOffsets)

  private:
    std::array<Vector2, 4> _cornerOffsets;
};

/// An image that is neither seen nor touched inside of its holes, to lead the player to what lies behind.
class Cover final : public Image {
  public:
    bool Hits(Vector2 localPoint) const override;

  protected:
    void Fill(Mesh& mesh) const override;
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    using Shape = std::array<Vector2, 4>; ///< a convex one, counterclockwise

    std::vector<Shape> FindHoles() const;

    std::vector<Shape> _holes; ///< as they were painted last
};

} // namespace engine
