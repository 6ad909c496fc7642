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
    Task<> InitializeAsync(std::shared_ptr<LiveResultData> liveResultData);

  protected:
    /// What the tutorial's statistics call the result screens.
    enum class TutorialStep { Gauge = 10, Score = 20, Experience = 30, Bonds = 40 };

    virtual Task<> InitializeInternalAsync() = 0;
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    /// Runs a step that must not keep the player from the buttons: a failure is reported, and returned as false. Throws
    /// `OperationCanceled` when the screen is gone.
    Task<bool> TryAsync(std::function<Task<>()> step);
    /// Goes on to another result screen; see `LiveResultCommonModule::ContinueAsync`.
    Task<> ContinueAsync(std::function<Task<>()> load) { return _commonModule->ContinueAsync(std::move(load), _data); }
    template <class Screen> Task<> ContinueToAsync() {
        return ContinueAsync([data = _data] { return LoadAsync<Screen>(data); });
    }
    Task<> ContinueToEventResultAsync();

    Task<> ShowConvertedRewardsPopup();
    /// Does nothing outside the tutorial.
    void ReportTutorialStep(TutorialStep step) const;

    Ptr<LiveResultCommonModule> _commonModule;
    Ptr<MultiConnectionHolderModule> _holder; ///< so that a room outlasts the results
    std::shared_ptr<LiveResultData> _data;
};

} // namespace Zav
