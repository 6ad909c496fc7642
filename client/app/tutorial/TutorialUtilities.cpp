#include "client/app/tutorial/TutorialUtilities.h"

#include "shared/masters/ClubItemMaster.h"

namespace Zav {

std::optional<Club> TutorialUtilities::GetDefaultClubByUnitId(int unitId) {
    // An item's id is the sum of its unit's base and its spot's number.
    static const std::map<int, int> itemBases = {{1, 100}, {2, 200}, {3, 300},   {4, 400},
                                                 {5, 500}, {6, 600}, {8, 25200}, {9, 25300}};
    const auto base = itemBases.find(unitId);
    if (base == itemBases.end())
        return {};
    Club club;
    for (int spot : {11, 12, 21, 22, 23, 31, 32, 33, 34, 41, 42}) {
        const int id = base->second + (spot == ClubItemSpotMaster::RightDiskId ? ClubItemSpotMaster::LeftDiskId : spot);
        if (ClubItemMaster::GetOrDefault(id))
            club.Items[spot] = ClubItem::CreatePerfectClubItem(id);
    }
    return club;
}

} // namespace Zav
