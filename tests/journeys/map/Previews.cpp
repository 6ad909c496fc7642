/*
 * Opens the popup that asks where to go from a map object, with one Tower destination and one of
 * type None.
 */
#include "client/scenes/map/objects/MapObjectBehaviour.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(MapLoadSceneSelectPopup) {
    using Type = MapObjectBehaviour::LoadSceneType;
    const std::vector<MapObjectBehaviour::LoadSceneData> destinations{{Type::Tower, 1}, {Type::None, 0}};
    const auto popup = co_await PopupCreator::CreateAsync<MapLoadSceneSelectPopup>();
    // Not awaited, so the preview ends while the popup stays open.
    popup->ShowAsync("Where to?", destinations).Forget();
}

} // namespace Zav
