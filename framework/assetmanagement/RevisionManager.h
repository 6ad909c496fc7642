#pragma once
#include "engine/core/Stream.h"
#include "framework/assetmanagement/LocalResourceList.h"
#include "framework/assetmanagement/ResourceList.h"
#include "framework/network/RequestException.h"

#include <unordered_map>

namespace Zarodor::AssetManagement {

/// A file that is to be downloaded.
struct ResourceFile {
    std::string Path;
    int Size = 0; ///< bytes

    bool operator==(const ResourceFile&) const = default;
};

/// Keeps this device's downloaded files in sync with the server, by revision.
///
/// Every response carries the server's resource revision. When it changes, the new list is fetched: outdated files are
/// deleted immediately, and the missing start-up files form the next batch. Files with "ondemand" in their path are
/// downloaded when first requested.
class RevisionManager : public Retained {
  public:
    /// Returns the base URL for file names, with a trailing slash.
    using GetAssetBaseUrlDelegate = std::function<std::string(std::string baseUrl, uint32_t revision)>;

    /// Creates the manager that `Instance` returns from now on. Files go to the download folder, or to `localPath`.
    static RevisionManager& Create(GetAssetBaseUrlDelegate getAssetBaseUrl = {}, std::filesystem::path localPath = {});
    static RevisionManager& Instance();

    /// Sets the handler that decides whether to retry fetching the server's list; without one, the first failure is
    /// final.
    static void SetRetryConfirm(Network::RetryConfirmErrorHandler handler);

    /// Set while the player is being asked to clear all files.
    static inline bool NeedsForceCacheClear = false;

    /// The last revision that the server reported; 0 before the first.
    uint32_t ServerRevision() const { return _serverRevision; }
    void SetResourceUrl(std::string value) { _resourceUrl = std::move(value); }
    void SetAssetBaseUrlGetter(GetAssetBaseUrlDelegate value) { _getAssetBaseUrl = std::move(value); }
    std::string CurrentAssetBaseUrl() const { return _getAssetBaseUrl(_resourceUrl, _serverRevision); }

    // By path. Both change whenever a list or a file arrives.
    const LocalResourceList::Map& DownloadedItems() const { return _downloadedItems.Items(); }
    const ResourceList& ServerItems() const { return _serverItems; }

    /// Whether a download is running: the current value, then each change.
    Stream<bool> IsDownloading() const;

    /// The files missing according to the last list.
    const std::vector<ResourceFile>& NeedsUpdateBatchFiles() const { return _needsUpdateBatchFiles; }
    /// Selects the files of the batch; without a filter, all qualify. It applies from the next reported revision.
    void UpdateFilter(std::function<bool(const std::string& path)> filter = {});
    /// Call with the revision of every response. Fetches the list if the revision is new.
    Task<> UpdateServerRevisionAsync(uint32_t serverRevision);
    /// Call when the whole batch is downloaded. Files that a newer list added meanwhile form the next batch.
    void OnBatchDownloadCompleted();

    /// Ensures that the current version of a file is on this device. Returns false when the server has no such file or
    /// the download failed.
    Task<bool> DownloadAsync(std::string path, std::function<void(float)> onProgress = {});
    /// Ends all downloads with `OperationCanceled`, and later requests too: the screens that need the files are gone.
    void Close() { _closing.Cancel(); }

    /// All missing files, except on-demand ones.
    std::vector<ResourceFile>
    GetUpdateBatchFiles(const std::function<bool(const std::string& path)>& filter = {}) const;
    /// The paths among these whose current version is missing.
    std::vector<ResourceFile> GetNeedsDownloadFiles(const std::vector<std::string>& paths) const;
    /// Returns true when a listed file is missing on disk; it is then downloaded again on its next request. For
    /// unencrypted files.
    bool IsNotExistsDownloadedFileAndUpdateList(const std::string& path);

    /// Stops trusting a file on this device: it is downloaded again on its next request, or with the next batch.
    /// Returns its path in the list, or nothing for a file that is not among the downloads.
    std::optional<std::string> Forget(const std::filesystem::path& file);

    void DeleteFiles(const std::function<bool(const std::string& path, int revision)>& predicate);
    /// Deletes everything that was ever downloaded.
    void DeleteResourceList();
    /// Whether this device's files are older than the server still allows.
    bool IsForceCacheClear(uint32_t newServerRevision) const;

  private:
    RevisionManager(GetAssetBaseUrlDelegate getAssetBaseUrl, std::filesystem::path localPath);

    /// Returns false when the list could not be fetched.
    Task<bool> UpdateServerItemsAsync();
    Task<bool> TransferAsync(std::string path, std::function<void(float)> onProgress);
    /// The server's entry for a path; null when it lists no such file.
    const ServerItem* FindServerItem(const std::string& path) const;
    bool IsCurrent(const std::string& path, const ServerItem& item) const;
    bool HasListedSize(const std::string& path, const ServerItem& item) const;
    /// The revision of the last fully applied list.
    int64_t AppliedRevision() const { return _downloadedItems.Find(_fileName, -1); }
    std::filesystem::path FileOf(const std::string& path) const;

    std::string _fileName; ///< the lists' file name, which is also the list's own key
    std::filesystem::path _localPath;
    std::string _resourceUrl;
    GetAssetBaseUrlDelegate _getAssetBaseUrl;

    uint32_t _serverRevision = 0;
    LocalResourceList _downloadedItems;
    ResourceList _serverItems;
    bool _resourceListInitialized = false; ///< the list has been fetched since the last change of the filter
    bool _isFetching = false;
    uint32_t _fetchedRevision = 0; ///< the reported revision when the list was fetched
    std::function<bool(const std::string& path)> _filter;
    std::vector<ResourceFile> _needsUpdateBatchFiles;

    std::unordered_map<std::string, Completion<>> _loadings; ///< the end of each running download
    ReactiveProperty<int> _downloadingCount;
    CancellationSource _closing;
};

} // namespace Zarodor::AssetManagement
