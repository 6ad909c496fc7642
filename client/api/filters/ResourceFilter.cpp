#include "client/api/filters/ResourceFilter.h"

#include "client/api/ApiView.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

using Zarodor::AssetManagement::MasterLoader;
using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Input::InputBlockController;

namespace {

/// The call may belong to a screen that loads, and blocks input.
Task<> TellPlayerAsync(std::string message) {
    const auto unblocked = InputBlockController::ReleaseForQuestion();
    co_await ApiView::Current().ShowMessageAsync(std::move(message), "OK");
}

} // namespace

Task<RpcResponse> ResourceFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    RpcResponse response = co_await next();
    if (request->Method.IsQuiet || _reported.ResourceRevision == 0 || _isUpdating)
        co_return response; // the download screen makes calls itself, which must not start another update

    _isUpdating = true;
    const Disposing end = Disposable([this] { _isUpdating = false; });
    try {
        co_await UpdateAsync();
    } catch (const OperationCanceled&) { // the player is on the way to the title
        _onLeave();
        throw;
    }
    co_return response;
}

Task<> ResourceFilter::UpdateAsync() {
    // The player may return to the title during each wait, and connect anew. The files are then another filter's task.
    RevisionManager& manager = RevisionManager::Instance();
    const auto pin = manager.shared_from_this();
    const auto throwIfReplaced = [&manager] {
        if (&manager != &RevisionManager::Instance())
            throw OperationCanceled();
    };
    if (manager.IsForceCacheClear(_reported.ForceCacheClearRevision)) {
        co_await TellPlayerAsync(ToText(DefinedGameTextType::ForceCacheClear));
        RevisionManager::NeedsForceCacheClear = true; // the title clears the cache
        ApiView::Current().ReturnToTitle();
        throw OperationCanceled();
    }
    try {
        auto block = InputBlockController::BlockWithUsing();
        co_await manager.UpdateServerRevisionAsync(_reported.ResourceRevision);
    } catch (const OperationCanceled&) {
        throw;
    } catch (const Error& error) {
        Log::Error(std::string("the server's file list cannot be used: ") + error.what());
        co_return; // the call itself succeeded
    }
    throwIfReplaced();
    auto files = manager.NeedsUpdateBatchFiles();
    if (files.empty())
        co_return;
    int64_t bytes = 0;
    for (const auto& file : files)
        bytes += file.Size;
    if (bytes > QuietBytes)
        co_await TellPlayerAsync(Format(DefinedGameTextType::NewDataSize, double(bytes) / 1024 / 1024));
    throwIfReplaced();
    co_await ApiView::Current().DownloadAsync(std::move(files));
    throwIfReplaced();
    manager.OnBatchDownloadCompleted();
    MasterLoader::ClearCacheAll();
}

std::string ResourceFilter::AssetBaseUrl(const std::string& resourceUrl) const {
    const std::string folder = resourceUrl + (resourceUrl.ends_with('/') ? "" : "/");
    return _reported.ResourceHash.empty() ? folder : folder + _reported.ResourceHash + "/";
}

} // namespace Zav
