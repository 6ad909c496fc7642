#pragma once
#include "client/data/account/PerLogin.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

/// Shows queued banners one at a time. Its module is loaded only while needed, and is kept when the screen changes.
template <class TModule> class BannerLoop {
  public:
    static bool IsRunning() { return *_isDisplaying; }

    /// Calls `showNext` while `hasNext` returns true. Returns at once if a loop is already running, which then shows
    /// the banners. A failure ends the loop; the remaining banners are shown by the next run.
    static Task<> RunAsync(std::function<bool()> hasNext, std::function<Task<>(TModule&)> showNext) {
        if (*_isDisplaying || !hasNext())
            co_return;
        _isDisplaying = true;
        Ptr<TModule> module;
        const Disposing finish = Disposable([&module] {
            _isDisplaying = false;
            if (module)
                Zarodor::Scene::SceneManager::UnloadModuleAsync(module).Forget();
        });
        while (hasNext()) {
            if (module)
                co_await showNext(*module);
            else // also if a story has started meanwhile, which unloads all modules
                module = co_await Zarodor::Scene::SceneManager::LoadModuleAsync<TModule>(nullptr, false);
        }
    }

  private:
    static inline PerLogin<bool> _isDisplaying;
};

} // namespace Zav
