/*
 * Creates fully grown club items and looks up the table rows that belong to an item's id and
 * level.
 */
#include "shared/player/ClubItem.h"

#include "shared/masters/ClubItemMaster.h"

namespace Shared {

std::shared_ptr<ClubItem> ClubItem::CreatePerfectClubItem(int id, int effectIndex) {
    auto item = std::make_shared<ClubItem>();
    item->Id = id;
    item->Level = item->Master()->MaxLevel();
    // The level has to be set before this, because MaxEffectIndex derives from it: at level 20 the
    // limit is 20 / 5 = 4, so the default INT_MAX becomes 4.
    item->EffectIndex = std::min(effectIndex, item->MaxEffectIndex());
    return item;
}

ClubItemMaster::Row ClubItem::Master() const { return ClubItemMaster::Get(Id); }
ClubItemDetailMaster::Row ClubItem::GetDetail() const { return Master()->GetDetail(Level); }
bool ClubItem::HasNextLevel() const { return Master()->GetDetail(Level + 1) != nullptr; }

} // namespace Shared
