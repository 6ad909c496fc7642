#pragma once
#include "tools/pack/Namespace.h"

#include <filesystem>
#include <functional>

namespace Packing {

/// The SHA-256 of the bytes, in hexadecimal.
std::string Digest(std::string_view bytes);

/// Changes when the file is written. Costs no reading, but differs between checkouts.
std::string Stamp(const std::filesystem::path& file);

/// The digest of a file's content, which is read once for each `Stamp`.
std::string DigestOfFile(const std::filesystem::path& file);

/// Returns what `make` returned for the same key before, in any checkout on this machine. The key must contain
/// everything that the result depends on, and no path. Thread-safe.
///
/// Results are files in $ZAV_PACK_CACHE, or else in ~/.cache/zav-pack. The folder may be deleted at any time.
std::string Cached(std::string_view key, const std::function<std::string()>& make);

/// Deletes the cached results that have not been used for a month. Looks at most once a day.
void PruneCache();

} // namespace Packing
