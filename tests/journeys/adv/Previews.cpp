/*
 * Plays story scripts that are written out as strings. Each preview hands its script to
 * PlayScriptAsync, which serves it through a loader as if it were the file of a scenario named
 * preview, and then starts that scenario. The loader has to be set first, because the story is
 * started by name and is not handed the text itself.
 */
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

// Takes the script by value, so the coroutine owns its copy. With no co_await in the body, the
// co_return at the end is what makes this a coroutine.
static Task<> PlayScriptAsync(std::string script) {
    using namespace Zarodor::ADV;
    using namespace Zarodor::AssetManagement;
    // The path of the raw loader ends in the name that PlayAdvAsync gets below; change one and the
    // other must follow.
    ADVAssetLoader::SetLoader(std::make_shared<MultiAssetLoader>(std::vector<std::shared_ptr<IAssetLoader>>{
        std::make_shared<RawAssetLoader>("adv/ondemand/scenario/preview.txt", script),
        std::make_shared<DownloadInterceptEncryptedPersistentFileAssetLoader>(""),
        AssetBundleAssetLoader::Instance()}));
    Canvas::Of(Preview::Stage())->SetSortingOrder(0); // a story lies over screens, but under the stage of previews
    // Not awaited: the preview's task is done once the story has been started, not when it ends.
    ADVInstanceManager::PlayAdvAsync("preview").Forget();
    co_return;
}

PREVIEW(StoryEngine) { return PlayScriptAsync(Script); }

/// What the game adds to the stage.
PREVIEW(StoryStage) {
    // The raw string ends at a closing bracket followed directly by a quote, so the brackets of
    // (-1, -0.4) may stand in the script, but that pair may not.
    return PlayScriptAsync(R"({ Main
［ウインドウ作成：box］
［再生ウインドウ：box］
［移動：box、フェード：フェードイン、時間：0.3］
［背景Zav：card_chara_000070001_0］
［画面フィルム表示：listeners、レイヤー：BeforeCharacter］
［待：4］
A card as the background, and the listeners.

［画面フィルム非表示：listeners］
［スライド背景表示：station、位置XY：(-1, -0.4)、拡大度：アップ］
［透過レイヤー：rain、cut、front］
［Live2Dキャラ作成Zav：Kaz］
［Live2Dキャラ表示：Kaz、位置：右、拡大度：アップ］
［画像キャラ作成：Teo、キャラ名：adv/mini/teo］
［画像キャラ表示：Teo、位置：主人公左、アニメーション：dance］
［移動：everyone、To：-160、時間：0.2］
［漫符表示：Teo、スタイル：music］
A close shot in the rain, and a small figure.

［画面フィルム表示：fog、レイヤー：BeforeCharacter、終了待ち：1］
［透過文字レイヤー：logo、shrink_in、caption、0.4］
Fog, and lettering.
})");
}

} // namespace Zav
