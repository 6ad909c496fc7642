#pragma once
#include "framework/network/RequestException.h"

#include <filesystem>

namespace Zarodor::AssetManagement {

/// Fetches single files. What is at the path stays until the whole new file is there.
class FileDownloader {
  public:
    /// Asked when a request failed; without it, one failure ends the transfer.
    static void SetRetryConfirm(Network::RetryConfirmErrorHandler handler) { retryConfirm = std::move(handler); }

    /// False when the request failed and shall not be tried again. Progress goes from 0 to 1. `check` sees the file on
    /// a worker thread before it gets its name; one that it raises an error about has not arrived.
    static Task<bool> DownloadAsync(std::string url, std::string localPath, std::function<void(float)> onProgress = {},
                                    std::function<void(const std::filesystem::path&)> check = {});

  private:
    static inline Network::RetryConfirmErrorHandler retryConfirm;
};

} // namespace Zarodor::AssetManagement
