#pragma once
#include "shared/events/RavePlay.h"
#include "shared/masters/EventRaveMasters.h"

namespace Shared {

// Rules of a rave that the client shows and the server applies.

/// The shift that is current at this time, or null between shifts. Its last second belongs to it.
EventRaveShiftMaster::Row FindRaveShift(DateTime now);
/// The last club in the table that a player of this tier may enter, or null.
EventRaveClubMaster::Row FindHighestRaveClub(RAVEClubTierType tier);

/// Whether a card may take a slot of a club's deck: the same card may not be in any other slot, and its character not
/// in another slot of the same party.
bool CanUseInRaveDeck(std::span<const int> cardIds, int slot, int cardId);

/// The audience that a battle brings, in the order in which it is shown: the base, the outcome, the match and the
/// votes. The club's rate and the flyer are applied.
std::array<int, 4> GetRaveAudience(const EventRaveAudience& audience, const EventRaveClubMaster& club, bool hasFlyer);
/// How much of a challenge reward a win brings.
int GetRaveRewardAmount(int amount, const EventRaveClubMaster& club, bool hasFlyer);

} // namespace Shared
