/*
 * Downloads a list of files with several workers that share one Batch. DownloadAsync first makes
 * sure that the storage suffices, then starts the workers and checks the batch once per frame
 * until it is done or throws. With a screen, the same check runs in FollowAsync, which also feeds
 * the gauge from the batch's counters. The workers do not depend on the screen, so they go on if
 * it is unloaded.
 */
#include "client/ui/download/DownloadModule.h"

#include "client/api/ApiView.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EventRenewal.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/Term.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/download/DownloadViews.h"
#include "engine/core/Finally.h"
#include "engine/core/Log.h"
#include "engine/storage/Folders.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/storage/Storage.h"
#include "shared/masters/CommonValueMaster.h"

#include <deque>

COMPONENT(Zav::DownloadModule)

namespace Zav {

using Zarodor::AssetManagement::ResourceFile;
using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Input::InputBlockController;

/// The queue and the counters of one download, shared by its workers.
class DownloadModule::Batch : public Retained {
  public:
    Batch(const Files& files, CancellationToken token) : _queue(files.begin(), files.end()), _token(std::move(token)) {
        for (const auto& file : files)
            TotalSize += file.Size;
    }

    int64_t TotalSize = 0;
    int64_t CurrentSize = 0;             ///< of the finished files
    std::vector<float> DownloadingSizes; ///< the bytes received by each worker for its current file

    void Start(int workerCount) {
        // With 0 workers, CheckDone would report success at once although nothing was downloaded.
        _runningWorkers = std::max(1, workerCount);
        // Sized once, before any worker starts, because FetchAsync keeps a reference to its
        // element across the download.
        DownloadingSizes.assign(size_t(_runningWorkers), 0);
        // With 3 files and 8 workers, five find the queue empty and end at once, which leaves 3
        // running.
        for (size_t worker = 0; worker < DownloadingSizes.size(); ++worker)
            WorkAsync(worker).Forget();
    }

    /// Returns whether all workers are done. Throws if one has failed.
    bool CheckDone() const {
        // Checked before the count, so a failure is reported while other workers are still busy
        // with their last file.
        if (_error)
            std::rethrow_exception(_error);
        return _runningWorkers == 0;
    }

  private:
    Task<> WorkAsync(size_t worker) {
        try {
            // The queue has no lock, so the workers must all resume on the same thread. An error
            // of one worker stops the others before their next file.
            while (!_queue.empty() && !_error) {
                const ResourceFile file = std::move(_queue.front());
                _queue.pop_front();
                co_await FetchAsync(file, worker);
                CurrentSize += file.Size;
                // Cancellation takes effect between files; a running download is finished first.
                _token.ThrowIfCanceled();
            }
        } catch (...) {
            // Later errors are dropped, so that the caller sees the first one.
            if (!_error)
                _error = std::current_exception();
        }
        --_runningWorkers;
    }

    Task<> FetchAsync(ResourceFile file, size_t worker) {
        float& received = DownloadingSizes[worker];
        const auto onProgress = [&received, size = float(file.Size)](float share) { received = size * share; };
        const bool isHere = co_await RevisionManager::Instance().DownloadAsync(file.Path, onProgress);
        // Cleared before WorkAsync adds the full size to `CurrentSize`, or the file would count
        // twice.
        received = 0;
        // A path that the server does not list is an error. A listed file that is still absent was
        // skipped, and its size is counted anyway so that the gauge can reach 100%.
        if (!isHere && !RevisionManager::Instance().ServerItems().contains(file.Path))
            throw Error("the server has no file " + file.Path);
        if (!isHere)
            Log::Warning("the player goes on without " + file.Path);
    }

    std::deque<ResourceFile> _queue;
    CancellationToken _token;
    int _runningWorkers = 0;
    std::exception_ptr _error;
};

namespace {

/// Returns the minimum time for which the screen is shown.
float GetWaitMustSecond() {
    // Without a server revision the table is not consulted and 1.5 seconds apply. The value is in
    // hundredths: 250 gives 2.5 seconds.
    const auto row = RevisionManager::Instance().ServerRevision() == 0
                         ? nullptr
                         : CommonValueMaster::GetOrDefault(CommonValueType::LoadingWaitMustSecond);
    return row ? float(row->Value) / 100 : 1.5f;
}

LoadingTipsMaster::Row DrawTip(LoadingTipsTimingCategory timing) {
    const auto fits = [timing](auto type) { return type == timing || type == LoadingTipsTimingCategory::ALL; };
    std::vector<LoadingTipsMaster::Row> tips;
    for (const auto& tip : LoadingTipsMaster::GetList())
        if (IsValidTerm(*tip) && std::ranges::any_of(tip->TimingTypes, fits))
            tips.push_back(tip);
    return Zarodor::Extensions::RandomOrDefault(tips);
}

/// How many more bytes must be free to store this many.
int64_t GetMissingStorage(int64_t bytes) {
    // Storing 300 MB with 120 MB free gives 180 MB; with enough space the result is 0, which ends
    // the caller's loop.
    return std::max<int64_t>(0, bytes - Zarodor::Storage::Storage::GetFreeBytes(Folders::PersistentData().string()));
}

/// Returns true to try again, and false when the player has agreed to return to the title.
Task<bool> AskToFreeStorageAsync(int64_t missingBytes) {
    using enum DefinedGameTextType;
    const auto unblocked = InputBlockController::ReleaseForQuestion();
    const std::string message = Format(StorageNoAvailableSpaceError, std::ceil(ToValueMB(missingBytes)));
    // Declining the first popup leads to a confirmation, and cancelling that one asks the first
    // question again.
    while (!co_await Popup(Error).AskToGoOnAsync(message, ReturnToTitle))
        if (co_await Popup().ShowOkCancelPopupAsync(ReturnToTitleConfirmLong))
            co_return false;
    co_return true;
}

} // namespace

Task<> DownloadModule::DownloadAsync(Files targetFiles, DownloadOptions options) {
    if (targetFiles.empty())
        co_return;
    const auto batch = std::make_shared<Batch>(targetFiles, options.Cancellation);
    // Free space is measured anew after each answer, so trying again without freeing enough brings
    // the question back.
    while (const int64_t missing = GetMissingStorage(batch->TotalSize))
        if (!co_await AskToFreeStorageAsync(missing)) {
            TutorialManager::TutorialStartPhaseInterrupted = true;
            ApiView::Current().ReturnToTitle();
            // Ends the caller's work too, which would otherwise go on as if the files were there.
            throw OperationCanceled();
        }

    // Started before the screen loads, so files already arrive while it fades in.
    batch->Start(options.WorkerCount);
    if (options.ShowUI)
        co_await ShowProgressAsync(batch, options.UIType, options.TipsTiming);
    else
        while (!batch->CheckDone())
            co_await NextFrame();
}

Task<> DownloadModule::ShowProgressAsync(std::shared_ptr<Batch> batch, DownloadUIType uiType,
                                         LoadingTipsTimingCategory tipsTiming) {
    if (RevisionManager::Instance().ServerRevision() == 0)
        uiType = DownloadUIType::Default;
    TextureCache::Instance().ClearAll();
    // The views are selected before the module fades in.
    const auto module = co_await SceneManager::LoadModuleAsync<DownloadModule>([&](DownloadModule& loaded) {
        AndroidBackKey::RegisterPopup(loaded); // so that the key does not leave the covered screen
        PostponeRenewal(loaded);               // nor may a screen load while its tables are missing
        uiType = loaded.ShowViews(uiType, tipsTiming);
        return Done();
    });

    // The cleanup also runs when FollowAsync throws, so a failed download does not leave its
    // screen open. The module can be gone by then, hence the check.
    co_await Finally(module->FollowAsync(batch, uiType), [module](Held) -> Task<> {
        const auto block = InputBlockController::BlockWithUsing();
        TextureCache::Instance().ClearAll();
        if (module)
            co_await SceneManager::UnloadModuleAsync(module);
    });
}

DownloadUIType DownloadModule::ShowViews(DownloadUIType uiType, LoadingTipsTimingCategory tipsTiming) {
    const auto tip = uiType == DownloadUIType::Tips ? DrawTip(tipsTiming) : nullptr;
    // Changed before the views are switched, so that the gauge matches the type that is shown and
    // returned.
    if (uiType == DownloadUIType::Tips && !tip)
        uiType = DownloadUIType::Default;
    _circleGaugeParent->gameObject().SetActive(uiType == DownloadUIType::Default);
    _squareGaugeParent->gameObject().SetActive(uiType != DownloadUIType::Default);
    _unitView->gameObject().SetActive(uiType == DownloadUIType::Unit);
    _characterView->gameObject().SetActive(uiType == DownloadUIType::Character);
    _tipsView->gameObject().SetActive(tip != nullptr);
    if (uiType == DownloadUIType::Unit)
        _unitView->ShowAsync().Forget();
    else if (uiType == DownloadUIType::Character)
        _characterView->ShowAsync().Forget();
    else if (tip)
        _tipsView->SetData(*tip);
    return uiType;
}

Task<> DownloadModule::FollowAsync(std::shared_ptr<Batch> batch, DownloadUIType uiType) {
    const bool isLarge = uiType == DownloadUIType::Default;
    const Ptr<DownloadCircleGaugeModule> gauge = isLarge ? _circleGaugeParent : _squareGaugeParent;
    // The carousels must react to swipes, so input is not blocked; the module's background intercepts touches on the
    // screen below.
    InputBlockController::Handle lifted;
    if (uiType == DownloadUIType::Unit || uiType == DownloadUIType::Character)
        lifted = InputBlockController::ForceReleaseTemporary();

    // Keeps the screen from merely flashing up when the download is short. An error does not wait
    // for this time, since CheckDone throws first.
    const double earliestEnd = Time::RealNow() + GetWaitMustSecond();
    for (int bitIndex = 0;; co_await NextFrame()) {
        // Drawn before the check below, so the finished state is seen before the loop ends.
        // `bitIndex` carries the filled segments from frame to frame.
        if (gauge) // a change of the screen unloads the module, but the download continues
            bitIndex = gauge->ShowCircleGauge(bitIndex, batch->CurrentSize, batch->TotalSize, batch->DownloadingSizes,
                                              isLarge ? 48 : 24);
        if (batch->CheckDone() && Time::RealNow() > earliestEnd)
            break;
    }
}

} // namespace Zav
