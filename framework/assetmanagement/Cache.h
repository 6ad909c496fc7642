#pragma once
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <string>
#include <unordered_map>
#include <unordered_set>

namespace Zarodor::AssetManagement {

/// A load-once cache by name. Create it with `std::make_shared`.
template <class T> class Cache : public Retained {
  public:
    /// Completes immediately on a hit. Concurrent callers share one load; if it fails, the first caller gets the
    /// exception and the next one retries. An empty result is cached too.
    Task<T> GetOrLoadAsync(std::string name) {
        while (_loadings.contains(name))
            co_await NextFrame();
        if (auto found = _cache.find(name); found != _cache.end())
            co_return found->second;

        _loadings.insert(name);
        try {
            _cache.insert_or_assign(name, co_await LoadAsync(name));
        } catch (...) {
            _loadings.erase(name);
            throw;
        }
        _loadings.erase(name);
        co_return _cache.at(name);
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
    std::unordered_set<std::string> _loadings;
    std::unordered_map<std::string, T> _cache;
};

} // namespace Zarodor::AssetManagement
