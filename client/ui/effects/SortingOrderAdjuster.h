#pragma once
#include "client/Namespace.h"
#include "engine/ui/Canvas.h"

namespace Zav {

/// In `Awake`, moves its canvas above those of all existing adjusters.
class SortingOrderAdjuster : public Component {
  public:
    static constexpr int MinSortOrder = 104;

    void Awake() override;

    FIELDS(own(_canvas))

  private:
    Ptr<Canvas> _canvas;
};

} // namespace Zav
