/*
 * Fixes the start of the next game day when called; the phase then turns from 0 to 1 at that
 * moment.
 */
#include "client/app/screens/NewDay.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"

namespace Zav {

void ReloadOnNewDay(Component& screen) {
    const DateTime tomorrow = StartOfGameDay(GameDayOf(DateTimeHelper::Now()).AddDays(1));
    RenewWithPhase(screen, [=] { return int(DateTimeHelper::Now() >= tomorrow); });
}

} // namespace Zav
