#include "shared/masters/CharacterMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CharacterMaster)

namespace Shared {

bool CharacterMaster::IsAnyOf(std::span<const int> ids) const {
    return std::ranges::find_first_of(IdHistories, ids) != IdHistories.end();
}

} // namespace Shared
