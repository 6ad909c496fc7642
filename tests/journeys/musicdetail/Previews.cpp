/*
 * Opens the two rating popups with made-up ratings for two entries each.
 */
#include "client/app/popups/ShowPopup.h"
#include "client/scenes/musicselect/rating/RatingViews.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(RatingAssignedMusicPopup) {
    const OrderedMap<int, int> ratings{{110001, 310}, {110005, 284}};
    co_await (co_await PopupCreator::CreateAsync<RatingAssignedMusicPopup>())
        ->ShowAsync(ratings, RatingMaster::Get(13));
}

PREVIEW(RatingDetailPopup) {
    // The keys have seven digits here and six in the popup above, so the two maps cannot be
    // swapped.
    const OrderedMap<int, int> ratings{{1100014, 310}, {1100053, 284}};
    co_await ShowPopupAsync<RatingDetailPopup>(ratings);
}

} // namespace Zav
