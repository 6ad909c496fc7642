#pragma once
#include "client/data/map/MapObjectData.h"

namespace Zav {

/// The layout of the town: which characters and objects are where. It is randomized once and kept until
/// `DeleteInstance`.
class MapModel {
  public:
    /// The id of the birthday hall's symbol on the area map.
    static constexpr int BirthdayHallMapId = 200;

    /// Created on first use.
    static MapModel& Instance();
    /// Call after changing the data that the layout is built from.
    static void DeleteInstance();

    MapModel();

    int CurrentMapId = 0;
    /// The initial centre of the view on the current map.
    Vector2 StartAxis;
    /// Also moves `StartAxis` to the map's first unread story, or else to its first story.
    void ChangeMapId(int id);

    /// Whether any character has an unread story.
    bool HasNew() const { return std::ranges::any_of(_characterDataArray, &MapCharacterData::IsNew); }
    /// The number of unread stories on all maps.
    int NewCount() const;
    bool NeedsForceDefaultMap() const { return std::ranges::any_of(_mapMasters, &MapMaster::ForceDefaultMap); }
    bool NeedsForceBirthdayMap() const;
    /// Whether home must open the town.
    bool HasForceDisplayMap() const { return NeedsForceBirthdayMap() || NeedsForceDefaultMap(); }
    /// Whether a relevant period has begun or ended since the layout was built.
    bool NeedsUpdateMap() const;

    // The characters on the current map.
    MapCharacters GetAllCharacterData() const;
    MapCharacters GetNormalCharacterData() const { return GetNormalCharacterData(CurrentMapId); }
    std::vector<std::shared_ptr<IMapObjectData>> GetObjectData() const;
    void SetReadInSpot(int spotId);

    std::vector<std::shared_ptr<AreaMapSymbolData>> GetSymbolData() const;

  private:
    void CreateMasterCache();
    void CreateCharacterDataArray();
    bool IsFree(const MapEventMaster& event) const;
    void Place(const MapEventMaster::Row& event, std::vector<MapSpotMaster::Row>& freeSpots);
    void CreateMobData();
    int ChooseStartMap() const;
    void CreateObjectDataArray();
    void SetNextUpdateDate();
    void CheckDate(DateTime date);
    bool IsOpen(int mapId) const;
    MapCharacters GetNormalCharacterData(int mapId) const;

    std::vector<MapMaster::Row> _mapMasters; ///< the unlocked maps
    MapCharacters _characterDataArray;
    std::vector<std::shared_ptr<IMapObjectData>> _objectDataArray;
    bool _isBirthDay = false;
    std::optional<DateTime> _nextUpdateDate;
};

} // namespace Zav
