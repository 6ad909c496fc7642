#pragma once
#include "client/live/results/LiveResultPresenterBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class BackgroundModule;
class EventNextEpisodeView;
class EventNextRewardView;
class EventPosterView;
class LiveResultAutoLoopVoltageBoostView;
class LiveResultEventModuleBase;
class LiveResultEventPointView;
class LiveResultRecordingMusicView;
class LiveResultRewardEventBoostView;
class LiveResultRewardVoltageBoostView;
class LoopText;

/// What a live earned in one event: its points, the rewards that they reach, and the module of the event's kind. A live
/// that counts for several events has one such screen for each.
class LiveResultEventPresenter : public LiveResultPresenterBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using LiveResultPresenterBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveResultData> data, int eventDataIndex);
    Task<> FinishOpenAsync() override;

    DECLARE_FIELDS

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    static constexpr float CountDuration = 0.3f; ///< seconds

    const EventResponse& Response() const;
    bool IsRecording() const;
    bool IsAnimated() const { return _animeDuration > 0; }

    void ShowBoosts();
    Task<> LoadUniqueEventModuleAsync();
    void LoadNextEvent();

    Task<> ShowPointsAsync();
    Task<> ShowRecordingAsync();
    Task<> ShowRewardPopupsAsync();
    Task<> ShowNextStepsAsync();
    Task<> ShowModuleAsync();

    Ptr<BackgroundModule> _background;
    Ptr<Label> _eventCategory;
    Ptr<LoopText> _eventNameLoopText;
    Ptr<LiveResultRewardEventBoostView> _boostView;
    Ptr<LiveResultRewardVoltageBoostView> _voltageBoostView;
    Ptr<LiveResultAutoLoopVoltageBoostView> _autoLoopBoostView;
    Ptr<LiveResultEventPointView> _pointView;
    Ptr<EventNextRewardView> _nextRewardView;
    Ptr<EventNextEpisodeView> _nextEpisodeView;
    Ptr<EventPosterView> _poster; ///< shown where the event has no module
    Ptr<GameObject> _lineBottom;
    Ptr<LiveResultRecordingMusicView> _recordingMusicView; ///< replaces the points after a recording for a rave
    Ptr<Button> _skipAnimationButton;

    EventMaster::Row _event;
    Ptr<LiveResultEventModuleBase> _eventModule;
    int _eventDataIndex = 0;
    float _animeDuration = CountDuration; ///< 0 shows everything at once
    CancellationSource _animationCts;
};

} // namespace Zav
