/*
 * Works out what one level of a piece of equipment does to cards, what it costs and how it is
 * described. IsEffectTarget decides per card and parameter, GetEffectDiff turns the matches into
 * amounts, and GetEffectTotalDiff sums those over a deck. GetEffectString switches over the same
 * target types, so a new type needs a case in both switches.
 */
#include "shared/masters/ClubItemDetailMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/DeckMember.h"

using namespace Shared;
using Zarodor::Helpers::EnumHelper;

MASTER(ClubItemDetailMaster)

namespace Shared {

bool ClubItemDetailMaster::IsEffectTarget(const CardMaster& card, int parameterIndex) const {
    switch (TargetType) {
    case ClubItemTargetType::Unit:
        // Compares the unit of LatestCharacter(), whereas the Character case tests Character()
        // itself.
        return card.Character()->LatestCharacter()->UnitId == TargetId;
    case ClubItemTargetType::Attribute:
        return card.AttributeId == TargetId;
    case ClubItemTargetType::Parameter:
        // The only case that depends on the index: with TargetId 1, GetEffectDiff can fill only
        // the middle amount.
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
    // Members without a card add nothing.
    for (const DeckMember& member : members)
        if (member.Card)
            for (int added : GetEffectDiff(*member.Card->Master(), member.Parameters))
                total += added;
    return total;
}

std::vector<RowOf<ConditionMaster>> ClubItemDetailMaster::Conditions() const {
    return GetRows<ConditionMaster>(ConditionIds);
}

std::vector<std::pair<int, int>> ClubItemDetailMaster::GetRequiredStocks() const {
    std::vector<std::pair<int, int>> stocks{{RequiredStockId1, RequiredAmount1},
                                            {RequiredStockId2, RequiredAmount2},
                                            {RequiredStockId3, RequiredAmount3},
                                            {RequiredStockId4, RequiredAmount4},
                                            {RequiredStockId5, RequiredAmount5}};
    // The amount alone decides whether a slot counts: amounts 5, 0, 3, 0, 0 leave the first and
    // third pairs, in that order.
    std::erase_if(stocks, [](auto& stock) { return stock.second <= 0; });
    return stocks;
}

std::string ClubItemDetailMaster::GetEffectString() const {
    // Returning before the switch lets a row without an effect have any TargetType, even None,
    // which would otherwise throw below.
    if (EffectValue == 0)
        return ToText(DefinedGameTextType::None);
    std::string target;
    switch (TargetType) {
    case ClubItemTargetType::Unit:
        target = Format(DefinedGameTextType::MemberOf, UnitMaster::Get(TargetId)->Name);
        break;
    case ClubItemTargetType::Attribute:
        target = AttributeMaster::Get(TargetId)->Name;
        break;
    case ClubItemTargetType::Parameter:
        // TargetId is an offset from Param0, matching the zero-based index in IsEffectTarget. This
        // case returns directly because its text has its own template.
        target = EnumHelper::GetName(CardParameterType(int(CardParameterType::Param0) + TargetId));
        return Format(DefinedGameTextType::OneParameterUp, target, EffectValue);
    case ClubItemTargetType::Character:
        target = CharacterMaster::Get(TargetId)->FullName;
        break;
    case ClubItemTargetType::All:
        target = Format(DefinedGameTextType::MemberOf, DefinedGameTextType::All);
        break;
    default:
        throw Error("Invalid TargetType");
    }
    return Format(DefinedGameTextType::MemberOfParameterUp, target, EffectValue);
}

} // namespace Shared
