#pragma once
#include "engine/ui/layout/Layout.h"

namespace engine {

ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

/// Makes its object as large as the content. Switched off, the object keeps the size that it has.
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
