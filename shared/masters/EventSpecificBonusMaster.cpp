#include "shared/masters/EventSpecificBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ParameterBonusMaster.h"

using namespace Shared;

MASTER(EventSpecificBonusMaster)

namespace Shared {

EventSpecificBonusMaster::MatchType EventSpecificBonusMaster::GetMatchType(const CardMaster& card) const {
    return MatchType((card.Character()->IsAnyOf(CharacterIds) ? int(MatchType::Character) : 0) |
                     (AttributeId && card.AttributeId == AttributeId ? int(MatchType::Attribute) : 0));
}

std::array<int, 3> EventSpecificBonusMaster::GetParameterBonusPercents(const CardMaster& card) const {
    std::array<int, 3> percents{};
    const int match = int(GetMatchType(card));
    for (auto [needed, id] : {std::pair(MatchType::Character, CharacterMatchParameterBonusId),
                              std::pair(MatchType::Attribute, AttributeMatchParameterBonusId),
                              std::pair(MatchType::All, AllMatchParameterBonusId)})
        if ((match & int(needed)) == int(needed))
            if (auto bonus = ParameterBonusMaster::GetOrDefault(id))
                bonus->AddTo(percents);
    return percents;
}

} // namespace Shared
