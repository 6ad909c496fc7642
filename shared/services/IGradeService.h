/*
 * Starts and finishes grade plays, and reads the highest grades passed by the player and the
 * grades passed by friends. The player's highest grade is optional, so callers must handle its
 * absence. Friends are available as numbers by grade or as profiles for one grade.
 */
#pragma once
#include "shared/live/ClearInfo.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveModes.h"
#include "shared/player/UserProfile.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IGradeService : Interface {
    static constexpr std::string_view Name = "IGradeService";

    /// Returns the id of the play.
    COMMAND(StartAsync, int64_t(GradeStartRequest request))
    COMMAND(FinishAsync, ClearInfo(LiveFinishRequest request))
    METHOD(GetSuccessMaxGradeAsync, std::optional<GetSuccessMaxGradeResponse>())
    /// Keyed by season.
    METHOD(GetAllSeasonSuccessMaxGradeAsync, OrderedMap<int, int>())
    /// Keyed by grade.
    METHOD(GetSuccessGradeFriendNumAsync, OrderedMap<int, int>(int seasonId))
    METHOD(GetSuccessGradeFriendProfilesAsync, std::vector<std::shared_ptr<UserProfile>>(int seasonId, int gradeStep))
};

} // namespace Shared
