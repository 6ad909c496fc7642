/*
 * Tells the player that the trends have changed with the shift, and lets a screen renew itself by
 * watching the id of the running shift.
 */
#include "client/ui/events/rave/ShiftChange.h"

#include "client/app/EventRenewal.h"
#include "client/app/popups/Popup.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"

namespace Zav {

Task<bool> TryShowShiftChangeNotifyPopupAsync(EventRaveShiftMaster::Row shiftMaster) {
    if (!EventRaveSaveData::Load().IsChangedShiftAfterEnteredRave(shiftMaster))
        co_return false;
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::TrendEnded, "Close");
    co_return true;
}

void RenewWithShift(Component& screen) {
    // After the last shift the event's next phase renews the screen.
    RenewWithPhase(screen, [latest = 0]() mutable {
        // While no shift runs, the last id is kept, so the value changes only when another shift
        // begins: shift 3, a pause and shift 4 give 3, 3, 4.
        if (const auto shift = EventRaveClubHelper::NowShiftMaster())
            latest = shift->Id;
        return latest;
    });
}

} // namespace Zav
