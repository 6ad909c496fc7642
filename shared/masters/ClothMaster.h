#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CharacterMaster;

/// A costume that no card brings.
struct ClothMaster : MasterBase<int, ClothMaster> {
    int Id = 0;
    std::string ClothName;
    std::string ClothDescription;
    int CharacterId = 0;
    int SourceCardId = 0; ///< the card that one must have to get it, or 0
    DateTime StartDate;
    DateTime EndDate;

    RowOf<CharacterMaster> Character() const;
    /// With the name of that card in place of its own, if asked for.
    std::string GetClothAndCharacterName(bool useSourceCardName = false) const;

    FIELDS(Id, ClothName, ClothDescription, CharacterId, SourceCardId, StartDate, EndDate)
};

/// When characters dress lightly on the map.
struct SummerClothMaster : MasterBase<int, SummerClothMaster> {
    int Id = 0;
    std::vector<int> CharacterIds;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, CharacterIds, StartDate, EndDate)
};

} // namespace Shared
