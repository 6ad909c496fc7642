#pragma once
#include "client/live/flow/MultiConnectionHolderModule.h"
#include "client/live/results/LiveResultCommonModule.h"

namespace Zav {

/// Base of the screens after a live, which hand its result on to one another.
class LiveResultPresenterBase : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(FadeModuleBase, _commonModule, _holder)

    template <class Screen> static Task<> LoadAsync(std::shared_ptr<LiveResultData> data) {
        return SceneManager::LoadSceneAsync<Screen>([data](Screen& screen) { return screen.InitializeAsync(data); });
    }

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveResultData> liveResultData) {
        _data = std::move(liveResultData);
        _commonModule->SetData(*_data);
        return InitializeInternalAsync();
    }

  protected:
    virtual Task<> InitializeInternalAsync() = 0;
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    Ptr<LiveResultCommonModule> _commonModule;
    Ptr<MultiConnectionHolderModule> _holder; ///< so that a room outlasts the results
    std::shared_ptr<LiveResultData> _data;
};

} // namespace Zav
