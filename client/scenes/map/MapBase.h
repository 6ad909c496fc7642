#pragma once
#include "client/data/map/MapObjectData.h"
#include "client/ui/controls/ZoomDetector.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"

namespace Zav {

/// A large image that can be panned and zoomed, with objects drawn in the order of their depth.
class MapViewBase : public Component {
  public:
    using Objects = std::vector<std::shared_ptr<IMapObjectData>>;

    /// Whether that map is completely built.
    bool IsShowing(int mapId) const { return _currentMapId == mapId; }

    /// Centres a position, as far as the map's edges allow. A drag or zoom gesture stops the movement.
    void MoveTo(Vector2 position, float durationSeconds = 0, float delaySeconds = 0);
    /// Moves there from the present view.
    void MoveFromHereTo(Vector2 position, float durationSeconds, Ease ease);
    void ZoomTo(float zoomRate, float durationSeconds, float delaySeconds) {
        _mapZoomDetector->ZoomTo(zoomRate, durationSeconds, delaySeconds);
    }
    void ResetZoom();
    void CancelMoveTo() { _move.Stop(); }
    /// Objects lower on the map draw in front, except that some names are always on top.
    void SortObjectOrder();

    void Awake() override;
    void Update() override;

    FIELDS(_mapBackImage, own(_mapScrollView), own(_mapZoomDetector), _objectRect, _resizeRects)

  protected:
    /// Destroys everything on the map.
    void Clear();
    /// Adds the objects and the image, and waits for them and for `parts`. The map counts as built only afterwards.
    Task<> BuildAsync(int mapId, Objects objects, std::vector<Task<>> parts);
    /// Shows the image of the map and its scenery.
    virtual Task<> DrawMapAssetAsync(int mapId);
    /// Logs a failed creation and removes the object, so that the rest of the map still opens.
    static Task<> KeepIfCreatedAsync(Ptr<Component> object, Task<> creation);

    Ptr<Image> _mapBackImage;
    Ptr<ZoomDetector> _mapZoomDetector;
    Ptr<RectTransform> _objectRect;

  private:
    Task<> CreateObjectAsync(std::shared_ptr<IMapObjectData> data);
    /// Puts the view's centre, which is also the centre of a zoom, on a place in shares of the map's size.
    void Centre(Vector2 place);
    Vector2 ToShare(Vector2 position) const;

    Ptr<ScrollView> _mapScrollView;
    std::vector<Ptr<RectTransform>> _resizeRects;
    int _currentMapId = -1;
    Tween _move;
    float _timeElapsed = 0; ///< seconds since the last sort
};

/// A map with one tappable `TObject`, a `MapObject<TData>`, for each record.
template <class TObject, class TData> class MapBase : public MapViewBase {
  public:
    using Records = std::vector<std::shared_ptr<TData>>;

    const Stream<std::shared_ptr<TData>>& OnPush() const { return _onPush; }

    /// Does nothing for the map that is already built. Calls must not overlap.
    virtual Task<> ShowAsync(Records characterDataArray, Objects objectDataArray, int mapId) {
        if (IsShowing(mapId))
            co_return;
        Clear();
        _mapObjects.clear();
        std::vector<Task<>> characters;
        for (const auto& data : characterDataArray)
            characters.push_back(CreateCharacterAsync(data));
        const Disposing dropFailed = Disposable([this] { std::erase_if(_mapObjects, std::logical_not()); });
        co_await BuildAsync(mapId, std::move(objectDataArray), std::move(characters));
    }

    void UpdateNewBadge() {
        for (const auto& object : _mapObjects)
            object->UpdateNewBadge();
    }

    MORE_FIELDS(MapViewBase, copied(_mapObjectBase))

  protected:
    std::vector<Ptr<TObject>> _mapObjects;

  private:
    Task<> CreateCharacterAsync(std::shared_ptr<TData> data) {
        TObject& object = Copy(*_mapObjectBase, _objectRect.Get());
        object.OnPush().Subscribe([this, data] {
            CancelMoveTo();
            _mapZoomDetector->CancelZoomTo();
            _onPush.Publish(data);
        });
        _mapObjects.emplace_back(object);
        object.gameObject().SetActive(true);
        return KeepIfCreatedAsync(_mapObjects.back(), object.ShowAsync(data));
    }

    Ptr<TObject> _mapObjectBase;
    Subject<std::shared_ptr<TData>> _onPush;
};

} // namespace Zav
