/*
 * Works out the percentages by which a row raises the three parameters of a card. The character
 * match and the card match are tested independently and go into the same array, so a card can
 * profit from both. A stack bonus, if one is found for the event, card and stack count, gives each
 * match its own extra value.
 */
#include "shared/masters/ISpecificBonusMaster.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/EventCardBonusMasters.h"

namespace Shared {

ParameterBonusMaster::Row ISpecificBonusMaster::CharacterMatchParameterBonus() const {
    return ParameterBonusMaster::GetOrDefault(CharacterMatchParameterBonusId);
}

std::vector<ParameterBonusMaster::Row> ISpecificBonusMaster::CardMatchParameterBonuses() const {
    return GetRows<ParameterBonusMaster>(CardMatchParameterBonusIds);
}

ParameterBonusMaster::Row ISpecificBonusMaster::GetCardMatchParameterBonus(int index) const {
    const int count = int(CardMatchParameterBonusIds.size());
    // An empty list must be caught here, or the index below would become -1. Positions past the
    // end take the last id: with 3 ids, index 7 reads position 2.
    if (index < 0 || count == 0)
        return nullptr;
    return ParameterBonusMaster::GetOrDefault(CardMatchParameterBonusIds[size_t(std::min(index, count - 1))]);
}

bool ISpecificBonusMaster::HasAnyParameterBonus() const {
    auto forCharacters = CharacterMatchParameterBonus();
    return (forCharacters && forCharacters->Value > 0) || !CardMatchParameterBonusIds.empty();
}

std::array<int, 3> ISpecificBonusMaster::GetParameterBonusPercents(const CardMaster& card, int stackCount) const {
    std::array<int, 3> percents{};
    auto stack = EventCardStackBonusMaster::Find(GetStackBonusEventId(), card, stackCount);
    auto add = [&](const ParameterBonusMaster::Row& bonus, int extra) {
        if (bonus) {
            bonus->AddTo(percents);
            // The extra value goes into a copy, which leaves the table's row unchanged and keeps
            // its other fields for the second AddTo.
            ParameterBonusMaster more = *bonus;
            more.Value = extra;
            more.AddTo(percents);
        }
    };
    if (card.Character()->IsAnyOf(SpecificBonusCharacterIds))
        add(CharacterMatchParameterBonus(), stack ? stack->CharacterMatchParameterBonusValue : 0);
    if (auto place = std::ranges::find(BonusCardIds, card.Id); place != BonusCardIds.end())
        add(GetCardMatchParameterBonus(int(place - BonusCardIds.begin())),
            stack ? stack->CardMatchParameterBonusValue : 0);
    return percents;
}

} // namespace Shared
