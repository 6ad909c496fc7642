#pragma once
#include "client/Namespace.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

/// Keeps a scrolling list in a popup as tall as its rows. The preferred height of its `LayoutElement` is the limit.
/// Lists below tabs or filters do without it, so that the popup stays where it is.
class FittedHeight : public Component {
  public:
    void Awake() override;

    FIELDS(own(_layout))

  private:
    void Fit(const ScrollView& scrollView);

    Ptr<LayoutElement> _layout;
    float _maxHeight = 0, _height = 0;
};

} // namespace Zav
