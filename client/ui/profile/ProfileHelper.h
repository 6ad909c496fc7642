#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Changes the player's profile on the server, and then in `Player`.
struct ProfileHelper {
    /// Returns false when the server refused, after showing why.
    static Task<bool> EditNicknameAsync(std::string newName);
};

} // namespace Zav
