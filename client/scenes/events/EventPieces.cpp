/*
 * Loads a template of pictures and hands its children to a back and a front container.
 */
#include "client/scenes/events/EventPieces.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

namespace Zav {

Task<> LoadTopPiecesAsync(std::string path, Ptr<Transform> back, Ptr<Transform> front) {
    if (path.empty())
        co_return;
    const auto asset = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(path);
    // The containers are checked after the wait, since the screen may have been closed meanwhile.
    if (!asset || !back || !front)
        co_return;
    GameObject& pieces = asset->Instantiate(back.Get());
    // Iterates over a copy, because `SetParent` changes the list of children.
    for (Transform* piece : std::vector(pieces.transform().Children()))
        piece->SetParent((ContainsIgnoringCase(piece->gameObject().Name(), "front") ? front : back).Get(), Keep::Local);
    // Only the emptied root is left by now.
    pieces.Destroy();
}

} // namespace Zav
