#pragma once
#include "client/ui/effects/MaterialValues.h"

namespace Zav {

/// Scrolls the image of a graphic with the material "UI/Scroll" continuously.
class UVScroll_uGUI : public MaterialValues {
  public:
    FIELDS(_Color, _XShift, _XSpeed, _YShift, _YSpeed)

  private:
    std::vector<std::pair<const char*, Vector4>> Values() const override {
        return {{"_Color", {_Color.r, _Color.g, _Color.b, _Color.a}},
                {"_XShift", {_XShift}},
                {"_XSpeed", {_XSpeed}},
                {"_YShift", {_YShift}},
                {"_YSpeed", {_YSpeed}}};
    }

    Color _Color = Color::White;
    float _XShift = 0.5f, _YShift = 0.5f; ///< relative to the image's size
    float _XSpeed = 5, _YSpeed = 5;       ///< the same, per second
};

} // namespace Zav
