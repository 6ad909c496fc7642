#pragma once
#include "shared/masters/IParameterBonusMaster.h"
#include "shared/masters/ParameterBonusMaster.h"

namespace Shared {

/// A row with bonuses for some characters, and individual bonuses for some cards.
struct ISpecificBonusMaster : IParameterBonusMaster {
    std::vector<int> SpecificBonusCharacterIds;
    std::vector<int> BonusCardIds;
    int CharacterMatchParameterBonusId = 0;
    std::vector<int> CardMatchParameterBonusIds; ///< by position in the list of cards; the last one applies to the rest

    // Null if there is no bonus.
    ParameterBonusMaster::Row CharacterMatchParameterBonus() const;
    std::vector<ParameterBonusMaster::Row> CardMatchParameterBonuses() const;
    ParameterBonusMaster::Row GetCardMatchParameterBonus(int index) const;

    bool HasAnyParameterBonus() const;
    std::array<int, 3> GetParameterBonusPercents(const CardMaster& card, int stackCount) const override;

    /// The event whose cards gain from being stacked; 0 where they don't.
    virtual int GetStackBonusEventId() const { return 0; }
};

} // namespace Shared
