#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class EventNextEpisodeView;
class EventNextRewardView;
class LiveResultEventPointDetailView;
class LoopText;
class RaveEachSongView;

/// The audience that a battle has brought, line by line.
class RaveAllResultPointView : public LiveResultAnimationPanelBase {
  public:
    void Initialize() override;
    /// Cancelling jumps to the end.
    Task<> AnimateAsync(std::shared_ptr<const RaveData> raveData, float duration, CancellationToken cancellationToken);

    MORE_FIELDS(LiveResultAnimationPanelBase, _totalPointView, many(4, _detailViews))

  private:
    Task<> ShowAndAnimateAsync(Ptr<LiveResultEventPointDetailView> view, int point, float duration,
                               CancellationToken cancellationToken);

    Ptr<LiveResultEventPointDetailView> _totalPointView;
    std::vector<Ptr<LiveResultEventPointDetailView>> _detailViews;
    int _currentTotalPoint = 0;
};

/// The last results of a battle. Each of its steps may fail; the way back always appears.
class RaveAllResultScorePresenter : public RaveMainPresenterBase {
  public:
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(RaveMainPresenterBase, _skipAnimationButton, _eachSongView, _eventCategory, _eventName,
                _voltageBoostView, _pointView, _nextRewardView, _nextEpisodeView, _backButton, _winLoseSymbol,
                _hasNoEventEpisodeText)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void Leave();
    Task<> ShowNextStepsAsync();

    Ptr<Button> _skipAnimationButton;
    Ptr<RaveEachSongView> _eachSongView;
    Ptr<Label> _eventCategory;
    Ptr<LoopText> _eventName;
    Ptr<LiveResultRewardVoltageBoostView> _voltageBoostView;
    Ptr<RaveAllResultPointView> _pointView;
    Ptr<EventNextRewardView> _nextRewardView;
    Ptr<EventNextEpisodeView> _nextEpisodeView;
    Ptr<Button> _backButton;
    std::vector<Ptr<GameObject>> _winLoseSymbol; ///< for a win, for a defeat
    Ptr<GameObject> _hasNoEventEpisodeText;

    EventMaster::Row _event;
    CancellationSource _animationCts;
};

} // namespace Zav
