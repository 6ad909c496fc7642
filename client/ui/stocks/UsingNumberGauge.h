#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A gauge of the available amount relative to the required one, with a number beside it.
class UsingNumberGauge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/UsingNumberGauge";

    /// With `showProgress` the number has the form "3/10"; otherwise it is the missing amount divided by `divisor`. If
    /// nothing is required, the gauge is full.
    void SetData(int usingNum, int neededNum, bool showProgress = false, int divisor = 1);

    /// From 0 to 1.
    float FillAmount() const { return _gaugeFillMask->AnchorMax().x; }
    void SetFillAmount(float value) { _gaugeFillMask->SetAnchorMax({Clamp01(value), _gaugeFillMask->AnchorMax().y}); }

    FIELDS(_number, _gaugeFillMask)

  private:
    Ptr<Label> _number;
    Ptr<RectTransform> _gaugeFillMask; ///< stretches over its track, so the fill follows the track's width
};

} // namespace Zav
