#pragma once
#include "engine/model/FigureRenderer.h"
#include "framework/skeletal/SpineControllerBase.h"

namespace Zarodor::Spine {

/// Controls a model in the world.
class SpineController final : public SpineControllerBase {
  public:
    /// The new skin is visible from the next frame on.
    void SetSkin(std::string_view skinName) { GetSkeleton().SetSkin(skinName); }

    MORE_FIELDS(SpineControllerBase, own(_skeletonAnimation))

  protected:
    Ptr<Figure> GetFigure() const override { return _skeletonAnimation; }

  private:
    Ptr<FigureRenderer> _skeletonAnimation;
};

} // namespace Zarodor::Spine
