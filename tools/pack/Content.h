#pragma once
#include "engine/core/DateTime.h"
#include "tools/pack/Namespace.h"

#include <filesystem>

namespace Packing {

/// The result of packing.
struct Packed {
    uint32_t revision = 0;
    size_t madeUp = 0; ///< placeholder pictures and sounds
};

/// Updates the downloads from the content. If the content has mistakes, throws an error that lists all of them and
/// leaves the downloads unchanged.
///
/// `target` gets the folder "files", which a server publishes unchanged, "server" and "cycle.txt", which only it reads,
/// and "made-up.txt". Dates that count from the running seven weeks use those that contain `day`.
Packed PackContent(const std::filesystem::path& content, const std::filesystem::path& target,
                   DateTime day = DateTime::UtcNow());

} // namespace Packing
