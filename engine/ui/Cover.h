#pragma once
#include "engine/ui/Image.h"

namespace engine {

/// A hole in the `Cover`s that share its parent, at any depth.
class CoverHole final : public Component {
  public:
    /// Moves the corners away from those of the rectangle: lower left, upper left, upper right, lower right.
    void SetCornerOffsets(std::array<Vector2, 4> value) { _cornerOffsets = value; }
    /// Rounds the corners, at most to semicircles.
    void SetCornerRadius(float value) { _cornerRadius = value; }

    /// World coordinates, in order around the hole.
    std::vector<Vector3> Outline() const;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(_cornerOffsets, _cornerRadius)

  private:
    std::array<Vector2, 4> _cornerOffsets;
    float _cornerRadius = 0;
};

/// An image that is invisible and lets touches through inside its holes, to highlight what is behind them.
class Cover final : public Image {
  public:
    bool Hits(Vector2 localPoint) const override;

  protected:
    void Fill(Mesh& mesh) const override;
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    using Shape = std::vector<Vector2>; ///< convex, counterclockwise

    std::vector<Shape> FindHoles() const;

    std::vector<Shape> _holes; ///< as they were painted last
};

} // namespace engine
