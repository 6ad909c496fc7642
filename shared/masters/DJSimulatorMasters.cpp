/*
 * Applies MASTER to the set list and host club tables, and assembles their separate rows into
 * ordered songs and complete clubs.
 */
#include "shared/masters/DJSimulatorMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MusicMaster.h"

using namespace Shared;

MASTER(DJSimulatorSetlistMaster)
MASTER(DJSimulatorSetlistMusicMaster)
MASTER(DJSimulatorHostCharacterMaster)
MASTER(DJSimulatorHostClubSetListMaster)

namespace Shared {

std::vector<RowOf<DJSimulatorSetlistMusicMaster>> DJSimulatorSetlistMaster::GetMusics() const {
    auto musics = DJSimulatorSetlistMusicMaster::Where([this](auto& row) { return row->SetlistId == Id; }).ToList();
    // Sorts by Order, so the table's own row order doesn't matter.
    std::ranges::stable_sort(musics, {}, [](auto& row) { return row->Order; });
    return musics;
}

RowOf<MusicMaster> DJSimulatorSetlistMusicMaster::Music() const { return MusicMaster::GetOrDefault(MusicId); }

std::vector<std::pair<int, Club>> DJSimulatorHostClubSetListMaster::GetUnitAllAvailableClubPresets(int unitId) {
    // The map creates a club at the first row of its index and returns clubs in ascending order;
    // indexes 1 and 4 give two pairs, without filling the gap.
    std::map<int, Club> clubs;
    for (auto& row : Where([=](auto& row) { return row->UnitId == unitId; }))
        clubs[row->GroupIndex].Items[row->SpotId] = ClubItem::CreatePerfectClubItem(row->ItemId);
    return {clubs.begin(), clubs.end()};
}

} // namespace Shared
