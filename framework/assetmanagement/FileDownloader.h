#pragma once
#include "framework/network/RequestException.h"

#include <filesystem>

namespace Zarodor::AssetManagement {

/// Downloads single files. The old file stays until the new one is complete.
class FileDownloader {
  public:
    /// Sets the handler that decides whether to retry; without one, the first failure is final.
    static void SetRetryConfirm(Network::RetryConfirmErrorHandler handler) { retryConfirm = std::move(handler); }
    /// For tests: called before each attempt, which fails if it throws an `HttpError`.
    static void SetBeforeDownload(std::function<void(const std::string& url)> action) {
        beforeDownload = std::move(action);
    }

    /// Returns false when the request failed and is not to be retried. Progress runs from 0 to 1. `check` inspects the
    /// file on a worker thread before it is renamed; if it throws, the download has failed.
    static Task<bool> DownloadAsync(std::string url, std::string localPath, std::function<void(float)> onProgress = {},
                                    std::function<void(const std::filesystem::path&)> check = {},
                                    CancellationToken token = {});

  private:
    static inline Network::RetryConfirmErrorHandler retryConfirm;
    static inline std::function<void(const std::string& url)> beforeDownload;
};

} // namespace Zarodor::AssetManagement
