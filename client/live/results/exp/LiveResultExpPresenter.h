/*
 * Declares the presenter that connects the experience model with the views for the user, the
 * cards, the units and the items. Initialization sets `_model` and `_boostMultiplier`, from which
 * the private steps take their data, so it has to finish before either stage starts.
 */
#pragma once
#include "client/live/results/LiveResultPresenterBase.h"
#include "client/live/results/exp/LiveResultExpModel.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class BackgroundModule;
class LiveResultBoostRewardCutIn;
class LiveResultExpGroupView;
class LiveResultExpView;
class LiveResultItemView;
class LiveResultUserExpGroupView;
class UserRankUpBonusCutin;

/// The gains of a live in two stages: the player's experience and items, then bonds and units.
class LiveResultExpPresenter : public LiveResultPresenterBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    /// Starts the first stage.
    Task<> FinishOpenAsync() override;
    /// Starts the second stage.
    Task<> OnClickCloseExpButtonAsync();
    // `model` is read before the function returns, so the reference need not outlive the call,
    // only the fade continues.
    Task<> ShowPlayerRankupMessageAsync(const ExpDiffModel& model);

    DECLARE_FIELDS

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    static constexpr int UserExpPresentDelayMillisecond = 350, RewardDelayMillisecond = 100;
    static constexpr float RankUpMessageFadeSecond = 0.2f;

    // Call it at the start of a stage, before a step takes a token from `_animationCts`.
    void BeginStage();
    /// The gain without the boost.
    int Unboosted(int gain) const { return _boostMultiplier == 0 ? 0 : gain / _boostMultiplier; }
    Task<> ShowUserExpAsync();
    Task<> ShowBondsAsync();
    Task<> ShowBondRewardsAsync();
    Task<> ShowUnitsAsync();
    Task<> ShowUnitRankupsAsync();
    bool HasEventResult() const;
    Task<> ShowGrowthResultAsync();

    Ptr<BackgroundModule> _background;
    Ptr<LiveResultExpView> _view;
    Ptr<LiveResultUserExpGroupView> _userExpView;
    Ptr<LiveResultExpGroupView> _cardAffectionView, _unitExpView;
    Ptr<LiveResultItemView> _itemView;
    Ptr<LiveResultBoostRewardCutIn> _boostCutIn;
    Ptr<UserRankUpBonusCutin> _userRankUpBonusCutin;
    Ptr<Button> _skipAnimationButton;
    // The second stage hides the first of these and shows the other.
    Ptr<GameObject> _expAndItemPanel, _cardAndUnitPanel;
    Ptr<CanvasGroup> _playerRankupMessagePanel;
    Ptr<Label> _playerRankupMessageText;
    Ptr<Animation> _userExpPanelAnimation;

    std::shared_ptr<const LiveResultExpModel> _model;
    CancellationSource _animationCts; ///< skips the running stage
    // Stays 0 until initialization; `Unboosted` then returns 0 instead of dividing by it.
    int _boostMultiplier = 0;
};

} // namespace Zav
