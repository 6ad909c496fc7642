#pragma once
#include "client/scenes/map/MapBase.h"
#include "client/scenes/map/objects/MapCharacterObject.h"

namespace Zav {

/// A map of the town with its characters.
class NormalMap : public MapBase<MapCharacterObject, MapCharacterData> {
  public:
    Task<> ShowAsync(Records characters, Objects objects, int mapId) override;
    void SetActiveZoom(bool isActive) { _mapZoomDetector->SetEnabled(isActive); }
    Task<> FadeCharactersAsync(float startValue, float endValue, float duration);
    void PlayEffectInSpot(int spotId);
};

/// One design of a symbol: an image of the place and its name.
class AreaMapSymbolSpot : public Component {
  public:
    Task<> SetDataAsync(int mapID, std::string spotName);

    FIELDS(_location, _name)

  private:
    Ptr<Graphic> _location;
    Ptr<Label> _name;
};

/// A place on the area map, with the faces of the characters who are there.
class AreaMapSymbolObject : public MapObject<AreaMapSymbolData> {
  public:
    void UpdateSpot(int visitMapID);

    MORE_FIELDS(MapObject<AreaMapSymbolData>, copied(_icon), _iconContainer, _spotCurrent, _spotNormal, _closedNote)

  protected:
    Task<> CreateAsync() override;

  private:
    Ptr<Graphic> _icon;
    Ptr<GameObject> _iconContainer;
    Ptr<AreaMapSymbolSpot> _spotCurrent, _spotNormal;
    Ptr<GameObject> _closedNote; ///< shown on the birthday hall while nobody has a birthday
};

/// The overview of the town's maps.
class AreaMap : public MapBase<AreaMapSymbolObject, AreaMapSymbolData> {
  public:
    using MapBase::ShowAsync;
    Task<> ShowAsync(Records symbols, Objects objects, int mapId, int currentMapID);
};

} // namespace Zav
