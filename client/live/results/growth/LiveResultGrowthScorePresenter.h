#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "client/live/results/LiveResultPresenterBase.h"
#include "shared/events/EventResponse.h"

namespace Zav {

class CardIcon;
struct LiveStartGrowthInfo;
struct LiveStartInfo;

/// A member after a battle: the power, and the power from which an SD card remains of it.
class LiveResultGrowthUserCard : public Component {
  public:
    void SetData(std::shared_ptr<Card> card);

    FIELDS(_cardIcon, _totalPower, _overwriteBorder)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _totalPower, _overwriteBorder;
};

/// The score of a battle, of the run so far and of the best run.
class LiveResultGrowthScoreView : public LiveResultAnimationPanelBase {
  public:
    Task<> AnimateAsync(std::shared_ptr<const LiveStartInfo> startInfo, int score, EventResponse response);

    MORE_FIELDS(LiveResultAnimationPanelBase, _score, _totalScore, _highScore, _rank, _detailButton,
                many(4, _userCards))

  private:
    void ShowMembers(const std::shared_ptr<LiveStartGrowthInfo>& battle);

    Ptr<Label> _score, _totalScore, _highScore, _rank;
    Ptr<Button> _detailButton;
    std::vector<Ptr<LiveResultGrowthUserCard>> _userCards; ///< by member
};

/// What a battle has earned in a growth event, and what remains of the run after its last one. A live that counts for
/// several events has one such screen for each.
class LiveResultGrowthScorePresenter : public LiveResultPresenterBase {
  public:
    using LiveResultPresenterBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveResultData> data, int eventDataIndex);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    FIELDS(_scoreView)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    /// Null after the event.
    EventGrowthData* GrowthData() const;
    EventResponse& Response() const;
    bool IsCleared() const;

    Task<> ClearStageAsync();
    Task<> ShowClearRewardPopupAsync();
    Task<> ShowAchievePopupAsync();
    Task<> ShowFixedOverwritePopupAsync();
    Task<> ShowUnfixedOverwritePopupAsync();
    Task<> ShowTipsAsync();

    Ptr<LiveResultGrowthScoreView> _scoreView;
    int _eventDataIndex = 0;
    bool _hasSDCard = false; ///< the run has earned one
};

} // namespace Zav
