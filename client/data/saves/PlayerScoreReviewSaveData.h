#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// When the player last liked another player's high score.
struct PlayerScoreReviewSaveData : Zarodor::SaveData::SaveData<PlayerScoreReviewSaveData> {
    int64_t LastReviewTime = 0; ///< ticks; the top two bits are reserved for the kind of time

    DateTime LastReviewDateTime() const { return DateTime(LastReviewTime & (INT64_MAX >> 1)); }
    void SaveLastReviewDateTime(DateTime dateTime);

    FIELDS(LastReviewTime)
};

} // namespace Zav
