#pragma once
#include "client/data/player/Player.h"

namespace Zav {

struct FavoriteCardHelper {
    /// A card whose character may appear on a screen.
    struct Candidate {
        std::shared_ptr<Shared::Card> Card;
        bool UseUserCloth = false; ///< in the costume that the player chose, rather than the card's own

        int ClothCardId() const;
    };

    /// The profile card, the favourites and, if the player wishes, the main deck; else the first card of that deck.
    /// With `isPreferredNavigationCard`, only the navigation cards among them, unless there are none.
    static std::vector<Candidate> GetCandidateCards(bool isPreferredNavigationCard);

    /// Replaces the profile's cards by the player's own ones, so that they grow together.
    static void LinkProfileCards(UserResponse& player);

    /// The card that the player chose to give the screens their look, or none.
    static std::shared_ptr<Card> GetUiNavigationCardOrDefault() {
        return Player::Data() && Player::Data()->Profile ? Player::Data()->Profile->UiCard : nullptr;
    }
};

} // namespace Zav
