/*
 * Describes pieces of club equipment and their categories. An item refers to its spot, category
 * and level details by id; the accessors resolve these on each call, while the image paths derive
 * from the item's own Id.
 */
#pragma once
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/masters/ClubItemSpotMaster.h"

namespace Shared {

struct ClubItemCategoryMaster : MasterBase<int, ClubItemCategoryMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

struct ClubItemMaster : MasterBase<int, ClubItemMaster> {
    int Id = 0;
    std::string Name;
    std::string Description;
    std::string SearchWords;
    int GroupId = 0;
    int SpotId = 0;
    int CategoryId = 0;
    // First half of the detail key; the level is the other half. Items with equal values share
    // their level rows.
    int DetailId = 0;
    int ConditionCardId = 0;
    DateTime StartDate;
    DateTime EndDate;

    ClubItemSpotMaster::Row Spot() const { return ClubItemSpotMaster::Get(SpotId); }
    ClubItemCategoryMaster::Row Category() const { return ClubItemCategoryMaster::Get(CategoryId); }
    // The id is padded to six digits: 42 gives clubitem_000042.png.
    std::string GetTexturePath() const { return Format("ondemand/clubitem/clubitem_{0:000000}.png", Id); }
    std::string GetIconPath() const { return Format("ondemand/clubitem/clubitem_icon_{0:000000}.png", Id); }

    /// The row of a level; null when there is no such level.
    std::shared_ptr<const ClubItemDetailMaster> GetDetail(int level) const;
    int MaxLevel() const;

    FIELDS(Id, Name, Description, SearchWords, GroupId, SpotId, CategoryId, DetailId, ConditionCardId, StartDate,
           EndDate)
};

} // namespace Shared
