/*
 * Loads a map's background and puts it in place of the previous one. The old background stays
 * until loading has ended; it is then removed even if nothing was found, so a wrong map's picture
 * is never left standing.
 */
#include "client/scenes/sugoroku/board/SugorokuMapBackgroundView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

COMPONENT(Zav::SugorokuMapBackgroundView)

namespace Zav {

Task<> SugorokuMapBackgroundView::LoadBackgroundAsync(std::string assetName) {
    const auto asset = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
        assetName.empty() ? DefaultBackgroundName : assetName);
    if (!IsAlive()) // the screen could not be opened
        co_return;
    DestroyChildren(*_mapBackgroundTransform);
    if (asset)
        asset->Instantiate(_mapBackgroundTransform.Get());
}

} // namespace Zav
