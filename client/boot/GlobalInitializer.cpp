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
#include "framework/serializers/JsonUtilitySerializer.h"

namespace Zav {

using namespace Zarodor::AssetManagement;
using Zarodor::SaveData::SaveDataManager;

namespace {

/// Downloads are retried until they succeed. When many fail at once, the player is asked only once.
Task<bool> AskForRetryAsync(Zarodor::Network::RequestException) {
    static bool isAsking = false;
    if (isAsking) {
        co_await While([] { return isAsking; });
        co_return true;
    }
    struct Asking {
        Asking() { isAsking = true; }
        ~Asking() { isAsking = false; }
    } asking;
    auto blocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(StatusCodeMessageHelper::GetMessage(RpcResponse::Unavailable),
                                      DefinedGameTextType::Retry);
    co_return true;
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
