#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CardMaster;
struct ConditionMaster;
struct DeckMember;

ENUM(ClubItemTargetType, None, Unit, Attribute, Parameter, Character, All)

/// The effects of a piece of equipment at a level. Keyed by detail and level.
struct ClubItemDetailMaster : MasterBase<std::tuple<int, int>, ClubItemDetailMaster> {
    int DetailId = 0;
    int Level = 0;
    ClubItemTargetType TargetType = ClubItemTargetType::None;
    int TargetId = 0;
    float EffectValue = 0; ///< in percent
    int RequiredStockId1 = 0;
    int RequiredAmount1 = 0;
    int RequiredStockId2 = 0;
    int RequiredAmount2 = 0;
    int RequiredStockId3 = 0;
    int RequiredAmount3 = 0;
    int RequiredStockId4 = 0;
    int RequiredAmount4 = 0;
    int RequiredStockId5 = 0;
    int RequiredAmount5 = 0;
    std::vector<int> ConditionIds;

    std::vector<RowOf<ConditionMaster>> Conditions() const;
    /// Stocks and amounts.
    std::vector<std::pair<int, int>> GetRequiredStocks() const;
    /// A description of the effect for players.
    std::string GetEffectString() const;

    /// Whether it increases this parameter of the card.
    bool IsEffectTarget(const CardMaster& card, int parameterIndex) const;
    /// The amounts that it adds to a card's parameters.
    std::array<int, 3> GetEffectDiff(const CardMaster& card, const std::array<int, 3>& parameters) const;
    int GetEffectTotalDiff(std::span<const DeckMember> members) const;

    FIELDS(DetailId, Level, TargetType, TargetId, EffectValue, RequiredStockId1, RequiredAmount1, RequiredStockId2,
           RequiredAmount2, RequiredStockId3, RequiredAmount3, RequiredStockId4, RequiredAmount4, RequiredStockId5,
           RequiredAmount5, ConditionIds)
};

} // namespace Shared
