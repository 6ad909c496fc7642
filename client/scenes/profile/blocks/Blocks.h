#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Blocks and unblocks players. There are separate lists for multiplayer rooms and for communication, both in the
/// player's own profile.
struct Blocks {
    static bool IsBlocked(int64_t userId, BlockStatus kind);

    // Both ask for confirmation, and return whether the player agreed and the call succeeded.

    /// Blocks communication. Shows the result or an error.
    static Task<bool> BlockAsync(int64_t userId);
    /// Throws if the server refuses the call.
    static Task<bool> UnblockAsync(int64_t userId, BlockStatus kind);
};

} // namespace Zav
