#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/AutoTraining.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardView.h"

namespace Zav {

/// What the player does after a training.
ENUM(AutoTrainingResultFinishType,
     Continue,   ///< with the same cards
     DeckSelect, ///< with others
     Cancel)

/// Shows what a training has brought: gauges, then cards that reached a new level, then rewards.
class AutoTrainingResultModule : public FadeModuleBase {
  public:
    void Initialize(AutoTrainingResultModel resultModel);
    /// Completes when the player can choose how to go on. That is so even after an error.
    Task<> AnimationAsync();
    Task<AutoTrainingResultFinishType> WaitSelectContinueAsync();

    FIELDS(_titleText, _expText, _affectionText, many(4, _cardViews), _continueButton, _cancelButton, _deckSelectButton,
           _gaugeAnimationDuration, _bonusLabel)

  private:
    Task<> PlayGaugeAnimationsAsync(AutoTrainingResultModel resultModel);
    Task<> ShowLevelUpAsync(AutoTrainingResultModel resultModel);
    Task<> ShowAllAffectionRewards(AutoTrainingResultModel resultModel);
    /// By `AutoTrainingResultFinishType`.
    std::vector<Ptr<Button>> Buttons() const { return {_continueButton, _deckSelectButton, _cancelButton}; }

    Ptr<Label> _titleText, _expText, _affectionText;
    std::vector<Ptr<AutoTrainingCardView>> _cardViews;
    Ptr<Button> _continueButton, _cancelButton, _deckSelectButton;
    float _gaugeAnimationDuration = 0.5f; ///< seconds
    Ptr<GameObject> _bonusLabel;

    std::optional<AutoTrainingResultModel> _resultModel;
};

} // namespace Zav
