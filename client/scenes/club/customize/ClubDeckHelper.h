#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Club.h"

namespace Zav {

/// Changes the layouts of the player's club, on the server and in `Player`.
struct ClubDeckHelper {
    /// Saves a changed copy of a layout, and adopts it on success. The server may shorten the name.
    static Task<StringInputResponse> SaveAsync(ClubDeck deck);
    /// Asks whether to remove all items from a layout.
    static Task<bool> ConfirmResetAsync(std::string deckName);
};

} // namespace Zav
