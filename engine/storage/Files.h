#pragma once
#include "engine/storage/AtomicFile.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

/// Reads a whole file; throws an error that names the file on failure.
std::string ReadFile(const std::filesystem::path& path);

/// Writes a whole file through an `AtomicFile`, so that no reader ever sees partial content.
void WriteFileSafely(const std::filesystem::path& path, std::string_view content,
                     AtomicFile::Flush flush = AtomicFile::Flush::Now);

/// Clears the place of a file that turns out to be a folder, which would keep it from being written: an empty folder is
/// deleted, and any other gets another name. Returns whether there was one.
bool MoveFolderAside(const std::filesystem::path& path);

/// The free space on the storage that holds the path.
uint64_t FreeBytes(const std::filesystem::path& path);

/// Joins an untrusted path, such as one from a server's list, to a folder. Throws if it is empty or could escape the
/// folder: an absolute path, "..", a backslash or a NUL.
std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view relative);

} // namespace engine
