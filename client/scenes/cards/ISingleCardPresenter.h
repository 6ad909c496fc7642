#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Card.h"

namespace Zav {

/// A screen that opens for one card. Pass the player's own object, because the screen changes it.
class ISingleCardPresenter {
  public:
    virtual ~ISingleCardPresenter() = default;

    virtual Task<> InitializeAsync(std::shared_ptr<Card> card) = 0;
};

} // namespace Zav
