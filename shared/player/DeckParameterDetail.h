#pragma once
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/DeckMember.h"

namespace Shared {

class IParameterBonusMaster;

/// The power of a deck, and where it comes from. Main cards count in full, and they alone gain from equipment, events
/// and other bonuses. Support cards count a quarter.
struct DeckParameterDetail {
    enum DetailIndex { MainIndex, ClubItemIndex, EventIndex, SupportIndex, OtherBonusIndex, SympathyIndex };

    DeckParameterDetail() = default;
    /// `sympathyCardCount` is how many cards with a sympathy skill the player owns, in the deck or not.
    DeckParameterDetail(std::span<const DeckMember> members, std::span<const ClubItemDetailMaster::Row> clubItems,
                        const EventSpecificBonusMaster* eventBonusMaster, const IParameterBonusMaster* otherBonusMaster,
                        bool activeSympathy, int sympathyCardCount);

    int Total = 0;
    int WithoutEventTotal = 0;
    std::array<int, 3> Parameters{};
    std::array<int, 3> ParametersIgnoreEventBuff{};
    std::array<int, 6> Details{}; ///< by `DetailIndex`; they add up to the total

    // How the event turns a parameter into points, see `EventSpecificBonusMaster`.
    int EventPointParameterId = 0;
    int EventPointParameterBonusValue = 0;
    int EventPointParameterBaseValue = 0;
    int EventPointParameterRate = 0;
};

/// How many of the owner's cards have a sympathy skill.
int CountSympathyCards(const IParameterCalculable& owner);

} // namespace Shared
