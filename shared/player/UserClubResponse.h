#pragma once
#include "shared/outgame/DJBooth.h"
#include "shared/player/Club.h"
#include "shared/player/Deck.h"

namespace Shared {

/// A player's club as a visitor finds it.
struct UserClubResponse {
    std::shared_ptr<UserProfile> Profile;
    std::shared_ptr<Deck> MainDeck;
    Shared::Club Club;
    Shared::LikeAvailable LikeAvailable = LikeAvailable::None;
    std::vector<DJBoothMedley> Medleys;
    bool GiftingEnabled = false;

    FIELDS(Profile, MainDeck, Club, LikeAvailable, Medleys, GiftingEnabled)
};

} // namespace Shared
