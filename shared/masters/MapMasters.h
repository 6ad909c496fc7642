#pragma once
#include "engine/core/Math.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CharacterMaster;

// The map of the town: places with their characters, passers-by and objects.

struct MapMaster : MasterBase<int, MapMaster> {
    int Id = 0;
    std::string Name;
    float PositionX = 0;
    float PositionY = 0;
    std::string BGM;
    float CharacterScale = 1;
    int ADVBackgroundId = 0;
    bool ForceDefaultMap = false;
    int HideMapId = 0;
    std::vector<int> ConditionIds;
    DateTime StartDate;
    DateTime EndDate;

    Vector2 Position() const { return {PositionX, PositionY}; }

    FIELDS(Id, Name, PositionX, PositionY, BGM, CharacterScale, ADVBackgroundId, ForceDefaultMap, HideMapId,
           ConditionIds, StartDate, EndDate)
};

/// The position of a group of characters. Keyed by map and spot.
struct MapSpotMaster : MasterBase<std::tuple<int, int>, MapSpotMaster> {
    int MapId = 0;
    int SpotId = 0;
    float Position1X = 0, Position1Y = 0;
    float Position2X = 0, Position2Y = 0;
    float Position3X = 0, Position3Y = 0;
    float Position4X = 0, Position4Y = 0;
    float Position5X = 0, Position5Y = 0;
    DateTime StartDate;
    DateTime EndDate;

    MapMaster::Row Map() const { return MapMaster::Get(MapId); }
    /// The positions up to the first one at 0, 0.
    std::vector<Vector2> Positions() const;

    FIELDS(MapId, SpotId, Position1X, Position1Y, Position2X, Position2Y, Position3X, Position3Y, Position4X,
           Position4Y, Position5X, Position5Y, StartDate, EndDate)
};

ENUM(MapEventType, Normal, Special, Birthday)

/// The characters on the map for a story. Keyed by story.
struct MapEventMaster : MasterBase<int, MapEventMaster> {
    int Id = 0;
    int MapId = 0;
    MapEventType EventType = MapEventType::Normal;
    std::vector<int> CharacterIds;
    // These lists are parallel to `CharacterIds`.
    std::vector<int> Motions;
    std::vector<int> Directions;
    std::vector<int> Skins;
    std::vector<int> SummerSkins;
    bool IsHiddenMemoryList = false;

    MapMaster::Row Map() const { return MapMaster::Get(MapId); }
    std::vector<RowOf<CharacterMaster>> Characters() const;

    FIELDS(Id, MapId, EventType, CharacterIds, Motions, Directions, Skins, SummerSkins, IsHiddenMemoryList)
};

/// A speech bubble of a passer-by.
struct MapMobBalloonMaster : MasterBase<int, MapMobBalloonMaster> {
    int Id = 0;
    std::string BalloonImageName;
    std::string BalloonHref;
    float PositionX = 0;
    float PositionY = 0;
    float Width = 0;
    float Height = 0;

    std::string BalloonImageFullPath() const { return "ondemand/map_object/" + BalloonImageName + ".png"; }
    Vector2 Size() const { return {Width, Height}; }
    Vector2 OffsetPosition() const { return {PositionX, PositionY}; }

    FIELDS(Id, BalloonImageName, BalloonHref, PositionX, PositionY, Width, Height)
};

ENUM(MobMovingPattern, Fixed, OneWay, Loop)

struct MapMobMaster : MasterBase<int, MapMobMaster> {
    int Id = 0;
    int MapId = 0;
    int CharacterId = 0; ///< 0 for a figure that is assembled from parts
    float PositionX = 0;
    float PositionY = 0;
    std::vector<float> WayPointXs; ///< where it goes from there
    std::vector<float> WayPointYs;
    MobMovingPattern MovingPattern = MobMovingPattern::Fixed;
    float MovingDuration = 0; ///< in seconds
    float DelaySeconds = 0;
    int Motion = 0;
    int Direction = 0;
    int Skin = 0;
    int SummerSkin = 0;
    std::vector<std::string> PartNames; ///< the skeleton first
    std::vector<int> PartCounts;        ///< how many of each there are
    int BalloonID = 0;
    DateTime StartDate;
    DateTime EndDate;

    MapMaster::Row Map() const { return MapMaster::Get(MapId); }
    /// Null for a silent passer-by.
    MapMobBalloonMaster::Row BalloonMaster() const { return MapMobBalloonMaster::GetOrDefault(BalloonID); }
    Vector2 Position() const { return {PositionX, PositionY}; }
    /// Its complete path, beginning at its position.
    std::vector<Vector2> WayPoints() const;
    /// A random selection of its parts' assets, the skeleton first.
    std::vector<std::string> GetRandomParts() const;

    FIELDS(Id, MapId, CharacterId, PositionX, PositionY, WayPointXs, WayPointYs, MovingPattern, MovingDuration,
           DelaySeconds, Motion, Direction, Skin, SummerSkin, PartNames, PartCounts, BalloonID, StartDate, EndDate)
};

ENUM(MapObjectType, Prefab, Image, Movie)

struct MapObjectSpotMaster : MasterBase<int, MapObjectSpotMaster> {
    int Id = 0;
    int MapId = 0;
    float PositionX = 0;
    float PositionY = 0;
    MapObjectType ObjectType = MapObjectType::Prefab;

    MapMaster::Row Map() const { return MapMaster::Get(MapId); }
    Vector2 Position() const { return {PositionX, PositionY}; }

    FIELDS(Id, MapId, PositionX, PositionY, ObjectType)
};

/// A possible object at a spot.
struct MapObjectMaster : MasterBase<int, MapObjectMaster> {
    int Id = 0;
    int SpotId = 0;
    std::string FileName;
    int RandomWeight = 0;
    std::string ButtonText1, ButtonHref1;
    std::string ButtonText2, ButtonHref2;
    std::string ButtonText3, ButtonHref3;
    DateTime StartDate;
    DateTime EndDate;

    MapObjectSpotMaster::Row Spot() const { return MapObjectSpotMaster::Get(SpotId); }
    /// Texts and links.
    std::vector<std::pair<std::string, std::string>> GetButtonInfos() const;

    FIELDS(Id, SpotId, FileName, RandomWeight, ButtonText1, ButtonHref1, ButtonText2, ButtonHref2, ButtonText3,
           ButtonHref3, StartDate, EndDate)
};

} // namespace Shared
