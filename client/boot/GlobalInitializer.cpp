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
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/saves/LocalNotificationSaveData.h"
#include "client/ui/characters/ADVUserConfigSaveData.h"
#include "client/ui/characters/Live2DAssetLoader.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/device/OtherPrograms.h"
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
#include "framework/extensions/StringExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/savedata/SaveDataManager.h"
#include "framework/savedata/SaveDataOwner.h"
#include "framework/scene/SceneManager.h"
#include "framework/serializers/JsonUtilitySerializer.h"

namespace Zav {

using namespace Zarodor::AssetManagement;
using Zarodor::Input::InputBlockController;
using Zarodor::SaveData::SaveDataManager;
using Zarodor::SaveData::SaveDataOwner;
using Zarodor::Scene::SceneManager;

namespace {

/// Files that are given up when they cannot be downloaded.
enum class GivenUp { None, Optional, All };

struct FailedDownloads {
    bool isAsking = false;
    GivenUp givenUp{};
};
PerApplication<FailedDownloads> failures;

/// Lets what was missing be requested again.
void ForgetMissingFiles() {
    TextureCache::Instance().ClearAll();
    AssetBundleAssetLoader::Instance()->ClearCacheAll();
}

/// Holds until the player leaves the screen, which may still be about to open.
Task<> GiveUpAsync(GivenUp files) {
    failures->givenUp = files;
    if (files == GivenUp::Optional)
        co_await While(SceneManager::IsLoading);
    const auto screen = SceneManager::CurrentScene();
    const auto isShown = [screen] { return screen && screen == SceneManager::CurrentScene(); };
    co_await While([isShown] { return isShown() && !SceneManager::IsLoading(); });
    ForgetMissingFiles(); // the connection may be back for the next screen
    co_await While(isShown);
    failures->givenUp = GivenUp::None;
    ForgetMissingFiles();
}

/// Returns whether to repeat a download. When many fail at once, the player is asked only once. The game goes on
/// without an optional file; without any other, the player can only return to the title.
Task<bool> AskForRetryAsync(GivenUp files) {
    if (failures->isAsking) {
        co_await While([] { return failures->isAsking; });
        if (failures->givenUp == GivenUp::All)
            throw OperationCanceled(); // the player has chosen to return to the title
    } else if (failures->givenUp < files) {
        failures->isAsking = true;
        const Disposing end = Disposable([] { failures->isAsking = false; });
        const bool canSkip = files == GivenUp::Optional;
        const auto unblocked = InputBlockController::ReleaseForQuestion();
        if (!co_await Popup().AskToGoOnAsync(StatusCodeMessageHelper::GetMessage(RpcResponse::Unavailable),
                                             canSkip ? DefinedGameTextType::Skip
                                                     : DefinedGameTextType::ReturnToTitle)) {
            GiveUpAsync(files).Forget();
            if (!canSkip) {
                ApiView::Current().ReturnToTitle();
                throw OperationCanceled();
            }
        }
    }
    co_return failures->givenUp < files;
}

/// A file of the batch is not optional: a missing table would read as an empty one.
Task<bool> AskForRetryOfFileAsync(Zarodor::Network::RequestException) {
    return AskForRetryAsync(RevisionManager::Instance().NeedsUpdateBatchFiles().empty() ? GivenUp::Optional
                                                                                        : GivenUp::All);
}

/// The player can open it elsewhere.
void ShowUnopened(const std::string& address) {
    const bool isMail = address.starts_with("mailto:");
    const std::string shown = isMail ? address.substr(0, address.find('?')) : address; // without the mail's text
    Popup()
        .ShowOkPopupAsync("No program on this device opens this address:\n" +
                          Zarodor::Extensions::UnableRichText(shown))
        .Forget();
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
    SaveDataOwner::SetCommon<Option, AssistOption, ADVUserConfigSaveData, LocalNotificationSaveData>();

    TextLayout::SetSpriteSource(
        [](const std::string& name) { return AssetStore::BuiltIn()->Load<Sprite>("ui/inline/" + name); });
    FileDownloader::SetRetryConfirm(AskForRetryOfFileAsync);
    RevisionManager::SetRetryConfirm([](auto) { return AskForRetryAsync(GivenUp::All); });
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
    OtherPrograms::Failed().Subscribe(ShowUnopened);
}

} // namespace Zav
