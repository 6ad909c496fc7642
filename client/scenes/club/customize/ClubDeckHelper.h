#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Club.h"

namespace Zav {

/// Changes the layouts of the player's club, on the server and in `Player`.
struct ClubDeckHelper {
    /// Sends a changed copy of a layout, and adopts it once the server has accepted it. The server may cut the name.
    static Task<StringInputResponse> SaveAsync(ClubDeck deck);
    /// Asks whether everything in a layout shall go.
    static Task<bool> ConfirmResetAsync(std::string deckName);
};

} // namespace Zav
