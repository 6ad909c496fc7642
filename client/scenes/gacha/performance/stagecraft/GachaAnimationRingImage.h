#pragma once
#include "client/ui/effects/MaterialValues.h"

namespace Zav {

/// The shape of a ring drawn by a material such as "UI/Ring".
class GachaAnimationRingImage : public MaterialValues {
  public:
    FIELDS(_radius, _startAngle, _endAngle, _angleOffset)

  private:
    std::vector<std::pair<const char*, Vector4>> Values() const override {
        return {{"_Radius", {_radius}},
                {"_StartAngle", {_startAngle}},
                {"_EndAngle", {_endAngle}},
                {"_AngleOffset", {_angleOffset}}};
    }

    float _radius = 1;                                        ///< relative to half the image size
    float _startAngle = 0, _endAngle = 360, _angleOffset = 0; ///< degrees, clockwise from the top
};

} // namespace Zav
