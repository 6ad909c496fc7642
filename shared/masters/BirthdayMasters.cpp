#include "shared/masters/BirthdayMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(BirthdayPageMaster)
MASTER(MapBirthdayHallMaster)
MASTER(MapBirthdayFlowerMaster)

namespace Shared {

RowOf<CardMaster> BirthdayPageMaster::NVCard() const { return CardMaster::GetOrDefault(NVCardId); }
RowOf<CharacterMaster> MapBirthdayHallMaster::Character() const { return CharacterMaster::Get(CharacterId); }
RowOf<CharacterMaster> MapBirthdayFlowerMaster::Character() const { return CharacterMaster::Get(CharacterId); }

} // namespace Shared
