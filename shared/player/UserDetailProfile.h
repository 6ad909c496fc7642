#pragma once
#include "shared/live/ClearInfo.h"
#include "shared/player/Deck.h"
#include "shared/player/IParameterCalculable.h"

namespace Shared {

/// A player's profile with the data behind it, from which the power of the player's deck can be computed.
struct UserDetailProfile : IParameterCalculable {
    std::shared_ptr<UserProfile> Profile;
    std::shared_ptr<Deck> MainDeck;
    OrderedMap<int, std::shared_ptr<ClearInfo>> ChartClearInfos;
    Shared::FriendStatus FriendStatus = FriendStatus::None;
    std::vector<int> MusicWishlists;
    std::vector<ProfileAccessType> ProfileDisables; ///< what the player hides
    OrderedMap<int, int> ChartHighScoreRatings;

    const CardsById& Cards() const override { return _cards; }
    CardsById& Cards() { return _cards; }
    const OrderedMap<int, Shared::ParameterLevels>& ParameterLevels() const override { return _parameterLevels; }
    OrderedMap<int, Shared::ParameterLevels>& ParameterLevels() { return _parameterLevels; }

  private:
    CardsById _cards;
    OrderedMap<int, Shared::ParameterLevels> _parameterLevels;

    // The protocol does not prescribe the field order.
    DECLARE_FIELDS
};

} // namespace Shared
