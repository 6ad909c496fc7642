#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

/// Lists the cards that increase the score of a recording.
struct EventRaveRecordingBonusCheckPopup {
    static Task<> ShowAsync(std::vector<EventRaveRecordingBonusCardMaster::Row> /*cards*/) {
        NotBuilt("the list of cards with a recording bonus");
    }
};

} // namespace Zav
