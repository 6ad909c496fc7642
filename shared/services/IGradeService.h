#pragma once
#include "shared/player/UserProfile.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IGradeService : Interface {
    static constexpr std::string_view Name = "IGradeService";

    /// By season.
    METHOD(GetAllSeasonSuccessMaxGradeAsync, OrderedMap<int, int>())
    /// By grade.
    METHOD(GetSuccessGradeFriendNumAsync, OrderedMap<int, int>(int seasonId))
    METHOD(GetSuccessGradeFriendProfilesAsync, std::vector<std::shared_ptr<UserProfile>>(int seasonId, int gradeStep))
};

} // namespace Shared
