#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/CardOverwriteParameter.h"
#include "shared/player/Enums.h"
#include "shared/player/Level.h"

namespace Shared {

/// A card of a player. Screens share the player's own card and see its changes, so it is held by `std::shared_ptr`. One
/// with nothing but an `Id` stands for any card of that kind.
struct Card {
    int Id = 0;
    Shared::Level Level;
    int LimitBreakCount = 0;
    Shared::Level SkillLevel;
    CardIllustType IllustType = CardIllustType::Normal;
    int Affection = 0;
    DateTime AcquisitionDate;
    int StackCount = 0;
    std::optional<CardOverwriteParameter> OverwriteParameter;
    std::optional<SugorokuCardUpdateParameter> SugorokuUpdateParameter;

    // Order chosen here.
    FIELDS(Id, Level, LimitBreakCount, SkillLevel, IllustType, Affection, AcquisitionDate, StackCount,
           OverwriteParameter, SugorokuUpdateParameter)
};

using CardsById = OrderedMap<int, std::shared_ptr<Card>>;

} // namespace Shared
