/*
 * Builds a map from an image asset and object records, keeps its objects sorted by depth and moves
 * the view across it. BuildAsync waits for all parts together and marks the map as current only
 * after the last one, while Clear takes that mark away. The view is steered through the pivot of
 * the scroll content, which Centre sets to a place in shares of the map's size. The running
 * movement lives in _move, and each new move stops it first.
 */
#include "client/scenes/map/MapBase.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/scenes/map/objects/MapObject.h"
#include "engine/core/Log.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/DragTrigger.h"
#include "engine/ui/scroll/ScrollView.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

namespace Zav {
namespace {

constexpr float SortIntervalSeconds = 0.5f;
constexpr Vector2 DefaultMapPivot{0.5f, 0.5f};
constexpr std::array TopMostNames{"TopMost", "MostTop", "MapMovieObject"};

/// Objects with a larger rank are drawn in front.
std::pair<bool, float> GetDrawingRank(const Ptr<RectTransform>& object) {
    // Looks for the names anywhere in the object's name, so one with an added suffix, such as
    // "TopMost(Clone)", still counts.
    const bool isTopMost =
        std::ranges::any_of(TopMostNames, [&](auto name) { return object->Name().find(name) != std::string::npos; });
    // The flag is compared first, then the negated height: y = -300 gives 300 and ranks above y =
    // -100 with 100, so the lower object is in front.
    return {isTopMost, -object->LocalPosition().y};
}

} // namespace

void MapViewBase::Awake() {
    _mapScrollView->gameObject().AddComponent<DragTrigger>().Moves().Subscribe([this] { CancelMoveTo(); });
    _mapZoomDetector->OnStartZoom().Subscribe([this] { CancelMoveTo(); }).AddTo(*this);
}

void MapViewBase::Clear() {
    // Without this, a build that fails after the clearing would leave the old map's id in place,
    // and IsShowing would report an empty map as built.
    _currentMapId = -1;
    DestroyChildren(*_objectRect);
}

Task<> MapViewBase::BuildAsync(int mapId, Objects objects, std::vector<Task<>> parts) {
    for (const auto& data : objects)
        parts.push_back(CreateObjectAsync(data));
    parts.push_back(DrawMapAssetAsync(mapId));
    co_await WhenAll(std::move(parts));
    _currentMapId = mapId;
    SortObjectOrder();
    ResetZoom();
}

Task<> MapViewBase::KeepIfCreatedAsync(Ptr<Component> object, Task<> creation) {
    try {
        co_await creation;
    } catch (const OperationCanceled&) {
        // A cancellation says nothing about the object, so it must reach the caller instead of
        // being logged as a failure.
        throw;
    } catch (const Error& error) {
        // With no object to remove, the error goes on and fails the whole build.
        if (!object)
            throw;
        Log::Error(object->Name() + " is left off the map: " + error.what());
        object->gameObject().Destroy();
    }
}

Task<> MapViewBase::CreateObjectAsync(std::shared_ptr<IMapObjectData> data) {
    // Records of another type are skipped without an error.
    const auto record = std::dynamic_pointer_cast<MapStaticObjectData>(data);
    if (!record)
        return Done();
    const auto object =
        record->LoadObjectBase()->Instantiate(_objectRect.Get()).GetComponent<MapObject<MapStaticObjectData>>();
    return KeepIfCreatedAsync(object, object->ShowAsync(record));
}

Task<> MapViewBase::DrawMapAssetAsync(int mapId) {
    // Pads the id to two digits: 7 becomes "map07".
    const std::string name = Format("map{0:00}", mapId);
    const auto asset = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(name);
    if (!asset)
        throw Error("there is no asset " + name);

    GameObject& map = asset->Instantiate(_objectRect.Get());
    const Vector2 size = map.rect().Size();
    _mapBackImage->SetSprite(map.GetComponent<Image>()->Sprite());
    for (const auto& rect : _resizeRects)
        rect->SetSize(size);
    // A map 1200 high puts the parent of the objects at y = -1200.
    _objectRect->SetAnchoredPosition({0, -size.y});
    // Copies the scenery into the parent of the objects, so that characters can walk behind it.
    for (Transform* part : std::vector(map.transform().Children()))
        part->gameObject().Copy(_objectRect.Get());
    // The instance only served as a source for the sprite, the size and the copies. Left in place,
    // it would be sorted among the objects as well.
    map.Destroy();
}

void MapViewBase::Update() {
    if ((_timeElapsed += Time::Delta()) < SortIntervalSeconds)
        return;
    _timeElapsed = 0;
    SortObjectOrder();
}

void MapViewBase::SortObjectOrder() {
    // Reordering rebuilds the canvas's draw list, and is rarely needed.
    auto objects = GetRectTransforms(*_objectRect);
    if (std::ranges::is_sorted(objects, {}, GetDrawingRank))
        return;
    // Stable, so that objects of equal rank keep their order from one sort to the next.
    std::ranges::stable_sort(objects, {}, GetDrawingRank);
    for (const auto& object : objects)
        object->SetAsLastSibling();
}

void MapViewBase::Centre(Vector2 place) {
    _mapScrollView->Content()->SetPivot(place);
    // The offset is measured at the pivot, so zero brings the chosen place to the content's
    // anchor, whatever the zoom.
    _mapScrollView->Content()->SetAnchoredPosition({});
    _mapZoomDetector->KeepScreenCovered();
}

Vector2 MapViewBase::ToShare(Vector2 position) const {
    const Vector2 size = _mapScrollView->Content()->Size();
    // On a width of 2400, x = 600 gives 0.25. The lower limit of 1 avoids a division by zero while
    // the content has no size.
    return {position.x / std::max(size.x, 1.f), position.y / std::max(size.y, 1.f)};
}

void MapViewBase::MoveTo(Vector2 position, float durationSeconds, float delaySeconds) {
    CancelMoveTo();
    _mapScrollView->StopMovement();
    const Vector2 target = ToShare(position);
    // An immediate move ignores the delay.
    if (durationSeconds <= 0)
        return Centre(target);
    // Jumps to the middle at once, so the view already rests there during the delay.
    Centre(DefaultMapPivot);
    _move = Tween::Between<Vector2>(DefaultMapPivot, target, durationSeconds, [this](Vector2 place) { Centre(place); })
                .SetDelay(delaySeconds)
                .SetEase(Ease::OutQuint)
                .TieTo(*this);
}

void MapViewBase::MoveFromHereTo(Vector2 position, float durationSeconds, Ease ease) {
    CancelMoveTo();
    _mapScrollView->StopMovement();
    const RectTransform& content = *_mapScrollView->Content();
    const auto centre = Canvas::ToLocal({Screen::Size().x / 2, Screen::Size().y / 2}, content);
    // The local point is relative to the pivot, so its share is added to it: a pivot of 0.5 with
    // the screen's centre 240 to the right on a width of 2400 gives 0.6. If the point can't be
    // converted, the move starts from the middle.
    const Vector2 start = centre ? content.Pivot() + ToShare(*centre) : DefaultMapPivot;
    _move = Tween::Between<Vector2>(start, ToShare(position), durationSeconds, [this](Vector2 place) { Centre(place); })
                .SetEase(ease)
                .TieTo(*this);
}

void MapViewBase::ResetZoom() {
    CancelMoveTo();
    _mapZoomDetector->ResetZoom();
}

} // namespace Zav
