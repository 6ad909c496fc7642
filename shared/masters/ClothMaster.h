#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CharacterMaster;

/// A costume that does not come with a card.
struct ClothMaster : MasterBase<int, ClothMaster> {
    int Id = 0;
    std::string ClothName;
    std::string ClothDescription;
    int CharacterId = 0;
    int SourceCardId = 0; ///< the card required to get it, or 0
    DateTime StartDate;
    DateTime EndDate;

    RowOf<CharacterMaster> Character() const;
    /// The name for players. With `useSourceCardName`, the name of the required card replaces the costume's own.
    std::string GetClothAndCharacterName(bool useSourceCardName = false) const;

    FIELDS(Id, ClothName, ClothDescription, CharacterId, SourceCardId, StartDate, EndDate)
};

/// The period in which characters wear summer clothes on the map.
struct SummerClothMaster : MasterBase<int, SummerClothMaster> {
    int Id = 0;
    std::vector<int> CharacterIds;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, CharacterIds, StartDate, EndDate)
};

} // namespace Shared
