#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// A popup of texts and pictures, one below the other.
class SimplePopup : public ZavPopupContentBase {
  public:
    Task<> AddTextAsync(GameText text);
    /// Any element, behind those that are there.
    template <class T> Task<Ptr<T>> AddComponentAsync() { return CreateComponentAsync<T>(); }
};

} // namespace Zav
