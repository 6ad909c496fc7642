#pragma once
#include "client/Namespace.h"
#include "shared/masters/MapMasters.h"

namespace engine {
class Template;
}

namespace Zav {

/// An object on a map. Positions are map units from the lower left corner.
struct IMapObjectData {
    virtual ~IMapObjectData() = default;
    virtual bool IsNew() const { return false; }

    int MapId = 0;
    Vector2 Position;
    float CharacterScale = 1; ///< ignored unless positive
};

ENUM(MapCharacterType,
     Normal, ///< belongs to a story, which a tap plays
     Fixed,  ///< a named character without a story
     Mob)    ///< a passer-by

struct MapCharacterData : IMapObjectData {
    /// The character at `index` of an event. The spot must have that many positions.
    MapCharacterData(RowOf<CharacterMaster> chara, MapEventMaster::Row mapEvent, const MapSpotMaster& spot, int index,
                     bool isNew);
    explicit MapCharacterData(MapMobMaster::Row mobMaster);

    bool IsNew() const override { return _isNew; }
    void SetRead() { _isNew = false; }
    bool IsNormalCharacter() const { return CharacterType == MapCharacterType::Normal; }

    RowOf<CharacterMaster> Master; ///< null for a passer-by
    MapEventMaster::Row Event;     ///< only for `Normal`
    int SpotId = 0;                ///< only for `Normal`
    int MotionId = 0;
    int SkinId = 0;
    bool IsOpposite = false;
    MapCharacterType CharacterType = MapCharacterType::Normal;
    MapMobMaster::Row MobMaster; ///< null for `Normal`
    /// The assets of a passer-by, the skeleton first. Drawn once, so that they look the same when the player returns.
    std::vector<std::string> Parts;

  private:
    bool _isNew = false;
};
using MapCharacters = std::vector<std::shared_ptr<MapCharacterData>>;

/// An image, a template from the asset bundles, or a movie screen.
struct MapStaticObjectData : IMapObjectData {
    explicit MapStaticObjectData(MapObjectMaster::Row master);
    /// Loads the template for its kind of spot.
    std::shared_ptr<const Template> LoadObjectBase() const;

    MapObjectMaster::Row Master;
};

/// An unlocked map, as shown on the area map.
struct AreaMapSymbolData : IMapObjectData {
    AreaMapSymbolData(MapMaster::Row master, MapCharacters characters);
    bool IsNew() const override { return std::ranges::any_of(Characters, &MapCharacterData::IsNew); }

    MapMaster::Row Master;
    MapCharacters Characters; ///< shared with the model, so reading a story clears `IsNew`
};

} // namespace Zav
