#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The lounge: the deck of the selected club, and its opponents.
struct EventRaveDeckSelectPresenter {
    static Task<> LoadAsync(EventMaster::Row /*master*/) { NotBuilt("the decks of a rave"); }
};

} // namespace Zav
