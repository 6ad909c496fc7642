#pragma once
#include "client/Namespace.h"
#include "engine/ui/layout/LayoutElement.h"

namespace Zav {

/// Contains a scrolling list in a popup, and adapts its height to the number of items, up to a limit. The list is
/// centred.
class FittedList : public Component {
  public:
    /// Call it before the list is initialized.
    void Fit(int itemCount);

    FIELDS(own(_layout), _list, _cellSize, _spacing, _maxColumns, _maxHeight)

  private:
    Ptr<LayoutElement> _layout;
    Ptr<RectTransform> _list;
    Vector2 _cellSize, _spacing;
    int _maxColumns = 1;
    float _maxHeight = 480;
};

} // namespace Zav
