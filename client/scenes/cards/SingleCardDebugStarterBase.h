#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/ISingleCardPresenter.h"

namespace Zav {

/// Opens a screen for one card directly, with the player's first suitable card.
template <std::derived_from<ISingleCardPresenter> T> class SingleCardDebugStarterBase : public ZavDebugStarter<T> {
  protected:
    Task<> InitializeAsync(T& scene) override {
        for (const auto& [id, card] : Player::Data()->Cards())
            if (IsValid(*card))
                return static_cast<ISingleCardPresenter&>(scene).InitializeAsync(card);
        throw Error("The player has no card that " + scene.SceneName() + " could be opened with");
    }
    virtual bool IsValid(const Card&) { return true; }
};

} // namespace Zav
