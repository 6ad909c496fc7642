#pragma once
#include "localserver/Namespace.h"
#include "shared/player/UserResponse.h"

namespace LocalServer {

/// The part of a player that every feature shares. A feature stores its own data with `Player::State`.
struct PlayerRecord {
    UserResponse data;  ///< what the client receives at login
    DateTime lastDay;   ///< the game day of the player's latest call
    DateTime lastCycle; ///< the content's `World::cycleStart` at that time

    /// Points the profile's cards at the inventory's cards again, so that they grow together.
    void OnAfterDeserialize() {
        auto& profile = *data.Profile;
        auto link = [&](std::shared_ptr<Card>& card) {
            if (card && data.Cards().contains(card->Id))
                card = data.Cards().at(card->Id);
        };
        link(profile.ProfileCard);
        link(profile.UiCard);
        std::ranges::for_each(profile.FavoriteCards, link);
    }

    FIELDS(data, lastDay, lastCycle)
};

} // namespace LocalServer
