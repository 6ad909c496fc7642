/*
 * Checks that a design is loaded from a downloaded bundle if one has it, and that the first design
 * stands in otherwise.
 */
#include "client/live/notes/Designs.h"

#include "client/live/notes/NoteLine.h"
#include "engine/scene/PackedFiles.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;
using DesignsTest = GameFixture;

TEST_F(DesignsTest, ComeFromBundlesAndFallBackToTheFirst) {
    BundleWriter bundle;
    bundle.Add("Assets/AssetBundles/slide_line_07.scene", "Downloaded  at=[0, 0, 0]\n    @NoteLine\n");
    const AssetBundleList list{{"lines", {.Assets = {"slide_line_07.scene"}}}};
    AddDownload(AssetBundleAssetLoader::ToDownloadPath("lines"), bundle.Pack());
    AddDownload(AssetBundleAssetLoader::ToDownloadPath("files.msgpack"), ToMessagePack(list));

    const auto nameOf = [&](int design) {
        return Run(LoadDesignAsync("slide_line_", design, ClassOf<NoteLine>()))->Instantiate().Name();
    };
    // Design 6 asks for slide_line_07, as the file numbers start at one. Design 7 would need 08,
    // which is not in the list.
    EXPECT_EQ(nameOf(6), "Downloaded");
    EXPECT_EQ(nameOf(7), "SlideLine");
}

} // namespace
} // namespace Zav
