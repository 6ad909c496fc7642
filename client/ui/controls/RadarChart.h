#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"

namespace Zav {

/// A polygon with one corner for each value. The first axis points up, and the others follow clockwise; the value 1
/// reaches the edge of the rectangle.
class RadarChart : public Image {
  public:
    /// Moves the corners to new values, replacing a running animation. Axes without a new value are not changed.
    Task<> AnimateAsync(std::vector<float> newValues, float time);
    const std::vector<float>& Values() const { return _values; }

    MORE_FIELDS(Image, _values)

  protected:
    void Fill(Mesh& mesh) const override;

  private:
    std::vector<float> _values;
    Tween _animation;
};

} // namespace Zav
