#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Blocks and unblocks players. Each kind of block, from rooms or from communication, has a list in the player's own
/// profile.
struct Blocks {
    static bool IsBlocked(int64_t userId, BlockStatus kind);

    // Both ask first, and return whether the player agreed and the server did it.

    /// From communication. The result or the refusal is shown.
    static Task<bool> BlockAsync(int64_t userId);
    /// Throws a refusal.
    static Task<bool> UnblockAsync(int64_t userId, BlockStatus kind);
};

} // namespace Zav
