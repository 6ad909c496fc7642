#pragma once
#include "engine/ui/layout/Layout.h"

namespace engine {

ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

/// Sizes its object to the content. While disabled, the object keeps its current size.
class ContentSizeFitter final : public LayoutController {
  public:
    void SetModes(FitMode horizontal, FitMode vertical) {
        _horizontal = horizontal;
        _vertical = vertical;
        MarkChanged();
    }

    FIELDS(_horizontal, _vertical)

  protected:
    void FitSelf(Axis axis) override;

  private:
    FitMode _horizontal = FitMode::Unconstrained, _vertical = FitMode::Unconstrained;
};

} // namespace engine
