#pragma once
#include <algorithm>
#include <vector>

namespace engine {

/// The enabled components of a kind, in the order in which they were enabled.
template <class T> class ActiveList {
  public:
    void Add(T& component) { _items.push_back(&component); }
    void Remove(T& component) {
        auto found = std::ranges::find(_items, &component);
        if (found != _items.end())
            *found = nullptr; // the list may be being iterated
    }

    /// Components added during the loop are skipped.
    template <class F> void ForEach(F call) {
        for (size_t i = 0, count = _items.size(); i < count; ++i)
            if (_items[i])
                call(*_items[i]);
        std::erase(_items, nullptr);
    }

  private:
    std::vector<T*> _items;
};

} // namespace engine
