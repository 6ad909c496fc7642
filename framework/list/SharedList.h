#pragma once
#include "framework/Namespace.h"

#include <memory>
#include <vector>

namespace Zarodor::List {

/// The items of a list, shared between a screen and its list view. Copies refer to the same vector, so a screen that
/// keeps one changes items in place and calls `UpdateViews`. Adding or removing items needs another `SetList`.
///
/// A plain vector converts to it, for lists whose items the screen does not change.
template <class T> class SharedList {
  public:
    SharedList() = default;
    SharedList(std::vector<T> items) : _items(std::make_shared<std::vector<T>>(std::move(items))) {}
    SharedList(std::initializer_list<T> items) : SharedList(std::vector<T>(items)) {}

    std::vector<T>& operator*() const { return *_items; }
    std::vector<T>* operator->() const { return _items.get(); }
    /// Throws when the index is out of range.
    decltype(auto) operator[](int index) const { return _items->at(size_t(index)); }
    int Count() const { return int(_items->size()); }
    auto begin() const { return _items->begin(); }
    auto end() const { return _items->end(); }

  private:
    std::shared_ptr<std::vector<T>> _items = std::make_shared<std::vector<T>>();
};

} // namespace Zarodor::List
