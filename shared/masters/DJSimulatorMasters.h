#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Club.h"

namespace Shared {

struct DJSimulatorSetlistMusicMaster;
struct MusicMaster;

/// A set list that the game provides.
struct DJSimulatorSetlistMaster : MasterBase<int, DJSimulatorSetlistMaster> {
    int Id = 0;
    std::string Name;
    DateTime StartDate;
    DateTime EndDate;

    std::vector<RowOf<DJSimulatorSetlistMusicMaster>> GetMusics() const;

    FIELDS(Id, Name, StartDate, EndDate)
};

/// Keyed by set list and order.
struct DJSimulatorSetlistMusicMaster : MasterBase<std::tuple<int, int>, DJSimulatorSetlistMusicMaster> {
    int SetlistId = 0;
    int Order = 0;
    int MusicId = 0;
    ChartSectionType Section = ChartSectionType::DJSimulator;

    /// Null if the song was removed.
    RowOf<MusicMaster> Music() const;

    FIELDS(SetlistId, Order, MusicId, Section)
};

/// The characters in the club when the game invites the player to a room.
struct DJSimulatorHostCharacterMaster : MasterBase<int, DJSimulatorHostCharacterMaster> {
    int Id = 0;
    std::vector<int> ClothIds;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, ClothIds, StartDate, EndDate)
};

/// One of the items in a club that the game shows for a unit.
struct DJSimulatorHostClubSetListMaster : MasterBase<int, DJSimulatorHostClubSetListMaster> {
    int Id = 0;
    int UnitId = 0;
    int GroupIndex = 0; ///< the club
    int SpotId = 0;
    int ItemId = 0;

    /// All clubs of a unit, with their indexes.
    static std::vector<std::pair<int, Club>> GetUnitAllAvailableClubPresets(int unitId);

    FIELDS(Id, UnitId, GroupIndex, SpotId, ItemId)
};

} // namespace Shared
