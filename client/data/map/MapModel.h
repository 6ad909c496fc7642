#pragma once
#include "client/Namespace.h"
#include "shared/masters/MapMasters.h"

namespace Zav {

/// Somebody who stands on the town map for a story.
struct MapCharacterData {
    RowOf<CharacterMaster> Character;
    MapEventMaster::Row Event;
    MapSpotMaster::Row Spot;
    int Index = 0;      ///< among those of the story
    bool IsNew = false; ///< the last one of a story that is not read
};

/// The characters' positions in the town. They are randomized once and kept until `DeleteInstance`.
class MapModel {
  public:
    /// Created on first use.
    static MapModel& Instance();
    /// Call after changing the data it is built from.
    static void DeleteInstance();

    MapModel();

    const std::vector<MapCharacterData>& Characters() const { return _characterDataArray; }
    /// Somebody has a story to tell that the player has not read.
    bool HasNew() const { return std::ranges::any_of(_characterDataArray, &MapCharacterData::IsNew); }
    /// A map wants to be seen before home: one that is marked so, or the café on a birthday.
    bool HasForceDisplayMap() const;

  private:
    void PlaceCharacters(std::vector<MapEventMaster::Row> events);
    bool IsFree(const MapEventMaster& event) const;
    void Place(const MapEventMaster::Row& event, std::vector<MapSpotMaster::Row>& freeSpots);
    bool IsOpen(int mapId) const;

    std::vector<MapMaster::Row> _mapMasters; ///< those that are open
    std::vector<MapCharacterData> _characterDataArray;
};

} // namespace Zav
