/*
 * Checks each click against the time at which it arrives, then passes it on or drops it and shows
 * a notice. Both public filters share this path and differ only in their test, so a screen left
 * open past the end needs no update.
 */
#include "client/app/EventTermFilter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "shared/masters/Term.h"

namespace Zav {
namespace {

Task<> NotifyPlayerAsync(std::function<void()> onInvalid, GameText message) {
    co_await Popup().ShowOkPopupAsync(std::move(message));
    // Runs after the popup is done. The callback is optional, and calling an empty `std::function`
    // would throw.
    if (onInvalid)
        onInvalid();
}

template <class F>
Stream<Unit> Filter(const Stream<Unit>& clicks, F isOpen, std::function<void()> onInvalid, GameText message) {
    return clicks.Where([=](Unit) {
        if (isOpen(DateTimeHelper::Now()))
            return true;
        // The filter must answer at once, so the notice runs on by itself.
        NotifyPlayerAsync(onInvalid, message).Forget();
        return false;
    });
}

} // namespace

Stream<Unit> TermFilter(const Stream<Unit>& clicks, EventMaster::Row event, std::function<void()> onInvalid,
                        GameText message) {
    // The event is dereferenced at each click, so here, unlike in `PointAggregateTermFilter`, it
    // must not be null.
    auto isOpen = [event](DateTime now) { return IsValidTerm(*event, now); };
    return Filter(clicks, isOpen, std::move(onInvalid), std::move(message));
}

Stream<Unit> PointAggregateTermFilter(const Stream<Unit>& clicks, EventMaster::Row event,
                                      std::function<void()> onInvalid, GameText message) {
    auto isOpen = [event](DateTime now) { return !event || event->IsOpeningTerm(now); };
    return Filter(clicks, isOpen, std::move(onInvalid), std::move(message));
}

} // namespace Zav
