/*
 * Chooses the fliers for the board, builds the text for sharing them and decides when the votes of
 * a flier campaign may be seen. Fliers that belong to a vote stay off the board and are reached
 * through the vote's list of ids.
 */
#include "shared/masters/FlierMasters.h"

#include "engine/core/Text.h"
#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/Term.h"
#include "shared/player/UserProfile.h"

using namespace Shared;

MASTER(FlierMaster)
MASTER(FlierBackgroundMaster)
MASTER(FlierVoteMaster)

namespace Shared {

std::string FlierMaster::FormattedShareText(const UserProfile& player) const {
    // The result is formatted again when it is shared, so braces in the player's texts must stay literal.
    const auto escape = [](const std::string& text) { return Replace(Replace(text, "{", "{{"), "}", "}}"); };
    return Format(ShareText, escape(player.Nickname), escape(player.PlayerId));
}

std::vector<FlierMaster::Row> FlierMaster::PresentedFliers(DateTime now) {
    auto fliers = Where([=](auto& row) { return IsValidTerm(*row, now) && !row->IsFlierForVote(); }).ToList();
    // The stable sort keeps fliers with the same start date in their previous order, so the cut
    // below gives a repeatable choice.
    std::ranges::stable_sort(fliers, std::greater(), [](const Row& row) { return row->StartDate; });
    // Without the minimum, a list shorter than the limit would be padded with null rows.
    fliers.resize(std::min<size_t>(fliers.size(), MaxPresentedFlierCount));
    return fliers;
}

// The result follows the order of the flier table, not that of FlierIds, and ids without a row are
// left out.
std::vector<FlierMaster::Row> FlierVoteMaster::Fliers() const {
    return FlierMaster::Where([this](auto& row) { return std::ranges::find(FlierIds, row->Id) != FlierIds.end(); })
        .ToList();
}

// Has no upper limit in time, and None hides the count for good.
bool FlierVoteMaster::IsDisplayVoteCount(DateTime now) const {
    return (DisplayType == FlierVoteDisplayType::FromStart && now >= StartDate) ||
           (DisplayType == FlierVoteDisplayType::FromEnd && now > EndDate);
}

} // namespace Shared
