#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/results/LiveResultCommonModule.h"

namespace Zav {

/// Base of the result screens after a live, which pass the result on to the next one. They stay on the back stack,
/// because the player may open a story, a shop or a card from them, and comes back for the rest.
class LiveResultPresenterBase : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _commonModule, _holder)

    template <class Screen> static Task<> LoadAsync(std::shared_ptr<LiveResultData> data) {
        return OpenScreenAsync<Screen>(data);
    }

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveResultData> liveResultData);
    /// For the screen that opens next.
    const std::shared_ptr<LiveResultData>& Data() const { return _data; }

  protected:
    /// Ids of the result screens in the tutorial's statistics.
    enum class TutorialStep { Gauge = 10, Score = 20, Experience = 30, Bonds = 40 };

    virtual Task<> InitializeInternalAsync() = 0;
    /// Takes over what the others in a room scored after the player's song. Returns whether that is anything.
    bool UpdateRoomScores();
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    /// Runs an optional step: a failure is reported to the player and returned as false, so that the buttons still
    /// appear. Throws `OperationCanceled` when the screen is gone.
    Task<bool> TryAsync(std::function<Task<>()> step);
    /// The same for a step that is not repeated when the player returns to the screen after its end. `name` must be
    /// unique among the steps of a result.
    Task<> TryOnceAsync(std::string name, std::function<Task<>()> step);
    /// Opens another result screen; see `LiveResultCommonModule::ContinueAsync`.
    Task<> ContinueAsync(std::function<Task<>()> load) { return _commonModule->ContinueAsync(std::move(load), _data); }
    template <class Screen> Task<> ContinueToAsync() {
        return ContinueAsync([data = _data] { return LoadAsync<Screen>(data); });
    }
    Task<> ContinueToEventResultAsync();

    Task<> ShowConvertedRewardsPopup();
    /// Does nothing outside the tutorial.
    void ReportTutorialStep(TutorialStep step) const;

    Ptr<LiveResultCommonModule> _commonModule;
    Ptr<MultiConnectionHolderModule> _holder; ///< keeps the room's connection during the results
    std::shared_ptr<LiveResultData> _data;
};

} // namespace Zav
