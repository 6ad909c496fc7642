/*
 * Turns a rating into the share of the star row that the mask leaves uncovered.
 */
#include "client/ui/controls/ReviewStar.h"

#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::ReviewStar)

namespace Zav {

void ReviewStar::Render(int ratingPercentage) {
    const int limit = GetValue(CommonValueType::EpisodeCommentRatingLimit);
    // A limit of 0 or less lights nothing and avoids the division.
    const float lit = limit > 0 ? Clamp01(float(ratingPercentage) / float(limit)) : 0;
    // With a limit of 100, a rating of 25 on a row 200 wide pads the left by 50.
    _starRectMask2d->SetPadding({.left = _starRectMask2d->gameObject().rect().Size().x * lit});
}

} // namespace Zav
