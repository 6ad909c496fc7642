#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"

namespace Zav {

/// What the shop screen needs of the list that it shows.
template <class T> class IExchangeItemListView {
  public:
    virtual ~IExchangeItemListView() = default;
    /// Once, before the first items.
    virtual void Initialize() = 0;
    virtual const Stream<T>& OnSelected() const = 0;
};

} // namespace Zav
