#include "client/scenes/title/tutorial/TutorialFlows.h"

#include "client/api/ActionLog.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/tutorial/NameInputPopup.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/menu/InGameQualityPopup.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "framework/assetmanagement/RevisionManager.h"

namespace Zav {
namespace {

struct BackgroundDownload {
    CancellationSource canceller;
    bool isRunning = false;
};
PerApplication<BackgroundDownload> download;

void LogAction(TutorialActionType action, int property = 0) {
    TutorialActionId::SendTutorialActionAsync(action, property).Forget();
}

bool IsInBeginning(TutorialPhase phase) {
    return IsTutorialVersion1(phase) ? phase < TutorialPhase::FinishBeginning
                                     : IsTutorialVersion2(phase) && phase < TutorialPhase::FinishBeginningVersion2;
}

Task<> DownloadInBackgroundAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) {
    download = {.isRunning = true};
    std::exception_ptr error;
    try {
        co_await DownloadModule::DownloadAsync(std::move(files), 1, false, download->canceller.Token());
    } catch (...) {
        error = std::current_exception();
    }
    download->isRunning = false;
    if (error)
        std::rethrow_exception(error);
}

Task<> OfferDownloadAsync() {
    auto files = Zarodor::AssetManagement::RevisionManager::Instance().GetUpdateBatchFiles();
    int64_t bytes = 0;
    for (const auto& file : files)
        bytes += file.Size;
    if (bytes == 0)
        co_return;
    const bool isAccepted = co_await Popup().ShowOkCancelPopupAsync(
        Format(DefinedGameTextType::DownloadDataDuringTutorial, ToMB(bytes)), DefinedGameTextType::Later);
    LogAction(TutorialManager::IsTutorialV1() ? TutorialActionType::PlayTutorialWithDownload
                                              : TutorialActionType::PlayTutorialWithDownloadV2,
              isAccepted ? 0 : 1);
    if (!isAccepted)
        co_return;
    co_await TutorialFlows::StopDownloadAsync();
    DownloadInBackgroundAsync(std::move(files)).Forget();
}

Task<> InputNameAsync() {
    auto popup = co_await PopupCreator::CreateAsync<NameInputPopup>();
    co_await popup->ShowAsync();
    LogAction(TutorialActionType::SetUserNameV2);
    if (*TutorialManager::TutorialStartPhaseInterrupted)
        co_return;
    auto quality = co_await PopupCreator::CreateAsync<InGameQualityPopup>();
    co_await quality->ShowAsync();
    NotBuilt("the tutorial's first story");
}

Task<> ResumeAsync(TutorialPhase phase) {
    using enum TutorialPhase;
    switch (phase) {
    case Start:
    case StartVersion2:
        return InputNameAsync();
    case FinishNameInput:
    case FinishNameInputVersion2:
        NotBuilt("the tutorial's first story");
    case FinishLive:
        NotBuilt("OnFinishLiveV1Async");
    case FinishGacha:
    case FinishChangeDeck:
        NotBuilt("BeginnersMissionPresenter");
    case StartClub:
    case FinishCustomize:
    case FinishSetlist:
        NotBuilt("ClubPresenter");
    case FinishUnitMatchingVersion2:
        NotBuilt("OpenTutorialGachaV2Async");
    case FinishGachaVersion2:
        NotBuilt("OpenTutorialLiveV2Async");
    case FinishLiveResultVersion2:
        NotBuilt("FinishBeginningV2Async");
    default:
        return SceneManager::LoadSceneAsync<HomePresenter>();
    }
}

} // namespace

Task<> TutorialFlows::StartGameAsync() {
    RemoteNotificationManager::Initialize();
    TutorialManager::TutorialStartPhaseInterrupted = false;
    if (TutorialManager::IsTutorialInProgress()) {
        if (TutorialManager::IsTutorialV2())
            LogAction(TutorialActionType::StartTutorialV2);
        TutorialManager::FirstTutorialPlayedOnCurrentSession = true;
    }
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (IsInBeginning(phase))
        co_await OfferDownloadAsync();
    co_await ResumeAsync(phase);
}

Task<> TutorialFlows::StopDownloadAsync() {
    if (!download->isRunning)
        co_return;
    download->canceller.Cancel();
    co_await While([] { return download->isRunning; });
}

} // namespace Zav
