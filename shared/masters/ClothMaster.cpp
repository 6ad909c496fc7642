/*
 * Applies MASTER to the costume tables and builds a costume's display name from its character and,
 * on request, its source card.
 */
#include "shared/masters/ClothMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(ClothMaster)
MASTER(SummerClothMaster)

namespace Shared {

RowOf<CharacterMaster> ClothMaster::Character() const { return CharacterMaster::Get(CharacterId); }

std::string ClothMaster::GetClothAndCharacterName(bool useSourceCardName) const {
    // A null card falls back to ClothName.
    auto card = useSourceCardName ? CardMaster::GetOrDefault(SourceCardId) : nullptr;
    return (card ? "[" + card->CardName + "]" : ClothName) + " " + Character()->FullName;
}

} // namespace Shared
