#pragma once
#include "client/Namespace.h"
#include "engine/ui/layout/LayoutElement.h"

namespace Zav {

/// Holds a scrolling list in a popup, and makes it only as large as its items need, up to a limit. The list is centred,
/// so a single short row stands in the middle.
class FittedList : public Component {
  public:
    /// Call it before the list is initialised.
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
