#pragma once
#include "engine/core/Stream.h"
#include "framework/assetmanagement/LocalResourceList.h"
#include "framework/assetmanagement/ResourceList.h"
#include "framework/network/RequestException.h"

#include <unordered_set>

namespace Zarodor::AssetManagement {

/// A file that is to be downloaded.
struct ResourceFile {
    std::string Path;
    int Size = 0; ///< bytes

    bool operator==(const ResourceFile&) const = default;
};

/// Keeps the downloaded files of this device in step with the server, by their revisions.
///
/// The server numbers the states of its files, and tells the number with every answer. When it is a new one, its list
/// is fetched: outdated files are deleted at once, and those that the game needs from the start are the next batch. The
/// others ("ondemand" in their paths) come when somebody asks for them.
class RevisionManager : public Retained {
  public:
    /// Gives the address, with a slash at its end, that the names of files are appended to.
    using GetAssetBaseUrlDelegate = std::function<std::string(std::string baseUrl, uint32_t revision)>;

    /// Makes the manager that `Instance` gives from now on. Files lie in the folder of downloads, or in `localPath`.
    static RevisionManager& Create(GetAssetBaseUrlDelegate getAssetBaseUrl = {}, std::filesystem::path localPath = {});
    static RevisionManager& Instance();

    /// Asked when the server's list could not be fetched; without it, the fetch is over.
    static void SetRetryConfirm(Network::RetryConfirmErrorHandler handler);

    /// Set while the player is being asked to clear all files.
    static inline bool NeedsForceCacheClear = false;

    /// The last revision that the server told; 0 before the first.
    uint32_t ServerRevision() const { return _serverRevision; }
    void SetResourceUrl(std::string value) { _resourceUrl = std::move(value); }
    void SetAssetBaseUrlGetter(GetAssetBaseUrlDelegate value) { _getAssetBaseUrl = std::move(value); }
    std::string CurrentAssetBaseUrl() const { return _getAssetBaseUrl(_resourceUrl, _serverRevision); }

    // By path. Both change whenever a list or a file arrives.
    const LocalResourceList::Map& DownloadedItems() const { return _downloadedItems.Items(); }
    const ResourceList& ServerItems() const { return _serverItems; }

    /// Whether something is being downloaded: now, and after each beginning and end.
    Stream<bool> IsDownloading() const;

    /// What the game lacks, as of the last list.
    const std::vector<ResourceFile>& NeedsUpdateBatchFiles() const { return _needsUpdateBatchFiles; }
    /// Says which files belong to the batch; without a filter, all do. It counts from the next report on.
    void UpdateFilter(std::function<bool(const std::string& path)> filter = {});
    /// To be called with what every answer of the server reports. Fetches the list if it is a new one.
    Task<> UpdateServerRevisionAsync(uint32_t serverRevision);
    /// To be called when the whole batch is here. What a newer list has added meanwhile is the next batch.
    void OnBatchDownloadCompleted();

    /// Makes sure that the present version of a file is here. False when the server has no such file or the download
    /// failed.
    Task<bool> DownloadAsync(std::string path, std::function<void(float)> onProgress = {});

    /// All files that are not here at all, without those on demand.
    std::vector<ResourceFile>
    GetUpdateBatchFiles(const std::function<bool(const std::string& path)>& filter = {}) const;
    /// Those of the paths whose present version is not here.
    std::vector<ResourceFile> GetNeedsDownloadFiles(const std::vector<std::string>& paths) const;
    /// True when a file that counts as present has gone; it is downloaded again when it is asked for next. For files
    /// that are not enciphered.
    bool IsNotExistsDownloadedFileAndUpdateList(const std::string& path);

    void DeleteFiles(const std::function<bool(const std::string& path, int revision)>& predicate);
    /// Deletes everything that was ever downloaded.
    void DeleteResourceList();
    /// Whether all files of this device are older than what the server still allows.
    bool IsForceCacheClear(uint32_t newServerRevision) const;

  private:
    RevisionManager(GetAssetBaseUrlDelegate getAssetBaseUrl, std::filesystem::path localPath);

    /// False when the server does not give it.
    Task<bool> UpdateServerItemsAsync();
    Task<bool> TransferAsync(std::string path, std::function<void(float)> onProgress);
    /// What the server says about a path; null when it lists no such file.
    const ServerItem* FindServerItem(const std::string& path) const;
    bool IsCurrent(const std::string& path, const ServerItem& item) const;
    /// The revision of the list that was applied as a whole.
    int64_t AppliedRevision() const { return _downloadedItems.Find(_fileName, -1); }
    std::filesystem::path FileOf(const std::string& path) const;

    std::string _fileName; ///< of the lists; among the paths, it stands for the list itself
    std::filesystem::path _localPath;
    std::string _resourceUrl;
    GetAssetBaseUrlDelegate _getAssetBaseUrl;

    uint32_t _serverRevision = 0;
    LocalResourceList _downloadedItems;
    ResourceList _serverItems;
    bool _resourceListInitialized = false; ///< the list has been fetched since the last change of the filter
    bool _isFetching = false;
    uint32_t _fetchedRevision = 0; ///< what was reported when the list was fetched
    std::function<bool(const std::string& path)> _filter;
    std::vector<ResourceFile> _needsUpdateBatchFiles;

    std::unordered_set<std::string> _loadings;
    ReactiveProperty<int> _downloadingCount;
};

} // namespace Zarodor::AssetManagement
