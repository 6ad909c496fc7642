#include "shared/masters/ClubItemDetailMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/DeckMember.h"

using namespace Shared;

MASTER(ClubItemDetailMaster)

namespace Shared {

bool ClubItemDetailMaster::IsEffectTarget(const CardMaster& card, int parameterIndex) const {
    switch (TargetType) {
    case ClubItemTargetType::Unit:
        return card.Character()->LatestCharacter()->UnitId == TargetId;
    case ClubItemTargetType::Attribute:
        return card.AttributeId == TargetId;
    case ClubItemTargetType::Parameter:
        return parameterIndex == TargetId;
    case ClubItemTargetType::Character:
        return card.Character()->IsAnyOf({&TargetId, 1});
    case ClubItemTargetType::All:
        return true;
    default:
        return false;
    }
}

std::array<int, 3> ClubItemDetailMaster::GetEffectDiff(const CardMaster& card,
                                                       const std::array<int, 3>& parameters) const {
    std::array<int, 3> added{};
    for (int i = 0; i < int(added.size()); ++i)
        if (IsEffectTarget(card, i))
            added[size_t(i)] = Truncate(EffectValue * 0.01f * float(parameters[size_t(i)]));
    return added;
}

int ClubItemDetailMaster::GetEffectTotalDiff(std::span<const DeckMember> members) const {
    int total = 0;
    for (const DeckMember& member : members)
        if (member.Card)
            for (int added : GetEffectDiff(*member.Card->Master(), member.Parameters))
                total += added;
    return total;
}

} // namespace Shared
