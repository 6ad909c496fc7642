#pragma once
#include "engine/core/GameObject.h"
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <any>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>

namespace Zarodor::ADV {

class ADVScenePlayer;

/// The registry of one story's managers, on the story's root object.
class ADVFunctionProvider : public Component {
  public:
    /// Components are held by `Ptr`, plain managers by `std::shared_ptr`.
    template <class T> using Handle = std::conditional_t<std::is_base_of_v<Component, T>, Ptr<T>, std::shared_ptr<T>>;

    /// Returns the manager registered as T, or null. A component that is not registered is searched for once among
    /// the active objects of the story.
    template <class T> Handle<T> Get() {
        if (const auto found = _cache.find(typeid(T)); found != _cache.end())
            return std::any_cast<Handle<T>>(found->second);
        Handle<T> manager;
        if constexpr (std::is_base_of_v<Component, T>)
            Set<T>(manager = GetComponentInChildren<T>());
        return manager;
    }
    template <class T> void Set(Handle<T> obj) { _cache[typeid(T)] = std::move(obj); }

    /// Registers the scene player and the text converters.
    void InitializeCommon(std::shared_ptr<ADVScenePlayer> scenePlayer);
    /// Registers the view object manager and the sound manager, and loads the story variables.
    virtual Task<> InitializeAsync(std::string voiceCueSheetName);
    virtual Task<> DestroyAsync();

    /// Cancelled when the story's teardown begins. No command starts after that.
    CancellationToken StopToken() const { return _stop.Token(); }
    void Stop() { _stop.Cancel(); }

    void OnDestroy() override;

  private:
    void ReleaseSound();

    std::unordered_map<std::type_index, std::any> _cache;
    CancellationSource _stop;
};

} // namespace Zarodor::ADV
