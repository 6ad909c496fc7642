#pragma once
#include "engine/core/Disposable.h"
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <string>
#include <unordered_map>

namespace Zarodor::AssetManagement {

/// A load-once cache by name. Create it with `std::make_shared`.
template <class T> class Cache : public Retained {
  public:
    /// Completes immediately on a hit. Concurrent callers share one load; if it fails, the first caller gets the
    /// exception and the next one retries. An empty result is cached too.
    Task<T> GetOrLoadAsync(std::string name) {
        while (_loadings.contains(name))
            co_await _loadings.at(name);
        if (auto found = _cache.find(name); found != _cache.end())
            co_return found->second;

        _loadings.try_emplace(name);
        const Disposing end = Disposable([this, name] { _loadings.extract(name).mapped().Set(); });
        T item = co_await LoadAsync(name);
        _cache.insert_or_assign(name, item);
        co_return item;
    }

    /// Releases all cached items. Loads in progress are still added afterwards.
    void ClearAll() {
        for (auto& [name, item] : _cache)
            OnClear(item);
        _cache.clear();
    }

  protected:
    virtual Task<T> LoadAsync(std::string name) = 0;
    virtual void OnClear(const T&) {}

  private:
    std::unordered_map<std::string, Completion<>> _loadings; ///< the end of each running load
    std::unordered_map<std::string, T> _cache;
};

} // namespace Zarodor::AssetManagement
