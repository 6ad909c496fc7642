#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct ConditionMaster;
struct RewardMaster;

/// A story of any category.
struct EpisodeMaster : MasterBase<std::tuple<EpisodeCategory, int>, EpisodeMaster> {
    EpisodeCategory Category{};
    int Id = 0;
    std::string Title;
    std::string Summary;
    std::vector<int> EpisodeCharacters;
    bool HasVoice = false;
    int ADVLiveID = 0; ///< the live in the middle of it, or 0
    DateTime StartDate;
    DateTime EndDate;
    DateTime PopStartDate; ///< the season of a story on the map: day and month of each year
    DateTime PopEndDate;
    std::vector<int> ConditionIds;
    std::vector<int> RewardIds;

    std::vector<RowOf<ConditionMaster>> Conditions() const;
    std::vector<RowOf<RewardMaster>> Rewards() const;
    /// The event points that unlock it; 0 if it needs none.
    int RequiredEventPoints() const;
    /// Whether a story on the map is in season. One without a season always is.
    bool IsPopTermValidMapEpisode(DateTime now) const;

    std::string GetPreviewImagePath() const;
    static std::string GetChapterBackgroundImagePath(int backgroundId);

    FIELDS(Category, Id, Title, Summary, EpisodeCharacters, HasVoice, ADVLiveID, StartDate, EndDate, PopStartDate,
           PopEndDate, ConditionIds, RewardIds)
};

} // namespace Shared
