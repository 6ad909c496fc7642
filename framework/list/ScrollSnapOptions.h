#pragma once
#include "engine/core/Ease.h"
#include "framework/Namespace.h"

namespace Zarodor::List {

/// Where a list scrolls to, to show an item.
ENUM(ScrollSnapMode,
     ClosestContentsRect, ///< the least scrolling that shows the item's whole line
     TopLeft,             ///< its line at the start of the window
     Center,
     StoredPosition) ///< where `SetContentPosition` was called last

struct ScrollSnapOptions {
    ScrollSnapMode Mode = ScrollSnapMode::ClosestContentsRect;
    float SnapDuration = 0; ///< seconds
    float DelayTime = 0;
    Ease EaseType = Ease::Unset;
};

} // namespace Zarodor::List
