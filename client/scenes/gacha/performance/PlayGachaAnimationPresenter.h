#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Replays how a card is drawn.
class PlayGachaAnimationPresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    Task<> LoadGachaAnimationSceneAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the replay of a draw"); }
};

} // namespace Zav
