#pragma once
#include "client/api/DateTimeHelper.h"
#include "shared/masters/EventMaster.h"

#include <functional>

namespace Zav {

/// Loads the open screen again when the event reaches its next phase, as soon as nothing else is going on. Without an
/// event it does nothing. Call these before the screen asks the server: what turns meanwhile counts, too.
void RenewWithEvent(Component& screen, EventMaster::Row event);
/// The same for anything else that goes through phases. If the screen cannot be loaded, the player reads why, and it is
/// tried again after a while.
void RenewWithPhase(Component& screen, std::function<int()> getPhase);
/// The same when a row of a table begins or ends, such as an offer.
template <class Row> void RenewWithTermsOf(Component& screen) {
    RenewWithPhase(screen, [] {
        const DateTime now = DateTimeHelper::Now();
        int turns = 0;
        for (const auto& row : Row::GetList())
            turns += int(row->StartDate <= now) + int(row->EndDate < now);
        return turns;
    });
}
/// The same when an event opens or closes, for what the open one brings.
void RenewWithOpenEvent(Component& screen);
/// Puts this off until the handle or the component ends, for a show that is no popup and waits for taps.
Disposable PostponeRenewal(Component& show);

} // namespace Zav
