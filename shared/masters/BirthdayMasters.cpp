/*
 * Follows the ids in the birthday rows to the rows of other tables. The lookups stand here because
 * the header only forward-declares those row types.
 */
#include "shared/masters/BirthdayMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/QuestMapMaster.h"

using namespace Shared;

MASTER(BirthdayPageMaster)
MASTER(MapBirthdayHallMaster)
MASTER(MapBirthdayFlowerMaster)

namespace Shared {

// GetOrDefault is used where the row may be absent, so callers must check for null.
RowOf<CardMaster> BirthdayPageMaster::NVCard() const { return CardMaster::GetOrDefault(NVCardId); }
RowOf<CharacterMaster> MapBirthdayHallMaster::Character() const { return CharacterMaster::GetOrDefault(CharacterId); }
// Unlike the hall, a flower is expected to name an existing character.
RowOf<CharacterMaster> MapBirthdayFlowerMaster::Character() const { return CharacterMaster::Get(CharacterId); }

RowOf<QuestMapMaster> BirthdayPageMaster::Tours() const { return QuestMapMaster::GetOrDefault(QuestMapId); }
RowOf<GachaMaster> BirthdayPageMaster::Gacha() const { return GachaMaster::GetOrDefault(GachaId); }
RowOf<ExchangeMaster> BirthdayPageMaster::ExchangeShop() const { return ExchangeMaster::GetOrDefault(ExchangeShopId); }

} // namespace Shared
