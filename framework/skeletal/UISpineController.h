#pragma once
#include "engine/model/FigureGraphic.h"
#include "framework/skeletal/SpineControllerBase.h"

namespace Zarodor::Spine {

/// Controls a model on a canvas.
class UISpineController final : public SpineControllerBase {
  public:
    /// Takes effect immediately, and resets every slot.
    void SetSkin(std::string_view skinName);

    MORE_FIELDS(SpineControllerBase, own(_skeletonGraphic))

  protected:
    Ptr<Figure> GetFigure() const override { return _skeletonGraphic; }

  private:
    Ptr<FigureGraphic> _skeletonGraphic;
};

} // namespace Zarodor::Spine
