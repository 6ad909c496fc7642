#pragma once
#include "engine/storage/AtomicFile.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

/// The whole content of a file; an error that names the file when it cannot be read.
std::string ReadFile(const std::filesystem::path& path);

/// Writes a whole file through an `AtomicFile`: a reader, or the next start after a crash, never finds a part of it.
void WriteFileSafely(const std::filesystem::path& path, std::string_view content,
                     AtomicFile::Flush flush = AtomicFile::Flush::Now);

/// Bytes that this program can still write to the storage that holds the path.
uint64_t FreeBytes(const std::filesystem::path& path);

/// Joins a path that came from outside, such as a server's list, to a folder. An error when it could lead out of it: an
/// absolute path, "..", a backslash or a NUL; and when it names no file in it.
std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view relative);

} // namespace engine
