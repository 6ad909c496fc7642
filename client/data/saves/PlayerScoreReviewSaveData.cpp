/*
 * Stores the time of the last review as ticks and saves it at once.
 */
#include "client/data/saves/PlayerScoreReviewSaveData.h"

using namespace Zav;

TYPE_NAME(PlayerScoreReviewSaveData)

namespace Zav {

void PlayerScoreReviewSaveData::SaveLastReviewDateTime(DateTime dateTime) {
    LastReviewTime = dateTime.Ticks();
    Save();
}

} // namespace Zav
