#pragma once
#include "shared/outgame/DJBooth.h"
#include "shared/player/UserClubResponse.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The set lists, guest books and likes of players' clubs.
struct IDJBoothService : Interface {
    static constexpr std::string_view Name = "IDJBoothService";

    METHOD(GetUserClubAsync, UserClubResponse(int64_t userId))
    /// Returns a random player to visit.
    METHOD(GetRandomUserIdAsync, int64_t())

    COMMAND(SetMedleyMusicAsync, void(int setlistId, std::vector<int> musicIds))
    COMMAND(SetMedleyTitleAsync, StringInputResponse(int setlistId, std::string title))
    /// Returns the lists that are public afterwards.
    COMMAND(SetMedleyActiveAndGetListAsync, std::vector<int>(int setlistId, bool isActive))
    COMMAND(SwapSetlistAsync, void(int setlistId1, int setlistId2))

    METHOD(GetScoreLogAsync, ScoreLogResponse(int64_t userId))
    COMMAND(AddScoreLogAsync, void(int64_t playIdx, int stampId, std::string comment))
    COMMAND(DeleteScoreLogAsync, void(int64_t id))
    COMMAND(ReportScoreLogAsync, void(DJBoothGuestBookCommentReportRequest request))
};

} // namespace Shared
