#include "engine/ui/Canvas.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"
#include "framework/assetmanagement/loaders/RawAssetLoader.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// Shows every view of the story engine, with none of the game's own commands.
constexpr const char* Script = R"({ Main
［背景：harbour］
［タイトル：Both Shores］
［サブタイトル：3. The Customary Note］
［ウインドウ作成：box］
［キャラ作成：ilka］
［キャラ表情：ilka、キャラ名：Ilka］
［キャラ作成：bas］
［キャラ表情：bas、キャラ名：Bas、体：2、顔：smile］
［表示：ilka、位置：left］
［表示：bas、位置：right］
［再生ウインドウ：box］
［移動：box、フェード：フェードイン、時間：0.3］
［音Voice：hello］
［話：Bas］
You brought a brass section to a power cut.
That may be the <color=#D9506F>smartest</color> thing anyone did on the ［ferry］.

［ノーマル分岐地点：1］
	［選択肢：Walk］
	［選択肢：Take the tram］
	［選択肢：Wait for the ferry］
	［選択肢：Swim］
［@End：］
［消：ilka＆bas］
［背景：station、演出：ルール画像=wipe、時間：2］
［背景フィルム：セピア］
［画面効果：1、効果名：adv/effect/flash］
［画面効果：0、効果名：adv/effect/vignette］
［画像作成：ticket、画像名：ticket］
［表示：ticket、位置：centre］
［注目：ticket、倍率：3、時間：0.2、固定：1］
［ウインドウアイコン作成：caller、位置：box_corner、キャラ名：Kaz］
［話：］
It has been through the wash.

［消：ticket＆caller］
［オルタナティブ分岐地点：2］
	［選択肢：Wait. Get me Nerys on the radio.］
	［選択肢：Send them home on the tram.］
［@End：］
［話：Skipper］
About noon.

［オルタナティブエンド：The Sensible Thing］
})";

} // namespace

PREVIEW(StoryEngine) {
    using namespace Zarodor::ADV;
    using namespace Zarodor::AssetManagement;
    ADVAssetLoader::SetLoader(std::make_shared<MultiAssetLoader>(std::vector<std::shared_ptr<IAssetLoader>>{
        std::make_shared<RawAssetLoader>("adv/ondemand/scenario/preview.txt", std::string(Script)),
        std::make_shared<DownloadInterceptEncryptedPersistentFileAssetLoader>(""),
        AssetBundleAssetLoader::Instance()}));
    Canvas::Of(Preview::Stage())->SetSortingOrder(0); // a story lies over screens, but under the stage of previews
    ADVInstanceManager::PlayAdvAsync("preview").Forget();
    co_return;
}

} // namespace Zav
