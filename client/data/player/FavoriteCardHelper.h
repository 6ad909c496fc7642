#pragma once
#include "client/data/player/Player.h"

namespace Zav {

struct FavoriteCardHelper {
    /// A card whose character may appear on a screen.
    struct Candidate {
        std::shared_ptr<Shared::Card> Card;
        bool UseUserCloth = false; ///< shown in the costume that the player chose, instead of the card's own

        int ClothCardId() const;
    };

    /// The profile card, the favourites and, if the player wishes, the main deck; without any, the first card of that
    /// deck. With `isPreferredNavigationCard`, only the navigation cards among them, if there are any.
    static std::vector<Candidate> GetCandidateCards(bool isPreferredNavigationCard);

    /// Replaces the profile's copies of cards by the player's own objects, so that they share changes.
    static void LinkProfileCards(UserResponse& player);

    /// The card that the player chose as the theme of the screens, or null.
    static std::shared_ptr<Card> GetUiNavigationCardOrDefault() {
        return Player::Data() && Player::Data()->Profile ? Player::Data()->Profile->UiCard : nullptr;
    }
};

} // namespace Zav
