#pragma once
#include "tools/pack/Namespace.h"

#include <filesystem>

namespace Packing {

/// What came of packing.
struct Packed {
    uint32_t revision = 0;
    size_t madeUp = 0; ///< pictures and sounds that nobody has made yet
};

/// Brings what players download to the state of the content. Throws with all that is wrong in it, and leaves
/// the downloads as they were.
///
/// `target` gets the folder "files", which a server hands out as it is, "server", which only it reads, and
/// "made-up.txt".
Packed PackContent(const std::filesystem::path& content, const std::filesystem::path& target);

} // namespace Packing
