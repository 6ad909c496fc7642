/*
 * Keeps the results of slow work as files in a cache folder, each named by the SHA-256 of its key.
 * `Cached` returns such a file or makes and stores it, and it renews the file's time at each hit,
 * which is the age that `PruneCache` judges by. Digests of input files are remembered only in
 * memory, by stamp.
 */
#include "tools/pack/Cache.h"

#include "engine/core/Format.h"
#include "engine/storage/Files.h"

#include <fstream>
#include <mutex>
#include <openssl/sha.h>
#include <unistd.h>

namespace Packing {
namespace {

namespace fs = std::filesystem;

fs::path CacheFolder() {
    if (const char* folder = std::getenv("ZAV_PACK_CACHE"))
        return folder;
    if (const char* folder = std::getenv("XDG_CACHE_HOME"))
        return fs::path(folder) / "zav-pack";
    const char* home = std::getenv("HOME");
    return (home ? fs::path(home) / ".cache" : fs::temp_directory_path()) / "zav-pack";
}

/// Several packers may store the same result at once, so each writes a file of its own and renames it.
void Store(const fs::path& file, std::string_view content) {
    // The thread id differs between threads that run at the same time, also across processes. The
    // rename then replaces the file in one step, so a reader finds no half-written result.
    const fs::path own = file.string() + '.' + std::to_string(gettid());
    WriteFileSafely(own, content);
    fs::rename(own, file);
}

} // namespace

std::string Digest(std::string_view bytes) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash{};
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), hash.data());
    std::string text;
    for (unsigned char byte : hash)
        for (int digit : {byte >> 4, byte & 15})
            text += "0123456789abcdef"[digit];
    return text;
}

std::string Stamp(const fs::path& file) {
    return Format("{0} {1} {2}\n", file.string(), file_size(file), last_write_time(file).time_since_epoch().count());
}

std::string DigestOfFile(const fs::path& file) {
    static std::mutex mutex;
    static std::map<std::string, std::string> digests;
    const std::string stamp = Stamp(file);
    std::lock_guard lock(mutex);
    std::string& digest = digests[stamp];
    // Empty means a new stamp, or one whose reading threw, since a digest has 64 characters. The
    // lock is held while reading, so threads that want the same file wait for one digest.
    if (digest.empty())
        digest = Digest(ReadFile(file));
    return digest;
}

std::string Cached(std::string_view key, const std::function<std::string()>& make) {
    const fs::path file = CacheFolder() / Digest(key);
    std::error_code missing;
    // Doubles as the test for existence, because setting the time fails without a file.
    last_write_time(file, fs::file_time_type::clock::now(), missing); // marks it as used
    if (!missing)
        return ReadFile(file);
    std::string content = make();
    try {
        Store(file, content);
    } catch (const std::exception&) { // a full or read-only cache only costs time
    }
    return content;
}

void PruneCache() {
    using std::chrono::days;
    const fs::path folder = CacheFolder(), mark = folder / "pruned";
    const auto now = fs::file_time_type::clock::now();
    std::error_code ignored; // another packer may be pruning too
    // Without a mark this yields the earliest time, so the first run prunes.
    if (last_write_time(mark, ignored) > now - days(1))
        return;
    // Written before deleting, so that packers starting now return early.
    std::ofstream{mark} << '\n';
    for (const auto& entry : fs::directory_iterator(folder, ignored))
        if (entry.last_write_time(ignored) < now - days(30))
            fs::remove(entry.path(), ignored);
}

} // namespace Packing
