#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardView.h"

namespace Zav {

/// Asks whether to stop the running training, and shows the gains so far.
class AutoTrainingInterruptionConfirmModule : public FadeModuleBase {
  public:
    void Initialize(DateTime trainingCompleteTime, const std::vector<std::shared_ptr<Card>>& trainingCards);
    /// Shows either the question or the cards in training.
    void SwitchView(bool isShowConfirm);
    /// Returns whether to stop the training.
    Task<bool> WaitSelectAsync();

    FIELDS(_confirmRoot, _cardViewRoot, _rewardEarnRoot, many(4, _cardViews), _titleText, _confirmText, _earnExpText,
           _earnAffectionText, _nextRewardDateTimeText, _maxRewardDateTimeText, _confirmOKButton, _cancelButton,
           _memberButton, _cardViewOkButton)

  private:
    void ShowEarnings(DateTime trainingCompleteTime);

    Ptr<GameObject> _confirmRoot, _cardViewRoot;
    Ptr<GameObject> _rewardEarnRoot; ///< contains the gains so far
    std::vector<Ptr<AutoTrainingCardView>> _cardViews;
    Ptr<Label> _titleText, _confirmText, _earnExpText, _earnAffectionText, _nextRewardDateTimeText,
        _maxRewardDateTimeText;
    Ptr<Button> _confirmOKButton, _cancelButton;
    Ptr<Button> _memberButton, _cardViewOkButton; ///< switch to the cards and back
};

} // namespace Zav
