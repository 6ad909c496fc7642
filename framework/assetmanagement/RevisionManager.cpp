/*
 * Compares the server's list with the downloads recorded on this device, deletes what differs and
 * fetches what is missing. A reported revision leads to `UpdateServerItemsAsync`, which replaces
 * the list, drops outdated files and computes the batch. `DownloadAsync` records each finished
 * file, and `OnBatchDownloadCompleted` records the list's own entry last, so `AppliedRevision`
 * tells whether a batch was completed. Nothing here locks the manager's state, and a `co_await`
 * may let another call replace the list, so entries are looked up again after waiting.
 */
#include "framework/assetmanagement/RevisionManager.h"

#include "engine/core/Background.h"
#include "engine/core/Disposable.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/net/Downloader.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/assetmanagement/FileDownloader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/network/RequestRetry.h"

namespace Zarodor::AssetManagement {
namespace {

// Shared, so that `RefetchAsync` can keep its manager alive while waiting, even if `Create`
// installs another.
std::shared_ptr<RevisionManager> instance;
Network::RetryConfirmErrorHandler retryConfirm;

/// Reads the server's list, without paths that lead out of the download folder.
ResourceList ReadServerItems(const std::filesystem::path& file, const std::filesystem::path& localPath) {
    ResourceList items = ReadResourceList(file);
    // Paths are copied and erased after the loop, because erasing the visited entry would disturb
    // the iteration. A refused path costs only its own entry.
    std::vector<std::string> refused;
    for (auto& [path, item] : items) {
        try {
            PathInside(localPath, path);
        } catch (const Error& error) {
            Log::Error(std::string("the server's list of files: ") + error.what());
            refused.push_back(path);
        }
    }
    for (const std::string& path : refused)
        items.erase(path);
    return items;
}

} // namespace

RevisionManager& RevisionManager::Create(GetAssetBaseUrlDelegate getAssetBaseUrl, std::filesystem::path localPath) {
    if (localPath.empty())
        localPath = Folders::PersistentData();
    instance.reset(new RevisionManager(std::move(getAssetBaseUrl), std::move(localPath)));
    return *instance;
}

RevisionManager& RevisionManager::Instance() {
    if (!instance)
        throw Error("files are requested before there is a revision manager");
    return *instance;
}

void RevisionManager::SetRetryConfirm(Network::RetryConfirmErrorHandler handler) { retryConfirm = std::move(handler); }

// `_downloadedItems` is built from `_fileName` and `_localPath`, so both must stay declared before
// it in the class.
RevisionManager::RevisionManager(GetAssetBaseUrlDelegate getAssetBaseUrl, std::filesystem::path localPath)
    : _fileName(ResourceListPath()), _localPath(std::move(localPath)), _getAssetBaseUrl(std::move(getAssetBaseUrl)),
      _downloadedItems(_localPath / _fileName) {
    if (!_getAssetBaseUrl)
        _getAssetBaseUrl = [](std::string baseUrl, uint32_t) { return baseUrl; };
}

// ---- the server's list

void RevisionManager::UpdateFilter(std::function<bool(const std::string& path)> filter) {
    _filter = std::move(filter);
    // Makes the next report fetch the list even if its revision is already applied.
    _resourceListInitialized = false;
}

Task<> RevisionManager::UpdateServerRevisionAsync(uint32_t serverRevision) {
    _serverRevision = serverRevision;

    // Several responses may report a new revision while the list is loading. They share that request, unless it started
    // before the reported revision existed.
    const bool waits = _isFetching;
    while (_isFetching)
        co_await NextFrame();
    // Suppose a fetch for revision 7 is running when 7 and 8 are reported. Afterwards the call for
    // 7 returns, and the call for 8 fetches again. If the fetch failed, `_resourceListInitialized`
    // is false and the waiting call tries itself.
    if (_resourceListInitialized &&
        (AppliedRevision() >= serverRevision || (waits && _fetchedRevision >= serverRevision)))
        co_return;

    // No `co_await` lies between leaving the loop above and this line, so only one of several
    // waiting calls gets through.
    _isFetching = true;
    // Also runs when the fetch throws or is cancelled; otherwise later calls would wait forever.
    const Disposing fetched = Disposable([this] { _isFetching = false; });
    _fetchedRevision = serverRevision;
    _resourceListInitialized = false;
    _resourceListInitialized = co_await UpdateServerItemsAsync();
}

Task<bool> RevisionManager::UpdateServerItemsAsync() {
    const std::string name = ToEncryptedPath(_fileName), url = CurrentAssetBaseUrl() + name;
    const auto file = Folders::TemporaryCache() / name;
    // The address is captured by value, so retries keep asking for the same one even if a newer
    // revision is reported meanwhile.
    const auto fetch = [=, token = _closing.Token()] { return Downloader::Download(url, file, {}, token); };
    if (!co_await Network::RequestWithRetryAsync(fetch, retryConfirm))
        co_return false;
    // The job works on copies of the paths and touches no member. Lookups use the old list until
    // the new one is complete.
    _serverItems =
        co_await Background::Run(name, [file, localPath = _localPath] { return ReadServerItems(file, localPath); });
    // Runs after the new list is in place. An entry at revision 4 or 6 is deleted when the list
    // says 5. The list's own entry skips the size check, because its local file holds this
    // device's records. Dropping that entry sets `AppliedRevision` to -1 until the batch is
    // completed.
    DeleteFiles([this](const std::string& path, int revision) {
        const ServerItem* item = FindServerItem(path);
        // A newer file comes from another server.
        return !item || revision != item->Revision || (path != _fileName && !HasListedSize(path, *item));
    });
    _needsUpdateBatchFiles = GetUpdateBatchFiles(_filter);
    co_return true;
}

const ServerItem* RevisionManager::FindServerItem(const std::string& path) const {
    return Extensions::GetOrNull(_serverItems, path);
}

bool RevisionManager::IsCurrent(const std::string& path, const ServerItem& item) const {
    // A higher local revision also counts as current here; removing such files is left to the
    // comparison in `UpdateServerItemsAsync`.
    auto found = DownloadedItems().find(path);
    return found != DownloadedItems().end() && found->second >= item.Revision;
}

bool RevisionManager::HasListedSize(const std::string& path, const ServerItem& item) const {
    std::error_code missing;
    const auto file = FileOf(path);
    // On failure `file_size` returns the largest `uintmax_t`, which a listed size of -1 would
    // equal, so the error code is tested as well.
    if (file_size(file, missing) == uintmax_t(item.Size) && !missing)
        return true;
    Log::Warning(file.string() + (missing ? " is missing" : " has the wrong size") + "; it will be downloaded again");
    return false;
}

std::vector<ResourceFile>
RevisionManager::GetUpdateBatchFiles(const std::function<bool(const std::string& path)>& filter) const {
    // Tests only whether a path is recorded, not its revision. That suffices after
    // `UpdateServerItemsAsync` has removed the records of outdated files.
    std::vector<ResourceFile> files;
    for (const auto& [path, item] : _serverItems)
        if (!DownloadedItems().contains(path) && !ContainsIgnoringCase(path, "ondemand") && (!filter || filter(path)))
            files.push_back({path, item.Size});
    return files;
}

std::vector<ResourceFile> RevisionManager::GetNeedsDownloadFiles(const std::vector<std::string>& paths) const {
    std::vector<ResourceFile> files;
    for (const std::string& path : paths)
        if (const ServerItem* item = FindServerItem(path); item && !IsCurrent(path, *item))
            files.push_back({path, item->Size});
    return files;
}

void RevisionManager::OnBatchDownloadCompleted() {
    // A newer list may have arrived meanwhile, with files that were not in the batch.
    _needsUpdateBatchFiles = GetUpdateBatchFiles(_filter);
    // The list's own entry is not recorded before the end of this method, so it would keep the
    // batch from ever being empty.
    std::erase_if(_needsUpdateBatchFiles, [this](const ResourceFile& file) { return file.Path == _fileName; });
    const ServerItem* list = FindServerItem(_fileName);
    if (!list || !_needsUpdateBatchFiles.empty())
        return;
    _downloadedItems.Add(_fileName, list->Revision);
    _downloadedItems.Save();
}

bool RevisionManager::IsForceCacheClear(uint32_t newServerRevision) const {
    // Without an applied list the revision is -1 and the answer is false. With 5 applied and 7
    // reported it is true, unless the player is already being asked.
    return !NeedsForceCacheClear && AppliedRevision() > 0 && AppliedRevision() < newServerRevision;
}

// ---- files

std::filesystem::path RevisionManager::FileOf(const std::string& path) const {
    return PathInside(_localPath, ToEncryptedPath(path));
}

Stream<bool> RevisionManager::IsDownloading() const {
    // Counting keeps the value true when one of two parallel downloads ends.
    return _downloadingCount.Select([](int count) { return count > 0; });
}

Task<bool> RevisionManager::DownloadAsync(std::string path, std::function<void(float)> onProgress) {
    // The list's own entry appears in the batch but needs no transfer; `OnBatchDownloadCompleted`
    // records it.
    if (path == _fileName)
        co_return true;
    // A loop, because another waiting call may resume first and start a new download of the same
    // path.
    while (_loadings.contains(path))
        co_await _loadings.at(path);
    const ServerItem* item = FindServerItem(path);
    // A recorded file that has vanished from disk is fetched again. An unlisted path returns
    // false.
    if (!item || (IsCurrent(path, *item) && exists(FileOf(path))))
        co_return item != nullptr;

    _loadings.try_emplace(path);
    _downloadingCount.SetValue(_downloadingCount.Value() + 1);
    const Disposing end = Disposable([this, path] {
        _downloadingCount.SetValue(_downloadingCount.Value() - 1);
        // The entry leaves the map before its waiters are woken, so they no longer find it, while
        // the extracted node keeps the completion alive during `Set`.
        _loadings.extract(path).mapped().Set();
    });
    co_return co_await TransferAsync(path, std::move(onProgress));
}

Task<bool> RevisionManager::TransferAsync(std::string path, std::function<void(float)> onProgress) {
    const auto file = FileOf(path);
    while (const ServerItem* item = FindServerItem(path)) {
        // Copied, because `item` may dangle once the wait below lets a new list arrive.
        const int revision = item->Revision;
        const std::string address = CurrentAssetBaseUrl();
        if (!co_await FileDownloader::DownloadAsync(address + ToEncryptedPath(path), file, onProgress,
                                                    IsPlain(path) ? nullptr : &AssetDecrypter::Check, _closing.Token()))
            co_return false;
        // If another list arrived during the download, it is unclear which version the file has.
        item = FindServerItem(path);
        // If the list moved from revision 5 to 6 during the transfer, the file is not recorded and
        // the loop fetches it again.
        if (item && item->Revision == revision && CurrentAssetBaseUrl() == address) {
            _downloadedItems.Add(path, revision);
            co_return true;
        }
    }
    std::filesystem::remove(file); // the server no longer lists it
    co_return false;
}

bool RevisionManager::IsNotExistsDownloadedFileAndUpdateList(const std::string& path) {
    if (exists(_localPath / path))
        return false;
    const ServerItem* item = FindServerItem(path);
    if (!item || !IsCurrent(path, *item))
        return false;
    // Without its record the file no longer counts as current, so `GetNeedsDownloadFiles` returns
    // it again.
    _downloadedItems.Remove(path);
    return true;
}

std::optional<std::string> RevisionManager::Forget(const std::filesystem::path& file) {
    // Turns a file on disk back into its key: "a/b.bin.enc" below the download folder becomes
    // "a/b.bin". Plain files keep their whole name, as in `ToEncryptedPath`.
    std::string path = file.lexically_normal().lexically_relative(_localPath.lexically_normal()).generic_string();
    if (!IsPlain(path) && path.ends_with(".enc"))
        path.resize(path.size() - std::string_view(".enc").size());
    // A file may be reported twice. The second time its record is gone, but the path is still
    // returned if the server lists it, so `RefetchAsync` can proceed.
    if (!DownloadedItems().contains(path))
        return FindServerItem(path) ? std::optional(path) : std::nullopt;

    // The file stays until it is replaced, because a missing table would read as an empty one.
    _downloadedItems.Remove(path);
    _needsUpdateBatchFiles = GetUpdateBatchFiles(_filter);
    try {
        _downloadedItems.Save();
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    return path;
}

void ReportDamagedFile(std::filesystem::path file) {
    Background::Deliver([file = std::move(file)] {
        // Checked on delivery, because the manager may not exist yet or may have been replaced
        // since the report.
        if (instance)
            instance->Forget(file);
    });
}

Task<bool> RefetchAsync(DamagedFileError damage) {
    const auto manager = instance;
    const auto path = manager ? manager->Forget(damage.File()) : std::nullopt;
    if (!path)
        co_return false;
    Log::Warning(std::string(damage.what()) + "; downloading it again");
    co_return co_await manager->DownloadAsync(*path);
}

void RevisionManager::DeleteFiles(const std::function<bool(const std::string& path, int revision)>& predicate) {
    // Collected first, because removing records while iterating over them would invalidate the
    // loop.
    std::vector<std::string> paths;
    for (const auto& [path, revision] : DownloadedItems())
        if (predicate(path, revision))
            paths.push_back(path);
    if (paths.empty())
        return;

    // Saves the list before deleting files, because it must never name a missing file. If the disk is too full for
    // that, the files are deleted first.
    for (const std::string& path : paths)
        _downloadedItems.Remove(path);
    try {
        _downloadedItems.Save();
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    for (const std::string& path : paths) {
        // Caught for each path, so one file that cannot be deleted does not keep the others.
        try {
            if (!MoveFolderAside(FileOf(path)))
                std::filesystem::remove(FileOf(path));
        } catch (const std::exception& error) {
            Log::Error(std::string("cannot delete a downloaded file: ") + error.what());
        }
    }
    // The second attempt, now that deleting may have freed space. Its error is not caught and
    // reaches the caller.
    if (!_downloadedItems.IsSaved())
        _downloadedItems.Save();
}

void RevisionManager::DeleteResourceList() {
    std::error_code error;
    std::filesystem::remove(_localPath / _fileName, error); // first, for the reason given in `DeleteFiles`
    // Moving a folder takes no time, but deleting hundreds of files takes longer than a frame.
    const std::filesystem::path deleted = Folders::TemporaryCache() / "deleted";
    std::filesystem::create_directory(deleted, error);
    for (const auto& entry : std::filesystem::directory_iterator(_localPath, error)) {
        // Entries whose names start with the reserved name are kept.
        if (entry.path().filename().native().starts_with(Folders::ReservedName))
            continue;
        std::filesystem::rename(entry, deleted / entry.path().filename(), error);
        // A successful `remove_all` resets `error`, so the message below appears only when both
        // ways failed.
        if (error) // left over from a program that was killed, or on another disk
            std::filesystem::remove_all(entry, error);
        if (error)
            Log::Error("cannot delete " + entry.path().string() + ": " + error.message());
    }
    Background::Start([deleted] {
        std::error_code ignored;
        std::filesystem::remove_all(deleted, ignored);
    });
    // Empties the records in memory too, so every listed file counts as missing.
    _downloadedItems.Clear();
}

} // namespace Zarodor::AssetManagement
