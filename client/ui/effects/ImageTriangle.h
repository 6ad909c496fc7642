#pragma once
#include "client/ui/effects/MaterialValues.h"

namespace Zav {

/// The shape of a triangle drawn by a material such as "UI/Triangle".
class ImageTriangle : public MaterialValues {
  public:
    FIELDS(_radius, _thickness)

  private:
    std::vector<std::pair<const char*, Vector4>> Values() const override {
        return {{"_Radius", {_radius}}, {"_Thickness", {_thickness}}};
    }

    float _radius = 0.75f, _thickness = 0.01f;
};

} // namespace Zav
