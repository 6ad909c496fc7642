#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// The recorded songs of a rave.
struct EventRaveMusicSelectPresenter {
    /// `deckIndex` is the party whose song is chosen, if any.
    static Task<> LoadAsync(int /*eventId*/, int /*clubId*/, std::optional<int> /*deckIndex*/) {
        NotBuilt("the recorded songs of a rave");
    }
};

} // namespace Zav
