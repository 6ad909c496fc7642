#pragma once
#include "localserver/Namespace.h"
#include "shared/live/AutoLoopLive.h"
#include "shared/player/UserResponse.h"

namespace LocalServer {

/// A live that repeats itself.
struct LiveSeries {
    LiveStartRequest live;
    int left = 0;                     ///< lives that have not begun
    AutoLoopLiveBreakResponse gained; ///< by those that were finished

    FIELDS(live, left, gained)
};

/// What is stored of a player.
struct PlayerRecord {
    UserResponse data;
    bool agreesToTerms = false;
    bool recoversVoltageByItself = false; ///< uses up items when a live needs them

    DateTime recoveryDay;                        ///< when diamonds last restored a stamina
    OrderedMap<StaminaCategory, int> recoveries; ///< how often they did on that day

    int64_t lastPlayIdx = 0;              ///< the number of the last live
    std::optional<LiveStartRequest> live; ///< while it is played

    std::optional<LiveSeries> series; ///< until its last live is finished
    DateTime repeatDay;               ///< when a live of a series was last begun
    int repeats = 0;                  ///< how many were on that day
    DateTime repeatExtensionEnd;      ///< until when a day allows more of them

    /// The cards of the profile are the player's own again, and grow with them.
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

    FIELDS(data, agreesToTerms, recoversVoltageByItself, recoveryDay, recoveries, lastPlayIdx, live, series, repeatDay,
           repeats, repeatExtensionEnd)
};

} // namespace LocalServer
