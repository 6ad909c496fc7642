#include "client/boot/GlobalInitializer.h"

#include "client/api/ApiClient.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/reports/ErrorLogGenerator.h"
#include "client/app/textures/TextureCache.h"
#include "client/boot/GameApiView.h"
#include "client/boot/LocalErrors.h"
#include "client/ui/characters/Live2DAssetLoader.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/draw/Screen.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "engine/storage/Folders.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/TextLayout.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/assetmanagement/FileDownloader.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"
#include "framework/crypto/CryptoManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/savedata/SaveDataManager.h"
#include "framework/scene/SceneManager.h"
#include "framework/serializers/JsonUtilitySerializer.h"

namespace Zav {

using namespace Zarodor::AssetManagement;
using Zarodor::SaveData::SaveDataManager;
using Zarodor::Scene::SceneManager;

namespace {

struct FailedDownloads {
    bool isAsking = false;
    bool areSkipped = false;
};
PerApplication<FailedDownloads> failures;

/// Gives up all files that cannot be downloaded, until the player opens another screen.
Task<> SkipFailedDownloadsAsync() {
    failures->areSkipped = true;
    co_await While(
        [screen = SceneManager::CurrentScene()] { return screen && screen == SceneManager::CurrentScene(); });
    failures->areSkipped = false;
    TextureCache::Instance().ClearAll(); // it would not request a missing picture again
}

/// Returns whether to repeat a download. When many fail at once, the player is asked only once.
Task<bool> AskForRetryAsync(Zarodor::Network::RequestException) {
    if (failures->isAsking) {
        co_await While([] { return failures->isAsking; });
        co_return !failures->areSkipped;
    }
    if (failures->areSkipped)
        co_return false;
    failures->isAsking = true;
    const Disposing end = Disposable([] { failures->isAsking = false; });
    const auto blocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    if (co_await Popup().ShowOkCancelPopupAsync(StatusCodeMessageHelper::GetMessage(RpcResponse::Unavailable),
                                                DefinedGameTextType::Skip, DefinedGameTextType::Retry))
        co_return true;
    SkipFailedDownloadsAsync().Forget();
    co_return false;
}

} // namespace

void GlobalInitializer::Initialize() {
    Background::Run("libraries whose first use is slow", [] {
        PrepareLineBreaks();
        Zarodor::Crypto::RandomBytes(1);
    }).Forget();
    AssetStore::BuiltIn()->Load<Template>("ui/GlobalObjects")->Instantiate();

    MasterLoader::SetDirectoryName("Master/");
    SaveDataManager::SetCipherFromConfig();
    SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();

    TextLayout::SetSpriteSource(
        [](const std::string& name) { return AssetStore::BuiltIn()->Load<Sprite>("ui/inline/" + name); });
    FileDownloader::SetRetryConfirm(AskForRetryAsync);
    RevisionManager::SetRetryConfirm(AskForRetryAsync);
    RevisionManager::Create();
    const std::weak_ptr bundles = AssetBundleAssetLoader::Create(std::make_shared<EncryptedAssetBundleCache>());
    Zarodor::Addons::Live2D::Live2DAssetLoader::SetLoader(bundles.lock());
    // These types log a line per command.
    Zarodor::ADV::ADVDebugLog::SkipEditorLogType = {Zarodor::ADV::ADVDebugLog::LogType::Default};
    Zarodor::ADV::ADVAssetLoader::SetLoader(
        std::make_shared<MultiAssetLoader>(std::vector<std::shared_ptr<IAssetLoader>>{
            std::make_shared<EncryptedFileAssetLoader>("file://" + Folders::PersistentData().string() + "/"),
            bundles.lock()}));
    // Clearing the tables also clears the textures and the tables of stories.
    MasterLoader::OnClearCacheAll([bundles] {
        Zarodor::ADV::ADVTable::ClearInitializedFlag();
        TextureCache::Instance().ClearAll();
        if (auto loader = bundles.lock())
            loader->ClearCacheAll();
    });

    Screen::SetFrameRate(60);
    ApiView::SetCurrent(std::make_shared<GameApiView>());
    Scheduler::SetUnobservedErrorHandler([](std::exception_ptr error) {
        try {
            std::rethrow_exception(error);
        } catch (const DestroyedError& destroyed) { // the player has left the screen that was still at work
            return Log::Warning(destroyed.what());
        } catch (...) {
            Log::Unhandled(error);
        }
        ApiClient::ShowUnhandled(error);
        ShowLocalError(error);
    });
    ErrorLogGenerator::StartErrorLogging();
    AndroidBackKey::Initialize();
    DeepLinkManager::Initialize();
}

} // namespace Zav
