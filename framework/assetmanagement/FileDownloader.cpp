/*
 * Wraps a single download in an attempt that can be repeated, and hands it to the shared retry
 * logic together with the confirm handler.
 */
#include "framework/assetmanagement/FileDownloader.h"

#include "engine/net/Downloader.h"
#include "engine/net/Http.h"
#include "framework/network/RequestRetry.h"

namespace Zarodor::AssetManagement {

Task<bool> FileDownloader::DownloadAsync(std::string url, std::string localPath, std::function<void(float)> onProgress,
                                         std::function<void(const std::filesystem::path&)> check,
                                         CancellationToken token) {
    auto checkArrived = [url, check](const std::filesystem::path& file) {
        try {
            if (check)
                check(file);
        } catch (const Error& error) {
            // Rethrown as `HttpError` so that a rejected file counts as a failed request, with its
            // URL in the message.
            throw HttpError(0, url + ": " + error.what());
        }
    };
    // Captures copies, because this function returns its task without awaiting it and its
    // parameters may be gone when an attempt runs.
    const auto attempt = [=] {
        if (beforeDownload)
            beforeDownload(url);
        return Downloader::Download(url, localPath, onProgress, token, checkArrived);
    };
    return Network::RequestWithRetryAsync(attempt, retryConfirm);
}

} // namespace Zarodor::AssetManagement
