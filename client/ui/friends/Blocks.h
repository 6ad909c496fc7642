#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Blocks and unblocks players. There are separate lists for multiplayer rooms and for communication, both in the
/// player's own profile.
struct Blocks {
    static bool IsBlocked(int64_t userId, BlockStatus kind);

    // These return whether the list was changed. If the server refuses, the player reads why.

    static Task<bool> SetAsync(int64_t userId, BlockStatus kind, bool isBlocked);
    /// Asks first, and confirms it afterwards.
    static Task<bool> BlockAsync(int64_t userId, BlockStatus kind);
    /// Asks first.
    static Task<bool> UnblockAsync(int64_t userId, BlockStatus kind);
};

} // namespace Zav
