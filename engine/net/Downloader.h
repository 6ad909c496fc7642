#pragma once
#include "engine/core/Task.h"

#include <filesystem>
#include <functional>
#include <string>

namespace engine {

/// Downloads files, many at once.
class Downloader {
  public:
    /// Completes when the whole file is at the path; until then, and after any error, the path keeps its old content.
    /// An interrupted large download resumes when requested again, even after a restart, if the server still has the
    /// same file. A power loss soon after a small download may leave an incomplete file, so its reader must check it.
    /// A second download to the same path waits for the first.
    ///
    /// Throws an `HttpError` with the server's status, or 0 when the connection failed. Progress (0 to 1) is reported
    /// once per frame and at the end. `check` inspects the complete file on a worker thread before it is renamed; if it
    /// throws, the download fails.
    static Task<> Download(std::string url, std::filesystem::path path, std::function<void(float)> onProgress = {},
                           CancellationToken token = {}, std::function<void(const std::filesystem::path&)> check = {});
};

} // namespace engine
