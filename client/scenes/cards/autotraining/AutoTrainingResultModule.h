#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/AutoTraining.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardView.h"

namespace Zav {

/// The player's choice after a training.
ENUM(AutoTrainingResultFinishType,
     Continue,   ///< train the same cards again
     DeckSelect, ///< choose another deck
     Cancel)

/// Shows the gains of a training: gauges, then cards that reached a new level, then rewards.
class AutoTrainingResultModule : public FadeModuleBase {
  public:
    void Initialize(AutoTrainingResultModel resultModel);
    /// Completes when the player can choose how to continue, even after an error.
    Task<> AnimationAsync();
    Task<AutoTrainingResultFinishType> WaitSelectContinueAsync();

    FIELDS(_titleText, _expText, _affectionText, many(4, _cardViews), _continueButton, _cancelButton, _deckSelectButton,
           _gaugeAnimationDuration, _bonusLabel)

  private:
    Task<> PlayGaugeAnimationsAsync(AutoTrainingResultModel resultModel);
    Task<> ShowLevelUpAsync(AutoTrainingResultModel resultModel);
    /// A new bond can raise the rank of a character without a new level of the card.
    Task<> ShowRanksByBondAsync(AutoTrainingResultModel resultModel);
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
