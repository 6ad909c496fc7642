#pragma once
#include <filesystem>
#include <memory>
#include <string_view>

namespace engine {

/// Makes a file readable as memory without copying it: the system reads each part on first access. Throws an error that
/// names the file. The file may be replaced or deleted afterwards, but not modified.
std::shared_ptr<const std::string_view> MapFile(const std::filesystem::path& path);

} // namespace engine
