#pragma once
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <filesystem>

// Downloads repair themselves: code that cannot decrypt or decode a file reports it here, and the file is fetched
// again on its next request or with the next batch.

namespace Zarodor::AssetManagement {

/// A file on this device that cannot be decrypted or decoded.
class DamagedFileError : public Error {
  public:
    DamagedFileError(std::filesystem::path file, const std::string& reason)
        : Error(file.string() + " is damaged: " + reason), _file(std::move(file)) {}
    const std::filesystem::path& File() const { return _file; }

  private:
    std::filesystem::path _file;
};

/// Has the revision manager forget the file by the next frame. Files that it does not manage are ignored. Thread-safe.
void ReportDamagedFile(std::filesystem::path file);

/// Returns `read()`. If that throws, reports the file and throws a `DamagedFileError`. Thread-safe.
template <class F> auto ReadOrReportDamage(const std::filesystem::path& file, F read) {
    try {
        return read();
    } catch (const Error& error) {
        ReportDamagedFile(file);
        throw DamagedFileError(file, error.what());
    }
}

/// Downloads the damaged file again. Returns false when the server does not offer it.
Task<bool> RefetchAsync(DamagedFileError damage);

/// Awaits `load()`; after a `DamagedFileError`, downloads that file and tries once more.
template <class F> std::invoke_result_t<F&> RetryIfDamagedAsync(F load) {
    std::optional<DamagedFileError> damage;
    std::exception_ptr original;
    try {
        co_return co_await load();
    } catch (const DamagedFileError& error) {
        damage = error;
        original = std::current_exception();
    }
    if (!co_await RefetchAsync(*damage))
        std::rethrow_exception(original);
    co_return co_await load();
}

} // namespace Zarodor::AssetManagement
