#pragma once
#include "engine/core/Task.h"

#include <filesystem>
#include <functional>
#include <string>

namespace engine {

/// Downloads files, many at once.
class Downloader {
  public:
    /// Ends when the whole file lies at the path; until then, and after any error, the path holds what it held before.
    /// A large download that was cut off goes on where it stopped when it is asked for again, also by a later start of
    /// the program, if the server still has the same file. One download for a path at a time.
    ///
    /// Raises an `HttpError` with the server's status, or 0 when the connection failed. Progress, from 0 to 1, is
    /// reported once a frame while the file arrives, and at its end. `check` sees the whole file before it gets its
    /// name, on a worker thread; what it raises ends the download.
    static Task<> Download(std::string url, std::filesystem::path path, std::function<void(float)> onProgress = {},
                           CancellationToken token = {}, std::function<void(const std::filesystem::path&)> check = {});
};

} // namespace engine
