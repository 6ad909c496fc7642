#pragma once
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <string>
#include <unordered_map>
#include <unordered_set>

namespace Zarodor::AssetManagement {

/// Items by name, each loaded once while it stays here. Made by `std::make_shared`.
template <class T> class Cache : public Retained {
  public:
    /// At once when it is here. Whoever asks while it is being loaded waits for that load; after a failed one, which
    /// its first caller hears of, the next tries again. A load that finds nothing is remembered too.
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

    /// Lets go of everything that is here. What is still being loaded comes in afterwards.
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
