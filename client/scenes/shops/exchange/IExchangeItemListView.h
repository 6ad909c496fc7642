#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"

namespace Zav {

/// The interface between the shop screen and its list.
template <class T> class IExchangeItemListView {
  public:
    virtual ~IExchangeItemListView() = default;
    /// Call once, before the first items.
    virtual void Initialize() = 0;
    virtual const Stream<T>& OnSelected() const = 0;
};

} // namespace Zav
