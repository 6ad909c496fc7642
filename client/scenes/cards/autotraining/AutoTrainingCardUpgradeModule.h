#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/AutoTraining.h"

namespace Zav {

/// Celebrates the cards that reached a new level in a training, one after the other.
class AutoTrainingCardUpgradeModule : public FadeModuleBase {
  public:
    /// Completes when the player has seen the card.
    Task<> ShowAsync(AutoTrainingResultCardModel /*resultCardModel*/) { NotBuilt("the show of a card's new level"); }
};

} // namespace Zav
