#pragma once
#include "client/data/player/Player.h"

namespace Zav {

struct FavoriteCardHelper {
    /// The card that the player chose to give the screens their look, or none.
    static std::shared_ptr<Card> GetUiNavigationCardOrDefault() {
        return Player::Data() && Player::Data()->Profile ? Player::Data()->Profile->UiCard : nullptr;
    }
};

} // namespace Zav
